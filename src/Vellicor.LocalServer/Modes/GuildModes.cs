namespace Vellicor.LocalServer;

/// <summary>Guild life: joining, managing, talking.</summary>
static class GuildModes
{
    const int GuildsListed = 20, LongestText = 200, MostThanks = 3;

    /// <summary>The player's guild, caught up with the time; null without one.</summary>
    public static Guild? Own(Call call)
    {
        var part = State.Read<GuildPart>(call);
        DateTime now = call.Realm.Clock.Now;
        if (part.askedGuild != 0 && part.askedAt.ToDateTime().AddMinutes(new Draw(call.Realm.Seed, Subject.GuildWork, part.askedGuild).Between(2f, 10f)) <= now)
        {
            if (call.Guilds.Find(guild => guild.no == part.askedGuild) is { IsFull: false } asked)
                Join(call, part, asked);
            part.askedGuild = 0;
            State.Keep(call, part);
        }
        if (part.guildNo == 0)
            return null;
        if (call.Guilds.Find(guild => guild.no == part.guildNo && guild.members.Contains(call.Account.UserNo)) is not { } guild)
        {
            // Another player on this machine leads it, and has sent this one away.
            part.guildNo = 0;
            State.Keep(call, part);
            return null;
        }
        GuildLife.Advance(call, guild);
        if (part.attendedOn != now.DayNumber())
        {
            part.attendedOn = now.DayNumber();
            State.Keep(call, part);
            GuildLife.RecordAttendance(call, guild, call.Account.UserNo, call.Player.nickName, now);
        }
        Guilds.Keep(call, guild);
        return guild;
    }

    /// <exception cref="Refusal">The player has no guild.</exception>
    public static Guild Needed(Call call) => Own(call) ?? throw new Refusal(eRefusal.NoGuild);

