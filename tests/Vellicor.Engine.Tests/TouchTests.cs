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
        thing.Add<Panel>().Size = new Vector2(width, height);
        Button button = thing.Add<Button>();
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

    /// <summary>Only the hand's second touch, of the place that it has just touched, is hasty.</summary>
    [Fact]
    public void A_hasty_touch_counts_only_for_what_the_last_one_hit()
    {
        Button first = AddButton("first", world.Root, 0f, 0f);
        string offer = "open";
        first.Offers = () => $"{offer}";
        for (int i = 0; i < 10; i++)
            Tap(50f, 30f);
        Assert.Equal(10, clicks.Count);

        offer = "raise";
        for (int i = 0; i < 10; i++)
            Tap(50f, 30f);
        Assert.Equal(10, clicks.Count);
        for (int i = 0; i < 10; i++)
            Tap(50f, 30f);    // who goes on means it
        Assert.InRange(clicks.Count, 15, 20);

        clicks.Clear();
        AddButton("second", world.Root, 200f, 0f);
        Tap(250f, 30f);
        Tap(50f, 30f);
        AddButton("new", world.Root, 0f, 0f);
        Tap(54f, 30f);
        world.Step(0.4f);
        Tap(50f, 30f);
        Assert.Equal(["second", "first", "new"], clicks);
    }

    /// <summary>Each step has another price. The second touch of a double click buys none, but all those of a hand that goes on do.</summary>
    [Fact]
    public void Quick_touches_are_meant_when_they_are_more_than_two()
    {
        AddButton("step", world.Root, 0f, 0f).Offers = () => clicks.Count;
        for (int i = 0; i < 10; i++)
        {
            Tap(50f, 30f);
            world.Step(0.15f);
        }
        Assert.Equal(9, clicks.Count);
    }

    [Fact]
    public void A_panel_that_takes_all_touches_shields_what_lies_behind()
    {
        AddButton("behind", world.Root, 0f, 0f);
        var cover = new SceneObject("cover", world.Root);
        cover.Add<Panel>().TakesAllTouches = true;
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
        cover.Add<Panel>().TakesAllTouches = true;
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
        Panel panel = list.Add<Panel>();
        (panel.Size, panel.Clips) = (new Vector2(200f, 300f), true);
        ScrollPanel scroll = list.Add<ScrollPanel>();
        Grid grid = new SceneObject("grid", list).Add<Grid>();
        grid.Pitch = new Vector2(200f, 70f);
        for (int i = 0; i < 20; i++)
            AddButton($"row {i}", grid.Object, 0f, 0f, 200f);
        grid.Object.Child(1).SetActive(false);
        grid.Reposition();

        Tap(50f, 200f);
        clicks.Clear();
        world.Pointer.Forget();    // a touch that is too hasty for a click can still drag
        world.Pointer.Press(new Vector2(50f, 200f));
        for (float y = 200f; y >= 60f; y -= 20f)
        {
            world.Pointer.Move(new Vector2(50f, y));
            world.Step(1f / 60f);
        }
        world.Pointer.Release();
        Assert.Empty(clicks);
        Assert.Equal(19 * 70f - 300f, scroll.MostOffset);
        Assert.InRange(scroll.Offset, 100f, 140f);

        scroll.MoveTo(140f);
        Tap(50f, 10f);
        Tap(50f, 310f);    // below the list
        Assert.Equal(["row 3"], clicks);

        scroll.SpringTo(10_000f);
        for (int i = 0; i < 120; i++)
            world.Step(1f / 60f);
        Assert.Equal(scroll.MostOffset, scroll.Offset);
    }

    /// <summary>A page has opened below the finger: its list glides to the newest line, its knob waits to be dragged.</summary>
    [Fact]
    public void The_rest_of_a_double_click_moves_nothing()
    {
        ScrollPanel list = AddScroll("list", world.Root, new Vector2(200f, 300f), length: 900f);
        Panel track = new SceneObject("track", world.Root) { X = 300f }.Add<Panel>();
        track.Size = new Vector2(200f, 60f);
        Slider knob = track.Object.Add<Slider>();

        Tap(50f, 200f);
        world.Pointer.Forget();
        list.SpringTo(list.MostOffset);
        Tap(50f, 200f);
        for (int i = 0; i < 60; i++)
            world.Step(1f / 60f);
        Assert.Equal(list.MostOffset, list.Offset);

        Tap(400f, 30f);
        world.Pointer.Forget();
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
        Panel panel = new SceneObject(name, parent).Add<Panel>();
        (panel.Size, panel.Clips) = (size, true);
        ScrollPanel scroll = panel.Object.Add<ScrollPanel>();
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
        Camera camera = field.Add<Camera>();
        (camera.OrthographicSize, camera.PictureScale, camera.Centre) = (6.4f, 0.01f, new Vector2(1f, 1f));
        AddButton("unit", field, 2f, 3f, width: 60f, height: 60f);
        Vector2 place = camera.ToCanvas(new Vector2(2f, 3f));
        Assert.Equal(new Vector2(460f, 440f), place);
        Tap(place.X + 30f, place.Y + 30f);
        Tap(place.X - 10f, place.Y - 10f);
        Assert.Equal(["unit"], clicks);
    }
}
