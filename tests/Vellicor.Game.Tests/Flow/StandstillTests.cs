using static Vellicor.Game.Tests.AbsentHour;

namespace Vellicor.Game.Tests;

/// <summary>The game is open, but the player is away or the computer is asleep. That must be paid as time away, and only once.</summary>
public class StandstillTests
{
    static UserData User => DataManager.Instance.userData;

    [Theory]
    [InlineData("asleep")]
    [InlineData("asleep, while the game's clock stands still")]
    [InlineData("asleep, while the game's clock stands still, and the game is closed at once")]
    [InlineData("asleep during a save, and the game is killed afterwards")]
    [InlineData("asleep in the middle of the game's start")]
    [InlineData("off, and the game is killed in the middle of its next start")]
    public void An_hour_in_which_the_computer_is_asleep_pays_as_much_as_an_hour_with_a_closed_game(string computer)
    {
        Gain gain = MeasureGain(game => SpendHour(computer, game));

        gain.AssertIsNearly(HourWithClosedGame);
    }

    /// <summary>Four hours already bring as many rebirth points as an absence can. So the rest of the night mustn't bring any.</summary>
    [Theory]
    [InlineData("the player comes back")]
    [InlineData("the game is killed")]
    public void A_night_in_which_the_computer_wakes_up_to_save_pays_the_rebirth_points_of_one_absence(string inTheMorning)
    {
        Headless game = Veteran.Start(stage: 300, strength: 100);
        KeepPartyFromFighting();

        for (int part = 0; part < 3; part++)
        {
            Sleep(hours: 4f);
            DataManager.Instance.SaveNow();
            Wait(seconds: 1f);
        }
        if (inTheMorning == "the game is killed")
        {
            game = game.StartAgain(hoursLater: 0f);
            game.TouchToStart();
        }
        LetPartyFight();

        Assert.Equal(MaxRebirthPoints, GetPaidAmount(eAssetType.RebirthPoint));
        Assert.Equal(3 * 4 * 60, PaidMinutes);
        game.Dispose();
    }

