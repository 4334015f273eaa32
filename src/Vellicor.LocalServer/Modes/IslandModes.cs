namespace Vellicor.LocalServer;

/// <summary>The resource islands.</summary>
static class IslandModes
{
    const int HoldersPerPage = 10;

    public static IslandAllInfoClass GetIslandInfo(Call call)
    {
        Islands islands = Islands.Of(call);
        IslandPart part = islands.Part;
        return new()
        {
            season = islands.Season.Number,
            seasonFinishDate = islands.Season.End.ToStringTime(),
            islandList = [.. Enumerable.Range(1, Islands.Levels).Select(level => Island(islands, level))],
            myIslandInfo = new() { hasDomination = part.Holds, islandLevel = part.level, dominationTime = part.since, finishedDominationTime = part.lostAt },
        };
    }

    public static IslandDetailInfoClass GetIslandDetailInfo(Call call, RequestIslandInfo request)
    {
        Islands islands = Islands.Of(call);
        islands.Meet();
        IslandPart part = islands.Part;
        List<IslandUserInfo> holders =
        [
            .. islands.Holders(request.level).Select(holder => new IslandUserInfo
            {
                userNo = holder.UserNo,
                nickname = holder.Nickname,
                portrait = holder.Portrait,
                finishedShieldTime = islands.ShieldOf(holder),
                getDate = islands.Season.Start.AddHours(holder.Draw(Subject.Islands).Between(0f, 4f)).ToStringTime(),
            }),
        ];
        if (part.Holds && part.level == request.level)
            holders.Insert(0, new()
            {
                userNo = call.Account.UserNo,
                nickname = call.Player.nickName,
                portrait = call.Player.portraitIndex,
                finishedShieldTime = islands.ShieldEnd,
                getDate = part.since,
            });
        IslandInfoClass island = Island(islands, request.level);
        return new()
        {
            maximumUserCount = island.maximumUserCount,
            currentUserCount = island.currentUserCount,
            isMine = island.isMine,
            userList = [.. holders.Skip((Math.Max(1, request.page) - 1) * HoldersPerPage).Take(HoldersPerPage)],
        };
    }

    public static IslandRequestedBattleInfoClass CheckIslandCanFightWithMonster(Call call, RequestIslandInfo request)
    {
        Islands islands = Islands.Of(call);
        if (!islands.HasFreePlace(request.level))
            throw new Refusal("No place is free.");
        bool usedPurchasedTicket = islands.PayBattle();
        islands.Part.fights.Add(request.level);
        islands.Keep();
        return new() { usedPurchasedTicket = usedPurchasedTicket };
    }

    public static IslandRequestedBattleVsPlayerClass RequestIslandCanFightWithPlayer(Call call, RequestIslandCanFightWithPlayer request)
    {
        Islands islands = Islands.Of(call);
        Citizen holder = islands.Holders(request.islandLevel).FirstOrDefault(holder => holder.UserNo == request.userNo);
        if (holder == default || islands.ShieldOf(holder).Length > 0)
            throw new Refusal("This place can't be attacked.");
        bool usedPurchasedTicket = islands.PayBattle();
        islands.Keep();
        return new()
        {
            usedPurchasedTicket = usedPurchasedTicket,
            opponent = Armies.Of(new(call, holder), eUserInfoType.Island),
            battleLogNo = Match.Open(call, MatchKind.Island, request.islandLevel, islands.Season.Number, holder.UserNo),
        };
    }

    public static IslandDominationResultClass RequestIslandDomination(Call call, RequestIslandInfo request)
    {
        Islands islands = Islands.Of(call);
        if (islands.Part.fights.RemoveAll(level => level == request.level) == 0)
            return islands.Part.Holds && islands.Part.level == request.level
                ? new()    // asked again
                : throw new Refusal("There was no battle for this island in this season.");
        return new() { appliedFreeShield = islands.Take(request.level) };
    }

    public static IslandDominationResultClass SendIslandBattleWin(Call call, SendIslandBattleWin request)
    {
        Match match = Match.Find(call, MatchKind.Island, request.logNo);
        Islands islands = Islands.Of(call);
        if (match.Result == eBattleResult.Win)
            return new();
        if (match.Season != islands.Season.Number)
            throw new Refusal("The season is over.");
        match.End(call, eBattleResult.Win);
        islands.Part.thrownOut.Add(match.Opponent);
        return new() { appliedFreeShield = islands.Take(match.Type) };
    }

    public static IslandParticipantResult DoIslandParticipant(Call call)
    {
        Islands islands = Islands.Of(call);
        IslandPart part = islands.Part;
        bool usedPurchasedTicket = part.participates && islands.PayCancel();
        if (part.participates)
            (part.level, part.since, part.lostAt) = (0, "", "");
        part.participates = !part.participates;
        islands.Meet(takesPart: true);
        return new() { participant = part.participates, usedPurchasedTicket = usedPurchasedTicket };
    }

    public static string IncreaseIslandTicket(Call call, RequestIncreaseIslandTicket request)
    {
        Islands islands = Islands.Of(call);
        if (request.increaseCount <= 0)
            throw new Refusal("That is no ticket.");
        islands.Add(request.ticketType, request.purchased, request.increaseCount);
        return "OK";
    }

    /// <summary>Attacks on the player's own place.</summary>
    public static IslandBattleLogDataClass IslandBattleLogList(Call call) => new() { battleLogList = [.. Attacks(call).Select(match => Logged(call, match))] };

    /// <summary>Number of the attack that left the player without an island in this season; 0 for none.</summary>
    public static int NewestLoss(Call call, Islands islands) =>
        islands.Part.Holds ? 0 : Attacks(call).Find(match => match.Result == eBattleResult.Lose && match.Season == islands.Season.Number)?.No ?? 0;

    static List<Match> Attacks(Call call) => Match.Newest(call, MatchKind.IslandDefence, CommonDefinition.RANKING_PAGING);

    static IslandBattleLogInfoClass Logged(Call call, Match match)
    {
        Citizen attacker = call.People.Find(match.Opponent)!.Value;
        return new()
        {
            islandLevel = match.Type,
            userNo = attacker.UserNo,
            nickname = attacker.Nickname,
            portraitIndex = attacker.Portrait,
            result = match.Result!.Value,
            date = match.Opened,
        };
    }

    static IslandInfoClass Island(Islands islands, int level)
    {
        bool isMine = islands.Part.Holds && islands.Part.level == level;
        return new()
        {
            maximumUserCount = Islands.PlacesOn(level),
            currentUserCount = islands.Holders(level).Count() + (isMine ? 1 : 0),
            isMine = isMine,
        };
    }
}
