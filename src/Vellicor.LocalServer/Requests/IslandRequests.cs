/*
 * Shows the islands and their holders, and lets the player win, join or leave a place on them. The
 * methods that touch islands work on an Islands object from LoadAndUpdate, change its PlayerPart
 * and translate the outcome into the game's response classes. A place is won in two requests: the
 * start of a battle pays for it and leaves a record, and the later claim checks that record before
 * it calls Occupy. The record is an entry in PlayerPart.fights for monsters and a Match for a
 * holder. Attacks on the player are only read here, from matches of kind IslandDefence.
 */
namespace Vellicor.LocalServer;

/// <summary>Answers requests about the islands, whose holders get goods from them.</summary>
static class IslandRequests
{
    const int HoldersPerPage = 10;

    /// <summary>
    /// The highest number of hours between the start of a season and the moment at which a simulated player has taken an island.
    /// </summary>
    const float MaxHoursUntilTaken = 4f;

    public static IslandAllInfoClass GetIslandInfo(RequestContext context)
    {
        Islands islands = Islands.LoadAndUpdate(context);
        IslandPart playerPart = islands.PlayerPart;
        // Island levels count from 1, so the entry at index 0 of islandList describes level 1.
        return new()
        {
            season = islands.Season.Number,
            seasonFinishDate = islands.Season.End.ToStringTime(),
            islandList = [.. Enumerable.Range(1, Islands.IslandCount).Select(islandLevel => CreateIslandInfo(islands, islandLevel))],
            myIslandInfo = new()
            {
                hasDomination = playerPart.HoldsIsland,
                islandLevel = playerPart.level,
                dominationTime = playerPart.since,
                finishedDominationTime = playerPart.lostAt,
            },
        };
    }

    /// <summary>One page of the holders of an island. The player comes first.</summary>
    public static IslandDetailInfoClass GetIslandDetailInfo(RequestContext context, RequestIslandInfo request)
    {
        int islandLevel = request.level;
        Islands islands = Islands.LoadAndUpdate(context);
        islands.UpdateHolders();
        List<IslandUserInfo> holders = [.. islands.GetHolders(islandLevel).Select(holder => CreateHolderInfo(islands, holder))];
        IslandInfoClass island = CreateIslandInfo(islands, islandLevel);
        // GetHolders doesn't supply the player, so the entry is added here. This must happen
        // before paging: with 25 other holders, page 1 shows the player and 9 others, and page 3
        // the last 6.
        if (island.isMine)
            holders.Insert(0, CreatePlayerInfo(context, islands));

        // Pages count from 1, and 0 or less is treated as page 1. Page 3 becomes index 2, which
        // skips 20 holders. A page past the end gives an empty list.
        int pageIndex = Math.Max(1, request.page) - 1;
        return new()
        {
            maximumUserCount = island.maximumUserCount,
            currentUserCount = island.currentUserCount,
            isMine = island.isMine,
            userList = [.. holders.Skip(pageIndex * HoldersPerPage).Take(HoldersPerPage)],
        };
    }

    /// <summary>Starts a battle against monsters for a place on an island that nobody has taken yet.</summary>
    public static IslandRequestedBattleInfoClass StartBattleAgainstMonsters(RequestContext context, RequestIslandInfo request)
    {
        int islandLevel = request.level;
        Islands islands = Islands.LoadAndUpdate(context);
        // Checked before PayForBattle, so a refused request costs no ticket.
        if (!islands.HasRoom(islandLevel))
            throw new Refusal("No place is free.");
        bool usedPurchasedTicket = islands.PayForBattle();
        // OccupyFreePlace accepts a win only if this entry exists. It is added before Store, so
        // that the stored state contains it.
        islands.PlayerPart.fights.Add(islandLevel);
        islands.Store();
        return new() { usedPurchasedTicket = usedPurchasedTicket };
    }

