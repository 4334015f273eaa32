using System.Numerics;

namespace Vellicor.Engine;

/// <summary>A switch with two places.</summary>
public sealed class Toggle : TouchTarget
{
    const float SlideTime = 0.12f;

    float shown;
    bool isOn;

    /// <summary>Told when the player moved the switch; not when the code did.</summary>
    public Action<bool>? ChangedByPlayer { get; set; }

    /// <summary>Told each frame in which the knob moves, with its place from 0 to 1.</summary>
    public Action<float>? KnobMoved { get; set; }

    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            if (!Object.IsActive)
                Show(value ? 1f : 0f);
        }
    }

    protected internal override void OnRelease(Vector2 place, bool inside)
    {
        if (!inside)
            return;
        isOn = !isOn;
        ChangedByPlayer?.Invoke(isOn);
    }

    protected override void OnStart() => Show(isOn ? 1f : 0f);

    protected override void OnFrame()
    {
        float goal = isOn ? 1f : 0f;
        if (shown != goal)
            Show(Math.Clamp(shown + (isOn ? 1f : -1f) * FrameTime / SlideTime, 0f, 1f));
    }

    void Show(float place)
    {
        shown = place;
        KnobMoved?.Invoke(place);
    }
}
