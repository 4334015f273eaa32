using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Levels of heroes, skills and quests: what they cost, their limit, and buttons that buy several of them.</summary>
public sealed class HeroLevelTests : IDisposable
{
    const int LimitLevel = 1000;

    readonly ShellPlay play = new();

    static DataManager Data => DataManager.Instance;
    static List<Hero> Party => Data.userData.heroData.GetAllocatedHeroList(Formation.InUse);
    static long Silver => Data.GetAssetAmount(eAssetType.Silver);

    /// <summary>The button that buys a hundred levels for the party's first hero.</summary>
    static SceneObject HundredLevelsButton =>
        HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().First().Object.GetComponentsInChildren<PriceButton>().Last().Object;

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_pressed_button_buys_levels_until_the_silver_is_spent()
    {
        Hero hero = Party[0];
        SetAsset(eAssetType.Silver, hero.GetLevelPrice(537));
        HeroUI.Instance.UpdateRows();
        PressFor(seconds: 8f, HundredLevelsButton);
        Assert.True(hero.level > 500 && Silver < hero.GetLevelPrice(1), $"Level {hero.level} with {Silver} silver left");
    }

    [Fact]
    public void A_click_buys_all_levels_that_the_button_offers_or_none()
    {
        SetAsset(eAssetType.Silver, Party[0].GetLevelPrice(100));
        HeroUI.Instance.UpdateRows();
        SetAsset(eAssetType.Silver, Silver - 1);    // the button still looks payable
        play.Touch(HundredLevelsButton);
        Assert.Equal(1, Party[0].level);
        Assert.Equal(Toast.GetMessage(eToastMessage.NotEnoughAsset), ShownMessage);
        Assert.False(HundredLevelsButton.GetRequiredComponent<PriceButton>().IsPayable);
    }

    [Theory]
    [InlineData(eAssetType.RebirthPoint)]    // reinforces a hero
    [InlineData(eAssetType.Gold)]            // raises a skill
    [InlineData(eAssetType.Silver)]          // raises a quest
    public void The_button_for_ten_levels_takes_their_price_and_brings_ten(eAssetType asset)
    {
        Hero hero = Party[0];
        SkillData skill = hero.GetSkillList()[0];
        QuestInfo quest = Data.userData.questData.questList[0];
        quest.Open();
        int previousLevels = hero.reinforceLevel + skill.level + quest.level;
        long price = asset switch
        {
            eAssetType.RebirthPoint => hero.GetReinforcePrice(10),
            eAssetType.Gold => skill.GetLevelUpCost(10),
            _ => quest.GetLevelPrice(10),
        };
        SetAsset(asset, price);

        if (asset == eAssetType.RebirthPoint)
            HeroUI.Instance.ShowHeroInfo(hero);
        else if (asset == eAssetType.Silver)
            OpenTab(eMainMenu.Quest);
        else
            ShellPlay.Windows.Show(null, Kind.SkillInfo, skill, true);
        play.Step(0.5f);
        PriceButton button = play.World.Root.GetComponentsInChildren<PriceButton>()
            .First(button => button.Object.IsActive && button.Asset == asset && button.Price == price);
        play.Touch(button.Object);

        int levels = hero.reinforceLevel + skill.level + quest.level;
        Assert.Equal(10, levels - previousLevels);
        if (asset == eAssetType.Gold)
            Assert.Contains(skill.GetTitleWithLevel(), ShellPlay.Windows.GetTopWindow()!.GetVisibleTexts());
        Assert.Equal(0, Data.GetAssetAmount(asset));
    }

