namespace Vellicor.Art.Tests;

public class SoundEffectTests
{
    const float Silence = -56f;

    [Fact]
    public void Effects_are_short_prompt_and_as_loud_as_their_family()
        => Assert.Empty(SoundEffects.All.SelectMany(effect => Faults(effect, take: 0).Concat(Faults(effect, take: 1))));

    static IEnumerable<string> Faults(SoundEffect effect, uint take)
    {
        SoundFamily family = effect.Family;
        Sound sound = SoundBook.Find(effect.Name, take)!;
        float[] samples = [.. sound.Samples.ToArray().Select(sample => sample / 32767f)];
        float ends = MathF.Max(MathF.Abs(samples[0]), MathF.Abs(samples[^1])), offset = MathF.Abs(samples.Average());
        float peak = Audio.ToDecibels(Audio.Peak(samples)), loudness = Loudness.OfEffect(samples), attack = Attack(samples);

        string name = $"{effect.Name} ({take})";
        if (sound.Seconds < family.Shortest - 0.001f || sound.Seconds > family.Longest) yield return $"{name} lasts {sound.Seconds} s";
        if (peak > -1f) yield return $"{name} peaks at {peak} dB";
        if (MathF.Abs(loudness - family.Level) > 1f) yield return $"{name} has {loudness} instead of {family.Level} LUFS";
        if (loudness - Loudness.OfEffect(OnSmallSpeakers(samples)) > 6f) yield return $"{name} is lost on small speakers";
        if (attack > family.Attack) yield return $"{name} comes after {attack} s";
        if (Audio.ToDecibels(offset) > Silence) yield return $"{name} lies beside zero";
        if (Audio.ToDecibels(ends) > Silence) yield return $"{name} clicks at an end";
    }

    static float[] OnSmallSpeakers(float[] samples)
    {
        SoundFilter first = new(250f, 0.7f), second = new(250f, 0.7f);
        return [.. samples.Select(sample => second.High(first.High(sample)))];
    }

    /// <summary>Seconds until 3 ms of sound come within 10 dB of the strongest 3 ms.</summary>
    static float Attack(float[] samples)
    {
        int step = Audio.ToSamples(0.003f);
        float[] power = [.. samples.Chunk(step).Select(chunk => chunk.Sum(sample => sample * sample))];
        float wanted = power.Max() / 10f;
        return Array.FindIndex(power, value => value >= wanted) * step / (float)Audio.Rate;
    }
}
