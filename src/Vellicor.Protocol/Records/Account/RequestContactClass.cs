namespace Roveru77;

/// <summary>A message from the player to the developers.</summary>
public class RequestContactClass : iJsonRecord
{
    public string? userID;

    /// <summary>The address to which the answer goes.</summary>
    public string? email;
    public string? contact;
}