    /// <summary>Starts a battle against a player on an island for that player's place.</summary>
    public static IslandRequestedBattleVsPlayerClass StartBattleAgainstHolder(RequestContext context, RequestIslandCanFightWithPlayer request)
    {
        Islands islands = Islands.LoadAndUpdate(context);
        Citizen holder = islands.GetHolders(request.islandLevel).FirstOrDefault(holder => holder.UserNo == request.userNo);
        // Citizen is a value type, so a search without a hit yields its default value and not
        // null. Any shield end that isn't empty counts as protection.
        if (holder == default || islands.GetShieldEnd(holder).Length > 0)
            throw new Refusal("This place can't be attacked.");
        bool usedPurchasedTicket = islands.PayForBattle();
        islands.Store();
        // The match keeps the island level, the season and the holder's number.
        // OccupyPlaceOfDefeatedHolder takes them from there, so the report of the win only needs
        // the match number.
        return new()
        {
            usedPurchasedTicket = usedPurchasedTicket,
            opponent = TeamBuilder.CreatePublicSave(new CitizenProfile(context, holder), eUserInfoType.Island),
            battleLogNo = Match.Create(context, MatchKind.Island, request.islandLevel, islands.Season.Number, holder.UserNo),
        };
    }

    /// <summary>Gives the player a place on an island after a won battle against monsters.</summary>
    public static IslandDominationResultClass OccupyFreePlace(RequestContext context, RequestIslandInfo request)
    {
        int wonIslandLevel = request.level;
        Islands islands = Islands.LoadAndUpdate(context);
        // One win uses up all entries for this level, even if several battles were started: with
        // fights 3, 3 and 5, a win on 3 leaves only 5.
        bool hasFought = islands.PlayerPart.fights.RemoveAll(islandLevel => islandLevel == wonIslandLevel) > 0;
        if (hasFought)
            return new() { appliedFreeShield = islands.Occupy(wonIslandLevel) };

        // A repeated report finds no entry any more. It gets an empty result while the player
        // holds the place, and Occupy isn't called a second time.
        bool holdsPlaceAlready = islands.PlayerPart.HoldsPlaceOn(wonIslandLevel);
        return holdsPlaceAlready ? new() : throw new Refusal("There was no battle for this island in this season.");
    }

    /// <summary>Gives the player the place of a defeated player on an island.</summary>
    public static IslandDominationResultClass OccupyPlaceOfDefeatedHolder(RequestContext context, SendIslandBattleWin request)
    {
        Match match = Match.Get(context, MatchKind.Island, request.logNo);
        Islands islands = Islands.LoadAndUpdate(context);
        // Tested before the season, so repeating a counted win gets an empty result even after the
        // season has changed.
        bool isWinCountedAlready = match.Result == eBattleResult.Win;
        if (isWinCountedAlready)
            return new();
        if (match.SeasonNumber != islands.Season.Number)
            throw new Refusal("The season is over.");
        // This result is what the check above recognizes when the same win is reported again.
        match.SetResult(context, eBattleResult.Win);
        islands.PlayerPart.thrownOut.Add(match.OpponentNo);
        return new() { appliedFreeShield = islands.Occupy(match.IslandLevel) };
    }

    /// <summary>Lets the player take part in the season, or leave it. Leaving costs a ticket and the player's island.</summary>
    public static IslandParticipantResult JoinOrLeaveSeason(RequestContext context)
    {
        Islands islands = Islands.LoadAndUpdate(context);
        // The request doesn't say which of the two is wanted; the stored state decides. Sending it
        // twice therefore joins and then leaves.
        bool participatesAlready = islands.PlayerPart.participates;
        return participatesAlready ? LeaveSeason(islands) : JoinSeason(islands);
    }

    static IslandParticipantResult JoinSeason(Islands islands)
    {
        islands.PlayerPart.participates = true;
        islands.LockHoldersAndStore();
        return new() { participant = true };
    }

    static IslandParticipantResult LeaveSeason(Islands islands)
    {
        // Payment comes first, while the player still takes part and may hold an island. The
        // single store at the end covers all changes.
        bool usedPurchasedTicket = islands.PayForLeaving();
        islands.PlayerPart.LeaveIsland();
        islands.PlayerPart.participates = false;
        islands.LockHoldersAndStore();
        return new() { participant = false, usedPurchasedTicket = usedPurchasedTicket };
    }

