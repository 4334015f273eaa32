using System.Numerics;

namespace Vellicor.Game;

public enum eSwipeDirection
{
    Left = 0,
    Right = 1,
    Up = 2,
    Down = 3,
}

/// <summary>What concerns the whole screen: the back key, swipes, the return to the game.</summary>
public sealed partial class DeviceManager
{
    /// <summary>Square of the way, in units of the canvas, that a swiping finger goes in a frame.</summary>
    const float SwipeSpeed = 200f;

    /// <summary>Seconds after which a frame means that the machine was asleep.</summary>
    const float Sleep = 10f;

    Vector2 lastPosition;
    bool swiping, eventSent, wasElsewhere, wasMinimised;

    /// <summary>A swipe over the bare screen. The direction is that in which pages turn: a finger that goes left turns to the right.</summary>
    public event Action<eSwipeDirection>? wipeEvent;

    protected override void OnFrame()
    {
        deafTime -= FrameTime;
        if (World.WasBackPressed)
            CloseActivePopup();
        CheckReturn();
        if (!GameManager.inited || !World.Pointer.IsDown)
            return;
        if (World.Pointer.WasPressedThisFrame)
            HideHints();
        CheckSwipe(World.Pointer);
    }

    /// <summary>The clock is asked for again after the window was out of sight. Looking at another one is no absence.</summary>
    void CheckReturn()
    {
        IWindow window = World.GetService<IWindow>();
        bool isElsewhere = !window.HasFocus, isMinimised = window.IsMinimised, isBack = wasMinimised && !isMinimised || FrameTime > Sleep;
        if (isElsewhere != wasElsewhere)
            GameManager.Instance.SetPause(ePauseReason.Elsewhere, isElsewhere && GameOption.GetOptionValue(eOptionType.SwitchAppOnPause).ToBool());
        (wasElsewhere, wasMinimised) = (isElsewhere, isMinimised);
        if (isBack && GameManager.inited)
            TimeManager.Instance.DoPing(needToResume: true);
    }

    internal static void HideHints()
    {
        if (!GameManager.inited)
            return;
        ToolTip.Instance.Hide();
        Toast.Instance.Hide(hideAll: false);
    }

    /// <summary>One event for each swipe, at its second fast frame.</summary>
    void CheckSwipe(Pointer pointer)
    {
        if (pointer.Movement.LengthSquared() <= SwipeSpeed)
        {
            swiping = eventSent = false;
        }
        else if (!swiping)
        {
            swiping = true;
            lastPosition = pointer.Position;
        }
        else if (!eventSent)
        {
            eventSent = true;
            Vector2 way = pointer.Position - lastPosition;
            if (!MessageBoxManager.Instance.IsActiveMessageBox())
                wipeEvent?.Invoke(MathF.Abs(way.X) > MathF.Abs(way.Y)
                    ? way.X < 0f ? eSwipeDirection.Right : eSwipeDirection.Left
                    : way.Y > 0f ? eSwipeDirection.Up : eSwipeDirection.Down);
        }
    }
}
