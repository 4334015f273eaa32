namespace Vellicor.Game;

public sealed class FadeTests : IDisposable, iFadeInOut
{
    readonly World world = new(typeof(Util).Assembly);
    (eFadeType, eFadeEffectType)? told;

    public void Dispose() => world.Dispose();

    void iFadeInOut.OnComplete(eFadeType fadeType, eFadeEffectType fadeEffectType) => told = (fadeType, fadeEffectType);

    [Fact]
    public void A_fade_tells_its_caller_after_twice_its_length_and_a_stopped_one_never()
    {
        FadeInOut fade = Util.CreateFade();
        fade.InitFade(eFadeType.FadeOut, eFadeEffectType.Screen);
        fade.FadeOut(this, needToDestroy: false, duration: 0.4f);
        Assert.InRange(SecondsUntilTold(), 0.88f, 0.96f);
        Assert.Equal((eFadeType.FadeOut, eFadeEffectType.Screen), told);
        Assert.True(fade.IsDark);

        told = null;
        fade.FadeIn(this, needToDestroy: false, duration: 0.4f);
        SecondsUntilTold();
        Assert.False(fade.IsDark);

        told = null;
        fade.FadeIn(this, needToDestroy: false, duration: 0.4f);
        world.Step(0.2f);
        fade.Stop();
        Assert.True(SecondsUntilTold() > 4.9f);
        Assert.True(fade.Exists());
    }

    float SecondsUntilTold()
    {
        float seconds = 0f;
        for (; told is null && seconds < 5f; seconds += 0.01f)
            world.Step(0.01f);
        return seconds;
    }
}
