/*
 * Checks boosters that run for a bought time: their effect on game speed, their icons, switching
 * them off and on, and what remains after a restart. A test usually adds time through
 * AddDoubleSpeed, AddTripleSpeed or AddBuff, lets time pass, and then reads the game speed or the
 * icon from GetIcon. Game speed follows some changes only when an icon refreshes, so Pass and
 * several tests wait six seconds before they read it. Calling Boosters.Init again stands for a new
 * start within the same world, while the last test really restarts a game. The tests work on the
 * shared singletons of the running game, which the properties look up at each use.
 */
using static Vellicor.Game.eBuffMenuType;

namespace Vellicor.Game.Tests;

/// <summary>The player buys boosters by the hour. Each has an icon beside the battlefield, with which he can switch it off and on.</summary>
public sealed class BoosterTests : IDisposable
{
    const eBuffMenuType AutomaticLevelUp = AutoLevelUp, AutomaticDismantling = AutoExtract, DoubleGold = StageGold2x;

    /// <summary>
    /// xUnit creates a new object of this class for each test case, so each begins with its own
    /// play, and Dispose ends it afterwards.
    /// </summary>
    readonly ShellPlay play = new();

    /// <summary>A time as the game writes it.</summary>
    static string OneHourAndTenMinutes => $"{Locale.Text("{0}시간", 1)} {Locale.Text("{0}분", 10)}";

    static UserData Player => DataManager.Instance.userData;
    static BuffManager Boosters => BuffManager.Instance;

    /// <summary>How much faster battles are than real time.</summary>
    static float GameSpeed => GameManager.Instance.GetGameSpeed();

