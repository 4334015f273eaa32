namespace Vellicor.Art.Tests;

public class MusicTests
{
    /// <summary>What is measured in a rendered piece of music. Levels are in dB: 0 is the loudest that a sound file can contain.</summary>
    /// <param name="Loudness">How loud people hear it, in LUFS. A difference of 1 is hardly heard.</param>
    /// <param name="EndLevel">The level of its last tenth of a second.</param>
    /// <param name="LevelOfRestart">The level of the jump from its last sample to its first one.</param>
    sealed record Measurement(string Title, float Peak, float Loudness, float EndLevel, float LevelOfRestart);

    /// <summary>
    /// All pieces, also with exchanged instruments, as they are played every other time. The tests share them, because it takes long to calculate the sound.
    /// </summary>
    static readonly Lazy<Measurement[]> pieces = new(() => [.. Music.All.SelectMany(piece => new[] { Measure(piece), Measure(piece.ExchangeMelodyInstruments()) })]);

    [Fact]
    public void Pieces_of_music_obey_the_rules_of_harmony()
    {
        IEnumerable<string> faults = Music.All.SelectMany(piece => Harmony.FindFaults(piece).Select(fault => $"{piece.Title}, {fault}"));

        Assert.Empty(faults);
    }

    [Fact]
    public void Each_piece_of_music_lasts_one_and_a_half_to_two_and_a_half_minutes() =>
        Assert.All(Music.All, piece => Assert.InRange(piece.Seconds, 90f, 150f));

    [Fact]
    public void All_pieces_of_music_are_equally_loud() =>
        Assert.All(pieces.Value, piece => Assert.Equal(MusicRenderer.TargetLoudness, piece.Loudness, tolerance: 0.5f));

    [Fact]
    public void No_piece_of_music_is_so_loud_that_it_would_be_distorted() => Assert.All(pieces.Value, piece => Assert.True(piece.Peak <= -1f));

    /// <summary>The music begins anew after its end.</summary>
    [Fact]
    public void Each_piece_of_music_fades_away_before_it_starts_again_without_a_click()
    {
        const float quiet = -40f, inaudible = -56f;

        Assert.All(pieces.Value, piece => Assert.True(piece.EndLevel <= quiet));
        Assert.All(pieces.Value, piece => Assert.True(piece.LevelOfRestart <= inaudible));
    }

    /// <summary>Music is played in a simulated hall. A note that its echo strengthens would stand out each time.</summary>
    [Fact]
    public void The_echo_of_the_hall_makes_no_note_much_louder_than_the_others()
    {
        const float maxDifferenceInDecibels = 4f;

        foreach (MusicPiece piece in Music.All)
        {
            float[][] echo = GetEchoOfClick(piece.ReverbSeconds);
            float[] levelsOfNotes = [.. GetPitchesOfMiddleRange(piece).Select(pitch => MeasureLevel(pitch, echo))];

            Assert.True(levelsOfNotes.Max() - levelsOfNotes.Average() < maxDifferenceInDecibels, piece.Title);
        }
    }

    static int[] GetPitchesOfMiddleRange(MusicPiece piece)
    {
        IEnumerable<int> pitches = MusicScore.GetNotes(piece).Where(note => note.Part.Role != MusicRole.Percussion).Select(note => note.Tone.Pitch);
        return [.. pitches.Where(pitch => pitch is >= 48 and <= 84).Distinct()];
    }

    /// <summary>The echo of a click in both channels, which contains how strongly the hall answers every frequency.</summary>
    static float[][] GetEchoOfClick(float reverbSeconds)
    {
        float[] click = new float[Audio.ToSamples(reverbSeconds + 1f)];
        click[0] = 1f;
        float[] left = new float[click.Length];
        float[] right = new float[click.Length];
        new Reverb(MusicRenderer.ReverbSize, reverbSeconds, MusicRenderer.ReverbTreble).AddReverb(click, left, right, gain: 1f);
        return [left, right];
    }

    /// <summary>
    /// The level, in dB, of one pitch in a sound (Goertzel algorithm). Frequencies around it count too, because players are up to 10 cents
    /// out of tune.
    /// </summary>
    static float MeasureLevel(int pitch, float[][] channels)
    {
        const int maxCents = 10, centsStep = 2;
        double power = 0.0;
        for (int cents = -maxCents; cents <= maxCents; cents += centsStep)
        {
            float hz = Audio.ToHz(pitch + cents / 100f);
            double doubleCosine = 2.0 * Math.Cos(2.0 * Math.PI * hz / Audio.SampleRate);
            foreach (float[] channel in channels)
            {
                double current = 0.0, previous = 0.0;
                foreach (float sample in channel)
                    (current, previous) = (sample + doubleCosine * current - previous, current);
                power += current * current + previous * previous - doubleCosine * current * previous;
            }
        }
        return (float)(10.0 * Math.Log10(power));
    }

    static Measurement Measure(MusicPiece piece)
    {
        using var arena = new SampleArena();
        Memory<float>[] track = MusicRenderer.Render(Shorten(piece), arena);
        int endLength = Audio.SampleRate / 10;
        return new Measurement(
            piece.Title,
            Peak: Audio.ToDecibels(track.Max(channel => Audio.GetPeak(channel.Span))),
            Loudness: Loudness.MeasureMusic(track),
            EndLevel: Audio.ToDecibels(track.Max(channel => Audio.GetPeak(channel.Span[^endLength..]))),
            LevelOfRestart: Audio.ToDecibels(track.Max(channel => MathF.Abs(channel.Span[0] - channel.Span[^1]))));
    }

    /// <summary>The piece with only its introduction, last theme and ending. That is enough to judge how it is rendered.</summary>
    static MusicPiece Shorten(MusicPiece piece)
    {
        MusicPart[] parts = [.. piece.Parts.Select(part => part with { Levels = TakeFirstAndLastTwo(part.Levels) })];
        return piece with { Form = TakeFirstAndLastTwo(piece.Form), Parts = parts };

        static string TakeFirstAndLastTwo(string signs) => $"{signs[0]}{signs[^2..]}";
    }
}
