namespace Vellicor.LocalServer;

/// <summary>
/// Builds the teams of simulated players with the game's own rules. A team's heroes rarely change. Their levels, skills and gear follow from the power that
/// the team should have.
/// </summary>
static class TeamBuilder
{
    /// <summary>A team has one hero of each job. Heroes join it in this order while it grows stronger.</summary>
    static readonly eUnitJob[] jobs =
    [
        eUnitJob.Healer, eUnitJob.WarriorTanker, eUnitJob.Range, eUnitJob.Mage, eUnitJob.Knight,
        eUnitJob.WarriorDealer, eUnitJob.DarkMage, eUnitJob.Buffer, eUnitJob.Assassin,
    ];

    /// <summary>The positions of the front row, in the order in which they are filled.</summary>
    static readonly eUnitPosition[] frontPositions = [eUnitPosition.B, eUnitPosition.A, eUnitPosition.C];

    /// <summary>The positions of the two rows behind, in the order in which they are filled.</summary>
    static readonly eUnitPosition[] backPositions = [eUnitPosition.E, eUnitPosition.D, eUnitPosition.F, eUnitPosition.H, eUnitPosition.G, eUnitPosition.I];

    const int MaxPriceGrade = 5;

    /// <summary>
    /// A simulated player's liking for each job and each hero is a random value. Each has a salt of its own: jobs have the salts from 2 up to this one, and
    /// heroes have higher ones.
    /// </summary>
    const int HighestSaltOfJobs = 10;

    /// <summary>A simulated player's stages in the Ice Kingdom are those of the Forest divided by this number.</summary>
    const int IceKingdomDivisor = 4;

    /// <summary>A simulated player's stages in Hellfire are those of the Forest divided by this number.</summary>
    const int HellfireDivisor = 10;

    /// <summary>What other players may see of a simulated player, in the form of a save: the player's own data, the heroes and the runes.</summary>
    /// <param name="teamKind">Whether the save holds the usual team or the one that defends an island.</param>
    public static SaveDataClass CreatePublicSave(CitizenProfile profile, eUserInfoType teamKind = eUserInfoType.Normal)
    {
        GameRules.EnsureLoadedFor(profile.Citizen.MainServer);
        int highestAffordablePriceGrade = GetHighestAffordablePriceGrade(profile.Citizen.HighestStage);
        long power = teamKind == eUserInfoType.Island ? Islands.GetGuardPower(profile) : profile.Power;
        var key = new TeamKey(profile.Citizen.UserNo, teamKind, power, highestAffordablePriceGrade);
        Team team = profile.Context.Realm.TeamCache.GetOrCreate(key, () => Build(profile.Citizen, power, highestAffordablePriceGrade, teamKind));

        SaveDataClass save = Saves.CreateEmpty();
        save._userSaveData = CreatePlayerRecord(profile, team).ToJson();
        save._userCharacterData = team.HeroesJson;
        save._userRuneInventoryData = team.RunesJson;
        return save;
    }

    /// <summary>The heroes of a simulated player's complete team. The first one represents the player in the guild.</summary>
    public static List<eUnitID> ChooseHeroes(Citizen citizen)
    {
        GameRules.EnsureLoadedFor(citizen.MainServer);
        return ChooseHeroes(citizen, GetHighestAffordablePriceGrade(citizen.HighestStage));
    }

    /// <summary>For each job, the hero whom the simulated player likes most among those who aren't too expensive.</summary>
    static List<eUnitID> ChooseHeroes(Citizen citizen, int maxPriceGrade)
    {
        List<Hero> affordableHeroes = DataManager.Instance.userData.heroData.GetHeroList()
            .FindAll(hero => hero.priceGrade <= maxPriceGrade);
        List<eUnitID> team = [.. jobs.Select(ChooseHero)];

        int representativeIndex = Enumerable.Range(0, jobs.Length).Where(CanRepresentCitizen).MaxBy(GetLikingOfJob);
        IEnumerable<eUnitID> otherHeroes = team.Where((_, index) => index != representativeIndex);
        return [team[representativeIndex], .. otherHeroes];

        eUnitID ChooseHero(eUnitJob job)
        {
            IEnumerable<Hero> possibleHeroes = affordableHeroes.Where(hero => hero.GetJob() == job);
            return possibleHeroes.MaxBy(GetLikingOfHero)!.unitID;
        }

        static bool CanRepresentCitizen(int jobIndex) => jobs[jobIndex] != eUnitJob.WarriorTanker;

        ulong GetLikingOfJob(int jobIndex)
        {
            int saltOfJob = HighestSaltOfJobs - jobIndex;
            return GetLiking(saltOfJob);
        }

        ulong GetLikingOfHero(Hero hero)
        {
            int saltAboveThoseOfJobs = HighestSaltOfJobs + (int)hero.unitID;
            return GetLiking(saltAboveThoseOfJobs);
        }

        // A random value that always stays the same for the simulated player.
        ulong GetLiking(int salt) => citizen.GetRandom(RandomSubject.Favourites, salt).Bits;
    }

    /// <summary>The price grade of the most expensive heroes whom somebody with this highest stage can have bought, from 1 to 5.</summary>
    static int GetHighestAffordablePriceGrade(int highestStage) => Math.Clamp(1 + (int)MathF.Log10(highestStage / 10f), 1, MaxPriceGrade);

