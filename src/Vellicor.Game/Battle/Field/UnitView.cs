using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Draws the figure of a unit, with its shadow, its ring and the effects of hits. The pool lends a view to each unit on the field. A view always draws the same
/// kind of unit, so its pictures stay loaded. Distances are in the units in which the figure is drawn before it is scaled for the screen.
/// </summary>
public sealed partial class UnitView : Component
{
    /// <summary>The distance from a unit's position, which is the middle of its body, down to its feet.</summary>
    public const float FeetOffset = 52f;

    /// <summary>The value of <see cref="Unit.ownScale"/> for a unit of ordinary size.</summary>
    const float UsualUnitScale = 1.2f;

    /// <summary>The factor by which the pictures of a unit of ordinary size are scaled.</summary>
    const float UsualFigureScale = 0.74f;

    /// <summary>The lowest value of each colour channel of a figure. So a hit colours the figure, but doesn't hide it.</summary>
    const float MinColorValue = 0.55f;

    /// <summary>The number of paler copies of the figure that follow a unit while it charges at an enemy.</summary>
    const int AfterimageCount = 2;

    /// <summary>The distance between two of the paler copies that follow a charging unit.</summary>
    const float AfterimageDistance = 20f;

    const string RingPicture = "Kit/ground ring", GreyRingPicture = RingPicture + IImageSource.GreySuffix;

    public SceneObject headEffectContainer = null!, bodyEffectContainer = null!;

    /// <summary>The unit that the figure stands for, or null while the figure is in the pool.</summary>
    public Unit? unit;

    readonly UnitMotion motion = new();

    /// <summary>The unit that was drawn last. If it isn't <see cref="unit"/>, the figure starts anew for another unit.</summary>
    Unit? drawnUnit;

    /// <summary>The number of units that the team had when the unit was first drawn.</summary>
    int teamSize;

    /// <summary>The height of the top of the figure's head above the unit's position.</summary>
    public float HeadHeight { get; private set; } = FeetOffset;

    [Template(eGamePrefabType.Unit, "Unit")]
    static SceneObject Build()
    {
        var figure = new SceneObject("Unit");
        UnitView view = figure.AddComponent<UnitView>();
        view.headEffectContainer = new SceneObject("HeadEffectContainer", figure);
        view.bodyEffectContainer = new SceneObject("BodyEffectContainer", figure);
        return figure;
    }

    /// <summary>Lets the figure recoil from a hit. A critical hit also freezes both figures for a moment, and shakes the field.</summary>
    public void PlayHitReaction(Unit attacker, bool isCritical)
    {
        double time = World.ElapsedTime.TotalSeconds;
        motion.StartRecoil(time, attacker.IsFlipped() ? -1f : 1f, isCritical);
        if (!isCritical)
            return;
        attacker.figure.motion.Freeze(time);
        FieldPerspective.StartShake();
    }

    /// <param name="unitPosition">The position at which the unit is drawn.</param>
    internal void Draw(in DrawContext context, Vector2 unitPosition)
    {
        if (unit is null)
            return;
        if (drawnUnit != unit)
            PrepareFor(unit);
        Color color = unit.GetColor();
        float scale = GetFigureScale(unit);
        motion.Update(unit, unitPosition, World.ElapsedTime.TotalSeconds);
        HeadHeight = GetHeightAboveFeet(unit) * scale - FeetOffset;

        Vector2 position = motion.Position;
        if (color.A > 0f)
        {
            DrawVisibleUnit(context, unit, position, scale, color);
            bool hasJustBeenHit = IsFlashOfHit(color);
            DrawSpark(context, position, scale, hasJustBeenHit);
        }
        DrawSmoke(context, unit, position, scale);
    }

    /// <summary>The height of the figure at its usual size. The origin of its picture lies between the feet, and y grows downwards there.</summary>
    float GetHeightAboveFeet(Unit unit) => -GetStature(unit).Bounds.Y;

