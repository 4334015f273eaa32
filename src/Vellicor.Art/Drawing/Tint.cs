using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A colour in a drawing's text: "trim", "trim-30" (30 % towards the dark), "trim+45" (towards the light), "~trim" (darker on the far side).
/// </summary>
readonly record struct Tint(string Name, float Shift, bool IsSided, float Strength)
{
    public SKColor Of(Scheme scheme)
    {
        SKColor color = scheme.Color(Name);
        if (IsSided)
            color = color.Darker(scheme.Far);
        if (Shift != 0f)
            color = Shift < 0f ? color.Darker(-Shift) : color.Lighter(Shift);
        return Strength < 1f ? color.WithOpacity(Strength) : color;
    }

    public static Tint Read(Cursor text)
    {
        bool isSided = text.Take('~');
        string name = text.Take('#') ? "#" + text.Name() : text.Name();
        float shift = text.Take('-') ? -text.Number() : text.Take('+') ? text.Number() : 0f;
        text.SkipSpaces();
        float strength = text.TakeText("alpha") ? text.Number() : 1f;
        text.SkipSpaces();
        return new Tint(name, shift / 100f, isSided, strength);
    }
}
