namespace Vellicor.Art;

/// <summary>A note with the part that plays it.</summary>
/// <param name="Velocity">How strongly the note is played, from 0 to 1.</param>
readonly record struct MusicNote(MusicPart Part, MusicTone Tone, float Velocity);

/// <summary>Turns the short notation of a piece into the single notes of all instruments.</summary>
static class MusicScore
{
    const float DecibelsPerLevel = 2.5f;

    /// <summary>The velocities of notes on the first beat of a bar, in its middle, and elsewhere.</summary>
    const float FirstBeatVelocity = 0.95f, MiddleBeatVelocity = 0.86f, OtherVelocity = 0.78f;

    public static List<MusicNote> GetNotes(MusicPiece piece)
    {
        var notes = new List<MusicNote>();
        float themeStart = 0f;
        for (int i = 0; i < piece.Form.Length; i++)
        {
            MusicTheme theme = piece.Themes[piece.Form[i]];
            foreach (MusicPart part in piece.Parts)
            {
                bool isSilent = part.Levels[i] == '.';
                if (!isSilent)
                    AddNotes(notes, part, theme, themeStart, GetLevelGain(part.Levels[i]), piece.BeatsPerBar);
            }
            themeStart += theme.BarCount * piece.BeatsPerBar;
        }
        return notes;
    }

    /// <summary>The gain for a level from '1' for soft to '9' for loud.</summary>
    static float GetLevelGain(char level)
    {
        int levelsAboveLoudest = level - '9';    // 0 or less
        return Audio.ToGain(DecibelsPerLevel * levelsAboveLoudest);
    }

    /// <summary>Adds what an instrument plays in one theme to the notes of the whole piece.</summary>
    /// <param name="themeStart">Beats from the beginning of the piece to that of the theme.</param>
    static void AddNotes(List<MusicNote> pieceNotes, MusicPart part, MusicTheme theme, float themeStart, float gain, int beatsPerBar)
    {
        foreach (MusicNote note in GetThemeNotes(part, theme, beatsPerBar))
            pieceNotes.Add(note with
            {
                Tone = note.Tone with { Start = themeStart + note.Tone.Start },
                Velocity = note.Velocity * gain,
            });
    }

    /// <summary>The notes of one part in one theme. Their beats are counted from the beginning of the theme.</summary>
    static IEnumerable<MusicNote> GetThemeNotes(MusicPart part, MusicTheme theme, int beatsPerBar) => part.Role switch
    {
        MusicRole.Melody => GetVoiceNotes(part, theme.Melody, beatsPerBar),
        MusicRole.SecondVoice => GetVoiceNotes(part, theme.SecondVoice, beatsPerBar),
        MusicRole.Chords => GetChordNotes(part, theme),
        _ => GetPatternNotes(part, theme, beatsPerBar),
    };

    /// <summary>Lets a voice grow louder and softer every four bars, as a singer would, and stresses the first beat of each bar.</summary>
    static IEnumerable<MusicNote> GetVoiceNotes(MusicPart part, List<MusicTone> voice, int beatsPerBar)
    {
        const float barsPerPhrase = 4f, usualVelocity = 0.82f;
        foreach (MusicTone tone in voice)
        {
            float phraseProgress = tone.Start / (barsPerPhrase * beatsPerBar) % 1f;
            float swell = 0.13f * MathF.Sin(MathF.PI * phraseProgress);
            bool isFirstBeat = tone.Start % beatsPerBar == 0f;
            float stress = isFirstBeat ? 0.05f : 0f;
            float velocity = usualVelocity + swell + stress;
            yield return new MusicNote(part, tone with { Pitch = tone.Pitch + part.Transposition }, velocity);
        }
    }

    /// <summary>The notes of an instrument that plays each chord as three long notes.</summary>
    static IEnumerable<MusicNote> GetChordNotes(MusicPart part, MusicTheme theme)
    {
        const float velocity = 0.45f;
        foreach ((float start, float length, Chord chord) in theme.Chords)
            foreach (int pitch in chord.GetCloseVoicing(part.MinPitch, count: 3))
                yield return new MusicNote(part, new MusicTone(start, length, pitch), velocity);
    }

    static IEnumerable<MusicNote> GetPatternNotes(MusicPart part, MusicTheme theme, int beatsPerBar)
    {
        const float roundingTolerance = 0.01f;
        string[] patterns = part.Pattern.Split('|');
        foreach ((float start, float length, Chord chord) in theme.Chords)
        {
            int bar = (int)(start / beatsPerBar + roundingTolerance);
            string pattern = patterns[bar % patterns.Length];
            IEnumerable<MusicNote> notes = chord.IsStruckOnce
                ? GetNotesOfRolledChord(part, chord, start, length)
                : GetPatternNotesOfChord(chord, start, length, part, pattern, beatsPerBar);
            foreach (MusicNote note in notes)
                yield return note;
        }
    }

