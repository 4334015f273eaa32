using System.Numerics;

namespace Vellicor.Engine;

/// <summary>A value that is dragged along a track.</summary>
public sealed class Slider : TouchTarget
{
    float value;

    /// <summary>Told when the player moved the knob; not when the code did.</summary>
    public Action<float>? ChangedByPlayer { get; set; }

    /// <summary>Told whenever the value is another one, to place knob and filling.</summary>
    public Action<float>? ValueChanged { get; set; }

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get => value;
        set
        {
            this.value = Math.Clamp(value, 0f, 1f);
            ValueChanged?.Invoke(this.value);
        }
    }

    protected internal override bool WantsDrag(Vector2 way) => true;
    protected internal override void OnPress(Vector2 place) => Follow(place);
    protected internal override void OnDrag(Vector2 place, Vector2 step) => Follow(place);

    void Follow(Vector2 place)
    {
        if (!Matrix3x2.Invert(Object.PictureToCanvasMatrix, out Matrix3x2 back))
            return;
        Rect box = Object.GetRequiredComponent<Graphic>().Box;
        float before = value;
        Value = (Vector2.Transform(place, back).X - box.X) / box.Width;
        if (value != before)
            ChangedByPlayer?.Invoke(value);
    }
}
