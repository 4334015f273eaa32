namespace Vellicor.Game;

/// <summary>Something that a win may give.</summary>
/// <param name="Rate">Between 0 and 1.</param>
sealed record PossibleReward(ItemInfo Item, int Count, float Rate);
