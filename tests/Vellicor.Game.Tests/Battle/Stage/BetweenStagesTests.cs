namespace Vellicor.Game.Tests.Battle;

/// <summary>Heroes between two stages, and the items that they find on the way.</summary>
public class BetweenStagesTests
{
    static InventoryManager Bag => InventoryManager.Instance;
    static UserArtifactData Artifacts => DataManager.Instance.userData.userArtifactData;

    [Fact]
    public void A_wounded_hero_who_gets_stronger_is_still_as_wounded_in_percent()
    {
        using var field = new Field(stage: 1);
        Unit hero = field.CreateHero(eUnitID.GrandKnight, level: 50);
        field.CreateMonster(eUnitTeam.Enemy, eUnitID.Dummy, health: long.MaxValue / 4).SetStatLongValue(eStatType.Attack, 0);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        hero.SetHP(hero.GetMaxHP() / 2);
        long healthBefore = hero.GetMaxHP();

        hero.hero!.reinforceLevel += 500;
        field.Play.Step(seconds: 10f);

        Assert.True(hero.GetMaxHP() > healthBefore);
        Assert.Equal(hero.GetStatLongValue(eStatType.Stamina), hero.GetMaxHP());
        Assert.Equal(0.5f, hero.GetHPRatio(), tolerance: 0.1f);
    }

    [Fact]
    public void On_a_new_stage_heroes_wait_for_a_whole_interval_before_they_attack()
    {
        using var field = new Field(stage: 1);
        Unit hero = PlaceParty(field, level: 1, heroes: 1)[0];
        Unit monster = field.CreateMonster(eUnitTeam.Enemy);
        field.Play.StepUntil(() => field.Game.GetBattleTime() >= 2f, seconds: 5f);    // The hero has nearly waited long enough here.
        monster.SetHP(0);
        field.Play.StepUntil(() => field.Game.GetCurrentStage() == 2 && !field.Game.IsBattleOver(), seconds: 5f);

        float startTime = BulletManager.Instance.ElapsedTime;
        field.Play.StepUntil(() => hero.unitState != eUnitState.IDLE, seconds: 5f);

        Assert.Equal(hero.GetAttackInterval(), BulletManager.Instance.ElapsedTime - startTime, tolerance: 0.2f);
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

    [Theory]
    //          level of the book
    [InlineData(1)]
    [InlineData(2)]
    public void After_a_victory_dead_heroes_come_back_with_a_tenth_of_their_health_and_more_with_the_revival_book(int level)
    {
        using var field = new Field(stage: 1);
        OwnArtifact(eArtifactType.ReviveBook, level);
        OwnArtifact(eArtifactType.AncientScroll, level: 1);    // This one only heals the living.
        float addedRatio = Artifacts.GetAbilityValue(eArtifactAbilityType.DeadHeroHPRecoveryWhenStageClear);
        List<Unit> heroes = PlaceParty(field, level: 500, heroes: 2);
        heroes[0].SetHP(0);

        WinStage(field);

        Assert.True(addedRatio > 0f);
        Assert.Equal(0.1f + addedRatio, heroes[0].GetHPRatio(), tolerance: 0.001f);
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

    [Theory]
    //          server
    [InlineData(1)]
    [InlineData(20)]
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

    [Fact]
    public void In_a_full_bag_a_dismantled_item_still_adds_to_a_stack_of_essences()
    {
        using var field = new Field(stage: 1);
        Field.SetParty(level: 1, count: 0);    // Without a party, nobody needs the gloves.
        ItemInfo essences = Own(eItemID.Essence, eItemQuality.C, count: 1);
        FillBag(eItemID.RingMage, eItemQuality.S);

        FindItem(eItemID.ClothGlove, eItemQuality.C);

        Assert.Equal(1 + 3, essences.count);
    }

    [Fact]
    public void If_a_full_bag_has_no_essences_those_of_a_dismantled_item_are_sent_by_mail()
    {
        using var field = new Field(stage: 1);
        Field.SetParty(level: 1, count: 0);    // Without a party, nobody needs the gloves.
        FillBag(eItemID.RingMage, eItemQuality.S);

        FindItem(eItemID.ClothGlove, eItemQuality.C);

        MailInfo mail = Assert.Single(DataManager.Instance.userData.GetMailList());
        Assert.Equal(eItemID.Essence, mail.assetList[0].ToItem().itemID);
        Assert.Equal(3, mail.assetList[0].amount);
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
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 3_600, is3xSpeed: false);

        field.Game.StartStage(createAllUnit: true);
        field.Play.Step(seconds: 300f);

        Assert.True(CountOwned(eItemID.Essence) > 0);
        Assert.Equal([ownSword], Bag.GetItems().Where(item => item.canBeEquipped));
    }

    /// <summary>The options dismantle everything that nobody needs. Every hero can wear a necklace, and none has one yet.</summary>
    [Theory]
    //          heroes  their level  necklaces in the bag  and in mails  kept
    [InlineData(0,      1,           0,                    0,            false)]
    [InlineData(1,      1,           0,                    0,            true)]
    [InlineData(1,      900,         0,                    0,            true)]     // it makes a strong hero only a little stronger
    [InlineData(1,      1,           1,                    0,            false)]
    [InlineData(1,      1,           0,                    1,            false)]
    [InlineData(3,      1,           1,                    1,            true)]
    public void A_found_necklace_is_kept_while_there_are_fewer_than_heroes(int heroes, int level, int necklacesInBag, int necklacesInMails, bool isKept)
    {
        using var field = new Field(stage: 1);
        Field.SetParty(level, heroes);
        DismantleEverything();
        for (int i = 0; i < necklacesInBag; i++)
            Own(eItemID.NecklaceMage, eItemQuality.S);
        for (int i = 0; i < necklacesInMails; i++)
            Util.SendMail("", ItemData.Instance.GetItem(eItemID.NecklaceMage, eItemQuality.S)!);

        bool isDismantled = FindItem(eItemID.NecklaceMage, eItemQuality.S);

        Assert.Equal(isKept, !isDismantled);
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

    /// <summary>Lets the party find an item while found items are dismantled, and returns whether that happens to this one.</summary>
    static bool FindItem(eItemID id, eItemQuality quality) => Bag.TryDismantleFoundItem(ItemData.Instance.GetItem(id, quality)!);

    /// <summary>Lets the options dismantle found items of all kinds and qualities.</summary>
    static void DismantleEverything()
    {
        DataManager.SaveDismantledKinds([true, true, true, true, true, true]);
        DataManager.SaveDismantledQualities([true, true, true, true]);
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

    /// <summary>Ends the first stage with a victory, and waits for the monsters of the second.</summary>
    static void WinStage(Field field)
    {
        field.Game.FinishBattle(eBattleResult.Win);
        field.Play.StepUntil(() => field.Game.GetCurrentStage() == 2, seconds: 1.4f);    // two battle seconds
        field.Play.StepUntil(() => field.Units.GetEnemyList().Count > 0, seconds: 1f);
    }
}
