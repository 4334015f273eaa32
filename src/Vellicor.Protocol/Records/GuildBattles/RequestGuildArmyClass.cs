namespace Roveru77;

/// <summary>Asks for the heroes with which a guild fights.</summary>
public class RequestGuildArmyClass : iJsonRecord
{
    public int guildNo;
}

public class GuildArmyInfoClass
{
    /// <summary>The saves of the members, which contain their heroes.</summary>
    public SaveDataClass[]? ally;

    /// <summary>Who defends the guild against attacks.</summary>
    public GuildArmyPositionInfoClass? guildDefaultDefencePosition;

    /// <summary>Who fights in the player's own attacks.</summary>
    public GuildArmyPositionInfoClass? position;
}
