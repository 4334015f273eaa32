namespace Vellicor.Game;

/// <summary>An item that a victory in a dungeon can give.</summary>
/// <param name="Count">The number of pieces, if the item comes.</param>
/// <param name="Rate">The chance that the item comes, from 0 to 1.</param>
sealed record PossibleReward(ItemInfo Item, int Count, float Rate);
