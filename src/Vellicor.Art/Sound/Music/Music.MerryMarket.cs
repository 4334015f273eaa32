using static Vellicor.Art.MusicPart;

namespace Vellicor.Art;

static partial class Music
{
    /// <summary>A lively dance in six-eight time, so its beats are eighth notes.</summary>
    static MusicPiece MerryMarket => new("music_5", "Merry market in D major",
        BeatsPerMinute: 270f, BeatsPerBar: 6, Form: "iaabaccbao", ReverbSeconds: 1.4f,
        Themes: new()
        {
            ['i'] = new(beatsPerBar: 6, "D | G/D | D | A"),
            ['a'] = new(beatsPerBar: 6,
                "D                  | G             | D                 | A           | D                  | G           | A                    | D",
                "A4 D5 F#5 A5:2 F#5 | B5:2 A5 G5:3  | F#5:2 A5 F#5 E5 D5 | E5:2 F#5 E5:3 | A4 D5 F#5 A5:2 F#5 | B5:2 A5 G5:2 B5 | A5 G5 F#5 E5:2 C#5 | D5:4 -:2",
                "F#4:3 D5:3         | G4:3 D5:3     | D5:3 A4:3         | C#5:3 A4:3  | F#4:3 D5:3         | G4:3 D5:3   | C#5:3 A4:3           | F#4:4 -:2"),
            ['b'] = new(beatsPerBar: 6,
                "G             | D             | Em                 | A           | G               | D/F#             | Em7            | A",
                "B4 D5 G5 B5:3 | A5:2 F#5 D5:3 | E5 F#5 G5 B5:2 G5  | A5:2 G5 E5:3 | B5:2 A5 G5:2 D5 | F#5:2 G5 A5:2 F#5 | G5:2 F#5 E5:2 D5 | C#5:2 D5 E5:3",
                "G4:3 D5:3     | F#4:3 A4:3    | G4:3 E5:3          | C#5:3 A4:3  | D5:3 B4:3       | D5:3 D5:3        | B4:3 G4:3      | A4:3 C#5:3"),
            ['c'] = new(beatsPerBar: 6,
                "Bm        | G             | D          | A          | Bm        | G             | Asus4 A    | D",
                "D5:3 F#5:3 | G5:2 F#5 G5:3 | A5:3 F#5:3 | E5:3 C#5:3 | D5:3 F#5:3 | B5:2 A5 G5:3  | D5:3 C#5:3 | D5:4 -:2",
                "B4:6      | B4:6          | A4:3 D5:3  | C#5:3 A4:3 | B4:6      | D5:3 B4:3     | A4:6       | F#4:4 -:2"),
            ['o'] = new(beatsPerBar: 6, "D | G/D | D! | "),
        },
        Parts:
        [
            // Each row is an instrument. Each letter of "iaabaccbao" is a theme, in the order in which the themes are played. The character below the letter
            // tells how loud the instrument is in this theme: "." for silent, "1" for soft to "9" for loud. "pitch" is the lowest note of chords; for a melody
            // or a second voice, it is the number of semitones by which the voice is moved up.
            // part and instrument     pitch  iaabaccbao   pattern
            Melody(Recorder,           0,    ".78.8...8."),
            Melody(Clarinet,           0,    "...7..67.."),
            Melody(ReedOrgan,          0,    "..4.565.6."),
            SecondVoice(ReedOrgan,     0,    "...5..45.."),
            SecondVoice(Clarinet,      0,    "....5...6."),
            ChordPattern(Lute,         "D3", "9777766778", "1-3423|1-3424|1-3423|1-345-"),
            ChordPattern(Guitar,       "D3", "6.667.6677", "..3..4"),
            ChordPattern(Bass,         "E2", ".678767787", "1--2--|1--2-1"),
            Percussion(Drum,                 "7.678.5787", "x.ox.o|x.ox.o|x.ox.o|x.oxoo"),
            Percussion(SleighBells,          "..5.6..66.", "...x.."),
            Percussion(WoodBlock,            "...5...6..", "x.xo.o"),
        ]);
}
