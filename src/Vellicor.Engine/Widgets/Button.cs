using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// A button without looks of its own. Background and caption lie on a child object, the <see cref="Face"/>, which shrinks and sinks a little while
/// the button is pressed.
/// </summary>
public sealed class Button : TouchTarget
{
    /// <summary>Seconds that the face needs to sink when the button is pressed.</summary>
    const float PressTime = 0.06f;

    /// <summary>Seconds that the face needs to come back when the button is released.</summary>
    const float ReleaseTime = 0.12f;

    /// <summary>Size of the face when the button is fully pressed, as a part of its usual size.</summary>
    const float PressedScale = 0.97f;

    /// <summary>How far the face has moved down when the button is fully pressed.</summary>
    const float PressedOffset = 3f;

    bool isPressed;
    bool isEnabled = true;
    bool isLocked;

    /// <summary>How far the face has sunk: 0 when released, 1 when fully pressed.</summary>
    float pressProgress;

    /// <summary>Called when the player clicks the button. The handler also has to play the sound of the click.</summary>
    public Action? Clicked { get; set; }

    /// <summary>Called when the button must be drawn differently, because it was pressed, hovered, enabled or locked.</summary>
    public Action? StateChanged { get; set; }

    public bool IsPressed => isPressed;
    public bool IsHovered { get; private set; }

    /// <summary>Whether the button can be clicked. A disabled one still takes touches, so that nothing behind it is clicked by mistake.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set => SetState(ref isEnabled, value);
    }

    /// <summary>Whether the button waits for the answer to a request that it has sent. Until then it can't be clicked.</summary>
    public bool IsLocked
    {
        get => isLocked;
        set => SetState(ref isLocked, value);
    }

    /// <summary>Whether clicks count although the button looks disabled. The handler then tells the player why it can't be used.</summary>
    public bool IsClickableWhenDisabled { get; set; }

    /// <summary>
    /// Whether each click counts, however fast they follow each other. Otherwise a double click counts as a single one. For buttons such as plus and
    /// minus.
    /// </summary>
    public bool AcceptsRapidClicks { get; set; }

    public bool CanClick => isEnabled && !isLocked;

    /// <summary>Whether a click calls <see cref="Clicked"/>. This is also true for a disabled button if <see cref="IsClickableWhenDisabled"/> is set.</summary>
    public bool ReactsToClick => CanClick || (IsClickableWhenDisabled && !isLocked);

    /// <summary>The child object that moves when the button is pressed, or null if nothing does.</summary>
    public SceneObject? Face { get; set; }

    /// <summary>
    /// Clicks the button as the player would. Nothing happens while it is locked. A disabled button only reacts if <see cref="IsClickableWhenDisabled"/> is
    /// set.
    /// </summary>
    public void Click()
    {
        if (ReactsToClick)
            Clicked?.Invoke();
    }

    protected internal override void OnPress(Vector2 position) => SetState(ref isPressed, CanClick);

    protected internal override void OnRelease(Vector2 position, bool isClick)
    {
        SetState(ref isPressed, value: false);
        if (isClick)
            Click();
    }

    protected internal override void OnHover(bool isOver)
    {
        IsHovered = isOver;
        StateChanged?.Invoke();
    }

    protected override void OnDeactivate()
    {
        SetState(ref isPressed, value: false);
        pressProgress = 0f;
        PlaceFace();
    }

    protected override void OnFrame()
    {
        float targetProgress = isPressed ? 1f : 0f;
        if (pressProgress == targetProgress)
            return;
        if (isPressed)
            pressProgress = MathF.Min(1f, pressProgress + FrameTime / PressTime);
        else
            pressProgress = MathF.Max(0f, pressProgress - FrameTime / ReleaseTime);
        PlaceFace();
    }

    /// <summary>Scales the face around the centre of the button, and moves it down.</summary>
    void PlaceFace()
    {
        if (!Face.Exists())
            return;
        float scale = 1f - (1f - PressedScale) * pressProgress;
        Rect box = Object.GetComponent<Graphic>()?.Box ?? default;
        Vector2 offset = box.Centre * (1f - scale);
        Face.LocalScale = new Vector3(scale, scale, 1f);
        Face.LocalPosition = new Vector3(offset.X, offset.Y + PressedOffset * pressProgress, 0f);
    }

    void SetState(ref bool state, bool value)
    {
        if (state == value)
            return;
        state = value;
        StateChanged?.Invoke();
    }
}
