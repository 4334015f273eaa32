namespace Vellicor.Art;

delegate void SoundRecipe(SoundSketch sketch, float pitch, float weight);

/// <summary>One row of the effect table.</summary>
sealed record SoundEffect(string Name, SoundFamily Family, SoundRecipe Recipe, float Pitch, float Weight, float Seconds, uint Seed)
{
    const float Ceiling = 0.84f;    // -1.5 dB

    /// <param name="take">The same blow, struck once more: each source of an effect gets its own.</param>
    public float[] Make(uint take)
    {
        float[] samples = new float[Audio.ToSamples(Seconds)];
        Recipe(new SoundSketch(samples, Seconds, Seed + 1000 * take), Pitch, Weight);
        return Finish(samples);
    }

    /// <summary>Tames the ends of the spectrum, adds the room, brings the family to one loudness.</summary>
    float[] Finish(float[] samples)
    {
        // The room hears no bass: forty blows a second would turn it to mud.
        SoundFilter bottom = new(45f, 0.7f), top = new(Family.Top, 0.6f);
        float bass = 0f;
        float[] heard = new float[samples.Length], unused = new float[samples.Length];
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] = top.Low(bottom.High(samples[i]));
            bass += 0.06f * (samples[i] - bass);
            heard[i] = samples[i] - bass;
        }
        if (Family.Room > 0f)
            new Reverb(0.32f, 0.5f, 0.45f).Process(heard, samples, unused, Family.Room);
        Audio.Fade(samples, 0.0005f, Seconds * 0.25f);
        // The limiter takes some loudness away again, so a second round makes up for the first.
        for (int round = 0; round < 2; round++)
        {
            Audio.Scale(samples, Audio.ToGain(Family.Level - Loudness.OfEffect(samples)));
            if (!Limiter.Apply(Ceiling, samples)) break;
        }
        return samples;
    }
}
