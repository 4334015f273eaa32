namespace Vellicor.Game;

/// <summary>Shows the item's facts, and the buttons that fit the item.</summary>
public sealed partial class ItemDetails
{
    string ItemName => item.GetItemNameBBCode(needShort: false);

    /// <summary>Updates the whole window. Called when the item, the hero who could wear it, or the player's materials have changed.</summary>
    public void UpdateWindow()
    {
        bool hasStats = item.HasStatLines();
        bool isMapOpen = WorldMap.Instance.IsShown();
        Object.SetTitle(item.canStack ? Phrase.ItemCount(ItemName, item.count.ToNumberFormat()) : ItemName);
        itemSlot.SetItem(item);
        lockButton.Icon!.SpriteName = item.itemLock ? "lock" : "unlock";
        if (hasStats)
            ShowItemWithStats();
        else
            ShowItemWithoutStats();
        socketRow.Show(item);

        upgradeContainer.SetActive(hasStats && !isMapOpen);
        ReplaceExtraButtons(GetExtraButtons(hasStats, isMapOpen));
        UpdateFooterButtons(isMapOpen);
        ArrangeParts();
    }

    /// <summary>Shows the buttons that equip the item, and that dismantle it or throw it away.</summary>
    void UpdateFooterButtons(bool isMapOpen)
    {
        bool canBeEquipped = item.IsHeroEquipmentItem() || item.IsRune();
        equipButton.Object.SetActive(canBeEquipped);
        dismantleOrDiscardButton.Object.SetActive(!canBeEquipped || !isMapOpen);
        dismantleOrDiscardButton.IsEnabled = !item.equipped;
        dismantleOrDiscardButton.Caption!.Text = Locale.Text(item.IsDismantlable() ? "분해" : "버리기");
    }

    void ShowItemWithStats()
    {
        SetFact(0, "아이템 유형", item.GetKindText());
        SetFact(1, "품질 등급", Util.GetColoredQualityName(item.itemQuality, ""));
        SetFact(2, "강화 레벨", $"+{item.reinforceLevel}");
        SetFact(3, "전투력", item.IsHeroEquipmentItem() ? item.GetItemBattlePower().ToNumberFormat() : "");
        detailLines.Show(item);
        ShowUpgradePrices();
        equipButton.Caption!.Text = Locale.Text(item.equipped ? "장착 해제" : "장착");
        equipButton.IsEnabled = item.equipped || item.IsRune() || CanChosenHeroEquip();
    }

    /// <summary>Whether the window with the heroes' equipment is open, and the hero chosen there can wear the item.</summary>
    bool CanChosenHeroEquip() => HeroEquipmentUI.Instance.IsShown() && HeroEquipmentUI.Instance.CanEquipItem(item);

    void ShowUpgradePrices()
    {
        bool hasHighestLevel = item.reinforceLevel >= Reinforcing.GetMaxLevelOfQuality(item);
        ShowFirstMaterial(reinforceButton, hasHighestLevel, Reinforcing.GetEssence(item), isReady: () => Reinforcing.CanReinforceNow(item));

        bool hasHighestQuality = !item.CanBePromoted();
        ShowFirstMaterial(promotionButton, hasHighestQuality, Upgrading.GetPromotionCost(item), isReady: CanGetNextQualityNow);
        ShowFirstMaterial(synthesisButton, hasHighestQuality, Upgrading.GetSynthesisCost(item), isReady: CanSynthesizeNow);
    }

    bool CanSynthesizeNow() => CanGetNextQualityNow() && InventoryManager.Instance.GetItemsForSynthesis(item).Count > 0;

    /// <summary>Whether the item is fully reinforced and there is a higher quality for it.</summary>
    bool CanGetNextQualityNow() => item.CanBePromoted() && item.IsMaxReinforceLevel();

    /// <summary>Shows the first material that an upgrade costs, or a dash if the item can't be upgraded any further.</summary>
    /// <param name="isReady">Whether the player has everything else that the upgrade needs.</param>
    static void ShowFirstMaterial(PriceButton button, bool isFullyUpgraded, (ItemInfo Item, int Count) material, Func<bool> isReady)
    {
        button.ShowPrice(material.Item, material.Count, isReady: isReady);
        if (isFullyUpgraded)
            button.SetPrice("-");
    }

    /// <summary>Shows a material, a potion or another item that nobody wears.</summary>
    void ShowItemWithoutStats()
    {
        bool isConsumable = item.itemType == eItemType.Consumable;
        string type = item.GetItemTypeString();
        string consumableKind = item.GetConsumeTypeString();
        if (isConsumable && consumableKind.Length > 0)
            type = Phrase.WithNote(type, consumableKind);

        SetFact(0, "아이템 유형", type);
        SetFact(1, "품질 등급", isConsumable ? "" : Util.GetColoredQualityName(item.itemQuality, ""));
        SetFact(2, "", "");
        SetFact(3, "", "");

        string description = item.tooltip;
        if (isConsumable && item.duration > 0f)
            description = $"{Locale.Text("지속 시간: {0}분", item.GetDurationMinute())}\r\n{description}";
        detailLines.Show(description);
    }

    List<ExtraButton> GetExtraButtons(bool hasStats, bool isMapOpen)
    {
        List<ExtraButton> buttons = [];
        bool isHeroEquipment = hasStats && !item.IsRune() && !item.IsJewel();
        if (isHeroEquipment && DataManager.CanOpenNewContent())
            buttons.Add(new ExtraButton("마법 부여@버튼", "magic", IsEnabled: item.IsWeapon(), OnClick_Enchant));
        if (item.HasSocketItem())
        {
            ItemInfo jewel = item.socketItem!;
            bool canReinforceJewel = Reinforcing.HasHigherLevelInQuality(jewel);
            buttons.Add(new ExtraButton("보석 강화", "jewel", IsEnabled: canReinforceJewel, OnClick_ReinforceSocketJewel));
        }

        if (hasStats)
            buttons.Add(new ExtraButton("업그레이드 정보", "book", IsEnabled: true, () => OpenWindowForItem(eWindowType.ItemUpgradeInfo)));
        else if (item.CanBeConverted() && !isMapOpen)
            buttons.Add(new ExtraButton("변환", "convert", IsEnabled: true, () => OpenWindowForItem(eWindowType.ItemConvert)));
        return buttons;
    }

    /// <summary>Sets one of the lines beside the item's picture. Without a value, the line is empty.</summary>
    void SetFact(int index, string name, string value)
    {
        factLabels[index].Name.Text = value.Length > 0 ? Locale.Text(name) : "";
        factLabels[index].Value.Text = value;
    }
}
