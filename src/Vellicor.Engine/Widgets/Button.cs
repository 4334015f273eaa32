using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// Can be pressed. What it looks like hangs below it: the object shrinks and sinks a little while it is held.
/// The handler plays the click.
/// </summary>
public sealed class Button : TouchTarget
{
    const float PressTime = 0.06f, ReleaseTime = 0.12f, PressedScale = 0.97f, PressedDown = 3f;

    float pressed;
    bool isHeld, isEnabled = true, isLocked;

    public Action? Clicked { get; set; }

    /// <summary>Told when the look has to change: pressed, hovered, enabled.</summary>
    public Action? StateChanged { get; set; }

    public bool IsPressed => isHeld;
    public bool IsHovered { get; private set; }

    /// <summary>Off, the button looks disabled. It still takes touches, so that what lies behind is not touched by mistake.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set => Set(ref isEnabled, value);
    }

    /// <summary>A request of this button is running.</summary>
    public bool IsLocked
    {
        get => isLocked;
        set => Set(ref isLocked, value);
    }

    /// <summary>Clicks count although the button looks disabled: the handler says why it can't be done.</summary>
    public bool IsClickableWhenDisabled { get; set; }

    /// <summary>Hands are quick here, or the second touch is meant: each counts, where others take a double click for one.</summary>
    public bool AcceptsRapidClicks { get; set; }

    public bool CanClick => isEnabled && !isLocked;

    /// <summary>Moves while the button is held: the object that carries plate and caption.</summary>
    public SceneObject? Face { get; set; }

    public void Click()
    {
        if (CanClick || IsClickableWhenDisabled && !isLocked)
            Clicked?.Invoke();
    }

    protected internal override void OnPress(Vector2 place) => Set(ref isHeld, CanClick);

    protected internal override void OnRelease(Vector2 place, bool inside)
    {
        Set(ref isHeld, value: false);
        if (inside)
            Click();
    }

    protected internal override void OnHover(bool over)
    {
        IsHovered = over;
        StateChanged?.Invoke();
    }

    protected override void OnDeactivate()
    {
        Set(ref isHeld, value: false);
        pressed = 0f;
        PlaceFace();
    }

    protected override void OnFrame()
    {
        float goal = isHeld ? 1f : 0f;
        if (pressed == goal)
            return;
        pressed = isHeld ? MathF.Min(1f, pressed + FrameTime / PressTime) : MathF.Max(0f, pressed - FrameTime / ReleaseTime);
        PlaceFace();
    }

    void PlaceFace()
    {
        if (!Face.Exists())
            return;
        float scale = 1f - (1f - PressedScale) * pressed;
        Rect box = Object.GetComponent<Graphic>()?.Box ?? default;
        Vector2 kept = box.Centre * (1f - scale);
        Face.LocalScale = new Vector3(scale, scale, 1f);
        Face.LocalPosition = new Vector3(kept.X, kept.Y + PressedDown * pressed, 0f);
    }

    void Set(ref bool field, bool value)
    {
        if (field == value)
            return;
        field = value;
        StateChanged?.Invoke();
    }
}
