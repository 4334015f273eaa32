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
    public bool IsFirm { get; set; }

    /// <summary>Length of the content, in the panel's units.</summary>
    public float ContentLength { get; set; }

    /// <summary>How far the content has moved on: 0 shows its start.</summary>
    public float Offset { get; private set; }

    public float ViewLength => IsHorizontal ? Panel.Size.X : Panel.Size.Y;
    public float MostOffset => MathF.Max(0f, ContentLength - ViewLength);
    public bool IsLonger => MostOffset > 0.5f;

    /// <summary>Told when the place has changed, for rows that are filled as they come into view.</summary>
    public Action? Moved { get; set; }

    /// <summary>Told when the player moves the content or lets it go.</summary>
    public Action? Touched { get; set; }

    Panel Panel => panel ??= Object.Need<Panel>();
    Panel? panel;

    public override Rect TouchBox => Panel.Box;

    /// <summary>Back to the start, at rest.</summary>
    public void ResetView() => MoveTo(0f);

    /// <summary>Shows this place at once.</summary>
    public void MoveTo(float offset)
    {
        StopSpring();
        SetOffset(Math.Clamp(offset, 0f, MostOffset));
    }

    /// <summary>Glides to a place. Another call aims anew.</summary>
    public void SpringTo(float offset)
    {
        speed = 0f;
        target = Math.Clamp(offset, 0f, MostOffset);
    }

    public void StopSpring()
    {
        speed = dragged = 0f;
        target = null;
    }

    protected internal override bool WantsDrag(Vector2 way) =>
        IsLonger && (IsHorizontal ? MathF.Abs(way.X) > MathF.Abs(way.Y) : MathF.Abs(way.Y) >= MathF.Abs(way.X));

    protected internal override void OnPress(Vector2 place)
    {
        isDragged = true;
        StopSpring();
        Touched?.Invoke();
    }

    protected internal override void OnDrag(Vector2 place, Vector2 step)
    {
        if (!IsLonger)
            return;
        float way = IsHorizontal ? -step.X : -step.Y;
        if (Offset < 0f || Offset > MostOffset)
            way *= Rubber;
        SetOffset(Offset + way);
        dragged += way;
        Touched?.Invoke();
    }

    protected internal override void OnRelease(Vector2 place, bool inside)
    {
        isDragged = false;
        Touched?.Invoke();
    }

    protected internal override bool OnWheel(float lines)
    {
        if (!IsLonger || IsRowOfList())
            return false;
        SpringTo((target ?? Offset) - lines * WheelStep);
        Touched?.Invoke();
        return true;
    }

    /// <summary>The wheel turns the list then, not the row that happens to come below the pointer.</summary>
    bool IsRowOfList()
    {
        if (IsHorizontal)
            for (SceneObject? place = Object.Parent; place is not null; place = place.Parent)
                if (place.Get<ScrollPanel>() is { IsHorizontal: false, IsLonger: true, TakesTouches: true })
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
        else if (Offset > MostOffset)
            target = MathF.Min(target ?? MostOffset, MostOffset);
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
        if (IsFirm)
            offset = Math.Clamp(offset, 0f, MostOffset);
        if (offset == Offset)
            return;
        Offset = offset;
        Panel.Shift = IsHorizontal ? new Vector2(-offset, 0f) : new Vector2(0f, -offset);
        Moved?.Invoke();
    }
}
