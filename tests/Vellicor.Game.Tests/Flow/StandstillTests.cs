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
        // What the player has opened himself and left behind.
        { "with a hero's gear", true, play => Leave(play, CharacterInventoryUI.Instance.ShowOrHide, CharacterInventoryUI.Instance.Hide) },
        { "with the magic cube", true, play => Leave(play, () => Windows.Show(null, Kind.MagicCube), Windows.CloseAll) },
        { "with the question whether to quit", true, play => Leave(play, play.World.PressBack, () => Windows.CloseMessageBox(eMessageBoxResult.Cancel)) },
        { "closed with a hero's gear", true, play => Leave(play, CharacterInventoryUI.Instance.ShowOrHide, play.CloseWindow).StartAgain(hoursLater: 0f) },
        { "in a training", true, play => Leave(play, Train, GameManager.Instance.GiveUp) },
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

    /// <summary>Who reads a window for long, or works at the anvil, is here.</summary>
    [Theory]
    [InlineData(new[] { 9 }, 0)]
    [InlineData(new[] { 11 }, 11)]
    [InlineData(new[] { 9, 18, 27, 36 }, 0)]
    [InlineData(new[] { 9, 489, 498 }, 480)]
    public void Ten_minutes_without_a_touch_are_an_absence(int[] touches, int paidMinutes)
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        CharacterInventoryUI.Instance.ShowOrHide();
        play.Step(1f);
        int minute = 0;
        foreach (int touch in touches)
        {
            Rest(play, 60f * (touch - minute));
            minute = touch;
            play.World.Pointer.Press(new(1f, 1f));
            play.Step(0.1f);
            play.World.Pointer.Release();
        }
        Assert.True(CharacterInventoryUI.Instance.IsShow());
        Assert.InRange(Paid(eAssetType.Gold), GoldOf(paidMinutes), GoldOf(paidMinutes) + 50);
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
        Rest(play, 2f * Hour);
        CharacterInventoryUI.Instance.Hide();
        Windows.CloseAll();
        play.Step(2f);
        Assert.InRange(Paid(eAssetType.Gold), GoldOf(110), GoldOf(121));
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
            Rest(play, 540f);
            foreach (var (material, count) in Reinforcing.Materials(staff))
                InventoryManager.Instance.AddItem(material, count);
            Windows.Show(null, Kind.ReinforceProgress, new ReinforceAttempt(staff, staff, Jewels: 0));
            play.Step(3f);
        }
        Assert.NotEqual((0, 0), (staff.reinforceLevel, staff.failedCount));
        Windows.CloseAll();
        play.Step(2f);
        Assert.Equal(0, Paid(eAssetType.Gold));
    }

    /// <summary>The question is open, and the battle waits for its answer.</summary>
    [Theory]
    [InlineData(eGameType.Dungeon)]
    [InlineData(eGameType.WorldMapDungeon)]
    [InlineData(eGameType.PvP)]
    [InlineData(eGameType.TestMatch)]
    [InlineData(eGameType.InfinityDungeon)]
    [InlineData(eGameType.BasementDungeon)]
    [InlineData(eGameType.ResourcesIslandVSCom)]
    [InlineData(eGameType.Training)]
    public void An_hour_before_the_question_whether_to_give_up_is_an_absence(eGameType fight)
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        Begin(fight);
        play.StepUntil(() => GameManager.Instance.CanGiveUp && !GameManager.Instance.IsPause(), seconds: 5f);
        play.World.PressBack();
        play.Step(0.1f);
        Assert.True(Windows.IsShowMessageBox(Kind.SimpleConfirm));
        Rest(play, Hour);
        Windows.CloseMessageBox(eMessageBoxResult.Cancel);
        play.Step(2f);
        Assert.Equal(fight, GameManager.Instance.GetCurrentGameType());
        if (fight == eGameType.Training)
            GameManager.Instance.GiveUp();
        play.Step(2f);
        Assert.InRange(Paid(eAssetType.Gold), GoldOf(60), GoldOf(60) + 50);
    }

    /// <summary>Meanwhile quests go on. The booster was the last thing that the player bought.</summary>
    [Fact]
    public void Quests_that_went_on_in_a_training_are_not_paid_again()
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        (User.questData.questList[0].isOpen, User.questData.questList[0].isAuto) = (true, true);
        Train();
        play.Step(5f);
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, durationSec: (int)Hour, is3xSpeed: true);
        Rest(play, 2f * Hour);
        GameManager.Instance.GiveUp();
        play.Step(3f);
        Assert.InRange(Paid(eAssetType.Gold), GoldOf(4 * 60) - 50, GoldOf(4 * 60) + 50);
        Assert.InRange(Paid(eAssetType.Silver) - 5 * Paid(eAssetType.Gold), 0, 100);
    }

    [Fact]
    public void A_machine_that_goes_off_at_night_costs_minutes_and_nothing_that_was_done_before()
    {
        Headless play = Veteran.Start(stage: 300, strength: 100);
        CharacterInventoryUI.Instance.ShowOrHide();
        Rest(play, 120f);
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!.ShallowCopy(needToReset: false);
        InventoryManager.Instance.AddNewItem(sword);
        eUnitID hero = User.userCharacterData.GetCharacterList().First(hero => hero.CanEquipmentItem(sword)).unitID;
        Hero(hero).EquipItem(sword);
        Rest(play, 16f * Hour);    // another day has begun
        Assert.Equal(0, Paid(eAssetType.Gold));
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        Assert.Contains(Hero(hero).GetCharacterItemList(), item => item is ItemInfo { itemID: eItemID.Sword, itemQuality: eItemQuality.S });
        Assert.InRange(Paid(eAssetType.Gold), GoldOf(16 * 60 - 10), GoldOf(16 * 60));
    }

    static UserCharacterInfo Hero(eUnitID id) => User.userCharacterData.GetCharacterList().First(hero => hero.unitID == id);

    static long Paid(eAssetType asset) => User.mailData.mailList.Where(mail => mail.title == "자동 전투 보상")
        .SelectMany(mail => mail.assetList).Where(reward => reward.assetType == asset).Sum(reward => reward.amount);

    /// <summary>Two of the first stage's victories a minute, at a beginner's double gold.</summary>
    static long GoldOf(int minutes) => minutes == 0 ? 0 : 100 + minutes * 2 * 46;

    static void Train() => GameManager.Instance.StartTraining(new TrainingInfo { stageLevel = 300 }, TrainingPositionInfo.Read(""));

    static void Begin(eGameType fight)
    {
        GameManager game = GameManager.Instance;
        DataManager.Instance.otherUserData = User;
        foreach (UserCharacterInfo hero in User.userCharacterData.GetCharacterList())
            hero.islandPosition = hero.allPosition;
        switch (fight)
        {
            case eGameType.Dungeon:
                game.SetDungeonLevel(User.dungeonData.GetDungeonList()[0], 1);
                game.StartDungeon();
                break;
            case eGameType.WorldMapDungeon:
                game.StartWorldMapDungeon(WorldMapUnit.Build(new SceneObject("land"), User.worldMapDungeonData.dungeonList[0]));
                break;
            case eGameType.PvP:
                game.StartPvP(ePvPType.Normal, new SearchPvPResultClass { pvpNo = 1, opponent = Json.Read<SaveDataClass>(new SaveData().ToJson()) });
                break;
            case eGameType.TestMatch: game.StartTestMatch(); break;
            case eGameType.InfinityDungeon: game.StartInfinityDungeon(); break;
            case eGameType.BasementDungeon: game.StartBasementDungeon(User); break;
            case eGameType.ResourcesIslandVSCom: game.StartResourcesIslandVsCom(level: 2, usedPurchasedTicket: false); break;
            default: Train(); break;
        }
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
        play.Step(1f);
        Rest(play, Hour, step: 1f);    // workers on the map would miss their way
        end();
        return play;
    }

    /// <summary>Nothing is fought: long steps will do.</summary>
    static void Rest(Headless play, float seconds, float step = 5f)
    {
        float usual = play.World.FixedStep;
        play.World.FixedStep = step;
        play.Step(seconds);
        play.World.FixedStep = usual;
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
