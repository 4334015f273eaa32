using System.Numerics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>From the title to the ladder and back, with a server of one's own.</summary>
public class JourneyTests
{
    [Fact]
    public void A_party_climbs_is_saved_goes_on_alone_and_then_where_it_stood()
    {
        Headless play = Headless.NewGame(seed: 7);
        play.TouchToStart();
        Assert.Equal(1, GameManager.Instance.GetCurrentStage());
        play.PlayUntil(() => GameManager.Instance.GetCurrentStage() > 7, seconds: 900f);
        int cleared = DataManager.Instance.userData.GetClearedMaxStageLevel(eStageMode.Forest);
        long gold = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
        play.CloseWindow();

        // With the time that the start takes, an hour.
        using Headless later = play.StartAgain(hoursLater: 0.997f);
        later.TouchToStart();
        UserData player = DataManager.Instance.userData;
        Assert.Equal(gold, player.GetAssetAmount(eAssetType.Gold));
        Assert.Equal(cleared - 4, GameManager.Instance.GetCurrentStage());
        Assert.Equal(eMessageBoxType.AutoBattleResult, MessageBoxManager.Instance.GetCurrentMessageBoxType());
        Assert.True(GameManager.Instance.IsPause());
        // 120 steps of 30 seconds at the first stage, all at double gold: 23 each.
        MailInfo reward = player.GetMailList().Single(mail => mail.title == "자동 전투 보상");
        Assert.Equal(100 + 120 * 2 * 23, reward.assetList.Single(asset => asset.assetType == eAssetType.Gold).amount);
        Assert.Equal(3, StorageManager.Instance.GetItemDataList().Where(item => item.IsOre()).Sum(item => item.count));

        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<AutoBattleResult>().OnClick_Get();
        Assert.Equal(gold, player.GetAssetAmount(eAssetType.Gold));
        Assert.True(player.ClaimMail(reward));
        Assert.Equal(gold + 100 + 120 * 2 * 23, player.GetAssetAmount(eAssetType.Gold));
        int stage = GameManager.Instance.GetCurrentStage();
        later.PlayUntil(() => GameManager.Instance.GetCurrentStage() != stage, seconds: 300f);
    }

    [Fact]
    public void A_party_that_climbed_in_the_ice_goes_on_there()
    {
        Headless play = Headless.NewGame(seed: 3);
        play.TouchToStart();
        GameManager.Instance.SetCurrentStageMode(eStageMode.IceKingdom, needToChangeBG: true);
        DataManager.Instance.userData.SetClearedMaxStageLevel(eStageMode.IceKingdom, 12);
        play.CloseWindow();

        using Headless later = play.StartAgain(hoursLater: 0f);
        later.TouchToStart();
        Assert.Equal((eStageMode.IceKingdom, 12 - 4), (GameManager.Instance.GetCurrentStageMode(), GameManager.Instance.GetCurrentStage()));
    }

    /// <summary>What must never be dismantled or sold by itself is known from the first moment on, and stays as the player leaves it.</summary>
    [Fact]
    public void The_accounts_settings_are_there_from_the_start_and_after_a_restart()
    {
        Headless play = Headless.NewGame(seed: 3);
        play.TouchToStart();
        Assert.True(DailyQuestAlramUI.IsWanted);
        Assert.True(Util.IsExcludeItem(eItemID.BlessingJewel, eItemQuality.A));
        DataManager.Instance.excludeItemList.Add(new() { itemID = eItemID.PortionDefence, itemQuality = eItemQuality.C });
        DataManager.Instance.SaveExcludeItemList();
        play.CloseWindow();

        using Headless later = play.StartAgain(hoursLater: 0f);
        later.TouchToStart();
        Assert.True(Util.IsExcludeItem(eItemID.PortionDefence, eItemQuality.C));
    }

