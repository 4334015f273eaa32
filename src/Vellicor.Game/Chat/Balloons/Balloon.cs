using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A speech balloon above a unit on the battlefield. It follows the unit, and disappears after some seconds, which don't count while the battle is paused.
/// </summary>
public sealed class Balloon : Component
{
    const float PaddingX = 15f, PaddingY = 11.5f, MaxTextWidth = 240f, DistanceFromHead = 12f;

    static readonly TextStyle style = Theme.Value with { Size = 18f, Color = Color.FromHex("3B2206") };

    Panel panel = null!;    // assigned by Build
    Sprite frame = null!;
    Label label = null!;
    Unit unit = null!;

    /// <summary>Seconds for which the balloon is shown.</summary>
    float duration;

    /// <summary>Seconds for which the balloon has been shown, without the time in which the battle was paused.</summary>
    float elapsed;

    public static Balloon Build(Unit unit)
    {
        Panel panel = Kit.Panel(UIManager.Instance.BalloonContainer, nameof(Balloon), default);
        Balloon balloon = panel.Object.AddComponent<Balloon>();
        balloon.panel = panel;
        balloon.unit = unit;
        balloon.frame = Kit.NineSlice(panel.Object, default, "balloon");
        balloon.label = Kit.Label(panel.Object, new Rect(PaddingX, PaddingY, MaxTextWidth, 0f), "", style, fit: TextFit.Wrap);
        balloon.label.HasMarkup = false;
        return balloon;
    }

    /// <param name="duration">Seconds for which the text is shown, without the time in which the battle is paused.</param>
    public void Show(string text, float duration)
    {
        this.duration = duration;
        elapsed = 0f;
        label.Text = text;
        label.Height = label.TextSize.Y;
        panel.Size = label.TextSize + 2f * new Vector2(PaddingX, PaddingY);
        frame.Size = panel.Size;
        FollowUnit();
    }

    protected override void OnFixedStep()
    {
        if (GameManager.Instance.IsPause())
            return;
        elapsed += World.DeltaTime;
        if (elapsed >= duration || unit.IsDead())
            BalloonManager.Instance.Remove(unit);
    }

    protected override void OnLateFrame() => FollowUnit();

    /// <summary>Puts the balloon above the unit's head, but keeps it between the left and the right edge of the screen.</summary>
    void FollowUnit()
    {
        Vector2 headInField = unit.GetDrawnPosition() + unit.GetHeadPos() - unit.GetCurPos();
        Vector2 head = UIManager.Instance.GetMainCamera().ToCanvas(FieldPerspective.Project(headInField));
        float maxX = MathF.Max(0f, Canvas.Width - panel.Width);
        float x = Math.Clamp(head.X - panel.Width / 2f, 0f, maxX);
        Object.LocalPosition = new Vector3(x, head.Y - panel.Height - DistanceFromHead, 0f);
    }
}
