using static Vellicor.Game.eWorldMapMode;

namespace Vellicor.Game;

/// <summary>Which region is seen, and the ways from one to the next.</summary>
public sealed partial class WorldMap
{
    const int FOREST_MAP_COUNT = 6;

    /// <param name="Name">As pictures and places are named.</param>
    /// <param name="Pages">The islands lie in one picture of their own.</param>
    /// <param name="Height">How much of the land can be seen.</param>
    /// <param name="OpensAt">The stage of the forest that has to be cleared.</param>
    internal sealed record Region(string Name, string Title, int Pages, float Height, int OpensAt);

    internal static readonly Region[] regions =
    [
        // in the order of eWorldMapMode
        new("forest",      "풍요의 숲", FOREST_MAP_COUNT, 3600f,   0),
        new("sea",         "자원섬",    0,                1466.2f, 0),
        new("ice kingdom", "얼음 왕국", 3,                1800f,   CommonDefinition.CAN_ENTER_ICE_KINGDOM),
        new("hellfire",    "나락",      3,                1800f,   CommonDefinition.CAN_ENTER_HELLFIRE),
    ];

    const float SeasonHeight = 22f;

    readonly MapScroll[] scrolls = new MapScroll[regions.Length];    // bound by Build
    Label titleLabel = null!, seasonLabel = null!;
    KitButton prevButton = null!, nextButton = null!;
    SceneObject worldMapTitleContainer = null!, regionsContainer = null!;
    eWorldMapMode currentMapMode;

    public eWorldMapMode GetCurrentMapMode() => currentMapMode;

    /// <param name="mode">One that doesn't exist shows no region.</param>
    public void SetWorldMapMode(eWorldMapMode mode)
    {
        currentMapMode = mode;
        SetShowWorldMapTitle(show: true);
        ShowTitle();
        prevButton.IsEnabled = mode is > Forest and <= Hellfire;
        nextButton.IsEnabled = mode >= Forest && mode < LastRegion;
        for (int i = 0; i < scrolls.Length; i++)
            scrolls[i].Object.SetActive(i == (int)mode);
        worldMapUI.ShowButtons(mode);
    }

    /// <summary>The region's name, and in the sea how long its season still runs.</summary>
    internal void ShowTitle()
    {
        IslandData islands = DataManager.Instance.userData.islandData;
        titleLabel.Text = Locale.Text(regions.ElementAtOrDefault((int)currentMapMode)?.Title ?? "");
        bool hasSeason = currentMapMode == Island && islands.GetCurrentSeason() > 0;    // once the server has told it
        titleLabel.Height = titleArea.Height - (hasSeason ? SeasonHeight : 2f);
        seasonLabel.Object.SetActive(hasSeason);
        string time = islands.GetRemainTime();
        seasonLabel.Text = Phrase.NameAndValue(Locale.Text("시즌"), islands.IsFinishedSeason() ? time : Phrase.Left(time));
    }

    /// <summary>Shows the current region anew.</summary>
    public void ShowCurrentMap() => SetWorldMapMode(currentMapMode);

    public void SetShowWorldMapTitle(bool show) => worldMapTitleContainer.SetActive(show);

    /// <summary>The storage covers all of it.</summary>
    internal void SetCoveredByStorage(bool isCovered)
    {
        SetShowWorldMapTitle(!isCovered);
        regionsContainer.SetActive(!isCovered);
    }

    public void OnClick_NextMap() => HandleTouch(() => TryEnter(currentMapMode + 1));
    public void OnClick_PrevMap() => HandleTouch(() => SetWorldMapMode(currentMapMode - 1));
    public void OnClick_WorldMapScroll() => OpenWindow(eMessageBoxType.WorldMapScroll);

    /// <summary>Regions lie beside each other like pages.</summary>
    public void DeviceManager_wipeEvent(eSwipeDirection direction)
    {
        if (!IsShow() || !CanBeTouched)
            return;
        if (direction == eSwipeDirection.Right && nextButton.IsEnabled)
            TryEnter(currentMapMode + 1);
        else if (direction == eSwipeDirection.Left && prevButton.IsEnabled)
            SetWorldMapMode(currentMapMode - 1);
    }

    /// <summary>Goes to a region, or tells what is missing.</summary>
    internal bool TryEnter(eWorldMapMode mode)
    {
        int opensAt = regions[(int)mode].OpensAt;
        if (ClearedStage < opensAt)
        {
            Toast.Show("{0} 스테이지를 클리어해야 합니다.", opensAt.ToNumberFormat());
            return false;
        }
        SetWorldMapMode(mode);
        return true;
    }

    /// <summary>On the newest servers the way ends in the ice; only the list of regions leads further.</summary>
    static eWorldMapMode LastRegion => DataManager.GetServerGroup() > 4 ? IceKingdom : Hellfire;
}
