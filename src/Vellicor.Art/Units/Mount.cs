namespace Vellicor.Art;

/// <summary>Draws the animal that a rider sits on.</summary>
static class Mount
{
    /// <summary>The y coordinate of the saddle while the animal stands still.</summary>
    public const float SaddleY = -41f;

    /// <summary>The y coordinate of the saddle at a moment of an animation.</summary>
    /// <param name="progress">Progress of the animation, from 0 to 1.</param>
    public static float GetSaddleY(AnimationClip clip, float progress) => SaddleY + GetOffsetY(clip, progress);

    /// <param name="progress">Progress of the animation, from 0 to 1.</param>
    public static void AddTo(InkDrawing drawing, UnitLook look, AnimationClip clip, float progress)
    {
        string form = look.GetForm("mount");
        string defaultCoat = form switch
        {
            "wolf" => "grey",
            "camel" or "gryphon" => "tan",
            _ => "brown",
        };
        // "mount=horse,brown,black,red" gives the form, the coat, the mane and the blanket. Gryphons have wings in place of a mane.
        const int coatIndex = 1, maneOrWingIndex = 2, blanketIndex = 3;
        SketchVariables variables = CreateStrideVariables(clip, progress)
            .Set("main", look.GetColorVariedByUnit("mount", defaultCoat, coatIndex))
            .Set("second", look.GetColor("mount", "cream", maneOrWingIndex))
            .Set("mane", look.GetColor("mount", "umber", maneOrWingIndex))
            .Set("wing", look.GetColor("mount", "cream", maneOrWingIndex))
            .Set("saddle", look.GetColor("mount", "red", blanketIndex))
            .Set("trim", look.GetColor("trim", "gold"))
            .Set("metal", look.GetColor("metal", "steel"))
            .Set("ridden", isTrue: true)
            .Set("barded", look.HasFeature("barded"))
            .Set("horned", look.HasFeature("unicorn"));
        Sketch sketch = SketchBook.Find("mount/" + form);
        drawing.AddTransformed(() => sketch.AddTo(drawing, variables), y: GetOffsetY(clip, progress));
    }

    /// <summary>
    /// The variables that move a horse's legs, wings and tail: "step" swings the legs from -1 to 1; "lift" bends the shins of one pair of legs and "sink"
    /// those of the other, from 0 to 1; "sway" moves wings and tail from -1 to 1.
    /// </summary>
    public static SketchVariables CreateStrideVariables(AnimationClip clip, float progress)
    {
        const float steppingForward = 0.5f;
        float angle = progress * MathF.Tau;
        float sine = MathF.Sin(angle);
        float cosine = MathF.Cos(angle);
        bool isCharging = clip == AnimationClip.Attack && progress is > 0.2f and < 0.6f;
        float step = isCharging ? steppingForward : 0f;
        float bendOfFirstLegPair = 0f;
        if (clip == AnimationClip.Walk)
        {
            step = sine;
            bendOfFirstLegPair = cosine;
        }
        return new SketchVariables()
            .Set("step", step)
            .Set("lift", MathF.Max(0f, bendOfFirstLegPair))
            .Set("sink", MathF.Max(0f, -bendOfFirstLegPair))
            .Set("sway", sine)
            .Set("open", 0f)
            .Set("lean", 0f);
    }

    /// <summary>How far the animal's body is below its usual height: it breathes while it stands, and rises with each step.</summary>
    static float GetOffsetY(AnimationClip clip, float progress) => clip switch
    {
        AnimationClip.Idle => MathF.Sin(progress * MathF.Tau) * 0.6f,
        AnimationClip.Walk => -2f * MathF.Abs(MathF.Cos(progress * MathF.Tau)),
        _ => 0f,
    };
}
