namespace Vellicor.Game;

/// <summary>
/// Counts the damage that each hero deals. The damage meter has four tabs: for the stage ladder, for battles against players, for dungeons and for the guild.
/// Only heroes that have a row in the damage meter are counted.
/// </summary>
public sealed class DPSManager : SingletonComponent<DPSManager>
{
    /// <summary>Seconds after which the damage meter sets the damage on the tab of the stage ladder to zero.</summary>
    const float MaxLadderCountingTime = 300f;

    /// <summary>Seconds between two updates of the rows.</summary>
    const float UpdateInterval = 1f;

    /// <summary>The name of the setting that says whether the meter is on.</summary>
    const string IsOnKey = "DPS_On";

    /// <summary>The damage that is shown on one tab of the meter.</summary>
    sealed class TabDamage
    {
        public readonly Dictionary<Hero, DPSInfo> heroes = [];

        /// <summary>The damage of all heroes together.</summary>
        public readonly DPSInfo total = new();

        /// <summary>Whether damage has been counted since the last update of the rows.</summary>
        public bool hasNewDamage;

        public void SetToZero()
        {
            foreach (DPSInfo hero in heroes.Values)
                hero.Clear();
            total.Clear();
            hasNewDamage = true;
        }

        public void RemoveHeroes()
        {
            SetToZero();
            heroes.Clear();
        }
    }

    /// <summary>The tabs that show the player's own heroes. The guild's tab shows the heroes of all members.</summary>
    static readonly eMeter[] tabsOfOwnHeroes = [eMeter.Stage, eMeter.PvP, eMeter.Dungeon];

    /// <summary>One entry for each tab, in the order of <see cref="eMeter"/>.</summary>
    readonly TabDamage[] tabs = [new(), new(), new(), new()];

    /// <summary>Seconds since the tab of the stage ladder was set to zero.</summary>
    float ladderCountingTime;

    /// <summary>Seconds since the last update of the rows.</summary>
    float timeSinceUpdate;

    /// <summary>
    /// Whether the rows of the damage meter still have to show the latest damage. Until they do, for example during a pause, <see cref="ladderCountingTime"/>
    /// stands still.
    /// </summary>
    bool areRowsWaitingForUpdate;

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
    /// Starts to count a hero's damage. Heroes in the guild's battles are counted on the guild's tab of the damage meter, and all others on the three tabs
    /// for the player's own heroes.
    /// </summary>
    public void StartCountingIfNew(eMeter meter, Hero hero)
    {
        eMeter[] tabsWithHero = meter == eMeter.Guild ? [eMeter.Guild] : tabsOfOwnHeroes;
        foreach (eMeter tabWithHero in tabsWithHero)
            tabs[(int)tabWithHero].heroes.TryAdd(hero, new DPSInfo());
    }

    public void AddDamage(eGameType gameType, Hero hero, eDamageType damageType, long damage)
    {
        eMeter meter = BattleKind.Get(gameType).Meter;
        if (!isOn || meter == eMeter.None || GameManager.Instance.IsBattleOver())
            return;
        TabDamage tab = tabs[(int)meter];
        if (!tab.heroes.TryGetValue(hero, out DPSInfo? heroDamage))
            return;
        tab.hasNewDamage = true;
        Add(heroDamage, damageType, damage);
        Add(tab.total, damageType, damage);
    }

    /// <summary>
    /// Sets the damage on the tab for this kind of battle to zero. Called when a battle starts, and every five minutes for the stage ladder. On all tabs but
    /// that of the ladder, the heroes are removed too, because other heroes may fight now.
    /// </summary>
    public void RestartCounting(eGameType gameType)
    {
        eMeter meter = BattleKind.Get(gameType).Meter;
        if (meter == eMeter.None)
            return;
        TabDamage tab = tabs[(int)meter];
        bool mayOtherHeroesFight = meter != eMeter.Stage;
        if (mayOtherHeroesFight)
        {
            tab.RemoveHeroes();
            return;
        }
        tab.SetToZero();
        ladderCountingTime = 0f;
    }

    /// <summary>Sets the damage on all tabs to zero.</summary>
    public void SetAllToZero()
    {
        foreach (TabDamage tab in tabs)
            tab.SetToZero();
    }

    /// <summary>Called when the player's party may have changed. Removes all heroes from the damage meter, except for those on the guild's tab.</summary>
    public void RemovePlayersHeroes()
    {
        foreach (eMeter meter in tabsOfOwnHeroes)
            tabs[(int)meter].RemoveHeroes();
    }

    public bool ShouldUpdateRows(eMeter meter) => areRowsWaitingForUpdate && tabs[(int)meter].hasNewDamage;

    /// <summary>Called when the rows of a tab show its present damage.</summary>
    public void MarkRowsAsUpdated(eMeter meter)
    {
        areRowsWaitingForUpdate = false;
        tabs[(int)meter].hasNewDamage = false;
    }

    /// <summary>The heroes on a tab with their damage. The hero with the most damage comes first, and heroes with equal damage keep their order.</summary>
    public IReadOnlyList<KeyValuePair<Hero, DPSInfo>> GetRanking(eMeter meter) =>
        [.. tabs[(int)meter].heroes.OrderByDescending(hero => hero.Value.totalDamage)];

    /// <summary>The damage of all heroes on a tab together.</summary>
    public DPSInfo GetTotal(eMeter meter) => tabs[(int)meter].total;

    protected override void OnFixedStep()
    {
        bool isCountingTimeStopped = areRowsWaitingForUpdate || PowerSavingManager.Instance.IsPowerSavingMode();
        if (isCountingTimeStopped)
            return;
        timeSinceUpdate += World.DeltaTime;
        if (timeSinceUpdate >= UpdateInterval)
        {
            timeSinceUpdate = 0f;
            areRowsWaitingForUpdate = true;
        }

        ladderCountingTime += World.DeltaTime;
        if (ladderCountingTime >= MaxLadderCountingTime)
            RestartCounting(eGameType.Stage);
    }

    static void Add(DPSInfo total, eDamageType damageType, long damage)
    {
        if (damageType == eDamageType.MagicDamage)
            total.magicDamage = SaturatingMath.Add(total.magicDamage, damage);
        else if (damageType == eDamageType.PhysicsDamage)
            total.physicsDamage = SaturatingMath.Add(total.physicsDamage, damage);
    }
}
