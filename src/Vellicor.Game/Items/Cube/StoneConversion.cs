namespace Vellicor.Game;

/// <summary>A whole stack of one material becomes another one, for a single price.</summary>
public sealed class StoneConversion(ItemInfo stone, ItemInfo powder, int amountOfEach) : MagicCubeInfo
{
    public override bool CanAutoSelect => true;

    public override List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placed) =>
        Bag.GetCubeMaterialItemList([.. placed.OfType<ItemInfo>()], stone.itemType, stone.itemID, stone.itemQuality, reinforceLevel: 0);

    public override ItemInfo? GetResult(ItemInfo?[] placed)
    {
        if (placed[0] is not { } stack)
            return null;
        ItemInfo made = powder.ShallowCopy(needToReset: false);
        made.SetItemCount(stack.count * amountOfEach);
        return made;
    }

    public override bool HasRoom(ItemInfo[] placed) => Bag.HasRoom(powder, placed[0].count * amountOfEach, freedSlots: 1);

    public override ItemInfo MakeResult(ItemInfo[] placed)
    {
        ItemInfo made = GetResult(placed)!;
        Bag.ConsumeSameItem(placed[0], placed[0].count);
        Bag.AddItem(made, made.count);
        return made;
    }
}
