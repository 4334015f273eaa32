/*
 * Describes each villager in one row, which UnitLooks turns into a UnitLook under the row's first
 * word, so "Miner2" is also the name in "Villager/Miner2/walk/0".
 */
namespace Vellicor.Art;

/// <summary>The looks of the people who work on the world map, in the notation of <see cref="UnitLook"/>.</summary>
static class VillagerLooks
{
    /// <summary>
    /// Villagers are created without variation, so colours appear just as named. In
    /// "near=pickaxe,iron", value 0 is the form and value 1 its colour. A bare word such as "woman"
    /// is looked up as a preset first and otherwise becomes a feature.
    /// </summary>
    public const string Table = """
Worker                 hair=short,brown hat=band,red torso=vest cloth=tan second=brown near=pickaxe
Gardener               woman hair=pony,orange hat=wizard,yellow torso=robe cloth=green second=cream near=staff,gold
Logger                 hair=short,umber beard=full hat=band,forest torso=tunic cloth=red second=umber near=axe
Alchemist              woman hair=bob,purple hat=circlet torso=robe cloth=violet second=gold near=wand far=orb
Smith                  hair=bald beard=full,orange thick=1.2 torso=leather cloth=umber second=grey near=hammer
Merchant               hair=short,black beard=moustache hat=turban,violet torso=robe cloth=gold second=violet far=book
Miner                  hair=short,yellow hat=kettle,bronze torso=vest cloth=tan second=brown near=pickaxe,iron
Miner2                 hair=short,brown beard=moustache hat=kettle,steel torso=leather cloth=teal second=brown near=pickaxe,steel
Miner3                 hair=short,white beard=full hat=kettle,gold torso=leather cloth=crimson second=gold near=pickaxe,gold
""";
}
