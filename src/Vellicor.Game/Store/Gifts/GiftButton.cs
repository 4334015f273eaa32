namespace Vellicor.Game;

/// <summary>
/// A button on the main screen for a gift that the player can get at regular intervals. A shade covers the button and gets lower until the next gift is
/// ready.
/// </summary>
public sealed class GiftButton : Component
{
    const float Size = 56f, ShadePadding = 4f, ShadeOpacity = 0.6f;

    /// <summary>The upper edge of the icon while the remaining time is shown below it.</summary>
    const float IconTopAboveTime = 3f;

    /// <summary>The value of <see cref="shownSeconds"/> while the server hasn't told when the last gift was given.</summary>
    const long UnknownSeconds = -1;

    // The method Build sets these fields when it creates the object.
    KitButton button = null!;
    Sprite shade = null!;
    Label timeLabel = null!;

    /// <summary>The seconds until the next gift that the button shows, or 0 if the gift is ready. The initial value means that nothing was shown yet.</summary>
    long shownSeconds = long.MinValue;

    /// <summary>
    /// Whether the gift was requested and the server hasn't answered yet. Until the answer, the loading indicator keeps the player from opening another
    /// window, which the gift's window would cover.
    /// </summary>
    public bool IsLocked
    {
        get => button.IsLocked;
        set
        {
            button.IsLocked = value;
            LoadingManager.Instance.SetShowIndicator(value, this);
        }
    }

    internal static GiftButton Build(SceneObject parent, string icon, Action onClicked)
    {
        KitButton button = Kit.SquareButton(parent, new Rect(0f, 0f, Size, Size), icon, onClicked);
        GiftButton giftButton = button.Object.AddComponent<GiftButton>();
        giftButton.button = button;
        giftButton.BuildShade();
        giftButton.BuildTimeLabel();
        Mark.Add(button.Object, Size, () => giftButton.IsGiftReady);
        giftButton.ShowThatTimeIsUnknown();
        return giftButton;
    }

    bool IsGiftReady => shownSeconds == 0;

    void BuildShade()
    {
        const float shadeSize = Size - 2f * ShadePadding;
        var shadeBox = new Rect(ShadePadding, ShadePadding, shadeSize, shadeSize);
        shade = Kit.Picture(button.Face, shadeBox, Kit.Atlas, "white");
        shade.Color = Theme.AlmostBlack.WithOpacity(ShadeOpacity);
        shade.FillDirection = FillDirection.Up;
    }

    /// <summary>Builds the text at the lower edge of the button with the time until the next gift.</summary>
    void BuildTimeLabel()
    {
        const float height = 17f, margin = 2f;
        var box = new Rect(margin, Size - height - margin, Size - 2f * margin, height);
        timeLabel = Kit.Label(button.Face, box, "", Theme.Small, TextAlign.Centre);
    }

    void ShowThatTimeIsUnknown() => ShowTimeUntilNextGift(remainingSeconds: 0, interval: 1, isKnown: false);

    /// <summary>Shows a tooltip with the gift's name and, if it is known, the time until the next gift.</summary>
    /// <param name="koreanName">The gift's Korean name.</param>
    public void ShowToolTip(string koreanName, long remainingSeconds, bool isKnown)
    {
        string text = Locale.Text(koreanName);
        if (isKnown)
            text += $"\r\n{Phrase.TimeLeft(Util.GetDurationWithoutTrailingSeconds(remainingSeconds))}";
        ToolTip.Instance.Show(Object, text);
    }

    /// <param name="remainingSeconds">Seconds until the next gift.</param>
    /// <param name="interval">Seconds between two gifts.</param>
    /// <param name="isKnown">Whether the server has told when the last gift was given.</param>
    public void ShowTimeUntilNextGift(long remainingSeconds, long interval, bool isKnown)
    {
        shade.FillAmount = isKnown ? Math.Clamp((float)remainingSeconds / interval, 0f, 1f) : 1f;

        long newSeconds = isKnown ? RoundToShownUnit(remainingSeconds) : UnknownSeconds;
        bool isTextUpToDate = newSeconds == shownSeconds;
        if (isTextUpToDate)
            return;

        shownSeconds = newSeconds;
        bool showsTime = shownSeconds > 0;
        timeLabel.Text = showsTime ? Util.GetDurationInLargestUnit(remainingSeconds) : "";
        button.Icon!.Object.Y = showsTime ? IconTopAboveTime : (Size - button.Icon.Height) / 2f;
    }

    /// <summary>
    /// Rounds down to whole minutes if at least a minute is left, because the text doesn't show the seconds then. So the text is only written anew once a
    /// minute.
    /// </summary>
    static long RoundToShownUnit(long seconds)
    {
        if (seconds <= 0)
            return 0;
        return seconds < Util.MinuteSeconds ? seconds : seconds / Util.MinuteSeconds * Util.MinuteSeconds;
    }
}
