namespace Vellicor.Game;

/// <summary>
/// The world map with its four regions, of which one is shown at a time. The path through the forest stands for the stage ladder, and the player's
/// marker walks along this path. The forest's mine and the guild's home are shown in place of the map.
/// </summary>
public sealed partial class WorldMap : SingletonComponent<WorldMap>
{
    /// <summary>The parent of everything that the map's tab shows.</summary>
    public SceneObject TabContent { get; private set; } = null!;    // assigned by Build

    /// <summary>The view of the regions. It is inactive while the mine or the guild's home is shown.</summary>
    public SceneObject regionsView { get; private set; } = null!;

    /// <summary>The parent of the forest's mine, which is shown in place of the regions.</summary>
    public SceneObject mineView { get; private set; } = null!;

    /// <summary>The parent of the guild's home, which is shown in place of the regions.</summary>
    public SceneObject guildView { get; private set; } = null!;

    public WorldMapUI worldMapUI { get; private set; } = null!;

    internal static int ClearedStage => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);

    /// <summary>Whether a touch is meant for the map, because no window, storage or chat lies over it.</summary>
    bool CanBeTouched => GameManager.HasGameBegun && !WindowManager.Instance.IsAnyWindowOpen() && !worldMapUI.IsStorageShown() && !ChatManager.Instance.IsShown();

    [StartUp(StartStep.World, StartOrder.Map)]
    static void StartMap() => Instance.Init();

    /// <summary>Shows the forest, and starts to build its walk grid, which takes several frames. Called once, after the player's save is loaded.</summary>
    public void Init()
    {
        ForestGrid.Instance.Init(GridColumnsPerPage, GridRowsPerPage, ForestPageCount, gridOrigin);
        ShowRegion(eMapRegion.Forest);
        DeviceManager.Instance.Swiped += ChangeRegionBySwipe;
    }

    public void SetTabShown(bool show)
    {
        TabContent.SetActive(show);
        if (show)
            ReturnToRegions();
        else
            ShowView(null);
    }

    /// <summary>Whether the regions are shown, and not the mine, the guild's home or another tab.</summary>
    public bool IsShown() => regionsView.IsActive;

    /// <summary>Shows the regions again after the mine or the guild's home.</summary>
    public void ReturnToRegions()
    {
        ShowView(regionsView);
        ShowCurrentRegion();
    }

    /// <summary>
    /// Called before the game is saved and closed. Gives the player the gold in the mine's basket, because saves don't contain the basket. Also tells the
    /// server how many stages the other players on the map have cleared.
    /// </summary>
    public void PrepareToQuit()
    {
        WorldMapMinerData miners = DataManager.Instance.userData.worldMapMinerData;
        if (miners.HasGoldInBasket())
            miners.CollectBasket();
        ReportClearedStages();
    }

    public bool IsMineShown() => mineView.IsActive;

    [BackKey(eBackKeyOrder.Storage)]
    static bool HideStorageByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.worldMapUI.IsStorageShown(), Instance.worldMapUI.HideStorage);

    [BackKey(eBackKeyOrder.Mine)]
    static bool HideMineByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsMineShown(), Instance.ReturnToRegions);

    /// <summary>Opens a window that says which stage the player has to clear first.</summary>
    /// <param name="text">The Korean text with {0} where the stage belongs.</param>
    internal static void ShowStageRequirement(string text, int stage) =>
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, Locale.Text(text, stage.ToNumberFormat()));

    /// <summary>Plays the click's sound and runs the action, unless something lies over the map. All buttons on the map call this method.</summary>
    internal void RunIfTouchable(Action action)
    {
        if (!CanBeTouched)
            return;
        SoundManager.PlayButtonClick();
        action();
    }

    /// <summary>Plays the sound of a click and opens a window, unless something lies over the map.</summary>
    internal void OpenWindow(eWindowType window) => RunIfTouchable(() => WindowManager.Instance.Show(null, window));

    /// <summary>Plays the sound of a click and opens a window that shows a value, unless something lies over the map.</summary>
    internal void OpenWindow<T>(eWindowType window, T value) => RunIfTouchable(() => WindowManager.Instance.Show(null, window, value));

    /// <summary>Shows the regions, the mine or the guild's home, and hides the other two.</summary>
    /// <param name="view">One of the three containers, or null to hide all.</param>
    void ShowView(SceneObject? view)
    {
        regionsView.SetActive(view == regionsView);
        mineView.SetActive(view == mineView);
        guildView.SetActive(view == guildView);
    }
}
