using static Vellicor.Art.MusicPart;

namespace Vellicor.Art;

static partial class Music
{
    /// <summary>A quiet evening in three-four time, with a crackling fire.</summary>
    static MusicPiece EveningCamp => new("music_2", "Evening camp in F major",
        BeatsPerMinute: 78f, BeatsPerBar: 3, Form: "iabcabo", ReverbSeconds: 1.8f,
        Themes: new()
        {
            ['i'] = new(beatsPerBar: 3, "F | BbM7/F | F | C7"),
            ['a'] = new(beatsPerBar: 3,
                "F       | C/E              | Dm      | Bb               | F/A      | Gm7              | C7               | F",
                "A4:2 C5 | C5:1.5 Bb4:.5 G4 | A4:2 D5 | D5:1.5 C5:.5 D5  | A4 C5 F5 | F5:1.5 D5:.5 Bb4 | Bb4:1.5 A4:.5 G4 | A4:3"),
            ['b'] = new(beatsPerBar: 3,
                "F       | C/E              | Dm      | Bb               | F/A      | Gm7              | C7               | F",
                "A4:2 C5 | C5:1.5 Bb4:.5 G4 | A4:2 D5 | D5:1.5 C5:.5 D5  | A4 C5 F5 | G5:1.5 F5:.5 D5  | C5 D5 E5         | F5:3",
                "F4:3    | G4:2 E4          | F4:2 A4 | Bb4:2 F4         | F4:2 A4  | Bb4:2 G4         | E4:2 Bb4         | A4:3"),
            ['c'] = new(beatsPerBar: 3,
                "Bb      | F/A  | Gm         | Dm   | Bb      | Am      | Gm7       | Csus4 Csus4 C",
                "F5:2 D5 | C5:3 | D5 Bb4 G4  | A4:3 | F5:2 G5 | E5:2 C5 | D5 F5 Bb4 | C5 F5 E5",
                "D5:2 Bb4 | A4:3 | G4:3      | F4:3 | D5:3    | C5:2 A4 | Bb4:2 G4  | G4 C5 G4"),
            ['o'] = new(beatsPerBar: 3, "F | BbM7/F | F! | "),
        },
        Parts:
        [
            // Each row is an instrument. Each letter of "iabcabo" is a theme, in the order in which the themes are played. The character below the letter tells
            // how loud the instrument is in this theme: "." for silent, "1" for soft to "9" for loud. "pitch" is the lowest note of chords; for a melody or a
            // second voice, it is the number of semitones by which the voice is moved up.
            // part and instrument     pitch  iabcabo   pattern
            Melody(Clarinet,           0,    ".7.8..."),
            Melody(Recorder,           0,    "..7..7."),
            SecondVoice(Clarinet,      0,    "..5..6."),
            SecondVoice(Cello,         -12,  "...5..."),
            Melody(Kalimba,            12,   "....9.."),
            Chords(Strings,            "F3", "4.34345"),
            ChordPattern(Guitar,       "F2", "8777678", "123432|123423|123432|1-2345"),
            ChordPattern(Kalimba,      "F4", "7..6..8", "3-5-4-|--5-6-"),
            ChordPattern(Bass,         "E2", "7.78.88", "1-----|1---2-"),
            Percussion(CampFire,             "4333334", "x..|..."),
            Percussion(Drum,                 "...6.6.", "x.....|x...o."),
        ]);
}
