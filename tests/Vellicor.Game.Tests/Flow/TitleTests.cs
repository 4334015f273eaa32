/*
 * Checks how the title screen gets from the start of the server to a chosen main server, by
 * playing both the server and the player. Tests of the choice store an earlier choice if they need
 * one, let ReceiveMainServers answer the title screen's requests, then read the settings and the
 * visible rows. Tests of the start pass a PreparedServer to StartGame and read the StartFailure
 * message that covers the screen. Both kinds share the world in play, whose simulated time goes on
 * only when a test steps it, so an effect that takes time needs a step before it is asserted.
 */
using static Vellicor.Game.Tests.ServerListTests;

namespace Vellicor.Game.Tests;

/// <summary>Tests what the title screen does with the server's answers and the player's choices, until the accounts are requested.</summary>
public sealed class TitleTests : IDisposable
{
    /// <summary>
    /// Stored before each test, so a test that still reads -1 afterwards knows that nothing was
    /// chosen.
    /// </summary>
    const int NoMainServer = -1;

    /// <summary>Main servers that take no new accounts, and the one to which their players were moved.</summary>
    const int ClosedMainServer = 5, OtherClosedMainServer = 7, Successor = 1;

    /// <summary>Answer to the request for the list of main servers.</summary>
    const string Maintenance = "@2026-03-01 13:00:00";

    /// <summary>What stands behind a list of main servers when the old ones will close in a month, or have closed a month ago.</summary>
    const string ClosesLater = "#2026-04-01 00:00:00", HasClosed = "#2026-02-01 00:00:00";

    // Texts of the title screen.
    const string LastPlayedServer = "최근 접속 서버", AlreadyRunning = "이미 실행 중", ShallWeBeginAnew = "새로 시작할까요?", MadeByNewerVersion = "더 새로운 버전",
        CheckTheDisk = "디스크에 여유 공간", NoConnection = "연결하지 못했습니다";

    readonly ServerPlay play = new();

    /// <summary>
    /// Runs before each test, because xUnit creates a new instance of the class for every one.
    /// </summary>
    public TitleTests()
    {
        // Noon on 1 March is the fixed present for the dates above: the maintenance time lies an
        // hour ahead, ClosesLater a month ahead and HasClosed a month back.
        TimeManager.serverTime = new DateTime(2026, 3, 1, 12, 0, 0);
        play.World.Settings.SetInt("MainServer", NoMainServer);
        Title.Init();
    }

    public void Dispose() => play.Dispose();

    static StartManager Title => StartManager.Instance;

    /// <summary>The main server with which the game connects, or <see cref="NoMainServer"/>.</summary>
    int ChosenMainServer => play.World.Settings.GetInt("MainServer");

    /// <summary>
    /// Kept apart from the chosen server: a new player gets a choice without an entry here, while a
    /// move to a successor changes both.
    /// </summary>
    int LastPlayedMainServer => play.World.Settings.GetInt("LastMainServer");

    /// <summary>The numbers of all main servers that the player can see in a list.</summary>
    static IEnumerable<int> ShownMainServers
    {
        get
        {
            // The names are copied when the property is read, so a result taken earlier doesn't
            // change when another tab opens.
            string[] names = [.. FindVisible<MainServerRow>().Select(row => row.Object.GetVisibleTexts().First())];
            // Compares by the start of the text, so no server's name may begin with the name of
            // another. The numbers come out in ascending order, whatever the order on the screen,
            // and a server above 30 would be missed.
            return Enumerable.Range(1, 30).Where(number => names.Any(name => name.StartsWith(Util.GetMainServerName(number), StringComparison.Ordinal)));
        }
    }

    /// <summary>The message that covers the title screen. Fails if there is none.</summary>
    static StartFailure Failure => FindVisible<StartFailure>().Single();

    /// <summary>
    /// Hidden components stay in the tree below the title screen, so they are filtered out by their
    /// active state. The search runs when the result is enumerated, not when this is called.
    /// </summary>
    static IEnumerable<T> FindVisible<T>() where T : Component =>
        Title.Object.GetComponentsInChildren<T>().Where(component => component.Object.IsActive);

