using System.Numerics;

namespace Vellicor.Engine;

public sealed class TouchTests : IDisposable
{
    const float FrameTime = 1f / 60f;

    readonly World world = new();

    /// <summary>The names of the buttons that were clicked.</summary>
    readonly List<string> clicks = [];

    readonly Dictionary<string, Vector2> middlesOfButtons = [];

    public void Dispose() => world.Dispose();

    Button AddButton(string name, SceneObject parent, float x, float y, float width = 100f, float height = 60f)
    {
        var buttonObject = new SceneObject(name, parent) { X = x, Y = y };
        buttonObject.AddComponent<Panel>().Size = new Vector2(width, height);
        Button button = buttonObject.AddComponent<Button>();
        button.Clicked = () => clicks.Add(name);
        middlesOfButtons[name] = new Vector2(x + width / 2f, y + height / 2f);
        return button;
    }

    static ScrollPanel AddScrollPanel(string name, SceneObject parent, Vector2 size, float contentLength)
    {
        Panel panel = new SceneObject(name, parent).AddComponent<Panel>();
        panel.Size = size;
        panel.ClipsContent = true;
        ScrollPanel scrollPanel = panel.Object.AddComponent<ScrollPanel>();
        scrollPanel.ContentLength = contentLength;
        return scrollPanel;
    }

    /// <summary>Presses and releases the pointer, with a frame after each.</summary>
    void Tap(float x, float y)
    {
        world.Pointer.Press(new Vector2(x, y));
        world.Step(FrameTime);
        world.Pointer.Release();
        world.Step(FrameTime);
    }

    /// <summary>Taps the middle of a button, or what covers it.</summary>
    void Tap(string buttonName)
    {
        Vector2 middle = middlesOfButtons[buttonName];
        Tap(middle.X, middle.Y);
    }

    void RunFrames(int count)
    {
        for (int i = 0; i < count; i++)
            world.Step(FrameTime);
    }

    [Fact]
    public void Of_two_overlapping_buttons_the_front_one_is_clicked()
    {
        AddButton("back", world.Root, 0f, 0f);
        AddButton("front", world.Root, 50f, 0f);

        Tap(60f, 10f);    // both
        Tap(10f, 10f);    // only the one behind

        Assert.Equal(["front", "back"], clicks);
    }

    [Fact]
    public void The_draw_order_decides_which_button_is_in_front_whichever_was_added_later()
    {
        AddButton("front", world.Root, 0f, 0f).Object.DrawOrder = 1;
        AddButton("later", world.Root, 0f, 0f);

        Tap(10f, 10f);

        Assert.Equal(["front"], clicks);
    }

    [Theory]
    [InlineData(30f,  "upper")]
    [InlineData(130f, "lower")]
    public void Only_the_button_below_the_mouse_is_highlighted(float y, string highlightedButton)
    {
        Button[] buttons = [AddButton("upper", world.Root, 0f, 0f), AddButton("lower", world.Root, 0f, 100f)];

        world.Pointer.Move(new Vector2(50f, 80f));
        world.Pointer.Move(new Vector2(50f, y));

        Assert.Equal([highlightedButton], buttons.Where(button => button.IsHovered).Select(button => button.Object.Name));
    }

    [Fact]
    public void After_clicks_in_a_slow_rhythm_a_double_click_still_counts_as_one()
    {
        AddButton("button", world.Root, 0f, 0f);

        foreach (float pauseAfterTap in (ReadOnlySpan<float>)[1f, 1f, 0.3f, 0f])
        {
            world.Pointer.Press(new Vector2(50f, 30f));
            world.Pointer.Release();
            world.Step(pauseAfterTap);
        }

        Assert.Equal(3, clicks.Count);
    }

    /// <summary>The player taps the same button several times, with two pauses that follow each other in turn.</summary>
    [Theory]
    //          taps  seconds of the pauses  clicks
    [InlineData(2,    0.08, 0.0,             1)]
    [InlineData(2,    0.25, 0.0,             1)]
    [InlineData(2,    0.45, 0.0,             1)]
    [InlineData(6,    0.12, 0.3,             3)]    // three double clicks in a row
    [InlineData(6,    0.15, 0.35,            3)]
    [InlineData(6,    0.3,  0.6,             3)]
    [InlineData(6,    0.45, 0.8,             3)]
    [InlineData(10,   0.1,  0.1,             9)]    // The player taps again and again. Only the second tap could be a double click.
    [InlineData(10,   0.2,  0.2,             9)]
    [InlineData(10,   0.3,  0.3,             9)]
    [InlineData(10,   0.5,  0.6,             9)]
    [InlineData(4,    0.65, 0.65,            4)]    // Slow taps are all clicks.
    public void A_double_click_counts_as_one_click(int tapCount, double firstPause, double secondPause, int expectedClicks)
    {
        AddButton("button", world.Root, 0f, 0f);

        List<int> clicksAtAllFrameRates = TapAtAllFrameRates(tapCount, firstPause, secondPause);

        Assert.All(clicksAtAllFrameRates, clicks => Assert.Equal(expectedClicks, clicks));
    }

