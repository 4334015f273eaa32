/*
 * Holds the palette that the drawing methods share and the list of buildings that a map can place.
 * Each Building joins a name and its sizes to a function that receives the pen, the land's stone
 * colours and an index. The lambdas adapt this one signature to methods that need less, such as
 * only the pen or only the snow flag.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>All buildings that can stand on the map. The other files of this class draw them.</summary>
static partial class Buildings
{
    static readonly SKColor wood = Color.FromHex("A87648");
    static readonly SKColor woodShade = Color.FromHex("6E4728");
    static readonly SKColor plaster = Color.FromHex("E8D8B4");
    static readonly SKColor plasterShade = Color.FromHex("B59E74");
    /// <summary>
    /// The entrances of the mine and the cellar use this colour for the opening and deepDarkness
    /// for its shaded edge.
    /// </summary>
    static readonly SKColor darkness = Color.FromHex("2A2140");
    static readonly SKColor deepDarkness = Color.FromHex("171226");
    /// <summary>
    /// Windows, the doorknobs of the huts and the hub of the windmill all use this colour, so a
    /// change here shows on many buildings.
    /// </summary>
    static readonly SKColor lampLight = Color.FromHex("FFDF8A");
    static readonly SKColor torchlight = Color.FromHex("FFB04A");
    static readonly SKColor cutWood = Color.FromHex("E0BE8A");
    static readonly SKColor growthRing = Color.FromHex("C99F68");
    static readonly SKColor snow = Color.FromHex("F4FAFF");

    /// <summary>The colours of the crystals at the mines of a region.</summary>
    static readonly SKColor[] oreColors = [Color.FromHex("7FE0D2"), Color.FromHex("8CB8FF"), Color.FromHex("FFC24A")];

    /// <summary>
    /// The sizes are plain numbers, so they have to be adjusted by hand when a path changes; the
    /// rock of the mine, for example, spans x -58 to 58, which is 116 of its 118. Only the mine's
    /// lambda uses the index, to pick a crystal colour: index 4 gives 4 % 3 = 1, the second colour.
    /// The index must not be negative, because the remainder would then be negative too and fall
    /// outside the array.
    /// </summary>
    public static readonly Building
        // No plants grow within the distance "clear" of a building.
        //                 name             clear  width  height
        Mine         = new("mine",          70f,   118f,  78f,  (pen, colors, index) => DrawMine(pen, colors, oreColors[index % oreColors.Length])),
        Cave         = new("cave",          60f,   94f,   76f,  DrawCave),
        Cellar       = new("cellar",        60f,   94f,   56f,  (pen, colors, _) => DrawCellar(pen, colors)),
        Garden       = new("garden",        60f,   110f,  36f,  (pen, _, _) => DrawGarden(pen)),
        LumberCamp   = new("lumber camp",   70f,   120f,  52f,  (pen, _, _) => DrawLumberCamp(pen)),
        Alchemist    = new("alchemist",     60f,   94f,   86f,  (pen, colors, _) => DrawAlchemistHut(pen, colors.IsSnowy)),
        Smithy       = new("smithy",        60f,   94f,   86f,  (pen, colors, _) => DrawSmithy(pen, colors.IsSnowy)),
        Enchantress  = new("enchantress",   60f,   94f,   88f,  (pen, _, _) => DrawEnchantressHut(pen)),
        Stall        = new("stall",         60f,   94f,   88f,  (pen, colors, _) => DrawStall(pen, colors.IsSnowy)),
        Storehouse   = new("storehouse",    60f,   94f,   82f,  (pen, colors, _) => DrawStorehouse(pen, colors.IsSnowy)),
        InfinityGate = new("infinity gate", 60f,   94f,   110f, (pen, colors, _) => DrawInfinityGate(pen, colors)),
        Castle       = new("castle",        92f,   170f,  156f, (pen, colors, _) => DrawCastle(pen, colors)),
        Windmill     = new("windmill",      60f,   94f,   102f, (pen, _, _) => DrawWindmill(pen)),
        StoneCircle  = new("stone circle",  70f,   120f,  56f,  (pen, colors, _) => DrawStoneCircle(pen, colors)),
        Ruin         = new("ruin",          70f,   120f,  78f,  (pen, colors, _) => DrawRuin(pen, colors)),
        DragonGate   = new("dragon gate",   70f,   120f,  102f, (pen, colors, _) => DrawDragonGate(pen, colors));

    /// <summary>Draws the shadow of a building on the ground.</summary>
    static void DrawShadow(Pen pen, float radius) => pen.FillOval(3, 2, radius, radius * 0.24f, Color.FromHex("14202E").WithOpacity(0.42f));
}
