namespace Vellicor.Game;

/// <summary>Makes one piece out of two materials, at once.</summary>
public sealed class CrystalCraft(ItemInfo product) : MagicCubeInfo
{
    public override bool NeedsServer => false;

    public override ItemInfo? GetResult(ItemInfo?[] placed)
    {
        ItemInfo shown = product.ShallowCopy(needToReset: false);
        shown.SetItemCount(Bag.GetItemCount(product));
        return shown;
    }

    public override bool HasRoom(ItemInfo[] placed) =>
        Bag.HasRoom(product, 1, Materials.Sum(need => Bag.CountFreedSlots(need.Item, need.Count)));

    public override ItemInfo MakeResult(ItemInfo[] placed)
    {
        Bag.AddItem(product, 1);
        return product;
    }
}