    /// <summary>
    /// The notes that an instrument plays during one chord. The pattern describes a whole bar, so a chord that begins in the middle of the bar also begins in
    /// the middle of the pattern. Start and length of the chord are counted in beats.
    /// </summary>
    static IEnumerable<MusicNote> GetPatternNotesOfChord(
        Chord chord, float chordStart, float chordLength, MusicPart part, string pattern, int beatsPerBar)
    {
        float beatsPerSymbol = beatsPerBar / (float)pattern.Length;
        int firstSymbol = (int)(chordStart % beatsPerBar / beatsPerSymbol + 0.5f);
        int endSymbol = firstSymbol + (int)(chordLength / beatsPerSymbol + 0.5f);
        for (int i = firstSymbol; i < endSymbol; i++)
        {
            char symbol = i == firstSymbol ? GetFirstSymbolOfChord(pattern, firstSymbol) : pattern[i];
            bool isRest = symbol == '.';
            bool continuesNote = symbol == '-';
            if (isRest || continuesNote)
                continue;

            float noteStart = chordStart + (i - firstSymbol) * beatsPerSymbol;
            float noteLength = CountSymbolsOfNote(pattern, i, endSymbol) * beatsPerSymbol;
            var tone = new MusicTone(noteStart, noteLength, GetPitch(symbol, part, chord));
            yield return new MusicNote(part, tone, GetVelocity(symbol, i, pattern.Length));
        }
    }

    /// <summary>
    /// The character of the pattern that is played when a chord begins: the one at the chord's place in the bar. But if the pattern begins with "1", the bass
    /// note, every chord begins with "1".
    /// </summary>
    static char GetFirstSymbolOfChord(string pattern, int firstSymbol)
    {
        const char bass = '1';
        return pattern[0] == bass ? bass : pattern[firstSymbol];
    }

    /// <summary>
    /// Counts the characters of a pattern that belong to one note: the character that begins the note, and each "-" behind it, which makes the note longer.
    /// </summary>
    static int CountSymbolsOfNote(string pattern, int noteStart, int chordEnd)
    {
        int noteEnd = noteStart + 1;
        while (noteEnd < chordEnd && pattern[noteEnd] == '-')
            noteEnd++;
        return noteEnd - noteStart;
    }

    /// <summary>
    /// The pitch for one character of a pattern. "x" and "o" are a strong and a soft stroke of a drum, and "1" to "9" are the notes of the chord from the
    /// lowest up.
    /// </summary>
    static int GetPitch(char symbol, MusicPart part, Chord chord)
    {
        const int strongStrokePitch = 60, softStrokePitch = 67, highestNoteNumber = 9;
        if (symbol == 'x')
            return strongStrokePitch;
        if (symbol == 'o')
            return softStrokePitch;

        int noteNumber = symbol - '0';
        List<int> chordPitches = chord.GetOpenVoicing(part.MinPitch, count: highestNoteNumber);
        return chordPitches[noteNumber - 1];
    }

    static float GetVelocity(char symbol, int index, int patternLength)
    {
        const float softStrokeRatio = 0.6f;
        bool isMiddleBeat = index * 2 == patternLength;
        bool isSoftStroke = symbol == 'o';
        float velocity = OtherVelocity;
        if (index == 0)
            velocity = FirstBeatVelocity;
        else if (isMiddleBeat)
            velocity = MiddleBeatVelocity;
        return isSoftStroke ? velocity * softStrokeRatio : velocity;
    }

    /// <summary>The notes of a chord that is struck once and left to ring. The lowest note begins, and each higher note follows a little later.</summary>
    static IEnumerable<MusicNote> GetNotesOfRolledChord(MusicPart part, Chord chord, float start, float length)
    {
        const int maxNotes = 5;
        const float beatsBetweenNotes = 0.09f, velocity = 0.8f;
        if (part.Role == MusicRole.Percussion)
            yield break;

        int notesNeededByPattern = CountChordNotesNeededBy(part.Pattern);
        int noteCount = Math.Min(maxNotes, notesNeededByPattern);
        List<int> pitches = chord.GetOpenVoicing(part.MinPitch, noteCount);
        for (int i = 0; i < pitches.Count; i++)
            yield return new MusicNote(part, new MusicTone(start + beatsBetweenNotes * i, length, pitches[i]), velocity);
    }

    /// <summary>The highest digit of a pattern. It tells how many notes of a chord the pattern needs: 5 for "1-3.5-3.".</summary>
    static int CountChordNotesNeededBy(string pattern) => pattern.Where(char.IsDigit).Max() - '0';
}
