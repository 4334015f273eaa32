namespace Vellicor.Game;

/// <summary>Gives a raid item new random values, for another one that is used up.</summary>
/// <param name="needsSameItem">Else a piece for the same place on the hero will do.</param>
public sealed class RaidItemMerge(bool needsSameItem) : MagicCubeInfo
{
    public override string FirstHint => "아이템 A를 먼저 선택해 주세요.";

    public override bool KeepsFirst => true;

    public override List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placed)
    {
        ItemInfo? renewed = slot == 0 ? null : placed[0];
        List<ItemInfo> fitting = needsSameItem ? Bag.GetRaidItemListA(renewed) : Bag.GetRaidItemListB(renewed);
        return fitting.FindAll(item => item != placed[1 - slot]);
    }

    public override ItemInfo? Foresee(ItemInfo?[] placed)
    {
        ItemInfo? renewed = placed[0]?.ShallowCopy(needToReset: false);
        renewed?.SetUnsetRaidItem();
        return renewed;
    }

    public override bool HasRoom(ItemInfo[] placed) => true;

    public override string GetLoss(ItemInfo[] placed) => placed[1].GetLossText() is { Length: > 0 } loss
        ? $"{Locale.Text("{0} 아이템이 사라집니다.", placed[1].GetItemNameBBCode(needShort: false))}\r\n{loss}" : "";

    public override ItemInfo Make(ItemInfo[] placed)
    {
        ItemInfo renewed = placed[0];
        renewed.SetUnsetRaidItem();
        ItemData.Instance.SetRaidItemRandomValue(renewed);
        renewed.SetData();
        Bag.RemoveItem(placed[1]);
        return renewed;
    }
}
