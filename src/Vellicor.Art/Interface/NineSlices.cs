/*
 * Looks up the nine-sliced backgrounds of widgets by name and turns them into pictures. A lookup
 * first compares the whole name with the table of backgrounds; if nothing matches, it cuts a state
 * from the end of the name, looks up the rest in the same way and applies the change of that state
 * to a copy. Only the background found at the end is drawn, by its own CreatePicture, and names
 * that lead to no background go on to WidgetImages. The factories for shadows, lines and lights
 * come from BoxShadow through the static import. The table is built once, from the constants and
 * shared parts above it, and lookups leave it unchanged.
 */
using static Vellicor.Art.BoxShadow;

namespace Vellicor.Art;

/// <summary>
/// The nine-sliced backgrounds of the interface. Each also exists in the states of <see cref="states"/>, such as "button main pressed" and "row hover".
/// </summary>
static class NineSlices
{
    /// <summary>
    /// Colours are kept as hex text because the same constant serves in different places: this one
    /// is the edge of many boxes, but also the whole fill of "slider track", "HP track" and
    /// "socket", where a text with a single colour stands in for a gradient.
    /// </summary>
    const string Ink = "0B0D15";
    /// <summary>
    /// Marks what is chosen, switched on or ready, both in table entries and in the " chosen"
    /// state, so a change here reaches them all. The fill of "tab bar current" is the exception: it
    /// spells out the same digits behind its alpha and must be changed by hand.
    /// </summary>
    const string Gold = "F0AF3C";
    /// <summary>
    /// Serves as a line on the bars, as the edge of "toast" and "stage label", and as the fill of
    /// "scroll bar". It therefore has to stay a single plain colour; a gradient text would suit
    /// only the fill.
    /// </summary>
    const string DarkGold = "B98A3D";
    const string Black = "000000";
    const string White = "FFFFFF";

    /// <summary>
    /// Shared by the secondary, price and danger buttons, so that they change together; "button
    /// main" has a bottom line of its own. Static fields are initialised in the order of the text,
    /// so this field, the window body and the paper must stay above the table that reads them, or
    /// the table would pick up unset values.
    /// </summary>
    static readonly BoxShadow shadedBottom = Bottom(3f, Black, 0.28f);

    /// <summary>The body of a window, which lies within a golden frame.</summary>
    static readonly NineSlice windowBody = new("window body", 320, 19, "2A324A 1C2234@22 141824", Ink, None, TopLight(0.08f));

    /// <summary>The paper of a speech balloon, which lies within a golden frame.</summary>
    static readonly NineSlice paper = new("paper", 320, 17, "F8F0DC EFE4CC@40 DCCBA4", "7A5420", None, TopLight(0.5f)) { EdgeWidth = 1 };

