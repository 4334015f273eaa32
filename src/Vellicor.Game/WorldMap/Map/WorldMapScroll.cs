/*
 * Lists the regions as clickable rows and lets the player switch between them. Build stores each
 * row's picture and labels under the region's enum number, while Show fills them by position in
 * WorldMap.regions, so the two orders must agree. A click tries to enter the region and, if that
 * works, scrolls to its mark and closes the window.
 */
using static Vellicor.Game.eWorldMapMode;

namespace Vellicor.Game;

/// <summary>The list of regions. A blue flag stands where the player is, a lock where the way isn't open yet.</summary>
public sealed class WorldMapScroll : Component, iShow
{
    const float RowHeight = 80f;

    readonly Sprite[] flag = new Sprite[WorldMap.regions.Length];    // bound by Build
    readonly Label[] mapName = new Label[WorldMap.regions.Length], hints = new Label[WorldMap.regions.Length];

    [Window(eMessageBoxType.WorldMapScroll, HidesAssets = true)]
    static SceneObject Build() => Kit.Window<WorldMapScroll>("지역", (window, body) =>
    {
        // This sets only the order on screen. A region missing here would leave null entries that
        // Show then uses.
        foreach (eWorldMapMode region in new[] { Island, Forest, IceKingdom, Hellfire })
        {
            ListRow row = Kit.ClickableRow(body.Object, body.TakeHeight(RowHeight), () => window.OnClick_Region(region));
            row.RowButton.MarkWhile(() => WorldMap.Instance.HasMark(region));
            window.flag[(int)region] = row.AddIcon("");
            window.mapName[(int)region] = row.AddTitle(Locale.Text(WorldMap.regions[(int)region].Title));
            window.mapName[(int)region].Style = Theme.RowTitle with { Size = 24f };
            window.hints[(int)region] = row.AddLine();
        }
    });

    public void Show()
    {
        foreach (var (i, region) in WorldMap.regions.Index())
        {
            // Reaching the stage exactly is enough: with OpensAt at 100, a cleared stage of 99
            // shows the lock and 100 a flag.
            bool isOpen = WorldMap.ClearedStage >= region.OpensAt, isCurrent = i == (int)WorldMap.Instance.GetCurrentMapMode();
            if (isOpen)
                flag[i].SetPicture(Util.GetAtlas(eAtlasType.UIIcon), isCurrent ? "region_flag_blue" : "region_flag_gray");
            else
                flag[i].SetPicture(Kit.Icons, "lock");
            mapName[i].Style = mapName[i].Style with { Color = isOpen ? Theme.Caption : Theme.Disabled };
            hints[i].Text = isOpen ? "" : Locale.Text("{0} 스테이지를 클리어해야 합니다.", region.OpensAt.ToNumberFormat());
        }
    }

    void OnClick_Region(eWorldMapMode region)
    {
        SoundManager.PlayButtonClick();
        // A refused region leaves the list open, so the player can pick another.
        if (!WorldMap.Instance.TryEnter(region))
            return;
        WorldMap.Instance.ScrollToMark(region);
        this.CloseContainingWindow(eMessageBoxResult.Close);
    }
}
