namespace Vellicor.Protocol;

/// <summary>What a ticket of the islands pays for.</summary>
public enum eIslandTicketType
{
    /// <summary>A battle for an island.</summary>
    Battle = 0,

    /// <summary>Cancelling the participation in a season of the islands.</summary>
    Participant = 1,
}
