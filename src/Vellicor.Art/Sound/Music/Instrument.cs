namespace Vellicor.Art;

/// <param name="Place">Left -1 to right 1.</param>
/// <param name="Room">Share that goes into the hall.</param>
abstract record Instrument(float Place, float Room)
{
    const float Level = -23f;    // LUFS of a note at full force, for every instrument and pitch

    /// <summary>A section sits left and right at once, each side with players of its own.</summary>
    public virtual bool IsSection => false;

    /// <summary>Held notes are made for their length, struck ones ring by themselves and are shared.</summary>
    public virtual bool IsHeld => false;

    /// <summary>Seconds that a player starts early, so that a soft attack arrives on the beat.</summary>
    public virtual float Lead => 0f;

    /// <summary>Seconds after the written length until the note is gone.</summary>
    public abstract float Release { get; }

    /// <summary>Seconds in which the note reaches its full strength.</summary>
    protected virtual float Bloom => 0.5f;

    protected abstract Memory<float> Make(Tape tape, float hz, float seconds, float force, SoundChance chance);

    /// <summary>All notes come out equally loud, so that no pitch sticks out and the levels in the score mean what they say.</summary>
    public Memory<float> Play(Tape tape, int pitch, float seconds, float force, SoundChance chance)
    {
        Memory<float> note = Make(tape, Audio.ToHz(pitch), seconds, force, chance);
        float loudness = Loudness.OfEffect(note[..Math.Min(note.Length, Audio.ToSamples(Bloom))]);
        Audio.Scale(note.Span, Audio.ToGain(Level - loudness));
        return note;
    }
}

/// <summary>Harp, guitar, lute, plucked bass.</summary>
/// <param name="Ring">Seconds that the A below middle C rings; low strings ring longer.</param>
/// <param name="Body">Hz of the wooden body, 0 = none.</param>
sealed record PluckedInstrument(float Place, float Room, float Ring, float Shine, float Softness, float Body, float Damp) : Instrument(Place, Room)
{
    public override float Release => Damp;

    protected override Memory<float> Make(Tape tape, float hz, float seconds, float force, SoundChance chance)
    {
        float ring = Ring * MathF.Sqrt(220f / hz);
        Memory<float> sound = tape.Take(Audio.ToSamples(MathF.Min(ring * 0.8f, 3.2f)));
        Span<float> note = sound.Span;
        PluckedString.Play(note, hz, ring, Shine, Softness + 0.25f * (1f - force), 1f, chance);
        SoundFilter low = new(Body, 3f), high = new(Body * 2.1f, 4f);
        if (Body > 0f)
            for (int i = 0; i < note.Length; i++)
                note[i] += 0.9f * low.Band(note[i]) + 0.6f * high.Band(note[i]);
        Audio.Fade(note, 0.001f, 0.3f);
        return sound;
    }
}

/// <summary>Bells and drums: an effect sketch that knows its pitch.</summary>
sealed record StruckInstrument(float Place, float Room, float Ring, Action<SoundSketch, float> Paint) : Instrument(Place, Room)
{
    public override float Release => Ring;
    protected override float Bloom => Ring;

    protected override Memory<float> Make(Tape tape, float hz, float seconds, float force, SoundChance chance)
    {
        Memory<float> note = tape.Take(Audio.ToSamples(Ring));
        Paint(new SoundSketch(note, Ring, (uint)(hz + 1000f * chance.Between(0f, 1f))), hz);
        Audio.Fade(note.Span, 0.0005f, Ring * 0.3f);
        return note;
    }
}
