namespace Vellicor.Game.Tests;

public class AccountTests
{
    [Fact]
    public void The_account_that_is_shown_is_the_one_that_will_be_played()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        ServerAccountManager accounts = ServerAccountManager.Instance;
        GiveAccounts(("Old", 0, 3), ("Other", 0, 5), ("Young", 1, 2));
        Assert.Equal("Old", accounts.GetAccountToPlay().nickname);    // without a stored choice, the first account is shown
        accounts.Choose(accounts.GetServerAccountList(0)[1]);
        Assert.Equal("Other", accounts.GetAccountToPlay().nickname);
        accounts.Choose(accounts.GetServerAccountList(1)[0]);
        Assert.Equal((1, 2), (accounts.GetAccountToPlay().server, accounts.GetAccountToPlay().slot));

        GiveAccounts(("Old", 0, 3), ("Young", 0, 6));    // the account was moved from the beginners' server
        Assert.Equal("Young", accounts.GetAccountToPlay().nickname);
        accounts.Choose(accounts.GetServerAccountList(1)[0]);
        Assert.True(accounts.GetAccountToPlay() is { isNew: true, server: 1, slot: 0 });
        Assert.Equal(Util.Now(), accounts.createTimeOfAccountToPlay);

        // The next start offers the account that was chosen last, also among accounts with the same name.
        foreach (int chosen in (ReadOnlySpan<int>)[2, 1, 0])
        {
            GiveAccounts(("Twin", 0, 3), ("Twin", 0, 5), ("Twin", 1, 5));
            ServerAccountInfo choice = accounts.GetServerAccountList(chosen / 2)[chosen % 2];
            accounts.Choose(choice);
            GiveAccounts(("Twin", 0, 3), ("Twin", 0, 5), ("Twin", 1, 5));
            Assert.Equal((choice.server, choice.slot), (accounts.GetAccountToPlay().server, accounts.GetAccountToPlay().slot));
        }
    }

    /// <summary>
    /// On the oldest main server, a new player must choose an account before the game can start. Opening and closing the list of accounts mustn't change
    /// whether it can.
    /// </summary>
    [Fact]
    public void Opening_the_list_of_accounts_changes_nothing_on_the_title_screen()
    {
        using Headless game = Headless.NewPlayer(seed: 1, mainServer: 1);
        GameManager.HasGameBegun = false;
        StartManager title = StartManager.Instance;
        GiveAccounts(("", 0, 3));
        Assert.False(CanStart());
        Assert.Equal("새 계정", title.GetAccountText());
        OpenAndCloseList();
        Assert.False(CanStart());
        ServerAccountManager.Instance.Choose(ServerAccountManager.Instance.GetServerAccountList(0)[0]);
        title.ShowChosenAccount();
        OpenAndCloseList();
        Assert.True(CanStart());

        bool CanStart() => title.Object.GetComponentsInChildren<Label>().Single(label => label.Text == "TOUCH TO START").Object.IsActive;

        void OpenAndCloseList()
        {
            title.OnClick_AccountRow();
            Assert.False(CanStart());
            DeviceManager.Instance.HandleBackKey();
            game.Step(1f);
        }
    }

    /// <summary>When the settings are lost, the game must offer the player's only account, and not a new one.</summary>
    [Fact]
    public void A_player_without_settings_finds_the_only_account()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        GiveAccounts(("Young", 1, 0));
        Assert.Equal("Young", ServerAccountManager.Instance.GetAccountToPlay().nickname);
    }

    /// <summary>Accounts are moved from the beginners' server after thirty days, but not on the local server, which has no address.</summary>
    [Theory]
    [InlineData("https://games.example", 29, "Young(1일 남음)")]
    [InlineData("https://games.example", 31, "Young")]
    [InlineData("", 29, "Young")]
    public void Beginners_see_how_long_they_can_stay(string serverAddress, int ageInDays, string expectedText)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        game.World.Settings.SetText("ServerAddress", serverAddress);
        string createTime = Util.GetAddTime(-ageInDays * (long)Util.DaySeconds);
        var account = new ServerAccountInfo { nickname = "Young", server = 1, createTime = createTime };
        Assert.Equal(expectedText, ServerAccountRow.GetText(account));
    }

    /// <summary>Main server 7 has closed: only those who already have an account there can play on it.</summary>
    [Theory]
    [InlineData(20, false, true)]
    [InlineData(7, true, true)]
    [InlineData(7, false, false)]
    public void A_closed_main_server_takes_no_new_accounts(int mainServer, bool hasAccount, bool isAccepted)
    {
        using Headless game = Headless.NewPlayer(seed: 1, mainServer);
        GameManager.HasGameBegun = false;
        StartManager title = StartManager.Instance;
        WindowManager windows = WindowManager.Instance;
        title.Init();
        GiveAccounts(hasAccount ? [("Older", 1, 2), ("Old", 1, 3)] : []);
        title.OnClick_AccountRow();
        title.Object.Find<ServerAccountRow>(hasAccount ? "Old" : Locale.Text(Captions.NewAccount)).OnClick_Select();
        Assert.Equal(isAccepted ? eWindowType.ConfirmSelectServer : eWindowType.SimpleOK, windows.GetTopWindowType());
        if (isAccepted)
            windows.GetTopWindow()!.GetRequiredComponent<ConfirmSelectServer>().OnClick_SetServer();
        else
            windows.CloseWindow(eWindowResult.Confirm);
        Assert.Equal(isAccepted, title.CanGoBackToMainServers());    // the list has closed

        title.OnClick_TouchToStart();
        Assert.Equal((isAccepted, !isAccepted), (!title.IsNewUserOnThisServer(), windows.IsTopWindow(eWindowType.SimpleOK)));
        Assert.Equal(isAccepted ? mainServer : -1, game.World.Settings.GetInt("LastMainServer", -1));
        if (hasAccount)
            Assert.Equal((1, 3), (DataManager.GetServer(), DataManager.GetSlot()));
    }

    static void GiveAccounts(params IEnumerable<(string Nickname, int Server, int Slot)> accounts) =>
        ServerAccountManager.Instance.OnResult(eServerAPIType.GetServerAccountList, eServerResult.OK, new ServerAccountListClass
        {
            list = [.. accounts.Select(account => new ServerAccountListInfoClass { nickname = account.Nickname, server = account.Server, slot = account.Slot })],
        });
}
