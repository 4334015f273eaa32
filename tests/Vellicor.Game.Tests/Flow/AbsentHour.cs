using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>An hour in which nobody played, however it was spent, and what it brought.</summary>
static class AbsentHour
{
    public const float Hour = 3600f;

    // Worked out once, for all that is compared with them.
    static readonly Lazy<long[]>
        closed = new(() => Gain(play => { play.CloseWindow(); return play.StartAgain(hoursLater: 1f); })),
        paused = new(() => Gain(play => SpendHour(play, () => UIManager.Instance.SetPause(true), () => UIManager.Instance.SetPause(false))));

    static UserData User => DataManager.Instance.userData;

    /// <summary>All that the time may bring: in the purse, in the mail box and in the storage.</summary>
    public static long[] CurrentWealth =>
    [
        .. new[] { eAssetType.Gold, eAssetType.Silver, eAssetType.RebirthPoint }.Select(asset => DataManager.Instance.GetAssetAmount(asset)
            + User.mailData.mailList.SelectMany(mail => mail.assetList).Where(reward => reward.assetType == asset).Sum(reward => reward.amount)),
        StorageManager.Instance.GetItemDataList().Sum(item => item.count),
    ];

    /// <summary>It pays what an hour away pays: once, and nothing else.</summary>
    /// <param name="runsOn">The program does, and with it mines and boxes.</param>
    public static void CheckReward(string what, bool runsOn, Func<Headless, Headless> spend)
    {
        long[] away = [.. closed.Value[..^1], (runsOn ? paused : closed).Value[^1]];
        long[] still = Gain(spend);
        for (int i = 0; i < away.Length; i++)
            Assert.True(still[i] >= away[i] * 0.95 && still[i] <= away[i] * 1.05 + 1, $"{what}: {string.Join(", ", still)} in place of {string.Join(", ", away)}");
    }

    /// <summary>What came by mail for time away.</summary>
    public static long GetPaidAmount(eAssetType asset) => User.mailData.mailList.Where(mail => mail.title == "자동 전투 보상")
        .SelectMany(mail => mail.assetList).Where(reward => reward.assetType == asset).Sum(reward => reward.amount);

    /// <summary>Two of the first stage's victories a minute, at a beginner's double gold.</summary>
    public static long GetExpectedGold(int minutes) => minutes == 0 ? 0 : 100 + minutes * 2 * 46;

    public static void StartTraining() => GameManager.Instance.StartTraining(new TrainingInfo { stageLevel = 300 }, TrainingPositionInfo.Read(""));

    public static Headless SpendHour(Headless play, Action begin, Action end)
    {
        begin();
        play.Step(1f);
        StepQuickly(play, Hour);
        end();
        return play;
    }

    /// <summary>Nothing is fought: long steps will do. After longer ones the game believes that the machine was asleep.</summary>
    public static void StepQuickly(Headless play, float seconds)
    {
        float usual = play.World.FixedStepTime;
        play.World.FixedStepTime = 10f;
        play.Step(seconds);
        play.World.FixedStepTime = usual;
    }

    static long[] Gain(Func<Headless, Headless> spend)
    {
        Headless play = Veteran.Start(stage: 300, strength: 100);
        try
        {
            foreach (WorldMapMinerInfo miner in User.worldMapMinerData.minerList)
                miner.DoPurchase();
            GameOption.SetOptionValue(eOptionType.SwitchAppOnPause, 1);
            DataManager.Instance.SaveNow();
            play.Step(1f);
            long[] before = CurrentWealth;
            play = spend(play);
            if (!GameManager.allInited)
                play.TouchToStart();
            GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
            for (int i = 0; i < 4; i++)
            {
                play.Step(2f);
                MessageBoxManager.Instance.CloseAll();
            }
            if (User.worldMapMinerData.CanGetOfflineAccureGold())
                User.worldMapMinerData.GetOfflineAccureGold();
            return [.. CurrentWealth.Zip(before, (now, then) => now - then)];
        }
        finally
        {
            play.Dispose();
        }
    }
}
