using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A colour in the text of a sketch, given by a name such as "trim" or by hex text such as "#b8c6da". "trim-30" is 30 % darker, "trim+45" 45 % lighter, and
/// "trim alpha0.5" half transparent. "~trim" becomes darker when the sketch is drawn on the far side of a body.
/// </summary>
/// <param name="Name">A colour variable, a colour of the <see cref="Palette"/>, or hex text after "#".</param>
/// <param name="Brightness">From -1, as dark as possible, to 1, as light as possible; 0 is the colour itself.</param>
/// <param name="Opacity">From 0 to 1.</param>
readonly record struct ColorExpression(string Name, float Brightness, bool IsDarkerOnFarSide, float Opacity)
{
    public SKColor Evaluate(SketchVariables variables)
    {
        SKColor color = variables.GetColor(Name);
        if (IsDarkerOnFarSide)
            color = color.Darken(variables.FarSideDarkness);
        if (Brightness < 0f)
            color = color.Darken(-Brightness);
        if (Brightness > 0f)
            color = color.Lighten(Brightness);
        if (Opacity < 1f)
            color = color.WithOpacity(Opacity);
        return color;
    }

    public static ColorExpression Read(SketchReader reader)
    {
        bool isDarkerOnFarSide = reader.TryRead('~');
        string name = reader.TryRead('#') ? "#" + reader.ReadName() : reader.ReadName();

        float brightnessPercent = 0f;
        if (reader.TryRead('-'))
            brightnessPercent = -reader.ReadNumber();
        else if (reader.TryRead('+'))
            brightnessPercent = reader.ReadNumber();
        reader.SkipSpaces();

        float opacity = reader.TryReadPrefix("alpha") ? reader.ReadNumber() : 1f;
        reader.SkipSpaces();
        return new ColorExpression(name, brightnessPercent / 100f, isDarkerOnFarSide, opacity);
    }
}
