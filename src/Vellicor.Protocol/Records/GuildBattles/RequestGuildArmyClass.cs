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

    /// <summary>The members who defend the guild against attacks.</summary>
    public GuildArmyPositionInfoClass? guildDefaultDefencePosition;

    /// <summary>The members whom the player takes into his own attacks.</summary>
    public GuildArmyPositionInfoClass? position;
}
