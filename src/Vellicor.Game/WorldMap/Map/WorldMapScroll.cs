using static Vellicor.Game.eWorldMapMode;

namespace Vellicor.Game;

/// <summary>The list of regions. A blue flag stands where the player is, a lock where the way isn't open yet.</summary>
public sealed class WorldMapScroll : Component, iShow
{
    const float RowHeight = 80f, FlagSize = 48f, TextX = 88f, HintY = 46f;

    readonly Sprite[] flag = new Sprite[WorldMap.regions.Length];    // bound by Build
    readonly Label[] mapName = new Label[WorldMap.regions.Length], hints = new Label[WorldMap.regions.Length];

    [Window(eMessageBoxType.WorldMapScroll, HidesAssets = true)]
    static SceneObject Build() => Kit.Window<WorldMapScroll>("지역", (window, body) =>
    {
        foreach (eWorldMapMode region in new[] { Island, Forest, IceKingdom, Hellfire })
        {
            Rect box = body.TakeHeight(RowHeight);
            KitButton row = KitButton.Build(body.Object, box, "row", () => window.OnClick_Region(region));
            row.MarkWhile(() => WorldMap.Instance.HasMark(region));
            window.flag[(int)region] = Kit.Icon(row.Content, new Rect(20f, (RowHeight - FlagSize) / 2f, FlagSize, FlagSize), "");
            window.mapName[(int)region] = Kit.TranslatedLabel(row.Content, new Rect(TextX, 0f, box.Width - TextX - 20f, RowHeight - 2f),
                WorldMap.regions[(int)region].Title, Theme.RowTitle with { Size = 24f });
            window.hints[(int)region] = Kit.Label(row.Content, new Rect(TextX, HintY, box.Width - TextX - 20f, 24f), "", Theme.Hint);
        }
    });

    public void Show()
    {
        foreach (var (i, region) in WorldMap.regions.Index())
        {
            bool isOpen = WorldMap.ClearedStage >= region.OpensAt, isCurrent = i == (int)WorldMap.Instance.GetCurrentMapMode();
            if (isOpen)
                flag[i].SetPicture(Util.GetAtlas(eAtlasType.UIIcon), isCurrent ? "region_flag_blue" : "region_flag_gray");
            else
                flag[i].SetPicture(Kit.Icons, "lock");
            mapName[i].Height = isOpen ? RowHeight - 2f : HintY + 6f;
            mapName[i].Style = mapName[i].Style with { Color = isOpen ? Theme.Caption : Theme.Disabled };
            hints[i].Text = isOpen ? "" : Locale.Text("{0} 스테이지를 클리어해야 합니다.", region.OpensAt.ToNumberFormat());
        }
    }

    void OnClick_Region(eWorldMapMode region)
    {
        SoundManager.PlayButtonClick();
        if (!WorldMap.Instance.TryEnter(region))
            return;
        WorldMap.Instance.ScrollToMark(region);
        this.CloseContainingWindow(eMessageBoxResult.Close);
    }
}
