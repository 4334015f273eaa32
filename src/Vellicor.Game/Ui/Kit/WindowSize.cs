namespace Vellicor.Game;

/// <summary>The measures of a window. Its height depends on its content and is at least MinHeight.</summary>
/// <param name="Inset">Distance from the window's edges to its content.</param>
/// <param name="FooterHeight">Height of the part at the lower edge that contains the buttons.</param>
/// <param name="ButtonHeight">Height of the buttons in the footer.</param>
public sealed record WindowSize(float Width, float MinHeight, float Inset, float FooterHeight, float ButtonHeight)
{
    /// <summary>Width of the rows in a list that fills a medium or tall window.</summary>
    public const float RowWidth = 584f;

    public static readonly WindowSize
        /// <summary>For questions and notices.</summary>
        Small = new(Width: 560f, MinHeight: 320f, Inset: 32f, FooterHeight: 100f, ButtonHeight: 72f),
        /// <summary>For settings and choices.</summary>
        Medium = new(Width: 648f, MinHeight: 0f, Inset: 24f, FooterHeight: 108f, ButtonHeight: 84f),
        /// <summary>For lists, items and rankings.</summary>
        Tall = new(Width: 648f, MinHeight: 0f, Inset: 24f, FooterHeight: 112f, ButtonHeight: 84f);
}
