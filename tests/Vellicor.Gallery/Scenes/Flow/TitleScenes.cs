namespace Vellicor.Gallery;

/// <summary>The title screen on its way from the servers to the game.</summary>
static class TitleScenes
{
    const string Servers = "28,1,0,0|29,0,1,2|30,0,0,0|26,0,0,2|20,0,1,1|1,0,0,0";

    [Scene("title")]
    static void Title(SceneObject canvas) => Open().ShowSelectServerResult();

    [Scene("title main servers")]
    static void MainServers(SceneObject canvas) => Open().ShowSelectMainServerList();

    [Scene("title accounts")]
    static void Accounts(SceneObject canvas) => Open().OnClick_SelectServer();

    [Scene("title new account")]
    static void NewAccount(SceneObject canvas) => Open(new ServerAccountListClass()).ShowSelectServerResult();

    [Scene("title account choice")]
    static void Choice(SceneObject canvas)
    {
        Open().OnClick_SelectServer();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ConfirmSelectServer, Util.GetJustServerName(0), "Sandra");
    }

    [Scene("title failure")]
    static void Failure(SceneObject canvas) => Open().OnResult(eServerAPIType.GetMainServerURL, eServerResult.ERROR, "");

    [Scene("title closed files")]
    static void ClosedFiles(SceneObject canvas) =>
        Open().ShowClosedFiles(["/home/sandra/.local/share/Vellicor/machine-id", "/home/sandra/.local/share/Vellicor/settings.json"], () => { });

    [Scene("title restored game")]
    static void Restored(SceneObject canvas) => Open().ShowRestored(() => { });

    static StartManager Open(ServerAccountListClass? accounts = null)
    {
        Play.Start();
        GameManager.inited = false;
        StartManager title = StartManager.Instance;
        title.Init();
        World.Current.Settings.SetInt("LastMainServer", 26);
        title.OnResult(eServerAPIType.GetServerList, eServerResult.OK, Servers);
        accounts ??= new ServerAccountListClass
        {
            list =
            [
                new() { server = 0, slot = 0, nickname = "Sandra", createTime = Util.GetAddDayTime(-80) },
                new() { server = 0, slot = 1, nickname = "Hero2041", createTime = Util.GetAddDayTime(-3) },
                new() { server = 1, slot = 0, nickname = "Rio", createTime = Util.GetAddDayTime(-12) },
            ],
        };
        ServerAccountManager.Instance.OnResult(eServerAPIType.GetServerAccountList, eServerResult.OK, accounts);
        return title;
    }
}
