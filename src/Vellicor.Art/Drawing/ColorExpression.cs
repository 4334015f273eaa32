using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A colour in a drawing's text: "trim", "trim-30" (30 % towards the dark), "trim+45" (towards the light), "~trim" (darker on the far side).
/// </summary>
readonly record struct ColorExpression(string Name, float Shift, bool IsDarkerOnFarSide, float Opacity)
{
    public SKColor Evaluate(SketchVariables scheme)
    {
        SKColor color = scheme.GetColor(Name);
        if (IsDarkerOnFarSide)
            color = color.Darken(scheme.FarSideDarkness);
        if (Shift != 0f)
            color = Shift < 0f ? color.Darken(-Shift) : color.Lighten(Shift);
        return Opacity < 1f ? color.WithOpacity(Opacity) : color;
    }

    public static ColorExpression Read(SketchReader text)
    {
        bool isSided = text.TryRead('~');
        string name = text.TryRead('#') ? "#" + text.ReadName() : text.ReadName();
        float shift = text.TryRead('-') ? -text.ReadNumber() : text.TryRead('+') ? text.ReadNumber() : 0f;
        text.SkipSpaces();
        float strength = text.TryReadText("alpha") ? text.ReadNumber() : 1f;
        text.SkipSpaces();
        return new ColorExpression(name, shift / 100f, isSided, strength);
    }
}
