namespace Vellicor.Game;

/// <summary>
/// Registers the method that builds a window. The method must be static and without parameters, and return a <see cref="SceneObject"/>.
/// It is called when the window is opened for the first time. One of the window's components fills it on each opening, through
/// <see cref="iShow"/> or an interface like it. The properties here say how the rest of the screen behaves while the window is open.
/// </summary>
public sealed class WindowAttribute(eWindowType type) : RegisteredAttribute
{
    public eWindowType Type => type;

    /// <summary>Whether the asset bar is hidden while the window is open.</summary>
    public bool HidesAssets { get; init; }

    /// <summary>
    /// Whether the game must not cover this window with the message that it waits for the server's time. The message would disturb a player who is typing, for
    /// example.
    /// </summary>
    public bool IsUndisturbed { get; init; }

    /// <summary>Whether the battle is paused while the window is open.</summary>
    public bool PausesBattle { get; init; }

    /// <summary>Whether the window stays open when the player presses the back key.</summary>
    public bool IgnoresBackKey { get; init; }
}
