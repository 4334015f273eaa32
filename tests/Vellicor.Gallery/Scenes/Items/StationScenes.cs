/*
 * Opens the windows of three stations on top of the world map. Open shows the map at a stage, puts
 * the materials into the bag and only then shows the station, so that its window finds them there.
 * The scroll scene skips Open and gives its window a ready production instead.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Gallery;

/// <summary>The windows of the smith, the alchemist and the enchantress.</summary>
static class StationScenes
{
    /// <summary>A stage at which the player knows the enchantress.</summary>
    const int LateStage = 7100;

    /// <summary>Materials in the player's bag.</summary>
    static readonly (eItemID Item, int Count)[] materials =
    [
        (Metal, 412), (Fabric, 74), (eItemID.Panel, 8), (Powder, 120), (ReinforcedMetal, 6),
        (LivingFire, 45), (DemonCrystal, 33), (DarkStone, 61), (AncientParchment, 12),
    ];

    /// <summary>
    /// The stage defaults to the usual one; the enchantress needs the later one.
    /// </summary>
    static void Open(eWindowType station, int stage = ExampleGame.UsualStage)
    {
        StorageScenes.OpenMap(stage);
        foreach (var (id, count) in materials)
        {
            // Prefers grade S and falls back to the lookup without a grade when the item has no
            // entry of grade S.
            ItemInfo? material = ItemData.Instance.GetItem(id, S) ?? ItemData.Instance.GetItem(id);
            InventoryManager.Instance.AddItem(material, count);
        }
        WindowManager.Instance.Show(null, station);
    }

    [Scene("smithy")]
    static void Smithy(SceneObject canvas) => Open(eWindowType.Smithy);

    [Scene("alchemist")]
    static void Alchemist(SceneObject canvas) => Open(eWindowType.AlchemistCamp);

    [Scene("alchemist, purchase")]
    static void PotionShop(SceneObject canvas)
    {
        // The tab is switched after Open, because TopWindow must already be the alchemist's
        // window.
        const int shopTab = 1;
        Open(eWindowType.AlchemistCamp);
        TopWindow.ShowTab(shopTab);
    }

    [Scene("enchantress")]
    static void Enchantress(SceneObject canvas) => Open(eWindowType.Enchantress, LateStage);

    [Scene("enchantress, scroll")]
    static void NewScroll(SceneObject canvas)
    {
        StorageScenes.OpenMap(LateStage);
        // The production gets its finished item at once and has no duration, so no materials are
        // added for it.
        var scroll = new ItemProduction("마법 부여사", ItemData.Instance.GetItem(MagicScrollFrozen2)!, Duration: 0f) { IsMailed = true };
        WindowManager.Instance.Show(null, eWindowType.ProductionWindow, scroll);
    }
}
