using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

public sealed class LetterTests
{
    [Fact]
    public void A_korean_font_is_installed() =>
        Assert.True(LetterBook.CanDraw(new Rune('가')), "No font on this machine has Hangul. Debian: apt install fonts-nanum");

    /// <summary>There are 11,172 Korean syllables, of which every seventh is tried.</summary>
    [Fact]
    public void No_korean_syllable_is_blank()
    {
        for (char syllable = '가'; syllable <= '힣'; syllable += (char)7)
        {
            bool isVisible = LetterBook.CanDraw(new Rune(syllable)) && LetterBook.Find(new Rune(syllable), 20f) is not null;

            Assert.True(isVisible, $"{syllable} is blank");
        }
    }

    /// <summary>In another font, a letter would have another width, and a word would look patched together.</summary>
    /// <param name="pairs">Letters with an accent, each followed by the same letter without it.</param>
    [Theory]
    [InlineData("ÄAÖOÜUäaöoüu")]
    [InlineData("ąaćcęeńnóośsźzżzŚSŻZ")]
    [InlineData("ÇCĞGİIŞSçcğgşs")]
    [InlineData("áaàaâaãaéeèeêeíıîıïıñnõoôoúuùuûuåaÅA")]
    [InlineData("ấaầaẩaẫaậaăaắaặaẻeẽeềeểeễeệeịiỉıọoỏoốoộoơoớoợoụuủuưuứuựuỳyỵyỷyỹy")]
    public void Letters_with_accents_are_as_wide_as_those_without(string pairs)
    {
        foreach (char[] pair in pairs.Chunk(2))
        {
            char accentedLetter = pair[0];
            char plainLetter = pair[1];

            Assert.Equal(LetterBook.GetAdvance(new Rune(plainLetter), 20f), LetterBook.GetAdvance(new Rune(accentedLetter), 20f));
            Assert.True(CountInkPixels(accentedLetter) > CountInkPixels(plainLetter), $"{accentedLetter} has no accent");
        }
    }

    [Theory]
    [InlineData('«')]
    [InlineData('»')]
    public void Quotation_marks_are_no_taller_than_small_letters(char mark)
    {
        SKRect markBounds = LetterBook.Find(new Rune(mark), 100f)!.Bounds;
        SKRect letterBounds = LetterBook.Find(new Rune('o'), 100f)!.Bounds;

        Assert.InRange(markBounds.Top, letterBounds.Top, letterBounds.Bottom);
        Assert.InRange(markBounds.Bottom, letterBounds.Top, letterBounds.Bottom);
    }

    /// <summary>Korean fonts have the sign of the won in place of the backslash.</summary>
    [Fact]
    public void A_backslash_leans_as_far_back_as_a_slash_does_forward()
    {
        Assert.InRange(GetLean('/'), 5f, 50f);
        Assert.Equal(-GetLean('/'), GetLean('\\'), 1f);
    }

    /// <summary>How many pixels the ink lies to the right of the middle, at a quarter of the letter's height from its top.</summary>
    static double GetLean(char letter)
    {
        using SKImage image = LetterBook.Find(new Rune(letter), 100f)!.Render(1f);
        using SKPixmap pixels = image.PeekPixels();
        int y = image.Height / 4;
        double inkCenter = Enumerable.Range(0, image.Width).Where(x => pixels.GetPixelColor(x, y).Alpha > 127).Average();
        return inkCenter - (image.Width - 1) / 2.0;
    }

    /// <summary>The tone moves aside on a tall letter such as the second one.</summary>
    [Theory]
    [InlineData('ก')]
    [InlineData('ป')]
    public void A_thai_tone_stands_on_its_letter_or_on_the_vowel_there(char letter)
    {
        const string tone = "่";
        const string vowel = "ี";

        Assert.True(GetTop(tone) < GetTop(""), "The tone doesn't stand on the letter.");
        Assert.True(GetTop(vowel + tone) < GetTop(vowel), "The tone doesn't stand on the vowel.");
        Assert.True(GetTop(vowel + tone) < GetTop(tone), "The vowel doesn't lift the tone.");

        float GetTop(string marks) => LetterBook.Find(new Rune(letter), 100f, combiningMarks: marks)!.Bounds.Top;
    }

    [Fact]
    public void Thai_marks_make_no_letter_wider() =>
        Assert.Equal(LetterBook.GetAdvance(new Rune('ก'), 100f), LetterBook.GetAdvance(new Rune('ก'), 100f, "ี่"), 0.1f);

    static int CountInkPixels(char letter)
    {
        using SKImage image = LetterBook.Find(new Rune(letter), 40f)!.Render(1f);
        using SKPixmap pixels = image.PeekPixels();
        return pixels.GetPixelSpan<uint>().ToArray().Count(pixel => pixel >> 24 > 127);    // the highest byte is alpha
    }

    [Theory]
    //          size    outline
    [InlineData(20f,    0f,   false)]
    [InlineData(17.25f, 3.5f, true)]
    [InlineData(41.6f,  7f,   true)]
    public void Nothing_of_a_letter_is_cut_off_at_the_edge_of_its_picture(float size, float outline, bool isBold)
    {
        foreach (Rune letter in "한웅WjgÅ,|Жấ始".EnumerateRunes())
        {
            using SKImage picture = LetterBook.Find(letter, size, outline, isBold)!.Render(2f);

            Assert.False(ReachesEdge(picture), $"{letter}");
        }
    }

    static bool ReachesEdge(SKImage picture)
    {
        using SKPixmap pixels = picture.PeekPixels();
        int right = picture.Width - 1;
        int bottom = picture.Height - 1;
        return Enumerable.Range(0, picture.Width).Any(x => HasInk(x, 0) || HasInk(x, bottom))
            || Enumerable.Range(0, picture.Height).Any(y => HasInk(0, y) || HasInk(right, y));

        bool HasInk(int x, int y) => pixels.GetPixelColor(x, y).Alpha > 0;
    }
}
