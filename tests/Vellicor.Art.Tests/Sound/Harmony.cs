/*
 * Yields one text for each breach of harmony in a piece, so an empty sequence means that none was
 * found. The static FindFaults creates a checker, which examines each theme by itself and then the
 * sound of the whole piece. In a theme, tones are compared with chords, with their neighbours in
 * the same voice, with the other voice and with the bass. These checks share the piece and its
 * stress interval, and nothing runs until a caller enumerates the result.
 */
namespace Vellicor.Art.Tests;

/// <summary>Checks a piece of music against the usual rules of harmony.</summary>
sealed class Harmony
{
    /// <summary>Semitones.</summary>
    const int Octave = 12, MaxLeap = 9;

    readonly MusicPiece piece;

    /// <summary>Beats from one stressed beat to the next.</summary>
    readonly int stressInterval;

    Harmony(MusicPiece piece)
    {
        this.piece = piece;
        // Bars of 3 beats are stressed only on their first beat, other bars also in the middle: 4
        // beats give 2, 6 beats give 3.
        stressInterval = piece.BeatsPerBar == 3 ? 3 : piece.BeatsPerBar / 2;
    }

    public static IEnumerable<string> FindFaults(MusicPiece piece)
    {
        var harmony = new Harmony(piece);
        foreach ((char letter, MusicTheme theme) in piece.Themes)
            foreach (string fault in harmony.FindFaults(theme))
                yield return $"theme {letter}, {fault}";
        // Clashes are sought in the notes of the whole piece, so their texts name a bar of the
        // piece and not of a theme.
        foreach (string fault in harmony.FindClashes())
            yield return fault;
    }

    IEnumerable<string> FindFaults(MusicTheme theme) =>
    [
        .. FindWrongStressedTones(theme, theme.Melody),
        .. FindWrongStressedTones(theme, theme.SecondVoice),
        .. FindLeaps(theme.Melody),
        .. FindFaultsBetweenVoices(theme),
        .. FindParallelsWithBass(theme),
    ];

    /// <summary>A tone on a stressed beat must belong to the chord, or the next tone must step down into the chord.</summary>
    IEnumerable<string> FindWrongStressedTones(MusicTheme theme, List<MusicTone> voice)
    {
        for (int i = 0; i < voice.Count; i++)
        {
            MusicTone tone = voice[i];
            // A tone off the beat counts too if it lasts a whole interval. With an interval of 2,
            // a tone at 1.5 is checked only if it is at least 2 beats long.
            bool isStressed = tone.Start % stressInterval == 0f || tone.Length >= stressInterval;
            Chord chord = theme.GetChordAt(tone.Start);
            if (!isStressed || chord.Contains(tone.Pitch))
                continue;

            // The last tone of a voice has no successor, so it can't be resolved and must belong
            // to its chord.
            bool isResolved = i + 1 < voice.Count && StepsDownIntoChord(theme, tone, voice[i + 1]);
            if (!isResolved)
                yield return $"{GetBarName(tone.Start)}: {GetName(tone.Pitch)} rubs against {chord.Name}";
        }
    }

    /// <summary>
    /// The next tone is judged by the chord at its own start, which may differ from the chord that
    /// the first tone rubs against.
    /// </summary>
    static bool StepsDownIntoChord(MusicTheme theme, MusicTone tone, MusicTone nextTone) =>
        tone.Pitch - nextTone.Pitch is 1 or 2 && theme.GetChordAt(nextTone.Start).Contains(nextTone.Pitch);

    IEnumerable<string> FindLeaps(List<MusicTone> voice)
    {
        for (int i = 1; i < voice.Count; i++)
        {
            int leap = Math.Abs(voice[i].Pitch - voice[i - 1].Pitch);
            // 9 semitones are still allowed and so is a full octave of 12, but 10, 11, 13 and more
            // are reported.
            if (leap > MaxLeap && leap != Octave)
                yield return $"{GetBarName(voice[i].Start)}: leap from {GetName(voice[i - 1].Pitch)} to {GetName(voice[i].Pitch)}";
        }
    }

