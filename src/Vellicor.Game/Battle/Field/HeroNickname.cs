/*
 * Create puts a label into the container for unit labels and attaches this component to it, which
 * then moves the label along with its unit in OnLateFrame and destroys it once the unit is dead.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>Shows a player's name below a hero of that player, until the hero dies.</summary>
public sealed class HeroNickname : Component
{
    const float Width = 120f, Height = 20f;

    static readonly TextStyle style = Theme.Small with { Size = 16f };

    Unit unit = null!;

    public static HeroNickname Create(Unit unit, string nickname)
    {
        Label label = Kit.Label(UIManager.Instance.UnitLabelContainer, new Rect(0f, 0f, Width, Height), nickname, style, TextAlign.Centre);
        // Characters in a nickname that look like markup are shown as plain text.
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
        Vector2 position = camera.ToCanvas(FieldPerspective.Project(unit.GetDrawnPosition()));
        float feetY = position.Y + UnitView.FeetOffset * camera.PictureScale * camera.Zoom;
        // X is the label's left edge: for a unit at 300 it is 300 - 60 = 240, which centres the
        // name.
        Object.LocalPosition = new Vector3(position.X - Width / 2f, feetY, 0f);
    }
}