    /// <summary>
    /// Taps the button several times, again and again, and returns the number of clicks each time. The game only learns of a tap in the next frame, so the frames are
    /// long or short, and shifted against the taps.
    /// </summary>
    List<int> TapAtAllFrameRates(int tapCount, double firstPause, double secondPause)
    {
        List<int> clickCounts = [];
        foreach (float frameTime in (float[])[FrameTime, 0.1f])
            for (double firstTapTime = 0.0; firstTapTime < frameTime; firstTapTime += frameTime / 8.0)
            {
                clicks.Clear();
                TapInTurn(frameTime, firstTapTime);
                clickCounts.Add(clicks.Count);
                world.Step(1f);
            }
        return clickCounts;

        void TapInTurn(float frameTime, double nextTapTime)
        {
            int tap = 0;
            for (double time = 0.0; tap < tapCount; time += frameTime)
            {
                while (tap < tapCount && nextTapTime <= time)
                {
                    world.Pointer.Press(new Vector2(50f, 30f));
                    world.Pointer.Release();
                    nextTapTime += tap % 2 == 0 ? firstPause : secondPause;
                    tap++;
                }
                world.Step(frameTime);
            }
        }
    }

    /// <summary>No player taps in an exact rhythm. Two pauses follow each other in turn, and vary by a part of their length.</summary>
    [Theory]
    //          seconds of the pauses  variation  clicks in percent of the taps
    [InlineData(0.2,  0.2,             0.2,       94, 100)]    // The player taps again and again: nearly all taps are clicks.
    [InlineData(0.4,  0.4,             0.2,       94, 100)]
    [InlineData(0.15, 0.35,            0.1,       49, 51)]     // Double clicks in a row: half of the taps are clicks.
    [InlineData(0.3,  0.6,             0.1,       49, 51)]
    public void Double_clicks_are_recognised_although_pauses_vary(double firstPause, double secondPause, double variation, double minPercent, double maxPercent)
    {
        const int tapCount = 20_000;
        AddButton("button", world.Root, 0f, 0f);

        TapWithVaryingPauses(tapCount, firstPause, secondPause, variation);

        Assert.InRange(100.0 * clicks.Count / tapCount, minPercent, maxPercent);
    }

    void TapWithVaryingPauses(int tapCount, double firstPause, double secondPause, double variation)
    {
        var random = new Random(1);
        for (int tap = 0; tap < tapCount; tap++)
        {
            world.Pointer.Press(new Vector2(50f, 30f));
            world.Pointer.Release();

            // The sum of twelve random numbers has nearly a normal distribution with a standard deviation of 1.
            double deviation = Enumerable.Range(0, 12).Sum(_ => random.NextDouble()) - 6.0;
            double pause = tap % 2 == 0 ? firstPause : secondPause;
            world.Step((float)(pause * (1.0 + variation * deviation)));
        }
    }

    [Theory]
    [InlineData("turns the wheel", 2)]
    [InlineData("presses Escape",  2)]
    [InlineData("does nothing",    1)]
    public void Two_taps_are_no_double_click_if_the_player_does_something_else_in_between(string deed, int expectedClicks)
    {
        ScrollPanel list = AddScrollPanel("list", world.Root, new Vector2(200f, 300f), contentLength: 900f);
        AddButton("row", list.Object, 0f, 0f, height: 900f);

        Tap(50f, 30f);
        if (deed == "turns the wheel")
            world.Pointer.TurnWheel(-1f);
        else if (deed == "presses Escape")
            world.PressBack();
        Tap(50f, 30f);

        Assert.Equal(expectedClicks, clicks.Count);
    }

