/*
 * Drives a headless game to check the achievements, both through their data and through the rows
 * of their window. xUnit creates a new instance of the class for a test case, so a case starts
 * with the fresh player in play and ends with Dispose. A test usually raises a count or the
 * player's highest stage first, then claims through ClaimWhile or opens the window and touches a
 * row. Achievement and player data are reached through the static DataManager and not through
 * play, so a change of main server has to come before any other preparation. The rewards for
 * cleared stages have rows of their own on a second tab and depend on the highest stage, not on
 * IncreaseCount.
 */
using static Vellicor.Game.eAchievementID;

namespace Vellicor.Game.Tests;

/// <summary>Tests the achievements: what they count, what they pay, and when they end.</summary>
public sealed class AchievementTests : IDisposable
{
    /// <summary>
    /// The key of the word that Locale.Text translates in FindStage, where the number of the stage
    /// is appended.
    /// </summary>
    const string Stage = "스테이지";

    /// <summary>
    /// Not readonly, because MoveToMainServer replaces the game in the middle of a test.
    /// </summary>
    Headless play = Headless.NewPlayer(seed: 1);

    /// <summary>
    /// Read anew on each access instead of being kept in a field, so that helpers don't hold on to
    /// the data of a game that MoveToMainServer has disposed.
    /// </summary>
    static UserData Player => DataManager.Instance.userData;

    static AchievementData Achievements => Player.achievementData;

    /// <summary>
    /// Ends the game that play holds at the end of the test. After MoveToMainServer this is the
    /// second one, as the first has been disposed there.
    /// </summary>
    public void Dispose() => play.Dispose();

    /// <summary>Designers have chosen these numbers. Some differ between the main servers.</summary>
    [Theory]
    //          achievement                  server first  tenth  thousandth
    [InlineData(ClearStage,                  1,     30,    30,     30)]
    [InlineData(ClearStage,                  5,     10,    10,     10)]
    [InlineData(ClearStage,                  20,    5,     5,      5)]
    [InlineData(TeamMember,                  20,    100,   100,    100)]
    [InlineData(ArtifactList,                1,     300,   300,    300)]
    [InlineData(ArtifactList,                20,    100,   100,    100)]
    [InlineData(IncreaseLimitReinforceLevel, 20,    100,   1000,   2600)]
    [InlineData(NormalPvPWin,                20,    1000,  1000,   1000)]
    [InlineData(ClearDungeon,                1,     50,    50,     50)]        // jewels
    [InlineData(ClearDungeon,                20,    2000,  2000,   2000)]      // gold
    [InlineData(ClearBossStage,              1,     500,   1400,   70_000)]
    [InlineData(ClearBossStage,              5,     100,   100,    100)]
    [InlineData(ClearBossStage,              20,    450,   900,    50_000)]
    [InlineData(IceKingdomClearBossStage,    1,     7,     25,     100)]
    [InlineData(IceKingdomClearBossStage,    20,    7,     25,     30)]
    [InlineData(HellClearBossStage,          1,     5,     7,      20)]
    [InlineData(HellClearBossStage,          20,    1,     3,      5)]
    [InlineData(eAchievementID.RebirthPoint, 20,    25,    250,    25_000)]
    [InlineData(ReinforceCQuality,           20,    1000,  1900,   100_900)]
    [InlineData(ReinforceBQuality,           20,    2000,  3800,   201_800)]
    [InlineData(ReinforceAQuality,           20,    3000,  5700,   302_700)]
    [InlineData(ReinforceSQuality,           20,    5000,  7700,   304_700)]
    public void An_achievement_pays_this_for_the_first_the_tenth_and_the_thousandth_time(
        eAchievementID achievement, int mainServer, long firstReward, long tenthReward, long thousandthReward)
    {
        // Has to come first: counts that were raised before it would belong to the game that is
        // disposed here.
        MoveToMainServer(mainServer);

        List<long> rewards = ClaimOneByOne(achievement, count: 1000);

        // The list is in the order of the claims, so the indices 0, 9 and 999 are the first, tenth
        // and thousandth reward. With fewer than 1000 claims the last index would be out of range.
        Assert.Equal(firstReward, rewards[0]);
        Assert.Equal(tenthReward, rewards[9]);
        Assert.Equal(thousandthReward, rewards[999]);
    }

