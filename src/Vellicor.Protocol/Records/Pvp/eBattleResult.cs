/*
 * Outcome of a battle. BattleLogInfoClass states it from the player's own side.
 */
namespace Vellicor.Protocol;

public enum eBattleResult
{
    Lose = 0,
    Win = 1,
}
