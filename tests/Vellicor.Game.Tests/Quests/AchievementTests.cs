using static Vellicor.Game.eAchievementID;

namespace Vellicor.Game.Tests;

/// <summary>Tests the achievements: what they count, what they pay, and when they end.</summary>
public class AchievementTests
{
    static UserData Player => DataManager.Instance.userData;

    static AchievementData Achievements => Player.achievementData;

    [Theory]
    [InlineData(5, ClearStage, 45, 20, 1, 5)]          // pays 10 jewels for every 20 stages
    [InlineData(1, ClearStage, 45, 120, 1, 5)]
    [InlineData(5, RebirthPoint, 1000, 250, 5, 0)]     // the levels ask for 100, 200, 300 and 400 points
    [InlineData(5, IslandOccupation, 3, 900, 4, 0)]    // reaches the levels 1 to 3 at once
    [InlineData(1, ClearBossStage, 2, 1100, 3, 0)]
    [InlineData(20, ClearBossStage, 2, 950, 3, 0)]
    [InlineData(5, ClearBossStage, 2, 200, 3, 0)]
    [InlineData(5, IceKingdomClearBossStage, 2, 16, 3, 0)]
    [InlineData(5, IceKingdomClearBossStage, 20, 456, 21, 0)]    // 7, 9, 11 and so on, but 30 at most
    [InlineData(1, IceKingdomClearBossStage, 20, 520, 21, 0)]
    [InlineData(1, HellClearBossStage, 4, 21, 5, 0)]   // 5 dark stones, and one more after every four levels
    [InlineData(5, HellClearBossStage, 5, 6, 6, 0)]    // 1 dark stone, and one more after every five levels
    [InlineData(1, ClearDungeon, 5, 50, 1, 0)]         // jewels; on the other main servers gold
    [InlineData(5, ClearDungeon, 5, 2000, 1, 0)]
    [InlineData(5, ReinforceCQuality, 3, 2100, 3, 0)]  // the levels ask for 1, 2, 3 items
    [InlineData(5, ReinforceBQuality, 3, 4200, 3, 0)]
    [InlineData(5, ReinforceAQuality, 3, 6300, 3, 0)]
    [InlineData(5, ReinforceSQuality, 3, 10_300, 3, 0)]
    public void Claiming_a_reward_uses_up_what_was_counted_for_it(
        int mainServer, eAchievementID id, long count, long expectedReward, int expectedLevel, long expectedRemainder)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        Achievements.IncreaseCount(id, count);

        AchievementInfo achievement = Achievements.normalAchievementList[(int)id];
        long totalReward = 0;
        while (achievement.CanClaim())
            totalReward += achievement.Claim().amount;