    public static string AddTickets(RequestContext context, RequestIncreaseIslandTicket request)
    {
        Islands islands = Islands.LoadAndUpdate(context);
        // Only counts of 1 or more reach Islands.AddTickets.
        if (request.increaseCount <= 0)
            throw new Refusal("That is no ticket.");
        islands.AddTickets(request.ticketType, request.purchased, request.increaseCount);
        return "OK";
    }

    /// <summary>The newest attacks on the player's islands.</summary>
    public static IslandBattleLogDataClass GetAttackLog(RequestContext context) => new()
    {
        battleLogList = [.. GetAttacks(context).Select(match => CreateLogEntry(context, match))],
    };

    /// <summary>The number of the attack in which the player has lost an island in this season. 0 if the player has one now, or never had one.</summary>
    public static int GetNumberOfNewestLoss(RequestContext context, Islands islands)
    {
        const int noNoticeNeeded = 0;
        bool hasIslandNow = islands.PlayerPart.HoldsIsland;
        if (hasIslandNow)
            return noNoticeNeeded;
        // Find returns the first hit, which is the newest because the list starts with the newest
        // attack. The list is limited in length and can contain earlier seasons, hence the season
        // check. A loss that is older than the listed attacks yields 0.
        Match? newestLoss = GetAttacks(context).Find(match => match.Result == eBattleResult.Lose && match.SeasonNumber == islands.Season.Number);
        return newestLoss is null ? noNoticeNeeded : newestLoss.No;
    }

    static List<Match> GetAttacks(RequestContext context) => Match.GetNewest(context, MatchKind.IslandDefence, CommonDefinition.RANKING_PAGING);

    /// <summary>
    /// Needs a match that has a result and whose opponent is among context.Citizens; otherwise
    /// reading Value throws. In these matches, the opponent is the attacker.
    /// </summary>
    static IslandBattleLogInfoClass CreateLogEntry(RequestContext context, Match match)
    {
        Citizen attacker = context.Citizens.Find(match.OpponentNo)!.Value;
        return new()
        {
            islandLevel = match.IslandLevel,
            userNo = attacker.UserNo,
            nickname = attacker.Nickname,
            portraitIndex = attacker.Portrait,
            result = match.Result!.Value,
            date = match.StartTime,
        };
    }

    static IslandUserInfo CreateHolderInfo(Islands islands, Citizen holder)
    {
        // The time is calculated, not read from stored data: a draw of 1.5 gives a moment one and
        // a half hours after the season's start.
        float hoursUntilTaken = holder.GetRandom(RandomSubject.Islands).GetFloat(0f, MaxHoursUntilTaken);
        return new()
        {
            userNo = holder.UserNo,
            nickname = holder.Nickname,
            portrait = holder.Portrait,
            finishedShieldTime = islands.GetShieldEnd(holder),
            getDate = islands.Season.Start.AddHours(hoursUntilTaken).ToStringTime(),
        };
    }

    /// <summary>
    /// Unlike for simulated holders, the time of taking the island comes from the player's own
    /// stored part.
    /// </summary>
    static IslandUserInfo CreatePlayerInfo(RequestContext context, Islands islands) => new()
    {
        userNo = context.Account.UserNo,
        nickname = context.Player.nickName,
        portrait = context.Player.portraitIndex,
        finishedShieldTime = islands.PlayerShieldEnd,
        getDate = islands.PlayerPart.since,
    };

    /// <summary>
    /// Used for both the list of islands and the detail page, so both count places in the same way.
    /// isMine refers to this level only, while HoldsIsland doesn't ask for a level.
    /// </summary>
    static IslandInfoClass CreateIslandInfo(Islands islands, int islandLevel) => new()
    {
        maximumUserCount = Islands.GetCapacity(islandLevel),
        currentUserCount = islands.CountTakenPlaces(islandLevel),
        isMine = islands.PlayerPart.HoldsPlaceOn(islandLevel),
    };
}
