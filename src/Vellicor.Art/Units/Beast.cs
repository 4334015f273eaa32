using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws monsters that don't stand on two legs. Each is a single sketch that moves as a whole and opens its jaws, claws or wings.</summary>
static class Beast
{
    /// <summary>How a beast moves at one moment.</summary>
    /// <param name="X">Offset forward, in units of the drawing.</param>
    /// <param name="Y">Offset downward, in units of the drawing.</param>
    /// <param name="Lean">Rotation forward, in degrees.</param>
    /// <param name="Open">How far jaws and claws are open, from 0 to 1.</param>
    /// <param name="Sway">Position of tails and wings between their two ends, from -1 to 1.</param>
    /// <param name="Step">Position of the legs between their two ends, from -1 to 1.</param>
    readonly record struct Motion(float X, float Y, float Lean, float Open, float Sway, float Step, float ScaleX, float ScaleY);

    /// <summary>The conditions that the sketches of beasts test with "if".</summary>
    static readonly string[] conditions = ["comb", "bolt", "ice", "mud", "moss", "dead", "blooming", "horned", "barded", "crowned"];

    /// <summary>The middle of each beast's face, on which portraits are centred.</summary>
    static readonly Dictionary<string, SKPoint> facePositions = new(StringComparer.Ordinal)
    {
        ["dragon"] = new(27f, -83f),
        ["wyvern"] = new(20f, -67f),
        ["horse"] = new(30f, -58f),
        ["serpent"] = new(15f, -64f),
        ["hydra"] = new(30f, -52f),
        ["wolf"] = new(29f, -44f),
        ["porcupine"] = new(27f, -42f),
        ["rat"] = new(27f, -44f),
        ["boar"] = new(27f, -42f),
        ["lion"] = new(28f, -42f),
        ["chimera"] = new(28f, -42f),
        ["lizard"] = new(30f, -42f),
        ["bird"] = new(10f, -55f),
        ["cockatrice"] = new(10f, -46f),
        ["spider"] = new(8f, -28f),
        ["crab"] = new(6f, -36f),
        ["slime"] = new(8f, -30f),
        ["tree"] = new(6f, -46f),
        ["golem"] = new(6f, -66f),
        ["fire"] = new(5f, -46f),
        ["water"] = new(5f, -46f),
        ["squid"] = new(4f, -44f),
        ["clam"] = new(8f, -26f),
        ["eye"] = new(4f, -44f),
        ["cactus"] = new(5f, -52f),
        ["dummy"] = new(1f, -68f),
    };

    public static SKPoint GetFacePosition(UnitLook look)
    {
        SKPoint face = facePositions[look.GetForm("beast")];
        float size = look.GetNumber("size", 1f);
        return new SKPoint(face.X * size, face.Y * size);
    }

    /// <param name="time">Time within the animation, from 0 to 1.</param>
    public static void AddTo(InkDrawing drawing, UnitLook look, AnimationClip clip, float time)
    {
        string form = look.GetForm("beast");
        bool isHorse = form == "horse";    // wild horses are drawn like those of riders
        Sketch sketch = SketchBook.Find(isHorse ? "mount/horse" : "beast/" + form);
        Motion motion = GetMotion(clip, time);
        SketchVariables variables = isHorse
            ? Mount.CreateStrideVariables(clip, time)
            : new SketchVariables().Set("sway", motion.Sway).Set("step", motion.Step);
        variables.Set("open", motion.Open).Set("lean", motion.Lean);
        SetColors(variables, look);
        foreach (string condition in conditions)
            variables.Set(condition, look.HasFeature(condition));

        float size = look.GetNumber("size", 1f);
        drawing.AddTransformed(AddMovedBeast, scaleX: size, scaleY: size);

        void AddMovedBeast() => drawing.AddTransformed(AddBeast, motion.X, motion.Y, motion.Lean, motion.ScaleX, motion.ScaleY);

        void AddBeast() => sketch.AddTo(drawing, variables);
    }

    static void SetColors(SketchVariables variables, UnitLook look) => variables
        .Set("main", look.GetVariedColor("main", "grey"))
        .Set("second", look.GetVariedColor("second", "cream"))
        .Set("wing", look.GetVariedColor("wings", "crimson"))
        .Set("mane", look.GetColor("mane", "umber"))
        .Set("horn", look.GetColor("horn", "bone"))
        .Set("beak", look.GetColor("beak", "amber"))
        .Set("metal", look.GetColor("metal", "steel"))
        .Set("trim", look.GetColor("trim", "gold"))
        .Set("flower", look.GetColor("flower", "pink"))
        .Set("eyes", look.GetColor("eyes", "yellow"));

    static Motion GetMotion(AnimationClip clip, float time)
    {
        const float momentOfOpenJaws = 0.55f;
        (float sine, float cosine) = MathF.SinCos(time * MathF.Tau);
        return clip switch
        {
            AnimationClip.Walk => new Motion(X: 0f, Y: -2.5f * MathF.Abs(cosine), Lean: 0f, Open: 0f, Sway: sine, Step: sine, ScaleX: 1f, ScaleY: 1f),
            AnimationClip.Attack => GetAttackMotion(time),
            AnimationClip.Cheer => GetAttackMotion(momentOfOpenJaws),
            _ => new Motion(X: 0f, Y: 0f, Lean: 0f, Open: 0f, Sway: sine, Step: 0f, ScaleX: 1f - 0.012f * sine, ScaleY: 1f + 0.02f * sine),
        };
    }

    /// <summary>The beast draws back, lunges forward with open jaws, and returns.</summary>
    static Motion GetAttackMotion(float time)
    {
        const float drawBackLength = 0.34f, lungeStart = 0.36f, lungeLength = 0.1f, returnStart = 0.66f, returnLength = 0.3f;
        float lunge = Interpolation.Smoothstep((time - lungeStart) / lungeLength);
        float returned = Interpolation.Smoothstep((time - returnStart) / returnLength);
        float drawnBack = time < lungeStart ? Interpolation.Smoothstep(time / drawBackLength) : 1f - lunge;
        float strike = lunge - returned;
        return new Motion(
            X: 14f * strike - 7f * drawnBack,
            Y: 0f,
            Lean: 7f * strike - 9f * drawnBack,
            Open: strike,
            Sway: strike - drawnBack,
            Step: 0.6f * strike,
            ScaleX: 1f - 0.05f * drawnBack + 0.06f * strike,
            ScaleY: 1f + 0.05f * drawnBack - 0.05f * strike);
    }
}
