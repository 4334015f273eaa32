/*
 * Puts two item slots side by side with an arrow between them; Show with a single item works out
 * the second one itself and hands both to the other overload.
 */
namespace Vellicor.Game;

/// <summary>An item as it is and as it will be.</summary>
public sealed class ItemStep : Component
{
    const float CellSize = 112f, Height = 128f, ArrowSize = 48f;

    ItemSlot currentItem = null!, nextItem = null!;    // bound by Build

    /// <summary>One reinforce level higher.</summary>
    public void Show(ItemInfo item)
    {
        // The level is raised on a copy, so the item passed in keeps its own level.
        ItemInfo next = item.ShallowCopy(needToReset: false);
        next.IncreaseReinforceLevel();
        next.SetData();
        Show(item, next);
    }

    public void Show(ItemInfo item, ItemInfo next)
    {
        currentItem.SetItem(item);
        nextItem.SetItem(next);
    }

    public static ItemStep Build(Body body)
    {
        Rect box = body.Take(Height);
        SceneObject place = Kit.Place(body.Object, "step", box);
        ItemStep step = place.Add<ItemStep>();
        float middle = box.Width / 2f;
        // Both slots keep 72 from the middle; the arrow takes 24 of that on each side, which
        // leaves gaps of 48.
        step.currentItem = Kit.ItemSlot(place, middle - 72f - CellSize, 0f, CellSize, hasGradeFrame: true);
        Kit.Icon(place, new Rect(middle - ArrowSize / 2f, (CellSize - ArrowSize) / 2f, ArrowSize, ArrowSize), "right");
        step.nextItem = Kit.ItemSlot(place, middle + 72f, 0f, CellSize, hasGradeFrame: true);
        return step;
    }
}
