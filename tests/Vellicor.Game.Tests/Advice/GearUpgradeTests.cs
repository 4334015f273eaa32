using static Vellicor.Game.Tests.GearSetup;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>When marks lead to the upgrade of a piece of armour, and to which step of it.</summary>
public sealed class GearUpgradeTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static Hero Hero => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    public void Dispose() => play.Dispose();

    /// <summary>Five levels of the highest grade take 200,000 gold. The stones for that grade take 500 jewels.</summary>
    /// <param name="hasEqualPiece">Whether the bag contains the same piece once more. Synthesis with it takes no stones.</param>
    /// <param name="heroLevel">The hero's own reinforce level.</param>
    [Theory]
    //          piece   gold  jewels  equal  hero  due
    [InlineData(C, 0,  10_000,   0,   false,    0, true)]
    [InlineData(C, 0,       0,   0,   false,    0, false)]
    [InlineData(C, 0,  10_000,   0,   false, 3000, false)]    // next to nothing for a hero who has come far
    [InlineData(A, 5, 400_000, 500,   false,    0, true)]
    [InlineData(A, 5, 400_000,   0,   false,    0, false)]
    [InlineData(A, 5, 420_000,   0,   true,     0, true)]
    [InlineData(A, 0, 900_000,   0,   true,  3000, false)]    // for a synthesis, the equal piece would need five levels as well
    [InlineData(A, 5, 100_000, 500,   false,    0, false)]    // the new grade could be paid, but without levels it is weaker
    [InlineData(S, 5, 400_000, 500,   false,    0, false)]    // the player's limit allows no more levels
    public void A_worn_piece_is_marked_when_its_hero_can_become_clearly_stronger(
        eItemQuality grade, int level, long gold, long jewels, bool hasEqualPiece, int heroLevel, bool isDue)
    {
        ItemInfo wornPiece = Wear(grade, level, gold, jewels, heroLevel);
        if (hasEqualPiece)
            AddToBag(grade, level);
        Assert.Equal(isDue, Advisor.Instance.ShouldUpgrade(wornPiece));
    }

    /// <summary>The hero wears two pieces at the highest level of grade B, and the stones are there. The gold suffices for the new levels of one of them.</summary>
    [Fact]
    public void No_second_piece_is_marked_for_promotion_before_the_first_has_got_its_levels_back()
    {
        ItemInfo armor = Wear(B, level: 5, gold: 50_000, jewels: 0, heroLevel: 0);
        ItemInfo helmet = ItemData.Instance.GetItem(eItemID.PlateHat, B)!;
        helmet.reinforceLevel = 5;
        Hero.EquipItem(helmet);
        InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.PromotionStone, B), 100);
        play.Step(5f);    // until all worn pieces have been checked
        Assert.True(UpgradePath.IsPromotionRecommended(armor));
        Assert.True(UpgradePath.IsPromotionRecommended(helmet));

        Assert.True(Upgrading.TryPromote(armor));

        Assert.True(UpgradePath.IsReinforcingRecommended(armor));
        Assert.False(UpgradePath.IsPromotionRecommended(helmet));
    }

    /// <summary>The hero wears armour of grade A, and the bag contains new armour of grade S. The first five levels of that take 200,000 gold.</summary>
    [Theory]
    [InlineData(   250_000,      0, true)]
    [InlineData(   250_000, 10_000, false)]    // only two percent for a hero who has come far
    [InlineData(90_000_000, 10_000, true)]     // the next levels can be paid as well
    public void A_better_piece_in_the_bag_is_marked_under_the_same_condition_as_a_worn_one(long gold, int heroLevel, bool isDue)
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = UserData.LastLimitStep;
        Wear(A, level: 5, gold, jewels: 0, heroLevel);
        ItemInfo foundPiece = AddToBag(S, level: 0);
        Assert.Equal(isDue, Advisor.Instance.ShouldUpgrade(foundPiece));
    }

    /// <summary>The next star costs 20,000 gold and doubles the hero's strength.</summary>
    [Theory]
    [InlineData(25_000, false)]
    [InlineData(60_000, true)]
    public void Gold_for_the_next_star_is_not_spent_on_gear(long gold, bool isDue)
    {
        ItemInfo wornPiece = Wear(B, level: 0, gold, jewels: 0, heroLevel: 0);
        Hero.grade = 1;
        Assert.Equal(isDue, Advisor.Instance.ShouldUpgrade(wornPiece));
    }

    [Fact]
    public void No_mark_leads_to_use_up_a_piece_with_a_socket_or_one_that_somebody_should_wear()
    {
        ItemInfo wornPiece = Wear(A, level: 5, gold: 420_000, jewels: 0, heroLevel: 0);
        ItemInfo equalPiece = AddToBag(A, level: 5);
        Assert.True(UpgradePath.IsSynthesisRecommended(wornPiece));

        equalPiece.MakeSocket();
        Assert.False(UpgradePath.IsSynthesisRecommended(wornPiece));

        InventoryManager.Instance.RemoveItem(equalPiece);
        AddToBag(A, level: 5);
        Assert.True(UpgradePath.IsSynthesisRecommended(wornPiece));

        DataManager.Instance.userData.heroData.GetHero(eUnitID.Lord)!.allPosition = eUnitPosition.C;    // the lord has no armour yet
        play.Step(play.World.FixedStepTime);
        Assert.False(UpgradePath.IsSynthesisRecommended(wornPiece));
    }

    /// <summary>
    /// The material for a synthesis has to be bought, and the bag is full. The piece that the synthesis needs must not be dismantled to make room for the
    /// material.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_full_bag_gets_no_room_from_the_piece_that_is_needed(int uselessPieces, bool isDue)
    {
        ItemInfo wornPiece = Wear(B, level: 5, gold: 500_000, jewels: 0, heroLevel: 0);
        AddToBag(B, level: 5);
        DataManager.SaveDismantledQualities([true, true, false, false]);
        foreach (var (material, count) in UpgradePath.GetMaterialsToRecommendedLevel(Upgrading.GetUpgradedItem(wornPiece)!))
            InventoryManager.Instance.AddItem(material, count);
        for (int i = 0; i < uselessPieces; i++)
            AddToBag(C, level: 0);
        while (InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Powder, S)!)) { }
        Assert.Equal(isDue, UpgradePath.IsSynthesisRecommended(wornPiece));
    }

    /// <summary>
    /// The bag is full, and gear for another hero waits in a mail. One mark leads to a synthesis with the second piece of armour, so no other mark may lead to
    /// dismantling that piece, and the list for dismantling leaves it out.
    /// </summary>
    /// <param name="isGradeDismantled">Whether the player's filter chooses grade A already.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_piece_for_a_synthesis_is_not_dismantled(bool isGradeDismantled)
    {
        InventoryManager bag = InventoryManager.Instance;
        ItemInfo wornPiece = Wear(A, level: 5, gold: 900_000, jewels: 0, heroLevel: 0);
        ItemInfo equalPiece = AddToBag(A, level: 5);
        foreach (var (material, count) in UpgradePath.GetMaterialsToRecommendedLevel(Upgrading.GetUpgradedItem(wornPiece)!))
            bag.AddItem(material, count);
        bag.AddItem(Upgrading.GetSynthesisCost(wornPiece).Item, 500);
        while (bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Powder, S)!)) { }
        Util.SendMail("", ItemData.Instance.GetItem(eItemID.Sword, C)!);
        DataManager.SaveDismantledQualities([true, false, isGradeDismantled, false]);
        play.Step(5f);    // until all worn pieces have been checked
        Assert.True(UpgradePath.IsSynthesisRecommended(wornPiece));
        Assert.True(Hero.IsGearDue);
        Assert.False(bag.IsClearingDue);
        Assert.Null(bag.FindItemToAddToFilter());
        Assert.DoesNotContain(equalPiece, bag.GetItemsToDismantle());
    }

    /// <summary>
    /// The player's limit is level 6, and the worn piece has level 5: the one level that is left would do next to nothing. The limit can be raised once all worn
    /// gear has 120 levels together.
    /// </summary>
    [Theory]
    [InlineData(120, true)]
    [InlineData(110, false)]
    public void A_limit_that_can_be_raised_ends_no_upgrade(int wornLevels, bool isDue)
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 1;
        ItemInfo wornPiece = Wear(S, level: 5, gold: 90_000_000, jewels: 0, heroLevel: 2500);
        ItemInfo ring = ItemData.Instance.GetItem(eItemID.RingMage, S)!;
        ring.reinforceLevel = wornLevels - wornPiece.reinforceLevel;
        Hero friend = DataManager.Instance.userData.heroData.GetHero(eUnitID.Marksman)!;
        friend.allPosition = eUnitPosition.F;
        friend.EquipItem(ring);
        Assert.Equal(isDue, DataManager.Instance.userData.IsReinforceLimitDue);
        Assert.Equal(isDue, Advisor.Instance.ShouldUpgrade(wornPiece));
    }

    /// <summary>From level 30 on, the piece takes reinforced materials. They can be bought when it gets there.</summary>
    [Fact]
    public void Reinforcing_starts_before_the_materials_of_later_levels_are_there()
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = UserData.LastLimitStep;
        ItemInfo wornPiece = Wear(S, level: 27, gold: 90_000_000, jewels: 90_000, heroLevel: 0);
        foreach (eItemID material in (eItemID[])[eItemID.Essence, eItemID.Panel])
        {
            Assert.False(UpgradePath.HasMaterialsToStart(wornPiece));
            InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(material, S), 5000);
        }
        Assert.True(UpgradePath.HasMaterialsToStart(wornPiece));
    }

    /// <summary>Dresses the hero in armour, and gives the player gold and jewels. All heroes have all stars, so nothing is saved for a promotion.</summary>
    /// <param name="jewels">Jewels that may be spent, beside those that are saved for an artifact.</param>
    /// <param name="heroLevel">The hero's own reinforce level.</param>
    static ItemInfo Wear(eItemQuality grade, int level, long gold, long jewels, int heroLevel)
    {
        DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => hero.grade = Hero.GetMaxHeroGrade());
        Hero.allPosition = eUnitPosition.B;
        Hero.reinforceLevel = heroLevel;
        SetAsset(eAssetType.Gold, gold);
        SetAsset(eAssetType.Jewel, jewels + ArtifactUI.JewelsSavedForBoots);
        ItemInfo armor = AddToBag(grade, level);
        Hero.EquipFromBag(armor, eEquipSlotType.Armor);
        return armor;
    }

    static ItemInfo AddToBag(eItemQuality grade, int level)
    {
        ItemInfo armor = ItemData.Instance.GetItem(eItemID.PlateArmor, grade)!;
        armor.reinforceLevel = level;
        Assert.True(InventoryManager.Instance.AddNewItem(armor));
        return armor;
    }
}
