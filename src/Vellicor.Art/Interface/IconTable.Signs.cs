namespace Vellicor.Art;

static partial class IconTable
{
    /// <summary>Signs on buttons, and icons that are put together from others.</summary>
    static Dictionary<string, string> Signs => new()
    {
        // Signs, most of them for buttons. IconTable.cs explains the notation.
        ["plus"] = "line 9 FFEBAB M32 14v36M14 32h36",
        ["minus"] = "line 9 FFEBAB M14 32h36",
        ["close"] = "rope 7.5 FFEBAB M16 16l32 32M48 16L16 48",
        ["check"] = "rope 8 8CD07A M10 34l15 15 29-33",
        ["down"] = "rope 7.5 FFEBAB M14 23l18 18 18-18",
        ["up"] = "rope 7.5 FFEBAB M14 41l18-18 18 18",
        ["left"] = "rope 7.5 FFEBAB M41 14L23 32l18 18",
        ["right"] = "rope 7.5 FFEBAB M23 14l18 18-18 18",
        ["arrow"] = "gold M6 26h28V10l26 22-26 22V38H6z",
        ["refresh"] = "rope 6.5 FFEBAB M50 24a20 20 0 1 0 2 13M51 11v14H37",
        ["search"] = """
            rope 8 C99662 M42 42l13 13
            rope 6 E3EAF4 disc 27 27 17
            fill 557FC0F5 disc 27 27 14
            """,
        ["question"] = """
            deep disc 32 32 26
            line 6 FFFFFF M23 26c0-12 18-12 18 0 0 7-9 7-9 14
            fill FFFFFF disc 32 48 3.8
            """,
        ["info"] = """
            deep disc 32 32 26
            line 6.5 FFFFFF M32 30v17
            fill FFFFFF disc 32 18.5 4
            """,
        ["trash"] = """
            steel M14 20h36l-4 36a3 3 0 0 1-3 2H21a3 3 0 0 1-3-2z
              in line 3.4 6E7B94 M25 26l2 26M39 26l-2 26M32 26v26
            steel 3 box 9 12 46 9 3
            steel 2 M24 12l2-6h12l2 6z
            """,
        ["clock"] = """
            gold disc 32 34 25
            white 2 2.6 disc 32 34 18
            line 4 3A4460 M32 23v11l8 5
            gold 2 2.6 box 27 2 10 8 3
            """,
        ["star"] = "gold star 32 34 29 0.5",
        ["heart"] = "red M32 57C12 42 5 32 6 21 7 8 25 5 32 18 39 5 57 8 58 21c1 11-6 21-26 36z",
        ["key"] = """
            rope 6 FFD873 disc 20 22 11
            rope 6 FFD873 M28 30l24 24M44 46l7-7M36 38l6-6
            """,
        ["sound"] = """
            steel M4 23h12l15-14v46L16 41H4z
            rope 5 FFEBAB M39 22c6 6 6 14 0 20M47 14c10 10 10 26 0 36
            """,
        ["music"] = """
            rope 5 D8E0EE M24 48V14l27-6v34
            blue 4 disc 17 49 9
            blue 4 disc 45 43 9
            """,
        ["globe"] = """
            blue disc 32 32 26
              in fill 8CD07A M4 24c8-12 18-14 22-8s-5 7-2 12-9 5-8 12-8 4-12-6zM38 8c10 2 20 10 22 22-4 6-10-2-14 2s2 12-5 15-10-9-7-16-3-17 4-23z
              in line 2.4 66FFFFFF M32 4v56M4 32h56
            """,
        ["sleep"] = "gold M40 6C22 6 8 18 8 35s13 24 27 24c10 0 18-5 22-13C38 50 26 38 28 24c1-8 5-14 12-18z",
        ["game pad"] = """
            green M18 16h28c10 0 16 16 16 28 0 9-10 8-14 0l-4-6H20l-4 6C12 52 2 53 2 44c0-12 6-28 16-28z
            line 4.4 FFFFFF M20 21v12M14 27h12
            fill FFFFFF disc 42 31 3
            fill FFFFFF disc 48 24 3
            """,
        ["exit"] = """
            wood M10 6h30v52H10z
              in fill 171320 M16 12h18v46H16z
            gold 4 M26 26h16V16l18 16-18 16V38H26z
            """,
        ["copy"] = """
            steel box 8 6 34 40 5
            white box 22 18 34 40 5
            line 3.4 9AA6C2 M30 30h18M30 39h18M30 48h10
            """,
        ["hand"] = """
            skin M22 34V10c0-7 10-7 10 0v16c2-4 9-3 9 2 2-3 8-2 8 3 3-2 7 0 7 4v10c0 9-6 15-16 15-9 0-13-4-17-10L10 36c-3-6 4-9 7-5z
            blue 3 M24 54h26l2 8H22z
            """,
        ["hand tap"] = """
            line 4 FFEBAB M12 20L6 16M17 11l-3-7M38 11l4-7M42 19l7-4
            icon hand 4 9 0.84
            """,

        // Icons of guild research, which consist of other icons with their position and scale. A flag stands for the battles of the stages, a tower for those
        // of the dungeons.
        ["stage defence"] = """
            icon shield 0 0 0.84
            icon flag 34 0 0.5
            """,
        ["stage magic defence"] = """
            icon magic shield 0 0 0.84
            icon flag 34 0 0.5
            """,
        ["stage vitality"] = """
            icon heart 0 0 0.84
            icon flag 34 0 0.5
            """,
        ["stage attack"] = """
            icon swords 0 0 0.84
            icon flag 34 0 0.5
            """,
        ["dungeon defence"] = """
            icon shield 0 0 0.84
            icon tower 34 0 0.5
            """,
        ["dungeon magic defence"] = """
            icon magic shield 0 0 0.84
            icon tower 34 0 0.5
            """,
        ["dungeon vitality"] = """
            icon heart 0 0 0.84
            icon tower 34 0 0.5
            """,
        ["dungeon attack"] = """
            icon swords 0 0 0.84
            icon tower 34 0 0.5
            """,
    };
}
