using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Korean fonts know no letters with accents. They are put together here, so that a word is written in one hand.</summary>
static class LetterComposer
{
    enum Place { Above, Below, Foot, Shoulder }

    /// <param name="Weight">Of the stroke, as a share of the letters' own.</param>
    /// <param name="Strokes">For a font size of 1000, from the middle of the letter's edge; y goes down.</param>
    /// <param name="Letters">Pairs: the letter without the mark, then with it.</param>
    sealed record Mark(Place Place, float Weight, string Strokes, string Letters)
    {
        /// <summary>Where it stands when the letter already has a mark above: beside that, a little higher.</summary>
        public SKPoint AsSecond { get; init; } = new(165f, 95f);
    }

    static readonly Mark[] marks =
    [
        new(Place.Above,    0.85f, "M-75 -95L45 0",                                  "AÀEÈIÌOÒUÙaàeèiìoòuùÂẦâầĂẰăằÊỀêềÔỒôồƠỜơờƯỪưừYỲyỳ"),
        new(Place.Above,    0.85f, "M75 -95L-45 0",                                  "AÁEÉIÍOÓUÚYÝaáeéiíoóuúyýCĆcćLĹlĺNŃnńRŔrŕSŚsśZŹzźÂẤâấĂẮăắÊẾêếÔỐôốƠỚơớƯỨưứ"),
        new(Place.Above,    0.80f, "M-95 0L0 -85L95 0",                              "AÂEÊIÎOÔUÛaâeêiîoôuûCĈcĉGĜgĝSŜsŝWŴwŵYŶyŷẠẬạậẸỆẹệỌỘọộ"),
        new(Place.Above,    0.80f, "M-120 -15C-95 -85 -45 -80 0 -45C45 -10 95 -5 120 -75", "AÃNÑOÕaãnñoõIĨiĩUŨuũÂẪâẫĂẴăẵEẼeẽÊỄêễÔỖôỗƠỠơỡƯỮưữYỸyỹ") { AsSecond = new(0f, 30f) },
        new(Place.Above,    0.80f, "M-95 -85C-80 10 80 10 95 -85",                   "AĂaăEĔeĕGĞgğIĬiĭOŎoŏUŬuŭẠẶạặ"),
        new(Place.Above,    1.15f, "M0 -25h0.1",                                     "CĊcċEĖeėGĠgġIİZŻzż"),
        new(Place.Above,    1.10f, "M-85 -25h0.1M85 -25h0.1",                        "AÄEËIÏOÖUÜaäeëiïoöuüyÿYŸ"),
        new(Place.Above,    0.70f, "M-50 -110C-40 -150 45 -145 45 -95C45 -55 0 -65 0 -10", "AẢaảÂẨâẩĂẲăẳEẺeẻÊỂêểIỈiỉOỎoỏÔỔôổƠỞơởUỦuủƯỬưửYỶyỷ"),
        new(Place.Above,    0.65f, "M0 -115a58 58 0 1 0 0.1 0z",                     "AÅaåUŮuů"),
        new(Place.Above,    0.80f, "M-95 -85L0 0L95 -85",                            "CČcčDĎEĚeěNŇnňRŘrřSŠsšTŤZŽzž"),
        new(Place.Shoulder, 0.80f, "M-45 35C55 45 80 0 75 -65",                      "OƠoơUƯuư"),
        new(Place.Below,    1.15f, "M0 25h0.1",                                      "AẠaạEẸeẹIỊiịOỌoọƠỢơợUỤuụƯỰưựYỴyỵ"),
        new(Place.Foot,     0.70f, "M0 -20L-5 30C75 35 75 125 -5 130C-30 131 -50 125 -65 115", "CÇcçGĢKĶkķLĻlļNŅnņRŖrŗSŞsşTŢtţ"),
        new(Place.Foot,     0.70f, "M60 -25C-15 20 -25 110 50 120C70 122 85 118 95 112",       "AĄaąEĘeęIĮiįUŲuų"),
    ];

