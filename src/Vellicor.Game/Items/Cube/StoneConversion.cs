namespace Vellicor.Game;

/// <summary>Turns a whole stack of a material into another material. The price doesn't depend on the stack's size.</summary>
/// <param name="productCount">How many pieces of the product come from each piece of the material.</param>
public sealed class StoneConversion(ItemInfo material, ItemInfo product, int productCount) : CubeRecipe
{
    public override bool CanAutoSelect => true;

    public override List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placedItems) =>
        Bag.GetItemsForCubeSlot([.. placedItems.OfType<ItemInfo>()], material.itemType, material.itemID, material.itemQuality, reinforceLevel: 0);

    public override ItemInfo? GetResult(ItemInfo?[] placedItems)
    {
        ItemInfo? stack = placedItems[0];
        if (stack is null)
            return null;

        ItemInfo result = product.Copy();
        result.SetItemCount(stack.count * productCount);
        return result;
    }

    public override bool HasRoom(ItemInfo[] placedItems) => Bag.HasRoom(product, placedItems[0].count * productCount, freedSlots: 1);

    public override ItemInfo MakeResult(ItemInfo[] placedItems)
    {
        ItemInfo stack = placedItems[0];
        ItemInfo result = GetResult(placedItems)!;
        Bag.ConsumeFromStack(stack, stack.count);
        Bag.AddItem(result, result.count);
        return result;
    }
}
