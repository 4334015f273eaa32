using System.Numerics;

namespace Vellicor.Engine;

public sealed class TouchTests : IDisposable
{
    readonly World world = new();
    readonly List<string> clicks = [];

    public void Dispose() => world.Dispose();

    Button AddButton(string name, SceneObject parent, float x, float y, float width = 100f, float height = 60f)
    {
        var thing = new SceneObject(name, parent) { X = x, Y = y };
        thing.AddComponent<Panel>().Size = new Vector2(width, height);
        Button button = thing.AddComponent<Button>();
        button.Clicked = () => clicks.Add(name);
        return button;
    }

    void Tap(float x, float y)
    {
        world.Pointer.Press(new Vector2(x, y));
        world.Step(1f / 60f);
        world.Pointer.Release();
        world.Step(1f / 60f);
    }

    [Fact]
    public void The_foremost_widget_takes_the_touch()
    {
        AddButton("behind", world.Root, 0f, 0f);
        AddButton("before", world.Root, 50f, 0f);
        Tap(60f, 10f);
        Tap(10f, 10f);
        Assert.Equal(["before", "behind"], clicks);
    }

    /// <summary>Touches of one place, with two pauses in turn, whenever they fall between two pictures.</summary>
    [Theory]
    [InlineData(2, 0.08, 0.0, 1)]
    [InlineData(2, 0.25, 0.0, 1)]
    [InlineData(2, 0.45, 0.0, 1)]
    [InlineData(6, 0.12, 0.3, 3)]     // double clicks in a row
    [InlineData(6, 0.15, 0.35, 3)]
    [InlineData(6, 0.3, 0.6, 3)]
    [InlineData(6, 0.45, 0.8, 3)]
    [InlineData(10, 0.1, 0.1, 9)]     // a hand that goes on
    [InlineData(10, 0.2, 0.2, 9)]
    [InlineData(10, 0.3, 0.3, 9)]
    [InlineData(10, 0.5, 0.6, 9)]     // calmly
    [InlineData(4, 0.65, 0.65, 4)]    // clicks
    public void A_double_click_is_one_click(int touches, double pause, double nextPause, int count)
    {
        AddButton("thing", world.Root, 0f, 0f);
        foreach (float frame in (float[])[1f / 60f, 0.1f])
            for (double late = 0.0; late < frame; late += frame / 8.0)
            {
                clicks.Clear();
                Touch(frame, late);
                Assert.Equal(count, clicks.Count);
                world.Step(1f);
            }

        void Touch(float frame, double due)
        {
            for (double now = 0.0, touch = 0; touch < touches; now += frame)
            {
                for (; touch < touches && due <= now; due += touch++ % 2 == 0 ? pause : nextPause)
                {
                    world.Pointer.Press(new Vector2(50f, 30f));
                    world.Pointer.Release();
                }
                world.Step(frame);
            }
        }
    }

    [Theory]
    [InlineData(0.2, 0.2, 0.2, 0.94, 1.0)]       // a hand that goes on, whose pauses vary by a fifth
    [InlineData(0.4, 0.4, 0.2, 0.94, 1.0)]
    [InlineData(0.15, 0.35, 0.1, 0.49, 0.51)]    // double clicks in a row
    [InlineData(0.3, 0.6, 0.1, 0.49, 0.51)]
    public void No_hand_is_steady(double pause, double nextPause, double variation, double least, double most)
    {
        const int touches = 20_000;
        AddButton("thing", world.Root, 0f, 0f);
        var chance = new Random(1);
        for (int i = 0; i < touches; i++)
        {
            world.Pointer.Press(new Vector2(50f, 30f));
            world.Pointer.Release();
            double normal = Enumerable.Range(0, 12).Sum(_ => chance.NextDouble()) - 6.0;
            world.Step((float)((i % 2 == 0 ? pause : nextPause) * (1.0 + variation * normal)));
        }
        Assert.InRange((double)clicks.Count / touches, least, most);
    }

    [Fact]
    public void Who_has_done_something_else_meanwhile_makes_no_double_click()
    {
        ScrollPanel list = AddScroll("list", world.Root, new Vector2(200f, 300f), length: 900f);
        AddButton("row", list.Object, 0f, 0f, height: 900f);
        Tap(50f, 30f);
        world.Pointer.Wheel(-1f);
        Tap(50f, 30f);
        world.Pointer.IgnoreRepeatedTouches();    // a window opens, and the wheel still turns
        world.Pointer.Wheel(-1f);
        Tap(50f, 30f);
        world.PressBack();
        Tap(50f, 30f);
        Tap(50f, 30f);
        Assert.Equal(3, clicks.Count);
    }

