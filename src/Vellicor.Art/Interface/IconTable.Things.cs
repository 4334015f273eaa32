namespace Vellicor.Art;

static partial class IconTable
{
    /// <summary>Icons of items, buildings and places.</summary>
    static Dictionary<string, string> ItemsAndPlaces => new()
    {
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
    };
}
