namespace Vellicor.Art;

/// <summary>The animal below a rider.</summary>
static class Mount
{
    public const float Saddle = -41f;

    /// <summary>Gives the height of the rider's seat.</summary>
    public static float AddTo(InkDrawing figure, Look look, Clip clip, float time)
    {
        string form = look.Form("mount");
        SketchVariables scheme = Trot(clip, time)
            .Set("main", look.Cloth("mount", 1, form switch { "wolf" => "grey", "camel" or "gryphon" => "tan", _ => "brown" }))
            .Set("second", look.Tint("mount", 2, "cream")).Set("mane", look.Tint("mount", 2, "umber")).Set("saddle", look.Tint("mount", 3, "red"))
            .Set("trim", look.Tint("trim", 0, "gold")).Set("metal", look.Tint("metal", 0, "steel")).Set("wing", look.Tint("mount", 2, "cream"))
            .Set("ridden", 1f).Set("barded", look.Has("barded") ? 1f : 0f).Set("horned", look.Has("unicorn") ? 1f : 0f);
        float bob = Bob(clip, time);
        figure.AddTransformed(0f, bob, 0f, 1f, 1f, () => SketchBook.Find("mount/" + form).AddTo(figure, scheme));
        return Saddle + bob;
    }

    /// <summary>The numbers of a horse's step.</summary>
    public static SketchVariables Trot(Clip clip, float time)
    {
        (float wave, float lift) = MathF.SinCos(time * MathF.Tau);
        float step = clip == Clip.Walk ? wave : clip == Clip.Attack && time is > 0.2f and < 0.6f ? 0.5f : 0f;
        lift = clip == Clip.Walk ? lift : 0f;
        return new SketchVariables().Set("step", step).Set("lift", MathF.Max(0f, lift)).Set("sink", MathF.Max(0f, -lift)).Set("sway", wave).Set("open", 0f).Set("lean", 0f);
    }

    static float Bob(Clip clip, float time) => clip switch
    {
        Clip.Idle => MathF.Sin(time * MathF.Tau) * 0.6f,
        Clip.Walk => -2f * MathF.Abs(MathF.Cos(time * MathF.Tau)),
        _ => 0f,
    };
}