    [Fact]
    public void Each_touch_counts_where_hands_are_quick()
    {
        Button mail = AddButton("mail", world.Root, 0f, 0f);
        mail.AcceptsRapidClicks = true;
        for (int i = 0; i < 4; i++)
            Tap(50f, 30f);
        mail.Object.SetActive(false);
        Button shop = AddButton("shop", world.Root, 0f, 0f);
        world.Step(1f);
        Tap(50f, 30f);
        shop.Object.SetActive(false);
        mail.Object.SetActive(true);
        Tap(50f, 30f);    // the rest of a double click on the shop
        world.Step(1f);
        Tap(50f, 30f);
        mail.Object.SetActive(false);
        shop.Object.SetActive(true);
        Tap(50f, 30f);
        Assert.Equal(["mail", "mail", "mail", "mail", "shop", "mail"], clicks);
    }

    [Fact]
    public void What_opens_below_the_finger_takes_no_touch_at_once()
    {
        AddButton("asks", world.Root, 0f, 0f);
        Tap(50f, 30f);
        AddButton("yes", world.Root, 0f, 0f).AcceptsRapidClicks = true;
        AddButton("no", world.Root, 200f, 0f);
        world.Pointer.IgnoreRepeatedTouches();
        for (int i = 0; i < 3; i++)
        {
            world.Step(0.12f);
            Tap(54f, 30f);
        }
        Tap(250f, 30f);    // the hand goes there on purpose
        world.Step(0.2f);
        Tap(50f, 30f);
        Assert.Equal(["asks", "no", "yes"], clicks);
    }

    [Fact]
    public void A_panel_that_takes_all_touches_shields_what_lies_behind()
    {
        AddButton("behind", world.Root, 0f, 0f);
        var cover = new SceneObject("cover", world.Root);
        cover.AddComponent<Panel>().BlocksTouches = true;
        AddButton("window", cover, 300f, 300f);
        Tap(10f, 10f);
        Tap(310f, 310f);
        cover.SetActive(false);
        Tap(10f, 10f);
        Assert.Equal(["window", "behind"], clicks);
    }

    /// <summary>A window opens between press and release.</summary>
    [Fact]
    public void What_is_covered_while_it_is_pressed_is_not_clicked()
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
    public void A_small_button_is_touched_in_a_larger_box()
    {
        AddButton("small", world.Root, 100f, 100f, width: 20f, height: 20f);
        Tap(85f, 85f);
        Tap(75f, 85f);
        Assert.Equal(["small"], clicks);
    }

    [Fact]
    public void Dragging_a_list_scrolls_it_and_clicks_no_row()
    {
        var list = new SceneObject("list", world.Root);
        Panel panel = list.AddComponent<Panel>();
        (panel.Size, panel.ClipsContent) = (new Vector2(200f, 300f), true);
        ScrollPanel scroll = list.AddComponent<ScrollPanel>();
        Grid grid = new SceneObject("grid", list).AddComponent<Grid>();
        grid.CellPitch = new Vector2(200f, 70f);
        for (int i = 0; i < 20; i++)
            AddButton($"row {i}", grid.Object, 0f, 0f, 200f);
        grid.Object.GetChild(1).SetActive(false);
        grid.Reposition();

        Tap(50f, 200f);
        clicks.Clear();
        world.Pointer.IgnoreRepeatedTouches();    // a touch that is too hasty for a click can still drag
        world.Pointer.Press(new Vector2(50f, 200f));
        for (float y = 200f; y >= 60f; y -= 20f)
        {
            world.Pointer.Move(new Vector2(50f, y));
            world.Step(1f / 60f);
        }
        world.Pointer.Release();
        Assert.Empty(clicks);
        Assert.Equal(19 * 70f - 300f, scroll.MaxOffset);
        Assert.InRange(scroll.Offset, 100f, 140f);

        scroll.JumpTo(140f);
        Tap(50f, 10f);
        Tap(50f, 310f);    // below the list
        Assert.Equal(["row 3"], clicks);

        scroll.GlideTo(10_000f);
        for (int i = 0; i < 120; i++)
            world.Step(1f / 60f);
        Assert.Equal(scroll.MaxOffset, scroll.Offset);
    }

