namespace Roveru77;

/// <summary>Moves an account to this device.</summary>
public class RequestChangeDeviceClass : iJsonRecord
{
    public int changeUserNo;
    public string? deviceModel;
}
