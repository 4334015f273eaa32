namespace Vellicor.LocalServer;

/// <summary>
/// The six islands of a season, as the player who sent the request finds them. They have the levels 1 to 6. The higher an island's level is, the fewer places
/// and the stronger holders it has.
/// </summary>
sealed partial class Islands
{
    public const int IslandCount = 6;

    /// <summary>How many places each island has.</summary>
    static readonly int[] capacities = [50, 40, 30, 20, 10, 5];

    /// <summary>Islands up to this level always have an empty place for the player.</summary>
    const int HighestLevelWithFreePlace = 4;

    /// <summary>Hours after the start of a season in which the places of the islands fill up.</summary>
    const double HoursToFill = 48;

    /// <summary>The fraction of places that are taken when a season starts.</summary>
    const double FirstFilledRatio = 0.1;

    /// <summary>
    /// The power of a simulated player on an island, divided by the player's best power, is at least this value and at most <see cref="MaxPowerRatio"/>.
    /// </summary>
    const float MinPowerRatio = 0.6f;
    const float MaxPowerRatio = 1.3f;

    const int DaysPerSeason = 7;
    const int ShieldHours = CommonDefinition.ISLAND_FREE_SHIELD_HOUR;

    readonly RequestContext context;

    /// <summary>
    /// The user numbers of the simulated players who would get places on the islands if they were chosen now. Used until the player looks at them,
    /// because the choice is stored then.
    /// </summary>
    List<int>? expectedHolders;

    Islands(RequestContext context, IslandPart playerPart, Season season)
    {
        this.context = context;
        PlayerPart = playerPart;
        Season = season;
    }

    public IslandPart PlayerPart { get; }
    public Season Season { get; }

    /// <summary>
    /// The islands at the present time. Starts a new season if it is due, gives out free tickets, and calculates attacks on the player's island.
    /// </summary>
    public static Islands LoadAndUpdate(RequestContext context)
    {
        var playerPart = State.Read<IslandPart>(context);
        Season season = Season.GetCurrentOfIslands(context.Realm);
        bool hasNewSeasonStarted = playerPart.season != season.Number;
        if (hasNewSeasonStarted)
        {
            Season oldSeason = season.WithNumber(playerPart.season);
            SimulateAttacksUntilEndOf(oldSeason, context, playerPart);
            playerPart = playerPart.StartSeason(season);
        }
        GiveFreeTicketsOfDay(playerPart, context.Now.ToDayNumber());

        var islands = new Islands(context, playerPart, season);
        islands.SimulateAttacks();
        islands.Store();
        return islands;
    }

    /// <summary>Calculates the last attacks of a season that is over. The player may have lost the island before its end.</summary>
    static void SimulateAttacksUntilEndOf(Season oldSeason, RequestContext context, IslandPart playerPart) =>
        new Islands(context, playerPart, oldSeason).SimulateAttacks();

    static void GiveFreeTicketsOfDay(IslandPart playerPart, int today)
    {
        if (playerPart.ticketDay == today)
            return;
        playerPart.ticketDay = today;
        playerPart.freeBattles = FreeBattleTickets;
    }

    public void Store() => State.Write(context, PlayerPart);

    /// <exception cref="Refusal">There is no such island.</exception>
    public static int GetCapacity(int islandLevel) => islandLevel is >= 1 and <= IslandCount ? capacities[islandLevel - 1] : throw new Refusal("There is no such island.");

    /// <summary>
    /// The simulated players who hold places on an island, the strongest first. Members of the player's guild leave the islands to the player.
    /// </summary>
    public IEnumerable<Citizen> GetHolders(int islandLevel)
    {
        int holderCount = GetHolderCount(islandLevel);
        int strongerHoldersOnLaterIslands = capacities.Skip(islandLevel).Sum();
        IEnumerable<int> holders = HoldersFromStrongest.Skip(strongerHoldersOnLaterIslands).Take(holderCount);
        return holders.Where(userNo => !PlayerPart.thrownOut.Contains(userNo) && !context.GuildMembers.Contains(userNo))
            .Select(userNo => context.Citizens.Find(userNo)!.Value);
    }

    /// <summary>How many simulated players hold places on an island by now. The islands fill up within the first days of a season.</summary>
    int GetHolderCount(int islandLevel)
    {
        int capacity = GetCapacity(islandLevel);
        int maxHolders = islandLevel <= HighestLevelWithFreePlace ? capacity - 1 : capacity;
        double hoursSinceStart = (context.Now - Season.Start).TotalHours;
        double filledRatio = Math.Clamp(hoursSinceStart / HoursToFill, FirstFilledRatio, 1.0);
        return (int)(maxHolders * filledRatio);
    }

    /// <summary>The user numbers of the simulated players on all islands, the strongest first.</summary>
    List<int> HoldersFromStrongest
    {
        get
        {
            if (PlayerPart.holders.Count > 0)
                return PlayerPart.holders;
            return expectedHolders ??= [.. ChooseHolders().Select(holder => holder.UserNo)];
        }
    }

