using System.Numerics;

namespace Vellicor.Desktop;

public sealed class CanvasFitTests
{
    /// <summary>The canvas has 720 × 1280 units. It keeps its shape, and lies in the middle of the window.</summary>
    [Theory]
    // window        pixel       position on the canvas
    [InlineData(720, 1280,   360, 640,   360f, 640f)]
    [InlineData(360, 640,     10, 20,     20f, 40f)]
    [InlineData(1440, 1280,  360, 0,       0f, 0f)]       // The window is too wide,
    [InlineData(1440, 1280,    0, 0,    -360f, 0f)]       // so there are margins at both sides.
    [InlineData(720, 1600,     0, 160,     0f, 0f)]       // The window is too high.
    public void A_pixel_of_the_window_is_converted_to_a_position_on_the_canvas(int width, int height, int x, int y, float canvasX, float canvasY) =>
        Assert.Equal(new Vector2(canvasX, canvasY), new CanvasFit(width, height).ToCanvas(new Vector2(x, y)));

    [Fact]
    public void A_window_that_is_too_wide_has_a_margin_on_both_sides_of_the_canvas()
    {
        var (left, right) = new CanvasFit(1440, 1280).Margins;

        Assert.Equal(new Rect(0f, 0f, 360f, 1280f), left);
        Assert.Equal(new Rect(1440f - 360f, 0f, 360f, 1280f), right);
    }

    [Fact]
    public void A_window_that_is_too_high_has_a_margin_above_and_below_the_canvas()
    {
        var (above, below) = new CanvasFit(720, 1600).Margins;

        Assert.Equal(new Rect(0f, 0f, 720f, 160f), above);
        Assert.Equal(new Rect(0f, 1600f - 160f, 720f, 160f), below);
    }

    [Fact]
    public void A_window_with_the_shape_of_the_canvas_has_no_margins()
    {
        var (first, second) = new CanvasFit(720, 1280).Margins;

        Assert.True(first.IsEmpty);
        Assert.True(second.IsEmpty);
    }

    /// <summary>To draw all pictures anew in each frame would take too long.</summary>
    [Fact]
    public void Pictures_become_sharp_when_the_player_has_stopped_changing_the_size_of_the_window()
    {
        const int steadyFrames = 12;
        var rasterScale = new RasterScale();
        rasterScale.Update(1f);

        for (float scale = 1f; scale < 1.5f; scale += 0.01f)
            rasterScale.Update(scale);
        Assert.Equal(1f, rasterScale.Value);

        for (int frame = 0; frame <= steadyFrames; frame++)
            rasterScale.Update(1.5f);
        Assert.Equal(1.5f, rasterScale.Value);
    }

    [Theory]
    // screen          window
    [InlineData(1920, 1040, 540, 960)]
    [InlineData(2560, 1400, 720, 1280)]
    [InlineData(3840, 2100, 1080, 1920)]
    [InlineData(1366, 728, 360, 640)]
    public void The_first_window_fits_the_screen(int screenWidth, int screenHeight, int expectedWidth, int expectedHeight)
    {
        var (width, height) = CanvasFit.ChooseWindowSize(screenWidth, screenHeight);

        Assert.Equal(expectedWidth, width);
        Assert.Equal(expectedHeight, height);
    }
}