    /// <summary>Two voices must not cross, clash, or move in parallel fifths or octaves.</summary>
    IEnumerable<string> FindFaultsBetweenVoices(MusicTheme theme)
    {
        (int High, int Low)? previous = null;
        foreach (MusicTone low in theme.SecondVoice)
        {
            // Finds the melody tone that still sounds when the low tone starts, even if it began
            // earlier. One that ends exactly then doesn't count.
            MusicTone high = theme.Melody.LastOrDefault(tone => tone.Start <= low.Start && tone.Start + tone.Length > low.Start);
            // A tone that was found must be longer than 0 to satisfy the condition above, so
            // length 0 can only mean that there was none.
            bool isMelodySilent = high.Length == 0f;
            if (isMelodySilent)
            {
                // Forgetting the last pair prevents a comparison of the voices across a rest of
                // the melody.
                previous = null;
                continue;
            }

            var current = (high.Pitch, low.Pitch);
            int interval = high.Pitch - low.Pitch;
            string position = $"{GetBarName(low.Start)}: {GetName(high.Pitch)} over {GetName(low.Pitch)}";
            if (interval < 0)
                yield return position + " crosses";

            Chord chord = theme.GetChordAt(low.Start);
            bool isInChord = chord.Contains(high.Pitch) && chord.Contains(low.Pitch);
            // The remainder treats wider intervals like those within an octave: 13 becomes 1. The
            // values 11 and 10 are the same steps turned upside down.
            bool isSemitone = interval % Octave is 1 or 11;
            bool isWholeTone = interval % Octave is 2 or 10;
            // A semitone is always reported, a whole tone only if at least one of the two tones is
            // foreign to the chord.
            if (isSemitone || isWholeTone && !isInChord)
                yield return position + " is sharp";

            if (previous is not null && AreParallel(previous.Value, current))
                yield return position + " runs parallel";
            previous = current;
        }
    }

    /// <summary>The melody must not move in parallel fifths or octaves with the bass when the chord changes.</summary>
    IEnumerable<string> FindParallelsWithBass(MusicTheme theme)
    {
        const int minBassPitch = 40;
        // Starts with the second chord, because a change needs a chord before it.
        for (int i = 1; i < theme.Chords.Count; i++)
        {
            (float start, _, Chord chord) = theme.Chords[i];
            Chord previousChord = theme.Chords[i - 1].Chord;
            MusicTone previousTone = theme.Melody.LastOrDefault(tone => tone.Start < start);
            MusicTone tone = theme.Melody.FirstOrDefault(tone => tone.Start >= start);
            // Parallels are only possible if the melody moves at the very moment of the change: a
            // tone must start exactly there, and the one before must last until then. A held tone
            // or a rest rules them out.
            bool changesWithChord = tone.Start == start && previousTone.Start + previousTone.Length >= start;
            if (!changesWithChord)
                continue;

            if (AreParallel((previousTone.Pitch, previousChord.GetBass(minBassPitch)), (tone.Pitch, chord.GetBass(minBassPitch))))
                yield return $"{GetBarName(start)}: {GetName(tone.Pitch)} runs parallel to the bass of {chord.Name}";
        }
    }

    /// <summary>On stressed beats no two instruments may be a semitone apart.</summary>
    IEnumerable<string> FindClashes()
    {
        // Looking slightly after the beat leaves out tones that end on it but includes those that
        // start on it. At 2.01, a tone from 0 to 2 is over and one from 2 is heard.
        const float justAfterBeat = 0.01f;
        List<MusicTone> tones = [.. MusicScore.GetNotes(piece).Where(note => note.Part.Role != MusicRole.Percussion).Select(note => note.Tone)];
        for (float beat = justAfterBeat; beat < piece.BarCount * piece.BeatsPerBar; beat += stressInterval)
        {
            // A pitch that several instruments play together is kept once, so a clash isn't
            // reported repeatedly for the same beat.
            int[] pitches = [.. tones.Where(tone => tone.Start <= beat && tone.Start + tone.Length > beat).Select(tone => tone.Pitch).Distinct()];
            // Both loops run over all pitches, but only a positive difference matches, so each
            // pair is reported once. A semitone plus an octave, 13, counts as well.
            foreach (int low in pitches)
                foreach (int high in pitches)
                    if (high - low is 1 or Octave + 1)
                        yield return $"{GetBarName(beat)} of the piece: {GetName(high)} and {GetName(low)} together";
        }
    }

    /// <summary>Whether two voices move in the same direction and are a fifth or an octave apart both before and after it.</summary>
    static bool AreParallel((int High, int Low) before, (int High, int Low) after)
    {
        const int unison = 0, fifth = 7;
        // Octaves between the voices are ignored: 19 semitones become 7, a fifth, and 24 become 0.
        int intervalBefore = (before.High - before.Low) % Octave;
        int intervalAfter = (after.High - after.Low) % Octave;
        bool isFifthOrOctave = intervalAfter is unison or fifth && intervalAfter == intervalBefore;
        // Repeated tones are no movement, and without the first condition two resting voices would
        // have equal signs, 0 and 0. From 67 over 60 to 69 over 62, both rise and stay a fifth
        // apart, so they are parallel.
        bool movesAlike = after.High != before.High && Math.Sign(after.High - before.High) == Math.Sign(after.Low - before.Low);
        return isFifthOrOctave && movesAlike;
    }

    /// <summary>
    /// Beats count from 0 but bars from 1: with 4 beats per bar, beat 7.5 lies in bar 2.
    /// </summary>
    string GetBarName(float beat) => $"bar {(int)(beat / piece.BeatsPerBar) + 1}";

    /// <summary>The name of a MIDI note number, such as "F#4".</summary>
    public static string GetName(int pitch) => "C C#D EbE F F#G AbA BbB ".Substring(pitch % Octave * 2, 2).Trim() + (pitch / Octave - 1);
}
