/*
 * Wraps a single error text, null until set, as its own JSON record.
 */
namespace Roveru77;

public class RequestSendErrorClass : iJsonRecord
{
    public string? errorMsg;
}
