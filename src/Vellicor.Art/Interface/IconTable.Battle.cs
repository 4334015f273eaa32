namespace Vellicor.Art;

static partial class IconTable
{
    /// <summary>Icons of fighters, battles and their outcomes.</summary>
    static Dictionary<string, string> Battle => new()
    {
        // Icons of fighters and battles. The line "white box 14 10 13 44 4" draws a white box at (14, 10), 13 wide and 44 high, with round corners.
        // IconTable.cs explains all kinds of lines.
        ["pause"] = """
            white box 14 10 13 44 4
            white box 37 10 13 44 4
            """,
        ["play"] = "white M16 9l38 23-38 23z",
        ["speed"] = """
            gold M6 12l25 20L6 52z
            gold M31 12l27 20-27 20z
            """,
        ["speed 2"] = """
            icon speed 6 -5 0.8
            rope 6 FFFFFF M12 44l11 11M23 44L12 55M33 44c1-7 14-7 14 1 0 4-9 6-14 10h15
            """,
        ["speed 3"] = """
            icon speed 6 -5 0.8
            rope 6 FFFFFF M12 44l11 11M23 44L12 55M33 40h14l-7 6c8 0 8 9 0 9-4 0-6-1-8-3
            """,
        ["level up"] = """
            green M32 5l24 25H43v13H21V30H8z
            green 3 box 20 49 24 9 3
            """,
        ["auto sell"] = """
            leather M12 24h40l-5 30a4 4 0 0 1-4 3H21a4 4 0 0 1-4-3z
            rope 3 C99662 M22 24c0-16 20-16 20 0
            gold 3 2.6 disc 32 40 9
            """,
        ["sword"] = """
            turn 45
            steel 0 M32-4l7 9v33H25V5z
              in fill A9B6CB M32-6h10v46H32z
            gold 3 box 16 37 32 8 3
            leather 3 box 28 45 8 14 2
            gold 3 disc 32 63 5.5
            """,
        ["swords"] = """
            icon sword 62 2 -0.94
            icon sword 2 2 0.94
            """,
        ["dagger"] = """
            turn 45
            steel 0 M32 2c8 10 8 22 6 36H26c-2-14-2-26 6-36z
              in fill A9B6CB M32 0h10v40H32z
            violet 3 box 20 37 24 7 3
            dark 3 box 28 44 8 14 2
            """,
        ["spear"] = """
            turn 45
            rope 5 A8764A M32 24v44
            red 3 M24 22h16l-3 10H27z
            steel 0 M32-8l9 20-9 14-9-14z
              in fill A9B6CB M32-10h12v40H32z
            """,
        ["bow"] = """
            rope 5.5 B98352 M16 8C50 11 54 46 56 50
            line 2.4 F3ECD8 M16 8L56 50
            rope 3 E8D9B2 M12 54L48 16
            steel 3 2.6 M52 10l-3 13-9-9z
            red 3 2.6 M6 60l4-15 10 10z
            """,
        ["staff"] = """
            rope 5 9C6D44 M12 56L42 22
            violet disc 45 18 14
            fill D9FFFFFF disc 41 13 4
            gold 3 2.6 M30 22c2 9 9 14 17 13l-4 6c-9-1-16-7-17-15z
            """,
        ["horn"] = """
            gold M8 20c14 4 26 0 36-12 8 10 14 26 12 44-16 2-36-6-48-20z
              in line 4 B26F1C M20 22l-4 18M33 17l-2 30
            white 2 2.6 M44 8c8 10 14 26 12 44-8-4-16-32-12-44z
            """,
        ["shield"] = """
            deep M32 5l23 8c1 22-6 36-23 46C15 49 8 35 9 13z
              in line 6 FFD873 M32 5v54M9 27h46
            """,
        ["armour"] = """
            steel M20 8h24l14 8-5 14-7-2v28H18V28l-7 2L6 16z
              in line 3 7D8CA8 M32 14v42M19 38h26
            gold 2 2.6 M24 8c2 8 14 8 16 0z
            """,
        ["armour cloth"] = """
            violet M22 7h20l14 9-6 15-5-2 7 28H12l7-28-5 2-6-15z
              in line 6 FFD873 M32 8v50
            """,
        ["armour leather"] = """
            leather M20 8h24l14 8-5 14-7-2v28H18V28l-7 2L6 16z
              in line 3 5A3B26 M26 20l12 8M38 20l-12 8M26 30l12 8M38 30l-12 8M16 46h32
            """,
        ["armour chain"] = """
            steel dark M20 8h24l14 8-5 14-7-2v28H18V28l-7 2L6 16z
              in dash 2.6 E3EAF4 M14 18h40M10 25h46M14 32h40M14 39h40M14 46h40
            gold 2 2.6 M18 50h28v7H18z
            """,
        ["helmet"] = """
            steel M10 36C10 16 20 7 32 7s22 9 22 29v14H42V36H22v14H10z
            fill 171320 M20.5 34.5h23v17h-23z
            fill 232A3D M22 36h20v14H22z
            gold 0 2.6 M28 4h8v27h-8z
            """,
        ["fire"] = """
            red M34 4c2 12 18 18 18 34a20 20 0 0 1-40 2c0-9 6-12 8-20 4 3 5 6 6 9 6-6 9-14 8-25z
            gold 3 0 M33 28c1 6 8 9 8 17a9 9 0 0 1-18 0c0-6 4-7 5-11 2 2 2 3 2 4 2-2 3-6 3-10z
            """,
        ["health"] = "green M24 6h16v18h18v16H40v18H24V40H6V24h18z",
        ["magic"] = """
            blue M32 5c4 14 8 16 22 22-14 6-18 10-22 32-4-22-8-26-22-32 14-6 18-8 22-22z
            fill FFFFFF disc 32 29 6
            """,
        ["magic shield"] = """
            violet M32 5l23 8c1 22-6 36-23 46C15 49 8 35 9 13z
            fill F6ECFF M32 15c2 9 5 11 14 15-9 4-12 7-14 18-2-11-5-14-14-18 9-4 12-6 14-15z
            """,
        ["dodge"] = """
            green M24 12c6-6 14-4 16 4l2 12 14 10-4 6-18-8-4 8 8 12-8 4-12-16 2-18-8 4-4 10-6-4 6-16z
            skin 3 disc 44 9 6
            line 3.4 A9B6CB M6 18h10M4 28h8M8 50h10
            """,
        ["target"] = """
            white disc 32 32 26
              in line 8 E8705C disc 32 32 18
            red 3 0 disc 32 32 7
            """,
        ["skull"] = """
            bone M32 6c15 0 24 10 24 23 0 8-4 12-9 15v10H17V44C12 41 8 37 8 29 8 16 17 6 32 6z
            fill 171320 disc 22 30 7
            fill 171320 disc 42 30 7
            fill 171320 M29 42h6l-3-6z
            line 2.6 171320 M26 47v7M32 47v7M38 47v7
            """,
        ["boss"] = """
            red M6 6c2 12 8 16 14 16h24c6 0 12-4 14-16 4 14 0 22-8 28 0 14-8 24-18 24S14 48 14 34C6 28 2 20 6 6z
            fill FFE27A M19 32l11 5c-2 6-10 5-11-5zM45 32l-11 5c2 6 10 5 11-5z
            line 3 171320 M25 48l4-3 3 3 3-3 4 3
            """,

        // Icons of victory, of defeat, and of the ranks that players and guilds reach in battles against each other. IconTable.cs explains the notation.
        ["victory"] = """
            line 5 4A8F4C M15 14c-8 16-4 34 12 42M49 14c8 16 4 34-12 42
            green 2 2.6 M13 18c-8 0-9-7-7-11 6 1 9 5 7 11zM9 33c-6-2-7-9-4-13 6 3 7 8 4 13zM14 47c-8 1-11-5-10-10 7 0 10 4 10 10z
            green 2 2.6 M51 18c8 0 9-7 7-11-6 1-9 5-7 11zM55 33c6-2 7-9 4-13-6 3-7 8-4 13zM50 47c8 1 11-5 10-10-7 0-10 4-10 10z
            gold star 32 33 20 0.5
            """,
        ["defeat"] = """
            steel dark M32 5l23 8c1 22-6 36-23 46C15 49 8 35 9 13z
              in fill 171320 M34 0l-7 18 9 8-10 12 8 8-3 18h5l3-18-7-8 10-12-9-9 7-17z
            """,
        ["rank 1"] = """
            bronze M12 8h40v30L32 58 12 38z
            line 5 5F3316 M20 26l12 9 12-9
            """,
        ["rank 2"] = """
            bronze M12 8h40v30L32 58 12 38z
            line 5 5F3316 M20 20l12 9 12-9M20 31l12 9 12-9
            """,
        ["rank 3"] = """
            silver M12 8h40v30L32 58 12 38z
            line 5 4C5A74 M20 26l12 9 12-9
            """,
        ["rank 4"] = """
            silver M12 8h40v30L32 58 12 38z
            line 5 4C5A74 M20 20l12 9 12-9M20 31l12 9 12-9
            """,
        ["rank 5"] = """
            gold M12 8h40v30L32 58 12 38z
            line 5 8A5410 M20 26l12 9 12-9
            """,
        ["rank 6"] = """
            gold M12 8h40v30L32 58 12 38z
            line 5 8A5410 M20 20l12 9 12-9M20 31l12 9 12-9
            """,
        ["rank 7"] = """
            silver 4 M4 14l14 4v22L6 34zM60 14l-14 4v22l12-6z
            teal M14 8h36v30L32 58 14 38z
            fill FFFFFF star 32 29 13 0.5
            """,
        ["rank 8"] = """
            silver 4 M2 10l18 6v26L5 35zM62 10l-18 6v26l15-7z
            deep M14 8h36v30L32 60 14 38z
            icon jewel 16 12 0.5
            """,
        ["rank 9"] = """
            gold 4 M2 10l18 6v26L5 35zM62 10l-18 6v26l15-7z
            violet M14 8h36v30L32 60 14 38z
            icon crown 16 12 0.5
            """,
        ["rank 10"] = """
            gold 4 M3 8l17 8v28L9 40l-3-8zM61 8l-17 8v28l11-4 3-8z
            red M14 10h36v30L32 61 14 40z
            fill 171320 star 32 31 16.5 0.5
            fill FFE27A star 32 31 13.5 0.5
            gold 3 2.6 M22 4l5 4 5-5 5 5 5-4-2 10H24z
            """,
    };
}
