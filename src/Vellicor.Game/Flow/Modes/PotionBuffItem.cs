namespace Vellicor.Game;

/// <summary>A potion that works in this battle.</summary>
public sealed class PotionBuffItem : Component
{
    ItemInfo item = null!;    // bound by Build

    public static PotionBuffItem Build(SceneObject row, float size, ItemInfo potion)
    {
        ItemCell cell = Kit.Cell(row, 0f, 0f, size);
        PotionBuffItem made = cell.Object.AddComponent<PotionBuffItem>();
        made.item = potion;
        cell.Show(new CellContent(potion.GetAtlas(), potion.GetSprite(), potion.itemQuality.ToString()[0]));
        cell.OnTouch(made.OnClick_ItemInfo);
        return made;
    }

    public void OnClick_ItemInfo()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(item, Object, ePosDirection.Auto);
    }
}
