namespace Vellicor.LocalServer;

/// <summary>The player's part in a season of islands.</summary>
sealed class IslandPart
{
    public int season, ticketDay, freeBattles, freeCancels, boughtBattles, boughtCancels;
    public bool participates, hadShield;
    /// <summary>The island that the player holds, or held until it was lost; 0 for none.</summary>
    public int level;
    public string since = "", lostAt = "", shieldEnd = "", lookedAt = "";
    /// <summary>Where the player may fight against monsters. It can be several: one of which nobody heard is fought after the next one.</summary>
    public List<int> fights = [];
    /// <summary>The last battle was paid with a bought ticket.</summary>
    public bool paidBought;
    /// <summary>The newest save that doesn't know of it; 0 when the battle was won, or never began.</summary>
    public int paidAfter;
    /// <summary>Of the request for it.</summary>
    public string paidKey = "";

    /// <summary>The newest save when a bought ticket was taken for leaving the season; 0 when a free one was enough.</summary>
    public int leftAfter;
    /// <summary>The others on the islands, the strongest first, from the player's first look on.</summary>
    public List<int> holders = [];
    /// <summary>The player's at that time.</summary>
    public long power;
    public bool hasBegun;
    public List<int> thrownOut = [];

    public bool HoldsIsland => level != 0 && lostAt.Length == 0;

    /// <summary>A new season begins without holders. What the player had until the old one's end can still be fetched.</summary>
    public IslandPart StartSeason(Season season) => new()
    {
        season = season.Number,
        boughtBattles = boughtBattles,
        boughtCancels = boughtCancels,
        ticketDay = ticketDay,
        freeBattles = freeBattles,
        freeCancels = Islands.FreeCancels,
        level = level,
        since = since,
        // A season that is still to come was begun by a wrong clock.
        lostAt = HoldsIsland ? new[] { season.WithNumber(this.season).End, season.Start }.Min().ToStringTime() : lostAt,
        paidBought = paidBought,
        paidAfter = paidAfter,
        paidKey = paidKey,
        leftAfter = participates ? 0 : leftAfter,
    };
}

/// <summary>Who holds which island. Six islands with ever fewer places; the strongest sit on the last ones.</summary>
sealed class Islands
{
    public const int Levels = 6;

    static readonly int[] places = [50, 40, 30, 20, 10, 5];

    /// <summary>For each season.</summary>
    public const int FreeCancels = 1;

    /// <summary>For each day.</summary>
    const int FreeBattles = 3;

    /// <summary>Hours from one attack to the next.</summary>
    const float ShortestPause = 3f, LongestPause = 9f;

    const int LastWithFreePlace = 4;
    const double HoursToFill = 48;

    /// <summary>Against the player.</summary>
    const float Weakest = 0.6f, Strongest = 1.3f;

    /// <summary>What others send to the islands, measured by their best team. Better guards than that pay.</summary>
    const float LeastGuards = 0.001f, MostGuards = 0.01f;

    /// <summary>So many attacks on guards succeed who are no better than that.</summary>
    const float Danger = 0.02f;

    readonly RequestContext context;
    List<int>? chosen;

    Islands(RequestContext context, IslandPart part, Season season) => (this.context, PlayerPart, Season) = (context, part, season);

    public IslandPart PlayerPart { get; }
    public Season Season { get; }

    /// <summary>The islands now: a new season, new tickets and attacks are taken in first.</summary>
    public static Islands GetCurrent(RequestContext context)
    {
        var part = State.Read<IslandPart>(context);
        Season season = Season.GetCurrentOfIslands(context.Realm);
        if (part.season != season.Number)
        {
            new Islands(context, part, season.WithNumber(part.season)).TakeAttacks();
            part = part.StartSeason(season);
        }
        int today = context.Now.ToDayNumber();
        if (part.ticketDay != today)
            (part.ticketDay, part.freeBattles) = (today, FreeBattles);
        var islands = new Islands(context, part, season);
        islands.TakeAttacks();
        islands.Store();
        return islands;
    }

    /// <summary>
    /// Bought tickets lie in the player's save; an answer that was lost must not cost one. Only the one for which the player has left the season
    /// is gone, even if the save still tells of taking part.
    /// </summary>
    public static void TakeTicketsFromSave(RequestContext context, UserSaveDataOrgClass player)
    {
        Islands islands = GetCurrent(context);
        (islands.PlayerPart.boughtBattles, islands.PlayerPart.boughtCancels) = (player.islandTicketPurchase, player.islandParticipantTicketPurchase);
        if (islands.PlayerPart is { leftAfter: not 0, participates: false } && player.participateIsland)
            islands.PlayerPart.boughtCancels--;
        islands.Store();
    }

    public void Store() => State.Write(context, PlayerPart);

