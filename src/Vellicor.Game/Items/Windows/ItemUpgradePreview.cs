namespace Vellicor.Game;

/// <summary>An item as it is now, an arrow, and the item as it will be after an upgrade.</summary>
public sealed class ItemUpgradePreview : Component
{
    const float CellSize = 112f, Height = 128f, ArrowSize = 48f;

    /// <summary>
    /// The distance from the middle of the preview to the cell with the present item on the left, and to the cell with the upgraded item on the right.
    /// </summary>
    const float DistanceFromMiddle = 72f;

    ItemSlot currentItem = null!, nextItem = null!;    // assigned by Build
    Sprite arrow = null!;

    /// <summary>The horizontal middle of the preview.</summary>
    float middle;

    /// <summary>The item whose next reinforce level was shown last. Null after the window has closed.</summary>
    ItemInfo? previousItem;

    /// <summary>The reinforce level that <see cref="previousItem"/> had when it was shown last.</summary>
    int previousLevel;

    /// <summary>The left edge of the current item's cell while the upgraded item is shown beside it.</summary>
    float CurrentItemX => middle - DistanceFromMiddle - CellSize;

    /// <summary>The left edge of the upgraded item's cell.</summary>
    float NextItemX => middle + DistanceFromMiddle;

    /// <summary>
    /// Shows the item, and beside it the same item with the next reinforce level, if there is one. If the level has risen since the last call, an animation
    /// moves the new item to the left.
    /// </summary>
    public void Show(ItemInfo item)
    {
        bool hasRisen = item == previousItem && item.reinforceLevel > previousLevel;
        previousItem = item;
        previousLevel = item.reinforceLevel;
        Show(item, GetItemAtNextLevel(item));
        if (!hasRisen)
            return;

        currentItem.PlayArrival(nextItem.Object);
        currentItem.Sparkle();
    }

    /// <param name="upgradedItem">The item as it will be. If null, only the current item is shown, in the middle.</param>
    public void Show(ItemInfo item, ItemInfo? upgradedItem)
    {
        bool hasUpgrade = upgradedItem is not null;
        currentItem.SetItem(item);
        nextItem.SetItem(upgradedItem);
        nextItem.Object.SetActive(hasUpgrade);
        arrow.Object.SetActive(hasUpgrade);
        currentItem.Object.X = hasUpgrade ? CurrentItemX : middle - CellSize / 2f;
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

    public static ItemUpgradePreview Build(Body body)
    {
        Rect box = body.ReserveBox(Height);
        SceneObject container = Kit.Container(body.Object, "step", box);
        ItemUpgradePreview preview = container.AddComponent<ItemUpgradePreview>();
        preview.middle = box.Width / 2f;
        preview.currentItem = Kit.ItemSlot(container, preview.CurrentItemX, 0f, CellSize, hasQualityFrame: true);
        var arrowBox = new Rect(preview.middle - ArrowSize / 2f, (CellSize - ArrowSize) / 2f, ArrowSize, ArrowSize);
        preview.arrow = Kit.Icon(container, arrowBox, "right");
        preview.nextItem = Kit.ItemSlot(container, preview.NextItemX, 0f, CellSize, hasQualityFrame: true);
        return preview;
    }

    /// <summary>Called when the window closes. Forgets the item, so that a level it gets elsewhere isn't animated when the window opens again.</summary>
    protected override void OnDeactivate() => previousItem = null;
}
