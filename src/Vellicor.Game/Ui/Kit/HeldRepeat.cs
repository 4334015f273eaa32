namespace Vellicor.Game;

/// <summary>
/// Repeats the action of a button while the button is held, faster and faster. When the button had a mark at first, the repetition ends
/// as soon as the mark disappears.
/// </summary>
public sealed class HeldRepeat : Component
{
    /// <summary>Seconds until the first repetition, and between the fastest ones.</summary>
    const float FirstDelay = 2f / 3f, MinDelay = 0.05f;

    /// <summary>Seconds by which the delay shrinks in each second.</summary>
    const float Acceleration = 0.5f;

    Button button = null!;    // bound by Add
    Func<bool> action = null!;

    /// <summary>Seconds since the button was pressed, and since the last repetition.</summary>
    float heldTime, timeSinceRepetition;

    bool hasRepeated, hasEnded, wasMarked;

    bool IsMarked => Object.GetComponent<Mark>() is { IsShown: true };

    /// <param name="action">Called once for a click, and again and again while the button is held, until it returns false.</param>
    public static void Add(KitButton button, Func<bool> action)
    {
        HeldRepeat repeat = button.Object.AddComponent<HeldRepeat>();
        repeat.button = button.Button;
        repeat.action = action;
        button.Clicked = repeat.OnClick;

        // Silver is earned and spent all the time, so that nobody minds a click too many.
        button.AllowsRapidTouches = button.Object.GetComponent<PriceButton>() is { Asset: eAssetType.Silver };
    }

    /// <summary>Called when the button is released. After repetitions the release does nothing more.</summary>
    void OnClick()
    {
        if (hasRepeated)
            return;
        SoundManager.PlayButtonClick();
        action();
    }

    protected override void OnFixedStep()
    {
        if (!button.IsPressed)
        {
            Reset();
            return;
        }
        if (heldTime == 0f)
            wasMarked = IsMarked;
        heldTime += World.DeltaTime;
        timeSinceRepetition += World.DeltaTime;
        if (hasEnded || button.IsLocked || timeSinceRepetition < GetDelay())
            return;

        timeSinceRepetition = 0f;
        hasRepeated = true;
        bool hasLostMark = wasMarked && !IsMarked;
        hasEnded = hasLostMark || !action();
    }

    float GetDelay()
    {
        float repeatingTime = Math.Max(heldTime - FirstDelay, 0f);
        return Math.Max(FirstDelay - Acceleration * repeatingTime, MinDelay);
    }

    void Reset()
    {
        if (heldTime == 0f)
            return;
        heldTime = 0f;
        timeSinceRepetition = 0f;
        hasRepeated = false;
        hasEnded = false;
    }
}
