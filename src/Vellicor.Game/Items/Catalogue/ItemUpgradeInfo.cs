using System.Numerics;

namespace Vellicor.Game;

/// <summary>The window that shows an item's stats at each reinforce level. It has a tab for each quality that the item can reach.</summary>
public sealed class ItemUpgradeInfo : Component, iShow<ItemInfo>, iTabControl
{
    const float RowWidth = WindowSize.RowWidth, MinRowHeight = 96f, RowGap = 8f;
    const float TitleHeight = 44f, LineHeight = 24f, LowerMargin = 12f;

    /// <summary>The opacity of a row whose level the player can't reach yet.</summary>
    const float UnreachableOpacity = 0.45f;

    /// <summary>The item at each quality, or null at qualities that it can't have.</summary>
    readonly ItemInfo?[] itemAtQuality = new ItemInfo?[(int)eItemQuality.S + 1];

    TabControl tabs = null!;    // assigned by Build
    LongList list = null!;

    /// <summary>The item at the quality of the active tab.</summary>
    ItemInfo shownItem = null!;

    [Window(eWindowType.ItemUpgradeInfo)]
    public static SceneObject Build() => Kit.Window<ItemUpgradeInfo>("아이템 업그레이드 정보", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), Util.QualityNames);
        window.list = Kit.LongList(body.Object, body.ReserveBox(740f), MinRowHeight, window.BuildReusableRow);
        window.tabs.Init(window, tabControlIndex: 0);
    }, WindowSize.Tall);

    public void Show(ItemInfo item)
    {
        for (var quality = eItemQuality.C; quality <= eItemQuality.S; quality++)
        {
            int index = (int)quality;
            itemAtQuality[index] = GetItemAtQuality(item, quality);
            tabs.SetEnabled(index, itemAtQuality[index] is not null);
        }
        tabs.OpenTab((int)item.itemQuality);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        ItemInfo? item = tabIndex >= 0 ? itemAtQuality[tabIndex] : null;
        if (item is null)
            return;

        shownItem = item;
        const int lastLevelOnAllTabs = ItemInfo.MaxLevelOfQualityS;
        const int rowCountWithLevel0 = lastLevelOnAllTabs + 1;
        list.Show(rowCountWithLevel0, GetRowHeight(item) + RowGap);
        list.Scroll.ResetView();
    }

    /// <summary>
    /// The height that each row of the list needs for the item's stats. It is measured at level 0, because an item has the same stats at each level.
    /// </summary>
    static float GetRowHeight(ItemInfo item)
    {
        int lineCount = GetStatLines(CopyForRow(item, 0)).Count();
        return MathF.Max(MinRowHeight, TitleHeight + LineHeight * lineCount + LowerMargin);
    }

    /// <summary>The item as it is at a quality. Null if the item can't have this quality.</summary>
    static ItemInfo? GetItemAtQuality(ItemInfo item, eItemQuality quality)
    {
        if (item.IsRune())
            return GetRuneAtQuality(item, quality);
        if (item.IsJewel())
            return item.itemQuality == quality ? item : null;

        if (quality < GetLowestQuality(item))
            return null;

        ItemInfo changedItem = item.Copy();
        changedItem.itemQuality = quality;
        return changedItem;
    }

    static eItemQuality GetLowestQuality(ItemInfo item) => (eItemQuality)item.lowestQuality;

    /// <summary>The rune that a rune becomes at a higher quality. Unlike other equipment, runes turn into different items.</summary>
    static ItemInfo? GetRuneAtQuality(ItemInfo rune, eItemQuality quality)
    {
        ItemInfo? upgradedRune = rune;
        while (upgradedRune is not null && upgradedRune.itemQuality < quality)
            upgradedRune = ItemData.Instance.GetItem(upgradedRune.upperItemID);
        return upgradedRune?.itemQuality == quality ? upgradedRune : null;
    }

    static ItemInfo CopyForRow(ItemInfo item, int level)
    {
        ItemInfo changedItem = item.Copy();
        changedItem.reinforceLevel = level;
        changedItem.count = 1;
        changedItem.itemLock = false;
        changedItem.ComputeStatLines();
        return changedItem;
    }

    static IEnumerable<string> GetStatLines(ItemInfo item)
    {
        eItemID ownerForShortNames = item.itemID;    // without an owner, runes and jewels would get more detailed names
        foreach (ItemStatLine line in ItemStatLine.GetLines(item, ownerForShortNames))
            yield return Phrase.NameAndValue(line.Name, line.Value);
        if (!item.IsRaidItem())
            yield break;

        const string green = "[00FF00]";
        bool isAbilityStillRandom = item.LacksRaidValues();
        string ability = isAbilityStillRandom ? Locale.Text("추가 랜덤 속성") : item.DescribeSpecialAbility();
        yield return $"{green}{ability}[-]";
    }

    /// <summary>
    /// Builds one of the few rows that the list reuses. When a row leaves the view because the player scrolls, it returns at the other end and shows another
    /// reinforce level of the item.
    /// </summary>
    /// <returns>An action that shows the item at a certain reinforce level in the row. It also gives the row its height, which depends on the item.</returns>
    Action<int> BuildReusableRow(SceneObject parent)
    {
        const float cellSize = 72f, margin = 12f, textX = 100f, textWidth = RowWidth - textX - margin;
        var sizedLater = new Rect();
        Sprite background = Kit.NineSlice(parent, sizedLater, "row");
        ItemCell cell = Kit.Cell(parent, margin, margin, cellSize, hasQualityFrame: true);
        Label title = Kit.Label(parent, new Rect(textX, 8f, textWidth, 32f), "", Theme.RowTitle);
        TextStyle statStyle = Theme.Hint with { LineHeight = LineHeight / Theme.Hint.Size };
        Label stats = Kit.Label(parent, new Rect(textX, TitleHeight, textWidth, 0f), "", statStyle, fit: TextFit.Wrap);
        void ShowLevelInRow(int level)
        {
            float rowHeight = list.Pitch - RowGap;
            background.Size = new Vector2(RowWidth, rowHeight);
            stats.Height = rowHeight - TitleHeight;

            ItemInfo item = CopyForRow(shownItem, level);
            bool isReachable = level <= Reinforcing.GetMaxLevelWithinPlayersLimit(item);
            background.Color = Color.White.WithOpacity(isReachable ? 1f : UnreachableOpacity);
            cell.Show(item.GetCellContent());
            string levelText = level > 0 ? $" +{level}" : "";
            title.Text = item.GetItemNameBBCode(needShort: false) + levelText;
            stats.Text = string.Join("\n", GetStatLines(item));
        }

        return ShowLevelInRow;
    }
}
