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

    static PoolingObjectInfo Take() => PoolingManager.Instance.GetPoolingObject(eGamePrefabType.Effect, "PoolingTest");

    [Fact]
    public void The_object_handed_back_last_comes_out_first_and_as_new()
    {
        PoolingObjectInfo a = Take(), b = Take();
        b.go.X = 7f;
        b.go.LocalScale = new(2f, 2f, 1f);
        PoolingManager.Instance.ReturnInPooling(a);
        PoolingManager.Instance.ReturnInPooling(b);
        Assert.False(b.go.IsActive);
        Assert.Same(b, Take());
        Assert.Same(a, Take());
        Assert.True(b.go.ActiveSelf);
        Assert.Equal((0f, 1f), (b.go.X, b.go.LocalScale.X));
    }

    [Fact]
    public void A_second_return_is_refused_and_a_destroyed_object_replaced()
    {
        PoolingObjectInfo a = Take();
        PoolingManager.Instance.ReturnInPooling(a);
        PoolingManager.Instance.ReturnInPooling(a);
        Assert.Same(a, Take());
        PoolingObjectInfo other = Take();
        Assert.NotSame(a, other);

        PoolingManager.Instance.ReturnInPooling(other);
        other.go.Destroy();
        Assert.True(Take().go.Exists());
    }

    [Fact]
    public void Nothing_waits_after_all_was_cleared()
    {
        PoolingObjectInfo waiting = Take(), taken = Take();
        PoolingManager.Instance.ReturnInPooling(waiting);
        PoolingManager.Instance.ClearAll();
        Assert.False(waiting.go.Exists());
        Assert.True(taken.go.Exists());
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
            Assert.True(taken.go.IsActive);
            Live(1f);
            Assert.False(taken.go.IsActive);
        }
    }

    void Live(float seconds)
    {
        for (float time = 0f; time < seconds; time += 0.1f)
            world.Step(0.1f);
    }
}