    [Fact]
    public void A_new_player_is_connected_to_the_main_server_with_an_event()
    {
        // The server with the event is neither the first, the last nor the highest, so a choice by
        // position or number would fail.
        ReceiveMainServers(MainServer(20), MainServer(26, hasEvent: true), MainServer(30));

        Assert.Equal(26, ChosenMainServer);
        Assert.False(play.World.Settings.HasKey("LastMainServer"));    // He hasn't played there yet.
        Assert.Empty(ShownMainServers);
    }

    [Fact]
    public void Whoever_has_played_before_is_connected_to_his_main_server()
    {
        // The stored server has to win over 26, which a new player would get for its event.
        ChooseEarlier(mainServer: 20);

        ReceiveMainServers(MainServer(20), MainServer(26, hasEvent: true), MainServer(30));

        Assert.Equal(20, ChosenMainServer);
        Assert.Empty(ShownMainServers);
    }

    [Fact]
    public void Whoever_has_played_on_a_closed_main_server_is_connected_to_its_successor()
    {
        ChooseEarlier(ClosedMainServer);

        // Server 5 is absent from the list and 1 is present. Both settings must change from 5 to
        // 1, or the next start would look for the closed server again.
        ReceiveMainServers(MainServer(Successor), MainServer(26, hasEvent: true));

        Assert.Equal(Successor, ChosenMainServer);
        Assert.Equal(Successor, LastPlayedMainServer);
        Assert.Empty(ShownMainServers);
    }

    [Fact]
    public void If_the_successor_of_a_closed_main_server_is_missing_the_player_chooses_another_one()
    {
        ChooseEarlier(ClosedMainServer);

        // A new player would be connected to 26 without being asked. Here the player had a server
        // that can't be replaced by its successor, so the list must appear instead.
        ReceiveMainServers(MainServer(26, hasEvent: true));

        Assert.Equal([26], ShownMainServers);
    }

    [Fact]
    public void A_new_player_chooses_a_main_server_himself_if_all_are_closed_for_new_accounts()
    {
        // Both servers are in the answer, so it is their closure to new accounts, not an empty
        // list, that prevents an automatic choice.
        ReceiveMainServers(MainServer(ClosedMainServer), MainServer(OtherClosedMainServer));

        Assert.Equal(NoMainServer, ChosenMainServer);
        Assert.Equal([ClosedMainServer, OtherClosedMainServer], ShownMainServers);
    }

    [Fact]
    public void The_list_of_main_servers_says_how_many_accounts_the_player_has_on_each()
    {
        // Only one server is listed, because Single below fails if there is more than one row.
        ReceiveMainServers(MainServer(26, accounts: 2));
        ShowList();

        Assert.Contains("2", FindVisible<MainServerRow>().Single().Read());
    }

    [Fact]
    public void During_a_maintenance_the_title_screen_says_so()
    {
        ReceiveMainServers(Maintenance);

        Assert.True(SystemPopupManager.IsShown());
    }

    /// <summary>The title screen asks every 20 seconds whether the maintenance is over.</summary>
    [Fact]
    public void After_a_maintenance_the_title_screen_goes_on_by_itself()
    {
        ReceiveMainServers(Maintenance);

        // One second more than the interval, so that the request is waiting when the next line
        // answers it. This time the list alone is the answer, without the server's time before it.
        play.Step(seconds: 21f);
        play.Answer(MainServer(20));

        Assert.False(SystemPopupManager.IsShown());
        Assert.Equal(20, ChosenMainServer);
    }

