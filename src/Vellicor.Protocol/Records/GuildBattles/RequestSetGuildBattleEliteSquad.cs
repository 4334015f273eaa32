namespace Roveru77;

/// <summary>Chooses the members who fight the guild's elite battles.</summary>
public class RequestSetGuildBattleEliteSquad : iJsonRecord
{
    public int guildNo;

    /// <summary>User numbers of the chosen members.</summary>
    public int[]? squad;
}
