namespace Vellicor.Game;

/// <summary>
/// Marks the method that builds a window: static, without parameters, gives a <see cref="SceneObject"/>. It runs when the
/// window is first opened. What the window shows it gets through <see cref="iShow"/> and its kin.
/// </summary>
public sealed class WindowAttribute(eMessageBoxType type) : RoomAttribute
{
    public eMessageBoxType Type => type;
}
