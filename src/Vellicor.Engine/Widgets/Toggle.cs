using System.Numerics;

namespace Vellicor.Engine;

/// <summary>A switch that is on or off. Whoever builds it draws its track and its knob.</summary>
public sealed class Toggle : TouchTarget
{
    /// <summary>Seconds that the knob needs from one end of its track to the other.</summary>
    const float SlideTime = 0.12f;

    bool isOn;

    /// <summary>Position of the knob, from 0 (off) to 1 (on).</summary>
    float knobPosition;

    /// <summary>Called with the new state when the player has moved the switch.</summary>
    public Action<bool>? ChangedByPlayer { get; set; }

    /// <summary>Called in each frame in which the knob moves, with its position from 0 (off) to 1 (on).</summary>
    public Action<float>? KnobMoved { get; set; }

    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            if (!Object.IsActive)
                MoveKnob(value ? 1f : 0f);
        }
    }

    protected internal override void OnRelease(Vector2 position, bool isClick)
    {
        if (!isClick)
            return;
        isOn = !isOn;
        ChangedByPlayer?.Invoke(isOn);
    }

    protected override void OnStart() => MoveKnob(isOn ? 1f : 0f);

    protected override void OnFrame()
    {
        float targetPosition = isOn ? 1f : 0f;
        float direction = isOn ? 1f : -1f;
        if (knobPosition != targetPosition)
            MoveKnob(Math.Clamp(knobPosition + direction * FrameTime / SlideTime, 0f, 1f));
    }

    void MoveKnob(float position)
    {
        knobPosition = position;
        KnobMoved?.Invoke(position);
    }
}
