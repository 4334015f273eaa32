using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// One pointer, finger or mouse, in units of the canvas. A touch belongs to the foremost target below it; when it turns
/// into a drag, the nearest target around that wants it takes it over. A double click is one click.
/// </summary>
public sealed class Pointer(World world)
{
    /// <summary>A hand is not steady: shorter ways are no drag.</summary>
    const float Slack = 10f;

    /// <summary>Touches that are nearer to each other mean the same place.</summary>
    const float SamePlace = TouchTarget.MinSize / 2f;

    /// <summary>Seconds. Desktops take half a second, and a slow machine hears of each touch with its next picture.</summary>
    const double DoubleClick = 0.55;

    /// <summary>
    /// Before a double click a hand rests so many times as long as within it, and as before the rest. Who goes on touching doesn't, though one
    /// pause may be longer than the next.
    /// </summary>
    const double Rest = 1.4;

    TouchTarget? held, hovered;
    /// <summary>A touch that doesn't count is felt only once it drags or holds, and never clicks.</summary>
    TouchTarget? unfelt;
    Vector2 start;
    bool dragging, clicks;
    /// <summary>What did something at the last touch. On all else a touch only means a place, and begins no double click.</summary>
    TouchTarget? hit;
    double pressed, pause, pauseBefore, shieldedUntil;

    public Vector2 Position { get; private set; }
    public bool IsDown { get; private set; }
    /// <summary>A press that counts began in this frame.</summary>
    public bool WasPressedThisFrame { get; private set; }
    /// <summary>The wheel moved something in this frame.</summary>
    public bool WasWheelUsed { get; private set; }
    /// <summary>How far the pointer moved since the previous frame.</summary>
    public Vector2 Movement { get; private set; }

    Vector2 previous;

    public void Press(Vector2 place)
    {
        TouchTarget? target = HitTest.FindTarget(world, place);
        clicks = Counts(place, target);
        Position = start = previous = place;
        Movement = Vector2.Zero;   // the way to this place was not pressed
        (IsDown, WasPressedThisFrame) = (true, clicks);
        dragging = false;
        (held, unfelt) = (null, target);
        if (clicks)
            Hold();
    }

    /// <summary>Something has opened that the hand hasn't seen yet. Where it has touched last, no touch counts for as long as a double click takes.</summary>
    public void IgnoreRepeatedTouches() => shieldedUntil = Now + DoubleClick;

    public void Move(Vector2 place)
    {
        Vector2 step = place - Position;
        Position = place;
        if (!IsDown)
        {
            Hover(HitTest.FindTarget(world, place));
            return;
        }
        if (!dragging && Vector2.Distance(place, start) > Slack)
        {
            if (unfelt is not null)
                Hold();
            if (held.Exists())
                BeginDrag(place);
        }
        if (held.Exists())
            held.OnDrag(place, step);
    }

    public void Release()
    {
        if (!IsDown)
            return;
        IsDown = false;
        if (Vector2.Distance(Position, start) >= SamePlace)
            hit = null;
        TouchTarget? released = held;
        held = unfelt = null;
        if (released.Exists())
            released.OnRelease(Position, inside: clicks && HitTest.FindTarget(world, Position) == released);    // something may have opened over it
    }

    public void Wheel(float lines)
    {
        for (SceneObject? place = HitTest.FindTarget(world, Position)?.Object; place is not null; place = place.Parent)
            if (place.GetComponent<TouchTarget>() is { IsTouchable: true } target && target.OnWheel(lines))
            {
                WasWheelUsed = true;
                hit = null;    // the next touch is no second one
                return;
            }
    }

    /// <summary>The back key was pressed: the next touch is no second one, and means what is seen now.</summary>
    internal void ForgetLastTouch() => (hit, shieldedUntil) = (null, 0.0);

    internal void EndFrame()
    {
        if (unfelt is not null && Now >= pressed + DoubleClick)
            Hold();
        WasPressedThisFrame = WasWheelUsed = false;
        Movement = Position - previous;
        previous = Position;
    }

    double Now => world.ElapsedTime.TotalSeconds;

    /// <summary>All touches count but the second one of a double click, and those below a shield.</summary>
    bool Counts(Vector2 place, TouchTarget? target)
    {
        bool isAgain = Vector2.Distance(place, start) < SamePlace;
        bool isQuick = hit is Button { AcceptsRapidClicks: true } && target is Button { AcceptsRapidClicks: true };
        double rest = pause, before = pauseBefore;
        pauseBefore = rest;
        pause = isAgain && hit is not null ? Now - pressed : double.PositiveInfinity;
        (pressed, hit) = (Now, target is Button or Toggle ? target : null);
        if (!isAgain)
            shieldedUntil = 0.0;    // the hand has gone elsewhere on purpose
        return Now >= shieldedUntil && (isQuick || !clicks || pause >= DoubleClick || rest <= Rest * Math.Clamp(before, pause, Rest * pause));
    }

    void Hold()
    {
        (held, unfelt) = (unfelt, null);
        if (world.FocusedField is { } field && held != field)
            world.FocusedField = null;
        if (held.Exists())
            held.OnPress(start);
    }

    void BeginDrag(Vector2 place)
    {
        dragging = true;
        for (SceneObject? around = held!.Object; around is not null; around = around.Parent)
        {
            if (around.GetComponent<TouchTarget>() is not { IsTouchable: true } target || !target.WantsDrag(place - start))
                continue;
            if (target != held)
            {
                held.OnRelease(place, inside: false);
                held = target;
                target.OnPress(place);
            }
            return;
        }
    }

    void Hover(TouchTarget? target)
    {
        if (hovered == target)
            return;
        if (hovered.Exists())
            hovered.OnHover(over: false);
        hovered = target;
        target?.OnHover(over: true);
    }
}
