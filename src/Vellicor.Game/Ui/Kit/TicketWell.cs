namespace Vellicor.Game;

/// <summary>Tickets of one kind: how many there are, when new ones come, and how much of the wait is over.</summary>
public sealed class TicketWell : Component
{
    public const float Width = 236f, Height = 60f;

    Label count = null!, time = null!;    // bound by Build
    ProgressBar progress = null!;

    public Sprite Icon { get; private set; } = null!;

    public static TicketWell Build(SceneObject parent, float x, float y, Action clicked)
    {
        const float left = 66f, right = Width - 16f;
        Panel box = Kit.Panel(parent, "tickets", new Rect(x, y, Width, Height));
        Kit.NineSlice(box.Object, new Rect(0f, 0f, Width, Height), "well");
        box.Object.AddComponent<Button>().Clicked = clicked;
        TicketWell well = box.Object.AddComponent<TicketWell>();
        well.Icon = Kit.Icon(box.Object, new Rect(10f, 8f, 44f, 44f), "");
        well.count = Kit.Label(box.Object, new Rect(left, 6f, 70f, 30f), "", Theme.Amount);
        well.time = Kit.Label(box.Object, new Rect(right - 80f, 8f, 80f, 28f), "", Theme.Hint, TextAlign.Right);
        well.progress = Kit.ProgressBar(box.Object, new Rect(left, 42f, right - left, 8f));
        return well;
    }

    /// <param name="time">Until there are more.</param>
    /// <param name="progress">0 to 1.</param>
    public void Show(long count, int most, string time, float progress) =>
        (this.count.Text, this.time.Text, this.progress.Value) = ($"{count}/{most}", time, progress);
}
