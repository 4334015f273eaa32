namespace Vellicor.Game;

public static partial class Kit
{
    /// <summary>The width of a text in one line. Names are limited by their width at a fixed letter size, whatever the size in the input field.</summary>
    public static float MeasureText(string text, float size)
    {
        var layout = new TextLayout();
        var style = new TextStyle(size, Color.White);
        layout.Arrange(text, hasMarkup: false, style, World.Current.GetService<ITextMeasure>(), TextFit.Overflow, box: default);
        return layout.Size.X;
    }
}
