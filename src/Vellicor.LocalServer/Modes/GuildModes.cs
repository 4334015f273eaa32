/*
 * Serves the guild requests: finding, founding and joining a guild, running it, leaving it, its
 * chat, ranking and gifts. What a player knows of his guild is kept in his GuildPart, and the
 * guild itself in context.Guilds, so membership holds only while both agree. FindOwnGuild brings
 * the two into line, and the requests that act on the player's own guild reach it directly or
 * through RequireGuild, RequireLedGuild or FreeToJoin. Since it may rewrite the GuildPart, read
 * that part only after calling it. Changes to a guild last through Guilds.Store, changes to the
 * part through State.Write.
 */
namespace Vellicor.LocalServer;

/// <summary>Guild life: joining, managing, talking.</summary>
static class GuildModes
{
    /// <summary>
    /// The length limit works in two ways: a longer guild name is refused by CreateGuild, while a
    /// longer welcome or message is cut by Short.
    /// </summary>
    const int GuildsListed = 20, LongestText = 200, MostThanks = 3;

    /// <summary>The player's guild, caught up with the time; null without one.</summary>
    public static Guild? FindOwnGuild(RequestContext context)
    {
        var part = State.Read<GuildPart>(context);
        DateTime now = context.Now;
        // An application is answered here, on the first call after the wait has passed. The wait
        // of 2 to 10 minutes is not stored but drawn from the seed and the guild's number. With a
        // draw of 3.5, a player who asked at 12:00:00 gets his answer from 12:03:30 on.
        if (part.askedGuild != 0 && part.askedAt.ToDateTime().AddMinutes(new StableRandom(context.Seed, RandomSubject.GuildWork, part.askedGuild).Between(2f, 10f)) <= now)
        {
            // A guild that has filled up or is gone by now lets the application lapse without a
            // word. Join sets guildNo on this same part, so the code below already sees the new
            // guild.
            if (context.Guilds.Find(guild => guild.no == part.askedGuild) is { IsFull: false } asked)
                Join(context, part, asked);
            // Cleared whether or not the player got in, or the same application would be judged
            // again on the next call.
            part.askedGuild = 0;
            State.Write(context, part);
        }
        if (part.guildNo == 0)
            return null;
        // The number in the part is not enough: the guild must still list the player.
        // RequestLeaveGuild relies on this, as it takes a banished member off the guild but leaves
        // his GuildPart alone.
        if (context.Guilds.Find(guild => guild.no == part.guildNo && guild.members.Contains(context.Account.UserNo)) is not { } guild)
        {
            // Another player on this machine leads it, and has sent this one away.
            part.guildNo = 0;
            // changedAt stays as it was, so for a player sent away the wait in FreeToJoin counts
            // from the day he joined, not from his banishment.
            State.Write(context, part);
            return null;
        }
        // Comes before attendance is recorded and before any caller sees the guild, so callers
        // work on its present state.
        GuildLife.CatchUp(context, guild);
        // Attendance counts once per day number. The first call of a day records it, whichever
        // request made it, and later calls that day skip this block.
        if (part.attendedOn != now.ToDayNumber())
        {
            part.attendedOn = now.ToDayNumber();
            State.Write(context, part);
            GuildLife.RecordAttendance(context, guild, context.Account.UserNo, context.Player.nickName, now);
        }
        Guilds.Store(context, guild);
        return guild;
    }

    /// <exception cref="Refusal">The player has no guild.</exception>
    public static Guild RequireGuild(RequestContext context) => FindOwnGuild(context) ?? throw new Refusal(eRefusal.NoGuild);

