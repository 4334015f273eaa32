namespace Vellicor.Game;

/// <summary>
/// The world map: four regions, of which one is seen. The forest is the stage ladder as a path, on which the player's marker climbs.
/// </summary>
public sealed partial class WorldMap : SingletonMono_Destroyable<WorldMap>
{
    /// <summary>The whole screen.</summary>
    public SceneObject main { get; private set; } = null!;    // bound by Build

    /// <summary>Map, mine and guild home; one of them is seen.</summary>
    public SceneObject worldMapContainer { get; private set; } = null!;
    public SceneObject worldMapMineContainer { get; private set; } = null!;
    public SceneObject worldMapGuildContainer { get; private set; } = null!;

    public WorldMapUI worldMapUI { get; private set; } = null!;

    [StartUp(StartStep.World, StartOrder.Map)]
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

    /// <summary>Nobody will remember what lies in the mine's basket and what was counted for other players.</summary>
    public void PrepareToQuit()
    {
        WorldMapMinerData miners = DataManager.Instance.userData.worldMapMinerData;
        if (miners.CanGetOfflineAccureGold())
            miners.GetOfflineAccureGold();
        UpdateOtherUserStageClearCount();
    }

    public bool IsShowStorage() => worldMapUI.IsShowStorage();
    public void HideStorage() => worldMapUI.HideStorage();
    public bool IsShowMine() => worldMapMineContainer.IsActive;
    public void HideMine() => ReturnWorldMap();

    [BackKey(eBackKeyOrder.Storage)]
    static bool HideStorageByBackKey() => BackKeyAttribute.Close(Instance.IsShowStorage(), Instance.HideStorage);

    [BackKey(eBackKeyOrder.Mine)]
    static bool HideMineByBackKey() => BackKeyAttribute.Close(Instance.IsShowMine(), Instance.HideMine);

    internal static int ClearedStage => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest);

    /// <summary>A window that says which stage has to be cleared first.</summary>
    internal static void ShowStageRequirement(string text, int stage) =>
        MessageBoxManager.Instance.Show(null, eMessageBoxType.SimpleOK, Locale.Text(text, stage.ToNumberFormat()));

    /// <summary>Nothing lies over the map that a touch would be meant for.</summary>
    bool CanBeTouched => GameManager.inited && !MessageBoxManager.Instance.IsActiveMessageBox() && !IsShowStorage() && !ChatManager.Instance.IsShow();

    /// <summary>What a touch of something on the map does.</summary>
    internal void HandleTouch(Action action)
    {
        if (!CanBeTouched)
            return;
        SoundManager.PlayButtonClick();
        action();
    }

    internal void OpenWindow(eMessageBoxType window) => HandleTouch(() => MessageBoxManager.Instance.Show(null, window));

    void ShowView(SceneObject? view)
    {
        worldMapContainer.SetActive(view == worldMapContainer);
        worldMapMineContainer.SetActive(view == worldMapMineContainer);
        worldMapGuildContainer.SetActive(view == worldMapGuildContainer);
    }
}
