namespace Roveru77;

/// <summary>Asks for the player's accounts on other devices.</summary>
public class RequestAccountListClass : iJsonRecord
{
    /// <summary>Id of the program, as app stores know it.</summary>
    public string? package;
    public string? userID;

    /// <summary>Id of the player in the game service of his phone, or an empty text.</summary>
    public string? userGID;
    public eSystemOS clientOS;
}
