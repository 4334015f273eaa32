using System.Numerics;

namespace Vellicor.Game;

/// <summary>Lies behind all else on the battle picture: a touch that nothing in front takes chooses a unit.</summary>
sealed class FieldTouch : TouchTarget
{
    public override Rect TouchBox => new(0f, 0f, Canvas.Width, BackgroundView.PictureHeight);

    protected override void OnRelease(Vector2 place, bool inside)
    {
        if (inside && GameManager.inited)
            UnitManager.Instance.PickUnit(FieldPerspective.ToField(UIManager.Instance.GetMainCamera().ToField(place)));
    }
}
