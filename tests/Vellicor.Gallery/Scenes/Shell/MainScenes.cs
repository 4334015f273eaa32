namespace Vellicor.Gallery;

/// <summary>The main screen in its states.</summary>
static class MainScenes
{
    [Scene("main screen")]
    static void MainScreen(SceneObject canvas) => Play.Start();

    [Scene("main screen, menu open")]
    static void MenuOpen(SceneObject canvas)
    {
        Play.Start().OnClick_MoreInfo();
        AssetUI.Instance.AddAsset(eAssetType.DungeonTicket, eAssetType.PvPTicket, eAssetType.Silver, eAssetType.HonorPoint);
    }
}