    static Team Build(Citizen citizen, long power, int highestAffordablePriceGrade, eUserInfoType teamKind)
    {
        // Gear and runes are chosen with this random source. So a simulated player always gets the same ones.
        World.Current.Random.State = citizen.GetRandom(RandomSubject.Favourites, salt: 1).Bits;
        var player = new UserData();
        List<Hero> allHeroes = player.heroData.GetHeroList();
        List<Hero> startHeroes = allHeroes.FindAll(hero => hero.purchased);
        foreach (Hero hero in startHeroes)
        {
            hero.purchased = false;
            hero.allPosition = eUnitPosition.None;
        }

        // The team is first developed with cheap heroes. Afterwards, the simulated player's favourite heroes replace them.
        List<Hero> team = FindHeroes(maxPriceGrade: 1);
        List<Hero> favourites = FindHeroes(highestAffordablePriceGrade);
        var progress = new TeamProgress(player, team, teamKind);
        progress.AdvanceTo(power);
        for (int i = 0; i < team.Count; i++)
        {
            bool isFavourite = team[i] == favourites[i];
            if (!isFavourite)
                progress.ReplaceHero(i, favourites[i]);
        }
        team.ForEach(hero => hero.purchased = true);
        PlaceHeroes(team, teamKind);

        // A save needs no entries for heroes whom its player hasn't bought. Only the start heroes count as bought without an entry, so theirs must stay.
        // With all heroes, the text would be five times as long.
        allHeroes.RemoveAll(hero => !team.Contains(hero) && !startHeroes.Contains(hero));
        return new(player.heroData.ToJson(), player.userRuneInventoryData.ToJson(),
            player.userSaveData.levelUpPower, player.userSaveData.limitReinforceLevel, team[0].unitID, team[0].allPosition);

        List<Hero> FindHeroes(int maxPriceGrade) =>
            ChooseHeroes(citizen, maxPriceGrade).ConvertAll(unit => player.heroData.GetHero(unit)!);
    }

    static UserSaveData CreatePlayerRecord(CitizenProfile profile, Team team)
    {
        Citizen citizen = profile.Citizen;
        int highestStage = citizen.HighestStage;
        int stage = citizen.CurrentStage;
        var player = new UserSaveData
        {
            no = citizen.UserNo,
            nickName = citizen.Nickname,
            settingNickname = true,
            portraitIndex = citizen.Portrait,
            location = citizen.Region,
            server = citizen.MainServer,
            currentStageLevel = stage,
            maxStageLevel = stage,
            realMaxStageLevel = highestStage,
            lastSaveTime = profile.LastSeen,
            levelUpPower = team.LevelUpPower,
            limitReinforceLevel = team.ReinforceLimitLevel,
            badgeLevel = profile.Badge,
            respectCount = citizen.RespectCount,
            representationHeroID = (int)team.RepresentativeHero,
            representationHeroIndex = (int)team.RepresentativePosition,
            myPvPInfo = profile.PvPInfo,
        };
        if (highestStage >= CommonDefinition.CAN_ENTER_ICE_KINGDOM)
        {
            player.iceRealMaxStageLevel = highestStage / IceKingdomDivisor;
            player.iceMaxStageLevel = stage / IceKingdomDivisor;
            player.iceCurrentStageLevel = stage / IceKingdomDivisor;
        }
        if (highestStage >= CommonDefinition.CAN_ENTER_HELLFIRE)
        {
            player.hellRealMaxStageLevel = highestStage / HellfireDivisor;
            player.hellMaxStageLevel = stage / HellfireDivisor;
            player.hellCurrentStageLevel = stage / HellfireDivisor;
        }
        if (profile.Guild is { } guild)
        {
            player.guildNo = guild.no;
            player.guildName = guild.name;
            player.guildMark = guild.mark;
        }
        return player;
    }

    /// <summary>Gives each hero a position. Melee fighters stand in front, all others behind them while there is room.</summary>
    static void PlaceHeroes(List<Hero> team, eUserInfoType teamKind)
    {
        var freePositions = new List<eUnitPosition>([.. frontPositions, .. backPositions]);
        foreach (Hero hero in team.OrderBy(hero => hero.GetJob()))
        {
            bool isMelee = Util.GetUnitClass(hero.unitID) == eUnitClass.Melee;
            bool isBackFull = !freePositions.Exists(backPositions.Contains);
            bool takesFirstPosition = isMelee || isBackFull;
            eUnitPosition position = takesFirstPosition ? freePositions[0] : freePositions.Find(backPositions.Contains);
            freePositions.Remove(position);
            SetPositionInFormations(hero, position, teamKind);
        }
    }

    /// <summary>
    /// A hero has a position in each kind of formation. Players can meet an island's team in a match as well, so its heroes get the same position in all of
    /// them.
    /// </summary>
    static void SetPositionInFormations(Hero hero, eUnitPosition position, eUserInfoType teamKind)
    {
        hero.allPosition = position;
        hero.stagePosition = position;
        hero.pvpPosition = position;
        if (teamKind == eUserInfoType.Island)
            hero.islandPosition = position;
    }
}

/// <summary>A finished team, in the form in which the game reads it.</summary>
sealed record Team(string HeroesJson, string RunesJson, int LevelUpPower, int ReinforceLimitLevel, eUnitID RepresentativeHero, eUnitPosition RepresentativePosition);

/// <summary>The key of a stored team. It contains everything on which the team depends.</summary>
readonly record struct TeamKey(int UserNo, eUserInfoType TeamKind, long Power, int HighestAffordablePriceGrade);
