namespace Vellicor.Game;

/// <summary>Shows how many tickets of a kind the player has, and how long it takes until the next ones come.</summary>
public sealed class TicketCounter : Component
{
    public const float Width = 236f, Height = 60f;

    Label countLabel = null!, remainingTimeLabel = null!;    // assigned by Build
    ProgressBar progressBar = null!;

    public Sprite Icon { get; private set; } = null!;

    public static TicketCounter Build(SceneObject parent, float x, float y, Action onClicked)
    {
        var iconBox = new Rect(10f, 8f, 44f, 44f);
        var countBox = new Rect(66f, 6f, 70f, 30f);
        var timeBox = new Rect(140f, 8f, 80f, 28f);
        var progressBox = new Rect(66f, 42f, 154f, 8f);
        Panel panel = Kit.Panel(parent, "tickets", new Rect(x, y, Width, Height));
        panel.Object.AddComponent<Button>().Clicked = onClicked;
        TicketCounter counter = panel.Object.AddComponent<TicketCounter>();
        Kit.NineSlice(panel.Object, panel.Box, "well");
        counter.Icon = Kit.Icon(panel.Object, iconBox, "");
        counter.countLabel = Kit.Label(panel.Object, countBox, "", Theme.Amount);
        counter.remainingTimeLabel = Kit.Label(panel.Object, timeBox, "", Theme.Hint, TextAlign.Right);
        counter.progressBar = Kit.ProgressBar(panel.Object, progressBox);
        return counter;
    }

    /// <param name="maxCount">The count from which on no more tickets come by themselves.</param>
    /// <param name="remainingTime">Time until the next tickets come, as a text.</param>
    /// <param name="progress">How much of that time has elapsed, from 0 to 1.</param>
    public void Show(long count, int maxCount, string remainingTime, float progress)
    {
        countLabel.Text = $"{count}/{maxCount}";
        remainingTimeLabel.Text = remainingTime;
        progressBar.Value = progress;
    }
}
