namespace Vellicor.Game.Tests;

/// <summary>Tests the quests, which pay silver: their prices, and what they pay.</summary>
public class QuestTests
{
    static QuestData Quests => DataManager.Instance.userData.questData;

    [Theory]
    [InlineData(1, 22, 4, 36, 4, 143, 66, 2)]
    [InlineData(4, 10_547, 187, 1866, 176, 5710, 31_641, 17)]
    [InlineData(11, 2_145_767, 223, 2229, 114, 3708, 6_437_301, 122)]
    public void Later_quests_cost_and_pay_more(
        int grade, long openingPrice, long gain, long gainAtLevel10, long priceOfOneLevel, long priceOfTenLevels, long silverForAutomation, int jewelsForAutomation)
    {
        using var play = Headless.NewPlayer(seed: 1);
        QuestInfo quest = Quests.questList[grade - 1];
        Assert.Equal((openingPrice, gain), (quest.GetOpenPrice(), quest.GetRewardWithBonuses()));
        Assert.Equal((priceOfOneLevel, priceOfTenLevels), (quest.GetLevelPrice(1), quest.GetLevelPrice(10)));
        Assert.Equal((silverForAutomation, jewelsForAutomation), (quest.GetAutomationPriceInSilver(), quest.GetAutomationPriceInJewels()));
        quest.IncreaseLevel(9);
        Assert.Equal(gainAtLevel10, quest.GetRewardWithBonuses());
    }

    /// <summary>The sixth quest takes two minutes.</summary>
    [Fact]
    public void A_quest_tells_its_progress_and_the_remaining_time()
    {
        using var play = Headless.NewPlayer(seed: 1);
        QuestInfo quest = Quests.questList[5];
        quest.sumTime = 48f;
        Assert.Equal((0.4f, "01:12"), (quest.GetProgress(), quest.GetRemainTimeString()));
    }

    /// <summary>A quest can be opened when the one of the grade before is open. Without it, the quest would stay closed for ever.</summary>
    [Fact]
    public void The_grades_of_the_quests_follow_one_another()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Assert.Equal(Enumerable.Range(1, Quests.questList.Count), Quests.questList.Select(quest => quest.grade));
    }

    /// <summary>The levels of the first quest cost 4, 7, 9, 11 and so on.</summary>
    [Theory]
    [InlineData(3, 0, 0)]
    [InlineData(30, 3, 20)]
    public void The_button_for_all_levels_buys_as_many_as_the_silver_pays_for(long silver, int expectedLevels, long expectedPrice)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Assert.Equal((expectedLevels, expectedPrice), Quests.questList[0].GetAffordableLevels(silver));
    }

    [Fact]
    public void The_button_for_all_levels_buys_a_thousand_at_most()
    {
        const int maxLevels = 1000;

        using var play = Headless.NewPlayer(seed: 1);
        QuestInfo quest = Quests.questList[0];
        Assert.Equal((maxLevels, quest.GetLevelPrice(maxLevels)), quest.GetAffordableLevels(long.MaxValue));
    }

    /// <summary>The artifact gives the first quest 100 levels for each of its own. At level 5 its computed value is slightly less than 5, and must be rounded.</summary>
    [Theory]
    [InlineData(1, 100)]
    [InlineData(5, 500)]
    public void With_the_golden_needle_the_first_quest_stays_open_after_a_rebirth(int artifactLevel, int expectedQuestLevel)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo needle = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.GoldenFishingNeedle];
        needle.purchased = true;
        needle.allocated = true;
        needle.level = artifactLevel;

        Quests.ResetQuest();

        QuestInfo firstQuest = Quests.questList[0];
        Assert.Equal((expectedQuestLevel, true, true), (firstQuest.level, firstQuest.isOpen, firstQuest.isAuto));
    }

    [Fact]
    public void Only_automatic_quests_pay_without_a_touch_and_a_third_as_much_while_the_game_is_closed()
    {
        const float playedSeconds = 11f;
        const int closedSeconds = 61;

        using var play = Headless.NewPlayer(seed: 1);
        QuestInfo manualQuest = Quests.questList[0];
        QuestInfo automaticQuest = Quests.questList[2];
        manualQuest.Open();
        automaticQuest.Open();
        automaticQuest.isAuto = true;
        for (int step = 0; step < playedSeconds / play.World.FixedStepTime; step++)
        {
            play.Step(play.World.FixedStepTime);
            Quests.Update();
        }

        var loadedQuests = new QuestData();
        loadedQuests.LoadSave(Quests.ToJson());
        Assert.Equal((true, true), (manualQuest.canGetReward, loadedQuests.questList[0].canGetReward));
        Assert.Equal(automaticQuest.GetRewardWithBonuses(), CountOwned(eAssetType.Silver));
        Assert.Equal(3 * automaticQuest.GetRewardWithBonuses(), Quests.GetTotalOfflineSilver(closedSeconds));
    }
}