    /// <summary>
    /// Without a closing date, or with one still ahead, the border between the tabs lies after 20,
    /// so 23 counts as new.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData(ClosesLater)]
    public void The_first_tab_lists_new_main_servers_and_the_second_one_those_up_to_20(string closingDate)
    {
        // The closing date must follow the last server, so the list is joined here first.
        // ReceiveMainServers then gets the whole text as a single entry.
        ReceiveMainServers(WriteList(MainServer(1), MainServer(20), MainServer(23), MainServer(30)) + closingDate);

        ShowList();
        // Has to be read before the other tab opens, because the property shows only what is
        // visible at the moment.
        IEnumerable<int> serversOnFirstTab = [.. ShownMainServers];
        OpenTabOfOldServers();

        Assert.Equal([23, 30], serversOnFirstTab);
        Assert.Equal([1, 20], ShownMainServers);
    }

    [Fact]
    public void When_the_old_main_servers_have_closed_their_tab_has_room_for_those_up_to_25()
    {
        // The date has passed at the fixed server time, so the border moves from 20 to 25: server
        // 23 changes to the second tab, and 30 stays on the first.
        ReceiveMainServers(WriteList(MainServer(1), MainServer(20), MainServer(23), MainServer(30)) + HasClosed);

        ShowList();
        IEnumerable<int> serversOnFirstTab = [.. ShownMainServers];
        OpenTabOfOldServers();

        Assert.Equal([30], serversOnFirstTab);
        Assert.Equal([1, 20, 23], ShownMainServers);
    }

    [Fact]
    public void A_touch_on_a_main_server_connects_to_it()
    {
        ReceiveMainServers(MainServer(26), MainServer(30));
        ShowList();

        Touch(Title.Object.Find<MainServerRow>(Util.GetMainServerName(26)));

        Assert.Equal(26, ChosenMainServer);
        Assert.Empty(ShownMainServers);
        Assert.Single(FindVisible<StatusLine>());    // says that the game connects
    }

    [Fact]
    public void Below_the_list_a_touch_on_the_main_server_that_was_played_last_connects_to_its_successor()
    {
        ChooseEarlier(ClosedMainServer);
        ReceiveMainServers(MainServer(Successor), MainServer(30));
        ShowList();
        // Found by the beginning of its text, because the name of a server follows. The same label
        // is read again after the touch, when the list is no longer visible.
        Label lastPlayedServer = FindVisible<Label>().Single(label => label.Text.StartsWith(LastPlayedServer, StringComparison.Ordinal));

        Touch(lastPlayedServer);

        Assert.Contains(Util.GetMainServerName(Successor), lastPlayedServer.Text, StringComparison.Ordinal);
        Assert.Equal(Successor, ChosenMainServer);
        Assert.Empty(ShownMainServers);
    }

    [Fact]
    public void A_touch_on_the_badge_of_an_event_explains_it_and_doesnt_connect()
    {
        ReceiveMainServers(MainServer(26, hasEvent: true), MainServer(30));
        ShowList();

        // Single needs exactly one badge, so only server 26 has an event.
        Touch(FindVisible<Label>().Single(label => label.Text == "EVENT"));

        Assert.Equal(eWindowType.SimpleOK, ShownWindow);
        // The list would have closed if the touch had also reached the row beneath the badge.
        Assert.Equal([26, 30], ShownMainServers);
    }

    [Theory]
    [InlineData(eServerTrouble.InUse,              AlreadyRunning)]
    [InlineData(eServerTrouble.Damaged,            ShallWeBeginAnew)]
    [InlineData(eServerTrouble.Newer,              MadeByNewerVersion)]
    [InlineData(eServerTrouble.FileCannotBeOpened, CheckTheDisk)]
    [InlineData(eServerTrouble.Other,              NoConnection)]
    public void If_the_server_cant_start_the_title_screen_says_why(eServerTrouble trouble, string reason)
    {
        StartGame(new PreparedServer(start => start.Fail(trouble)));

        Assert.Contains(reason, Failure.Read());
    }

