namespace Vellicor.Art;

/// <summary>
/// The icons of the interface as text, by name. The lines draw shapes in a box of 64 units whose top left corner is the origin; later lines lie on
/// top of earlier ones.
/// <code>
/// teal M18 12h28…          a shape in the light and the dark tone of that colour, with an ink edge
/// gold 3 2.6 M…            the same, but the dark tone is 3 high at the bottom (instead of 6; 0 puts it to the right), and the edge 2.6 wide (instead
///                          of 3.2)
///   in line 3 FFFFFF M…    a line within the shape above, 3 wide; "in fill" fills an area within it
/// line 3 FFFFFF M…         a line, 3 wide; "dash" draws it in dashes, "rope" with an ink edge
/// fill FFFFFF M…           a shape of one colour without an edge
/// turn 45                  rotates everything that follows by 45 degrees around the middle
/// icon sword 5 3 0.8       another icon, moved by (5, 3) and scaled to 0.8; a negative scale mirrors it
/// </code>
/// Colours with eight digits have their alpha first. A shape is an SVG path, "disc x y radius", "star x y radius innerRatio", or
/// "box x y width height cornerRadius".
/// </summary>
static partial class IconTable
{
    public static readonly Dictionary<string, string> Icons = new([.. Assets, .. TabsAndCatalogues, .. Battle, .. ItemsAndPlaces, .. Signs], StringComparer.Ordinal);

    /// <summary>Icons of what the player owns and pays with, such as jewels and gold.</summary>
    static Dictionary<string, string> Assets => new()
    {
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

        // Two coins with "×2", as in "coins double". Here the "×2" stands at the top, because an amount may cover the bottom of the icon.
        ["double coins"] = """
            icon coins 3 11 0.9
            rope 6 FFFFFF M9 12l11 11M20 12L9 23M30 12c1-7 14-7 14 1 0 4-9 6-14 10h15
            """,
    };
}
