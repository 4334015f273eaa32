using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The figure of a unit: reads facing, clip, colour and size from <see cref="Unit"/> and shows them.
/// The pool keeps one for each unit on the field, always for the same kind, so its pictures stay.
/// </summary>
public sealed class UnitView : Component
{
    /// <summary>Effects over the unit's head and on its body are attached to these.</summary>
    public SceneObject headEffectContainer = null!, bodyEffectContainer = null!;

    /// <summary>None while the pool keeps the figure.</summary>
    public Unit? unit;

    /// <summary>A unit's place is the middle of its body; its feet stand so much lower, in units of pictures.</summary>
    public const float FeetOffset = 52f;

    /// <summary>Size of a figure whose unit has the usual scale.</summary>
    const float UsualSize = 0.74f, UsualScale = 1.2f;

    const float MinLight = 0.55f, SparkTime = 0.28f, SparkSize = 0.6f, AfterimageGap = 20f, MarchRate = 14f;
    const int Afterimages = 2;

    const float SmokeTime = 0.6f, SmokeSize = 1.1f, DustTime = 0.4f, DustSize = 0.9f;

    const string GreyRing = "Kit/ground ring" + IImageSource.GreySuffix;

    static readonly UnitClip[] clips = [UnitClip.Idle, UnitClip.Walk, UnitClip.Attack];

    /// <summary>Behind the frames of the clips come two single pictures.</summary>
    const int BlinkFrame = 3 * UnitClip.FrameCount, CheerFrame = BlinkFrame + 1;

    readonly Image?[] frames = new Image?[CheerFrame + 1];
    readonly UnitMotion motion = new();
    Unit? shownUnit;
    Image? latest, stature;
    bool isFriend;
    int teamSize;
    TimeSpan smokeSince = LongAgo, sparkSince = LongAgo;
    Vector2 sparkPlace;

    static TimeSpan LongAgo => TimeSpan.FromSeconds(-SmokeTime);

    /// <summary>From the unit's place up to the top of its hat, in units of pictures.</summary>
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

    /// <summary>The unit was hit: its figure gives way.</summary>
    public void PlayHitReaction(Unit attacker, bool isCritical)
    {
        double time = World.ElapsedTime.TotalSeconds;
        motion.StartRecoil(time, attacker.IsFlip() ? -1f : 1f, isCritical);
        if (!isCritical)
            return;
        attacker.poi.go.GetRequiredComponent<UnitView>().motion.Freeze(time);
        FieldPerspective.StartShake();
    }

    /// <param name="place">Where the unit stands, in the context's units.</param>
    internal void Draw(in DrawContext context, Vector2 place)
    {
        if (unit is null)
            return;
        if (shownUnit != unit)
            SetUnit(unit);
        Color color = unit.GetColor();
        float size = GetSize(unit);
        motion.Update(unit, place, World.ElapsedTime.TotalSeconds);
        place = motion.Position;
        Vector2 feet = place with { Y = place.Y + FeetOffset };
        stature ??= World.GetService<IImageSource>().GetPicture($"Stature/{unit.unitID}");
        HeadHeight = -stature.Bounds.Y * size - FeetOffset;
        if (color.A > 0f)
        {
            IImageSource images = World.GetService<IImageSource>();
            DrawOnGround(context, images.GetPicture("Kit/ground shadow"), feet, size * (1f - 0.012f * motion.Height), Color.White.WithOpacity(color.A));
            DrawRing(context, images, feet, size, unit.GetSelectRingColor());
            DrawDust(context, size);
            Image frame = latest = motion.IsFrozen && latest is not null ? latest : GetFrame(unit);
            if (unit.IsTrailShown())
                for (int i = Afterimages; i > 0; i--)
                    DrawFigure(context, frame, feet with { X = feet.X + (unit.IsFlip() ? i : -i) * AfterimageGap }, size, Color.White.WithOpacity(0.4f / i));
            DrawFigure(context, frame, feet, size, Soften(color));
            DrawSpark(context, place, size, isHit: color is { G: < MinLight, B: < MinLight });
        }
        DrawSmoke(context, place, size);
    }

    /// <summary>The pool has lent the figure to another unit.</summary>
    void SetUnit(Unit unit)
    {
        shownUnit = unit;
        latest = null;
        teamSize = (unit.IsAlly() ? UnitManager.Instance.GetAllyList() : UnitManager.Instance.GetEnemyList()).Count;
        if (isFriend != unit.IsAlly())
            Array.Clear(frames);
        isFriend = unit.IsAlly();
        motion.Reset(unit);
    }

    /// <summary>Bosses are as large as the effects on them.</summary>
    float GetSize(Unit unit)
    {
        bool isBoss = unit.unitLevelType is not (eUnitLevelType.Hero or eUnitLevelType.Normal or eUnitLevelType.Elite);
        return unit.GetScale().X / UsualScale * UsualSize * (unit.GetEffectScale() / unit.orgScale)
            * FieldPerspective.GetScale(unit.GetDrawnPosition(), isBoss ? int.MaxValue : teamSize);
    }