    [Fact]
    public void A_window_that_opens_ignores_a_tap_even_if_the_wheel_is_still_turning()
    {
        ScrollPanel list = AddScrollPanel("list", world.Root, new Vector2(200f, 300f), contentLength: 900f);
        AddButton("row", list.Object, 0f, 0f, height: 900f);
        Tap(50f, 30f);
        clicks.Clear();

        world.Pointer.IgnoreRepeatedTouches();    // Every window does this when it opens.
        world.Pointer.TurnWheel(-1f);
        Tap(50f, 30f);

        Assert.Empty(clicks);
    }

    [Fact]
    public void Every_tap_counts_on_a_button_that_accepts_rapid_clicks()
    {
        AddButton("plus", world.Root, 0f, 0f).AcceptsRapidClicks = true;

        for (int i = 0; i < 4; i++)
            Tap("plus");

        Assert.Equal(4, clicks.Count);
    }

    /// <summary>The first tap of a double click has replaced the button by another one.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_second_tap_of_a_double_click_doesnt_count_on_a_new_button_unless_both_accept_rapid_clicks(bool doesFirstAcceptThem)
    {
        Button first = AddButton("first", world.Root, 0f, 0f);
        Button second = AddButton("second", world.Root, 0f, 0f);
        first.AcceptsRapidClicks = doesFirstAcceptThem;
        second.AcceptsRapidClicks = !doesFirstAcceptThem;
        second.Object.SetActive(false);

        Tap("first");
        first.Object.SetActive(false);
        second.Object.SetActive(true);
        Tap("second");

        Assert.Equal(["first"], clicks);
    }

    [Fact]
    public void A_button_that_opens_below_the_finger_can_not_be_clicked_at_once()
    {
        AddButton("opener", world.Root, 0f, 0f);
        Tap("opener");
        AddButton("yes", world.Root, 0f, 0f).AcceptsRapidClicks = true;
        world.Pointer.IgnoreRepeatedTouches();    // Every window does this when it opens.

        for (int i = 0; i < 3; i++)
        {
            world.Step(0.12f);
            Tap(54f, 30f);    // nearly the same place
        }

        Assert.Equal(["opener"], clicks);
    }

    /// <summary>The player may quickly collect one mail after another. When the bag is full, a window opens that sells more slots.</summary>
    [Fact]
    public void Rapid_taps_on_a_button_that_accepts_them_never_click_what_opens_below_the_finger()
    {
        AddButton("claim", world.Root, 0f, 0f).AcceptsRapidClicks = true;
        Tap("claim");
        AddButton("buy", world.Root, 0f, 0f);
        world.Pointer.IgnoreRepeatedTouches();    // Every window does this when it opens.

        for (int i = 0; i < 10; i++)
        {
            world.Step(0.2f);
            Tap("buy");
        }
        Assert.Equal(["claim"], clicks);

        world.Step(0.6f);
        Tap("buy");
        Assert.Equal(["claim", "buy"], clicks);
    }

    /// <summary>A new window ignores another tap at the same place, because it could belong to a double click.</summary>
    [Fact]
    public void After_a_tap_elsewhere_a_new_window_no_longer_ignores_taps_at_the_first_place()
    {
        AddButton("yes", world.Root, 0f, 0f);
        AddButton("no", world.Root, 200f, 0f);
        Tap("yes");
        clicks.Clear();
        world.Pointer.IgnoreRepeatedTouches();    // Every window does this when it opens.

        Tap("no");
        world.Step(0.2f);
        Tap("yes");

        Assert.Equal(["no", "yes"], clicks);
    }

    [Fact]
    public void Nothing_behind_a_panel_that_blocks_touches_is_clicked()
    {
        AddButton("behind", world.Root, 0f, 0f);
        var cover = new SceneObject("cover", world.Root);
        cover.AddComponent<Panel>().BlocksTouches = true;
        AddButton("on the cover", cover, 300f, 300f);

        Tap("behind");
        Tap("on the cover");
        cover.SetActive(false);
        Tap("behind");

        Assert.Equal(["on the cover", "behind"], clicks);
    }

    [Fact]
    public void A_button_is_not_clicked_if_something_covers_it_before_the_release()
    {
        AddButton("behind", world.Root, 0f, 0f);
        var cover = new SceneObject("cover", world.Root);
        cover.AddComponent<Panel>().BlocksTouches = true;
        cover.SetActive(false);

        world.Pointer.Press(new Vector2(10f, 10f));
        cover.SetActive(true);
        world.Pointer.Release();

        Assert.Empty(clicks);
    }

