namespace Vellicor.Art;

/// <summary>One effect on the easel: layers are added one over the other. Times are seconds, gains are levels.</summary>
/// <param name="samples">Silence of that length.</param>
sealed partial class SoundSketch(Memory<float> samples, float seconds, uint seed)
{
    const int Slow = 32;    // samples between two looks at what moves slowly

    public readonly SoundChance Chance = new(seed);

    public float Seconds => seconds;

    Span<float> Part(float at, float length)
    {
        int start = Math.Min(Audio.ToSamples(at), samples.Length);
        return samples.Span.Slice(start, Math.Min(Audio.ToSamples(length), samples.Length - start));
    }

    /// <summary>Air that swells and passes: the swing of a weapon, wind, breath.</summary>
    /// <param name="flutter">0 = smooth, 1 = torn like a flame.</param>
    public void Air(float at, float length, float fromHz, float toHz, float gain, float peak = 0.4f, float q = 1.2f, float flutter = 0f)
    {
        Span<float> part = Part(at, length);
        SoundFilter first = new(), second = new();
        float level = 0f, flicker = 1f, goal = 1f;
        for (int i = 0; i < part.Length; i++)
        {
            float x = i / (float)part.Length;
            if (i % Slow == 0)
            {
                float hz = fromHz * MathF.Pow(toHz / fromHz, x);
                first.Tune(hz, q);
                second = second.Like(first);
                if (i % 1024 == 0) goal = 1f - flutter * Chance.Between(0f, 1f);
                flicker += (goal - flicker) * 0.06f;
                level = Audio.Swell(x, peak) * gain * flicker * 1.41f * SoundFilter.NoiseGain(hz, q);
            }
            part[i] += second.Band(first.Band(Chance.Noise())) * level;
        }
    }

    /// <summary>A short knock of noise: the moment of contact.</summary>
    public void Burst(float at, float decay, float hz, float gain, float q = 0.7f)
    {
        var filter = new SoundFilter(hz, q);
        float level = gain * SoundFilter.NoiseGain(hz, q), factor = Audio.DecayFactor(decay), rise = 0f;
        foreach (ref float sample in Part(at, decay))
        {
            rise += (1f - rise) * 0.05f;
            sample += filter.Band(Chance.Noise()) * level * rise;
            level *= factor;
        }
    }

    /// <summary>A pure tone that glides and fades: a thump when low, a magic ray when high.</summary>
    /// <param name="bend">Seconds in which most of the glide is done.</param>
    /// <param name="glass">Depth of a second tone inside the first: 0 = round, 2 = glassy.</param>
    public void Tone(float at, float decay, float fromHz, float toHz, float gain, float bend = 0.05f, float glass = 0f, float rise = 0.002f, float ratio = 2f)
    {
        float factor = Audio.DecayFactor(decay), glide = MathF.Exp(-1f / (bend * Audio.Rate)), more = fromHz - toHz, phase = 0f;
        Span<float> part = Part(at, decay + rise);
        int rising = Audio.ToSamples(rise) + 1;
        for (int i = 0; i < part.Length; i++)
        {
            phase += (toHz + more) / Audio.Rate;
            phase -= MathF.Floor(phase);
            more *= glide;
            if (i < rising) { part[i] += Wave(phase, glass, ratio) * gain * Audio.Smooth(i / (float)rising); continue; }
            gain *= factor;
            part[i] += Wave(phase, glass, ratio) * gain;
        }
    }

    static float Wave(float phase, float glass, float ratio)
        => Audio.Sine(glass == 0f ? phase : phase + glass * 0.159f * Audio.Sine(phase * ratio));

    /// <summary>A struck body that rings in its own tones.</summary>
    public void Ring(float at, SoundMaterial material, float hz, float decay, float gain)
    {
        Span<float> whole = Part(at, decay);
        foreach ((float ratio, float level, float length) in material.Tones)
        {
            double turn = 2.0 * Math.PI * hz * ratio * Chance.Near(material.Spread) / Audio.Rate;
            if (turn > 2.6) continue;    // too high to be a tone
            Span<float> part = whole[..(int)(whole.Length * length)];
            double factor = Audio.DecayFactor(decay * length), step = 2.0 * Math.Cos(turn) * factor, square = factor * factor;
            double now = 0.0, next = Math.Sin(turn) * gain * level;
            foreach (ref float sample in part)
            {
                sample += (float)now;
                (now, next) = (next, step * next - square * now);
            }
        }
    }

    public void String(float at, float hz, float ring, float softness, float gain)
        => PluckedString.Play(Part(at, ring), hz, ring, ring * 0.4f, softness, gain, Chance);

    /// <summary>Many small clicks of one colour: embers, sparks, pebbles, ice.</summary>
    public void Crackle(float at, float length, float hz, float perSecond, float gain, float peak = 0.1f)
    {
        int count = (int)(length * perSecond);
        for (int i = 0; i < count; i++)
        {
            float x = (i + Chance.Between(0f, 1f)) / count;
            Burst(at + x * length, Chance.Between(0.006f, 0.022f), hz * Chance.Between(0.6f, 1.6f), gain * Audio.Swell(x, peak) * Chance.Between(0.2f, 1f), 2.5f);
        }
    }

    /// <summary>Small drops of sound that rise: potions, poison, water.</summary>
    public void Bubbles(float at, float length, float hz, int count, float gain)
    {
        for (int i = 0; i < count; i++)
        {
            float pitch = hz * Chance.Between(0.7f, 1.5f), decay = Chance.Between(0.05f, 0.11f);
            Tone(at + length * (i + Chance.Between(0f, 0.6f)) / count, decay, pitch, pitch * 1.9f, gain * Chance.Between(0.5f, 1f), decay, rise: 0.006f);
        }
    }
}