    /// <summary>A hit colours the figure; it doesn't hide it.</summary>
    static Color Soften(Color color) => color with { R = Math.Max(color.R, MinLight), G = Math.Max(color.G, MinLight), B = Math.Max(color.B, MinLight) };

    void DrawFigure(in DrawContext context, Image frame, Vector2 feet, float size, Color color)
    {
        Vector2 stretch = motion.Stretch * size;
        Matrix3x2 body = Matrix3x2.CreateScale(unit!.IsFlip() ? -stretch.X : stretch.X, stretch.Y);
        if (motion.Rotation != 0f)
            body *= Matrix3x2.CreateRotation(motion.Rotation);
        body *= Matrix3x2.CreateTranslation(feet.X, feet.Y - motion.Height);
        Rect bounds = frame.Bounds;
        context.WithTransform(body).Draw(frame, bounds, bounds, color);
    }

    Image GetFrame(Unit unit)
    {
        int clip = Array.IndexOf(clips, unit.GetClip()), frame = unit.GetClipFrame();
        // On the way to the next stage the ground moves, not the hero.
        if (GameManager.Instance.bgShift != 0f && unit.IsAlly())
            (clip, frame) = (Array.IndexOf(clips, UnitClip.Walk), (int)(World.ElapsedTime.TotalSeconds * MarchRate) % UnitClip.FrameCount);
        if (clip == 0 && motion.IsCheering)
            return GetFrame(CheerFrame);
        if (clip == 0)
            frame = motion.GetIdleFrame(frame);
        return GetFrame(clip == 0 && motion.IsBlinking ? BlinkFrame : clip * UnitClip.FrameCount + frame);
    }

    Image GetFrame(int index)
    {
        return frames[index] ??= World.GetService<IImageSource>().GetPicture($"{(isFriend ? "Friend" : "Foe")}/{unit!.unitID}/{NameOf(index)}");

        static string NameOf(int index) => index switch
        {
            BlinkFrame => "blink/0",
            CheerFrame => "cheer/0",
            _ => $"{clips[index / UnitClip.FrameCount].Name}/{index % UnitClip.FrameCount}",
        };
    }

    static void DrawRing(in DrawContext context, IImageSource images, Vector2 feet, float size, Color color)
    {
        if (color.A > 0f)
            DrawOnGround(context, images.GetPicture(color == Color.White ? "Kit/ground ring" : GreyRing), feet, size, color);
    }

    static void DrawOnGround(in DrawContext context, Image image, Vector2 feet, float size, Color color)
    {
        float width = image.Bounds.Width * size, height = image.Bounds.Height * size;
        context.Draw(image, new Rect(feet.X - width / 2f, feet.Y - height / 2f, width, height), color);
    }

    /// <summary>Whoever runs off leaves some dust.</summary>
    void DrawDust(in DrawContext context, float size)
    {
        float age = (float)(World.ElapsedTime.TotalSeconds - motion.RunStartTime);
        if (age is >= 0f and < DustTime)
            DrawFrame(context, "Dust", motion.RunStartPosition with { Y = motion.RunStartPosition.Y + FeetOffset - 10f * size }, size * DustSize, age / DustTime);
    }

    /// <summary>The puff that announces the unit clears after it has appeared.</summary>
    void DrawSmoke(in DrawContext context, Vector2 place, float size) =>
        DrawBurst(context, "SmokePuffHit", place, size * SmokeSize, SmokeTime, ref smokeSince, starts: unit!.IsInSmoke());

    /// <summary>A hit sparks somewhere on the body.</summary>
    void DrawSpark(in DrawContext context, Vector2 place, float size, bool isHit)
    {
        if (DrawBurst(context, "HitEffect1", place + sparkPlace * size, size * SparkSize, SparkTime, ref sparkSince, isHit))
            sparkPlace = new Vector2(World.VisualRandom.Range(-24f, 24f), World.VisualRandom.Range(-26f, 26f));
    }

    /// <returns>It has just begun. It never begins anew before its end.</returns>
    bool DrawBurst(in DrawContext context, string effect, Vector2 place, float size, float time, ref TimeSpan since, bool starts)
    {
        float age = (float)(World.ElapsedTime - since).TotalSeconds;
        bool isOver = age >= time;
        if (isOver && !starts)
            return false;
        if (isOver)
            (since, age) = (World.ElapsedTime, 0f);
        DrawFrame(context, effect, place, size, age / time);
        return isOver;
    }

    static void DrawFrame(in DrawContext context, string effect, Vector2 place, float size, float share)
    {
        Image frame = EffectPictures.Get(effect)[(int)(share * EffectPictures.FrameCount)];
        float width = frame.Bounds.Width * size;
        context.Draw(frame, new Rect(place.X - width / 2f, place.Y - width / 2f, width, width), Color.White);
    }
}
