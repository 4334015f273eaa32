namespace Vellicor.Art.Tests;

public class MusicTests
{
    [Fact]
    public void Pieces_obey_the_rules_of_harmony()
        => Assert.Empty(Music.All.SelectMany(piece => Harmony.Remarks(piece).Select(remark => $"{piece.Title}, {remark}")));

    [Fact]
    public void Pieces_are_even_in_level_and_end_in_silence()
        => Assert.Empty(Music.All.SelectMany(piece => Faults(piece).Concat(Faults(piece.Exchange()))));

    /// <summary>Else that note swells, each time it comes.</summary>
    [Fact]
    public void The_hall_lifts_no_note_above_the_others()
    {
        foreach (MusicPiece piece in Music.All)
        {
            float[][] answer = Answer(piece.Hall);
            int[] pitches = [.. MusicScore.Write(piece).Where(note => note.Part.Role != MusicRole.Beat).Select(note => note.Tone.Pitch).Where(pitch => pitch is >= 48 and <= 84).Distinct()];
            float[] levels = [.. pitches.Select(pitch => LevelOf(pitch, answer))];
            float highest = levels.Max() - levels.Average();
            Assert.True(highest < 4f, $"{piece.Title}: {Harmony.Name(pitches[Array.IndexOf(levels, levels.Max())])} is {highest} dB louder");
        }
    }

    /// <summary>What both ears hear of a click.</summary>
    static float[][] Answer(float seconds)
    {
        float[] click = new float[Audio.ToSamples(seconds + 1f)], left = new float[click.Length], right = new float[click.Length];
        click[0] = 1f;
        new Reverb(Studio.HallSize, seconds, Studio.HallTreble).Process(click, left, right, 1f);
        return [left, right];
    }

    /// <summary>In dB, for players who are up to 10 cents apart.</summary>
    static float LevelOf(int pitch, float[][] answer)
    {
        double power = 0.0;
        for (int cents = -10; cents <= 10; cents += 2)
        {
            double twice = 2.0 * Math.Cos(2.0 * Math.PI * Audio.ToHz(pitch + cents / 100f) / Audio.Rate);
            foreach (float[] ear in answer)
            {
                double now = 0.0, before = 0.0;
                foreach (float sample in ear)
                    (now, before) = (sample + twice * now - before, now);
                power += now * now + before * before - twice * now * before;
            }
        }
        return (float)(10.0 * Math.Log10(power));
    }

    static IEnumerable<string> Faults(MusicPiece piece)
    {
        using var tape = new Tape();
        Memory<float>[] track = Studio.Record(Shorten(piece), tape);
        float peak = Audio.ToDecibels(track.Max(channel => Audio.Peak(channel.Span))), loudness = Loudness.OfMusic(track);
        float end = Audio.ToDecibels(track.Max(channel => Audio.Peak(channel.Span[^(Audio.Rate / 10)..])));
        float seam = Audio.ToDecibels(track.Max(channel => MathF.Abs(channel.Span[0] - channel.Span[^1])));

        if (piece.Seconds is < 90f or > 150f) yield return $"{piece.Title} lasts {piece.Seconds} s";
        if (peak > -1f) yield return $"{piece.Title} peaks at {peak} dB";
        if (MathF.Abs(loudness - Studio.Level) > 0.5f) yield return $"{piece.Title} has {loudness} instead of {Studio.Level} LUFS";
        if (end > -40f) yield return $"{piece.Title} still sounds at its end: {end} dB";
        if (seam > -56f) yield return $"{piece.Title} clicks when it starts again: {seam} dB";
    }

    /// <summary>Beginning, last theme and end: enough to hear how the piece is recorded.</summary>
    static MusicPiece Shorten(MusicPiece piece)
    {
        return piece with { Form = Pick(piece.Form), Parts = [.. piece.Parts.Select(part => part with { Levels = Pick(part.Levels) })] };

        static string Pick(string signs) => $"{signs[0]}{signs[^2..]}";
    }
}
