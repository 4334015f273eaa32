/*
 * Answers the requests about the resource islands: who holds them, battles for them, taking part,
 * tickets and the log of attacks. Each request works on Islands.GetCurrent, whose PlayerPart holds
 * the player's own island and fights. An island is won in two steps. Against monsters,
 * CheckIslandCanFightWithMonster takes payment and notes the fight, and RequestIslandDomination
 * uses up that note. Against a holder, RequestIslandCanFightWithPlayer opens a Match, and
 * SendIslandBattleWin closes it by its number. Both ways end in Occupy.
 */
namespace Vellicor.LocalServer;

/// <summary>The resource islands.</summary>
static class IslandModes
{
    const int HoldersPerPage = 10;

    public static IslandAllInfoClass GetIslandInfo(RequestContext context)
    {
        Islands islands = Islands.GetCurrent(context);
        IslandPart part = islands.PlayerPart;
        return new()
        {
            season = islands.Season.Number,
            seasonFinishDate = islands.Season.End.ToStringTime(),
            islandList = [.. Enumerable.Range(1, Islands.Levels).Select(level => Island(islands, level))],
            myIslandInfo = new() { hasDomination = part.HoldsIsland, islandLevel = part.level, dominationTime = part.since, finishedDominationTime = part.lostAt },
        };
    }

    public static IslandDetailInfoClass GetIslandDetailInfo(RequestContext context, RequestIslandInfo request)
    {
        Islands islands = Islands.GetCurrent(context);
        // Done before the holders are read, so that the list and the count below agree on the same
        // state.
        islands.FixHolders();
        IslandPart part = islands.PlayerPart;
        // Citizens have no stored time of conquest. It is drawn from the holder's own random
        // numbers, up to 4 hours after the season's start: a draw of 2.5 gives 02:30 for a season
        // that began at midnight.
        List<IslandUserInfo> holders =
        [
            .. islands.GetHolders(request.level).Select(holder => new IslandUserInfo
            {
                userNo = holder.UserNo,
                nickname = holder.Nickname,
                portrait = holder.Portrait,
                finishedShieldTime = islands.GetShieldEnd(holder),
                getDate = islands.Season.Start.AddHours(holder.GetRandom(RandomSubject.Islands).Between(0f, 4f)).ToStringTime(),
            }),
        ];
        // The player is not among GetHolders and is put first by hand; Island adds him to the
        // count in the same way.
        if (part.HoldsIsland && part.level == request.level)
            holders.Insert(0, new()
            {
                userNo = context.Account.UserNo,
                nickname = context.Player.nickName,
                portrait = context.Player.portraitIndex,
                finishedShieldTime = islands.ShieldEnd,
                getDate = part.since,
            });
        IslandInfoClass island = Island(islands, request.level);
        // Pages start at 1, and anything lower counts as 1. Page 3 skips 20 holders and shows the
        // next 10.
        return new()
        {
            maximumUserCount = island.maximumUserCount,
            currentUserCount = island.currentUserCount,
            isMine = island.isMine,
            userList = [.. holders.Skip((Math.Max(1, request.page) - 1) * HoldersPerPage).Take(HoldersPerPage)],
        };
    }

    public static IslandRequestedBattleInfoClass CheckIslandCanFightWithMonster(RequestContext context, RequestIslandInfo request)
    {
        Islands islands = Islands.GetCurrent(context);
        // Room is checked before the ticket is taken, so a refusal costs nothing.
        if (!islands.HasRoom(request.level))
            throw new Refusal("No place is free.");
        bool usedPurchasedTicket = islands.PayForBattle();
        // This note is the proof that RequestIslandDomination asks for. It is stored along with
        // the payment.
        islands.PlayerPart.fights.Add(request.level);
        islands.Store();
        return new() { usedPurchasedTicket = usedPurchasedTicket };
    }

    public static IslandRequestedBattleVsPlayerClass RequestIslandCanFightWithPlayer(RequestContext context, RequestIslandCanFightWithPlayer request)
    {
        Islands islands = Islands.GetCurrent(context);
        // Gives the default Citizen when the user does not hold a place on this island, which the
        // next check catches.
        Citizen holder = islands.GetHolders(request.islandLevel).FirstOrDefault(holder => holder.UserNo == request.userNo);
        // An end of the shield that is not empty means the holder is still protected. Both checks
        // come before payment.
        if (holder == default || islands.GetShieldEnd(holder).Length > 0)
            throw new Refusal("This place can't be attacked.");
        bool usedPurchasedTicket = islands.PayForBattle();
        islands.Store();
        // The match keeps the island's level as its type, along with the season and the holder.
        // SendIslandBattleWin needs all three when the client returns with the number.
        return new()
        {
            usedPurchasedTicket = usedPurchasedTicket,
            opponent = TeamBuilder.CreatePublicSave(new(context, holder), eUserInfoType.Island),
            battleLogNo = Match.Create(context, MatchKind.Island, request.islandLevel, islands.Season.Number, holder.UserNo),
        };
    }