    void PrepareFor(Unit unit)
    {
        drawnUnit = unit;
        teamSize = unit.IsAlly() ? UnitManager.Instance.GetAllyList().Count : UnitManager.Instance.GetEnemyList().Count;
        ResetFrames(unit.IsAlly());
        motion.Reset(unit);
    }

    float GetFigureScale(Unit unit)
    {
        bool isBoss = unit.rank is not (eUnitRank.Hero or eUnitRank.Normal or eUnitRank.Elite);
        float ownScale = unit.GetScale().X / UsualUnitScale * UsualFigureScale * (unit.GetEffectScale() / unit.ownScale);
        // Figures of small teams are drawn larger, but not those of bosses.
        int countedTeamSize = isBoss ? int.MaxValue : teamSize;
        return ownScale * FieldPerspective.GetScale(unit.GetDrawnPosition(), countedTeamSize);
    }

    void DrawVisibleUnit(in DrawContext context, Unit unit, Vector2 position, float scale, Color color)
    {
        // The shadow gets smaller by this ratio for each unit of height.
        const float shadowShrinkage = 0.012f;

        IImageSource images = World.GetService<IImageSource>();
        Vector2 feet = position with { Y = position.Y + FeetOffset };
        float shadowScale = scale * (1f - shadowShrinkage * motion.Height);
        DrawOnGround(context, images.GetPicture("Kit/ground shadow"), feet, shadowScale, Color.White.WithOpacity(color.A));
        Color ringColor = unit.GetRingColor();
        if (ringColor.A > 0f)
        {
            bool isColored = ringColor != Color.White;
            string ringPicture = isColored ? GreyRingPicture : RingPicture;    // A grey picture takes on the colour.
            DrawOnGround(context, images.GetPicture(ringPicture), feet, scale, ringColor);
        }
        DrawDust(context, scale);

        Image frame = GetCurrentFrame(unit);
        if (unit.IsTrailShown())
            DrawAfterimages(context, unit, frame, feet, scale);
        DrawFigure(context, unit, frame, feet, scale, LimitDarkness(color));
    }

    /// <summary>Whether the figure flashes because it has just been hit. No other colour of a figure has so little green and blue.</summary>
    static bool IsFlashOfHit(Color color) => color.G < MinColorValue && color.B < MinColorValue;

    /// <summary>Brightens a colour, so that a figure of this colour can still be recognised.</summary>
    static Color LimitDarkness(Color color) => color with
    {
        R = Math.Max(color.R, MinColorValue),
        G = Math.Max(color.G, MinColorValue),
        B = Math.Max(color.B, MinColorValue),
    };

    void DrawAfterimages(in DrawContext context, Unit unit, Image frame, Vector2 feet, float scale)
    {
        const float opacityOfFirst = 0.4f;
        for (int i = AfterimageCount; i > 0; i--)
        {
            float offset = (unit.IsFlipped() ? i : -i) * AfterimageDistance;
            DrawFigure(context, unit, frame, feet with { X = feet.X + offset }, scale, Color.White.WithOpacity(opacityOfFirst / i));
        }
    }

    /// <summary>Draws a frame with the stretch, rotation and height that the motion gives it.</summary>
    void DrawFigure(in DrawContext context, Unit unit, Image frame, Vector2 feet, float scale, Color color)
    {
        Vector2 stretch = motion.Stretch * scale;
        Matrix3x2 transform = Matrix3x2.CreateScale(unit.IsFlipped() ? -stretch.X : stretch.X, stretch.Y);
        if (motion.Rotation != 0f)
            transform *= Matrix3x2.CreateRotation(motion.Rotation);
        transform *= Matrix3x2.CreateTranslation(feet.X, feet.Y - motion.Height);
        Rect bounds = frame.Bounds;
        context.WithTransform(transform).DrawPart(frame, bounds, bounds, color);
    }

    static void DrawOnGround(in DrawContext context, Image image, Vector2 centre, float scale, Color color)
    {
        float width = image.Bounds.Width * scale;
        float height = image.Bounds.Height * scale;
        context.DrawWithMargin(image, new Rect(centre.X - width / 2f, centre.Y - height / 2f, width, height), color);
    }
}