    [Theory]
    //          achievement                  first goal  second goal
    [InlineData(ClearDungeon,                5,          5)]
    [InlineData(eAchievementID.RebirthPoint, 100,        200)]
    [InlineData(ReinforceCQuality,           1,          2)]
    public void Some_achievements_ask_for_more_each_time(eAchievementID achievement, int firstGoal, int secondGoal)
    {
        // Read before the claim, because claiming moves the achievement on to its next goal. For
        // the points of rebirth the goal goes from 100 to 200, while for dungeons it stays at 5.
        int goalBefore = Find(achievement).GetCountForReward();
        ClaimOneByOne(achievement, count: 1);
        int goalAfterwards = Find(achievement).GetCountForReward();

        Assert.Equal(firstGoal, goalBefore);
        Assert.Equal(secondGoal, goalAfterwards);
    }

    [Theory]
    //          cleared dungeons  shown   bar   can be claimed
    [InlineData(2,                "2/5",  0.4f, false)]
    [InlineData(5,                "5/5",  1f,   true)]
    [InlineData(12,               "12/5", 1f,   true)]
    public void A_row_shows_how_often_the_player_has_done_the_task_and_whether_that_is_enough(int clearedDungeons, string progress, float barLength, bool canClaim)
    {
        // With 12 dungeons and a goal of 5, the text keeps the real count, "12/5", but the bar
        // stops at 1. With 2 dungeons it is 2 / 5 = 0.4, and the button stays disabled.
        Achievements.IncreaseCount(ClearDungeon, clearedDungeons);

        OpenAchievements();

        Assert.Contains(progress, FindRow(ClearDungeon).Read());
        Assert.Equal(barLength, FindRow(ClearDungeon).Object.GetComponentsInChildren<ProgressBar>().Single().Value);
        Assert.Equal(canClaim, FindRow(ClearDungeon).FindButton(Captions.Claim).IsEnabled);
    }

    [Fact]
    public void The_player_gets_the_reward_that_the_row_has_shown()
    {
        // Starting from nothing lets the final amount of gold be compared directly with the
        // reward.
        Own(eAssetType.Gold, 0);
        Achievements.IncreaseCount(ClearDungeon, Find(ClearDungeon).GetCountForReward());
        OpenAchievements();
        // Kept before the touch, because the row may show the next reward once this one is
        // claimed.
        AssetInfoClass shownReward = FindRow(ClearDungeon).Object.GetComponentsInChildren<RewardCell>().Single().GetAsset();

        FindRow(ClearDungeon).Touch(Captions.Claim);

        Assert.Equal(eAssetType.Gold, shownReward.assetType);
        Assert.Equal(shownReward.amount, CountOwned(eAssetType.Gold));
    }

    /// <summary>Every 10 stages are worth 5 jewels.</summary>
    [Fact]
    public void One_touch_claims_all_rewards_for_cleared_stages_and_the_rest_counts_for_the_next()
    {
        Own(eAssetType.Jewel, 0);
        // 43 / 10 gives 4 rewards and leaves 3, so the player gets 4 * 5 = 20 jewels and the row
        // goes on at "3/10".
        Achievements.IncreaseCount(ClearStage, 43);    // 4 rewards, and 3 stages that count for the next one
        OpenAchievements();

        FindRow(ClearStage).Touch(Captions.ClaimAll);

        Assert.Equal(4 * 5, CountOwned(eAssetType.Jewel));
        Assert.Contains($"{4 * 5}", ShownMessage);
        Assert.Contains("3/10", FindRow(ClearStage).Read());
    }

