namespace Roveru77;

public class RequestNewAppURLClass : iJsonRecord
{
    public string? package;
    public eSystemOS clientOS;
}