    /// <summary>Unless the game's data are damaged, the server must keep them.</summary>
    [Theory]
    [InlineData(eServerTrouble.Damaged,            true)]
    [InlineData(eServerTrouble.InUse,              false)]
    [InlineData(eServerTrouble.Newer,              false)]
    [InlineData(eServerTrouble.FileCannotBeOpened, false)]
    [InlineData(eServerTrouble.Other,              false)]
    public void Only_a_damaged_game_begins_anew_when_the_player_tries_again(eServerTrouble trouble, bool beginsAnew)
    {
        // The callback runs at each start, so the second one fails in the same way and is recorded
        // too.
        var server = new PreparedServer(start => start.Fail(trouble));
        StartGame(server);

        // After a failed start, the main button of the message tries again. The step that follows
        // gives the second start time to happen.
        Failure.OnClick_MainButton();
        play.Step(0.2f);

        // The first entry is false even for damaged data, because the player must agree before
        // they are replaced. Damaged therefore gives false, true, and InUse gives false, false.
        Assert.Equal([false, beginsAnew], server.HasBegunAnew);    // at the first start, and at the second one
    }

    [Fact]
    public void If_the_server_cant_start_the_player_can_quit()
    {
        StartGame(new PreparedServer(start => start.Fail(eServerTrouble.Other)));

        Failure.OnClick_Quit();
        play.Step(0.2f);

        // The test world's window is a HeadlessDesktop, which only records that it was closed.
        Assert.True(((HeadlessDesktop)play.World.GetService<IWindow>()).IsClosed);
    }

    [Fact]
    public void The_title_screen_has_music_before_the_server_has_started()
    {
        var ears = new SoundTests.Ears();
        // Must be set before the game starts, or music that begins at once would go unheard. The
        // start then fails, so the music can't depend on a running server.
        play.World.SetService<ISounds>(ears);

        StartGame(new PreparedServer(start => start.Fail(eServerTrouble.Other)));

        Assert.Contains(ears.Heard, sound => sound.Name.StartsWith("music", StringComparison.Ordinal));
    }

