namespace Vellicor.Game;

/// <summary>This part of the class increases the damage of hits the longer a battle lasts, so that battles come to an end.</summary>
public abstract partial class Unit
{
    /// <summary>Seconds of battle time after which the hits of both sides get harder, in battles with the trait <see cref="eBattleTrait.Escalates"/>.</summary>
    const float EscalationStart = 40f;

    /// <summary>Seconds of battle time after which the hits of both sides get harder on the stage ladder.</summary>
    const float LadderEscalationStart = 300f;

    /// <summary>
    /// After the start of the escalation, the damage of a hit is multiplied by the elapsed seconds of battle time, divided by this number. As the number is
    /// smaller than the start time, the damage jumps up when the escalation starts.
    /// </summary>
    const float EscalationDivisor = 30f;

    /// <summary>Seconds of battle time after which the boss of a stage hits harder.</summary>
    const float StageBossEscalationStart = 30f;

    /// <summary>
    /// Increases the damage of a hit with the duration of the battle. In most battles, the hits of the enemies increase earlier than those of the player's
    /// heroes.
    /// </summary>
    long Escalate(Unit attacker, long damage)
    {
        float battleTime = game.GetBattleTime();
        if (attacker.IsEnemy())
            damage = EscalateHitByEnemy(damage, battleTime);
        return EscalateHitByEitherSide(damage, battleTime);
    }

    long EscalateHitByEitherSide(long damage, float battleTime)
    {
        bool isOnLadder = game.Kind.GameType == eGameType.Stage;
        bool canEscalate = isOnLadder || game.Kind.Has(eBattleTrait.Escalates);
        float startTime = isOnLadder ? LadderEscalationStart : EscalationStart;
        bool hasEscalated = canEscalate && battleTime > startTime;
        return hasEscalated ? MultiplyDamage(damage, battleTime / EscalationDivisor) : damage;
    }

    long EscalateHitByEnemy(long damage, float battleTime)
    {
        BattleKind kind = game.Kind;
        bool hasOwnEscalation = kind.EscalationStart > 0f;
        if (hasOwnEscalation)
        {
            bool hasEscalated = battleTime > kind.EscalationStart;
            float timeFactor = hasEscalated ? battleTime / kind.EscalationStart * kind.EscalationFactor : 1f;
            damage = MultiplyDamage(damage, timeFactor);
            return AddBonusForMissingHeroes(damage);
        }
        bool isBossStage = kind.GameType == eGameType.Stage && game.GetCurrentStage() % UnitManager.StagesPerBoss == 0;
        if (isBossStage && battleTime > StageBossEscalationStart)
            return MultiplyDamage(damage, battleTime / StageBossEscalationStart);
        return damage;
    }

    /// <summary>
    /// Increases the damage of an enemy's hit by 10 % for each hero that the player's side lacks to reach <see cref="BattleKind.FullTeamSize"/>. Heroes who
    /// have died are missing, too. If no hero is missing, the damage still increases by 10 %.
    /// </summary>
    long AddBonusForMissingHeroes(long damage)
    {
        const float bonusPerHero = 0.1f;
        int fullTeamSize = game.Kind.FullTeamSize;
        int missingHeroes = Math.Clamp(fullTeamSize - unitManager.CountUnitsOnField(eUnitTeam.Ally), 1, fullTeamSize);
        return SaturatingMath.AddRatio(damage, missingHeroes * bonusPerHero);
    }

    static long MultiplyDamage(long damage, float factor) => factor != 1f && damage > 0 ? Util.ToLong(damage * factor) : damage;
}
