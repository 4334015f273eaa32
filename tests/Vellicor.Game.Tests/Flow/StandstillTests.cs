using Vellicor.Testing;
using static Vellicor.Game.Tests.AbsentHour;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>The game was open while nobody played.</summary>
public class StandstillTests
{
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static UserData User => DataManager.Instance.userData;

    public static TheoryData<string, Func<Headless, Headless>> Sleeps => new()
    {
        { "asleep", play => { play.World.Step(Hour); return play; } },
        // On some the clock stands still with the whole machine: the server tells how late it is.
        { "asleep without a clock", play => { TimeManager.serverTime = Util.GetNowDateTime().AddSeconds(Hour); return play; } },
        { "asleep without a clock, and closed before the server tells", play => CloseBehindTime(play).StartAgain(hoursLater: 0f) },
        { "killed with a save on its way", play => { DataManager.Instance.SaveNow(); play.World.Step(Hour); play.Step(0.1f); return play.StartAgain(hoursLater: 0f); } },
        { "asleep in the middle of a start", play => { play = StartHalf(play, hoursLater: 0f); play.World.Step(Hour); play.StepUntil(() => GameManager.allInited, seconds: 5f); return play; } },
        { "killed in the middle of a start", play => { play = StartHalf(play, hoursLater: 1f); DataManager.Instance.SaveNow(); play.Step(0.1f); return play.StartAgain(hoursLater: 0f); } },
    };

    [Theory, MemberData(nameof(Sleeps))]
    public void Time_in_which_the_machine_slept_counts_as_time_away(string what, Func<Headless, Headless> sleep) => CheckReward(what, runsOn: false, sleep);

