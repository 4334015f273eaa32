namespace Vellicor.Game.Tests;

/// <summary>Tests what the title screen does with the server's answers and the player's choices, until the accounts are requested.</summary>
public sealed class TitleTests : IDisposable
{
    const int NoMainServer = -1;

    /// <summary>Answers to the request for the list of main servers.</summary>
    const string Maintenance = "@2026-03-01 13:00:00", OnlyServer20 = "20,0,0,0";

    readonly ServerPlay play = new();

    public TitleTests()
    {
        TimeManager.serverTime = new DateTime(2026, 3, 1, 12, 0, 0);
        play.World.Settings.SetInt("MainServer", NoMainServer);
        Title.Init();
    }

    public void Dispose() => play.Dispose();

    static StartManager Title => StartManager.Instance;

    int ChosenMainServer => play.World.Settings.GetInt("MainServer");

    /// <summary>The texts of all visible main servers, in their order.</summary>
    static string ShownMainServers =>
        string.Join(", ", from row in FindVisible<MainServerRow>() select row.Object.GetComponentsInChildren<Label>().First().Text);

    static IEnumerable<T> FindVisible<T>() where T : Component =>
        Title.Object.GetComponentsInChildren<T>().Where(component => component.Object.IsActive);

    /// <summary>Lets the title screen request the list of main servers, and answers with this list.</summary>
    void ReceiveMainServers(string list)
    {
        Title.SelectServer();
        play.Step(0.1f);
        play.Answer("2026-03-01 12:00:00");    // the server's time
        play.Answer(list);
    }

    /// <summary>A player who has played before gets his main server, or the one to which it has moved. Without any of them, the player must choose.</summary>
    [Theory]
    [InlineData(NoMainServer, "20,0,0,0|26,0,1,0|30,0,0,0", 26)]              // a new player begins where the event is
    [InlineData(20,           "20,0,0,0|26,0,1,0|30,0,0,0", 20)]
    [InlineData(5,            "1,0,0,0|26,0,1,0",           1)]
    [InlineData(5,            "26,0,1,0",                   5, "리오")]                      // its successor isn't in the list
    [InlineData(NoMainServer, "5,0,0,2|7,0,0,0",            NoMainServer, "로딘(2), 라라")]    // both are closed for new players
    public void The_title_screen_connects_to_the_players_main_server_or_lets_him_choose(
        int serverChosenLast, string list, int expectedServer, string shownServers = "")
    {
        play.World.Settings.SetInt("MainServer", serverChosenLast);
        play.World.Settings.SetInt("LastMainServer", serverChosenLast);
        ReceiveMainServers(list);
        Assert.Equal((expectedServer, shownServers), (ChosenMainServer, ShownMainServers));
        Assert.Equal(serverChosenLast == NoMainServer ? NoMainServer : expectedServer, play.World.Settings.GetInt("LastMainServer"));
    }

    [Fact]
    public void During_a_maintenance_the_title_screen_says_so()
    {
        ReceiveMainServers(Maintenance);

        Assert.True(SystemPopupManager.IsShown());
    }

    /// <summary>It asks every 20 seconds whether the maintenance is over.</summary>
    [Fact]
    public void After_a_maintenance_the_title_screen_goes_on_by_itself()
    {
        ReceiveMainServers(Maintenance);

        play.Step(seconds: 21f);
        play.Answer(OnlyServer20);

        Assert.False(SystemPopupManager.IsShown());
        Assert.Equal(20, ChosenMainServer);
    }

    /// <summary>New main servers stand on the first tab. When most of the old ones have closed, the tab for old servers has room for later ones.</summary>
    [Theory]
    [InlineData("", "30 26 23", "20 1")]
    [InlineData("#2026-04-01 00:00:00", "30 26 23", "20 1")]
    [InlineData("#2026-02-01 00:00:00", "30 26", "23 20 1")]
    public void Main_servers_stand_on_two_tabs(string closingDate, string newServers, string oldServers)
    {
        ReceiveMainServers("1,0,0,0|20,0,0,1|23,0,0,2|26,0,0,3|30,0,0,4" + closingDate);
        Title.OnClick_BackToSelectMainServer();
        Assert.Equal((newServers, oldServers), (GetTab(0), GetTab(1)));
        Assert.Equal(newServers.Split(' ').Length, FindVisible<MainServerRow>().Count());

        static string GetTab(int tab) => string.Join(' ', Title.GetServerList(tab).Select(server => server.serverIndex));
    }

