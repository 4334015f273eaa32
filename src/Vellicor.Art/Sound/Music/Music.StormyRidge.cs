using static Vellicor.Art.MusicPart;

namespace Vellicor.Art;

static partial class Music
{
    /// <summary>A serious piece with horns, low drums and wind.</summary>
    static MusicPiece StormyRidge => new("music_6", "Stormy ridge in D minor",
        BeatsPerMinute: 92f, BeatsPerBar: 4, Form: "iabcbo", ReverbSeconds: 2.6f,
        Themes: new()
        {
            ['i'] = new(beatsPerBar: 4, "Dm | Bb/D | Dm | A"),
            ['a'] = new(beatsPerBar: 4,
                "Dm                | Bb          | F                  | C       | Dm                | Gm          | Bb                   | A",
                "D4:1.5 E4:.5 F4 A4 | Bb4:1.5 A4:.5 F4:2 | A4:1.5 G4:.5 F4 C5 | G4:3 E4 | D4:1.5 E4:.5 F4 A4 | D5:2 Bb4 G4 | D5:1.5 C5:.5 Bb4 F4  | A4:3 -"),
            ['b'] = new(beatsPerBar: 4,
                "Dm                | Bb          | F                  | C       | Dm                | Gm          | Gm A                 | Dm",
                "D4:1.5 E4:.5 F4 A4 | Bb4:1.5 A4:.5 F4:2 | A4:1.5 G4:.5 F4 C5 | G4:3 E4 | D4:1.5 E4:.5 F4 A4 | D5:2 Bb4 G4 | Bb4 D5 C#5 E5        | D5:3 -",
                "A3:2 D4:2         | F4:2 D4:2   | F4:2 C4:2          | E4:3 C4 | A3:2 D4:2         | Bb4:2 D4:2  | G4:2 A4:2            | F4:3 -"),
            ['c'] = new(beatsPerBar: 4,
                "F          | C          | Gm          | Dm     | Bb                  | F/A        | Gm                  | A",
                "C5:2 A4 C5 | G4 C5 E5:2 | D5:2 Bb4 D5 | A4:3 - | D5:1.5 E5:.5 F5:2   | C5:2 F5 C5 | Bb4 D5 G5:1.5 F5:.5 | E5:2 C#5:2",
                "A4:2 F4:2  | E4:2 G4:2  | Bb4:2 G4:2  | F4:4   | Bb4:2 D5:2          | A4:2 F4:2  | G4:2 Bb4:2          | C#5:2 A4:2"),
            ['o'] = new(beatsPerBar: 4, "Dm | Bb/D | Dm! | "),
        },
        Parts:
        [
            // Each row is an instrument. Each letter of "iabcbo" is a theme, in the order in which the themes are played. The character below the letter tells
            // how loud the instrument is in this theme: "." for silent, "1" for soft to "9" for loud. "pitch" is the lowest note of chords; for a melody or a
            // second voice, it is the number of semitones by which the voice is moved up.
            // part and instrument     pitch  iabcbo   pattern
            Melody(Horn,               0,    ".77.8."),
            Melody(Flute,              0,    "...8.."),
            Melody(Cello,              0,    "..5.6."),
            SecondVoice(Cello,         -12,  "...5.."),
            SecondVoice(Clarinet,      0,    "....5."),
            Chords(Strings,            "F3", "534556"),
            ChordPattern(Harp,         "D3", "86...8", "12343234|12343432"),
            ChordPattern(Harp,         "D3", "..555.", "1234543212345432"),
            ChordPattern(Lute,         "D3", "..6.7.", "1-11-11-"),
            ChordPattern(Bass,         "E2", "778688", "1--1--2-|1---1-2-"),
            Percussion(Wind,                 "543345", "x...|o..."),
            Percussion(Tom,                  "767687", "x.......|x..x..o."),
            Percussion(Drum,                 "..6.7.", "..o.o.oo"),
            Percussion(Shaker,               "..5.6.", "x.o.x.o."),
        ]);
}
