namespace Vellicor.Game;

/// <summary>Increases the damage the longer a battle lasts, so that every battle comes to an end.</summary>
public abstract partial class Unit
{
    /// <summary>Battle seconds after which all hits get harder in most kinds of battle, and on the stage ladder.</summary>
    const float EscalationStart = 40f, LadderEscalationStart = 300f;

    /// <summary>
    /// After the start of the escalation, the damage of a hit is multiplied by the elapsed battle seconds, divided by this number. As it is smaller than the
    /// start time, the damage jumps up when the escalation starts.
    /// </summary>
    const float EscalationDivisor = 30f;

    /// <summary>Battle seconds after which the boss of a stage hits harder.</summary>
    const float StageBossEscalationStart = 30f;

    /// <summary>Increases the damage of a hit by the duration of the battle. The player's enemies get stronger earlier than the player's heroes.</summary>
    long Escalate(Unit attacker, long damage)
    {
        float battleTime = game.GameSumTimeForBattle();
        if (attacker.IsEnemy())
            damage = EscalateHitOfEnemy(damage, battleTime);
        return EscalateHitOfBothSides(damage, battleTime);
    }

    long EscalateHitOfBothSides(long damage, float battleTime)
    {
        bool isOnLadder = game.Kind.GameType == eGameType.Stage;
        bool canEscalate = isOnLadder || game.Kind.Has(eBattleTrait.Escalates);
        float startTime = isOnLadder ? LadderEscalationStart : EscalationStart;
        bool hasEscalated = canEscalate && battleTime > startTime;
        return hasEscalated ? MultiplyDamage(damage, battleTime / EscalationDivisor) : damage;
    }

    long EscalateHitOfEnemy(long damage, float battleTime)
    {
        BattleKind kind = game.Kind;
        if (kind.EscalationStart > 0f)
        {
            bool hasEscalated = battleTime > kind.EscalationStart;
            float timeFactor = hasEscalated ? battleTime / kind.EscalationStart * kind.EscalationFactor : 1f;
            return AddBonusForLostHeroes(MultiplyDamage(damage, timeFactor));
        }
        bool isBossStage = kind.GameType == eGameType.Stage && game.GetCurrentStage() % UnitManager.StagesPerBoss == 0;
        if (isBossStage && battleTime > StageBossEscalationStart)
            return MultiplyDamage(damage, battleTime / StageBossEscalationStart);
        return damage;
    }

    /// <summary>Adds a tenth of the damage to an enemy's hit for each hero that the player has lost. Even if he has lost none, it adds one tenth.</summary>
    long AddBonusForLostHeroes(long damage)
    {
        const float bonusPerHero = 0.1f;
        int heroCount = game.GetTotalMemberCount();
        int lostHeroes = Math.Clamp(heroCount - unitManager.CountUnitsOnField(eUnitTeam.Ally), 1, heroCount);
        return SaturatingMath.AddRatio(damage, lostHeroes * bonusPerHero);
    }

    static long MultiplyDamage(long damage, float factor) => factor != 1f && damage > 0 ? Util.ToLong(damage * factor) : damage;
}