    [Fact]
    public void Rewards_for_reinforced_items_are_claimed_one_by_one()
    {
        Own(eAssetType.Gold, 0);
        // Far more than the first two goals, 1 and 2, ask for. So a second reward is still waiting
        // after the first claim, and the button must stay enabled.
        Achievements.IncreaseCount(ReinforceCQuality, 100);
        OpenAchievements();
        // Has to be read before the touch, since the amount rises with the level: afterwards it
        // would be that of the following reward.
        long nextReward = Find(ReinforceCQuality).GetRewardAmount();

        FindRow(ReinforceCQuality).Touch(Captions.Claim);

        Assert.Equal(nextReward, CountOwned(eAssetType.Gold));
        Assert.True(FindRow(ReinforceCQuality).FindButton(Captions.Claim).IsEnabled);
    }

    [Fact]
    public void A_second_touch_on_the_same_reward_pays_nothing()
    {
        // Exactly enough for one reward, so that nothing is left to claim for the second touch.
        Achievements.IncreaseCount(ClearDungeon, Find(ClearDungeon).GetCountForReward());
        OpenAchievements();

        // Calls the handler itself instead of touching the button, so the test also covers a
        // second call that arrives although the button should no longer take touches.
        FindRow(ClearDungeon).OnClick_GetReward();
        long goldAfterFirstTouch = CountOwned(eAssetType.Gold);
        FindRow(ClearDungeon).OnClick_GetReward();

        Assert.NotEqual(0, goldAfterFirstTouch);
        Assert.Equal(goldAfterFirstTouch, CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void The_window_lists_each_achievement_once_however_often_it_is_opened()
    {
        // The first visit sets the expected number, so the test needs no change when achievements
        // are added. It fails if a window that is opened again adds its rows to those of the last
        // visit.
        int rowsOfFirstVisit = OpenWindow(eWindowType.Achievement).GetComponentsInChildren<AchievementRow>().Count();
        CloseWindows();

        int rowsOfSecondVisit = OpenWindow(eWindowType.Achievement).GetComponentsInChildren<AchievementRow>().Count();

        Assert.Equal(rowsOfFirstVisit, rowsOfSecondVisit);
    }

    [Theory]
    //          achievement                from stage
    [InlineData(IslandOccupation,          50)]
    [InlineData(IceKingdomClearBossStage,  3000)]
    [InlineData(HellClearBossStage,        7000)]
    public void An_achievement_is_listed_from_the_stage_on_that_opens_its_region(eAchievementID achievement, int stage)
    {
        // One stage below the limit, for example 49 for the islands, which open at 50. The two
        // calls of SetHighestStageEver thus pin the exact stage.
        Player.SetHighestStageEver(eStageMode.Forest, stage - 1);
        // Stored before the stage is raised, because IsListed looks at the window as it is at the
        // time of the call.
        bool isListedBefore = IsListed(achievement);

        Player.SetHighestStageEver(eStageMode.Forest, stage);

        Assert.False(isListedBefore);
        Assert.True(IsListed(achievement));
    }

    /// <summary>On the oldest main servers, there is no such limit. On the newest, it isn't shown anywhere.</summary>
    [Theory]
    //          main server  listed
    [InlineData(5,           false)]
    [InlineData(20,          true)]
    [InlineData(21,          false)]
    public void The_achievement_for_the_limit_of_reinforcing_exists_on_some_main_servers_only(int mainServer, bool isListed)
    {
        MoveToMainServer(mainServer);

        Assert.Equal(isListed, IsListed(IncreaseLimitReinforceLevel));
    }

    [Fact]
    public void A_conquered_island_also_pays_for_the_easier_ones()
    {
        // For islands the count is the number of the highest conquered island and not a number of
        // conquests. A single call with 3 therefore leaves three rewards waiting.
        Achievements.IncreaseCount(IslandOccupation, 3);

        List<long> rewards = ClaimAll(IslandOccupation);

        Assert.Equal([200, 300, 400], rewards);    // for the islands 1, 2 and 3
    }

    [Fact]
    public void Conquering_an_easier_island_again_adds_nothing()
    {
        Achievements.IncreaseCount(IslandOccupation, 3);
        // The count must stay at 3. Adding up would make it 5 and taking over the last value would
        // make it 2, and either would change the number of rewards.
        Achievements.IncreaseCount(IslandOccupation, 2);

        Assert.Equal(3, ClaimAll(IslandOccupation).Count);
    }

    [Theory]
    [InlineData(IslandOccupation)]
    [InlineData(IncreaseLimitReinforceLevel)]
    [InlineData(ArtifactList)]
    [InlineData(TeamMember)]
    public void When_nothing_is_left_to_reach_an_achievement_is_done_with_its_last_reward(eAchievementID achievement)
    {
        ConquerAllIslandsAndBuyEverything();
        // Everything is reached at this point, but the rewards are still waiting. IsComplete must
        // stay false until the last of them is claimed, or the player would lose them.
        bool isDoneBefore = Find(achievement).IsComplete;

        ClaimAll(achievement);

        Assert.False(isDoneBefore);
        Assert.True(Find(achievement).IsComplete);
        Assert.Equal(1f, Find(achievement).GetProgress());
    }

    [Fact]
    public void The_row_of_an_achievement_that_is_done_says_so()
    {
        ConquerAllIslandsAndBuyEverything();
        // Claimed before the window opens, so the row is built from an achievement that is already
        // done. FindButton then looks for the caption for done ones instead of that for claiming.
        ClaimAll(ArtifactList);

        OpenAchievements();

        Assert.False(FindRow(ArtifactList).FindButton(Captions.Done).IsEnabled);
    }

    /// <summary>Earlier versions of the game went on counting. The title names the next goal, and there are only six islands.</summary>
    [Theory]
    //          achievement                  last goal
    [InlineData(IslandOccupation,            "6")]
    [InlineData(IncreaseLimitReinforceLevel, "80")]
    public void A_player_whose_save_is_beyond_the_last_goal_still_reads_the_last_goal(eAchievementID achievement, string lastGoal)
    {
        // Level 99 lies beyond both last goals, so the title has to stop at the last one instead
        // of naming a goal that follows from the level.
        LoadAllAchievements(level: 99);

        Assert.Contains(lastGoal, Find(achievement).GetTitle(), StringComparison.Ordinal);
        Assert.True(Find(achievement).IsComplete);
    }

    [Theory]
    //          highest stage  can be claimed
    [InlineData(49,            false)]
    [InlineData(50,            true)]
    public void The_reward_for_stage_50_waits_from_the_moment_on_when_it_is_cleared(int highestStage, bool canClaim)
    {
        // Setting the highest stage is enough here. These rewards follow from it directly, without
        // a call of IncreaseCount.
        Player.SetHighestStageEver(eStageMode.Forest, highestStage);

        OpenStages();

        Assert.Equal(canClaim, FindStage("50").FindButton(Captions.Claim).IsEnabled);
    }

    [Fact]
    public void The_row_of_a_later_stage_shows_how_far_the_player_has_come()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 1000);

        OpenStages();

        // The number is written with its separator, because the row is found by its visible text.
        // The bar is at 1,000 / 50,000 = 0.02.
        ProgressBar progress = FindStage("50,000").Object.GetComponentsInChildren<ProgressBar>().Single();
        Assert.Equal("1,000/50,000", progress.Text);
        Assert.Equal(1000f / 50_000f, progress.Value);
    }

