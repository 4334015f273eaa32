namespace Vellicor.Art;

/// <summary>
/// The interface's own icons as data: one shape a line in a box of 64 units, the last one on top.
/// <code>
/// teal M18 12h28…          a shape in the two tones of that name with an ink edge
/// gold 3 2.6 M…            the same with its light lifted by 3 (else 6) and an edge of 2.6 (else 3.2)
///   in line 3 FFFFFF M…    a mark that stays within the shape before it; "in fill" works as well
/// line 3 FFFFFF M…         a plain line; "dash" breaks it, "rope" gives it an ink edge
/// fill FFFFFF M…           a plain shape
/// turn 45                  turns all that follows round the middle
/// icon sword 5 3 0.8       another icon, moved and scaled; a negative scale mirrors it
/// </code>
/// Shapes are SVG paths or "disc x y radius", "star x y radius inner", "box x y width height radius".
/// </summary>
static class IconTable
{
    public static readonly Dictionary<string, string> Table = new(StringComparer.Ordinal)
    {
        // What the player owns.
        ["jewel"] = """
            teal M18 12h28l12 16L32 56 6 28z
              in line 2.4 8CFFFFFF M18 12l-2 16 16 28 16-28-2-16M6 28h52M32 12l-16 16M32 12l16 16
            """,
        ["gold"] = """
            gold disc 32 32 25
            line 3 B26F1C disc 32 32 17
            fill B26F1C star 32 32.5 13.6 0.47
            fill FFF0B5 star 32 32.5 11 0.45
            """,
        ["silver"] = """
            steel disc 32 32 25
            line 3 75849F disc 32 32 17
            fill FFFFFF M32 20l9 12-9 12-9-12z
            line 2.4 75849F M32 20l9 12-9 12-9-12z
            """,
        ["rebirth"] = """
            violet M32 6c6 10 20 14 20 30a20 20 0 0 1-40 0c0-8 5-12 8-17 2 4 4 6 6 7 0-8 2-14 6-20z
            fill FBEFFF M32 30c3 5 9 7 9 14a9 9 0 0 1-18 0c0-6 6-8 9-14z
            """,
        ["ticket dungeon"] = """
            turn -14
            amber M6 16h52v9a7 7 0 0 0 0 14v9H6v-9a7 7 0 0 0 0-14z
              in dash 3 99FFFFFF M22 16v32
            fill FFF6DA star 40 32.5 9 0.5
            """,
        ["ticket battle"] = """
            turn -14
            red M6 16h52v9a7 7 0 0 0 0 14v9H6v-9a7 7 0 0 0 0-14z
              in dash 3 99FFFFFF M22 16v32
            line 3.4 FFF6DA M33 25l14 14M47 25l-14 14
            """,
        ["ticket reset"] = """
            turn -14
            blue M6 16h52v9a7 7 0 0 0 0 14v9H6v-9a7 7 0 0 0 0-14z
              in dash 3 99FFFFFF M22 16v32
            line 3.4 FFF6DA M46 28a8 8 0 1 0 2 7M47 22v7h-7
            """,
        ["honour"] = """
            red M14 6h14l4 14 4-14h14l-8 24H22z
            gold disc 32 40 17
            fill B26F1C star 32 41 12.4 0.5
            fill FFF3C4 star 32 41 10 0.5
            """,
        ["coins"] = """
            icon gold -3 2 0.84
            icon gold 17 13 0.75
            """,

        ["coins double"] = """
            icon coins 3 -3 0.9
            rope 6 FFFFFF M16 44l11 11M27 44L16 55M37 44c1-7 14-7 14 1 0 4-9 6-14 10h15
            """,
        // Leaves the bottom to an amount.
        ["double coins"] = """
            icon coins 3 11 0.9
            rope 6 FFFFFF M9 12l11 11M20 12L9 23M30 12c1-7 14-7 14 1 0 4-9 6-14 10h15
            """,

        // Tabs and menus.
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
        // Catalogues.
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

        // Battle.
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

        // Outcomes and ranks.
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

        // Items and places.
        ["rune"] = """
            dark M18 6h26l10 14-4 32-18 8-18-8-4-32z
            line 4.4 8CF0E2 M32 14v34M32 18l11 9-11 8M32 30l-10 8
            """,
        ["cube"] = """
            violet M32 5l24 13v28L32 59 8 46V18z
              in fill 8CE9D4FF M32 5L8 18l24 14 24-14z
              in line 3 5C3797 M32 32L8 18M32 32l24-14M32 32v28
            """,
        ["convert"] = """
            blue M6 26C8 10 30 4 44 14l6-7 4 22-22-2 6-6c-10-6-18-2-20 7z
            green M58 38c-2 16-24 22-38 12l-6 7-4-22 22 2-6 6c10 6 18 2 20-7z
            """,
        ["sort"] = """
            parchment 3 3 box 8 10 44 9 4
            parchment 3 3 box 8 24 32 9 4
            parchment 3 3 box 8 38 20 9 4
            rope 4 F0AF3C M50 30v22M42 45l8 9 8-9
            """,
        ["flask"] = """
            white M24 10h16v16l16 25a6 6 0 0 1-5 9H13a6 6 0 0 1-5-9l16-25z
              in fill 9A63DB M0 38h64v26H0z
              in fill D9BDFA disc 26 49 4
              in fill D9BDFA disc 38 44 2.6
            wood 0 3 box 21 4 22 9 3
            """,
        ["hammer"] = """
            turn -40
            wood 0 box 28 22 8 38 3
            steel box 14 7 36 18 5
            """,
        ["pickaxe"] = """
            turn 40
            wood 0 box 28 12 8 50 3
            steel 3 M4 22C14 4 50 4 60 22 46 14 18 14 4 22z
            """,
        ["lock"] = """
            rope 5.5 D8E0EE M19 30V21a13 13 0 0 1 26 0v9
            gold box 9 28 46 30 7
            fill 171320 M32 38a4 4 0 0 1 2 7v6h-4v-6a4 4 0 0 1 2-7z
            """,
        ["unlock"] = """
            rope 5.5 D8E0EE M19 30V20a13 13 0 0 1 25-4
            steel dark box 9 28 46 30 7
            fill 171320 M32 38a4 4 0 0 1 2 7v6h-4v-6a4 4 0 0 1 2-7z
            """,
        ["chest"] = """
            wood M8 28C8 14 16 9 32 9s24 5 24 19z
              in line 6 E0A23F M16 8v22M48 8v22
            wood box 8 28 48 27 4
              in line 6 E0A23F M16 26v30M48 26v30
            gold 4 2.8 box 26 23 12 14 3
            """,
        ["chest open"] = """
            icon chest lid 0 0 1
            icon chest front 0 0 1
            """,
        ["chest gold"] = """
            icon chest lid 0 0 1
            icon gold 10 9 0.4
            icon gold 30 9 0.4
            icon gold 19 3 0.44
            icon chest front 0 0 1
            """,
        ["chest jewel"] = """
            icon chest lid 0 0 1
            icon jewel 9 10 0.4
            icon jewel 30 10 0.4
            icon jewel 18 3 0.46
            icon chest front 0 0 1
            """,
        ["chest silver"] = """
            icon chest lid 0 0 1
            icon silver 10 9 0.4
            icon silver 30 9 0.4
            icon silver 19 3 0.44
            icon chest front 0 0 1
            """,
        ["chest lid"] = """
            wood M6 22C6 6 16 2 32 2s26 4 26 20z
              in fill 171320 M12 24C12 12 20 8 32 8s20 4 20 16z
            """,
        ["chest front"] = """
            wood box 7 28 50 29 4
              in line 6 E0A23F M16 26v32M48 26v32
            gold 4 2.8 box 26 25 12 13 3
            """,
        ["tower"] = """
            steel dark M16 14h8v6h5v-6h7v6h5v-6h8v14h-4v29H20V28h-4z
            fill 171320 M25 58V44a7 7 0 0 1 14 0v14z
            fill 2A1E2C M27 56V44a5 5 0 0 1 10 0v12z
            """,
        ["castle"] = """
            steel dark M6 26h8v6h6v-6h6V10h4v5h4v-5h4v16h6v6h6v-6h8v32H6z
            fill 171320 M25 58V46a7 7 0 0 1 14 0v12z
            red 3 2.6 M32 2l14 5-14 5z
            """,
        ["island"] = """
            blue 3 M4 44c8-4 48-4 56 0-2 10-14 15-28 15S6 54 4 44z
            amber 3 2.6 M12 44c6-10 34-10 40 0-8 6-32 6-40 0z
            rope 4 A8764A M32 40c2-8 2-14-2-20
            green 3 2.6 M30 20C22 10 12 12 10 22c6-4 12-4 20-2zM30 20c2-12 14-14 20-6-8 0-14 2-20 6zM30 20c10-2 18 4 18 14-4-8-10-12-18-14z
            """,
        ["flag"] = """
            rope 4 A8764A M14 6v52
            deep M14 8c14-6 22 8 40 1v26c-18 7-26-7-40-1z
            """,
        ["flag grey"] = """
            rope 4 A8764A M14 6v52
            silver M14 8c14-6 22 8 40 1v26c-18 7-26-7-40-1z
            """,
        ["flag red"] = """
            rope 4 A8764A M14 6v52
            red M14 8c14-6 22 8 40 1v26c-18 7-26-7-40-1z
            """,
        ["flag green"] = """
            rope 4 A8764A M14 6v52
            green M14 8c14-6 22 8 40 1v26c-18 7-26-7-40-1z
            """,
        ["flag gold"] = """
            rope 4 A8764A M14 6v52
            gold M14 8c14-6 22 8 40 1v26c-18 7-26-7-40-1z
            """,
        ["island closed"] = """
            icon island 0 0 1
            icon close 26 26 0.6
            """,
        ["axe"] = """
            turn 35
            wood 0 box 24 8 8 50 3
            steel 4 M30 12c9-6 18-4 22 2 2 9 0 16-5 22-6-6-11-8-17-8z
            """,
        ["watering can"] = """
            rope 4 93A3BD M44 26c12-6 18 8 6 18
            blue M16 24h28l4 32H14z
            blue 3 M16 40L4 22l5-4 11 14z
            line 3 7FC0F5 M4 12l-2 5M9 9l-1 5M14 9l1 5
            """,
        ["pickaxe bronze"] = """
            turn 40
            wood 0 box 28 12 8 50 3
            bronze 3 M4 22C14 4 50 4 60 22 46 14 18 14 4 22z
            """,
        ["pickaxe gold"] = """
            turn 40
            dark 0 box 28 12 8 50 3
            gold 3 M4 22C14 4 50 4 60 22 46 14 18 14 4 22z
            """,
        ["tree"] = """
            wood 3 M27 40h10l2 18H25z
            green M32 4c12 0 16 8 15 14 9 3 10 16 0 20-6 6-24 6-30 0-10-4-9-17 0-20-1-6 3-14 15-14z
            """,
        ["snow"] = """
            rope 5 BFE8FF M32 6v52M10 19l44 26M54 19L10 45
            line 4 FFFFFF M25 11l7 6 7-6M25 53l7-6 7 6M11 28l8-3-1-9M53 28l-8-3 1-9M11 36l8 3-1 9M53 36l-8 3 1 9
            """,

        // Signs on buttons.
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

        // What a guild's members research: for the battles of the stages, with a flag, and for those of the dungeons, with a tower.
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
