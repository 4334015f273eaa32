/*
 * Answers the buttons of the item window. A press either changes the item and the bag directly or
 * opens a message box, whose answer comes back through a callback or through OnResult. Time passes
 * while a box is open, so callbacks ask Ownership again before they touch anything. Changes made
 * here are followed by InventoryUI.UpdateItemInfo, which MoveRune and MoveEquipment reach through
 * Finish.
 */
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

public sealed partial class DetailItemInfo
{
    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        Close();
    }

    void OnClick_ItemLock()
    {
        SoundManager.PlayButtonClick();
        item.itemLock = !item.itemLock;
        InventoryUI.Instance.UpdateItemInfo();
    }

    void OnClick_Reinforce() => Reinforce(item, reinforceSocket: false);
    /// <summary>
    /// The socket can't be empty here: OtherButtons offers this button when HasSocketItem is true.
    /// </summary>
    void OnClick_ReinforceJewelry() => Reinforce(item.GetSocketItem()!, reinforceSocket: true);

    /// <summary>
    /// The level test looks at the reinforced thing, which may be the jewel, but the window is
    /// given the carrying item and the flag. The test leaves the limit level out, so an item that
    /// is held back by that limit alone still gets its window.
    /// </summary>
    void Reinforce(ItemInfo reinforced, bool reinforceSocket)
    {
        SoundManager.PlayButtonClick();
        if (reinforced.reinforceLevel < reinforced.GetReinforceMaxLevelForUpgrade(applyLimitLevel: false))
            MessageBoxManager.Instance.Show(this, Kind.ItemReinforce, item, reinforceSocket);
        else
            Toast.Show(Reinforcing.GetLimitReason(reinforced));
    }

    void OnClick_Promote() =>
        Upgrade(Kind.ItemPromotion, "더 이상 승급할 수 없습니다.", "승급하기 위한 강화 레벨이 부족합니다.(강화 레벨 +{0} 필요)");

    void OnClick_Synthesis() =>
        Upgrade(Kind.ItemSynthesis, "더 이상 합성할 수 없습니다.", "합성하기 위한 강화 레벨이 부족합니다.(강화 레벨 +{0} 필요)");

    /// <summary>The item has to be reinforced as far as its grade goes, and there must be a next grade.</summary>
    /// <param name="lowLevel">Its {0} is the level that is needed for the next grade.</param>
    void Upgrade(eMessageBoxType window, string noGrade, string lowLevel)
    {
        if (item.CanPromote() && item.CanItemPromotion())
            Open(window);
        else
        {
            SoundManager.PlayButtonClick();
            // One call serves both texts: noGrade has no {0}, so the level goes unused there. With
            // a maximum of 10, lowLevel asks for +10.
            Toast.Show(item.CanPromote() ? lowLevel : noGrade, item.GetReinforceMaxLevelForUpgrade(applyLimitLevel: true));
        }
    }

    void Open(eMessageBoxType window)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, window, item);
    }

    internal void OnClick_CreateSocket()
    {
        const int price = CommonDefinition.NEED_JEWEL_AMOUNT_FOR_CREATE_SOCKET;
        SoundManager.PlayButtonClick();
        // The callback does the paying, hence paysLater. DoMakeSocket is handed to TryBuy and not
        // called here, so that the socket depends on the purchase.
        Payment.AskToBuy(this, eAssetType.Jewel, price, "소켓 생성", "해당 아이템에 소켓을 생성할까요?", "소켓 생성", () =>
        {
            if (Ownership.CheckStillOwned(item))
                Payment.TryBuy(this, eAssetType.Jewel, price, item.DoMakeSocket);
        }, paysLater: true);
    }

    /// <summary>Takes the jewel out, or chooses one.</summary>
    internal void OnClick_EquipSocket()
    {
        // With an empty socket this opens the choice of a jewel; SetSocketItem gets the chosen one
        // and checks that both items are still owned.
        if (!item.HasSocketItem())
        {
            SoundManager.PlayButtonClick();
            MessageBoxManager.Instance.Show(this, Kind.SocketItemSelect, new ItemChoice("소켓 장착 아이템 선택",
                InventoryManager.Instance.GetJewelryItemList(item), Locale.Text("보석 아이템이 인벤토리에 없습니다."), SetSocketItem)
            {
                HelpText = "무기류에만 공격력, 크리티컬 확률 속성의 소켓 보석을 장착할 수 있습니다.",
            });
            return;
        }
        SoundManager.PlayButtonClick();
        InventoryManager bag = InventoryManager.Instance;
        if (!Ownership.CheckStillOwned(item))
            return;
        // Checked before the socket is emptied, as the jewel needs a slot in the bag.
        if (bag.IsFullInventory())
        {
            Toast.Show(eToastMessage.FullInventory);
            return;
        }
        // Taken before SetEmptySocketItem, after which the item no longer leads to the jewel.
        ItemInfo jewel = item.GetSocketItem()!;
        item.SetEmptySocketItem();
        bag.AddItem(jewel, 1);
        InventoryUI.Instance.UpdateItemInfo();
    }

    /// <summary>A scroll enchants a weapon for good; what was on it is gone.</summary>
    internal void OnClick_Enchant()
    {
        SoundManager.PlayButtonClick();
        // Added to the end of the question, so the player reads what will be lost before agreeing;
        // empty when the item has no ability yet.
        string lost = item.HasAbilityItem() ? $"\r\n\r\n{Locale.Text("함께 사라집니다: {0}", item.GetItemAbilityName())}" : "";
        MessageBoxManager.Instance.Show(this, Kind.SelectEnchantScroll, new ItemChoice("마법 양피지 선택",
            InventoryManager.Instance.GetMagicScrollItemList(item), Locale.Text("해당 장비에 사용 가능한 마법 양피지가 인벤토리에 없습니다."), Enchant)
        {
            HelpText = "마법 양피지를 사용해 영구적으로 장비 아이템에 마법 부여를 할 수 있습니다.",
            GetQuestion = scroll => Locale.Text("해당 장비에 {0}을 사용할까요?", scroll.GetItemNameBBCode(needShort: false)) + lost,
        });
    }

    void Enchant(ItemInfo scroll)
    {
        if (!Ownership.CheckStillOwned(item, scroll))
            return;
        item.SetItemAbility(scroll.itemID);
        InventoryManager.Instance.ConsumeItem(scroll, 1);
        // Saved after both steps, so that the new ability and the used scroll are stored together.
        DataManager.Instance.SaveNow();
        InventoryUI.Instance.UpdateItemInfo();
        CelebrationScreen.Show(new Celebration(item.GetItemAbilityName()) { Item = item });
    }

    void OnClick_Button2()
    {
        SoundManager.PlayButtonClick();
        // The button can be pressed while disabled, and then says why. ShowEquipment enables it
        // for equipped items and runes, so the two texts speak to equipment that isn't worn yet.
        if (!button2.IsEnabled)
            Toast.Show(CharacterInventoryUI.Instance.IsShow() ? "이 영웅이 장착할 수 없는 장비입니다." : "영웅 장비를 열고 장착할 영웅을 선택하세요.");
        else if (!Ownership.CheckStillOwned(item))
            Close();
        else if (item.IsRune())
            MoveRune();
        else
            MoveEquipment();
    }

    /// <summary>What can't be taken apart can only be thrown away.</summary>
    void OnClick_Remove()
    {
        SoundManager.PlayButtonClick();
        if (item.equipped)
            Toast.Show("먼저 장착을 해제해주세요.");
        else if (item.CanSellItem())
            MessageBoxManager.Instance.Show(this, Kind.SingleItemSell, item);
        else
            MessageBoxManager.Instance.Show(this, Kind.SimpleConfirm, Locale.Text("아이템을 버리면 복구할 수 없습니다.\r\n아이템을 정말 버릴까요?"));
    }

    void MoveRune()
    {
        InventoryManager bag = InventoryManager.Instance;
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        bool wasEquipped = item.equipped;
        // The side that receives the rune needs the free slot: the bag when it is taken off, the
        // rune slots when it is put on.
        if (wasEquipped ? bag.IsFullInventory() : runes.IsFullInventory())
        {
            Toast.Show(wasEquipped ? "인벤토리에 비어있는 슬롯이 없어 룬을 장착 해제할 수 없습니다." : "비어있는 룬 슬롯이 없습니다.");
            return;
        }
        if (wasEquipped)
        {
            runes.RemoveItem(item);
            bag.AddItem(item, 1);
        }
        else
        {
            bag.RemoveItem(item);
            runes.AddItem(item);
            MissionManager.Instance.CompleteIfCurrent(eMissionID.RuneEquip);
        }
        Finish(wasEquipped ? "룬을 장착 해제 했습니다." : "룬을 장착 했습니다.");
    }

    void MoveEquipment()
    {
        bool wasEquipped = item.equipped;
        CharacterInfoItem hero = CharacterInventoryUI.Instance.characterInfoItem;
        if (!wasEquipped)
            hero.SetSingleEquipItem(item, updateInfo: true);
        else if (!hero.RemoveItem(item, updateInfo: true))
        {
            Toast.Show(eToastMessage.FullInventory);
            return;
        }
        Finish(wasEquipped ? "아이템을 장착 해제 했습니다." : "아이템을 장착 했습니다.");
    }

    /// <summary>
    /// Reached after a move that worked; the refusals return earlier and leave the window open.
    /// </summary>
    void Finish(string text)
    {
        Close();
        InventoryUI.Instance.UpdateItemInfo();
        Toast.Show(text);
    }
}
