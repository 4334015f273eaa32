using System.Text;

namespace Vellicor.Engine;

/// <summary>Thai has no spaces between words. Where one begins, only somebody who knows it can tell: no line ends within these.</summary>
static class ThaiWords
{
    /// <summary>Words of the game and of everyday talk in which a syllable begins with a vowel sign, as new lines can.</summary>
    const string Words =
        "กระเป๋า กระแทก กะโหลก กาแฟ กางเกง กำแพง กุญแจ กลาดิเอเตอร์ ขอโทษ ขอบใจ ความเร็ว คะแนน จอมเวท ชั่วโมง ชาเลนเจอร์ ซิลเวอร์ ซ็อกเก็ต " +
        "ดอกไม้ ดันเจี้ยน ดาเมจ ดาวน์โหลด ดีใจ ดำเนิน ตกใจ ตะโกน ตัวเลข ตั้งแต่ ตำแหน่ง ตีเหล็ก ทะเล ทั่วไป ทำไม นักเรียน นักเวท น้ำแข็ง บัฟเฟอร์ " +
        "ปฏิเสธ ประเภท ประโยค ปุโรหิต พิเศษ มอนสเตอร์ มาสเตอร์ มือใหม่ ยกเลิก ยกเว้น ระเบิด ระยะเวลา รองเท้า รายละเอียด รีเซ็ต ล้มเหลว ลงโทษ " +
        "วิดีโอ สเตตัส สเปก สบายใจ สะเทือน สำเนา สำเร็จ สมุนไพร หัวใจ อเวจี อะไร อัตโนมัติ อัปเกรด อัปเดต อัปเลเวล อาร์ติแฟกต์ อีเทอร์เนียม อีเมล " +
        "อีเวนต์ ออโต้ ออนไลน์ ออฟไลน์ ฮีโร่ ฮีลเลอร์ เกียรติยศ เงื่อนไข เซิร์ฟเวอร์ เดสก์ท็อป เติบโต เปอร์เซ็นต์ เล่นแร่แปรธาตุ เลเวล เสริมแกร่ง " +
        "เอฟเฟกต์ แข็งแกร่ง แชมเปี้ยน แน่ใจ แม่นยำ ใกล้เคียง โปรแกรม โปรไฟล์ โฟลเดอร์ ไดรเวอร์ ไทเทเนียม ไทม์แมชชีน ไอเทม";

    static readonly (string Head, string Tail)[] parts = [.. Words.Split(' ').SelectMany(Parts)];

    public static bool IsOpeningVowel(Rune letter) => letter.Value is >= 0x0E40 and <= 0x0E44;

    public static bool IsWithin(List<FormattedLetter> letters, int place)
    {
        foreach ((string head, string tail) in parts)
            if (Stands(head, letters, place - head.Length) && Stands(tail, letters, place))
                return true;
        return false;
    }

    static IEnumerable<(string Head, string Tail)> Parts(string word) =>
        from i in Enumerable.Range(1, word.Length - 1)
        where IsOpeningVowel(new Rune(word[i]))
        select (word[..i], word[i..]);

    static bool Stands(string part, List<FormattedLetter> letters, int place)
    {
        if (place < 0 || place + part.Length > letters.Count)
            return false;
        for (int i = 0; i < part.Length; i++)
            if (letters[place + i].Rune.Value != part[i])
                return false;
        return true;
    }
}
