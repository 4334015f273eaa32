using System.Numerics;

namespace Vellicor.Game;

/// <summary>What a unit says, over its head. It follows the unit, and stands still while the game is paused.</summary>
public sealed class Balloon : Component
{
    const float PaddingX = 15f, PaddingY = 11.5f, MaxText = 240f, AboveHead = 12f;

    static readonly TextStyle style = Theme.Value with { Size = 18f, Color = Color.FromHex("3B2206") };

    Panel panel = null!;    // bound by Build
    Sprite frame = null!;
    Label content = null!;
    Unit unit = null!;
    float showTime, sumTime;

    public static Balloon Build(Unit unit)
    {
        Panel panel = Kit.Panel(UIManager.Instance.Balloons, nameof(Balloon), default);
        Balloon balloon = panel.Object.AddComponent<Balloon>();
        (balloon.panel, balloon.unit) = (panel, unit);
        balloon.frame = Kit.NineSlice(panel.Object, default, "balloon");
        balloon.content = Kit.Label(panel.Object, new Rect(PaddingX, PaddingY, MaxText, 0f), "", style, fit: TextFit.Wrap);
        balloon.content.HasMarkup = false;
        return balloon;
    }

    /// <param name="duration">Seconds of the battle.</param>
    public void Show(string text, float duration)
    {
        (showTime, sumTime, content.Text) = (duration, 0f, text);
        content.Height = content.TextSize.Y;
        frame.Size = panel.Size = content.TextSize + 2f * new Vector2(PaddingX, PaddingY);
        UpdatePos();
    }

    protected override void OnFixedStep()
    {
        if (GameManager.Instance.IsPause())
            return;
        sumTime += World.DeltaTime;
        if (sumTime >= showTime || unit.IsDead())
            BalloonManager.Instance.DoDestroy(unit);
    }

    protected override void OnLateFrame() => UpdatePos();

    void UpdatePos()
    {
        Vector2 head = UIManager.Instance.GetMainCamera().ToCanvas(FieldPerspective.Project(unit.GetDrawnPosition() + unit.GetHeadPos() - unit.GetCurPos()));
        float x = Math.Clamp(head.X - panel.Width / 2f, 0f, MathF.Max(0f, Canvas.Width - panel.Width));
        Object.LocalPosition = new Vector3(x, head.Y - panel.Height - AboveHead, 0f);
    }
}
