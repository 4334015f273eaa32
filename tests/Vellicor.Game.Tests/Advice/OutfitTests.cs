using Vellicor.Testing;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>"Equip the best" makes a hero stronger, or offers nothing.</summary>
public class OutfitTests
{
    static InventoryManager bag => InventoryManager.Instance;
    static UserCharacterInfo hero => DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.Lord)!;
    static bool IsOffered => Advisor.Instance.GetBetterGear(hero).Count > 0;
    static long Power => Strength.GetStrength([hero], eUserInfoType.Normal);

    /// <summary>Nobody else is in the party.</summary>
    static Headless Start(int mainServer = 20)
    {
        Headless play = Headless.NewPlayer(seed: 5, mainServer);
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(other => other.allPosition = eUnitPosition.None);
        hero.allPosition = eUnitPosition.B;
        return play;
    }

    /// <summary>To the bag.</summary>
    static ItemInfo Add(eItemID id, int level)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, S)!;
        item.reinforceLevel = level;
        Assert.True(bag.AddNewItem(item));
        return item;
    }

    /// <summary>A share of the attack is worth as much as the attack that it brings.</summary>
    [Theory]
    [InlineData(Sword, 80, Excalibur, 80, true)]
    [InlineData(Excalibur, 80, Sword, 80, false)]
    [InlineData(PlateArmor, 50, DungeonPlateArmor, 50, true)]
    [InlineData(DungeonPlateArmor, 50, PlateArmor, 50, false)]
    public void What_makes_a_hero_stronger_is_offered_and_asked_for(eItemID worn, int wornLevel, eItemID found, int level, bool isBetter)
    {
        using Headless play = Start();
        ItemInfo old = Add(worn, wornLevel);
        hero.PutOn(old, hero.GetEquipmentSlotType(old));
        ItemInfo item = Add(found, level);
        Assert.Equal(isBetter, item.GetItemBattlePower() > old.GetItemBattlePower());
        Assert.Equal((isBetter, isBetter ? 1 : 0), (IsOffered, Advisor.Instance.IsSpare(item) ? 0 : 1));
    }

    /// <summary>Nearly each find is a little better than something; what adds little waits until there is more of it.</summary>
    [Theory]
    [InlineData(51, false)]
    [InlineData(80, true)]
    public void Only_what_makes_a_hero_clearly_stronger_is_marked(int found, bool isMarked)
    {
        using Headless play = Start();
        hero.PutOn(Add(Sword, 50), eEquipSlotType.Weapon);
        Add(Sword, found);
        Assert.Equal((true, isMarked), (IsOffered, Advisor.Instance.ShouldEquipBetterGear(hero)));
    }

    /// <summary>It raises the attack by 30 %, and the power doesn't show it.</summary>
    [Theory]
    [InlineData(52, eItemAbility.None, false)]
    [InlineData(52, eItemAbility.Splash3, true)]
    [InlineData(70, eItemAbility.None, true)]
    public void An_enchanted_weapon_makes_room_only_for_a_much_better_one(int level, eItemAbility ability, bool isBetter)
    {
        using Headless play = Start();
        ItemInfo old = Add(Sword, 50);
        old.itemAbility = eItemAbility.Splash3;
        hero.PutOn(old, eEquipSlotType.Weapon);
        Add(Sword, level).itemAbility = ability;
        Assert.Equal(isBetter, IsOffered);
    }

    /// <summary>Else the second would be worn for good: the first has less power.</summary>
    [Fact]
    public void Of_two_better_weapons_the_one_that_hits_harder_is_offered()
    {
        using Headless play = Start();
        hero.PutOn(Add(Sword, 50), eEquipSlotType.Weapon);
        ItemInfo enchanted = Add(Sword, 52);
        enchanted.itemAbility = eItemAbility.Splash3;
        Add(Sword, 53);
        Assert.Contains(Advisor.Instance.GetBetterGear(hero), better => better.item == enchanted);
    }

    /// <summary>The other ring has the higher number, for rates that the hero's power doesn't count.</summary>
    [Fact]
    public void A_better_ring_takes_the_place_of_the_one_that_brings_less()
    {
        using Headless play = Start();
        hero.PutOn(Add(RingTanker, 0), eEquipSlotType.Ring1);
        hero.PutOn(Add(RingDealer, 3), eEquipSlotType.Ring2);
        Add(RingDealer, 60);
        Assert.Equal(eEquipSlotType.Ring2, Assert.Single(Advisor.Instance.GetBetterGear(hero)).toEquipSlotType);
    }

    /// <summary>Gear with shares, gear from raids and jewels in sockets, much of it nearly equal.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(20)]
    public void All_that_is_offered_makes_the_hero_stronger_and_leaves_nothing_better_in_the_bag(int mainServer)
    {
        using Headless play = Start(mainServer);
        RandomSource chance = play.World.Random;
        eItemID[] fitting = [.. ItemData.Instance.itemList.Where(item => item.itemQuality == S && hero.CanEquipmentItem(item)).Select(item => item.itemID)];
        for (int round = 0; round < 100; round++)
        {
            bag.GetItemDataList().Clear();
            Array.Clear(hero.GetCharacterItemList());
            hero.level = chance.Range(1, 5000);
            int level = chance.Range(0, 75);
            for (int i = 0; i < 25; i++)
            {
                ItemInfo item = Add(fitting[chance.Range(0, fitting.Length)], level + chance.Range(0, 6));
                if (item.IsRaidItem())
                    ItemData.Instance.SetRaidItemRandomValue(item);
                if (chance.Range(0, 3) == 0)
                    item.SetSocketItem(ItemData.Instance.GetRandomJewel(S)!);
                if (i < 15)
                    hero.PutOn(item, hero.GetEquipmentSlotType(item));
            }
            List<SelectItemInfo> offered = Advisor.Instance.GetBetterGear(hero);
            long before = Power;
            offered.ForEach(better => hero.PutOn(better.item, better.toEquipSlotType));
            Assert.True(offered.Count == 0 || Power > before, $"{before} -> {Power}");
            Assert.False(IsOffered);
        }
    }
}
