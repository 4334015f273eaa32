namespace Vellicor.Game.Tests.Battle;

/// <summary>Heroes between two stages, and the items that they find on the way.</summary>
public class BetweenStagesTests
{
    static InventoryManager Bag => InventoryManager.Instance;
    static UserArtifactData Artifacts => DataManager.Instance.userData.userArtifactData;

    [Fact]
    public void A_hero_with_half_of_his_health_still_has_half_when_he_gets_healthier()
    {
        using var field = new Field(stage: 1);
        Unit hero = PlaceHeroBeforeHarmlessEnemy(field);
        hero.SetHP(hero.GetMaxHP() / 2);
        long fullHealthBefore = hero.GetMaxHP();

        hero.hero!.reinforceLevel += 500;
        field.Play.Step(seconds: 10f);

        Assert.True(hero.GetMaxHP() > fullHealthBefore);
        Assert.Equal(hero.GetStatLongValue(eStatType.Stamina), hero.GetMaxHP());
        Assert.Equal(0.5f, hero.GetHPRatio(), tolerance: 0.1f);
    }

    [Fact]
    public void On_a_new_stage_a_hero_waits_for_the_whole_time_between_two_attacks()
    {
        using var field = new Field(stage: 1);
        Unit hero = PlaceParty(field, level: 1, heroes: 1)[0];
        StartNextStageWhenHeroIsAboutToAttack(field);

        float startTime = BulletManager.Instance.ElapsedTime;
        field.Play.StepUntil(() => hero.unitState != eUnitState.IDLE, seconds: 5f);
        float waitingTime = BulletManager.Instance.ElapsedTime - startTime;

        Assert.Equal(hero.GetAttackInterval(), waitingTime, tolerance: 0.2f);
    }

    [Theory]
    //          level of the scroll
    [InlineData(1)]
    [InlineData(2)]
    public void After_a_victory_the_ancient_scroll_heals_the_heroes(int level)
    {
        using var field = new Field(stage: 1);
        OwnArtifact(eArtifactType.AncientScroll, level);
        float healedRatio = Artifacts.GetAbilityValue(eArtifactAbilityType.HPRecoveryWhenStageClear);
        List<Unit> heroes = PlaceParty(field, level: 500, heroes: 1);
        heroes[0].SetHP(heroes[0].GetMaxHP() / 10);

        WinStage(field);

        Assert.True(healedRatio > 0f);
        Assert.Equal(0.1f + healedRatio, heroes[0].GetHPRatio(), tolerance: 0.001f);
    }

    /// <summary>After a victory, dead heroes come back. Without the book, which is an artifact, they have a tenth of their health.</summary>
    [Theory]
    //          level of the book
    [InlineData(1)]
    [InlineData(2)]
    public void The_revival_book_gives_more_health_to_heroes_who_come_back(int level)
    {
        const float usualRatio = 0.1f;
        using var field = new Field(stage: 1);
        OwnArtifact(eArtifactType.ReviveBook, level);
        OwnArtifact(eArtifactType.AncientScroll, level: 1);    // It must not help here, because it only heals the living.
        float addedRatio = Artifacts.GetAbilityValue(eArtifactAbilityType.DeadHeroHPRecoveryWhenStageClear);
        List<Unit> heroes = PlaceParty(field, level: 500, heroes: 2);
        heroes[0].SetHP(0);

        WinStage(field);

        Assert.True(addedRatio > 0f);
        Assert.Equal(usualRatio + addedRatio, heroes[0].GetHPRatio(), tolerance: 0.001f);
    }

    [Fact]
    public void However_strong_the_artifacts_are_no_hero_gets_more_than_his_full_health()
    {
        using var field = new Field(stage: 1);
        OwnArtifact(eArtifactType.AncientScroll, level: 1000);
        OwnArtifact(eArtifactType.ReviveBook, level: 1000);
        List<Unit> heroes = PlaceParty(field, level: 500, heroes: 2);
        heroes[0].SetHP(0);
        heroes[1].SetHP(1000);

        WinStage(field);

        Assert.All(heroes, hero => Assert.Equal(hero.GetMaxHP(), hero.GetCurHP()));
    }

    /// <summary>The book is an artifact that gives dead heroes some health. Its last level is another one on new servers.</summary>
    [Theory]
    //          server
    [InlineData(1)]     // old
    [InlineData(20)]    // new
    public void The_last_level_of_the_revival_book_still_adds_health(int mainServer)
    {
        using var field = new Field(stage: 1, mainServer: mainServer);
        Field.SetParty(level: 500, count: 1);
        UserArtifactInfo book = OwnArtifact(eArtifactType.ReviveBook, level: 1);
        while (book.CanLevelUp())
            book.IncreaseLevel();

        long healthAtLastLevel = ReviveHero();
        book.level--;
        long healthBelow = ReviveHero();

        Assert.True(healthAtLastLevel > healthBelow);

        long ReviveHero()
        {
            field.Units.DestroyTeam(eUnitTeam.Ally);
            field.Units.ReviveHeroes();
            return field.Units.GetAllyList()[0].GetCurHP();
        }
    }

