/*
 * Tests how a world runs its objects and components: the order of callbacks, frames and fixed
 * steps, routines and delayed calls, the search through the tree, singletons and destruction. Most
 * tests hang small components below world.Root, drive them by hand with world.Step, and then read
 * what they have recorded. Time passes only by the seconds handed to Step. Where no step comes
 * before a check, the effect has to show at once. The last test examines the engine's types for
 * static fields instead.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vellicor.Engine;

public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// xUnit creates an instance of this class for each test and each row of data, so no test sees
    /// another's objects.
    /// </summary>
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

        /// <summary>
        /// The lambda refers to this component, so a waiting call keeps it in memory until the
        /// world drops the call.
        /// </summary>
        public void StartDelayedCall(float seconds) => CallAfter(seconds, () => DelayedCalls++);

        /// <summary>Starts a routine that writes down a number every 0.1 seconds.</summary>
        public Routine StartCounting(int count) => StartRoutine(coCount(count));

        /// <summary>
        /// A routine runs up to its first yield as soon as it is started, so "0" is in the list
        /// before any frame.
        /// </summary>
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

    /// <summary>A fixed step is 0.02 seconds long.</summary>
    [Theory]
    //          seconds of the frames               fixed steps
    [InlineData(new[] { 0.02f, 0.02f, 0.02f },      3)]
    [InlineData(new[] { 0.02f, 1f, 0.02f },         1 + 12 + 1)]      // After a single long frame, only a part of its time is made up for.
    [InlineData(new[] { 1f, 1f, 1f, 1f, 1f },       12 + 4 * 50)]     // A covered window gets a frame a second. From the second one on, no time is lost.
    public void Fixed_steps_keep_up_with_the_time(float[] frameTimes, int expectedSteps)
    {
        // A second holds 1 / 0.02 = 50 steps. In the second row the long frame gets only 12 of
        // them, which makes 14 in all. In the third row only the first frame is cut to 12, which
        // makes 212.
        world.FixedStepTime = 0.02f;
        Recorder recorder = AddRecorder();

        foreach (float frameTime in frameTimes)
            world.Step(frameTime);

        Assert.Equal(expectedSteps, recorder.Calls.Count(call => call == "fixed"));
    }

    /// <summary>
    /// No "activated" is expected: a new component goes from "created" to "started", which comes
    /// only with the first step. The single "fixed" means that the default fixed step fits once
    /// into 1/30 seconds. After its destruction the component gets no more callbacks.
    /// </summary>
    [Fact]
    public void A_component_gets_its_callbacks_in_order()
    {
        Recorder recorder = AddRecorder();

        world.Step(1f / 30f);
        recorder.Object.Destroy();
        world.Step(1f / 30f);

        Assert.Equal(["created", "started", "fixed", "frame", "late", "deactivated", "destroyed"], recorder.Calls);
    }

    /// <summary>Whoever goes through the children while one of them is destroyed isn't disturbed.</summary>
    [Fact]
    public void A_destroyed_object_leaves_the_list_of_children_at_the_end_of_the_frame()
    {
        SceneObject child = AddRecorder().Object;

        child.Destroy();
        // Exists() turns false at once, while the root still counts the child until the step has
        // ended the frame.
        Assert.False(child.Exists());
        Assert.Equal(1, world.Root.ChildCount);

        world.Step(1f / 30f);
        Assert.Equal(0, world.Root.ChildCount);
    }

    /// <summary>
    /// Overrides OnStart alone, so it would be missed if only components with a frame callback were
    /// started.
    /// </summary>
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

    /// <summary>
    /// No step follows Destroy, so the whole branch has to be gone when the call returns. Only the
    /// last two calls are compared, because "created" and the "0" of the routine come before them.
    /// </summary>
    [Fact]
    public void What_is_below_a_destroyed_object_is_destroyed_with_it()
    {
        var parent = new SceneObject("parent", world.Root);
        Recorder child = AddRecorder("child", parent);
        Routine routine = child.StartCounting(10);

        parent.Destroy();

        Assert.False(child.Object.Exists());
        Assert.False(routine.IsRunning);
        Assert.Equal(["deactivated", "destroyed"], child.Calls.TakeLast(2));
    }

    [Fact]
    public void An_inactive_object_starts_no_routines_until_it_is_active_again()
    {
        Recorder recorder = AddRecorder();

        recorder.Object.SetActive(false);
        Assert.Equal("deactivated", recorder.Calls[^1]);
        Assert.False(recorder.StartCounting(10).IsRunning);

        recorder.Object.SetActive(true);
        // Has to be checked before the next routine starts, since that one writes "0" behind
        // "activated".
        Assert.Equal("activated", recorder.Calls[^1]);
        Assert.True(recorder.StartCounting(10).IsRunning);
    }

    [Fact]
    public void Children_can_be_moved_to_both_ends()
    {
        SceneObject[] children = [.. "abc".Select(name => new SceneObject($"{name}", world.Root))];

        // From a, b, c the first move makes c, a, b, and the second one c, b, a.
        children[2].SetAsFirstChild();
        children[0].SetAsLastChild();

        Assert.Equal("cba", string.Concat(world.Root.Children.Select(child => child.Name)));
    }

    [Fact]
    public void A_search_finds_each_object_before_its_children_also_inactive_ones()
    {
        Recorder parent = AddRecorder("parent");
        Recorder firstChild = AddRecorder("first child", parent.Object);
        Recorder grandchild = AddRecorder("grandchild", firstChild.Object);
        Recorder secondChild = AddRecorder("second child", parent.Object);
        Recorder neighbour = AddRecorder("neighbour");
        // This makes the grandchild inactive as well, so the search has to go down through an
        // inactive branch before it reaches the second child.
        firstChild.Object.SetActive(false);

        IEnumerable<Recorder> found = world.Root.GetComponentsInChildren<Recorder>();

        Assert.Equal([parent, firstChild, grandchild, secondChild, neighbour], found);
    }

    [Fact]
    public void Objects_can_be_destroyed_and_added_while_a_search_goes_through_them()
    {
        Recorder first = AddRecorder("first");
        Recorder second = AddRecorder("second");
        Recorder third = AddRecorder("third");

        List<string> foundNames = [];
        foreach (Recorder found in world.Root.GetComponentsInChildren<Recorder>())
        {
            foundNames.Add(found.Object.Name);
            // The tree changes just once, during the visit to the first object. The search reads
            // the tree as it goes: it skips the second object, destroyed by then, and finds the
            // child added below the third.
            if (found != first)
                continue;
            second.Object.Destroy();
            AddRecorder("child of the third", third.Object);
        }

        Assert.Equal(["first", "third", "child of the third"], foundNames);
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

        // 0.05 seconds hold two steps of 0.02 and leave 0.01, and 0.01 / 0.02 gives the ratio
        // checked below.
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
            // Without this pause the routine would throw while StartRoutine is still running, and
            // not during a step of the world.
            yield return null;
            throw new InvalidOperationException("routine");
        }
    }

    /// <summary>
    /// A callback, a routine and a posted action all throw. "frame" is reported three times, since
    /// a component that throws is called again in the next frame. The other two are reported once,
    /// since a routine ends with its exception and a posted action runs a single time.
    /// </summary>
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
    public void Deactivating_an_object_stops_the_routines_below_it()
    {
        var parent = new SceneObject("parent", world.Root);
        Recorder child = AddRecorder("child", parent);
        Routine routine = child.StartCounting(10);

        // Activating the parent again doesn't bring the routine back. The 30 frames last a second,
        // time enough for further numbers if it were still running.
        parent.SetActive(false);
        parent.SetActive(true);
        RunFrames(30);

        Assert.False(routine.IsRunning);
        Assert.Equal(["0"], child.Calls.Where(call => int.TryParse(call, out _)));    // It has counted no further.
    }

    [Fact]
    public void Deactivating_an_object_doesnt_stop_the_delayed_calls_below_it()
    {
        var parent = new SceneObject("parent", world.Root);
        Recorder child = AddRecorder("child", parent);
        child.StartDelayedCall(seconds: 0.2f);

        // Unlike a routine, the call outlives the deactivation. It is due after 0.2 of the 1
        // second that the frames last.
        parent.SetActive(false);
        parent.SetActive(true);
        RunFrames(30);

        Assert.Equal(1, child.DelayedCalls);
    }

    [Fact]
    public void Destroying_an_object_cancels_its_delayed_calls()
    {
        Recorder recorder = AddRecorder();
        // Even a call without any delay waits for a step, so Destroy comes early enough to cancel
        // it.
        recorder.StartDelayedCall(seconds: 0f);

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

    /// <summary>Fixed steps don't come with each frame, so they may get a turn less or more.</summary>
    [Theory]
    //          frames/s  fixed steps/s  n
    [InlineData(60,       30,            60)]
    [InlineData(30,       60,            60)]
    [InlineData(20,       60,            7)]
    [InlineData(144,      50,            180)]
    public void Work_for_every_nth_frame_is_due_once_in_n_frames(int framesPerSecond, int stepsPerSecond, int n)
    {
        // The row 20, 60, 7 runs 140 frames of 0.05 seconds, which hold 420 fixed steps. If the
        // interval counted steps, work would be due 420 / 7 = 60 times. It counts frames, so it is
        // due about 20 times.
        world.FixedStepTime = 1f / stepsPerSecond;
        IntervalCounter work = new SceneObject("work", world.Root).AddComponent<IntervalCounter>();
        work.Interval = n;

        RunFrames(20 * n, frameTime: 1f / framesPerSecond);

        Assert.Equal(20, work.DueInFrames);
        Assert.InRange(work.DueInFixedSteps, 19, 21);
    }

    [Fact]
    public void A_frame_as_long_as_a_fixed_step_has_exactly_one()
    {
        // Over so many frames even a tiny rounding error in each would add up to a missing or
        // additional step.
        const int frameCount = 100_000;
        Recorder recorder = AddRecorder();
        world.FixedStepTime = 1f / 60f;

        RunFrames(frameCount, world.FixedStepTime);

        Assert.Equal(frameCount, recorder.Calls.Count(call => call == "fixed"));
        Assert.Equal(frameCount / 60.0, world.ElapsedTime.TotalSeconds, tolerance: 0.01);
    }

    /// <summary>
    /// Needs no members: Instance comes from the base class, and hands out a manager even in a
    /// world to which none was added.
    /// </summary>
    sealed class Manager : SingletonComponent<Manager>;

    [Fact]
    public void Each_world_has_singletons_of_its_own()
    {
        Manager manager = Manager.Instance;

        // Instance follows the newest world while that exists, and returns to the earlier one
        // after its disposal.
        using (new World())
            Assert.NotSame(manager, Manager.Instance);

        Assert.Same(manager, Manager.Instance);
    }

    [Fact]
    public void A_new_manager_takes_the_place_of_a_destroyed_one()
    {
        Manager destroyedManager = Manager.Instance;

        destroyedManager.Object.Destroy();

        Assert.NotSame(destroyedManager, Manager.Instance);
    }

    /// <summary>
    /// A second manager doesn't displace the first. Once the first is destroyed, the second takes
    /// over without waiting for a step.
    /// </summary>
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
        // The parent is moved, scaled and rotated, so each of these has to be undone in the new
        // local position. The offset to convert is (7 - 100, 9 - 50) = (-93, -41).
        var parent = new SceneObject("parent", world.Root) { X = 100f, Y = 50f, LocalScale = new(2f, 2f, 1f), LocalRotation = new(0f, 0f, 90f) };
        var moved = new SceneObject("moved", world.Root) { X = 7f, Y = 9f };

        moved.SetParent(parent);

        Assert.Equal(7f, moved.Position.X, tolerance: 0.001f);
        Assert.Equal(9f, moved.Position.Y, tolerance: 0.001f);
    }

    /// <summary>
    /// Such a move would tie the two objects into a loop that no longer hangs below the root.
    /// </summary>
    [Fact]
    public void An_object_cant_get_its_own_child_as_parent()
    {
        var parent = new SceneObject("parent", world.Root);
        var child = new SceneObject("child", parent);

        Assert.Throws<InvalidOperationException>(() => parent.SetParent(child));
    }

    /// <summary>The game may run for weeks, and builds and destroys objects all the time.</summary>
    [Fact]
    public void Destroyed_objects_leave_the_memory()
    {
        WeakReference destroyedObject = AddAndDestroy();

        // A destroyed child stays in its parent's list until the end of a frame, so the object
        // can't be collected before a step.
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
        // Two frames last 0.067 seconds, so the delayed call and the routine are both still
        // waiting for their 0.1 seconds when the object is destroyed. The world must drop them, or
        // they would keep it in memory.
        RunFrames(2);
        recorder.Object.Destroy();
        return new WeakReference(recorder.Object);
    }

    /// <summary>Through a static field that changes, one world could influence another.</summary>
    [Fact]
    public void No_static_field_can_change()
    {
        IEnumerable<string> changeableFields = typeof(World).Assembly.GetTypes().SelectMany(FindChangeableStaticFields);

        Assert.Equal(["SlotIndex.last"], changeableFields);    // It only counts types, which are the same for all worlds.
    }

    /// <summary>
    /// Leaves out readonly fields and constants, which can't be reassigned, and [ThreadStatic]
    /// fields, of which each thread has its own.
    /// </summary>
    static IEnumerable<string> FindChangeableStaticFields(Type type)
    {
        const BindingFlags declaredStaticFields = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        return
            from field in type.GetFields(declaredStaticFields)
            where !field.IsInitOnly && !field.IsLiteral && !field.IsDefined(typeof(ThreadStaticAttribute), inherit: false)
            where !IsCreatedByCompiler(type) && !IsCreatedByCompiler(field)
            select $"{type.Name}.{field.Name}";
    }

    /// <summary>
    /// An identifier written in C# can't begin with '&lt;', so this matches no name chosen by a
    /// programmer.
    /// </summary>
    static bool IsCreatedByCompiler(MemberInfo member) => member.Name.StartsWith('<');
}
