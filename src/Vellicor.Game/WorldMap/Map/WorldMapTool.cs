namespace Vellicor.Game;

/// <summary>Notes on this machine which edition of the map it has.</summary>
static class WorldMapTool
{
    const string Key = "MapV8";

    [StartUp(StartStep.World, StartOrder.MapEdition)]
    static void Init()
    {
        if (World.Current.Settings.GetInt(Key) != 1)
            World.Current.Settings.SetInt(Key, 1);
    }
}
