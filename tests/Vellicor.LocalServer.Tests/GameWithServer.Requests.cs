namespace Vellicor.LocalServer.Tests;

/// <summary>The requests that tests send, and their answers.</summary>
sealed partial class GameWithServer
{
    /// <summary>Sends a request and waits for its answer.</summary>
    /// <param name="request">The record that belongs to the mode, or a text where the game has one instead.</param>
    public async Task<(eServerResult Result, object Data)> Request(Api mode, object? request = null)
    {
        world.MakeCurrent();
        answer = null;
        string? data = request is iJsonRecord ? Json.Write(request) : (string?)request;
        WWWManager.Instance.CallServerAPI(this, mode, data);
        // Otherwise the test would wait for ever: the game reports nothing about a request that it doesn't send.
        bool isSent = answer is not null || web.OpenRequestCount > 0;
        Assert.True(isSent, $"The game doesn't send {mode} {(data is null ? "without" : "with")} data.");
        while (answer is null)
            await StepFrame();
        // After waiting, the test may run on another thread, which doesn't know the game's world yet.
        world.MakeCurrent();
        return answer.Value;
    }

    /// <summary>
    /// Runs one frame of the game. The server works in real time, so hardly any time passes in the game meanwhile. Whatever else the game waits for takes the
    /// test no longer than the computer needs for these frames.
    /// </summary>
    async Task StepFrame()
    {
        const float timeWhileServerWorks = 1f / 1000f;
        const float usualTime = 1f / 50f;

        bool isServerWorking = web.OpenRequestCount > 0;
        if (isServerWorking)
            await Task.Delay(1);
        world.Step(isServerWorking ? timeWhileServerWorks : usualTime);
    }

    /// <summary>Sends a request that has to succeed.</summary>
    public async Task Send(Api mode, object? request = null) => await Get<object>(mode, request);

    /// <summary>The answer to a request that has to succeed.</summary>
    public async Task<T> Get<T>(Api mode, object? request = null)
    {
        var (result, data) = await Request(mode, request);
        Assert.True(result == eServerResult.OK, $"{mode}: {data}");
        return (T)data;
    }

    /// <summary>Sends a request that the server has to refuse.</summary>
    public async Task ExpectRefusal(Api mode, object? request = null) => Assert.Equal(eServerResult.ERROR, (await Request(mode, request)).Result);

    /// <summary>Sends a request that the game doesn't know about, and waits for the answer.</summary>
    async Task<ServerAnswer> AskServer(ServerRequest request)
    {
        // Without this option, the test would go on upon the server's thread.
        var answered = new TaskCompletionSource<ServerAnswer>(TaskCreationOptions.RunContinuationsAsynchronously);
        server.Answer(request, answered.SetResult);
        ServerAnswer serverAnswer = await answered.Task;
        // After waiting, the test may run on another thread, which doesn't know the game's world yet.
        world.MakeCurrent();
        return serverAnswer;
    }

    void iWWWResult.OnResult(Api apiType, eServerResult result, object data) => answer = (result, data);

    public Task<SaveDataClass> LoadSave() => Get<SaveDataClass>(Api.LoadUserData, new RequestUserDataClass());

    /// <summary>Loads the game, as at its start.</summary>
    /// <returns>The player record of the save.</returns>
    public async Task<UserSaveDataOrgClass> Load() => Json.Read<UserSaveDataOrgClass>((await LoadSave())._userSaveData!);

    public Task<ServerAnswer> Save(UserSaveDataOrgClass player) => Forms.Save(player);

    /// <summary>The coins with which the first account can pay in the store.</summary>
    public async Task<string> GetCoins()
    {
        var page = new Uri($"{DataManager.GameServerAddress}/Coins.htm?user=1");
        return (await AskServer(new ServerRequest(page, Form: [], IdempotencyKey: null))).Text;
    }

    /// <summary>The mails that the game gets with a heartbeat.</summary>
    public async Task<MailInfoClass[]> GetMails(int userNo = 1)
    {
        var heartbeat = await Get<CheckConnectClass>(Api.CheckConnect, new RequestCheckConnectClass { userNo = userNo, requestMailList = true });
        return heartbeat.mailList!;
    }

    /// <summary>Whether a mail contains the player's reward for a season of guild battles. Its title names the ranking and the rank.</summary>
    public static bool IsGuildReward(MailInfoClass mail) => mail.title.EndsWith('위') && !IsMatchReward(mail);

    /// <summary>Whether a mail contains the reward for a season of matches.</summary>
    public static bool IsMatchReward(MailInfoClass mail) => mail.title.EndsWith('위') && mail.title.Contains("PvP", StringComparison.Ordinal);

    /// <summary>The profile of a citizen.</summary>
    public async Task<UserData> GetProfile(int userNo) => new(await Get<SaveDataClass>(Api.GetUserInfo, new RequestUserInfoClass { userNo = userNo }));

    /// <summary>The player's results and ranks in matches.</summary>
    public Task<MyPvPInfoClass> GetPvPInfo() => Get<MyPvPInfoClass>(Api.GetMyPvPInfo);

