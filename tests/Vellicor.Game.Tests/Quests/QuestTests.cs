/*
 * Checks the numbers and rules of quests directly on the user data of a new game, without touching
 * any control. Prices, rewards and levels are read from a quest before and after calls such as
 * IncreaseLevel or ResetQuest. Where time matters, a test either sets the elapsed time itself,
 * asks for the silver of an absence, or steps the world and updates the quests together.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests the quests, which pay silver: their prices, and what they pay.</summary>
public sealed class QuestTests : IDisposable
{
    /// <summary>
    /// Only Dispose uses this field, but creating it starts the game whose user data and world the
    /// static members read.
    /// </summary>
    readonly Headless play = Headless.NewPlayer(seed: 1);

    static QuestData Quests => DataManager.Instance.userData.questData;

    static QuestInfo FirstQuest => Quests.questList[0];

    public void Dispose() => play.Dispose();

    /// <summary>Designers have chosen these numbers.</summary>
    [Theory]
    //          quest  opening    next level  automation  pays each time
    [InlineData(1,     22,        4,          2,          4)]
    [InlineData(4,     10_547,    176,        17,         187)]
    [InlineData(11,    2_145_767, 114,        122,        223)]
    public void A_quest_has_these_prices_and_pays_this_silver(int number, long openingPrice, long levelPrice, int automationPriceInJewels, long reward)
    {
        // Looks for the number that counts from 1, not for the index in the list.
        QuestInfo quest = Quests.questList.Single(quest => quest.grade == number);

        Assert.Equal(openingPrice, quest.GetOpenPrice());
        Assert.Equal(levelPrice, quest.GetLevelPrice(1));
        Assert.Equal(automationPriceInJewels, quest.GetAutomationPriceInJewels());
        Assert.Equal(reward, quest.GetRewardWithBonuses());
    }

    [Fact]
    public void Automation_costs_three_times_as_much_silver_as_the_opening_of_the_quest()
    {
        Assert.All(Quests.questList, quest => Assert.Equal(3 * quest.GetOpenPrice(), quest.GetAutomationPriceInSilver()));
    }

    [Fact]
    public void Ten_levels_cost_as_much_at_once_as_one_by_one()
    {
        // Must be read before the loop, because the price depends on the current level, which the
        // loop raises.
        long priceOfTenLevels = FirstQuest.GetLevelPrice(10);

        long sumOfPrices = 0;
        for (int level = 0; level < 10; level++)
        {
            // Adds 4, then 7, then 9 and so on, since each price is asked for at the level just
            // reached.
            sumOfPrices += FirstQuest.GetLevelPrice(1);
            FirstQuest.IncreaseLevel(1);
        }

        Assert.Equal(sumOfPrices, priceOfTenLevels);
    }

    [Fact]
    public void At_level_10_a_quest_pays_ten_times_as_much_as_at_first()
    {
        QuestInfo quest = Quests.questList[^1];
        // Kept as a float, so that the division below doesn't cut off the fraction. The tolerance
        // allows for rewards rounded to whole silver.
        float rewardAtFirst = quest.GetRewardWithBonuses();

        // From level 1 to level 10.
        quest.IncreaseLevel(9);

        Assert.Equal(10f, quest.GetRewardWithBonuses() / rewardAtFirst, tolerance: 0.01f);
    }

    [Fact]
    public void A_quest_of_two_minutes_tells_after_thirty_seconds_that_a_quarter_is_done()
    {
        QuestInfo quest = Quests.questList.Single(quest => quest.GetQuestTime() == 120);

        // Sets the elapsed time directly: 30 of 120 seconds are 0.25, and the remaining 90 seconds
        // are shown as 01:30.
        quest.sumTime = 30f;

        Assert.Equal(0.25f, quest.GetProgress());
        Assert.Equal("01:30", quest.GetRemainTimeString());
    }

    /// <summary>A quest can be opened when the one with the number before is open. After a gap, the quest would stay closed for ever.</summary>
    [Fact]
    public void The_numbers_of_the_quests_follow_one_another_without_a_gap()
    {
        // Also checks the order: the first entry has number 1, so the index is always one less
        // than the number.
        Assert.Equal(Enumerable.Range(1, Quests.questList.Count), Quests.questList.Select(quest => quest.grade));
    }

    /// <summary>The levels of the first quest cost 4, 7, 9, 11 silver and so on.</summary>
    [Theory]
    //          silver      levels  price
    [InlineData(3,          0,      0)]
    [InlineData(4 + 7 + 9,  3,      4 + 7 + 9)]
    [InlineData(30,         3,      4 + 7 + 9)]
    public void The_button_for_all_levels_buys_as_many_as_the_silver_pays_for(long silver, int expectedLevels, long expectedPrice)
    {
        // With 30 silver, three levels cost 20, and the remaining 10 don't pay for the fourth,
        // which costs 11. With 3 silver, even the first is too expensive.
        var (levels, price) = FirstQuest.GetAffordableLevels(silver);

        Assert.Equal(expectedLevels, levels);
        Assert.Equal(expectedPrice, price);
    }

    [Fact]
    public void The_button_for_all_levels_buys_a_thousand_at_most()
    {
        // With this much silver only the limit can end the purchase, and the price must still be
        // that of exactly 1000 levels.
        var (levels, price) = FirstQuest.GetAffordableLevels(silver: long.MaxValue);

        Assert.Equal(1000, levels);
        Assert.Equal(FirstQuest.GetLevelPrice(1000), price);
    }

    [Theory]
    //          level of the artifact  level of the quest
    [InlineData(1,                     100)]
    [InlineData(5,                     500)]    // The computed effect is slightly less than 5, and must be rounded.
    public void With_the_golden_needle_the_first_quest_stays_open_after_a_rebirth_and_has_a_high_level(int artifactLevel, int questLevel)
    {
        // Must come before the reset, which is when the artifact takes effect: 100 quest levels
        // for each of its own levels.
        UseArtifact(eArtifactType.GoldenFishingNeedle, artifactLevel);

        Quests.ResetQuest();    // as each rebirth does

        Assert.True(FirstQuest.isOpen);
        Assert.True(FirstQuest.isAuto);
        Assert.Equal(questLevel, FirstQuest.level);
    }

    [Fact]
    public void Without_the_golden_needle_a_rebirth_closes_all_quests()
    {
        FirstQuest.Open();
        FirstQuest.SetAuto();
        // Raises the quest to level 100, so that the reset has an open, automatic and high quest
        // to undo.
        FirstQuest.IncreaseLevel(99);

        Quests.ResetQuest();

        Assert.False(FirstQuest.isOpen);
        Assert.False(FirstQuest.isAuto);
        Assert.Equal(1, FirstQuest.level);
    }

    [Fact]
    public void An_automatic_quest_pays_by_itself()
    {
        FirstQuest.Open();
        FirstQuest.SetAuto();

        WaitForSilverOf(FirstQuest);

        // Equal to one reward, not more: the wait ends before a second payment is due.
        Assert.Equal(FirstQuest.GetRewardWithBonuses(), CountOwned(eAssetType.Silver));
    }

    [Fact]
    public void The_silver_of_other_quests_waits_for_the_player_also_after_a_restart()
    {
        FirstQuest.Open();

        WaitForSilverOf(FirstQuest);
        // Stands in for a restart: a fresh object gets its state from the saved JSON alone.
        var loadedQuests = new QuestData();
        loadedQuests.LoadSave(Quests.ToJson());

        Assert.Equal(0, CountOwned(eAssetType.Silver));
        Assert.True(FirstQuest.canGetReward);
        Assert.True(loadedQuests.questList[0].canGetReward);
    }

    [Fact]
    public void While_the_game_is_closed_automatic_quests_pay_a_third_as_often()
    {
        FirstQuest.Open();
        FirstQuest.SetAuto();

        // Time for 300 runs in the open game, which makes 100 payments at a third of the pace.
        long silver = Quests.GetTotalOfflineSilver(seconds: 300 * FirstQuest.GetQuestTime());

        Assert.Equal(100 * FirstQuest.GetRewardWithBonuses(), silver);
    }

    /// <summary>The first quest would take three seconds while the game is closed.</summary>
    [Fact]
    public void A_quest_that_isnt_finished_when_the_player_comes_back_pays_nevertheless()
    {
        FirstQuest.Open();
        FirstQuest.SetAuto();

        long silver = Quests.GetTotalOfflineSilver(seconds: 1);

        Assert.Equal(FirstQuest.GetRewardWithBonuses(), silver);
    }

    [Fact]
    public void While_the_game_is_closed_quests_that_arent_automatic_pay_nothing()
    {
        FirstQuest.Open();

        // Far longer than the quest needs, so the zero can't come from a lack of time.
        Assert.Equal(0, Quests.GetTotalOfflineSilver(seconds: 1000));
    }

    /// <summary>Lets the quest run until it has paid once, or until its silver waits to be collected.</summary>
    static void WaitForSilverOf(QuestInfo quest)
    {
        World world = World.Current;
        // The extra tenth makes up for rounding in the sum of steps, yet is too short for a second
        // run: a quest of 10 seconds gets 11.
        for (float seconds = 0f; seconds < 1.1f * quest.GetQuestTime(); seconds += world.FixedStepTime)
        {
            Wait(world.FixedStepTime);
            // Called once after each step, so that the quests advance along with the time of the
            // world.
            Quests.Update();
        }
    }

    static void UseArtifact(eArtifactType type, int level)
    {
        // The type serves as index into the artifacts not yet bought. That fits in a new game,
        // where none is missing from the list.
        UserArtifactInfo artifact = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[(int)type];
        // Sets the state directly, without a purchase, so the player's silver and jewels stay as
        // they are.
        artifact.purchased = true;
        artifact.allocated = true;
        artifact.level = level;
    }
}
