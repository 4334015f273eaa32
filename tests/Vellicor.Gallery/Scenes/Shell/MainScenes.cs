namespace Vellicor.Gallery;

/// <summary>Scenes with the main screen alone.</summary>
static class MainScenes
{
    [Scene("main screen")]
    static void MainScreen(SceneObject canvas) => ExampleGame.Start();

    /// <summary>The menu of the upper right corner is open, and the bar at the top shows six assets instead of four.</summary>
    [Scene("main screen, menu open")]
    static void MainScreenWithOpenMenu(SceneObject canvas)
    {
        UIManager screen = ExampleGame.Start();
        screen.OnClick_Menu();
        AssetUI.Instance.AddCounters(eAssetType.DungeonTicket, eAssetType.PvPTicket, eAssetType.Silver, eAssetType.HonorPoint);
    }

    /// <summary>The sign for the pause and the menu's buttons need the same room.</summary>
    [Scene("main screen, menu open behind a question")]
    static void QuestionWithOpenMenu(SceneObject canvas)
    {
        MainScreenWithOpenMenu(canvas);
        WindowManager.Instance.Show(null, eWindowType.SimpleConfirm, Locale.Text("게임을 종료할까요?"));
    }
}
