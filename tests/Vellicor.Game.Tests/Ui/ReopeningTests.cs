using System.Text.RegularExpressions;

namespace Vellicor.Game.Tests;

/// <summary>Opens all windows twice that need no values.</summary>
public sealed partial class ReopeningTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>A closed window stays in memory. Without care, a list would have each row twice when the window opens again.</summary>
    [Fact]
    public void A_window_that_is_opened_again_shows_the_same_as_before()
    {
        OwnSomethingOfEachKind();
        Dictionary<eWindowType, string[]> firstContents = OpenAllWindows().ToDictionary(window => window.Type, window => window.Content);

        foreach (var (type, content) in OpenAllWindows())
            Assert.Equal(firstContents[type], content);
    }

    [Fact]
    public void Everything_lies_inside_its_window_and_no_row_lies_on_another_even_if_the_window_is_opened_again()
    {
        OwnSomethingOfEachKind();

        foreach (var (type, _) in OpenAllWindows().Concat(OpenAllWindows()))
        {
            Assert.Empty(LayoutCheck.FindFaults(play.World));
            foreach (Grid list in Window.GetComponentsInChildren<Grid>())
                Assert.True(HasRowsSideBySide(list), $"Some rows of {type} cover each other.");
        }
    }

    static void OwnSomethingOfEachKind()
    {
        WorldMap.Instance.Init();
        Util.SendMail("", Reward.Asset(eAssetType.Jewel, 5));
        DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[0].allocated = true;
        Own(eItemID.Sword);
        Own(eItemID.Staff);
    }

    /// <summary>Opens one window after the other, and returns what it shows, from back to front. Those that need values, such as an item, are left out.</summary>
    static IEnumerable<(eWindowType Type, string[] Content)> OpenAllWindows()
    {
        int openedWindows = 0;
        foreach (eWindowType type in Enum.GetValues<eWindowType>().Distinct().Where(TryOpen))
        {
            openedWindows++;
            Wait(seconds: 0.15f);
            yield return (type, [.. Window.GetVisibleTexts().Select(text => $"{type}: {WhatChangesWithTime().Replace(text, "0")}")]);
        }
        Assert.True(openedWindows > 50);
    }

    /// <summary>Closes all windows and opens another one. Returns false if that only opens with values.</summary>
    static bool TryOpen(eWindowType window)
    {
        CloseWindows();
        try
        {
            OpenWindow(window);
            return true;
        }
        catch (ArgumentException exception) when (exception is not ArgumentOutOfRangeException)    // which would be a mistake of the window
        {
            return false;
        }
    }

    static bool HasRowsSideBySide(Grid list)
    {
        List<SceneObject> rows = [.. list.Object.Children.Where(row => row.IsActive)];
        return rows.DistinctBy(row => row.LocalPosition).Count() == rows.Count;
    }

    /// <summary>Remaining seconds, and the dots of a waiting time.</summary>
    [GeneratedRegex(@"[\d.]+")]
    private static partial Regex WhatChangesWithTime();
}
