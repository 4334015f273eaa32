namespace Roveru77;

public class SendGameLogClass : iJsonRecord
{
    public string? log;
}
