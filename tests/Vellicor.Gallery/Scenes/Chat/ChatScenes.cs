namespace Vellicor.Gallery;

/// <summary>The chat, the line with events of other players, and speech balloons.</summary>
static class ChatScenes
{
    // Durations in seconds.
    const int Minute = 60;
    const int Hour = 60 * Minute;

    const string LongMessage =
        "I kept 6 healers and one archer for weeks, then moved the knight to the front and put all his points into magic defence. "
        + "Stage 1840 fell on the second try. Thanks, everybody!";

    /// <summary>The user number of a player from another main server.</summary>
    const int StrangerNo = 904;

    const int ServerOfStranger = 3;

    /// <summary>Opens the chat with the tab that was open last.</summary>
    const int LastTab = -1;

    static readonly (int UserNo, string Name, int Portrait, int Ranking, string Text)[] messages =
    [
        (901, "Mirael", 4, 12, "안녕하세요! 얼음 왕국 300 스테이지 어떻게 깨셨어요?"),
        (902, "Brandt", 7, 0, "Two shields in front, and [b]patience[/b]."),
        (903, "Sandra", 2, 1, LongMessage),
        (1, "Vell", 1, 348, "Congratulations!"),
        (StrangerNo, "Yuto", 9, 0, "おめでとう！"),
        (902, "Brandt", 7, 0, "Who wants to join our guild? We have two places left.\r\nWrite to me."),
        (1, "Vell", 1, 348, "I am still looking for one that fights in the evening, so tell me when you meet and how many of you are there."),
        (905, "Ílse", 11, 22, "gl hf"),
    ];

    /// <summary>Messages of several players in one of the public channels. The tab of the guild has a mark for new messages.</summary>
    [Scene("chat community")]
    static void Community(SceneObject canvas)
    {
        Start();
        string language = ChatManager.GetSavedLanguage();
        ChatChannel channel = NormalChatManager.Instance.GetChannel(language);
        channel.OnResult(eServerAPIType.RequestChatList, eServerResult.OK, CreateMessages());
        ChatManager.Instance.ShowOrHide(show: true, LastTab);
        ChatManager.Instance.MarkTab(eChatType.Guild);
    }

    [Scene("chat guild, nobody has spoken")]
    static void EmptyGuildChannel(SceneObject canvas)
    {
        Start();
        var guild = new UserGuildInfo { guildNo = 7, guildName = "Lantern Watch", guildMark = 3 };
        DataManager.Instance.userData.userGuildData.guildInfo = guild;
        ChatManager.Instance.ShowOrHide(show: true, (int)eChatType.Guild);
        GuildChatManager.Instance.GetChannel().OnResult(eServerAPIType.RequestGuildChatList, eServerResult.OK, new ChatListClass());
    }

    [Scene("chat choice of a language")]
    static void ChoiceOfLanguage(SceneObject canvas)
    {
        Start();
        ChatManager.Instance.ShowOrHide(show: true, LastTab);
        LanguageButton freeSlot = MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<LanguageButton>().Last();
        freeSlot.OnClick_Language();
    }

    [Scene("chat others' deeds")]
    static void NewsOfOtherPlayer(SceneObject canvas) => ShowNewsOfOtherPlayer();

    /// <summary>Shows the line with news about a player who has failed to reinforce a sword, and waits until the text has run to the middle of the screen.</summary>
    static void ShowNewsOfOtherPlayer()
    {
        const float secondsUntilMiddle = 4f;
        ExampleGame.Start();
        var news = new EventInfoClass
        {
            eventNo = 1,
            userNo = 902,
            userNickName = "[u]Bra[b]nt",
            eventValue = 11,
            itemID = eItemID.Sword,
            itemQuality = eItemQuality.S,
            eventResult = eEventResult.ReinforceFail,
        };
        EventManager.Instance.OnResult(eServerAPIType.GetEventList, eServerResult.OK, new EventDataClass { eventInfoList = [news] });
        EventManager.Instance.ShowNextEvent();
        Fight.Run(secondsUntilMiddle);
    }

    [Scene("battle speech balloons")]
    static void SpeechBalloons(SceneObject canvas)
    {
        const float balloonSeconds = 1000f;
        Fight.StartOnLadder(stage: 120, heroLevel: 40, seconds: 2f);
        List<Unit> heroes = UnitManager.Instance.GetFirstLivingUnits(eUnitTeam.Ally, maxCount: 2);
        BalloonManager.Instance.Show("GG!", heroes[0], balloonSeconds);
        BalloonManager.Instance.Show("Two shields in front,\r\nand patience.", heroes[1], balloonSeconds);
    }

    /// <summary>Starts the game with a player in Austria, whose country the chat then offers as a channel.</summary>
    static void Start()
    {
        ExampleGame.Start();
        DataManager.Instance.userData.userSaveData.location = "at";
        ChatManager.Instance.Init();
    }

    /// <summary>Creates the messages of an hour ago, at intervals of a minute.</summary>
    static ChatListClass CreateMessages() => new()
    {
        chatList = [.. messages.Select((message, index) => new ChatInfo
        {
            mainServer = message.UserNo == StrangerNo ? ServerOfStranger : DataManager.GetMainServer(),
            chatNo = index + 1,
            userNo = message.UserNo,
            userNickname = message.Name,
            portraitIndex = message.Portrait,
            ranking = message.Ranking,
            message = message.Text,
            date = Util.GetAddTime(index * Minute - Hour),
        })],
    };
}
