/*
 * Gives respect from the player userNo to the player respectTargetUserNo.
 */
namespace Roveru77;

public class RequestDoRespectClass : iJsonRecord
{
    public int userNo;
    public int respectTargetUserNo;
}
