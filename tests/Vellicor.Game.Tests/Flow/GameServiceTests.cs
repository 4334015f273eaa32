namespace Vellicor.Game.Tests;

/// <summary>The platform's own service for achievements and rankings, as phones have it.</summary>
public class GameServiceTests
{
    [Fact]
    public void Stages_are_reported_to_a_service_while_the_player_is_signed_in()
    {
        using Headless game = Headless.NewPlayer(seed: 1, mainServer: 12);
        var service = new PhoneService();
        GameServiceManager manager = GameServiceManager.Instance;
        manager.Service = service;
        UserData player = DataManager.Instance.userData;
        player.SetClearedStageLevel(10);
        Assert.Empty(service.Reports);

        manager.SignIn();
        Assert.False(manager.HasSignInEnded);
        service.CompleteSignIn!();
        Assert.True(manager.HasSignInEnded);
        player.SetClearedStageLevel(50);
        Assert.Equal(["stage_50", "stages_2 50"], service.Reports);
        Assert.Equal(("PLAYER", "stages_2"), (manager.GetName(), manager.GetRankingID()));
    }

    /// <summary>Without such a service, as on a desktop, the game has windows of its own for achievements and rankings.</summary>
    [Theory]
    [InlineData(Captions.Achievements, eWindowType.AchievementWindow, "achievements")]
    [InlineData(Captions.Ranking, eWindowType.Ranking, "rankings")]
    public void The_settings_lead_to_the_services_pages_or_to_the_games_windows(string caption, eWindowType window, string page)
    {
        using var play = new ShellPlay();
        ShellPlay.Windows.Show(play, eWindowType.Setting);
        KitButton button = Captions.FindButton(Window, caption);
        button.Button.Click();
        Assert.True(ShellPlay.Windows.IsTopWindow(window));

        ShellPlay.Windows.CloseWindow(eWindowResult.Close);
        PhoneService service = SignInToService();
        play.Step(1f);
        button.Button.Click();
        Assert.Equal((eWindowType.Setting, page), (ShownWindow, service.OpenedPage));
    }

    [Fact]
    public void The_button_in_the_settings_signs_the_player_out_and_in()
    {
        using var play = new ShellPlay();
        PhoneService service = SignInToService();
        ShellPlay.Windows.Show(play, eWindowType.SettingAccount);
        KitButton button = Captions.FindButton(Window, Captions.SignOutOfGameService);
        button.Button.Click();
        play.Step(1f);
        Assert.Equal(("", "구글 플레이 로그인"), (service.Id, button.Caption!.Text));
        button.Button.Click();
        service.CompleteSignIn!();
        Assert.Equal("player", service.Id);
    }

    /// <summary>The player has two accounts on other devices. The one that he chooses replaces the account on this device.</summary>
    [Theory]
    [InlineData(null, true)]
    [InlineData("409", false)]
    public void An_account_of_another_device_can_be_played_here(string? serverError, bool isMoved)
    {
        using var play = new ShellPlay();
        SignInToService();
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        ShellPlay.Windows.Show(play, eWindowType.SettingAccount);
        ClickButtonOfTopWindow();
        ClickButtonOfTopWindow();
        var accounts = new AccountListClass
        {
            accountList =
            [
                new() { userNo = 5, nickname = "Sandra", userCharacterData = GetHeroes((eUnitID.GrandKnight, eUnitPosition.A), (eUnitID.Archer, eUnitPosition.None)) },
                new() { userNo = 6, nickname = "Rio", userCharacterData = "" },
            ],
        };
        play.Server.Answer(eServerAPIType.GetAccountList, Json.Write(accounts).ToZip());
        ShellPlay.Windows.Show(play, eWindowType.AccountList);    // shows no account twice when it opens again
        play.Server.Answer(eServerAPIType.GetAccountList, Json.Write(accounts).ToZip());
        PersonRow[] rows = [.. Window.GetComponentsInChildren<PersonRow>()];
        Assert.Equal([1, 0], rows.Select(CountHeroes));

        Captions.FindButton(rows[1].Object, Captions.Change).Button.Click();
        ServerPlay.SentRequest request = play.Server.Requests.Last(request => request.IsFor(eServerAPIType.ChangeDevice));
        Assert.Equal(6, Json.Read<RequestChangeDeviceClass>(request.Data).changeUserNo);
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
        play.Server.Answer(eServerAPIType.ChangeDevice, "OK", serverError);
        Assert.Equal((isMoved, false), (SystemPopupManager.IsShown(), LoadingManager.Instance.Object.ActiveSelf));
        Assert.Equal(isMoved, ShownMessage != Toast.GetMessage(eToastMessage.OccurError));

        // The server may have moved the account although its answer was lost. A save tells it that the account is still played here.
        Assert.Equal(isMoved ? 0 : 1, play.Server.CountRequests(eServerAPIType.JustCheckConnect));

        // After the move, a save from here would overwrite the other account.
        Assert.Equal(isMoved, DataManager.Instance.userData.loadingState == eLoadingDataResult.Loading);

        static void ClickButtonOfTopWindow() => Captions.FindVisibleButton(Window, Captions.ChangeDevice).Button.Click();
        static int CountHeroes(PersonRow row) => row.Object.GetComponentsInChildren<HeroIcon>().Count();
        static string GetHeroes(params (eUnitID Unit, eUnitPosition Position)[] heroes) =>
            Json.Write(heroes.Select(hero => new UserCharacterInfoClass { unitID = hero.Unit, allPosition = hero.Position }).ToArray());
    }

    /// <summary>Signs the player in to a service, as on a phone.</summary>
    static PhoneService SignInToService()
    {
        var service = new PhoneService();
        GameServiceManager.Instance.Service = service;
        GameServiceManager.Instance.SignIn();
        service.CompleteSignIn!();
        return service;
    }

    /// <summary>A service that records all reports. The player is signed in when the test calls <see cref="CompleteSignIn"/>.</summary>
    sealed class PhoneService : IGameService
    {
        public List<string> Reports { get; } = [];
        public Action? CompleteSignIn { get; private set; }

        public string OpenedPage { get; private set; } = "";

        public bool Exists => true;
        public string Id { get; private set; } = "";
        public string Name => Id.ToUpperInvariant();
        public void SignIn(Action ended) => CompleteSignIn = () =>
        {
            Id = "player";
            ended();
        };
        public void SignOut()
        {
            Id = "";
            CompleteSignIn = null;
        }

        public void ReportAchievement(string id) => Reports.Add(id);
        public void ReportScore(string leaderBoard, long score) => Reports.Add($"{leaderBoard} {score}");
        public void ShowAchievements() => OpenedPage = "achievements";
        public void ShowLeaderBoards() => OpenedPage = "rankings";
    }
}
