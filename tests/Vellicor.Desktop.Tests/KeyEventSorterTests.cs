using System.Text;

namespace Vellicor.Desktop;

public sealed class KeyEventSorterTests
{
    /// <summary>
    /// What reaches the field of all that happens in one frame. A word says that the X server has told of a key (x), that SDL has (k),
    /// that letters are unfinished (e) or finished (t); a dot is a space.
    /// </summary>
    [Theory]
    // IBus takes each key in its Korean mode, and gives back what isn't a letter.
    [InlineData("안", "x. e t안 e e", "안 ")]
    [InlineData("안", "x. xd e t안 e e eㅇ", "안 ")]
    [InlineData("안", "xs x! e t안 eㄴ e tㄴ e e", "안ㄴ!")]
    [InlineData("ㅋ", "xEnter e tㅋ e e", "ㅋ<Enter>")]
    [InlineData("안", "xBackspace e아", "")]
    [InlineData("ㅇ", "xBackspace e", "")]
    [InlineData("", "xBackspace e", "<Backspace>")]
    [InlineData("", "x1 x2 xd e e e e eㅇ", "12")]
    // Its older versions and Fcitx give them back at once, before the word that they finish.
    [InlineData("안", "x. k. t. e t안 e e", "안 ")]
    [InlineData("안", "x. k. t. xd t안 e eㅇ", "안 ")]
    [InlineData("안", "xEnter kEnter t안 e", "안<Enter>")]
    // macOS says every key, then what has become of it.
    [InlineData("안", "kEnter e t안", "안<Enter>")]
    [InlineData("안", "kEnter e t안 kd eㅇ", "안<Enter>")]
    [InlineData("안", "kBackspace e아", "")]
    // In other languages a key chooses a word.
    [InlineData("国", "xEnter e t国", "国")]
    [InlineData("国", "kEnter e t国", "国")]
    // Without input help
    [InlineData("", "xd kd td xBackspace kBackspace", "d<Backspace>")]
    [InlineData("", "kd td kBackspace kEnter", "d<Backspace><Enter>")]
    public void Keys_and_letters_come_in_the_order_in_which_they_were_typed(string unfinished, string happened, string reached)
    {
        var typed = new StringBuilder();
        foreach (SdlEvent next in new KeyEventSorter().Sort([.. happened.Split(' ').Select(Read)], unfinished.Length > 0))
        {
            if (next.Type == SdlEventType.TextInput)
                typed.Append(next.Text);
            else if (next.Type == SdlEventType.KeyDown && Enum.IsDefined(next.Key))
                typed.Append($"<{next.Key}>");
        }
        Assert.Equal(reached, typed.ToString());
    }

    static SdlEvent Read(string word)
    {
        string what = word[1..].Replace('.', ' ');
        SdlKey key = what.Length > 1 ? Enum.Parse<SdlKey>(what) : default;
        return word[0] switch
        {
            'x' => new SdlEvent { Type = SdlEventType.System, Key = key, LatinLetter = key == default ? (byte)what[0] : default },
            'k' => new SdlEvent { Type = SdlEventType.KeyDown, Key = key },
            't' => SdlEvent.CreateText(SdlEventType.TextInput, what),
            _ => SdlEvent.CreateText(SdlEventType.TextEditing, what),
        };
    }
}
