/*
 * Checks what carries over between fights: health, revival, the choice of automatic casting, and
 * found items that are kept or dismantled. Each test builds its own Field and then works on the
 * singletons, such as DataManager and InventoryManager, so the Field has to come first. The party
 * is set before heroes are created or revived from it. The tests of health call the healing and
 * reviving steps directly, while those of items mostly hand a find to DismantleFind and look at
 * its answer, the bag and the mails.
 */
namespace Vellicor.Game.Tests.Battle;

/// <summary>What heroes take along from fight to fight.</summary>
public class SurvivorTests
{
    [Fact]
    public void A_hero_that_grows_keeps_its_share_of_health()
    {
        using var field = new Field(stage: 1);
        Unit hero = field.Hero(eUnitID.GrandKnight, level: 50);
        // It deals no damage and has far too much health to fall, so the fight goes on and only
        // growth can change the hero's health.
        field.Monster(eUnitTeam.Enemy, eUnitID.Dummy, health: long.MaxValue / 4).SetStatLongValue(eStatType.Attack, 0);
        field.Play.StepUntil(field.Units.IsAllReadyToBattle, seconds: 2f);
        hero.SetHP(hero.GetMaxHP() / 2);
        // Only the stored level is raised. The unit isn't told, so the steps that follow have to
        // notice it.
        hero.characterInfo!.reinforceLevel += 500;
        field.Play.Step(10f);
        // The maximum must have followed the grown stamina, or the unchanged share below would
        // mean nothing.
        Assert.Equal(hero.GetStatLongValue(eStatType.Stamina), hero.GetMaxHP());
        Assert.InRange(hero.GetHPRatio(), 0.4f, 0.6f);
    }

    /// <summary>Each level of the scroll and of the book counts, and nobody gets more than all.</summary>
    [Theory]
    [InlineData(20, 1)]
    [InlineData(20, 2)]
    [InlineData(1, 1000)]
    public void Between_two_stages_artifacts_heal_as_they_say(int mainServer, int level)
    {
        using var field = new Field(stage: 1, mainServer: mainServer);
        UserArtifactData artifacts = DataManager.Instance.userData.userArtifactData;
        foreach (eArtifactType type in new[] { eArtifactType.AncientScroll, eArtifactType.ReviveBook })
        {
            UserArtifactInfo artifact = artifacts.GetUnPurchasedArtifactList().Find(artifact => artifact.artifactType == type)!;
            (artifact.purchased, artifact.allocated, artifact.level) = (true, true, level);
        }
        // These are read after the levels are set, so the expected shares follow the artifacts'
        // own numbers.
        float healed = artifacts.GetAbilityValue(eArtifactAbilityType.HPRecoveryWhenStageClear),
            revived = artifacts.GetAbilityValue(eArtifactAbilityType.DeadHeroHPRecoveryWhenStageClear);
        Field.Party(level: 500, count: 2);
        field.Units.CreateHero(eUnitTeam.Ally);
        List<Unit> heroes = field.Units.GetAllyList();
        heroes[0].SetHP(0);
        heroes[1].SetHP(1000);
        // The living are healed before the fallen return, so the expected share of the first hero
        // contains no healing.
        field.Units.DoHealAliveHero();
        field.Units.ReviveHero();
        // A fallen hero returns with a tenth of its health plus the bonus: a bonus of 0.25 would
        // give 0.35. From 0.9 upwards the result stays at 1.
        Assert.Equal(Math.Min(0.1f + revived, 1f), heroes[0].GetHPRatio(), 0.0001f);
        Assert.Equal(Math.Min(1000f / heroes[1].GetMaxHP() + healed, 1f), heroes[1].GetHPRatio(), 0.0001f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void The_last_level_of_the_book_revives_with_more(int mainServer)
    {
        using var field = new Field(stage: 1, mainServer: mainServer);
        Field.Party(level: 500, count: 1);
        // The enum value serves as an index here, so this needs the list in enum order with no
        // artifact before the book missing.
        UserArtifactInfo book = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.ReviveBook];
        book.allocated = true;
        while (book.CanLevelUp())
            book.IncreaseLevel();
        long most = Revive();
        // One level below the last must revive with strictly less, so the last step may not be
        // lost to a limit or to rounding.
        book.level--;
        Assert.True(most > Revive());

        long Revive()
        {
            // With the team gone, ReviveHero has to create the hero anew, and its health comes
            // from the book's present level alone.
            field.Units.DestroyTeam(eUnitTeam.Ally);
            field.Units.ReviveHero();
            return field.Units.GetAllyList()[0].GetCurHP();
        }
    }

    /// <summary>The next stage comes while the hero that fell last is still fading away. It stands where it stood: some boons go to the first ones.</summary>
    [Fact]
    public void Whoever_falls_with_the_last_enemy_comes_back()
    {
        using var field = new Field(stage: 1);
        Field.Party(level: 10, count: 3);
        field.Units.CreateHero(eUnitTeam.Ally);
        eUnitID[] party = [.. field.Units.GetAllyList().Select(hero => hero.unitID)];
        Unit fallen = field.Units.GetAllyList()[0];
        fallen.SetHP(0);
        // No time passes between this death and the revival, so the fallen unit has not finished
        // fading.
        fallen.ProcessDie(doReward: false);
        field.Units.ReviveHero();
        // The comparison includes the order, so a hero that came back at the end of the list would
        // fail. The filter leaves out a body that is still fading.
        Assert.Equal(party, field.Units.GetAllyList().Where(hero => hero.IsAlive()).Select(hero => hero.unitID));
    }

    [Fact]
    public void The_choice_of_automatic_casting_belongs_to_the_hero()
    {
        using var field = new Field(stage: 1);
        UserCharacterInfo knight = DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.GrandKnight)!;
        SkillData skill = knight.GetAllSkillList()[0];
        string before = skill.GetKey();    // its button asks before the first battle
        field.Hero(eUnitID.GrandKnight);
        field.Monster(eUnitTeam.Enemy, eUnitID.Major);
        // A second SkillData for the same hero and skill must lead to the same key, even after
        // units have entered the field.
        Assert.Equal(before, new SkillData(knight, skill.skillID, 0).GetKey());
        // An enemy has no choice to store, so creating one must leave no key with its name in the
        // settings.
        Assert.DoesNotContain(field.Play.World.Settings.Keys, key => key.StartsWith(nameof(eUnitID.Major)));
    }

