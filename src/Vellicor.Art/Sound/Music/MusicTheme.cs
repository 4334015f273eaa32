using System.Globalization;

namespace Vellicor.Art;

/// <summary>Start and length are counted in beats; pitch as in MIDI, 60 = C4.</summary>
readonly record struct MusicTone(float Start, float Length, int Pitch);

/// <summary>
/// A stretch of bars. Chords: "G | C D | G", those of one bar share it evenly.
/// Melody: "D5 G5:1.5 F#5:.5 -:1 | …", beats behind the colon, 1 when missing, "-" is a rest.
/// </summary>
sealed class MusicTheme
{
    public readonly int Bars;
    public readonly List<(float Start, float Length, Chord Chord)> Chords = [];
    public readonly List<MusicTone> Melody, Second;

    public MusicTheme(int beats, string chords, string melody = "", string second = "")
    {
        string[] bars = chords.Split('|');
        Bars = bars.Length;
        for (int bar = 0; bar < Bars; bar++)
        {
            string[] names = Words(bars[bar]);
            float length = beats / (float)Math.Max(1, names.Length);
            for (int i = 0; i < names.Length; i++)
                Chords.Add((bar * beats + i * length, length, new Chord(names[i])));
        }
        Melody = Read(melody, beats);
        Second = Read(second, beats);
    }

    public Chord ChordAt(float beat) => Chords.Last(chord => chord.Start <= beat + 0.01f).Chord;

    List<MusicTone> Read(string line, int beats)
    {
        var tones = new List<MusicTone>();
        if (line == "") return tones;
        string[] bars = line.Split('|');
        if (bars.Length != Bars) throw new FormatException($"{bars.Length} bars over {Bars} bars of chords: {line}");
        for (int bar = 0; bar < Bars; bar++)
        {
            float at = 0f;
            foreach (string word in Words(bars[bar]))
            {
                string[] parts = word.Split(':');
                float length = parts.Length > 1 ? float.Parse(parts[1], CultureInfo.InvariantCulture) : 1f;
                if (parts[0] != "-")
                    tones.Add(new(bar * beats + at, length, Chord.ToPitch(parts[0])));
                at += length;
            }
            if (MathF.Abs(at - beats) > 0.01f) throw new FormatException($"Bar {bar + 1} has {at} of {beats} beats: {bars[bar]}");
        }
        return tones;
    }

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
