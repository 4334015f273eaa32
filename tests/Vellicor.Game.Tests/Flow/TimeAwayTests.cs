namespace Vellicor.Game.Tests;

/// <summary>While the game is closed, the party goes on fighting. These tests say what the time away brings, and how a window shows it at the next start.</summary>
public sealed class TimeAwayTests : IDisposable
{
    const int Minute = 60, MinutesPerDay = 24 * 60;
    const long Day = Util.DaySeconds;

    /// <summary>The gold that every absence brings, however short it is.</summary>
    const long GoldForReturning = 100;

    /// <summary>The explanation of the star in the window.</summary>
    const string StarMeansStored = "* 창고에 보관";

    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;

    public void Dispose() => play.Dispose();

    [Fact]
    public void Ten_minutes_away_pay_20_victories_30_with_double_speed_and_60_with_triple_speed()
    {
        Assert.Equal(20, CountPaidVictories(new TimeAway(10 * Minute, DoubleSpeed: 0, TripleSpeed: 0, DoubleGold: 0)));
        Assert.Equal(30, CountPaidVictories(new TimeAway(10 * Minute, DoubleSpeed: 10 * Minute, TripleSpeed: 0, DoubleGold: 0)));
        Assert.Equal(60, CountPaidVictories(new TimeAway(10 * Minute, DoubleSpeed: 0, TripleSpeed: 10 * Minute, DoubleGold: 0)));
    }

    [Fact]
    public void Boosters_that_end_during_the_time_away_count_for_their_part_of_it()
    {
        var away = new TimeAway(Total: 10 * Minute, DoubleSpeed: 4 * Minute, TripleSpeed: 2 * Minute, DoubleGold: 0);

        // Two minutes at triple speed, four at double speed, and the other four at the usual speed.
        Assert.Equal(12 + 12 + 8, CountPaidVictories(away));
    }

    [Fact]
    public void A_booster_for_gold_doubles_the_gold_for_the_time_away()
    {
        var away = new TimeAway(Total: 10 * Minute, DoubleSpeed: 0, TripleSpeed: 0, DoubleGold: 0);
        var awayWithBooster = new TimeAway(Total: 10 * Minute, DoubleSpeed: 0, TripleSpeed: 0, DoubleGold: 10 * Minute);

        Assert.Equal(2 * CountPaidVictories(away), CountPaidVictories(awayWithBooster));
    }

    /// <summary>An artifact lets the party skip stages. A victory takes half a minute.</summary>
    [Fact]
    public void A_party_that_reaches_its_best_stage_while_the_player_is_away_begins_again_with_the_first_one()
    {
        var threeVictories = new TimeAway(Total: 90, DoubleSpeed: 0, TripleSpeed: 0, DoubleGold: 0);

        long gold = threeVictories.GetGold(bestStage: 7, stagesAheadPerVictory: 3);

        GameManager manager = GameManager.Instance;
        Assert.Equal(GoldForReturning + manager.GetGoldForClearedStage(1) + manager.GetGoldForClearedStage(4) + manager.GetGoldForClearedStage(1), gold);
    }

    [Fact]
    public void While_the_player_is_away_triple_speed_is_used_up_before_double_speed()
    {
        TimeAway away = Return(minutesAway: 60, minutesWithDoubleSpeed: 40, minutesWithTripleSpeed: 15);

        Assert.Equal(15 * Minute, away.TripleSpeed);
        Assert.Equal((40 - 15) * Minute, away.DoubleSpeed);
    }

    [Fact]
    public void Boosters_that_outlast_the_time_away_count_for_all_of_it()
    {
        TimeAway away = Return(minutesAway: 60, minutesWithTripleSpeed: 90, minutesWithDoubleGold: 60);

        Assert.Equal(60 * Minute, away.TripleSpeed);
        Assert.Equal(60 * Minute, away.DoubleGold);
    }

    [Fact]
    public void A_booster_for_gold_that_ends_during_the_time_away_counts_until_then()
    {
        TimeAway away = Return(minutesAway: 60, minutesWithDoubleGold: 20);

        Assert.Equal(20 * Minute, away.DoubleGold);
    }

