namespace Vellicor.Game;

/// <summary>
/// Repeats the action of a button while the button is pressed. The repetitions get faster and faster. A red dot on a button says that its action is useful. If
/// the button had one when it was pressed, the repetitions end as soon as the dot disappears.
/// </summary>
public sealed class HeldRepeat : Component
{
    /// <summary>Seconds from the press to the first repetition.</summary>
    const float FirstDelay = 2f / 3f;

    /// <summary>The min time between two repetitions of the button's action while the button is pressed, in seconds.</summary>
    const float MinDelay = 0.05f;

    /// <summary>With each second of repetitions, the time between two of them gets shorter by this number of seconds.</summary>
    const float Acceleration = 0.5f;

    KitButton button = null!;    // assigned by Add
    Func<bool> tryAction = null!;

    /// <summary>Seconds since the button was pressed; 0 while it isn't pressed.</summary>
    float pressedTime;

    /// <summary>Seconds since the last repetition, or since the press before the first one.</summary>
    float timeSinceRepetition;

    /// <summary>Whether the button was pressed long enough for a repetition. If so, its release doesn't count as a click.</summary>
    bool wasHeld;

    /// <summary>Whether the repetitions have ended although the button is still pressed.</summary>
    bool isDoneUntilRelease;

    /// <summary>Whether the button had a red dot when it was pressed. The dot says that the action is useful now.</summary>
    bool wasRecommendedWhenPressed;

    bool IsActionRecommended => Object.GetComponent<Mark>() is { IsShown: true };

    /// <param name="tryAction">Called once for a click. While the button is pressed, called again and again until it returns false.</param>
    public static void Add(KitButton button, Func<bool> tryAction)
    {
        HeldRepeat repeat = button.Object.AddComponent<HeldRepeat>();
        repeat.button = button;
        repeat.tryAction = tryAction;
        button.Clicked = repeat.OnClick;

        bool isAccidentalClickHarmless = button.Object.GetComponent<PriceButton>() is { Asset: eAssetType.Silver };
        button.AcceptsRapidClicks = isAccidentalClickHarmless;    // Players have so much silver that an accidental click does no harm.
    }

    /// <summary>Lets a button buy something. While it is pressed, it buys again and again, as long as the player can pay its price.</summary>
    /// <param name="tryBuy">Buys once. Returns false if nothing was bought.</param>
    public static void AddPurchase(PriceButton button, Func<bool> tryBuy) => Add(button.KitButton, () =>
    {
        bool hasBought = tryBuy();
        bool canBuyAgain = hasBought && button.IsPayable;
        return canBuyAgain;
    });

    /// <summary>Called when the button is released. Does the action once, unless the button was pressed long enough for repetitions.</summary>
    void OnClick()
    {
        if (wasHeld)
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
        bool isFirstStepOfPress = pressedTime == 0f;
        if (isFirstStepOfPress)
            wasRecommendedWhenPressed = IsActionRecommended;
        pressedTime += World.DeltaTime;
        timeSinceRepetition += World.DeltaTime;
        bool isNextRepetitionDue = timeSinceRepetition >= GetDelay();
        if (isNextRepetitionDue && !isDoneUntilRelease && !button.IsLocked)
            Repeat();
    }

    void Repeat()
    {
        timeSinceRepetition = 0f;
        wasHeld = true;
        bool isNoLongerRecommended = wasRecommendedWhenPressed && !IsActionRecommended;
        if (isNoLongerRecommended)
        {
            isDoneUntilRelease = true;
            return;
        }
        bool hasSucceeded = tryAction();
        isDoneUntilRelease = !hasSucceeded;
    }

    /// <summary>
    /// Gets the seconds between two repetitions of the button's action. They get fewer while the button stays pressed, down to <see cref="MinDelay"/>.
    /// </summary>
    float GetDelay()
    {
        float repeatingTime = Math.Max(pressedTime - FirstDelay, 0f);
        return Math.Max(FirstDelay - Acceleration * repeatingTime, MinDelay);
    }

    void PrepareForNextPress()
    {
        pressedTime = 0f;
        timeSinceRepetition = 0f;
        wasHeld = false;
        isDoneUntilRelease = false;
    }
}
