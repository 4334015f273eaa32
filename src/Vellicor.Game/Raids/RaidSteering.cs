using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Leads the party: by a drag on the arena, from where it began towards where the finger is, or by held keys. A window, a decision or
/// the leader's death ends it; then the player has to let go first.
/// </summary>
sealed class RaidSteering : TouchTarget
{
    const float LeastWay = 14f;

    Vector2 start, place;
    bool isHeld, waitsForRelease;

    internal static RaidSteering Build(SceneObject parent)
    {
        Panel field = Kit.Panel(parent, "arena", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        field.TakesAllTouches = true;
        return field.Object.Add<RaidSteering>();
    }

    public void Stop() => waitsForRelease = true;

    protected override bool WantsDrag(Vector2 way) => true;

    protected override void OnPress(Vector2 place) => (start, this.place, isHeld) = (place, place, true);

    protected override void OnDrag(Vector2 place, Vector2 step) => this.place = place;

    protected override void OnRelease(Vector2 place, bool inside) => isHeld = false;

    protected override void OnDeactivate() => isHeld = false;

    protected override void OnFixedStep()
    {
        Vector2 wanted = Wanted();
        waitsForRelease &= wanted != Vector2.Zero;
        GameManager game = GameManager.Instance;
        if (wanted == Vector2.Zero || waitsForRelease || game.IsPause() || game.IsFinishedBattle()
            || MessageBoxManager.Instance.GetCurrentMessageBoxObject() is not null)
        {
            waitsForRelease = wanted != Vector2.Zero;
            UnitManager.Instance.SetEndMoving();
            return;
        }
        UnitManager.Instance.SetStartMoving(Vector2.Normalize(wanted));
    }

    Vector2 Wanted()
    {
        if (World.HeldDirection != Vector2.Zero)
            return World.HeldDirection;
        Vector2 way = place - start;
        return isHeld && way.Length() > LeastWay ? way with { Y = -way.Y } : Vector2.Zero;
    }
}
