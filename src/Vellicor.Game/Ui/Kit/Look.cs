/*
 * Holds the shared colours and text styles that widgets read when they build or recolour their
 * labels. Everything is set once, in textual order, so colours come before the styles that use
 * them. Grade compares exact capitals: 'A' gives its own colour, while 'a' or an unknown letter
 * gives white.
 */
using static Vellicor.Engine.Color;

namespace Vellicor.Game;

/// <summary>Colours and letters of the game.</summary>
public static class Theme
{
    public static readonly Color TextColor = Hex("0B0D15"), Gold = Hex("F0AF3C"), Caption = Hex("FFEBAB"), Disabled = Hex("877B54"),
        Parchment = Hex("EFE4CC"), DimText = Hex("B5AC98"), ShortageColor = Hex("FF7A66"), Bonus = Hex("00FF00"), BackdropColor = Hex("070910AD"),
        OnIsland = Hex("00FFEA");

    /// <summary>
    /// Must stay above the styles: IconCaption and Button copy it during initialisation and would
    /// otherwise get Color's default value.
    /// </summary>
    static readonly Color buttonShadow = Black.WithOpacity(0.45f);

    /// <summary>
    /// RegionTitle takes all but its size from WindowTitle, so it must follow it, and changes there
    /// carry over. Widgets vary a style through "with", which leaves the shared one untouched;
    /// PriceButton, for example, turns Button's 24 into 18 for a height of 80.
    /// </summary>
    public static readonly TextStyle
        WindowTitle  = new(30f, Hex("FFF6D6")) { LowerColor = Hex("F2C668"), Outline = 4.5f, IsHeavy = true },
        RegionTitle  = WindowTitle with { Size = 26f },
        StageLabel   = new(26f, Caption)   { Outline = 4f, IsHeavy = true, Spacing = 1f },
        RowTitle     = new(22f, Caption),
        Body         = new(21f, Parchment) { LineHeight = 1.5f },
        Value        = new(20f, Parchment),
        ValueName    = new(20f, DimText),
        Hint         = new(18f, DimText),
        IconCaption  = new(17f, Parchment) { Shadow = buttonShadow },
        TabCaption   = new(20f, Caption)   { Outline = 3.5f },
        Amount       = new(22f, White)     { Outline = 3.5f, IsHeavy = true },
        CellAmount   = new(20f, White)     { Outline = 4f },
        Reinforce    = new(20f, Caption)   { Outline = 4f },
        Price        = new(20f, White),
        Small        = new(15f, White)     { Outline = 3f },
        Badge        = new(15f, White),
        Progress     = new(20f, White)     { Outline = 4.5f, IsHeavy = true },
        Button       = new(24f, Caption)   { Shadow = buttonShadow },
        MainButton   = new(28f, Hex("3B2206")) { Shadow = Hex("FFF0C88C"), ShadowDown = 1f };

    /// <summary>Colour in which an item's grade is written.</summary>
    public static Color Grade(char grade) => grade switch { 'S' => Hex("D070FF"), 'A' => Hex("FFDB00"), 'B' => Hex("00FF00"), _ => White };
}
