namespace Roveru77;

public class RequestSetGuildBattleEliteSquad : iJsonRecord
{
    public int guildNo;

    /// <summary>User numbers of the chosen members.</summary>
    public int[]? squad;
}
