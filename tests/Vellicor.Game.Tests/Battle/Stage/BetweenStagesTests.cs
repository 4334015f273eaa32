namespace Vellicor.Game.Tests.Battle;

/// <summary>Heroes between two stages, and the items that they find on the way.</summary>
public class BetweenStagesTests
{
    static InventoryManager Bag => InventoryManager.Instance;
    static UserArtifactData Artifacts => DataManager.Instance.userData.userArtifactData;

    /// <summary>Lets the options dismantle found items of all kinds and qualities.</summary>
    static void DismantleEverything()
    {
        DataManager.SaveDismantledKinds([true, true, true, true, true, true]);
        DataManager.SaveDismantledQualities([true, true, true, true]);
    }

    [Fact]
    public void A_hero_that_gets_stronger_keeps_the_ratio_of_its_health()
    {
        using var field = new Field(stage: 1);
        Unit hero = field.CreateHero(eUnitID.GrandKnight, level: 50);
        field.CreateMonster(eUnitTeam.Enemy, eUnitID.Dummy, health: long.MaxValue / 4).SetStatLongValue(eStatType.Attack, 0);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        hero.SetHP(hero.GetMaxHP() / 2);
        hero.hero!.reinforceLevel += 500;
        field.Play.Step(10f);
        Assert.Equal(hero.GetStatLongValue(eStatType.Stamina), hero.GetMaxHP());
        Assert.InRange(hero.GetHPRatio(), 0.4f, 0.6f);
    }

    [Fact]
    public void On_a_new_stage_heroes_wait_for_a_whole_interval_before_they_attack()
    {
        using var field = new Field(stage: 1);
        Field.SetParty(level: 1, count: 1);
        field.Units.CreateHeroes(eUnitTeam.Ally);
        Unit hero = Assert.Single(field.Units.GetAllyList());
        Unit monster = field.CreateMonster(eUnitTeam.Enemy);
        field.Play.StepUntil(() => field.Game.GetBattleTime() >= 2f, seconds: 5f);
        monster.SetHP(0);
        field.Play.StepUntil(() => field.Game.GetCurrentStage() == 2 && !field.Game.IsBattleOver(), seconds: 5f);
        float startTime = BulletManager.Instance.ElapsedTime;
        field.Play.StepUntil(() => hero.unitState != eUnitState.IDLE, seconds: 5f);
        Assert.Equal(hero.GetAttackInterval(), BulletManager.Instance.ElapsedTime - startTime, 0.2f);
    }

