namespace Vellicor.Protocol;

/// <summary>
/// The nine positions on which the heroes of a team can stand. A, B and C are the front column from top to bottom, D, E and F the middle one, and G, H and I
/// the one at the back.
/// </summary>
public enum eUnitPosition
{
    None = 0,
    A = 1,
    B = 2,
    C = 3,
    D = 4,
    E = 5,
    F = 6,
    G = 7,
    H = 8,
    I = 9,
    Max = 10,
}
