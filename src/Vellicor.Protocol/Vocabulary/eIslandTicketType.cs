namespace Vellicor.Protocol;

public enum eIslandTicketType
{
    Battle = 0,
    Participant = 1,
}
