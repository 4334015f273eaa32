using Vellicor.Testing;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

public sealed class RaisingTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static UserCharacterInfo Hero => DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.GrandKnight)!;

    public void Dispose() => play.Dispose();

    /// <summary>Five levels of the highest grade take 200,000 gold, the stones for it 500 jewels.</summary>
    [Theory]
    [InlineData(C, 0,  10_000,   0, false,    0, true)]
    [InlineData(C, 0,       0,   0, false,    0, false)]
    [InlineData(C, 0,  10_000,   0, false, 3000, false)]    // next to nothing for a hero who has come far
    [InlineData(A, 5, 400_000, 500, false,    0, true)]
    [InlineData(A, 5, 400_000,   0, false,    0, false)]
    [InlineData(A, 5, 420_000,   0, true,     0, true)]
    [InlineData(A, 0, 900_000,   0, true,  3000, false)]    // the other piece isn't at the end of its grade, as this one has to be by then
    [InlineData(A, 5, 100_000, 500, false,    0, false)]    // without levels of its own, the new grade is weaker
    [InlineData(S, 5, 400_000, 500, false,    0, false)]    // the player's own limit
    public void A_worn_piece_is_marked_when_its_hero_can_become_clearly_stronger(
        eItemQuality quality, int level, long gold, long jewels, bool hasEqual, int strength, bool isDue)
    {
        ItemInfo worn = Wear(quality, level, gold, jewels, strength);
        if (hasEqual)
            Add(quality, level);
        Assert.Equal(isDue, Advisor.Instance.ShouldUpgrade(worn));
    }

    /// <summary>The hero wears armour of grade A at level 5. The first five levels of the new armour cost 200,000 gold.</summary>
    [Theory]
    [InlineData(   250_000,      0, true)]
    [InlineData(   250_000, 10_000, false)]    // two percent for a hero who has come far
    [InlineData(90_000_000, 10_000, true)]     // the next levels can be paid as well
    public void A_better_piece_in_the_bag_is_marked_under_the_same_condition_as_a_worn_one(long gold, int strength, bool isDue)
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = UserData.LastLimitStep;
        Wear(A, level: 5, gold, jewels: 0, strength);
        ItemInfo found = Add(S, level: 0);
        Assert.Equal(isDue, Advisor.Instance.ShouldUpgrade(found));
    }

    /// <summary>It costs 20,000, and doubles the hero's strength.</summary>
    [Theory]
    [InlineData(25_000, false)]
    [InlineData(60_000, true)]
    public void Gold_for_the_next_star_is_not_spent_on_gear(long gold, bool isDue)
    {
        ItemInfo worn = Wear(B, level: 0, gold, jewels: 0, strength: 0);
        Hero.grade = 1;
        Assert.Equal(isDue, Advisor.Instance.ShouldUpgrade(worn));
    }

    [Fact]
    public void No_mark_leads_to_use_up_a_piece_with_a_socket_or_one_that_somebody_should_wear()
    {
        ItemInfo worn = Wear(A, level: 5, gold: 420_000, jewels: 0, strength: 0), equal = Add(A, level: 5);
        Assert.True(UpgradePath.IsSynthesisNext(worn));
        equal.DoMakeSocket();
        Assert.False(UpgradePath.IsSynthesisNext(worn));
        InventoryManager.Instance.RemoveItem(equal);
        Add(A, level: 5);
        Assert.True(UpgradePath.IsSynthesisNext(worn));
        DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.Lord)!.allPosition = eUnitPosition.C;
        play.Step(play.World.FixedStepTime);
        Assert.False(UpgradePath.IsSynthesisNext(worn));
    }

    /// <summary>The other piece is all that could be taken apart for the material with which both are fused.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_full_bag_gets_no_room_from_the_piece_that_is_needed(int others, bool isDue)
    {
        ItemInfo worn = Wear(B, level: 5, gold: 500_000, jewels: 0, strength: 0);
        Add(B, level: 5);
        DataManager.SaveItemSellSimpleQualityOption([true, true, false, false]);
        foreach (var (material, count) in UpgradePath.GetMaterialsToNextGoal(Upgrading.GetUpgraded(worn)!))
            InventoryManager.Instance.AddItem(material, count);
        for (int i = 0; i < others; i++)
            InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.PlateArmor, C)!);
        while (InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Powder, S)!)) { }
        Assert.Equal(isDue, UpgradePath.IsSynthesisNext(worn));
    }

    /// <summary>The pieces stand just below the limit: one level more would do next to nothing.</summary>
    [Theory]
    [InlineData(120, true)]    // what the limit of 6 asks for
    [InlineData(110, false)]
    public void A_limit_that_can_be_raised_ends_no_way(int others, bool isDue)
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 1;
        ItemInfo worn = Wear(S, level: 5, gold: 90_000_000, jewels: 0, strength: 2500), ring = ItemData.Instance.GetItem(eItemID.RingMage, S)!;
        ring.reinforceLevel = others - worn.reinforceLevel;
        UserCharacterInfo friend = DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.Marksman)!;
        friend.allPosition = eUnitPosition.F;
        friend.EquipItem(ring);
        Assert.Equal((isDue, isDue), (DataManager.Instance.userData.IsReinforceLimitDue, Advisor.Instance.ShouldUpgrade(worn)));
    }

    /// <summary>Reinforced ones, from level 30 on.</summary>
    [Fact]
    public void A_run_begins_before_its_later_materials_are_there()
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = UserData.LastLimitStep;
        ItemInfo worn = Wear(S, level: 27, gold: 90_000_000, jewels: 90_000, strength: 0);
        foreach (eItemID shown in (eItemID[])[eItemID.Essence, eItemID.Panel])
        {
            Assert.False(UpgradePath.HasMaterialsToStart(worn));
            InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(shown, S), 5000);
        }
        Assert.True(UpgradePath.HasMaterialsToStart(worn));
    }

    static ItemInfo Wear(eItemQuality quality, int level, long gold, long jewels, int strength)
    {
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => hero.grade = UserCharacterInfo.GetMaxHeroGrade());    // nobody saves for a star
        (Hero.allPosition, Hero.reinforceLevel) = (eUnitPosition.B, strength);
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold - DataManager.Instance.GetAssetAmount(eAssetType.Gold));
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, jewels + ArtifactUI.SavedJewels - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        ItemInfo worn = Add(quality, level);
        Hero.PutOn(worn, eEquipSlotType.Armor);
        return worn;
    }

    static ItemInfo Add(eItemQuality quality, int level)
    {
        ItemInfo item = ItemData.Instance.GetItem(eItemID.PlateArmor, quality)!;
        item.reinforceLevel = level;
        Assert.True(InventoryManager.Instance.AddNewItem(item));
        return item;
    }
}