    public Task<SearchPvPResultClass> SearchMatch(ePvPType type) => Get<SearchPvPResultClass>(Api.SearchPvP, new RequestSearchPvPClass { pvpType = type });

    public Task ReportWin(int matchNo) => Send(Api.SendPvPWin, new RequestSendPvPWinClass { pvpNo = matchNo });

    public async Task WinMatch(ePvPType type) => await ReportWin((await SearchMatch(type)).pvpNo);

    /// <summary>The number of the present season of a ranking.</summary>
    public async Task<int> GetSeason(ePvPType type) => (await Get<PvPInfoClass>(Api.GetPvPInfo)).seasonCount[(int)type - 1];

    /// <summary>The player's guild. Its number is 0 without one.</summary>
    public Task<UserGuildInfo> GetGuild() => Get<UserGuildInfo>(Api.RequestGuildInfo, "{}");

    public async Task<GuildUserInfo[]> GetGuildMembers() => (await GetGuild()).guildMemerList!;

    public async Task<int[]> GetGuildMemberNumbers() => [.. (await GetGuildMembers()).Select(member => member.userNo)];

    /// <param name="needsApproval">Whether the player decides who may join.</param>
    public Task CreateGuild(string name = "우리길드", bool needsApproval = false) =>
        Send(Api.CreateGuild, new RequestCreateGuildClass { guildName = name, joinManual = needsApproval });

    /// <summary>Lets days pass until citizens have taken all places in the player's guild.</summary>
    public async Task WaitUntilGuildIsFull()
    {
        for (int day = 0; (await GetGuildMembers()).Length < CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT; day++)
        {
            Assert.InRange(day, 0, 7);
            Clock.Now += TimeSpan.FromDays(1);
        }
    }

    public async Task<GuildListInfoClass[]> GetGuildList(string search = "") => (await Get<GuildListDataClass>(Api.RequestGuildList, search)).guildList!;

    /// <summary>Joins a guild that accepts everybody at once.</summary>
    /// <returns>The number of the guild.</returns>
    public async Task<int> JoinOpenGuild()
    {
        int guildNo = (await GetGuildList()).First(guild => !guild.guildManualJoin).no;
        await JoinGuild(guildNo);
        return guildNo;
    }

    public Task<RequestGuildJoinResultClass> JoinGuild(int guildNo) =>
        Get<RequestGuildJoinResultClass>(Api.RequestGuildJoin, new RequestGuildJoinClass { guildNo = guildNo });

    public Task LeaveGuild() => Send(Api.RequestLeaveGuild, new RequestLeaveGuild());

    public Task ExpelMember(int userNo) =>
        Send(Api.RequestLeaveGuild, new RequestLeaveGuild { leaveGuildType = eLeaveGuildType.Banishment, userNo = userNo });

    /// <summary>The teams of all other members of the player's guild.</summary>
    public async Task<SaveDataClass[]> GetGuildTeams() => (await Get<GuildArmyInfoClass>(Api.RequestGuildArmy, "{}")).ally!;

    public Task<SearchGuildBattleResultClass> SearchGuildBattle(eGuildBattleType type) =>
        Get<SearchGuildBattleResultClass>(Api.SearchGuildBattle, new RequestSearchGuildBattleClass { battleType = type });

    /// <summary>The battles of the guild's members, or the attacks of other guilds. The newest come first.</summary>
    public async Task<GuildBattleLogInfoClass[]> GetGuildBattleLog(eBattleLogType type) =>
        (await Get<GuildBattleLogDataClass>(Api.GuildBattleLogList, new RequestGuildBattleLogClass { logType = type })).battleLogList!;

    public Task<GuildCurrentBattleInfoClass> GetGuildBattleInfo() => Get<GuildCurrentBattleInfoClass>(Api.RequestGuildCurrentBattleInfo, "{}");

    /// <summary>The lines of a community channel that are newer than the given one.</summary>
    public async Task<ChatInfo[]> GetChat(string channel, int lastNo = 0) =>
        (await Get<ChatListClass>(Api.RequestChatList, new RequestChatListClass { communityLang = channel, lastChatNo = lastNo })).chatList ?? [];

    /// <summary>The lines of the guild's chat that are newer than the given one.</summary>
    public async Task<ChatInfo[]> GetGuildChat(int guildNo, int lastNo = 0) =>
        (await Get<ChatListClass>(Api.RequestGuildChatList, new RequestGuildChatListClass { guildNo = guildNo, lastChatNo = lastNo })).chatList ?? [];

    public Task<IslandAllInfoClass> GetIslands() => Get<IslandAllInfoClass>(Api.GetIslandInfo);

    /// <summary>The first page of an island's holders.</summary>
    public async Task<IslandUserInfo[]> GetIslandHolders(int island) =>
        (await Get<IslandDetailInfoClass>(Api.GetIslandDetailInfo, new RequestIslandInfo { level = island, page = 1 })).userList!;

    /// <summary>The citizens on the player's stage map.</summary>
    public Task<ArmyUserDataClass> GetStageMap() => Get<ArmyUserDataClass>(Api.RequestOtherStageUser);
}
