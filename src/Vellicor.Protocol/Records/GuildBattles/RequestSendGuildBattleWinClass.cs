namespace Roveru77;

/// <summary>Reports that the player has won a guild battle.</summary>
public class RequestSendGuildBattleWinClass : iJsonRecord
{
    public int guildNo;

    /// <summary>Number of the battle, from <see cref="SearchGuildBattleResultClass"/>.</summary>
    public int pvpNo;
}
