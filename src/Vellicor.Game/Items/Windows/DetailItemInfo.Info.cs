/*
 * Brings the window into line with the current item. UpdateInfo lets ShowEquipment or ShowOther
 * fill the facts and the description, then decides from the kind of item and from the open world
 * map which buttons are there, and has Arrange stack the result. The same labels and buttons serve
 * one item after another, so what doesn't apply is blanked or hidden and not just left alone.
 */
namespace Vellicor.Game;

/// <summary>What the window says of the item, and which buttons it offers for it.</summary>
public sealed partial class DetailItemInfo
{
    /// <summary>After the item, its hero or its surroundings have changed.</summary>
    public void UpdateInfo()
    {
        bool isEquipment = item.IsEquipmentItem(), isOnMap = WorldMap.Instance.IsShow();
        Object.SetTitle(item.canStack ? Phrase.ItemCount(Name, item.count.ToNumberFormat()) : Name);
        icon.SetItem(item);
        lockIcon.Icon!.SpriteName = item.itemLock ? "lock" : "unlock";
        if (isEquipment)
            ShowEquipment();
        else
            ShowOther();
        socket.Show(item);
        upgrades.SetActive(isEquipment && !isOnMap);
        // Tells whether this kind of item can be worn, not whether it is worn now; that is
        // item.equipped.
        bool isWorn = item.IsHeroEquipmentItem() || item.IsRune();
        // While the world map is open, what can be worn can't be removed from here; other items
        // still can.
        removeButton.Object.SetActive(!isWorn || !isOnMap);
        removeButton.IsEnabled = !item.equipped;
        button2.Object.SetActive(isWorn);
        removeButton.Caption!.Text = Locale.Text(item.CanSellItem() ? "분해" : "버리기");
        SetOthers(OtherButtons(isEquipment, isOnMap));
        // Last, because it reads the height of the lines and which parts are active.
        Arrange();
    }

    string Name => item.GetItemNameBBCode(needShort: false);

    void ShowEquipment()
    {
        SetFact(0, "아이템 유형", item.GetKindText());
        SetFact(1, "품질 등급", Util.GetItemQualityBBCode(item.itemQuality, ""));
        SetFact(2, "강화 레벨", $"+{item.reinforceLevel}");
        SetFact(3, "전투력", item.IsHeroEquipmentItem() ? item.GetItemBattlePower().ToNumberFormat() : "");
        lines.Show(item);

        // The limit level is left out, as in Reinforce, so an item stopped by that limit still
        // shows a price and not the dash.
        bool isHighest = item.reinforceLevel >= item.GetReinforceMaxLevelForUpgrade(applyLimitLevel: false), isBest = !item.CanPromote();
        // The first material is read at the highest level too, so GetMaterials must return at
        // least one entry even then.
        Offer(reinforceButton, isHighest, Reinforcing.GetMaterials(item)[0], () => Reinforcing.CanAttempt(item));
        Offer(promotionButton, isBest, Upgrading.GetPromotionCost(item), () => item.CanPromote() && item.CanItemPromotion());
        // Asks for more than promotion does: the bag must also hold an item that can be used up.
        Offer(synthesisButton, isBest, Upgrading.GetSynthesisCost(item),
            () => item.CanPromote() && item.CanItemPromotion() && InventoryManager.Instance.GetSynthesisItemList(item).Count > 0);

        button2.Caption!.Text = Locale.Text(item.equipped ? "장착 해제" : "장착");
        // Taking off and runes need no hero. Other equipment needs the hero window open on someone
        // who can wear it.
        button2.IsEnabled = item.equipped || item.IsRune() || CharacterInventoryUI.Instance is { } heroes && heroes.IsShow() && heroes.CanEquipItem(item);
    }

    void ShowOther()
    {
        string consumeKind = item.GetConsumeTypeString();
        bool isConsumable = item.itemType == eItemType.Consumeable;
        SetFact(0, "아이템 유형", isConsumable && consumeKind.Length > 0 ? Phrase.WithNote(item.GetItemTypeString(), consumeKind) : item.GetItemTypeString());
        SetFact(1, "품질 등급", isConsumable ? "" : Util.GetItemQualityBBCode(item.itemQuality, ""));
        // Clears what an equipment item shown earlier has left in these rows.
        SetFact(2, "", "");
        SetFact(3, "", "");
        lines.Show(isConsumable && item.duration > 0f
            ? $"{Locale.Text("지속 시간: {0}분", item.GetDurationMinute())}\r\n{item.tooltip}"
            : item.tooltip);
    }

    /// <summary>
    /// The order here is the order on the screen. At most three come together, as with a weapon
    /// that carries a jewel: enchant, jewel, upgrade information.
    /// </summary>
    List<(string, string, bool, Action)> OtherButtons(bool isEquipment, bool isOnMap)
    {
        List<(string, string, bool, Action)> buttons = [];
        if (isEquipment && !item.IsRune() && !item.IsJewel() && DataManager.CanOpenNewContent())
            buttons.Add(("마법 부여@버튼", "magic", item.IsWeapon(), OnClick_Enchant));
        if (item.HasSocketItem())
            buttons.Add(("보석 강화", "jewel", item.GetSocketItem()!.CanReinforce(applyLimitLevel: false), OnClick_ReinforceJewelry));
        if (isEquipment)
            AddWindow("업그레이드 정보", "book", eMessageBoxType.ItemUpgradeInfo);
        else if (item.CanConvert() && !isOnMap)
            AddWindow("변환", "convert", eMessageBoxType.ItemConvert);
        return buttons;

        void AddWindow(string caption, string icon, eMessageBoxType window) =>
            buttons.Add((caption, icon, true, () => Open(window)));
    }

    /// <summary>
    /// An empty value blanks the name as well, so callers drop a fact by passing "".
    /// </summary>
    void SetFact(int place, string name, string value)
    {
        facts[place].Name.Text = value.Length > 0 ? Locale.Text(name) : "";
        facts[place].Value.Text = value;
    }

    /// <summary>The price is the first material that the upgrade takes; at its end there is none.</summary>
    static void Offer(PriceButton button, bool isAtEnd, (ItemInfo Item, int Count) price, Func<bool> isReady)
    {
        button.ShowPrice(price.Item, price.Count, isReady: isReady);
        // Comes after ShowPrice, so that the dash replaces the price it has just set.
        if (isAtEnd)
            button.SetPrice("-");
    }
}