    /// <summary>The window with the reward pauses the battle, so it mustn't open while nobody is there to close it.</summary>
    [Fact]
    public void The_reward_for_a_night_is_only_shown_when_somebody_moves_the_mouse()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);

        Sleep(hours: 4f);
        Wait(seconds: 60f);    // The computer has woken up by itself.
        bool isPausedWithoutPlayer = GameManager.Instance.IsPause();
        Sleep(hours: 4f);
        MoveMouse(game);

        Assert.False(isPausedWithoutPlayer);
        Assert.Equal(eWindowType.AutoBattleResult, ShownWindow);
        Assert.Contains(MaxRebirthPoints.ToNumberFormat(), Window.GetVisibleTexts());
    }

    /// <summary>The reward has already come by mail.</summary>
    [Fact]
    public void The_button_below_the_reward_for_a_night_only_closes_the_window()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        Sleep(hours: 8f);
        MoveMouse(game);
        Gain wealthBefore = Wealth;
        long goldBefore = CountOwned(eAssetType.Gold);

        Window.GetRequiredComponent<AutoBattleResult>().OnClick_Get();
        Gain wealthAfterwards = Wealth;
        long goldAfterwards = CountOwned(eAssetType.Gold);
        MoveMouse(game);

        Assert.Equal(wealthBefore, wealthAfterwards);
        Assert.Equal(goldBefore, goldAfterwards);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>Each night is an absence of its own, because the party fights for some minutes in between.</summary>
    [Fact]
    public void Two_nights_without_the_player_bring_twice_the_rebirth_points_of_one_absence()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 1);

        Sleep(hours: 8f);
        Wait(seconds: 2f);
        LeaveRunning(minutes: 11f);
        Sleep(hours: 8f);
        Wait(seconds: 2f);
        long paidPoints = GetPaidAmount(eAssetType.RebirthPoint);
        MoveMouse(game);

        Assert.Equal(2 * MaxRebirthPoints, paidPoints);
        Assert.Contains((2 * MaxRebirthPoints).ToNumberFormat(), Window.GetVisibleTexts());    // The window shows the sum.
    }

    [Fact]
    public void While_the_computer_sleeps_the_miners_go_on()
    {
        const int findsPerHour = 12;
        using Headless game = Headless.NewPlayer(seed: 1);
        WorldMapMinerInfo miner = User.worldMapMinerData.minerList[0];
        miner.Hire();
        Leave();
        Own(eAssetType.Gold, 0);

        Sleep(hours: 1f);
        ComeBack();

        Assert.Equal(findsPerHour * miner.GetGoldPerFind(), CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void A_booster_for_gold_doubles_the_reward_for_a_sleep_only_if_it_was_running_before()
    {
        long goldWithoutBooster = GetGoldForHourAsleep(hasBoosterBefore: false, hasBoosterAfterwards: false);
        long goldWithBooster = GetGoldForHourAsleep(hasBoosterBefore: true, hasBoosterAfterwards: true);
        long goldWithLaterBooster = GetGoldForHourAsleep(hasBoosterBefore: false, hasBoosterAfterwards: true);

        const long goldForReturning = 100;    // is paid once for each absence
        Assert.Equal(2 * (goldWithoutBooster - goldForReturning), goldWithBooster - goldForReturning);
        Assert.Equal(goldWithoutBooster, goldWithLaterBooster);
    }

    [Fact]
    public void A_sleep_brings_five_times_as_much_silver_as_gold()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        Leave();

        Sleep(hours: 1f);
        ComeBack();

        Assert.NotEqual(0, GetPaidAmount(eAssetType.Gold));
        Assert.Equal(5 * GetPaidAmount(eAssetType.Gold), GetPaidAmount(eAssetType.Silver));
    }

    /// <summary>The guide opens by itself when a new player has claimed the day's gift, and pauses the game.</summary>
    [Fact]
    public void A_new_player_who_leaves_while_the_guide_is_open_is_paid_for_half_an_hour()
    {
        Headless game = Headless.NewGame(seed: 3);
        game.TouchToStart();
        WaitUntil(() =>
        {
            CloseWindows();
            return GuideManager.Instance.IsShown();
        }, seconds: 120f);
        long goldBefore = Wealth.Gold;

        LeaveRunning(minutes: 30f);
        game.CloseWindow();
        using Headless restartedGame = game.StartAgain(hoursLater: 0f);
        restartedGame.TouchToStart();

        const int victories = 60;
        Assert.InRange(Wealth.Gold - goldBefore, victories * GoldOfBoostedVictory, 1.1 * victories * GoldOfBoostedVictory);
    }

    [Fact]
    public void Whoever_touches_the_game_every_nine_minutes_isnt_away()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        KeepPartyFromFighting();

        for (int touch = 0; touch < 2; touch++)
        {
            LeaveRunning(minutes: 9f);
            TouchEmptySpot(game);
        }
        LetPartyFight();

        Assert.Equal(0, PaidMinutes);
    }

    [Theory]
    [InlineData(11)]
    [InlineData(25)]
    public void More_than_ten_minutes_without_a_touch_are_paid_as_time_away(int minutes)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        KeepPartyFromFighting();
        LeaveRunning(minutes: 9f);
        TouchEmptySpot(game);

        LeaveRunning(minutes: minutes);
        TouchEmptySpot(game);
        LeaveRunning(minutes: 9f);
        TouchEmptySpot(game);

        Assert.Equal(minutes, PaidMinutes);
        Assert.True(HeroEquipmentUI.Instance.IsShown());    // The party hasn't fought meanwhile.
    }

    [Fact]
    public void A_booster_that_is_bought_while_the_party_cant_fight_counts_for_the_time_away_that_follows()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        string boosterEnd = User.userSaveData.finishGoldBuffTime;
        User.userSaveData.finishGoldBuffTime = "";
        KeepPartyFromFighting();

        User.userSaveData.finishGoldBuffTime = boosterEnd;
        LeaveRunning(minutes: 12f);
        TouchEmptySpot(game);

        Assert.Equal(12, PaidMinutes);    // Without the booster, the gold would be that of half the time.
    }

    /// <summary>The game's clock is a day ahead when the player leaves. Soon afterwards, the server corrects it.</summary>
    [Fact]
    public void If_a_wrong_clock_is_corrected_while_the_player_is_away_he_loses_only_some_minutes()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        SkipTime(days: 1);
        Wait(seconds: 2f);
        KeepPartyFromFighting();
        User.mailData.mailList.Clear();

        LeaveRunning(minutes: 30f);
        LetPartyFight();

        Assert.InRange(PaidMinutes, 20, 30);
    }

    /// <summary>The player starts the enhancing and watches.</summary>
    [Fact]
    public void Whoever_enhances_an_item_every_nine_minutes_isnt_away()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        ItemInfo staff = Own(eItemID.Staff, eItemQuality.B);
        OpenEnhancing(staff);

        for (int attempt = 0; attempt < 2; attempt++)
        {
            LeaveRunning(minutes: 9f);
            Enhance(staff);
        }
        CloseWindows();
        Wait(seconds: 2f);

        Assert.True(staff.reinforceLevel > 0 || staff.failedCount > 0);
        Assert.Equal(0, PaidMinutes);
    }

    /// <summary>The computer wakes up after fourteen hours and three quarters, and loses its power before the player is back.</summary>
    [Fact]
    public void A_power_cut_at_the_end_of_a_night_costs_neither_the_last_change_nor_the_pay_for_the_night()
    {
        Headless game = Veteran.Start(stage: 300, strength: 100);
        KeepPartyFromFighting();
        ItemInfo sword = Own(eItemID.Sword, eItemQuality.S);
        eUnitID knight = User.heroData.GetHeroList().First(hero => hero.CanWear(sword)).unitID;
        User.heroData.GetHero(knight)!.Wear(sword);

        LeaveRunning(minutes: 12f);
        Sleep(hours: 14.75f);
        LeaveRunning(minutes: 12f);    // A new day begins.
        long paidBeforePowerCut = PaidMinutes;
        using Headless restartedGame = game.StartAgain(hoursLater: 0f);
        restartedGame.TouchToStart();

        Assert.Equal(0, paidBeforePowerCut);
        Assert.Equal(12 + 14.75f * 60 + 12, PaidMinutes, tolerance: 1f);
        Assert.Contains(User.heroData.GetHero(knight)!.GetWornItems(), item => item is ItemInfo { itemID: eItemID.Sword, itemQuality: eItemQuality.S });
    }

    // In a game without a screen, nobody touches anything. These tell the game that the player is there.
    static void Leave() => UnattendedTime.Instance.RestartMeasurement();
    static void ComeBack() => UnattendedTime.Instance.RecordActivity();

    /// <summary>Opens the gear of a hero, which stops the battle.</summary>
    static void KeepPartyFromFighting()
    {
        Wait(seconds: 1f);
        OpenGear();
        Wait(seconds: 1f);
    }

    static void LetPartyFight()
    {
        HeroEquipmentUI.Instance.Hide();
        CloseWindows();
        Wait(seconds: 2f);
    }

    static void MoveMouse(Headless game)
    {
        for (float x = 300f; x <= 320f; x += 10f)
        {
            game.World.Pointer.Move(new(x, 300f));
            Wait(seconds: 1f);
        }
    }

    /// <summary>Touches the corner of the screen, where nothing is.</summary>
    static void TouchEmptySpot(Headless game)
    {
        game.World.Pointer.Press(new(1f, 1f));
        Wait(seconds: 0.1f);
        game.World.Pointer.Release();
    }

    static long GetGoldForHourAsleep(bool hasBoosterBefore, bool hasBoosterAfterwards)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        User.userSaveData.finishGoldBuffTime = hasBoosterBefore ? Util.GetAddDayTime(1) : "";
        Leave();
        Sleep(hours: 1f);
        User.userSaveData.finishGoldBuffTime = hasBoosterAfterwards ? Util.GetAddDayTime(1) : "";
        ComeBack();
        return GetPaidAmount(eAssetType.Gold);
    }

    static void OpenEnhancing(ItemInfo item) => WindowManager.Instance.Show(null, eWindowType.ItemReinforce, item, false);

    static void Enhance(ItemInfo item)
    {
        foreach (var (material, count) in Reinforcing.GetMaterials(item))
            InventoryManager.Instance.AddItem(material, count);
        OpenWindow(eWindowType.ReinforceProgress, new ReinforceAttempt(item, item, BlessingJewelCount: 0));
        Wait(seconds: 3f);
    }

    static Headless SpendHour(string computer, Headless game)
    {
        switch (computer)
        {
            case "asleep":
                Sleep(hours: 1f);
                return game;
            case "asleep, while the game's clock stands still":
                return SleepWithoutClock(game);
            case "asleep, while the game's clock stands still, and the game is closed at once":
                return CloseWithLateClock(game).StartAgain(hoursLater: 0f);
            case "asleep during a save, and the game is killed afterwards":
                return SleepDuringSave(game);
            case "asleep in the middle of the game's start":
                return SleepDuringStart(game);
            case "off, and the game is killed in the middle of its next start":
                return KillDuringStart(game);
            default:
                throw new NotSupportedException($"Add a case for {computer}.");
        }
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
        Sleep(hours: 1f);
        game.Step(0.1f);
        return game.StartAgain(hoursLater: 0f);
    }

    static Headless SleepDuringStart(Headless game)
    {
        game = RestartUntilLoaded(game, hoursLater: 0f);
        Sleep(hours: 1f);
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
