namespace Vellicor.LocalServer;

/// <summary>Loads the game's tables of items and heroes for the server, which calculates with the same rules as the game.</summary>
static class GameRules
{
    /// <summary>Loads the item and hero tables of a main server, unless they are loaded already. Some rules differ between main servers.</summary>
    public static void EnsureLoadedFor(int mainServer)
    {
        bool isLoaded = DataManager.GetMainServer() == mainServer;
        if (isLoaded)
            return;

        ChangeMainServerOfGame(mainServer);
        ReloadTables();
    }

    static void ChangeMainServerOfGame(int mainServer)
    {
        const string settingReadByDataManager = "MainServer";
        World.Current.Settings.SetInt(settingReadByDataManager, mainServer);
        DataManager.SetMainServer();
    }

    static void ReloadTables()
    {
        ItemData.Instance.Dispose();
        ItemData.Instance.Init();
        DataManager.Instance.userData = new UserData();    // contains the heroes
    }
}
