namespace Vellicor.LocalServer;

/// <summary>Prepares the game's rules for use by the server, which has a game world of its own for them.</summary>
static class GameRules
{
    /// <summary>Loads the item tables of a main server, unless they are loaded already. Some items differ between main servers.</summary>
    public static void SwitchTo(int mainServer)
    {
        if (DataManager.GetMainServer() == mainServer)
            return;
        World.Current.Settings.SetInt("MainServer", mainServer);
        DataManager.SetMainServer();
        ItemData.Instance.Dispose();
        ItemData.Instance.Init();
        DataManager.Instance.userData = new UserData();
    }
}
