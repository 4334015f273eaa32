namespace Vellicor.Gallery;

/// <summary>The catalogue of all equipment, and an item's stats at each level.</summary>
static class CatalogueScenes
{
    [Scene("catalogue of equipment")]
    static void AllEquipment(SceneObject canvas)
    {
        ExampleBag.Show();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.AllEquipment);
    }

    [Scene("catalogue, levels of an item")]
    static void SwordLevels(SceneObject canvas)
    {
        ExampleBag.Show();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ItemUpgradeInfo, ExampleBag.BestSword);
    }

    [Scene("catalogue, levels of a rune")]
    static void RuneLevels(SceneObject canvas)
    {
        ExampleBag.Show();
        ItemInfo rune = ItemData.Instance.itemList.Find(item => item.IsRune())!;
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ItemUpgradeInfo, rune);
    }
}
