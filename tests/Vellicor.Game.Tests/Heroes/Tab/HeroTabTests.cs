using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

public sealed class HeroTabTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static DataManager Data => DataManager.Instance;
    static List<UserCharacterInfo> Party => Data.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse);
    static long Silver => Data.GetAssetAmount(eAssetType.Silver);

    static void SetSilver(long amount) => Data.UpdateAsset(eAssetType.Silver, amount - Silver);

    /// <summary>Steps of a battle in which nobody fights.</summary>
    void Battle(float seconds)
    {
        for (float lived = 0f; lived < seconds; lived += play.World.FixedStepTime)
        {
            HeroUI.Instance.BattleUpdate();
            Data.userData.userCharacterData.UpdateAutoLevelUp();
            play.Step(play.World.FixedStepTime);
        }
    }

    /// <summary>One touch for each hero and day.</summary>
    [Fact]
    public void A_held_button_spends_the_silver_to_the_last_level()
    {
        UserCharacterInfo hero = Party[0];
        SetSilver(hero.GetAmountForLevelUp(537));
        HeroUI.Instance.UpdateAll();
        PriceButton hundred = HeroUI.Instance.Object.GetComponentsInChildren<HeroItem>().First(row => row.hero == hero).Object.GetComponentsInChildren<PriceButton>().Last();
        Hold(hundred.Object, seconds: 8f);
        Assert.True(hero.level > 500 && Silver < hero.GetAmountForLevelUp(1), $"Level {hero.level} with {Silver} silver left");
    }

    /// <summary>The silver has gone since the button was green.</summary>
    [Fact]
    public void A_touch_buys_as_many_levels_as_the_button_says_or_none()
    {
        SetSilver(Party[0].GetAmountForLevelUp(100));
        HeroUI.Instance.UpdateAll();
        SetSilver(Silver - 1);
        play.Touch(HeroUI.Instance.Object.GetComponentsInChildren<HeroItem>().First().Object.GetComponentsInChildren<PriceButton>().Last().Object);
        Assert.Equal(1, Party[0].level);
    }

    [Theory]
    [InlineData(eAssetType.RebirthPoint)]    // for a hero
    [InlineData(eAssetType.Gold)]            // for a skill
    [InlineData(eAssetType.Silver)]          // for a quest
    public void The_price_of_ten_levels_brings_ten(eAssetType asset)
    {
        UserCharacterInfo hero = Party[0];
        SkillData skill = hero.GetSkillList()[0];
        QuestInfo quest = Data.userData.questData.questList[0];
        quest.DoOpen();
        int[] Levels() => [hero.reinforceLevel, skill.level, quest.level];
        int[] before = Levels();
        long price = asset switch
        {
            eAssetType.RebirthPoint => hero.GetAmountHonorForReinforce(10),
            eAssetType.Gold => skill.GetLevelUpCost(10),
            _ => quest.GetLevlUpNeedAmount(10),
        };
        play.Give(asset, price - Data.GetAssetAmount(asset));
        if (asset == eAssetType.RebirthPoint)
            HeroUI.Instance.ShowHeroInfo(hero);
        else if (asset == eAssetType.Silver)
            MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        else
            ShellPlay.Windows.Show(null, Kind.SkillInfo, skill, true);
        play.Step(0.5f);
        play.Touch(play.World.Root.GetComponentsInChildren<PriceButton>().First(button => button.Object.IsActive && button.Asset == asset && button.Price == price).Object);
        Assert.Equal((10, 0), (Levels().Sum() - before.Sum(), Data.GetAssetAmount(asset)));
    }

    [Fact]
    public void A_held_button_reinforces_and_teaches_until_the_next_step_is_too_dear()
    {
        UserCharacterInfo hero = Party[0];
        SkillData skill = hero.GetSkillList()[0];
        (int strength, int lessons) = (hero.reinforceLevel, skill.GetCurrentSkillLevel());
        Data.UpdateAsset(eAssetType.RebirthPoint, hero.GetAmountHonorForReinforce(20));
        Data.UpdateAsset(eAssetType.Gold, skill.GetLevelUpCost(20));
        HeroUI.Instance.ShowHeroInfo(hero);
        play.Step(0.2f);
        Hold(HeroInfoUI.Instance.Object.GetComponentsInChildren<PriceButton>().First().Object, seconds: 5f);
        Hold(HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroInfoSkillItem>().First().LevelUpButton, seconds: 5f);
        Assert.Equal((strength + 20, lessons + 20, false), (hero.reinforceLevel, skill.GetCurrentSkillLevel(), ShellPlay.Windows.IsActiveMessageBox()));
    }

    void Hold(SceneObject thing, float seconds)
    {
        play.World.Pointer.Press(thing.GetCanvasBounds().Centre);
        play.Step(seconds);
        play.World.Pointer.Release();
        play.Step(0.1f);
    }

    [Theory]
    [InlineData(995, 10, 5)]
    [InlineData(995, 100, 5)]
    [InlineData(980, 10, 10)]
    [InlineData(1000, 1, 0)]
    public void Levels_are_sold_up_to_the_limit_and_only_those_are_paid(int level, int wanted, int sold)
    {
        UserCharacterInfo hero = Party[0];
        hero.SetLevel(level);
        SetSilver(hero.GetAmountForLevelUp(sold) - 1);
        Assert.False(hero.BuyLevels(wanted));
        SetSilver(Silver + 8);
        Assert.Equal(sold > 0, hero.BuyLevels(wanted));
        Assert.Equal((level + sold, sold > 0 ? 7 : 8), (hero.level, Silver));
    }

    [Theory]
    [InlineData(999, true)]
    [InlineData(1000, false)]
    public void Automatic_levels_are_sold_while_somebody_can_rise(int lowest, bool isSold)
    {
        Party.ForEach(hero => hero.SetLevel(1000));
        Party[^1].SetLevel(lowest);
        play.Give(eAssetType.Jewel, 20 - Data.GetAssetAmount(eAssetType.Jewel));
        ShellPlay.Windows.Show(null, Kind.AutoLevelUp);
        play.Step(1f);
        PriceButton start = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<PriceButton>().Single();
        Assert.Equal(Locale.Text(isSold ? "자동 레벨업 시작" : "최대 레벨"), start.Button.Caption!.Text);
        play.Touch(start.Object);
        Assert.Equal((isSold, isSold ? 0 : 20), (BuffManager.Instance.GetBuffItem(eBuffMenuType.AutoLevelUp).IsEnable(), Data.GetAssetAmount(eAssetType.Jewel)));
    }

    [Fact]
    public void A_touch_chooses_a_hero_the_next_opens_its_screen_and_a_price_buys()
    {
        HeroUI heroes = HeroUI.Instance;
        SceneObject row = heroes.Object.GetComponentsInChildren<HeroItem>().ElementAt(1).Object;
        SetSilver(Party[1].GetAmountForLevelUp(1));
        Battle(seconds: 1.1f);
        play.Touch(row.GetComponentsInChildren<PriceButton>().First().Object);
        Assert.Equal((2, Party[0]), (Party[1].level, heroes.GetSelectedHero()));
        play.Touch(row.GetComponentsInChildren<Label>().First().Object);
        Assert.Equal((Party[1], true), (heroes.GetSelectedHero(), heroes.IsShow()));
        play.Touch(row.GetComponentsInChildren<Label>().First().Object);
        Assert.True(HeroInfoUI.Instance.IsShow() && !heroes.IsShow());
    }

    /// <summary>The catalogue can be opened over the page where the team is placed.</summary>
    [Fact]
    public void Whoever_joins_while_the_team_is_placed_can_take_a_place()
    {
        UserCharacterInfo free = Data.userData.userCharacterData.GetAllCharacterList().First(hero => !hero.purchased && hero.GetAmountForPurchase() == 0);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        ShellPlay.Windows.Show(play, Kind.AllHeroList, free);
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<PriceButton>().First().Button.Button.Click();
        Assert.True(free.purchased);
        Assert.Contains(HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementItem>(), row => row.Hero == free);
    }

    [Fact]
    public void Bought_hours_raise_the_heroes_in_turn_and_wait_for_silver()
    {
        Data.UpdateAsset(eAssetType.Jewel, 20);
        int hours = Data.userData.userSaveData.autoLevelUpTotalHour;
        Data.userData.questData.questList.ForEach(quest => quest.DoOpen());    // silver is for heroes alone
        ShellPlay.Windows.Show(play, Kind.AutoLevelUp);
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<HeroUI.AutoLevelUp>().OnClick_Start();
        Assert.Equal(Math.Clamp(hours + 1, 1, 4), Data.userData.userSaveData.autoLevelUpTotalHour);

        Party[1].SetLevel(UserCharacterInfo.GetLimitLevel());
        SetSilver(Party[0].GetAmountForLevelUp(1) + Party[2].GetAmountForLevelUp(1));
        Battle(seconds: 2f);
        Assert.Equal([2, UserCharacterInfo.GetLimitLevel(), 2, 1], Party.Select(hero => hero.level));
        Assert.Equal(0, Silver);

        SetSilver(Party[3].GetAmountForLevelUp(1));
        GameManager.Instance.BeginMode(eGameType.Raid);    // nobody sees there what is spent
        for (int step = 0; step < 60; step++)
            Data.userData.userCharacterData.UpdateAutoLevelUp();
        Assert.Equal(1, Party[3].level);
    }

    /// <summary>The second quest costs 281, what the first one brings in 70 seconds; the fourth 10,547, for which the others need ten minutes.</summary>
    [Theory]
    [InlineData(1, 0,      26, 2)]    // as much as the level costs stays, too
    [InlineData(1, 0,      25, 1)]
    [InlineData(3, 0,      13, 2)]
    [InlineData(3, 8_000,  25, 1)]
    [InlineData(3, 10_547, 13, 2)]
    [InlineData(3, 10_547, 12, 1)]
    public void Automatic_levels_leave_the_price_of_the_next_quest_and_half_of_what_soon_makes_it_up(int open, long owned, long earned, int level)
    {
        foreach (QuestInfo quest in Data.userData.questData.questList[..open])
            (quest.isOpen, quest.isAuto) = (true, true);
        Battle(seconds: 0.1f);
        SetSilver(owned);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);
        Battle(seconds: 0.3f);
        SetSilver(owned + earned);
        Battle(seconds: 0.5f);
        Assert.Equal((level, 1), (Party[0].level, Party[1].level));
    }

    [Fact]
    public void Whoever_fights_has_the_skill_buttons_also_after_a_look_into_the_chat()
    {
        UserCharacterInfo fighter = Data.userData.userCharacterData.GetHero(eUnitID.Druid)!;
        GameManager.Instance.BeginMode(eGameType.ResourcesIslandVSCom);
        UnitManager.Instance.CreateUnit(eUnitTeam.Ally, fighter.unitID, eUnitPosition.B, fighter, eUnitLevelType.Hero, -1);
        play.Step(0.2f);
        Assert.Same(fighter, HeroSkillUI.Instance.Hero);
        ChatManager.Instance.SetShow(show: true, tabIndex: 0);
        play.Step(0.2f);
        ChatManager.Instance.OnClick_Close();
        play.Step(0.2f);
        Assert.Same(fighter, HeroSkillUI.Instance.Hero);
    }

    /// <summary>The red mark on the way there means somebody who would cost nothing: it goes on in the list.</summary>
    [Fact]
    public void The_catalogue_opens_with_its_first_row_and_marks_who_is_free()
    {
        play.Touch(HeroUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("영웅 도감")).Object);
        play.Step(1f);
        AllHeroItem[] rows = [.. ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<AllHeroItem>()];
        Assert.True(rows[0].Object.GetRequiredComponent<KitButton>().IsChosen);
        Assert.Equal(rows.First(row => !row.hero.purchased), Assert.Single(rows, row => row.Object.GetComponentsInChildren<Badge>().Any(mark => mark.Object.IsActive)));
    }

    [Fact]
    public void The_question_before_a_hero_is_sent_away_names_its_price()
    {
        UserCharacterInfo hero = Data.userData.userCharacterData.GetCharacterList().First(hero => hero.GetPriceGrade() == 3);
        hero.purchased = true;
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        CharacterInventoryUI.Instance.ShowOrHide();
        CharacterInventoryUI.Instance.SetHero(hero);
        CharacterInventoryUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("삭제")).Button.Click();
        Assert.Contains(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Label>(), label => label.Text.Contains("1,000", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(eHeroMenu.HeroInfo)]
    [InlineData(eHeroMenu.TeamManagement)]
    public void Whoever_looks_on_sees_the_levels_come(eHeroMenu screen)
    {
        HeroUI.Instance.ShowMenu(screen, tabIndex: 0);
        if (screen == eHeroMenu.HeroInfo)
            HeroUI.Instance.ShowHeroInfo(Party[0]);
        Party[0].SetLevel(7);
        play.Step(1.1f);
        Assert.Contains(play.World.Root.GetComponentsInChildren<Label>(), label => label.Object.IsActive && label.Text == Phrase.ShortLevel(7));
    }

    [Fact]
    public void A_promotion_is_paid_and_done_in_one_step()
    {
        UserCharacterInfo hero = Party[0];
        hero.grade = 2;
        long gold = hero.GetPromotionAmount();
        Data.UpdateAsset(eAssetType.Gold, gold - Data.GetAssetAmount(eAssetType.Gold));
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, hero);
        HeroPromotion window = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<HeroPromotion>();
        window.OnClick_Process();
        Assert.Equal((2, gold), (hero.grade, Data.GetAssetAmount(eAssetType.Gold)));

        Util.AddItem(Reward.Item(eItemID.Essence, eItemQuality.S, hero.GetUpgradeEssenceCount()));
        Util.AddItem(Reward.Item(hero.GetUpgradeMaterialItemID(), hero.GetUpgradeMaterial().itemQuality, hero.GetUpgradeMaterialCount()));
        window.OnClick_Process();
        window.OnClick_Process();
        Assert.Equal((3, 0), (hero.grade, Data.GetAssetAmount(eAssetType.Gold)));
        Assert.Equal(4, hero.GetSkillList().Count);
    }

    [Theory]
    [InlineData(eUnitJob.Knight, "공격력")]
    [InlineData(eUnitJob.DarkMage, "주문력")]
    public void A_promotion_promises_what_the_hero_fights_with(eUnitJob job, string stat)
    {
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, Data.userData.userCharacterData.GetAllCharacterList(job)[0]);
        Assert.Contains(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Label>(), label => label.Text.StartsWith($"{Locale.Text(stat)},", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(4, 4)]
    [InlineData(5, 1)]
    public void After_the_fifth_star_no_other_one_is_offered(int grade, int shown)
    {
        Party[0].grade = grade;
        ShellPlay.Windows.Show(play, Kind.HeroPromotion, Party[0]);
        SceneObject window = ShellPlay.Windows.GetCurrentMessageBoxObject()!;
        Assert.Equal(shown, window.GetComponentsInChildren<HeroIcon>().Count(hero => hero.Object.IsActive) + window.GetComponentsInChildren<MaterialCell>().Count(need => need.Object.IsActive));
    }

    [Theory]
    [InlineData(eStageMode.Forest, 1, 399)]
    [InlineData(eStageMode.Forest, 2, 798)]
    [InlineData(eStageMode.IceKingdom, 1, 1197)]
    [InlineData(eStageMode.Hellfire, 1, 2394)]
    public void A_rebirth_after_a_hundred_stages_gives_points_by_the_ladder(eStageMode ladder, int factor, long points)
    {
        GameManager.Instance.SetCurrentStageMode(ladder, needToChangeBG: false);
        Data.userData.SetClearedMaxStageLevel(ladder, 100);
        Assert.Equal(points, Data.userData.GetRebirthPoints(factor));
    }

    [Theory]
    [InlineData("환생", 399, 0)]
    [InlineData("2배 받기", 798, 11)]
    public void A_rebirth_takes_silver_and_levels_and_starts_the_chosen_ladder(string offer, long gained, long jewels)
    {
        foreach (MissionInfo mission in Data.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.Rebirth))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        HeroUI.Instance.SetSelect(HeroUI.Instance.Object.GetComponentsInChildren<HeroItem>().ElementAt(1), justSelect: true);
        play.Give(eAssetType.Jewel, jewels - Data.GetAssetAmount(eAssetType.Jewel));
        Data.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, 3000);
        Party[0].SetLevel(50);
        SetSilver(1000);
        long points = Data.GetAssetAmount(eAssetType.RebirthPoint);
        ShellPlay.Windows.Show(play, Kind.RebirthConfirm);
        Data.userData.SetClearedMaxStageLevel(eStageMode.Forest, 100);    // the party climbs on while the window is open
        play.Step(2f);
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().Last(button => button.Caption?.Text == Locale.Text(offer)).Button.Click();
        if (jewels > 0)
        {
            Assert.True(GameManager.Instance.IsPausedFor(ePauseReason.Window));    // the price would rise with the stage
            ShellPlay.Windows.OnClick_Confirm();
        }
        Assert.Equal((0, 1, points + gained, 0), (Silver, Party[0].level, Data.GetAssetAmount(eAssetType.RebirthPoint), Data.GetAssetAmount(eAssetType.Jewel)));
        Assert.Equal(Party[0], HeroUI.Instance.GetSelectedHero());
        Assert.Equal(1, Data.userData.GetClearedMaxStageLevel(eStageMode.Forest));
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
    }

    [Fact]
    public void Only_the_headings_of_a_skill_are_light()
    {
        HashSet<string> headings = [];
        foreach (eSkillID id in Enum.GetValues<eSkillID>())
        {
            ShellPlay.Windows.Show(null, Kind.SkillInfo, new SkillData(Party[0], id, skillIndex: 0), false);
            string text = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!.Text;
            headings.UnionWith(text.Split('\n').Where(line => line.StartsWith("[FFEBAB]", StringComparison.Ordinal)).Select(Markup.Strip).Where(line => line.Length > 0));
            ShellPlay.Windows.CloseAll();
        }
        Assert.Equal(["레벨업 시", "버프 효과 ", "스킬 효과 ", "추가 효과"], headings.Order(StringComparer.Ordinal));
    }
}
