namespace Vellicor.Art.Tests;

public class MusicTests
{
    [Fact]
    public void Pieces_obey_the_rules_of_harmony()
        => Assert.Empty(Music.All.SelectMany(piece => Harmony.FindFaults(piece).Select(fault => $"{piece.Title}, {fault}")));

    [Fact]
    public void Pieces_are_even_in_level_and_end_in_silence()
        => Assert.Empty(Music.All.SelectMany(piece => GetFaults(piece).Concat(GetFaults(piece.ExchangeMelodyInstruments()))));

    /// <summary>A note that the hall's echo strengthens would stand out each time that it is played.</summary>
    [Fact]
    public void The_hall_lifts_no_note_above_the_others()
    {
        const float maxDifference = 4f;
        foreach (MusicPiece piece in Music.All)
        {
            float[][] echo = GetEchoOfClick(piece.ReverbSeconds);
            int[] pitches = GetPitchesOfMiddleRange(piece);
            float[] levels = [.. pitches.Select(pitch => MeasureLevel(pitch, echo))];
            float difference = levels.Max() - levels.Average();
            string loudestNote = Harmony.GetName(pitches[Array.IndexOf(levels, levels.Max())]);
            Assert.True(difference < maxDifference, $"{piece.Title}: {loudestNote} is {difference} dB louder");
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

    static IEnumerable<string> GetFaults(MusicPiece piece)
    {
        const float maxPeak = -1f, maxLoudnessDifference = 0.5f, maxEndLevel = -40f, maxSeamLevel = -56f;
        using var arena = new SampleArena();
        Memory<float>[] track = MusicRenderer.Render(Shorten(piece), arena);

        if (piece.Seconds is < 90f or > 150f)
            yield return $"{piece.Title} lasts {piece.Seconds} s";

        float peak = Audio.ToDecibels(track.Max(channel => Audio.GetPeak(channel.Span)));
        if (peak > maxPeak)
            yield return $"{piece.Title} peaks at {peak} dB";

        float loudness = Loudness.MeasureMusic(track);
        if (MathF.Abs(loudness - MusicRenderer.TargetLoudness) > maxLoudnessDifference)
            yield return $"{piece.Title} has {loudness} instead of {MusicRenderer.TargetLoudness} LUFS";

        int endLength = Audio.SampleRate / 10;
        float endLevel = Audio.ToDecibels(track.Max(channel => Audio.GetPeak(channel.Span[^endLength..])));
        if (endLevel > maxEndLevel)
            yield return $"{piece.Title} still sounds at its end: {endLevel} dB";

        float seamLevel = Audio.ToDecibels(track.Max(channel => MathF.Abs(channel.Span[0] - channel.Span[^1])));
        if (seamLevel > maxSeamLevel)
            yield return $"{piece.Title} clicks when it starts again: {seamLevel} dB";
    }

    /// <summary>The piece with only its introduction, last theme and ending. That is enough to judge how it is rendered.</summary>
    static MusicPiece Shorten(MusicPiece piece)
    {
        MusicPart[] parts = [.. piece.Parts.Select(part => part with { Levels = TakeFirstAndLastTwo(part.Levels) })];
        return piece with { Form = TakeFirstAndLastTwo(piece.Form), Parts = parts };

        static string TakeFirstAndLastTwo(string signs) => $"{signs[0]}{signs[^2..]}";
    }
}
