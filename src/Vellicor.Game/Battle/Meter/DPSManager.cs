namespace Vellicor.Game;

/// <summary>
/// Counts the damage that each hero deals. The damage meter has a page for the stage ladder, and others for battles against players, for dungeons and for the
/// guild. Only heroes that have a row there are counted.
/// </summary>
public sealed class DPSManager : SingletonComponent<DPSManager>
{
    /// <summary>Seconds after which the page of the stage ladder starts at zero again.</summary>
    const float DPS_CLEAR_TIME = 300f;

    /// <summary>Seconds between two updates of the rows.</summary>
    const float UpdateInterval = 1f;

    /// <summary>The name of the setting that says whether the meter is on.</summary>
    const string IsOnKey = "DPS_On";

    /// <summary>The damage that is shown on one page of the meter.</summary>
    sealed class PageDamage
    {
        public readonly Dictionary<Hero, DPSInfo> heroes = [];

        /// <summary>The damage of all heroes together.</summary>
        public readonly DPSInfo total = new();

        /// <summary>Whether damage has been counted since the last update of the rows.</summary>
        public bool needUpdate;

        public void SetToZero()
        {
            foreach (DPSInfo hero in heroes.Values)
                hero.Clear();
            total.Clear();
            needUpdate = true;
        }

        public void RemoveHeroes()
        {
            SetToZero();
            heroes.Clear();
        }
    }

    /// <summary>The pages that show the player's own heroes. The guild's page shows those of all members.</summary>
    static readonly eMeter[] pagesOfOwnHeroes = [eMeter.Stage, eMeter.PvP, eMeter.Dungeon];

    /// <summary>One entry for each page, in the order of <see cref="eMeter"/>.</summary>
    readonly PageDamage[] pages = [new(), new(), new(), new()];

    /// <summary>Seconds since the page of the stage ladder was set to zero.</summary>
    float sumTimeForClearDPS;

    /// <summary>Seconds since the last update of the rows.</summary>
    float sumTime;

    /// <summary>
    /// Whether the rows of the damage meter wait for an update. In the meantime, the clock that sets the damage to zero stands still. So the damage isn't lost
    /// while nobody can read it, as in a pause or with the meter switched off.
    /// </summary>
    bool isUpdatePending;

    bool isOn;

    /// <summary>Whether the meter counts. The player can switch it off.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            World.Settings.SetInt(IsOnKey, value ? 1 : 0);
        }
    }

    protected override void OnCreate() => isOn = World.Settings.GetInt(IsOnKey, 1) != 0;

    /// <summary>
    /// Starts to count a hero's damage. Heroes in the guild's battles are counted on the guild's page of the damage meter, and all others on the three pages
    /// for the player's own heroes.
    /// </summary>
    public void StartCounting(eMeter meter, Hero hero)
    {
        eMeter[] pagesWithHero = meter == eMeter.Guild ? [eMeter.Guild] : pagesOfOwnHeroes;
        foreach (eMeter page in pagesWithHero)
            pages[(int)page].heroes.TryAdd(hero, new DPSInfo());
    }

    public void AddDamage(eGameType gameType, Hero hero, eDamageType damageType, long damage)
    {
        eMeter meter = BattleKind.Get(gameType).Meter;
        if (!isOn || meter == eMeter.None || GameManager.Instance.IsBattleOver())
            return;
        PageDamage page = pages[(int)meter];
        if (!page.heroes.TryGetValue(hero, out DPSInfo? heroDamage))
            return;
        page.needUpdate = true;
        Add(heroDamage, damageType, damage);
        Add(page.total, damageType, damage);
    }

    /// <summary>Called when a battle starts. On all pages but that of the ladder, the heroes are removed too, because others may fight now.</summary>
    public void DoClear(eGameType gameType)
    {
        eMeter page = BattleKind.Get(gameType).Meter;
        if (page == eMeter.None)
            return;
        bool doSameHeroesFightAgain = page == eMeter.Stage;
        if (!doSameHeroesFightAgain)
        {
            pages[(int)page].RemoveHeroes();
            return;
        }
        pages[(int)page].SetToZero();
        sumTimeForClearDPS = 0f;
    }

    /// <summary>Sets the damage on all pages to zero.</summary>
    public void DoClear()
    {
        foreach (PageDamage page in pages)
            page.SetToZero();
    }

    /// <summary>Called when the player's party has changed. Removes all heroes, except for those on the guild's page.</summary>
    public void RemovePlayersHeroes()
    {
        foreach (eMeter meter in pagesOfOwnHeroes)
            pages[(int)meter].RemoveHeroes();
    }

    /// <summary>Whether the rows of a page should be updated now.</summary>
    public bool IsNeedUpdate(eMeter meter) => isUpdatePending && pages[(int)meter].needUpdate;

    /// <summary>Returns the heroes of a page for an update of its rows. The one with the most damage comes first, and equal ones keep their order.</summary>
    public IReadOnlyList<KeyValuePair<Hero, DPSInfo>> GetRankingForUpdate(eMeter meter)
    {
        PageDamage page = pages[(int)meter];
        isUpdatePending = false;
        page.needUpdate = false;
        return [.. page.heroes.OrderByDescending(hero => hero.Value.totalDamage)];
    }

    /// <summary>The damage of all heroes on a page together.</summary>
    public DPSInfo GetTotal(eMeter meter) => pages[(int)meter].total;

    protected override void OnFixedStep()
    {
        bool isNobodyReading = isUpdatePending || SystemUtil.Instance.IsPowerSavingMode();
        if (isNobodyReading)
            return;
        sumTime += World.DeltaTime;
        if (sumTime >= UpdateInterval)
        {
            sumTime = 0f;
            isUpdatePending = true;
        }

        sumTimeForClearDPS += World.DeltaTime;
        if (sumTimeForClearDPS >= DPS_CLEAR_TIME)
            DoClear(eGameType.Stage);
    }

    static void Add(DPSInfo info, eDamageType damageType, long damage)
    {
        if (damageType == eDamageType.MagicDamage)
            info.magicDamage = SaturatingMath.Add(info.magicDamage, damage);
        else if (damageType == eDamageType.PhysicsDamage)
            info.physicsDamage = SaturatingMath.Add(info.physicsDamage, damage);
    }
}
