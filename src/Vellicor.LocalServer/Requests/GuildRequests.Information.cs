namespace Vellicor.LocalServer;

/// <summary>Answers requests that show guilds and their members, and those of the guild's chat and gifts.</summary>
static partial class GuildRequests
{
    const int GuildsPerList = 20;

    /// <summary>The largest number of members who thank for a gift in the chat.</summary>
    const int MaxThanks = 3;

    public static UserGuildInfoClass GetOwnGuild(RequestContext context)
    {
        Guild? guild = UpdateOwnGuild(context);
        var guildPart = State.Read<GuildPart>(context);
        string startOfRejoinDelay = GetStartOfRejoinDelay(context, guildPart);
        if (guild is null)
            return new() { joinOrCreateTime = startOfRejoinDelay, guildMemerList = [], masterResearchLevel = [], eliteSquad = [] };
        return new()
        {
            guildNo = guild.no,
            guildMark = guild.mark,
            guildName = guild.name,
            guildMessage = guild.message,
            guildWelcome = guild.welcome,
            guildMasterNo = guild.master,
            guildExperience = guild.experience,
            guildPoint = guild.points,
            guildManualJoin = guild.needsApproval,
            joinOrCreateTime = startOfRejoinDelay,
            guildMemerList = GetMembers(context, guild),
            masterResearchLevel = guild.masterResearch,
            battleTicketCount = GuildBattleRequests.GetTicketsLeft(context, guildPart),
            eliteSquad = guild.eliteSquad,
            applicantCount = guild.applicants.Count,
        };
    }

    /// <summary>
    /// When the player last joined or left a guild. The game only lets players join a guild some hours after this time. Somebody who was never in a guild may
    /// join at once, and gets a time before the account was created.
    /// </summary>
    static string GetStartOfRejoinDelay(RequestContext context, GuildPart guildPart)
    {
        string lastJoinOrLeaveTime = guildPart.changedAt;
        bool wasEverInGuild = lastJoinOrLeaveTime.Length > 0;
        if (wasEverInGuild)
            return lastJoinOrLeaveTime;
        DateTime dayBeforeAccount = context.Account.Created.ToDateTime().AddDays(-1);
        return dayBeforeAccount.ToStringTime();
    }

    /// <summary>
    /// The guilds whose name contains the searched text. Without a text, those with free places whose members are about as strong as the player.
    /// </summary>
    public static GuildListDataClass SearchGuilds(RequestContext context, RequestGuildListClass request)
    {
        IEnumerable<Guild> guilds = string.IsNullOrEmpty(request.search)
            ? context.Guilds.Where(guild => !guild.IsFull).OrderBy(GetPowerDistance)
            : context.Guilds.Where(guild => guild.name.Contains(request.search, StringComparison.OrdinalIgnoreCase));
        return new() { guildList = [.. guilds.Take(GuildsPerList).Select(guild => CreateListEntry(context, guild))] };

        float GetPowerDistance(Guild guild)
        {
            float averagePower = (float)guild.members.Average(userNo => context.GetPower(userNo, atBest: true));
            return MathF.Abs(MathF.Log(averagePower / context.PlayerStrength.BestPower));
        }
    }

    public static GuildRequestJoinListClass GetApplicants(RequestContext context)
    {
        Guild guild = RequireGuild(context);
        return new() { userList = [.. guild.applicants.Select((userNo, index) => CreateUserInfo(context, guild, userNo, index))] };
    }

    public static GuildExperienceLogDataClass GetExperienceLog(RequestContext context) => new() { logList = [.. RequireGuild(context).log] };

    public static GuildDetailInfoClass GetGuildDetails(RequestContext context, RequestGuildDetailInfoClass request)
    {
        Guild guild = Guilds.Get(context, request.guildNo);
        return new()
        {
            guildName = guild.name,
            guildMark = guild.mark,
            guildMasterNo = guild.master,
            guildExp = guild.experience,
            memberList = GetMembers(context, guild),
            masterResearchList = GuildResearchRequests.GetMasterResearch(guild),
            userResearchList = GuildResearchRequests.GetMemberResearch(context, guild),
            eliteSquad = guild.eliteSquad,
        };
    }

    public static ChatListClass GetChatLines(RequestContext context, RequestGuildChatListClass request)
    {
        var answer = new ChatListClass { lang = "", chatList = null };
        Guild? guild = UpdateOwnGuild(context);
        if (guild is not null && guild.no == request.guildNo)
            answer.chatList = CommunityRequests.ToChatList(ChatLog.GetLinesAfter(context, ChatChannel.ForGuild(context, guild), request.lastChatNo));
        return answer;
    }

    public static string AddChatMessage(RequestContext context, RequestGuildChatSendClass request)
    {
        AddChatLine(context, request.message ?? "");
        return "OK";
    }

    /// <summary>Stores a line that the player has written in the guild's chat.</summary>
    /// <returns>The number of the line.</returns>
    public static int AddChatLine(RequestContext context, string text) =>
        ChatLog.AddPlayerLine(context, ChatChannel.ForGuild(context, RequireGuild(context)), text);

    public static GuildRankingDataClass GetRankingPage(RequestContext context, RequestGuildRankingClass request)
    {
        Guild? playerGuild = UpdateOwnGuild(context);
        Season season = Season.GetCurrent(context.Realm, request.battleType);
        int requestedSeasonNumber = request.seasonCount;
        bool isNumberGiven = requestedSeasonNumber > 0;
        if (isNumberGiven)
            season = season.WithNumber(requestedSeasonNumber);
        return GuildRanking.Create(context, request.battleType, season).GetPage(request.battleType, request.page, playerGuild);
    }

