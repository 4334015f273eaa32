/*
 * Turns the look of a beast and a moment of an animation into a drawing. AddTo picks a sketch by
 * the look's form, and GetMotion computes a pose from clip and progress alone, so no state is kept
 * between frames. Part of the pose goes into the sketch as variables that move single parts, and
 * the rest moves, leans and stretches the beast as a whole. GetFacePosition applies the same size
 * factor, so that portraits match the drawing.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws monsters that don't stand on two legs. Each is a single sketch that moves as a whole and opens its jaws, claws or wings.</summary>
static class Beast
{
    /// <summary>The conditions that the sketches of beasts test with "if", such as "if horned".</summary>
    static readonly string[] conditionsInSketches = ["comb", "bolt", "ice", "mud", "moss", "dead", "blooming", "horned", "barded", "crowned"];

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

    /// <summary>
    /// The point belongs to the beast at rest, without any motion: a dragon of size 1.5 has its
    /// face at (40.5, -124.5). A form without an entry in the table throws, so a new beast needs
    /// one besides its sketch.
    /// </summary>
    public static SKPoint GetFacePosition(UnitLook look)
    {
        SKPoint face = facePositions[look.GetForm("beast")];
        float size = look.GetNumber("size", 1f);
        return new SKPoint(face.X * size, face.Y * size);
    }

    /// <param name="progress">Progress of the animation, from 0 to 1.</param>
    public static void AddTo(InkDrawing drawing, UnitLook look, AnimationClip clip, float progress)
    {
        string form = look.GetForm("beast");
        bool isHorse = form == "horse";    // wild horses are drawn like those of riders
        Sketch sketch = SketchBook.Find(isHorse ? "mount/horse" : "beast/" + form);
        BeastMotion motion = GetMotion(clip, progress);
        // Horses get their stride from Mount instead of sway and step, but still move, lean and
        // open their jaws by the motion below.
        SketchVariables variables = isHorse
            ? Mount.CreateStrideVariables(clip, progress)
            : new SketchVariables().Set("sway", motion.Sway).Set("step", motion.Step);
        float headLean = motion.Lean;    // the head leans twice as far as the body, on which it sits
        variables.Set("open", motion.JawOpening).Set("lean", headLean);
        SetColors(variables, look);
        // Conditions that don't apply are set too, to false. A new condition in a sketch has to be
        // added to the list, or it gets no value here.
        foreach (string condition in conditionsInSketches)
            variables.Set(condition, look.HasFeature(condition));

        float size = look.GetNumber("size", 1f);
        // The size is the outermost transform, so it also scales the movement: a lunge of 14 units
        // becomes 28 at size 2.
        drawing.AddTransformed(AddMovedBeast, scaleX: size, scaleY: size);

        void AddMovedBeast() => drawing.AddTransformed(AddBeast, motion.X, motion.Y, motion.Lean, motion.ScaleX, motion.ScaleY);

        void AddBeast() => sketch.AddTo(drawing, variables);
    }

    /// <summary>
    /// Main, second and wing colours go through the variation by unit, the others don't. The
    /// variable "wing" is read from the key "wings".
    /// </summary>
    static void SetColors(SketchVariables variables, UnitLook look) => variables
        .Set("main", look.GetColorVariedByUnit("main", "grey"))
        .Set("second", look.GetColorVariedByUnit("second", "cream"))
        .Set("wing", look.GetColorVariedByUnit("wings", "crimson"))
        .Set("mane", look.GetColor("mane", "umber"))
        .Set("horn", look.GetColor("horn", "bone"))
        .Set("beak", look.GetColor("beak", "amber"))
        .Set("metal", look.GetColor("metal", "steel"))
        .Set("trim", look.GetColor("trim", "gold"))
        .Set("flower", look.GetColor("flower", "pink"))
        .Set("eyes", look.GetColor("eyes", "yellow"));

    static BeastMotion GetMotion(AnimationClip clip, float progress)
    {
        // At this moment of the attack the lunge is complete and the return hasn't begun, so Cheer
        // holds a still pose with the jaws fully open.
        const float momentOfOpenJaws = 0.55f;
        // One turn per cycle, so progress 0 and 1 give the same pose and Walk and Idle loop
        // without a jump. Walk lifts the body twice per cycle, by 2.5 at progress 0 and 0.5. Idle
        // breathes: at 0.25 it is 2% taller and 1.2% narrower. Blink shares that last case.
        float angle = progress * MathF.Tau;
        float sine = MathF.Sin(angle);
        float cosine = MathF.Cos(angle);
        return clip switch
        {
            AnimationClip.Walk => new BeastMotion(X: 0f, Y: -2.5f * MathF.Abs(cosine), Lean: 0f, JawOpening: 0f, Sway: sine, Step: sine, ScaleX: 1f, ScaleY: 1f),
            AnimationClip.Attack => GetAttackMotion(progress),
            AnimationClip.Cheer => GetAttackMotion(momentOfOpenJaws),
            _ => new BeastMotion(X: 0f, Y: 0f, Lean: 0f, JawOpening: 0f, Sway: sine, Step: 0f, ScaleX: 1f - 0.012f * sine, ScaleY: 1f + 0.02f * sine),
        };
    }

    /// <summary>The beast draws back, lunges forward with open jaws, and returns.</summary>
    static BeastMotion GetAttackMotion(float progress)
    {
        const float drawBackLength = 0.34f, lungeStart = 0.36f, lungeLength = 0.1f, returnStart = 0.66f, returnLength = 0.3f;
        // The quotients leave the range from 0 to 1, such as 1.9 at progress 0.55, and count on
        // Smoothstep to clamp them.
        float lungeProgress = Interpolation.Smoothstep((progress - lungeStart) / lungeLength);
        float returnProgress = Interpolation.Smoothstep((progress - returnStart) / returnLength);
        // Reaches 1 at progress 0.34 and holds it until the lunge, which takes over from exactly 1
        // and brings it to 0 at 0.46.
        float backward = progress < lungeStart ? Interpolation.Smoothstep(progress / drawBackLength) : 1f - lungeProgress;
        // Stays at 1 from 0.46 to 0.66 and is back at 0 by 0.96. The return must not start before
        // the lunge ends, or the jaws would never open fully.
        float forward = lungeProgress - returnProgress;
        // Drawn back fully, the beast is at X = -7, leaning by -9, narrower and taller. At full
        // lunge it is at X = 14, leaning by 7, longer and flatter.
        return new BeastMotion(
            X: 14f * forward - 7f * backward,
            Y: 0f,
            Lean: 7f * forward - 9f * backward,
            JawOpening: forward,
            Sway: forward - backward,
            Step: 0.6f * forward,
            ScaleX: 1f - 0.05f * backward + 0.06f * forward,
            ScaleY: 1f + 0.05f * backward - 0.05f * forward);
    }
}
