using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Lets the player choose a value by dragging a knob along a track. Whoever builds it draws both.</summary>
public sealed class Slider : TouchTarget
{
    float value;

    /// <summary>Called with the new value when the player has moved the knob.</summary>
    public Action<float>? ChangedByPlayer { get; set; }

    /// <summary>Called with each value that is set, by the player or by the program. Places the knob.</summary>
    public Action<float>? ValueChanged { get; set; }

    /// <summary>Position of the knob, from 0 at the left to 1 at the right.</summary>
    public float Value
    {
        get => value;
        set
        {
            this.value = Math.Clamp(value, 0f, 1f);
            ValueChanged?.Invoke(this.value);
        }
    }

    protected internal override bool WantsDrag(Vector2 direction) => true;
    protected internal override void OnPress(Vector2 position) => MoveKnobTo(position);
    protected internal override void OnDrag(Vector2 position, Vector2 step) => MoveKnobTo(position);

    /// <param name="pointerPosition">Position on the canvas.</param>
    void MoveKnobTo(Vector2 pointerPosition)
    {
        if (!Matrix3x2.Invert(Object.PictureToCanvasMatrix, out Matrix3x2 canvasToPicture))
            return;

        Rect track = Object.GetRequiredComponent<Graphic>().Box;
        float previousValue = value;
        Value = (Vector2.Transform(pointerPosition, canvasToPicture).X - track.X) / track.Width;
        if (value != previousValue)
            ChangedByPlayer?.Invoke(value);
    }
}