    /// <summary>Essences that find no place come by mail.</summary>
    [Theory]
    [InlineData(true, 4, 0)]
    [InlineData(false, 0, 3)]
    public void A_full_bag_does_not_stop_the_automatic_dismantling(bool hasStack, int essences, int mailed)
    {
        using var field = new Field(stage: 1);
        Field.Party(level: 1, count: 0);    // nobody needs gloves
        InventoryManager bag = InventoryManager.Instance;
        ItemInfo essence = ItemData.Instance.GetItem(eItemID.Essence, eItemQuality.C)!;
        // The stack must exist before the rings take the remaining slots. The glove gives three
        // essences: with a stack 1 + 3 = 4 lie in the bag, without one all 3 are mailed.
        bag.AddItem(essence, hasStack ? 1 : 0);
        while (!bag.IsFullInventory())
            bag.AddNewItem(ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.S)!);
        Assert.True(bag.DismantleFind(ItemData.Instance.GetItem(eItemID.ClothGlove, eItemQuality.C)!));
        Assert.Equal((essences, mailed), (bag.GetItemCount(essence), DataManager.Instance.userData.GetMailList().Sum(mail => mail.assetList[0].amount)));
    }

    /// <summary>What was taken off, bought or mailed stays, whatever the filter says.</summary>
    [Fact]
    public void Only_finds_are_taken_apart_by_themselves()
    {
        using var field = new Field(stage: 100);
        Field.Party(level: 900);
        // These heroes need nothing.
        ItemInfo own = ItemData.Instance.GetItem(eItemID.Sword)!;
        own.itemLock = true;
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => Array.Fill(hero.GetCharacterItemList(), own));
        DataManager.SaveItemSellOption([true, true, true, true, true, true]);
        DataManager.SaveItemSellSimpleQualityOption([true, true, true, true]);
        InventoryManager bag = InventoryManager.Instance;
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword)!;
        // This sword enters the bag by AddNewItem and not as a find, so it must outlast the
        // booster although the filter covers it.
        Assert.True(bag.AddNewItem(sword));
        // The booster lasts 3600 seconds, far longer than the 300 that are played.
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 3_600, is3xSpeed: false);
        field.Game.StartStage(createAllUnit: true);
        field.Play.Step(300f);
        // Essences show that something was dismantled. Without this, a fight that left no
        // equipment would pass as well.
        Assert.Contains(bag.GetItemDataList(), item => item.itemID == eItemID.Essence);
        Assert.Equal([sword], bag.GetItemDataList().Where(item => item.equipmentable));
    }

    /// <summary>A necklace fits everybody.</summary>
    [Theory]
    [InlineData(0, 1, 0, 0, false)]
    [InlineData(1, 1, 0, 0, true)]
    [InlineData(1, 900, 0, 0, true)]    // it adds next to nothing, but more than none
    [InlineData(1, 1, 1, 0, false)]
    [InlineData(1, 1, 0, 1, false)]
    [InlineData(3, 1, 1, 1, true)]
    public void A_find_is_kept_while_a_hero_lacks_it(int heroes, int level, int inBag, int mailed, bool isKept)
    {
        using var field = new Field(stage: 1);
        Field.Party(level, heroes);
        // The filter lets everything be dismantled, so only a hero's need can save the necklace.
        DataManager.SaveItemSellOption([true, true, true, true, true, true]);
        DataManager.SaveItemSellSimpleQualityOption([true, true, true, true]);
        ItemInfo Necklace() => ItemData.Instance.GetItem(eItemID.NecklaceMage, eItemQuality.S)!;
        for (int i = 0; i < inBag; i++)
            Assert.True(InventoryManager.Instance.AddNewItem(Necklace()));
        for (int i = 0; i < mailed; i++)
            Util.SendMail("", Necklace());
        // DismantleFind returns true when it has taken the item apart, hence the negation. A find
        // is kept while there are more heroes than necklaces waiting in bag and mails: 3 heroes
        // with 1 + 1 keep another, 1 hero with 1 + 0 does not.
        Assert.Equal(isKept, !InventoryManager.Instance.DismantleFind(Necklace()));
    }

    [Fact]
    public void Finds_that_join_a_locked_stack_are_kept()
    {
        using var field = new Field(stage: 1);
        DataManager.SaveItemSellOption([true, true, true, true, true, true]);
        ItemInfo metal = ItemData.Instance.GetItem(eItemID.Metal, eItemQuality.C)!;
        metal.itemLock = true;
        Assert.True(InventoryManager.Instance.AddNewItem(metal));
        // This second metal isn't locked itself. The lock of the stack that it would join protects
        // it.
        Assert.False(InventoryManager.Instance.DismantleFind(ItemData.Instance.GetItem(eItemID.Metal, eItemQuality.C)!));
        // Fabric has no locked stack, which shows that the filter does cover materials.
        Assert.True(InventoryManager.Instance.DismantleFind(ItemData.Instance.GetItem(eItemID.Fabric, eItemQuality.C)!));
    }
}