    /// <summary>
    /// The next stage starts while the hero is still fading away. He gets his old place in the list of allies, because some buffs go to the first ones.
    /// </summary>
    [Fact]
    public void A_hero_who_dies_together_with_the_last_enemy_is_revived_at_his_old_place()
    {
        using var field = new Field(stage: 1);
        List<Unit> heroes = PlaceParty(field, level: 10, heroes: 3);
        eUnitID[] party = [.. heroes.Select(hero => hero.unitID)];
        heroes[0].SetHP(0);
        heroes[0].Die(paysReward: false);

        field.Units.ReviveHeroes();

        Assert.Equal(party, field.Units.GetAllyList().Where(hero => hero.IsAlive()).Select(hero => hero.unitID));
    }

    [Fact]
    public void A_skill_that_the_player_wants_to_cast_himself_isnt_cast_automatically_in_later_games()
    {
        using var field = new Field(stage: 1);
        Unit knight = field.CreateHero(eUnitID.GrandKnight);
        SkillData skill = knight.GetSkillList()[0];

        skill.SetAuto(false);

        var skillInNextGame = new SkillData(knight.hero!, skill.skillID, skillIndex: 0);
        Assert.False(skillInNextGame.IsAuto());
    }

    [Fact]
    public void Nothing_is_stored_about_the_skills_of_monsters()
    {
        using var field = new Field(stage: 1);

        field.CreateMonster(eUnitTeam.Enemy, eUnitID.Major);

        Assert.DoesNotContain(field.Play.World.Settings.Keys, key => key.Contains(nameof(eUnitID.Major)));
    }

    /// <summary>Dismantled gear turns into essences.</summary>
    [Fact]
    public void In_a_full_bag_the_essences_of_a_dismantled_item_join_a_stack_of_them()
    {
        using var field = new Field(stage: 1);
        Field.SetParty(level: 1, count: 0);    // Without a party, nobody needs the gloves.
        ItemInfo essences = Own(eItemID.Essence, eItemQuality.C, count: 1);
        FillBag(eItemID.RingMage, eItemQuality.S);

        DismantleFound(eItemID.ClothGlove, eItemQuality.C);

        Assert.Equal(1 + EssencesOfGloves, essences.count);
    }

    [Fact]
    public void If_a_full_bag_has_no_essences_those_of_a_dismantled_item_are_sent_by_mail()
    {
        using var field = new Field(stage: 1);
        Field.SetParty(level: 1, count: 0);    // Without a party, nobody needs the gloves.
        FillBag(eItemID.RingMage, eItemQuality.S);

        DismantleFound(eItemID.ClothGlove, eItemQuality.C);

        MailInfo mail = Assert.Single(DataManager.Instance.userData.GetMailList());
        Assert.Equal(eItemID.Essence, mail.assetList[0].ToItem().itemID);
        Assert.Equal(EssencesOfGloves, mail.assetList[0].amount);
    }

    /// <summary>An item that was bought, taken off or sent by mail stays, although the options would dismantle it.</summary>
    [Fact]
    public void Only_found_items_are_dismantled_automatically()
    {
        using var field = new Field(stage: 100);
        Field.SetParty(level: 900);
        LetNobodyNeedItems();
        DismantleEverything();
        ItemInfo ownSword = Own(eItemID.Sword);
        StartDismantlingForAnHour();

        field.Game.StartStage(createAllUnit: true);
        field.Play.Step(seconds: 300f);

        Assert.True(CountOwned(eItemID.Essence) > 0);
        Assert.Equal([ownSword], Bag.GetItems().Where(item => item.canBeEquipped));
    }

    /// <summary>The options dismantle everything that nobody needs. No hero wears a necklace yet, and each of them could.</summary>
    [Theory]
    //          heroes  their level  necklaces in the bag  and in mails  dismantled
    [InlineData(0,      1,           0,                    0,            true)]
    [InlineData(1,      1,           0,                    0,            false)]
    [InlineData(1,      900,         0,                    0,            false)]    // it makes a strong hero only a little stronger
    [InlineData(1,      1,           1,                    0,            true)]
    [InlineData(1,      1,           0,                    1,            true)]
    [InlineData(3,      1,           1,                    1,            false)]
    public void A_found_necklace_is_dismantled_when_there_is_already_one_for_each_hero(int heroes, int level, int necklacesInBag, int necklacesInMails,
        bool isExpected)
    {
        using var field = new Field(stage: 1);
        Field.SetParty(level, heroes);
        DismantleEverything();
        for (int i = 0; i < necklacesInBag; i++)
            Own(eItemID.NecklaceMage, eItemQuality.S);
        for (int i = 0; i < necklacesInMails; i++)
            Util.SendMail("", ItemData.Instance.GetItem(eItemID.NecklaceMage, eItemQuality.S)!);

        bool isDismantled = FindItem(eItemID.NecklaceMage, eItemQuality.S);

        Assert.Equal(isExpected, isDismantled);
    }

