namespace Vellicor.LocalServer;

/// <summary>Answers requests with which the player fights for the guild: searching an opponent, tickets and results.</summary>
static partial class GuildBattleRequests
{
    /// <summary>
    /// In a battle of all members, the player's guild meets at most as many opponents as it has members. A guild with fewer members than this value can still
    /// meet this many.
    /// </summary>
    const int MinOpponents = 5;

    /// <summary>The number of latest battles whose opponents aren't chosen again.</summary>
    const int RecentOpponents = 3;

    /// <summary>The opponent is chosen from this many guilds that fit best.</summary>
    const int CandidateCount = 5;

    readonly record struct OpposingTeam(Guild Guild, List<int> Fighters, float Power);

    /// <summary>How many battles the player can still fight for the guild today.</summary>
    public static int GetTicketsLeft(RequestContext context, GuildPart guildPart)
    {
        int usedToday = guildPart.ticketDay == context.Now.ToDayNumber() ? guildPart.ticketsUsed : 0;
        return CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY - usedToday;
    }

    /// <summary>
    /// Finds a guild to fight against. In an elite battle, four members fight against four, otherwise all members fight together. How strong the opponents are
    /// follows from the player's last results.
    /// </summary>
    public static SearchGuildBattleResultClass FindOpponent(RequestContext context, RequestSearchGuildBattleClass request)
    {
        Guild ownGuild = GuildRequests.RequireGuild(context);
        RequireRightToFight(context, ownGuild, request.battleType);
        bool isElite = request.battleType == eGuildBattleType.Elite;
        int[] allies = isElite ? GetEliteFighters(context, ownGuild) : [.. ownGuild.members];

        List<Match> newestMatches = Match.GetNewest(context, MatchKind.Guild, MatchDifficulty.MatchesConsidered);
        float powerRatio = MatchDifficulty.GetNextPowerRatio(newestMatches.Where(match => match.Type == (int)request.battleType));
        float wantedPower = GetPower(context, allies) * powerRatio;
        int[] excludedGuilds = [ownGuild.no, .. newestMatches.Take(RecentOpponents).Select(match => match.OpponentNo)];
        int maxOpponents = isElite ? CommonDefinition.MAX_ELITE_MEMBER : Math.Max(allies.Length, MinOpponents);
        List<OpposingTeam> candidates = FindCandidates(context, excludedGuilds, allies.Length, maxOpponents, wantedPower);
        OpposingTeam opponent = ChooseOpponent(context, ownGuild, candidates, wantedPower);

        int seasonNumber = Season.GetCurrent(context.Realm, request.battleType).Number;
        return new()
        {
            pvpNo = Match.Create(context, MatchKind.GuildFound, (int)request.battleType, seasonNumber, opponent.Guild.no, powerRatio),
            guildNo = opponent.Guild.no,
            guildMark = opponent.Guild.mark,
            guildName = opponent.Guild.name,
            guildExperience = opponent.Guild.experience,
            // In an elite battle, the game needs the teams of the other members of the squad. It adds the player's own team itself. In all other battles, it
            // already knows the teams of its guild.
            ally = isElite ? PvpRequests.GetTeams(context, allies.Where(userNo => userNo != context.Account.UserNo)) : [],
            opponent = PvpRequests.GetTeams(context, opponent.Fighters),
            opponentPosition = new() { positionList = [.. opponent.Fighters, .. new int[Guild.MaxMembers - opponent.Fighters.Count]] },
        };
    }

    /// <exception cref="Refusal">The player can't fight in this kind of battle.</exception>
    static void RequireRightToFight(RequestContext context, Guild guild, eGuildBattleType type)
    {
        bool isAllowed = type switch
        {
            eGuildBattleType.RepresentativeHero => true,
            eGuildBattleType.Elite => IsPlayerInEliteSquad(context, guild),
            _ => false,    // these rankings have no battles
        };
        if (!isAllowed)
            throw new Refusal("This guild can't fight so.");
    }

    static bool IsPlayerInEliteSquad(RequestContext context, Guild guild)
    {
        bool wasChosen = guild.eliteSquad.Contains(context.Account.UserNo);
        // The master may always fight for the squad, even if it was chosen when another member was the master.
        bool isMasterOfGuildWithSquad = guild.eliteSquad.Length > 0 && guild.master == context.Account.UserNo;
        return wasChosen || isMasterOfGuildWithSquad;
    }

