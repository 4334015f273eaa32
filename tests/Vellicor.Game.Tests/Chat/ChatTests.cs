using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The chat, and a server whose answers come when they like.</summary>
public sealed class ChatTests : IDisposable
{
    readonly ShellPlay play = new();

    static ChatManager Chat => ChatManager.Instance;
    static InputField Field => MainMenu.Instance.Cover.GetComponentsInChildren<InputField>().First();
    static IEnumerable<int> Shown => MainMenu.Instance.Cover.GetComponentsInChildren<ChatItem>().Where(item => !item.Object.IsDestroyed).Select(item => item.Chat.chatNo);

    public void Dispose() => play.Dispose();

    [Fact]
    public void Late_and_repeated_answers_bring_each_line_once_and_only_to_its_channel()
    {
        Chat.Init();
        Chat.SetShow(show: true, -1);
        Chat.ChangeLangeuage("KR");
        int first = Last;
        play.Step(10.1f);
        int second = Last;
        Assert.NotEqual(first, second);
        Chat.ChangeLangeuage("EN");
        int english = Last;
        Answer(second, 1, 2);
        Assert.Empty(Shown);
        Answer(english, 7);
        Assert.Equal([7], Shown);
        Chat.ChangeLangeuage("KR");
        Answer(first, 1, 2, 3);
        Assert.Equal([1, 2, 3], Shown);
        Assert.Contains("\"lastChatNo\":2", DataOf(Last), StringComparison.Ordinal);
    }

