using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Leads the party: by a drag on the arena, from where it began towards where the finger is, or by held keys. A stick shows it, and lies
/// in its corner until then. A window, a decision or the leader's death ends it; then the player has to let go first.
/// </summary>
sealed class RaidSteering : TouchTarget
{
    const float MinWay = 14f, StickSize = 152f, KnobSize = 68f;

    static readonly Vector2 corner = new(100f, 930f);

    SceneObject stick = null!, knob = null!;    // bound by Build
    Vector2 pressPosition;
    Vector2 pointerPosition;
    bool isHeld, waitsForRelease;

    internal static RaidSteering Build(SceneObject parent)
    {
        Panel field = Kit.Panel(parent, "arena", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        field.BlocksTouches = true;
        RaidSteering steering = field.Object.AddComponent<RaidSteering>();
        steering.stick = Kit.Container(field.Object, "stick", new Rect(corner.X, corner.Y, 0f, 0f));
        Disc(Kit.Container(steering.stick, "well", default), "toggle off", 44f, StickSize);
        steering.knob = Kit.Container(steering.stick, "knob", default);
        Disc(steering.knob, "slider knob", 36f, KnobSize);
        return steering;
    }

    public void Stop() => waitsForRelease = true;

    protected override bool WantsDrag(Vector2 direction) => true;

    protected override void OnPress(Vector2 position)
    {
        pressPosition = position;
        pointerPosition = position;
        isHeld = true;
    }

    protected override void OnDrag(Vector2 position, Vector2 step) => pointerPosition = position;

    protected override void OnRelease(Vector2 position, bool isClick) => isHeld = false;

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
            ShowStick(Vector2.Zero);
            return;
        }
        Vector2 direction = Vector2.Normalize(wanted);
        UnitManager.Instance.SetStartMoving(direction);
        ShowStick(direction);
    }

    void ShowStick(Vector2 direction)
    {
        const float reach = (StickSize - KnobSize) / 2f;
        (stick.X, stick.Y) = isHeld ? (pressPosition.X, pressPosition.Y) : (corner.X, corner.Y);
        (knob.X, knob.Y) = (direction.X * reach, -direction.Y * reach);
    }

    Vector2 Wanted()
    {
        if (World.HeldDirection != Vector2.Zero)
            return World.HeldDirection;
        Vector2 way = pointerPosition - pressPosition;
        return isHeld && way.Length() > MinWay ? way with { Y = -way.Y } : Vector2.Zero;
    }

    /// <summary>One of the kit's round plates, which are drawn for smaller things.</summary>
    static void Disc(SceneObject place, string plate, float drawn, float size)
    {
        Kit.NineSlice(place, new Rect(-drawn / 2f, -drawn / 2f, drawn, drawn), plate).Color = Color.White.WithOpacity(0.75f);
        place.LocalScale = new Vector3(size / drawn);
    }
}
