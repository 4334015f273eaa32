namespace Vellicor.Game;

public enum eUpgradeRange
{
    C = 0,
    B = 1,
    A = 2,
    S = 3,
}
