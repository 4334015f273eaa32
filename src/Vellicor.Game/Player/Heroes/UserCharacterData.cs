namespace Vellicor.Game;

/// <summary>All heroes of one player, owned or not. None is ever added or removed.</summary>
public sealed partial class UserCharacterData
{
    static readonly float[] baseStat = [15f, 50f, 10f, 10f, .. new float[(int)eStatType.Max - 4]];

    readonly UserData userData;
    readonly List<UserCharacterInfo> characterList = [];

    public UserCharacterData(UserData userData)
    {
        this.userData = userData;
        foreach (HeroRow row in roster.OrderBy(row => row.PriceGrade))
        {
            if (!row.IsInEdition && DataManager.IsKestrineVersion())
                continue;
            var hero = new UserCharacterInfo(userData)
            {
                unitID = row.Unit,
                purchased = row.Place != eUnitPosition.None,
                priceGrade = row.PriceGrade,
                allPosition = row.Place,
            };
            hero.SetSkills(jobSkills[hero.GetJob()]);
            SetDefaultStat(hero);
            characterList.Add(hero);
        }
    }

    /// <summary>The list itself.</summary>
    public List<UserCharacterInfo> GetCharacterList() => characterList;

    public UserCharacterInfo? GetHero(eUnitID unitID) => characterList.Find(hero => hero.unitID == unitID);

    /// <summary>From the job and the price grade.</summary>
    public static void SetDefaultStat(UserCharacterInfo hero)
    {
        if (jobGrades.TryGetValue(hero.GetJob(), out string[]? grades))
            for (int i = 0; i < gradedStats.Length; i++)
                hero.baseStatGrade[(int)gradedStats[i]] = grades[i][hero.priceGrade is >= 2 and <= 5 ? hero.priceGrade - 1 : 0] - '0';
        hero.SetDefaultStat(baseStat);
    }

    /// <summary>The heroes that stand in a formation, place by place. Those of an unknown one are all.</summary>
    public List<UserCharacterInfo> GetAllocatedCharacterList(int index) =>
        Sorted(characterList.Where(hero => index is < Formation.InUse or > Formation.Island || hero.GetUnitPosition(index) != eUnitPosition.None), index);

    public bool IsAllocatedHero(UserCharacterInfo hero) =>
        hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None || hero.IsBoundToIsland;

    /// <summary>The owned heroes place by place, then the others.</summary>
    public List<UserCharacterInfo> GetAllCharacterList() =>
        [.. GetAllPurchasedCharacterList(sort: true), .. characterList.Where(hero => !hero.purchased)];

    public List<UserCharacterInfo> GetAllCharacterList(eUnitJob job) => GetAllCharacterList().FindAll(hero => hero.GetJob() == job);

    /// <summary>Owned heroes that may stand in a formation: the island's team and the others exclude each other.</summary>
    public List<UserCharacterInfo> GetPurchasedCharacterList(bool sort, int teamFormationIndex) =>
        GetAllPurchasedCharacterList(sort).FindAll(hero =>
            teamFormationIndex == Formation.Island ? !IsInOtherTeam(hero) : hero.islandPosition == eUnitPosition.None);

    /// <summary>The owned heroes of the current formation and of the island's.</summary>
    public List<UserCharacterInfo> GetPurchasedCharacterList() =>
        [.. characterList
            .Where(hero => hero.purchased && (hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None || hero.islandPosition != eUnitPosition.None))
            .OrderBy(hero => hero.GetPositionValueEx(Formation.InUse))];

    public List<UserCharacterInfo> GetAllPurchasedCharacterList(bool sort)
    {
        List<UserCharacterInfo> owned = characterList.FindAll(hero => hero.purchased);
        return sort ? Sorted(owned, Formation.InUse) : owned;
    }

    public List<UserCharacterInfo> GetAllPurchasedCharacterListForCharacterInventory(bool sort, bool excludeIslandHero)
    {
        List<UserCharacterInfo> owned = characterList.FindAll(hero => hero.purchased && !(excludeIslandHero && hero.islandPosition != eUnitPosition.None));
        return sort ? [.. owned.OrderBy(hero => hero.GetPositionValueForCharacterInventory())] : owned;
    }

    public List<UserCharacterInfo> GetPurchasedCharacterListOrderByGrade(int teamFormationIndex) =>
        [.. characterList.Where(hero => hero.purchased)
            .OrderBy(hero => hero.GetPositionValue(teamFormationIndex))
            .ThenByDescending(hero => hero.grade)
            .ThenByDescending(hero => hero.reinforceLevel)];

    /// <summary>What the gear of a formation's heroes gives together.</summary>
    public float GetItemSpecialAbilityRate(eItemSpecialAbility ability, int formationIndex) =>
        GetAllocatedCharacterList(formationIndex).Sum(hero => hero.GetItemSpecialAbilityRate(ability));

    /// <summary>Whom the mission asks to promote: the hero that is shown, unless only others can be.</summary>
    public UserCharacterInfo GetHeroToPromote(UserCharacterInfo shown) => shown.CanBePromoted ? shown
        : GetAllPurchasedCharacterList(sort: true).Find(hero => hero.CanBePromoted && !hero.IsBoundToIsland) ?? shown;

    public void ResetIslandPosition()
    {
        foreach (UserCharacterInfo hero in characterList)
            hero.islandPosition = eUnitPosition.None;
    }

    static List<UserCharacterInfo> Sorted(IEnumerable<UserCharacterInfo> heroes, int formation) =>
        [.. heroes.OrderBy(hero => hero.GetPositionValue(formation))];

    static bool IsInOtherTeam(UserCharacterInfo hero) => (hero.allPosition, hero.stagePosition, hero.pvpPosition) != default;
}