    /// <summary>
    /// Sends gifts to members. The game itself takes the goods from the player. Real players on this machine get a mail, and simulated players thank in the
    /// chat.
    /// </summary>
    public static string SendGifts(RequestContext context, RequestSendGuildGiftClass request)
    {
        Guild guild = RequireGuild(context);
        SendGuildGiftInfo[] gifts = request.sendGuildGiftList ?? [];
        int[] receivers = [.. gifts.Select(gift => gift.userNo)];
        if (!Array.TrueForAll(receivers, guild.members.Contains))
            throw new Refusal("Only members get a gift.");

        for (int i = 0; i < gifts.Length; i++)
        {
            SendGuildGiftInfo gift = gifts[i];
            bool isRealPlayer = !context.Citizens.Contains(gift.userNo);
            string mailKey = $"gift {context.IdempotencyKey} {i}";
            if (isRealPlayer)
                Mails.SendOnceTo(context, gift.userNo, mailKey, title: "길드 선물",
                    new AssetInfoClass { assetType = gift.assetType, amount = gift.amount });
        }
        ChooseThankingMembers(context, receivers);
        return "OK";
    }

    /// <summary>Stores which members say thank you for a gift in the chat: the simulated players who will be online next.</summary>
    static void ChooseThankingMembers(RequestContext context, int[] receivers)
    {
        DateTime now = context.Now;
        IEnumerable<Citizen> citizens = receivers.Select(context.Citizens.Find).OfType<Citizen>();
        IEnumerable<Citizen> thankingMembers = citizens.OrderBy(citizen => citizen.GetNextVisit(now)).Take(MaxThanks);
        var guildPart = State.Read<GuildPart>(context);
        guildPart.NoteGifts(context.NowText, thankingMembers: [.. thankingMembers.Select(citizen => citizen.UserNo)]);
        State.Write(context, guildPart);
    }

    /// <summary>All members of a guild, the master first.</summary>
    public static GuildUserInfo[] GetMembers(RequestContext context, Guild guild) =>
        [.. guild.members.OrderByDescending(userNo => userNo == guild.master).Select((userNo, index) => CreateUserInfo(context, guild, userNo, index))];

    /// <summary>The fraction of the other members who have spent less time on research than the player, from 0 to 1.</summary>
    public static float GetResearchLead(RequestContext context, Guild guild)
    {
        int playerHours = GetResearchHours(guild, context.Account.UserNo);
        int membersBehind = guild.members.Count(userNo => GetResearchHours(guild, userNo) < playerHours);
        return membersBehind / MathF.Max(1f, guild.members.Count - 1);
    }

    static int GetResearchHours(Guild guild, int userNo) => guild.hours.Find(member => member.userNo == userNo)?.hours ?? 0;

    /// <param name="index">The position in the list that is sent to the game.</param>
    static GuildUserInfo CreateUserInfo(RequestContext context, Guild guild, int userNo, int index)
    {
        var userInfo = new GuildUserInfo { index = index, userNo = userNo, totalResearchTime = GetResearchHours(guild, userNo) };
        if (context.Citizens.Find(userNo) is { } citizen)
        {
            var profile = new CitizenProfile(context, citizen);
            userInfo.userNickName = citizen.Nickname;
            userInfo.portraitIndex = citizen.Portrait;
            userInfo.representationHeroID = profile.RepresentativeHero;
            userInfo.location = citizen.Region;
            userInfo.realMaxClearStage = citizen.HighestStage;
            userInfo.lastSaveTime = profile.LastSeen;
            return userInfo;
        }
        UserSaveDataOrgClass player = Saves.GetPlayer(context, userNo);
        userInfo.userNickName = player.nickName;
        userInfo.portraitIndex = player.portraitIndex;
        userInfo.representationHeroID = GetRepresentativeHero(context, player, userNo);
        userInfo.location = context.Realm.Region;
        userInfo.realMaxClearStage = player.realMaxStageLevel;
        userInfo.lastSaveTime = userNo == context.Account.UserNo ? context.NowText : player.lastSaveTime;
        return userInfo;
    }

    /// <summary>The hero who stands for a real player: the one chosen since the last save, else the one in the save, else the Grand Knight.</summary>
    static eUnitID GetRepresentativeHero(RequestContext context, UserSaveDataOrgClass player, int userNo)
    {
        eUnitID chosenHero = State.Read<GuildPart>(context, userNo).hero;
        if (chosenHero != 0)
            return chosenHero;
        return player.representationHeroID != 0 ? (eUnitID)player.representationHeroID : eUnitID.GrandKnight;
    }

    static GuildListInfoClass CreateListEntry(RequestContext context, Guild guild) => new()
    {
        no = guild.no,
        guildName = guild.name,
        guildMark = guild.mark,
        guildLevel = Util.GetGuildLevel(guild.experience),
        guildMasterNickName = CreateUserInfo(context, guild, guild.master, index: 0).userNickName,
        welcomeText = guild.welcome,
        guildExp = guild.experience,
        guildMemberCount = guild.members.Count,
        guildManualJoin = guild.needsApproval,
        guildMasterUserNo = guild.master,
    };
}
