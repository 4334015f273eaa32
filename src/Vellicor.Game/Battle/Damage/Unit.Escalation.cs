namespace Vellicor.Game;

/// <summary>No battle lasts for ever: the longer it takes, the harder the hits.</summary>
public abstract partial class Unit
{
    /// <param name="attacker">Enemies of the player grow angry first, and more with each hero that falls.</param>
    long Escalate(Unit attacker, long damage)
    {
        BattleKind kind = game.Kind;
        float time = game.GameSumTimeForBattle();
        if (attacker.IsEnemy())
        {
            if (kind.EscalationStart > 0f)
                damage = WithLosses(damage, time > kind.EscalationStart ? time / kind.EscalationStart * kind.EscalationFactor : 1f);
            else if (kind.GameType == eGameType.Stage && time > 30f && game.GetCurrentStage() % UnitManager.StagesPerBoss == 0)
                damage = Times(damage, time / 30f);
        }
        // The threshold is 40 seconds, on the ladder 300, and the divisor 30: damage jumps when the escalation starts.
        bool dragsOn = time > 40f && kind.Has(eBattleTrait.Escalates) || time > 300f && kind.GameType == eGameType.Stage;
        return dragsOn ? Times(damage, time / 30f) : damage;
    }

    /// <summary>A tenth more for each of the player's side who isn't there, for one at least.</summary>
    long WithLosses(long damage, float anger)
    {
        int members = game.GetTotalMemberCount();
        int lost = Math.Clamp(members - unitManager.GetAliveUnitCount(eUnitTeam.Ally), 1, members);
        return SaturatingMath.AddRatio(Times(damage, anger), lost * 0.1f);
    }

    static long Times(long damage, float factor) => factor != 1f && damage > 0 ? Util.ToLong(damage * factor) : damage;
}