    /// <summary>
    /// Names must be unique, because the lookup takes the first match. An entry may end in the name
    /// of a state, as "row chosen" does, and then replaces what that state would have produced. An
    /// inner background is drawn into the box of the outer one and its own height is ignored, so
    /// one paper serves "speech" (190) and "balloon" (60). The unstretched corner is computed from
    /// the outer entry alone: for "window" it is at least 24 + 4 = 28, which covers the corners of
    /// the body, ending at 4 + 19 = 23.
    /// </summary>
    static readonly NineSlice[] backgrounds =
    [
        //  name                   height radius  colours from top to bottom      edge   shadow behind it        lights, lines and shadows on it; later ones lie on top
        new("button secondary",        72,   14, "435075 2A3350",                 Ink,   Shadow(3, 5, 0.35f),    Border(1, "C99A4A", 0.5f), shadedBottom, TopLight(0.2f)),
        new("button main",             72,   14, "F7CB68 DC9A35@55 C27F26",       Ink,   Shadow(3, 6, 0.4f),     Bottom(4, "5A3008", 0.45f), TopLight(0.55f)),
        new("button price",            72,   14, "4C8577 2A5350",                 Ink,   Shadow(3, 5, 0.35f),    Border(1, "A0E2C8", 0.8f), shadedBottom, TopLight(0.45f)),
        new("button danger",           72,   14, "B9554A 7C2D2B",                 Ink,   Shadow(3, 5, 0.35f),    shadedBottom, TopLight(0.25f)),
        new("button disabled",         72,   14, "282E40 1F2433",                 Ink,   None,                   TopLight(0.06f)),
        new("button HUD",              56,   14, "38425F 1E2438",                 Ink,   Shadow(3, 6, 0.4f),     Border(1, "C99A4A", 0.35f), TopLight(0.16f)),
        new("button HUD on",           56,   14, "5B5035 2C2A2C",                 Ink,   Shadow(3, 6, 0.4f),     Glow(12, Gold, 0.55f), Border(2, Gold)),
        new("button close",            52,   14, "56618A 2A3350",                 Ink,   Shadow(2, 4, 0.4f),     TopLight(0.2f)),
        new("price strip",             28,    9, "8C090B13",                      "",    None),
        new("price strip disabled",    28,    9, "59090B13",                      "",    None),

        new("skill",                   64,   14, "46527A 232B45",                 Ink,   Shadow(3, 6, 0.45f),    Top(3, White, 0.2f), Border(2, "7A86A6")),
        new("skill ready",             64,   14, "46527A 232B45",                 Ink,   Shadow(3, 6, 0.45f),    Glow(14, "FFCD64", 0.45f), Border(2, Gold)),
        new("skill queued",            64,   14, "2C3450 171D2F",                 Ink,   Shadow(3, 6, 0.45f),    Border(1, "5B6688")),

        new("row",                     96,   16, "303953 232A3F",                 Ink,   Shadow(3, 6, 0.35f),    Border(1, "7886AA", 0.22f), TopLight(0.1f)),
        new("row chosen",              96,   16, "303953 232A3F",                 Ink,   Shadow(3, 6, 0.35f),    Glow(22, Gold, 0.16f), Border(2, Gold)),
        new("row own",                 96,   16, "6B5632 40382E",                 Ink,   Shadow(3, 6, 0.35f),    Border(1, "C99A4A", 0.35f), TopLight(0.1f)),
        new("well",                    96,   14, "0E121D 151A28",             "333C57",  None,                   Shadow(3, 7, 0.55f)) { EdgeWidth = 1 },
        new("well active",             56,   14, "0E121D 151A28",                 Gold,  None,                   Shadow(3, 7, 0.55f)),
        new("counter",                 40,   20, "0C0F19 161B2A",             "3A4460",  None,                   Shadow(2, 4, 0.6f)),

        new("asset bar",               64,    0, "2A324A 171C2B",                 "",    Shadow(4, 10, 0.45f),   TopLight(0.12f), Bottom(2, DarkGold)),
        new("content frame",          320,    0, "232A3D 181D2C@30 141824",       "",    Shadow(-6, 14, 0.45f),  Top(5, "FFEBAB", 0.22f), Top(3, DarkGold)),
        new("tab bar",                104,    0, "2A324A 121622",                 "",    Shadow(-4, 12, 0.5f),   Top(3, White, 0.14f), Top(2, DarkGold)),
        new("tab bar current",        100,   12, "57F0AF3C 0AF0AF3C@70 0AF0AF3C", "",    None,                   Glow(18, Gold, 0.16f), Top(4, Gold)) { HasFlatBottom = true },
        new("tip bar",                 40,    0, "1D2335 141824",                 "",    None,                   Top(3, White, 0.08f), Top(2, DarkGold)),
        new("toast",                   64,   16, "1E2538 0E111B",             DarkGold,  Shadow(6, 16, 0.5f),    TopLight(0.14f)),
        new("stage label",             48,   24, "F21E2538 F20E111B",         DarkGold,  Shadow(6, 16, 0.5f),    TopLight(0.14f)),
        new("name plate",              28,   14, "D10C0F18",                 "B3C99A4A", None) { EdgeWidth = 1 },
        new("tooltip",                134,   14, "39435F 232A3E",             "C9A25A",  Shadow(8, 18, 0.55f),   TopLight(0.16f)),
        new("drop-down row",           48,   10, "7A8ABE",                        "",    None),

        new("window",                 320,   24, "F3CE7E A87530@45 7A5420",       Ink,   Shadow(14, 36, 0.6f)) { Inner = windowBody, InnerDistance = 4 },
        new("speech",                 190,   21, "F3CE7E A87530@45 7A5420",       Ink,   Shadow(14, 36, 0.6f)) { Inner = paper, InnerDistance = 4 },
        new("balloon",                 60,   14, "F3CE7E A87530@45 7A5420",       Ink,   Shadow(3, 8, 0.45f)) { Inner = paper, InnerDistance = 3 },
        new("window title",            68,   19, "3E4A70 2A324C",                 Ink,   None,                   TopLight(0.16f)) { HasFlatBottom = true },
        new("system popup",           160,   20, "3A2530 1C1420",             "D9695A",  Shadow(8, 20, 0.5f),    TopLight(0.14f)),

        new("tab",                     51,   14, "323B58 20273B",                 Ink,   None,                   TopLight(0.12f)) { HasFlatBottom = true },
        new("tab current",             56,   14, "5C4B2C 33302F",                 Ink,   None,                   Glow(14, Gold, 0.2f), Top(3, Gold)) { HasFlatBottom = true },

        new("toggle on",               44,   22, "D9922B F7CB68",                 Ink,   None,                   Shadow(4, 5, 0.35f)),
        new("toggle off",              44,   22, "141824 232A3D",                 Ink,   None,                   Shadow(4, 5, 0.35f)),
        new("toggle knob",             40,   20, "FFFFFF B9C2D6",                 Ink,   Shadow(2, 3, 0.5f)),
        new("slider track",             8,    4, Ink,                             "",    Shadow(1, 0, 0)),
        new("slider fill",              8,    4, "F7CB68 D08A2B",                 "",    None),
        new("slider knob",             36,   18, "FFF3CF D9A24A",                 Ink,   Shadow(2, 4, 0.5f)),
        new("progress track",          36,   18, "0B0D15 1A2031",                 Ink,   new BoxShadow(1, 0, 0, Color.FromHex("FFFFFF").WithAlpha(0x1F))),
        new("progress fill",           28,   14, "F9D67C DC9A35@55 B8741F",       "",    None,                   TopLight(0.45f)),
        new("HP track",                12,    6, Ink,                             "",    None),
        new("scroll bar",              24,  2.5f, DarkGold,                       "",    None),

        new("badge",                   26,   13, "F2705C B92F2C",                 Ink,   None,                   Top(1, White, 0.4f)),
        new("badge gold",              28,   14, "F7CB68 D08A2B",                 Ink,   None,                   Top(1, White, 0.4f)) { EdgeWidth = 1 },
        new("badge automatic",         20,   10, "4FA35A",                        Ink,   None),
        new("socket",                  24,   12, Ink,                             "",    None),

        new("portrait frame",         108,   14, "F3CE7E 8E6526",                 Ink,   Shadow(2, 4, 0.4f)),
        new("cell",                    88,   12, "9AA6C2 4A5574",                 Ink,   Shadow(2, 4, 0.4f)),
        new("cell C",                  88,   12, "FFFFFF 8792AD",                 Ink,   Shadow(2, 4, 0.4f)),
        new("cell B",                  88,   12, "7BF585 1F8A3A",                 Ink,   Shadow(2, 4, 0.4f)),
        new("cell A",                  88,   12, "FFEE9A C08A1E",                 Ink,   Shadow(2, 4, 0.4f)),
        new("cell S",                  88,   12, "E79BFF 7A1FBD",                 Ink,   Shadow(2, 4, 0.4f)),
        new("cell empty",              88,   12, "10141F 191F2E",             "2C344C",  None,                   Shadow(3, 6, 0.55f)),
        new("cell chosen",             88,   12, "",                              Gold,  Glow(14, Gold, 0.7f)) { EdgeWidth = 3, Overhang = 3 },
        new("cell plate C",            78,    8, "39435F 1F2539",                 "",    None),
        new("cell plate B",            78,    8, "31544A 1A2C31",                 "",    None,                   Glow(12, "00FF00", 0.2f), Border(2, "4ADE5C", 0.75f)),
        new("cell plate A",            78,    8, "5A4E34 2A2627",                 "",    None,                   Glow(12, "FFDB00", 0.24f), Border(2, "FFDB3C", 0.8f)),
        new("cell plate S",            78,    8, "463160 231A38",                 "",    None,                   Glow(14, "BD00FF", 0.4f), Border(2, "C660FA", 0.8f)),
    ];

