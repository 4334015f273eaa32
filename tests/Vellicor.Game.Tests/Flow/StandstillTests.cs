using static Vellicor.Game.Tests.AbsentHour;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The game is open, but the player is away or the computer is asleep. That must be paid as time away, and only once.</summary>
public class StandstillTests
{
    static WindowManager Windows => WindowManager.Instance;
    static UserData User => DataManager.Instance.userData;

    /// <summary>The ways to spend an hour asleep, with a description for the test's message.</summary>
    public static TheoryData<string, Func<Headless, Headless>> Sleeps => new()
    {
        { "asleep", Sleep },
        { "asleep without a clock", SleepWithoutClock },
        { "asleep without a clock, and closed before the server tells", game => CloseWithLateClock(game).StartAgain(hoursLater: 0f) },
        { "killed with a save on its way", SleepDuringSave },
        { "asleep in the middle of a start", SleepDuringStart },
        { "killed in the middle of a start", KillDuringStart },
    };

    [Theory, MemberData(nameof(Sleeps))]
    public void Time_in_which_the_machine_slept_counts_as_time_away(string description, Func<Headless, Headless> spendHour) =>
        CheckReward(description, isGameRunning: false, spendHour);

    /// <summary>
    /// The computer sleeps for twelve hours, and wakes up twice to save. The server also sends mails at midnight. After four hours, the reward contains the
    /// highest possible number of rebirth points, so twelve hours mustn't bring more.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void However_often_a_night_is_saved_it_pays_once(bool isKilled)
    {
        Headless game = Veteran.Start(stage: 300, strength: 100);
        HeroEquipmentUI.Instance.ShowOrHide();
        for (int i = 0; i < 3; i++)
        {
            game.World.Step(4f * Hour);
            DataManager.Instance.SaveNow();
            game.Step(1f);
        }
        if (isKilled)
        {
            game = game.StartAgain(hoursLater: 0f);
            game.TouchToStart();
        }
        else
            HeroEquipmentUI.Instance.Hide();
        game.Step(2f);
        Assert.Equal(User.GetBaseRebirthPoints(150), GetPaidAmount(eAssetType.RebirthPoint));
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(12 * 60), GetExpectedGold(12 * 60) + 50);
        game.Dispose();
    }

    /// <summary>
    /// The computer wakes up twice by itself. The window with the reward would pause the game then, with nobody there to close it. So it must only open when
    /// the player moves the mouse, and show the reward for the whole time.
    /// </summary>
    [Fact]
    public void The_reward_is_shown_when_the_player_is_back()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        User.mailData.mailList.Clear();
        for (int i = 0; i < 2; i++)
        {
            game.World.Step(4f * Hour);
            game.Step(60f);
        }
        Assert.False(GameManager.Instance.IsPause());

        game.World.Step(4f * Hour);
        game.World.Pointer.Move(new(300f, 300f));
        game.Step(2f);
        game.World.Pointer.Move(new(310f, 300f));
        game.StepUntil(() => Windows.IsTopWindow(Kind.AutoBattleResult), seconds: 2f);

        // The window's button only closes it: the reward is in the mails already.
        string points = User.GetBaseRebirthPoints(150).ToNumberFormat();
        Assert.Contains(points, Window.GetVisibleTexts());
        long wealth = CurrentWealth[0];
        long gold = CountOwned(eAssetType.Gold);
        Window.GetRequiredComponent<AutoBattleResult>().OnClick_Get();
        Assert.Equal((wealth, gold), (CurrentWealth[0], CountOwned(eAssetType.Gold)));
        game.World.Pointer.Move(new(320f, 300f));
        game.Step(2f);
        Assert.False(Windows.IsAnyWindowOpen());
        Assert.Equal(User.GetBaseRebirthPoints(150), GetPaidAmount(eAssetType.RebirthPoint));
    }

    /// <summary>
    /// The computer sleeps for two nights, and nobody moves the mouse in between. Each night of eight hours brings the highest number of rebirth points that
    /// one absence can.
    /// </summary>
    [Fact]
    public void A_game_that_is_left_running_for_days_is_paid_for_each_night()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 1);
        User.mailData.mailList.Clear();
        game.World.Step(8f * Hour);
        game.Step(2f);
        StepQuickly(game, 660f);
        game.World.Step(8f * Hour);
        game.Step(2f);
        long expectedPoints = 2 * User.GetBaseRebirthPoints(150);
        Assert.Equal(expectedPoints, GetPaidAmount(eAssetType.RebirthPoint));

        game.World.Pointer.Move(new(300f, 300f));
        game.StepUntil(() => Windows.IsTopWindow(Kind.AutoBattleResult), seconds: 2f);
        IEnumerable<Label> labels = Window.GetComponentsInChildren<Label>();
        Assert.Contains(labels, label => label.Text == expectedPoints.ToNumberFormat());
    }

    /// <summary>
    /// A miner has 12 finds an hour with 8 gold each. A booster only counts if the player already had it when he left. Victories bring five times as much silver
    /// as gold.
    /// </summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void An_hour_asleep_pays_the_miners_and_a_booster_that_was_running(bool hadBooster, int goldFactor)
    {
        const int goldOfVictories = 120 * 23;

        using Headless game = Headless.NewPlayer(seed: 1);
        User.worldMapMinerData.minerList[0].Hire();
        User.userSaveData.finishGoldBuffTime = hadBooster ? Util.GetAddDayTime(1) : "";
        UnattendedTime.Instance.RestartMeasurement();
        long goldBefore = CountOwned(eAssetType.Gold);
        game.World.Step(Hour);
        User.userSaveData.finishGoldBuffTime = Util.GetAddDayTime(1);
        UnattendedTime.Instance.RecordActivity();
        Assert.Equal(12 * 8, CountOwned(eAssetType.Gold) - goldBefore);
        int paidGold = 100 + goldFactor * goldOfVictories;
        Assert.Equal((paidGold, 5 * paidGold), (GetPaidAmount(eAssetType.Gold), GetPaidAmount(eAssetType.Silver)));
    }

    /// <summary>The guide of a new player opens by itself after the day's gift was claimed, and pauses the game. The player is away for an hour then.</summary>
    [Fact]
    public void A_beginner_who_leaves_the_game_open_is_paid_for_the_hour()
    {
        Headless game = Headless.NewGame(seed: 3);
        game.TouchToStart();
        game.StepUntil(() =>
        {
            CloseWindows();
            return GuideManager.Instance.IsShown();
        }, seconds: 120f);
        long goldBefore = CurrentWealth[0];
        StepQuickly(game, Hour);
        game.CloseWindow();

        using Headless restartedGame = game.StartAgain(hoursLater: 0f);
        restartedGame.TouchToStart();
        // Each half minute pays a victory at the first stage, with the double gold of new players.
        const int goldPerVictory = 2 * 23;
        Assert.InRange(CurrentWealth[0] - goldBefore, 120 * goldPerVictory, 130 * goldPerVictory);
    }

    /// <summary>While a window keeps the party from fighting, the player clicks after these minutes. Only pauses of at least ten minutes are paid.</summary>
    [Theory]
    [InlineData(new[] { 9 }, 0)]
    [InlineData(new[] { 11 }, 11)]
    [InlineData(new[] { 9, 18, 27, 36 }, 0)]
    [InlineData(new[] { 9, 69, 78 }, 60)]
    public void Ten_minutes_without_a_click_are_an_absence(int[] minutesOfClicks, int paidMinutes)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        string boosterEnd = User.userSaveData.finishGoldBuffTime;
        User.userSaveData.finishGoldBuffTime = "";
        game.Step(1f);
        HeroEquipmentUI.Instance.ShowOrHide();
        game.Step(1f);
        User.userSaveData.finishGoldBuffTime = boosterEnd;    // A booster also counts if the player gets it while the window is open.
        int previousMinute = 0;
        foreach (int minute in minutesOfClicks)
        {
            StepQuickly(game, 60f * (minute - previousMinute));
            previousMinute = minute;
            game.World.Pointer.Press(new(1f, 1f));
            game.Step(0.1f);
            game.World.Pointer.Release();
        }
        Assert.True(HeroEquipmentUI.Instance.IsShown());
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(paidMinutes), GetExpectedGold(paidMinutes) + 50);
    }

    /// <summary>The game's clock is a day ahead when the player leaves, and the server corrects it. The two hours away must be paid nevertheless.</summary>
    [Fact]
    public void A_clock_that_is_corrected_costs_only_minutes_of_an_absence()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        TimeManager.serverTime = Util.GetNowDateTime().AddDays(1);
        game.Step(2f);
        HeroEquipmentUI.Instance.ShowOrHide();
        User.mailData.mailList.Clear();
        StepQuickly(game, 2f * Hour);
        HeroEquipmentUI.Instance.Hide();
        CloseWindows();
        game.Step(2f);
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(110), GetExpectedGold(121));
    }

    /// <summary>While an item is reinforced again and again, the player needn't click. That is no absence.</summary>
    [Fact]
    public void Repeated_reinforcing_is_no_absence()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        ItemInfo staff = ItemData.Instance.GetItem(eItemID.Staff, eItemQuality.B)!.Copy();
        InventoryManager.Instance.AddNewItem(staff);
        Windows.Show(null, Kind.ItemReinforce, staff, false);
        for (int i = 0; i < 3; i++)
        {
            StepQuickly(game, 540f);
            foreach (var (material, count) in Reinforcing.GetMaterials(staff))
                InventoryManager.Instance.AddItem(material, count);
            Windows.Show(null, Kind.ReinforceProgress, new ReinforceAttempt(staff, staff, BlessingJewelCount: 0));
            game.Step(3f);
        }
        Assert.NotEqual((0, 0), (staff.reinforceLevel, staff.failedCount));
        CloseWindows();
        game.Step(2f);
        Assert.Equal(0, GetPaidAmount(eAssetType.Gold));
    }

    /// <summary>
    /// The player gives a hero a sword and leaves. The computer is on, sleeps for 14 hours, is on again, and loses its power before anything was paid. The next
    /// start must load the sword and pay for the whole time.
    /// </summary>
    [Fact]
    public void A_power_cut_at_night_costs_nothing()
    {
        Headless game = Veteran.Start(stage: 300, strength: 100);
        HeroEquipmentUI.Instance.ShowOrHide();
        StepQuickly(game, 120f);
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!.Copy();
        InventoryManager.Instance.AddNewItem(sword);
        eUnitID heroId = User.heroData.GetHeroList().First(hero => hero.CanWear(sword)).unitID;
        GetHero(heroId).EquipItem(sword);
        StepQuickly(game, 0.4f * Hour);
        game.World.Step(14f * Hour);
        // A new day begins during this hour.
        StepQuickly(game, Hour);
        Assert.Equal(0, GetPaidAmount(eAssetType.Gold));

        const int minutesAway = 926;
        using Headless restartedGame = game.StartAgain(hoursLater: 0f);
        restartedGame.TouchToStart();
        Assert.Contains(GetHero(heroId).GetWornItems(), item => item is ItemInfo { itemID: eItemID.Sword, itemQuality: eItemQuality.S });
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(minutesAway), GetExpectedGold(minutesAway) + 50);
    }

    static Hero GetHero(eUnitID id) => User.heroData.GetHeroList().First(hero => hero.unitID == id);

    /// <summary>Lets the computer sleep for an hour: the game gets one step of that length.</summary>
    static Headless Sleep(Headless game)
    {
        game.World.Step(Hour);
        return game;
    }

    /// <summary>On some computers the game's clock stands still during sleep. Then only the server's time shows how long it was.</summary>
    static Headless SleepWithoutClock(Headless game)
    {
        TimeManager.serverTime = Util.GetNowDateTime().AddSeconds(Hour);
        return game;
    }

    /// <summary>Closes a game whose clock is an hour late, before the server can correct it with the next heartbeat.</summary>
    static Headless CloseWithLateClock(Headless game)
    {
        TimeManager.serverTime = Util.GetNowDateTime().AddSeconds(-Hour);
        SystemPopupManager.Instance.PostponeHeartbeat();
        game.Step(2f);
        game.CloseWindow();
        return game;
    }

    /// <summary>The computer falls asleep while the game saves, and the game is killed just after it has woken up.</summary>
    static Headless SleepDuringSave(Headless game)
    {
        DataManager.Instance.SaveNow();
        game.World.Step(Hour);
        game.Step(0.1f);
        return game.StartAgain(hoursLater: 0f);
    }

    static Headless SleepDuringStart(Headless game)
    {
        game = RestartUntilLoaded(game, hoursLater: 0f);
        game.World.Step(Hour);
        game.StepUntil(() => GameManager.HasFirstBattleBegun, seconds: 5f);
        return game;
    }

    static Headless KillDuringStart(Headless game)
    {
        game = RestartUntilLoaded(game, hoursLater: 1f);
        DataManager.Instance.SaveNow();
        game.Step(0.1f);
        return game.StartAgain(hoursLater: 0f);
    }

    /// <summary>Starts the game again, until everything is loaded but the first battle hasn't begun.</summary>
    static Headless RestartUntilLoaded(Headless game, float hoursLater)
    {
        game.CloseWindow();
        game = game.StartAgain(hoursLater);
        game.StepUntil(StartManager.Instance.CanGoBackToMainServers, seconds: 20f);
        StartManager.Instance.OnClick_TouchToStart();
        game.StepUntil(() => GameManager.HasGameBegun, seconds: 5f);
        return game;
    }
}
