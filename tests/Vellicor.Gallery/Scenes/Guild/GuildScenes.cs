/*
 * Shows the guild's home, the list, search and founding of guilds, and the management window with
 * its tabs. Scenes of an existing guild go through StartWithGuild, which starts the game and fills
 * the player's guild data with members from CreateMembers; EnterHome and OpenManagement build on
 * it. Where server data is needed, the scene passes an answer straight to the OnResult method of
 * the window or chat channel, which therefore has to be opened or fetched first. Members are
 * identified by their index throughout, from which number, name, portrait and hero are derived.
 */
namespace Vellicor.Gallery;

/// <summary>The guild's home, and the windows in which guilds are searched, founded and managed.</summary>
static class GuildScenes
{
    // The names, heroes and countries of the members. The first member is the player.
    static readonly string[] names =
    [
        "Sandra", "별빛기사", "Morgenröte", "Kestrel", "달토끼", "Ironheart", "Лесной Волк", "しろくま", "Mabel", "폭풍검객",
        "Tomasz", "Odile", "봄날", "Brumm", "Ravenna", "구름빵", "Pip", "Halvard", "새벽별", "Zed",
    ];

    /// <summary>
    /// Runs parallel to the names: CreateMembers reads both at the same index. With twenty entries
    /// in each, a guild of more than twenty members would fail with an index out of range, so
    /// extend both arrays together.
    /// </summary>
    static readonly eUnitID[] heroes =
    [
        eUnitID.GrandKnight, eUnitID.Champion, eUnitID.Ranger, eUnitID.Archmagef, eUnitID.Fencer,
        eUnitID.Lord, eUnitID.Prophetess, eUnitID.Hunteress, eUnitID.Master, eUnitID.Blizzard,
        eUnitID.Horseman, eUnitID.NightBlade, eUnitID.Redmage, eUnitID.Sentry, eUnitID.Elfranger,
        eUnitID.Highlord, eUnitID.Seeress, eUnitID.Blackknight, eUnitID.Icefairy, eUnitID.Marksman,
    ];

    /// <summary>
    /// May be shorter than the names, because CreateMembers wraps the index around: member 12 gets
    /// the entry at index 2, "de".
    /// </summary>
    static readonly string[] countries = ["kr", "kr", "de", "us", "kr", "gb", "ru", "jp", "us", "kr"];

    [Scene("guild home")]
    static void Home(SceneObject canvas) => EnterHome(eGuildMenu.Main, members: 20);

    /// <summary>
    /// Four is the smallest number of members that still covers the elite squad set in
    /// StartWithGuild.
    /// </summary>
    [Scene("guild home, newly founded")]
    static void HomeOfNewGuild(SceneObject canvas) => EnterHome(eGuildMenu.Main, members: 4, hasChatted: false);

    /// <summary>The tab that says what the guild gets with each level.</summary>
    [Scene("guild home, information")]
    static void LevelRewards(SceneObject canvas) => EnterHome(eGuildMenu.Info, members: 12);

    [Scene("guild list")]
    static void List(SceneObject canvas)
    {
        ExampleGame.Start();
        (string Name, int Emblem, string Master, string Welcome, int Experience, int Members, bool RequiresApproval)[] guilds =
        [
            ("SilverLanterns",   12, "별빛기사",    "매일 출석하시는 분 환영합니다.", 5400,   14, false),
            ("MerryFoxes",       33, "Morgenröte", "Relaxed guild, no pressure", 917,    20, false),
            ("StormyAnvils",     5,  "Ironheart",  "길드전 열심히 하실 분!",        64_000, 19, true),
            ("ButterbrotUndTee", 47, "Brumm",      "Everyone is welcome!",       120,    3,  false),
        ];
        // The guilds are numbered 20,101 to 20,104 in the order of the table above, apart from the
        // player's own 20,501.
        var answer = new GuildListDataClass
        {
            guildList = [.. guilds.Select((guild, index) => new GuildListInfoClass
            {
                no = 20_101 + index,
                guildName = guild.Name,
                guildMark = guild.Emblem,
                guildMasterNickName = guild.Master,
                welcomeText = guild.Welcome,
                guildExp = guild.Experience,
                guildMemberCount = guild.Members,
                guildManualJoin = guild.RequiresApproval,
            })],
        };

        GuildList window = OpenWindow<GuildList>(eWindowType.GuildList);
        // Delivers the answer by hand, as if the server had just replied, which is why the window
        // must be open by now.
        window.OnResult(eServerAPIType.RequestGuildList, eServerResult.OK, answer);
    }

