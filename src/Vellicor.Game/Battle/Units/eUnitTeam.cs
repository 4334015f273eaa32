namespace Vellicor.Game;

/// <summary>The side on which a unit fights.</summary>
public enum eUnitTeam
{
    Ally = 0,
    /// <summary>The side on the right. Its units look to the left.</summary>
    Enemy = 1,
}
