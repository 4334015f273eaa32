using System.Numerics;

namespace Vellicor.Game;

/// <summary>Input that concerns the whole screen: the back key, swipes, and leaving and returning to the window.</summary>
public sealed partial class DeviceManager
{
    /// <summary>The square of the distance in canvas units that the pointer must move within a frame for a swipe.</summary>
    const float MinSwipeMovementSquared = 200f;

    /// <summary>A frame of more seconds than this means that the machine was asleep.</summary>
    const float MaxAwakeFrameTime = 10f;

    Vector2 swipeStart;

    /// <summary>Whether the pointer moves fast enough for a swipe.</summary>
    bool isSwiping;

    /// <summary>Whether the swipe that the pointer is making has already raised <see cref="Swiped"/>.</summary>
    bool isSwipeReported;

    /// <summary>The state of the window in the previous frame.</summary>
    bool wasUnfocused, wasMinimised;

    /// <summary>Raised by a swipe outside of windows. The direction is that of the page to turn to: a movement to the left gives Right.</summary>
    public event Action<eSwipeDirection>? Swiped;

    protected override void OnFrame()
    {
        remainingBackDelay -= FrameTime;
        if (World.WasBackPressed)
            HandleBackKey();
        HandleWindowChanges();
        if (!GameManager.HasGameBegun || !World.Pointer.IsDown)
            return;
        if (World.Pointer.WasPressedThisFrame)
            HideTooltipAndToast();
        CheckSwipe(World.Pointer);
    }

    /// <summary>
    /// Pauses the game while another window has the focus, if the player has chosen so. After the window was minimised or the machine was asleep,
    /// requests the server's time.
    /// </summary>
    void HandleWindowChanges()
    {
        IWindow window = World.GetService<IWindow>();
        bool isUnfocused = !window.HasFocus;
        bool isMinimised = window.IsMinimised;

        if (isUnfocused != wasUnfocused)
        {
            bool pausesWithoutFocus = GameOption.GetOptionValue(eOptionType.SwitchAppOnPause).ToBool();
            GameManager.Instance.SetPause(ePauseReason.OtherWindowFocused, isUnfocused && pausesWithoutFocus);
        }

        bool wasRestored = wasMinimised && !isMinimised;
        bool wasAsleep = FrameTime > MaxAwakeFrameTime;
        if ((wasRestored || wasAsleep) && GameManager.HasGameBegun)
            TimeManager.Instance.RequestTime(pausesGame: true);

        wasUnfocused = isUnfocused;
        wasMinimised = isMinimised;
    }

    internal static void HideTooltipAndToast()
    {
        if (!GameManager.HasGameBegun)
            return;
        ToolTip.Instance.Hide();
        Toast.Instance.Hide(hideAll: false);
    }

    /// <summary>Reports each swipe once, in the second frame in which the pointer moves fast.</summary>
    void CheckSwipe(Pointer pointer)
    {
        bool isFastEnough = pointer.Movement.LengthSquared() > MinSwipeMovementSquared;
        if (!isFastEnough)
        {
            isSwiping = false;
            isSwipeReported = false;
            return;
        }

        bool isFirstFrameOfSwipe = !isSwiping;
        if (isFirstFrameOfSwipe)
        {
            isSwiping = true;
            swipeStart = pointer.Position;
            return;
        }

        if (isSwipeReported)
            return;
        isSwipeReported = true;
        if (!WindowManager.Instance.IsAnyWindowOpen())
            Swiped?.Invoke(GetSwipeDirection(pointer.Position - swipeStart));
    }

    static eSwipeDirection GetSwipeDirection(Vector2 movement)
    {
        bool isHorizontal = MathF.Abs(movement.X) > MathF.Abs(movement.Y);
        if (isHorizontal)
            return movement.X < 0f ? eSwipeDirection.Right : eSwipeDirection.Left;

        return movement.Y > 0f ? eSwipeDirection.Up : eSwipeDirection.Down;
    }
}
