namespace Vellicor.Art;

sealed partial class SoundSketch
{
    /// <summary>A throat: a buzzing source through three moving resonances of a mouth.</summary>
    /// <param name="pitch">Times the pitch at even steps of the length.</param>
    /// <param name="mouth">Size of the mouth: 1 = a man, 1.5 = a small creature.</param>
    /// <param name="rough">0 = sings, 1 = growls.</param>
    public void Voice(float at, float length, float hz, float[] pitch, Vowel from, Vowel to, float gain,
        float mouth = 1f, float rough = 0f, float breath = 0.15f, float peak = 0.25f)
    {
        Span<float> part = Part(at, length);
        SoundFilter first = new(), second = new(), third = new();
        float phase = 0f, step = 0f, level = 0f, wobble = 0f, growl = 0f, dull = 0f;
        for (int i = 0; i < part.Length; i++)
        {
            float x = i / (float)part.Length;
            if (i % Slow == 0)
            {
                wobble += (Chance.Noise() - wobble) * 0.02f;
                step = hz * Along(pitch, x) * (1f + wobble * (0.06f + 0.25f * rough)) / Audio.Rate;
                first.Tune(mouth * (from.First + (to.First - from.First) * x), 6f);
                second.Tune(mouth * (from.Second + (to.Second - from.Second) * x), 8f);
                third.Tune(mouth * 2700f, 7f);
                level = Audio.Swell(x, peak) * gain * 3f;
            }
            phase += step;
            if (phase >= 1f) { phase -= 1f; growl = 1f - rough * Chance.Between(0f, 0.8f); }    // each pulse has its own strength
            dull += (Pulse(phase, step) * growl - dull) * 0.35f;
            float source = dull + Chance.Noise() * breath;
            part[i] += level * (first.Band(source) + 0.6f * second.Band(source) + 0.25f * third.Band(source));
        }
    }

    static float Along(float[] values, float x)
    {
        float place = x * (values.Length - 1);
        int index = Math.Min((int)place, values.Length - 2);
        return values[index] + (values[index + 1] - values[index]) * Audio.Smooth(place - index);
    }

    /// <summary>A falling saw whose jump is rounded, so that it does not rasp above the hearing range.</summary>
    static float Pulse(float phase, float step)
    {
        float saw = 1f - 2f * phase;
        if (phase < step) { float x = phase / step; return saw + x + x - x * x - 1f; }
        if (phase > 1f - step) { float x = (phase - 1f) / step; return saw + x * x + x + x + 1f; }
        return saw;
    }
}

/// <summary>The two resonances that make a vowel, in Hz.</summary>
readonly record struct Vowel(float First, float Second)
{
    public static readonly Vowel A = new(750f, 1250f), E = new(480f, 1850f), O = new(460f, 850f), U = new(320f, 720f);
}