    [Fact]
    public void Whom_the_player_has_blocked_is_neither_seen_nor_asked_for_again()
    {
        Chat.SetShow(show: true, -1);
        Answer(Last, 1, 2);
        BlockListManager.Instance.AddBlockList(userNo: 1002, "", portrait: 1);
        Assert.Equal([1], Shown);
        BlockListManager.Instance.AddBlockList(userNo: 1001, "", portrait: 1);
        Assert.Empty(Shown);
        play.Step(10.1f);
        Assert.Contains("\"lastChatNo\":2", DataOf(Last), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("EN", true)]
    [InlineData("kr", true)]
    [InlineData("US", true)]
    [InlineData("419", false)]    // Latin America
    public void Countries_and_languages_have_channels(string code, bool exists) => Assert.Equal(exists, SelectLanguage.IsInLanguage(code));

    /// <summary>What couldn't be sent stays in the field; what was sent leaves it, and what was written meanwhile stays too.</summary>
    [Fact]
    public void A_message_leaves_the_field_when_the_server_has_it()
    {
        Chat.SetShow(show: true, -1);
        Field.Text = "two <b>shields</b>\nand patience";
        Field.Press(EditKey.Enter);
        Assert.Contains("\"message\":\"two shields<br>and patience\"", DataOf(Last), StringComparison.Ordinal);
        int asked = play.Server.Requests.Count;
        Field.Press(EditKey.Enter);
        Assert.Equal(asked, play.Server.Requests.Count);    // one at a time
        play.Server.Answer("", error: "500");
        Assert.StartsWith("two", Field.Text, StringComparison.Ordinal);
        Field.Press(EditKey.Enter);
        Field.Type("!");
        play.Server.Answer("""{"no":12}""".ToZip());
        Assert.Equal("!", Field.Text);
    }

    /// <summary>New lines come into view, but not while the player reads older ones. The oldest leave without a jump.</summary>
    [Fact]
    public void The_list_follows_the_talk_unless_the_player_reads()
    {
        Chat.SetShow(show: true, -1);
        play.Touch(new Vector2(360f, 700f));    // there is nothing yet that one could read
        Hear([.. Enumerable.Range(1, 100)]);
        ScrollPanel list = MainMenu.Instance.Cover.GetComponentsInChildren<ScrollPanel>().First();
        play.Step(1f);
        Assert.Equal(list.MaxOffset, list.Offset);
        play.World.Pointer.Move(new Vector2(360f, 700f));
        play.World.Pointer.Wheel(10f);
        play.Step(2f);
        ChatItem read = MainMenu.Instance.Cover.GetComponentsInChildren<ChatItem>().First(item => item.Chat.chatNo == 80);
        float place = read.Object.GetCanvasBounds().Y;
        Hear(101, 102);
        play.Step(1f);
        Assert.Equal((place, 100), (read.Object.GetCanvasBounds().Y, Shown.Count()));
        play.Step(3f);
        Hear(103);
        play.Step(1f);
        Assert.Equal(list.MaxOffset, list.Offset);
    }

    [Theory]
    [InlineData(5, 20, 0, "Mirael 2025-12-31 23:00:00", "2025-12-31 23:00:00")]
    [InlineData(5, 20, 2, "(2nd) Mirael 02-28 11:00:00", "2026-02-28 11:00:00")]
    [InlineData(5, 20, 11, "(11th) Mirael 02-28 11:00:00", "2026-02-28 11:00:00")]
    [InlineData(5, 3, 1, "[{0} - 1st] Mirael 02-28 11:00:00", "2026-02-28 11:00:00")]
    [InlineData(5, 3, 0, "[{0}] Mirael 02-28 11:00:00", "2026-02-28 11:00:00")]
    [InlineData(77, 3, 1, "(1st) Mirael 02-28 11:00:00", "2026-02-28 11:00:00")]
    public void A_line_says_who_from_where_and_when(int userNo, int mainServer, int ranking, string header, string date)
    {
        play.World.SetService<IMachine>(new HeadlessDesktop { Language = "en" });
        var line = new ChatInfo { userNo = userNo, userNickname = "Mirael", mainServer = mainServer, ranking = ranking, date = date };
        Assert.Equal(string.Format(header, Util.GetMainServerName(mainServer)), ChatItem.GetHeader(line, isOwn: userNo == DataManager.GetUserNo()));
    }

    [Theory]
    [InlineData("ko", "", "", "KR EN +", "KR")]
    [InlineData("ko", "us", "US", "KR EN US +", "KR")]
    [InlineData("de", "at", "US", "EN DE US", "DE")]
    [InlineData("it", "xx", "xx", "EN +", "EN")]
    [InlineData("id", "id", "", "EN ID +", "ID")]
    public void The_bar_offers_the_languages_near_the_player(string language, string location, string other, string bar, string active)
    {
        play.World.SetService<IMachine>(new HeadlessDesktop { Language = language });
        DataManager.Instance.userData.userSaveData.location = location;
        play.World.Settings.SetText("20OtherLang1", other);
        Chat.Init();
        Chat.SetShow(show: true, -1);
        string[] offered = [.. MainMenu.Instance.Cover.GetComponentsInChildren<LanguageItem>().Where(item => !item.Object.IsDestroyed).Select(item => item.GetLanguage())];
        Assert.Equal((bar, active), (string.Join(' ', offered.Select(lang => lang.Length > 0 ? lang : "+")), Chat.GetActiveLanguage(justCheckInList: true)));
    }

    [Theory]
    [InlineData("two <b>shields</b>\nand patience", "two shields\r\nand patience")]
    [InlineData("a\r\nb\rc", "a\r\nb\r\nc")]
    public void A_text_without_markup_keeps_its_lines(string text, string plain) => Assert.Equal(plain, ChatManager.TextToPlain(text));

    [Fact]
    public void A_language_that_was_chosen_elsewhere_begins_the_list_anew_once()
    {
        Chat.SetShow(show: true, -1);
        Chat.ChangeLangeuage("KR");
        int asked = play.Server.Requests.Count;
        foreach (string language in (string[])["KR", "EN", "EN", "KR"])
            Chat.ChangedLanguage(language);
        Assert.Equal(asked + 2, play.Server.Requests.Count);
    }

    int Last => play.Server.Requests.Count - 1;

    string DataOf(int request) => play.Server.Requests[request].Form.First(field => field.Key == "Data").Value.ToUnZip();

    void Answer(int request, params int[] numbers) => play.Server.Answer(Json.Write(Lines(numbers)).ToZip(), request: request);

    static void Hear(params int[] numbers) => NormalChatManager.Instance.GetChannel(Chat.GetActiveLanguage(justCheckInList: false))
        .OnResult(eServerAPIType.RequestChatList, eServerResult.OK, Lines(numbers));

    /// <summary>Each by somebody else.</summary>
    static ChatListClass Lines(int[] numbers) => new()
    {
        chatList = [.. numbers.Select(no => new ChatInfo { chatNo = no, userNo = 1000 + no, userNickname = $"{no}", message = "?", date = "2026-03-01 11:00:00" })],
    };
}