    [Fact]
    public void A_cleared_stage_pays_its_reward_once()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        // From zero, 100 jewels mean one payment; a second one would make it 200.
        Own(eAssetType.Jewel, 0);
        OpenStages();

        // The handler is called twice without going through the button, and the row is looked up
        // anew for the second call.
        FindStage("500").OnClick_GetReward();
        FindStage("500").OnClick_GetReward();

        Assert.Equal(100, CountOwned(eAssetType.Jewel));
        Assert.False(FindStage("500").FindButton(Captions.Done).IsEnabled);
    }

    [Fact]
    public void Cleared_stages_also_pay_items()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 50);
        OpenStages();

        FindStage("50").Touch(Captions.Claim);

        // Compares the total and not the increase, so it relies on a new player who owns no such
        // sword yet.
        Assert.Equal(1, CountOwned(eItemID.Sword));
    }

    [Fact]
    public void The_reward_for_a_stage_that_was_claimed_cannot_be_claimed_again_after_a_restart()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        OpenStages();
        FindStage("500").Touch(Captions.Claim);

        // A second object that is filled from the saved text takes the place of a restart. Only
        // what ToJson writes about the claims can reach it.
        var loadedAchievements = new AchievementData();
        loadedAchievements.LoadSave(Achievements.ToJson());

        Assert.False(loadedAchievements.stageClearAchievementList.Single(stage => stage.stage == 500).CanClaim);
        // Stage 300 is cleared as well but hasn't been claimed. This shows that the save keeps
        // claims by stage, and doesn't simply block all stages up to the claimed one.
        Assert.True(loadedAchievements.stageClearAchievementList.Single(stage => stage.stage == 300).CanClaim);
    }

    /// <summary>The levels of these achievements count defeated bosses. There is one after every 500 stages.</summary>
    [Theory]
    [InlineData(ClearBossStage,           eStageMode.Forest)]
    [InlineData(IceKingdomClearBossStage, eStageMode.IceKingdom)]
    [InlineData(HellClearBossStage,       eStageMode.Hellfire)]
    public void A_save_with_more_defeated_bosses_than_possible_is_corrected_to_the_players_next_boss(eAchievementID achievement, eStageMode place)
    {
        // Set before the save is loaded, because the possible number of bosses follows from it:
        // 2600 / 500 gives 5 defeated bosses, so the next one waits at stage 6 * 500 = 3000.
        Player.SetHighestStageEver(place, 2600);

        LoadAllAchievements(level: 99);

        // The space after the number makes sure that it ends there and isn't the beginning of a
        // longer one.
        Assert.Contains("3,000 ", Find(achievement).GetTitle(), StringComparison.Ordinal);
        // Proves that the save was really read and that the correction is limited to the
        // achievements for bosses.
        Assert.Equal(99, Achievements.GetLevel(ReinforceSQuality));    // which has no such limit
    }

    [Fact]
    public void An_achievement_that_no_longer_exists_is_not_loaded()
    {
        const eAchievementID formerAchievement = RebirthCount;
        // Taken before loading as the value to compare with, because the save holds level 99 for
        // this achievement too.
        int usualLevel = Achievements.GetLevel(formerAchievement);

        LoadAllAchievements(level: 99);

        Assert.Equal(usualLevel, Achievements.GetLevel(formerAchievement));
    }

    void MoveToMainServer(int mainServer)
    {
        // The old game is disposed before the new one is created, so two games don't exist at the
        // same time. The seed is the same as in the field, which leaves the main server as the
        // only chosen difference.
        play.Dispose();
        play = Headless.NewPlayer(seed: 1, mainServer);
    }

    /// <summary>
    /// The value of the enum is the index in the list, so the list must keep the order of the enum.
    /// Callers look the entry up anew instead of keeping it, which also works after a save is
    /// loaded or the server is changed.
    /// </summary>
    static AchievementInfo Find(eAchievementID achievement) => Achievements.normalAchievementList[(int)achievement];

    /// <summary>Does the achievement's task often enough, and returns what each claimed reward has paid.</summary>
    static List<long> ClaimOneByOne(eAchievementID achievement, int count)
    {
        // Enough even for goals that rise: if that of the rebirth points goes on growing by 100, a
        // thousand of them add up to 100 * 500,500 = 50,050,000.
        const long oftenEnough = 1_000_000_000;

        Achievements.IncreaseCount(achievement, oftenEnough);
        // The condition only counts the claims and doesn't ask CanClaim, unlike ClaimAll. That way
        // a thousandth reward can be read even for achievements with few goals, such as that for
        // team members.
        return ClaimWhile(achievement, rewards => rewards.Count < count);
    }

    /// <summary>Claims the waiting rewards, and returns what each of them has paid.</summary>
    static List<long> ClaimAll(eAchievementID achievement) => ClaimWhile(achievement, _ => Find(achievement).CanClaim());

    /// <summary>
    /// Claims through the data, without the window, as long as the condition holds. The condition
    /// gets the rewards so far and is checked before each claim, so the list stays empty if nothing
    /// may be claimed at the start.
    /// </summary>
    static List<long> ClaimWhile(eAchievementID achievement, Func<List<long>, bool> condition)
    {
        List<long> rewards = [];
        while (condition(rewards))
        {
            // The amount belongs to the current level, so it must be read before FinishReward.
            // UpdateForLevel comes last, so that the next turn finds the goal and the reward of
            // the new level.
            rewards.Add(Find(achievement).GetRewardAmount());
            Find(achievement).FinishReward();
            Find(achievement).UpdateForLevel(skipTitleUpdate: false);
        }
        return rewards;
    }

    static void ConquerAllIslandsAndBuyEverything()
    {
        // One call with the highest island is enough, because its count also pays for the easier
        // ones.
        Achievements.IncreaseCount(IslandOccupation, IslandData.MAX_ISLAND_LEVEL);
        Achievements.IncreaseCount(IncreaseLimitReinforceLevel, UserData.LastLimitStep);

        // The artifacts, and below them the heroes, are marked before the count is raised, so the
        // achievement finds them purchased when it is updated. The 1 isn't the number of
        // purchases.
        Player.userArtifactData.GetUnPurchasedArtifactList().ForEach(artifact => artifact.MarkAsPurchased());
        Achievements.IncreaseCount(ArtifactList, 1);
        Player.heroData.GetHeroList().ForEach(hero => hero.purchased = true);
        Achievements.IncreaseCount(TeamMember, 1);
    }

    /// <summary>Loads a save in which all achievements have the same level. It comes from a later version, which has more of them.</summary>
    static void LoadAllAchievements(int level)
    {
        // Ten more entries than the enum has, so loading must also cope with achievements that the
        // game doesn't know.
        const int achievementCount = (int)Max + 10;

        // With two dollar signs, single braces are part of the JSON and only the double ones
        // insert the level. An entry names no achievement, so its position in the list decides to
        // which one it belongs.
        string savedAchievement = $$"""{"level":{{level}},"accumulateCount":0}""";
        string savedList = string.Join(',', Enumerable.Repeat(savedAchievement, achievementCount));
        Achievements.LoadSave($"[{savedList}]");
    }

    /// <summary>The row of an achievement in the window, which must be open.</summary>
    static AchievementRow FindRow(eAchievementID achievement) => Window.Find<AchievementRow>(Find(achievement).GetTitle());

    static bool IsListed(eAchievementID achievement)
    {
        OpenWindow(eWindowType.Achievement);
        // Any runs at once, while the window is still open. Closing it afterwards lets the next
        // call open it anew, with the rows that fit the player's progress by then.
        bool isListed = Window.GetComponentsInChildren<AchievementRow>().Any(row => row.Read().Contains(Find(achievement).GetTitle(), StringComparison.Ordinal));
        CloseWindows();
        return isListed;
    }

    static void OpenAchievements()
    {
        OpenWindow(eWindowType.Achievement);
        Wait(seconds: 0.4f);    // until the window has reached its size
    }

    /// <summary>Opens the window of achievements at the rewards for cleared stages.</summary>
    static void OpenStages()
    {
        OpenAchievements();
        // The tab can only be touched once the window is open and has its size, which
        // OpenAchievements waits for.
        GuildWindowPlay.TouchTab("스테이지 클리어");
    }

    /// <summary>
    /// Needs the tab that OpenStages has chosen. The number is text, because it must be written as
    /// the row shows it, such as "50,000".
    /// </summary>
    static StageAchievementRow FindStage(string number) => Window.Find<StageAchievementRow>($"{Locale.Text(Stage)} {number}");
}