    /// <summary>
    /// Chooses and stores the simulated players on the islands when the player looks at them. They stay the same for the rest of the season, unless the player
    /// has grown stronger and hasn't taken part yet.
    /// </summary>
    public void UpdateHolders()
    {
        bool hasHolders = PlayerPart.holders.Count > 0;
        bool areHoldersLocked = PlayerPart.hasBegun;
        long playerPowerAtChoice = PlayerPart.power;
        bool hasPlayerGrownStronger = context.PlayerStrength.BestPower > playerPowerAtChoice;
        if (!hasHolders || (!areHoldersLocked && hasPlayerGrownStronger))
            ReplaceHolders();
        Store();
    }

    void ReplaceHolders()
    {
        GiveHoldersTheirUsualPowerBack();
        (int UserNo, long Power)[] holders = [.. ChooseHolders()];
        PlayerPart.holders = [.. holders.Select(holder => holder.UserNo)];
        long playerPowerAtChoice = context.PlayerStrength.BestPower;
        PlayerPart.power = playerPowerAtChoice;
        context.Rivals.SetPowerUntil(context, Season.End, holders);
    }

    void GiveHoldersTheirUsualPowerBack() => context.Rivals.people.RemoveAll(rival => PlayerPart.holders.Contains(rival.userNo));

    /// <summary>
    /// Makes sure that the same simulated players stay on the islands for the rest of the season, because the player takes part in it, leaves it, or fights for
    /// an island.
    /// </summary>
    public void LockHoldersAndStore()
    {
        UpdateHolders();
        PlayerPart.hasBegun = true;
        Store();
    }

    /// <summary>
    /// Chooses the simulated players who get places on the islands in a season, the strongest first. They are about as strong as the player. If there are too
    /// few of them, weaker or stronger ones are added, and their power is changed to the lowest or highest allowed one.
    /// </summary>
    IEnumerable<(int UserNo, long Power)> ChooseHolders()
    {
        float playerPower = context.PlayerStrength.BestPower;
        float minPower = playerPower * MinPowerRatio;
        float maxPower = playerPower * MaxPowerRatio;
        var candidates = new List<(int UserNo, long Power, float Mismatch, float Random)>();
        foreach (Citizen citizen in context.Citizens.All)
        {
            if (context.GuildMembers.Contains(citizen.UserNo))
                continue;
            long power = new CitizenProfile(context, citizen).Power;
            float random = citizen.GetRandom(RandomSubject.Islands, Season.Number).GetFloat();
            candidates.Add((citizen.UserNo, power, GetMismatch(power), random));
        }

        long lowestPower = (long)MathF.Ceiling(minPower);
        long highestPower = (long)maxPower;
        var holders = candidates.OrderBy(candidate => candidate.Mismatch).ThenBy(candidate => candidate.Random).Take(capacities.Sum());
        return holders.Select(holder => (holder.UserNo, Power: Math.Clamp(holder.Power, lowestPower, highestPower)))
            .OrderByDescending(holder => holder.Power);

        // How many times too weak or too strong a simulated player is for an island. The result is 1 if the power is in the allowed range.
        float GetMismatch(long power)
        {
            float weakness = minPower / power;
            float excess = power / maxPower;
            return MathF.Max(MathF.Max(weakness, excess), 1f);
        }
    }

    /// <summary>Whether an island has an empty place, which the player can get without defeating another player.</summary>
    public bool HasRoom(int islandLevel) => CountTakenPlaces(islandLevel) < GetCapacity(islandLevel);

    /// <summary>How many places of an island are taken by simulated players and the player.</summary>
    public int CountTakenPlaces(int islandLevel)
    {
        int placesOfPlayer = PlayerPart.HoldsPlaceOn(islandLevel) ? 1 : 0;
        return GetHolders(islandLevel).Count() + placesOfPlayer;
    }

    /// <summary>When the shield of a simulated player on an island ends, or an empty text if there is no shield.</summary>
    public string GetShieldEnd(Citizen holder)
    {
        long saltOfChoice = Season.Number;    // ChooseHolders uses it
        long saltOfShield = saltOfChoice + 1;
        float randomHours = holder.GetRandom(RandomSubject.Islands, saltOfShield).GetFloat(0f, ServerTimes.HoursPerDay * DaysPerSeason);
        DateTime end = Season.Start.AddHours(randomHours);
        DateTime now = context.Now;
        bool hasShield = end > now && end < now.AddHours(ShieldHours);
        return hasShield ? end.ToStringTime() : "";
    }

    /// <summary>When the player's shield ends or has ended. Bought shields are known from the player's save.</summary>
    public string PlayerShieldEnd => ServerTimes.GetLater(PlayerPart.shieldEnd, context.Player.islandShieldTime);

    /// <summary>Gives the player a place on an island. An older place is given up.</summary>
    /// <returns>Whether the player has got the season's free shield with it.</returns>
    public bool Occupy(int islandLevel)
    {
        PlayerPart.TakeIsland(islandLevel, context.NowText);
        bool getsFreeShield = !PlayerPart.hadShield;
        if (getsFreeShield)
        {
            PlayerPart.hadShield = true;
            PlayerPart.shieldEnd = context.Now.AddHours(ShieldHours).ToStringTime();
        }
        Store();
        return getsFreeShield;
    }
}
