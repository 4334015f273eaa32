using System.Text;

namespace Vellicor.Desktop;

public sealed class KeyEventSorterTests
{
    /// <summary>
    /// While Korean is typed, IBus takes every key, which is then only known as "raw". Later it returns those that write no Korean letter. "text" is finished
    /// text, and "end" is the end of an unfinished one.
    /// </summary>
    [Theory]
    //          unfinished  events                                                       field gets
    [InlineData("안",       "raw:Space end text:안 end end",                             "안 ")]
    [InlineData("안",       "raw:Space raw:d end text:안 end end unfinished:ㅇ",         "안 ")]
    [InlineData("안",       "raw:s raw:! end text:안 unfinished:ㄴ end text:ㄴ end end", "안ㄴ!")]
    [InlineData("ㅋ",       "raw:Enter end text:ㅋ end end",                             "ㅋ<Enter>")]
    [InlineData("안",       "raw:Backspace unfinished:아",                               "")]
    [InlineData("ㅇ",       "raw:Backspace end",                                         "")]
    [InlineData("",         "raw:Backspace end",                                         "<Backspace>")]
    [InlineData("",         "raw:1 raw:2 raw:d end end end end unfinished:ㅇ",           "12")]
    public void With_IBus_keys_and_Korean_letters_reach_the_field_in_the_order_in_which_they_were_typed(string unfinishedText, string events, string result) =>
        Assert.Equal(result, SendToField(unfinishedText, events));

    /// <summary>
    /// Fcitx and older versions of IBus return a key at once, before the word that it finishes. Each key is reported twice: as "raw" by the X server, and as
    /// "key". "text" is finished text, and "end" is the end of an unfinished one.
    /// </summary>
    [Theory]
    //          unfinished  events                                                            field gets
    [InlineData("안",       "raw:Space key:Space text:Space end text:안 end end",             "안 ")]
    [InlineData("안",       "raw:Space key:Space text:Space raw:d text:안 end unfinished:ㅇ", "안 ")]
    [InlineData("안",       "raw:Enter key:Enter text:안 end",                                "안<Enter>")]
    public void With_Fcitx_a_key_reaches_the_field_after_the_word_that_it_finishes(string unfinishedText, string events, string result) =>
        Assert.Equal(result, SendToField(unfinishedText, events));

    /// <summary>
    /// macOS reports every key first, and then what the input method has made of it. "text" is finished text, and "end" is the end of an unfinished one.
    /// </summary>
    [Theory]
    //          unfinished  events                                       field gets
    [InlineData("안",       "key:Enter end text:안",                     "안<Enter>")]
    [InlineData("안",       "key:Enter end text:안 key:d unfinished:ㅇ", "안<Enter>")]
    [InlineData("안",       "key:Backspace unfinished:아",               "")]
    public void On_macOS_a_key_reaches_the_field_after_the_word_that_it_finishes(string unfinishedText, string events, string result) =>
        Assert.Equal(result, SendToField(unfinishedText, events));

    /// <summary>Linux reports the key as "raw", and macOS as "key".</summary>
    [Theory]
    [InlineData("raw:Enter end text:国")]
    [InlineData("key:Enter end text:国")]
    public void In_Chinese_and_Japanese_Enter_only_chooses_a_word_and_doesnt_reach_the_field(string events) =>
        Assert.Equal("国", SendToField(unfinishedText: "国", events));

    /// <summary>On Linux, each key is reported twice: as "raw" by the X server, and as "key".</summary>
    [Theory]
    [InlineData("raw:d key:d text:d raw:Backspace key:Backspace", "d<Backspace>")]
    [InlineData("key:d text:d key:Backspace key:Enter",           "d<Backspace><Enter>")]
    public void Without_an_input_method_each_key_reaches_the_field_once(string events, string result) =>
        Assert.Equal(result, SendToField(unfinishedText: "", events));

    /// <summary>Sorts the events of a frame.</summary>
    /// <returns>The text that the field gets. Keys that write no letter are in angle brackets.</returns>
    static string SendToField(string unfinishedText, string eventWords)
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
        return result.ToString();
    }

    /// <param name="word">The kind of the event and its key or text, such as "raw:Enter" or "text:안".</param>
    static SdlEvent ReadEvent(string word)
    {
        string[] parts = word.Split(':');
        string content = parts[^1] == "Space" ? " " : parts[^1];
        bool isNamedKey = Enum.TryParse(content, out SdlKey key) && content.Length > 1;
        return parts[0] switch
        {
            "raw" => new SdlEvent { Type = SdlEventType.RawKeyPress, Key = isNamedKey ? key : default, LatinLetter = isNamedKey ? default : (byte)content[0] },
            "key" => new SdlEvent { Type = SdlEventType.KeyDown, Key = isNamedKey ? key : default },
            "text" => SdlEvent.CreateText(SdlEventType.TextInput, content),
            "unfinished" => SdlEvent.CreateText(SdlEventType.TextEditing, content),
            "end" => SdlEvent.CreateText(SdlEventType.TextEditing, ""),
            _ => throw new ArgumentException($"There is no event {word}."),
        };
    }
}
