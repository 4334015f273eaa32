/*
 * Stages the windows in which a player buys, converts, upgrades and combines items. The scenes
 * start from ExampleBag.Show, which begins a game with known items, then add what their window
 * needs and open it through WindowManager. Scenes that go deeper, such as the cube's recipes,
 * click the real buttons of whatever window is on top, so their steps depend on the window that
 * the previous step opened.
 */
namespace Vellicor.Gallery;

/// <summary>The windows that sell and convert materials or upgrade items, and the magic cube.</summary>
static class CraftingScenes
{
    static ItemInfo GetMaterial(eItemID id, eItemQuality quality) => ItemData.Instance.GetItem(id, quality)!;

    /// <summary>
    /// Opens a window with InventoryUI as the first argument and one value for the window, so the
    /// bag must have been shown before.
    /// </summary>
    static void Open<T>(eWindowType window, T value) => WindowManager.Instance.Show(InventoryUI.Instance, window, value);

    /// <summary>Shows the bag, and returns an item that can be raised to the next grade.</summary>
    static ItemInfo PrepareFullyReinforcedStaff()
    {
        ExampleBag.Show();
        ItemInfo staff = ExampleBag.Staff;
        staff.reinforceLevel = staff.GetMaxReinforceLevel(applyLimitLevel: false);
        return staff;
    }

    [Scene("crafting, shop")]
    static void MaterialShop(SceneObject canvas)
    {
        ExampleBag.Show();
        Open<ItemInfo?>(eWindowType.ItemShop, GetMaterial(eItemID.Metal, eItemQuality.B));
    }

    /// <summary>The player needs more essences than for a single attempt, to raise an item by several levels.</summary>
    [Scene("crafting, shop, for several levels")]
    static void ShopForSeveralLevels(SceneObject canvas)
    {
        // The count and the level are handed to the shop as they stand; neither is computed from
        // an item in the bag.
        const int neededCount = 1400, levelToReach = 15;
        ExampleBag.Show();
        WindowManager.Instance.Show(InventoryUI.Instance, eWindowType.ItemShop, GetMaterial(eItemID.Essence, eItemQuality.B), neededCount, levelToReach);
    }

    /// <summary>Scrolls to the material that was added to the game last.</summary>
    [Scene("crafting, shop, newest material")]
    static void NewestMaterialInShop(SceneObject canvas)
    {
        ExampleBag.Show();
        // Treats the highest itemID as the newest, so the choice relies on later materials having
        // higher numbers. If several grades share that ID, MaxBy returns the first of them.
        ItemInfo newestMaterial = ItemData.Instance.itemList.Where(item => item.IsForSale() && !item.IsPotion()).MaxBy(item => item.itemID)!;
        Open<ItemInfo?>(eWindowType.ItemShop, newestMaterial);
    }

    [Scene("crafting, conversion")]
    static void Conversion(SceneObject canvas)
    {
        ExampleBag.Show();
        // Comes in addition to the 1,204 essences of grade C that the example bag already brings.
        InventoryManager.Instance.AddItem(GetMaterial(eItemID.Essence, eItemQuality.C), 257);
        Open<ItemInfo?>(eWindowType.ItemConvert, GetMaterial(eItemID.Essence, eItemQuality.C));
    }

    /// <summary>
    /// The argument is evaluated before Open runs, so the bag is filled and visible by the time the
    /// window opens.
    /// </summary>
    [Scene("crafting, promotion")]
    static void Promotion(SceneObject canvas) => Open(eWindowType.ItemPromotion, PrepareFullyReinforcedStaff());

    [Scene("crafting, synthesis")]
    static void Synthesis(SceneObject canvas) => Open(eWindowType.ItemSynthesis, PrepareFullyReinforcedStaff());

