/*
 * Adds one row for a reward to a list: the item's cell and name, its kind if it is hero equipment,
 * and a last line with chance and amount. It keeps no state.
 */
namespace Vellicor.Game;

/// <summary>What a dungeon may give, how likely it is and how much of it comes.</summary>
static class WorldMapDungeonRewardItem
{
    /// <param name="bonus">Percent that the player has besides.</param>
    public static void Build(SceneObject list, float width, WorldMapDungeonRewardInfo reward, float bonus)
    {
        ItemInfo item = ItemData.Instance.GetItem(reward.asset.itemID, reward.asset.itemQuility)!;
        string share = Phrase.Percent(100);
        string count = $"{reward.minDropCount}";
        // A rate of 0.25 with a bonus of 10 gives 25 percent with +10 percent as a note; the two
        // aren't summed. A rate of 1 or more stays at 100 without a note.
        if (reward.dropRate < 1f)
            share = Phrase.WithNote(Phrase.Percent((100f * reward.dropRate).ToDecimalPointFormat(1)), $"+{Phrase.Percent(bonus.ToDecimalPointFormat(1))}");
        // From 2 to 5 gives a range, while equal counts give one number.
        if (reward.minDropCount < reward.maxDropCount)
            count = Phrase.Range(count, $"{reward.maxDropCount}");
        ListRow row = Kit.Row(list, width);
        ItemCell cell = row.AddCell();
        cell.Show(item.ToCell() with { Count = "" });
        cell.Explain(item);
        row.AddTitle(item.GetItemNameBBCode(needShort: false));
        if (item.IsHeroEquipmentItem())
            row.AddLine(item.GetKindText());
        row.AddLine(Phrase.List(Phrase.NameAndValue(Locale.Text("드롭 확률"), share), Phrase.NameAndValue(Locale.Text("드롭량"), Phrase.ItemCount(count))));
    }
}
