using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>The bag, its windows and the equipment screen.</summary>
static class BagScenes
{
    static void Open(eMessageBoxType window) => MessageBoxManager.Instance.Show(InventoryUI.Instance, window);

    [Scene("bag")]
    static void Bag(SceneObject canvas) => Goods.Show();

    [Scene("bag, item window")]
    static void Item(SceneObject canvas)
    {
        Goods.Show();
        InventoryUI.Instance.ShowItemInfo(Goods.BestSword);
    }

    [Scene("bag, material window")]
    static void Material(SceneObject canvas)
    {
        Goods.Show();
        InventoryUI.Instance.ShowItemInfo(InventoryManager.Instance.GetItemDataList()[15]);
    }

    [Scene("bag, jewel window")]
    static void Jewel(SceneObject canvas)
    {
        Goods.Show();
        InventoryUI.Instance.ShowItemInfo(InventoryManager.Instance.GetItemDataList().Find(item => item.IsJewel())!);
    }

    [Scene("reinforcing")]
    static void Reinforcing(SceneObject canvas)
    {
        Goods.Show();
        Goods.BestSword.failedCount = 3;
        MessageBoxManager.Instance.Show(InventoryUI.Instance, Kind.ItemReinforce, Goods.BestSword, false);
    }

    [Scene("reinforcing, attempt")]
    static void Attempt(SceneObject canvas)
    {
        Goods.Show();
        MessageBoxManager.Instance.Show(InventoryUI.Instance, Kind.ReinforceProgress, new ReinforceAttempt(Goods.BestSword, Goods.BestSword, BlessingJewelCount: 3));
    }

    [Scene("reinforcing, continuous")]
    static void Continuous(SceneObject canvas)
    {
        Goods.Show();
        ItemInfo staff = InventoryManager.Instance.GetItemDataList().Find(item => item is { itemID: eItemID.Staff })!;
        MessageBoxManager.Instance.Show(InventoryUI.Instance, Kind.ContinuityReinforce, staff, false);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<ContinuityReinforce>().OnClick_Button();
    }

    [Scene("reinforcing, test of the chance")]
    static void Test(SceneObject canvas)
    {
        Goods.Show();
        MessageBoxManager.Instance.Show(InventoryUI.Instance, Kind.ItemReinforceTest, 45);
    }

    [Scene("reinforcing, limit")]
    static void Limit(SceneObject canvas)
    {
        Goods.Show();
        Open(Kind.UpgradeLimitReinforceLevel);
    }

    [Scene("dismantling")]
    static void Dismantling(SceneObject canvas)
    {
        Goods.Show();
        DataManager.SaveItemSellOption([true, true, true, true, true, true]);
        DataManager.SaveItemSellSimpleQualityOption([true, true, true, true]);
        Open(Kind.ItemSell);
    }

    [Scene("dismantling, all kept by the filter")]
    static void NothingToDismantle(SceneObject canvas)
    {
        Goods.Show();
        DataManager.SaveItemSellSimpleQualityOption([false, false, false, false]);
        Open(Kind.ItemSell);
    }

    [Scene("dismantling, one item")]
    static void DismantlingOne(SceneObject canvas)
    {
        Goods.Show();
        MessageBoxManager.Instance.Show(InventoryUI.Instance, Kind.SingleItemSell, InventoryManager.Instance.GetItemDataList()[1]);
    }

    [Scene("dismantling, filter")]
    static void Filter(SceneObject canvas)
    {
        Goods.Show();
        World.Current.Settings.SetInt(Util.GetServerKey() + "ItemSellFilterSetting", 1);
        World.Current.Settings.SetInt(Util.GetServerKey() + "ItemSellFilter", 2);
        Open(Kind.ItemSellFilter);
    }

    [Scene("dismantling, exceptions")]
    static void Exceptions(SceneObject canvas)
    {
        Goods.Show();
        Open(Kind.ExcludeItemSetting);
        ItemInfo[] kept = [ItemData.Instance.GetItem(eItemID.Bow)!, .. ItemData.Instance.GetSellExcludeAllItem(eItemType.Equipment, eEquipmentCategoryType.Accessory)];
        DataManager.Instance.excludeItemList.AddRange(kept.Select(item => new ExcludeItemInfo { itemID = item.itemID, itemQuality = item.itemQuality }));
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<ExcludeItemSetting>().Show();
    }

    [Scene("dismantling, automatic")]
    static void Automatic(SceneObject canvas)
    {
        Goods.Show();
        Open(Kind.AutoExtract);
    }

    [Scene("bag, sorting")]
    static void Sorting(SceneObject canvas)
    {
        Goods.Show();
        Open(Kind.ItemSortOption);
    }

    [Scene("bag, runes together")]
    static void Runes(SceneObject canvas)
    {
        Goods.Show();
        Open(Kind.RuneStatInfo);
    }

    [Scene("equipment")]
    static void Equipment(SceneObject canvas)
    {
        Goods.Show();
        CharacterInventoryUI.Instance.ShowOrHide();
    }

    [Scene("equipment, item window")]
    static void EquipmentItem(SceneObject canvas)
    {
        Equipment(canvas);
        InventoryUI.Instance.ShowItemInfo(InventoryManager.Instance.GetItemDataList()[2]);
    }

    [Scene("equipment, automatic")]
    static void AutoEquip(SceneObject canvas)
    {
        Equipment(canvas);
        MessageBoxManager.Instance.Show(CharacterInventoryUI.Instance, Kind.AutoEquipItem,
            Advisor.Instance.GetBetterGear(DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.GrandKnight)!));
    }

    [Scene("formation")]
    static void Formation(SceneObject canvas)
    {
        Goods.Show();
        foreach (UserCharacterInfo hero in DataManager.Instance.userData.userCharacterData.GetCharacterList().Take(14))
            (hero.purchased, hero.level, hero.grade) = (true, 200 + 7 * (int)hero.unitID % 90, 1 + (int)hero.unitID % 5);
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, 0);
    }
}
