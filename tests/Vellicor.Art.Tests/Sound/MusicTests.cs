namespace Vellicor.Art.Tests;

public class MusicTests
{
    [Fact]
    public void Pieces_obey_the_rules_of_harmony()
        => Assert.Empty(Music.All.SelectMany(piece => Harmony.Remarks(piece).Select(remark => $"{piece.Title}, {remark}")));

    [Fact]
    public void Pieces_are_even_in_level_and_end_in_silence()
        => Assert.Empty(Music.All.SelectMany(Faults));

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
