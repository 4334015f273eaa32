namespace Vellicor.Game.Tests;

public class TimeAwayTests
{
    /// <summary>At normal speed, a stage is cleared every half minute. The first stage pays 23 gold, the fourth 43. A party that reaches its best stage begins again.</summary>
    [Theory]
    //          seconds away                        best     stages per
    //          all    double  triple  with gold    stage    victory
    //                 speed   speed   booster                          gold
    [InlineData(0,     0,      0,      0,           200,     0,         100)]
    [InlineData(600,   0,      0,      0,           200,     0,         100 + 20 * 23)]
    [InlineData(600,   600,    0,      0,           200,     0,         100 + 30 * 23)]
    [InlineData(600,   0,      600,    600,         200,     0,         100 + 60 * 2 * 23)]
    [InlineData(600,   200,    200,    0,           200,     0,         100 + (20 + 10 + 7) * 23)]
    [InlineData(90,    0,      0,      0,           7,       3,         100 + 23 + 43 + 23)]
    public void Gold_follows_the_speed_at_which_stages_were_cleared(
        long seconds, long secondsAtDouble, long secondsAtTriple, long secondsWithGold, int bestStage, int stagesPerVictory, long expectedGold)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        var timeAway = new TimeAway(seconds, secondsAtDouble, secondsAtTriple, secondsWithGold);
        Assert.Equal(expectedGold, timeAway.GetGold(bestStage, stagesPerVictory));
    }

    /// <summary>The player was away for a thousand seconds. Each booster ended some seconds before the return, or still runs if the value is negative.</summary>
    [Theory]
    //          double  triple         seconds at  seconds at  seconds with
    //          speed   speed   gold   double      triple      gold booster
    [InlineData(400,    700,    -100,  300,        300,        1_000)]
    [InlineData(1_000,  -100,   999,   0,          1_000,      1)]
    [InlineData(-3_600, 1_500,  0,     1_000,      0,          1_000)]
    public void A_booster_counts_until_it_ends(int endOfDouble, int endOfTriple, int endOfGold, long secondsAtDouble, long secondsAtTriple, long secondsWithGold)
    {
        const int secondsAway = 1_000;
        using Headless game = Headless.NewPlayer(seed: 1);
        UserData player = DataManager.Instance.userData;
        UserSaveData save = player.userSaveData;
        save.lastSaveTime = Util.GetAddTime(-secondsAway);
        save.finishSpeedTime = Util.GetAddTime(-endOfDouble);
        save.finish3xSpeedTime = Util.GetAddTime(-endOfTriple);
        save.finishGoldBuffTime = Util.GetAddTime(-endOfGold);
        var loadedSave = new SaveData();
        loadedSave.ToJson();
        player.OnResult(eServerAPIType.LoadUserData, eServerResult.OK, loadedSave);
        Assert.Equal(new TimeAway(secondsAway, secondsAtDouble, secondsAtTriple, secondsWithGold), TimeAway.SinceLastSave(player));
    }

    /// <summary>At most six days count. They must be the first ones after the player has left, because the boosters still ran then.</summary>
    [Theory]
    [InlineData(5, 5)]
    [InlineData(6, 6)]
    [InlineData(30, 6)]
    public void Nobody_gets_less_for_a_longer_time_away(int daysAway, int countedDays)
    {
        const int daysOfSpeedBooster = 2;
        const int daysOfGoldBooster = 9;
        using Headless game = Headless.NewPlayer(seed: 1);
        string endOfSpeedBooster = Util.GetAddDayTime(daysOfSpeedBooster - daysAway);
        string endOfGoldBooster = Util.GetAddDayTime(daysOfGoldBooster - daysAway);
        TimeAway timeAway = TimeAway.MeasureSince(Util.GetAddDayTime(-daysAway), endOfSpeedBooster, "", endOfGoldBooster);
        Assert.Equal(new TimeAway(countedDays * Util.DaySeconds, daysOfSpeedBooster * Util.DaySeconds, 0, countedDays * Util.DaySeconds), timeAway);
    }

    /// <summary>
    /// The computer wakes up several times in a night, and the game pays for each part. Alone, a part of 11 minutes would bring no rebirth points, but all parts
    /// together must bring the same as a night without interruptions.
    /// </summary>
    [Theory]
    [InlineData(2)]
    [InlineData(54)]
    public void A_night_in_parts_pays_what_a_night_pays(int partCount)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        UserData player = DataManager.Instance.userData;
        player.SetHighestStageEver(eStageMode.Forest, 300);
        QuestInfo quest = player.questData.questList[8];
        quest.isOpen = true;
        quest.isAuto = true;
        Assert.Equal(GetRewardOfNight(player, partCount: 1), GetRewardOfNight(player, partCount));
    }

    /// <summary>Grants the rewards for a night of ten hours.</summary>
    /// <returns>The amount of each asset in the mails, and the number of items in the storage.</returns>
    static long[] GetRewardOfNight(UserData player, int partCount)
    {
        const int secondsOfNight = 54 * 660;
        int secondsOfPart = secondsOfNight / partCount;
        player.mailData.mailList.Clear();
        player.userStorageData.GetItemList().Clear();
        AwayReward? reward = null;
        for (int i = 0; i < partCount; i++)
            reward = AwayReward.Grant(new TimeAway(secondsOfPart, 0, secondsOfPart, secondsOfPart), reward);
        return [.. AwayReward.Assets.Select(asset => GetMailedAmount(player, asset)), player.userStorageData.GetItemList().Sum(item => item.count)];
    }

    static long GetMailedAmount(UserData player, eAssetType asset) =>
        player.mailData.mailList.SelectMany(mail => mail.assetList).Where(reward => reward.assetType == asset).Sum(reward => reward.amount);

    /// <summary>
    /// The reward contains more kinds of wood, flowers and ore than the storage has empty slots. The window marks what was stored with a star. The rest must be in
    /// the mails.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(14)]
    public void A_star_marks_what_is_in_the_storage_and_the_rest_is_in_the_mail_box(int emptySlots)
    {
        using var play = new ShellPlay();
        StorageManager storage = StorageManager.Instance;
        storage.AddNewItem(ItemData.Instance.GetItem(eItemID.Ore1)!);
        while (storage.GetEmptySlotCount() > emptySlots)
            storage.AddNewItem(ItemData.Instance.GetItem(eItemID.PortionDefence)!);
        int previousCount = storage.GetItems().Sum(item => item.count);
        AwayReward reward = AwayReward.Grant(new TimeAway(TimeAway.MaxSeconds, 0, 0, 0));
        Assert.NotEmpty(reward.Found);
        Assert.Distinct(reward.Found.Select(found => (found.Item.itemID, found.Item.itemQuality)));
        ShellPlay.Windows.Show(null, eWindowType.AutoBattleResult, reward);
        ShellPlay.Windows.Show(null, eWindowType.AutoBattleResult, reward);    // a window that opens again shows nothing twice
        SceneObject window = Window;

        int storedCount = storage.GetItems().Sum(item => item.count) - previousCount;
        Assert.Equal(storedCount, SumShownCounts(window, hasStar: true));
        Assert.Equal(GetMailedAmount(DataManager.Instance.userData, eAssetType.Item), SumShownCounts(window, hasStar: false));
        ItemCell[] cells = [.. window.GetComponentsInChildren<ItemCell>()];
        Assert.Equal(cells.Length, cells.Select(cell => cell.Object.GetCanvasBounds()).Distinct().Count());
        bool isStarExplained = window.GetComponentsInChildren<Label>().Any(label => label.Text.Contains(Locale.Text("* 창고에 보관"), StringComparison.Ordinal));
        Assert.Equal(storedCount > 0, isStarExplained);
    }

    /// <summary>The sum of the numbers on all items in a window that have a star, or of those that have none.</summary>
    static int SumShownCounts(SceneObject window, bool hasStar)
    {
        IEnumerable<string[]> textsOfItems = window.GetComponentsInChildren<ItemCell>()
            .Select(cell => cell.Object.GetComponentsInChildren<Label>().Select(label => label.Text).ToArray());
        return textsOfItems.Where(texts => texts.Contains("*") == hasStar).Sum(texts => texts.Sum(text => int.TryParse(text, out int count) ? count : 0));
    }

    /// <summary>
    /// After some minutes away, the party goes on at a higher stage. Players with a high record get more stages, but none beyond their record.
    /// </summary>
    [Theory]
    //                                  record  reached  minutes  stages without   stages
    //                                          stage    away     regard to record
    [InlineData(eStageMode.Forest,      99,     50,      60,      3,               3)]
    [InlineData(eStageMode.Forest,      100,    50,      60,      4,               4)]
    [InlineData(eStageMode.Forest,      100,    98,      60,      4,               2)]
    [InlineData(eStageMode.Forest,      5000,   100,     600,     300,             300)]
    [InlineData(eStageMode.Forest,      5000,   100,     1,       1,               1)]
    [InlineData(eStageMode.IceKingdom,  5000,   100,     600,     300,             300)]
    [InlineData(eStageMode.Hellfire,    5000,   100,     600,     300,             300)]
    public void Minutes_away_are_worth_stages(eStageMode mode, int record, int reachedStage, int minutesAway, int stagesWithoutLimit, int stages)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        GameManager.Instance.ChangeLadder(mode, slidesToNewBackground: false);
        UserData player = DataManager.Instance.userData;
        player.SetClearedStageLevel(record);
        player.ResetMaxStageLevel();
        player.SetClearedStageLevel(reachedStage);
        player.userSaveData.lastSaveTime = Util.GetAddTime(-60 * minutesAway);
        Assert.Equal(stagesWithoutLimit, TimeAway.CountStagesClearedWhileAway(onlyStagesClearedBefore: false));
        Assert.Equal(stages, TimeAway.CountStagesClearedWhileAway(onlyStagesClearedBefore: true));
    }

    /// <summary>The bars in the window compare the time away, and the time with each booster, with the longest time that is rewarded.</summary>
    [Fact]
    public void The_window_shows_how_much_of_the_six_days_was_used()
    {
        using var play = new ShellPlay();
        const long day = Util.DaySeconds;
        var away = new TimeAway(Total: 3 * day, DoubleSpeed: day, TripleSpeed: 2 * day, DoubleGold: 3 * day / 2);
        ShellPlay.Windows.Show(null, eWindowType.AutoBattleResult, new AwayReward(away, [.. AwayReward.Assets.Select(_ => 12_345L)], []));
        Assert.True(GameManager.Instance.IsPause());
        string[] texts = [.. Window.GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Equal((1, AwayReward.Assets.Length - 1), (texts.Count(text => text == "12.3a"), texts.Count(text => text == "12,345")));    // silver is abbreviated
        IEnumerable<ProgressBar> bars = Window.GetComponentsInChildren<ProgressBar>();
        Assert.Equal([50, 17, 33, 25], bars.Select(bar => (int)MathF.Round(100f * bar.Value)));
    }

    /// <summary>The game was open for a part of the time, but nobody played. Mines and quests have earned something then, which isn't paid twice.</summary>
    [Fact]
    public void What_mines_and_quests_have_earned_before_the_game_was_closed_is_not_paid_again()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        UserData player = DataManager.Instance.userData;
        player.userSaveData.minedSince = 600;
        player.userSaveData.questedSince = 200;
        player.userSaveData.lastSaveTime = Util.GetAddTime(-1_000);
        var loadedSave = new SaveData();
        loadedSave.ToJson();
        player.OnResult(eServerAPIType.LoadUserData, eServerResult.OK, loadedSave);
        TimeAway away = TimeAway.SinceLastSave(player);
        Assert.Equal((1_000, 400, 800), (away.Total, away.SecondsRewardedWithResources, away.SecondsRewardedWithQuestSilver));
    }

    [Theory]
    [InlineData(1_199,  0)]
    [InlineData(1_200,  39)]
    [InlineData(12_000, 390)]
    [InlineData(13_200, 399)]
    public void Rebirth_points_come_in_tenths_of_what_a_rebirth_gives(long secondsAway, long expectedPoints) =>
        Assert.Equal(expectedPoints, new TimeAway(secondsAway, 0, 0, 0).GetRebirthPoint(max: 399));
}
