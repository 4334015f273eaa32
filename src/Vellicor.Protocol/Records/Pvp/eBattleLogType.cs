namespace Vellicor.Protocol;

/// <summary>Battles that the player fought, or that others fought against the player.</summary>
public enum eBattleLogType
{
    Attack = 0,
    Defence = 1,
}
