namespace Vellicor.Game;

/// <summary>All heroes of a player. The list always contains every hero of the game, whether the player owns the hero or not.</summary>
public sealed partial class HeroData
{
    /// <summary>
    /// The base attack, stamina, defence and magic defence of a hero with the best grades. The elements for all other stats are unused.
    /// </summary>
    static readonly float[] amountsAtBestGrade = [15f, 50f, 10f, 10f, .. new float[(int)eStatType.Max - 4]];

    readonly UserData userData;
    readonly List<Hero> heroList = [];

    public HeroData(UserData userData)
    {
        this.userData = userData;
        bool isKestrineEdition = DataManager.IsKestrineVersion();
        foreach (HeroDefinition definition in roster.OrderBy(definition => definition.PriceGrade))
        {
            if (isKestrineEdition && !definition.IsInKestrineEdition)
                continue;
            var hero = new Hero(userData)
            {
                unitID = definition.Unit,
                purchased = definition.StartPosition != eUnitPosition.None,
                priceGrade = definition.PriceGrade,
            };
            Formation.SetPosition(hero, Formation.AllBattles, definition.StartPosition);
            hero.SetSkills(jobSkills[hero.GetJob()]);
            SetDefaultStat(hero);
            heroList.Add(hero);
        }
    }

    /// <summary>All heroes of the game, whether the player owns them or not.</summary>
    public List<Hero> GetHeroList() => heroList;

    public Hero? GetHero(eUnitID unitID) => heroList.Find(hero => hero.unitID == unitID);

    /// <summary>Sets a hero's stat grades, which depend on the job and the price grade, and the stats that follow from them.</summary>
    public static void SetDefaultStat(Hero hero)
    {
        SetStatGrades(hero);
        hero.SetDefaultStat(amountsAtBestGrade);
    }

    static void SetStatGrades(Hero hero)
    {
        if (!jobGrades.TryGetValue(hero.GetJob(), out string[]? digitsOfStats))
            return;

        for (int i = 0; i < gradedStats.Length; i++)
        {
            int stat = (int)gradedStats[i];
            string digitsFromCheapToExpensiveHeroes = digitsOfStats[i];
            hero.baseStatGrade[stat] = ReadDigitForPriceGrade(digitsFromCheapToExpensiveHeroes, hero.priceGrade);
        }
    }

    /// <param name="digits">A digit for each price grade. The grades 0 and 1 share the first one.</param>
    static int ReadDigitForPriceGrade(string digits, int priceGrade)
    {
        bool hasOwnDigit = priceGrade is >= 2 and <= 5;
        char digit = hasOwnDigit ? digits[priceGrade - 1] : digits[0];
        return digit - '0';
    }

    /// <summary>The heroes of a formation in the order of their positions. An unknown index gives all heroes.</summary>
    public List<Hero> GetAllocatedHeroList(int index)
    {
        bool isKnownIndex = index is >= Formation.InUse and <= Formation.Island;
        return SortByPosition(heroList.Where(hero => !isKnownIndex || hero.GetUnitPosition(index) != eUnitPosition.None), index);
    }

    /// <summary>Whether the hero is in the party or takes part in the islands' season.</summary>
    public bool IsAllocatedHero(Hero hero) =>
        hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None || hero.IsBoundToIsland;

    /// <summary>First the heroes that the player owns, in the order of their positions, then all others.</summary>
    public List<Hero> GetAllHeroList() =>
        [.. GetAllPurchasedHeroList(sort: true), .. heroList.Where(hero => !hero.purchased)];

    public List<Hero> GetAllHeroList(eUnitJob job) => GetAllHeroList().FindAll(hero => hero.GetJob() == job);

    /// <summary>The player's heroes who may join a formation. A hero can't be in the islands' team and another one at once.</summary>
    public List<Hero> GetPurchasedHeroList(bool sort, int teamFormationIndex) =>
        GetAllPurchasedHeroList(sort).FindAll(hero =>
            teamFormationIndex == Formation.Island ? !IsInOtherTeam(hero) : hero.islandPosition == eUnitPosition.None);

    /// <summary>The player's heroes in the party and in the islands' team.</summary>
    public List<Hero> GetPurchasedHeroList() =>
        [.. heroList
            .Where(hero => hero.purchased)
            .Where(hero => hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None || hero.islandPosition != eUnitPosition.None)
            .OrderBy(hero => hero.GetSortRankOnMainScreen(Formation.InUse))];

    public List<Hero> GetAllPurchasedHeroList(bool sort)
    {
        List<Hero> owned = heroList.FindAll(hero => hero.purchased);
        return sort ? SortByPosition(owned, Formation.InUse) : owned;
    }

    public List<Hero> GetAllPurchasedHeroListForEquipment(bool sort, bool excludeIslandHero)
    {
        List<Hero> owned = heroList.FindAll(hero => hero.purchased && !(excludeIslandHero && hero.islandPosition != eUnitPosition.None));
        return sort ? [.. owned.OrderBy(hero => hero.GetSortRankInEquipmentWindow())] : owned;
    }

    public List<Hero> GetPurchasedHeroListOrderByGrade(int teamFormationIndex) =>
        [.. heroList.Where(hero => hero.purchased)
            .OrderBy(hero => hero.GetSortRank(teamFormationIndex))
            .ThenByDescending(hero => hero.grade)
            .ThenByDescending(hero => hero.reinforceLevel)];

    /// <summary>The sum of a special ability over the items of all heroes in a formation.</summary>
    public float GetItemSpecialAbilityRate(eItemSpecialAbility ability, int formationIndex) =>
        GetAllocatedHeroList(formationIndex).Sum(hero => hero.GetItemSpecialAbilityRate(ability));

    /// <summary>The hero to which the mission for promotions leads: the shown hero, or another hero if the shown one can't be promoted.</summary>
    public Hero GetHeroToPromote(Hero shownHero)
    {
        if (shownHero.CanBePromoted)
            return shownHero;

        return GetAllPurchasedHeroList(sort: true).Find(hero => hero.CanBePromoted && !hero.IsBoundToIsland) ?? shownHero;
    }

    public void ResetIslandPosition()
    {
        foreach (Hero hero in heroList)
            hero.islandPosition = eUnitPosition.None;
    }

    static List<Hero> SortByPosition(IEnumerable<Hero> heroes, int formation) =>
        [.. heroes.OrderBy(hero => hero.GetSortRank(formation))];

    /// <summary>Whether the hero is in any formation but the islands' team.</summary>
    static bool IsInOtherTeam(Hero hero) =>
        hero.allPosition != eUnitPosition.None || hero.stagePosition != eUnitPosition.None || hero.pvpPosition != eUnitPosition.None;
}
