using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// The mouse pointer or finger, in canvas units. A press belongs to the foremost target below it. If the pointer is dragged and this target can't be dragged,
/// the press goes over to the nearest parent that can, such as the list in which a button lies. The second press of a double click on a button or toggle is
/// ignored, unless the button accepts rapid clicks.
/// </summary>
public sealed class Pointer(World world)
{
    /// <summary>How far a pressed pointer moves before this counts as a drag. A hand is never quite still.</summary>
    const float DragThreshold = 10f;

    /// <summary>Two presses count as presses at the same position if their distance is smaller than this.</summary>
    const float SamePositionDistance = TouchTarget.MinSize / 2f;

    /// <summary>The longest time between the two presses of a double click, in seconds. Desktops use 0.5; slow frames need a little more.</summary>
    const double DoubleClickTime = 0.55;

    /// <summary>How much longer one pause between presses may be than another if the player presses in a steady rhythm.</summary>
    const double RhythmTolerance = 1.4;

    /// <summary>The target that gets the movements and the end of the current press.</summary>
    TouchTarget? pressedTarget;

    /// <summary>
    /// The target below a press that is ignored so far, because it may belong to a double click. If the pointer is dragged or held, this becomes the pressed
    /// target after all. But releasing the pointer is no click then.
    /// </summary>
    TouchTarget? targetOfWithheldPress;

    TouchTarget? hoveredTarget;

    /// <summary>The button or toggle that the latest press hit, or null. Nothing else can be double-clicked.</summary>
    TouchTarget? latestControl;

    Vector2 pressPosition;
    Vector2 positionOfPreviousFrame;
    bool isDragging;

    /// <summary>Whether the latest press counts, so that releasing it over its target is a click.</summary>
    bool isPressAccepted;

    /// <summary>When the pointer was pressed most recently, in seconds of the world's time.</summary>
    double pressTime;

    // Seconds between the latest presses. A pause is infinite if the press after it can't be the second one of a double click.
    double latestPause;
    double previousPause;
    double oldestPause;

    /// <summary>The time until which presses near the latest one are ignored, in seconds of the world's time.</summary>
    double ignoresPressesUntil;

    /// <summary>
    /// Whether each ignored press prolongs <see cref="ignoresPressesUntil"/>, so that presses are ignored until the player pauses. True after presses on a
    /// button that accepts rapid clicks: there, the player may press many times before he notices that something has opened.
    /// </summary>
    bool ignoresPressesUntilPause;

    public Vector2 Position { get; private set; }

    /// <summary>Whether the mouse button or finger is down.</summary>
    public bool IsDown { get; private set; }

    /// <summary>Whether the pointer was pressed in this frame. Ignored presses, such as the second one of a double click, don't count.</summary>
    public bool WasPressedThisFrame { get; private set; }

    /// <summary>Whether a target has reacted to the mouse wheel in this frame.</summary>
    public bool WasWheelUsed { get; private set; }

    /// <summary>How far the pointer has moved since the previous frame.</summary>
    public Vector2 Movement { get; private set; }

    /// <summary>Whether the latest press has followed another one at the same position as quickly as in a double click.</summary>
    public bool IsRepeatedPress => latestPause < DoubleClickTime;

    double Now => world.ElapsedTime.TotalSeconds;

    public void Press(Vector2 position)
    {
        TouchTarget? target = HitTest.FindTarget(world, position);
        isPressAccepted = TryAcceptPress(position, target);
        Position = position;
        pressPosition = position;
        positionOfPreviousFrame = position;
        Movement = Vector2.Zero;
        IsDown = true;
        WasPressedThisFrame = isPressAccepted;
        isDragging = false;
        pressedTarget = null;
        targetOfWithheldPress = null;
        if (isPressAccepted)
            PressTarget(target);
        else
            targetOfWithheldPress = target;
    }

    public void Move(Vector2 position)
    {
        Vector2 movement = position - Position;
        Position = position;
        if (!IsDown)
        {
            Hover(HitTest.FindTarget(world, position));
            return;
        }

        bool startsDrag = !isDragging && Vector2.Distance(position, pressPosition) > DragThreshold;
        if (startsDrag)
        {
            DeliverWithheldPress();
            if (pressedTarget.Exists())
                BeginDrag(position);
        }
        if (pressedTarget.Exists())
            pressedTarget.OnDrag(position, movement);
    }

    public void Release()
    {
        if (!IsDown)
            return;
        IsDown = false;
        bool wasDraggedAway = Vector2.Distance(Position, pressPosition) >= SamePositionDistance;
        if (wasDraggedAway)
            ExcludeDoubleClick();

        TouchTarget? target = pressedTarget;
        pressedTarget = null;
        targetOfWithheldPress = null;
        if (!target.Exists())
            return;

        // Releasing the pointer is only a click if the target is still the foremost one. Something may have opened in front of it since the press.
        bool isClick = isPressAccepted && HitTest.FindTarget(world, Position) == target;
        target.OnRelease(Position, isClick);
    }

    /// <param name="lines">Lines that the wheel scrolls, positive towards the top.</param>
    public void TurnWheel(float lines)
    {
        SceneObject? candidate = HitTest.FindTarget(world, Position)?.Object;
        while (candidate is not null)
        {
            TouchTarget? target = candidate.GetComponent<TouchTarget>();
            bool hasReacted = target is { IsTouchable: true } && target.OnWheel(lines);
            if (hasReacted)
            {
                WasWheelUsed = true;
                ExcludeDoubleClick();    // The content below the pointer has changed.
                return;
            }
            candidate = candidate.Parent;
        }
    }

