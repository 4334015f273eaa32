namespace Vellicor.Art.Tests;

/// <summary>Reads a piece as a teacher would and says what sounds wrong.</summary>
sealed class Harmony
{
    readonly MusicPiece piece;
    readonly int half;    // beats between two strong ones

    Harmony(MusicPiece piece)
    {
        this.piece = piece;
        half = piece.Beats == 3 ? 3 : piece.Beats / 2;
    }

    public static IEnumerable<string> Remarks(MusicPiece piece)
    {
        var teacher = new Harmony(piece);
        foreach ((char letter, MusicTheme theme) in piece.Themes)
            foreach (string remark in teacher.Read(theme))
                yield return $"theme {letter}, {remark}";
        foreach (string remark in teacher.Listen())
            yield return remark;
    }

    IEnumerable<string> Read(MusicTheme theme) =>
        [.. StrongBeats(theme, theme.Melody), .. StrongBeats(theme, theme.Second), .. Leaps(theme.Melody), .. TwoVoices(theme), .. OverBass(theme)];

    /// <summary>A tone on a strong beat belongs to the chord, or steps down into it.</summary>
    IEnumerable<string> StrongBeats(MusicTheme theme, List<MusicTone> line)
    {
        for (int i = 0; i < line.Count; i++)
        {
            MusicTone tone = line[i];
            bool strong = tone.Start % half == 0f || tone.Length >= half;
            if (!strong || theme.ChordAt(tone.Start).Has(tone.Pitch)) continue;
            bool resolves = i + 1 < line.Count && tone.Pitch - line[i + 1].Pitch is 1 or 2 && theme.ChordAt(line[i + 1].Start).Has(line[i + 1].Pitch);
            if (!resolves) yield return $"{Bar(tone.Start)}: {Name(tone.Pitch)} rubs against {theme.ChordAt(tone.Start).Name}";
        }
    }

    IEnumerable<string> Leaps(List<MusicTone> line)
    {
        for (int i = 1; i < line.Count; i++)
            if (Math.Abs(line[i].Pitch - line[i - 1].Pitch) is > 9 and not 12)
                yield return $"{Bar(line[i].Start)}: leap from {Name(line[i - 1].Pitch)} to {Name(line[i].Pitch)}";
    }

    /// <summary>No seconds or sevenths struck together, no fifths or octaves side by side, no crossing.</summary>
    IEnumerable<string> TwoVoices(MusicTheme theme)
    {
        (int High, int Low)? before = null;
        foreach (MusicTone low in theme.Second)
        {
            MusicTone high = theme.Melody.LastOrDefault(tone => tone.Start <= low.Start && tone.Start + tone.Length > low.Start);
            if (high.Length == 0f) { before = null; continue; }
            int interval = high.Pitch - low.Pitch;
            string where = $"{Bar(low.Start)}: {Name(high.Pitch)} over {Name(low.Pitch)}";
            bool inChord = theme.ChordAt(low.Start).Has(high.Pitch) && theme.ChordAt(low.Start).Has(low.Pitch);
            if (interval < 0) yield return where + " crosses";
            if (interval % 12 is 1 or 11 || interval % 12 is 2 or 10 && !inChord) yield return where + " is sharp";
            if (before is { } last && IsParallel(last, (high.Pitch, low.Pitch))) yield return where + " runs parallel";
            before = (high.Pitch, low.Pitch);
        }
    }

    IEnumerable<string> OverBass(MusicTheme theme)
    {
        for (int i = 1; i < theme.Chords.Count; i++)
        {
            (float start, _, Chord chord) = theme.Chords[i];
            MusicTone from = theme.Melody.LastOrDefault(tone => tone.Start < start), to = theme.Melody.FirstOrDefault(tone => tone.Start >= start);
            if (to.Start != start || from.Start + from.Length < start) continue;
            if (IsParallel((from.Pitch, theme.Chords[i - 1].Chord.Bass(40)), (to.Pitch, chord.Bass(40))))
                yield return $"{Bar(start)}: {Name(to.Pitch)} runs parallel to the bass of {chord.Name}";
        }
    }

    /// <summary>All players together: no semitones on strong beats.</summary>
    IEnumerable<string> Listen()
    {
        List<MusicTone> tones = [.. MusicScore.Write(piece).Where(note => note.Part.Role != MusicRole.Beat).Select(note => note.Tone)];
        for (float beat = 0.01f; beat < piece.Bars * piece.Beats; beat += half)
        {
            int[] sounding = [.. tones.Where(tone => tone.Start <= beat && tone.Start + tone.Length > beat).Select(tone => tone.Pitch).Distinct()];
            foreach (int low in sounding)
                foreach (int high in sounding)
                    if (high - low is 1 or 13) yield return $"{Bar(beat)} of the piece: {Name(high)} and {Name(low)} together";
        }
    }

    static bool IsParallel((int High, int Low) from, (int High, int Low) to)
        => (to.High - to.Low) % 12 is 0 or 7 && (to.High - to.Low) % 12 == (from.High - from.Low) % 12
            && to.High != from.High && Math.Sign(to.High - from.High) == Math.Sign(to.Low - from.Low);

    string Bar(float beat) => $"bar {(int)(beat / piece.Beats) + 1}";

    public static string Name(int pitch) => "C C#D EbE F F#G AbA BbB ".Substring(pitch % 12 * 2, 2).Trim() + (pitch / 12 - 1);
}
