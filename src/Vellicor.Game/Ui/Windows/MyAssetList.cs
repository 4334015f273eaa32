namespace Vellicor.Game;

/// <summary>All assets of the player, short and in full.</summary>
public sealed class MyAssetList : Component, iShow
{
    ListPanel list = null!;    // bound by Build

    [Window(eMessageBoxType.MyAssetList)]
    public static SceneObject Build() => Kit.Window<MyAssetList>("내 재화 정보", (window, body) =>
    {
        AssetListItem.BuildHeadings(body.Object, body.TakeHeight(24f));
        window.list = body.List(8f * AssetListItem.Pitch + 16f, AssetListItem.Pitch);
    }, WindowSize.Medium);

    public void Show()
    {
        list.Clear();
        for (eAssetType asset = 0; asset < eAssetType.Max; asset++)
            AssetListItem.Build(list.Content).Init(asset);
        list.Reposition();
    }
}