    /// <summary>An artifact that makes double and triple speed faster.</summary>
    static UserArtifactInfo MagicWatch => Player.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.MagicTimer];

    public void Dispose() => play.Dispose();

    [Fact]
    public void Battles_are_fast_with_double_speed_and_faster_with_triple_speed()
    {
        // Init sets the speed that fits the running boosters, here none, so the usual speed is
        // read only after it.
        Boosters.Init();
        float usualSpeed = GameSpeed;
        AddDoubleSpeed(minutes: 60);
        float doubleSpeed = GameSpeed;
        AddTripleSpeed(minutes: 10);

        Assert.Equal(1.5f, usualSpeed);
        Assert.Equal(2.5f, doubleSpeed);
        Assert.Equal(4f, GameSpeed);
    }

    [Fact]
    public void After_triple_speed_the_player_still_has_the_whole_time_of_double_speed()
    {
        AddDoubleSpeed(minutes: 60);
        float doubleSpeed = GameSpeed;
        AddTripleSpeed(minutes: 10);

        // Triple speed uses up its 10 minutes first, while the 60 of double speed wait. After 11
        // minutes 59 are left, after 58 more about one, and the last 2 go past the end at 70.
        Pass(minutes: 11);
        float speedAfterTripleSpeed = GameSpeed;
        Pass(minutes: 58);
        float speedShortlyBeforeEnd = GameSpeed;
        Pass(minutes: 2);

        Assert.Equal(doubleSpeed, speedAfterTripleSpeed);
        Assert.Equal(doubleSpeed, speedShortlyBeforeEnd);
        // Only checks that the game is clearly slower than with double speed, not which exact
        // speed it returns to.
        Assert.InRange(GameSpeed, 0f, doubleSpeed - 0.1f);
        Assert.False(GetIcon(Speed).Object.IsActive);
    }

    [Fact]
    public void While_both_speeds_run_the_store_shows_when_the_last_one_ends()
    {
        AddDoubleSpeed(minutes: 60);
        AddTripleSpeed(minutes: 10);

        // The caption counts both times together: 60 + 10 minutes are 1 hour and 10 minutes. It
        // must be read before any time passes, as the comparison is exact.
        string caption = Player.storeData.FindOffer(eStoreItemID.FreeSpeed2X)!.GetFreeButtonCaption();

        Assert.Equal(OneHourAndTenMinutes, caption);
    }

    [Fact]
    public void The_icon_shows_which_speed_runs()
    {
        AddDoubleSpeed(minutes: 60);
        bool showsDoubleSpeed = GetIcon(Speed).Object.ShowsSprite("icon_x2");

        AddTripleSpeed(minutes: 10);
        bool showsTripleSpeed = GetIcon(Speed).Object.ShowsSprite("icon_x3");
        Pass(minutes: 11);

        Assert.True(showsDoubleSpeed);
        Assert.True(showsTripleSpeed);
        Assert.True(GetIcon(Speed).Object.ShowsSprite("icon_x2"));
    }

    [Fact]
    public void The_player_can_switch_double_speed_off_and_on_and_its_icon_shows_it()
    {
        Boosters.Init();
        float usualSpeed = GameSpeed;
        AddDoubleSpeed(minutes: 60);
        float doubleSpeed = GameSpeed;
        string backgroundWhileOn = GetBackground();

        SwitchOff(Speed);
        float speedWhileOff = GameSpeed;
        string backgroundWhileOff = GetBackground();
        // Switching on takes the player's whole way, from the icon to the button in its window,
        // whereas SwitchOff calls the icon directly.
        Touch(GetIcon(Speed));
        Touch(Captions.Activate);

        Assert.Equal(usualSpeed, speedWhileOff);
        Assert.NotEqual(backgroundWhileOn, backgroundWhileOff);
        Assert.Equal(doubleSpeed, GameSpeed);
        Assert.Equal(backgroundWhileOn, GetBackground());

        static string GetBackground() => GetIcon(Speed).Object.GetRequiredComponent<KitButton>().BackgroundName;
    }

    [Fact]
    public void Triple_speed_goes_on_at_the_next_start()
    {
        AddTripleSpeed(minutes: 10);
        float tripleSpeed = GameSpeed;
        // Without this reset the speed would still be the triple one, and the test would pass even
        // if Init restored nothing.
        GameManager.Instance.SetGameSpeed(1f);    // A new game knows nothing of boosters yet.

        Boosters.Init();    // as at each start

        Assert.Equal(tripleSpeed, GameSpeed);
    }

    [Fact]
    public void Each_level_of_the_magic_watch_makes_double_speed_faster_and_the_highest_one_by_30_percent()
    {
        UserArtifactInfo watch = MagicWatch;
        AddDoubleSpeed(minutes: 60);
        // The first entry is the speed without the watch, because the watch is allocated only
        // afterwards. Both assertions measure against it.
        List<float> speeds = [GameSpeed];
        watch.allocated = true;

        while (watch.CanLevelUp())
        {
            watch.IncreaseLevel();
            GetIcon(Speed).UpdateRemainingTime();    // does this every few seconds
            speeds.Add(GameSpeed);
        }

        // Holds only if each level is strictly faster than the one before: 2.5, 2.6, 2.6 would
        // lose an entry through Distinct, and 2.6, 2.5 would change its order.
        Assert.Equal(speeds.Distinct().Order(), speeds);
        Assert.Equal(1.3f * speeds[0], speeds[^1], tolerance: 0.001f);
    }

    /// <summary>Older saves can contain a level that is no longer possible.</summary>
    [Fact]
    public void A_magic_watch_above_its_highest_level_makes_double_speed_no_faster_than_by_30_percent()
    {
        UserArtifactInfo watch = MagicWatch;
        AddDoubleSpeed(minutes: 60);
        float speedWithoutWatch = GameSpeed;

        watch.allocated = true;
        watch.level = 1000;
        // The new level affects the speed only at the next refresh of the icon, which Pass waits
        // for. Double speed still has most of its hour left.
        Pass(minutes: 1);

        Assert.Equal(1.3f * speedWithoutWatch, GameSpeed, tolerance: 0.001f);
        Assert.Contains(Phrase.Percent("30"), watch.GetDescription());
    }

    [Fact]
    public void When_the_player_takes_the_magic_watch_off_double_speed_soon_is_as_fast_as_before()
    {
        UserArtifactInfo watch = MagicWatch;
        AddDoubleSpeed(minutes: 60);
        float speedWithoutWatch = GameSpeed;
        watch.allocated = true;
        watch.level = 10;
        // Longer than the interval at which the icon refreshes the speed. With a shorter wait, the
        // old speed could still be read.
        Wait(seconds: 6f);
        float speedWithWatch = GameSpeed;

        watch.allocated = false;
        Wait(seconds: 6f);

        // Makes sure that the watch had an effect at all, or else the next assertion would prove
        // nothing.
        Assert.NotEqual(speedWithoutWatch, speedWithWatch);
        Assert.Equal(speedWithoutWatch, GameSpeed);
    }

    [Fact]
    public void The_icons_of_boosters_stand_below_one_another_and_move_up_when_one_ends()
    {
        AddDoubleSpeed(minutes: 60);
        // Ends during the wait of six seconds, so that a gap arises between the first icon and the
        // third.
        Boosters.AddBuff(AutomaticLevelUp, seconds: 3, is3xSpeed: false);
        Boosters.AddBuff(AutomaticDismantling, seconds: 3600, is3xSpeed: false);
        Boosters.AddBuff(DoubleGold, seconds: 3600, is3xSpeed: false);
        float[] heights = GetHeightsOfIcons();

        Wait(seconds: 6f);

        Assert.Equal(4, heights.Distinct().Count());
        // The three remaining icons must take the three upper places: speed stays at the first,
        // dismantling moves from the third to the second, and double gold from the fourth to the
        // third.
        Assert.Equal(heights[..3], GetHeightsOfIcons());
    }

    [Fact]
    public void At_the_start_of_the_game_the_icons_of_boosters_stand_below_one_another_too()
    {
        AddDoubleSpeed(minutes: 60);
        Boosters.AddBuff(DoubleGold, seconds: 3600, is3xSpeed: false);
        // Puts one icon on top of the other, so that only a new arrangement by Init can separate
        // them.
        GetIcon(DoubleGold).Object.LocalPosition = GetIcon(Speed).Object.LocalPosition;

        Boosters.Init();    // as at each start

        Assert.Distinct(GetHeightsOfIcons());
    }

    /// <summary>For so many hours, the price doesn't fit into a number any more. It became negative once, and the player got gold for his purchase.</summary>
    [Fact]
    public void Whoever_buys_143200_hours_of_dismantling_gets_no_gold_for_it()
    {
        Own(eAssetType.Gold, 1_000_000);
        AutoDismantlingWindow window = OpenWindow(eWindowType.AutoDismantling).GetRequiredComponent<AutoDismantlingWindow>();
        // Raises the upper limit as well, because the stepper is to hold a number of hours far
        // beyond what the player's gold can pay for.
        window.Object.GetComponentsInChildren<Stepper>().Single().SetValueAndLimits(143_200, min: 1, max: int.MaxValue);

        window.OnClick_Start();

        // The amount must be exactly as before, so the attempt may neither bring gold nor cost
        // any.
        Assert.Equal(1_000_000, CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void A_touch_on_the_icon_of_dismantling_leads_to_a_window_that_switches_it_off()
    {
        Boosters.AddBuff(AutomaticDismantling, seconds: 3600, is3xSpeed: false);

        Touch(GetIcon(AutomaticDismantling));
        Touch(Captions.Deactivate);

        Assert.False(GetIcon(AutomaticDismantling).IsEnabled());
        Assert.Equal(Locale.Text("자동 아이템 분해가 비활성화되었습니다."), ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>A booster that spends silver or dismantles items must not start by itself.</summary>
    [Theory]
    [InlineData(AutomaticLevelUp)]
    [InlineData(AutomaticDismantling)]
    public void Automatic_level_up_and_dismantling_stay_switched_off_at_the_next_start(eBuffMenuType booster)
    {
        Boosters.AddBuff(booster, seconds: 3600, is3xSpeed: false);
        SwitchOff(booster);

        Boosters.Init();    // as at each start

        Assert.False(GetIcon(booster).IsEnabled());
        // A visible icon shows that the booster still has time left and is merely switched off,
        // not ended.
        Assert.True(GetIcon(booster).Object.IsActive);
    }

    [Fact]
    public void Double_gold_that_was_switched_off_is_on_again_at_the_next_start()
    {
        Boosters.AddBuff(DoubleGold, seconds: 3600, is3xSpeed: false);
        SwitchOff(DoubleGold);

        Boosters.Init();    // as at each start

        Assert.True(GetIcon(DoubleGold).IsEnabled());
    }

    [Theory]
    [InlineData(AutomaticLevelUp)]
    [InlineData(AutomaticDismantling)]
    [InlineData(DoubleGold)]
    public void Whoever_buys_more_time_of_a_booster_that_is_switched_off_switches_it_on(eBuffMenuType booster)
    {
        Boosters.AddBuff(booster, seconds: 3600, is3xSpeed: false);
        SwitchOff(booster);

        Boosters.AddBuff(booster, seconds: 3600, is3xSpeed: false);
        bool isOnAtOnce = GetIcon(booster).IsEnabled();
        // Init reads the remembered state again, so this also proves that the purchase has cleared
        // the earlier switching off, and not just changed the icon for the moment.
        Boosters.Init();    // as at each start

        Assert.True(isOnAtOnce);
        Assert.True(GetIcon(booster).IsEnabled());
    }

    [Fact]
    public void Dismantling_that_is_switched_off_for_one_account_stays_on_for_another_one()
    {
        Boosters.AddBuff(AutomaticDismantling, seconds: 3600, is3xSpeed: false);
        SwitchOff(AutomaticDismantling);

        // Only the number changes, while the player's data and the bought time remain. The
        // switched-off state must therefore be remembered for each number separately.
        Player.userSaveData.no++;    // the number of the account
        Boosters.Init();

        Assert.True(GetIcon(AutomaticDismantling).IsEnabled());
    }

    [Fact]
    public void A_booster_that_ends_while_its_window_is_open_cant_be_switched_on_any_more()
    {
        Boosters.AddBuff(AutomaticDismantling, seconds: 3, is3xSpeed: false);
        SwitchOff(AutomaticDismantling);
        // The window has to open while the booster still runs. The wait of five seconds then
        // outlasts its three.
        Touch(GetIcon(AutomaticDismantling));

        Wait(seconds: 5f);
        Touch(Captions.Activate);

        Assert.False(GetIcon(AutomaticDismantling).IsEnabled());
        Assert.Contains(Locale.Text("{0}초", 0), Window.GetVisibleTexts());    // no time is left
        Assert.False(Window.FindButton(Captions.Activate).IsEnabled);
        Assert.False(Window.FindButton(Captions.Deactivate).IsEnabled);
    }

    [Fact]
    public void Items_that_the_player_has_excluded_from_dismantling_are_still_kept_after_a_restart()
    {
        // Needs a game of its own that can be closed and started again, apart from the play that
        // the other tests use.
        Headless game = Headless.NewGame(seed: 5);
        game.TouchToStart();
        DataManager.Instance.excludeItemList.Add(new ExcludeItemInfo { itemID = eItemID.Sword, itemQuality = eItemQuality.C });
        DataManager.Instance.SaveExcludeItemList();
        Own(eItemID.Sword, eItemQuality.C);

        game.CloseWindow();
        using Headless restartedGame = game.StartAgain(hoursLater: 0.1f);
        restartedGame.TouchToStart();

        // The sword must still be there, because the filter would also leave it out if it had been
        // lost in the restart.
        Assert.Equal(1, CountOwned(eItemID.Sword));
        Assert.DoesNotContain(InventoryManager.Instance.GetItemsChosenByFilter(), item => item.itemID == eItemID.Sword);
    }

    static BoosterIcon GetIcon(eBuffMenuType booster) => Boosters.GetBoosterIcon(booster);

    /// <summary>
    /// AddBuff counts in seconds, so 60 minutes become 3600. Double and triple speed are the same
    /// kind of booster and share one icon; only the flag tells them apart.
    /// </summary>
    static void AddDoubleSpeed(int minutes) => Boosters.AddBuff(Speed, 60 * minutes, is3xSpeed: false);

    static void AddTripleSpeed(int minutes) => Boosters.AddBuff(Speed, 60 * minutes, is3xSpeed: true);

    /// <summary>Lets minutes pass, and the boosters notice it.</summary>
    static void Pass(int minutes)
    {
        // Skipping moves the time forward at once, and the wait gives the icons a chance to
        // refresh. Tests that come close to an end leave a minute to spare for these extra
        // seconds.
        SkipTime(minutes: minutes);
        Wait(seconds: 6f);
    }

    /// <summary>Switches a booster off, as the player does it with its icon.</summary>
    static void SwitchOff(eBuffMenuType booster) => GetIcon(booster).SetEnabled(isOn: false, byPlayer: true);

    /// <summary>The upper edges of all visible icons, in the order of the boosters.</summary>
    static float[] GetHeightsOfIcons()
    {
        eBuffMenuType[] boosters = [Speed, AutomaticLevelUp, AutomaticDismantling, DoubleGold];
        // Icons of boosters that have ended are left out, so the array gets shorter and the later
        // boosters move forward in it.
        return [.. boosters.Select(booster => GetIcon(booster).Object).Where(icon => icon.IsActive).Select(icon => icon.GetCanvasBounds().Y)];
    }
}
