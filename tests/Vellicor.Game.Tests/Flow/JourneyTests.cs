using System.Numerics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>From the title to the ladder and back, with a server of one's own.</summary>
public class JourneyTests
{
    [Fact]
    public void A_party_climbs_is_saved_goes_on_alone_and_then_where_it_stood()
    {
        Headless game = Headless.NewGame(seed: 7);
        game.TouchToStart();
        Assert.Equal(1, GameManager.Instance.GetCurrentStage());
        game.PlayUntil(() => GameManager.Instance.GetCurrentStage() > 7, seconds: 900f);
        int cleared = DataManager.Instance.userData.GetClearedMaxStageLevel(eStageMode.Forest);
        long gold = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
        game.CloseWindow();

        // With the time that the start takes, an hour.
        using Headless later = game.StartAgain(hoursLater: 0.997f);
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
        Headless game = Headless.NewGame(seed: 3);
        game.TouchToStart();
        GameManager.Instance.SetCurrentStageMode(eStageMode.IceKingdom, needToChangeBG: true);
        DataManager.Instance.userData.SetClearedMaxStageLevel(eStageMode.IceKingdom, 12);
        game.CloseWindow();

        using Headless later = game.StartAgain(hoursLater: 0f);
        later.TouchToStart();
        Assert.Equal((eStageMode.IceKingdom, 12 - 4), (GameManager.Instance.GetCurrentStageMode(), GameManager.Instance.GetCurrentStage()));
    }

    /// <summary>What must never be dismantled or sold by itself is known from the first moment on, and stays as the player leaves it.</summary>
    [Fact]
    public void The_accounts_settings_are_there_from_the_start_and_after_a_restart()
    {
        Headless game = Headless.NewGame(seed: 3);
        game.TouchToStart();
        Assert.True(DailyQuestAlramUI.IsWanted);
        Assert.True(Util.IsExcludeItem(eItemID.BlessingJewel, eItemQuality.A));
        DataManager.Instance.excludeItemList.Add(new() { itemID = eItemID.PortionDefence, itemQuality = eItemQuality.C });
        DataManager.Instance.SaveExcludeItemList();
        game.CloseWindow();

        using Headless later = game.StartAgain(hoursLater: 0f);
        later.TouchToStart();
        Assert.True(Util.IsExcludeItem(eItemID.PortionDefence, eItemQuality.C));
    }