    [Scene("guild list, failed")]
    static void FailedList(SceneObject canvas)
    {
        ExampleGame.Start();
        GuildList window = OpenWindow<GuildList>(eWindowType.GuildList);
        // A failed request carries no guild list, so an empty text takes the place of the answer
        // object.
        window.OnResult(eServerAPIType.RequestGuildList, eServerResult.ERROR, "");
    }

    [Scene("guild search")]
    static void Search(SceneObject canvas)
    {
        ExampleGame.Start();
        WindowManager.Instance.Show(null, eWindowType.SearchGuild);
    }

    [Scene("guild founding")]
    static void Founding(SceneObject canvas)
    {
        ExampleGame.Start();
        WindowManager.Instance.Show(null, eWindowType.CreateGuild);
    }

    [Scene("guild management, settings")]
    static void Settings(SceneObject canvas) => OpenManagement(tab: 0);

    [Scene("guild management, members")]
    static void MemberList(SceneObject canvas) => OpenManagement(tab: 1);

    /// <summary>
    /// Index 0 is the player, who is also the guild's master, so the question is about leaving
    /// rather than expelling.
    /// </summary>
    [Scene("guild management, question before leaving")]
    static void LeavingQuestion(SceneObject canvas) => AskAboutMember(index: 0);

    /// <summary>The master is about to expel a member of the elite squad.</summary>
    [Scene("guild management, question before expelling")]
    static void ExpellingQuestion(SceneObject canvas) => AskAboutMember(index: 1);

    /// <summary>
    /// The index counts the member rows found in the open window, not user numbers. ElementAt
    /// throws if the window has too few rows, so the member tab has to be filled when this runs.
    /// </summary>
    static void AskAboutMember(int index)
    {
        GuildManage window = OpenManagement(tab: 1);
        window.Object.GetComponentsInChildren<GuildMemberRow>().ElementAt(index).AskToLeaveOrExpel();
    }

    /// <summary>Four players want to join the guild.</summary>
    [Scene("guild management, requests")]
    static void Applicants(SceneObject canvas)
    {
        GuildManage window = OpenManagement(tab: 2);
        // Creates nine members and keeps indices 5 to 8, Ironheart to Mabel. Cutting them from a
        // longer list gives the applicants other names and numbers than the first members have.
        var applicants = new GuildRequestJoinListClass { userList = CreateMembers(9)[5..] };
        window.OnResult(eServerAPIType.RequestGuildRequestJoinList, eServerResult.OK, applicants);
    }

    /// <summary>Starts the game with a player who leads a guild.</summary>
    /// <param name="members">The number of members, including the player.</param>
    public static UserGuildData StartWithGuild(int members)
    {
        ExampleGame.Start();
        // Gives the player the name of the first member, so that the player's own data and the
        // member list agree.
        DataManager.Instance.userData.userSaveData.nickName = names[0];
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        // The elite squad is written as plain user numbers, which are those of the member indices
        // 0 to 3. They have to follow any change in GetUserNo, and a guild with fewer than four
        // members would have a squad with people who aren't in its list.
        guild.UpdateGuildInfo(new UserGuildInfo
        {
            guildNo = 20_501,
            guildMark = 10,
            guildName = "Lantern Oak",
            guildWelcome = "Everyone is welcome!",
            guildMessage = "이번 주도 화이팅! 매일 출석과 길드전을 잊지 마세요.",
            guildMasterNo = GetUserNo(memberIndex: 0),
            guildExperience = 2050,
            guildPoint = 1430,
            joinOrCreateTime = Util.Now(),
            guildMemerList = CreateMembers(members),
            eliteSquad = [1, 1002, 1003, 1004],
            battleTicketCount = 5,
        });
        return guild;
    }

