namespace Vellicor.LocalServer;

/// <summary>
/// Builds the teams of others by the game's own rules. Who stands there and what they wear follows from the person;
/// the levels are found so that the whole team is as strong as it should be.
/// </summary>
static class Armies
{
    const int MostHeroes = 9, FewestHeroes = 4, BestGrade = 5;
    const int HighestLevel = CommonDefinition.MAX_BASE_SILVER_LEVEL_UP, MostReinforcements = 1 << 20;

    /// <summary>A team has one of each job before it has two: the shield and the healer first.</summary>
    static readonly eUnitJob[] jobs =
    [
        eUnitJob.WarriorTanker, eUnitJob.Healer, eUnitJob.Range, eUnitJob.Mage, eUnitJob.Knight, eUnitJob.WarriorDelaer, eUnitJob.DarkMage, eUnitJob.Buffer, eUnitJob.Assassin,
    ];

    static readonly eUnitPosition[]
        front = [eUnitPosition.B, eUnitPosition.A, eUnitPosition.C],
        back = [eUnitPosition.E, eUnitPosition.D, eUnitPosition.F, eUnitPosition.H, eUnitPosition.G, eUnitPosition.I];

    /// <summary>A citizen as they are.</summary>
    public static SaveDataClass Of(Call call, Citizen citizen, eUserInfoType kind = eUserInfoType.Normal) =>
        Of(call, citizen, (long)(Yardstick.Of(call).PowerAt(citizen.RecordStage) * citizen.Factor), kind);

    /// <summary>A citizen with a team of this power.</summary>
    public static SaveDataClass Of(Call call, Citizen citizen, long power, eUserInfoType kind = eUserInfoType.Normal)
    {
        Rules.Enter(citizen.People.Main);
        World.Current.Chance.State = citizen.Draw(Subject.Favourites, 1).Bits;
        var player = new UserData();
        Describe(player.userSaveData, citizen);
        List<UserCharacterInfo> team = Choose(player, citizen);
        Place(team, kind);
        foreach (UserCharacterInfo hero in team)
            Dress(hero, citizen.RecordStage);
        Strengthen(team, power, kind);
        SaveDataClass save = Saves.Empty();
        save._userSaveData = player.userSaveData.ToJson();
        save._userCharacterData = player.userCharacterData.ToJson();
        save._userRuneInventoryData = player.userRuneInventoryData.ToJson();
        return save;
    }

    static void Describe(UserSaveDataClass player, Citizen citizen)
    {
        player.no = citizen.No;
        player.nickName = citizen.Nickname;
        player.settingNickname = true;
        player.portraitIndex = citizen.Portrait;
        player.location = citizen.Region;
        player.server = citizen.People.Main;
        player.currentStageLevel = player.maxStageLevel = citizen.Stage;
        player.realMaxStageLevel = citizen.RecordStage;
        player.lastSaveTime = citizen.LastSeen.ToStringTime();
        player.representationHeroID = (int)citizen.Hero;
    }

    static List<UserCharacterInfo> Choose(UserData player, Citizen citizen)
    {
        int count = Math.Clamp(4 + (int)MathF.Log2(MathF.Max(citizen.RecordStage / 25f, 1f)), FewestHeroes, MostHeroes);
        int grade = Math.Clamp(1 + (int)MathF.Log10(citizen.RecordStage / 10f), 1, BestGrade);
        List<UserCharacterInfo> all = player.userCharacterData.GetCharacterList(), team = [];
        foreach (UserCharacterInfo hero in all)
            (hero.purchased, hero.allPosition) = (false, eUnitPosition.None);
        foreach (eUnitJob job in jobs[..count])
        {
            List<UserCharacterInfo> known = all.FindAll(hero => hero.GetJob() == job && hero.priceGrade <= grade);
            UserCharacterInfo hero = citizen.Draw(Subject.Favourites, 10 + (int)job).Of(known);
            (hero.purchased, hero.grade) = (true, grade);
            team.Add(hero);
        }
        return team;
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

    static void Dress(UserCharacterInfo hero, int record)
    {
        eItemQuality quality = record switch { < 100 => eItemQuality.C, < 1000 => eItemQuality.B, < 10_000 => eItemQuality.A, _ => eItemQuality.S };
        for (eEquipmentType type = eEquipmentType.Weapon; type <= eEquipmentType.Ring; type++)
            for (int piece = 0; piece < (type == eEquipmentType.Ring ? 2 : 1); piece++)
                if (Pick(ItemData.Instance.GetItem(type, quality).FindAll(item => item.lootWhere == eLootWhere.All && hero.CanEquipmentItem(item))) is { } item)
                    hero.EquipItem(item);
    }

    static ItemInfo? Pick(List<ItemInfo> rows) => rows.Count == 0 ? null : rows[World.Current.Chance.Range(0, rows.Count)].ShallowCopy(needToReset: false);

    /// <summary>Halves the way between the weakest and the strongest until the team fits.</summary>
    static void Strengthen(List<UserCharacterInfo> team, long power, eUserInfoType kind)
    {
        while (PowerAt(team, 1, kind) > power && Weaken(team)) { }
        int least = 1, most = HighestLevel + MostReinforcements;
        while (least < most)
        {
            int middle = least + (most - least + 1) / 2;
            if (PowerAt(team, middle, kind) <= power)
                least = middle;
            else
                most = middle - 1;
        }
        PowerAt(team, least, kind);
    }

    /// <summary>Gear goes first, then grades, then people. False when nothing is left to take.</summary>
    static bool Weaken(List<UserCharacterInfo> team)
    {
        UserCharacterInfo first = team[0];
        if (first.GetCharacterItemList().Any(item => item is not null))
            team.ForEach(hero => Array.Clear(hero.GetCharacterItemList()));
        else if (first.grade > 1)
            team.ForEach(hero => hero.grade--);
        else if (team.Count > 1)
        {
            (first.purchased, first.allPosition, first.stagePosition, first.pvpPosition, first.islandPosition) = (false, default, default, default, default);
            team.Remove(first);
        }
        else
            return false;
        return true;
    }

    /// <summary>Beyond the highest level, heroes are reinforced.</summary>
    static long PowerAt(List<UserCharacterInfo> team, int level, eUserInfoType kind)
    {
        foreach (UserCharacterInfo hero in team)
            (hero.level, hero.reinforceLevel) = (Math.Min(level, HighestLevel), Math.Max(0, level - HighestLevel));
        return team.Sum(hero => hero.GetTotalBattlePower(kind));
    }
}
