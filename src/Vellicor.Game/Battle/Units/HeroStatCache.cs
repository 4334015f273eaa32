using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>
/// What a fighting hero's record says. A battle asks for it many times a second, and adding up gear, runes and research is slow:
/// so it is looked at anew when the hero's level or gear changes, which sets its health, and every few seconds besides.
/// </summary>
sealed class HeroStatCache(UserCharacterInfo hero, GameManager game, UnitManager manager)
{
    /// <summary>Battle steps from one look to the next.</summary>
    const int Interval = 150;

    readonly long[] amounts = new long[(int)Resist];
    readonly float[] rates = new float[(int)Max];
    long nextLook = long.MinValue;
    ItemInfo? weapon;
    float ignoredArmor, recoveryWhenHit, recoveryWhenHitting;

    public long GetAmount(eStatType stat) => GetFresh().amounts[(int)stat];
    public float GetRate(eStatType stat) => GetFresh().rates[(int)stat];
    public ItemInfo? Weapon => GetFresh().weapon;

    /// <summary>Share of the targets' armour that the hero's gear ignores.</summary>
    public float IgnoredArmor => GetFresh().ignoredArmor;

    /// <summary>How often a hit that the hero takes heals it.</summary>
    public float RecoveryWhenHit => GetFresh().recoveryWhenHit;

    /// <summary>How often a hit that the hero lands heals it.</summary>
    public float RecoveryWhenHitting => GetFresh().recoveryWhenHitting;

    public void Invalidate() => nextLook = long.MinValue;

    HeroStatCache GetFresh()
    {
        if (manager.StepCount >= nextLook)
            Recalculate();
        return this;
    }

    void Recalculate()
    {
        nextLook = manager.StepCount + Interval;
        for (eStatType stat = Attack; stat < Resist; stat++)
            amounts[(int)stat] = AmountOf(stat);
        for (eStatType stat = Resist; stat < Max; stat++)
            rates[(int)stat] = hero.GetTotalStatFloatValue(stat, 0, 1f);
        weapon = hero.GetItem(eEquipSlotType.Weapon);
        ignoredArmor = hero.GetItemSpecialAbilityRate(eItemSpecialAbility.IgnoreTargetArmor);
        recoveryWhenHit = hero.GetItemSpecialAbilityRate(eItemSpecialAbility.HPRecoveryWhenDamaged);
        recoveryWhenHitting = hero.GetItemSpecialAbilityRate(eItemSpecialAbility.HPRecoveryWhenAttack);
    }

    long AmountOf(eStatType stat)
    {
        UserData player = DataManager.Instance.userData;
        long amount = hero.GetTotalStatLongValue(stat, eUserInfoType.Normal);
        if (ResearchOf(stat) is { } research)
            amount += Util.ToLong(amount * player.userGuildData.GetUserResearchValue(research) / 100f);
        if (stat == Stamina && game.Kind.Has(eBattleTrait.Players) && Unit.HasStaminaBuff)
            amount = Util.ToLong(amount * Unit.GetStaminaBuffFactor());
        return amount;
    }

    /// <summary>What the guild's members found out helps on the ladder and in dungeons.</summary>
    eUserResearchType? ResearchOf(eStatType stat) => (game.Kind.Research, stat) switch
    {
        (eResearchUse.None, _) => null,
        (eResearchUse.Stage, Attack) => eUserResearchType.StageAttack,
        (eResearchUse.Stage, Stamina) => eUserResearchType.StageVitality,
        (eResearchUse.Stage, Defence) => eUserResearchType.StageDefence,
        (eResearchUse.Stage, _) => eUserResearchType.StageMDefence,
        (_, Attack) => eUserResearchType.DungeonAttack,
        (_, Stamina) => eUserResearchType.DungeonVitality,
        (_, Defence) => eUserResearchType.DungeonDefence,
        _ => eUserResearchType.DungeonMDefence,
    };
}
