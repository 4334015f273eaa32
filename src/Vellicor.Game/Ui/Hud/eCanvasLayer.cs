namespace Vellicor.Game;

/// <summary>The layers of the canvas, from back to front. A click goes to the foremost object that accepts it.</summary>
public enum eCanvasLayer
{
    Battlefield = 0,

    /// <summary>The buttons around the battle, the tab bar, and the screen of the open tab.</summary>
    Main = 1,

    /// <summary>The guide who explains the first missions.</summary>
    Guide = 2,

    /// <summary>Covers the game while another battle is prepared.</summary>
    Fade = 3,
    Windows = 4,

    /// <summary>What appears above windows: the upper asset bar, toasts, tooltips and gained assets.</summary>
    Hints = 5,

    /// <summary>Blocks all clicks while the player waits for an answer from the server.</summary>
    Loading = 6,
    SystemPopups = 7,
    PowerSaving = 8,
}
