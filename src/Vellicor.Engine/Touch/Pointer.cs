using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// One pointer, finger or mouse, in units of the canvas. A touch belongs to the foremost target below it; when it turns
/// into a drag, the nearest target around that wants it takes it over. A hasty second touch counts only for what the first one hit.
/// </summary>
public sealed class Pointer(World world)
{
    /// <summary>A hand is not steady: shorter ways are no drag.</summary>
    const float Slack = 10f;

    /// <summary>Who touches the same place again so soon hasn't seen yet what the first touch has done.</summary>
    const float SamePlace = TouchTarget.LeastSize / 2f;
    static readonly TimeSpan haste = TimeSpan.FromSeconds(0.35);

    TouchTarget? held, hovered;
    /// <summary>A hasty touch of something new is felt there only once it drags or holds it, and never clicks.</summary>
    TouchTarget? unfelt;
    Vector2 start;
    bool dragging, clicks, goesOn;
    object? hit;
    TimeSpan hastyUntil, goesOnUntil;

    public Vector2 Place { get; private set; }
    public bool IsDown { get; private set; }
    /// <summary>The press began in this frame.</summary>
    public bool WentDown { get; private set; }
    /// <summary>The wheel moved something in this frame.</summary>
    public bool Wheeled { get; private set; }
    /// <summary>How far the pointer moved since the previous frame.</summary>
    public Vector2 Moved { get; private set; }

    Vector2 previous;

    public void Press(Vector2 place)
    {
        TouchTarget? target = Touches.At(world, place);
        object? found = target?.Offers?.Invoke() ?? target;
        bool isAgain = Vector2.Distance(place, start) < SamePlace;
        clicks = !isAgain || world.RunTime >= hastyUntil || Equals(found, hit);
        goesOn = isAgain && world.RunTime < goesOnUntil;    // more than a double click: each touch is meant, whatever the last one has changed
        if (clicks)
            hit = found;
        Place = start = previous = place;
        Moved = Vector2.Zero;   // the way to this place was not pressed
        IsDown = WentDown = true;
        dragging = false;
        (held, unfelt) = (null, target);
        if (clicks)
            Hold();
    }

    /// <summary>From now on all that lies below a hasty hand is new to it, though it may be the same thing, or nothing.</summary>
    public void Forget() => (hit, hastyUntil) = (this, world.RunTime + haste);

    public void Move(Vector2 place)
    {
        Vector2 step = place - Place;
        Place = place;
        if (!IsDown)
        {
            Hover(Touches.At(world, place));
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
        if (Vector2.Distance(Place, start) >= SamePlace)
            hastyUntil = default;    // after a drag each touch is meant
        else if (clicks && !goesOn)
            hastyUntil = world.RunTime + haste;
        else
            goesOnUntil = world.RunTime + haste;
        TouchTarget? released = held;
        held = unfelt = null;
        if (released.Exists())
            released.OnRelease(Place, inside: clicks && Touches.At(world, Place) == released);    // something may have opened over it
    }

    public void Wheel(float lines)
    {
        for (SceneObject? place = Touches.At(world, Place)?.Object; place is not null; place = place.Parent)
            if (place.Get<TouchTarget>() is { TakesTouches: true } target && target.OnWheel(lines))
            {
                Wheeled = true;
                return;
            }
    }

    internal void EndFrame()
    {
        if (unfelt is not null && world.RunTime >= hastyUntil + haste)
            Hold();
        WentDown = Wheeled = false;
        Moved = Place - previous;
        previous = Place;
    }

    void Hold()
    {
        (held, unfelt) = (unfelt, null);
        if (world.Typing is { } field && held != field)
            world.Typing = null;
        if (held.Exists())
            held.OnPress(start);
    }

    void BeginDrag(Vector2 place)
    {
        dragging = true;
        for (SceneObject? around = held!.Object; around is not null; around = around.Parent)
        {
            if (around.Get<TouchTarget>() is not { TakesTouches: true } target || !target.WantsDrag(place - start))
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