    [Fact]
    public void A_pressed_button_on_the_heros_page_stops_without_a_window_when_nothing_is_left()
    {
        Hero hero = Party[0];
        SkillData skill = hero.GetSkillList()[0];
        int previousReinforceLevel = hero.reinforceLevel;
        int previousSkillLevel = skill.GetCurrentSkillLevel();
        Data.UpdateAsset(eAssetType.RebirthPoint, hero.GetReinforcePrice(20));
        Data.UpdateAsset(eAssetType.Gold, skill.GetLevelUpCost(20));
        HeroUI.Instance.ShowHeroInfo(hero);
        play.Step(0.2f);

        PressFor(seconds: 5f, HeroInfoUI.Instance.Object.GetComponentsInChildren<PriceButton>().First().Object);
        PressFor(seconds: 5f, HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroSkillRow>().First().LevelUpButton);
        Assert.Equal(previousReinforceLevel + 20, hero.reinforceLevel);
        Assert.Equal(previousSkillLevel + 20, skill.GetCurrentSkillLevel());
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    [Theory]
    [InlineData(995, 10, 5)]
    [InlineData(995, 100, 5)]
    [InlineData(980, 10, 10)]
    [InlineData(LimitLevel, 1, 0)]
    public void Only_levels_up_to_the_limit_are_sold_and_paid(int level, int wantedLevels, int soldLevels)
    {
        Hero hero = Party[0];
        hero.SetLevel(level);
        long price = hero.GetLevelPrice(soldLevels);
        SetAsset(eAssetType.Silver, price - 1);
        Assert.False(hero.TryBuyLevels(wantedLevels));

        SetAsset(eAssetType.Silver, price + 7);
        Assert.Equal(soldLevels > 0, hero.TryBuyLevels(wantedLevels));
        Assert.Equal(level + soldLevels, hero.level);
        Assert.Equal(7, Silver);
    }

    [Theory]
    [InlineData(LimitLevel - 1, true)]
    [InlineData(LimitLevel, false)]
    public void Automatic_levels_are_sold_only_while_a_hero_is_below_the_limit(int lowestLevel, bool isSold)
    {
        const int price = 20;

        Party.ForEach(hero => hero.SetLevel(LimitLevel));
        Party[^1].SetLevel(lowestLevel);
        SetAsset(eAssetType.Jewel, price);
        OpenWindow(Kind.AutoLevelUp);
        play.Step(1f);
        PriceButton startButton = ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<PriceButton>().Single();
        Assert.Equal(Locale.Text(isSold ? Captions.StartAutomaticLevelUp : "최대 레벨"), startButton.KitButton.Caption!.Text);

        play.Touch(startButton.Object);
        Assert.Equal(isSold, BuffManager.Instance.GetBoosterIcon(eBuffMenuType.AutoLevelUp).IsEnabled());
        Assert.Equal(isSold ? 0 : price, Data.GetAssetAmount(eAssetType.Jewel));
    }

    [Fact]
    public void Each_hour_of_automatic_levels_costs_20_jewels()
    {
        SetAsset(eAssetType.Jewel, 60);
        OpenWindow(Kind.AutoLevelUp);
        play.Step(0.5f);
        SceneObject window = ShellPlay.Windows.GetTopWindow()!;
        SceneObject plusButton = Captions.FindIconButton(window, "plus").Object;
        play.Touch(plusButton);
        play.Touch(plusButton);
        PriceButton startButton = window.GetComponentsInChildren<PriceButton>().Single();
        Assert.Equal((60, true), (startButton.Price, startButton.IsPayable));
        play.Touch(startButton.Object);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Equal(Locale.Text("자동 레벨업이 활성화되었습니다."), ShownMessage);
        Assert.Equal(3 * Util.HourSeconds, Data.userData.userSaveData.GetRemainSecForAutoLevelUp());
        Assert.Equal(0, Data.GetAssetAmount(eAssetType.Jewel));
    }

    [Fact]
    public void Automatic_levels_go_to_the_heroes_in_turn_and_wait_for_silver()
    {
        Data.UpdateAsset(eAssetType.Jewel, 20);
        int previousHours = Data.userData.userSaveData.autoLevelUpTotalHour;
        Data.userData.questData.questList.ForEach(quest => quest.Open());    // so that no silver is saved for quests
        ShellPlay.Windows.Show(play, Kind.AutoLevelUp);
        ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<HeroUI.AutoLevelUp>().OnClick_Start();
        Assert.Equal(Math.Clamp(previousHours + 1, 1, 4), Data.userData.userSaveData.autoLevelUpTotalHour);

        int limitLevel = Hero.GetMaxLevel();
        Party[1].SetLevel(limitLevel);
        SetAsset(eAssetType.Silver, Party[0].GetLevelPrice(1) + Party[2].GetLevelPrice(1));
        RunBattle(seconds: 2f);
        Assert.Equal([2, limitLevel, 2, 1], Party.Select(hero => hero.level));
        Assert.Equal(0, Silver);
    }

    [Theory]
    [InlineData(eGameType.Stage, 2)]
    [InlineData(eGameType.Raid, 1)]
    public void Automatic_levels_pause_during_a_raid(eGameType battle, int expectedLevel)
    {
        Data.userData.questData.questList.ForEach(quest => quest.Open());    // so that no silver is saved for quests
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);
        SetAsset(eAssetType.Silver, Party[0].GetLevelPrice(1));
        GameManager.Instance.EnterBattle(battle);
        for (int step = 0; step < 60; step++)
            Data.userData.heroData.UpdateAutoLevelUp();
        Assert.Equal(expectedLevel, Party[0].level);
    }