    public static int GetCapacity(int level) => level is >= 1 and <= Levels ? places[level - 1] : throw new Refusal("There is no such island.");

    /// <summary>The others on an island, the strongest first. Whoever joins the player's guild gives the place up.</summary>
    public IEnumerable<Citizen> GetHolders(int level)
    {
        int full = GetCapacity(level) - (level <= LastWithFreePlace ? 1 : 0);
        double filled = Math.Clamp((context.Now - Season.Start).TotalHours / HoursToFill, 0.1, 1.0);
        return All.Skip(places.Skip(level).Sum()).Take((int)(full * filled))
            .Where(no => !PlayerPart.thrownOut.Contains(no) && !context.GuildMembers.Contains(no)).Select(no => context.Citizens.Find(no)!.Value);
    }

    List<int> All => PlayerPart.holders.Count > 0 ? PlayerPart.holders : chosen ??= [.. Choose().Select(holder => holder.UserNo)];

    /// <summary>
    /// The player looks at the others: for this season they are as strong as they are at this moment. As long as the player doesn't take part,
    /// a look at a later time counts anew.
    /// </summary>
    public void FixHolders(bool takesPart = false)
    {
        bool isAnew = PlayerPart.holders.Count == 0 || !PlayerPart.hasBegun && context.Yardstick.BestPower > PlayerPart.power;
        PlayerPart.hasBegun |= takesPart;
        if (isAnew)
        {
            context.Rivals.people.RemoveAll(rival => PlayerPart.holders.Contains(rival.userNo));
            (int UserNo, long Power)[] holders = [.. Choose()];
            (PlayerPart.holders, PlayerPart.power) = ([.. holders.Select(holder => holder.UserNo)], context.Yardstick.BestPower);
            context.Rivals.FixPower(context, Season.End, holders);
        }
        Store();
    }

    /// <summary>
    /// People who are 0.6 to 1.3 times as strong as the player, others a season; where there are too few, the nearest are brought into that
    /// range.
    /// </summary>
    IEnumerable<(int UserNo, long Power)> Choose()
    {
        float own = context.Yardstick.BestPower;
        return context.Citizens.All.Where(citizen => !context.GuildMembers.Contains(citizen.UserNo))
            .Select(citizen => (citizen.UserNo, Power: new CitizenProfile(context, citizen).Power, Draw: citizen.GetRandom(RandomSubject.Islands, Season.Number).Ratio))
            .OrderBy(person => MathF.Max(MathF.Max(own * Weakest / person.Power, person.Power / (own * Strongest)), 1f)).ThenBy(person => person.Draw)
            .Take(places.Sum())
            .Select(person => (person.UserNo, Math.Clamp(person.Power, (long)MathF.Ceiling(own * Weakest), (long)(own * Strongest))))
            .OrderByDescending(person => person.Item2);
    }

    /// <summary>The strength of the team that somebody sends here: as far behind their best one as the player's own is, until that is good.</summary>
    public static long GetGuardPower(CitizenProfile person) =>
        Math.Max(1, (long)(person.Power * Math.Clamp(GuardsOf(person.Context, State.Read<IslandPart>(person.Context)), LeastGuards, MostGuards)));

    /// <summary>
    /// The player's guards, measured by the best team. As long as the season lasts they learn nothing, so it is the team of that time that counts.
    /// </summary>
    static float GuardsOf(RequestContext context, IslandPart part) => (float)context.Yardstick.guards / (part.power > 0 ? part.power : context.Yardstick.BestPower);

    public bool HasRoom(int level) => GetHolders(level).Count() + (PlayerPart.HoldsIsland && PlayerPart.level == level ? 1 : 0) < GetCapacity(level);

    /// <summary>When the shield of a holder ends; some have none.</summary>
    public string GetShieldEnd(Citizen holder)
    {
        DateTime end = Season.Start.AddHours(holder.GetRandom(RandomSubject.Islands, Season.Number + 1).Between(0f, 24f * 7));
        DateTime now = context.Now;
        return end > now && end < now.AddHours(12) ? end.ToStringTime() : "";
    }

    /// <summary>Pays for a battle, with a free ticket first. True when a bought one was used.</summary>
    public bool PayForBattle()
    {
        FixHolders(takesPart: true);
        int newest = Saves.GetNewestId(context);
        if (PlayerPart.boughtBattles == 0 && PlayerPart.paidAfter != newest)
            PlayerPart.boughtBattles = context.Player.islandTicketPurchase;    // word of a purchase may have got lost
        (PlayerPart.paidAfter, PlayerPart.paidKey) = (newest, context.IdempotencyKey);
        return PlayerPart.paidBought = Pay(ref PlayerPart.freeBattles, ref PlayerPart.boughtBattles);
    }

