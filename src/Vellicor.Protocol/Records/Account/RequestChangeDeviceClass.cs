namespace Roveru77;

public class RequestChangeDeviceClass : iJsonRecord
{
    public int changeUserNo;
    public string? deviceModel;
}
