/*
 * Checks how the game uses a game service of a phone, and how a player takes over an account of
 * another device. SignInToService installs a PhoneService in the manager, starts the sign-in and
 * confirms it through the stored callback; from then on the fake records the reports and pages
 * that the game sends to it. The tests of accounts go through OpenAccountsOfOtherDevices, which
 * touches its way to the list and lets the scripted server in play answer. Tests act on global
 * instances, so whatever a later step changes is read into a local first and asserted at the end.
 */
namespace Vellicor.Game.Tests;

/// <summary>A phone has a service with achievements and rankings, in which the player signs in. A desktop has none.</summary>
public sealed class GameServiceTests : IDisposable
{
    const string SignInToGameService = "구글 플레이 로그인";

    /// <summary>The number of an account on another device.</summary>
    const int NumberOfRio = 6;

    /// <summary>
    /// xUnit creates a new object of this class for each test case, so each case begins with its
    /// own ShellPlay and ends it in Dispose.
    /// </summary>
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    static GameServiceManager Manager => GameServiceManager.Instance;

    public void Dispose() => play.Dispose();

    [Fact]
    public void Cleared_stages_are_reported_to_the_game_service_while_the_player_is_signed_in()
    {
        PhoneService service = SignInToService();

        // This one call has to lead to two reports, an achievement and a score. The expected texts
        // follow the formats in which PhoneService writes them down.
        Player.SetClearedStageLevel(50);

        Assert.Contains("achievement stage_50", service.Reports);
        Assert.Contains($"50 in ranking {Manager.GetRankingID()}", service.Reports);
    }

    [Fact]
    public void Until_the_player_has_signed_in_nothing_is_reported_to_the_game_service()
    {
        // SignInToService can't be used here, because it confirms the sign-in at once.
        // ConfirmSignIn stays uncalled, so the manager is left between the request and its answer.
        var service = new PhoneService();
        Manager.Service = service;

        Manager.SignIn();    // The service hasn't answered yet.
        Player.SetClearedStageLevel(50);

        Assert.False(Manager.HasSignInEnded);
        Assert.Empty(service.Reports);
    }

    [Fact]
    public void The_game_knows_who_has_signed_in()
    {
        SignInToService(name: "Sandra");

        Assert.True(Manager.HasSignInEnded);
        Assert.Equal("Sandra", Manager.GetName());
    }

    [Fact]
    public void Players_of_old_and_new_main_servers_have_different_rankings()
    {
        // The collection expression runs the query at once, so each ID is read while its own
        // server is chosen. The three IDs must differ pairwise.
        string[] rankings = [.. new[] { 1, 12, 30 }.Select(mainServer =>
        {
            OnServer.Choose(mainServer);
            return Manager.GetRankingID();
        })];

        Assert.Distinct(rankings);
    }

    [Theory]
    [InlineData(Captions.Achievements, eWindowType.AchievementWindow)]
    [InlineData(Captions.Ranking,      eWindowType.Ranking)]
    public void Without_a_game_service_the_settings_lead_to_the_games_own_achievements_and_rankings(string button, eWindowType window)
    {
        OpenWindow(eWindowType.Setting);

        Touch(button);

        Assert.Equal(window, ShownWindow);
    }

    [Theory]
    [InlineData(Captions.Achievements, "achievements")]
    [InlineData(Captions.Ranking,      "rankings")]
    public void With_a_game_service_the_settings_lead_to_its_achievements_and_rankings(string button, string page)
    {
        PhoneService service = SignInToService();
        OpenWindow(eWindowType.Setting);

        Touch(button);

        Assert.Equal(page, service.OpenedPage);
        // The settings still being shown proves that the touch went to the service alone and
        // didn't open the game's own window as well.
        Assert.Equal(eWindowType.Setting, ShownWindow);
    }

    [Fact]
    public void A_button_in_the_settings_signs_the_player_out_and_in_again()
    {
        PhoneService service = SignInToService();
        OpenWindow(eWindowType.SettingAccount);

        Touch(Captions.SignOutOfGameService);
        // Read between the two touches, because the second one starts a new sign-in.
        bool isSignedOut = !Manager.IsSignedIn();
        Touch(SignInToGameService);
        // SignOut has set this callback to null. It exists again only if the touch has really
        // called SignIn; otherwise this line throws and the test fails.
        service.ConfirmSignIn!();

        Assert.True(isSignedOut);
        Assert.True(Manager.IsSignedIn());
    }

    [Fact]
    public void The_list_of_accounts_on_other_devices_shows_each_once_with_its_team()
    {
        SignInToService();

        // Opening the list twice shows whether the rows of the first time are removed. If they
        // were kept, four rows would be counted instead of two.
        OpenAccountsOfOtherDevices();
        OpenAccountsOfOtherDevices();

        Assert.Equal(2, Window.GetComponentsInChildren<PersonRow>().Count());
        Assert.Single(Window.Find<PersonRow>("Sandra").Object.GetComponentsInChildren<HeroIcon>());    // Her second hero isn't in the team.
        Assert.Empty(Window.Find<PersonRow>("Rio").Object.GetComponentsInChildren<HeroIcon>());
    }

