using static Vellicor.Game.eWorldMapMode;

namespace Vellicor.Game;

/// <summary>The list of regions. A blue flag stands where the player is.</summary>
public sealed class WorldMapScroll : Component, iShow
{
    readonly Sprite[] flag = new Sprite[WorldMap.regions.Length];    // bound by Build

    [Window(eMessageBoxType.WorldMapScroll, HidesAssets = true)]
    static SceneObject Build() => Kit.Window<WorldMapScroll>("지역", (window, body) =>
    {
        foreach (eWorldMapMode region in new[] { Island, Forest, IceKingdom, Hellfire })
        {
            const float height = 80f, flagSize = 48f;
            Rect box = body.Take(height);
            KitButton row = KitButton.Build(body.Object, box, "row", () => window.OnClick_Region(region));
            window.flag[(int)region] = Kit.Icon(row.Face, new Rect(20f, (height - flagSize) / 2f, flagSize, flagSize), Util.GetAtlas(eAtlasType.UIIcon), "");
            Kit.Text(row.Face, new Rect(88f, 0f, box.Width - 108f, height - 2f), WorldMap.regions[(int)region].Title, Look.RowTitle with { Size = 24f });
        }
    });

    public void Show()
    {
        for (int i = 0; i < flag.Length; i++)
            flag[i].SpriteName = i == (int)WorldMap.Instance.GetCurrentMapMode() ? "region_flag_blue" : "region_flag_gray";
    }

    void OnClick_Region(eWorldMapMode region)
    {
        SoundManager.PlayButtonClick();
        if (WorldMap.Instance.TryEnter(region))
            this.CloseWindow(eMessageBoxResult.Close);
    }
}
