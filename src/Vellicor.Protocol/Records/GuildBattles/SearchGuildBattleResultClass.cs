namespace Roveru77;

/// <summary>The other guild in a guild battle, and the heroes of both sides.</summary>
public class SearchGuildBattleResultClass
{
    /// <summary>Number of the battle, by which the client later reports that it has won.</summary>
    public int pvpNo;
    public int guildNo;
    public int guildMark;
    public string guildName = "";
    public long guildExperience;

    /// <summary>The saves of the player's own fellow members in an elite battle.</summary>
    public SaveDataClass[]? ally;

    /// <summary>The saves of the other guild's fighting members.</summary>
    public SaveDataClass[]? opponent;

    /// <summary>Which of the opponent's members fights in which slot.</summary>
    public GuildArmyPositionInfoClass? opponentPosition;
}
