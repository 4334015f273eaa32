namespace Vellicor.Game;

/// <summary>
/// Counts the damage that each hero deals, in a set of its own for the ladder, for battles against players, for dungeons and for the
/// guild. Only heroes with a row in the meter are counted: a game without a screen has none.
/// </summary>
public sealed class DPSManager : SingletonMono_Destroyable<DPSManager>
{
    /// <summary>Seconds after which the ladder is counted anew, and after which the rows follow.</summary>
    const float DPS_CLEAR_TIME = 300f, RefreshTime = 1f;

    const string OnKey = "DPS_On";

    sealed class DamageSet
    {
        public readonly Dictionary<UserCharacterInfo, DPSInfo> heroes = [];
        public readonly DPSInfo total = new();

        /// <summary>Something was counted since the rows were last filled.</summary>
        public bool needUpdate;

        public void Zero()
        {
            foreach (DPSInfo hero in heroes.Values)
                hero.Clear();
            total.Clear();
            needUpdate = true;
        }

        public void Empty()
        {
            Zero();
            heroes.Clear();
        }
    }

    /// <summary>Pages on which the player's own heroes stand.</summary>
    static readonly eMeter[] own = [eMeter.Stage, eMeter.PvP, eMeter.Dungeon];

    readonly DamageSet[] sets = [new(), new(), new(), new()];
    float sumTimeForClearDPS, sumTime;

    /// <summary>The rows may be filled anew. Until they are, no time counts: nobody reads them in a pause, or while the meter is off.</summary>
    bool canUpdate;

    bool isOn;

    /// <summary>The player may switch the meter off.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            World.Settings.SetInt(OnKey, value ? 1 : 0);
        }
    }

    protected override void OnCreate() => isOn = World.Settings.GetInt(OnKey, 1) != 0;

    /// <summary>From now on the hero's damage counts: in the guild's battles, or everywhere else.</summary>
    public void AddHero(eMeter meter, UserCharacterInfo hero)
    {
        foreach (eMeter page in meter == eMeter.Guild ? [eMeter.Guild] : own)
            sets[(int)page].heroes.TryAdd(hero, new DPSInfo());
    }

    public void AddDamage(eGameType gameType, UserCharacterInfo hero, eDamageType damageType, long damage)
    {
        eMeter meter = BattleKind.Get(gameType).Meter;
        if (!isOn || meter == eMeter.None || GameManager.Instance.IsFinishedBattle() || !sets[(int)meter].heroes.TryGetValue(hero, out DPSInfo? info))
            return;
        DamageSet set = sets[(int)meter];
        set.needUpdate = true;
        Count(info, damageType, damage);
        Count(set.total, damageType, damage);
    }

    /// <summary>A battle of this kind begins. Away from the ladder others may fight than before: the rows name them anew.</summary>
    public void DoClear(eGameType gameType)
    {
        eMeter meter = BattleKind.Get(gameType).Meter;
        if (meter == eMeter.Stage)
        {
            sets[(int)meter].Zero();
            sumTimeForClearDPS = 0f;
        }
        else if (meter != eMeter.None)
            sets[(int)meter].Empty();
    }

    /// <summary>All pages start at zero.</summary>
    public void DoClear()
    {
        foreach (DamageSet set in sets)
            set.Zero();
    }

    /// <summary>The party is another one. Whoever fights for the guild stays.</summary>
    public void DoReset()
    {
        foreach (eMeter meter in own)
            sets[(int)meter].Empty();
    }

    public bool IsNeedUpdate(eMeter meter) => canUpdate && sets[(int)meter].needUpdate;

    /// <summary>The heroes of a page, the strongest first; equal ones keep their order.</summary>
    public IReadOnlyList<KeyValuePair<UserCharacterInfo, DPSInfo>> SetUpdate(eMeter meter)
    {
        canUpdate = sets[(int)meter].needUpdate = false;
        return [.. sets[(int)meter].heroes.OrderByDescending(hero => hero.Value.totalDamage)];
    }

    /// <summary>Of all heroes of a page together.</summary>
    public DPSInfo GetTotal(eMeter meter) => sets[(int)meter].total;

    protected override void OnFixedStep()
    {
        if (canUpdate || SystemUtil.Instance.IsPowerSavingMode())
            return;
        sumTime += World.DeltaTime;
        if (sumTime >= RefreshTime)
            (sumTime, canUpdate) = (0f, true);
        sumTimeForClearDPS += World.DeltaTime;
        if (sumTimeForClearDPS >= DPS_CLEAR_TIME)
            DoClear(eGameType.Stage);
    }

    static void Count(DPSInfo info, eDamageType damageType, long damage)
    {
        if (damageType == eDamageType.MagicDamage)
            info.magicDamage = SaturatingMath.Add(info.magicDamage, damage);
        else if (damageType == eDamageType.PhysicsDamage)
            info.physicsDamage = SaturatingMath.Add(info.physicsDamage, damage);
    }
}
