namespace Vellicor.Gallery;

/// <summary>The title screen, on which the player chooses a main server and an account, and the messages that can appear there.</summary>
static class TitleScenes
{
    /// <summary>The main servers in the form in which the load server sends them, see <see cref="ServerList"/>.</summary>
    const string MainServerList = "28,1,0,0|29,0,1,2|30,0,0,0|26,0,0,2|20,0,1,1|1,0,0,0";

    /// <summary>The main server on which the player has played last.</summary>
    const int LastMainServer = 26;

    const int NormalServer = 0;

    [Scene("title")]
    static void Title(SceneObject canvas) => OpenTitle(CreateAccounts()).ShowAccountToPlay();

    /// <summary>The player has no account on the chosen main server yet.</summary>
    [Scene("title new account")]
    static void NewAccount(SceneObject canvas) => OpenTitle(new ServerAccountListClass()).ShowAccountToPlay();

    [Scene("title main servers")]
    static void MainServers(SceneObject canvas) => OpenTitle(CreateAccounts()).ShowMainServers();

    [Scene("title accounts")]
    static void Accounts(SceneObject canvas) => OpenTitle(CreateAccounts()).OnClick_AccountRow();

    /// <summary>The player has chosen an account from the list, and the game asks for confirmation.</summary>
    [Scene("title account choice")]
    static void ConfirmationOfAccount(SceneObject canvas)
    {
        OpenTitle(CreateAccounts()).OnClick_AccountRow();
        WindowManager.Instance.Show(null, eWindowType.ConfirmSelectServer, Util.GetServerKindName(NormalServer), "Sandra");
    }

    /// <summary>The game can't reach its server.</summary>
    [Scene("title failure")]
    static void FailedConnection(SceneObject canvas) =>
        OpenTitle(CreateAccounts()).OnResult(eServerAPIType.GetMainServerURL, eServerResult.ERROR, "");

    /// <summary>The game isn't allowed to read some of its files.</summary>
    [Scene("title closed files")]
    static void UnreadableFiles(SceneObject canvas)
    {
        string[] files = ["/home/sandra/.local/share/Vellicor/machine-id", "/home/sandra/.local/share/Vellicor/settings.json"];
        OpenTitle(CreateAccounts()).ShowClosedFiles(files, continueStart: () => { });
    }

    /// <summary>The saved game was damaged, and is restored from a backup.</summary>
    [Scene("title restored game")]
    static void RestoredGame(SceneObject canvas) => OpenTitle(CreateAccounts()).ShowRestored(time: "2026-01-04 21:47:12", continueStart: () => { });

    /// <summary>Opens the title screen when the lists of servers and accounts have arrived.</summary>
    /// <param name="accounts">The player's accounts on the chosen main server.</param>
    static StartManager OpenTitle(ServerAccountListClass accounts)
    {
        ExampleGame.Start();
        GameManager.HasGameBegun = false;
        World.Current.Settings.SetInt("LastMainServer", LastMainServer);
        StartManager title = StartManager.Instance;
        title.Init();
        title.OnResult(eServerAPIType.GetServerList, eServerResult.OK, MainServerList);
        ServerAccountManager.Instance.OnResult(eServerAPIType.GetServerAccountList, eServerResult.OK, accounts);
        return title;
    }

    /// <summary>Creates two accounts on the normal server and one on the beginners' server.</summary>
    static ServerAccountListClass CreateAccounts() => new()
    {
        list =
        [
            new() { server = NormalServer, slot = 0, nickname = "Sandra", createTime = Util.GetAddDayTime(-80) },
            new() { server = NormalServer, slot = 1, nickname = "Hero2041", createTime = Util.GetAddDayTime(-3) },
            new() { server = ServerAccountInfo.BeginnersServer, slot = 0, nickname = "Rio", createTime = Util.GetAddDayTime(-12) },
        ],
    };
}