    /// <summary>A page has opened below the finger: its list glides to the newest line, its knob waits to be dragged.</summary>
    [Fact]
    public void The_rest_of_a_double_click_moves_nothing()
    {
        ScrollPanel list = AddScroll("list", world.Root, new Vector2(200f, 300f), length: 900f);
        Panel track = new SceneObject("track", world.Root) { X = 300f }.AddComponent<Panel>();
        track.Size = new Vector2(200f, 60f);
        Slider knob = track.Object.AddComponent<Slider>();

        Tap(50f, 200f);
        world.Pointer.IgnoreRepeatedTouches();
        list.GlideTo(list.MaxOffset);
        Tap(50f, 200f);
        for (int i = 0; i < 60; i++)
            world.Step(1f / 60f);
        Assert.Equal(list.MaxOffset, list.Offset);

        Tap(400f, 30f);
        world.Pointer.IgnoreRepeatedTouches();
        Tap(410f, 30f);
        Assert.Equal(0.5f, knob.Value);
        world.Pointer.Press(new Vector2(410f, 30f));
        world.Pointer.Move(new Vector2(450f, 30f));
        Assert.Equal(0.75f, knob.Value);
    }

    [Theory]
    [InlineData(900f, true)]
    [InlineData(300f, false)]    // all of the list is seen, so the wheel is free for the row
    public void The_wheel_turns_the_list_and_not_a_row_in_it(float length, bool turnsList)
    {
        ScrollPanel list = AddScroll("list", world.Root, new Vector2(200f, 300f), length);
        ScrollPanel row = AddScroll("row", list.Object, new Vector2(200f, 70f), length: 500f);
        row.IsHorizontal = true;

        world.Pointer.Move(new Vector2(50f, 30f));
        world.Pointer.Wheel(-1f);
        for (int i = 0; i < 60; i++)
            world.Step(1f / 60f);
        Assert.Equal((turnsList, !turnsList), (list.Offset > 0f, row.Offset > 0f));
    }

    static ScrollPanel AddScroll(string name, SceneObject parent, Vector2 size, float length)
    {
        Panel panel = new SceneObject(name, parent).AddComponent<Panel>();
        (panel.Size, panel.ClipsContent) = (size, true);
        ScrollPanel scroll = panel.Object.AddComponent<ScrollPanel>();
        scroll.ContentLength = length;
        return scroll;
    }

    /// <summary>Some mice tell of each movement in many small steps.</summary>
    [Fact]
    public void A_list_glides_equally_far_with_any_mouse()
    {
        float slow = Throw(steps: 1), fast = Throw(steps: 16);
        Assert.InRange(slow, 300f, 2000f);
        Assert.InRange(fast / slow, 0.9f, 1.1f);

        float Throw(int steps)
        {
            const float way = 20f;
            ScrollPanel scroll = AddScroll("list", world.Root, new Vector2(200f, 300f), length: 10_000f);
            world.Pointer.Press(new Vector2(50f, 250f));
            for (int i = 1; i <= 8 * steps; i++)
            {
                world.Pointer.Move(new Vector2(50f, 250f - i * way / steps));
                if (i % steps == 0)
                    world.Step(1f / 60f);
            }
            world.Pointer.Release();
            for (int i = 0; i < 180; i++)
                world.Step(1f / 60f);
            scroll.Object.Destroy();
            return scroll.Offset;
        }
    }

    [Fact]
    public void Things_in_a_field_are_touched_where_its_camera_shows_them()
    {
        var field = new SceneObject("field", world.Root);
        Camera camera = field.AddComponent<Camera>();
        (camera.OrthographicSize, camera.PictureScale, camera.Centre) = (6.4f, 0.01f, new Vector2(1f, 1f));
        AddButton("unit", field, 2f, 3f, width: 60f, height: 60f);
        Vector2 place = camera.ToCanvas(new Vector2(2f, 3f));
        Assert.Equal(new Vector2(460f, 440f), place);
        Tap(place.X + 30f, place.Y + 30f);
        Tap(place.X - 10f, place.Y - 10f);
        Assert.Equal(["unit"], clicks);
    }
}
