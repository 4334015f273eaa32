using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// This part of the class draws the short effects around a figure: smoke when it appears, sparks when it is hit, and dust when it starts to run.
/// </summary>
public sealed partial class UnitView
{
    // How long each effect is drawn, in seconds.
    const float SmokeTime = 0.6f, SparkTime = 0.28f, DustTime = 0.4f;

    // The scale of each effect's picture, relative to that of the figure.
    const float SmokeScale = 1.1f, SparkScale = 0.6f, DustScale = 0.9f;

    /// <summary>The height of the dust above the feet.</summary>
    const float DustHeight = 10f;

    /// <summary>How far a spark may be from the middle of the body.</summary>
    const float MaxSparkX = 24f, MaxSparkY = 26f;

    /// <summary>So long ago that an effect with this start time is over.</summary>
    static readonly TimeSpan longAgo = TimeSpan.FromSeconds(-SmokeTime);

    TimeSpan smokeStart = longAgo;
    TimeSpan sparkStart = longAgo;
    Vector2 sparkOffset;

    void DrawDust(in DrawContext context, float scale)
    {
        float elapsed = (float)(World.ElapsedTime.TotalSeconds - motion.RunStartTime);
        if (elapsed is < 0f or >= DustTime)
            return;
        Vector2 start = motion.RunStartPosition;
        Vector2 position = start with { Y = start.Y + FeetOffset - DustHeight * scale };
        DrawEffectFrame(context, "Dust", position, scale * DustScale, elapsed / DustTime);
    }

    /// <summary>Draws the smoke that announces a unit. It clears after the unit has appeared.</summary>
    void DrawSmoke(in DrawContext context, Unit unit, Vector2 position, float scale)
    {
        bool isSmokeOver = GetSecondsSince(smokeStart) >= SmokeTime;
        if (isSmokeOver && unit.IsInSmoke())
            smokeStart = World.ElapsedTime;
        DrawBurst(context, "SmokePuffHit", position, scale * SmokeScale, smokeStart, SmokeTime);
    }

    void DrawSpark(in DrawContext context, Vector2 position, float scale, bool isHit)
    {
        bool isSparkOver = GetSecondsSince(sparkStart) >= SparkTime;
        bool isNewSpark = isSparkOver && isHit;
        if (isNewSpark)
            sparkStart = World.ElapsedTime;
        DrawBurst(context, "HitEffect1", position + sparkOffset * scale, scale * SparkScale, sparkStart, SparkTime);
        if (isNewSpark)
            ChooseRandomSparkOffset();
    }

    void ChooseRandomSparkOffset() =>
        sparkOffset = new Vector2(World.VisualRandom.Range(-MaxSparkX, MaxSparkX), World.VisualRandom.Range(-MaxSparkY, MaxSparkY));

    float GetSecondsSince(TimeSpan time) => (float)(World.ElapsedTime - time).TotalSeconds;

    /// <summary>Draws the present frame of an effect, or nothing if the effect is over.</summary>
    /// <param name="startTime">The time at which the effect started.</param>
    /// <param name="duration">The duration of the effect in seconds.</param>
    void DrawBurst(in DrawContext context, string effect, Vector2 position, float scale, TimeSpan startTime, float duration)
    {
        float elapsed = GetSecondsSince(startTime);
        if (elapsed < duration)
            DrawEffectFrame(context, effect, position, scale, elapsed / duration);
    }

    /// <param name="progress">The progress of the effect, from 0 to 1.</param>
    static void DrawEffectFrame(in DrawContext context, string effect, Vector2 centre, float scale, float progress)
    {
        Image frame = EffectPictures.Get(effect)[(int)(progress * EffectPictures.FrameCount)];
        float size = frame.Bounds.Width * scale;
        context.DrawWithMargin(frame, new Rect(centre.X - size / 2f, centre.Y - size / 2f, size, size), Color.White);
    }
}
