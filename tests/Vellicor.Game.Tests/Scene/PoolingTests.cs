/*
 * Takes effects from the pool, hands them back, and checks which object comes out next, in what
 * state and for how long it is shown. The world also gets the assembly of these tests, because the
 * template for the effect is declared here; Take asks for it by the same type and name. Time
 * passes only when a test steps the world.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests the object pool, which keeps objects that aren't needed, so that they needn't be built again.</summary>
public sealed class PoolingTests : IDisposable
{
    readonly World world = new(typeof(Util).Assembly, typeof(PoolingTests).Assembly);

    static PoolingManager Pool => PoolingManager.Instance;

    public void Dispose() => world.Dispose();

    /// <summary>An effect that the pool can build. It goes back into the pool by itself after three seconds.</summary>
    [Template(eGamePrefabType.Effect, "PoolingTest")]
    static SceneObject Build()
    {
        var effect = new SceneObject("PoolingTest");
        effect.AddComponent<PoolingObject>();
        effect.AddComponent<AutoDestroy>();
        return effect;
    }

    static PoolingObjectInfo Take() => Pool.TakeFromPool(eGamePrefabType.Effect, "PoolingTest");

    [Fact]
    public void An_object_that_was_handed_back_is_used_again()
    {
        // Both effects are in use at once, so they must differ. After the first one is handed
        // back, the next call must yield it again and not build a third.
        PoolingObjectInfo firstEffect = Take();
        PoolingObjectInfo secondEffect = Take();

        Pool.ReturnToPool(firstEffect);

        Assert.NotSame(firstEffect, secondEffect);
        Assert.Same(firstEffect, Take());
    }

    [Fact]
    public void An_object_is_invisible_in_the_pool_and_comes_out_as_new()
    {
        PoolingObjectInfo effect = Take();
        effect.Object.X = 7f;
        effect.Object.LocalScale = new(2f, 2f, 1f);

        Pool.ReturnToPool(effect);
        bool isVisibleInPool = effect.Object.IsActive;
        // The result can be ignored: the pool gives out the effect that was just handed back, so
        // the checks below see it after its second exit.
        Take();

        Assert.False(isVisibleInPool);
        Assert.True(effect.Object.ActiveSelf);
        Assert.Equal(0f, effect.Object.X);
        Assert.Equal(1f, effect.Object.LocalScale.X);
    }

    [Fact]
    public void An_object_that_is_handed_back_twice_isnt_given_to_two_users()
    {
        PoolingObjectInfo effect = Take();

        Pool.ReturnToPool(effect);
        Pool.ReturnToPool(effect);

        // If the second return had stored the effect once more, both calls would yield the same
        // one.
        Assert.NotSame(Take(), Take());
    }

    [Fact]
    public void An_object_that_was_destroyed_in_the_pool_is_replaced()
    {
        PoolingObjectInfo effect = Take();
        Pool.ReturnToPool(effect);

        effect.Object.Destroy();

        Assert.True(Take().Object.Exists());
    }

    [Fact]
    public void When_the_pool_is_cleared_only_unused_objects_are_destroyed()
    {
        PoolingObjectInfo unusedEffect = Take();
        PoolingObjectInfo usedEffect = Take();
        Pool.ReturnToPool(unusedEffect);

        Pool.ClearAll();

        Assert.False(unusedEffect.Object.Exists());
        Assert.True(usedEffect.Object.Exists());
        // The pool must also have forgotten the destroyed effect, not only destroyed its object.
        Assert.NotSame(unusedEffect, Take());
    }

    [Fact]
    public void An_effect_is_shown_for_three_seconds_each_time_it_is_taken()
    {
        // The second round gets an effect that went back by itself in the first, so its three
        // seconds must begin anew: visible after 2.5 s, gone after 3.5 s.
        for (int time = 0; time < 2; time++)
        {
            PoolingObjectInfo effect = Take();
            effect.SetParent(world.Root);

            Play(seconds: 2.5f);
            bool isShownAfterTwoSeconds = effect.Object.IsActive;
            Play(seconds: 1f);

            Assert.True(isShownAfterTwoSeconds);
            Assert.False(effect.Object.IsActive);
        }
    }

    [Fact]
    public void All_objects_that_are_built_in_advance_have_a_template()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        var log = new LogKeeper();
        // The log is replaced before the pool is filled, so that complaints about missing
        // templates are recorded.
        game.World.SetService<ILog>(log);

        Pool.Init();
        WaitUntil(() => Pool.IsFilled, seconds: 10f);

        Assert.DoesNotContain(log.Lines, line => line.Contains("not found path"));
    }

    void Play(float seconds)
    {
        for (float time = 0f; time < seconds; time += 0.1f)
            world.Step(0.1f);
    }
}
