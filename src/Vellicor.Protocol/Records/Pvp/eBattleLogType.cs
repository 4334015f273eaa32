namespace Vellicor.Protocol;

/// <summary>Which battles a log shows: attacks on others, or attacks by others.</summary>
public enum eBattleLogType
{
    Attack = 0,
    Defence = 1,
}
