using System.Collections;

namespace Vellicor.Engine;

public sealed class SceneTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    sealed class Probe : Component
    {
        public List<string> Told { get; } = [];
        public int Late;

        protected override void OnCreate() => Told.Add("created");
        protected override void OnStart() => Told.Add("started");
        protected override void OnFrame() => Told.Add("frame");
        protected override void OnFixedStep() => Told.Add("fixed");
        protected override void OnLateFrame() => Told.Add("late");
        protected override void OnDestroy() => Told.Add("destroyed");

        public Routine Count(int times) => StartRoutine(coCount(times));
        public void CallLater(float seconds) => CallAfter(seconds, () => Late++);

        IEnumerator coCount(int times)
        {
            for (int i = 0; i < times; i++)
            {
                Told.Add($"{i}");
                yield return Wait.Seconds(0.1f);
            }
        }
    }

    /// <summary>Frames that are shorter than a moment, and frames as a covered window may get them. One long frame alone is a hitch: nothing jumps after it.</summary>
    [Theory]
    [InlineData(new[] { 0.02f, 0.02f, 0.02f, 0.02f, 0.02f }, 5)]
    [InlineData(new[] { 1f, 1f, 1f, 1f, 1f }, 212)]
    [InlineData(new[] { 0.02f, 1f, 0.02f }, 14)]
    public void Fixed_steps_keep_up_with_the_time(float[] frames, int steps)
    {
        world.FixedStepTime = 0.02f;
        Probe probe = new SceneObject("thing", world.Root).AddComponent<Probe>();
        foreach (float frame in frames)
            world.Step(frame);
        Assert.Equal(steps, probe.Told.Count(told => told == "fixed"));
    }

    [Fact]
    public void A_component_lives_through_its_steps_in_order()
    {
        var thing = new SceneObject("thing", world.Root);
        Probe probe = thing.AddComponent<Probe>();
        world.Step(1f / 30f);
        thing.Destroy();
        Assert.False(thing.Exists());
        Assert.Equal(1, world.Root.ChildCount);    // it leaves the list at the end of the frame
        world.Step(1f / 30f);
        Assert.Equal(0, world.Root.ChildCount);
        Assert.Equal(["created", "started", "fixed", "frame", "late", "destroyed"], probe.Told);
    }

    sealed class Broken : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("frame");
        public void Begin() => StartRoutine(coBreak());

        static IEnumerator coBreak()
        {
            yield return null;
            throw new InvalidOperationException("routine");
        }
    }

    [Fact]
    public void What_fails_is_told_and_does_not_end_the_rest()
    {
        var told = new List<string>();
        world.ExceptionHandler = failure => told.Add(failure.Message);
        new SceneObject("broken", world.Root).AddComponent<Broken>().Begin();
        Probe probe = new SceneObject("probe", world.Root).AddComponent<Probe>();
        world.RunInNextFrame(() => throw new InvalidOperationException("post"));
        for (int i = 0; i < 3; i++)
            world.Step(1f / 30f);
        Assert.Equal(3, probe.Told.Count(step => step == "frame"));
        Assert.Equal((3, 1, 1), (told.Count(text => text == "frame"), told.Count(text => text == "routine"), told.Count(text => text == "post")));
    }

    [Fact]
    public void Switching_off_ends_routines_below_but_not_delayed_calls()
    {
        var parent = new SceneObject("parent", world.Root);
        Probe probe = new SceneObject("child", parent).AddComponent<Probe>();
        Routine routine = probe.Count(10);
        probe.CallLater(0.2f);
        parent.SetActive(false);
        parent.SetActive(true);
        for (int i = 0; i < 30; i++)
            world.Step(1f / 30f);
        Assert.False(routine.IsRunning);
        Assert.Equal("0", Assert.Single(probe.Told, told => int.TryParse(told, out _)));
        Assert.Equal(1, probe.Late);
    }

    [Fact]
    public void Destroying_cancels_delayed_calls()
    {
        var thing = new SceneObject("thing", world.Root);
        Probe probe = thing.AddComponent<Probe>();
        probe.CallLater(0f);
        thing.Destroy();
        world.Step(1f);
        world.Step(1f);
        Assert.Equal(0, probe.Late);
    }

    [Theory]
    [InlineData(60f, 30f, 60)]
    [InlineData(30f, 60f, 60)]
    [InlineData(20f, 60f, 7)]
    [InlineData(144f, 50f, 180)]
    public void Work_for_every_nth_frame_is_done_once_in_n_frames(float frames, float steps, int n)
    {
        world.FixedStepTime = 1f / steps;
        var counter = new SceneObject("counter", world.Root).AddComponent<EveryCounter>();
        counter.N = n;
        const int rounds = 20;
        for (int i = 0; i < rounds * n; i++)
            world.Step(1f / frames);
        Assert.InRange(counter.Count, rounds - 1, rounds + 1);
        Assert.Equal(rounds, counter.FrameCount);
    }

    sealed class EveryCounter : Component
    {
        public int N, Count, FrameCount;
        protected override void OnFixedStep() => Count += World.EveryFrames(N) ? 1 : 0;
        protected override void OnFrame() => FrameCount += World.EveryFrames(N) ? 1 : 0;
    }

    [Fact]
    public void A_frame_of_one_step_gives_exactly_one_step()
    {
        var probe = new SceneObject("probe", world.Root).AddComponent<Probe>();
        world.FixedStepTime = 1f / 60f;
        for (int i = 0; i < 100_000; i++)
            world.Step(world.FixedStepTime);
        Assert.Equal(100_000, probe.Told.Count(told => told == "fixed"));
        Assert.Equal(100_000.0 / 60.0, world.ElapsedTime.TotalSeconds, tolerance: 0.01);
    }

    [Fact]
    public void Worlds_do_not_see_each_other()
    {
        Manager first = Manager.Instance;
        using (new World())
            Assert.NotSame(first, Manager.Instance);
        Assert.Same(first, Manager.Instance);
        first.Object.Destroy();
        Assert.NotSame(first, Manager.Instance);
    }

    [Fact]
    public void A_manager_in_the_scene_is_the_worlds_own_and_the_next_follows_it()
    {
        Manager first = new SceneObject("first", world.Root).AddComponent<Manager>(), second = new SceneObject("second", world.Root).AddComponent<Manager>();
        Assert.Same(first, Manager.Instance);
        first.Object.Destroy();
        Assert.Same(second, Manager.Instance);
    }

    sealed class Manager : SingletonMono_Destroyable<Manager>;

    [Fact]
    public void Moving_to_another_parent_keeps_the_place()
    {
        var far = new SceneObject("far", world.Root) { X = 100f, Y = 50f, LocalScale = new(2f, 2f, 1f), LocalRotation = new(0f, 0f, 90f) };
        var thing = new SceneObject("thing", world.Root) { X = 7f, Y = 9f };
        thing.SetParent(far);
        Assert.Equal(7f, thing.Position.X, tolerance: 0.001f);
        Assert.Equal(9f, thing.Position.Y, tolerance: 0.001f);
        Assert.Throws<InvalidOperationException>(() => far.SetParent(thing));
    }

    [Fact]
    public void Mutable_statics_would_join_worlds()
    {
        const System.Reflection.BindingFlags anyStatic = System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.Public
            | System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.DeclaredOnly;
        IEnumerable<string> mutable = from type in typeof(World).Assembly.GetTypes()
                                      from field in type.GetFields(anyStatic)
                                      where !field.IsInitOnly && !field.IsLiteral && !field.IsDefined(typeof(ThreadStaticAttribute), inherit: false)
                                      where !field.Name.StartsWith('<') && !type.Name.StartsWith('<')
                                      select $"{type.Name}.{field.Name}";
        Assert.Equal(["SlotIndex.last"], mutable);    // a counter of types, the same for all worlds
    }
}
