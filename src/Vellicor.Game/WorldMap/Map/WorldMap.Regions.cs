using static Vellicor.Game.eMapRegion;

namespace Vellicor.Game;

/// <summary>The regions of the map, and how the player gets from one to the next.</summary>
public sealed partial class WorldMap
{
    const int ForestPageCount = 6;

    /// <param name="Name">The name of the region in the files that list landmarks and rivers, and in the names of pictures.</param>
    /// <param name="Title">The Korean name that the player reads.</param>
    /// <param name="Pages">The number of pictures that lie one above the other, or 0 for the sea, which is a single picture of another size.</param>
    /// <param name="Height">The height of the land up to which the player can scroll.</param>
    /// <param name="OpensAt">The stage of the forest that the player must have cleared to enter the region.</param>
    internal sealed record Region(string Name, string Title, int Pages, float Height, int OpensAt);

    /// <summary>All regions, in the order of eMapRegion.</summary>
    internal static readonly Region[] regions =
    [
        new("forest",      "풍요의 숲", ForestPageCount, 3600f,   0),
        new("sea",         "자원섬",    0,                1466.2f, 0),
        new("ice kingdom", "얼음 왕국", 3,                1800f,   CommonDefinition.CAN_ENTER_ICE_KINGDOM),
        new("hellfire",    "나락",      3,                1800f,   CommonDefinition.CAN_ENTER_HELLFIRE),
    ];

    /// <summary>The height of the line below the title with the remaining time of the islands' season.</summary>
    const float SeasonHeight = 22f;

    /// <summary>The scrollable land of each region, in the order of eMapRegion.</summary>
    readonly MapScroll[] scrolls = new MapScroll[regions.Length];    // assigned by Build
    Label titleLabel = null!, seasonLabel = null!;
    KitButton previousButton = null!, nextButton = null!;
    SceneObject titleContainer = null!, landContainer = null!;

    /// <summary>
    /// The last region that the player reaches with the button that leads from region to region. On main servers from 21 on, only the list of regions leads to
    /// hellfire.
    /// </summary>
    static eMapRegion LastRegion => DataManager.IsMainServerFrom21 ? IceKingdom : Hellfire;

    eMapRegion PreviousRegion => CurrentRegion - 1;
    eMapRegion NextRegion => CurrentRegion + 1;

    public eMapRegion CurrentRegion { get; private set; }

    /// <summary>Shows a region, whether or not the player may enter it.</summary>
    /// <param name="region">The region. A value that eMapRegion doesn't have hides all regions.</param>
    public void ShowRegion(eMapRegion region)
    {
        CurrentRegion = region;
        SetTitleShown(show: true);
        UpdateTitle();
        bool isAnyRegionShown = Enum.IsDefined(region);
        previousButton.IsEnabled = isAnyRegionShown && region != Forest;
        nextButton.IsEnabled = isAnyRegionShown && region < LastRegion;
        for (int i = 0; i < scrolls.Length; i++)
            scrolls[i].Object.SetActive(i == (int)region);
        worldMapUI.ShowButtons(region);
    }

    /// <summary>Shows the region's name, and in the sea also the remaining time of the season.</summary>
    internal void UpdateTitle()
    {
        IslandData islandData = DataManager.Instance.userData.islandData;
        titleLabel.Text = Locale.Text(regions.ElementAtOrDefault((int)CurrentRegion)?.Title ?? "");

        // The season's number is 0 until the server has answered.
        bool hasSeason = CurrentRegion == Island && islandData.GetCurrentSeason() > 0;
        const float marginWithoutSeason = 2f;
        titleLabel.Height = titleArea.Height - (hasSeason ? SeasonHeight : marginWithoutSeason);
        seasonLabel.Object.SetActive(hasSeason);
        string remainTime = islandData.GetRemainingTimeText();
        string seasonState = islandData.IsSeasonOver() ? remainTime : Phrase.TimeLeft(remainTime);
        seasonLabel.Text = Phrase.NameAndValue(Locale.Text("시즌"), seasonState);
    }

    /// <summary>Updates everything that depends on the current region.</summary>
    public void ShowCurrentRegion() => ShowRegion(CurrentRegion);

    public void SetTitleShown(bool show) => titleContainer.SetActive(show);

    /// <summary>Hides the regions and their title while the storage covers them, and shows them again afterwards.</summary>
    internal void SetCoveredByStorage(bool isCovered)
    {
        SetTitleShown(!isCovered);
        landContainer.SetActive(!isCovered);
    }

    public void OnClick_NextRegion() => RunIfTouchable(() => TryEnter(NextRegion));
    public void OnClick_PreviousRegion() => RunIfTouchable(() => GoTo(PreviousRegion));
    public void OnClick_Regions() => OpenWindow(eWindowType.RegionList);

    /// <summary>Goes to the next or the previous region when the player has swiped over the screen.</summary>
    public void ChangeRegionBySwipe(eSwipeDirection direction)
    {
        if (!IsShown() || !CanBeTouched)
            return;
        bool wantsNextRegion = direction == eSwipeDirection.Right;
        bool wantsPreviousRegion = direction == eSwipeDirection.Left;
        if (wantsNextRegion && nextButton.IsEnabled)
            TryEnter(NextRegion);
        else if (wantsPreviousRegion && previousButton.IsEnabled)
            GoTo(PreviousRegion);
    }

    /// <summary>Goes to a region if it is open to the player. If not, a toast says which stage must be cleared first.</summary>
    internal bool TryEnter(eMapRegion region)
    {
        int requiredStage = regions[(int)region].OpensAt;
        if (ClearedStage < requiredStage)
        {
            Toast.Show("{0} 스테이지를 클리어해야 합니다.", requiredStage.ToNumberFormat());
            return false;
        }
        GoTo(region);
        return true;
    }

    /// <summary>
    /// Shows the region that the player has chosen, from its first building with a red dot on. The forest is six views high, so he could scroll past it.
    /// </summary>
    void GoTo(eMapRegion region)
    {
        ShowRegion(region);
        ScrollToMark(region);
    }
}
