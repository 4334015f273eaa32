using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>"Auto Equip" makes a hero stronger, or offers nothing. In most tests, the hero is the whole party, and all items have rank S.</summary>
public class EquipBestTests
{
    const int RandomRounds = 100;

    static Hero Hero => DataManager.Instance.userData.heroData.GetHero(eUnitID.Lord)!;
    static bool IsAnythingOffered => Advisor.Instance.GetBetterGear(Hero).Count > 0;

    /// <summary>An item with a higher attack rate counts as much as one that brings the same attack as a fixed amount.</summary>
    [Theory]
    //          worn               found              better
    [InlineData(Sword,             Excalibur,         true)]
    [InlineData(Excalibur,         Sword,             false)]
    [InlineData(PlateArmor,        DungeonPlateArmor, true)]
    [InlineData(DungeonPlateArmor, PlateArmor,        false)]
    public void Auto_equip_offers_only_what_makes_a_hero_stronger(eItemID wornID, eItemID foundID, bool isBetter)
    {
        using Headless play = StartWithOneHero();
        ItemInfo wornItem = Own(wornID, S, level: 50);
        Hero.Wear(wornItem);

        ItemInfo foundItem = Own(foundID, S, level: 50);

        Assert.Equal(isBetter, foundItem.GetItemBattlePower() > wornItem.GetItemBattlePower());
        Assert.Equal(isBetter, IsAnythingOffered);
        Assert.Equal(isBetter, !Advisor.Instance.IsSpare(foundItem));
    }

    /// <summary>Nearly each find is a little better than something that a hero wears. Red dots for all of them would call the player all the time.</summary>
    [Theory]
    //          level  has red dot
    [InlineData(51,    false)]
    [InlineData(80,    true)]
    public void For_a_hero_with_a_sword_of_level_50_only_a_clearly_better_one_has_a_red_dot(int levelOfFoundSword, bool hasDot)
    {
        using Headless play = StartWithOneHero();
        Hero.Wear(Own(Sword, S, level: 50));

        Own(Sword, S, level: levelOfFoundSword);

        Assert.True(IsAnythingOffered);
        Assert.Equal(hasDot, Advisor.Instance.ShouldEquipBetterGear(Hero));
        Assert.Equal(hasDot, Hero.IsGearDue);
    }

    /// <summary>The magic of the worn sword, which has level 50, raises its attack by 30 %. Battle power doesn't show that.</summary>
    [Theory]
    //          level  magic                 better
    [InlineData(52,    eItemAbility.None,    false)]
    [InlineData(52,    eItemAbility.Splash3, true)]
    [InlineData(70,    eItemAbility.None,    true)]
    public void Auto_equip_replaces_a_magic_weapon_only_by_a_much_better_one_or_another_magic_one(
        int levelOfFoundSword, eItemAbility magicOfFoundSword, bool isBetter)
    {
        using Headless play = StartWithOneHero();
        ItemInfo magicSword = Own(Sword, S, level: 50);
        magicSword.itemAbility = eItemAbility.Splash3;
        Hero.Wear(magicSword);

        Own(Sword, S, level: levelOfFoundSword).itemAbility = magicOfFoundSword;

        Assert.Equal(isBetter, IsAnythingOffered);
    }

    /// <summary>The magic sword has less battle power than the other one, so that comparing this would choose the wrong one for good.</summary>
    [Fact]
    public void Of_two_better_weapons_auto_equip_offers_the_one_that_hits_harder()
    {
        using Headless play = StartWithOneHero();
        Hero.Wear(Own(Sword, S, level: 50));

        ItemInfo magicSword = Own(Sword, S, level: 52);
        magicSword.itemAbility = eItemAbility.Splash3;
        Own(Sword, S, level: 53);

        Assert.Equal([magicSword], Advisor.Instance.GetBetterGear(Hero).Select(proposal => proposal.item));
    }

    /// <summary>The weaker ring has the higher battle power, but only because of rates, which don't count as strength.</summary>
    [Fact]
    public void Auto_equip_puts_a_better_ring_in_the_place_of_the_one_that_makes_the_hero_less_strong()
    {
        const eEquipSlotType slotOfStrongerRing = eEquipSlotType.Ring1, slotOfWeakerRing = eEquipSlotType.Ring2;
        using Headless play = StartWithOneHero();
        Hero.EquipFromBag(Own(RingTanker, S, level: 0), slotOfStrongerRing);
        Hero.EquipFromBag(Own(RingDealer, S, level: 3), slotOfWeakerRing);

        Own(RingDealer, S, level: 60);

        Assert.Equal(slotOfWeakerRing, Assert.Single(Advisor.Instance.GetBetterGear(Hero)).slot);
    }

