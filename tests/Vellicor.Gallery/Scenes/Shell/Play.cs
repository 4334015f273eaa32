using Vellicor.Testing;

namespace Vellicor.Gallery;

/// <summary>A game in progress, as far as the shell shows it.</summary>
static class Play
{
    static readonly (eAssetType Asset, long Amount)[] assets =
    [
        (eAssetType.Jewel, 12_400), (eAssetType.Gold, 87_300_000), (eAssetType.Silver, 6_900_000), (eAssetType.RebirthPoint, 4_820),
        (eAssetType.DungeonTicket, 3), (eAssetType.PvPTicket, 5), (eAssetType.HonorPoint, 931), (eAssetType.ResetTicket, 3),
    ];

    /// <summary>The main screen, with a player who owns something and knows the game. The party stands before its enemies.</summary>
    public static UIManager Start()
    {
        Headless.StartPlayer();
        // Requests stay open here: a failed one would be a line in the log.
        WWWManager.Instance.StopRoutines();
        World.Current.SetService<IWeb>(new SilentWeb());
        foreach (var (asset, amount) in assets)
            DataManager.Instance.UpdateAsset(asset, amount - DataManager.Instance.GetAssetAmount(asset));
        DeviceManager.Instance.InitOption();
        UIManager screen = UIManager.Instance;
        screen.Init();
        GameManager.Instance.InitBG();
        GameManager.Instance.SetPause(ePauseReason.Mode, pause: true);
        GameManager.Instance.SetCurrentStage(1284);
        UnitManager.Instance.CreateAllUnit();
        MissionManager.Instance.PassAllMission();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        return screen;
    }

    public static void ShowStage(int stage) => UIManager.Instance.stage.Text = $"{Locale.Text("STAGE")} {stage}";

    /// <summary>Never answers.</summary>
    sealed class SilentWeb : IWeb
    {
        public WebCall Get(Uri address) => new();
        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) => new();
    }
}
