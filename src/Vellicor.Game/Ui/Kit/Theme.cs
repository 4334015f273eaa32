using static Vellicor.Engine.Color;

namespace Vellicor.Game;

/// <summary>Colours and text styles of the whole interface.</summary>
public static class Theme
{
    public static readonly Color
        /// <summary>The colour of outlines and of covers that darken the screen.</summary>
        AlmostBlack   = FromHex("0B0D15"),
        Gold          = FromHex("F0AF3C"),
        Caption       = FromHex("FFEBAB"),
        Disabled      = FromHex("877B54"),
        Parchment     = FromHex("EFE4CC"),
        DimText       = FromHex("B5AC98"),
        /// <summary>The colour of an amount that is smaller than the needed one.</summary>
        ShortageColor = FromHex("FF7A66"),
        Bonus         = FromHex("00FF00"),
        /// <summary>The half-transparent cover between a window and the screen behind it.</summary>
        BackdropColor = FromHex("070910AD"),
        /// <summary>The colour of the flag or check mark on a hero of the islands' team.</summary>
        OnIsland      = FromHex("00FFEA");

    static readonly Color buttonShadow = Black.WithOpacity(0.45f);

    public static readonly TextStyle
        WindowTitle  = new(30f, FromHex("FFF6D6")) { BottomColor = FromHex("F2C668"), Outline = 4.5f, IsBold = true },
        RegionTitle  = WindowTitle with { Size = 26f },
        StageLabel   = new(26f, Caption)   { Outline = 4f, IsBold = true, LetterSpacing = 1f },
        RowTitle     = new(22f, Caption),
        Body         = new(21f, Parchment) { LineHeight = 1.5f },
        Value        = new(20f, Parchment),
        ValueName    = new(20f, DimText),
        Hint         = new(18f, DimText),
        IconCaption  = new(17f, Parchment) { Shadow = buttonShadow },
        TabCaption   = new(20f, Caption)   { Outline = 3.5f },
        Amount       = new(22f, White)     { Outline = 3.5f, IsBold = true },
        CellAmount   = new(20f, White)     { Outline = 4f },
        Reinforce    = new(20f, Caption)   { Outline = 4f },
        Price        = new(20f, White),
        Small        = new(15f, White)     { Outline = 3f },
        Badge        = new(15f, White),
        Progress     = new(20f, White)     { Outline = 4.5f, IsBold = true },
        Button       = new(24f, Caption)   { Shadow = buttonShadow },
        MainButton   = new(28f, FromHex("3B2206")) { Shadow = FromHex("FFF0C88C"), ShadowOffset = 1f };
}
