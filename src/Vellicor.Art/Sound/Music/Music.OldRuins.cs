using static Vellicor.Art.MusicPart;

namespace Vellicor.Art;

static partial class Music
{
    /// <summary>A slow piece with celesta, choir and a distant bell.</summary>
    static MusicPiece OldRuins => new("music_4", "Old ruins in A dorian",
        BeatsPerMinute: 66f, BeatsPerBar: 4, Form: "iabao", ReverbSeconds: 3.2f,
        Themes: new()
        {
            ['i'] = new(beatsPerBar: 4, "Am | D/A | FM7/A | Em"),
            ['a'] = new(beatsPerBar: 4,
                "Am           | D/A      | F              | C      | Am           | D/A            | F                    | Em",
                "E5:2 A5 B5   | A5:3 F#5 | F5:2 A5 C6     | G5:3 - | E5:2 A5 B5   | D6:2 A5 F#5    | A5:1.5 G5:.5 F5 C5   | E5:3 -",
                "C5:4         | D5:4     | C5:2 F5:2      | E5:4   | C5:4         | F#5:2 D5:2     | C5:2 A4:2            | B4:4"),
            ['b'] = new(beatsPerBar: 4,
                "Dm         | Am      | Dm         | Am     | F         | C          | Dm         | Em",
                "D5:2 F5:2  | E5:3 C5 | D5 A5 F5:2 | E5:3 - | C6:2 A5:2 | G5:2 C5 E5 | A5:2 F5 D5 | E5:2 B4:2",
                "A4:4       | C5:2 A4:2 | F4:2 D5:2 | C5:4  | A4:2 F5:2 | E5:2 C5:2  | F5:2 A4:2  | G4:4"),
            ['o'] = new(beatsPerBar: 4, "Am | D/A | Am! | "),
        },
        Parts:
        [
            // Each row is an instrument. Each letter of "iabao" is a theme, in the order in which the themes are played. The character below the letter tells
            // how loud the instrument is in this theme: "." for silent, "1" for soft to "9" for loud. "pitch" is the lowest note of chords; for a melody or a
            // second voice, it is the number of semitones by which the voice is moved up.
            // part and instrument     pitch  iabao   pattern
            Melody(Celesta,            0,    ".9.7."),
            Melody(Flute,              0,    "..87."),
            SecondVoice(Choir,         0,    "...4."),
            SecondVoice(Cello,         -12,  "..5.."),
            Chords(Choir,              "E3", "54545"),
            Chords(Strings,            "C3", "..34."),
            ChordPattern(Harp,         "A2", "76767", "1-2-345-|1-2-3-2-|1-2-345-|1-2-3---"),
            ChordPattern(Celesta,      "A4", "6.6.7", "..3-..5-|....4---"),
            ChordPattern(TowerBell,    "A3", "7.667", "1-------|........"),
            ChordPattern(Bass,         "E2", ".6787", "1-------"),
            Percussion(Tom,                  "6.6.6", "x.....o."),
        ]);
}
