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
    public const float FeetBelowPlace = 52f;

    /// <summary>Size of a figure whose unit has the usual scale.</summary>
    const float UsualSize = 0.74f, UsualScale = 1.2f;

    const float LeastLight = 0.55f, SparkTime = 0.28f, SparkSize = 0.6f, AfterimageGap = 20f, MarchRate = 14f;
    const int Afterimages = 2;

    const float SmokeTime = 0.6f, SmokeSize = 1.1f;

    const string GreyRing = "Kit/ground ring" + IImages.Grey;

    static readonly UnitClip[] clips = [UnitClip.Idle, UnitClip.Walk, UnitClip.Attack];

    readonly Image?[] frames = new Image?[clips.Length * UnitClip.FrameCount];
    TimeSpan smokeSince = LongAgo, sparkSince = LongAgo;
    Vector2 sparkPlace;

    static TimeSpan LongAgo => TimeSpan.FromSeconds(-SmokeTime);

    [Template(eGamePrefabType.Unit, "Unit")]
    static SceneObject Build()
    {
        var figure = new SceneObject("Unit");
        UnitView view = figure.Add<UnitView>();
        view.headEffectContainer = new SceneObject("HeadEffectContainer", figure);
        view.bodyEffectContainer = new SceneObject("BodyEffectContainer", figure);
        return figure;
    }

    /// <param name="place">Where the unit stands, in the brush's units.</param>
    internal void Draw(in Brush brush, Vector2 place)
    {
        if (unit is null)
            return;
        Color color = unit.GetColor();
        float size = GetSize(unit);
        Vector2 feet = place with { Y = place.Y + FeetBelowPlace };
        if (color.A > 0f)
        {
            IImages images = World.Service<IImages>();
            DrawOnGround(brush, images.Picture("Kit/ground shadow"), feet, size, Color.White.Fade(color.A));
            DrawRing(brush, images, feet, size, unit.GetSelectRingColor());
            Image frame = GetFrame(unit);
            if (unit.IsTrailShown())
                for (int i = Afterimages; i > 0; i--)
                    DrawFigure(brush, frame, feet with { X = feet.X + (unit.IsFlip() ? i : -i) * AfterimageGap }, size, Color.White.Fade(0.4f / i));
            DrawFigure(brush, frame, feet, size, Soften(color));
            DrawSpark(brush, place, size, isHit: color is { G: < LeastLight, B: < LeastLight });
        }
        DrawSmoke(brush, place, size);
    }

    /// <summary>Bosses are as large as the effects on them.</summary>
    public static float GetSize(Unit unit) => unit.GetScale().X / UsualScale * UsualSize * (unit.GetEffectScale() / unit.orgScale);

    /// <summary>A hit colours the figure; it doesn't hide it.</summary>
    static Color Soften(Color color) => color with { R = Math.Max(color.R, LeastLight), G = Math.Max(color.G, LeastLight), B = Math.Max(color.B, LeastLight) };

    void DrawFigure(in Brush brush, Image frame, Vector2 feet, float size, Color color)
    {
        Rect bounds = frame.Bounds, box = new(feet.X + bounds.X * size, feet.Y + bounds.Y * size, bounds.Width * size, bounds.Height * size);
        if (!unit!.IsFlip())
        {
            brush.Draw(frame, bounds, box, color);
            return;
        }
        box = box with { X = feet.X - bounds.Right * size };
        brush.Draw(frame, new Rect(bounds.Right, bounds.Y, -bounds.Width, bounds.Height), box, color);
    }

    Image GetFrame(Unit unit)
    {
        int clip = Array.IndexOf(clips, unit.GetClip()), frame = unit.GetClipFrame();
        // On the way to the next stage the ground moves, not the hero.
        if (GameManager.Instance.bgShift != 0f && unit.IsAlly())
            (clip, frame) = (Array.IndexOf(clips, UnitClip.Walk), (int)(World.RunTime.TotalSeconds * MarchRate) % UnitClip.FrameCount);
        return frames[clip * UnitClip.FrameCount + frame] ??= World.Service<IImages>().Picture($"Unit/{unit.unitID}/{clips[clip].Name}/{frame}");
    }

    static void DrawRing(in Brush brush, IImages images, Vector2 feet, float size, Color color)
    {
        if (color.A > 0f)
            DrawOnGround(brush, images.Picture(color == Color.White ? "Kit/ground ring" : GreyRing), feet, size, color);
    }

    static void DrawOnGround(in Brush brush, Image image, Vector2 feet, float size, Color color)
    {
        float width = image.Bounds.Width * size, height = image.Bounds.Height * size;
        brush.Draw(image, new Rect(feet.X - width / 2f, feet.Y - height / 2f, width, height), color);
    }

    /// <summary>The puff that announces the unit clears after it has appeared.</summary>
    void DrawSmoke(in Brush brush, Vector2 place, float size) =>
        DrawBurst(brush, "SmokePuffHit", place, size * SmokeSize, SmokeTime, ref smokeSince, starts: unit!.IsInSmoke());

    /// <summary>A hit sparks somewhere on the body.</summary>
    void DrawSpark(in Brush brush, Vector2 place, float size, bool isHit)
    {
        if (DrawBurst(brush, "HitEffect1", place + sparkPlace * size, size * SparkSize, SparkTime, ref sparkSince, isHit))
            sparkPlace = new Vector2(World.LooksChance.Range(-24f, 24f), World.LooksChance.Range(-26f, 26f));
    }

    /// <returns>It has just begun. It never begins anew before its end.</returns>
    bool DrawBurst(in Brush brush, string effect, Vector2 place, float size, float time, ref TimeSpan since, bool starts)
    {
        float age = (float)(World.RunTime - since).TotalSeconds;
        bool isOver = age >= time;
        if (isOver && !starts)
            return false;
        if (isOver)
            (since, age) = (World.RunTime, 0f);
        Image frame = EffectPictures.Of(effect)[(int)(age / time * EffectPictures.FrameCount)];
        float width = frame.Bounds.Width * size;
        brush.Draw(frame, new Rect(place.X - width / 2f, place.Y - width / 2f, width, width), Color.White);
        return isOver;
    }
}
