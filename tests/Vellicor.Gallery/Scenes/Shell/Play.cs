namespace Vellicor.Gallery;

/// <summary>A game in progress, as far as the shell shows it.</summary>
static class Play
{
    static readonly (eAssetType Asset, long Amount)[] assets =
    [
        (eAssetType.Jewel, 12_400), (eAssetType.Gold, 87_300_000), (eAssetType.Silver, 6_900_000), (eAssetType.RebirthPoint, 4_820),
        (eAssetType.DungeonTicket, 3), (eAssetType.PvPTicket, 5), (eAssetType.HonorPoint, 931), (eAssetType.ResetTicket, 3),
    ];

    /// <summary>The main screen over a battle picture, with a player who owns something.</summary>
    public static UIManager Start()
    {
        World.Current.Settings.SetInt("MainServer", 1);
        DataManager.SetMainServer();
        GameOption.Init();
        ItemData.Instance.Init();
        DataManager.Instance.userData = new UserData();
        foreach (var (asset, amount) in assets)
            DataManager.Instance.userData.UpdateAsset(asset, amount * 2);
        GameManager.inited = true;
        DeviceManager.Instance.InitOption();
        SceneObject field = CanvasLayer.Get(eCanvasLayer.Battlefield);
        Kit.Picture(field, new Rect(0f, 0f, Canvas.Width, 572f), new Atlas("Battle"), "bg1");
        UIManager screen = UIManager.Instance;
        screen.Init();
        screen.stage.Text = "STAGE 1284";
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        return screen;
    }
}