    public static UserGuildInfoClass RequestGuildInfo(Call call)
    {
        Guild? guild = Own(call);
        var part = State.Read<GuildPart>(call);
        string changedAt = part.changedAt.Length > 0 ? part.changedAt : call.Account.Created.ToDateTime().AddDays(-1).ToStringTime();
        return guild is null ? new() { joinOrCreateTime = changedAt, guildMemerList = [], masterResearchLevel = [], eliteSquad = [] } : new()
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
            joinOrCreateTime = changedAt,
            guildMemerList = Members(call, guild),
            masterResearchLevel = guild.masterResearch,
            battleTicketCount = GuildBattleModes.TicketsLeft(call, part),
            eliteSquad = guild.eliteSquad,
        };
    }

    public static GuildListDataClass RequestGuildList(Call call, RequestGuildListClass request)
    {
        IEnumerable<Guild> found = request.search is { Length: > 0 } search
            ? call.Guilds.Where(guild => guild.name.Contains(search, StringComparison.OrdinalIgnoreCase))
            : call.Guilds.Where(guild => !guild.IsFull).OrderBy(guild => MathF.Abs(MathF.Log((float)guild.members.Average(no => call.PowerOf(no, atBest: true)) / call.Yardstick.Best)));
        return new() { guildList = [.. found.Take(GuildsListed).Select(guild => Listed(call, guild))] };
    }

    public static string CreateGuild(Call call, RequestCreateGuildClass request)
    {
        GuildPart part = FreeToJoin(call);
        string name = (request.guildName ?? "").Trim();
        if (name.Length is 0 or > LongestText || call.Guilds.Exists(guild => guild.name == name))
            throw new Refusal(eRefusal.GuildName);
        var guild = new Guild
        {
            no = Guilds.NextNumber(call),
            name = name,
            welcome = Short(request.guildWelcome),
            mark = request.guildMark,
            needsApproval = request.joinManual,
            master = call.Account.UserNo,
            founded = call.ServerTimeText,
            advanced = call.ServerTimeText,
        };
        call.Guilds.Add(guild);
        Join(call, part, guild);
        return "OK";
    }

    public static string ChangeGuild(Call call, RequestChangeGuildClass request)
    {
        Guild guild = Led(call);
        (guild.welcome, guild.message, guild.mark, guild.needsApproval) =
            (Short(request.guildWelcome), Short(request.guildMessage), request.guildMark, request.joinManual);
        return Kept(call, guild);
    }

    public static RequestGuildJoinResultClass RequestGuildJoin(Call call, RequestGuildJoinClass request)
    {
        GuildPart part = FreeToJoin(call);
        Guild guild = Guilds.Find(call, request.guildNo);
        if (guild.IsFull || call.Player.realMaxStageLevel < CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE)
            return new() { result = eRequestGuildJoinResult.Error };
        if (!guild.needsApproval)
        {
            Join(call, part, guild);
            return new() { result = eRequestGuildJoinResult.SuccessJoinImmediately };
        }
        (part.askedGuild, part.askedAt) = (guild.no, call.ServerTimeText);
        State.Keep(call, part);
        return new() { result = eRequestGuildJoinResult.SuccessRequestJoin };
    }

    public static GuildRequestJoinListClass RequestGuildRequestJoinList(Call call)
    {
        Guild guild = Needed(call);
        return new() { userList = [.. guild.applicants.Select((no, i) => Member(call, guild, no, i))] };
    }

    public static RequestGuildRequestJoinDecisionResultClass RequestGuildRequestJoinDecision(Call call, RequestGuildRequestJoinDecisionClass request)
    {
        Guild guild = Led(call);
        if (request.accept && guild.IsFull || !guild.applicants.Remove(request.userNo))
            return new() { result = eRequestGuildRequestJoinDecisionResult.Error };
        if (request.accept)
            guild.Welcome(request.userNo, call.ServerTimeText);
        else
            guild.SendAway(request.userNo, call.Realm.Clock.Now);
        Kept(call, guild);
        return new() { result = request.accept ? eRequestGuildRequestJoinDecisionResult.SuccessAccept : eRequestGuildRequestJoinDecisionResult.SuccessDenial };
    }

    public static string RequestLeaveGuild(Call call, RequestLeaveGuild request)
    {
        if (request.leaveGuildType == eLeaveGuildType.Banishment)
        {
            Guild led = Led(call);
            if (request.userNo == call.Account.UserNo || !led.members.Contains(request.userNo))
                throw new Refusal("There is no such member.");
            if (call.People.Find(request.userNo) is null)
                Postman.PayGuildSeasons(call.For(request.userNo), led, isLast: true);
            led.SendAway(request.userNo, call.Realm.Clock.Now);
            return Kept(call, led);
        }
        Guild guild = Needed(call);
        Postman.PayGuildSeasons(call, guild, isLast: true);
        Guilds.Dismiss(call, guild, call.Account.UserNo);
        Guilds.Keep(call, guild);    // whoever comes back finds his work there
        var part = State.Read<GuildPart>(call);
        State.Keep(call, new GuildPart { changedAt = call.ServerTimeText, hero = part.hero, ticketsUsed = part.ticketsUsed, ticketDay = part.ticketDay });
        return "OK";
    }

    public static string RequestSetGuildMaster(Call call, RequestSetGuildMaster request)
    {
        Guild guild = Led(call);
        if (!guild.members.Contains(request.userNo))
            throw new Refusal("There is no such member.");
        guild.master = request.userNo;
        return Kept(call, guild);
    }

    public static GuildExperienceLogDataClass RequestGuildExperienceLog(Call call) => new() { logList = [.. Needed(call).log] };

    public static string RequestChangeRepresentationHero(Call call, RequestChangeRepresentationHeroClass request)
    {
        var part = State.Read<GuildPart>(call);
        part.hero = request.heroUnitID;
        State.Keep(call, part);
        return "OK";
    }

    public static GuildDetailInfoClass RequestGuildDetailInfo(Call call, RequestGuildDetailInfoClass request)
    {
        Guild guild = Guilds.Find(call, request.guildNo);
        return new()
        {
            guildName = guild.name,
            guildMark = guild.mark,
            guildMasterNo = guild.master,
            guildExp = guild.experience,
            memberList = Members(call, guild),
            masterResearchList = GuildResearchModes.OfMaster(guild),
            userResearchList = GuildResearchModes.OfMembers(call, guild),
            eliteSquad = guild.eliteSquad,
        };
    }

    public static ChatListClass RequestGuildChatList(Call call, RequestGuildChatListClass request) => new()
    {
        lang = "",
        chatList = Own(call) is { } guild && guild.no == request.guildNo
            ? CommunityModes.ListOf(Talk.LinesAfter(call, Channel.OfGuild(call, guild), request.lastChatNo))
            : null,
    };

    public static string RequestGuildChatSend(Call call, RequestGuildChatSendClass request)
    {
        Say(call, request.message ?? "");
        return "OK";
    }

    public static int Say(Call call, string text) => Talk.Say(call, Channel.OfGuild(call, Needed(call)), text);

    public static GuildRankingDataClass GuildRankingList(Call call, RequestGuildRankingClass request)
    {
        Guild? own = Own(call);
        Season season = Season.Of(call.Realm, request.battleType);
        if (request.seasonCount > 0)
            season = season.Numbered(request.seasonCount);
        return GuildLadder.Of(call, request.battleType, season).Page(request.battleType, request.page, own);
    }

    /// <summary>
    /// The gift itself is paid by the one who gives; all must be members, else nobody gets anything. Another account on this machine finds it in
    /// its mail, the others give thanks.
    /// </summary>
    public static string SendGuildGift(Call call, RequestSendGuildGiftClass request)
    {
        Guild guild = Needed(call);
        SendGuildGiftInfo[] gifts = request.sendGuildGiftList ?? [];
        int[] glad = [.. gifts.Select(gift => gift.userNo)];
        if (!Array.TrueForAll(glad, guild.members.Contains))
            throw new Refusal("Only members get a gift.");
        foreach (var (i, gift) in gifts.Index().Where(entry => call.People.Find(entry.Item.userNo) is null))
            Mails.SendTo(call, gift.userNo, $"gift {call.Key} {i}", "길드 선물", new AssetInfoClass { assetType = gift.assetType, amount = gift.amount });
        DateTime now = call.Realm.Clock.Now;
        var part = State.Read<GuildPart>(call);
        part.gaveAt = call.ServerTimeText;
        part.glad = [.. glad.Where(no => call.People.Find(no) is not null).OrderBy(no => call.People.Find(no)!.Value.NextVisit(now)).Take(MostThanks)];
        State.Keep(call, part);
        return "OK";
    }

    public static GuildUserInfo[] Members(Call call, Guild guild) =>
        [.. guild.members.OrderByDescending(no => no == guild.master).Select((no, i) => Member(call, guild, no, i))];

    /// <summary>The share of the other members, 0 to 1, who have spent less time on research than the player.</summary>
    public static float ResearchedLess(Call call, Guild guild)
    {
        int own = HoursOf(guild, call.Account.UserNo);
        return guild.members.Count(no => HoursOf(guild, no) < own) / MathF.Max(1f, guild.members.Count - 1);
    }

    static int HoursOf(Guild guild, int userNo) => guild.hours.Find(member => member.userNo == userNo)?.hours ?? 0;

    static GuildUserInfo Member(Call call, Guild guild, int no, int index)
    {
        if (call.People.Find(no) is { } citizen)
            return new()
            {
                index = index,
                userNo = no,
                userNickName = citizen.Nickname,
                portraitIndex = citizen.Portrait,
                representationHeroID = new Person(call, citizen).Hero,
                location = citizen.Region,
                realMaxClearStage = citizen.RecordStage,
                totalResearchTime = HoursOf(guild, no),
                lastSaveTime = new Person(call, citizen).LastSeen,
            };
        UserSaveDataOrgClass player = Saves.PlayerOf(call, no);
        eUnitID chosen = State.Read<GuildPart>(call, no).hero;
        return new()
        {
            index = index,
            userNo = no,
            userNickName = player.nickName,
            portraitIndex = player.portraitIndex,
            representationHeroID = chosen != 0 ? chosen : player.representationHeroID != 0 ? (eUnitID)player.representationHeroID : eUnitID.GrandKnight,
            location = call.Realm.Region,
            realMaxClearStage = player.realMaxStageLevel,
            totalResearchTime = HoursOf(guild, no),
            lastSaveTime = no == call.Account.UserNo ? call.ServerTimeText : player.lastSaveTime,
        };
    }

    static GuildListInfoClass Listed(Call call, Guild guild) => new()
    {
        no = guild.no,
        guildName = guild.name,
        guildMark = guild.mark,
        guildLevel = Util.GetGuildLevel(guild.experience),
        guildMasterNickName = Member(call, guild, guild.master, index: 0).userNickName,
        welcomeText = guild.welcome,
        guildExp = guild.experience,
        guildMemberCount = guild.members.Count,
        guildManualJoin = guild.needsApproval,
        guildMasterUserNo = guild.master,
    };

    static GuildPart FreeToJoin(Call call)
    {
        Own(call);
        var part = State.Read<GuildPart>(call);
        bool mustWait = part.changedAt.Length > 0 && part.changedAt.ToDateTime().AddHours(CommonDefinition.GUILD_REJOIN_DELAY_HOUR) > call.Realm.Clock.Now;
        return part.guildNo == 0 && !mustWait ? part : throw new Refusal("This player can't join a guild now.");
    }

    static void Join(Call call, GuildPart part, Guild guild)
    {
        bool isStored = Guilds.IsStored(guild);
        guild.Welcome(call.Account.UserNo, call.ServerTimeText);
        if (!isStored)
        {
            GuildLife.Advance(call, guild);
            GuildLadder.Begin(call, guild);    // its standing holds the last day already
        }
        Guilds.Keep(call, guild);
        (part.guildNo, part.changedAt, part.askedGuild, part.askedAt) = (guild.no, call.ServerTimeText, 0, "");
        State.Keep(call, part);
    }

    /// <exception cref="Refusal">The player is no guild's master.</exception>
    public static Guild Led(Call call) => Needed(call) is { } guild && guild.master == call.Account.UserNo ? guild : throw new Refusal("Only the master may do this.");

    static string Kept(Call call, Guild guild)
    {
        Guilds.Keep(call, guild);
        return "OK";
    }

    static string Short(string? text) => text is null ? "" : text[..Math.Min(text.Length, LongestText)];
}
