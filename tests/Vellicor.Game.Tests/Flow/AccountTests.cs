namespace Vellicor.Game.Tests;

/// <summary>
/// Which of the player's accounts the title screen offers, and how he chooses another one. Each main server has a normal server and one for beginners, and a
/// player can have accounts on both.
/// </summary>
public sealed class AccountTests : IDisposable
{
    const int OldestMainServer = 1, ClosedMainServer = 7, OpenMainServer = 20;

    /// <summary>The two servers of each main server.</summary>
    const int Normal = 0, Beginners = ServerAccountInfo.BeginnersServer;

    readonly Headless game = Headless.NewPlayer(seed: 1);

    public AccountTests()
    {
        GameManager.HasGameBegun = false;
        Title.Init();
    }

    static StartManager Title => StartManager.Instance;
    static ServerAccountManager Accounts => ServerAccountManager.Instance;
    static ServerAccountInfo OfferedAccount => Accounts.GetAccountToPlay();

    /// <summary>Whether the title screen asks the player to touch it, and not to choose an account first.</summary>
    static bool CanStart => Title.Object.GetVisibleTexts().Contains("TOUCH TO START");

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_title_screen_first_offers_the_first_account()
    {
        ReceiveAccounts(onNormalServer: ["Rio", "Mina"], onBeginnersServer: ["Tom"]);

        Assert.Equal("Rio", OfferedAccount.nickname);
    }

    /// <summary>When the settings are lost, the game mustn't begin a new account.</summary>
    [Fact]
    public void A_player_whose_only_account_is_on_the_beginners_server_is_offered_this_account()
    {
        ReceiveAccounts(onNormalServer: [], onBeginnersServer: ["Tom"]);

        Assert.Equal("Tom", OfferedAccount.nickname);
    }

    [Theory]
    [InlineData("Rio",  Normal)]
    [InlineData("Mina", Normal)]
    [InlineData("Tom",  Beginners)]
    public void The_next_start_offers_the_account_that_the_player_has_chosen_last(string name, int server)
    {
        ReceiveAccounts(onNormalServer: ["Rio", "Mina"], onBeginnersServer: ["Tom"]);

        ChooseFromList(name, server);
        ReceiveAccounts(onNormalServer: ["Rio", "Mina"], onBeginnersServer: ["Tom"]);    // as at the next start

        Assert.Equal(name, OfferedAccount.nickname);
    }

    [Fact]
    public void The_next_start_offers_the_chosen_account_even_if_another_one_has_the_same_name()
    {
        ReceiveAccounts(onNormalServer: ["Mina", "Mina"], onBeginnersServer: ["Mina"]);
        ServerAccountInfo secondMina = Accounts.GetServerAccountList(Normal)[1];

        Accounts.Choose(secondMina);
        ReceiveAccounts(onNormalServer: ["Mina", "Mina"], onBeginnersServer: ["Mina"]);    // as at the next start

        Assert.Equal(secondMina.server, OfferedAccount.server);
        Assert.Equal(secondMina.slot, OfferedAccount.slot);
    }

    [Fact]
    public void An_account_that_has_moved_away_from_the_beginners_server_is_still_offered()
    {
        ReceiveAccounts(onNormalServer: ["Rio"], onBeginnersServer: ["Mina"]);
        ChooseFromList("Mina", Beginners);

        ReceiveAccounts(onNormalServer: ["Rio", "Mina"], onBeginnersServer: []);

        Assert.Equal("Mina", OfferedAccount.nickname);
    }

    [Fact]
    public void A_player_without_an_account_for_beginners_can_begin_one()
    {
        ReceiveAccounts(onNormalServer: ["Rio"], onBeginnersServer: []);

        ChooseFromList(Captions.NewAccount, Beginners);

        Assert.True(OfferedAccount.isNew);
        Assert.Equal(Beginners, OfferedAccount.server);
    }

    [Fact]
    public void The_thirty_days_of_a_new_account_on_the_beginners_server_begin_at_once()
    {
        ReceiveAccounts(onNormalServer: ["Rio"], onBeginnersServer: []);
        ChooseFromList(Captions.NewAccount, Beginners);

        SkipTime(hours: 23);

        Assert.Contains(Days(29), Util.GetServerName(Beginners));    // 29 days and an hour are left
    }

    [Fact]
    public void On_the_oldest_main_server_a_new_player_must_choose_an_account_before_he_can_start()
    {
        OnServer.Choose(OldestMainServer);
        ReceiveAccounts(onNormalServer: ["Rio"], onBeginnersServer: []);
        bool couldStartBefore = CanStart;

        ChooseFromList("Rio");

        Assert.False(couldStartBefore);
        Assert.True(CanStart);
    }

