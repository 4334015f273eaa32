namespace Vellicor.Art;

/// <summary>An instrument with plucked strings, such as a harp or a guitar.</summary>
/// <param name="ReferenceDecay">Seconds until the A below middle C is 60 dB quieter. Lower strings ring longer.</param>
/// <param name="TrebleDecay">Seconds until the part of a note around 3 kHz is 60 dB quieter.</param>
/// <param name="Softness">0 for a pick, 1 for the ball of the thumb.</param>
/// <param name="BodyHz">The frequency that the wooden body strengthens, or 0 for none.</param>
/// <param name="ReleaseSeconds">Seconds in which the player damps the string at the end of a note.</param>
sealed record PluckedInstrument(float Pan, float ReverbGain, float ReferenceDecay, float TrebleDecay, float Softness, float BodyHz, float ReleaseSeconds)
    : Instrument(Pan, ReverbGain, ReleaseSeconds)
{
    const float ReferenceHz = 220f;
    const float MaxSeconds = 3.2f;

    protected override Memory<float> CreateNote(SampleArena arena, float hz, float ignoredSeconds, float velocity, SoundRandom random)
    {
        const float audibleRatioOfDecay = 0.8f;
        float noteDecay = GetDecay(hz);
        float secondsUntilInaudible = MathF.Min(noteDecay * audibleRatioOfDecay, MaxSeconds);
        float softness = Softness + 0.25f * (1f - velocity);
        Memory<float> note = arena.Allocate(Audio.ToSamples(secondsUntilInaudible));
        PluckedString.AddNote(note.Span, hz, noteDecay, TrebleDecay, softness, gain: 1f, random);
        if (BodyHz > 0f)
            AddBody(note.Span);
        Audio.Fade(note.Span, fadeInSeconds: 0.001f, fadeOutSeconds: 0.3f);
        return note;
    }

    /// <summary>Seconds until a note is 60 dB quieter: a string two octaves higher rings half as long.</summary>
    float GetDecay(float hz) => ReferenceDecay * MathF.Sqrt(ReferenceHz / hz);

    /// <summary>Strengthens the two frequencies at which the wooden body vibrates.</summary>
    void AddBody(Span<float> note)
    {
        const float lowGain = 0.9f, highGain = 0.6f;
        SoundFilter lowBand = new(BodyHz, resonance: 3f);
        SoundFilter highBand = new(BodyHz * 2.1f, resonance: 4f);
        for (int i = 0; i < note.Length; i++)
            note[i] += lowGain * lowBand.PassBand(note[i]) + highGain * highBand.PassBand(note[i]);
    }
}
