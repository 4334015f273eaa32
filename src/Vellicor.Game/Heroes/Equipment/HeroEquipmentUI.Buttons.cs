namespace Vellicor.Game;

public sealed partial class HeroEquipmentUI
{
    void OnClick_Hide()
    {
        SoundManager.PlayButtonClick();
        Hide();
    }

    /// <summary>Opens a window that proposes better gear from the bag for the shown hero.</summary>
    void OnClick_AutoEquip()
    {
        SoundManager.PlayButtonClick();
        List<SelectItemInfo> betterGear = Advisor.Instance.GetBetterGear(selectedHero!);
        if (betterGear.Count > 0)
            WindowManager.Instance.Show(this, eWindowType.AutoEquipItem, betterGear);
        else
            Toast.Show("인벤토리에 더 좋은 장비가 없습니다.");
    }

    /// <summary>Takes off all items, as far as they fit into the bag.</summary>
    void OnClick_UnequipAll()
    {
        SoundManager.PlayButtonClick();
        List<ItemInfo> wornItems = selectedHero!.GetWornItems().OfType<ItemInfo>().ToList();
        foreach (ItemInfo item in wornItems)
        {
            bool isUnequipped = gearPanel.TryUnequipItem(item, updatesPanel: false);
            if (!isUnequipped)
            {
                InventoryManager.Instance.OfferToMakeRoom();
                break;
            }
        }
        UpdateWindow();
    }

    /// <summary>Asks whether the shown hero should be deleted. Heroes that are in a team or still wear items can't be deleted.</summary>
    void OnClick_Delete()
    {
        SoundManager.PlayButtonClick();
        Hero hero = selectedHero!;
        if (Player.heroData.IsAllocatedHero(hero))
        {
            Toast.Show(hero.islandPosition == eUnitPosition.None ? "일반에 배치 중입니다." : "자원섬에 배치 중입니다.");
            return;
        }

        ItemInfoClass?[] firstSet = hero.characterItemList, secondSet = hero.characterItemList2;
        ItemInfoClass?[][] equipmentSets = [firstSet, secondSet];
        int usedSetIndex = Array.FindIndex(equipmentSets, equipmentSet => Array.Exists(equipmentSet, item => item is not null));
        if (usedSetIndex >= 0)
        {
            Toast.Show("먼저 {0}번 장비 슬롯에 장착한 장비를 모두 장착 해제해주세요.", usedSetIndex + 1);
            return;
        }

        string question = Locale.Text("캐릭터를 삭제하면 다시 구입해야 합니다.\r\n그래도 삭제하시겠습니까?");
        string price = Phrase.NameAndValue(Locale.Text("가격"), GetPriceText(hero));
        string lostLevel = hero.level > 1 ? $"\r\n{Locale.Text("함께 사라집니다: {0}", Phrase.ShortLevel(hero.level))}" : "";
        WindowManager.Instance.Show(this, DeletionQuestion, $"{question}\r\n\r\n{price}{lostLevel}");
    }

    static string GetPriceText(Hero hero)
    {
        int price = hero.GetPurchasePrice();
        return price > 0 ? Phrase.Amount(eAssetType.Jewel, price) : Locale.Text("무료");
    }

    /// <param name="direction"><see cref="Previous"/> or <see cref="Next"/>.</param>
    void OnClick_ShowNeighbour(int direction)
    {
        SoundManager.PlayButtonClick();
        ShowNeighbour(direction);
    }

    /// <summary>Lets the shown hero wear another set of equipment.</summary>
    void OnClick_EquipmentSet(int setIndex)
    {
        SoundManager.PlayButtonClick();
        selectedHero!.SetActiveSlotIndex(setIndex);
        SetHero(selectedHero);
    }

    /// <summary>Explains the button's number: the sum of the reinforce levels of all items of quality S that the shown hero wears.</summary>
    void OnClick_ExplainHeroLevel()
    {
        string level = Player.GetReinforceLevel(selectedHero!).ToNumberFormat();
        ShowExplanation(Phrase.NameAndValue(Locale.Text("S급 장비 강화 레벨"), level));
    }

    /// <summary>Explains the button's number: the sum of the reinforce levels of all items of quality S that the party wears.</summary>
    void OnClick_ExplainTeamLevel()
    {
        string level = Phrase.NameAndValue(Locale.Text("총 S급 장비 강화 레벨"), Player.GetTotalReinforceLevel().ToNumberFormat());
        string note = Locale.Text("스테이지 배치 중인 영웅들의 S급 장비 아이템 강화 레벨 합계만 적용됩니다.");
        ShowExplanation($"{level}\r\n\r\n* {note}");
    }

    void ShowExplanation(string text)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleOK, text);
    }
}
