using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public sealed class ChatEveningTests : IDisposable
{
    /// <summary>In seconds. In each frame the chat asks for new lines, and in the next one it has them.</summary>
    const float Hour = 3600f, Frame = 10f;

    const string Guild = "guild";

    /// <summary>What the server has told somebody who asks for all lines again and again, by channel.</summary>
    readonly Dictionary<string, Dictionary<string, int>> said = [];

    Headless play = Headless.NewGame(seed: 5);

    static ChatManager Chat => ChatManager.Instance;
    static InputField Field => MainMenu.Instance.Cover.GetComponentsInChildren<InputField>().First();
    static UserGuildData Guilds => DataManager.Instance.userData.userGuildData;

    static List<ChatInfo> Shown => [.. MainMenu.Instance.Cover.GetComponentsInChildren<ChatItem>().Where(item => !item.Object.IsDestroyed).Select(item => item.Chat)];

    public void Dispose() => play.Dispose();

    [Fact]
    public void Every_line_of_an_evening_is_seen_once_and_in_its_channel()
    {
        play.TouchToStart();
        Chat.SetShow(show: true, -1);
        Read("KR", hours: 0.25f);
        for (int i = 0; i < 6; i++)
            Say($"안녕하세요 {i}");
        Read("KR", hours: 0.25f);
        Read("EN", hours: 0.25f);

        IWeb web = play.World.GetService<IWeb>();
        play.World.SetService<IWeb>(new NoServer());
        Say("Is anybody there?");
        Live(hours: 0.25f);
        Assert.Equal("Is anybody there?", Field.Text);
        play.World.SetService(web);
        Say(Field.Text);
        Read("EN", hours: 0.25f);
        Read("KR", hours: 0.25f);
        Assert.Single(Shown, line => line.message == "안녕하세요 3");

        int blocked = Shown.First(line => line.userNo != DataManager.GetUserNo()).userNo;
        BlockListManager.Instance.AddBlockList(blocked, "", portrait: 1);
        Read("KR", hours: 0.25f, blocked);

        Found("등불지기");
        Chat.SetShow(show: false, -1);
        Chat.SetShow(show: true, (int)eChatType.Guild);
        Say("첫 번째 길드");
        Read(Guild, hours: 1f);
        Leave();
        const float wait = CommonDefinition.GUILD_REJOIN_DELAY_HOUR + 1f;
        Live(wait, frame: Hour);
        Found("새벽별");
        said.Remove(Guild);
        Chat.SetShow(show: true, (int)eChatType.Guild);
        Say("두 번째 길드");
        Read(Guild, hours: 1f);

        play = play.StartAgain(hoursLater: 0.5f);
        play.TouchToStart();
        said.Clear();
        Chat.SetShow(show: true, -1);
        Assert.Equal(eChatType.Guild, Chat.GetCurrentSelectedChatType());
        Read(Guild, hours: 0.25f);
        Chat.SetShow(show: false, -1);
        Chat.SetShow(show: true, (int)eChatType.Normal);
        Read("KR", hours: 0.25f, blocked);
    }

    /// <summary>Looks at a channel for some time, and compares what is seen with what was said before and after it.</summary>
    void Read(string channel, float hours, int blocked = 0)
    {
        if (channel != Guild)
            Chat.ChangeLangeuage(channel);
        Listen(channel);
        const float pause = 0.25f;
        for (float read = 0f; read < hours; read += pause)
        {
            Live(pause);
            Listen(channel);
        }
        string[] before = Said();
        Live(2f * Frame / Hour);
        string[] seen = [.. Shown.Select(Key)];
        Listen(channel);
        Assert.NotEmpty(seen);
        Assert.Empty(before.Except(seen));
        Assert.Empty(seen.Except(Said()));
        Assert.Equal(seen, seen.Distinct());
        Assert.Equal(Shown.Select(line => line.date).Order(), Shown.Select(line => line.date));

        string[] Said() => [.. said[channel].Where(line => line.Value != blocked).Select(line => line.Key)];
    }

    void Listen(string channel)
    {
        var witness = new Witness();
        if (channel == Guild)
            WWWManager.Instance.CallServerAPI(witness, eServerAPIType.RequestGuildChatList,
                new RequestGuildChatListClass { guildNo = Guilds.guildInfo.guildNo }.ToJson());
        else
            WWWManager.Instance.CallServerAPI(witness, eServerAPIType.RequestChatList, new RequestChatListClass { communityLang = channel }.ToJson());
        play.StepUntil(() => witness.Lines is not null, seconds: 5f);
        said.TryAdd(channel, []);
        foreach (ChatInfo line in witness.Lines!)
            said[channel][Key(line)] = line.userNo;
    }

    void Say(string text)
    {
        Field.Text = text;
        Field.Press(EditKey.Enter);
        play.Step(0.2f);
    }

    void Found(string name)
    {
        WWWManager.Instance.CallServerAPI(new Witness(), eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = name }.ToJson());
        Guilds.RequestGuildInfo(needToForceUpdate: true);
        play.StepUntil(() => Guilds.guildInfo.guildName == name, seconds: 5f);
    }

    void Leave()
    {
        WWWManager.Instance.CallServerAPI(new Witness(), eServerAPIType.RequestLeaveGuild,
            new RequestLeaveGuild { guildNo = Guilds.guildInfo.guildNo }.ToJson());
        Guilds.RequestGuildInfo(needToForceUpdate: true);
        play.StepUntil(() => !Guilds.IsJoinedGuild(), seconds: 5f);
    }

    void Live(float hours, float frame = Frame)
    {
        for (float lived = 0f; lived < hours * Hour; lived += frame)
            play.World.Step(frame);
    }

    static string Key(ChatInfo line) => $"{line.date} {line.userNo} {line.message}";

    sealed class Witness : iWWWResult
    {
        public ChatInfo[]? Lines { get; private set; }
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => Lines = (data as ChatListClass)?.chatList ?? [];
    }
}