    [Scene("crafting, item has risen")]
    static void PromotedItem(SceneObject canvas)
    {
        ItemInfo staff = PrepareFullyReinforcedStaff();
        // Computed from the staff at its maximum level; the window then gets both, the staff as
        // ItemBefore and the result as the finished item.
        ItemInfo promotedStaff = Upgrading.GetUpgradedItem(staff)!;
        var madeItem = new ItemProduction("아이템 승급", promotedStaff, Duration: 1f) { ItemBefore = staff };
        WindowManager.Instance.Show(null, eWindowType.ItemPromotionProgress, madeItem);
    }

    [Scene("crafting, choice of a jewel")]
    static void JewelChoice(SceneObject canvas)
    {
        ExampleBag.Show();
        List<ItemInfo> jewels = InventoryManager.Instance.GetJewelsForSocketOf(ExampleBag.BestSword);
        // The callback discards its argument, so choosing a jewel changes nothing in the bag.
        var choice = new ItemChoice("소켓 장착 아이템 선택", jewels, EmptyNote: "", OnItemChosen: _ => { }) { HelpText = "선택" };
        Open(eWindowType.SocketItemSelect, choice);
    }

    [Scene("crafting, no scroll to choose")]
    static void EmptyScrollChoice(SceneObject canvas)
    {
        ExampleBag.Show();
        ItemDetails.Instance.Show(ExampleBag.Staff);
        // Identifies the button by its icon instead of its position or text. Buttons without an
        // icon are passed over by the null check, and First throws if none has this icon. The
        // example bag contains no scrolls.
        ItemDetails.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Icon?.SpriteName == "magic").Button.Click();
    }

    [Scene("cube, jewels")]
    static void Cube(SceneObject canvas)
    {
        ExampleBag.Show();
        WindowManager.Instance.Show(InventoryUI.Instance, eWindowType.MagicCube);
    }

    [Scene("cube, level transfer")]
    static void CubeWithLevelTransfer(SceneObject canvas)
    {
        Cube(canvas);
        // A second bow, of grade S at level 3, beside the bag's own bow of grade B at level 0.
        InventoryManager.Instance.AddNewItem(ExampleBag.CreateItem(eItemID.Bow, eItemQuality.S, level: 3));
        ChooseRecipe(recipe => recipe is LevelTransfer && recipe.Materials.Length > 0);
        // The two slots are looked up while the cube's window is on top. Inside the loop TopWindow
        // is read anew after the click on a slot, because the list of items to choose from must
        // then be on top. The last button of its first row picks that item.
        foreach (CubeSlot slot in TopWindow.Object.GetComponentsInChildren<CubeSlot>().Take(2))
        {
            slot.Object.GetComponentsInChildren<Button>().First().Click();
            ListRow firstItem = TopWindow.Object.GetComponentsInChildren<ListRow>().First();
            firstItem.Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        }
    }

    [Scene("cube, materials")]
    static void CubeWithMaterials(SceneObject canvas)
    {
        Cube(canvas);
        InventoryManager.Instance.AddItem(GetMaterial(eItemID.IceCrystal, eItemQuality.A), 12);
        ChooseRecipe(recipe => recipe.Materials.Any(material => material.Item.itemID == eItemID.IceCrystal));
    }

    static void ChooseRecipe(Predicate<CubeRecipe> isWanted)
    {
        // The position in a freshly built recipe list is used as the row number, so RecipeList
        // must show the recipes in the same order. FindIndex returns -1 without a match, so the
        // predicate must fit a recipe.
        int index = new MagicCubeData().recipes.FindIndex(isWanted);
        TopWindow.Object.GetComponentsInChildren<RecipeList>().First().ChooseRow(index);
    }

    [Scene("cube, at work")]
    static void SpinningCube(SceneObject canvas)
    {
        ExampleBag.Show();
        // There is no finished item yet; Make supplies it on demand, and BestSword is read from
        // the bag only when Make is called.
        var madeItem = new ItemProduction("매직 큐브", FinishedItem: null, Duration: 3f) { Make = () => ExampleBag.BestSword };
        WindowManager.Instance.Show(null, eWindowType.MagicCubeProgress, madeItem);
    }
}
