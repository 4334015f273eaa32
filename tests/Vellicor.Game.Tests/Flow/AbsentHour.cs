namespace Vellicor.Game.Tests;

/// <summary>What a player gains while he isn't there: the gold, silver and rebirth points in his purse and his mails, and the items in his storage.</summary>
sealed record Gain(long Gold, long Silver, long RebirthPoints, long StoredItems)
{
    /// <summary>Fails if an amount isn't the expected one, give or take 5 %.</summary>
    public void AssertIsNearly(Gain expected)
    {
        AssertIsNearly(expected.Gold, Gold, nameof(Gold));
        AssertIsNearly(expected.Silver, Silver, nameof(Silver));
        AssertIsNearly(expected.RebirthPoints, RebirthPoints, nameof(RebirthPoints));
        AssertIsNearly(expected.StoredItems, StoredItems, nameof(StoredItems));
    }

    static void AssertIsNearly(long expected, long actual, string name)
    {
        const double tolerance = 0.05;
        bool isExpected = actual >= expected * (1.0 - tolerance) && actual <= expected * (1.0 + tolerance) + 1;
        Assert.True(isExpected, $"{name}: {actual} in place of {expected}");
    }
}

/// <summary>Lets time pass in which nobody plays, and measures what it brings.</summary>
static class AbsentHour
{
    /// <summary>The seconds of an hour.</summary>
    public const float Hour = 3600f;

    static readonly Lazy<Gain> gainWhileClosed = new(() => MeasureGainWithClosedGame(hours: 1f));

    static UserData User => DataManager.Instance.userData;

    /// <summary>What an hour brings while the game is closed.</summary>
    public static Gain HourWithClosedGame => gainWhileClosed.Value;

    /// <summary>What the player has: the amounts in his purse together with those in all mails.</summary>
    public static Gain Wealth => new(CountWithMails(eAssetType.Gold), CountWithMails(eAssetType.Silver), CountWithMails(eAssetType.RebirthPoint),
        StorageManager.Instance.GetItems().Sum(item => item.count));

    /// <summary>
    /// For how many minutes away the veteran was paid, as the gold in the game's mails tells: 100, and that of two victories a minute at the first stage.
    /// </summary>
    public static long PaidMinutes => Math.Max(0, GetPaidAmount(eAssetType.Gold) - 100) / (2 * GoldOfBoostedVictory);

    /// <summary>The gold of a victory at the first stage with a booster, which new players and the veteran have.</summary>
    public static long GoldOfBoostedVictory => 2 * GameManager.Instance.GetGoldForClearedStage(stage: 1);

    /// <summary>The highest number of rebirth points that an absence can bring to a veteran of stage 300.</summary>
    public static long MaxRebirthPoints => User.GetBaseRebirthPoints(300 / 2);

    /// <summary>The amount in the mails with which the game pays for the time away.</summary>
    public static long GetPaidAmount(eAssetType asset) => GetMailedAmount(User.mailData.mailList.Where(mail => mail.title == "자동 전투 보상"), asset);

    static long CountWithMails(eAssetType asset) => CountOwned(asset) + GetMailedAmount(User.mailData.mailList, asset);

    static long GetMailedAmount(IEnumerable<MailInfo> mails, eAssetType asset) =>
        mails.SelectMany(mail => mail.assetList).Where(reward => reward.assetType == asset).Sum(reward => reward.amount);

    public static void StartTraining() => GameManager.Instance.StartTraining(new TrainingInfo { stageLevel = 300 }, TrainingPositionInfo.Read(""));

    /// <summary>
    /// Lets the game run without the player, in steps of ten seconds. That is only possible without a battle. After longer steps, the game would believe that
    /// the computer was asleep.
    /// </summary>
    public static void LeaveRunning(float minutes)
    {
        const float longStepTime = 10f;
        World world = World.Current;
        float usualStepTime = world.FixedStepTime;
        world.FixedStepTime = longStepTime;
        Wait(minutes * 60f);
        world.FixedStepTime = usualStepTime;
    }

    /// <summary>Lets the computer sleep. When it wakes up, the game gets a single step of that length.</summary>
    public static void Sleep(float hours) => World.Current.Step(hours * Hour);

    public static Gain MeasureGainWithClosedGame(float hours) => MeasureGain(game =>
    {
        game.CloseWindow();
        return game.StartAgain(hours);
    });

    /// <summary>Measures by how much the wealth of a veteran rises in some time, including the gold that waits in the mine.</summary>
    public static Gain MeasureGain(Func<Headless, Headless> spendTime)
    {
        Headless game = Veteran.Start(stage: 300, strength: 100);
        try
        {
            foreach (WorldMapMinerInfo miner in User.worldMapMinerData.minerList)
                miner.Hire();
            GameOption.SetOptionValue(eOptionType.SwitchAppOnPause, 1);
            DataManager.Instance.SaveNow();
            game.Step(1f);
            Gain before = Wealth;
            game = spendTime(game);
            if (!GameManager.HasFirstBattleBegun)
                game.TouchToStart();

            // No battle may bring gold before the measurement.
            GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
            for (int i = 0; i < 4; i++)
            {
                game.Step(2f);
                CloseWindows();
            }
            if (User.worldMapMinerData.HasGoldInBasket())
                User.worldMapMinerData.CollectBasket();
            Gain now = Wealth;
            return new Gain(now.Gold - before.Gold, now.Silver - before.Silver, now.RebirthPoints - before.RebirthPoints, now.StoredItems - before.StoredItems);
        }
        finally
        {
            game.Dispose();
        }
    }
}
