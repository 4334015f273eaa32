namespace Vellicor.LocalServer;

/// <summary>
/// Builds the teams of others by the game's own rules. Who stands there and what they wear follows from the person;
/// the levels are found so that the whole team is as strong as it should be.
/// </summary>
static class Armies
{
    const int HighestLevel = CommonDefinition.MAX_BASE_SILVER_LEVEL_UP, MostLevels = 1 << 20;

    /// <summary>A team has one of each job before it has two: the shield and the healer first.</summary>
    static readonly eUnitJob[] jobs =
    [
        eUnitJob.WarriorTanker, eUnitJob.Healer, eUnitJob.Range, eUnitJob.Mage, eUnitJob.Knight, eUnitJob.WarriorDelaer, eUnitJob.DarkMage, eUnitJob.Buffer, eUnitJob.Assassin,
    ];

    static readonly eUnitPosition[]
        front = [eUnitPosition.B, eUnitPosition.A, eUnitPosition.C],
        back = [eUnitPosition.E, eUnitPosition.D, eUnitPosition.F, eUnitPosition.H, eUnitPosition.G, eUnitPosition.I];

    /// <summary>What others may see of a person.</summary>
    public static SaveDataClass Of(Person person, eUserInfoType kind = eUserInfoType.Normal)
    {
        Rules.Enter(person.Who.People.Main);
        var outfit = Outfit.At(person.Who.RecordStage);
        Team team = person.Call.Realm.Teams.Get(new(person.Who.No, kind, person.Power, outfit), () => Build(person, outfit, kind));
        SaveDataClass save = Saves.Empty();
        save._userSaveData = Describe(person, outfit, team).ToJson();
        save._userCharacterData = team.Heroes;
        save._userRuneInventoryData = team.Runes;
        return save;
    }

    /// <summary>Who stands in a citizen's team. The first one stands for them.</summary>
    public static List<eUnitID> Choose(Citizen citizen)
    {
        Rules.Enter(citizen.People.Main);
        var (count, grade, _, _) = Outfit.At(citizen.RecordStage);
        List<UserCharacterInfo> all = DataManager.Instance.userData.userCharacterData.GetCharacterList();
        List<eUnitID> team = [.. jobs[..count].Select(job =>
            citizen.Draw(Subject.Favourites, 10 + (int)job).Of(all.FindAll(hero => hero.GetJob() == job && hero.priceGrade <= grade)).unitID)];
        // The shield is the strongest and the first to leave a team that must be weaker: it stands for nobody.
        int head = 1 + citizen.Draw(Subject.Favourites).Below(count - 1);
        (team[0], team[head]) = (team[head], team[0]);
        return team;
    }

    static Team Build(Person person, Outfit outfit, eUserInfoType kind)
    {
        World.Current.Chance.State = person.Who.Draw(Subject.Favourites, 1).Bits;
        var player = new UserData();
        player.userSaveData.levelUpPower = outfit.LevelPower;
        List<UserCharacterInfo> heroes = player.userCharacterData.GetCharacterList(), starters = heroes.FindAll(hero => hero.purchased);
        foreach (UserCharacterInfo hero in starters)
            (hero.purchased, hero.allPosition) = (false, eUnitPosition.None);
        List<UserCharacterInfo> team = [.. Choose(person.Who).Select(unit => player.userCharacterData.GetHero(unit)!)];
        foreach (UserCharacterInfo hero in team)
            (hero.purchased, hero.grade) = (true, outfit.Grade);
        Place(team, kind);
        foreach (UserCharacterInfo hero in team)
            Dress(hero, outfit.Quality);
        List<ItemInfo> runes = player.userRuneInventoryData.GetItemList();
        for (int i = 0; i < outfit.Grade; i++)
            if (ItemData.Instance.GetRandomRune(outfit.Quality) is { } rune)
                runes.Add(rune);
        Strengthen(team, runes, person.Power, kind);
        UserCharacterInfo head = team[0];
        // Whoever isn't named is not owned, but for those that everybody starts with. All heroes would be five times the text.
        heroes.RemoveAll(hero => !team.Contains(hero) && !starters.Contains(hero));
        return new(player.userCharacterData.ToJson(), player.userRuneInventoryData.ToJson(), head.unitID, kind == eUserInfoType.Island ? head.islandPosition : head.allPosition);
    }

    static UserSaveData Describe(Person person, Outfit outfit, Team team)
    {
        const int iceShare = 4, hellShare = 10;
        var (_, who) = person;
        int record = who.RecordStage, stage = who.Stage;
        var player = new UserSaveData
        {
            no = who.No,
            nickName = who.Nickname,
            settingNickname = true,
            portraitIndex = who.Portrait,
            location = who.Region,
            server = who.People.Main,
            currentStageLevel = stage,
            maxStageLevel = stage,
            realMaxStageLevel = record,
            lastSaveTime = who.LastSeen.ToStringTime(),
            levelUpPower = outfit.LevelPower,
            badgeLevel = person.Badge,
            respectCount = who.Respects,
            representationHeroID = (int)team.Head,
            representationHeroIndex = (int)team.HeadPlace,
            myPvPInfo = person.Matches,
        };
        if (record >= CommonDefinition.CAN_ENTER_ICE_KINGDOM)
            (player.iceRealMaxStageLevel, player.iceMaxStageLevel, player.iceCurrentStageLevel) = (record / iceShare, stage / iceShare, stage / iceShare);
        if (record >= CommonDefinition.CAN_ENTER_HELLFIRE)
            (player.hellRealMaxStageLevel, player.hellMaxStageLevel, player.hellCurrentStageLevel) = (record / hellShare, stage / hellShare, stage / hellShare);
        if (person.Guild is { } guild)
            (player.guildNo, player.guildName, player.guildMark) = (guild.no, guild.name, guild.mark);
        return player;
    }