    public static IslandDominationResultClass RequestIslandDomination(RequestContext context, RequestIslandInfo request)
    {
        Islands islands = Islands.GetCurrent(context);
        // One conquest uses up every fight noted for this level. A repeated request finds none
        // left: it gets an empty result if the player holds that island, and a refusal otherwise.
        if (islands.PlayerPart.fights.RemoveAll(level => level == request.level) == 0)
            return islands.PlayerPart.HoldsIsland && islands.PlayerPart.level == request.level
                ? new()    // asked again
                : throw new Refusal("There was no battle for this island in this season.");
        return new() { appliedFreeShield = islands.Occupy(request.level) };
    }

    public static IslandDominationResultClass SendIslandBattleWin(RequestContext context, SendIslandBattleWin request)
    {
        Match match = Match.Get(context, MatchKind.Island, request.logNo);
        Islands islands = Islands.GetCurrent(context);
        // A win reported twice is answered without occupying again. This comes before the season
        // check, so a repeat is accepted even after the season has changed.
        if (match.Result == eBattleResult.Win)
            return new();
        if (match.Season != islands.Season.Number)
            throw new Refusal("The season is over.");
        // The result is set before Occupy, and it is what the check above goes by on a repeat.
        match.SetResult(context, eBattleResult.Win);
        // Notes the beaten holder before the player takes the place.
        islands.PlayerPart.thrownOut.Add(match.Opponent);
        return new() { appliedFreeShield = islands.Occupy(match.Type) };
    }

    public static IslandParticipantResult DoIslandParticipant(RequestContext context)
    {
        Islands islands = Islands.GetCurrent(context);
        IslandPart part = islands.PlayerPart;
        // Only leaving costs something: for a player who does not take part, PayForLeaving is not
        // called.
        bool usedPurchasedTicket = part.participates && islands.PayForLeaving();
        // Whoever leaves gives up his island too. This must come before the switch below, which
        // turns the same flag over.
        if (part.participates)
            (part.level, part.since, part.lostAt) = (0, "", "");
        part.participates = !part.participates;
        // Runs after the switch in both directions, so the holders are fixed with the new state.
        islands.FixHolders(takesPart: true);
        return new() { participant = part.participates, usedPurchasedTicket = usedPurchasedTicket };
    }

    public static string IncreaseIslandTicket(RequestContext context, RequestIncreaseIslandTicket request)
    {
        Islands islands = Islands.GetCurrent(context);
        // Zero and negative counts are turned away, so this request can't take tickets off.
        if (request.increaseCount <= 0)
            throw new Refusal("That is no ticket.");
        islands.AddTickets(request.ticketType, request.purchased, request.increaseCount);
        return "OK";
    }

    /// <summary>Attacks on the player's own place.</summary>
    public static IslandBattleLogDataClass IslandBattleLogList(RequestContext context) => new() { battleLogList = [.. Attacks(context).Select(match => Logged(context, match))] };

    /// <summary>Number of the attack that left the player without an island in this season; 0 for none.</summary>
    public static int GetNewestLossNo(RequestContext context, Islands islands) =>
        islands.PlayerPart.HoldsIsland ? 0 : Attacks(context).Find(match => match.Result == eBattleResult.Lose && match.Season == islands.Season.Number)?.No ?? 0;

    /// <summary>
    /// The log and GetNewestLossNo both draw on this list, so an attack it leaves out counts for
    /// neither.
    /// </summary>
    static List<Match> Attacks(RequestContext context) => Match.GetNewest(context, MatchKind.IslandDefence, CommonDefinition.RANKING_PAGING);

    static IslandBattleLogInfoClass Logged(RequestContext context, Match match)
    {
        // The attacker must be a citizen and the match must have a result, as Value throws without
        // one.
        Citizen attacker = context.Citizens.Find(match.Opponent)!.Value;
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
        bool isMine = islands.PlayerPart.HoldsIsland && islands.PlayerPart.level == level;
        return new()
        {
            maximumUserCount = Islands.GetCapacity(level),
            currentUserCount = islands.GetHolders(level).Count() + (isMine ? 1 : 0),
            isMine = isMine,
        };
    }
}
