/*
 * Runs a screen fade in a world whose time passes only in steps, and checks the darkness, the
 * pause after the fade and the notice to the caller. The world comes from a field initialiser, so
 * it exists before the constructor creates the fade. The test object is itself the caller: it
 * hands itself to the fade, which reports each end to it, and the tests read the collected ends.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests how the screen gets dark and light again, while another battle is set up.</summary>
public sealed class FadeTests : IDisposable, iFadeInOut
{
    const float Duration = 0.4f;

    readonly World world = new(typeof(Util).Assembly);
    readonly FadeInOut fade;

    /// <summary>The fades of whose end the caller was told.</summary>
    readonly List<(eFadeType, eFadeEffectType)> endedFades = [];

    public FadeTests()
    {
        fade = Util.CreateFade();
        fade.InitFade(eFadeType.FadeOut, eFadeEffectType.Screen);
    }

    public void Dispose() => world.Dispose();

    void iFadeInOut.OnComplete(eFadeType fadeType, eFadeEffectType fadeEffectType) => endedFades.Add((fadeType, fadeEffectType));

    [Fact]
    public void After_a_fade_the_screen_stays_as_it_is_for_the_same_time_before_the_caller_is_told()
    {
        fade.FadeOut(caller: this, needToDestroy: false, Duration);

        // The fade of 0.4 s and the equally long pause make 0.8 s, so no notice may have come by
        // now. The 0.2 s that follow must bring exactly one.
        Play(2f * Duration);
        bool isToldTooEarly = endedFades.Count > 0;
        Play(seconds: 0.2f);

        Assert.False(isToldTooEarly);
        Assert.Equal([(eFadeType.FadeOut, eFadeEffectType.Screen)], endedFades);
    }

    [Fact]
    public void The_screen_is_dark_after_it_was_faded_out_and_light_after_it_was_faded_in()
    {
        fade.FadeOut(caller: this, needToDestroy: false, Duration);
        Play(seconds: 1f);
        bool isDarkAfterFadeOut = fade.IsDark;

        fade.FadeIn(caller: this, needToDestroy: false, Duration);
        Play(seconds: 1f);

        Assert.True(isDarkAfterFadeOut);
        Assert.False(fade.IsDark);
    }

    [Fact]
    public void The_caller_isnt_told_of_a_fade_that_was_stopped()
    {
        fade.FadeIn(caller: this, needToDestroy: false, Duration);
        // Half of the 0.4 s has passed, so the fade is stopped midway and not after its end.
        Play(seconds: 0.2f);

        fade.Stop();
        Play(seconds: 5f);

        Assert.Empty(endedFades);
        Assert.True(fade.Exists());
    }

    void Play(float seconds)
    {
        for (float elapsed = 0f; elapsed < seconds; elapsed += 0.01f)
            world.Step(0.01f);
    }
}
