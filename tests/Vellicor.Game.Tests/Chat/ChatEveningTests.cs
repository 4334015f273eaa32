namespace Vellicor.Game.Tests;

/// <summary>
/// The chat together with the built-in server, whose people write all day. What the player sees is compared with what the server sends to somebody who requests
/// all messages again and again.
/// </summary>
public sealed class ChatEveningTests : IDisposable
{
    const float SecondsPerHour = 3600f;

    /// <summary>Seconds that pass between two frames. In each frame the chat requests new messages, and in the next one it has them.</summary>
    const float FrameTime = 10f;

    const string Korean = "KR", English = "EN";

    /// <summary>Stands for the channel of the player's guild. The other channels are named by their languages.</summary>
    const string GuildChannel = "guild";

    /// <summary>The messages that the server has sent, by channel. Each message is stored with the user number of its sender.</summary>
    readonly Dictionary<string, Dictionary<string, int>> sentMessages = [];

    readonly Headless play = Headless.NewGame(seed: 5);

    public ChatEveningTests() => play.TouchToStart();

    static ChatManager Chat => ChatManager.Instance;
    static InputField TextField => MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<InputField>().First();
    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    static List<ChatInfo> ShownMessages =>
        [.. MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<ChatRow>().Where(row => !row.Object.IsDestroyed).Select(row => row.Chat)];

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_player_sees_each_message_of_a_channel_once_and_in_the_order_of_their_times()
    {
        OpenChannel(English);

        Read(English, hours: 0.25f);

        AssertShowsAllMessages(English);
    }

    [Fact]
    public void A_player_who_returns_to_a_channel_also_sees_what_was_written_there_meanwhile()
    {
        OpenChannel(Korean);
        Read(Korean, hours: 0.25f);
        OpenChannel(English);
        Read(English, hours: 0.25f);

        OpenChannel(Korean);
        Read(Korean, hours: 0.25f);

        AssertShowsAllMessages(Korean);
    }

    [Fact]
    public void The_players_own_messages_stand_once_among_those_of_the_others()
    {
        OpenChannel(Korean);

        foreach (string text in (string[])["Hello!", "Is anybody there?", "Good night."])
            SendMessage(text);
        Read(Korean, hours: 0.25f);

        Assert.Single(ShownMessages, message => message.message == "Is anybody there?");
        AssertShowsAllMessages(Korean);
    }

    [Fact]
    public void A_message_that_was_written_without_a_connection_can_be_sent_later()
    {
        OpenChannel(English);
        IWeb server = play.World.GetService<IWeb>();
        play.World.SetService<IWeb>(new NoServer());
        SendMessage("Is anybody there?");
        LetPass(hours: 0.25f);
        Assert.DoesNotContain(ShownMessages, message => message.message == "Is anybody there?");

        play.World.SetService(server);
        SendMessage(TextField.Text);
        Read(English, hours: 0.25f);

        Assert.Single(ShownMessages, message => message.message == "Is anybody there?");
    }

    [Fact]
    public void Only_the_messages_of_a_blocked_player_are_missing()
    {
        OpenChannel(Korean);
        Read(Korean, hours: 0.25f);
        int blockedPlayer = ShownMessages[0].userNo;

        BlockListManager.Instance.Block(blockedPlayer, "", portrait: 1);
        Read(Korean, hours: 0.25f);

        AssertShowsAllMessages(Korean, exceptFrom: blockedPlayer);
    }

    [Fact]
    public void A_player_who_has_changed_the_guild_sees_only_the_messages_of_the_new_one()
    {
        FoundGuild("LanternOak");
        OpenChannel(GuildChannel);
        SendMessage("Hello, Lanterns!");
        Read(GuildChannel, hours: 0.25f);
        LeaveGuild();
        LetPass(hours: CommonDefinition.GUILD_REJOIN_DELAY_HOUR + 1f, frameTime: SecondsPerHour);

        FoundGuild("MorningStar");
        sentMessages.Clear();
        OpenChannel(GuildChannel);
        SendMessage("Hello, Stars!");
        Read(GuildChannel, hours: 0.25f);

        AssertShowsAllMessages(GuildChannel);
        Assert.DoesNotContain(ShownMessages, message => message.message == "Hello, Lanterns!");
    }

    static void OpenChannel(string channel)
    {
        Chat.ShowOrHide(show: true, (int)(channel == GuildChannel ? eChatType.Guild : eChatType.Normal));
        if (channel != GuildChannel)
            Chat.ChangeLanguage(channel);
    }

    /// <summary>Lets the player look at the open channel for some time, and notes what the server sends meanwhile.</summary>
    void Read(string channel, float hours)
    {
        const float requestInterval = 0.25f;
        RecordMessages(channel);
        for (float elapsed = 0f; elapsed < hours; elapsed += requestInterval)
        {
            LetPass(requestInterval);
            RecordMessages(channel);
        }
    }

    /// <summary>
    /// The player has to see all messages that the server has sent up to now, each of them once and in the order of their times. New ones may arrive during the
    /// check.
    /// </summary>
    /// <param name="exceptFrom">A user whose messages the player mustn't see; 0 for none.</param>
    void AssertShowsAllMessages(string channel, int exceptFrom = 0)
    {
        string[] sentBefore = GetSentMessages();
        LetPass(hours: 2f * FrameTime / SecondsPerHour);
        string[] shown = [.. ShownMessages.Select(Describe)];
        RecordMessages(channel);
        string[] sentAfterwards = GetSentMessages();

        Assert.NotEmpty(shown);
        Assert.Empty(sentBefore.Except(shown));
        Assert.Empty(shown.Except(sentAfterwards));
        Assert.Distinct(shown);
        Assert.Equal(ShownMessages.Select(message => message.date).Order(), ShownMessages.Select(message => message.date));

        string[] GetSentMessages() => [.. sentMessages[channel].Where(message => message.Value != exceptFrom).Select(message => message.Key)];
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
        WaitUntil(() => reader.Messages is not null, seconds: 5f);

        sentMessages.TryAdd(channel, []);
        foreach (ChatInfo message in reader.Messages!)
            sentMessages[channel][Describe(message)] = message.userNo;
    }

    static void SendMessage(string text)
    {
        TextField.Text = text;
        TextField.Press(EditKey.Enter);
        Wait(seconds: 1f);
    }

    static void FoundGuild(string name)
    {
        WWWManager.Instance.CallServerAPI(new MessageReader(), eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = name }.ToJson());
        Guild.RequestGuildInfo(needToForceUpdate: true);
        WaitUntil(() => Guild.guildInfo.guildName == name, seconds: 5f);
    }

    static void LeaveGuild()
    {
        var request = new RequestLeaveGuild { guildNo = Guild.guildInfo.guildNo };
        WWWManager.Instance.CallServerAPI(new MessageReader(), eServerAPIType.RequestLeaveGuild, request.ToJson());
        Guild.RequestGuildInfo(needToForceUpdate: true);
        WaitUntil(() => !Guild.IsJoinedGuild(), seconds: 5f);
    }

    /// <summary>Lets some time pass, with fewer frames than usual.</summary>
    void LetPass(float hours, float frameTime = FrameTime)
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