    [Fact]
    public void A_small_button_can_be_touched_beside_it()
    {
        AddButton("small", world.Root, 100f, 100f, width: 20f, height: 20f);

        Tap(85f, 85f);
        Tap(75f, 85f);    // too far away

        Assert.Equal(["small"], clicks);
    }

    [Fact]
    public void Dragging_a_list_scrolls_it_and_clicks_no_row()
    {
        ScrollPanel list = AddListWithRows(count: 20);

        Drag(fromY: 200f, toY: 60f);

        Assert.Empty(clicks);
        Assert.InRange(list.Offset, 100f, 140f);
    }

    [Fact]
    public void A_press_that_comes_too_soon_to_be_a_click_can_still_begin_a_drag()
    {
        ScrollPanel list = AddListWithRows(count: 20);
        Tap(50f, 200f);
        world.Pointer.IgnoreRepeatedTouches();

        Drag(fromY: 200f, toY: 60f);

        Assert.InRange(list.Offset, 100f, 140f);
    }

    [Fact]
    public void Rows_are_clicked_where_they_stand_after_scrolling()
    {
        ScrollPanel list = AddListWithRows(count: 20);

        list.JumpTo(2 * RowPitch);
        Tap(50f, 10f);
        Tap(50f, ListHeight + 10f);    // below the list

        Assert.Equal(["row 2"], clicks);
    }

    [Fact]
    public void A_row_that_is_switched_off_takes_no_room()
    {
        ScrollPanel list = AddListWithRows(count: 20);
        Grid grid = list.Object.GetComponentsInChildren<Grid>().Single();

        grid.Object.GetChild(0).SetActive(false);
        grid.Reposition();
        Tap(50f, 10f);

        Assert.Equal(["row 1"], clicks);
        Assert.Equal(19 * RowPitch - ListHeight, list.MaxOffset);
    }

    [Fact]
    public void A_list_glides_no_further_than_to_its_end()
    {
        ScrollPanel list = AddListWithRows(count: 20);

        list.GlideTo(10_000f);
        RunFrames(120);

        Assert.Equal(20 * RowPitch - ListHeight, list.Offset);
    }

    const float RowPitch = 70f;
    const float ListHeight = 300f;

    /// <summary>Adds a list in the upper left corner. Its rows are buttons with the names "row 0", "row 1" and so on.</summary>
    ScrollPanel AddListWithRows(int count)
    {
        ScrollPanel list = AddScrollPanel("list", world.Root, new Vector2(200f, ListHeight), contentLength: 0f);
        Grid grid = new SceneObject("grid", list.Object).AddComponent<Grid>();
        grid.CellPitch = new Vector2(200f, RowPitch);
        for (int i = 0; i < count; i++)
            AddButton($"row {i}", grid.Object, 0f, 0f, 200f);
        grid.Reposition();
        return list;
    }

    void Drag(float fromY, float toY)
    {
        world.Pointer.Press(new Vector2(50f, fromY));
        for (float y = fromY; y >= toY; y -= 20f)
        {
            world.Pointer.Move(new Vector2(50f, y));
            world.Step(FrameTime);
        }
        world.Pointer.Release();
    }

    /// <summary>A page with the list has opened below the finger.</summary>
    [Fact]
    public void The_second_tap_of_a_double_click_doesnt_stop_a_list_that_glides()
    {
        ScrollPanel list = AddScrollPanel("list", world.Root, new Vector2(200f, 300f), contentLength: 900f);
        Tap(50f, 200f);
        world.Pointer.IgnoreRepeatedTouches();
        list.GlideTo(list.MaxOffset);

        Tap(50f, 200f);
        RunFrames(60);

        Assert.Equal(list.MaxOffset, list.Offset);
    }

    /// <summary>A page with the slider has opened below the finger.</summary>
    [Fact]
    public void The_second_tap_of_a_double_click_doesnt_move_a_slider()
    {
        Slider slider = AddSliderBelowFinger();

        Tap(410f, 30f);

        Assert.Equal(0.5f, slider.Value);
    }

    [Fact]
    public void A_slider_that_opens_below_the_finger_can_be_dragged_at_once()
    {
        Slider slider = AddSliderBelowFinger();

        world.Pointer.Press(new Vector2(410f, 30f));
        world.Pointer.Move(new Vector2(450f, 30f));

        Assert.Equal(0.75f, slider.Value);
    }

