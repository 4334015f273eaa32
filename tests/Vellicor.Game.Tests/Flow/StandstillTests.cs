using Vellicor.Testing;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>An hour in which the game was open and stood still pays what an hour away pays: once, and nothing else.</summary>
public class StandstillTests
{
    const float Hour = 3600f;

    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static UserData User => DataManager.Instance.userData;

    /// <summary>All that the time may bring: in the purse, in the mail box and in the storage.</summary>
    static long[] Wealth =>
    [
        .. new[] { eAssetType.Gold, eAssetType.Silver, eAssetType.RebirthPoint }.Select(asset => DataManager.Instance.GetAssetAmount(asset)
            + User.mailData.mailList.SelectMany(mail => mail.assetList).Where(reward => reward.assetType == asset).Sum(reward => reward.amount)),
        StorageManager.Instance.GetItemDataList().Sum(item => item.count),
    ];

    /// <summary>Where the program runs on, mines and boxes do too.</summary>
    public static TheoryData<string, bool, Func<Headless, Headless>> Standstills => new()
    {
        { "asleep", false, play => Frame(play) },
        // Some machines stop their clock with themselves: the server tells how late it is.
        { "asleep without a clock", false, play => { TimeManager.serverTime = Util.GetNowDateTime().AddSeconds(Hour); return play; } },
        { "out of sight", true, play => Hide(play, isHidden: true, then: () => Hide(play, isHidden: false, then: null)) },
        { "killed with a save on its way", false, play => { DataManager.Instance.SaveNow(); play.World.Step(Hour); play.Step(0.1f); return play.StartAgain(hoursLater: 0f); } },
        { "asleep in the middle of a start", false, play => { play = StartHalf(play, hoursLater: 0f); play.World.Step(Hour); play.StepUntil(() => GameManager.allInited, seconds: 5f); return play; } },
        { "killed in the middle of a start", false, play => { play = StartHalf(play, hoursLater: 1f); DataManager.Instance.SaveNow(); play.Step(0.1f); return play.StartAgain(hoursLater: 0f); } },
        { "closed while out of sight", true, play => Hide(play, isHidden: true, then: play.CloseWindow).StartAgain(hoursLater: 0f) },
        // What comes by itself and waits for somebody who has left.
        { "with a page of the guide", true, play => Leave(play, () => GuideManager.Instance.Show(eGuideStep.HeroLevelUpComplete3), GuideManager.Instance.SetHide) },
        { "with the reward of an absence", true, play => Leave(play, ShowReward, Windows.CloseAll) },
        { "with the question whether to close it unsaved", true, play => Leave(play, () => QuitInVain(play), () => Windows.CloseMessageBox(eMessageBoxResult.Cancel)) },
        { "without a server", true, play => Leave(play, () => SystemPopupManager.Instance.ShowPopup(new(eSystemPopupType.NeedToReLogin, "", "", "", "", "")), SystemPopupManager.Instance.ClosePopup) },
    };

    [Theory, MemberData(nameof(Standstills))]
    public void Time_in_which_the_game_stood_still_counts_as_time_away(string what, bool runsOn, Func<Headless, Headless> standStill)
    {
        long[] away = Gain(play => { play.CloseWindow(); return play.StartAgain(hoursLater: 1f); });
        if (runsOn)
            away[^1] = Gain(play => Leave(play, () => UIManager.Instance.SetPause(true), () => UIManager.Instance.SetPause(false)))[^1];
        long[] still = Gain(standStill);
        for (int i = 0; i < away.Length; i++)
            Assert.True(still[i] >= away[i] * 0.95 && still[i] <= away[i] * 1.05 + 1, $"{what}: {string.Join(", ", still)} in place of {string.Join(", ", away)}");
    }

    /// <summary>A machine that wakes by itself finds nobody who would close a window.</summary>
    [Fact]
    public void The_player_hears_of_it_when_he_is_there()
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        User.mailData.mailList.Clear();
        for (int i = 0; i < 2; i++)
        {
            play.World.Step(Hour);
            play.Step(60f);
        }
        Assert.False(GameManager.Instance.IsPause());
        long wealth = Wealth[0], gold = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
        play.World.Pointer.Move(new(300f, 300f));
        play.StepUntil(() => Windows.IsShowMessageBox(Kind.AutoBattleResult), seconds: 2f);
        Windows.GetCurrentMessageBoxObject()!.Need<AutoBattleResult>().OnClick_Get();
        Assert.Equal((wealth, gold), (Wealth[0], DataManager.Instance.GetAssetAmount(eAssetType.Gold)));
        Assert.Equal(2, User.GetMailList().Count(mail => mail.title == "자동 전투 보상"));
        play.Step(2f);
        Assert.False(Windows.IsActiveMessageBox());
    }

    /// <summary>Once the day's gift has been taken, the guide begins to speak.</summary>
    [Fact]
    public void A_beginner_who_leaves_the_game_open_is_paid_for_the_hour()
    {
        Headless play = Headless.NewGame(seed: 3);
        play.TouchToStart();
        play.StepUntil(() =>
        {
            Windows.CloseAll();
            return GuideManager.Instance.IsShow();
        }, seconds: 120f);
        long gold = Wealth[0];
        play.Step(Hour);
        play.CloseWindow();
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        // 120 steps of 30 seconds at the first stage, all at double gold.
        Assert.InRange(Wealth[0] - gold, 120 * 2 * 23, 130 * 2 * 23);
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
            long[] before = Wealth;
            play = spend(play);
            if (!GameManager.allInited)
                play.TouchToStart();
            GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
            for (int i = 0; i < 4; i++)
            {
                play.Step(2f);
                Windows.CloseAll();
            }
            if (User.worldMapMinerData.CanGetOfflineAccureGold())
                User.worldMapMinerData.GetOfflineAccureGold();
            return [.. Wealth.Zip(before, (now, then) => now - then)];
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <summary>The game is there, and its first battle isn't.</summary>
    static Headless StartHalf(Headless play, float hoursLater)
    {
        play.CloseWindow();
        play = play.StartAgain(hoursLater);
        play.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        StartManager.Instance.OnClick_TouchToStart();
        play.StepUntil(() => GameManager.inited, seconds: 5f);
        return play;
    }

    static void ShowReward() => Windows.Show(null, Kind.AutoBattleResult, new AwayReward(new TimeAway(0, 0, 0, 0), new long[AwayReward.Assets.Length], []));

    static void QuitInVain(Headless play)
    {
        IWeb server = play.World.Service<IWeb>();
        play.World.Provide<IWeb>(new NoServer());
        GameManager.Instance.Quit();
        play.StepUntil(() => Windows.IsShowMessageBox(Kind.SimpleConfirm), seconds: 12f);
        play.World.Provide(server);
    }

    static Headless Leave(Headless play, Action begin, Action end)
    {
        begin();
        play.Step(Hour);
        end();
        return play;
    }

    static Headless Frame(Headless play)
    {
        play.World.Step(Hour);
        return play;
    }

    static Headless Hide(Headless play, bool isHidden, Action? then)
    {
        ((PlainDesktop)play.World.Service<IWindow>()).IsMinimised = isHidden;
        if (isHidden)
            play.Step(Hour);
        then?.Invoke();
        return play;
    }
}
