using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>The workshops of the kingdom.</summary>
static class StationScenes
{
    /// <summary>A player whose bag has materials for each of them.</summary>
    static void Open(eMessageBoxType window, int stage = 1284)
    {
        StorageScenes.Open(stage);
        foreach (var (id, count) in (ReadOnlySpan<(eItemID, int)>)[(Metal, 412), (Fabric, 74), (eItemID.Panel, 8), (Powder, 120), (ReinforcedMetal, 6),
                     (LivingFire, 45), (DemonCrystal, 33), (DarkStone, 61), (AncientParchment, 12)])
            InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(id, S) ?? ItemData.Instance.GetItem(id), count);
        MessageBoxManager.Instance.Show(null, window);
    }

    [Scene("smithy")]
    static void Smithy(SceneObject canvas) => Open(Kind.Smithy);

    [Scene("alchemist")]
    static void Alchemist(SceneObject canvas) => Open(Kind.AlchemistCamp);

    [Scene("alchemist, purchase")]
    static void Purchase(SceneObject canvas)
    {
        Open(Kind.AlchemistCamp);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
        World.Current.Step(1f / 60f);
    }

    [Scene("enchantress")]
    static void Enchantress(SceneObject canvas) => Open(Kind.Enchantress, stage: 7100);

    [Scene("enchantress, scroll")]
    static void Scroll(SceneObject canvas)
    {
        StorageScenes.Open(stage: 7100);
        MessageBoxManager.Instance.Show(null, Kind.ShowResultItem, new MadeItem("마법 부여사", ItemData.Instance.GetItem(MagicScrollFrozen2)!, Duration: 0f) { IsMailed = true });
    }
}
