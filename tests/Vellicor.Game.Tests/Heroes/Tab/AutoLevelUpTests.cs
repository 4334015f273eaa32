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

        Assert.Equal(2, Party[0].level);
        Assert.Equal(Hero.GetMaxLevel(), Party[1].level);
        Assert.Equal(2, Party[2].level);
        Assert.Equal(1, Party[3].level);    // No silver was left for him.
        Assert.Equal(0, CountOwned(eAssetType.Silver));
    }

    [Fact]
    public void The_automatic_level_up_buys_no_more_than_ten_levels_a_second_and_not_much_fewer()
    {
        OpenAllQuests();
        Own(eAssetType.Silver, 1_000_000_000);
        Start();

        RunBattle(seconds: 2f);

        Assert.InRange(CountBoughtLevels(), 2 * 7, 2 * 10);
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
        StartFarFromNextQuest();

        Receive(PriceOfLevel);

        Assert.Equal(2, Party[0].level);
    }

    [Theory]
    //          open quests  silver
    [InlineData(1,           0)]       // The second quest is cheap.
    [InlineData(3,           8000)]    // The player already has most of the fourth quest's price.
    public void The_automatic_level_up_keeps_half_of_the_new_silver_for_a_quest_that_can_soon_be_opened(int openQuests, long silver)
    {
        StartWithSilver(openQuests, silver);

        Receive(PriceOfLevel);
        int levelsForOnePrice = CountBoughtLevels();
        Receive(PriceOfLevel);
        int levelsForTwoPrices = CountBoughtLevels();

        Assert.Equal(0, levelsForOnePrice);
        Assert.Equal(1, levelsForTwoPrices);
    }

    [Fact]
    public void The_automatic_level_up_keeps_the_price_of_a_quest_that_can_be_opened_now_and_spends_all_other_silver()
    {
        long priceOfFourthQuest = Quests[3].GetOpenPrice();
        StartWithSilver(openQuests: 3, silver: priceOfFourthQuest);

        Receive(PriceOfLevel / 2);    // doesn't suffice without the silver for the quest
        int levelAtFirst = Party[0].level;
        Receive(PriceOfLevel / 2 + 1);

        Assert.Equal(1, levelAtFirst);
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

    /// <summary>During a raid, and while no quest earns silver, the automatic level-up doesn't look at the silver.</summary>
    [Theory]
    [InlineData("raid")]
    [InlineData("no quest earns silver")]
    public void What_the_player_has_earned_during_a_break_of_the_automatic_level_up_is_kept_for_the_next_quest(string reasonForBreak)
    {
        StartWithSilver(openQuests: 3, silver: 7000);
        BeginBreakWithoutSilver(reasonForBreak);

        Own(eAssetType.Silver, 10_000);
        EndBreak();

        Assert.All(Party, hero => Assert.Equal(1, hero.level));
    }

    /// <summary>All heroes begin with level 1.</summary>
    static int CountBoughtLevels() => Party.Sum(hero => hero.level - 1);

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

    /// <summary>Starts the automatic level-up when the open quests would need hours to earn the price of the fourth one.</summary>
    void StartFarFromNextQuest() => StartWithSilver(openQuests: 3, silver: 0);

    /// <summary>Interrupts the automatic level-up of a player who has spent all silver.</summary>
    void BeginBreakWithoutSilver(string reason)
    {
        Own(eAssetType.Silver, 0);
        if (reason == "raid")
            GameManager.Instance.SetCurrentGameType(eGameType.Raid);
        else
            Quests.ForEach(quest => quest.isAuto = false);
        RunBattle(seconds: 0.3f);
    }

    /// <summary>Lets the party fight on the stage ladder again, and three quests earn silver.</summary>
    void EndBreak()
    {
        GameManager.Instance.SetCurrentGameType(eGameType.Stage);
        SetEarningQuests(3);
        RunBattle(seconds: 0.3f);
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