    /// <summary>Creates members, of whom the first one is the player.</summary>
    public static GuildUserInfo[] CreateMembers(int count) => [.. Enumerable.Range(0, count).Select(index => new GuildUserInfo
    {
        index = index,
        userNo = GetUserNo(index),
        userNickName = names[index],
        portraitIndex = GetPortraitIndex(index),
        representationHeroID = heroes[index],
        location = countries[index % countries.Length],
        realMaxClearStage = 1284 - 37 * index,
        totalResearchTime = 40 - index,
        lastSaveTime = Util.GetAddTime(Util.Now(), -index * index * 240),
    })];

    /// <summary>
    /// The player gets 1, and the others count on from 1002: index 1 gives 1002, index 19 gives
    /// 1020. The number 1001 is left out.
    /// </summary>
    static int GetUserNo(int memberIndex) => memberIndex == 0 ? 1 : 1001 + memberIndex;

    /// <summary>
    /// Multiplication and remainder come before the addition, so the result lies between 1 and 50:
    /// index 7 gives 50, index 8 gives 56 % 50 + 1 = 7. Since 7 and 50 have no common factor, the
    /// first fifty members all get different portraits.
    /// </summary>
    static int GetPortraitIndex(int memberIndex) => 1 + memberIndex * 7 % 50;

    /// <param name="hasChatted">Whether the members have already written messages in the guild's chat.</param>
    static void EnterHome(eGuildMenu tab, int members, bool hasChatted = true)
    {
        // The guild has to exist before the world map opens and enters it.
        StartWithGuild(members);
        MainMenu.Instance.ShowMenu(eMainMenu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)tab);

        // The authors come from the names array and not from the guild, so a message by index 6
        // works for a guild of any size. The last message, by index 0, is the player's own.
        ChatInfo[] messages =
        [
            CreateMessage(chatNo: 3, memberIndex: 1, "어제 길드전 이겼어요!"),
            CreateMessage(chatNo: 5, memberIndex: 2, "Guten Morgen zusammen"),
            CreateMessage(chatNo: 7, memberIndex: 6, "кто идёт в бой?"),
            CreateMessage(chatNo: 9, memberIndex: 0, "나 지금 갈게요. 같이 해요~"),
        ];
        var chat = new ChatListClass { chatList = hasChatted ? messages : [] };
        // An empty list is delivered too when nobody has chatted, so the channel gets a successful
        // answer in both cases.
        GuildChatManager.Instance.GetChannel().OnResult(eServerAPIType.RequestGuildChatList, eServerResult.OK, chat);
    }

    /// <summary>
    /// Number, name and portrait are derived from the index just as in CreateMembers, so a message
    /// matches its author's entry in the member list.
    /// </summary>
    static ChatInfo CreateMessage(int chatNo, int memberIndex, string text) => new()
    {
        chatNo = chatNo,
        userNo = GetUserNo(memberIndex),
        userNickname = names[memberIndex],
        portraitIndex = GetPortraitIndex(memberIndex),
        message = text,
        date = Util.Now(),
    };

    /// <summary>
    /// Tab 0 has the settings, 1 the members and 2 the requests. The window is returned so that a
    /// scene can go on working with it.
    /// </summary>
    static GuildManage OpenManagement(int tab)
    {
        StartWithGuild(members: 12);
        GuildManage window = OpenWindow<GuildManage>(eWindowType.GuildManage);
        window.ShowTab(tab);
        return window;
    }

    /// <summary>
    /// Looks up T in the window on top right after showing it, so T has to be the component that
    /// belongs to the given window type.
    /// </summary>
    static T OpenWindow<T>(eWindowType type) where T : Component
    {
        WindowManager.Instance.Show(null, type);
        return TopWindow.Get<T>();
    }
}
