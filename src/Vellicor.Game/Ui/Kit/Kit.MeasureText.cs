namespace Vellicor.Game;

public static partial class Kit
{
    /// <summary>The width of a text in one line. Names are checked with it, because the game limits their width and not the number of their letters.</summary>
    public static float MeasureText(string text, float size)
    {
        var layout = new TextLayout();
        var style = new TextStyle(size, Color.White);
        layout.Arrange(text, hasMarkup: false, style, World.Current.GetService<ITextMeasure>(), TextFit.Overflow, box: default);
        return layout.Size.X;
    }
}
