/*
 * Shows the bag and what opens from it: item details, reinforcing, dismantling, equipment and the
 * formation. Almost every scene begins with ExampleBag.Show, which starts a game and provides
 * known items such as BestSword and Staff; only the full bag is built from a plain ExampleGame.
 * Choices that a window should reflect are stored before it opens, while scenes that press a
 * button or change an open window do so afterwards, through TopWindow or a search for components.
 * The Open helpers show a window with InventoryUI as the first argument, and some scenes continue
 * from the result of another.
 */
using Vellicor.Testing;

namespace Vellicor.Gallery;

/// <summary>The bag, the windows that open from there, and the heroes' equipment.</summary>
static class BagScenes
{
    /// <summary>Whether the windows reinforce the jewel in an item's socket instead of the item itself.</summary>
    const bool ReinforcesSocket = false;

    /// <summary>Starts a game with the example bag, and opens a window that needs no values.</summary>
    static void OpenWithExampleBag(eWindowType window)
    {
        // The bag comes first, because it starts the game in which the window then opens.
        ExampleBag.Show();
        Open(window);
    }

    static void Open(eWindowType window) => WindowManager.Instance.Show(InventoryUI.Instance, window);

    /// <summary>
    /// Passes on a single value. Windows that take two, such as the one for reinforcing, are shown
    /// through WindowManager directly.
    /// </summary>
    static void Open<T>(eWindowType window, T value) => WindowManager.Instance.Show(InventoryUI.Instance, window, value);

    [Scene("bag")]
    static void Bag(SceneObject canvas) => ExampleBag.Show();

    [Scene("bag, item window")]
    static void SwordDetails(SceneObject canvas)
    {
        ExampleBag.Show();
        ItemDetails.Instance.Show(ExampleBag.BestSword);
    }

    [Scene("bag, material window")]
    static void MaterialDetails(SceneObject canvas)
    {
        ExampleBag.Show();
        // First throws if nothing matches, so the example bag must keep an Essence of quality A.
        ItemDetails.Instance.Show(ExampleBag.Items.First(item => item is { itemID: eItemID.Essence, itemQuality: eItemQuality.A }));
    }

    /// <summary>The item that was added to the game last, with the text that explains its use.</summary>
    [Scene("bag, newest item")]
    static void NewestItem(SceneObject canvas)
    {
        ExampleBag.Show();
        // The highest item id counts as the newest item, so this scene follows along when an item
        // with a higher id is added.
        ItemInfo newestItem = ItemData.Instance.itemList.MaxBy(item => item.itemID)!;
        InventoryManager.Instance.AddItem(newestItem, 1);
        // Searches the bag by id instead of showing the catalogue's entry, so the window gets the
        // item as the bag holds it.
        ItemDetails.Instance.Show(InventoryManager.Instance.GetItems().Last(item => item.itemID == newestItem.itemID));
    }

