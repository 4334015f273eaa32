using System.Text;

namespace Vellicor.Engine;

/// <summary>
/// Thai has no spaces between words, and a line may end before each vowel that is written in front of its syllable. The words in this list have such a vowel
/// inside, and are still kept whole.
/// </summary>
static class ThaiWords
{
    /// <summary>
    /// Thai words in which a line shouldn't end. Without this list, it could end before a vowel in the middle of them. They are words of the game's texts and
    /// the most usual ones of everyday language.
    /// </summary>
    const string Words =
        "กระเป๋า กระแทก กะโหลก กาแฟ กางเกง กำแพง กุญแจ กลาดิเอเตอร์ ขอโทษ ขอบใจ ความเร็ว คะแนน จอมเวท ชั่วโมง ชาเลนเจอร์ ซิลเวอร์ ซ็อกเก็ต " +
        "ดอกไม้ ดันเจี้ยน ดาเมจ ดาวน์โหลด ดีใจ ดำเนิน ตกใจ ตะโกน ตัวเลข ตั้งแต่ ตำแหน่ง ตีเหล็ก ทะเล ทั่วไป ทำไม นักเรียน นักเวท น้ำแข็ง บัฟเฟอร์ " +
        "ปฏิเสธ ประเภท ประโยค ปุโรหิต พิเศษ มอนสเตอร์ มาสเตอร์ มือใหม่ ยกเลิก ยกเว้น ระเบิด ระยะเวลา รองเท้า รายละเอียด รีเซ็ต ล้มเหลว ลงโทษ " +
        "วิดีโอ สเตตัส สเปก สบายใจ สะเทือน สำเนา สำเร็จ สมุนไพร หัวใจ อเวจี อะไร อัตโนมัติ อัปเกรด อัปเดต อัปเลเวล อาร์ติแฟกต์ อีเทอร์เนียม อีเมล " +
        "อีเวนต์ อินเทอร์เน็ต ออโต้ ออนไลน์ ออฟไลน์ ฮีโร่ ฮีลเลอร์ เกียรติยศ เงื่อนไข เซิร์ฟเวอร์ เดสก์ท็อป เติบโต เปอร์เซ็นต์ เล่นแร่แปรธาตุ เลเวล เสริมแกร่ง " +
        "เอฟเฟกต์ แข็งแกร่ง แชมเปี้ยน แน่ใจ แม่นยำ ใกล้เคียง โปรแกรม โปรไฟล์ โฟลเดอร์ ไดรเวอร์ ไทเทเนียม ไทม์แมชชีน ไอเทม";

    /// <summary>The listed words, each divided before a vowel at which a line could end. A word with two such vowels is there twice.</summary>
    static readonly (string Head, string Tail)[] dividedWords = [.. Words.Split(' ').SelectMany(DivideWord)];

    /// <summary>Whether a letter is a Thai vowel that is written before the consonant of its syllable.</summary>
    public static bool IsLeadingVowel(Rune letter) => letter.Value is >= 0x0E40 and <= 0x0E44;

    /// <summary>Whether the position before a letter lies inside one of the listed Thai words, so that a line shouldn't end there.</summary>
    public static bool IsWithinWord(List<FormattedLetter> letters, int index)
    {
        foreach ((string head, string tail) in dividedWords)
            if (StandsAt(letters, index - head.Length, head) && StandsAt(letters, index, tail))
                return true;
        return false;
    }

    static IEnumerable<(string Head, string Tail)> DivideWord(string word) =>
        from i in Enumerable.Range(1, word.Length - 1)
        where IsLeadingVowel(new Rune(word[i]))
        select (word[..i], word[i..]);

    static bool StandsAt(List<FormattedLetter> letters, int index, string expected)
    {
        if (index < 0 || index + expected.Length > letters.Count)
            return false;
        for (int i = 0; i < expected.Length; i++)
            if (letters[index + i].Rune.Value != expected[i])
                return false;
        return true;
    }
}