    [Fact]
    public void Boosters_that_had_ended_before_the_player_left_dont_count()
    {
        TimeAway away = Return(minutesAway: 60, minutesWithDoubleSpeed: -5, minutesWithTripleSpeed: -5, minutesWithDoubleGold: 0);

        Assert.Equal(new TimeAway(60 * Minute, DoubleSpeed: 0, TripleSpeed: 0, DoubleGold: 0), away);
    }

    [Theory]
    //          days  paid
    //          away  days
    [InlineData(5,    5)]
    [InlineData(6,    6)]
    [InlineData(30,   6)]
    public void At_most_six_days_away_are_paid(int daysAway, int paidDays)
    {
        TimeAway away = Return(minutesAway: daysAway * MinutesPerDay);

        Assert.Equal(paidDays * Day, away.Total);
    }

    /// <summary>The first six days of an absence are paid, because boosters may still have run then.</summary>
    [Fact]
    public void Whoever_stays_away_for_a_month_doesnt_lose_what_his_boosters_have_brought()
    {
        TimeAway away = Return(minutesAway: 30 * MinutesPerDay, minutesWithDoubleSpeed: 2 * MinutesPerDay);

        Assert.Equal(2 * Day, away.DoubleSpeed);
    }

    /// <summary>The game pays for each part of the night. Alone, a part of eleven minutes would bring no rebirth points.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(54)]
    public void A_night_in_which_the_computer_wakes_up_several_times_pays_as_much_as_one_without_a_break(int parts)
    {
        Player.SetHighestStageEver(eStageMode.Forest, 300);
        OpenQuest();

        long[] rewardInParts = GetRewardOfNight(parts);
        long[] rewardAtOnce = GetRewardOfNight(parts: 1);

        Assert.DoesNotContain(0, rewardAtOnce);
        Assert.Equal(rewardAtOnce, rewardInParts);
    }