    /// <summary>The server sends mails at midnight. Twelve hours bring the most rebirth points that there are, and so do four.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void However_often_a_night_is_saved_it_pays_once(bool isKilled)
    {
        Headless play = Veteran.Start(stage: 300, strength: 100);
        CharacterInventoryUI.Instance.ShowOrHide();
        for (int i = 0; i < 3; i++)
        {
            play.World.Step(4f * Hour);
            DataManager.Instance.SaveNow();
            play.Step(1f);
        }
        if (isKilled)
        {
            play = play.StartAgain(hoursLater: 0f);
            play.TouchToStart();
        }
        else
            CharacterInventoryUI.Instance.Hide();
        play.Step(2f);
        Assert.Equal(User.GetAmountRebirthPoint(150), GetPaidAmount(eAssetType.RebirthPoint));
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(12 * 60), GetExpectedGold(12 * 60) + 50);
        play.Dispose();
    }

    /// <summary>
    /// A machine that wakes by itself finds nobody who would close a window. Whoever wakes it moves the mouse before the last part is paid,
    /// and hears of all in one.
    /// </summary>
    [Fact]
    public void The_player_hears_of_it_when_he_is_there()
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        User.mailData.mailList.Clear();
        for (int i = 0; i < 2; i++)
        {
            play.World.Step(4f * Hour);
            play.Step(60f);
        }
        Assert.False(GameManager.Instance.IsPause());
        play.World.Step(4f * Hour);
        play.World.Pointer.Move(new(300f, 300f));
        play.Step(2f);
        play.World.Pointer.Move(new(310f, 300f));
        play.StepUntil(() => Windows.IsShowMessageBox(Kind.AutoBattleResult), seconds: 2f);
        long wealth = CurrentWealth[0], gold = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
        Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<AutoBattleResult>().OnClick_Get();
        Assert.Equal((wealth, gold), (CurrentWealth[0], DataManager.Instance.GetAssetAmount(eAssetType.Gold)));
        play.Step(2f);
        Assert.False(Windows.IsActiveMessageBox());
        Assert.Equal(User.GetAmountRebirthPoint(150), GetPaidAmount(eAssetType.RebirthPoint));
    }

    /// <summary>
    /// The window is minimised, so that nobody moves a pointer over it for days. Eight hours bring the most rebirth points that one absence can.
    /// </summary>
    [Fact]
    public void A_game_that_is_left_running_for_days_is_paid_for_each_night()
    {
        using Headless play = Veteran.Start(stage: 300, strength: 1);
        User.mailData.mailList.Clear();
        play.World.Step(8f * Hour);
        play.Step(2f);
        StepQuickly(play, 660f);
        play.World.Step(8f * Hour);
        play.Step(2f);
        long points = 2 * User.GetAmountRebirthPoint(150);
        Assert.Equal(points, GetPaidAmount(eAssetType.RebirthPoint));

        play.World.Pointer.Move(new(300f, 300f));
        play.StepUntil(() => Windows.IsShowMessageBox(Kind.AutoBattleResult), seconds: 2f);
        Assert.Contains(Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Label>(), label => label.Text == points.ToNumberFormat());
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
        long gold = CurrentWealth[0];
        StepQuickly(play, Hour);
        play.CloseWindow();
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        // 120 steps of 30 seconds at the first stage, all at double gold.
        Assert.InRange(CurrentWealth[0] - gold, 120 * 2 * 23, 130 * 2 * 23);
    }

    /// <summary>Who reads a window for long, or works at the anvil, is here.</summary>
    [Theory]
    [InlineData(new[] { 9 }, 0)]
    [InlineData(new[] { 11 }, 11)]
    [InlineData(new[] { 9, 18, 27, 36 }, 0)]
    [InlineData(new[] { 9, 69, 78 }, 60)]
    public void Ten_minutes_without_a_touch_are_an_absence(int[] touches, int paidMinutes)
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        CharacterInventoryUI.Instance.ShowOrHide();
        play.Step(1f);
        int minute = 0;
        foreach (int touch in touches)
        {
            StepQuickly(play, 60f * (touch - minute));
            minute = touch;
            play.World.Pointer.Press(new(1f, 1f));
            play.Step(0.1f);
            play.World.Pointer.Release();
        }
        Assert.True(CharacterInventoryUI.Instance.IsShow());
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(paidMinutes), GetExpectedGold(paidMinutes) + 50);
    }

    /// <summary>It ran a day ahead when the player left.</summary>
    [Fact]
    public void A_clock_that_is_put_right_at_night_takes_only_minutes_of_it()
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        TimeManager.serverTime = Util.GetNowDateTime().AddDays(1);
        play.Step(2f);
        CharacterInventoryUI.Instance.ShowOrHide();
        User.mailData.mailList.Clear();
        StepQuickly(play, 2f * Hour);
        CharacterInventoryUI.Instance.Hide();
        Windows.CloseAll();
        play.Step(2f);
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(110), GetExpectedGold(121));
    }

    /// <summary>It wants no touch between its attempts.</summary>
    [Fact]
    public void A_run_at_the_anvil_is_no_absence()
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        ItemInfo staff = ItemData.Instance.GetItem(eItemID.Staff, eItemQuality.B)!.ShallowCopy(needToReset: false);
        InventoryManager.Instance.AddNewItem(staff);
        Windows.Show(null, Kind.ItemReinforce, staff, false);
        for (int i = 0; i < 3; i++)
        {
            StepQuickly(play, 540f);
            foreach (var (material, count) in Reinforcing.GetMaterials(staff))
                InventoryManager.Instance.AddItem(material, count);
            Windows.Show(null, Kind.ReinforceProgress, new ReinforceAttempt(staff, staff, BlessingJewelCount: 0));
            play.Step(3f);
        }
        Assert.NotEqual((0, 0), (staff.reinforceLevel, staff.failedCount));
        Windows.CloseAll();
        play.Step(2f);
        Assert.Equal(0, GetPaidAmount(eAssetType.Gold));
    }

    [Fact]
    public void A_machine_that_goes_off_at_night_costs_nothing()
    {
        Headless play = Veteran.Start(stage: 300, strength: 100);
        CharacterInventoryUI.Instance.ShowOrHide();
        StepQuickly(play, 120f);
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!.ShallowCopy(needToReset: false);
        InventoryManager.Instance.AddNewItem(sword);
        eUnitID hero = User.userCharacterData.GetCharacterList().First(hero => hero.CanEquipmentItem(sword)).unitID;
        Hero(hero).EquipItem(sword);
        StepQuickly(play, 0.4f * Hour);
        play.World.Step(14f * Hour);
        StepQuickly(play, Hour);    // another day begins
        Assert.Equal(0, GetPaidAmount(eAssetType.Gold));
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        Assert.Contains(Hero(hero).GetCharacterItemList(), item => item is ItemInfo { itemID: eItemID.Sword, itemQuality: eItemQuality.S });
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(926), GetExpectedGold(926) + 50);
    }

    static UserCharacterInfo Hero(eUnitID id) => User.userCharacterData.GetCharacterList().First(hero => hero.unitID == id);

    /// <summary>The server's clock is an hour ahead, and the next heartbeat six seconds away.</summary>
    static Headless CloseBehindTime(Headless play)
    {
        TimeManager.serverTime = Util.GetNowDateTime().AddSeconds(-Hour);
        SystemPopupManager.Instance.ResetSumTime();
        play.Step(2f);
        play.CloseWindow();
        return play;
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
}
