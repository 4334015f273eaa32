namespace Vellicor.LocalServer;

/// <summary>
/// Answers the requests with which players found, join, manage and leave guilds. The classes that answer other requests use it to find the player's guild.
/// </summary>
static partial class GuildRequests
{
    const int MaxTextLength = 200;

    /// <summary>The time until a guild accepts the player's application lies between this value and <see cref="MaxMinutesToAccept"/>.</summary>
    const float MinMinutesToAccept = 2f;
    const float MaxMinutesToAccept = 10f;

    /// <summary>
    /// Calculates what has happened in the player's guild, and counts the player as present today. If the player has applied to a guild, the application is
    /// decided first, once its waiting time is over.
    /// </summary>
    /// <returns>The player's guild, or null without one.</returns>
    public static Guild? UpdateOwnGuild(RequestContext context)
    {
        var guildPart = State.Read<GuildPart>(context);
        DateTime now = context.Now;
        AcceptApplicationIfDue(context, guildPart, now);
        bool hasGuild = guildPart.guildNo != 0;
        if (!hasGuild)
            return null;

        Guild? guild = context.Guilds.Find(guild => guild.no == guildPart.guildNo && guild.members.Contains(context.Account.UserNo));
        if (guild is null)
        {
            NoteExpulsion(context, guildPart);
            return null;
        }

        GuildLife.SimulateUntilNow(context, guild);
        RecordAttendanceOnce(context, guildPart, guild, now);
        Guilds.Store(context, guild);
        return guild;
    }

    /// <summary>Notes that the master has expelled the player. This only happens if the master is another account on this machine.</summary>
    static void NoteExpulsion(RequestContext context, GuildPart guildPart)
    {
        guildPart.guildNo = 0;
        State.Write(context, guildPart);
    }

    /// <summary>Counts the player as present in the guild, unless this was done today already.</summary>
    static void RecordAttendanceOnce(RequestContext context, GuildPart guildPart, Guild guild, DateTime now)
    {
        int today = now.ToDayNumber();
        if (guildPart.attendedOn == today)
            return;
        guildPart.attendedOn = today;
        State.Write(context, guildPart);
        GuildLife.RecordAttendance(context, guild, context.Account.UserNo, context.Player.nickName, now);
    }

    /// <summary>Accepts the player's application to a guild whose master approves members, once the time for this decision is over.</summary>
    static void AcceptApplicationIfDue(RequestContext context, GuildPart guildPart, DateTime now)
    {
        int chosenGuildNo = guildPart.askedGuild;
        bool hasApplied = chosenGuildNo != 0;
        if (!hasApplied)
            return;
        float minutesToAccept = new StableRandom(context.Seed, RandomSubject.GuildWork, chosenGuildNo).GetFloat(MinMinutesToAccept, MaxMinutesToAccept);
        DateTime applicationTime = guildPart.askedAt.ToDateTime();
        if (applicationTime.AddMinutes(minutesToAccept) > now)
            return;

        Guild? guild = context.Guilds.Find(guild => guild.no == chosenGuildNo);
        if (guild is not null && !guild.IsFull)
            Join(context, guildPart, guild);
        guildPart.askedGuild = 0;
        State.Write(context, guildPart);
    }

    /// <exception cref="Refusal">The player has no guild.</exception>
    public static Guild RequireGuild(RequestContext context) => UpdateOwnGuild(context) ?? throw new Refusal(eRefusal.NoGuild);

    /// <summary>The guild whose master the player is.</summary>
    /// <exception cref="Refusal">The player is no master.</exception>
    public static Guild RequireLedGuild(RequestContext context)
    {
        Guild guild = RequireGuild(context);
        return guild.master == context.Account.UserNo ? guild : throw new Refusal("Only the master may do this.");
    }

    public static string CreateGuild(RequestContext context, RequestCreateGuildClass request)
    {
        GuildPart guildPart = RequireRightToJoinGuild(context);
        string name = (request.guildName ?? "").Trim();
        if (name.Length is 0 or > MaxTextLength || context.Guilds.Exists(guild => guild.name == name))
            throw new Refusal(eRefusal.GuildName);
        var guild = new Guild
        {
            no = Guilds.GetNextNumber(context),
            name = name,
            welcome = Shorten(request.guildWelcome),
            mark = request.guildMark,
            needsApproval = request.joinManual,
            master = context.Account.UserNo,
            founded = context.NowText,
        };
        guild.MarkSimulatedUntil(context.Now);
        context.Guilds.Add(guild);
        Join(context, guildPart, guild);
        return "OK";
    }

    public static string ChangeGuild(RequestContext context, RequestChangeGuildClass request)
    {
        Guild guild = RequireLedGuild(context);
        guild.welcome = Shorten(request.guildWelcome);
        guild.message = Shorten(request.guildMessage);
        guild.mark = request.guildMark;
        guild.needsApproval = request.joinManual;
        Guilds.Store(context, guild);
        return "OK";
    }

    public static RequestGuildJoinResultClass JoinOrApply(RequestContext context, RequestGuildJoinClass request)
    {
        GuildPart guildPart = RequireRightToJoinGuild(context);
        Guild guild = Guilds.Get(context, request.guildNo);
        bool isPlayerExperienced = context.Player.realMaxStageLevel >= CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE;
        if (guild.IsFull || !isPlayerExperienced)
            return new() { result = eRequestGuildJoinResult.Error };
        if (!guild.needsApproval)
        {
            Join(context, guildPart, guild);
            return new() { result = eRequestGuildJoinResult.SuccessJoinImmediately };
        }
        guildPart.askedGuild = guild.no;
        guildPart.askedAt = context.NowText;
        State.Write(context, guildPart);
        return new() { result = eRequestGuildJoinResult.SuccessRequestJoin };
    }

