using System.Globalization;

namespace Vellicor.Testing;

/// <summary>What can happen to the game: what a player does, and what the computer and the server do.</summary>
public enum eActionType
{
    /// <summary>Clicks a control, or a point of the screen when there is no target. X and Y are the distance from the centre, as a ratio of the size.</summary>
    Click,

    /// <summary>Drags the pointer from the centre of a control, by X units to the right and Y units down.</summary>
    Drag,

    /// <summary>Turns the mouse wheel by X lines over a control.</summary>
    UseWheel,

    PressEscape,

    /// <summary>Types the target text into the field that has the focus, and presses Enter.</summary>
    TypeText,

    /// <summary>Holds the direction keys for one second. X and Y are the direction.</summary>
    HoldDirection,

    /// <summary>Goes from the stage ladder to the battle or screen with this name.</summary>
    Enter,

    /// <summary>Lets a part of the game ask the player a question while other windows are open. That also happens when an answer of the server comes late.</summary>
    AskQuestion,

    /// <summary>Closes all windows without a result, as a starting battle does. It is skipped while something runs in a window.</summary>
    CloseAllWindows,

    /// <summary>Does nothing for X seconds.</summary>
    LetTimePass,

    /// <summary>Changes how the server answers from now on. The target is the name of an <see cref="eServerState"/>.</summary>
    SetServer,

    /// <summary>Minimises the window, or restores it.</summary>
    Minimise,

    /// <summary>Switches to another program for at least X seconds. The window stays visible, and gets the focus back with the next input.</summary>
    LoseFocus,

    /// <summary>Puts the computer to sleep for X seconds.</summary>
    Sleep,

    /// <summary>Closes the window.</summary>
    CloseGame,

    /// <summary>Ends the process without warning, as a power failure does. The game is started again X hours later.</summary>
    KillGame,

    /// <summary>Returns to the stage ladder and checks that the game is in order, see <see cref="HomeCheck"/>.</summary>
    CheckAtHome,
}

/// <summary>One action. Its text is C# code, so that a list of actions can be copied into a test and repeated there.</summary>
/// <param name="Target">The path of the control in the scene, or another text that the action needs.</param>
public readonly record struct PlayerAction(eActionType Type, string Target = "", float X = 0f, float Y = 0f)
{
    public override string ToString()
    {
        string target = Target.Length > 0 ? $", \"{Target}\"" : "";
        string x = X != 0f ? string.Create(CultureInfo.InvariantCulture, $", X: {X}f") : "";
        string y = Y != 0f ? string.Create(CultureInfo.InvariantCulture, $", Y: {Y}f") : "";
        return $"new({Type}{target}{x}{y})";
    }
}
