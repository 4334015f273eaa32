namespace Roveru77;

public class RequestGuildMemberFormationInfoClass : iJsonRecord
{
    public int userNo;
}

public class GuildMemberFormationInfoClass
{
    public GuildArmyPositionInfoClass? position;
}
