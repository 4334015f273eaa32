namespace Roveru77;

/// <summary>Reports an error of the game.</summary>
public class RequestSendErrorClass : iJsonRecord
{
    public string? errorMsg;
}
