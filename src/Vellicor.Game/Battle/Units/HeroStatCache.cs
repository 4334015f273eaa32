using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>
/// Caches the stats of a fighting hero. A battle needs them many times a second, and adding up gear, runes and research is slow. So the stats are
/// calculated every few seconds, and at once after the hero's level or gear has changed.
/// </summary>
sealed class HeroStatCache(Hero hero, GameManager game, UnitManager unitManager)
{
    /// <summary>Fixed steps after which the stats are calculated again.</summary>
    const int StepsBetweenUpdates = 150;

    /// <summary>The hero's attack, stamina, defence and magic defence, in the order of <see cref="eStatType"/>.</summary>
    readonly long[] amounts = new long[Unit.IndexOfFirstRate];

    /// <summary>All other stats of the hero as ratios, in the order of <see cref="eStatType"/>. The entries of the first four stats aren't used.</summary>
    readonly float[] rates = new float[(int)Max];

    /// <summary>The number of the fixed step in which the stats are calculated next.</summary>
    long nextUpdateStep = long.MinValue;

    ItemInfo? weapon;
    float ignoredArmor;
    float recoveryWhenHit;
    float recoveryWhenHitting;

    /// <summary>The hero's attack, stamina, defence or magic defence.</summary>
    public long GetAmount(eStatType stat) => GetUpdated().amounts[(int)stat];

    /// <summary>One of the hero's rates, such as haste or evasion, as a ratio: 0.2 is 20 %.</summary>
    public float GetRate(eStatType stat) => GetUpdated().rates[(int)stat];

    public ItemInfo? Weapon => GetUpdated().weapon;

    /// <summary>The ratio of a target's armour that the hero's gear ignores.</summary>
    public float IgnoredArmor => GetUpdated().ignoredArmor;

    /// <summary>The probability that a hit heals the hero who is its target.</summary>
    public float RecoveryWhenHit => GetUpdated().recoveryWhenHit;

    /// <summary>The probability that a hit heals the hero who is its attacker.</summary>
    public float RecoveryWhenHitting => GetUpdated().recoveryWhenHitting;

    /// <summary>Makes sure that the stats are calculated again before they are next read.</summary>
    public void Invalidate() => nextUpdateStep = long.MinValue;

    /// <summary>Returns this cache, after an update if one is due.</summary>
    HeroStatCache GetUpdated()
    {
        if (unitManager.StepCount >= nextUpdateStep)
            Update();
        return this;
    }

    void Update()
    {
        nextUpdateStep = unitManager.StepCount + StepsBetweenUpdates;
        for (int stat = 0; stat < Unit.IndexOfFirstRate; stat++)
            amounts[stat] = CalculateAmount((eStatType)stat);
        for (int stat = Unit.IndexOfFirstRate; stat < rates.Length; stat++)
            rates[stat] = hero.GetTotalStatFloatValuePercent((eStatType)stat, eUserInfoType.Normal) * 0.01f;
        weapon = hero.GetItem(eEquipSlotType.Weapon);
        ignoredArmor = hero.GetItemSpecialAbilityRate(eItemSpecialAbility.IgnoreTargetArmor);
        recoveryWhenHit = hero.GetItemSpecialAbilityRate(eItemSpecialAbility.HPRecoveryWhenDamaged);
        recoveryWhenHitting = hero.GetItemSpecialAbilityRate(eItemSpecialAbility.HPRecoveryWhenAttack);
    }

    long CalculateAmount(eStatType stat)
    {
        UserData player = DataManager.Instance.userData;
        long amount = hero.GetTotalStatLongValue(stat, eUserInfoType.Normal);
        eMemberResearchType? research = GetResearchFor(stat);
        if (research is not null)
            amount += Util.ToLong(amount * player.userGuildData.GetMemberResearchPercent(research.Value) / 100f);
        if (stat == Stamina && game.Kind.Has(eBattleTrait.AgainstPlayers) && Unit.HasStaminaBuff)
            amount = Util.ToLong(amount * Unit.GetStaminaBuffFactor());
        return amount;
    }

    /// <summary>The guild research that increases a stat in this kind of battle, or null if research doesn't count there.</summary>
    eMemberResearchType? GetResearchFor(eStatType stat) => (game.Kind.Research, stat) switch
    {
        (eResearchUse.None, _) => null,
        (eResearchUse.Stage, Attack) => eMemberResearchType.StageAttack,
        (eResearchUse.Stage, Stamina) => eMemberResearchType.StageVitality,
        (eResearchUse.Stage, Defence) => eMemberResearchType.StageDefence,
        (eResearchUse.Stage, _) => eMemberResearchType.StageMagicDefence,
        (_, Attack) => eMemberResearchType.DungeonAttack,
        (_, Stamina) => eMemberResearchType.DungeonVitality,
        (_, Defence) => eMemberResearchType.DungeonDefence,
        _ => eMemberResearchType.DungeonMagicDefence,
    };
}
