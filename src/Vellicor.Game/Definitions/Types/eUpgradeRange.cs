namespace Vellicor.Game;

/// <summary>The type of <see cref="ItemInfo.lowestQuality"/>: a quality of an item, from C, the most common, to S, the rarest.</summary>
public enum eUpgradeRange
{
    C = 0,
    B = 1,
    A = 2,
    S = 3,
}
