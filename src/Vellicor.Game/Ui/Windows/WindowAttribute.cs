namespace Vellicor.Game;

/// <summary>
/// Marks the method that builds a window: static, without parameters, gives a <see cref="SceneObject"/>. It runs when the
/// window is first opened. What the window shows it gets through <see cref="iShow"/> and its kin. How the rest of the screen
/// treats the window is said here too.
/// </summary>
public sealed class WindowAttribute(eMessageBoxType type) : RegisteredAttribute
{
    public eMessageBoxType Type => type;

    /// <summary>The asset bar stays away: the window needs the player's whole attention, or the space.</summary>
    public bool HidesAssets { get; init; }

    /// <summary>The line of other players' deeds stays away.</summary>
    public bool HidesTicker { get; init; }

    /// <summary>The player types or pays here: the clock is set behind the window, without a box that covers it.</summary>
    public bool IsUndisturbed { get; init; }

    /// <summary>The battle waits until the window has gone.</summary>
    public bool Pauses { get; init; }

    /// <summary>The back key does nothing here.</summary>
    public bool IgnoresBackKey { get; init; }
}
