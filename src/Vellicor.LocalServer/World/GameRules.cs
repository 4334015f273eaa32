namespace Vellicor.LocalServer;

/// <summary>The game's rules in the server's own world. Some of their tables depend on the main server.</summary>
static class GameRules
{
    public static void SwitchTo(int main)
    {
        if (DataManager.GetMainServer() == main)
            return;
        World.Current.Settings.SetInt("MainServer", main);
        DataManager.SetMainServer();
        ItemData.Instance.Dispose();
        ItemData.Instance.Init();
        DataManager.Instance.userData = new UserData();
    }
}
