/*
 * Draws the animal and tells the caller how high the rider sits. AddTo takes the step numbers from
 * Trot, adds colours and flags, draws the sketch shifted by Bob, and returns the seat moved by
 * that same shift.
 */
namespace Vellicor.Art;

/// <summary>The animal below a rider.</summary>
static class Mount
{
    public const float Saddle = -41f;

    /// <summary>Gives the height of the rider's seat.</summary>
    public static float AddTo(InkDrawing figure, UnitLook look, AnimationClip clip, float time)
    {
        string form = look.GetForm("mount");
        SketchVariables scheme = Trot(clip, time)
            .Set("main", look.GetVariedColor("mount", 1, form switch { "wolf" => "grey", "camel" or "gryphon" => "tan", _ => "brown" }))
            .Set("second", look.GetColor("mount", 2, "cream")).Set("mane", look.GetColor("mount", 2, "umber")).Set("saddle", look.GetColor("mount", 3, "red"))
            .Set("trim", look.GetColor("trim", 0, "gold")).Set("metal", look.GetColor("metal", 0, "steel")).Set("wing", look.GetColor("mount", 2, "cream"))
            .Set("ridden", 1f).Set("barded", look.Has("barded") ? 1f : 0f).Set("horned", look.Has("unicorn") ? 1f : 0f);
        float bob = Bob(clip, time);
        figure.AddTransformed(0f, bob, 0f, 1f, 1f, () => SketchBook.Find("mount/" + form).AddTo(figure, scheme));
        // The bob must be the one given to the sketch, or the rider drifts off the back; at walk
        // time 0 it is -2, so the seat is at -43.
        return Saddle + bob;
    }

    /// <summary>The numbers of a horse's step.</summary>
    public static SketchVariables Trot(AnimationClip clip, float time)
    {
        (float wave, float lift) = MathF.SinCos(time * MathF.Tau);
        // A walk swings both ways; an attack holds half a step between 0.2 and 0.6, both ends
        // excluded.
        float step = clip == AnimationClip.Walk ? wave : clip == AnimationClip.Attack && time is > 0.2f and < 0.6f ? 0.5f : 0f;
        lift = clip == AnimationClip.Walk ? lift : 0f;
        // The cosine is split so that at most one of the two is above 0: -0.7 gives lift 0 and
        // sink 0.7.
        return new SketchVariables().Set("step", step).Set("lift", MathF.Max(0f, lift)).Set("sink", MathF.Max(0f, -lift)).Set("sway", wave).Set("open", 0f).Set("lean", 0f);
    }

    static float Bob(AnimationClip clip, float time) => clip switch
    {
        AnimationClip.Idle => MathF.Sin(time * MathF.Tau) * 0.6f,
        AnimationClip.Walk => -2f * MathF.Abs(MathF.Cos(time * MathF.Tau)),
        _ => 0f,
    };
}
