using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>When red dots lead to the upgrade of a piece of armour, and to which step of it.</summary>
public sealed class GearUpgradeTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static UserData Player => DataManager.Instance.userData;
    static InventoryManager Bag => InventoryManager.Instance;
    static Hero Knight => Player.heroData.GetHero(eUnitID.GrandKnight)!;

    public void Dispose() => play.Dispose();

    [Theory]
    //          gold     hero's enhancements  has red dot
    [InlineData(10_000,  0,                   true)]
    [InlineData(0,       0,                   false)]
    [InlineData(10_000,  3000,                false)]    // next to nothing for a hero who has come far
    public void A_worn_piece_has_a_red_dot_when_the_player_can_pay_for_an_enhancement_that_makes_its_hero_clearly_stronger(
        long gold, int enhancementsOfHero, bool hasDot)
    {
        Knight.reinforceLevel = enhancementsOfHero;

        ItemInfo wornArmor = WearArmor(C, level: 0, gold, jewels: 0);

        Assert.Equal(hasDot, Advisor.Instance.ShouldUpgrade(wornArmor));
    }

    /// <summary>
    /// The stones for rank S cost 500 jewels. The first five levels of this rank, without which the piece would be weaker than before, take 200,000 gold.
    /// </summary>
    [Theory]
    //          gold     jewels  has red dot
    [InlineData(400_000, 500,    true)]
    [InlineData(400_000, 0,      false)]
    [InlineData(100_000, 500,    false)]
    public void A_worn_piece_at_the_highest_level_of_rank_A_has_a_red_dot_when_the_player_can_pay_for_rank_S_and_its_first_levels(
        long gold, long jewels, bool hasDot)
    {
        ItemInfo wornArmor = WearArmor(A, level: 5, gold, jewels);

        Assert.Equal(hasDot, Advisor.Instance.ShouldUpgrade(wornArmor));
    }

    /// <summary>In a synthesis, two equal pieces with five levels each become one of the next rank, without any jewels.</summary>
    [Theory]
    //          level of both  gold     hero's enhancements  has red dot
    [InlineData(5,             420_000, 0,                   true)]
    [InlineData(0,             900_000, 3000,                false)]    // Two pieces would need five levels first, which is too much for a hero who has come far.
    public void A_worn_piece_has_a_red_dot_when_an_equal_one_in_the_bag_can_raise_its_rank(int level, long gold, int enhancementsOfHero, bool hasDot)
    {
        Knight.reinforceLevel = enhancementsOfHero;
        ItemInfo wornArmor = WearArmor(A, level, gold, jewels: 0);

        OwnArmor(A, level);

        Assert.Equal(hasDot, Advisor.Instance.ShouldUpgrade(wornArmor));
    }

    [Fact]
    public void A_worn_piece_at_the_players_own_limit_has_no_red_dot()
    {
        ItemInfo wornArmor = WearArmor(S, level: 5, gold: 400_000, jewels: 500);

        Assert.Equal(5, Player.GetReinforceLimitLevel());
        Assert.False(Advisor.Instance.ShouldUpgrade(wornArmor));
    }

    /// <summary>A promotion raises the rank of a piece, which begins at level 0 again. The gold suffices for the new levels of only one of two pieces.</summary>
    [Fact]
    public void After_a_promotion_the_game_proposes_to_enhance_the_piece_before_another_one_is_promoted()
    {
        ItemInfo armor = WearArmor(B, level: 5, gold: 50_000, jewels: 0);
        ItemInfo hat = Own(eItemID.PlateHat, B, level: 5);
        Knight.Wear(hat);
        Own(eItemID.PromotionStone, B, count: 100);
        WaitUntilAllGearIsChecked();
        Assert.True(UpgradePath.IsPromotionRecommended(armor));
        Assert.True(UpgradePath.IsPromotionRecommended(hat));

        Upgrading.TryPromote(armor);

        Assert.True(UpgradePath.IsReinforcingRecommended(armor));
        Assert.False(UpgradePath.IsPromotionRecommended(hat));
    }

    /// <summary>The hero wears armour of rank A, and the bag contains new armour of rank S. The first five levels of that take 200,000 gold.</summary>
    [Theory]
    //          gold        hero's enhancements  has red dot
    [InlineData(250_000,    0,                   true)]
    [InlineData(250_000,    10_000,              false)]    // only two percent for a hero who has come far
    [InlineData(90_000_000, 10_000,              true)]     // The next levels can be paid as well.
    public void A_better_piece_in_the_bag_has_a_red_dot_when_enhancements_of_it_make_the_hero_clearly_stronger(long gold, int enhancementsOfHero, bool hasDot)
    {
        Player.userSaveData.limitReinforceLevel = UserData.LastLimitStep;
        Knight.reinforceLevel = enhancementsOfHero;
        WearArmor(A, level: 5, gold, jewels: 0);

        ItemInfo foundArmor = OwnArmor(S, level: 0);

        Assert.Equal(hasDot, Advisor.Instance.ShouldUpgrade(foundArmor));
    }

    /// <summary>The second star costs 20,000 gold and doubles the hero's strength.</summary>
    [Theory]
    [InlineData(25_000, false)]
    [InlineData(60_000, true)]
    public void Gold_for_the_next_star_isnt_spent_on_gear(long gold, bool hasDot)
    {
        ItemInfo wornArmor = WearArmor(B, level: 0, gold, jewels: 0);

        Knight.grade = 1;

        Assert.Equal(hasDot, Advisor.Instance.ShouldUpgrade(wornArmor));
    }

    [Fact]
    public void A_piece_with_a_socket_isnt_proposed_for_a_synthesis()
    {
        ItemInfo wornArmor = WearArmor(A, level: 5, gold: 420_000, jewels: 0);
        ItemInfo equalArmor = OwnArmor(A, level: 5);
        bool isProposedAtFirst = UpgradePath.IsSynthesisRecommended(wornArmor);

        equalArmor.MakeSocket();

        Assert.True(isProposedAtFirst);
        Assert.False(UpgradePath.IsSynthesisRecommended(wornArmor));
    }

    [Fact]
    public void A_piece_that_another_hero_should_wear_isnt_proposed_for_a_synthesis()
    {
        ItemInfo wornArmor = WearArmor(A, level: 5, gold: 420_000, jewels: 0);
        OwnArmor(A, level: 5);
        bool isProposedAtFirst = UpgradePath.IsSynthesisRecommended(wornArmor);

        Hero heroWithoutArmor = Player.heroData.GetHero(eUnitID.Lord)!;
        heroWithoutArmor.allPosition = eUnitPosition.C;
        Wait(seconds: 0.1f);

        Assert.True(isProposedAtFirst);
        Assert.False(UpgradePath.IsSynthesisRecommended(wornArmor));
    }

    /// <summary>
    /// The material for the synthesis of two pieces has to be bought, and the bag is full. The second piece must not be dismantled to make room for the material.
    /// </summary>
    [Theory]
    //          useless pieces  is proposed
    [InlineData(0,              false)]
    [InlineData(1,              true)]
    public void In_a_full_bag_a_synthesis_is_proposed_only_if_something_useless_can_make_room(int uselessPieces, bool isProposed)
    {
        ItemInfo wornArmor = WearArmor(B, level: 5, gold: 500_000, jewels: 0);
        OwnArmor(B, level: 5);
        ChooseGradesToDismantle(C, B);
        OwnMaterialsForLevelsAfterSynthesis(wornArmor);

        for (int i = 0; i < uselessPieces; i++)
            OwnArmor(C, level: 0);
        FillBag(eItemID.Powder, S);

        Assert.Equal(isProposed, UpgradePath.IsSynthesisRecommended(wornArmor));
    }

    /// <summary>The bag is full, and gear for another hero waits in a mail. So the player should make room, but not with a piece that he needs.</summary>
    [Theory]
    //          the player's filter for dismantling chooses
    [InlineData(C)]
    [InlineData(C, A)]    // the rank of the piece, too
    public void A_piece_that_is_proposed_for_a_synthesis_is_never_proposed_for_dismantling(params eItemQuality[] chosenRanks)
    {
        ItemInfo wornArmor = WearArmor(A, level: 5, gold: 900_000, jewels: 0);
        ItemInfo equalArmor = OwnArmor(A, level: 5);
        OwnAllMaterialsForSynthesis(wornArmor);
        ChooseGradesToDismantle(chosenRanks);

        FillBag(eItemID.Powder, S);
        Util.SendMail("", ItemData.Instance.GetItem(eItemID.Sword, C)!);
        WaitUntilAllGearIsChecked();

        Assert.True(UpgradePath.IsSynthesisRecommended(wornArmor));
        Assert.True(Knight.IsGearDue);
        Assert.DoesNotContain(equalArmor, Bag.GetItemsToDismantle());
        Assert.Null(Bag.FindItemToAddToFilter());
        Assert.False(Bag.IsClearingDue);
    }

    /// <summary>
    /// The player's own limit is level 6, and the worn armour has level 5: the one level that is left would do next to nothing. The limit can be raised once all worn
    /// gear has 120 levels together.
    /// </summary>
    [Theory]
    //          levels of the armour and a friend's ring  has red dot
    [InlineData(5 + 115,                                  true)]
    [InlineData(5 + 105,                                  false)]
    public void An_item_near_the_players_limit_is_still_proposed_for_upgrades_when_the_limit_can_be_raised(int levelsOfAllWornGear, bool hasDot)
    {
        Player.userSaveData.limitReinforceLevel = 1;
        Knight.reinforceLevel = 2500;
        ItemInfo wornArmor = WearArmor(S, level: 5, gold: 90_000_000, jewels: 0);

        LetFriendWearRing(level: levelsOfAllWornGear - wornArmor.reinforceLevel);

        Assert.Equal(hasDot, Player.IsReinforceLimitDue);
        Assert.Equal(hasDot, Advisor.Instance.ShouldUpgrade(wornArmor));
    }

    /// <summary>From level 30 on, the piece takes other materials. They can be bought when it gets there.</summary>
    [Fact]
    public void Enhancing_starts_before_the_materials_of_later_levels_are_there()
    {
        Player.userSaveData.limitReinforceLevel = UserData.LastLimitStep;
        ItemInfo wornArmor = WearArmor(S, level: 27, gold: 90_000_000, jewels: 90_000);

        Own(eItemID.Essence, S, count: 5000);
        bool canStartWithEssence = UpgradePath.HasMaterialsToStart(wornArmor);
        Own(eItemID.Panel, S, count: 5000);

        Assert.False(canStartWithEssence);
        Assert.True(UpgradePath.HasMaterialsToStart(wornArmor));
    }

    /// <summary>Dresses the knight in armour, and gives the player gold and jewels. All heroes have all stars, so nothing is saved for a promotion.</summary>
    /// <param name="jewels">Jewels that may be spent, beside those that are saved for an artifact.</param>
    static ItemInfo WearArmor(eItemQuality rank, int level, long gold, long jewels)
    {
        Player.heroData.GetHeroList().ForEach(hero => hero.grade = Hero.GetMaxHeroGrade());
        Knight.allPosition = eUnitPosition.B;
        Own(eAssetType.Gold, gold);
        Own(eAssetType.Jewel, jewels + ArtifactUI.JewelsSavedForBoots);
        ItemInfo armor = OwnArmor(rank, level);
        Knight.Wear(armor);
        return armor;
    }

    static ItemInfo OwnArmor(eItemQuality rank, int level) => Own(eItemID.PlateArmor, rank, level: level);

    /// <summary>What the armour takes to get its levels back once it has a higher rank.</summary>
    static void OwnMaterialsForLevelsAfterSynthesis(ItemInfo armor)
    {
        foreach (var (material, count) in UpgradePath.GetMaterialsToRecommendedLevel(Upgrading.GetUpgradedItem(armor)!))
            Bag.AddItem(material, count);
    }

    /// <summary>What the synthesis takes, and then the levels of the new piece.</summary>
    static void OwnAllMaterialsForSynthesis(ItemInfo armor)
    {
        OwnMaterialsForLevelsAfterSynthesis(armor);
        Bag.AddItem(Upgrading.GetSynthesisCost(armor).Item, 500);
    }

    /// <summary>Lets another hero of the party wear a ring of rank S.</summary>
    static void LetFriendWearRing(int level)
    {
        Hero friend = Player.heroData.GetHero(eUnitID.Marksman)!;
        friend.allPosition = eUnitPosition.F;
        friend.Wear(Own(eItemID.RingMage, S, level: level));
    }

    /// <summary>The game checks a piece after another.</summary>
    static void WaitUntilAllGearIsChecked() => Wait(seconds: 5f);
}
