using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>Windows that make items better, or something else of them.</summary>
static class CraftingScenes
{
    static ItemInfo Material(eItemID id, eItemQuality quality) => ItemData.Instance.GetItem(id, quality)!;

    static ItemInfo ReadyToRise()
    {
        Goods.Show();
        ItemInfo staff = InventoryManager.Instance.GetItemDataList().Find(item => item is { itemID: eItemID.Staff })!;
        staff.reinforceLevel = staff.GetReinforceMaxLevelForUpgrade(applyLimitLevel: false);
        return staff;
    }

    static void Open<T>(Kind window, T value) => MessageBoxManager.Instance.Show(InventoryUI.Instance, window, value);

    [Scene("crafting, shop")]
    static void Shop(SceneObject canvas)
    {
        Goods.Show();
        Open<ItemInfo?>(Kind.ItemShop, Material(eItemID.Metal, eItemQuality.B));
    }

    [Scene("crafting, conversion")]
    static void Conversion(SceneObject canvas)
    {
        Goods.Show();
        InventoryManager.Instance.AddItem(Material(eItemID.Essence, eItemQuality.C), 257);
        Open<ItemInfo?>(Kind.ItemConvert, Material(eItemID.Essence, eItemQuality.C));
    }

    [Scene("crafting, promotion")]
    static void Promotion(SceneObject canvas) => Open(Kind.ItemPromotion, ReadyToRise());

    [Scene("crafting, synthesis")]
    static void Synthesis(SceneObject canvas) => Open(Kind.ItemSynthesis, ReadyToRise());

    [Scene("crafting, item has risen")]
    static void Risen(SceneObject canvas)
    {
        ItemInfo staff = ReadyToRise();
        MessageBoxManager.Instance.Show(null, Kind.ItemPromotionProgress, new MadeItem("아이템 승급", Upgrading.GetUpgradedItem(staff)!, Duration: 1f) { ItemBefore = staff });
    }

    [Scene("crafting, choice of a jewel")]
    static void Jewel(SceneObject canvas)
    {
        Goods.Show();
        Open(Kind.SocketItemSelect, new ItemChoice("소켓 장착 아이템 선택", InventoryManager.Instance.GetJewelryItemList(Goods.BestSword), "", _ => { }) { HelpText = "선택" });
    }

    [Scene("cube, jewels")]
    static void Cube(SceneObject canvas)
    {
        Goods.Show();
        MessageBoxManager.Instance.Show(InventoryUI.Instance, Kind.MagicCube);
    }

    [Scene("cube, level transfer")]
    static void CubeTransfer(SceneObject canvas)
    {
        Cube(canvas);
        InventoryManager.Instance.AddNewItem(Goods.Make(eItemID.Bow, eItemQuality.S, level: 3));
        SceneObject cube = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
        cube.GetComponentsInChildren<RecipeList>().First().Choose(4);
        foreach (CubeSlot slot in cube.GetComponentsInChildren<CubeSlot>().Take(2))
        {
            slot.Object.GetComponentsInChildren<Button>().First().Click();
            MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ListRow>().First().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        }
    }

    [Scene("cube, materials")]
    static void CubeCraft(SceneObject canvas)
    {
        Cube(canvas);
        InventoryManager.Instance.AddItem(Material(eItemID.IceCrystal, eItemQuality.A), 12);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<RecipeList>().First().Choose(6);
    }

    [Scene("cube, at work")]
    static void CubeAtWork(SceneObject canvas)
    {
        Goods.Show();
        MessageBoxManager.Instance.Show(null, Kind.MagicCubeProgress, new MadeItem("매직 큐브", Item: null, Duration: 3f) { Make = () => Goods.BestSword });
    }
}
