namespace Vellicor.Game;

/// <summary>
/// Something that the magic cube does: what the player puts into its slots, what it takes besides, and what comes out. Whatever is asked gets
/// the slots as they are filled, in their order; a null is an empty one.
/// </summary>
public abstract class MagicCubeInfo
{
    protected static InventoryManager Bag => InventoryManager.Instance;

    /// <summary>This and the following texts are translated already.</summary>
    public required string Title { get; init; }
    public required string Description { get; init; }

    /// <summary>What is said above each slot.</summary>
    public string[] SlotTitles { get; init; } = [];

    /// <summary>Source text; said when the first slot has to be filled before the others.</summary>
    public virtual string FirstSlotHint => "";

    /// <summary>Taken out of the bag.</summary>
    public (ItemInfo Item, int Count)[] Materials { get; init; } = [];

    public required (eAssetType Asset, long Amount) BasePrice { get; init; }

    /// <summary>The slots want the same things: the cube can fill them by itself.</summary>
    public virtual bool CanAutoSelect => false;

    /// <summary>The server has to be there before it begins.</summary>
    public virtual bool NeedsServer => true;

    public virtual long GetPrice(ItemInfo?[] placed) => BasePrice.Amount;

    /// <summary>What fits into a slot beside what lies in the others.</summary>
    public virtual List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placed) => [];

    /// <summary>Shown as long as nobody can say what will come out.</summary>
    public CellContent? UnknownResultPicture { get; init; }

    /// <summary>The same with what is known of the result all the same.</summary>
    public virtual CellContent? GetUnknownResultPicture(ItemInfo?[] placed) => UnknownResultPicture;

    /// <summary>What will come out; null as long as nobody can say.</summary>
    public virtual ItemInfo? GetResult(ItemInfo?[] placed) => null;

    /// <summary>What lies in the first slot stays there for the next time.</summary>
    public virtual bool KeepsFirstItem => false;

    /// <summary>Most use up an entry at least for what they give.</summary>
    public virtual bool HasRoom(ItemInfo[] placed) => true;

    /// <summary>What is said before something goes that the player may want to keep: it is locked, enchanted or has a socket. Else empty.</summary>
    public virtual string GetLossWarning(ItemInfo[] placed) => "";

    /// <summary>Uses up what lies in the slots and hands out what comes of it. Price and materials are the caller's.</summary>
    public abstract ItemInfo MakeResult(ItemInfo[] placed);
}
