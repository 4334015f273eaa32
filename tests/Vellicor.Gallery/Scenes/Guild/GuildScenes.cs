namespace Vellicor.Gallery;

/// <summary>The guild's home and its windows.</summary>
static class GuildScenes
{
    static readonly string[] names =
        ["Sandra", "별빛기사", "Morgenröte", "Kestrel", "달토끼", "Ironheart", "Лесной Волк", "しろくま", "Mabel", "폭풍검객", "Tomasz", "Odile", "봄날", "Brumm", "Ravenna", "구름빵", "Pip", "Halvard", "새벽별", "Zed"];

    static readonly eUnitID[] heroes =
    [
        eUnitID.GrandKnight, eUnitID.Champion, eUnitID.Ranger, eUnitID.Archmagef, eUnitID.Fencer,
        eUnitID.Lord, eUnitID.Prophetess, eUnitID.Hunteress, eUnitID.Master, eUnitID.Blizzard,
        eUnitID.Horseman, eUnitID.NightBlade, eUnitID.Redmage, eUnitID.Sentry, eUnitID.Elfranger,
        eUnitID.Highlord, eUnitID.Seeress, eUnitID.Blackknight, eUnitID.Icefairy, eUnitID.Marksman,
    ];

    static readonly string[] countries = ["kr", "kr", "de", "us", "kr", "gb", "ru", "jp", "us", "kr"];

    /// <summary>They haven't spoken yet.</summary>
    const int FirstMembers = 4;

    [Scene("guild home")]
    static void Home(SceneObject canvas) => Enter(members: 20, eGuildMenu.Main);

    [Scene("guild home, newly founded")]
    static void NewHome(SceneObject canvas) => Enter(FirstMembers, eGuildMenu.Main);

    [Scene("guild home, information")]
    static void Levels(SceneObject canvas) => Enter(members: 12, eGuildMenu.Info);

    [Scene("guild list")]
    static void List(SceneObject canvas)
    {
        Play.Start();
        Open(eMessageBoxType.GuildList).GetRequiredComponent<GuildList>().OnResult(eServerAPIType.RequestGuildList, eServerResult.OK, new GuildListDataClass { guildList =
        [
            Guild(20_101, "SilverLanterns", 12, "별빛기사", "매일 출석하시는 분 환영합니다.", 5400, 14, needsApproval: false),
            Guild(20_102, "MerryFoxes", 33, "Morgenröte", "Relaxed guild, no pressure", 917, 20, needsApproval: false),
            Guild(20_103, "StormyAnvils", 5, "Ironheart", "길드전 열심히 하실 분!", 64_000, 19, needsApproval: true),
            Guild(20_104, "ButterbrotUndTee", 47, "Brumm", "Everyone is welcome!", 120, 3, needsApproval: false),
        ] });
    }

    [Scene("guild list, failed")]
    static void FailedList(SceneObject canvas)
    {
        Play.Start();
        Open(eMessageBoxType.GuildList).GetRequiredComponent<GuildList>().OnResult(eServerAPIType.RequestGuildList, eServerResult.ERROR, "");
    }

    [Scene("guild search")]
    static void Search(SceneObject canvas)
    {
        Play.Start();
        Open(eMessageBoxType.SearchGuild);
    }

    [Scene("guild founding")]
    static void Founding(SceneObject canvas)
    {
        Play.Start();
        Open(eMessageBoxType.CreateGuild);
    }

    [Scene("guild management, settings")]
    static void Settings(SceneObject canvas) => Manage(tab: 0);

    [Scene("guild management, members")]
    static void MemberList(SceneObject canvas) => Manage(tab: 1);

    [Scene("guild management, requests")]
    static void Requests(SceneObject canvas) =>
        Manage(tab: 2).OnResult(eServerAPIType.RequestGuildRequestJoinList, eServerResult.OK, new GuildRequestJoinListClass { userList = CreateMembers(9)[5..] });

    static GuildManage Manage(int tab)
    {
        StartWithGuild(members: 12);
        GuildManage window = Open(eMessageBoxType.GuildManage).GetRequiredComponent<GuildManage>();
        window.ShowTab(tab);
        return window;
    }

    static SceneObject Open(eMessageBoxType window)
    {
        MessageBoxManager.Instance.Show(null, window);
        return MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
    }

    static GuildListInfoClass Guild(int no, string name, int mark, string master, string welcome, int experience, int members, bool needsApproval) => new()
    {
        no = no, guildName = name, guildMark = mark, guildMasterNickName = master, welcomeText = welcome,
        guildExp = experience, guildMemberCount = members, guildManualJoin = needsApproval,
    };

    /// <summary>The player leads a guild, and stands in its home.</summary>
    public static void Enter(int members, eGuildMenu tab)
    {
        StartWithGuild(members);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)tab);
        GuildChatManager.Instance.GetChannel().OnResult(eServerAPIType.RequestGuildChatList, eServerResult.OK, new ChatListClass { chatList = members == FirstMembers ? [] :
        [
            Line(3, 1, "어제 길드전 이겼어요!"), Line(5, 2, "Guten Morgen zusammen"), Line(7, 6, "кто идёт в бой?"), Line(9, 0, "나 지금 갈게요. 같이 해요~"),
        ] });
    }

    static ChatInfo Line(int no, int member, string text) =>
        new() { chatNo = no, userNo = member == 0 ? 1 : 1001 + member, userNickname = names[member], portraitIndex = 1 + member * 7 % 50, message = text, date = Util.Now() };

    public static UserGuildData StartWithGuild(int members)
    {
        Play.Start();
        DataManager.Instance.userData.userSaveData.nickName = names[0];
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        guild.UpdateGuildInfo(new UserGuildInfo
        {
            guildNo = 20_501,
            guildMark = 10,
            guildName = "Lantern Oak",
            guildWelcome = "Everyone is welcome!",
            guildMessage = "이번 주도 화이팅! 매일 출석과 길드전을 잊지 마세요.",
            guildMasterNo = 1,
            guildExperience = 2050,
            guildPoint = 1430,
            joinOrCreateTime = Util.Now(),
            guildMemerList = CreateMembers(members),
            eliteSquad = [1, 1002, 1003, 1004],
            battleTicketCount = 5,
        });
        return guild;
    }

    public static GuildUserInfo[] CreateMembers(int count) => [.. Enumerable.Range(0, count).Select(i => new GuildUserInfo
    {
        index = i,
        userNo = i == 0 ? 1 : 1001 + i,
        userNickName = names[i],
        portraitIndex = 1 + i * 7 % 50,
        representationHeroID = heroes[i],
        location = countries[i % countries.Length],
        realMaxClearStage = 1284 - 37 * i,
        totalResearchTime = 40 - i,
        lastSaveTime = Util.GetAddSecTime(Util.Now(), -i * i * 240),
    })];
}
