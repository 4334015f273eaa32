using static Vellicor.Art.MusicPart;

namespace Vellicor.Art;

static partial class Music
{
    /// <summary>A friendly march with horns and drums.</summary>
    static MusicPiece BraveMarch => new("music_3", "Brave march in C major",
        BeatsPerMinute: 100f, BeatsPerBar: 4, Form: "iabcdbo", ReverbSeconds: 2f,
        Themes: new()
        {
            ['i'] = new(beatsPerBar: 4, "C | F/C | C | Gsus4 G"),
            ['a'] = new(beatsPerBar: 4,
                "C                   | G           | Am                  | F       | C/E                 | F          | G                    | C",
                "E4:1.5 G4:.5 C5:2   | B4 D5 G4:2  | C5:1.5 D5:.5 E5 C5  | A4:3 C5 | G4:1.5 C5:.5 E5 C5  | F5:2 C5 A4 | B4:1.5 C5:.5 D5 B4   | C5:3 -"),
            ['b'] = new(beatsPerBar: 4,
                "C                   | G           | Am                  | F       | C/E                 | F          | G7                   | C",
                "E4:1.5 G4:.5 C5:2   | B4 D5 G4:2  | C5:1.5 D5:.5 E5 C5  | A4:3 C5 | G4:1.5 C5:.5 E5 C5  | F5:1.5 G5:.5 F5:2 | D5:1.5 E5:.5 F5 D5   | C5:3 -",
                "C4:2 E4:2           | G4:2 D4:2   | E4:2 A4:2           | F4:3 A4 | E4:2 C5:2           | C5:4       | B4:2 G4:2            | E4:3 -"),
            ['c'] = new(beatsPerBar: 4,
                "Am         | Em      | F                   | C     | Dm         | Am         | F             | G",
                "E5:2 D5 C5 | B4:3 G4 | A4 C5 F5:1.5 E5:.5  | E5:3 - | F5:2 E5 D5 | C5:2 E5 A4 | A4 C5 F5 E5   | D5:3 -",
                "C5:2 A4:2  | G4:4    | F4:2 A4:2           | G4:4  | A4:3 F4    | A4:2 C5:2  | F4:2 A4:2     | B4:3 -"),
            ['d'] = new(beatsPerBar: 4,
                "F         | C/E       | Dm7       | Am     | F                  | C       | Dm7      | Gsus4 G",
                "C5:2 A4:2 | G4:2 C5:2 | F5:2 D5:2 | E5:3 - | A5:1.5 G5:.5 F5:2  | E5:2 G5:2 | F5:2 A5:2 | G5:4",
                "A4:2 F4:2 | E4:4      | A4:2 F4:2 | C5:3 - | F5:2 C5:2          | C5:4    | D5:2 F5:2 | C5:2 B4:2"),
            ['o'] = new(beatsPerBar: 4, "C | F/C | C! | "),
        },
        Parts:
        [
            // Each row is an instrument. Each letter of "iabcdbo" is a theme, in the order in which the themes are played. The character below the letter tells
            // how loud the instrument is in this theme: "." for silent, "1" for soft to "9" for loud. "pitch" is the lowest note of chords; for a melody or a
            // second voice, it is the number of semitones by which the voice is moved up.
            // part and instrument     pitch  iabcdbo   pattern
            Melody(Horn,               0,    ".78..8."),
            SecondVoice(Horn,          0,    "..6..6."),
            Melody(Clarinet,           0,    "...8..."),
            Melody(Flute,              0,    "....85."),
            SecondVoice(Cello,         -12,  "...55.."),
            Chords(Strings,            "G3", "5.44556"),
            ChordPattern(Lute,         "C3", "9777679", "1-3423-4|1-3423-4|1-3423-4|1-345434"),
            ChordPattern(Harp,         "C3", "...5656", "12345432|1234543-"),
            ChordPattern(Bass,         "E2", "8888788", "1---2-2-|1---2-1-"),
            Percussion(Drum,                 "676.687", "x..ox.o.|x..ox.oo|x..ox.o.|x.oox.oo"),
            Percussion(Tom,                  "..6..7.", "x......."),
            Percussion(SleighBells,          "..5..6.", "..x...x."),
        ]);
}
