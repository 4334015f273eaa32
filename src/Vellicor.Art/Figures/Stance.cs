/*
 * Works out a fighter's pose for a clip and a time from three key poses kept for each way of
 * fighting. Get fetches a stance from the table and GetPose hands the clip to its method: idle and
 * walk add waves to Rest, cheer replaces most of it, and attack blends from Rest through WindUp to
 * Strike and back. The stances are shared and stay unchanged, as each result is a new Pose.
 */
using System.Numerics;

namespace Vellicor.Art;

/// <summary>The way of fighting that belongs to a weapon: how it is carried, swung back and brought down.</summary>
sealed record Stance(Pose Rest, Pose WindUp, Pose Strike, bool Swings = false)
{
    /// <summary>
    /// The negative first pair sets the near leg back, the second pair the far leg forward. These
    /// fields must stay above the table: static initialisers run in the order of the text, and the
    /// table would otherwise copy zeros.
    /// </summary>
    static readonly Vector4 firm = new(-12f, -10f, 14f, 2f), easy = new(-7f, -5f, 9f, 2f);
    static readonly Vector4 lunge = new(-40f, -36f, 38f, 4f), step = new(-22f, -5f, 26f, 2f);
    static readonly Vector3 still = default, blown = new(12f, 0f, 0f);

    /// <summary>
    /// Blends run on plain numbers and do not wrap at 360, so neighbouring poses need angles that
    /// lead the right way round: -62 to 104 carries the weapon 166 degrees forward over the top.
    /// The bow's draw falls from 1.05 to -0.01 at the strike, just below 0, which takes the arrow
    /// away.
    /// </summary>
    static readonly Dictionary<string, Stance> stances = new(StringComparer.Ordinal)
    {
        //             body                   near arm                far arm                 legs                        swing, draw, breath
        ["slash"] = new(
            new Pose(new(0f, 0f, 2f, 0f),     new(-44f, 6f, -38f),    new(30f, 78f, 16f),     firm,                       still),
            new Pose(new(-5f, 1f, -13f, 0f),  new(-140f, -170f, -62f), new(50f, 90f, 16f),    firm,                       new(-4f, 0f, 0f)),
            new Pose(new(9f, 3f, 18f, 0f),    new(70f, 84f, 104f),    new(-30f, 10f, 16f),    lunge,                      new(16f, 0f, 0f)), Swings: true),
        ["shield"] = new(
            new Pose(new(0f, 0f, 2f, 0f),     new(-44f, 6f, -38f),    new(18f, 52f, 0f),      firm,                       still),
            new Pose(new(-5f, 1f, -13f, 0f),  new(-140f, -170f, -62f), new(50f, 90f, 0f),     firm,                       new(-4f, 0f, 0f)),
            new Pose(new(9f, 3f, 18f, 0f),    new(70f, 84f, 104f),    new(-30f, 10f, 0f),     lunge,                      new(16f, 0f, 0f)), Swings: true),
        ["heavy"] = new(
            new Pose(new(0f, 0f, 3f, 0f),     new(-46f, 8f, -52f),    new(18f, 58f, 0f),      new(-14f, -12f, 18f, 4f),   still),
            new Pose(new(-5f, 1f, -13f, 0f),  new(-140f, -170f, -62f), new(50f, 90f, 0f),     new(-14f, -12f, 18f, 4f),   new(-4f, 0f, 0f)),
            new Pose(new(9f, 3f, 18f, 0f),    new(70f, 84f, 104f),    new(-30f, 10f, 0f),     lunge,                      new(16f, 0f, 0f)), Swings: true),
        ["thrust"] = new(
            new Pose(new(0f, 0f, 0f, 0f),     new(-38f, 38f, 60f),    new(20f, 62f, 0f),      new(-12f, -12f, 16f, 2f),   still),
            new Pose(new(-5f, 0f, -8f, 0f),   new(-74f, 8f, 78f),     new(20f, 62f, 0f),      new(-12f, -12f, 16f, 2f),   still),
            new Pose(new(9f, 0f, 16f, 0f),    new(40f, 80f, 88f),     new(-20f, 20f, 0f),     new(-38f, -34f, 36f, 4f),   new(14f, 0f, 0f))),
        ["staff"] = new(
            new Pose(new(0f, 0f, 0f, 0f),     new(-30f, 18f, -38f),   new(52f, 74f, 4f),      easy,                       still),
            new Pose(new(-3f, 0f, -9f, 0f),   new(-60f, -30f, -60f),  new(112f, 140f, -14f),  easy,                       still),
            new Pose(new(4f, 0f, 11f, 0f),    new(50f, 92f, 70f),     new(66f, 86f, 30f),     step,                       blown)),
        ["cast"] = new(
            new Pose(new(0f, 0f, 0f, 0f),     new(-26f, 46f, -34f),   new(38f, 88f, 0f),      easy,                       still),
            new Pose(new(-2f, 0f, -10f, 0f),  new(-110f, -150f, 0f),  new(130f, 160f, 0f),    easy,                       still),
            new Pose(new(4f, 0f, 12f, 0f),    new(62f, 92f, 55f),     new(70f, 92f, 0f),      step,                       blown)),
        ["aim"] = new(
            new Pose(new(0f, 0f, 0f, 0f),     new(-14f, 88f, 97f),    new(30f, 84f, 0f),      new(-10f, -10f, 15f, 2f),   still),
            new Pose(new(1f, 0f, 3f, 0f),     new(-24f, 102f, 86f),   new(38f, 94f, 0f),      new(-12f, -12f, 18f, 2f),   still),
            new Pose(new(-4f, 0f, -9f, 0f),   new(-40f, 104f, 84f),   new(40f, 92f, 0f),      new(-14f, -14f, 20f, 4f),   blown)),
        ["bow"] = new(
            new Pose(new(0f, 0f, 0f, 0f),     new(-32f, 62f, 0f),     new(46f, 72f, 10f),     new(-10f, -10f, 15f, 2f),   new(0f, 0.45f, 0f)),
            new Pose(new(0f, 0f, -4f, 0f),    new(-32f, 62f, 0f),     new(70f, 84f, 2f),      new(-10f, -10f, 15f, 2f),   new(0f, 1.05f, 0f)),
            new Pose(new(-2f, 0f, -8f, 0f),   new(-92f, -60f, 0f),    new(70f, 84f, 2f),      new(-10f, -10f, 15f, 2f),   new(0f, -0.01f, 0f))),
    };

