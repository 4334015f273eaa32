using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Everything built that stands on a map page.</summary>
static partial class Buildings
{
    static readonly SKColor wood = Color.FromHex("A87648"), woodShade = Color.FromHex("6E4728"), dark = Color.FromHex("2A2140"), darkest = Color.FromHex("171226");
    static readonly SKColor wall = Color.FromHex("E8D8B4"), wallShade = Color.FromHex("B59E74"), lamp = Color.FromHex("FFDF8A"), snow = Color.FromHex("F4FAFF");
    static readonly SKColor[] ores = [Color.FromHex("7FE0D2"), Color.FromHex("8CB8FF"), Color.FromHex("FFC24A")];

    public static readonly Building
        //                     name         clearing width  height
        Mine         = new("mine",          70f, 118f,  78f, (pen, masonry, number) => DrawMine(pen, masonry, ores[number % ores.Length])),
        Cave         = new("cave",          60f,  94f,  76f, DrawCave),
        Cellar       = new("cellar",        60f,  94f,  56f, (pen, masonry, _) => DrawCellar(pen, masonry)),
        Garden       = new("garden",        60f, 110f,  36f, (pen, _, _) => DrawGarden(pen)),
        LumberCamp   = new("lumber camp",   70f, 120f,  52f, (pen, _, _) => DrawLumberCamp(pen)),
        Alchemist    = new("alchemist",     60f,  94f,  86f, (pen, masonry, _) => DrawAlchemist(pen, masonry.IsSnowy)),
        Smithy       = new("smithy",        60f,  94f,  86f, (pen, masonry, _) => DrawSmithy(pen, masonry.IsSnowy)),
        Enchantress  = new("enchantress",   60f,  94f,  88f, (pen, _, _) => DrawEnchantress(pen)),
        Stall        = new("stall",         60f,  94f,  88f, (pen, masonry, _) => DrawStall(pen, masonry.IsSnowy)),
        Storehouse   = new("storehouse",    60f,  94f,  82f, (pen, masonry, _) => DrawStorehouse(pen, masonry.IsSnowy)),
        InfinityGate = new("infinity gate", 60f,  94f, 110f, (pen, masonry, _) => DrawInfinityGate(pen, masonry)),
        Castle       = new("castle",        92f, 170f, 156f, (pen, masonry, _) => DrawCastle(pen, masonry)),
        Windmill     = new("windmill",      60f,  94f, 102f, (pen, _, _) => DrawWindmill(pen)),
        StoneCircle  = new("stone circle",  70f, 120f,  56f, (pen, masonry, _) => DrawStoneCircle(pen, masonry)),
        Ruin         = new("ruin",          70f, 120f,  78f, (pen, masonry, _) => DrawRuin(pen, masonry)),
        DragonGate   = new("dragon gate",   70f, 120f, 102f, (pen, masonry, _) => DrawDragonGate(pen, masonry));

    static void DrawShadow(Pen pen, float width) => pen.FillOval(3, 2, width, width * 0.24f, Color.FromHex("14202E").WithOpacity(0.42f));
}
