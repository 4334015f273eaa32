namespace Vellicor.Game.Tests;

/// <summary>Clicks the buttons of all windows that show something even if nothing is passed to them.</summary>
public class ButtonTests
{
    /// <summary>Windows whose buttons only work while something is going on that this test doesn't start, such as a download.</summary>
    static readonly eWindowType[] excludedWindows = [eWindowType.ResourceDownload];

    /// <summary>
    /// A click on a button that doesn't look disabled must change something that the player notices: what the window or a toast shows, which window is open,
    /// what the server is asked for, and so on.
    /// </summary>
    /// <param name="firstInitial">The windows whose names begin with this letter or a later one, up to the last initial.</param>
    [Theory]
    [InlineData('A', 'G')]
    [InlineData('H', 'R')]
    [InlineData('S', 'Z')]
    public void Every_button_does_something(char firstInitial, char lastInitial)
    {
        using var play = new ShellPlay();
        WorldMap.Instance.Init();
        play.GiveAsset(eAssetType.Jewel, 100_000);
        play.GiveAsset(eAssetType.Gold, 100_000_000);
        InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.PortionDefence)!);
        play.World.Settings.SetText(SupportMail.Key, "help@example.org");
        var deadButtons = new List<string>();
        int clickCount = 0;
        foreach (eWindowType window in Enum.GetValues<eWindowType>().Distinct())
        {
            char initial = window.ToString()[0];
            if (initial < firstInitial || initial > lastInitial || excludedWindows.Contains(window))
                continue;
            var clickedButtons = new HashSet<string>();
            while (TryOpen(play, window) && FindButton(clickedButtons) is { } button)
            {
                string previousScreen = DescribeScreen(play);
                button.Button.Click();
                clickCount++;
                if (DescribeScreen(play) == previousScreen)
                    deadButtons.Add($"{window}: {GetName(button)}");
            }
        }
        Assert.Empty(deadButtons);
        Assert.True(clickCount > 50);
    }

    /// <summary>Opens a window and fills its input fields. Returns false if the window only opens with values, such as an item.</summary>
    static bool TryOpen(ShellPlay play, eWindowType window)
    {
        CloseWindows();
        Toast.Instance.Object.Destroy();    // Otherwise the next toast would wait until this one has been read.
        try
        {
            ShellPlay.Windows.Show(play, window);
        }
        catch (ArgumentException)
        {
            return false;
        }
        foreach (InputField field in Window.GetComponentsInChildren<InputField>())
            field.Text = "Lenka";
        play.Step(0.01f);
        return true;
    }

    /// <summary>Finds the next button that can be clicked. Of several buttons with the same caption or icon, as in the rows of a list, only the first is clicked.</summary>
    static KitButton? FindButton(HashSet<string> clickedButtons) =>
        Window.GetComponentsInChildren<KitButton>()
            .FirstOrDefault(button => button.Object.IsActive && button.CanClick && !button.IsChosen && clickedButtons.Add(GetName(button)));

    static string GetName(KitButton button) => button.Caption?.Text ?? button.Icon?.SpriteName ?? button.Object.Name;

    /// <summary>All that a click can change at once.</summary>
    static string DescribeScreen(ShellPlay play)
    {
        var desktop = (HeadlessDesktop)play.World.GetService<IBrowser>();
        SceneObject[] visibleObjects = [ShellPlay.Windows.GetTopWindow() ?? play.World.Root, Toast.Instance.Object, ToolTip.Instance.Object];
        IEnumerable<string> texts = visibleObjects.SelectMany(parent => parent.GetComponentsInChildren<Label>()).Where(label => label.Object.IsActive).Select(label => label.Text);
        IEnumerable<string> pictures = visibleObjects.SelectMany(parent => parent.GetComponentsInChildren<Sprite>()).Where(sprite => sprite.Object.IsActive).Select(sprite => sprite.SpriteName);
        return string.Join('|', [
            $"{ShownWindow} {play.Server.Requests.Count} {play.World.FocusedField is not null}", $"{desktop.LastOpenedPage}", desktop.Text, .. texts, .. pictures]);
    }
}