    [Fact]
    public void A_found_material_is_dismantled_unless_the_player_has_locked_his_stack_of_it()
    {
        using var field = new Field(stage: 1);
        DismantleEverything();
        Own(eItemID.Metal, eItemQuality.C).itemLock = true;
        Own(eItemID.Fabric, eItemQuality.C);

        bool isMetalDismantled = FindItem(eItemID.Metal, eItemQuality.C);
        bool isFabricDismantled = FindItem(eItemID.Fabric, eItemQuality.C);

        Assert.False(isMetalDismantled);
        Assert.True(isFabricDismantled);
    }

    /// <summary>What gloves of the lowest quality turn into.</summary>
    const int EssencesOfGloves = 3;

    /// <summary>Lets the party find an item that nobody needs, so that it is dismantled.</summary>
    static void DismantleFound(eItemID id, eItemQuality quality) => Assert.True(FindItem(id, quality));

    /// <summary>Activates the booster that dismantles found items.</summary>
    static void StartDismantlingForAnHour() => BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 3_600, is3xSpeed: false);

    /// <summary>Lets the party find an item while found items are dismantled, and returns whether that happens to this one.</summary>
    static bool FindItem(eItemID id, eItemQuality quality) => Bag.TryDismantleFoundItem(ItemData.Instance.GetItem(id, quality)!);

    /// <summary>Lets the options dismantle found items of all kinds and qualities.</summary>
    internal static void DismantleEverything()
    {
        ChooseKindsToDismantle(FilterKinds.All);
        ChooseGradesToDismantle(eItemQuality.C, eItemQuality.B, eItemQuality.A, eItemQuality.S);
    }

    /// <summary>Fills all slots of all heroes with locked items, so that no found item is kept for them.</summary>
    static void LetNobodyNeedItems()
    {
        ItemInfo wornItem = ItemData.Instance.GetItem(eItemID.Sword)!;
        wornItem.itemLock = true;
        DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => Array.Fill(hero.GetWornItems(), wornItem));
    }

    static UserArtifactInfo OwnArtifact(eArtifactType type, int level)
    {
        UserArtifactInfo artifact = Artifacts.GetArtifact(type);
        artifact.purchased = true;
        artifact.allocated = true;
        artifact.level = level;
        return artifact;
    }

    /// <summary>Places the player's heroes on the field. When a hero is revived, his new unit takes the place of the old one in the list.</summary>
    static List<Unit> PlaceParty(Field field, int level, int heroes)
    {
        Field.SetParty(level, heroes);
        field.Units.CreateHeroes(eUnitTeam.Ally);
        Assert.Equal(heroes, field.Units.GetAllyList().Count);
        return field.Units.GetAllyList();
    }

    /// <summary>Places a hero, and an enemy who neither attacks nor dies.</summary>
    static Unit PlaceHeroBeforeHarmlessEnemy(Field field)
    {
        Unit hero = field.CreateHero(eUnitID.GrandKnight, level: 50);
        field.CreateMonster(eUnitTeam.Enemy, eUnitID.Dummy, health: long.MaxValue / 4).SetStatLongValue(eStatType.Attack, 0);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        return hero;
    }

    /// <summary>Lets the only hero wait nearly long enough for an attack. Then the only enemy dies, and the second stage begins.</summary>
    static void StartNextStageWhenHeroIsAboutToAttack(Field field)
    {
        Unit monster = field.CreateMonster(eUnitTeam.Enemy);
        field.Play.StepUntil(() => field.Game.GetBattleTime() >= 2f, seconds: 5f);
        monster.SetHP(0);
        field.Play.StepUntil(() => field.Game.GetCurrentStage() == 2 && !field.Game.IsBattleOver(), seconds: 5f);
    }

    /// <summary>Ends the first stage with a victory, and waits for the monsters of the second.</summary>
    static void WinStage(Field field)
    {
        field.Game.FinishBattle(eBattleResult.Win);
        field.Play.StepUntil(() => field.Game.GetCurrentStage() == 2, seconds: 1.4f);    // two battle seconds
        field.Play.StepUntil(() => field.Units.GetEnemyList().Count > 0, seconds: 1f);
    }
}
