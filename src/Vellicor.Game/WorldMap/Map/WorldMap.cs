namespace Vellicor.Game;

/// <summary>
/// The world map: four regions, of which one is seen. The forest is the stage ladder as a path, on which the player's marker climbs.
/// </summary>
public sealed partial class WorldMap : SingletonMono_Destroyable<WorldMap>, iMessageBox
{
    internal const float MessageTime = 2.3f;

    /// <summary>The whole screen; the main menu switches it on and off.</summary>
    public SceneObject main { get; private set; } = null!;    // bound by Build

    public WorldMapUI worldMapUI { get; private set; } = null!;

    /// <summary>Map, mine and guild home; one of them is seen.</summary>
    public SceneObject worldMapContainer { get; private set; } = null!;
    public SceneObject worldMapMineContainer { get; private set; } = null!;
    public SceneObject worldMapGuildContainer { get; private set; } = null!;

    [StartUp(StartStep.World, order: 20)]
    static void StartMap() => Instance.Init();

    /// <summary>Once, when the player's record is there. The walk grid is built in the frames that follow.</summary>
    public void Init()
    {
        NodeManager.Instance.Init(MAP_WIDTH, MAP_HEIGHT, FOREST_MAP_COUNT, pivot);
        SetWorldMapMode(eWorldMapMode.Forest);
        DeviceManager.Instance.wipeEvent += DeviceManager_wipeEvent;
    }

    public void SetShow(bool show)
    {
        main.SetActive(show);
        if (show)
            ReturnWorldMap();
        else
            ShowView(null);
    }

    /// <summary>The map is in front, not the mine nor the guild home.</summary>
    public bool IsShow() => worldMapContainer.IsActive;

    /// <summary>Back from the mine or the guild home.</summary>
    public void ReturnWorldMap()
    {
        ShowView(worldMapContainer);
        ShowCurrentMap();
    }

    public bool IsShowStorage() => worldMapUI.IsShow(eWorldMapMenu.Storage);
    public void HideStorage() => worldMapUI.Hide(eWorldMapMenu.Storage);
    public bool IsShowMine() => worldMapMineContainer.IsActive;
    public void HideMine() => ReturnWorldMap();

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) { }

    /// <summary>Nothing lies over the map that a touch would be meant for.</summary>
    internal bool IsTouchable => GameManager.inited && !MessageBoxManager.Instance.IsActiveMessageBox() && !IsShowStorage();

    internal static int ClearedStage => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest);

    internal static void Tell(string text) => Toast.Instance.Show(eToastType.WorldMapMessage, text, userNo: 0, MessageTime);

    void ShowView(SceneObject? view)
    {
        worldMapContainer.SetActive(view == worldMapContainer);
        worldMapMineContainer.SetActive(view == worldMapMineContainer);
        worldMapGuildContainer.SetActive(view == worldMapGuildContainer);
    }
}
