using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// Shows a part of a content that is longer than the panel. It follows finger and wheel, glides on, and springs back at its ends
/// or to a given place. The same object carries a <see cref="Panel"/> that clips.
/// </summary>
public sealed class ScrollPanel : TouchTarget
{
    const float WheelStep = 72f, Friction = 5f, SpringSpeed = 13f, Still = 4f, Rubber = 0.45f;

    float speed;
    /// <summary>What the finger has moved since the last frame, in however many steps it was told.</summary>
    float dragged;
    float? target;
    bool isDragged;

    /// <summary>Scrolls from left to right instead of up and down.</summary>
    public bool IsHorizontal { get; set; }

    /// <summary>The content stops at its ends, however far the finger goes.</summary>
    public bool StopsAtEnds { get; set; }

    /// <summary>Length of the content, in the panel's units.</summary>
    public float ContentLength { get; set; }

    /// <summary>How far the content has moved on: 0 shows its start.</summary>
    public float Offset { get; private set; }

    public float ViewLength => IsHorizontal ? Panel.Size.X : Panel.Size.Y;
    public float MaxOffset => MathF.Max(0f, ContentLength - ViewLength);
    public bool CanScroll => MaxOffset > 0.5f;

    /// <summary>Told when the place has changed, for rows that are filled as they come into view.</summary>
    public Action? OffsetChanged { get; set; }

    /// <summary>Told when the player moves the content or lets it go.</summary>
    public Action? MovedByPlayer { get; set; }

    Panel Panel => panel ??= Object.GetRequiredComponent<Panel>();
    Panel? panel;

    public override Rect TouchBox => Panel.Box;

    /// <summary>Back to the start, at rest.</summary>
    public void ResetView() => JumpTo(0f);

    /// <summary>Shows this place at once.</summary>
    public void JumpTo(float offset)
    {
        StopMoving();
        SetOffset(Math.Clamp(offset, 0f, MaxOffset));
    }

    /// <summary>Glides to a place. Another call aims anew.</summary>
    public void GlideTo(float offset)
    {
        speed = 0f;
        target = Math.Clamp(offset, 0f, MaxOffset);
    }

    public void StopMoving()
    {
        speed = dragged = 0f;
        target = null;
    }

    protected internal override bool WantsDrag(Vector2 way) =>
        CanScroll && (IsHorizontal ? MathF.Abs(way.X) > MathF.Abs(way.Y) : MathF.Abs(way.Y) >= MathF.Abs(way.X));

    protected internal override void OnPress(Vector2 place)
    {
        isDragged = true;
        StopMoving();
        MovedByPlayer?.Invoke();
    }

    protected internal override void OnDrag(Vector2 place, Vector2 step)
    {
        if (!CanScroll)
            return;
        float way = IsHorizontal ? -step.X : -step.Y;
        if (Offset < 0f || Offset > MaxOffset)
            way *= Rubber;
        SetOffset(Offset + way);
        dragged += way;
        MovedByPlayer?.Invoke();
    }

    protected internal override void OnRelease(Vector2 place, bool inside)
    {
        isDragged = false;
        MovedByPlayer?.Invoke();
    }

    protected internal override bool OnWheel(float lines)
    {
        if (!CanScroll || IsRowOfList())
            return false;
        GlideTo((target ?? Offset) - lines * WheelStep);
        MovedByPlayer?.Invoke();
        return true;
    }

    /// <summary>The wheel turns the list then, not the row that happens to come below the pointer.</summary>
    bool IsRowOfList()
    {
        if (IsHorizontal)
            for (SceneObject? place = Object.Parent; place is not null; place = place.Parent)
                if (place.GetComponent<ScrollPanel>() is { IsHorizontal: false, CanScroll: true, IsTouchable: true })
                    return true;
        return false;
    }

    protected override void OnFrame()
    {
        if (isDragged)
        {
            if (dragged != 0f && FrameTime > 0f)
                speed = speed * 0.4f + dragged / FrameTime * 0.6f;
            dragged = 0f;
            speed *= MathF.Exp(-Friction * 2f * FrameTime);
            return;
        }
        if (Offset < 0f)
            target ??= 0f;
        else if (Offset > MaxOffset)
            target = MathF.Min(target ?? MaxOffset, MaxOffset);
        if (target is { } goal)
            Spring(goal);
        else if (MathF.Abs(speed) > Still)
        {
            SetOffset(Offset + speed * FrameTime);
            speed *= MathF.Exp(-Friction * FrameTime);
        }
    }

    void Spring(float goal)
    {
        float left = goal - Offset;
        if (MathF.Abs(left) < 0.5f)
        {
            target = null;
            SetOffset(goal);
            return;
        }
        SetOffset(goal - left * MathF.Exp(-SpringSpeed * FrameTime));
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
