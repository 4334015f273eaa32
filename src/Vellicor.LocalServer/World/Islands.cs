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

    public bool Holds => level != 0 && lostAt.Length == 0;

    /// <summary>A new season begins without holders. What the player had until the old one's end can still be fetched.</summary>
    public IslandPart Next(Season season) => new()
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
        lostAt = Holds ? new[] { season.Numbered(this.season).End, season.Start }.Min().ToStringTime() : lostAt,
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

    readonly Call call;
    List<int>? chosen;

    Islands(Call call, IslandPart part, Season season) => (this.call, Part, Season) = (call, part, season);

    public IslandPart Part { get; }
    public Season Season { get; }

    /// <summary>The islands now: a new season, new tickets and attacks are taken in first.</summary>
    public static Islands Of(Call call)
    {
        var part = State.Read<IslandPart>(call);
        Season season = Season.OfIslands(call.Realm);
        if (part.season != season.Number)
        {
            new Islands(call, part, season.Numbered(part.season)).TakeAttacks();
            part = part.Next(season);
        }
        int today = call.Realm.Clock.Now.DayNumber();
        if (part.ticketDay != today)
            (part.ticketDay, part.freeBattles) = (today, FreeBattles);
        var islands = new Islands(call, part, season);
        islands.TakeAttacks();
        islands.Keep();
        return islands;
    }

    /// <summary>
    /// Bought tickets lie in the player's save; an answer that was lost must not cost one. Only the one for which the player has left the season
    /// is gone, even if the save still tells of taking part.
    /// </summary>
    public static void CountTickets(Call call, UserSaveDataOrgClass player)
    {
        Islands islands = Of(call);
        (islands.Part.boughtBattles, islands.Part.boughtCancels) = (player.islandTicketPurchase, player.islandParticipantTicketPurchase);
        if (islands.Part is { leftAfter: not 0, participates: false } && player.participateIsland)
            islands.Part.boughtCancels--;
        islands.Keep();
    }

    public void Keep() => State.Keep(call, Part);

    public static int PlacesOn(int level) => level is >= 1 and <= Levels ? places[level - 1] : throw new Refusal("There is no such island.");

    /// <summary>The others on an island, the strongest first. Whoever joins the player's guild gives the place up.</summary>
    public IEnumerable<Citizen> Holders(int level)
    {
        int full = PlacesOn(level) - (level <= LastWithFreePlace ? 1 : 0);
        double filled = Math.Clamp((call.Realm.Clock.Now - Season.Start).TotalHours / HoursToFill, 0.1, 1.0);
        return All.Skip(places.Skip(level).Sum()).Take((int)(full * filled))
            .Where(no => !Part.thrownOut.Contains(no) && !call.Mates.Contains(no)).Select(no => call.People.Find(no)!.Value);
    }

    List<int> All => Part.holders.Count > 0 ? Part.holders : chosen ??= [.. Choose().Select(holder => holder.UserNo)];

    /// <summary>
    /// The player looks at the others: for this season they are as strong as they are at this moment. As long as the player doesn't take part,
    /// a look at a later time counts anew.
    /// </summary>
    public void Meet(bool takesPart = false)
    {
        bool isAnew = Part.holders.Count == 0 || !Part.hasBegun && call.Yardstick.Best > Part.power;
        Part.hasBegun |= takesPart;
        if (isAnew)
        {
            call.Rivals.people.RemoveAll(rival => Part.holders.Contains(rival.userNo));
            (int UserNo, long Power)[] holders = [.. Choose()];
            (Part.holders, Part.power) = ([.. holders.Select(holder => holder.UserNo)], call.Yardstick.Best);
            call.Rivals.Settle(call, Season.End, holders);
        }
        Keep();
    }

    /// <summary>
    /// People who are 0.6 to 1.3 times as strong as the player, others a season; where there are too few, the nearest are brought into that
    /// range.
    /// </summary>
    IEnumerable<(int UserNo, long Power)> Choose()
    {
        float own = call.Yardstick.Best;
        return call.People.All.Where(citizen => !call.Mates.Contains(citizen.UserNo))
            .Select(citizen => (citizen.UserNo, Power: new Person(call, citizen).Power, Draw: citizen.Draw(Subject.Islands, Season.Number).Share))
            .OrderBy(person => MathF.Max(MathF.Max(own * Weakest / person.Power, person.Power / (own * Strongest)), 1f)).ThenBy(person => person.Draw)
            .Take(places.Sum())
            .Select(person => (person.UserNo, Math.Clamp(person.Power, (long)MathF.Ceiling(own * Weakest), (long)(own * Strongest))))
            .OrderByDescending(person => person.Item2);
    }

    /// <summary>The strength of the team that somebody sends here: as far behind their best one as the player's own is, until that is good.</summary>
    public static long PowerOf(Person person) =>
        Math.Max(1, (long)(person.Power * Math.Clamp(GuardsOf(person.Call, State.Read<IslandPart>(person.Call)), LeastGuards, MostGuards)));

    /// <summary>
    /// The player's guards, measured by the best team. As long as the season lasts they learn nothing, so it is the team of that time that counts.
    /// </summary>
    static float GuardsOf(Call call, IslandPart part) => (float)call.Yardstick.guards / (part.power > 0 ? part.power : call.Yardstick.Best);

    public bool HasFreePlace(int level) => Holders(level).Count() + (Part.Holds && Part.level == level ? 1 : 0) < PlacesOn(level);

    /// <summary>When the shield of a holder ends; some have none.</summary>
    public string ShieldOf(Citizen holder)
    {
        DateTime end = Season.Start.AddHours(holder.Draw(Subject.Islands, Season.Number + 1).Between(0f, 24f * 7));
        DateTime now = call.Realm.Clock.Now;
        return end > now && end < now.AddHours(12) ? end.ToStringTime() : "";
    }

    /// <summary>Pays for a battle, with a free ticket first. True when a bought one was used.</summary>
    public bool PayBattle()
    {
        Meet(takesPart: true);
        int newest = Saves.NewestNumber(call);
        if (Part.boughtBattles == 0 && Part.paidAfter != newest)
            Part.boughtBattles = call.Player.islandTicketPurchase;    // word of a purchase may have got lost
        (Part.paidAfter, Part.paidKey) = (newest, call.Key);
        return Part.paidBought = Pay(ref Part.freeBattles, ref Part.boughtBattles);
    }

    /// <summary>The newest save doesn't know of the last battle: the answer that told of it got lost.</summary>
    public static void Doubt(Call call, string key)
    {
        var part = State.Read<IslandPart>(call);
        if (part.paidAfter == 0 || part.paidKey != key)
            return;
        part.paidAfter = Saves.NewestNumber(call);
        State.Keep(call, part);
    }

    /// <summary>A battle begins with its ticket, which the game saves at once. Where the game ended before it could, nothing has happened.</summary>
    public static void ForgetUnpaid(Call call)
    {
        Islands islands = Of(call);
        if (islands.Part.paidAfter == 0 || islands.Part.paidAfter != Saves.NewestNumber(call))
            return;
        Match.Unsaved(call, MatchKind.Island).ForEach(match => match.Forget(call));
        islands.Part.fights.Clear();
        islands.Part.paidAfter = 0;
        islands.Add(eIslandTicketType.Battle, islands.Part.paidBought, count: 1);
    }

    /// <summary>Tickets that were bought, or came back from a battle that came to nothing, even if a new day has brought its own since.</summary>
    public void Add(eIslandTicketType ticketType, bool purchased, int count)
    {
        switch (ticketType, purchased)
        {
            case (eIslandTicketType.Battle, true):
                Part.boughtBattles += count;
                break;
            case (eIslandTicketType.Battle, false):
                Part.freeBattles += count;
                break;
            case (_, true):
                Part.boughtCancels += count;
                break;
            default:
                Part.freeCancels += count;
                break;
        }
        Keep();
    }

    public bool PayCancel()
    {
        int newest = Saves.NewestNumber(call);
        if (Part.boughtCancels == 0 && Part.leftAfter != newest)
            Part.boughtCancels = call.Player.islandParticipantTicketPurchase;
        bool isBought = Pay(ref Part.freeCancels, ref Part.boughtCancels);
        Part.leftAfter = isBought ? newest : 0;
        return isBought;
    }

    /// <summary>Takes a place and gives up an older one. True when the season's free shield came with it.</summary>
    public bool Take(int level)
    {
        bool isFirst = !Part.hadShield;
        (Part.level, Part.since, Part.lostAt, Part.lookedAt, Part.paidAfter, Part.hadShield) = (level, call.ServerTimeText, "", call.ServerTimeText, 0, true);
        if (isFirst)
            Part.shieldEnd = call.Realm.Clock.Now.AddHours(12).ToStringTime();
        Keep();
        return isFirst;
    }

    /// <summary>Without a shield somebody tries for the place every few hours. The stronger the guards, the longer they hold it.</summary>
    void TakeAttacks()
    {
        if (!Part.Holds)
            return;
        DateTime time = new[] { Part.lookedAt, ShieldEnd }.Max(StringComparer.Ordinal)!.ToDateTime();
        Citizen[]? rivals = null;    // each heartbeat comes here, and mostly nobody has attacked
        float danger = Danger * MostGuards / GuardsOf(call, Part);
        while (Part.Holds && (time = NextAttack(time)) <= call.Realm.Clock.Now && time < Season.End)
        {
            rivals ??= [.. call.OpponentsNear(call.Player.realMaxStageLevel).Take(60)];
            Citizen rival = new Draw(call.Realm.Seed, Subject.IslandAttack, call.Account.UserNo, time.Ticks).Of(rivals);
            bool isLost = rival.Draw(Subject.IslandAttack, time.Ticks).Share < rival.Factor * danger;
            Match.Store(call, MatchKind.IslandDefence, Part.level, Season.Number, rival.UserNo, time, isLost ? eBattleResult.Lose : eBattleResult.Win);
            Part.lookedAt = time.ToStringTime();
            if (isLost)
                Part.lostAt = Part.lookedAt;
        }
    }

    DateTime NextAttack(DateTime last) => last.AddSeconds(
        (int)(3600f * new Draw(call.Realm.Seed, Subject.IslandAttack, call.Account.UserNo, -last.Ticks).Between(ShortestPause, LongestPause)));

    /// <summary>When the player's shield ends, or ended. Bought ones stand in the player's own record.</summary>
    public string ShieldEnd => string.CompareOrdinal(Part.shieldEnd, call.Player.islandShieldTime) > 0 ? Part.shieldEnd : call.Player.islandShieldTime;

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
