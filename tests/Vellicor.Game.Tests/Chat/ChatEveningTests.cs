namespace Vellicor.Game.Tests;

/// <summary>
/// An evening in several chat channels of the built-in server. What the player sees is compared with what the server sends to somebody who requests all
/// messages again and again.
/// </summary>
public sealed class ChatEveningTests : IDisposable
{
    const float SecondsPerHour = 3600f;

    /// <summary>Seconds that pass between two frames. In each frame the chat requests new messages, and in the next one it has them.</summary>
    const float FrameTime = 10f;

    /// <summary>Stands for the channel of the player's guild. The other channels are named by their languages.</summary>
    const string GuildChannel = "guild";

    /// <summary>The messages that the server has sent, by channel. Each message is stored with the user number of its sender.</summary>
    readonly Dictionary<string, Dictionary<string, int>> sentMessages = [];

    Headless play = Headless.NewGame(seed: 5);

    static ChatManager Chat => ChatManager.Instance;
    static InputField TextField => MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<InputField>().First();
    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    static List<ChatInfo> ShownMessages =>
        [.. MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<ChatRow>().Where(row => !row.Object.IsDestroyed).Select(row => row.Chat)];

    public void Dispose() => play.Dispose();

    [Fact]
    public void Every_message_of_an_evening_is_shown_once_and_in_its_channel()
    {
        play.TouchToStart();
        Chat.ShowOrHide(show: true, -1);
        ReadChannel("KR", hours: 0.25f);
        for (int i = 0; i < 6; i++)
            SendMessage($"안녕하세요 {i}");
        ReadChannel("KR", hours: 0.25f);
        ReadChannel("EN", hours: 0.25f);

        // Without a connection, the message stays in the text field and can be sent later.
        IWeb web = play.World.GetService<IWeb>();
        play.World.SetService<IWeb>(new NoServer());
        SendMessage("Is anybody there?");
        Wait(hours: 0.25f);
        Assert.Equal("Is anybody there?", TextField.Text);
        play.World.SetService(web);
        SendMessage(TextField.Text);
        ReadChannel("EN", hours: 0.25f);
        ReadChannel("KR", hours: 0.25f);
        Assert.Single(ShownMessages, message => message.message == "안녕하세요 3");

        int blockedUserNo = ShownMessages.First(message => message.userNo != DataManager.GetUserNo()).userNo;
        BlockListManager.Instance.Block(blockedUserNo, "", portrait: 1);
        ReadChannel("KR", hours: 0.25f, blockedUserNo);

        // The channel of a guild doesn't contain messages of the player's former guild.
        FoundGuild("등불지기");
        Chat.ShowOrHide(show: false, -1);
        Chat.ShowOrHide(show: true, (int)eChatType.Guild);
        SendMessage("첫 번째 길드");
        ReadChannel(GuildChannel, hours: 1f);
        LeaveGuild();
        Wait(hours: CommonDefinition.GUILD_REJOIN_DELAY_HOUR + 1f, frameTime: SecondsPerHour);
        FoundGuild("새벽별");
        sentMessages.Remove(GuildChannel);
        Chat.ShowOrHide(show: true, (int)eChatType.Guild);
        SendMessage("두 번째 길드");
        ReadChannel(GuildChannel, hours: 1f);

        // After another start, the chat opens the channel that was open last.
        play = play.StartAgain(hoursLater: 0.5f);
        play.TouchToStart();
        sentMessages.Clear();
        Chat.ShowOrHide(show: true, -1);
        Assert.Equal(eChatType.Guild, Chat.GetOpenChatType());
        ReadChannel(GuildChannel, hours: 0.25f);
        Chat.ShowOrHide(show: false, -1);
        Chat.ShowOrHide(show: true, (int)eChatType.Normal);
        ReadChannel("KR", hours: 0.25f, blockedUserNo);
    }

    /// <summary>
    /// Opens a channel for some time. Then the player has to see all messages that the server had sent before, and none that it hadn't sent afterwards, in
    /// the order of their times.
    /// </summary>
    /// <param name="blockedUserNo">The user whose messages the player mustn't see; 0 for none.</param>
    void ReadChannel(string channel, float hours, int blockedUserNo = 0)
    {
        const float requestInterval = 0.25f;
        if (channel != GuildChannel)
            Chat.ChangeLanguage(channel);
        RecordMessages(channel);
        for (float elapsed = 0f; elapsed < hours; elapsed += requestInterval)
        {
            Wait(requestInterval);
            RecordMessages(channel);
        }

        string[] sentBefore = GetSentMessages();
        Wait(hours: 2f * FrameTime / SecondsPerHour);
        string[] shown = [.. ShownMessages.Select(Describe)];
        RecordMessages(channel);
        string[] sentAfterwards = GetSentMessages();

        Assert.NotEmpty(shown);
        Assert.Empty(sentBefore.Except(shown));
        Assert.Empty(shown.Except(sentAfterwards));
        Assert.Equal(shown, shown.Distinct());
        Assert.Equal(ShownMessages.Select(message => message.date).Order(), ShownMessages.Select(message => message.date));

        string[] GetSentMessages() => [.. sentMessages[channel].Where(message => message.Value != blockedUserNo).Select(message => message.Key)];
    }

    /// <summary>Requests all messages that the server knows of a channel, and adds them to those that it has sent before.</summary>
    void RecordMessages(string channel)
    {
        var reader = new MessageReader();
        if (channel == GuildChannel)
        {
            var request = new RequestGuildChatListClass { guildNo = Guild.guildInfo.guildNo };
            WWWManager.Instance.CallServerAPI(reader, eServerAPIType.RequestGuildChatList, request.ToJson());
        }
        else
        {
            var request = new RequestChatListClass { communityLang = channel };
            WWWManager.Instance.CallServerAPI(reader, eServerAPIType.RequestChatList, request.ToJson());
        }
        play.StepUntil(() => reader.Messages is not null, seconds: 5f);

        sentMessages.TryAdd(channel, []);
        foreach (ChatInfo message in reader.Messages!)
            sentMessages[channel][Describe(message)] = message.userNo;
    }

    void SendMessage(string text)
    {
        TextField.Text = text;
        TextField.Press(EditKey.Enter);
        play.Step(0.2f);
    }

    void FoundGuild(string name)
    {
        WWWManager.Instance.CallServerAPI(new MessageReader(), eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = name }.ToJson());
        Guild.RequestGuildInfo(needToForceUpdate: true);
        play.StepUntil(() => Guild.guildInfo.guildName == name, seconds: 5f);
    }

    void LeaveGuild()
    {
        var request = new RequestLeaveGuild { guildNo = Guild.guildInfo.guildNo };
        WWWManager.Instance.CallServerAPI(new MessageReader(), eServerAPIType.RequestLeaveGuild, request.ToJson());
        Guild.RequestGuildInfo(needToForceUpdate: true);
        play.StepUntil(() => !Guild.IsJoinedGuild(), seconds: 5f);
    }

    void Wait(float hours, float frameTime = FrameTime)
    {
        for (float elapsed = 0f; elapsed < hours * SecondsPerHour; elapsed += frameTime)
            play.World.Step(frameTime);
    }

    static string Describe(ChatInfo message) => $"{message.date} {message.userNo} {message.message}";

    sealed class MessageReader : iWWWResult
    {
        /// <summary>The messages in the answer; null until there is one.</summary>
        public ChatInfo[]? Messages { get; private set; }

        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => Messages = (data as ChatListClass)?.chatList ?? [];
    }
}
