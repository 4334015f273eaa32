using Vellicor.Testing;

namespace Vellicor.Gallery;

/// <summary>Starts a game for scenes that show the main screen, or windows over it.</summary>
static class ExampleGame
{
    /// <summary>The stage that the player of most scenes has reached.</summary>
    public const int UsualStage = 1284;

    /// <summary>What the player owns.</summary>
    static readonly (eAssetType Asset, long Amount)[] assets =
    [
        (eAssetType.Jewel, 12_400),
        (eAssetType.Gold, 87_300_000),
        (eAssetType.Silver, 6_900_000),
        (eAssetType.RebirthPoint, 4_820),
        (eAssetType.DungeonTicket, 3),
        (eAssetType.PvPTicket, 5),
        (eAssetType.HonorPoint, 931),
        (eAssetType.ResetTicket, 3),
    ];

    /// <summary>Opens the main screen for an experienced player. The battle is paused, with the party facing its enemies.</summary>
    public static UIManager Start()
    {
        Headless.StartPlayer();

        // Requests must stay open: the log would contain a line for each that fails, which counts as a fault of the scene.
        WWWManager.Instance.StopRoutines();
        World.Current.SetService<IWeb>(new SilentWeb());

        foreach (var (asset, amount) in assets)
        {
            long missingAmount = amount - DataManager.Instance.GetAssetAmount(asset);
            DataManager.Instance.UpdateAsset(asset, missingAmount);
        }

        DeviceManager.Instance.ApplyOptions();
        UIManager screen = UIManager.Instance;
        screen.Init();
        GameManager.Instance.InitBG();
        GameManager.Instance.SetPause(ePauseReason.Mode, pause: true);
        GameManager.Instance.SetCurrentStage(UsualStage);
        UnitManager.Instance.CreateAllUnits();
        MissionManager.Instance.SkipAllMissions();
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        return screen;
    }

    /// <summary>Writes another stage at the top of the battle, without changing the battle.</summary>
    public static void ShowStage(int stage) => UIManager.Instance.StageLabel.Text = $"{Locale.Text("STAGE")} {stage.ToNumberFormat()}";

    /// <summary>Stands in for a server that never answers.</summary>
    sealed class SilentWeb : IWeb
    {
        public WebCall Get(Uri address) => new();
        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) => new();
    }
}