    /// <summary>The player and three others of the elite squad.</summary>
    static int[] GetEliteFighters(RequestContext context, Guild guild)
    {
        IEnumerable<int> others = guild.eliteSquad.Where(userNo => userNo != context.Account.UserNo && guild.members.Contains(userNo));
        return [context.Account.UserNo, .. others.Take(CommonDefinition.MAX_ELITE_MEMBER - 1)];
    }

    /// <summary>The guilds that fit best by the power and the number of their fighters. Guilds with real players are never opponents.</summary>
    static List<OpposingTeam> FindCandidates(RequestContext context, int[] excludedGuilds, int allyCount, int maxOpponents, float wantedPower)
    {
        return context.Guilds
            .Where(guild => !excludedGuilds.Contains(guild.no) && guild.members.TrueForAll(userNo => context.Citizens.Contains(userNo)))
            .Select(CreateOpponent).OrderBy(GetMismatch).Take(CandidateCount).ToList();

        OpposingTeam CreateOpponent(Guild guild)
        {
            List<int> fighters = guild.members[..Math.Min(maxOpponents, guild.members.Count)];
            return new OpposingTeam(guild, fighters, GetPower(context, fighters));
        }

        float GetMismatch(OpposingTeam opponent)
        {
            float powerMismatch = MathF.Abs(MathF.Log(opponent.Power / wantedPower));
            float countMismatch = MathF.Abs(MathF.Log((float)opponent.Fighters.Count / allyCount));
            return powerMismatch + countMismatch;
        }
    }

    /// <summary>Chooses an opponent with the wanted power. If there is none, the fighters of the best candidate get that power until midnight.</summary>
    static OpposingTeam ChooseOpponent(RequestContext context, Guild ownGuild, List<OpposingTeam> candidatesFromBest, float wantedPower)
    {
        List<OpposingTeam> fittingCandidates = candidatesFromBest.FindAll(candidate => MatchDifficulty.IsSuitable(candidate.Power, wantedPower));
        if (fittingCandidates.Count > 0)
            return new StableRandom(context.Seed, RandomSubject.GuildBattle, ownGuild.no, context.Now.Ticks).Pick(fittingCandidates);

        OpposingTeam bestCandidate = candidatesFromBest[0];
        MultiplyPowerForRestOfDay(context, bestCandidate.Fighters, factor: wantedPower / bestCandidate.Power);
        return bestCandidate;
    }

    /// <summary>
    /// The power of several teams that fight together. A small group wins against a larger one with the same sum, so the number of teams counts as well.
    /// </summary>
    static float GetPower(RequestContext context, IReadOnlyCollection<int> fighters) =>
        fighters.Sum(userNo => (float)context.GetPower(userNo)) / MathF.Sqrt(fighters.Count);

    /// <summary>
    /// Multiplies the power of simulated players by a factor until midnight. Simulated players whom the player also meets elsewhere, such as on the stage map,
    /// keep their power.
    /// </summary>
    static void MultiplyPowerForRestOfDay(RequestContext context, List<int> fighters, float factor)
    {
        var newPowers = new List<(int UserNo, long Power)>();
        foreach (int userNo in fighters)
            if (context.Citizens.Find(userNo) is { } citizen && !new CitizenProfile(context, citizen).HasFixedPower)
            {
                long newPower = (long)(context.GetPower(userNo) * factor);
                newPowers.Add((userNo, Math.Max(1, newPower)));
            }
        DateTime tomorrow = context.Now.Date.AddDays(1);
        context.Rivals.SetPowerUntil(context, tomorrow, newPowers);
    }

    /// <summary>Answers whether the player has a battle ticket left today.</summary>
    public static string ConfirmTicketIsLeft(RequestContext context)
    {
        RequireTicket(context);
        return "OK";
    }

    /// <exception cref="Refusal">The player has no guild, or no ticket left today.</exception>
    static void RequireTicket(RequestContext context)
    {
        GuildRequests.RequireGuild(context);
        int ticketsLeft = GetTicketsLeft(context, State.Read<GuildPart>(context));
        if (ticketsLeft <= 0)
            throw new Refusal("No ticket is left.");
    }

