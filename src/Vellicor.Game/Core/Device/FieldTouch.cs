using System.Numerics;

namespace Vellicor.Game;

/// <summary>The touch area of the battlefield, behind all widgets. A touch selects the unit at this position.</summary>
sealed class FieldTouch : TouchTarget
{
    public override Rect TouchBox => new(0f, 0f, Canvas.Width, BackgroundView.PictureHeight);

    protected override void OnRelease(Vector2 position, bool isClick)
    {
        if (!isClick || !GameManager.HasGameBegun)
            return;
        Vector2 drawnPosition = UIManager.Instance.GetMainCamera().ToField(position);
        UnitManager.Instance.PickUnit(FieldPerspective.Unproject(drawnPosition));
    }
}
