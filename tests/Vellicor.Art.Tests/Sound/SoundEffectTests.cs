namespace Vellicor.Art.Tests;

public class SoundEffectTests
{
    /// <summary>Levels in dB.</summary>
    const float Silence = -56f, MaxPeak = -1f;

    /// <summary>Differences in loudness.</summary>
    const float MaxDifferenceToFamily = 1f, MaxLossOnSmallSpeakers = 6f;

    [Fact]
    public void Effects_are_short_prompt_and_as_loud_as_their_family()
        => Assert.Empty(SoundEffects.All.SelectMany(effect => GetFaults(effect, variant: 0).Concat(GetFaults(effect, variant: 1))));

    static IEnumerable<string> GetFaults(SoundEffect effect, uint variant)
    {
        const float tolerance = 0.001f;
        SoundFamily family = effect.Family;
        Sound sound = SoundBook.TryRender(effect.Name, variant)!;
        float[] samples = [.. sound.Samples.ToArray().Select(sample => sample / 32767f)];
        string name = $"{effect.Name} ({variant})";

        if (sound.Seconds < family.MinSeconds - tolerance || sound.Seconds > family.MaxSeconds)
            yield return $"{name} lasts {sound.Seconds} s";

        float peak = Audio.ToDecibels(Audio.GetPeak(samples));
        if (peak > MaxPeak)
            yield return $"{name} peaks at {peak} dB";

        float loudness = Loudness.MeasureEffect(samples);
        if (MathF.Abs(loudness - family.TargetLoudness) > MaxDifferenceToFamily)
            yield return $"{name} has {loudness} instead of {family.TargetLoudness} LUFS";
        if (loudness - Loudness.MeasureEffect(PlayOnSmallSpeakers(samples)) > MaxLossOnSmallSpeakers)
            yield return $"{name} is lost on small speakers";

        float attackSeconds = GetAttackSeconds(samples);
        if (attackSeconds > family.MaxAttack)
            yield return $"{name} comes after {attackSeconds} s";

        float offset = MathF.Abs(samples.Average());
        if (Audio.ToDecibels(offset) > Silence)
            yield return $"{name} lies beside zero";

        float firstOrLastSample = MathF.Max(MathF.Abs(samples[0]), MathF.Abs(samples[^1]));
        if (Audio.ToDecibels(firstOrLastSample) > Silence)
            yield return $"{name} clicks at an end";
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
