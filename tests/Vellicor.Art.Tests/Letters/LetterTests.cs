using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

public sealed class LetterTests
{
    [Fact]
    public void A_korean_font_is_installed() =>
        Assert.True(LetterBook.CanDraw(new Rune('가')), "No font on this machine has Hangul. Debian: apt install fonts-nanum");

    [Fact]
    public void Every_korean_syllable_can_be_seen()
    {
        for (char syllable = '가'; syllable <= '힣'; syllable += (char)7)
            Assert.True(LetterBook.CanDraw(new Rune(syllable)) && LetterBook.Find(new Rune(syllable), 20f) is not null, $"{syllable} is blank");
    }

    [Theory]
    // Each letter with an accent, then the plain one.
    [InlineData("ÄAÖOÜUäaöoüu")]
    [InlineData("ąaćcęeńnóośsźzżzŚSŻZ")]
    [InlineData("ÇCĞGİIŞSçcğgşs")]
    [InlineData("áaàaâaãaéeèeêeíıîıïıñnõoôoúuùuûuåaÅA")]
    [InlineData("ấaầaẩaẫaậaăaắaặaẻeẽeềeểeễeệeịiỉıọoỏoốoộoơoớoợoụuủuưuứuựuỳyỵyỷyỹy")]
    public void Letters_with_accents_are_of_the_same_hand_as_plain_ones(string pairs)
    {
        foreach (char[] pair in pairs.Chunk(2))
        {
            Assert.Equal(LetterBook.GetAdvance(new Rune(pair[1]), 20f), LetterBook.GetAdvance(new Rune(pair[0]), 20f));
            Assert.True(Ink(pair[0]) > Ink(pair[1]), $"{pair[0]} has no mark");
        }
    }

    [Theory]
    [InlineData('«')]
    [InlineData('»')]
    public void Quotation_marks_are_no_taller_than_small_letters(char mark)
    {
        SKRect box = LetterBook.Find(new Rune(mark), 100f)!.Bounds, small = LetterBook.Find(new Rune('o'), 100f)!.Bounds;
        Assert.InRange(box.Top, small.Top, small.Bottom);
        Assert.InRange(box.Bottom, small.Top, small.Bottom);
    }

    /// <summary>Korean fonts have the sign of the won in its place.</summary>
    [Fact]
    public void A_backslash_leans_as_far_back_as_a_slash_does_forward()
    {
        Assert.InRange(Lean('/'), 5f, 50f);
        Assert.Equal(-Lean('/'), Lean('\\'), 1f);

        // How far right of the middle the ink is, at a quarter of the height.
        static double Lean(char letter)
        {
            using SKImage image = LetterBook.Find(new Rune(letter), 100f)!.Render(1f);
            using SKPixmap pixels = image.PeekPixels();
            return Enumerable.Range(0, image.Width).Where(x => pixels.GetPixelColor(x, image.Height / 4).Alpha > 127).Average() - (image.Width - 1) / 2.0;
        }
    }

    [Theory]
    [InlineData('ก')]
    [InlineData('ป')]    // tall: its tone moves aside
    public void A_thai_tone_stands_on_its_letter_or_on_the_vowel_there(char letter)
    {
        float plain = Top(""), tone = Top("่"), vowel = Top("ี"), both = Top("ี่");
        Assert.True(plain > tone && vowel > both && tone > both, $"{plain} {tone} {vowel} {both}");
        Assert.Equal(LetterBook.GetAdvance(new Rune(letter), 100f), LetterBook.GetAdvance(new Rune(letter), 100f, "ี่"), 0.1f);

        float Top(string carried) => LetterBook.Find(new Rune(letter), 100f, combiningMarks: carried)!.Bounds.Top;
    }

    static int Ink(char letter)
    {
        using SKImage image = LetterBook.Find(new Rune(letter), 40f)!.Render(1f);
        using SKPixmap pixels = image.PeekPixels();
        return pixels.GetPixelSpan<uint>().ToArray().Count(pixel => pixel >> 24 > 127);
    }

    [Theory]
    [InlineData(20f, 0f, false)]
    [InlineData(17.25f, 3.5f, true)]
    [InlineData(41.6f, 7f, true)]
    public void Nothing_of_a_letter_is_cut_off(float size, float outline, bool heavy)
    {
        foreach (Rune letter in "한웅WjgÅ,|Жấ始".EnumerateRunes())
        {
            using SKImage image = LetterBook.Find(letter, size, outline, heavy)!.Render(2f);
            using SKPixmap pixels = image.PeekPixels();
            for (int x = 0; x < image.Width; x++)
                Assert.True(pixels.GetPixelColor(x, 0).Alpha + pixels.GetPixelColor(x, image.Height - 1).Alpha == 0, $"{letter}");
            for (int y = 0; y < image.Height; y++)
                Assert.True(pixels.GetPixelColor(0, y).Alpha + pixels.GetPixelColor(image.Width - 1, y).Alpha == 0, $"{letter}");
        }
    }
}