    /// <summary>
    /// The second quest costs 281 silver, which the first one brings in 70 seconds. The fourth costs 10,547 silver, which the first three bring in ten minutes.
    /// </summary>
    [Theory]
    [InlineData(1, 0,      26, 2)]    // twice the price of a level: the other half is saved
    [InlineData(1, 0,      25, 1)]
    [InlineData(3, 0,      13, 2)]
    [InlineData(3, 8_000,  25, 1)]
    [InlineData(3, 10_547, 13, 2)]
    [InlineData(3, 10_547, 12, 1)]
    public void Automatic_levels_leave_the_next_quests_price_and_half_of_the_silver_that_soon_completes_it(
        int openQuests, long ownedSilver, long earnedSilver, int expectedLevel)
    {
        foreach (QuestInfo quest in Data.userData.questData.questList[..openQuests])
        {
            quest.isOpen = true;
            quest.isAuto = true;
        }
        RunBattle(seconds: 0.1f);
        SetAsset(eAssetType.Silver, ownedSilver);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);
        RunBattle(seconds: 0.3f);
        SetAsset(eAssetType.Silver, ownedSilver + earnedSilver);
        RunBattle(seconds: 0.5f);
        Assert.Equal(expectedLevel, Party[0].level);
        Assert.Equal(1, Party[1].level);
    }

    [Fact]
    public void Automatic_levels_come_at_most_ten_times_a_second()
    {
        Data.userData.questData.questList.ForEach(quest => quest.Open());    // so that no silver is saved for quests
        SetAsset(eAssetType.Silver, 1_000_000_000);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);
        RunBattle(seconds: 2f);
        Assert.InRange(Party.Sum(hero => hero.level - 1), 14, 20);
    }

    /// <summary>During the beginner's missions, no tab is marked. So nobody would tell the player that his heroes wait for a quest.</summary>
    [Theory]
    [InlineData(eMissionID.DungeonClear, false)]
    [InlineData(eMissionID.ReQuestOpen, true)]
    public void During_missions_silver_is_only_saved_for_a_quest_if_the_mission_asks_for_one(eMissionID mission, bool savesSilver)
    {
        MissionProgress.StartMission(mission);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);

        long questPrice = Data.userData.questData.questList[0].GetOpenPrice();
        SetAsset(eAssetType.Silver, questPrice);
        RunBattle(seconds: 2f);

        Assert.Equal(savesSilver, Silver == questPrice);
    }

    /// <summary>
    /// Automatic levels save silver for the next quest if it can be opened soon. They pause during a raid, and save nothing while no quest earns silver. When
    /// they save again, all silver that the player has got meanwhile belongs to the quest. It costs 10,547 silver.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Silver_from_a_break_is_saved_for_the_next_quest(bool isBreakRaid)
    {
        List<QuestInfo> openQuests = Data.userData.questData.questList[..3];
        SetQuestsAutomatic(true);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);
        SetAsset(eAssetType.Silver, 7000);
        RunBattle(seconds: 0.3f);

        SetAsset(eAssetType.Silver, 0);
        if (isBreakRaid)
            GameManager.Instance.SetCurrentGameType(eGameType.Raid);
        else
            SetQuestsAutomatic(false);
        RunBattle(seconds: 0.3f);
        GameManager.Instance.SetCurrentGameType(eGameType.Stage);
        SetQuestsAutomatic(true);
        SetAsset(eAssetType.Silver, 10_000);
        RunBattle(seconds: 0.3f);
        Assert.All(Party, hero => Assert.Equal(1, hero.level));

        void SetQuestsAutomatic(bool isAutomatic) => openQuests.ForEach(quest => (quest.isOpen, quest.isAuto) = (true, isAutomatic));
    }

    static void SetAsset(eAssetType asset, long amount) => Data.UpdateAsset(asset, amount - Data.GetAssetAmount(asset));

    void PressFor(float seconds, SceneObject button)
    {
        play.World.PressOn(button);
        play.Step(seconds);
        play.World.Pointer.Release();
        play.Step(0.1f);
    }

    /// <summary>Runs the steps of a battle in which no unit fights.</summary>
    void RunBattle(float seconds)
    {
        for (float elapsed = 0f; elapsed < seconds; elapsed += play.World.FixedStepTime)
        {
            HeroUI.Instance.BattleUpdate();
            Data.userData.heroData.UpdateAutoLevelUp();
            play.Step(play.World.FixedStepTime);
        }
    }
}