    /// <summary>No hero gets more than its full health, however high the artifacts' levels are.</summary>
    [Theory]
    [InlineData(20, 1)]
    [InlineData(20, 2)]
    [InlineData(1, 1000)]
    public void Artifacts_heal_and_revive_between_two_stages_with_their_value(int mainServer, int artifactLevel)
    {
        using var field = new Field(stage: 1, mainServer: mainServer);
        foreach (eArtifactType type in new[] { eArtifactType.AncientScroll, eArtifactType.ReviveBook })
        {
            UserArtifactInfo artifact = Artifacts.GetUnPurchasedArtifactList().Find(artifact => artifact.artifactType == type)!;
            artifact.purchased = true;
            artifact.allocated = true;
            artifact.level = artifactLevel;
        }
        float healRatio = Artifacts.GetAbilityValue(eArtifactAbilityType.HPRecoveryWhenStageClear);
        float revivalBonus = Artifacts.GetAbilityValue(eArtifactAbilityType.DeadHeroHPRecoveryWhenStageClear);

        Field.SetParty(level: 500, count: 2);
        field.Units.CreateHeroes(eUnitTeam.Ally);
        List<Unit> heroes = field.Units.GetAllyList();
        heroes[0].SetHP(0);
        heroes[1].SetHP(1000);
        field.Game.FinishBattle(eBattleResult.Win);
        field.Play.StepUntil(() => field.Game.GetCurrentStage() == 2, seconds: 1.4f);    // two battle seconds
        field.Play.StepUntil(() => field.Units.GetEnemyList().Count > 0, seconds: 1f);
        Assert.Equal(Math.Min(0.1f + revivalBonus, 1f), heroes[0].GetHPRatio(), 0.0001f);
        Assert.Equal(Math.Min(1000f / heroes[1].GetMaxHP() + healRatio, 1f), heroes[1].GetHPRatio(), 0.0001f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void The_last_level_of_the_revival_book_still_adds_health(int mainServer)
    {
        using var field = new Field(stage: 1, mainServer: mainServer);
        Field.SetParty(level: 500, count: 1);
        UserArtifactInfo book = Artifacts.GetUnPurchasedArtifactList()[(int)eArtifactType.ReviveBook];
        book.allocated = true;
        while (book.CanLevelUp())
            book.IncreaseLevel();
        long healthAtLastLevel = ReviveHero();
        book.level--;
        Assert.True(healthAtLastLevel > ReviveHero());

        long ReviveHero()
        {
            field.Units.DestroyTeam(eUnitTeam.Ally);
            field.Units.ReviveHeroes();
            return field.Units.GetAllyList()[0].GetCurHP();
        }
    }

    /// <summary>
    /// The next stage starts while the hero that died last is still fading away. It gets its old place in the list of allies, because some buffs go to the first
    /// ones.
    /// </summary>
    [Fact]
    public void A_hero_that_dies_together_with_the_last_enemy_is_revived()
    {
        using var field = new Field(stage: 1);
        Field.SetParty(level: 10, count: 3);
        field.Units.CreateHeroes(eUnitTeam.Ally);
        eUnitID[] party = [.. field.Units.GetAllyList().Select(hero => hero.unitID)];
        Unit deadHero = field.Units.GetAllyList()[0];
        deadHero.SetHP(0);
        deadHero.Die(paysReward: false);
        field.Units.ReviveHeroes();
        Assert.Equal(party, field.Units.GetAllyList().Where(hero => hero.IsAlive()).Select(hero => hero.unitID));
    }

    [Fact]
    public void Whether_a_skill_is_cast_automatically_is_stored_for_the_hero_and_not_for_monsters()
    {
        using var field = new Field(stage: 1);
        Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
        SkillData skill = knight.GetAllSkills()[0];
        string keyBeforeBattle = skill.GetAutoKey();
        field.CreateHero(eUnitID.GrandKnight);
        field.CreateMonster(eUnitTeam.Enemy, eUnitID.Major);
        Assert.Equal(keyBeforeBattle, new SkillData(knight, skill.skillID, 0).GetAutoKey());
        Assert.DoesNotContain(field.Play.World.Settings.Keys, key => key.StartsWith(nameof(eUnitID.Major)));
    }

    /// <summary>A dismantled item becomes essences. If the bag has no room for them, they are sent by mail.</summary>
    [Theory]
    //          stack  essences in the bag  essences in mails
    [InlineData(true,  4,                   0)]
    [InlineData(false, 0,                   3)]
    public void Found_items_are_also_dismantled_when_the_bag_is_full(bool hasStack, int expectedInBag, int expectedInMails)
    {
        using var field = new Field(stage: 1);
        Field.SetParty(level: 1, count: 0);    // without a party, nobody needs the gloves
        ItemInfo essence = ItemData.Instance.GetItem(eItemID.Essence, eItemQuality.C)!;
        Bag.AddItem(essence, hasStack ? 1 : 0);
        while (!Bag.IsFull())
            Bag.AddNewItem(ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.S)!);
        Assert.True(Bag.TryDismantleFoundItem(ItemData.Instance.GetItem(eItemID.ClothGlove, eItemQuality.C)!));
        long inMails = DataManager.Instance.userData.GetMailList().Sum(mail => mail.assetList[0].amount);
        Assert.Equal((expectedInBag, expectedInMails), (Bag.GetItemCount(essence), inMails));
    }

    /// <summary>An item that was bought, taken off or sent by mail stays, although the options would dismantle it.</summary>
    [Fact]
    public void Only_found_items_are_dismantled_automatically()
    {
        using var field = new Field(stage: 100);
        Field.SetParty(level: 900);
        // All slots of all heroes are full, so that no found item is kept for them.
        ItemInfo wornItem = ItemData.Instance.GetItem(eItemID.Sword)!;
        wornItem.itemLock = true;
        DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => Array.Fill(hero.GetWornItems(), wornItem));
        DismantleEverything();
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword)!;
        Assert.True(Bag.AddNewItem(sword));
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 3_600, is3xSpeed: false);
        field.Game.StartStage(createAllUnit: true);
        field.Play.Step(300f);
        Assert.Contains(Bag.GetItems(), item => item.itemID == eItemID.Essence);
        Assert.Equal([sword], Bag.GetItems().Where(item => item.canBeEquipped));
    }

    /// <summary>The item is a necklace, which every hero can wear.</summary>
    [Theory]
    //          heroes level  in the bag  in mails  kept
    [InlineData(0,     1,     0,          0,        false)]
    [InlineData(1,     1,     0,          0,        true)]
    [InlineData(1,     900,   0,          0,        true)]    // it makes a strong hero only a little stronger
    [InlineData(1,     1,     1,          0,        false)]
    [InlineData(1,     1,     0,          1,        false)]
    [InlineData(3,     1,     1,          1,        true)]
    public void A_found_item_is_kept_while_a_hero_lacks_it(int heroCount, int heroLevel, int countInBag, int countInMails, bool isKept)
    {
        using var field = new Field(stage: 1);
        Field.SetParty(heroLevel, heroCount);
        DismantleEverything();
        for (int i = 0; i < countInBag; i++)
            Assert.True(Bag.AddNewItem(CreateNecklace()));
        for (int i = 0; i < countInMails; i++)
            Util.SendMail("", CreateNecklace());
        Assert.Equal(isKept, !Bag.TryDismantleFoundItem(CreateNecklace()));

        static ItemInfo CreateNecklace() => ItemData.Instance.GetItem(eItemID.NecklaceMage, eItemQuality.S)!;
    }

    [Fact]
    public void A_found_item_that_joins_a_locked_stack_is_kept()
    {
        using var field = new Field(stage: 1);
        DataManager.SaveDismantledKinds([true, true, true, true, true, true]);
        ItemInfo metal = ItemData.Instance.GetItem(eItemID.Metal, eItemQuality.C)!;
        metal.itemLock = true;
        Assert.True(Bag.AddNewItem(metal));
        Assert.False(Bag.TryDismantleFoundItem(ItemData.Instance.GetItem(eItemID.Metal, eItemQuality.C)!));
        Assert.True(Bag.TryDismantleFoundItem(ItemData.Instance.GetItem(eItemID.Fabric, eItemQuality.C)!));
    }
}
