namespace Vellicor.Game;

/// <summary>
/// Repeats the action of a button while the button is pressed. The repetitions get faster and faster. If the button had a mark when it was
/// pressed, the repetitions end as soon as the mark disappears.
/// </summary>
public sealed class HeldRepeat : Component
{
    /// <summary>Seconds from the press to the first repetition.</summary>
    const float FirstDelay = 2f / 3f;

    /// <summary>Seconds between two repetitions when they can't get any faster.</summary>
    const float MinDelay = 0.05f;

    /// <summary>Seconds by which the delay between two repetitions shrinks in each second.</summary>
    const float Acceleration = 0.5f;

    KitButton button = null!;    // assigned by Add
    Func<bool> tryAction = null!;

    /// <summary>Seconds since the button was pressed; 0 while it isn't pressed.</summary>
    float pressedTime;

    /// <summary>Seconds since the last repetition, or since the press before the first one.</summary>
    float timeSinceRepetition;

    /// <summary>Whether no fixed step has seen the button pressed yet.</summary>
    bool isFirstStepOfPress = true;

    /// <summary>Whether the action was repeated since the press.</summary>
    bool hasRepeated;

    /// <summary>Whether the repetitions have ended although the button is still pressed.</summary>
    bool isDoneUntilRelease;

    /// <summary>Whether the button had a mark when it was pressed. A mark says that the action is useful now.</summary>
    bool wasUsefulWhenPressed;

    bool IsMarked => Object.GetComponent<Mark>() is { IsShown: true };

    /// <param name="tryAction">Called once for a click. While the button is pressed, called again and again until it returns false.</param>
    public static void Add(KitButton button, Func<bool> tryAction)
    {
        HeldRepeat repeat = button.Object.AddComponent<HeldRepeat>();
        repeat.button = button;
        repeat.tryAction = tryAction;
        button.Clicked = repeat.OnClick;

        bool costsSilver = button.Object.GetComponent<PriceButton>() is { Asset: eAssetType.Silver };
        button.AcceptsRapidClicks = costsSilver;    // Players have so much silver that an accidental click does no harm.
    }

    /// <summary>Called when the button is released. Does the action once, unless the action was already repeated while the button was pressed.</summary>
    void OnClick()
    {
        if (hasRepeated)
            return;
        SoundManager.PlayButtonClick();
        tryAction();
    }

    protected override void OnFixedStep()
    {
        if (!button.IsPressed)
        {
            PrepareForNextPress();
            return;
        }
        if (isFirstStepOfPress)
            wasUsefulWhenPressed = IsMarked;
        isFirstStepOfPress = false;
        pressedTime += World.DeltaTime;
        timeSinceRepetition += World.DeltaTime;
        bool isNextRepetitionDue = timeSinceRepetition >= GetDelay();
        if (isNextRepetitionDue && !isDoneUntilRelease && !button.IsLocked)
            Repeat();
    }

    void Repeat()
    {
        timeSinceRepetition = 0f;
        hasRepeated = true;
        bool isNoLongerUseful = wasUsefulWhenPressed && !IsMarked;
        if (isNoLongerUseful)
        {
            isDoneUntilRelease = true;
            return;
        }
        bool hasSucceeded = tryAction();
        isDoneUntilRelease = !hasSucceeded;
    }

    /// <summary>Seconds between the last repetition and the next one.</summary>
    float GetDelay()
    {
        float repeatingTime = Math.Max(pressedTime - FirstDelay, 0f);
        return Math.Max(FirstDelay - Acceleration * repeatingTime, MinDelay);
    }

    void PrepareForNextPress()
    {
        isFirstStepOfPress = true;
        pressedTime = 0f;
        timeSinceRepetition = 0f;
        hasRepeated = false;
        isDoneUntilRelease = false;
    }
}