        Assert.Equal(
            (expectedReward, expectedLevel, expectedRemainder),
            (totalReward, Achievements.GetLevel(id), Achievements.GetAccumulateCount(id)));
    }

    /// <param name="reward">What the first touch pays.</param>
    [Theory]
    [InlineData(ClearStage, 45, 20)]
    [InlineData(ReinforceCQuality, 3, 1000)]
    public void One_touch_claims_a_single_reward_or_all_waiting_ones(eAchievementID id, int count, int reward)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 5);
        Achievements.IncreaseCount(id, count);
        Assert.Equal(reward, Achievements.normalAchievementList[(int)id].Claim().amount);
    }

    [Theory]
    //          done, achievement  shown   can be claimed
    [InlineData(2,  ClearDungeon,  "2/5",   false)]
    [InlineData(5,  ClearDungeon,  "5/5",   true)]
    [InlineData(50, ClearStage,    "50/20", true)]
    public void A_row_shows_how_often_the_player_has_done_the_task_and_whether_that_is_enough(int count, eAchievementID id, string progress, bool canClaim)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 5);
        Achievements.IncreaseCount(id, count);

        OpenWindow(eWindowType.Achievement);

        Assert.Contains(progress, FindRow(id).Read());
        Assert.Equal(canClaim, FindClaimButton(id).IsEnabled);
    }

    [Fact]
    public void An_achievement_with_all_rewards_claimed_is_done()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 5);
        Player.userArtifactData.GetUnPurchasedArtifactList().ForEach(artifact => artifact.MarkAsPurchased());

        OpenWindow(eWindowType.Achievement);

        KitButton button = FindRow(ArtifactList).FindButton(Captions.Done);
        Assert.False(button.IsEnabled);
    }

    /// <summary>20 stages are worth 10 jewels.</summary>
    [Fact]
    public void One_touch_claims_all_rewards_and_leaves_the_rest_of_the_progress()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 5);
        Achievements.IncreaseCount(ClearStage, 50);
        OpenWindow(eWindowType.Achievement);
        Assert.Equal(10, FindRow(ClearStage).Object.GetComponentsInChildren<RewardCell>().Single().GetAsset().amount);

        FindRow(ClearStage).OnClick_GetReward();

        Assert.Equal("업적 보상을 받았습니다.(보석: 20)", ShownMessage);
        Assert.Contains("10/20", FindRow(ClearStage).Read());
        Assert.False(FindClaimButton(ClearStage).IsEnabled);
    }

    [Fact]
    public void The_window_lists_each_achievement_once_however_often_it_is_opened()
    {
        using var play = Headless.NewPlayer(seed: 1);
        int rowsOfFirstVisit = OpenWindow(eWindowType.Achievement).GetComponentsInChildren<AchievementRow>().Count();
        CloseWindows();

        int rowsOfSecondVisit = OpenWindow(eWindowType.Achievement).GetComponentsInChildren<AchievementRow>().Count();

        Assert.Equal(rowsOfFirstVisit, rowsOfSecondVisit);
    }

    static AchievementRow FindRow(eAchievementID id) =>
        Window.Find<AchievementRow>(Achievements.normalAchievementList[(int)id].GetTitle());

    static KitButton FindClaimButton(eAchievementID id) =>
        FindRow(id).Object.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(Captions.Claim) || button.HasCaption(Captions.ClaimAll));

    [Fact]
    public void A_touch_on_a_completed_achievement_pays_its_reward_once()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 5);
        Achievements.IncreaseCount(ClearDungeon, 5);
        OpenWindow(eWindowType.Achievement);
        long goldBefore = CountOwned(eAssetType.Gold);
        AchievementRow firstRow = Window.GetComponentsInChildren<AchievementRow>().First();    // what can be claimed comes first
        firstRow.OnClick_GetReward();
        firstRow.OnClick_GetReward();
        Assert.Equal(goldBefore + 2000, CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void Conquering_an_earlier_island_again_adds_nothing_to_the_count()
    {
        using var play = Headless.NewPlayer(seed: 1);
        foreach (var (island, expectedCount) in (ReadOnlySpan<(int, long)>)[(3, 3), (2, 3), (5, 5)])
        {
            Achievements.IncreaseCount(IslandOccupation, island);
            Assert.Equal(expectedCount, Achievements.GetAccumulateCount(IslandOccupation));
        }
    }

    /// <summary>
    /// The goals end with the sixth island, the reinforcement limit 80, the last artifact, and the last hero who can be bought.
    /// Some of the saved players have a higher level than that already.
    /// </summary>
    [Theory]
    [InlineData(IslandOccupation, 7, 0, "6", 0)]
    [InlineData(IslandOccupation, 5, 2, "6", 1300)]
    [InlineData(IncreaseLimitReinforceLevel, 27, 0, "80", 0)]
    [InlineData(IncreaseLimitReinforceLevel, 25, 2, "80", 5100)]
    [InlineData(IncreaseLimitReinforceLevel, 30, 1, "80", 2600)]
    [InlineData(ArtifactList, 1, 1, "", 100)]
    [InlineData(TeamMember, 1, 1, "", 100)]
    public void An_achievement_is_complete_when_its_last_level_is_paid(eAchievementID id, int level, int count, string lastGoal, long expectedReward)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Player.userArtifactData.GetUnPurchasedArtifactList().ForEach(artifact => artifact.MarkAsPurchased());
        Player.heroData.GetHeroList().ForEach(hero => hero.purchased = hero.GetPurchasePrice() > 0);
        LoadAllAchievements(level, count, achievementCount: (int)Max);

        AchievementInfo achievement = Achievements.normalAchievementList[(int)id];
        long totalReward = 0;
        while (achievement.CanClaim())
        {
            Assert.False(achievement.IsComplete);
            totalReward += achievement.Claim().amount;
        }

        Assert.Equal((true, expectedReward, 1f), (achievement.IsComplete, totalReward, achievement.GetProgress()));
        Assert.Contains(lastGoal, achievement.GetTitle(), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(49, 0)]
    [InlineData(50, 1)]
    [InlineData(1000, 5)]
    public void A_stage_pays_when_it_is_cleared(int clearedStage, int expectedRewardCount)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Player.SetHighestStageEver(eStageMode.Forest, clearedStage);
        OpenWindow(eWindowType.Achievement);
        StageAchievementRow[] stages = [.. Window.GetComponentsInChildren<StageAchievementRow>()];
        Assert.Equal(expectedRewardCount, stages.Count(stage => Captions.FindButton(stage.Object, Captions.Claim).IsEnabled));
        ProgressBar lastStage = stages[^1].Object.GetComponentsInChildren<ProgressBar>().Single();
        Assert.Equal((clearedStage / 50_000f, $"{clearedStage.ToNumberFormat()}/50,000"), (lastStage.Value, lastStage.Text));
    }

    /// <summary>The stages 50, 100 and 300 pay items, and the stage 500 pays 100 jewels.</summary>
    [Fact]
    public void A_touch_on_a_cleared_stage_pays_its_reward_once()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        OpenWindow(eWindowType.Achievement);
        long jewelsBefore = CountOwned(eAssetType.Jewel);
        int emptySlotsBefore = InventoryManager.Instance.GetEmptySlotCount();
        StageAchievementRow[] stages = [.. Window.GetComponentsInChildren<StageAchievementRow>()];
        foreach (StageAchievementRow stage in stages)
        {
            stage.OnClick_GetReward();
            stage.OnClick_GetReward();
        }
        Assert.Equal(4, stages.Count(stage => stage.Object.GetComponentsInChildren<KitButton>().Any(button => button.HasCaption(Captions.Done))));
        Assert.Equal(jewelsBefore + 100, CountOwned(eAssetType.Jewel));
        Assert.Equal(emptySlotsBefore - 3, InventoryManager.Instance.GetEmptySlotCount());
        var loadedAchievements = new AchievementData();
        loadedAchievements.LoadSave(Achievements.ToJson());
        Assert.Equal([50, 100, 300, 500], loadedAchievements.stageClearAchievementList.Where(stage => stage.claimed).Select(stage => stage.stage));
    }

    [Fact]
    public void Loading_corrects_levels_that_do_not_fit_the_players_highest_stage()
    {
        const int savedAchievementCount = 30;

        using var play = Headless.NewPlayer(seed: 1);
        Player.userSaveData.realMaxStageLevel = 2600;
        LoadAllAchievements(level: 9, count: 2, savedAchievementCount);

        eAchievementID[] checkedAchievements = [ClearBossStage, IceKingdomClearBossStage, RebirthCount, ReinforceSQuality];
        Assert.Equal([6, 1, 1, 9], checkedAchievements.Select(Achievements.GetLevel));
        Assert.StartsWith("3,000 ", Achievements.normalAchievementList[(int)ClearBossStage].GetTitle(), StringComparison.Ordinal);
        Assert.DoesNotContain(Achievements.stageClearAchievementList, stage => stage.claimed);
    }

    [Theory]
    [InlineData(5, 40, 11)]
    [InlineData(20, 7000, 15)]
    public void The_window_lists_more_achievements_for_players_who_are_further(int mainServer, int highestStage, int expectedRowCount)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        Player.userSaveData.realMaxStageLevel = highestStage;

        OpenWindow(eWindowType.Achievement);

        SceneObject window = Window;
        Assert.Equal(expectedRowCount, window.GetComponentsInChildren<AchievementRow>().Count());
    }

    /// <summary>Loads a save in which all achievements have the same level and the same count.</summary>
    static void LoadAllAchievements(int level, int count, int achievementCount)
    {
        string savedAchievement = $$"""{"level":{{level}},"accumulateCount":{{count}}}""";
        string savedList = string.Join(',', Enumerable.Repeat(savedAchievement, achievementCount));
        Achievements.LoadSave($"[{savedList}]");
    }
}
