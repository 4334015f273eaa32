using static Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game;

/// <summary>Areas that hurt or heal all who stand in them, again and again.</summary>
public sealed partial class Bullet
{
    const int TicksOfPoison = 3;

    float sumTimeForTick;
    int ticks;

    void StepArea(float delta)
    {
        bool isPoison = bi.skillEffectType == eSkillEffectType.PoisonCloud;
        if (!isPoison && bi.skillEffectType is not (eSkillEffectType.Blessing or eSkillEffectType.HellGate or eSkillEffectType.BloodArea))
            return;
        (int mostTicks, float tickTime) = isPoison ? (TicksOfPoison, bi.tickTimeToDamage) : ((int)bi.finishTime, 1f);
        if (ticks >= mostTicks || (sumTimeForTick += delta) < tickTime)
            return;
        sumTimeForTick = 0f;
        ticks++;
        if (bi.attacker is { } attacker)
            Tick(attacker);
    }

    /// <summary>Blessings lie on the attacker's side, poison on the other; the rest on the side of its target.</summary>
    void Tick(Unit attacker)
    {
        eUnitTeam team = bi.skillEffectType switch
        {
            eSkillEffectType.Blessing => attacker.GetTeam(),
            eSkillEffectType.PoisonCloud => attacker.GetEnemyTeam(),
            _ => bi.target?.GetTeam() ?? attacker.GetEnemyTeam(),
        };
        foreach (Unit unit in UnitManager.Instance.GetRangeInUnit(GetCurPos(), bi.affectRange, team))
            switch (bi.skillEffectType)
            {
                case eSkillEffectType.Blessing:
                    unit.SetDamage(attacker, eDamageType.Heal, Util.ToLong(unit.GetMaxHP() * bi.skillEffectValue));
                    break;
                case eSkillEffectType.PoisonCloud:
                    unit.SetPureDamage(attacker, eDamageType.MagicDamage, Util.ToLong(unit.GetCurHP() * bi.skillEffectValue));
                    break;
                case eSkillEffectType.HellGate:
                    SetDamage(unit, bi.damage, fixedDamage: 0f);
                    break;
                case eSkillEffectType.BloodArea:
                    long blood = Util.ToLong(unit.GetCurHP() * bi.skillEffectValue * 0.01f);
                    unit.SetPureDamage2(attacker, bi.damageType, blood);
                    attacker.SetDamage(attacker, eDamageType.Heal, blood);
                    break;
            }
    }
}
