namespace Vellicor.Gallery;

/// <summary>A game in progress, as far as the shell shows it.</summary>
static class Play
{
    /// <summary>The main screen over a battle picture, with a player who owns something.</summary>
    public static UIManager Start()
    {
        DataManager.Instance.userData = new UserData();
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
