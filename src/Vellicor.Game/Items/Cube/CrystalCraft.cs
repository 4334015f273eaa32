namespace Vellicor.Game;

/// <summary>A recipe of the magic cube that makes one item out of materials. It has no slots for the player to fill.</summary>
public sealed class CrystalCraft(ItemInfo product) : CubeRecipe
{
    public override bool NeedsServer => false;

    /// <summary>A preview of the product. Its count is the number of pieces that the player already owns.</summary>
    public override ItemInfo? GetResult(ItemInfo?[] placedItems)
    {
        ItemInfo result = product.Copy();
        result.SetItemCount(Bag.GetItemCount(product));
        return result;
    }

    public override bool HasRoom(ItemInfo[] placedItems)
    {
        int freedSlots = Materials.Sum(material => Bag.CountFreedSlots(material.Item, material.Count));
        return Bag.HasRoom(product, 1, freedSlots);
    }

    public override ItemInfo MakeResult(ItemInfo[] placedItems)
    {
        Bag.AddItem(product, 1);
        return product;
    }
}
