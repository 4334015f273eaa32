namespace Vellicor.Art.Tests;

/// <summary>All sound effects. Those of the same family, such as hits, have the same loudness and about the same length.</summary>
public class SoundEffectTests
{
    /// <summary>Levels in dB. 0 is the loudest that a sound file can contain.</summary>
    const float Silence = -56f, MaxPeak = -1f;

    /// <summary>What is measured in an effect. Its name contains the variant, because each sounds a little different each time.</summary>
    /// <param name="Peak">The level of its loudest moment, in dB.</param>
    /// <param name="Loudness">How loud people hear it, in LUFS. A difference of 1 is hardly heard.</param>
    /// <param name="AttackSeconds">The time until it is nearly as loud as it gets.</param>
    /// <param name="LevelAtEnds">The level of its first or last sample, whichever is louder, in dB.</param>
    /// <param name="Offset">The level of its mean, in dB. Unless it is silent, the effect clicks.</param>
    sealed record Measurement(
        string Name, SoundFamily Family, float Seconds, float Peak, float Loudness, float LoudnessOnSmallSpeakers, float AttackSeconds, float LevelAtEnds, float Offset);

    /// <summary>All effects in two variants. The tests share them, because it takes long to calculate all sounds.</summary>
    static readonly Lazy<Measurement[]> effects = new(() => [.. SoundEffects.All.SelectMany(effect => new[] { Measure(effect, variant: 0), Measure(effect, variant: 1) })]);

    [Fact]
    public void Each_sound_effect_is_about_as_loud_as_the_others_of_its_family() =>
        Assert.All(effects.Value, effect => Assert.Equal(effect.Family.TargetLoudness, effect.Loudness, tolerance: 1f));

    [Fact]
    public void Each_sound_effect_is_as_short_as_its_family_demands()
    {
        const float roundingError = 0.001f;

        Assert.All(effects.Value, effect => Assert.InRange(effect.Seconds, effect.Family.MinSeconds - roundingError, effect.Family.MaxSeconds));
    }

    [Fact]
    public void Each_sound_effect_is_heard_at_once() =>
        Assert.All(effects.Value, effect => Assert.InRange(effect.AttackSeconds, 0f, effect.Family.MaxAttack));

    [Fact]
    public void No_sound_effect_is_so_loud_that_it_would_be_distorted() =>
        Assert.All(effects.Value, effect => Assert.True(effect.Peak <= MaxPeak));

    /// <summary>The speakers of a laptop play no bass.</summary>
    [Fact]
    public void Each_sound_effect_can_also_be_heard_on_small_speakers()
    {
        const float maxLoss = 6f;

        Assert.All(effects.Value, effect => Assert.True(effect.LoudnessOnSmallSpeakers >= effect.Loudness - maxLoss));
    }

    [Fact]
    public void No_sound_effect_clicks_at_its_beginning_or_end()
    {
        Assert.All(effects.Value, effect => Assert.True(effect.LevelAtEnds <= Silence));
        Assert.All(effects.Value, effect => Assert.True(effect.Offset <= Silence));
    }

    static Measurement Measure(SoundEffect effect, uint variant)
    {
        Sound sound = SoundBook.TryRender(effect.Name, variant)!;
        float[] samples = [.. sound.Samples.ToArray().Select(sample => sample / 32767f)];
        return new Measurement(
            $"{effect.Name} ({variant})",
            effect.Family,
            sound.Seconds,
            Peak: Audio.ToDecibels(Audio.GetPeak(samples)),
            Loudness: Loudness.MeasureEffect(samples),
            LoudnessOnSmallSpeakers: Loudness.MeasureEffect(PlayOnSmallSpeakers(samples)),
            GetAttackSeconds(samples),
            LevelAtEnds: Audio.ToDecibels(MathF.Max(MathF.Abs(samples[0]), MathF.Abs(samples[^1]))),
            Offset: Audio.ToDecibels(MathF.Abs(samples.Average())));
    }

    /// <summary>Removes the bass that the speakers of a laptop can't play.</summary>
    static float[] PlayOnSmallSpeakers(float[] samples)
    {
        SoundFilter firstFilter = new(hz: 250f, resonance: 0.7f);
        SoundFilter secondFilter = new(hz: 250f, resonance: 0.7f);
        return [.. samples.Select(sample => secondFilter.PassHigh(firstFilter.PassHigh(sample)))];
    }

    /// <summary>Seconds until 3 ms of an effect are at most 10 dB quieter than its loudest 3 ms.</summary>
    static float GetAttackSeconds(float[] samples)
    {
        int chunkLength = Audio.ToSamples(0.003f);
        float[] powers = [.. samples.Chunk(chunkLength).Select(chunk => chunk.Sum(sample => sample * sample))];
        float minPower = powers.Max() / 10f;
        return Array.FindIndex(powers, power => power >= minPower) * chunkLength / (float)Audio.SampleRate;
    }
}
