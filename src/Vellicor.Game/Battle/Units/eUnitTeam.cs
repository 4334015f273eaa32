namespace Vellicor.Game;

public enum eUnitTeam
{
    Ally = 0,
    /// <summary>Stands on the right and is drawn mirrored.</summary>
    Enemy = 1,
}
