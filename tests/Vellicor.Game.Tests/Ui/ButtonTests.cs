namespace Vellicor.Game.Tests;

/// <summary>Clicks the buttons of all windows that show something even if nothing is passed to them.</summary>
public sealed class ButtonTests : IDisposable
{
    /// <summary>Windows whose buttons only work while something is going on that this test doesn't start, such as a download.</summary>
    static readonly eWindowType[] excludedWindows = [eWindowType.ResourceDownload];

    readonly ShellPlay play = new();

    /// <summary>How many buttons were clicked.</summary>
    int clicks;

    public void Dispose() => play.Dispose();

    /// <summary>
    /// The player must notice that a click has done something: it changes what the window or a message shows, opens a page, or asks the server for something.
    /// Buttons that look disabled needn't do anything.
    /// </summary>
    [Theory]
    //          windows from  to
    [InlineData('A',          'G')]
    [InlineData('H',          'R')]
    [InlineData('S',          'Z')]
    public void A_click_on_any_button_of_any_window_does_something(char firstInitial, char lastInitial)
    {
        BecomeRich();

        List<string> buttonsWithoutEffect = [];
        foreach (eWindowType window in FindWindows(firstInitial, lastInitial))
            buttonsWithoutEffect.AddRange(ClickAllButtons(window));

        Assert.Empty(buttonsWithoutEffect);
        Assert.True(clicks > 50, $"Only {clicks} buttons were found.");
    }

    /// <summary>Gives the player what buttons may need.</summary>
    void BecomeRich()
    {
        WorldMap.Instance.Init();
        Own(eAssetType.Jewel, 100_000);
        Own(eAssetType.Gold, 100_000_000);
        Own(eItemID.PortionDefence);
        play.World.Settings.SetText(SupportMail.Key, "help@example.org");
    }

    /// <summary>All windows whose names begin with a letter between two others.</summary>
    static IEnumerable<eWindowType> FindWindows(char firstInitial, char lastInitial) =>
        Enum.GetValues<eWindowType>().Distinct().Except(excludedWindows).Where(window => window.ToString()[0] >= firstInitial && window.ToString()[0] <= lastInitial);

    /// <summary>Clicks each button of a window, which is opened anew each time. Returns those after whose click everything was as before.</summary>
    List<string> ClickAllButtons(eWindowType window)
    {
        List<string> buttonsWithoutEffect = [];
        var clickedButtons = new HashSet<string>();
        while (TryOpen(window) && FindButton(clickedButtons) is { } button)
        {
            string previousScreen = DescribeScreen();
            button.Button.Click();
            clicks++;
            if (DescribeScreen() == previousScreen)
                buttonsWithoutEffect.Add($"{window}: {GetName(button)}");
        }
        return buttonsWithoutEffect;
    }

    /// <summary>Opens a window and fills its input fields. Returns false if the window only opens with values, such as an item.</summary>
    bool TryOpen(eWindowType window)
    {
        CloseWindows();
        Toast.Instance.Object.Destroy();    // Otherwise the next toast would wait until this one has been read.
        try
        {
            WindowManager.Instance.Show(play, window);
        }
        catch (ArgumentException)
        {
            return false;
        }
        foreach (InputField field in Window.GetComponentsInChildren<InputField>())
            field.Text = "Lenka";
        Wait(seconds: 0.01f);
        return true;
    }

    /// <summary>Finds the next button that can be clicked. Of several buttons with the same caption or icon, as in the rows of a list, only the first is clicked.</summary>
    static KitButton? FindButton(HashSet<string> clickedButtons) =>
        Window.GetComponentsInChildren<KitButton>()
            .FirstOrDefault(button => button.Object.IsActive && button.CanClick && !button.IsChosen && clickedButtons.Add(GetName(button)));

    static string GetName(KitButton button) => button.Caption?.Text ?? button.Icon?.SpriteName ?? button.Object.Name;

    /// <summary>All that a click can change at once.</summary>
    string DescribeScreen()
    {
        var desktop = (HeadlessDesktop)play.World.GetService<IBrowser>();
        SceneObject[] visibleObjects = [WindowManager.Instance.GetTopWindow() ?? play.World.Root, Toast.Instance.Object, ToolTip.Instance.Object];
        IEnumerable<string> texts = visibleObjects.SelectMany(part => part.GetVisibleTexts());
        IEnumerable<string> pictures = visibleObjects.SelectMany(part => part.GetComponentsInChildren<Sprite>()).Where(sprite => sprite.Object.IsActive).Select(sprite => sprite.SpriteName);
        return string.Join('|', [
            $"{ShownWindow} {play.Server.Requests.Count} {play.World.FocusedField is not null}", $"{desktop.LastOpenedPage}", desktop.Text, .. texts, .. pictures]);
    }
}
