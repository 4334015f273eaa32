namespace Vellicor.Game;

public sealed class PoolingTests : IDisposable
{
    readonly World world = new(typeof(Util).Assembly, typeof(PoolingTests).Assembly);

    public void Dispose() => world.Dispose();

    [Template(eGamePrefabType.Effect, "PoolingTest")]
    static SceneObject Build()
    {
        var thing = new SceneObject("PoolingTest");
        thing.AddComponent<PoolingObject>();
        thing.AddComponent<AutoDestroy>();
        return thing;
    }

    static PoolingObjectInfo Take() => PoolingManager.Instance.TakeFromPool(eGamePrefabType.Effect, "PoolingTest");

    [Fact]
    public void The_object_handed_back_last_comes_out_first_and_as_new()
    {
        PoolingObjectInfo a = Take(), b = Take();
        b.Object.X = 7f;
        b.Object.LocalScale = new(2f, 2f, 1f);
        PoolingManager.Instance.ReturnToPool(a);
        PoolingManager.Instance.ReturnToPool(b);
        Assert.False(b.Object.IsActive);
        Assert.Same(b, Take());
        Assert.Same(a, Take());
        Assert.True(b.Object.ActiveSelf);
        Assert.Equal((0f, 1f), (b.Object.X, b.Object.LocalScale.X));
    }

    [Fact]
    public void A_second_return_is_refused_and_a_destroyed_object_replaced()
    {
        PoolingObjectInfo a = Take();
        PoolingManager.Instance.ReturnToPool(a);
        PoolingManager.Instance.ReturnToPool(a);
        Assert.Same(a, Take());
        PoolingObjectInfo other = Take();
        Assert.NotSame(a, other);

        PoolingManager.Instance.ReturnToPool(other);
        other.Object.Destroy();
        Assert.True(Take().Object.Exists());
    }

    [Fact]
    public void Nothing_waits_after_all_was_cleared()
    {
        PoolingObjectInfo waiting = Take(), taken = Take();
        PoolingManager.Instance.ReturnToPool(waiting);
        PoolingManager.Instance.ClearAll();
        Assert.False(waiting.Object.Exists());
        Assert.True(taken.Object.Exists());
        Assert.NotSame(waiting, Take());
    }

    [Fact]
    public void An_effect_goes_back_by_itself_and_counts_anew_each_time()
    {
        for (int round = 0; round < 2; round++)
        {
            PoolingObjectInfo taken = Take();
            taken.SetParent(world.Root);
            Live(2.5f);
            Assert.True(taken.Object.IsActive);
            Live(1f);
            Assert.False(taken.Object.IsActive);
        }
    }

    [Fact]
    public void All_objects_that_are_built_in_advance_have_a_template()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        var log = new LogKeeper();
        game.World.SetService<ILog>(log);
        PoolingManager.Instance.Init();
        game.StepUntil(() => PoolingManager.Instance.IsFilled, seconds: 10f);
        Assert.DoesNotContain(log.Lines, line => line.Contains("not found path"));
    }

    void Live(float seconds)
    {
        for (float time = 0f; time < seconds; time += 0.1f)
            world.Step(0.1f);
    }
}