    /// <summary>Each round fills the bag with random gear. The other hero of the party would make more of it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(20)]
    public void Auto_equip_makes_the_hero_stronger_and_leaves_nothing_better_in_the_bag(int mainServer)
    {
        using Headless play = StartBesideStrongerHero(mainServer);
        for (int round = 0; round < RandomRounds; round++)
        {
            SetRandomGear(play.World.Random);
            long previousStrength = GetStrength();

            int pieces = EquipAutomatically();

            Assert.True(pieces == 0 || GetStrength() > previousStrength, $"{previousStrength} -> {GetStrength()}");
            Assert.False(IsAnythingOffered);
        }
    }

    /// <summary>The party wears runes, which count as well.</summary>
    [Fact]
    public void The_strength_by_which_gear_is_chosen_is_that_of_the_battle()
    {
        using Headless play = StartBesideStrongerHero();
        WearRunes();
        for (int round = 0; round < RandomRounds; round++)
        {
            SetRandomGear(play.World.Random);

            float strengthForAdvice = new Outfit(Hero, CombatStats.GetStats).Strength;

            Assert.Equal(1f, strengthForAdvice / GetStrength(), tolerance: 0.01f);
        }
    }

    /// <summary>Each round fills the bag with random gear. The other hero of the party would make more of it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_hero_who_takes_everything_off_is_as_strong_again_after_auto_equip(ulong seed)
    {
        using Headless play = StartBesideStrongerHero(seed: seed);
        for (int round = 0; round < RandomRounds; round++)
        {
            SetRandomGear(play.World.Random);
            EquipAutomatically();
            long previousStrength = GetStrength();

            foreach (ItemInfo piece in Hero.GetWornItems().OfType<ItemInfo>().ToList())
                Assert.True(Hero.UnequipIntoBag(piece));
            EquipAutomatically();

            Assert.InRange(GetStrength(), previousStrength, long.MaxValue);
        }
    }

    /// <summary>Puts on all that is offered, and returns the number of pieces.</summary>
    static int EquipAutomatically()
    {
        List<SelectItemInfo> proposals = Advisor.Instance.GetBetterGear(Hero);
        proposals.ForEach(proposal => Hero.EquipFromBag(proposal.item, proposal.slot));
        return proposals.Count;
    }

    /// <summary>
    /// Gives the hero a random level and a set of gear of all ranks, and leaves at least ten other pieces in the bag. Much of it is nearly equal, and items from
    /// raids and jewels in sockets are among it.
    /// </summary>
    static void SetRandomGear(RandomSource random)
    {
        const int pieces = 25, wornPieces = 15;
        InventoryManager.Instance.GetItems().Clear();
        Array.Clear(Hero.GetWornItems());
        Hero.level = random.Range(1, 5000);
        int minLevelOfRankS = random.Range(0, 75);
        ItemInfo[] kinds = [.. ItemData.Instance.itemList.Where(Hero.CanWear)];
        for (int i = 0; i < pieces; i++)
        {
            ItemInfo kind = kinds[random.Range(0, kinds.Length)];
            int additionalLevels = random.Range(0, 6);
            ItemInfo item = Own(kind.itemID, kind.itemQuality, level: kind.itemQuality == S ? minLevelOfRankS + additionalLevels : additionalLevels);
            if (item.IsRaidItem())
                ItemData.Instance.RerollRaidValues(item);
            if (random.Range(0, 3) == 0)
                item.SetSocketItem(ItemData.Instance.GetRandomJewel(S)!);
            if (i < wornPieces)
                Hero.EquipFromBag(item, Hero.GetEquipmentSlotType(item));
        }
    }

    /// <summary>Fills all rune slots of the party.</summary>
    static void WearRunes()
    {
        ItemInfo rune = ItemData.Instance.itemList.Find(item => item.IsRune() && item.itemQuality == S)!;
        while (RuneInventoryManager.Instance.AddItem(rune.Copy())) { }
    }

    static Headless StartBesideStrongerHero(int mainServer = 20, ulong seed = 5)
    {
        Headless play = Headless.NewPlayer(seed, mainServer);
        Hero strongerHero = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
        strongerHero.grade = 5;
        GearSetup.SetParty(Hero, strongerHero);
        return play;
    }

    static Headless StartWithOneHero()
    {
        Headless play = Headless.NewPlayer(seed: 5);
        GearSetup.SetParty(Hero);
        return play;
    }

    static long GetStrength() => Strength.GetStrength([Hero], eUserInfoType.Normal);
}
