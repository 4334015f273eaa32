using System.Text;

namespace Vellicor.Desktop;

public sealed class KeyEventSorterTests
{
    /// <summary>
    /// The events of a frame are written as words. The first letter gives the kind of the event: x for a key press that the X server reports, k for
    /// one that SDL reports, e for unfinished text and t for finished text. A dot stands for a space. In the result, keys that write no letter are
    /// written in angle brackets.
    /// </summary>
    [Theory]
    // unfinished   events                    what reaches the text field

    // IBus takes every key while Korean is typed. Later it returns those that write no Korean letter.
    [InlineData("안", "x. e t안 e e",           "안 ")]
    [InlineData("안", "x. xd e t안 e e eㅇ",     "안 ")]
    [InlineData("안", "xs x! e t안 eㄴ e tㄴ e e", "안ㄴ!")]
    [InlineData("ㅋ", "xEnter e tㅋ e e",       "ㅋ<Enter>")]
    [InlineData("안", "xBackspace e아",         "")]
    [InlineData("ㅇ", "xBackspace e",          "")]
    [InlineData("",  "xBackspace e",          "<Backspace>")]
    [InlineData("",  "x1 x2 xd e e e e eㅇ",    "12")]

    // Older versions of IBus, and Fcitx, return these keys at once, before the word that they finish.
    [InlineData("안", "x. k. t. e t안 e e",     "안 ")]
    [InlineData("안", "x. k. t. xd t안 e eㅇ",   "안 ")]
    [InlineData("안", "xEnter kEnter t안 e",    "안<Enter>")]

    // macOS reports every key first, and then what the input method has made of it.
    [InlineData("안", "kEnter e t안",           "안<Enter>")]
    [InlineData("안", "kEnter e t안 kd eㅇ",     "안<Enter>")]
    [InlineData("안", "kBackspace e아",         "")]

    // In Chinese and Japanese, Enter only chooses a word.
    [InlineData("国", "xEnter e t国",           "国")]
    [InlineData("国", "kEnter e t国",           "国")]

    // Without an input method
    [InlineData("",  "xd kd td xBackspace kBackspace", "d<Backspace>")]
    [InlineData("",  "kd td kBackspace kEnter", "d<Backspace><Enter>")]
    public void Keys_and_letters_reach_the_field_in_the_order_in_which_they_were_typed(string unfinishedText, string eventWords, string expectedResult)
    {
        List<SdlEvent> events = [.. eventWords.Split(' ').Select(ReadEvent)];
        var result = new StringBuilder();
        foreach (SdlEvent sdlEvent in new KeyEventSorter().SortWithoutInputMethodKeys(events, wasComposing: unfinishedText.Length > 0))
        {
            if (sdlEvent.Type == SdlEventType.TextInput)
                result.Append(sdlEvent.Text);
            else if (sdlEvent.Type == SdlEventType.KeyDown && Enum.IsDefined(sdlEvent.Key))
                result.Append($"<{sdlEvent.Key}>");
        }
        Assert.Equal(expectedResult, result.ToString());
    }

    static SdlEvent ReadEvent(string word)
    {
        string content = word[1..].Replace('.', ' ');
        bool isNamedKey = content.Length > 1;
        SdlKey key = isNamedKey ? Enum.Parse<SdlKey>(content) : default;
        return word[0] switch
        {
            'x' => new SdlEvent { Type = SdlEventType.RawKeyPress, Key = key, LatinLetter = isNamedKey ? default : (byte)content[0] },
            'k' => new SdlEvent { Type = SdlEventType.KeyDown, Key = key },
            't' => SdlEvent.CreateText(SdlEventType.TextInput, content),
            _ => SdlEvent.CreateText(SdlEventType.TextEditing, content),
        };
    }
}
