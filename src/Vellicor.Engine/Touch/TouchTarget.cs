using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// A component that reacts to the pointer. It is touched in the box of its object's graphic, or in a larger one if that is too small for a finger.
/// </summary>
public abstract class TouchTarget : Component
{
    /// <summary>Minimal width and height of the area in which a target is touched, in the units of its object.</summary>
    public const float MinSize = 56f;

    /// <summary>Whether the target reacts to the pointer. If it doesn't, touches reach what lies behind it.</summary>
    public bool IsTouchable { get; set; } = true;

    /// <summary>The area in which the target is touched, in the object's own units. It is at least <see cref="MinSize"/> wide and high.</summary>
    public virtual Rect TouchBox
    {
        get
        {
            Rect box = Object.GetComponent<Graphic>()?.Box ?? default;
            float marginX = MathF.Max(0f, MinSize - box.Width) / 2f;
            float marginY = MathF.Max(0f, MinSize - box.Height) / 2f;
            return new Rect(box.X - marginX, box.Y - marginY, box.Width + 2f * marginX, box.Height + 2f * marginY);
        }
    }

    /// <summary>Whether this target wants to follow a pointer that is being dragged.</summary>
    /// <param name="direction">From the position where the pointer was pressed to where it is now.</param>
    protected internal virtual bool WantsDrag(Vector2 direction) => false;

    /// <summary>Called when the pointer is pressed on this target, or when this target takes over a drag.</summary>
    protected internal virtual void OnPress(Vector2 position) { }

    /// <summary>Called when the pressed pointer moves.</summary>
    /// <param name="position">The pointer's new position on the canvas.</param>
    /// <param name="step">How far the pointer has moved since the last call.</param>
    protected internal virtual void OnDrag(Vector2 position, Vector2 step) { }

    /// <summary>Called when the pointer is released, or when another target takes over the drag.</summary>
    /// <param name="isClick">Whether the pointer was both pressed and released on this target.</param>
    protected internal virtual void OnRelease(Vector2 position, bool isClick) { }

    /// <summary>Called when the pointer, while it isn't pressed, moves onto this target or leaves it.</summary>
    protected internal virtual void OnHover(bool isOver) { }

    /// <summary>Called when the mouse wheel turns above this target. Returns whether the target has reacted, so that no other one will.</summary>
    /// <param name="lines">Lines that the wheel scrolls, positive towards the top.</param>
    protected internal virtual bool OnWheel(float lines) => false;
}
