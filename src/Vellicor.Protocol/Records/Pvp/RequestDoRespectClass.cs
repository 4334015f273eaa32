namespace Roveru77;

/// <summary>Gives respect to another player.</summary>
public class RequestDoRespectClass : iJsonRecord
{
    public int userNo;
    public int respectTargetUserNo;
}
