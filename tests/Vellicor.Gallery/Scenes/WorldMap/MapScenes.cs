namespace Vellicor.Gallery;

/// <summary>The world map's regions.</summary>
static class MapScenes
{
    [Scene("map forest")]
    static void Forest(SceneObject canvas) => Open(stage: 320);

    [Scene("map forest, second page")]
    static void SecondPage(SceneObject canvas) => Open(stage: 1284);

    [Scene("map forest, top")]
    static void Top(SceneObject canvas) => Open(stage: 4720);

    [Scene("map islands")]
    static void Islands(SceneObject canvas) => Open(stage: 1284).SetWorldMapMode(eWorldMapMode.Island);

    [Scene("map ice kingdom")]
    static void IceKingdom(SceneObject canvas) => Open(stage: 3100).SetWorldMapMode(eWorldMapMode.IceKingdom);

    [Scene("map hellfire")]
    static void Hellfire(SceneObject canvas) => Open(stage: 7100).SetWorldMapMode(eWorldMapMode.Hellfire);

    [Scene("map list of regions")]
    static void Regions(SceneObject canvas)
    {
        Open(stage: 1284);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapScroll);
    }

    /// <summary>The map of a player who has climbed so far.</summary>
    internal static WorldMap Open(int stage)
    {
        Play.Start();
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, stage);
        DataManager.Instance.userData.SetClearedCurrentStageLevel(eStageMode.Forest, stage);
        DataManager.Instance.userData.userSaveData.nickName = "Sandra";
        WorldMap.Instance.Init();
        while (!NodeManager.Instance.FinishInit())
            World.Current.Step(1f / 60f);
        WorldMap map = WorldMap.Instance;
        map.InitObject();
        map.UpdateMyArmyPos();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        return map;
    }
}