    /// <summary>Below the list stands the main server that was played last. A touch on it or on a row of the list leads to this server.</summary>
    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, 1)]
    public void A_touch_on_a_main_server_connects_to_it(bool isLastServerTouched, int expectedServer)
    {
        play.World.Settings.SetInt("LastMainServer", 5);    // has moved to server 1
        ReceiveMainServers("1,0,0,0|26,0,1,0|30,1,0,0");
        Title.OnClick_BackToSelectMainServer();
        Label lastServer = FindVisible<Label>().Single(label => label.Text.StartsWith("최근 접속 서버", StringComparison.Ordinal));
        Assert.EndsWith("키프트", lastServer.Text);
        FindVisible<Label>().Single(label => label.Text == "EVENT").Object.GetComponentInParents<KitButton>()!.Button.Click();
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.SimpleOK));    // explains the event, and connects to nothing
        CloseWindows();

        SceneObject target = isLastServerTouched ? lastServer.Object : FindVisible<MainServerRow>().First().Object;
        play.Step(1f);
        play.World.PressOn(target);
        play.World.Pointer.Release();
        play.Step(0.1f);
        Assert.Equal((expectedServer, ""), (ChosenMainServer, ShownMainServers));
        Assert.Single(FindVisible<StatusLine>());    // says that the game connects
    }

    /// <summary>Only a player whose saved game is damaged is asked whether to begin anew. For all other troubles, the server must keep what it has.</summary>
    [Theory]
    [InlineData(eServerTrouble.InUse, "이미 실행 중", false)]
    [InlineData(eServerTrouble.Damaged, "새로 시작할까요?", true)]
    [InlineData(eServerTrouble.Newer, "더 새로운 버전", false)]
    [InlineData(eServerTrouble.FileCannotBeOpened, "디스크에 여유 공간", false)]
    [InlineData(eServerTrouble.Other, "연결하지 못했습니다", false)]
    public void A_server_that_cannot_start_says_why_and_tries_again_when_the_player_wants_it(eServerTrouble trouble, string expectedReason, bool beginsAnew)
    {
        var ears = new SoundTests.Ears();
        play.World.SetService<ISounds>(ears);
        var host = new PreparedServer(start => start.Fail(trouble));
        GameScene.Start(play.World, host);
        play.Step(0.2f);
        Assert.Contains(ears.Heard, sound => sound.Name == "music_1");
        StartFailure failure = FindVisible<StartFailure>().Single();
        Assert.Contains(failure.Object.GetComponentsInChildren<Label>(), label => label.Text.Contains(expectedReason, StringComparison.Ordinal));

        failure.OnClick_MainButton();
        play.Step(0.2f);
        Assert.Equal([false, beginsAnew], host.Starts);
        FindVisible<StartFailure>().Single().OnClick_Quit();
        play.Step(0.2f);
        Assert.True(((HeadlessDesktop)play.World.GetService<IWindow>()).IsClosed);
    }

    /// <summary>
    /// Until the server has started, the game might be running already, and writes nothing. The initial options must still be in the file afterwards.
    /// </summary>
    [Fact]
    public void The_first_start_writes_the_initial_options()
    {
        string folder = Directory.CreateTempSubdirectory("title").FullName;
        string file = Path.Combine(folder, "settings.json");
        using (var world = new World(typeof(GameScene).Assembly) { Settings = new Settings(file, mayWriteFile: false) })
        {
            world.SetService<IWeb>(new NoServer());
            GameScene.Start(world, new PreparedServer(start => start.Succeed("http://localhost")));
            world.Step(0.1f);
            world.Step(0.1f);
        }
        Assert.Equal(1, new Settings(file).GetInt(nameof(eOptionType.EffectSoundOnOff)));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>A server that starts as the test wants it. It records for each attempt whether it may begin anew.</summary>
    sealed class PreparedServer(Action<ServerStart> start) : IServerHost
    {
        public List<bool> Starts { get; } = [];

        public ServerStart Start(bool beginAnew)
        {
            Starts.Add(beginAnew);
            var serverStart = new ServerStart();
            start(serverStart);
            return serverStart;
        }
    }

    /// <summary>Files that can't be read and a world that was restored from its backup don't keep the game from starting, but the player is told.</summary>
    [Fact]
    public void The_player_reads_what_is_lost_before_the_game_starts()
    {
        play.World.SetService<IMachine>(new HeadlessDesktop { UnreadableFiles = ["settings.json"] });
        GameScene.Start(play.World, new PreparedServer(start => start.Succeed("http://localhost", restoredTime: "2026-02-27 21:47:12")));
        foreach (string loss in (ReadOnlySpan<string>)["settings.json", "21:47"])
        {
            play.Step(0.2f);
            Assert.Empty(play.Requests);
            StartFailure message = FindVisible<StartFailure>().Single();
            Assert.Contains(message.Object.GetComponentsInChildren<Label>(), label => label.Text.Contains(loss, StringComparison.Ordinal));
            message.OnClick_MainButton();
        }
        play.Step(0.2f);
        Assert.Empty(FindVisible<StartFailure>());
        Assert.Single(play.Requests);
    }

    [Theory]
    [InlineData("https://games.test/", "https://games.test")]
    [InlineData("games.test", "")]
    public void A_server_of_the_players_choice_needs_a_whole_address(string setting, string address)
    {
        ServerStart start = new RemoteServer(setting).Start(unusedBeginAnew: false);
        Assert.True(start.IsDone);
        Assert.Equal(address, start.Address);
    }

    [Fact]
    public void Without_a_network_the_game_waits_for_it()
    {
        play.Machine.IsOnline = false;
        GameScene.Start(play.World, new PreparedServer(start => start.Succeed("https://games.test")));
        play.Step(0.5f);
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.SimpleOK));
        Assert.Empty(play.Requests);
        play.Machine.IsOnline = true;
        play.Step(0.5f);
        Assert.Single(play.Requests);
    }
}
