using System.Globalization;

namespace Vellicor.Testing;

/// <summary>What somebody can do to the game.</summary>
public enum eDeed
{
    /// <summary>X and Y say how far from the middle, as shares of the thing's box. Without a name the thing is the whole screen.</summary>
    Touch,
    /// <summary>From the middle of a thing, so many units to the right and down.</summary>
    Drag,
    /// <summary>X lines of the mouse wheel over a thing.</summary>
    Turn,
    /// <summary>The escape key.</summary>
    Escape,
    /// <summary>A text into the field that takes it, with Enter at the end.</summary>
    Write,
    /// <summary>Holds the direction keys for a second.</summary>
    Steer,
    /// <summary>From the ladder into a fight or a room of this name.</summary>
    Go,
    /// <summary>A room asks something over all that is open, as when an answer comes late.</summary>
    Ask,
    /// <summary>All windows are taken away, as by a fight that begins. Nobody does so while something runs in one of them.</summary>
    Sweep,
    /// <summary>Looks on for X seconds.</summary>
    Watch,
    /// <summary>From now on the server answers like this: an <see cref="eLine"/>.</summary>
    Server,
    /// <summary>Puts the window out of sight, or brings it back.</summary>
    Hide,
    /// <summary>Turns to another program for X seconds or more: the window stays in sight, and has the keys again by the next touch.</summary>
    Leave,
    /// <summary>The machine sleeps for X seconds.</summary>
    Doze,
    /// <summary>The cross of the window.</summary>
    Close,
    /// <summary>The power fails. X hours later the game is started again.</summary>
    Kill,
    /// <summary>Goes home and looks whether all is well.</summary>
    Rest,
}

/// <summary>One thing that somebody does. It is written as it stands in code: a list of them can be played again in a test.</summary>
/// <param name="On">The thing's place in the scene, or another word that the deed needs.</param>
public readonly record struct Deed(eDeed What, string On = "", float X = 0f, float Y = 0f)
{
    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"new({What}{(On.Length > 0 ? $", \"{On}\"" : "")}{(X != 0f ? $", X: {X}f" : "")}{(Y != 0f ? $", Y: {Y}f" : "")})");
}
