namespace Vellicor.Game;

/// <summary>A button on the main screen for a gift that comes again and again. Its shade sinks until the next one is there.</summary>
public sealed class GiftButton : Component
{
    const float Size = 56f, Edge = 4f;

    KitButton button = null!;    // bound by Build
    Sprite shade = null!;
    Label leftTime = null!;

    /// <summary>Seconds until the gift is there, as they were shown; below 0 while nobody knows.</summary>
    long shownStep = long.MinValue;

    /// <summary>A request for the gift is under way. The loading sign stands until its window opens, so that nothing else lies there by then.</summary>
    public bool IsLocked
    {
        get => button.IsLocked;
        set
        {
            button.IsLocked = value;
            LoadingManager.Instance.SetShowIndicator(value, this);
        }
    }

    internal static GiftButton Build(SceneObject parent, string icon, Action clicked)
    {
        KitButton button = Kit.SquareButton(parent, new Rect(0f, 0f, Size, Size), icon, clicked);
        GiftButton gift = button.Object.AddComponent<GiftButton>();
        gift.button = button;
        gift.shade = Kit.Picture(button.Content, new Rect(Edge, Edge, Size - 2f * Edge, Size - 2f * Edge), Kit.Atlas, "white");
        (gift.shade.Color, gift.shade.FillDirection) = (Theme.AlmostBlack.WithOpacity(0.6f), FillDirection.Up);
        gift.leftTime = Kit.Label(button.Content, new Rect(2f, Size - 19f, Size - 4f, 17f), "", Theme.Small, TextAlign.Centre);
        Mark.Add(button.Object, Size, () => gift.shownStep == 0);
        gift.Show(left: 0, whole: 1, isKnown: false);
        return gift;
    }

    /// <summary>Says what comes here, and when if that is known.</summary>
    /// <param name="name">Source text.</param>
    public void ShowToolTip(string name, long left, bool isKnown) => ToolTip.Instance.Show(Object, isKnown ? $"{Locale.Text(name)}\r\n{Phrase.Left(Util.GetRemainTimeInfoTextType3(left))}" : Locale.Text(name));

    /// <param name="left">Seconds until the gift is there; of so many in all.</param>
    /// <param name="isKnown">The server has told when the last one was given.</param>
    public void Show(long left, long whole, bool isKnown)
    {
        shade.FillAmount = !isKnown ? 1f : Math.Clamp((float)left / whole, 0f, 1f);
        // The largest unit is shown, so that the text lasts.
        long step = !isKnown ? -1 : left <= 0 ? 0 : left < 60 ? left : left / 60 * 60;
        if (step == shownStep)
            return;
        shownStep = step;
        leftTime.Text = step > 0 ? Util.GetRemainTimeInfoShortText(left) : "";
        button.Icon!.Object.Y = step > 0 ? 3f : (Size - button.Icon.Height) / 2f;    // the time stands below it
    }
}
