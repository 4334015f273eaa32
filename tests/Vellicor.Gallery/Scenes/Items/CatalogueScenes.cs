using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

static class CatalogueScenes
{
    [Scene("catalogue of equipment")]
    static void Equipment(SceneObject canvas)
    {
        Goods.Show();
        MessageBoxManager.Instance.Show(null, Kind.AllEquipment);
    }

    [Scene("catalogue, levels of an item")]
    static void Levels(SceneObject canvas)
    {
        Goods.Show();
        MessageBoxManager.Instance.Show(null, Kind.ItemUpgradeInfo, Goods.BestSword);
    }

    [Scene("catalogue, levels of a rune")]
    static void Rune(SceneObject canvas)
    {
        Goods.Show();
        MessageBoxManager.Instance.Show(null, Kind.ItemUpgradeInfo, ItemData.Instance.itemList.Find(item => item.IsRune())!);
    }
}
