namespace Vellicor.Art;

/// <summary>An instrument that is struck or shaken, such as a bell or a drum.</summary>
/// <param name="Seconds">The length of each note.</param>
/// <param name="AddLayers">
/// Adds the sounds of which a note consists, such as the stroke and the ringing of a bell. It receives the note's frequency in Hz.
/// </param>
sealed record StruckInstrument(float Pan, float ReverbGain, float Seconds, Action<Synthesizer, float> AddLayers)
    : Instrument(Pan, ReverbGain, ReleaseSeconds: Seconds)
{
    protected override float MeasuredSeconds => Seconds;

    protected override Memory<float> CreateNote(SampleArena arena, float hz, float seconds, float velocity, SoundRandom random)
    {
        Memory<float> note = arena.Allocate(Audio.ToSamples(Seconds));
        uint seed = (uint)(hz + 1000f * random.NextBetween(0f, 1f));
        AddLayers(new Synthesizer(note, Seconds, seed), hz);
        Audio.Fade(note.Span, fadeInSeconds: 0.0005f, fadeOutSeconds: Seconds * 0.3f);
        return note;
    }
}
