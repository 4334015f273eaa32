using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Korean fonts lack letters with accents and a few signs. This class composes them from plain letters and strokes, so that all letters of a word look as if
/// they came from the same font.
/// </summary>
static class LetterComposer
{
    static readonly Accent[] accents =
    [
        //  position                      weight strokes                                                      pairs of letters
        new(AccentPosition.Above,         0.85f, "M-75 -95L45 0",                                             "AÀEÈIÌOÒUÙaàeèiìoòuùÂẦâầĂẰăằÊỀêềÔỒôồƠỜơờƯỪưừYỲyỳ"),
        new(AccentPosition.Above,         0.85f, "M75 -95L-45 0",                                             "AÁEÉIÍOÓUÚYÝaáeéiíoóuúyýCĆcćLĹlĺNŃnńRŔrŕSŚsśZŹzźÂẤâấĂẮăắÊẾêếÔỐôốƠỚơớƯỨưứ"),
        new(AccentPosition.Above,         0.80f, "M-95 0L0 -85L95 0",                                         "AÂEÊIÎOÔUÛaâeêiîoôuûCĈcĉGĜgĝSŜsŝWŴwŵYŶyŷẠẬạậẸỆẹệỌỘọộ"),
        new(AccentPosition.Above,         0.80f, "M-120 -15C-95 -85 -45 -80 0 -45C45 -10 95 -5 120 -75",      "AÃNÑOÕaãnñoõIĨiĩUŨuũÂẪâẫĂẴăẵEẼeẽÊỄêễÔỖôỗƠỠơỡƯỮưữYỸyỹ") { SecondAccentOffset = new(0f, 30f) },
        new(AccentPosition.Above,         0.80f, "M-95 -85C-80 10 80 10 95 -85",                              "AĂaăEĔeĕGĞgğIĬiĭOŎoŏUŬuŭẠẶạặ"),
        new(AccentPosition.Above,         1.15f, "M0 -25h0.1",                                                "CĊcċEĖeėGĠgġIİZŻzż"),
        new(AccentPosition.Above,         1.10f, "M-85 -25h0.1M85 -25h0.1",                                   "AÄEËIÏOÖUÜaäeëiïoöuüyÿYŸ"),
        new(AccentPosition.Above,         0.70f, "M-50 -110C-40 -150 45 -145 45 -95C45 -55 0 -65 0 -10",      "AẢaảÂẨâẩĂẲăẳEẺeẻÊỂêểIỈiỉOỎoỏÔỔôổƠỞơởUỦuủƯỬưửYỶyỷ"),
        new(AccentPosition.Above,         0.65f, "M0 -115a58 58 0 1 0 0.1 0z",                                "AÅaåUŮuů"),
        new(AccentPosition.Above,         0.80f, "M-95 -85L0 0L95 -85",                                       "CČcčDĎEĚeěNŇnňRŘrřSŠsšTŤZŽzž"),
        new(AccentPosition.UpperRight,    0.80f, "M-45 35C55 45 80 0 75 -65",                                 "OƠoơUƯuư"),
        new(AccentPosition.Below,         1.15f, "M0 25h0.1",                                                 "AẠaạEẸeẹIỊiịOỌoọƠỢơợUỤuụƯỰưựYỴyỵ"),
        new(AccentPosition.AttachedBelow, 0.70f, "M0 -20L-5 30C75 35 75 125 -5 130C-30 131 -50 125 -65 115",  "CÇcçGĢKĶkķLĻlļNŅnņRŖrŗSŞsşTŢtţ"),
        new(AccentPosition.AttachedBelow, 0.70f, "M60 -25C-15 20 -25 110 50 120C70 122 85 118 95 112",        "AĄaąEĘeęIĮiįUŲuų"),
    ];

    /// <summary>
    /// The strokes of quotation marks as SVG paths. The quotation marks of Korean fonts aren't used, because they are made for titles and are far larger than
    /// letters.
    /// </summary>
    static readonly Dictionary<Rune, string> quotationMarks = new()
    {
        [new('«')] = "M-25 -130L-130 0L-25 130M130 -130L25 0L130 130",
        [new('»')] = "M25 -130L130 0L25 130M-130 -130L-25 0L-130 130",
    };

    /// <summary>Distance between a letter and an accent that doesn't touch it, in <see cref="Glyph"/> units.</summary>
    const float AccentDistance = 75f;

    const float QuotationMarkAdvance = 430f;

    /// <summary>Width of the strokes of quotation marks as a ratio of the width of the letters' strokes.</summary>
    const float QuotationMarkWeight = 0.75f;

    static readonly Dictionary<Rune, (Rune PlainLetter, Accent Accent)> accentedLetters = new(
        from accent in accents
        from pair in accent.LetterPairs.Chunk(2)
        select KeyValuePair.Create(new Rune(pair[1]), (new Rune(pair[0]), accent)));

    /// <summary>Composes a letter that the font lacks, or returns null if it isn't known what that letter consists of.</summary>
    /// <param name="findInFont">Finds a letter in the font.</param>
    public static Glyph? ComposeMissingLetter(Rune letter, Func<Rune, Glyph?> findInFont)
    {
        var icelandicLetterThatLooksTheSame = new Rune('Ð');
        if (letter.Value == 'Đ')
            return findInFont(icelandicLetterThatLooksTheSame);
        if (letter.Value == '„')
            return PlaceTwiceSideBySide(findInFont(new Rune(',')));
        return accentedLetters.TryGetValue(letter, out var parts) ? AddAccent(parts.PlainLetter, parts.Accent, findInFont) : null;
    }

