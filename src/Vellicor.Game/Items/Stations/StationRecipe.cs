namespace Vellicor.Game;

/// <summary>Something that a workshop of the kingdom makes out of materials and jewels.</summary>
/// <param name="Title">The product's name in the player's language.</param>
/// <param name="Description">What the product is for, in the player's language.</param>
/// <param name="JewelPrice">Jewels for one piece.</param>
/// <param name="Materials">Materials for one piece.</param>
public sealed record StationRecipe(ItemInfo Product, string Title, string Description, long JewelPrice, params (ItemInfo Item, int Count)[] Materials)
{
    /// <summary>Items that the player may get instead of the product, because the quality is random.</summary>
    public ItemInfo[] AlternativeProducts { get; init; } = [];

    /// <summary>The bag or the storage, depending on where the product belongs.</summary>
    iItemContainer ProductContainer => iItemContainer.GetContainer(Product);

    /// <summary>
    /// Says what the player must do before he can use the product, in his language. Null if he can use it now. He may make it in advance.
    /// </summary>
    public string? GetRequirement() => GoodsRequirement.GetText(eAssetType.Item, Product.itemID);

    /// <summary>The number of pieces for which the player has the materials.</summary>
    public int GetMakeableCount() => Materials.Min(material => iItemContainer.GetContainer(material.Item).GetItemCount(material.Item) / material.Count);

    /// <summary>Whether a number of pieces fits into the bag or the storage after their materials have been removed.</summary>
    public bool HasRoom(int count)
    {
        int freedSlots = 0;
        foreach (var (material, neededCount) in GetMaterials(count))
            if (iItemContainer.GetContainer(material) == ProductContainer)
                freedSlots += ProductContainer.CountFreedSlots(material, neededCount);
        return ProductContainer.HasRoom(Product, count, freedSlots);
    }

    /// <summary>Whether the player has the materials, the jewels and the room for this number of pieces.</summary>
    public bool CanMake(int count) =>
        GetMakeableCount() >= count && DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, JewelPrice * count) && HasRoom(count);

    /// <summary>Whether the player can make this many pieces. If not, he is told what is missing.</summary>
    public bool RequireCanMake(iWindowListener caller, int count)
    {
        if (!HasRoom(count))
        {
            ProductContainer.OfferToMakeRoom();
            return false;
        }
        return Payment.RequireAffordable(caller, GetMaterials(count)) && Payment.RequireAffordable(caller, eAssetType.Jewel, JewelPrice * count);
    }

    /// <summary>Takes the materials and jewels for some pieces. The caller has to give the player these pieces at once.</summary>
    public void PayCosts(int count)
    {
        Payment.TryPay(caller: null, GetMaterials(count));
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, -JewelPrice * count);
    }

    public void Make(int count)
    {
        PayCosts(count);
        ProductContainer.AddItem(Product, count);
    }

    (ItemInfo Item, int Count)[] GetMaterials(int count) => Array.ConvertAll(Materials, material => (material.Item, material.Count * count));
}
