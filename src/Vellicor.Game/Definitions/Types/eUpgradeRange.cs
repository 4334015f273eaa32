namespace Vellicor.Game;

/// <summary>The lowest quality in which an item exists.</summary>
public enum eUpgradeRange
{
    C = 0,
    B = 1,
    A = 2,
    S = 3,
}
