namespace Roveru77;

public class RequestContactClass : iJsonRecord
{
    public string? userID;
    public string? email;
    public string? contact;
}
