namespace Vellicor.Gallery;

/// <summary>The community's screen with people in it.</summary>
static class ChatScenes
{
    const string LongLine = "I kept 6 healers and one archer for weeks, then moved the knight to the front and put all his points into magic defence. Stage 1840 fell on the second try. Thanks, everybody!";

    static readonly (int UserNo, string Name, int Portrait, int Ranking, string Text)[] lines =
    [
        (901, "Mirael", 4, 12, "안녕하세요! 얼음 왕국 300 스테이지 어떻게 깨셨어요?"),
        (902, "Brandt", 7, 0, "Two shields in front, and [b]patience[/b]."),
        (903, "Sandra", 2, 1, LongLine),
        (1, "Vell", 1, 348, "Congratulations!"),
        (904, "Yuto", 9, 0, "おめでとう！"),
        (902, "Brandt", 7, 0, "Who wants to join our guild? We have two places left.\r\nWrite to me."),
        (1, "Vell", 1, 348, "I am still looking for one that fights in the evening, so tell me when you meet and how many of you are there."),
        (905, "Ílse", 11, 22, "gl hf"),
    ];

    [Scene("chat community")]
    static void Community(SceneObject canvas)
    {
        Start();
        NormalChatManager.Instance.GetChannel(ChatManager.GetSavedActiveLanguage()).OnResult(eServerAPIType.RequestChatList, eServerResult.OK, Lines());
        ChatManager.Instance.SetShow(show: true, -1);
        ChatManager.Instance.SetShowNewIcon(eChatType.Guild);
    }

    [Scene("chat guild, nobody has spoken")]
    static void Guild(SceneObject canvas)
    {
        Start();
        DataManager.Instance.userData.userGuildData.guildInfo = new UserGuildInfo { guildNo = 7, guildName = "Lantern Watch", guildMark = 3 };
        ChatManager.Instance.SetShow(show: true, (int)eChatType.Guild);
        GuildChatManager.Instance.GetChannel().OnResult(eServerAPIType.RequestGuildChatList, eServerResult.OK, new ChatListClass());
    }

    [Scene("chat choice of a language")]
    static void Languages(SceneObject canvas)
    {
        Start();
        ChatManager.Instance.SetShow(show: true, -1);
        MainMenu.Instance.Cover.GetComponentsInChildren<LanguageItem>().Last().OnClick_ChangeLang();
    }

    [Scene("chat others' deeds")]
    static void Deed(SceneObject canvas)
    {
        const float alongTheWay = 4f;
        Play.Start();
        EventManager.Instance.OnResult(eServerAPIType.GetEventList, eServerResult.OK, new EventDataClass
        {
            eventInfoList = [new EventInfoClass { eventNo = 1, userNo = 902, userNickName = "[u]Bra[b]nt", eventValue = 11, itemID = eItemID.Sword, itemQuality = eItemQuality.S, eventResult = eEventResult.ReinforceFail }],
        });
        EventManager.Instance.ShowUserEvent();
        Fight.Run(alongTheWay);
    }

    /// <summary>The line keeps clear of every window's head and foot.</summary>
    [Scene("chat others' deeds, a window open")]
    static void DeedBelowWindow(SceneObject canvas)
    {
        Deed(canvas);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.MailBox);
        Fight.Run(1f);
    }

    [Scene("battle speech balloons")]
    static void Balloons(SceneObject canvas)
    {
        const float endless = 1000f;
        Fight.OnLadder(stage: 120, level: 40, seconds: 2f);
        List<Unit> heroes = UnitManager.Instance.GetRandomAlly(eUnitTeam.Ally, searchCount: 2);
        BalloonManager.Instance.Show("GG!", heroes[0], endless);
        BalloonManager.Instance.Show("Two shields in front,\r\nand patience.", heroes[1], endless);
    }

    static void Start()
    {
        Play.Start();
        DataManager.Instance.userData.userSaveData.location = "at";
        ChatManager.Instance.Init();
    }

    static ChatListClass Lines() => new()
    {
        chatList = [.. lines.Select((line, i) => new ChatInfo
        {
            mainServer = line.UserNo == 904 ? 3 : DataManager.GetMainServer(), chatNo = i + 1, userNo = line.UserNo, userNickname = line.Name,
            portraitIndex = line.Portrait, ranking = line.Ranking, message = line.Text, date = Util.GetAddTime(60 * i - 3600),
        })],
    };
}
