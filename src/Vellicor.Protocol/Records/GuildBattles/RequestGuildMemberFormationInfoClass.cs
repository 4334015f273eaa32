namespace Roveru77;

/// <summary>Asks which members a player takes into a guild battle.</summary>
public class RequestGuildMemberFormationInfoClass : iJsonRecord
{
    public int userNo;
}

public class GuildMemberFormationInfoClass
{
    public GuildArmyPositionInfoClass? position;
}
