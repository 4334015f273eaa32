namespace Vellicor.Art;

/// <summary>A tone with its player and force (0 to 1).</summary>
readonly record struct MusicNote(MusicPart Part, MusicTone Tone, float Force);

/// <summary>Writes a piece out in full: who plays what, when, how strongly.</summary>
static class MusicScore
{
    public static List<MusicNote> Write(MusicPiece piece)
    {
        var notes = new List<MusicNote>();
        float start = 0f;
        for (int block = 0; block < piece.Form.Length; block++)
        {
            MusicTheme theme = piece.Themes[piece.Form[block]];
            foreach (MusicPart part in piece.Parts)
                if (part.Levels[block] != '.')
                    foreach (MusicNote note in Play(part, theme, piece.Beats))
                        notes.Add(note with
                        {
                            Tone = note.Tone with { Start = start + note.Tone.Start },
                            Force = note.Force * Audio.ToGain(2.5f * (part.Levels[block] - '9')),
                        });
            start += theme.Bars * piece.Beats;
        }
        return notes;
    }

    static IEnumerable<MusicNote> Play(MusicPart part, MusicTheme theme, int beats) => part.Role switch
    {
        MusicRole.Melody => Line(part, theme.Melody, beats),
        MusicRole.Second => Line(part, theme.Second, beats),
        MusicRole.Chords => Chords(part, theme),
        _ => Figure(part, theme, beats),
    };

    /// <summary>A singer's dynamics: each four bars rise and fall, the first beat leans a little.</summary>
    static IEnumerable<MusicNote> Line(MusicPart part, List<MusicTone> line, int beats) => line.Select(tone =>
    {
        float phrase = tone.Start / (4f * beats) % 1f;
        float force = 0.82f + 0.13f * MathF.Sin(MathF.PI * phrase) + (tone.Start % beats == 0f ? 0.05f : 0f);
        return new MusicNote(part, tone with { Pitch = tone.Pitch + part.Low }, force);
    });

    static IEnumerable<MusicNote> Chords(MusicPart part, MusicTheme theme)
    {
        foreach ((float start, float length, Chord chord) in theme.Chords)
            foreach (int pitch in chord.Close(part.Low, 3))
                yield return new(part, new(start, length, pitch), 0.45f);
    }

    static IEnumerable<MusicNote> Figure(MusicPart part, MusicTheme theme, int beats)
    {
        string[] figures = part.Figure.Split('|');
        foreach ((float start, float length, Chord chord) in theme.Chords)
        {
            string figure = figures[(int)(start / beats + 0.01f) % figures.Length];
            foreach (MusicNote note in chord.Rings ? Spread(part, chord, start, length) : Steps(part, figure, chord, start, length, beats))
                yield return note;
        }
    }

    static IEnumerable<MusicNote> Steps(MusicPart part, string figure, Chord chord, float start, float length, int beats)
    {
        float step = beats / (float)figure.Length;
        int first = (int)(start % beats / step + 0.5f), last = first + (int)(length / step + 0.5f);
        for (int i = first; i < last; i++)
        {
            // A chord that comes inside the bar brings its bass along.
            char sign = i == first && i > 0 && figure[0] == '1' ? '1' : figure[i];
            if (sign is '.' or '-') continue;
            int end = i + 1;
            while (end < last && figure[end] == '-') end++;
            int pitch = sign switch { 'x' => 60, 'o' => 67, _ => chord.Open(part.Low, 9)[sign - '1'] };
            float force = i == 0 ? 0.95f : i * 2 == figure.Length ? 0.86f : 0.78f;
            yield return new(part, new(start + (i - first) * step, (end - i) * step, pitch), sign == 'o' ? force * 0.6f : force);
        }
    }

    /// <summary>The last chord, rolled from below.</summary>
    static IEnumerable<MusicNote> Spread(MusicPart part, Chord chord, float start, float length)
    {
        if (part.Role == MusicRole.Beat) yield break;
        int highest = part.Figure.Where(char.IsDigit).Max() - '0';
        List<int> pitches = chord.Open(part.Low, Math.Min(5, highest));
        for (int i = 0; i < pitches.Count; i++)
            yield return new(part, new(start + 0.09f * i, length, pitches[i]), 0.8f);
    }
}