    public static UserGuildInfoClass RequestGuildInfo(RequestContext context)
    {
        // Must come before the part is read, as it may let the player join or drop him from his
        // guild.
        Guild? guild = FindOwnGuild(context);
        var part = State.Read<GuildPart>(context);
        // changedAt is empty until the player first joins or leaves a guild. Until then the time
        // given is one day before the account was made: for an account of 10 May 08:00 it is 9 May
        // 08:00.
        string changedAt = part.changedAt.Length > 0 ? part.changedAt : context.Account.Created.ToDateTime().AddDays(-1).ToStringTime();
        // Without a guild the lists are empty rather than null, and only the time is filled in.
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
            guildMemerList = GetMembers(context, guild),
            masterResearchLevel = guild.masterResearch,
            battleTicketCount = GuildBattleModes.GetTicketsLeft(context, part),
            eliteSquad = guild.eliteSquad,
        };
    }

    public static GuildListDataClass RequestGuildList(RequestContext context, RequestGuildListClass request)
    {
        // A search matches any part of the name in either case and shows full guilds too. Without
        // one, only guilds with room are listed, nearest in strength first. The logarithm makes
        // distance a matter of ratio: members averaging twice the yardstick's power and members
        // averaging half of it are both 0.69 away. Average needs at least one member in each
        // guild.
        IEnumerable<Guild> found = request.search is { Length: > 0 } search
            ? context.Guilds.Where(guild => guild.name.Contains(search, StringComparison.OrdinalIgnoreCase))
            : context.Guilds.Where(guild => !guild.IsFull).OrderBy(guild => MathF.Abs(MathF.Log((float)guild.members.Average(no => context.GetPower(no, atBest: true)) / context.Yardstick.BestPower)));
        // The cut comes before Listed, so masters' names are looked up only for guilds that are
        // shown.
        return new() { guildList = [.. found.Take(GuildsListed).Select(guild => Listed(context, guild))] };
    }

    public static string CreateGuild(RequestContext context, RequestCreateGuildClass request)
    {
        // Refuses a player who has a guild or must still wait, before anything is made.
        GuildPart part = FreeToJoin(context);
        string name = (request.guildName ?? "").Trim();
        // The name is judged after trimming, so one of blanks alone counts as empty. The
        // comparison is exact: "Wolf" and "wolf" can both exist, though a search for either finds
        // both.
        if (name.Length is 0 or > LongestText || context.Guilds.Exists(guild => guild.name == name))
            throw new Refusal(eRefusal.GuildName);
        var guild = new Guild
        {
            no = Guilds.GetNextNumber(context),
            name = name,
            welcome = Short(request.guildWelcome),
            mark = request.guildMark,
            needsApproval = request.joinManual,
            master = context.Account.UserNo,
            founded = context.NowText,
            advanced = context.NowText,
        };
        // The founder is named master above but becomes a member only through Join, which also
        // stores the guild and his part.
        context.Guilds.Add(guild);
        Join(context, part, guild);
        return "OK";
    }

    public static string ChangeGuild(RequestContext context, RequestChangeGuildClass request)
    {
        // All four settings are replaced together, so a text missing from the request empties the
        // old one. The name can't be changed here.
        Guild guild = RequireLedGuild(context);
        (guild.welcome, guild.message, guild.mark, guild.needsApproval) =
            (Short(request.guildWelcome), Short(request.guildMessage), request.guildMark, request.joinManual);
        return Kept(context, guild);
    }

    public static RequestGuildJoinResultClass RequestGuildJoin(RequestContext context, RequestGuildJoinClass request)
    {
        GuildPart part = FreeToJoin(context);
        Guild guild = Guilds.Get(context, request.guildNo);
        // Answered with an Error result, unlike the refusal that FreeToJoin throws.
        if (guild.IsFull || context.Player.realMaxStageLevel < CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE)
            return new() { result = eRequestGuildJoinResult.Error };
        if (!guild.needsApproval)
        {
            Join(context, part, guild);
            return new() { result = eRequestGuildJoinResult.SuccessJoinImmediately };
        }
        (part.askedGuild, part.askedAt) = (guild.no, context.NowText);
        // There is room for one application only, so asking a second guild replaces the first.
        // FindOwnGuild decides it later.
        State.Write(context, part);
        return new() { result = eRequestGuildJoinResult.SuccessRequestJoin };
    }

    public static GuildRequestJoinListClass RequestGuildRequestJoinList(RequestContext context)
    {
        // Any member may see the applicants; only deciding on them takes the master.
        Guild guild = RequireGuild(context);
        return new() { userList = [.. guild.applicants.Select((no, i) => Member(context, guild, no, i))] };
    }

    public static RequestGuildRequestJoinDecisionResultClass RequestGuildRequestJoinDecision(RequestContext context, RequestGuildRequestJoinDecisionClass request)
    {
        Guild guild = RequireLedGuild(context);
        // The order matters: with a full guild an acceptance stops before Remove, so the applicant
        // stays on the list for later. A denial goes on to Remove even when the guild is full. A
        // number that is not on the list gives an Error as well.
        if (request.accept && guild.IsFull || !guild.applicants.Remove(request.userNo))
            return new() { result = eRequestGuildRequestJoinDecisionResult.Error };
        // Someone turned down goes through Banish, just like a member who is sent away.
        if (request.accept)
            guild.AddMember(request.userNo, context.NowText);
        else
            guild.Banish(request.userNo, context.Now);
        Kept(context, guild);
        return new() { result = request.accept ? eRequestGuildRequestJoinDecisionResult.SuccessAccept : eRequestGuildRequestJoinDecisionResult.SuccessDenial };
    }

    public static string RequestLeaveGuild(RequestContext context, RequestLeaveGuild request)
    {
        if (request.leaveGuildType == eLeaveGuildType.Banishment)
        {
            Guild led = RequireLedGuild(context);
            // The master can't banish himself; he leaves by the other path below.
            if (request.userNo == context.Account.UserNo || !led.members.Contains(request.userNo))
                throw new Refusal("There is no such member.");
            // Only accounts on this machine get the season's rewards by mail, not citizens. The
            // mail is sent in the banished player's own context, while he is still a member.
            if (context.Citizens.Find(request.userNo) is null)
                RewardMails.SendGuildSeasonRewards(context.ForPlayer(request.userNo), led, isLast: true);
            led.Banish(request.userNo, context.Now);
            return Kept(context, led);
        }
        Guild guild = RequireGuild(context);
        // Rewards go out before the member is removed, so they are reckoned with him still in the
        // guild.
        RewardMails.SendGuildSeasonRewards(context, guild, isLast: true);
        Guilds.RemoveMember(context, guild, context.Account.UserNo);
        Guilds.Store(context, guild);    // whoever comes back finds his work there
        var part = State.Read<GuildPart>(context);
        // A fresh part drops the guild, any application and the day of attendance. The chosen hero
        // and the used tickets are carried over, so leaving does not give tickets back. The new
        // changedAt starts the wait that FreeToJoin checks.
        State.Write(context, new GuildPart { changedAt = context.NowText, hero = part.hero, ticketsUsed = part.ticketsUsed, ticketDay = part.ticketDay });
        return "OK";
    }

    public static string RequestSetGuildMaster(RequestContext context, RequestSetGuildMaster request)
    {
        Guild guild = RequireLedGuild(context);
        if (!guild.members.Contains(request.userNo))
            throw new Refusal("There is no such member.");
        // The old master stays on as a plain member, and from then on RequireLedGuild refuses him.
        guild.master = request.userNo;
        return Kept(context, guild);
    }

    public static GuildExperienceLogDataClass RequestGuildExperienceLog(RequestContext context) => new() { logList = [.. RequireGuild(context).log] };

    public static string RequestChangeRepresentationHero(RequestContext context, RequestChangeRepresentationHeroClass request)
    {
        var part = State.Read<GuildPart>(context);
        // Works without a guild too. Member shows this hero to others, and 0 means that none is
        // chosen.
        part.hero = request.heroUnitID;
        State.Write(context, part);
        return "OK";
    }

    public static GuildDetailInfoClass RequestGuildDetailInfo(RequestContext context, RequestGuildDetailInfoClass request)
    {
        // Looks up any guild by its number; the player need not belong to it.
        Guild guild = Guilds.Get(context, request.guildNo);
        return new()
        {
            guildName = guild.name,
            guildMark = guild.mark,
            guildMasterNo = guild.master,
            guildExp = guild.experience,
            memberList = GetMembers(context, guild),
            masterResearchList = GuildResearchModes.GetMasterResearch(guild),
            userResearchList = GuildResearchModes.GetMemberResearch(context, guild),
            eliteSquad = guild.eliteSquad,
        };
    }

    /// <summary>
    /// Lines are given only for the player's own guild. For another number, or without a guild,
    /// chatList is null.
    /// </summary>
    public static ChatListClass RequestGuildChatList(RequestContext context, RequestGuildChatListClass request) => new()
    {
        lang = "",
        chatList = FindOwnGuild(context) is { } guild && guild.no == request.guildNo
            ? CommunityModes.ToChatList(ChatLog.GetLinesAfter(context, ChatChannel.ForGuild(context, guild), request.lastChatNo))
            : null,
    };

    public static string RequestGuildChatSend(RequestContext context, RequestGuildChatSendClass request)
    {
        // A missing message is sent as an empty line.
        SendChatLine(context, request.message ?? "");
        return "OK";
    }

    /// <summary>
    /// Without a guild RequireGuild throws before any line is written.
    /// </summary>
    public static int SendChatLine(RequestContext context, string text) => ChatLog.AddPlayerLine(context, ChatChannel.ForGuild(context, RequireGuild(context)), text);

    public static GuildRankingDataClass GuildRankingList(RequestContext context, RequestGuildRankingClass request)
    {
        // May be null: a player without a guild still gets the ranking. It is found before the
        // ranking is made, so his guild is caught up by then.
        Guild? own = FindOwnGuild(context);
        Season season = Season.GetCurrent(context.Realm, request.battleType);
        // A count of 0 or less means the current season.
        if (request.seasonCount > 0)
            season = season.WithNumber(request.seasonCount);
        return GuildRanking.Create(context, request.battleType, season).GetPage(request.battleType, request.page, own);
    }

    /// <summary>
    /// The gift itself is paid by the one who gives; all must be members, else nobody gets anything. Another account on this machine finds it in
    /// its mail, the others give thanks.
    /// </summary>
    public static string SendGuildGift(RequestContext context, RequestSendGuildGiftClass request)
    {
        Guild guild = RequireGuild(context);
        SendGuildGiftInfo[] gifts = request.sendGuildGiftList ?? [];
        int[] glad = [.. gifts.Select(gift => gift.userNo)];
        // Everyone is checked before the first mail goes out, which is what makes the gift all or
        // nothing. An empty list passes.
        if (!Array.TrueForAll(glad, guild.members.Contains))
            throw new Refusal("Only members get a gift.");
        // Index numbers the gifts before citizens are filtered out, so each mail's key holds the
        // place in the request. With accounts first and third and a citizen between them, the keys
        // end in 0 and 2. The same request sent again yields the same keys.
        foreach (var (i, gift) in gifts.Index().Where(entry => context.Citizens.Find(entry.Item.userNo) is null))
            Mails.SendTo(context, gift.userNo, $"gift {context.IdempotencyKey} {i}", "길드 선물", new AssetInfoClass { assetType = gift.assetType, amount = gift.amount });
        DateTime now = context.Now;
        var part = State.Read<GuildPart>(context);
        part.gaveAt = context.NowText;
        // Thanks come from the citizens due to visit soonest. If five are due in 10, 40, 5, 90 and
        // 20 minutes, those of 5, 10 and 20 are kept, in that order. The list replaces the one
        // from the last gift.
        part.glad = [.. glad.Where(no => context.Citizens.Find(no) is not null).OrderBy(no => context.Citizens.Find(no)!.Value.GetNextVisit(now)).Take(MostThanks)];
        State.Write(context, part);
        return "OK";
    }

    /// <summary>
    /// The master comes first and the rest keep their order, as the sort is stable: members 5, 9, 7
    /// under master 9 become 9, 5, 7. The index is the place in this new order.
    /// </summary>
    public static GuildUserInfo[] GetMembers(RequestContext context, Guild guild) =>
        [.. guild.members.OrderByDescending(no => no == guild.master).Select((no, i) => Member(context, guild, no, i))];

    /// <summary>The share of the other members, 0 to 1, who have spent less time on research than the player.</summary>
    public static float GetResearchLead(RequestContext context, Guild guild)
    {
        int own = HoursOf(guild, context.Account.UserNo);
        // Ties don't count, and neither does the player himself, since his hours are not below his
        // own. With 10 hours against 4, 8, 10 and 12 the result is 2 / 4 = 0.5. The floor of 1
        // avoids dividing by zero for a lone member, who gets 0.
        return guild.members.Count(no => HoursOf(guild, no) < own) / MathF.Max(1f, guild.members.Count - 1);
    }

    /// <summary>
    /// A member without an entry has 0 hours.
    /// </summary>
    static int HoursOf(Guild guild, int userNo) => guild.hours.Find(member => member.userNo == userNo)?.hours ?? 0;

    static GuildUserInfo Member(RequestContext context, Guild guild, int no, int index)
    {
        // Citizens are described from their profile. Any other number is taken for an account with
        // a save.
        if (context.Citizens.Find(no) is { } citizen)
            return new()
            {
                index = index,
                userNo = no,
                userNickName = citizen.Nickname,
                portraitIndex = citizen.Portrait,
                representationHeroID = new CitizenProfile(context, citizen).RepresentativeHero,
                location = citizen.Region,
                realMaxClearStage = citizen.RecordStage,
                totalResearchTime = HoursOf(guild, no),
                lastSaveTime = new CitizenProfile(context, citizen).LastSeen,
            };
        UserSaveDataOrgClass player = Saves.GetPlayer(context, no);
        // The hero shown is the one chosen for the guild, else the one in the save, else
        // GrandKnight. The player asking counts as seen just now, whatever his save says.
        eUnitID chosen = State.Read<GuildPart>(context, no).hero;
        return new()
        {
            index = index,
            userNo = no,
            userNickName = player.nickName,
            portraitIndex = player.portraitIndex,
            representationHeroID = chosen != 0 ? chosen : player.representationHeroID != 0 ? (eUnitID)player.representationHeroID : eUnitID.GrandKnight,
            location = context.Realm.Region,
            realMaxClearStage = player.realMaxStageLevel,
            totalResearchTime = HoursOf(guild, no),
            lastSaveTime = no == context.Account.UserNo ? context.NowText : player.lastSaveTime,
        };
    }

    /// <summary>
    /// The level is worked out from the experience, and the master's name comes through Member so
    /// that it works for citizens and accounts alike.
    /// </summary>
    static GuildListInfoClass Listed(RequestContext context, Guild guild) => new()
    {
        no = guild.no,
        guildName = guild.name,
        guildMark = guild.mark,
        guildLevel = Util.GetGuildLevel(guild.experience),
        guildMasterNickName = Member(context, guild, guild.master, index: 0).userNickName,
        welcomeText = guild.welcome,
        guildExp = guild.experience,
        guildMemberCount = guild.members.Count,
        guildManualJoin = guild.needsApproval,
        guildMasterUserNo = guild.master,
    };

    static GuildPart FreeToJoin(RequestContext context)
    {
        // Called for what it changes, not for its result: an application that is due gets settled
        // first, and then the player may already have a guild.
        FindOwnGuild(context);
        var part = State.Read<GuildPart>(context);
        // Joining sets changedAt as well as leaving. A player who has never done either need not
        // wait.
        bool mustWait = part.changedAt.Length > 0 && part.changedAt.ToDateTime().AddHours(CommonDefinition.GUILD_REJOIN_DELAY_HOUR) > context.Now;
        return part.guildNo == 0 && !mustWait ? part : throw new Refusal("This player can't join a guild now.");
    }

    static void Join(RequestContext context, GuildPart part, Guild guild)
    {
        // Asked before Store below, after which the answer would no longer tell whether the guild
        // was new to storage.
        bool isStored = Guilds.IsStored(guild);
        guild.AddMember(context.Account.UserNo, context.NowText);
        if (!isStored)
        {
            GuildLife.CatchUp(context, guild);
            GuildRanking.StartStoring(context, guild);    // its standing holds the last day already
        }
        Guilds.Store(context, guild);
        (part.guildNo, part.changedAt, part.askedGuild, part.askedAt) = (guild.no, context.NowText, 0, "");
        // Also wipes any open application, so that FindOwnGuild can't later move the player to
        // another guild.
        State.Write(context, part);
    }

    /// <exception cref="Refusal">The player is no guild's master.</exception>
    public static Guild RequireLedGuild(RequestContext context) => RequireGuild(context) is { } guild && guild.master == context.Account.UserNo ? guild : throw new Refusal("Only the master may do this.");

    /// <summary>
    /// Ends the requests in which a master changes his guild; without the Store the change would
    /// not be written.
    /// </summary>
    static string Kept(RequestContext context, Guild guild)
    {
        Guilds.Store(context, guild);
        return "OK";
    }

    /// <summary>
    /// Keeps the first 200 characters of a longer text and turns null into an empty one.
    /// </summary>
    static string Short(string? text) => text is null ? "" : text[..Math.Min(text.Length, LongestText)];
}
