using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// Scrolls a content that is longer than its panel, with the pointer or the mouse wheel. The content glides on when it is released, and springs back
/// when it was dragged beyond its end. The object must also carry a <see cref="Panel"/> that clips.
/// </summary>
public sealed class ScrollPanel : TouchTarget
{
    /// <summary>Distance that the content scrolls for one line of the mouse wheel.</summary>
    const float WheelStep = 72f;

    /// <summary>How fast a gliding content slows down: its speed falls by the factor e in 1/5 second.</summary>
    const float Friction = 5f;

    /// <summary>The friction of a content that the player holds. It ends the speed of an earlier drag, so that the content doesn't glide on.</summary>
    const float HeldFriction = 2f * Friction;

    /// <summary>How fast the content springs to a position: the distance falls by the factor e in 1/13 second.</summary>
    const float SpringSpeed = 13f;

    /// <summary>Speed in units a second below which a gliding content stops.</summary>
    const float MinGlideSpeed = 4f;

    /// <summary>A springing content stops when it is this near to its goal. A content that is only this much longer than the panel doesn't scroll.</summary>
    const float MinDistance = 0.5f;

    /// <summary>How far the content follows the pointer beyond its end, as a part of the pointer's movement.</summary>
    const float DragRatioBeyondEnd = 0.45f;

    /// <summary>Weight of the latest frame in the average speed of a dragged content. The content glides on with this speed when it is released.</summary>
    const float LatestSpeedWeight = 0.6f;

    /// <summary>Weight of all earlier frames in the average speed of a dragged content.</summary>
    const float AverageSpeedWeight = 0.4f;

    Panel? panel;
    bool isPressed;

    /// <summary>Speed of the gliding content, in units a second.</summary>
    float speed;

    /// <summary>How far the pointer has dragged the content since the previous frame.</summary>
    float draggedDistance;

    /// <summary>The offset to which the content springs, or null if it doesn't.</summary>
    float? springTarget;

    /// <summary>Whether the content scrolls from left to right instead of up and down.</summary>
    public bool IsHorizontal { get; set; }

    /// <summary>Whether the content can't be dragged beyond its ends.</summary>
    public bool StopsAtEnds { get; set; }

    /// <summary>Length of the content in the direction in which it scrolls.</summary>
    public float ContentLength { get; set; }

    /// <summary>How far the content has been scrolled. 0 shows its start.</summary>
    public float Offset { get; private set; }

    /// <summary>Length of the visible part of the content.</summary>
    public float ViewLength => IsHorizontal ? Panel.Size.X : Panel.Size.Y;

    public float MaxOffset => MathF.Max(0f, ContentLength - ViewLength);

    /// <summary>Whether the content is longer than the panel.</summary>
    public bool CanScroll => MaxOffset > MinDistance;

    bool IsBeyondEnd => Offset < 0f || Offset > MaxOffset;

    /// <summary>Called whenever <see cref="Offset"/> has changed. Long lists create their rows when these come into view.</summary>
    public Action? OffsetChanged { get; set; }

    /// <summary>Called when the player presses, drags or releases the content, or turns the wheel.</summary>
    public Action? MovedByPlayer { get; set; }

    public override Rect TouchBox => Panel.Box;

    Panel Panel => panel ??= Object.GetRequiredComponent<Panel>();

    public void ResetView() => JumpTo(0f);

    /// <summary>Scrolls to an offset at once, as far as the content goes.</summary>
    public void JumpTo(float offset)
    {
        StopMoving();
        SetOffset(Math.Clamp(offset, 0f, MaxOffset));
    }

    /// <summary>Scrolls to an offset within about a quarter of a second. Another call while the content is moving changes its goal.</summary>
    public void GlideTo(float offset)
    {
        speed = 0f;
        springTarget = Math.Clamp(offset, 0f, MaxOffset);
    }

    public void StopMoving()
    {
        speed = 0f;
        draggedDistance = 0f;
        springTarget = null;
    }

    protected internal override bool WantsDrag(Vector2 direction)
    {
        if (!CanScroll)
            return false;
        float distanceX = MathF.Abs(direction.X);
        float distanceY = MathF.Abs(direction.Y);
        return IsHorizontal ? distanceX > distanceY : distanceY >= distanceX;
    }

    protected internal override void OnPress(Vector2 position)
    {
        isPressed = true;
        StopMoving();
        MovedByPlayer?.Invoke();
    }

    protected internal override void OnDrag(Vector2 position, Vector2 step)
    {
        if (!CanScroll)
            return;
        float distance = IsHorizontal ? -step.X : -step.Y;
        if (IsBeyondEnd)
            distance *= DragRatioBeyondEnd;
        SetOffset(Offset + distance);
        draggedDistance += distance;
        MovedByPlayer?.Invoke();
    }

    protected internal override void OnRelease(Vector2 position, bool isClick)
    {
        isPressed = false;
        MovedByPlayer?.Invoke();
    }

    protected internal override bool OnWheel(float lines)
    {
        if (!CanScroll || IsRowOfVerticalList())
            return false;
        GlideTo((springTarget ?? Offset) - lines * WheelStep);
        MovedByPlayer?.Invoke();
        return true;
    }

    /// <summary>
    /// Whether this panel scrolls horizontally within a list that scrolls vertically. The wheel then moves the list, whichever of its rows happens to
    /// be below the pointer.
    /// </summary>
    bool IsRowOfVerticalList()
    {
        if (!IsHorizontal)
            return false;
        for (SceneObject? ancestor = Object.Parent; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor.GetComponent<ScrollPanel>() is { IsHorizontal: false, CanScroll: true, IsTouchable: true })
                return true;
        return false;
    }

    protected override void OnFrame()
    {
        if (isPressed)
        {
            MeasureDragSpeed();
            return;
        }

        if (IsBeyondEnd)
            SpringBackIntoContent();

        if (springTarget is { } target)
            SpringTowards(target);
        else if (MathF.Abs(speed) > MinGlideSpeed)
            Glide();
    }

    /// <summary>Averages the speed of the dragged content, so that it glides on as fast when the player releases it.</summary>
    void MeasureDragSpeed()
    {
        if (draggedDistance != 0f && FrameTime > 0f)
            speed = speed * AverageSpeedWeight + draggedDistance / FrameTime * LatestSpeedWeight;
        draggedDistance = 0f;
        speed *= MathF.Exp(-HeldFriction * FrameTime);
    }

    /// <summary>Springs to the nearest end of the content, unless it springs to a position within the content already.</summary>
    void SpringBackIntoContent() => springTarget = Math.Clamp(springTarget ?? Offset, 0f, MaxOffset);

    void Glide()
    {
        SetOffset(Offset + speed * FrameTime);
        speed *= MathF.Exp(-Friction * FrameTime);
    }

    void SpringTowards(float target)
    {
        float distance = target - Offset;
        if (MathF.Abs(distance) < MinDistance)
        {
            springTarget = null;
            SetOffset(target);
            return;
        }
        SetOffset(target - distance * MathF.Exp(-SpringSpeed * FrameTime));
    }

    void SetOffset(float offset)
    {
        if (StopsAtEnds)
            offset = Math.Clamp(offset, 0f, MaxOffset);
        if (offset == Offset)
            return;
        Offset = offset;
        Panel.ContentOffset = IsHorizontal ? new Vector2(-offset, 0f) : new Vector2(0f, -offset);
        OffsetChanged?.Invoke();
    }
}
