/*
 * Asks about versions without stating the client's own; both texts may be null.
 */
namespace Roveru77;

public class RequestVersionClass : iJsonRecord
{
    public string? package;
    public eSCENE requestScene;
    public string? userID;
    public eSystemOS clientOS;
}
