using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vellicor.Engine;

public sealed class SceneTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    /// <summary>Writes down which callbacks it gets.</summary>
    sealed class Recorder : Component
    {
        public List<string> Calls { get; } = [];

        /// <summary>Number of delayed calls that have been made.</summary>
        public int DelayedCalls { get; private set; }

        protected override void OnCreate() => Calls.Add("created");
        protected override void OnActivate() => Calls.Add("activated");
        protected override void OnDeactivate() => Calls.Add("deactivated");
        protected override void OnStart() => Calls.Add("started");
        protected override void OnFrame() => Calls.Add("frame");
        protected override void OnFixedStep() => Calls.Add("fixed");
        protected override void OnLateFrame() => Calls.Add("late");
        protected override void OnDestroy() => Calls.Add("destroyed");

        public void StartDelayedCall(float seconds) => CallAfter(seconds, () => DelayedCalls++);

        /// <summary>Starts a routine that writes down a number every 0.1 seconds.</summary>
        public Routine StartCounting(int count) => StartRoutine(coCount(count));

        IEnumerator coCount(int count)
        {
            for (int i = 0; i < count; i++)
            {
                Calls.Add($"{i}");
                yield return Wait.Seconds(0.1f);
            }
        }
    }

    Recorder AddRecorder(string name = "recorder", SceneObject? parent = null) =>
        new SceneObject(name, parent ?? world.Root).AddComponent<Recorder>();

    void RunFrames(int count, float frameTime = 1f / 30f)
    {
        for (int i = 0; i < count; i++)
            world.Step(frameTime);
    }

    [Theory]
    [InlineData(new[] { 0.02f, 0.02f, 0.02f, 0.02f, 0.02f }, 5)]
    [InlineData(new[] { 1f, 1f, 1f, 1f, 1f }, 212)]    // A covered window gets a frame a second. From the second one on, no time is lost.
    [InlineData(new[] { 0.02f, 1f, 0.02f }, 14)]       // After a single long frame, only a part of its time is made up for.
    public void Fixed_steps_keep_up_with_the_time(float[] frameTimes, int expectedSteps)
    {
        world.FixedStepTime = 0.02f;
        Recorder recorder = AddRecorder();
        foreach (float frameTime in frameTimes)
            world.Step(frameTime);
        Assert.Equal(expectedSteps, recorder.Calls.Count(call => call == "fixed"));
    }

    [Fact]
    public void A_component_gets_its_callbacks_in_order()
    {
        Recorder recorder = AddRecorder();
        world.Step(1f / 30f);
        recorder.Object.Destroy();
        Assert.False(recorder.Object.Exists());
        Assert.Equal(1, world.Root.ChildCount);    // The object leaves the list of children at the end of the frame.

        world.Step(1f / 30f);
        Assert.Equal(0, world.Root.ChildCount);
        Assert.Equal(["created", "started", "fixed", "frame", "late", "deactivated", "destroyed"], recorder.Calls);
    }

    sealed class Starter : Component
    {
        public bool HasStarted { get; private set; }
        protected override void OnStart() => HasStarted = true;
    }

    [Fact]
    public void A_component_without_other_callbacks_is_started_too()
    {
        Starter starter = new SceneObject("starter", world.Root).AddComponent<Starter>();
        world.Step(1f / 30f);
        Assert.True(starter.HasStarted);
    }

    [Fact]
    public void What_is_below_a_destroyed_or_inactive_object_stops_with_it()
    {
        var parent = new SceneObject("parent", world.Root);
        Recorder recorder = AddRecorder("child", parent);
        Routine routine = recorder.StartCounting(10);
        parent.Destroy();
        Assert.Equal((false, false), (recorder.Object.Exists(), routine.IsRunning));
        Assert.Equal(["deactivated", "destroyed"], recorder.Calls.TakeLast(2));

        Recorder inactiveRecorder = AddRecorder();
        inactiveRecorder.Object.SetActive(false);
        Assert.Equal("deactivated", inactiveRecorder.Calls[^1]);
        Assert.False(inactiveRecorder.StartCounting(10).IsRunning);
        inactiveRecorder.Object.SetActive(true);
        Assert.Equal("activated", inactiveRecorder.Calls[^1]);
    }

    [Fact]
    public void Children_can_be_moved_to_both_ends()
    {
        SceneObject[] children = [.. "abc".Select(name => new SceneObject($"{name}", world.Root))];
        children[2].SetAsFirstChild();
        children[0].SetAsLastChild();
        Assert.Equal("cba", string.Concat(world.Root.Children.Select(child => child.Name)));
    }

    /// <summary>Somebody who goes through the results may destroy an object whose turn hasn't come yet, or add one below it.</summary>
    [Fact]
    public void A_search_finds_each_object_before_its_children_and_none_that_is_destroyed()
    {
        Recorder parent = AddRecorder("parent");
        Recorder firstChild = AddRecorder("first child", parent.Object);
        Recorder grandchild = AddRecorder("grandchild", firstChild.Object);
        Recorder secondChild = AddRecorder("second child", parent.Object);
        Recorder neighbour = AddRecorder("neighbour");
        firstChild.Object.SetActive(false);
        Assert.Equal([parent, firstChild, grandchild, secondChild, neighbour], world.Root.GetComponentsInChildren<Recorder>());

        List<string> foundNames = [];
        foreach (Recorder found in world.Root.GetComponentsInChildren<Recorder>())
        {
            foundNames.Add(found.Object.Name);
            if (found != firstChild)
                continue;
            secondChild.Object.Destroy();
            AddRecorder("child of the neighbour", neighbour.Object);
        }
        Assert.Equal(["parent", "first child", "grandchild", "neighbour", "child of the neighbour"], foundNames);
    }

    /// <summary>Remembers how much time each of its callbacks advances by.</summary>
    sealed class Clock : Component
    {
        public List<float> Frames { get; } = [];
        public List<float> FixedSteps { get; } = [];

        protected override void OnFrame() => Frames.Add(World.DeltaTime);
        protected override void OnFixedStep() => FixedSteps.Add(World.DeltaTime);
    }

    [Fact]
    public void Frames_advance_by_their_own_length_and_fixed_steps_by_theirs()
    {
        world.FixedStepTime = 0.02f;
        Clock clock = new SceneObject("clock", world.Root).AddComponent<Clock>();
        world.Step(0.05f);
        Assert.Equal([0.05f], clock.Frames);
        Assert.Equal([0.02f, 0.02f], clock.FixedSteps);
        Assert.Equal(0.5f, world.InterpolationRatio, 0.01f);    // half of the next step has passed
    }

    /// <summary>Throws an exception in each frame, and one in a routine.</summary>
    sealed class Thrower : Component
    {
        public void StartThrowingRoutine() => StartRoutine(coThrow());

        protected override void OnFrame() => throw new InvalidOperationException("frame");

        static IEnumerator coThrow()
        {
            yield return null;
            throw new InvalidOperationException("routine");
        }
    }

    [Fact]
    public void An_exception_is_reported_and_everything_else_goes_on()
    {
        var exceptions = new List<string>();
        world.ExceptionHandler = exception => exceptions.Add(exception.Message);
        new SceneObject("thrower", world.Root).AddComponent<Thrower>().StartThrowingRoutine();
        Recorder recorder = AddRecorder();
        world.RunInNextFrame(() => throw new InvalidOperationException("post"));
        RunFrames(3);

        Assert.Equal(3, recorder.Calls.Count(call => call == "frame"));
        Assert.Equal(3, exceptions.Count(message => message == "frame"));
        Assert.Equal(1, exceptions.Count(message => message == "routine"));
        Assert.Equal(1, exceptions.Count(message => message == "post"));
    }

    [Fact]
    public void Deactivating_an_object_stops_the_routines_below_but_not_the_delayed_calls()
    {
        var parent = new SceneObject("parent", world.Root);
        Recorder recorder = AddRecorder("child", parent);
        Routine routine = recorder.StartCounting(10);
        recorder.StartDelayedCall(0.2f);
        parent.SetActive(false);
        parent.SetActive(true);
        RunFrames(30);

        Assert.False(routine.IsRunning);
        Assert.Equal("0", Assert.Single(recorder.Calls, call => int.TryParse(call, out _)));
        Assert.Equal(1, recorder.DelayedCalls);
    }

    [Fact]
    public void Destroying_an_object_cancels_its_delayed_calls()
    {
        Recorder recorder = AddRecorder();
        recorder.StartDelayedCall(0f);
        recorder.Object.Destroy();
        RunFrames(2, frameTime: 1f);
        Assert.Equal(0, recorder.DelayedCalls);
    }

    /// <summary>Counts how often work is due that is done once in so many frames.</summary>
    sealed class IntervalCounter : Component
    {
        public int Interval { get; set; }
        public int DueInFixedSteps { get; private set; }
        public int DueInFrames { get; private set; }

        protected override void OnFixedStep() => DueInFixedSteps += World.EveryFrames(Interval) ? 1 : 0;
        protected override void OnFrame() => DueInFrames += World.EveryFrames(Interval) ? 1 : 0;
    }

    [Theory]
    [InlineData(60f, 30f, 60)]
    [InlineData(30f, 60f, 60)]
    [InlineData(20f, 60f, 7)]
    [InlineData(144f, 50f, 180)]
    public void Work_for_every_nth_frame_is_due_once_in_n_frames(float framesPerSecond, float stepsPerSecond, int interval)
    {
        const int rounds = 20;
        world.FixedStepTime = 1f / stepsPerSecond;
        IntervalCounter counter = new SceneObject("counter", world.Root).AddComponent<IntervalCounter>();
        counter.Interval = interval;
        RunFrames(rounds * interval, frameTime: 1f / framesPerSecond);
        Assert.InRange(counter.DueInFixedSteps, rounds - 1, rounds + 1);
        Assert.Equal(rounds, counter.DueInFrames);
    }

    [Fact]
    public void A_frame_as_long_as_a_fixed_step_has_exactly_one()
    {
        const int frameCount = 100_000;
        Recorder recorder = AddRecorder();
        world.FixedStepTime = 1f / 60f;
        RunFrames(frameCount, world.FixedStepTime);
        Assert.Equal(frameCount, recorder.Calls.Count(call => call == "fixed"));
        Assert.Equal(frameCount / 60.0, world.ElapsedTime.TotalSeconds, tolerance: 0.01);
    }

    sealed class Manager : SingletonComponent<Manager>;

    [Fact]
    public void Each_world_has_singletons_of_its_own()
    {
        Manager first = Manager.Instance;
        using (new World())
            Assert.NotSame(first, Manager.Instance);
        Assert.Same(first, Manager.Instance);
        first.Object.Destroy();
        Assert.NotSame(first, Manager.Instance);
    }

    [Fact]
    public void The_first_manager_in_the_scene_is_the_instance_and_the_second_follows_it()
    {
        Manager first = new SceneObject("first", world.Root).AddComponent<Manager>();
        Manager second = new SceneObject("second", world.Root).AddComponent<Manager>();
        Assert.Same(first, Manager.Instance);
        first.Object.Destroy();
        Assert.Same(second, Manager.Instance);
    }

    [Fact]
    public void An_object_keeps_its_position_when_it_gets_another_parent()
    {
        var parent = new SceneObject("parent", world.Root) { X = 100f, Y = 50f, LocalScale = new(2f, 2f, 1f), LocalRotation = new(0f, 0f, 90f) };
        var moved = new SceneObject("moved", world.Root) { X = 7f, Y = 9f };
        moved.SetParent(parent);
        Assert.Equal(7f, moved.Position.X, tolerance: 0.001f);
        Assert.Equal(9f, moved.Position.Y, tolerance: 0.001f);
        Assert.Throws<InvalidOperationException>(() => parent.SetParent(moved));
    }

    /// <summary>The game may run for weeks, and builds and destroys objects all the time.</summary>
    [Fact]
    public void Destroyed_objects_leave_the_memory()
    {
        WeakReference destroyedObject = AddAndDestroy();
        RunFrames(2);
        GC.Collect();
        Assert.False(destroyedObject.IsAlive);
    }

    /// <summary>A method of its own, so that no local variable of the test keeps the object in memory.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference AddAndDestroy()
    {
        Recorder recorder = AddRecorder();
        recorder.StartDelayedCall(seconds: 0.1f);
        recorder.StartCounting(count: 3);
        RunFrames(2);
        recorder.Object.Destroy();
        return new WeakReference(recorder.Object);
    }

    /// <summary>Through a static field that changes, one world could influence another.</summary>
    [Fact]
    public void No_static_field_can_change()
    {
        const BindingFlags declaredStaticFields = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        IEnumerable<string> changeableFields =
            from type in typeof(World).Assembly.GetTypes()
            where !type.Name.StartsWith('<')
            from field in type.GetFields(declaredStaticFields)
            where !field.IsInitOnly && !field.IsLiteral && !field.IsDefined(typeof(ThreadStaticAttribute), inherit: false)
            where !field.Name.StartsWith('<')
            select $"{type.Name}.{field.Name}";

        // This one only counts types, which are the same for all worlds.
        Assert.Equal(["SlotIndex.last"], changeableFields);
    }
}