    /// <summary>
    /// Names are case-sensitive, and an unknown one throws KeyNotFoundException.
    /// </summary>
    public static Stance Get(string name) => stances[name];

    /// <summary>The pose at a time of the clip, 0 to 1.</summary>
    public Pose GetPose(AnimationClip clip, float time) => clip switch
    {
        AnimationClip.Walk => Walk(time),
        AnimationClip.Attack => Attack(time),
        AnimationClip.Cheer => Cheer,
        _ => Idle(time),
    };

    /// <summary>
    /// Only the legs still come from the stance; the draw of -0.01 keeps an arrow off the bow.
    /// </summary>
    Pose Cheer => Rest with { Body = new(0f, -1f, -5f, -4f), Near = new(-158f, -176f, -10f), Far = new(112f, 146f, 12f), Cloth = new(8f, -0.01f, 0.02f) };

    Pose Idle(float time)
    {
        // The wave is 0 at both ends of the clip, so it loops without a jump and starts exactly at
        // Rest.
        float wave = MathF.Sin(time * MathF.Tau);
        return new Pose(
            Rest.Body + new Vector4(0f, -0.5f, 0f, -1.4f) * wave, Rest.Near + new Vector3(3f, 4f, 3f) * wave, Rest.Far + new Vector3(-2f, 3f, 0f) * wave,
            Rest.Legs, Rest.Cloth + new Vector3(2.5f, 0f, 0.018f) * wave);
    }

    Pose Walk(float time)
    {
        // Stride swings the legs in opposite ways, and each arm against the leg of its side. The
        // sign of lift picks the shin that folds: at time 0 the near thigh is at 0 and its shin at
        // -38, at 0.5 the far shin folds instead.
        float stride = MathF.Sin(time * MathF.Tau), lift = MathF.Cos(time * MathF.Tau);
        return new Pose(
            Rest.Body + new Vector4(0f, -2.6f * MathF.Abs(lift), 4f, -2f), Rest.Near - new Vector3(12f, 12f, 7f) * stride, Rest.Far + new Vector3(9f, 9f, 0f) * stride,
            new Vector4(32f * stride, 24f * stride - 38f * MathF.Max(0f, lift), -32f * stride, -24f * stride - 38f * MathF.Max(0f, -lift)),
            Rest.Cloth + new Vector3(10f + 4f * stride, 0f, 0f));
    }

    Pose Attack(float time)
    {
        // From 0.34 to 0.38 the argument is past 1, which holds the wind-up as long as Smoothstep
        // stops at 1.
        if (time < 0.38f)
            return Pose.Lerp(Rest, WindUp, Interpolation.Smoothstep(time / 0.34f));
        // At 0.5 the argument is 0.14 / 0.12, about 1.17, so the blend has run its course by frame
        // 4 of 8, where the blow falls.
        if (time < 0.68f)
            return Pose.Lerp(WindUp, Strike, Interpolation.Smoothstep((time - 0.36f) / 0.12f));
        // A slash goes from 104 to -38 + 360 = 322, the same angle as Rest; halfway the weapon is
        // at 213, where a plain return to -38 would put it at 33.
        Pose end = Swings ? Rest with { Near = Rest.Near + new Vector3(0f, 0f, 360f) } : Rest;    // the weapon goes on round
        return Pose.Lerp(Strike, end, Interpolation.Smoothstep((time - 0.68f) / 0.3f));
    }
}