    /// <summary>Nothing may be written before the server has started, because the same game could be running already.</summary>
    [Fact]
    public void The_initial_options_are_in_the_settings_file_after_the_first_start()
    {
        string folder = Directory.CreateTempSubdirectory("title").FullName;
        string file = Path.Combine(folder, "settings.json");

        // Uses a world of its own, because these settings need a real file. They begin without
        // permission to write, which has to come with the successful start. The block disposes the
        // world before the file is read.
        using (var world = new World(typeof(GameScene).Assembly) { Settings = new Settings(file, mayWriteFile: false) })
        {
            world.SetService<IWeb>(new NoServer());
            GameScene.Start(world, new PreparedServer(start => start.Succeed("http://localhost")));
            world.Step(0.1f);
            world.Step(0.1f);
        }

        const int soundIsOn = 1;
        // New settings read the file from the disk, so a value that was only in memory wouldn't
        // count.
        Assert.Equal(soundIsOn, new Settings(file).GetInt(nameof(eOptionType.EffectSoundOnOff)));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void If_a_file_cant_be_read_the_player_is_told_before_the_game_starts_without_it()
    {
        // Replaces the machine before the start, so that the start already finds the file
        // unreadable.
        play.World.SetService<IMachine>(new HeadlessDesktop { UnreadableFiles = ["settings.json"] });
        StartGame(new PreparedServer(start => start.Succeed("http://localhost")));
        string message = Failure.Read();
        // Message and requests are recorded before the touch, because the button removes the
        // message and lets the game go on.
        bool hasStartedBefore = play.Requests.Count > 0;

        Failure.OnClick_MainButton();
        play.Step(0.5f);

        Assert.Contains("settings.json", message);
        Assert.False(hasStartedBefore);
        Assert.Empty(FindVisible<StartFailure>());
        // Exactly one request shows that the game went on after the player confirmed, and that it
        // asked only once.
        Assert.Single(play.Requests);
    }

    [Fact]
    public void If_the_game_was_restored_from_a_backup_the_player_is_told_from_when_it_is()
    {
        StartGame(new PreparedServer(start => start.Succeed("http://localhost", restoredTime: "2026-02-27 21:47:12")));
        string message = Failure.Read();
        bool hasStartedBefore = play.Requests.Count > 0;

        Failure.OnClick_MainButton();
        play.Step(0.2f);

        // Looks only for hour and minute, so the message may write the date in its own way.
        Assert.Contains("21:47", message);
        Assert.False(hasStartedBefore);
        Assert.Empty(FindVisible<StartFailure>());
        Assert.Single(play.Requests);
    }

    [Fact]
    public void A_server_of_the_players_choice_is_used_if_its_address_is_complete()
    {
        // The slash at the end is removed from the address. Without a scheme, as in the next line,
        // the address counts as incomplete and the start reports trouble.
        ServerStart complete = new RemoteServer("https://games.test/").Start(unusedBeginAnew: false);
        ServerStart incomplete = new RemoteServer("games.test").Start(unusedBeginAnew: false);

        Assert.Equal(eServerTrouble.None, complete.Trouble);
        Assert.Equal("https://games.test", complete.Address);
        Assert.NotEqual(eServerTrouble.None, incomplete.Trouble);
    }

    [Fact]
    public void Without_a_network_the_game_waits_for_it()
    {
        // Must be offline before the start. The server itself starts successfully, so only the
        // missing network can hold back the request.
        play.Machine.IsOnline = false;
        StartGame(new PreparedServer(start => start.Succeed("https://games.test")));
        eWindowType windowWithoutNetwork = ShownWindow;
        int requestsWithoutNetwork = play.Requests.Count;

        play.Machine.IsOnline = true;
        // Nothing is touched here: the game has to notice the network by itself and then send its
        // request.
        play.Step(0.5f);

        Assert.Equal(eWindowType.SimpleOK, windowWithoutNetwork);    // asks the player to check the connection
        Assert.Equal(0, requestsWithoutNetwork);
        Assert.Single(play.Requests);
    }

    /// <summary>Lets the title screen request the list of main servers, and answers with this list.</summary>
    void ReceiveMainServers(params string[] list)
    {
        // The step lets the title screen send its requests, which are then answered in turn: first
        // the time, then the list. The time equals the one set in the constructor, so the dates in
        // the lists keep their meaning.
        Title.SelectServer();
        play.Step(0.1f);
        play.Answer("2026-03-01 12:00:00");    // the server's time
        play.Answer(WriteList(list));
    }

    /// <summary>Shows all main servers, as the button beside the account does.</summary>
    static void ShowList() => Title.OnClick_BackToSelectMainServer();

    /// <summary>
    /// The list must be open already, because Single fails if the tab's label isn't visible.
    /// </summary>
    static void OpenTabOfOldServers() => Touch(FindVisible<Label>().Single(label => label.Text == "구 서버"));

    /// <summary>Lets the player have played on a main server before.</summary>
    void ChooseEarlier(int mainServer)
    {
        // Call this before ReceiveMainServers, since the title screen decides as soon as the list
        // arrives. Both settings are written, as after a real visit.
        play.World.Settings.SetInt("MainServer", mainServer);
        play.World.Settings.SetInt("LastMainServer", mainServer);
    }

    /// <summary>Starts the game anew, up to its first message or request.</summary>
    void StartGame(IServerHost server)
    {
        GameScene.Start(play.World, server);
        play.Step(0.5f);
    }

    /// <summary>A server that starts as the test wants it.</summary>
    sealed class PreparedServer(Action<ServerStart> start) : IServerHost
    {
        /// <summary>For each start, whether the server was allowed to replace the saved game by a new one.</summary>
        public List<bool> HasBegunAnew { get; } = [];

        /// <summary>
        /// Notes the permission first, then lets the test's callback decide between success and
        /// failure. Each start gets a new ServerStart, so a second attempt carries nothing over
        /// from the first.
        /// </summary>
        public ServerStart Start(bool beginAnew)
        {
            HasBegunAnew.Add(beginAnew);
            var serverStart = new ServerStart();
            start(serverStart);
            return serverStart;
        }
    }
}
