/*
 * Draws a monster as one sketch that is moved as a whole. AddTo turns clip and time into a Motion
 * through MotionAt, fills a set of sketch variables with that motion, the colours and the marks of
 * the look, and then draws the sketch under two nested transforms, size outside and motion inside.
 * Face answers separately from a fixed table and knows nothing of the motion. The three meet in
 * the form name: a new form needs a sketch as well as an entry in the table.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Monsters that are no people: one sketch each, moved as a whole; wings, jaws and claws follow the numbers of the motion.</summary>
static class Beast
{
    /// <summary>
    /// X and Y shift the whole sketch, Lean turns it and the two scales stretch it. Open, Sway and
    /// Step do not move the whole; they are handed to the sketch as variables for its own parts.
    /// </summary>
    readonly record struct Motion(float X, float Y, float Lean, float Open, float Sway, float Step, float ScaleX, float ScaleY);

    /// <summary>The middle of each face, which a portrait shows.</summary>
    static readonly Dictionary<string, SKPoint> faces = new(StringComparer.Ordinal)
    {
        ["dragon"] = new(27f, -83f),    ["wyvern"] = new(20f, -67f),    ["horse"] = new(30f, -58f),    ["serpent"] = new(15f, -64f),   ["hydra"] = new(30f, -52f),
        ["wolf"] = new(29f, -44f),      ["porcupine"] = new(27f, -42f), ["rat"] = new(27f, -44f),      ["boar"] = new(27f, -42f),      ["lion"] = new(28f, -42f),
        ["chimera"] = new(28f, -42f),   ["lizard"] = new(30f, -42f),    ["bird"] = new(10f, -55f),     ["cockatrice"] = new(10f, -46f), ["spider"] = new(8f, -28f),
        ["crab"] = new(6f, -36f),       ["slime"] = new(8f, -30f),      ["tree"] = new(6f, -46f),      ["golem"] = new(6f, -66f),      ["fire"] = new(5f, -46f),
        ["water"] = new(5f, -46f),      ["squid"] = new(4f, -44f),      ["clam"] = new(8f, -26f),      ["eye"] = new(4f, -44f),        ["cactus"] = new(5f, -52f),
        ["dummy"] = new(1f, -68f),
    };

    /// <summary>
    /// Scales the point from the table by the look's size, as AddTo scales the drawing about 0,0.
    /// For a dragon of size 1.06, (27, -83) becomes (28.62, -87.98).
    /// </summary>
    public static SKPoint Face(UnitLook look)
    {
        // The indexer throws for a form that has no entry, and the ordinal comparer makes the case
        // of the letters count.
        SKPoint face = faces[look.GetForm("beast")];
        float size = look.GetNumber("size", 1f);
        return new SKPoint(face.X * size, face.Y * size);
    }

    /// <summary>
    /// Draws in the order the transforms need: the variables are complete before the sketch is
    /// asked to draw itself with them.
    /// </summary>
    public static void AddTo(InkDrawing figure, UnitLook look, AnimationClip clip, float time)
    {
        string form = look.GetForm("beast");
        bool isHorse = form == "horse";
        Motion motion = MotionAt(clip, time);
        // A horse takes its leg variables from Mount.Trot and its sketch from the mounts, while
        // the open, lean and colour values after it are set for both kinds. The number given with
        // a colour is the place of the word in the look, and the last argument is the fallback.
        SketchVariables scheme = (isHorse ? Mount.Trot(clip, time) : new SketchVariables().Set("sway", motion.Sway).Set("step", motion.Step))
            .Set("open", motion.Open).Set("lean", motion.Lean)
            .Set("main", look.GetVariedColor("main", 0, "grey")).Set("second", look.GetVariedColor("second", 0, "cream")).Set("wing", look.GetVariedColor("wings", 0, "crimson"))
            .Set("mane", look.GetColor("mane", 0, "umber")).Set("horn", look.GetColor("horn", 0, "bone")).Set("beak", look.GetColor("beak", 0, "amber"))
            .Set("metal", look.GetColor("metal", 0, "steel")).Set("trim", look.GetColor("trim", 0, "gold"))
            .Set("flower", look.GetColor("flower", 0, "pink")).Set("eyes", look.GetColor("eyes", 0, "yellow"));
        // Each mark is set to 1 or 0, so a sketch finds a number for it even when the look does
        // not mention it.
        foreach (string mark in (string[])["comb", "bolt", "ice", "mud", "moss", "dead", "blooming", "horned", "barded", "crowned"])
            scheme.Set(mark, look.Has(mark) ? 1f : 0f);
        float size = look.GetNumber("size", 1f);
        Sketch sketch = SketchBook.Find(isHorse ? "mount/horse" : "beast/" + form);
        // Motion sits inside the size, so its shifts grow with the beast: a walking lift of 2.5
        // becomes 3 at size 1.2.
        figure.AddTransformed(0f, 0f, 0f, size, size, () =>
            figure.AddTransformed(motion.X, motion.Y, motion.Lean, motion.ScaleX, motion.ScaleY, () => sketch.AddTo(figure, scheme)));
    }

    /// <summary>
    /// Time is a fraction of the clip: idle and walk run one full sine turn from 0 to 1, so their
    /// last picture joins the first. Negative Y is upwards.
    /// </summary>
    static Motion MotionAt(AnimationClip clip, float time)
    {
        (float wave, float lift) = MathF.SinCos(time * MathF.Tau);
        // Breathing: height and width change against each other, so at wave 1 the beast is 2
        // percent taller and 1.2 percent narrower.
        if (clip is AnimationClip.Idle or AnimationClip.Blink)
            return new Motion(0f, 0f, 0f, 0f, wave, 0f, 1f - 0.012f * wave, 1f + 0.02f * wave);
        // The absolute cosine gives two hops in one turn of the legs: highest at time 0 and 0.5,
        // on the ground at 0.25 and 0.75.
        if (clip == AnimationClip.Walk)
            return new Motion(0f, -2.5f * MathF.Abs(lift), 0f, 0f, wave, wave, 1f, 1f);
        // Cheering holds one moment of the attack, after the strike has fully risen at 0.46 and
        // before it sinks from 0.66, and so ignores the time passed in.
        if (clip == AnimationClip.Cheer)
            time = 0.55f;
        // Drawing back grows until 0.34, holds until 0.36 and is gone at 0.46. The plateaus rely
        // on Smoothstep staying at 0 below its range and at 1 above it.
        float back = time < 0.36f ? Interpolation.Smoothstep(time / 0.34f) : 1f - Interpolation.Smoothstep((time - 0.36f) / 0.1f);
        // The strike rises while the drawing back fades, holds until 0.66 and is over at 0.96,
        // which leaves the beast at rest before the clip ends.
        float strike = Interpolation.Smoothstep((time - 0.36f) / 0.1f) - Interpolation.Smoothstep((time - 0.66f) / 0.3f);
        // Both weights blend here. At 0.41 each is 0.5, so X is 7 - 3.5 = 3.5: the beast is
        // already passing its resting place on the way forward.
        return new Motion(14f * strike - 7f * back, 0f, Lean: 7f * strike - 9f * back, Open: strike, Sway: strike - back, Step: 0.6f * strike,
            ScaleX: 1f - 0.05f * back + 0.06f * strike, ScaleY: 1f + 0.05f * back - 0.05f * strike);
    }
}