    [Fact]
    public void Another_account_on_this_machine_has_switches_of_its_own()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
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
        using Headless game = Headless.NewGame(seed: 1);
        game.World.SetService<IWeb>(new FailingWeb(game.World.GetService<IWeb>(), asked => asked == failing));
        game.StepUntil(() => FindFailure(game.World) is not null, seconds: 40f);
        Assert.False(StartManager.Instance.CheckBackToMainServer());
        FindFailure(game.World)!.OnClick_TryAgain();
        game.TouchToStart();
    }

    /// <summary>The game asks by itself until the server is back. Nobody has to touch anything.</summary>
    [Fact]
    public void The_first_heartbeat_that_is_answered_leads_on()
    {
        using Headless game = Headless.NewGame(seed: 1);
        bool isBack = false;
        game.World.SetService<IWeb>(new FailingWeb(game.World.GetService<IWeb>(), _ => !isBack, eServerAPIType.CheckConnect));
        game.StepUntil(() => FindFailure(game.World) is not null, seconds: 40f);
        game.Step(60f);
        isBack = true;
        game.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 7f);
        Assert.Null(FindFailure(game.World));
    }

    [Fact]
    public void The_back_key_leads_out_of_the_titles_lists_before_it_asks_to_quit()
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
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
            game.Step(0.6f);
            game.World.PressBack();
            game.Step(0.1f);
        }
    }

    /// <summary>After the touch to start, too: the player reads why nothing happens, and a touch is enough once the line is back.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(eServerAPIType.LoadUserData)]
    [InlineData(eServerAPIType.GetServerTime)]
    public void A_line_that_is_lost_after_the_touch_to_start_is_told(eServerAPIType? lost)
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        IWeb server = game.World.GetService<IWeb>();
        game.World.SetService<IWeb>(new FailingWeb(server, _ => true, lost));
        StartManager.Instance.OnClick_TouchToStart();
        game.StepUntil(() => FindFailure(game.World) is not null, seconds: 20f);
        Assert.False(SystemPopupManager.IsShow());
        game.World.SetService(server);
        FindFailure(game.World)!.OnClick_TryAgain();
        game.StepUntil(() => GameManager.allInited, seconds: 20f);
    }

    /// <summary>A slow server makes the new account while it is already asked for other things.</summary>
    [Fact]
    public void A_first_start_asks_nothing_that_needs_an_account_before_there_is_one()
    {
        using Headless game = Headless.NewGame(seed: 1);
        var log = new LogKeeper();
        game.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        game.World.SetService<ILog>(log);
        game.World.SetService<IWeb>(new FailingWeb(game.World.GetService<IWeb>(), _ => true, eServerAPIType.LoadUserData));
        StartManager.Instance.OnClick_TouchToStart();
        game.StepUntil(() => FindFailure(game.World) is not null, seconds: 20f);
        Assert.DoesNotContain(log.Lines, line => line.Contains("409", StringComparison.Ordinal));
    }

    /// <summary>Whoever went into another battle before the ladder's first one would never get there.</summary>
    [Fact]
    public void The_screen_takes_no_touches_before_the_first_battle_is_there()
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        StartManager.Instance.OnClick_TouchToStart();
        game.StepUntil(() => GameManager.inited, seconds: 20f);
        game.Step(0.1f);
        Vector2[] tabs = [.. MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().Where(tab => !tab.IsCurrent).Select(tab => tab.Object.GetCanvasBounds().Centre)];
        Assert.False(Opens(tabs[1]));
        game.StepUntil(() => GameManager.allInited, seconds: 2f);
        game.PlayUntil(() => !GuideManager.Instance.IsShow() && !MessageBoxManager.Instance.IsActiveMessageBox(), seconds: 60f);
        Assert.True(Opens(tabs[0]));

        bool Opens(Vector2 tab)
        {
            game.World.Pointer.Press(tab);
            game.Step(game.World.FixedStepTime);
            game.World.Pointer.Release();
            game.Step(game.World.FixedStepTime);
            return MainMenu.Instance.GetCurrentMenu() != eMainManu.Hero;
        }
    }

    [Fact]
    public void A_game_that_cannot_be_saved_asks_before_it_ends()
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.TouchToStart();
        IWeb server = game.World.GetService<IWeb>();
        game.World.SetService<IWeb>(new NoServer());
        var window = (HeadlessDesktop)game.World.GetService<IWindow>();
        window.IsMinimised = true;    // the taskbar can close it, too
        GameManager.Instance.Quit();
        game.StepUntil(() => MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SimpleConfirm), seconds: 12f);
        Assert.False(window.IsClosed || window.IsMinimised);
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Cancel);
        game.World.SetService(server);
        game.CloseWindow();
    }

    [Fact]
    public void A_machine_that_sleeps_while_the_last_save_is_on_its_way_finds_the_game_saved()
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.TouchToStart();
        GameManager.Instance.Quit();
        game.World.Step(600f);
        game.StepUntil(() => game.IsClosed, seconds: 2f);
    }

    /// <summary>Each answer takes four seconds, and a save takes two of them.</summary>
    [Fact]
    public void A_gift_that_arrives_while_the_game_closes_is_saved_without_a_question()
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.TouchToStart();
        game.World.SetService<IWeb>(new UnreliableServer(game.World, game.World.GetService<IWeb>()) { State = eServerState.Slow });
        GameManager.Instance.Quit();
        game.Step(6f);
        DataManager.Instance.SaveNow();
        game.StepUntil(() => game.IsClosed, seconds: 12f);
    }

    /// <summary>That save is waited for half a minute; the last one holds it all.</summary>
    [Fact]
    public void A_save_without_an_answer_does_not_keep_the_game_from_closing()
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.TouchToStart();
        var line = new UnreliableServer(game.World, game.World.GetService<IWeb>()) { State = eServerState.AnswersLost };
        game.World.SetService<IWeb>(line);
        DataManager.Instance.SaveNow();
        game.Step(1f);
        line.State = eServerState.Normal;
        game.CloseWindow();
    }

    static StartFailure? FindFailure(World world) => world.Root.GetComponentsInChildren<StartFailure>().FirstOrDefault(failure => failure.Exists());
}
