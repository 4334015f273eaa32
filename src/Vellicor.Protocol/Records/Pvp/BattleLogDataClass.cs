namespace Roveru77;

/// <summary>The player's latest PvP battles.</summary>
public class BattleLogDataClass
{
    public BattleLogInfoClass[]? battleLogList;
}

public class BattleLogInfoClass
{
    public ePvPType pvpType;
    public int mainServer;

    /// <summary>The other player in the battle.</summary>
    public int userNo;
    public string? nickname;
    public int portraitIndex;

    /// <summary>How the battle ended for the player himself.</summary>
    public eBattleResult result;
    public string? date;
}
