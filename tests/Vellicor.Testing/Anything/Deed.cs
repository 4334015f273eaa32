using System.Globalization;

namespace Vellicor.Testing;

/// <summary>What somebody can do to the game.</summary>
public enum eDeed
{
    /// <summary>X and Y say where on the thing, as shares of its box.</summary>
    Touch,
    /// <summary>From the middle of a thing, so many units to the right and down.</summary>
    Drag,
    /// <summary>X lines.</summary>
    Turn,
    /// <summary>The escape key.</summary>
    Escape,
    /// <summary>Into the field that takes it, with Enter at the end.</summary>
    Write,
    /// <summary>Holds a direction key for a second.</summary>
    Steer,
    /// <summary>Goes from the ladder into a fight of this name.</summary>
    Fight,
    /// <summary>X seconds.</summary>
    Watch,
    /// <summary>The way to the server changes to the state of this number.</summary>
    Server,
    /// <summary>Puts the window out of sight, or brings it back.</summary>
    Hide,
    /// <summary>The machine sleeps for X seconds.</summary>
    Doze,
    /// <summary>The cross of the window.</summary>
    Close,
    /// <summary>The power fails. X hours later the game is started again.</summary>
    Kill,
    /// <summary>Goes home and sees whether all is well.</summary>
    Rest,
}

/// <summary>One thing that somebody does. It is written as it stands in code, so that a list of them can be played again in a test.</summary>
/// <param name="On">The thing's place in the scene, or the text that is typed.</param>
public readonly record struct Deed(eDeed What, string On = "", float X = 0.5f, float Y = 0.5f)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"new({What}, \"{On}\", {X}f, {Y}f)");
}
