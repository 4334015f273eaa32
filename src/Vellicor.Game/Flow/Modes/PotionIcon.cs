/*
 * Puts a potion's picture and quality letter into an item cell, and keeps the potion in a
 * component on that cell so that a touch can open its tooltip.
 */
namespace Vellicor.Game;

/// <summary>The icon of an active potion beside the battle.</summary>
public sealed class PotionIcon : Component
{
    ItemInfo potion = null!;    // assigned by Build

    public static PotionIcon Build(SceneObject parent, float size, ItemInfo potion)
    {
        ItemCell cell = Kit.Cell(parent, 0f, 0f, size);
        PotionIcon icon = cell.Object.AddComponent<PotionIcon>();
        // The touch handler reads this field, which stays null until this assignment.
        icon.potion = potion;
        cell.Show(new CellContent(potion.GetAtlas(), potion.GetSprite(), potion.GetQualityLetter()));
        cell.SetTouchHandler(icon.OnClick_Potion);
        return icon;
    }

    public void OnClick_Potion()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(potion, Object, ePosDirection.Auto);
    }
}
