using Vellicor.Testing;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

public sealed class WearingTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static InventoryManager bag => InventoryManager.Instance;
    static UserCharacterInfo knight => DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.GrandKnight)!;

    public void Dispose() => play.Dispose();

    static ItemInfo Add(eItemID id, eItemQuality quality)
    {
        Assert.True(bag.AddNewItem(ItemData.Instance.GetItem(id, quality)!));
        return bag.GetItemDataList()[^1];
    }

    [Fact]
    public void With_a_full_bag_worn_and_new_trade_places_and_nothing_comes_off()
    {
        ItemInfo old = Add(Sword, B), better = Add(Sword, S);
        (old.reinforceLevel, better.itemLock) = (4, true);
        knight.EquipFromBag(old, eEquipSlotType.Weapon);
        while (!bag.IsFullInventory())
            Add(Bow, C);
        int place = bag.GetItemDataList().IndexOf(better);

        knight.EquipFromBag(better, eEquipSlotType.Weapon);
        knight.EquipFromBag(better, eEquipSlotType.Weapon);    // a second touch finds nothing to do
        Assert.Same(better, knight.GetItem(eEquipSlotType.Weapon));
        Assert.Same(old, bag.GetItemDataList()[place]);
        Assert.Equal((true, false, 4, bag.GetAllSlotCount()), (better.equipped, old.equipped, old.reinforceLevel, bag.GetItemCount()));

        Assert.False(knight.UnequipIntoBag(better));
        Assert.Same(better, knight.GetItem(eEquipSlotType.Weapon));
        bag.RemoveItem(old);
        Assert.True(knight.UnequipIntoBag(better));
        Assert.Null(knight.GetItem(eEquipSlotType.Weapon));
        Assert.Equal((S, true, false), (bag.GetItemDataList()[^1].itemQuality, bag.GetItemDataList()[^1].itemLock, bag.GetItemDataList()[^1].equipped));
    }

    [Fact]
    public void What_a_hero_cannot_wear_stays_in_the_bag()
    {
        ItemInfo worn = Add(Sword, C), bow = Add(Bow, S);
        knight.EquipFromBag(worn, eEquipSlotType.Weapon);
        knight.EquipFromBag(bow, eEquipSlotType.Weapon);
        Assert.Same(worn, knight.GetItem(eEquipSlotType.Weapon));
        Assert.Same(bow, Assert.Single(bag.GetItemDataList()));
    }

    /// <summary>The battle waits while heroes are dressed, so nobody sets their health right in between.</summary>
    [Fact]
    public void A_fighter_keeps_its_share_of_health_through_both_sets()
    {
        ItemInfo hat = Add(PlateHat, S), armor = Add(PlateArmor, S);
        Unit unit = UnitManager.Instance.CreateUnit(eUnitTeam.Ally, knight.unitID, eUnitPosition.B, knight, eUnitLevelType.Hero, -1);
        unit.SetHP(unit.GetMaxHP() / 2);
        knight.EquipFromBag(hat, eEquipSlotType.Helmet);
        knight.SetActiveSlotIndex(1);
        knight.EquipFromBag(armor, eEquipSlotType.Armor);
        Assert.Equal((0.5f, knight.MaxHP), (unit.GetHPRatio(), unit.GetMaxHP()));
        knight.SetActiveSlotIndex(0);
        Assert.True(knight.UnequipIntoBag(hat));
        Assert.Equal((0.5f, knight.MaxHP), (unit.GetHPRatio(), unit.GetMaxHP()));
    }

    /// <summary>The sturdy in front; a hero of the islands' team leaves the formations that aren't in use, and its levels.</summary>
    [Fact]
    public void A_formation_holds_only_when_it_is_applied()
    {
        UserData player = DataManager.Instance.userData;
        var formation = new Formation();
        formation.Load(0);
        UserCharacterInfo first = formation[1]!;
        formation.SetHero(first, position: 8);
        Assert.Null(formation[1]);
        Assert.Equal(eUnitPosition.B, first.allPosition);
        player.userSaveData.representationHeroID = (int)first.unitID;
        formation.Apply();
        Assert.Equal((eUnitPosition.I, (int)eUnitPosition.I), (first.allPosition, player.userSaveData.representationHeroIndex));

        UserCharacterInfo free = player.userCharacterData.GetCharacterList().Find(hero => !hero.purchased)!;
        (free.purchased, free.level, free.stagePosition) = (true, 70, eUnitPosition.A);
        formation.Load(Formation.Island);
        formation.SetHero(free, position: 0);
        formation.Apply();
        Assert.Equal((eUnitPosition.A, eUnitPosition.None, 1, 0),
            (free.islandPosition, free.stagePosition, free.level, player.userSaveData.teamFormatinoIndex));
        formation.Load(0);
        formation.SetAutoPosition();
        Assert.False(formation.IsHeroInPosition(free));
        Assert.Equal(eUnitJob.Knight, formation[0]!.GetJob());
    }
}
