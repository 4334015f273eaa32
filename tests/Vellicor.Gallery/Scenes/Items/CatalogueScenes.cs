/*
 * Fills the example bag, then opens a catalogue window: the whole list, or the levels of one item
 * that is passed along as the window's argument.
 */
namespace Vellicor.Gallery;

/// <summary>The catalogue of all equipment, and an item's stats at each level.</summary>
static class CatalogueScenes
{
    [Scene("catalogue of equipment")]
    static void AllEquipment(SceneObject canvas)
    {
        ExampleBag.Show();
        WindowManager.Instance.Show(null, eWindowType.AllEquipment);
    }

    [Scene("catalogue, levels of an item")]
    static void SwordLevels(SceneObject canvas)
    {
        ExampleBag.Show();
        WindowManager.Instance.Show(null, eWindowType.ItemUpgradeInfo, ExampleBag.BestSword);
    }

    [Scene("catalogue, levels of a rune")]
    static void RuneLevels(SceneObject canvas)
    {
        ExampleBag.Show();
        // Takes the first rune in the order of the item table, which must contain one, since Find
        // returns null otherwise.
        ItemInfo rune = ItemData.Instance.itemList.Find(item => item.IsRune())!;
        WindowManager.Instance.Show(null, eWindowType.ItemUpgradeInfo, rune);
    }
}
