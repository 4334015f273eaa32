namespace Vellicor.Game;

/// <summary>An item as it is and as it will be.</summary>
public sealed class ItemUpgradePreview : Component
{
    const float CellSize = 112f, Height = 128f, ArrowSize = 48f, Aside = 72f;

    ItemSlot currentItem = null!, nextItem = null!;    // bound by Build
    Sprite arrow = null!;
    float middle;
    (ItemInfo? Item, int Level) shown;

    /// <summary>One reinforce level higher, unless the item can't rise. When it has just risen, the next one comes into its place.</summary>
    public void Show(ItemInfo item)
    {
        bool hasRisen = shown.Item == item && shown.Level < item.reinforceLevel;
        shown = (item, item.reinforceLevel);
        if (Reinforcing.CanBeReinforced(item))
        {
            ItemInfo next = item.ShallowCopy(needToReset: false);
            next.IncreaseReinforceLevel();
            next.SetData();
            Show(item, next);
        }
        else
            Show(item, next: null);
        if (!hasRisen)
            return;
        currentItem.PlayArrival(nextItem.Object);
        currentItem.Sparkle();
    }

    /// <param name="next">Null when there is nothing above it.</param>
    public void Show(ItemInfo item, ItemInfo? next)
    {
        currentItem.SetItem(item);
        nextItem.SetItem(next);
        nextItem.Object.SetActive(next is not null);
        arrow.Object.SetActive(next is not null);
        currentItem.Object.X = next is null ? middle - CellSize / 2f : middle - Aside - CellSize;
    }

    public static ItemUpgradePreview Build(Body body)
    {
        Rect box = body.TakeHeight(Height);
        SceneObject place = Kit.Container(body.Object, "step", box);
        ItemUpgradePreview step = place.AddComponent<ItemUpgradePreview>();
        float middle = step.middle = box.Width / 2f;
        step.currentItem = Kit.ItemSlot(place, middle - Aside - CellSize, 0f, CellSize, hasGradeFrame: true);
        step.arrow = Kit.Icon(place, new Rect(middle - ArrowSize / 2f, (CellSize - ArrowSize) / 2f, ArrowSize, ArrowSize), "right");
        step.nextItem = Kit.ItemSlot(place, middle + Aside, 0f, CellSize, hasGradeFrame: true);
        return step;
    }

    /// <summary>Opened again, it begins anew.</summary>
    protected override void OnDeactivate() => shown = default;
}
