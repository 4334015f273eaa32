using static Vellicor.Art.MusicPart;

namespace Vellicor.Art;

static partial class Music
{
    // A jig: the six beats of a bar are quavers.
    static MusicPiece MerryMarket => new("music_5", "Merry market in D major", Tempo: 270f, Beats: 6, Form: "iaabaccbao", Hall: 1.4f, new()
    {
        ['i'] = new(6, "D | G/D | D | A"),
        ['a'] = new(6,
            "D                  | G             | D                 | A           | D                  | G           | A                    | D",
            "A4 D5 F#5 A5:2 F#5 | B5:2 A5 G5:3  | F#5:2 A5 F#5 E5 D5 | E5:2 F#5 E5:3 | A4 D5 F#5 A5:2 F#5 | B5:2 A5 G5:2 B5 | A5 G5 F#5 E5:2 C#5 | D5:4 -:2",
            "F#4:3 D5:3         | G4:3 D5:3     | D5:3 A4:3         | C#5:3 A4:3  | F#4:3 D5:3         | G4:3 D5:3   | C#5:3 A4:3           | F#4:4 -:2"),
        ['b'] = new(6,
            "G             | D             | Em                 | A           | G               | D/F#             | Em7            | A",
            "B4 D5 G5 B5:3 | A5:2 F#5 D5:3 | E5 F#5 G5 B5:2 G5  | A5:2 G5 E5:3 | B5:2 A5 G5:2 D5 | F#5:2 G5 A5:2 F#5 | G5:2 F#5 E5:2 D5 | C#5:2 D5 E5:3",
            "G4:3 D5:3     | F#4:3 A4:3    | G4:3 E5:3          | C#5:3 A4:3  | D5:3 B4:3       | D5:3 D5:3        | B4:3 G4:3      | A4:3 C#5:3"),
        ['c'] = new(6,
            "Bm        | G             | D          | A          | Bm        | G             | Asus4 A    | D",
            "D5:3 F#5:3 | G5:2 F#5 G5:3 | A5:3 F#5:3 | E5:3 C#5:3 | D5:3 F#5:3 | B5:2 A5 G5:3  | D5:3 C#5:3 | D5:4 -:2",
            "B4:6      | B4:6          | A4:3 D5:3  | C#5:3 A4:3 | B4:6      | D5:3 B4:3     | A4:6       | F#4:4 -:2"),
        ['o'] = new(6, "D | G/D | D! | "),
    },
    [
        //                       i a a b a c c b a o
        Melody(Recorder, 0,     ".78.8...8."),
        Melody(Clarinet, 0,     "...7..67.."),
        Melody(Reed,     0,     "..4.565.6."),
        Second(Reed,     0,     "...5..45.."),
        Second(Clarinet, 0,     "....5...6."),
        Play(Lute,       "D3",  "9777766778", "1-3423|1-3424|1-3423|1-345-"),
        Play(Guitar,     "D3",  "6.667.6677", "..3..4"),
        Play(Bass,       "E2",  ".678767787", "1--2--|1--2-1"),
        Beat(Drum,              "7.678.5787", "x.ox.o|x.ox.o|x.ox.o|x.oxoo"),
        Beat(Jingles,           "..5.6..66.", "...x.."),
        Beat(Block,             "...5...6..", "x.xo.o"),
    ]);
}
