using System.Numerics;

namespace Vellicor.Engine;

/// <summary>A component that answers to the pointer. The object's graphic gives the box; small ones are touched in a larger one.</summary>
public abstract class TouchTarget : Component
{
    /// <summary>The least width and height that a finger finds.</summary>
    public const float MinSize = 56f;

    /// <summary>Switched off, it lets touches pass to what lies behind.</summary>
    public bool IsTouchable { get; set; } = true;

    /// <summary>The box that is touched, in the object's own units, at least <see cref="MinSize"/> wide and tall.</summary>
    public virtual Rect TouchBox
    {
        get
        {
            Rect box = Object.GetComponent<Graphic>()?.Box ?? default;
            float wider = MathF.Max(0f, MinSize - box.Width) / 2f, taller = MathF.Max(0f, MinSize - box.Height) / 2f;
            return new Rect(box.X - wider, box.Y - taller, box.Width + 2f * wider, box.Height + 2f * taller);
        }
    }

    /// <summary>Whether this target wants the movements of a pointer that has gone this far since it was pressed.</summary>
    protected internal virtual bool WantsDrag(Vector2 way) => false;

    protected internal virtual void OnPress(Vector2 place) { }
    protected internal virtual void OnDrag(Vector2 place, Vector2 step) { }
    /// <param name="inside">The pointer is still on the target, so the touch counts.</param>
    protected internal virtual void OnRelease(Vector2 place, bool inside) { }
    protected internal virtual void OnHover(bool over) { }
    /// <summary>True when the turn of the wheel was used.</summary>
    protected internal virtual bool OnWheel(float lines) => false;
}
