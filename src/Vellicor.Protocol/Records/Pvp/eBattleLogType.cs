namespace Vellicor.Protocol;

/// <summary>Which battles a log shows: those that the player started, or those that others started against the player.</summary>
public enum eBattleLogType
{
    Attack = 0,
    Defence = 1,
}
