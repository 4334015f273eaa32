using System.Globalization;

namespace Vellicor.Art;

/// <summary>A note of a melody.</summary>
/// <param name="Start">Beats from the beginning of the theme or the piece.</param>
/// <param name="Length">The length in beats.</param>
/// <param name="Pitch">The MIDI note number; 60 is the middle C.</param>
readonly record struct MusicTone(float Start, float Length, int Pitch);

/// <summary>
/// Some bars of music that a piece can repeat: chords, a melody and a second voice. They are written as text, with "|" between bars.
/// </summary>
sealed class MusicTheme
{
    /// <summary>The largest difference, in beats, at which two moments count as the same. Sums of lengths can be slightly inexact.</summary>
    const float Tolerance = 0.01f;

    public readonly int BarCount;

    /// <summary>The chords in their order. Start and length are counted in beats.</summary>
    public readonly List<(float Start, float Length, Chord Chord)> Chords = [];
    public readonly List<MusicTone> Melody, SecondVoice;

    /// <param name="chords">The chords of each bar, such as "G | C D | G". They divide their bar evenly.</param>
    /// <param name="melody">
    /// The notes of each bar, such as "D5 G5:1.5 F#5:.5 -:1 | …". The length in beats follows a colon and is 1 when it is missing;
    /// "-" is a rest.
    /// </param>
    /// <param name="secondVoice">The notes of the second voice, written like the melody.</param>
    public MusicTheme(int beatsPerBar, string chords, string melody = "", string secondVoice = "")
    {
        string[] bars = chords.Split('|');
        BarCount = bars.Length;
        for (int bar = 0; bar < BarCount; bar++)
        {
            string[] chordNames = SplitWords(bars[bar]);
            float beatsPerChord = beatsPerBar / (float)Math.Max(1, chordNames.Length);
            for (int i = 0; i < chordNames.Length; i++)
            {
                float start = bar * beatsPerBar + i * beatsPerChord;
                Chords.Add((start, Length: beatsPerChord, new Chord(chordNames[i])));
            }
        }
        Melody = ReadVoice(melody, beatsPerBar);
        SecondVoice = ReadVoice(secondVoice, beatsPerBar);
    }

    public Chord GetChordAt(float beat) => Chords.Last(chord => chord.Start <= beat + Tolerance).Chord;

    /// <summary>Reads the notes of a melody or a second voice. They must fill every bar exactly.</summary>
    List<MusicTone> ReadVoice(string text, int beatsPerBar)
    {
        var tones = new List<MusicTone>();
        if (text == "")
            return tones;

        string[] bars = text.Split('|');
        if (bars.Length != BarCount)
            throw new FormatException($"{bars.Length} bars over {BarCount} bars of chords: {text}");
        for (int bar = 0; bar < BarCount; bar++)
        {
            float beat = 0f;
            foreach (string word in SplitWords(bars[bar]))
            {
                string[] noteAndLength = word.Split(':');
                string note = noteAndLength[0];
                float length = noteAndLength.Length > 1 ? float.Parse(noteAndLength[1], CultureInfo.InvariantCulture) : 1f;
                bool isRest = note == "-";
                if (!isRest)
                    tones.Add(new MusicTone(bar * beatsPerBar + beat, length, Chord.ToPitch(note)));
                beat += length;
            }
            bool isBarFull = MathF.Abs(beat - beatsPerBar) <= Tolerance;
            if (!isBarFull)
                throw new FormatException($"Bar {bar + 1} has {beat} of {beatsPerBar} beats: {bars[bar]}");
        }
        return tones;
    }

    static string[] SplitWords(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
