namespace Vellicor.Desktop;

/// <summary>
/// While a frame of an animation isn't rasterized yet, another one is shown in its place. Where a panel clips the missing frame, it must clip the
/// other one, too.
/// </summary>
public sealed class SubstituteFrameTests
{
    // The substitute is a little larger than the missing frame. The feet of the figure are at 0.
    static readonly Rect missingFrame = new(-20f, -60f, 40f, 60f);
    static readonly Rect substitute = new(-24f, -64f, 50f, 64f);

    [Fact]
    public void A_frame_that_is_not_clipped_is_replaced_by_the_whole_substitute()
    {
        Rect visiblePart = missingFrame;

        Assert.Equal(substitute, Batcher.ClipSubstituteFrame(substitute, missingFrame, visiblePart));
    }

    [Fact]
    public void If_only_the_feet_are_visible_only_the_feet_of_the_substitute_are_shown()
    {
        var visibleFeet = new Rect(-20f, -10f, 40f, 10f);
        var mirroredFeet = new Rect(20f, -10f, -40f, 10f);
        var substituteFeet = new Rect(-24f, -10f, 50f, 10f);
        Assert.Equal(substituteFeet, Batcher.ClipSubstituteFrame(substitute, missingFrame, visibleFeet));
        Assert.Equal(substituteFeet, Batcher.ClipSubstituteFrame(substitute, missingFrame, mirroredFeet));
    }

    /// <summary>Here, only the top of a large figure is visible, and its substitute is smaller.</summary>
    [Fact]
    public void Nothing_is_shown_if_the_substitute_does_not_reach_the_visible_part()
    {
        Rect largeFrame = substitute, smallSubstitute = missingFrame;
        Rect visibleTop = largeFrame with { Height = 2f };

        Assert.True(Batcher.ClipSubstituteFrame(smallSubstitute, largeFrame, visibleTop).IsEmpty);
    }
}