    /// <summary>The workers on the map find more kinds of wood, flowers and ore than fit into a nearly full storage.</summary>
    [Theory]
    [InlineData("a full storage that already contains ore", 0)]
    [InlineData("a nearly full storage",                    3)]
    [InlineData("a storage with room left",                 14)]
    public void The_window_marks_with_a_star_what_lies_in_the_storage_and_all_else_is_in_the_mail(string storage, int emptySlots)
    {
        StorageManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Ore1)!);
        LeaveEmptySlotsInStorage(emptySlots);
        int itemsBefore = CountStoredItems();

        ShowReward(AwayReward.Grant(SixDays));

        int storedItems = CountStoredItems() - itemsBefore;
        Assert.True(storedItems > 0, $"Nothing was put into {storage}.");
        Assert.Equal(storedItems, CountShownItems(hasStar: true));
        Assert.Equal(GetMailedAmount(eAssetType.Item), CountShownItems(hasStar: false));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void The_window_explains_the_star_only_if_the_storage_had_room_for_something(int emptySlots, bool isExplained)
    {
        LeaveEmptySlotsInStorage(emptySlots);

        ShowReward(AwayReward.Grant(SixDays));

        Assert.Equal(isExplained, WindowText.Contains(StarMeansStored, StringComparison.Ordinal));
    }

    [Fact]
    public void A_window_that_opens_again_shows_each_found_item_once()
    {
        AwayReward reward = AwayReward.Grant(SixDays);

        ShowReward(reward);
        ShowReward(reward);

        ItemCell[] cells = [.. Window.GetComponentsInChildren<ItemCell>()];
        Assert.Distinct(reward.Found.Select(found => (found.Item.itemID, found.Item.itemQuality)));
        Assert.Equal(reward.Found.Length, cells.Length);
        Assert.Distinct(cells.Select(cell => cell.Object.GetCanvasBounds()));
    }

    [Theory]
    //          best   minutes  stages
    //          stage  away
    [InlineData(99,    60,      3)]
    [InlineData(100,   60,      4)]
    [InlineData(5000,  60,      30)]
    [InlineData(5000,  1,       1)]    // the least that a short absence brings
    public void The_further_a_player_has_ever_come_the_more_stages_an_hour_away_is_worth(int bestStage, int minutesAway, int stages)
    {
        ClimbAgainTo(50, bestStage);

        LeaveFor(minutesAway);

        Assert.Equal(stages, TimeAway.CountStagesClearedWhileAway(onlyStagesClearedBefore: false));
    }

    [Theory]
    [InlineData(eStageMode.Forest)]
    [InlineData(eStageMode.IceKingdom)]
    [InlineData(eStageMode.Hellfire)]
    public void The_time_away_can_be_limited_to_stages_that_the_player_has_cleared_before(eStageMode ladder)
    {
        GameManager.Instance.ChangeLadder(ladder, slidesToNewBackground: false);
        ClimbAgainTo(4990, bestStage: 5000);

        LeaveFor(minutesAway: 60);

        Assert.Equal(5000 - 4990, TimeAway.CountStagesClearedWhileAway(onlyStagesClearedBefore: true));
    }

    [Fact]
    public void Bars_in_the_window_show_how_much_of_the_six_paid_days_the_absence_and_each_booster_have_lasted()
    {
        ShowReward(new AwayReward(new TimeAway(Total: 3 * Day, DoubleSpeed: 1 * Day, TripleSpeed: 2 * Day, DoubleGold: Day / 2), Amounts: [0, 0, 0], Found: []));

        Assert.Equal([3f / 6f, 1f / 6f, 2f / 6f, 0.5f / 6f], Window.GetComponentsInChildren<ProgressBar>().Select(bar => bar.Value));
    }

    [Fact]
    public void The_window_shows_exact_amounts_but_abbreviates_the_silver()
    {
        long[] amounts = [.. AwayReward.Assets.Select(asset => asset == eAssetType.Silver ? 12_345L : 67_890L)];

        ShowReward(new AwayReward(SixDays, amounts, Found: []));

        Assert.Contains("12.3a", Window.GetVisibleTexts());
        Assert.Contains("67,890", Window.GetVisibleTexts());
    }

    [Fact]
    public void The_battle_waits_until_the_player_has_read_what_the_time_away_has_brought()
    {
        ShowReward(AwayReward.Grant(SixDays));
        bool isPaused = GameManager.Instance.IsPause();

        Touch(Captions.ClaimByMail);
        Wait(seconds: 0.5f);

        Assert.True(isPaused);
        Assert.False(GameManager.Instance.IsPause());
    }

    /// <summary>The game was open for a part of the time, but nobody played. Mines and quests went on meanwhile.</summary>
    [Fact]
    public void What_mines_and_quests_have_earned_before_the_game_was_closed_isnt_paid_again()
    {
        Player.userSaveData.minedSince = 40 * Minute;
        Player.userSaveData.questedSince = 10 * Minute;

        TimeAway away = Return(minutesAway: 60);

        Assert.Equal(60 * Minute, away.Total);
        Assert.Equal((60 - 40) * Minute, away.SecondsRewardedWithResources);
        Assert.Equal((60 - 10) * Minute, away.SecondsRewardedWithQuestSilver);
    }

    [Theory]
    //          minutes  tenths
    [InlineData(19,      0)]
    [InlineData(20,      1)]
    [InlineData(200,     10)]
    [InlineData(2000,    10)]
    public void Every_20_minutes_away_bring_a_tenth_of_the_rebirth_points_that_are_possible(int minutesAway, int tenths)
    {
        const int possiblePoints = 500;

        long points = new TimeAway(minutesAway * Minute, DoubleSpeed: 0, TripleSpeed: 0, DoubleGold: 0).GetRebirthPoint(possiblePoints);

        Assert.Equal(possiblePoints * tenths / 10, points);
    }

    /// <summary>The longest time away that is paid.</summary>
    static TimeAway SixDays => new(TimeAway.MaxSeconds, DoubleSpeed: 0, TripleSpeed: 0, DoubleGold: 0);

    /// <summary>How many victories at the first stage bring the gold for a time away.</summary>
    static float CountPaidVictories(TimeAway away) =>
        (away.GetGold(bestStage: 200, stagesAheadPerVictory: 0) - GoldForReturning) / (float)GameManager.Instance.GetGoldForClearedStage(1);

    /// <summary>Lets the player leave, with boosters that go on for some minutes, and load his game later.</summary>
    static TimeAway Return(int minutesAway, int minutesWithDoubleSpeed = 0, int minutesWithTripleSpeed = 0, int minutesWithDoubleGold = 0)
    {
        UserSaveData save = Player.userSaveData;
        save.lastSaveTime = GetTimeAfterLeaving(0);
        save.finishSpeedTime = GetTimeAfterLeaving(minutesWithDoubleSpeed);
        save.finish3xSpeedTime = GetTimeAfterLeaving(minutesWithTripleSpeed);
        save.finishGoldBuffTime = GetTimeAfterLeaving(minutesWithDoubleGold);
        var loadedSave = new SaveData();
        loadedSave.ToJson();
        Player.OnResult(eServerAPIType.LoadUserData, eServerResult.OK, loadedSave);
        return TimeAway.SinceLastSave(Player);

        string GetTimeAfterLeaving(int minutes) => Util.GetAddTime((minutes - minutesAway) * (long)Minute);
    }

    /// <summary>Opens a quest that earns silver by itself.</summary>
    static void OpenQuest()
    {
        QuestInfo quest = Player.questData.questList[8];
        quest.isOpen = true;
        quest.isAuto = true;
    }

    /// <summary>Grants the rewards for a night of ten hours, each part by itself.</summary>
    /// <returns>The amount of each asset in the mails, and the number of items in the storage.</returns>
    static long[] GetRewardOfNight(int parts)
    {
        const int secondsOfNight = 54 * 11 * Minute;
        int secondsOfPart = secondsOfNight / parts;
        Player.mailData.mailList.Clear();
        Player.userStorageData.GetItemList().Clear();
        AwayReward? reward = null;
        for (int i = 0; i < parts; i++)
            reward = AwayReward.Grant(new TimeAway(secondsOfPart, DoubleSpeed: 0, TripleSpeed: secondsOfPart, DoubleGold: secondsOfPart), reward);
        return [.. AwayReward.Assets.Select(GetMailedAmount), CountStoredItems()];
    }

    static long GetMailedAmount(eAssetType asset) =>
        Player.mailData.mailList.SelectMany(mail => mail.assetList).Where(reward => reward.assetType == asset).Sum(reward => reward.amount);

    static int CountStoredItems() => StorageManager.Instance.GetItems().Sum(item => item.count);

    /// <summary>Fills all other slots of the storage with potions.</summary>
    static void LeaveEmptySlotsInStorage(int emptySlots)
    {
        StorageManager storage = StorageManager.Instance;
        while (storage.GetEmptySlotCount() > emptySlots)
            storage.AddNewItem(ItemData.Instance.GetItem(eItemID.PortionDefence)!);
    }

    static void ShowReward(AwayReward reward) => OpenWindow(eWindowType.AutoBattleResult, reward);

    /// <summary>The sum of the numbers on all items in the window that have a star, or of those that have none.</summary>
    static int CountShownItems(bool hasStar)
    {
        IEnumerable<string[]> textsOfItems = Window.GetComponentsInChildren<ItemCell>().Select(cell => cell.Object.GetVisibleTexts().ToArray());
        return textsOfItems.Where(texts => texts.Contains("*") == hasStar).Sum(texts => texts.Sum(text => int.TryParse(text, out int count) ? count : 0));
    }

    /// <summary>Lets the player reach a stage after a rebirth.</summary>
    static void ClimbAgainTo(int stage, int bestStage)
    {
        Player.SetClearedStageLevel(bestStage);
        Player.ResetMaxStageLevel();
        Player.SetClearedStageLevel(stage);
    }

    static void LeaveFor(int minutesAway) => Player.userSaveData.lastSaveTime = Util.GetAddTime(-Minute * minutesAway);
}
