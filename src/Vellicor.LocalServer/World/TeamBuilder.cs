namespace Vellicor.LocalServer;

/// <summary>
/// Builds the teams of others by the game's own rules. Who stands there follows from the person; what they wear and have learned, from how strong
/// they should be.
/// </summary>
static class TeamBuilder
{
    /// <summary>Each job of a team has one hero. They join in this order.</summary>
    static readonly eUnitJob[] jobs =
    [
        eUnitJob.Healer, eUnitJob.WarriorTanker, eUnitJob.Range, eUnitJob.Mage, eUnitJob.Knight,
        eUnitJob.WarriorDelaer, eUnitJob.DarkMage, eUnitJob.Buffer, eUnitJob.Assassin,
    ];

    static readonly eUnitPosition[]
        front = [eUnitPosition.B, eUnitPosition.A, eUnitPosition.C],
        back = [eUnitPosition.E, eUnitPosition.D, eUnitPosition.F, eUnitPosition.H, eUnitPosition.G, eUnitPosition.I];

    /// <summary>What others may see of a person.</summary>
    public static SaveDataClass CreatePublicSave(CitizenProfile person, eUserInfoType kind = eUserInfoType.Normal)
    {
        GameRules.SwitchTo(person.Citizen.Citizens.MainServer);
        int priceGrade = PriceGradeAt(person.Citizen.RecordStage);
        long power = kind == eUserInfoType.Island ? Islands.GetGuardPower(person) : person.Power;
        Team team = person.Context.Realm.TeamCache.GetOrCreate(new(person.Citizen.UserNo, kind, power, priceGrade), () => Build(person, power, priceGrade, kind));
        SaveDataClass save = Saves.CreateEmpty();
        save._userSaveData = Describe(person, team).ToJson();
        save._userCharacterData = team.HeroesJson;
        save._userRuneInventoryData = team.RunesJson;
        return save;
    }

    /// <summary>Who stands in a citizen's team, once all have joined. The first one stands for them.</summary>
    public static List<eUnitID> ChooseHeroes(Citizen citizen)
    {
        GameRules.SwitchTo(citizen.Citizens.MainServer);
        return ChooseHeroes(citizen, PriceGradeAt(citizen.RecordStage));
    }

    /// <summary>People keep their favourites when they can engage others.</summary>
    static List<eUnitID> ChooseHeroes(Citizen citizen, int priceGrade)
    {
        List<UserCharacterInfo> all = DataManager.Instance.userData.userCharacterData.GetCharacterList().FindAll(hero => hero.priceGrade <= priceGrade);
        List<eUnitID> team = [.. jobs.Select(job => all.Where(hero => hero.GetJob() == job).MaxBy(hero => Liking((int)hero.unitID))!.unitID)];
        // Everybody has a shield, so it stands for nobody.
        int head = Enumerable.Range(0, jobs.Length).Where(place => jobs[place] != eUnitJob.WarriorTanker).MaxBy(place => Liking(-place));
        return [team[head], .. team.Where((_, place) => place != head)];

        ulong Liking(int whom) => citizen.GetRandom(RandomSubject.Favourites, 10 + whom).Bits;
    }

    /// <summary>Of the dearest heroes whom people can have engaged who have come this far.</summary>
    static int PriceGradeAt(int record) => Math.Clamp(1 + (int)MathF.Log10(record / 10f), 1, 5);

