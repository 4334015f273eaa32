namespace Vellicor.Game;

/// <summary>Gives a raid item new random values, for another one that is used up.</summary>
/// <param name="needsSameItem">Else a piece for the same place on the hero will do.</param>
public sealed class RaidItemMerge(bool needsSameItem) : MagicCubeInfo
{
    public override string FirstSlotHint => "아이템 A를 먼저 선택해 주세요.";

    public override bool KeepsFirstItem => true;

    public override List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placed)
    {
        ItemInfo? renewed = slot == 0 ? null : placed[0];
        List<ItemInfo> fitting = needsSameItem ? Bag.GetRaidItemListA(renewed) : Bag.GetRaidItemListB(renewed);
        return fitting.FindAll(item => item != placed[1 - slot]);
    }

    public override ItemInfo? GetResult(ItemInfo?[] placed)
    {
        ItemInfo? renewed = placed[0]?.ShallowCopy(needToReset: false);
        renewed?.SetUnsetRaidItem();
        return renewed;
    }

    /// <summary>The first item is rolled anew, the second one goes with all it has.</summary>
    public override string GetLossWarning(ItemInfo[] placed)
    {
        string renewed = placed[0].itemLock
            ? $"{Description}\r\n{Phrase.NameAndValue(placed[0].GetItemNameBBCode(needShort: false), Locale.Text("잠금이 설정된 아이템입니다."))}\r\n\r\n" : "";
        return (renewed + placed[1].GetUsedUpText()).Trim();
    }

    public override ItemInfo MakeResult(ItemInfo[] placed)
    {
        ItemInfo renewed = placed[0];
        renewed.SetUnsetRaidItem();
        ItemData.Instance.SetRaidItemRandomValue(renewed);
        renewed.SetData();
        Bag.RemoveItem(placed[1]);
        return renewed;
    }
}
