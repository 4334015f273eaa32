namespace Vellicor.Game;

/// <summary>A row for an item that a dungeon of the map can give, with its chance and the number of pieces.</summary>
static class WorldMapDungeonRewardRow
{
    /// <param name="bonusPercent">Percentage points that are added to the chance of each item that isn't certain.</param>
    public static void Build(SceneObject list, float width, WorldMapDungeonRewardInfo reward, float bonusPercent)
    {
        ItemInfo item = ItemData.Instance.GetItem(reward.asset.itemID, reward.asset.itemQuility)!;
        ListRow row = Kit.Row(list, width);
        ItemCell cell = row.AddCell();
        cell.Show(item.GetCellContent() with { Count = "" });
        cell.ShowTooltipOnTouch(item);
        row.AddTitle(item.GetItemNameBBCode(needShort: false));
        if (item.IsHeroEquipmentItem())
            row.AddLine(item.GetKindText());

        string chance = Phrase.NameAndValue(Locale.Text("드롭 확률"), GetChanceText(reward, bonusPercent));
        string count = Phrase.NameAndValue(Locale.Text("드롭량"), Phrase.ItemCount(GetCountText(reward)));
        row.AddLine(Phrase.List(chance, count));
    }

    static string GetChanceText(WorldMapDungeonRewardInfo reward, float bonusPercent)
    {
        if (reward.dropRate >= 1f)
            return Phrase.Percent(100);
        string chance = Phrase.Percent((100f * reward.dropRate).ToDecimalPointFormat(1));
        string bonus = Phrase.Percent(bonusPercent.ToDecimalPointFormat(1));
        return Phrase.WithNote(chance, $"+{bonus}");
    }

    static string GetCountText(WorldMapDungeonRewardInfo reward)
    {
        string minCount = $"{reward.minDropCount}";
        return reward.minDropCount < reward.maxDropCount ? Phrase.Range(minCount, $"{reward.maxDropCount}") : minCount;
    }
}