    static Team Build(CitizenProfile person, long power, int priceGrade, eUserInfoType kind)
    {
        World.Current.Random.State = person.Citizen.GetRandom(RandomSubject.Favourites, 1).Bits;
        var player = new UserData();
        List<UserCharacterInfo> heroes = player.userCharacterData.GetCharacterList(), starters = heroes.FindAll(hero => hero.purchased);
        foreach (UserCharacterInfo hero in starters)
            (hero.purchased, hero.allPosition) = (false, eUnitPosition.None);
        List<UserCharacterInfo> team = Find(1), favourites = Find(priceGrade);
        var career = new TeamProgress(player, team, kind);
        career.AdvanceTo(power);
        for (int place = 0; place < team.Count; place++)
            if (team[place] != favourites[place])
                career.ReplaceHero(place, favourites[place]);
        team.ForEach(hero => hero.purchased = true);
        Place(team, kind);
        UserCharacterInfo head = team[0];
        // Whoever isn't named is not owned, but for those that everybody starts with. All heroes would be five times the text.
        heroes.RemoveAll(hero => !team.Contains(hero) && !starters.Contains(hero));
        return new(player.userCharacterData.ToJson(), player.userRuneInventoryData.ToJson(),
            player.userSaveData.levelUpPower, player.userSaveData.limitReinforceLevel,
            head.unitID, head.allPosition);

        List<UserCharacterInfo> Find(int priceGrade) => [.. ChooseHeroes(person.Citizen, priceGrade).Select(unit => player.userCharacterData.GetHero(unit)!)];
    }

    static UserSaveData Describe(CitizenProfile person, Team team)
    {
        const int iceShare = 4, hellShare = 10;
        var (_, who) = person;
        int record = who.RecordStage, stage = who.CurrentStage;
        var player = new UserSaveData
        {
            no = who.UserNo,
            nickName = who.Nickname,
            settingNickname = true,
            portraitIndex = who.Portrait,
            location = who.Region,
            server = who.Citizens.MainServer,
            currentStageLevel = stage,
            maxStageLevel = stage,
            realMaxStageLevel = record,
            lastSaveTime = person.LastSeen,
            levelUpPower = team.LevelUpPower,
            limitReinforceLevel = team.ReinforceLimitLevel,
            badgeLevel = person.Badge,
            respectCount = who.RespectCount,
            representationHeroID = (int)team.RepresentativeHero,
            representationHeroIndex = (int)team.RepresentativePosition,
            myPvPInfo = person.PvPInfo,
        };
        if (record >= CommonDefinition.CAN_ENTER_ICE_KINGDOM)
            (player.iceRealMaxStageLevel, player.iceMaxStageLevel, player.iceCurrentStageLevel) = (record / iceShare, stage / iceShare, stage / iceShare);
        if (record >= CommonDefinition.CAN_ENTER_HELLFIRE)
            (player.hellRealMaxStageLevel, player.hellMaxStageLevel, player.hellCurrentStageLevel) = (record / hellShare, stage / hellShare, stage / hellShare);
        if (person.Guild is { } guild)
            (player.guildNo, player.guildName, player.guildMark) = (guild.no, guild.name, guild.mark);
        return player;
    }

    /// <summary>Whoever fights hand to hand stands in front. An island's team can be met in a match as well.</summary>
    static void Place(List<UserCharacterInfo> team, eUserInfoType kind)
    {
        var free = new List<eUnitPosition>([.. front, .. back]);
        foreach (UserCharacterInfo hero in team.OrderBy(hero => hero.GetJob()))
        {
            bool isClose = Util.GetUnitClass(hero.unitID) == eUnitClass.Melee;
            eUnitPosition place = isClose ? free[0] : free.Find(back.Contains) is not eUnitPosition.None and var behind ? behind : free[0];
            free.Remove(place);
            hero.allPosition = hero.stagePosition = hero.pvpPosition = place;
            if (kind == eUserInfoType.Island)
                hero.islandPosition = place;
        }
    }
}

/// <summary>A team that was built, as the game reads it.</summary>
sealed record Team(string HeroesJson, string RunesJson, int LevelUpPower, int ReinforceLimitLevel, eUnitID RepresentativeHero, eUnitPosition RepresentativePosition);

/// <summary>All that a team follows from.</summary>
readonly record struct TeamKey(int UserNo, eUserInfoType Kind, long Power, int PriceGrade);
