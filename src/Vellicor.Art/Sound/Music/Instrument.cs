namespace Vellicor.Art;

/// <summary>An instrument that can play single notes.</summary>
/// <param name="Pan">Position of the instrument between the speakers: -1 for the left one, 1 for the right one.</param>
/// <param name="ReverbGain">Level of the instrument in the reverb.</param>
/// <param name="ReleaseSeconds">Seconds from the written end of a note until it is silent.</param>
abstract record Instrument(float Pan, float ReverbGain, float ReleaseSeconds)
{
    /// <summary>Loudness in LUFS of a note at full velocity, the same for every instrument and pitch.</summary>
    const float NoteLoudness = -23f;

    /// <summary>Whether this is a group of musicians who play together, such as the violins of an orchestra.</summary>
    public virtual bool IsSection => false;

    /// <summary>Whether a note sounds until it ends in the score, as on a flute. On other instruments, such as a harp, a note fades by itself.</summary>
    public virtual bool IsSustained => false;

    /// <summary>Seconds by which a note starts before its beat, so that an instrument whose notes begin softly is heard in time.</summary>
    public virtual float LeadSeconds => 0f;

    /// <summary>Seconds from the beginning of a note in which its loudness is measured.</summary>
    protected virtual float MeasuredSeconds => 0.5f;

    /// <summary>Makes the sound of a note. Its loudness doesn't matter, because <see cref="PlayNote"/> makes all notes equally loud.</summary>
    /// <param name="velocity">
    /// How strongly the note is played, from 0 to 1. Strong notes have more treble, except on a <see cref="StruckInstrument"/>, which ignores this value.
    /// </param>
    protected abstract Memory<float> CreateNote(SampleArena arena, float hz, float seconds, float velocity, SoundRandom random);

    /// <summary>Makes a note. All notes are equally loud, so that only the levels in the score decide how loud an instrument is heard.</summary>
    public Memory<float> PlayNote(SampleArena arena, int pitch, float seconds, float velocity, SoundRandom random)
    {
        Memory<float> note = CreateNote(arena, Audio.ToHz(pitch), seconds, velocity, random);
        int measuredLength = Math.Min(note.Length, Audio.ToSamples(MeasuredSeconds));
        float loudness = Loudness.MeasureEffect(note[..measuredLength]);
        Audio.Scale(note.Span, Audio.ToGain(NoteLoudness - loudness));
        return note;
    }
}