    /// <summary>Takes a ticket and starts the battle against the guild that was found last.</summary>
    public static string PayAndStartBattle(RequestContext context)
    {
        RequireTicket(context);
        var guildPart = State.Read<GuildPart>(context);
        int today = context.Now.ToDayNumber();
        guildPart.ticketsUsed = guildPart.ticketDay == today ? guildPart.ticketsUsed + 1 : 1;
        guildPart.ticketDay = today;
        State.Write(context, guildPart);
        Match.StartGuildBattle(context);
        return "OK";
    }

    /// <summary>Records a victory in a battle of guilds, after the game has reported it.</summary>
    public static string CountReportedWin(RequestContext context, RequestSendGuildBattleWinClass request)
    {
        Match match = Match.Get(context, MatchKind.Guild, request.pvpNo);
        bool isWinCountedAlready = match.Result == eBattleResult.Win;
        if (isWinCountedAlready)
            return "OK";

        Guild guild = GuildRequests.RequireGuild(context);
        var type = (eGuildBattleType)match.Type;
        DateTime startTime = match.StartTime.ToDateTime();
        bool countedAsLostUntilNow = match.Result == eBattleResult.Lose;
        if (countedAsLostUntilNow)
            GuildRanking.RemoveDefeat(context, guild, type, startTime);
        GuildRanking.AddWin(context, guild, type, startTime);
        GuildLife.AddExperience(context, guild, eGuildExperienceLogType.MemberGuildBattleWin, context.Account.UserNo, context.Player.nickName, context.Now);
        match.SetResult(context, eBattleResult.Win);
        Guilds.Store(context, guild);
        return "OK";
    }

    /// <summary>Counts the battles as lost whose end the game hasn't reported.</summary>
    static void CountAbandonedBattlesAsLost(RequestContext context, Guild guild)
    {
        foreach (Match match in Match.GetAbandoned(context, MatchKind.Guild))
        {
            match.SetResult(context, eBattleResult.Lose);
            GuildRanking.AddDefeat(context, guild, (eGuildBattleType)match.Type, match.StartTime.ToDateTime());
        }
        Guilds.Store(context, guild);
    }

    /// <summary>
    /// Undoes battles that no save contains, and gives their tickets back. The game saves as soon as a battle starts. So without a save, the game was closed
    /// before the battle could begin.
    /// </summary>
    public static void UndoBattlesMissingInSave(RequestContext context)
    {
        List<Match> matchesMissingInSave = Match.GetUnwonMissingInSave(context, MatchKind.Guild);
        if (matchesMissingInSave.Count == 0)
            return;
        Guild? guild = GuildRequests.UpdateOwnGuild(context);
        if (guild is null)
            return;

        var guildPart = State.Read<GuildPart>(context);
        foreach (Match match in matchesMissingInSave)
        {
            DateTime startTime = match.StartTime.ToDateTime();
            bool isCountedAsLost = match.Result == eBattleResult.Lose;
            if (isCountedAsLost)
                GuildRanking.RemoveDefeat(context, guild, (eGuildBattleType)match.Type, startTime);
            bool isTicketCountFromSameDay = startTime.ToDayNumber() == guildPart.ticketDay;
            if (isTicketCountFromSameDay)
                guildPart.ticketsUsed--;
            match.Delete(context);
            RemoveEmptyEliteSeason(context, guild, match);
        }
        State.Write(context, guildPart);
        Guilds.Store(context, guild);
    }

    /// <summary>Removes the guild from the elite ranking of a season if the deleted match was the guild's only battle in it.</summary>
    static void RemoveEmptyEliteSeason(RequestContext context, Guild guild, Match deletedMatch)
    {
        if (deletedMatch.Type != (int)eGuildBattleType.Elite)
            return;
        bool hasOtherBattleInSeason = Match.HasFought(context, MatchKind.Guild, deletedMatch.Type, deletedMatch.SeasonNumber)
            || GuildLife.HasSquadFought(context, guild, deletedMatch.SeasonNumber);
        if (hasOtherBattleInSeason)
            return;

        // The guild's log only has the newest battles of the squad. But older ones have changed the rating.
        guild.results.RemoveAll(result =>
            result.type == eGuildBattleType.Elite && result.season == deletedMatch.SeasonNumber && result.rating == Standing.StartRating);
    }
}
