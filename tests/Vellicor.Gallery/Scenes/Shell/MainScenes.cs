namespace Vellicor.Gallery;

/// <summary>Scenes with the main screen alone.</summary>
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
