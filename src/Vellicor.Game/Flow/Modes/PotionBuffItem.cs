/*
 * Builds a touchable potion icon: Build fills an item cell and attaches this component to the
 * cell's own object, and a touch then opens the tooltip for the stored potion.
 */
namespace Vellicor.Game;

/// <summary>The icon of an active potion beside the battle.</summary>
public sealed class PotionBuffItem : Component
{
    ItemInfo item = null!;    // assigned by Build

    public static PotionBuffItem Build(SceneObject row, float size, ItemInfo potion)
    {
        ItemCell cell = Kit.Cell(row, 0f, 0f, size);
        PotionBuffItem buffItem = cell.Object.AddComponent<PotionBuffItem>();
        // Must be set before a touch can arrive, because OnClick_ItemInfo passes this field to the
        // tooltip.
        buffItem.item = potion;
        cell.Show(new CellContent(potion.GetAtlas(), potion.GetSprite(), potion.GetGradeLetter()));
        cell.SetTouchHandler(buffItem.OnClick_ItemInfo);
        return buffItem;
    }

    public void OnClick_ItemInfo()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(item, Object, ePosDirection.Auto);
    }
}
