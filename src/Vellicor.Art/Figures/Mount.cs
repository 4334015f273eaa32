namespace Vellicor.Art;

/// <summary>The animal below a rider.</summary>
static class Mount
{
    public const float Saddle = -41f;

    /// <summary>Gives the height of the rider's seat.</summary>
    public static float AddTo(Figure figure, Look look, Clip clip, float time)
    {
        string form = look.Form("mount");
        Scheme scheme = Trot(clip, time)
            .With("main", look.Cloth("mount", 1, form switch { "wolf" => "grey", "camel" or "gryphon" => "tan", _ => "brown" }))
            .With("second", look.Tint("mount", 2, "cream")).With("mane", look.Tint("mount", 2, "umber")).With("saddle", look.Tint("mount", 3, "red"))
            .With("trim", look.Tint("trim", 0, "gold")).With("metal", look.Tint("metal", 0, "steel")).With("wing", look.Tint("mount", 2, "cream"))
            .With("ridden", 1f).With("barded", look.Has("barded") ? 1f : 0f).With("horned", look.Has("unicorn") ? 1f : 0f);
        float bob = Bob(clip, time);
        figure.At(0f, bob, 0f, 1f, 1f, () => SketchBook.Find("mount/" + form).AddTo(figure, scheme));
        return Saddle + bob;
    }

    /// <summary>The numbers of a horse's step.</summary>
    public static Scheme Trot(Clip clip, float time)
    {
        (float wave, float lift) = MathF.SinCos(time * MathF.Tau);
        float step = clip == Clip.Walk ? wave : clip == Clip.Attack && time is > 0.2f and < 0.6f ? 0.5f : 0f;
        lift = clip == Clip.Walk ? lift : 0f;
        return new Scheme().With("step", step).With("lift", MathF.Max(0f, lift)).With("sink", MathF.Max(0f, -lift)).With("sway", wave).With("open", 0f).With("lean", 0f);
    }

    static float Bob(Clip clip, float time) => clip switch
    {
        Clip.Idle => MathF.Sin(time * MathF.Tau) * 0.6f,
        Clip.Walk => -2f * MathF.Abs(MathF.Cos(time * MathF.Tau)),
        _ => 0f,
    };
}
