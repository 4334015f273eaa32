using static Vellicor.Art.MusicPart;

namespace Vellicor.Art;

static partial class Music
{
    /// <summary>A calm walk with flute and harp. The game begins with this piece.</summary>
    static MusicPiece ForestWalk => new("music_1", "Forest walk in G major",
        BeatsPerMinute: 84f, BeatsPerBar: 4, Form: "iabcdbo", ReverbSeconds: 2.2f,
        Themes: new()
        {
            ['i'] = new(beatsPerBar: 4, "G | Cadd9/G | G | Cadd9/G"),
            ['a'] = new(beatsPerBar: 4,
                "G                    | D/F#             | Em                    | C         | G/B                 | C              | Am7         | D",
                "D5 G5:1.5 F#5:.5 G5  | A5:2 F#5 D5      | E5 G5:1.5 F#5:.5 E5   | G5:3 E5   | D5 B5:1.5 A5:.5 G5  | E5 G5:2 A5     | G5 E5 C5 E5 | D5:3 -"),
            ['b'] = new(beatsPerBar: 4,
                "G                    | D/F#             | Em                    | C         | G/B                 | C              | D7                 | G",
                "D5 G5:1.5 F#5:.5 G5  | A5:2 F#5 D5      | E5 G5:1.5 F#5:.5 E5   | G5:3 E5   | D5 B5:1.5 A5:.5 G5  | C6:1.5 G5:.5 E5:2 | A5:1.5 G5:.5 F#5 A5 | G5:3 -",
                "B4:4                 | A4:2 D5 A4       | B4:2 G4:2             | C5:3 G4   | G4:2 D5:2           | E5:2 C5:2      | F#5:2 D5 C5        | B4:3 -"),
            ['c'] = new(beatsPerBar: 4,
                "Em          | Bm        | C                   | G      | Am                  | Em             | C                   | Dsus4 D",
                "B5:2 A5 G5  | F#5:3 D5  | E5:1.5 F#5:.5 G5 E5 | D5:3 - | C5 E5 A5:1.5 G5:.5  | G5:2 F#5 E5    | G5:1.5 F#5:.5 E5 C5 | G5:2 F#5:2",
                "G4:4        | D5:2 B4:2 | C5:4                | B4:4   | E4:2 C5:2           | B4:4           | E5:2 G4:2           | D5:2 A4:2"),
            ['d'] = new(beatsPerBar: 4,
                "C         | G/B       | Am7       | D       | C                  | Bm        | Am7                 | Dsus4 D",
                "E5:2 G5:2 | D5:3 B4   | C5:2 E5:2 | F#5:3 - | G5:1.5 A5:.5 G5 E5 | F#5:2 D5:2 | E5:1.5 F#5:.5 G5 E5 | D5:2 A5:2",
                "C5:4      | B4:2 G4:2 | A4:4      | A4:4    | E5:2 C5:2          | D5:2 B4:2 | C5:4                | G4:2 F#4:2"),
            ['o'] = new(beatsPerBar: 4, "G | Cadd9/G | G! | "),
        },
        Parts:
        [
            // Each row is an instrument. Each letter of "iabcdbo" is a theme, in the order in which the themes are played. The character below the letter tells
            // how loud the instrument is in this theme: "." for silent, "1" for soft to "9" for loud. "pitch" is the lowest note of chords; for a melody or a
            // second voice, it is the number of semitones by which the voice is moved up.
            // part and instrument     pitch  iabcdbo   pattern
            Melody(Flute,              0,    ".8.8.8."),
            Melody(Clarinet,           -12,  "..7...."),
            Melody(Cello,              -12,  "....8.."),
            SecondVoice(Flute,         0,    "....6.."),
            SecondVoice(Clarinet,      0,    ".....6."),
            SecondVoice(Cello,         -12,  "...5..."),
            Melody(Celesta,            12,   "..6...."),
            Chords(Strings,            "G3", "5.34255"),
            ChordPattern(Harp,         "G2", "8665668", "12345432|12343234|12345432|1-2-345-"),
            ChordPattern(Celesta,      "G4", "7...5.8", "3--5--4-|--5--6--"),
            ChordPattern(Bass,         "E2", "7687688", "1---2---|1---2-1-"),
            Percussion(Shaker,               "..5..6.", "..x...x.|..x...xo"),
            Percussion(Drum,                 "..6..7.", "x.......|x.....o."),
        ]);
}