    [Theory]
    [InlineData(OldestMainServer, false)]
    [InlineData(OpenMainServer,   true)]
    public void Whoever_closes_the_list_of_accounts_without_a_choice_can_start_only_if_he_could_before(int mainServer, bool canStart)
    {
        OnServer.Choose(mainServer);
        ReceiveAccounts(onNormalServer: ["Rio"], onBeginnersServer: []);
        bool couldStartBefore = CanStart;

        OpenList();
        bool canStartFromList = CanStart;
        PressBack();

        Assert.Equal(canStart, couldStartBefore);
        Assert.False(canStartFromList);
        Assert.Equal(canStart, CanStart);
    }

    /// <summary>After thirty days, an account moves to the normal server, unless the player uses the built-in server.</summary>
    [Fact]
    public void On_the_beginners_server_an_account_shows_how_long_it_can_stay_there()
    {
        PlayOnNetwork();

        ReceiveAccounts(onNormalServer: [], onBeginnersServer: ["Tom"], daysOld: 29);
        OpenList();

        Assert.Contains(Days(30 - 29), Title.Object.Find<ServerAccountRow>("Tom").Read());
    }

    /// <summary>The built-in server moves nobody, and an account that is older than thirty days will move at once.</summary>
    [Theory]
    [InlineData("built-in server", 29)]
    [InlineData("network",         31)]
    public void An_account_shows_only_its_name_if_no_time_on_the_beginners_server_runs_out(string place, int daysOld)
    {
        if (place == "network")
            PlayOnNetwork();

        ReceiveAccounts(onNormalServer: [], onBeginnersServer: ["Tom"], daysOld);
        OpenList();

        Assert.Equal("Tom", Title.Object.Find<ServerAccountRow>("Tom").Read());
    }

    [Fact]
    public void On_a_closed_main_server_nobody_can_begin_a_new_account()
    {
        OnServer.Choose(ClosedMainServer);
        ReceiveAccounts(onNormalServer: [], onBeginnersServer: []);

        OpenList();
        Touch(Title.Object.Find<ServerAccountRow>(Captions.NewAccount));
        string answerInList = WindowText;
        CloseWindows();
        PressBack();
        Title.OnClick_TouchToStart();

        Assert.Contains(StartManager.ClosedForNewAccounts, answerInList);
        Assert.Contains(StartManager.ClosedForNewAccounts, WindowText);
        Assert.True(Title.IsNewUserOnThisServer());
    }

    [Theory]
    [InlineData(ClosedMainServer, Normal,    "Mina")]
    [InlineData(OpenMainServer,   Normal,    "Mina")]
    [InlineData(OpenMainServer,   Beginners, Captions.NewAccount)]
    public void The_game_starts_with_the_account_that_was_chosen_from_the_list(int mainServer, int server, string account)
    {
        OnServer.Choose(mainServer);
        ReceiveAccounts(onNormalServer: ["Rio", "Mina"], onBeginnersServer: []);

        ChooseFromList(account, server);
        Title.OnClick_TouchToStart();

        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(OfferedAccount.server, DataManager.GetServer());
        Assert.Equal(OfferedAccount.slot, DataManager.GetSlot());
        Assert.False(Title.IsNewUserOnThisServer());
        Assert.Equal(mainServer, game.World.Settings.GetInt("LastMainServer"));
    }

    /// <summary>A number of days as the game writes it.</summary>
    static string Days(int count) => Locale.Text("{0}일", count);

    /// <summary>Lets the title screen receive the names of the player's accounts on both servers, and show one of them.</summary>
    static void ReceiveAccounts(string[] onNormalServer, string[] onBeginnersServer, int daysOld = 0)
    {
        string createTime = Util.GetAddTime(-daysOld * (long)Util.DaySeconds);
        IEnumerable<ServerAccountListInfoClass> accounts = [.. CreateAccounts(onNormalServer, Normal), .. CreateAccounts(onBeginnersServer, Beginners)];
        Accounts.OnResult(eServerAPIType.GetServerAccountList, eServerResult.OK, new ServerAccountListClass { list = [.. accounts] });

        IEnumerable<ServerAccountListInfoClass> CreateAccounts(string[] names, int server) =>
            names.Select((name, index) => new ServerAccountListInfoClass { nickname = name, server = server, slot = index + 2, createTime = createTime });
    }

    /// <summary>Opens the list of accounts, as a touch on the offered account does.</summary>
    static void OpenList() => Title.OnClick_AccountRow();

    static void PressBack()
    {
        DeviceManager.Instance.HandleBackKey();
        Wait(seconds: 1f);
    }

    /// <summary>Chooses an account from the list, and confirms the choice.</summary>
    static void ChooseFromList(string name, int server = Normal)
    {
        OpenList();
        Label tab = Title.Object.GetComponentsInChildren<Label>().Single(label => label.Object.IsActive && label.Text == Util.GetServerKindName(server));
        Touch(tab);
        Touch(Title.Object.Find<ServerAccountRow>(name));
        Assert.Equal(eWindowType.ConfirmSelectServer, ShownWindow);
        Touch("기본 접속 계정으로 설정");
    }

    /// <summary>Lets the player use a server on a network, which moves accounts away from the beginners' server after thirty days.</summary>
    void PlayOnNetwork() => game.World.Settings.SetText("ServerAddress", "https://games.example");
}