    /// <summary>Korean fonts draw them as the brackets of Korean titles, far larger than the words that they enclose.</summary>
    static readonly Dictionary<Rune, string> quotes = new()
    {
        [new('«')] = "M-25 -130L-130 0L-25 130M130 -130L25 0L130 130",
        [new('»')] = "M25 -130L130 0L25 130M-130 -130L-25 0L-130 130",
    };

    const float Gap = 75f, QuoteAdvance = 430f, QuoteWeight = 0.75f;

    static readonly Dictionary<Rune, (Rune Plain, Mark Mark)> parts = new(
        from mark in marks
        from pair in mark.Letters.Chunk(2)
        select KeyValuePair.Create(new Rune(pair[1]), (new Rune(pair[0]), mark)));

    /// <summary>The letter from its parts, or null when it has none.</summary>
    /// <param name="read">Finds the shape of a plain letter.</param>
    public static Glyph? Compose(Rune letter, Func<Rune, Glyph?> read)
    {
        if (letter.Value == 'Đ')
            return read(new Rune('Ð'));    // another letter of the same shape
        if (letter.Value == '„')
            return Twice(read(new Rune(',')));
        if (!parts.TryGetValue(letter, out var found))
            return null;
        (Rune plain, Mark mark) = found;
        bool isAbove = mark.Place == Place.Above, isSecond = isAbove && parts.TryGetValue(plain, out var below) && below.Mark.Place == Place.Above;
        Glyph? glyph = parts.ContainsKey(plain) ? Compose(plain, read) : read(isAbove && plain.Value == 'i' ? new Rune('ı') : plain);
        if (glyph?.Outline is not { } shape || read(new Rune('l'))?.Outline is not { } stem)
            return null;
        SKPoint place = At(mark.Place, shape.TightBounds);
        SKPath drawn = Draw(mark.Strokes, mark.Weight * stem.TightBounds.Width, isSecond ? place + mark.AsSecond : place);
        return glyph with { Outline = shape.Op(drawn, SKPathOp.Union) };
    }

    /// <summary>The letter for which Korean fonts draw another one, or null for all that they draw well.</summary>
    /// <param name="read">Finds the shape of a plain letter.</param>
    public static Glyph? Replace(Rune letter, Func<Rune, Glyph?> read) => letter.Value == '\\' ? Mirror(read(new Rune('/'))) : ComposeQuote(letter, read);

    /// <summary>At the height of small letters.</summary>
    static Glyph? ComposeQuote(Rune letter, Func<Rune, Glyph?> read) =>
        quotes.TryGetValue(letter, out string? strokes) && read(new Rune('o'))?.Outline is { } small && read(new Rune('l'))?.Outline is { } stem
            ? new Glyph(QuoteAdvance, Draw(strokes, QuoteWeight * stem.TightBounds.Width, new SKPoint(QuoteAdvance / 2f, small.TightBounds.MidY)))
            : null;

    /// <summary>A backslash: Korean fonts have the sign of the won there, in the middle of each path on Windows.</summary>
    static Glyph? Mirror(Glyph? glyph)
    {
        glyph?.Outline?.Transform(SKMatrix.CreateScale(-1f, 1f, glyph.Advance / 2f, 0f));
        return glyph;
    }

    static Glyph? Twice(Glyph? glyph)
    {
        if (glyph?.Outline is not { } shape)
            return null;
        float step = shape.TightBounds.Width * 1.7f;
        using var both = new SKPathBuilder();
        both.AddPath(shape);
        both.AddPath(shape, step, 0f);
        return glyph with { Outline = both.Detach(), Advance = glyph.Advance + step };
    }

    static SKPoint At(Place place, SKRect letter) => place switch
    {
        Place.Above => new(letter.MidX, letter.Top - Gap),
        Place.Below => new(letter.MidX, letter.Bottom + Gap),
        Place.Foot => new(letter.MidX, letter.Bottom),
        _ => new(letter.Right, letter.Top),
    };

    static SKPath Draw(string strokes, float width, SKPoint place)
    {
        using var paint = new SKPaint
        {
            Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        };
        SKPath drawn = paint.GetFillPath(Pen.GetSvgPath(strokes))!;
        drawn.Transform(SKMatrix.CreateTranslation(place.X, place.Y));
        return drawn;
    }
}
