namespace Vellicor.Game;

/// <summary>
/// A recipe of the magic cube: what the player puts into its slots, what it costs and what comes out. Its methods get the items in the slots as placedItems. An
/// empty slot is null there.
/// </summary>
public abstract class CubeRecipe
{
    protected static InventoryManager Bag => InventoryManager.Instance;

    /// <summary>The recipe's name in the player's language.</summary>
    public required string Title { get; init; }

    /// <summary>What the recipe does, in the player's language.</summary>
    public required string Description { get; init; }

    /// <summary>The headings of the slots in the player's language. Their number is the number of slots.</summary>
    public string[] SlotTitles { get; init; } = [];

    /// <summary>
    /// The Korean text that tells the player to fill the first slot before the others. Only recipes that can't select items automatically need it.
    /// </summary>
    public virtual string FirstSlotHint => "";

    /// <summary>Materials that are taken from the bag in addition to the items in the slots.</summary>
    public (ItemInfo Item, int Count)[] Materials { get; init; } = [];

    /// <summary>The price before reductions, and before what the placed items add to it.</summary>
    public required (eAssetType Asset, long Amount) BasePrice { get; init; }

    /// <summary>Whether all slots accept the same items, so that the cube can fill them automatically and in any order.</summary>
    public virtual bool CanAutoSelect => false;

    /// <summary>Whether the game checks the connection to the server before it carries out this recipe.</summary>
    public virtual bool NeedsServer => true;

    /// <summary>Whether the item in the first slot stays there after the recipe is done, ready for the next time.</summary>
    public virtual bool KeepsFirstItem => false;

    /// <summary>The picture of the result while it isn't known which item it will be.</summary>
    public CellContent? UnknownResultPicture { get; init; }

    /// <summary>What the player pays for the use of this recipe with the items that he has put into its slots.</summary>
    public virtual long GetPrice(ItemInfo?[] placedItems) => BasePrice.Amount;

    /// <summary>The items of the bag that the player can put into a slot. This can depend on the items in the other slots.</summary>
    public virtual List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placedItems) => [];

    /// <summary>The picture that is shown while it isn't known which item the recipe makes. It includes the reinforce level if that is known already.</summary>
    public virtual CellContent? GetUnknownResultPicture(ItemInfo?[] placedItems) => UnknownResultPicture;

    /// <summary>A preview of the item that the recipe makes. Null while it isn't known which item this will be.</summary>
    public virtual ItemInfo? GetResult(ItemInfo?[] placedItems) => null;

    /// <summary>Whether the result fits into the bag. Most recipes use up at least one item for each new one, so that the result always fits.</summary>
    public virtual bool HasRoom(ItemInfo[] placedItems) => true;

    /// <summary>Warns the player before he loses an item that is locked, enchanted or has a socket. Empty if he loses no such item.</summary>
    public virtual string GetLossWarning(ItemInfo[] placedItems) => "";

    /// <summary>Uses up the items in the slots, and puts the result into the bag. The caller has already taken price and materials.</summary>
    public abstract ItemInfo MakeResult(ItemInfo[] placedItems);
}
