namespace Vellicor.Game;

public static partial class Kit
{
    static readonly TextStyle printed = new(18f, Color.White);

    /// <summary>How wide a text is in print. Limits for names are told so, whatever the field looks like in which they are typed.</summary>
    public static float PrintedWidth(string text)
    {
        var layout = new TextLayout();
        layout.Arrange(text, markup: false, printed, World.Current.Service<ITextMeasure>(), TextFit.Free, default);
        return layout.Size.X;
    }
}