    /// <summary>Makes sure that the next press isn't taken for the second one of a double click.</summary>
    void ExcludeDoubleClick() => latestControl = null;

    /// <summary>
    /// Ignores presses near the latest one for as long as a double click may take. Called when something opens that the player hasn't seen yet and
    /// might press by mistake.
    /// </summary>
    public void IgnoreRepeatedTouches()
    {
        ignoresPressesUntil = Now + DoubleClickTime;
        ignoresPressesUntilPause = latestControl is Button { AcceptsRapidClicks: true };
    }

    /// <summary>
    /// Makes sure that the next press isn't ignored, and that it isn't taken for the second one of a double click. Called when the back key has been
    /// pressed.
    /// </summary>
    internal void AcceptNextPress()
    {
        ExcludeDoubleClick();
        ignoresPressesUntil = 0.0;
    }

    internal void EndFrame()
    {
        bool isTooLongForDoubleClick = Now >= pressTime + DoubleClickTime;
        if (isTooLongForDoubleClick)
            DeliverWithheldPress();

        WasPressedThisFrame = false;
        WasWheelUsed = false;
        Movement = Position - positionOfPreviousFrame;
        positionOfPreviousFrame = Position;
    }

    /// <summary>
    /// Remembers when and on which target the pointer was pressed. Returns false if the press is ignored, as the second one of a double click is.
    /// </summary>
    bool TryAcceptPress(Vector2 position, TouchTarget? target)
    {
        TouchTarget? previousControl = latestControl;
        latestControl = target is Button or Toggle ? target : null;

        bool isSamePosition = Vector2.Distance(position, pressPosition) < SamePositionDistance;
        bool canBeDoubleClick = isSamePosition && previousControl is not null;
        RememberPause(canBeDoubleClick ? Now - pressTime : double.PositiveInfinity);
        pressTime = Now;

        // Only repeated presses at the same position are ignored. A press at another position is made on purpose.
        if (!isSamePosition)
            ignoresPressesUntil = 0.0;
        bool isTooSoon = Now < ignoresPressesUntil;
        if (isTooSoon)
        {
            if (ignoresPressesUntilPause)
                ignoresPressesUntil = Now + DoubleClickTime;
            return false;
        }

        bool acceptsRapidClicks = previousControl is Button { AcceptsRapidClicks: true } && target is Button { AcceptsRapidClicks: true };
        bool wasPreviousPressAccepted = isPressAccepted;    // The field still tells of the previous press.
        return acceptsRapidClicks || !wasPreviousPressAccepted || !EndsDoubleClick();
    }

    /// <summary>Whether the latest press follows the one before it as in a double click: soon, and not in a steady rhythm.</summary>
    bool EndsDoubleClick()
    {
        bool isFast = latestPause < DoubleClickTime;
        return isFast && !IsPressingInSteadyRhythm();
    }

    void RememberPause(double pause)
    {
        oldestPause = previousPause;
        previousPause = latestPause;
        latestPause = pause;
    }

    /// <summary>
    /// Whether the player presses again and again in a steady rhythm. Before a double click the hand rests, so the pause before its first press is
    /// much longer than the one within it.
    /// </summary>
    bool IsPressingInSteadyRhythm()
    {
        double usualPause = Math.Clamp(oldestPause, latestPause, RhythmTolerance * latestPause);
        return previousPause <= RhythmTolerance * usualPause;
    }

    /// <summary>Presses the target of an ignored press after all, because the pointer is dragged or held. A double click does neither.</summary>
    void DeliverWithheldPress()
    {
        if (targetOfWithheldPress is not null)
            PressTarget(targetOfWithheldPress);
    }

    /// <summary>Tells a target that it is pressed. The target is null if there is none below the pointer.</summary>
    void PressTarget(TouchTarget? target)
    {
        pressedTarget = target;
        targetOfWithheldPress = null;

        // A press outside of the text field ends the typing.
        if (world.FocusedField is { } field && target != field)
            world.FocusedField = null;
        if (target.Exists())
            target.OnPress(pressPosition);
    }

    /// <summary>Starts to drag. If the pressed target can't be dragged in this direction, its nearest parent that can be dragged takes its place.</summary>
    void BeginDrag(Vector2 position)
    {
        isDragging = true;
        TouchTarget? dragTarget = FindDragTarget(pressedTarget!.Object, direction: position - pressPosition);
        if (dragTarget is null || dragTarget == pressedTarget)
            return;
        pressedTarget.OnRelease(position, isClick: false);
        pressedTarget = dragTarget;
        dragTarget.OnPress(position);
    }

    /// <summary>The target of an object or its nearest parent that can be dragged in a direction, or null.</summary>
    static TouchTarget? FindDragTarget(SceneObject pressedObject, Vector2 direction)
    {
        for (SceneObject? candidate = pressedObject; candidate is not null; candidate = candidate.Parent)
            if (candidate.GetComponent<TouchTarget>() is { IsTouchable: true } target && target.WantsDrag(direction))
                return target;
        return null;
    }

    void Hover(TouchTarget? target)
    {
        if (hoveredTarget == target)
            return;
        if (hoveredTarget.Exists())
            hoveredTarget.OnHover(isOver: false);
        hoveredTarget = target;
        target?.OnHover(isOver: true);
    }
}
