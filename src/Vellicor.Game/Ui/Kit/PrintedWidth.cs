namespace Vellicor.Game;

public static partial class Kit
{
    /// <summary>How wide a text is in print. Limits for names are told so, whatever the field looks like in which they are typed.</summary>
    public static float MeasureText(string text, float size)
    {
        var layout = new TextLayout();
        layout.Arrange(text, hasMarkup: false, new TextStyle(size, Color.White), World.Current.GetService<ITextMeasure>(), TextFit.Overflow, default);
        return layout.Size.X;
    }
}
