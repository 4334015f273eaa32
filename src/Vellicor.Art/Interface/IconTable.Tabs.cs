namespace Vellicor.Art;

static partial class IconTable
{
    /// <summary>Icons of tabs, menus and catalogues.</summary>
    static Dictionary<string, string> TabsAndCatalogues => new()
    {
        // Icons of tabs and menus. A line with a colour and an SVG path draws a shape. IconTable.cs explains all kinds of lines.
        ["map"] = """
            parchment M6 14l17-6 18 6 17-6v42l-17 6-18-6-17 6z
              in line 3 B89B68 M23 8v42M41 14v42
              in dash 4 C2483F M12 40c8-10 12 2 20-8s10-4 18-12
            """,
        ["hero"] = """
            steel M10 34C10 14 20 8 33 8s21 8 21 26v12l-10 11H20L10 46z
            fill 171320 M16.5 29.5h33v8.4l-6 3-1 12.6h-19l-1-12.6-6-3z
            fill 1D2335 M18 31h30v6l-6 3-1 12H25l-1-12-6-3z
            red 3 3 M32 9C24 2 14 2 8 8c10 0 12 6 14 10z
            """,
        ["quest"] = """
            parchment M14 12h36v36c0 6 4 8 6 8H20c-4 0-6-3-6-8z
            parchment 3 M8 12a6 6 0 0 1 12 0v6H8z
            line 3.6 8E7448 M25 23h17M25 32h17M25 41h11
            """,
        ["bag"] = """
            leather M12 28c0-10 8-14 20-14s20 4 20 14v20c0 6-4 9-9 9H21c-5 0-9-3-9-9z
            rope 2.6 C99662 M23 15c0-12 18-12 18 0
            wood 4 M11 28h42v9c-12 6-30 6-42 0z
            gold 4 2.8 box 27 33 10 12 3
            """,
        ["trophy"] = """
            line 3.4 171320 M14 14C2 12 4 28 18 28M50 14c12-2 10 14-4 14
            gold M14 8h36c2 18-4 28-13 30v8c6 2 10 5 10 10H17c0-5 4-8 10-10v-8C18 36 12 26 14 8z
            red 3 2.4 M32 14l7 8-7 9-7-9z
            """,
        ["shop"] = """
            parchment M10 28h44v28H10z
            wood 4 box 26 37 13 19 1
            red M8 8h48l5 16c-2 8-12 8-14 1-3 7-12 7-15 0-3 7-12 7-15 0-3 7-12 7-14-1z
              in line 6 F6E9CB M20 6l-4 26M44 6l4 26M32 6v26
            """,
        ["team"] = """
            icon hero -3 7 0.68
            icon hero 23 7 0.68
            icon hero 7 14 0.78
            """,
        ["friends"] = """
            blue M36 56c0-12 4-17 11-17s11 5 11 17z
            skin 4 disc 47 28 9
            green M6 56c0-14 6-20 16-20s16 6 16 20z
            skin 4 disc 22 23 12
            """,
        ["guild"] = """
            deep M12 6h40v34L32 58 12 40z
            fill 171320 star 32 27 16 0.5
            fill FFD873 star 32 27 13 0.5
            """,
        ["crown"] = """
            gold M8 18l12 12 12-20 12 20 12-12-5 34H13z
              in line 4 B26F1C M10 46h44
            red 2 2.4 disc 32 38 4.5
            """,
        ["ranking"] = """
            silver 4 box 5 34 18 22 3
            bronze 4 box 41 40 18 16 3
            gold 4 box 22 24 20 32 3
            fill 171320 star 32 14 12 0.5
            fill FFE9A6 star 32 14 9 0.5
            """,
        ["settings"] = """
            steel 3 M27 4h10l2 8 6 3 8-3 6 8-6 6v6l6 6-6 8-8-3-6 3-2 8H27l-2-8-6-3-8 3-6-8 6-6v-6l-6-6 6-8 8 3 6-3z
            fill 171320 disc 32 29 10
            fill 2A3146 disc 32 29 7
            """,
        ["meter"] = """
            blue 5 box 6 34 13 22 3
            gold 5 box 25 20 13 36 3
            red 5 box 44 8 13 48 3
            """,
        ["book"] = """
            parchment M6 12c10-4 20-3 26 3v39c-6-5-16-6-26-3zM58 12c-10-4-20-3-26 3v39c6-5 16-6 26-3z
            line 3 9A7F52 M13 22c5-1 9-1 13 1M13 31c5-1 9-1 13 1M51 22c-5-1-9-1-13 1M51 31c-5-1-9-1-13 1
            """,

        // Icons of the books that list all heroes and all gear, and of mail, chat, the calendar and the like. IconTable.cs explains the notation.
        ["book of heroes"] = """
            deep box 8 4 48 56 5
              in line 4 FFD873 M17 0v64
            icon hero 18 14 0.57
            """,
        ["book of gear"] = """
            red box 8 4 48 56 5
              in line 4 FFD873 M17 0v64
            icon armour 18 14 0.57
            """,
        ["mail"] = """
            parchment box 6 14 52 38 6
            line 3.2 171320 M8 18l24 19 24-19
            red 3 2.6 disc 32 38 6
            """,
        ["chat"] = """
            white M10 10h44a6 6 0 0 1 6 6v22a6 6 0 0 1-6 6H30L18 56V44h-8a6 6 0 0 1-6-6V16a6 6 0 0 1 6-6z
            fill 3A4460 disc 20 27 3.6
            fill 3A4460 disc 32 27 3.6
            fill 3A4460 disc 44 27 3.6
            """,
        ["save"] = """
            deep M8 10a4 4 0 0 1 4-4h34l12 12v34a4 4 0 0 1-4 4H12a4 4 0 0 1-4-4z
            white 3 2.6 box 20 7 22 15 2
            white 3 2.6 box 17 32 30 22 3
            line 2.6 9AA6C2 M23 40h18M23 47h12
            """,
        ["notice"] = """
            red M8 24h14l28-14v42L22 38H8z
            white 4 M22 24l28-14v42L22 38z
            wood 3 M12 38h10l4 18h-9z
            rope 3 FFD873 M57 24v14
            """,
        ["calendar"] = """
            white box 8 12 48 44 6
            red 3 M8 26v-8a6 6 0 0 1 6-6h36a6 6 0 0 1 6 6v8z
            rope 3 E3EAF4 M20 8v8M44 8v8
            line 6 4A8F4C M21 41l8 8 15-16
            """,
        ["gift"] = """
            red box 10 28 44 28 4
              in line 9 FFD873 M32 28v30
            red 4 box 6 18 52 13 3
              in line 9 FFD873 M32 16v16
            rope 4 FFD873 M32 17C20 17 16 6 24 6s8 11 8 11 0-11 8-11 4 11-8 11z
            """,
    };
}
