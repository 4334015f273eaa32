using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Lets the player lead the party with a drag on the arena or with the arrow keys. A stick on the screen shows the direction. When a window opens, the
/// fight ends or the leader dies, the party stops. To lead it again, the player has to release the finger or the keys first.
/// </summary>
sealed class RaidSteering : TouchTarget
{
    /// <summary>The distance in canvas units that the finger has to move before the party follows.</summary>
    const float MinDragDistance = 14f;

    const float StickSize = 152f, KnobSize = 68f, DiscOpacity = 0.75f;

    /// <summary>The position of the stick while no finger touches the arena.</summary>
    static readonly Vector2 restingPosition = new(100f, 930f);

    // Assigned by Build.
    SceneObject stick = null!, knob = null!;

    Vector2 pressPosition;
    Vector2 pointerPosition;
    bool isPressed;
    bool waitsForRelease;

    internal static RaidSteering Build(SceneObject parent)
    {
        Panel arena = Kit.Panel(parent, "arena", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        arena.BlocksTouches = true;
        RaidSteering steering = arena.Object.AddComponent<RaidSteering>();
        steering.stick = Kit.Container(arena.Object, "stick", new Rect(restingPosition.X, restingPosition.Y, 0f, 0f));
        SceneObject well = Kit.Container(steering.stick, "well", default);
        AddDisc(well, "toggle off", pictureSize: 44f, StickSize);
        steering.knob = Kit.Container(steering.stick, "knob", default);
        AddDisc(steering.knob, "slider knob", pictureSize: 36f, KnobSize);
        return steering;
    }

    /// <summary>Ignores the player's present drag or keys, until they are released.</summary>
    public void Stop() => waitsForRelease = true;

    protected override bool WantsDrag(Vector2 direction) => true;

    protected override void OnPress(Vector2 position)
    {
        pressPosition = position;
        pointerPosition = position;
        isPressed = true;
    }

    protected override void OnDrag(Vector2 position, Vector2 step) => pointerPosition = position;

    protected override void OnRelease(Vector2 position, bool isClick) => isPressed = false;

    protected override void OnDeactivate() => isPressed = false;

    protected override void OnFixedStep()
    {
        Vector2 input = GetInput();
        bool hasInput = input != Vector2.Zero;
        if (!hasInput)
            waitsForRelease = false;
        else if (!IsFighting())
            waitsForRelease = true;

        if (!hasInput || waitsForRelease)
        {
            UnitManager.Instance.StopSteering();
            ShowStick(Vector2.Zero);
            return;
        }
        Vector2 direction = Vector2.Normalize(input);
        UnitManager.Instance.StartSteering(direction);
        ShowStick(direction);
    }

    static bool IsFighting()
    {
        GameManager game = GameManager.Instance;
        return !game.IsPause() && !game.IsBattleOver() && WindowManager.Instance.GetTopWindow() is null;
    }

    /// <summary>Shows the stick where the player has pressed, with the knob moved in this direction.</summary>
    void ShowStick(Vector2 direction)
    {
        const float maxKnobDistance = (StickSize - KnobSize) / 2f;
        Vector2 stickPosition = isPressed ? pressPosition : restingPosition;
        stick.X = stickPosition.X;
        stick.Y = stickPosition.Y;
        knob.X = direction.X * maxKnobDistance;
        knob.Y = -direction.Y * maxKnobDistance;
    }

    /// <summary>The direction of the pressed keys or of the drag, with y going up. Zero if the player does neither.</summary>
    Vector2 GetInput()
    {
        if (World.HeldDirection != Vector2.Zero)
            return World.HeldDirection;
        Vector2 drag = pointerPosition - pressPosition;
        bool isDragging = isPressed && drag.Length() > MinDragDistance;
        return isDragging ? drag with { Y = -drag.Y } : Vector2.Zero;
    }

    /// <summary>Adds a round widget image, and scales it to a diameter.</summary>
    /// <param name="pictureSize">The diameter for which the image was drawn.</param>
    /// <param name="size">The diameter on the screen.</param>
    static void AddDisc(SceneObject parent, string picture, float pictureSize, float size)
    {
        var box = new Rect(-pictureSize / 2f, -pictureSize / 2f, pictureSize, pictureSize);
        Kit.NineSlice(parent, box, picture).Color = Color.White.WithOpacity(DiscOpacity);
        parent.LocalScale = new Vector3(size / pictureSize);
    }
}