    /// <summary>
    /// The states in which every background exists, and how a state changes a background. The name of the state stands behind that of the background, as
    /// in "row hover".
    /// </summary>
    static readonly (string Name, Func<NineSlice, NineSlice> Change)[] states =
    [
        (" pressed", background => background with { Shadow = None, InnerShadows = [.. background.InnerShadows, Border(100f, Black, 0.16f)] }),
        (" hover",   background => background with { InnerShadows = [.. background.InnerShadows, TopLight(0.1f)] }),
        (" chosen",  background => background with { InnerShadows = [.. background.InnerShadows, Glow(12f, Gold, 0.55f), Border(2f, Gold)] }),
    ];

    /// <summary>
    /// Lists names without derived states: "row chosen" appears because it has its own entry, "row
    /// hover" does not, although Find accepts it.
    /// </summary>
    public static IEnumerable<string> Names => backgrounds.Select(background => background.Name).Concat(WidgetImages.Names);

    /// <summary>
    /// Backgrounds go first, so a widget image whose name equals that of a background, or of a
    /// background in a state, can't be reached here. Each call for a background creates a new
    /// picture.
    /// </summary>
    [Pictures("Kit")]
    public static Picture? Find(string name) => FindBackground(name)?.CreatePicture() ?? WidgetImages.Find(name);

