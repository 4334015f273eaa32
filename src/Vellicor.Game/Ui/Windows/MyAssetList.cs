/*
 * Fills a window with one row per asset type: Build creates the headings and an empty list, and
 * Show replaces the rows.
 */
namespace Vellicor.Game;

public sealed class MyAssetList : Component, iShow
{
    ListPanel list = null!;    // Build sets it.

    [Window(eWindowType.MyAssetList)]
    public static SceneObject Build() => Kit.Window<MyAssetList>("내 재화 정보", (window, body) =>
    {
        AssetListRow.BuildHeadings(body.Object, body.ReserveBox(24f));
        const float visibleRows = 8f;
        window.list = body.List(visibleRows * AssetListRow.Pitch + 16f, AssetListRow.Pitch);
    }, WindowSize.Medium);

    public void Show()
    {
        list.Clear();
        // Max only marks the end of the values and gets no row.
        for (eAssetType asset = 0; asset < eAssetType.Max; asset++)
            AssetListRow.Build(list.Content).Init(asset);
        list.Reposition();
    }
}
