using static Vellicor.Game.eMapRegion;

namespace Vellicor.Game;

/// <summary>The window with the list of regions. A blue flag stands at the current region, and a lock at those that aren't open yet.</summary>
public sealed class RegionList : Component, iShow
{
    const float RowHeight = 80f;

    // The parts of the rows that change. Each of these arrays has an element for each region, in the order of eMapRegion. BuildRow fills them.
    readonly Sprite[] stateIcons = new Sprite[WorldMap.regions.Length];
    readonly Label[] nameLabels = new Label[WorldMap.regions.Length], hintLabels = new Label[WorldMap.regions.Length];

    [Window(eWindowType.RegionList, HidesAssets = true)]
    static SceneObject Build() => Kit.Window<RegionList>("지역", (window, body) =>
    {
        foreach (eMapRegion region in new[] { Island, Forest, IceKingdom, Hellfire })
            window.BuildRow(body, region);
    });

    void BuildRow(Body body, eMapRegion region)
    {
        int index = (int)region;
        ListRow row = Kit.ClickableRow(body.Object, body.ReserveBox(RowHeight), () => OnClick_Region(region));
        row.RowButton.MarkWhile(() => WorldMap.Instance.HasMark(region));
        stateIcons[index] = row.AddIcon("");
        nameLabels[index] = row.AddTitle(Locale.Text(WorldMap.regions[index].Title));
        nameLabels[index].Style = Theme.RowTitle with { Size = 24f };
        hintLabels[index] = row.AddLine();
    }

    public void Show()
    {
        for (int i = 0; i < WorldMap.regions.Length; i++)
            UpdateRow(i, WorldMap.regions[i]);
    }

    /// <summary>Shows whether a region is the current one, open or locked. The row of a locked region names the stage that opens it.</summary>
    void UpdateRow(int index, WorldMap.Region region)
    {
        bool isOpen = WorldMap.ClearedStage >= region.OpensAt;
        bool isCurrent = index == (int)WorldMap.Instance.CurrentRegion;
        if (isOpen)
            stateIcons[index].SetPicture(Util.GetAtlas(eAtlasType.UIIcon), isCurrent ? "region_flag_blue" : "region_flag_gray");
        else
            stateIcons[index].SetPicture(Kit.Icons, "lock");

        nameLabels[index].Style = nameLabels[index].Style with { Color = isOpen ? Theme.Caption : Theme.Disabled };
        hintLabels[index].Text = isOpen ? "" : Locale.Text("{0} 스테이지를 클리어해야 합니다.", region.OpensAt.ToNumberFormat());
    }

    void OnClick_Region(eMapRegion region)
    {
        SoundManager.PlayButtonClick();
        if (WorldMap.Instance.TryEnter(region))
            this.CloseContainingWindow(eWindowResult.Close);
    }
}
