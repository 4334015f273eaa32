namespace Vellicor.Game;

/// <summary>What the buttons of the window do with the item.</summary>
public sealed partial class ItemDetails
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
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
    }

    void OnClick_Reinforce() => OpenReinforcingWindow(reinforceSocketJewel: false);
    void OnClick_ReinforceSocketJewel() => OpenReinforcingWindow(reinforceSocketJewel: true);

    /// <summary>Opens the window for reinforcing, unless the item or its socket jewel already has the highest level.</summary>
    void OpenReinforcingWindow(bool reinforceSocketJewel)
    {
        SoundManager.PlayButtonClick();
        ItemInfo itemOrSocketJewel = reinforceSocketJewel ? item.socketItem! : item;
        if (itemOrSocketJewel.reinforceLevel < Reinforcing.GetMaxLevelOfQuality(itemOrSocketJewel))
            WindowManager.Instance.Show(this, eWindowType.ItemReinforce, item, reinforceSocketJewel);
        else
            Toast.Show(Reinforcing.GetLimitReason(itemOrSocketJewel));
    }

    void OnClick_Promote() =>
        OpenUpgradeWindow(eWindowType.ItemPromotion, "더 이상 승급할 수 없습니다.", "승급하기 위한 강화 레벨이 부족합니다.(강화 레벨 +{0} 필요)");

    void OnClick_Synthesis() =>
        OpenUpgradeWindow(eWindowType.ItemSynthesis, "더 이상 합성할 수 없습니다.", "합성하기 위한 강화 레벨이 부족합니다.(강화 레벨 +{0} 필요)");

    /// <summary>Opens a window that raises the item to the next quality, or says why that isn't possible.</summary>
    /// <param name="highestQualityText">The Korean text for an item that has the highest quality.</param>
    /// <param name="levelTooLowText">The Korean text for an item that has to be reinforced first. {0} is the level that it needs.</param>
    void OpenUpgradeWindow(eWindowType window, string highestQualityText, string levelTooLowText)
    {
        if (CanGetNextQualityNow())
        {
            OpenWindowForItem(window);
            return;
        }

        SoundManager.PlayButtonClick();
        bool hasHighestQuality = !item.CanBePromoted();
        if (hasHighestQuality)
            Toast.Show(highestQualityText);
        else
            Toast.Show(levelTooLowText, Reinforcing.GetMaxLevelWithinPlayersLimit(item));
    }

    void OpenWindowForItem(eWindowType window)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, window, item);
    }

    /// <summary>Asks whether to buy a socket. The question also says that it needs a jewel, and how many fitting ones the player has.</summary>
    internal void OnClick_CreateSocket()
    {
        const string question = "해당 아이템에 소켓을 생성할까요?\r\n소켓 보석을 장착해야 효과가 있습니다.\r\n장착 가능한 보유 소켓 보석: {0}개";

        SoundManager.PlayButtonClick();
        int fittingJewels = InventoryManager.Instance.GetJewelsForSocketOf(item).Count;
        Payment.AskToBuy(this, eAssetType.Jewel, CommonDefinition.NEED_JEWEL_AMOUNT_FOR_CREATE_SOCKET, title: "소켓 생성", question, ok: "소켓 생성",
            giveGoods: PayAndCreateSocket, isPaidOnDelivery: true, valueInMessage: fittingJewels);
    }

    /// <summary>Called when the player has confirmed the price.</summary>
    void PayAndCreateSocket()
    {
        if (Ownership.RequireStillOwned(item))
            Payment.TryBuy(this, eAssetType.Jewel, CommonDefinition.NEED_JEWEL_AMOUNT_FOR_CREATE_SOCKET, giveGoods: item.MakeSocket);
    }

    /// <summary>Takes the jewel out of the socket, or lets the player choose one for an empty socket.</summary>
    internal void InsertOrRemoveSocketJewel()
    {
        SoundManager.PlayButtonClick();
        if (item.HasSocketItem())
            RemoveSocketItem();
        else
            ChooseSocketItem();
    }

    void ChooseSocketItem()
    {
        List<ItemInfo> fittingJewels = InventoryManager.Instance.GetJewelsForSocketOf(item);
        string emptyNote = Locale.Text("해당 장비에 장착 가능한 소켓 보석이 인벤토리에 없습니다.");
        var choice = new ItemChoice("소켓 장착 아이템 선택", fittingJewels, emptyNote, SetSocketItem)
        {
            Source = Phrase.WithNote(Locale.Text("상점"), Locale.Text("랜덤 상자")),
            HelpText = "무기류에만 공격력, 크리티컬 확률 속성의 소켓 보석을 장착할 수 있습니다.",
        };
        WindowManager.Instance.Show(this, eWindowType.SocketItemSelect, choice);
    }

    /// <summary>Puts the jewel from the socket into the bag, if there is room for it.</summary>
    void RemoveSocketItem()
    {
        InventoryManager bag = InventoryManager.Instance;
        if (!Ownership.RequireStillOwned(item))
            return;

        if (bag.IsFull())
        {
            bag.OfferToMakeRoom();
            return;
        }

        ItemInfo jewel = item.socketItem!;
        item.EmptySocket();
        bag.AddItem(jewel, 1);
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
    }

    /// <summary>Lets the player choose a scroll that enchants the item. A new enchantment replaces the old one.</summary>
    internal void OnClick_Enchant()
    {
        SoundManager.PlayButtonClick();
        string lossWarning = item.HasAbility() ? $"\r\n\r\n{Locale.Text("함께 사라집니다: {0}", item.GetItemAbilityName())}" : "";
        List<ItemInfo> fittingScrolls = InventoryManager.Instance.GetScrollsFor(item);
        string emptyNote = Locale.Text("해당 장비에 사용 가능한 마법 양피지가 인벤토리에 없습니다.");
        var choice = new ItemChoice("마법 양피지 선택", fittingScrolls, emptyNote, EnchantItem)
        {
            Source = ItemTooltips.GetPlaceAfterStage(Locale.Text("마법 부여사"), CommonDefinition.CAN_ENTER_HELLFIRE),
            HelpText = "마법 양피지를 사용해 영구적으로 장비 아이템에 마법 부여를 할 수 있습니다.",
            GetQuestion = scroll => Locale.Text("해당 장비에 {0}을 사용할까요?", scroll.GetItemNameBBCode(needShort: false)) + lossWarning,
        };
        WindowManager.Instance.Show(this, eWindowType.SelectEnchantScroll, choice);
    }

    /// <summary>Uses up a scroll to enchant the item.</summary>
    void EnchantItem(ItemInfo scroll)
    {
        if (!Ownership.RequireStillOwned(item, scroll))
            return;

        item.SetItemAbility(scroll.itemID);
        InventoryManager.Instance.ConsumeItem(scroll, 1);
        DataManager.Instance.SaveNow();
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
        CelebrationScreen.Show(new Celebration(item.GetItemAbilityName()) { Item = item });
    }

    void OnClick_EquipOrUnequip()
    {
        SoundManager.PlayButtonClick();
        EquipOrUnequip();
    }

    /// <summary>Puts the item on or takes it off, or says why that isn't possible.</summary>
    void EquipOrUnequip()
    {
        if (!equipButton.IsEnabled)
            ExplainWhyItemCannotBeEquipped();
        else if (!Ownership.RequireStillOwned(item))
            Close();
        else if (item.IsRune())
            EquipOrUnequipRune();
        else
            EquipOrUnequipItem();
    }

    static void ExplainWhyItemCannotBeEquipped()
    {
        bool isHeroChosen = HeroEquipmentUI.Instance.IsShown();
        Toast.Show(isHeroChosen ? "이 영웅이 장착할 수 없는 장비입니다." : "영웅 장비를 열고 장착할 영웅을 선택하세요.");
    }

    /// <summary>Asks whether to dismantle the item. One that can't be dismantled can only be thrown away.</summary>
    void OnClick_DismantleOrDiscard()
    {
        SoundManager.PlayButtonClick();
        if (item.equipped)
            Toast.Show("먼저 장착을 해제해주세요.");
        else if (item.IsDismantlable())
            WindowManager.Instance.Show(this, eWindowType.SingleDismantling, item);
        else
            WindowManager.Instance.Show(this, DiscardQuestion, Locale.Text("아이템을 버리면 복구할 수 없습니다.\r\n아이템을 정말 버릴까요?"));
    }

    void EquipOrUnequipRune()
    {
        if (item.equipped)
            UnequipRune();
        else
            EquipRune();
    }

    void EquipRune()
    {
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        if (runes.IsFull())
        {
            Toast.Show("비어있는 룬 슬롯이 없습니다.");
            return;
        }

        InventoryManager.Instance.RemoveItem(item);
        runes.AddItem(item);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.RuneEquip);
        CloseWithToast("룬을 장착했습니다.");
    }

    void UnequipRune()
    {
        InventoryManager bag = InventoryManager.Instance;
        if (bag.IsFull())
        {
            bag.OfferToMakeRoom();
            return;
        }

        RuneInventoryManager.Instance.RemoveItem(item);
        bag.AddItem(item, 1);
        CloseWithToast("룬을 장착 해제했습니다.");
    }

    /// <summary>Moves the item from the bag to the chosen hero, or back.</summary>
    void EquipOrUnequipItem()
    {
        HeroGearPanel gearOfChosenHero = HeroEquipmentUI.Instance.gearPanel;
        if (!item.equipped)
        {
            gearOfChosenHero.EquipItem(item, updatesPanel: true);
            CloseWithToast("아이템을 장착했습니다.");
        }
        else if (gearOfChosenHero.TryUnequipItem(item, updatesPanel: true))
        {
            CloseWithToast("아이템을 장착 해제했습니다.");
        }
        else
        {
            InventoryManager.Instance.OfferToMakeRoom();
        }
    }

    void CloseWithToast(string text)
    {
        Close();
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
        Toast.Show(text);
    }
}