    static Glyph? AddAccent(Rune plainLetter, Accent accent, Func<Rune, Glyph?> findInFont)
    {
        Glyph? glyph = FindLetterUnderAccent(plainLetter, accent, findInFont);
        float? stemWidth = FindStemWidth(findInFont);
        if (glyph?.Outline is null || stemWidth is null)
            return null;

        SKPoint position = GetPosition(accent.Position, glyph.Outline.TightBounds);
        bool isSecondAbove = accent.Position == AccentPosition.Above && HasAccentAbove(plainLetter);
        if (isSecondAbove)
            position += accent.SecondAccentOffset;
        SKPath strokes = CreateStrokes(accent.Strokes, accent.Weight * stemWidth.Value, position);
        return glyph with { Outline = glyph.Outline.Op(strokes, SKPathOp.Union) };
    }

    /// <summary>Finds the letter to which an accent is added. This letter may already have another accent, which is composed first.</summary>
    static Glyph? FindLetterUnderAccent(Rune plainLetter, Accent accent, Func<Rune, Glyph?> findInFont)
    {
        bool hasOtherAccent = accentedLetters.ContainsKey(plainLetter);
        if (hasOtherAccent)
            return ComposeMissingLetter(plainLetter, findInFont);
        bool replacesDot = accent.Position == AccentPosition.Above && plainLetter.Value == 'i';
        return findInFont(replacesDot ? new Rune('ı') : plainLetter);
    }

    static bool HasAccentAbove(Rune letter) =>
        accentedLetters.TryGetValue(letter, out var parts) && parts.Accent.Position == AccentPosition.Above;

    /// <summary>
    /// Creates the signs that look different in Korean fonts than in all other fonts: the backslash and quotation marks. Returns null for other letters.
    /// </summary>
    /// <param name="findInFont">Finds a letter in the font.</param>
    public static Glyph? CreateBackslashOrQuotationMark(Rune letter, Func<Rune, Glyph?> findInFont)
    {
        // The backslash is drawn as a mirrored slash. Korean fonts show the sign of the won in its place, which players would see in every path on Windows.
        if (letter.Value == '\\')
            return Mirror(findInFont(new Rune('/')));
        return quotationMarks.TryGetValue(letter, out string? strokes) ? CreateQuotationMark(strokes, findInFont) : null;
    }

    /// <summary>Creates a quotation mark that is centred on the height of small letters.</summary>
    static Glyph? CreateQuotationMark(string svgPath, Func<Rune, Glyph?> findInFont)
    {
        SKPath? smallLetter = findInFont(new Rune('o'))?.Outline;
        float? stemWidth = FindStemWidth(findInFont);
        if (smallLetter is null || stemWidth is null)
            return null;

        float middleOfSmallLetters = smallLetter.TightBounds.MidY;
        var center = new SKPoint(QuotationMarkAdvance / 2f, middleOfSmallLetters);
        SKPath strokes = CreateStrokes(svgPath, QuotationMarkWeight * stemWidth.Value, center);
        return new Glyph(QuotationMarkAdvance, strokes);
    }

    /// <summary>The width of the letters' vertical strokes, or null if the font has no "l" to measure it.</summary>
    static float? FindStemWidth(Func<Rune, Glyph?> findInFont) => findInFont(new Rune('l'))?.Outline?.TightBounds.Width;

    static Glyph? Mirror(Glyph? glyph)
    {
        glyph?.Outline?.Transform(SKMatrix.CreateScale(-1f, 1f, glyph.Advance / 2f, 0f));
        return glyph;
    }

    /// <summary>Returns a glyph that shows the shape twice, side by side: two commas make a low quotation mark, for example.</summary>
    static Glyph? PlaceTwiceSideBySide(Glyph? glyph)
    {
        if (glyph?.Outline is null)
            return null;
        float distance = glyph.Outline.TightBounds.Width * 1.7f;
        using var shape = new SKPathBuilder();
        shape.AddPath(glyph.Outline);
        shape.AddPath(glyph.Outline, distance, 0f);
        return glyph with { Outline = shape.Detach(), Advance = glyph.Advance + distance };
    }

    /// <summary>The point of a letter at which the origin of an accent's strokes is placed.</summary>
    /// <param name="bounds">Bounds of the letter without the accent.</param>
    static SKPoint GetPosition(AccentPosition position, SKRect bounds) => position switch
    {
        AccentPosition.Above => new(bounds.MidX, bounds.Top - AccentDistance),
        AccentPosition.Below => new(bounds.MidX, bounds.Bottom + AccentDistance),
        AccentPosition.AttachedBelow => new(bounds.MidX, bounds.Bottom),
        _ => new(bounds.Right, bounds.Top),
    };

    static SKPath CreateStrokes(string svgPath, float width, SKPoint position)
    {
        SKPath strokes = Paths.CreateBand(Pen.GetSvgPath(svgPath), width);
        strokes.Transform(SKMatrix.CreateTranslation(position.X, position.Y));
        return strokes;
    }
}