    [Fact]
    public void An_account_of_another_device_replaces_the_one_that_is_played_here()
    {
        SignInToService();
        OpenAccountsOfOtherDevices();

        Window.Find<PersonRow>("Rio").Touch(Captions.Change);
        // Last throws if the touch has sent no such request, so the test would stop here and not
        // at the comparison below.
        ServerPlay.SentRequest request = play.Server.Requests.Last(request => request.IsFor(eServerAPIType.ChangeDevice));
        play.Server.Answer(eServerAPIType.ChangeDevice, "OK");

        // The request must carry 6, the number of the touched row, and not 5, which belongs to
        // Sandra.
        Assert.Equal(NumberOfRio, Json.Read<RequestChangeDeviceClass>(request.Data).changeUserNo);
        Assert.True(SystemPopupManager.IsShown());    // asks the player to start the game again
    }

    /// <summary>A save would overwrite the other account.</summary>
    [Fact]
    public void After_the_change_to_another_account_the_game_isnt_saved_any_more()
    {
        SignInToService();
        OpenAccountsOfOtherDevices();
        Window.Find<PersonRow>("Rio").Touch(Captions.Change);
        play.Server.Answer(eServerAPIType.ChangeDevice, "OK");

        DataManager.Instance.SaveNow();
        // Gives a save time to send its first request. Without the wait, a count of zero would
        // prove little.
        Wait(seconds: 1f);

        Assert.Equal(0, CountBegunSaves());
    }

    /// <summary>The server may have changed the account although its answer was lost. A save tells it that the old one is still played here.</summary>
    [Fact]
    public void If_the_change_to_another_account_fails_the_player_is_told_and_the_game_is_saved_at_once()
    {
        SignInToService();
        OpenAccountsOfOtherDevices();

        Window.Find<PersonRow>("Rio").Touch(Captions.Change);
        // The lock exists only while the answer is awaited, so it has to be read before the answer
        // is lost.
        bool isGameLocked = LoadingManager.Instance.Object.ActiveSelf;
        play.Server.LoseAnswer(eServerAPIType.ChangeDevice);

        Assert.True(isGameLocked);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
        Assert.Equal(Locale.Text(Messages.Error), ShownMessage);
        // Counted without a wait, so the save must have begun in reaction to the lost answer
        // itself.
        Assert.Equal(1, CountBegunSaves());
    }

    /// <summary>Each save begins with this request.</summary>
    int CountBegunSaves() => play.Server.CountRequests(eServerAPIType.JustCheckConnect);

    /// <summary>Opens the list with the accounts of Sandra, who has a knight in her team and an archer beside it, and of Rio, whose heroes are unknown.</summary>
    void OpenAccountsOfOtherDevices()
    {
        Player.loadingState = eLoadingDataResult.Done;
        UserCharacterInfoClass[] heroes =
        [
            new() { unitID = eUnitID.GrandKnight, allPosition = eUnitPosition.A },
            new() { unitID = eUnitID.Archer, allPosition = eUnitPosition.None },
        ];
        // The heroes of an account travel as text inside it, so they are written as JSON on their
        // own first.
        var accounts = new AccountListClass
        {
            accountList =
            [
                new() { userNo = 5, nickname = "Sandra", userCharacterData = Json.Write(heroes) },
                new() { userNo = NumberOfRio, nickname = "Rio", userCharacterData = "" },
            ],
        };
        // A test may call this method twice. Closing the windows lets the second call take the
        // same way from the start.
        CloseWindows();
        OpenWindow(eWindowType.SettingAccount);
        Touch(Captions.ChangeDevice);    // explains the change
        Touch(Captions.ChangeDevice);
        play.Server.Answer(eServerAPIType.GetAccountList, accounts);
    }

    /// <summary>Signs the player in to a service, as on a phone.</summary>
    static PhoneService SignInToService(string name = "Rio")
    {
        // The order matters: the manager hands its callback to the service that is installed when
        // SignIn runs, and ConfirmSignIn is null until then.
        var service = new PhoneService(name);
        Manager.Service = service;
        Manager.SignIn();
        service.ConfirmSignIn!();
        return service;
    }

    /// <summary>A service that records all reports. The player is signed in when the test calls <see cref="ConfirmSignIn"/>.</summary>
    sealed class PhoneService(string playerName = "Rio") : IGameService
    {
        public List<string> Reports { get; } = [];
        public Action? ConfirmSignIn { get; private set; }

        public string OpenedPage { get; private set; } = "";

        public bool Exists => true;
        public string Id { get; private set; } = "";
        public string Name => Id.Length > 0 ? playerName : "";
        /// <summary>
        /// Nothing happens here but the storing of the callback. When the test runs it, Id is set
        /// before ended is called, so the game already finds the player when it reacts.
        /// </summary>
        public void SignIn(Action ended) => ConfirmSignIn = () =>
        {
            Id = "player";
            ended();
        };
        /// <summary>
        /// Dropping the callback keeps a test from confirming with the one of an earlier sign-in.
        /// </summary>
        public void SignOut()
        {
            Id = "";
            ConfirmSignIn = null;
        }

        public void ReportAchievement(string id) => Reports.Add($"achievement {id}");
        public void ReportScore(string leaderBoard, long score) => Reports.Add($"{score} in ranking {leaderBoard}");
        public void ShowAchievements() => OpenedPage = "achievements";
        public void ShowLeaderBoards() => OpenedPage = "rankings";
    }
}
