namespace Vellicor.Game;

/// <summary>An item as it is now, an arrow, and the item as it will be after an upgrade.</summary>
public sealed class ItemUpgradePreview : Component
{
    const float CellSize = 112f, Height = 128f, ArrowSize = 48f;

    /// <summary>The distance from the middle of the preview to the nearest edge of each cell.</summary>
    const float DistanceFromMiddle = 72f;

    ItemSlot currentItemSlot = null!, upgradedItemSlot = null!;    // assigned by Build
    Sprite arrow = null!;

    /// <summary>The item's stats before and after the upgrade. Null in windows that don't show them.</summary>
    Label? statsLabel;

    /// <summary>Writes the text of <see cref="statsLabel"/> for an item before and after the upgrade.</summary>
    Func<ItemInfo, ItemInfo, string> describeStats = ItemStatLine.DescribeUpgrade;

    /// <summary>The horizontal middle of the preview.</summary>
    float middleX;

    /// <summary>The item whose next reinforce level was shown last. Null after the window has closed.</summary>
    ItemInfo? lastShownItem;

    /// <summary>The reinforce level that <see cref="lastShownItem"/> had when it was shown last.</summary>
    int lastShownLevel;

    /// <summary>The left edge of the current item's cell while the upgraded item is shown beside it.</summary>
    float CurrentItemX => middleX - DistanceFromMiddle - CellSize;

    /// <summary>The left edge of the upgraded item's cell.</summary>
    float UpgradedItemX => middleX + DistanceFromMiddle;

    /// <summary>
    /// Shows the item, and beside it the same item with the next reinforce level, if there is one. If the level has risen since the last call, an animation
    /// moves the new item to the left.
    /// </summary>
    public void Show(ItemInfo item)
    {
        bool hasLevelRisen = item == lastShownItem && item.reinforceLevel > lastShownLevel;
        lastShownItem = item;
        lastShownLevel = item.reinforceLevel;
        Show(item, GetItemAtNextLevel(item));
        if (!hasLevelRisen)
            return;

        currentItemSlot.PlayArrival(upgradedItemSlot.Object);
        currentItemSlot.Sparkle();
    }

    /// <param name="upgradedItem">The item as it will be. If null, only the current item is shown, in the middle.</param>
    public void Show(ItemInfo item, ItemInfo? upgradedItem)
    {
        bool hasUpgrade = upgradedItem is not null;
        currentItemSlot.SetItem(item);
        upgradedItemSlot.SetItem(upgradedItem);
        upgradedItemSlot.Object.SetActive(hasUpgrade);
        arrow.Object.SetActive(hasUpgrade);
        currentItemSlot.Object.X = hasUpgrade ? CurrentItemX : middleX - CellSize / 2f;
        if (statsLabel is not null)
            statsLabel.Text = hasUpgrade ? describeStats(item, upgradedItem!) : "";
    }

    /// <summary>A copy of the item with the next reinforce level, or null if it has the highest one.</summary>
    static ItemInfo? GetItemAtNextLevel(ItemInfo item)
    {
        if (!Reinforcing.CanBeReinforced(item))
            return null;

        ItemInfo reinforcedItem = item.Copy();
        reinforcedItem.IncreaseReinforceLevel();
        reinforcedItem.ComputeStatLines();
        return reinforcedItem;
    }

    /// <summary>Builds a preview for an upgrade that also lowers some stats, with the item's stats before and afterwards below it.</summary>
    public static ItemUpgradePreview BuildWithStats(Body body)
    {
        const float heightOfFourLines = 104f;
        return BuildWithStats(body, heightOfFourLines, ItemStatLine.DescribeUpgrade);
    }

    /// <summary>Builds a preview for an upgrade that raises all stats, with the first of them before and afterwards below it.</summary>
    public static ItemUpgradePreview BuildWithMainStat(Body body)
    {
        const float lineHeight = 24f;
        return BuildWithStats(body, lineHeight, ItemStatLine.DescribeChangeOfMainStat);
    }

    static ItemUpgradePreview BuildWithStats(Body body, float height, Func<ItemInfo, ItemInfo, string> describeStats)
    {
        ItemUpgradePreview preview = Build(body);
        preview.describeStats = describeStats;
        preview.statsLabel = Kit.Label(body.Object, body.ReserveBox(height), "", Theme.Value with { Size = 20f }, TextAlign.Centre, TextFit.Shrink);
        return preview;
    }

    public static ItemUpgradePreview Build(Body body)
    {
        Rect box = body.ReserveBox(Height);
        SceneObject container = Kit.Container(body.Object, "step", box);
        ItemUpgradePreview preview = container.AddComponent<ItemUpgradePreview>();
        preview.middleX = box.Width / 2f;
        preview.currentItemSlot = Kit.ItemSlot(container, preview.CurrentItemX, 0f, CellSize, hasQualityFrame: true);
        var arrowBox = new Rect(preview.middleX - ArrowSize / 2f, (CellSize - ArrowSize) / 2f, ArrowSize, ArrowSize);
        preview.arrow = Kit.Icon(container, arrowBox, "right");
        preview.upgradedItemSlot = Kit.ItemSlot(container, preview.UpgradedItemX, 0f, CellSize, hasQualityFrame: true);
        return preview;
    }

    /// <summary>Called when the window closes. Forgets the item, so that a level it gets elsewhere isn't animated when the window opens again.</summary>
    protected override void OnDeactivate() => lastShownItem = null;
}