    /// <summary>
    /// The exact name has to be tried before the states. "row chosen" thus gets its own wide glow
    /// of 22, whereas "skill chosen", which has no entry, is made from "skill" with the glow of 12
    /// from the state. The comparison is case-sensitive.
    /// </summary>
    static NineSlice? FindBackground(string name) =>
        Array.Find(backgrounds, background => background.Name == name) ?? FindBackgroundInState(name);

    /// <summary>
    /// Creates a background in a state: "row hover" is a changed copy of "row". A name may end with several states, such as "row chosen hover".
    /// </summary>
    static NineSlice? FindBackgroundInState(string name)
    {
        // None of the state names ends with another one, so at most one matches and their order in
        // the array doesn't matter.
        foreach ((string state, Func<NineSlice, NineSlice> changeForState) in states)
            if (name.EndsWith(state, StringComparison.Ordinal))
            {
                // The state's name includes the leading space, so no space is left behind: "row
                // chosen hover" has 16 characters, loses 6 and becomes "row chosen". As the name
                // gets shorter each time, the recursion ends.
                string nameWithoutState = name[..^state.Length];
                // The rest of the name may hold further states, which are applied first. "row
                // hover pressed" gets the light of hovering and then the darkening on top of it;
                // "row pressed hover" gets them the other way round.
                NineSlice? background = FindBackground(nameWithoutState);
                // The change reads the inner shadows of its argument, so an unknown background
                // must be sorted out before the call. The change works on a copy made by "with",
                // which keeps everything it doesn't name, such as the inner background, the
                // overhang and the flat bottom.
                return background is null ? null : changeForState(background);
            }
        // Reached when the name has no entry and ends with no state. The null passes up through
        // all the states already cut off, and Find then asks WidgetImages for the full name.
        return null;
    }
}
