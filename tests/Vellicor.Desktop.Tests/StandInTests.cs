namespace Vellicor.Desktop;

/// <summary>Another frame stands in for one that isn't painted yet. It must not reach beyond the panel that cuts the figure.</summary>
public sealed class StandInTests
{
    static readonly Rect frame = new(-20f, -60f, 40f, 60f), other = new(-24f, -64f, 50f, 64f);

    [Fact]
    public void A_whole_figure_stays_whole() => Assert.Equal(other, Batcher.ClipLike(frame, frame, other));

    [Fact]
    public void Only_the_feet_are_shown_where_only_the_feet_are_in_view()
    {
        var feet = new Rect(-24f, -10f, 50f, 10f);
        Assert.Equal(feet, Batcher.ClipLike(new Rect(-20f, -10f, 40f, 10f), frame, other));
        Assert.Equal(feet, Batcher.ClipLike(new Rect(20f, -10f, -40f, 10f), frame, other));      // it looks to the left
    }

    [Fact]
    public void Nothing_is_shown_where_only_the_missing_frame_reaches() =>
        Assert.True(Batcher.ClipLike(new Rect(-24f, -64f, 50f, 2f), other, frame).IsEmpty);
}