    /// <summary>Who fights hand to hand stands in front. An island's team stands in no other formation.</summary>
    static void Place(List<UserCharacterInfo> team, eUserInfoType kind)
    {
        var free = new List<eUnitPosition>([.. front, .. back]);
        foreach (UserCharacterInfo hero in team.OrderBy(hero => hero.GetJob()))
        {
            bool isClose = Util.GetUnitClass(hero.unitID) == eUnitClass.Melee;
            eUnitPosition place = isClose ? free[0] : free.Find(back.Contains) is not eUnitPosition.None and var behind ? behind : free[0];
            free.Remove(place);
            if (kind == eUserInfoType.Island)
                hero.islandPosition = place;
            else
                hero.allPosition = hero.stagePosition = hero.pvpPosition = place;
        }
    }

    static void Dress(UserCharacterInfo hero, eItemQuality quality)
    {
        for (eEquipmentType type = eEquipmentType.Weapon; type <= eEquipmentType.Ring; type++)
            for (int piece = 0; piece < (type == eEquipmentType.Ring ? 2 : 1); piece++)
                if (Pick(ItemData.Instance.GetItem(type, quality).FindAll(item => item.lootWhere == eLootWhere.All && hero.CanEquipmentItem(item))) is { } item)
                    hero.EquipItem(item);
    }

    static ItemInfo? Pick(List<ItemInfo> rows) => rows.Count == 0 ? null : rows[World.Current.Chance.Range(0, rows.Count)].ShallowCopy(needToReset: false);

    /// <summary>Doubles the levels until the team is too strong, then halves the way back until it fits.</summary>
    static void Strengthen(List<UserCharacterInfo> team, List<ItemInfo> runes, long power, eUserInfoType kind)
    {
        // A hair too strong is better than a hero less.
        while (PowerAt(team, 1, kind) > power * 1.02f && Weaken(team, runes)) { }
        int least = 1, most = 2;
        while (most < MostLevels && PowerAt(team, most, kind) <= power)
            (least, most) = (most, most * 2);
        while (least + 1 < most)
        {
            int middle = (least + most) / 2;
            if (PowerAt(team, middle, kind) <= power)
                least = middle;
            else
                most = middle;
        }
        // At low levels one level more for all would be a lot.
        team.ForEach(hero => SetLevel(hero, least));
        foreach (UserCharacterInfo hero in team)
        {
            SetLevel(hero, least + 1);
            if (Yardstick.StrengthOf(team, kind) > power)
                SetLevel(hero, least);
        }
    }

    /// <summary>Runes go first, then gear, grades and the strongest people, but never the one who stands for them all. False when nothing is left to take.</summary>
    static bool Weaken(List<UserCharacterInfo> team, List<ItemInfo> runes)
    {
        UserCharacterInfo first = team[0];
        if (runes.Count > 0)
            runes.Clear();
        else if (first.GetCharacterItemList().Any(item => item is not null))
            team.ForEach(hero => Array.Clear(hero.GetCharacterItemList()));
        else if (first.grade > 1)
            team.ForEach(hero => hero.grade--);
        else if (team.Count > 1)
        {
            UserCharacterInfo strongest = team.Skip(1).MaxBy(hero => hero.GetTotalBattlePower(eUserInfoType.Normal))!;
            (strongest.purchased, strongest.allPosition, strongest.stagePosition, strongest.pvpPosition, strongest.islandPosition) = (false, default, default, default, default);
            team.Remove(strongest);
        }
        else
            return false;
        return true;
    }

    static long PowerAt(List<UserCharacterInfo> team, int level, eUserInfoType kind)
    {
        team.ForEach(hero => SetLevel(hero, level));
        return Yardstick.StrengthOf(team, kind);
    }

    /// <summary>Beyond the highest level, heroes are reinforced.</summary>
    static void SetLevel(UserCharacterInfo hero, int level) =>
        (hero.level, hero.reinforceLevel) = (Math.Min(level, HighestLevel), Math.Max(0, level - HighestLevel));
}

/// <summary>A team that was built, as the game reads it.</summary>
sealed record Team(string Heroes, string Runes, eUnitID Head, eUnitPosition HeadPlace);

/// <summary>All that a team follows from.</summary>
readonly record struct TeamKey(int UserNo, eUserInfoType Kind, long Power, Outfit Outfit);

/// <summary>What people have who have come this far.</summary>
/// <param name="Grade">Of the heroes; there are as many runes.</param>
readonly record struct Outfit(int Heroes, int Grade, eItemQuality Quality, int LevelPower)
{
    public static Outfit At(int record) => new(
        Heroes: Math.Clamp(4 + (int)MathF.Log2(MathF.Max(record / 25f, 1f)), 4, 9),
        Grade: Math.Clamp(1 + (int)MathF.Log10(record / 10f), 1, 5),
        Quality: record switch { < 100 => eItemQuality.C, < 1000 => eItemQuality.B, < 10_000 => eItemQuality.A, _ => eItemQuality.S },
        LevelPower: 1 + (int)MathF.Sqrt(record / 500f));
}