    /// <summary>The newest save doesn't know of the last battle: the answer that told of it got lost.</summary>
    public static void MarkBattleUnsaved(RequestContext context, string key)
    {
        var part = State.Read<IslandPart>(context);
        if (part.paidAfter == 0 || part.paidKey != key)
            return;
        part.paidAfter = Saves.GetNewestId(context);
        State.Write(context, part);
    }

    /// <summary>A battle begins with its ticket, which the game saves at once. Where the game ended before it could, nothing has happened.</summary>
    public static void UndoUnsavedBattle(RequestContext context)
    {
        Islands islands = GetCurrent(context);
        if (islands.PlayerPart.paidAfter == 0 || islands.PlayerPart.paidAfter != Saves.GetNewestId(context))
            return;
        Match.GetUnsaved(context, MatchKind.Island).ForEach(match => match.Delete(context));
        islands.PlayerPart.fights.Clear();
        islands.PlayerPart.paidAfter = 0;
        islands.AddTickets(eIslandTicketType.Battle, islands.PlayerPart.paidBought, count: 1);
    }

    /// <summary>Tickets that were bought, or came back from a battle that came to nothing, even if a new day has brought its own since.</summary>
    public void AddTickets(eIslandTicketType ticketType, bool purchased, int count)
    {
        switch (ticketType, purchased)
        {
            case (eIslandTicketType.Battle, true):
                PlayerPart.boughtBattles += count;
                break;
            case (eIslandTicketType.Battle, false):
                PlayerPart.freeBattles += count;
                break;
            case (_, true):
                PlayerPart.boughtCancels += count;
                break;
            default:
                PlayerPart.freeCancels += count;
                break;
        }
        Store();
    }

    public bool PayForLeaving()
    {
        int newest = Saves.GetNewestId(context);
        if (PlayerPart.boughtCancels == 0 && PlayerPart.leftAfter != newest)
            PlayerPart.boughtCancels = context.Player.islandParticipantTicketPurchase;
        bool isBought = Pay(ref PlayerPart.freeCancels, ref PlayerPart.boughtCancels);
        PlayerPart.leftAfter = isBought ? newest : 0;
        return isBought;
    }

    /// <summary>Takes a place and gives up an older one. True when the season's free shield came with it.</summary>
    public bool Occupy(int level)
    {
        bool isFirst = !PlayerPart.hadShield;
        (PlayerPart.level, PlayerPart.since, PlayerPart.lostAt, PlayerPart.lookedAt, PlayerPart.paidAfter, PlayerPart.hadShield) = (level, context.NowText, "", context.NowText, 0, true);
        if (isFirst)
            PlayerPart.shieldEnd = context.Now.AddHours(12).ToStringTime();
        Store();
        return isFirst;
    }

    /// <summary>Without a shield somebody tries for the place every few hours. The stronger the guards, the longer they hold it.</summary>
    void TakeAttacks()
    {
        if (!PlayerPart.HoldsIsland)
            return;
        DateTime time = new[] { PlayerPart.lookedAt, ShieldEnd }.Max(StringComparer.Ordinal)!.ToDateTime();
        Citizen[]? rivals = null;    // each heartbeat comes here, and mostly nobody has attacked
        float danger = Danger * MostGuards / GuardsOf(context, PlayerPart);
        while (PlayerPart.HoldsIsland && (time = NextAttack(time)) <= context.Now && time < Season.End)
        {
            rivals ??= [.. context.GetOpponentsNear(context.Player.realMaxStageLevel).Take(60)];
            Citizen rival = new StableRandom(context.Seed, RandomSubject.IslandAttack, context.Account.UserNo, time.Ticks).Pick(rivals);
            bool isLost = rival.GetRandom(RandomSubject.IslandAttack, time.Ticks).Ratio < rival.StrengthFactor * danger;
            Match.AddEnded(context, MatchKind.IslandDefence, PlayerPart.level, Season.Number, rival.UserNo, time, isLost ? eBattleResult.Lose : eBattleResult.Win);
            PlayerPart.lookedAt = time.ToStringTime();
            if (isLost)
                PlayerPart.lostAt = PlayerPart.lookedAt;
        }
    }

    DateTime NextAttack(DateTime last) => last.AddSeconds(
        (int)(3600f * new StableRandom(context.Seed, RandomSubject.IslandAttack, context.Account.UserNo, -last.Ticks).Between(ShortestPause, LongestPause)));

    /// <summary>When the player's shield ends, or ended. Bought ones stand in the player's own record.</summary>
    public string ShieldEnd => string.CompareOrdinal(PlayerPart.shieldEnd, context.Player.islandShieldTime) > 0 ? PlayerPart.shieldEnd : context.Player.islandShieldTime;

    static bool Pay(ref int free, ref int bought)
    {
        if (free > 0)
        {
            free--;
            return false;
        }
        if (bought <= 0)
            throw new Refusal("No ticket is left.");
        bought--;
        return true;
    }
}