    [Fact]
    public void Holding_the_pointer_down_moves_a_slider_because_no_double_click_takes_that_long()
    {
        Slider slider = AddSliderBelowFinger();

        world.Pointer.Press(new Vector2(420f, 30f));
        Assert.Equal(0.5f, slider.Value);
        RunFrames(60);

        Assert.Equal(0.6f, slider.Value);
    }

    /// <summary>Adds a slider that reaches from 300 to 500, and taps on its middle. The next tap there comes too soon.</summary>
    Slider AddSliderBelowFinger()
    {
        Panel track = new SceneObject("track", world.Root) { X = 300f }.AddComponent<Panel>();
        track.Size = new Vector2(200f, 60f);
        Slider slider = track.Object.AddComponent<Slider>();
        Tap(400f, 30f);
        world.Pointer.IgnoreRepeatedTouches();
        return slider;
    }

    [Theory]
    [InlineData(900f, true)]
    [InlineData(300f, false)]    // The whole list is visible, so the wheel can scroll the row.
    public void The_wheel_scrolls_a_list_and_not_a_row_in_it(float listLength, bool scrollsList)
    {
        ScrollPanel list = AddScrollPanel("list", world.Root, new Vector2(200f, 300f), listLength);
        ScrollPanel row = AddScrollPanel("row", list.Object, new Vector2(200f, 70f), contentLength: 500f);
        row.IsHorizontal = true;

        world.Pointer.Move(new Vector2(50f, 30f));
        world.Pointer.TurnWheel(-1f);
        RunFrames(60);

        Assert.Equal(scrollsList, list.Offset > 0f);
        Assert.Equal(!scrollsList, row.Offset > 0f);
    }

    /// <summary>Some mice report a movement in many small steps within a frame.</summary>
    [Fact]
    public void A_released_list_glides_equally_far_with_any_mouse()
    {
        float distance = DragAndRelease(stepsPerFrame: 1);
        float distanceWithSmallSteps = DragAndRelease(stepsPerFrame: 16);

        Assert.InRange(distance, 300f, 2000f);
        Assert.InRange(distanceWithSmallSteps / distance, 0.9f, 1.1f);

        float DragAndRelease(int stepsPerFrame)
        {
            const int draggedFrames = 8;
            const float distancePerFrame = 20f;
            ScrollPanel list = AddScrollPanel("list", world.Root, new Vector2(200f, 300f), contentLength: 10_000f);
            world.Pointer.Press(new Vector2(50f, 250f));
            for (int step = 1; step <= draggedFrames * stepsPerFrame; step++)
            {
                world.Pointer.Move(new Vector2(50f, 250f - step * distancePerFrame / stepsPerFrame));
                if (step % stepsPerFrame == 0)
                    world.Step(FrameTime);
            }
            world.Pointer.Release();
            RunFrames(180);
            list.Object.Destroy();
            return list.Offset;
        }
    }

    [Fact]
    public void Objects_in_a_field_are_touched_where_the_camera_shows_them()
    {
        SceneObject field = AddFieldWithCamera(out Camera camera);
        AddButton("unit", field, 2f, 3f, width: 60f, height: 60f);
        Vector2 corner = camera.ToCanvas(new Vector2(2f, 3f));

        Tap(corner.X + 30f, corner.Y + 30f);
        Tap(corner.X - 10f, corner.Y - 10f);    // outside

        Assert.Equal(["unit"], clicks);
    }

    /// <summary>The camera looks at (1, 1), and a unit of the field is 100 units of the canvas long. On the canvas, y goes down.</summary>
    [Fact]
    public void A_camera_shows_what_it_looks_at_in_the_middle_of_the_canvas()
    {
        SceneObject field = AddFieldWithCamera(out Camera camera);
        var middleOfCanvas = new Vector2(360f, 640f);
        SceneObject unit = AddButton("unit", field, 2f, 3f).Object;

        Vector2 corner = camera.ToCanvas(new Vector2(2f, 3f));
        Vector2 pointInPicture = Vector2.Transform(new Vector2(30f), unit.PictureToCanvasMatrix);

        Assert.Equal(middleOfCanvas + new Vector2(100f, -200f), corner);
        Assert.Equal(corner + new Vector2(30f), pointInPicture);
    }

    SceneObject AddFieldWithCamera(out Camera camera)
    {
        var field = new SceneObject("field", world.Root);
        camera = field.AddComponent<Camera>();
        camera.OrthographicSize = 6.4f;
        camera.PictureScale = 0.01f;
        camera.Centre = new Vector2(1f, 1f);
        return field;
    }
}
