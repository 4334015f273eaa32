using System.Text.RegularExpressions;

namespace Vellicor.Game.Tests;

/// <summary>A closed window stays in memory with everything that it has shown. This opens all windows twice that need no values.</summary>
public partial class ReopeningTests
{
    /// <summary>Without care, a list would have each row twice, or all its rows at the same position. Everything must also lie inside its window.</summary>
    [Fact]
    public void A_window_that_is_opened_again_has_the_same_content()
    {
        using var play = new ShellPlay();
        WorldMap.Instance.Init();
        Util.SendMail("", Reward.Asset(eAssetType.Jewel, 5));
        DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[0].allocated = true;
        InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Sword)!);
        InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff)!);
        int openedWindows = 0;
        foreach (eWindowType type in Enum.GetValues<eWindowType>().Distinct())
        {
            string[]? firstContent = OpenAndRead(play, type);
            if (firstContent is null)
                continue;
            openedWindows++;
            Assert.Equal(firstContent, OpenAndRead(play, type));
        }
        Assert.True(openedWindows > 50);
    }

    /// <summary>What a window shows, from back to front. Returns null if the window only opens with values, such as an item.</summary>
    static string[]? OpenAndRead(ShellPlay play, eWindowType type)
    {
        CloseWindows();
        try
        {
            ShellPlay.Windows.Show(play, type);
        }
        catch (ArgumentException exception) when (exception is not ArgumentOutOfRangeException)    // which would be a mistake of the window
        {
            return null;
        }
        play.Step(0.15f);
        SceneObject window = Window;
        foreach (Grid grid in window.GetComponentsInChildren<Grid>())
        {
            List<SceneObject> rows = [.. grid.Object.Children.Where(row => row.IsActive)];
            Assert.True(rows.DistinctBy(row => row.LocalPosition).Count() == rows.Count, $"Some rows of {type} cover each other.");
        }
        Assert.Empty(LayoutCheck.FindFaults(play.World));
        return [.. window.GetVisibleTexts().Select(text => $"{type}: {WhatChangesWithTime().Replace(text, "0")}")];
    }

    /// <summary>Remaining seconds, and the dots of a waiting time.</summary>
    [GeneratedRegex(@"[\d.]+")]
    private static partial Regex WhatChangesWithTime();
}