    [Scene("bag, question about a socket")]
    static void SocketQuestion(SceneObject canvas)
    {
        ExampleBag.Show();
        ItemDetails.Instance.Show(ExampleBag.Staff);
        // Finds the button by its translated caption, so the lookup works in any language as long
        // as the button uses the same text key. It throws if the window offers no such button for
        // the staff.
        ItemDetails.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("소켓 생성")).Button.Click();
    }

    [Scene("bag, jewel window")]
    static void JewelDetails(SceneObject canvas)
    {
        ExampleBag.Show();
        ItemDetails.Instance.Show(ExampleBag.Items.First(item => item.IsJewel()));
    }

    /// <summary>The question that opens when something needs room in a bag that contains only materials.</summary>
    [Scene("bag, full of materials")]
    static void FullBag(SceneObject canvas)
    {
        // Starts without the example bag, whose other items would spoil a bag full of materials.
        ExampleGame.Start();
        // The loop ends only when the bag reports that it is full, so every pass has to use up
        // some room.
        while (!InventoryManager.Instance.IsFull())
            InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Powder, eItemQuality.S)!);
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        InventoryManager.Instance.OfferToMakeRoom();
    }

    [Scene("bag, sorting")]
    static void SortOptions(SceneObject canvas) => OpenWithExampleBag(eWindowType.ItemSortOption);

    [Scene("bag, runes together")]
    static void RuneStats(SceneObject canvas) => OpenWithExampleBag(eWindowType.RuneStatInfo);

    [Scene("reinforcing")]
    static void Reinforcing(SceneObject canvas)
    {
        ExampleBag.Show();
        // The failures are set before the window is shown, so that it opens with them.
        ExampleBag.BestSword.failedCount = 3;
        WindowManager.Instance.Show(InventoryUI.Instance, eWindowType.ItemReinforce, ExampleBag.BestSword, ReinforcesSocket);
    }

    [Scene("reinforcing, attempt")]
    static void ReinforceAttempt(SceneObject canvas)
    {
        ExampleBag.Show();
        ItemInfo sword = ExampleBag.BestSword;
        // The sword serves as both the first and the second item of the attempt.
        Open(eWindowType.ReinforceProgress, new ReinforceAttempt(sword, sword, BlessingJewelCount: 3));
    }

    [Scene("reinforcing, continuous")]
    static void ContinuousReinforcing(SceneObject canvas)
    {
        ExampleBag.Show();
        WindowManager.Instance.Show(InventoryUI.Instance, eWindowType.RepeatedReinforcing, ExampleBag.Staff, ReinforcesSocket);
        // The attempts can start only after the window is shown, because TopWindow looks for the
        // component in the window on top.
        TopWindow.Get<RepeatedReinforcing>().StartOrStopAttempts();
    }

    [Scene("reinforcing, test of the chance")]
    static void ChanceTest(SceneObject canvas)
    {
        const int successPercent = 45;
        ExampleBag.Show();
        Open(eWindowType.ItemReinforceTest, successPercent);
    }

    [Scene("reinforcing, limit")]
    static void ReinforceLimit(SceneObject canvas) => OpenWithExampleBag(eWindowType.ReinforceLimit);

    [Scene("dismantling")]
    static void Dismantling(SceneObject canvas)
    {
        ExampleBag.Show();
        // Kinds and grades are chosen before the window opens. All kinds and the grades C to S let
        // plenty of items through, in contrast to the scene in which the filter keeps everything.
        PlayersWords.ChooseKindsToDismantle(FilterKinds.All);
        PlayersWords.ChooseGradesToDismantle(eItemQuality.C, eItemQuality.B, eItemQuality.A, eItemQuality.S);
        Open(eWindowType.BagDismantling);
    }

    [Scene("dismantling, all kept by the filter")]
    static void NothingToDismantle(SceneObject canvas)
    {
        ExampleBag.Show();
        // Without any grade no item passes the filter, whatever kinds are chosen.
        PlayersWords.ChooseGradesToDismantle();    // none
        Open(eWindowType.BagDismantling);
    }

    [Scene("dismantling, one item")]
    static void DismantlingOneItem(SceneObject canvas)
    {
        ExampleBag.Show();
        Open(eWindowType.SingleDismantling, ExampleBag.Items.First(item => item.itemID == eItemID.PlateHat));
    }

    /// <summary>The filter in its advanced mode, in which each kind of item has its own grades.</summary>
    [Scene("dismantling, filter")]
    static void DismantlingFilter(SceneObject canvas)
    {
        const int advancedMode = 1, weapons = 2;
        ExampleBag.Show();
        // Both keys start with the server key, so the settings are written only after the example
        // bag has started the game. Mode and kinds are separate settings, and both must be stored
        // before the window opens.
        World.Current.Settings.SetInt(Util.GetServerKey() + "ItemSellFilterSetting", advancedMode);
        World.Current.Settings.SetInt(Util.GetServerKey() + "ItemSellFilter", weapons);
        Open(eWindowType.DismantlingFilter);
    }

    [Scene("dismantling, exceptions")]
    static void DismantlingExceptions(SceneObject canvas)
    {
        OpenWithExampleBag(eWindowType.ExcludeItemSetting);
        ItemInfo bow = ItemData.Instance.GetItem(eItemID.Bow)!;
        List<ItemInfo> accessories = ItemData.Instance.GetItemsExcludableFromSale(eItemType.Equipment, eEquipmentCategoryType.Accessory);
        // Exceptions are stored as pairs of id and quality, not as items from the bag. The bow is
        // added to the accessories so that the list covers more than one category.
        foreach (ItemInfo item in (ItemInfo[])[bow, .. accessories])
            DataManager.Instance.excludeItemList.Add(new ExcludeItemInfo { itemID = item.itemID, itemQuality = item.itemQuality });
        // The window was opened before the exceptions were added, so it has to be shown again to
        // include them.
        TopWindow.Get<ExcludeItemSetting>().Show();
    }

    [Scene("dismantling, automatic")]
    static void AutomaticDismantling(SceneObject canvas) => OpenWithExampleBag(eWindowType.AutoDismantling);

    [Scene("equipment")]
    static void Equipment(SceneObject canvas)
    {
        ExampleBag.Show();
        HeroEquipmentUI.Instance.ShowOrHide();
    }

    [Scene("equipment, item window")]
    static void EquipmentDetails(SceneObject canvas)
    {
        // Continues from the equipment scene, so the item window opens while the equipment is
        // shown.
        Equipment(canvas);
        ItemDetails.Instance.Show(ExampleBag.Items.First(item => item.itemID == eItemID.PlateArmor));
    }

    [Scene("equipment, automatic")]
    static void AutomaticEquipping(SceneObject canvas)
    {
        Equipment(canvas);
        Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
        // The suggestions are worked out for the knight alone and handed to the window, which
        // needs them when it opens.
        List<SelectItemInfo> betterGear = Advisor.Instance.GetBetterGear(knight);
        WindowManager.Instance.Show(HeroEquipmentUI.Instance, eWindowType.AutoEquipItem, betterGear);
    }

    [Scene("formation")]
    static void Formation(SceneObject canvas)
    {
        const int heroCount = 14;
        ExampleBag.Show();
        // Take accepts a shorter list, so fewer than fourteen heroes would cause no error. The
        // heroes are changed before the menu opens, so that it shows them as owned.
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetHeroList().Take(heroCount))
        {
            hero.purchased = true;
            // The remainder applies to the product, so levels range from 200 to 289: id 13 gives
            // 91 % 90 = 1 and thus level 201. The grade ranges from 1 to 5, and is 4 for the same
            // id.
            hero.level = 200 + 7 * (int)hero.unitID % 90;
            hero.grade = 1 + (int)hero.unitID % 5;
        }
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
    }

    /// <summary>The player has placed other heroes, but hasn't saved the formation yet.</summary>
    [Scene("formation, changed")]
    static void ChangedFormation(SceneObject canvas)
    {
        Formation(canvas);
        KitButton[] buttons = [.. World.Current.Root.GetComponentsInChildren<KitButton>()];
        // Clicks the first button with this caption anywhere in the world, so the formation must
        // already be open. Nothing is pressed after it, which leaves the new placement unsaved.
        buttons.First(button => button.Caption?.Text == Locale.Text("자동 배치")).Button.Click();
    }
}
