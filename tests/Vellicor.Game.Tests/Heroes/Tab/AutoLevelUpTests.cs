namespace Vellicor.Game.Tests;

/// <summary>The automatic level-up, which is bought by the hour. It spends silver on levels for the heroes, and keeps some for the next quest.</summary>
public sealed class AutoLevelUpTests : IDisposable
{
    readonly ShellPlay play = new();

    static List<Hero> Party => DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
    static List<QuestInfo> Quests => DataManager.Instance.userData.questData.questList;

    /// <summary>What a hero's second level costs.</summary>
    static long PriceOfLevel => Party[0].GetLevelPrice(1);

    public void Dispose() => play.Dispose();

    [Fact]
    public void Each_hour_of_the_automatic_level_up_costs_20_jewels()
    {
        Own(eAssetType.Jewel, 60);
        OpenWindow(eWindowType.AutoLevelUp);

        Touch("plus");
        Touch("plus");
        Touch(Captions.StartAutomaticLevelUp);

        Assert.Equal(3 * Util.HourSeconds, DataManager.Instance.userData.userSaveData.GetRemainSecForAutoLevelUp());
        Assert.Equal(0, CountOwned(eAssetType.Jewel));
        Assert.Equal(Locale.Text(HeroTexts.AutomaticLevelUpHasBegun), ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void The_automatic_level_up_is_sold_while_a_single_hero_is_below_the_highest_level()
    {
        Party.ForEach(hero => hero.SetLevel(Hero.GetMaxLevel()));
        Party[^1].SetLevel(Hero.GetMaxLevel() - 1);
        Own(eAssetType.Jewel, 1000);
        OpenWindow(eWindowType.AutoLevelUp);

        Touch(Captions.StartAutomaticLevelUp);

        Assert.True(IsRunning);
        Assert.True(CountOwned(eAssetType.Jewel) < 1000);
    }

    [Fact]
    public void The_automatic_level_up_isnt_sold_when_all_heroes_have_the_highest_level()
    {
        Party.ForEach(hero => hero.SetLevel(Hero.GetMaxLevel()));
        Own(eAssetType.Jewel, 1000);
        OpenWindow(eWindowType.AutoLevelUp);

        Touch(Captions.MaxLevel);    // stands on the button in place of its usual caption

        Assert.False(IsRunning);
        Assert.Equal(1000, CountOwned(eAssetType.Jewel));
    }

    [Fact]
    public void The_automatic_level_up_raises_the_heroes_in_turn_and_leaves_out_those_with_the_highest_level()
    {
        OpenAllQuests();
        Party[1].SetLevel(Hero.GetMaxLevel());
        Own(eAssetType.Silver, 2 * PriceOfLevel);
        Start();

        RunBattle(seconds: 2f);

        Assert.Equal([2, Hero.GetMaxLevel(), 2, 1], Party.Select(hero => hero.level));
        Assert.Equal(0, CountOwned(eAssetType.Silver));
    }

    [Fact]
    public void The_automatic_level_up_buys_at_most_ten_levels_a_second()
    {
        OpenAllQuests();
        Own(eAssetType.Silver, 1_000_000_000);
        Start();

        RunBattle(seconds: 2f);

        Assert.InRange(Party.Sum(hero => hero.level - 1), 14, 20);
    }

    /// <summary>The screen of a raid doesn't show the player's silver.</summary>
    [Theory]
    [InlineData(eGameType.Stage, 2)]
    [InlineData(eGameType.Raid,  1)]
    public void The_automatic_level_up_pauses_during_a_raid(eGameType battle, int expectedLevel)
    {
        OpenAllQuests();
        Own(eAssetType.Silver, PriceOfLevel);
        Start();

        GameManager.Instance.EnterBattle(battle);
        for (int step = 0; step < 60; step++)
            DataManager.Instance.userData.heroData.UpdateAutoLevelUp();

        Assert.Equal(expectedLevel, Party[0].level);
    }

    [Fact]
    public void While_the_next_quest_is_far_away_the_automatic_level_up_spends_all_silver()
    {
        StartWithSilver(openQuests: 3, silver: 0);

        Receive(PriceOfLevel);

        Assert.Equal(2, Party[0].level);
    }

    /// <summary>The open quests earn the missing silver within some minutes.</summary>
    [Theory]
    //          open quests  silver
    [InlineData(1,           0)]
    [InlineData(3,           8000)]
    public void The_automatic_level_up_keeps_half_of_the_new_silver_for_a_quest_that_can_soon_be_opened(int openQuests, long silver)
    {
        StartWithSilver(openQuests, silver);

        Receive(PriceOfLevel);
        int levelAfterFirstHalf = Party[0].level;
        Receive(PriceOfLevel);

        Assert.Equal(1, levelAfterFirstHalf);
        Assert.Equal(2, Party[0].level);
        Assert.Equal(1, Party[1].level);
    }

    [Fact]
    public void The_automatic_level_up_keeps_the_price_of_a_quest_that_can_be_opened_now_and_spends_all_other_silver()
    {
        long priceOfFourthQuest = Quests[3].GetOpenPrice();
        StartWithSilver(openQuests: 3, silver: priceOfFourthQuest);

        Receive(PriceOfLevel / 2);
        int levelAfterFirstHalf = Party[0].level;
        Receive(PriceOfLevel / 2 + 1);

        Assert.Equal(1, levelAfterFirstHalf);
        Assert.Equal(2, Party[0].level);
        Assert.True(CountOwned(eAssetType.Silver) >= priceOfFourthQuest);
    }

    /// <summary>During the beginner's missions, no tab is marked. So nobody would tell the player that his heroes wait for a quest.</summary>
    [Theory]
    [InlineData(eMissionID.DungeonClear, false)]
    [InlineData(eMissionID.ReQuestOpen,  true)]
    public void During_missions_the_automatic_level_up_keeps_silver_for_a_quest_only_if_the_mission_asks_for_one(eMissionID mission, bool keepsSilver)
    {
        MissionProgress.StartMission(mission);
        long questPrice = Quests[0].GetOpenPrice();
        Own(eAssetType.Silver, questPrice);
        Start();

        RunBattle(seconds: 2f);

        Assert.Equal(keepsSilver, CountOwned(eAssetType.Silver) == questPrice);
    }

    /// <summary>Nothing is kept during a raid, or while no quest earns silver. All that the player has got meanwhile belongs to the quest.</summary>
    [Theory]
    [InlineData("raid")]
    [InlineData("no quest earns silver")]
    public void After_a_break_the_automatic_level_up_keeps_the_silver_that_has_come_meanwhile_for_the_next_quest(string reasonForBreak)
    {
        StartWithSilver(openQuests: 3, silver: 7000);

        Own(eAssetType.Silver, 0);
        if (reasonForBreak == "raid")
            GameManager.Instance.SetCurrentGameType(eGameType.Raid);
        else
            Quests.ForEach(quest => quest.isAuto = false);
        RunBattle(seconds: 0.3f);

        GameManager.Instance.SetCurrentGameType(eGameType.Stage);
        SetEarningQuests(3);
        Own(eAssetType.Silver, 10_000);
        RunBattle(seconds: 0.3f);

        Assert.All(Party, hero => Assert.Equal(1, hero.level));
    }

    static bool IsRunning => BuffManager.Instance.GetBoosterIcon(eBuffMenuType.AutoLevelUp).IsEnabled();

    /// <summary>Starts an hour of automatic levels without its price.</summary>
    static void Start() => BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);

    /// <summary>Then no silver is kept for quests.</summary>
    static void OpenAllQuests() => Quests.ForEach(quest => quest.Open());

    /// <summary>Opens the first quests, and lets them earn silver by themselves.</summary>
    static void SetEarningQuests(int count) => Quests[..count].ForEach(quest => (quest.isOpen, quest.isAuto) = (true, true));

    /// <summary>Starts the automatic level-up when the player already has some silver, which pays for no level if it is kept for a quest.</summary>
    void StartWithSilver(int openQuests, long silver)
    {
        SetEarningQuests(openQuests);
        RunBattle(seconds: 0.1f);
        Own(eAssetType.Silver, silver);
        Start();
        RunBattle(seconds: 0.3f);
        Assert.Equal(1, Party[0].level);
    }

    /// <summary>Gives the player more silver, and the automatic level-up the time to spend it.</summary>
    void Receive(long silver)
    {
        Own(eAssetType.Silver, CountOwned(eAssetType.Silver) + silver);
        RunBattle(seconds: 0.5f);
    }

    /// <summary>Runs the steps of a battle in which no unit fights.</summary>
    void RunBattle(float seconds)
    {
        for (float elapsed = 0f; elapsed < seconds; elapsed += play.World.FixedStepTime)
        {
            HeroUI.Instance.BattleUpdate();
            DataManager.Instance.userData.heroData.UpdateAutoLevelUp();
            Wait(play.World.FixedStepTime);
        }
    }
}
