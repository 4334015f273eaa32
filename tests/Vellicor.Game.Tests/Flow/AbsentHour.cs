namespace Vellicor.Game.Tests;

/// <summary>Lets an hour pass in which nobody plays, and measures what it brings.</summary>
static class AbsentHour
{
    /// <summary>The seconds of an hour.</summary>
    public const float Hour = 3600f;

    /// <summary>What an hour brings while the game is closed.</summary>
    static readonly Lazy<long[]> gainWhileClosed = new(() => MeasureGain(game =>
    {
        game.CloseWindow();
        return game.StartAgain(hoursLater: 1f);
    }));

    /// <summary>What an hour brings while the player has paused the game. The mines work on, so the storages get more than while it is closed.</summary>
    static readonly Lazy<long[]> gainWhilePaused = new(() => MeasureGain(game =>
        SpendHour(game, () => UIManager.Instance.SetPause(true), () => UIManager.Instance.SetPause(false))));

    static UserData User => DataManager.Instance.userData;

    /// <summary>The player's gold, silver and rebirth points together with those in the mails, and the number of items in the storage.</summary>
    public static long[] CurrentWealth
    {
        get
        {
            eAssetType[] assets = [eAssetType.Gold, eAssetType.Silver, eAssetType.RebirthPoint];
            IEnumerable<long> amounts = assets.Select(asset => CountOwned(asset) + GetMailedAmount(User.mailData.mailList, asset));
            return [.. amounts, StorageManager.Instance.GetItems().Sum(item => item.count)];
        }
    }

    /// <summary>Checks that an hour brings the same as an hour with a closed game, up to a difference of 5 %.</summary>
    /// <param name="description">How the hour was spent.</param>
    /// <param name="isGameRunning">Whether the game runs during the hour, so that the mines work.</param>
    public static void CheckReward(string description, bool isGameRunning, Func<Headless, Headless> spendHour)
    {
        const double tolerance = 0.05;
        long expectedItems = (isGameRunning ? gainWhilePaused : gainWhileClosed).Value[^1];
        long[] expectedGain = [.. gainWhileClosed.Value[..^1], expectedItems];
        long[] gain = MeasureGain(spendHour);
        for (int i = 0; i < expectedGain.Length; i++)
        {
            bool isExpected = gain[i] >= expectedGain[i] * (1.0 - tolerance) && gain[i] <= expectedGain[i] * (1.0 + tolerance) + 1;
            Assert.True(isExpected, $"{description}: {string.Join(", ", gain)} in place of {string.Join(", ", expectedGain)}");
        }
    }

    /// <summary>The amount in the mails with which the game pays for the time away.</summary>
    public static long GetPaidAmount(eAssetType asset) => GetMailedAmount(User.mailData.mailList.Where(mail => mail.title == "자동 전투 보상"), asset);

    static long GetMailedAmount(IEnumerable<MailInfo> mails, eAssetType asset) =>
        mails.SelectMany(mail => mail.assetList).Where(reward => reward.assetType == asset).Sum(reward => reward.amount);

    /// <summary>The gold for some minutes away: 100, and 46 for each of two victories a minute at the first stage.</summary>
    public static long GetExpectedGold(int minutes) => minutes == 0 ? 0 : 100 + minutes * 2 * 46;

    public static void StartTraining() => GameManager.Instance.StartTraining(new TrainingInfo { stageLevel = 300 }, TrainingPositionInfo.Read(""));

    /// <summary>Does something that keeps the party from fighting, lets an hour pass, and ends it.</summary>
    public static Headless SpendHour(Headless game, Action begin, Action end)
    {
        begin();
        game.Step(1f);
        StepQuickly(game, Hour);
        end();
        return game;
    }

    /// <summary>
    /// Lets time pass in steps of ten seconds. That is only possible without a battle. After longer steps, the game would believe that the computer was asleep.
    /// </summary>
    public static void StepQuickly(Headless game, float seconds)
    {
        const float longStepTime = 10f;
        float usualStepTime = game.World.FixedStepTime;
        game.World.FixedStepTime = longStepTime;
        game.Step(seconds);
        game.World.FixedStepTime = usualStepTime;
    }

    /// <summary>Measures by how much <see cref="CurrentWealth"/> rises during an hour, including the gold that waits in the mine.</summary>
    static long[] MeasureGain(Func<Headless, Headless> spendHour)
    {
        Headless game = Veteran.Start(stage: 300, strength: 100);
        try
        {
            foreach (WorldMapMinerInfo miner in User.worldMapMinerData.minerList)
                miner.Hire();
            GameOption.SetOptionValue(eOptionType.SwitchAppOnPause, 1);
            DataManager.Instance.SaveNow();
            game.Step(1f);
            long[] wealthBefore = CurrentWealth;
            game = spendHour(game);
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
            return [.. CurrentWealth.Zip(wealthBefore, (current, before) => current - before)];
        }
        finally
        {
            game.Dispose();
        }
    }
}
