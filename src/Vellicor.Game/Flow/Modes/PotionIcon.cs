namespace Vellicor.Game;

/// <summary>The icon of an active potion beside the battle.</summary>
public sealed class PotionIcon : Component
{
    ItemInfo item = null!;    // assigned by Build

    public static PotionIcon Build(SceneObject row, float size, ItemInfo potion)
    {
        ItemCell cell = Kit.Cell(row, 0f, 0f, size);
        PotionIcon buffItem = cell.Object.AddComponent<PotionIcon>();
        buffItem.item = potion;
        cell.Show(new CellContent(potion.GetAtlas(), potion.GetSprite(), potion.GetQualityLetter()));
        cell.SetTouchHandler(buffItem.OnClick_ItemInfo);
        return buffItem;
    }

    public void OnClick_ItemInfo()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(item, Object, ePosDirection.Auto);
    }
}
