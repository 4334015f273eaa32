namespace Vellicor.Game.Tests;

/// <summary>The marks of the tabs at the lower edge of the main screen, as the player sees them.</summary>
static class TabMarks
{
    /// <summary>Seconds for which a tab only has a mark for what can't wait, after the player has left it.</summary>
    const float RestTime = 1800f;

    /// <summary>Seconds of play after which all marks are up to date.</summary>
    public const float MarkDelay = 10f;

    public static bool IsMarked(eMainMenu tab) => MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().ElementAt((int)tab).Object.ShowsMark();

    /// <summary>Lets the player open a tab and leave it again.</summary>
    public static void LookInto(eMainMenu tab)
    {
        MainMenu.Instance.ShowMenu(tab, reload: false);
        OpenTab(eMainMenu.Artifact);
    }

    /// <summary>
    /// Lets the computer sleep for the time in which the tabs rest. Then the player comes back, and closes the window with what the party has earned meanwhile.
    /// </summary>
    public static void SleepUntilTabsCallAgain(this Headless play)
    {
        play.World.Step(RestTime);
        new Newcomer(play).Touch(MainMenu.Instance.GetCurrentMenu());
        play.Step(MarkDelay);
        CloseWindows();
    }
}
