namespace Vellicor.Game.Tests;

/// <summary>A world in which a main server has been chosen and the texts are the Korean ones of the code.</summary>
static class OnServer
{
    public static World Start(int mainServer)
    {
        var world = new World();
        Choose(mainServer);
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1);
        return world;
    }

    public static void Choose(int mainServer)
    {
        World.Current.Settings.SetInt("MainServer", mainServer);
        DataManager.SetMainServer();
        ItemData.Instance.Init();
    }
}
