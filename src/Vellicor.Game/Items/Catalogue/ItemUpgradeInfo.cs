namespace Vellicor.Game;

/// <summary>What an item becomes: its stats at each grade and reinforce level.</summary>
public sealed class ItemUpgradeInfo : Component, iShow<ItemInfo>, iTabControl
{
    const float Width = WindowSize.RowWidth, TitleHeight = 44f, LineHeight = 24f, MinHeight = 96f;

    readonly ItemInfo?[] grades = new ItemInfo?[(int)eItemQuality.S + 1];
    TabControl tabs = null!;    // bound by Build
    LongList list = null!;
    ItemInfo shown = null!;

    [Window(eMessageBoxType.ItemUpgradeInfo)]
    public static SceneObject Build() => Kit.Window<ItemUpgradeInfo>("아이템 업그레이드 정보", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), Util.QualityNames);
        window.list = Kit.LongList(body.Object, body.TakeHeight(740f), MinHeight, window.BuildRow);
        window.tabs.Init(window, 0);
    }, WindowSize.Tall);

    public void Show(ItemInfo item)
    {
        for (var quality = eItemQuality.C; quality <= eItemQuality.S; quality++)
        {
            grades[(int)quality] = AtGrade(item, quality);
            tabs.SetEnabled((int)quality, grades[(int)quality] is not null);
        }
        tabs.SetActiveTab((int)item.itemQuality, setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        if (tabIndex < 0 || grades[tabIndex] is not { } item)
            return;
        shown = item;
        list.Show(item.GetReinforceMaxLevelForUpgradeForItemBook() + 1,
            MathF.Max(MinHeight, TitleHeight + LineHeight * Lines(AtLevel(item, 0)).Count() + 12f) + 8f);
        list.Scroll.ResetView();
    }

    /// <summary>Null when the item doesn't exist there, or is better already. A rune becomes another one.</summary>
    static ItemInfo? AtGrade(ItemInfo item, eItemQuality quality)
    {
        if (item.IsRune() || item.IsJewel())
        {
            ItemInfo? step = item;
            while (step is not null && step.itemQuality < quality)
                step = item.IsRune() ? ItemData.Instance.GetItem(step.upperItemID) : null;
            return step?.itemQuality == quality ? step : null;
        }
        if ((int)quality < (int)item.upgradeRange)
            return null;
        ItemInfo changed = item.ShallowCopy(needToReset: false);
        changed.itemQuality = quality;
        return changed;
    }

    static ItemInfo AtLevel(ItemInfo item, int level)
    {
        ItemInfo changed = item.ShallowCopy(needToReset: false);
        (changed.reinforceLevel, changed.count, changed.itemLock) = (level, 1, false);
        changed.SetData();
        return changed;
    }

    static IEnumerable<string> Lines(ItemInfo item)
    {
        foreach (ItemStatLine line in ItemStatLine.Of(item, item.itemID))
            yield return Phrase.NameAndValue(line.Name, line.Value);
        if (item.IsRaidItem())
            yield return $"[00FF00]{(item.IsUnsetRaidItem() ? Locale.Text("추가 랜덤 속성") : item.GetItemSpecialAbilityInfo())}[-]";
    }

    /// <summary>Levels that the player can't reach yet are paler.</summary>
    Action<int> BuildRow(SceneObject place)
    {
        const float cellSize = 72f, textX = 100f;
        Sprite plate = Kit.NineSlice(place, default, "row");
        ItemCell cell = Kit.Cell(place, 12f, 12f, cellSize, hasGradeFrame: true);
        Label title = Kit.Label(place, new Rect(textX, 8f, Width - textX - 12f, 32f), "", Theme.RowTitle);
        Label stats = Kit.Label(place, new Rect(textX, TitleHeight, Width - textX - 12f, 0f), "",
            Theme.Hint with { LineHeight = LineHeight / Theme.Hint.Size }, fit: TextFit.Wrap);
        return level =>
        {
            ItemInfo item = AtLevel(shown, level);
            plate.Size = new(Width, list.Pitch - 8f);
            plate.Color = level <= item.GetReinforceMaxLevelForUpgrade(applyLimitLevel: true) ? Color.White : Color.White.WithOpacity(0.45f);
            cell.Show(item.ToCell());
            title.Text = $"{item.GetItemNameBBCode(needShort: false)}{(level > 0 ? $" +{level}" : "")}";
            stats.Height = list.Pitch - TitleHeight - 8f;
            stats.Text = string.Join("\n", Lines(item));
        };
    }
}
