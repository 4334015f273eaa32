using static Vellicor.Game.eGameType;

namespace Vellicor.Game;

/// <summary>No battle lasts for ever: the longer it takes, the harder the hits.</summary>
public abstract partial class Unit
{
    /// <param name="attacker">Enemies of the player grow angry first, and more with each hero that falls.</param>
    long Escalate(Unit attacker, long damage)
    {
        eGameType gameType = game.GetCurrentGameType();
        float time = game.GameSumTimeForBattle();
        if (attacker.IsEnemy())
        {
            if (gameType is WorldMapDungeon or Dungeon or eGameType.Raid or ResourcesIslandVSCom)
                damage = WithLosses(damage, time > 30f ? time / 30f : 1f);
            else if (gameType == MaterialDungeon)
                damage = WithLosses(damage, time > 20f ? time / 20f * 3f : 1f);
            else if (gameType == Stage && time > 30f && game.GetCurrentStage() % 500 == 0)
                damage = Times(damage, time / 30f);
            if (gameType == eGameType.Raid && target is null)
                SetTarget(attacker, force: false);
        }
        // The threshold is 40 seconds and the divisor 30: damage jumps by a third when the escalation starts.
        return time > 40f && gameType is PvP or GuildHeadHeroBattle or GuildEliteBattle or TestMatch or InfinityDungeon or ResourcesIslandVSCom
            or ResourcesIslandVsPlayer or MaterialDungeon or BasementDungeon or eGameType.Raid ? Times(damage, time / 30f) : damage;
    }

    /// <summary>A tenth more for each of the player's side who isn't there, for one at least.</summary>
    long WithLosses(long damage, float anger)
    {
        int members = game.GetTotalMemberCount();
        int lost = Math.Clamp(members - manager.GetAliveUnitCount(eUnitTeam.Ally), 1, members);
        return Amounts.Grow(Times(damage, anger), lost * 0.1f);
    }

    static long Times(long damage, float factor) => factor != 1f && damage > 0 ? Util.ToLong(damage * factor) : damage;
}
