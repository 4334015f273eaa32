using System.Numerics;

namespace Vellicor.Game;

/// <summary>The name of a player under the hero that fights for it.</summary>
public sealed class HeroNickname : Component
{
    const float Width = 120f;
    static readonly TextStyle style = Theme.Small with { Size = 16f };

    Unit unit = null!;

    public static HeroNickname Create(Unit unit, string nickname)
    {
        Label label = Kit.Label(UIManager.Instance.battleUI_UnitContainer, new Rect(0f, 0f, Width, 20f), nickname, style, TextAlign.Centre);
        label.HasMarkup = false;
        HeroNickname name = label.Object.AddComponent<HeroNickname>();
        name.unit = unit;
        return name;
    }

    protected override void OnLateFrame()
    {
        if (unit.IsDead())
        {
            Object.Destroy();
            return;
        }
        Camera camera = UIManager.Instance.GetMainCamera();
        Vector2 feet = camera.ToCanvas(FieldPerspective.Project(unit.GetDrawnPosition()));
        Object.LocalPosition = new Vector3(feet.X - Width / 2f, feet.Y + UnitView.FeetOffset * camera.PictureScale * camera.Zoom, 0f);
    }
}