    [Fact]
    public void Another_account_on_this_machine_has_switches_of_its_own()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UserData player = DataManager.Instance.userData;
        StoreInfo offer = player.storeData.GetStoreInfo(eStoreItemID.RandomRuneB)!;
        Skill().SetAuto(false);
        DailyQuestAlramUI.IsWanted = false;
        StoreUI.SetAlarm(offer, isOn: false);
        Assert.Equal((false, false, false), Switches());
        player.userSaveData.no++;
        Assert.Equal((true, true, true), Switches());

        SkillData Skill() => new(player.userCharacterData.GetHero(eUnitID.GrandKnight)!, eSkillID.Blow, skillIndex: 0);
        (bool, bool, bool) Switches() => (Skill().IsAuto(), DailyQuestAlramUI.IsWanted, StoreUI.IsAlarmOn(offer));
    }

    /// <summary>Whatever the server refuses while the game starts, the player is told, and trying again leads on.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    public void A_request_that_fails_at_the_start_is_asked_again(int failing)
    {
        using Headless play = Headless.NewGame(seed: 1);
        play.World.SetService<IWeb>(new FailingWeb(play.World.GetService<IWeb>(), asked => asked == failing));
        play.StepUntil(() => FindFailure(play.World) is not null, seconds: 40f);
        Assert.False(StartManager.Instance.CheckBackToMainServer());
        FindFailure(play.World)!.OnClick_TryAgain();
        play.TouchToStart();
    }

    /// <summary>The game asks by itself until the server is back. Nobody has to touch anything.</summary>
    [Fact]
    public void The_first_heartbeat_that_is_answered_leads_on()
    {
        using Headless play = Headless.NewGame(seed: 1);
        bool isBack = false;
        play.World.SetService<IWeb>(new FailingWeb(play.World.GetService<IWeb>(), _ => !isBack, eServerAPIType.CheckConnect));
        play.StepUntil(() => FindFailure(play.World) is not null, seconds: 40f);
        play.Step(60f);
        isBack = true;
        play.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 7f);
        Assert.Null(FindFailure(play.World));
    }

    [Fact]
    public void The_back_key_leads_out_of_the_titles_lists_before_it_asks_to_quit()
    {
        using Headless play = Headless.NewGame(seed: 1);
        play.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        StartManager.Instance.OnClick_SelectServer();
        Assert.False(StartManager.Instance.CheckBackToMainServer());
        Back();
        Assert.True(StartManager.Instance.CheckBackToMainServer());
        StartManager.Instance.OnClick_BackToSelectMainServer();
        Back();
        Assert.True(StartManager.Instance.CheckBackToMainServer());
        Back();
        Assert.False(StartManager.Instance.CheckBackToMainServer() || MessageBoxManager.Instance.IsActiveMessageBox());
        Back();
        Assert.True(MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SimpleConfirm));

        void Back()
        {
            play.Step(0.6f);
            play.World.PressBack();
            play.Step(0.1f);
        }
    }

    /// <summary>After the touch to start, too: the player reads why nothing happens, and a touch is enough once the line is back.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(eServerAPIType.LoadUserData)]
    [InlineData(eServerAPIType.GetServerTime)]
    public void A_line_that_is_lost_after_the_touch_to_start_is_told(eServerAPIType? lost)
    {
        using Headless play = Headless.NewGame(seed: 1);
        play.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        IWeb server = play.World.GetService<IWeb>();
        play.World.SetService<IWeb>(new FailingWeb(server, _ => true, lost));
        StartManager.Instance.OnClick_TouchToStart();
        play.StepUntil(() => FindFailure(play.World) is not null, seconds: 20f);
        Assert.False(SystemPopupManager.IsShow());
        play.World.SetService(server);
        FindFailure(play.World)!.OnClick_TryAgain();
        play.StepUntil(() => GameManager.allInited, seconds: 20f);
    }

    /// <summary>A slow server makes the new account while it is already asked for other things.</summary>
    [Fact]
    public void A_first_start_asks_nothing_that_needs_an_account_before_there_is_one()
    {
        using Headless play = Headless.NewGame(seed: 1);
        var log = new LogKeeper();
        play.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        play.World.SetService<ILog>(log);
        play.World.SetService<IWeb>(new FailingWeb(play.World.GetService<IWeb>(), _ => true, eServerAPIType.LoadUserData));
        StartManager.Instance.OnClick_TouchToStart();
        play.StepUntil(() => FindFailure(play.World) is not null, seconds: 20f);
        Assert.DoesNotContain(log.Lines, line => line.Contains("409", StringComparison.Ordinal));
    }

    /// <summary>Whoever went into another battle before the ladder's first one would never get there.</summary>
    [Fact]
    public void The_screen_takes_no_touches_before_the_first_battle_is_there()
    {
        using Headless play = Headless.NewGame(seed: 1);
        play.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        StartManager.Instance.OnClick_TouchToStart();
        play.StepUntil(() => GameManager.inited, seconds: 20f);
        play.Step(0.1f);
        Vector2[] tabs = [.. MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().Where(tab => !tab.IsCurrent).Select(tab => tab.Object.GetCanvasBounds().Centre)];
        Assert.False(Opens(tabs[1]));
        play.StepUntil(() => GameManager.allInited, seconds: 2f);
        play.PlayUntil(() => !GuideManager.Instance.IsShow() && !MessageBoxManager.Instance.IsActiveMessageBox(), seconds: 60f);
        Assert.True(Opens(tabs[0]));

        bool Opens(Vector2 tab)
        {
            play.World.Pointer.Press(tab);
            play.Step(play.World.FixedStepTime);
            play.World.Pointer.Release();
            play.Step(play.World.FixedStepTime);
            return MainMenu.Instance.GetCurrentMenu() != eMainManu.Hero;
        }
    }

    [Fact]
    public void A_game_that_cannot_be_saved_asks_before_it_ends()
    {
        using Headless play = Headless.NewGame(seed: 1);
        play.TouchToStart();
        IWeb server = play.World.GetService<IWeb>();
        play.World.SetService<IWeb>(new NoServer());
        var window = (HeadlessDesktop)play.World.GetService<IWindow>();
        window.IsMinimised = true;    // the taskbar can close it, too
        GameManager.Instance.Quit();
        play.StepUntil(() => MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SimpleConfirm), seconds: 12f);
        Assert.False(window.IsClosed || window.IsMinimised);
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Cancel);
        play.World.SetService(server);
        play.CloseWindow();
    }

    [Fact]
    public void A_machine_that_sleeps_while_the_last_save_is_on_its_way_finds_the_game_saved()
    {
        using Headless play = Headless.NewGame(seed: 1);
        play.TouchToStart();
        GameManager.Instance.Quit();
        play.World.Step(600f);
        play.StepUntil(() => play.IsClosed, seconds: 2f);
    }

    /// <summary>Each answer takes four seconds, and a save takes two of them.</summary>
    [Fact]
    public void A_gift_that_arrives_while_the_game_closes_is_saved_without_a_question()
    {
        using Headless play = Headless.NewGame(seed: 1);
        play.TouchToStart();
        play.World.SetService<IWeb>(new UnreliableServer(play.World, play.World.GetService<IWeb>()) { State = eServerState.Slow });
        GameManager.Instance.Quit();
        play.Step(6f);
        DataManager.Instance.SaveNow();
        play.StepUntil(() => play.IsClosed, seconds: 12f);
    }

    /// <summary>That save is waited for half a minute; the last one holds it all.</summary>
    [Fact]
    public void A_save_without_an_answer_does_not_keep_the_game_from_closing()
    {
        using Headless play = Headless.NewGame(seed: 1);
        play.TouchToStart();
        var line = new UnreliableServer(play.World, play.World.GetService<IWeb>()) { State = eServerState.AnswersLost };
        play.World.SetService<IWeb>(line);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        line.State = eServerState.Normal;
        play.CloseWindow();
    }

    static StartFailure? FindFailure(World world) => world.Root.GetComponentsInChildren<StartFailure>().FirstOrDefault(failure => failure.Exists());
}