    public static RequestGuildRequestJoinDecisionResultClass AcceptOrRejectApplicant(RequestContext context, RequestGuildRequestJoinDecisionClass request)
    {
        Guild guild = RequireLedGuild(context);
        bool hasNoRoom = request.accept && guild.IsFull;
        if (hasNoRoom || !guild.applicants.Remove(request.userNo))
            return new() { result = eRequestGuildRequestJoinDecisionResult.Error };

        if (request.accept)
            guild.AddMember(request.userNo, context.NowText);
        else
            guild.RemoveAndKeepOut(request.userNo, context.Now);
        Guilds.Store(context, guild);
        return new() { result = request.accept ? eRequestGuildRequestJoinDecisionResult.SuccessAccept : eRequestGuildRequestJoinDecisionResult.SuccessDenial };
    }

    public static string LeaveGuildOrExpelMember(RequestContext context, RequestLeaveGuild request)
    {
        if (request.leaveGuildType == eLeaveGuildType.Banishment)
            ExpelMember(context, request.userNo);
        else
            LeaveGuild(context);
        return "OK";
    }

    static void ExpelMember(RequestContext context, int userNo)
    {
        Guild guild = RequireLedGuild(context);
        if (userNo == context.Account.UserNo || !guild.members.Contains(userNo))
            throw new Refusal("There is no such member.");
        bool isRealPlayer = !context.Citizens.Contains(userNo);
        if (isRealPlayer)
            RewardMails.SendGuildSeasonRewards(context.ForPlayer(userNo), guild, isLeaving: true);
        guild.RemoveAndKeepOut(userNo, context.Now);
        Guilds.Store(context, guild);
    }

    static void LeaveGuild(RequestContext context)
    {
        Guild guild = RequireGuild(context);
        RewardMails.SendGuildSeasonRewards(context, guild, isLeaving: true);
        Guilds.RemoveMember(context, guild, context.Account.UserNo);
        // The guild stays stored. If the player comes back, everything is still there that the player has done for it.
        Guilds.Store(context, guild);

        var oldPart = State.Read<GuildPart>(context);
        var partWithoutGuild = new GuildPart
        {
            changedAt = context.NowText,
            hero = oldPart.hero,
            ticketsUsed = oldPart.ticketsUsed,
            ticketDay = oldPart.ticketDay,
        };
        State.Write(context, partWithoutGuild);
    }

    public static string SetMaster(RequestContext context, RequestSetGuildMaster request)
    {
        Guild guild = RequireLedGuild(context);
        if (!guild.members.Contains(request.userNo))
            throw new Refusal("There is no such member.");
        guild.master = request.userNo;
        Guilds.Store(context, guild);
        return "OK";
    }

    /// <summary>Stores the hero who represents the player in the guild, until a save contains the choice.</summary>
    public static string SetRepresentativeHero(RequestContext context, RequestChangeRepresentationHeroClass request)
    {
        var guildPart = State.Read<GuildPart>(context);
        guildPart.hero = request.heroUnitID;
        State.Write(context, guildPart);
        return "OK";
    }

    /// <exception cref="Refusal">The player has a guild, or has left one only a few hours ago.</exception>
    static GuildPart RequireRightToJoinGuild(RequestContext context)
    {
        // This may accept an earlier application of the player, who then has a guild.
        bool hasGuild = UpdateOwnGuild(context) is not null;
        var guildPart = State.Read<GuildPart>(context);
        string lastJoinOrLeaveTime = guildPart.changedAt;
        bool wasEverInGuild = lastJoinOrLeaveTime.Length > 0;
        bool mustWait = wasEverInGuild && lastJoinOrLeaveTime.ToDateTime().AddHours(CommonDefinition.GUILD_REJOIN_DELAY_HOUR) > context.Now;
        if (hasGuild || mustWait)
            throw new Refusal("This player can't join a guild now.");
        return guildPart;
    }

    static void Join(RequestContext context, GuildPart guildPart, Guild guild)
    {
        bool hadOnlyCitizens = !Guilds.HasEverHadRealPlayer(guild);
        guild.AddMember(context.Account.UserNo, context.NowText);
        if (hadOnlyCitizens)
            FillLogsAndResults(context, guild);
        Guilds.Store(context, guild);

        guildPart.guildNo = guild.no;
        guildPart.changedAt = context.NowText;
        guildPart.askedGuild = 0;
        guildPart.askedAt = "";
        State.Write(context, guildPart);
    }

    /// <summary>Gives a guild that has got its first real player the logs of the last day, and the results of all seasons that the game can show.</summary>
    static void FillLogsAndResults(RequestContext context, Guild guild)
    {
        GuildLife.SimulateUntilNow(context, guild);
        // So far, the guild only has the results of the last 24 hours. The game also shows earlier ones, so all of them are calculated here.
        guild.results = GuildRanking.CalculateResults(context, guild);
    }

    static string Shorten(string? text) => text is null ? "" : text[..Math.Min(text.Length, MaxTextLength)];
}
