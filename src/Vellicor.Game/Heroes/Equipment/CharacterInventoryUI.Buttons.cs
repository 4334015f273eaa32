/*
 * Reacts to touches on the equipment window's buttons, mostly by acting on selectedHero, which the
 * handlers for gear and deletion expect to be set. Taking items off or switching the gear set ends
 * with a refresh. Putting on better gear and deleting a hero only open a message box here; the
 * answer arrives in OnResult.
 */
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

public sealed partial class CharacterInventoryUI
{
    void OnClick_Hide()
    {
        SoundManager.PlayButtonClick();
        Hide();
    }

    void OnClick_AutoEquip()
    {
        SoundManager.PlayButtonClick();
        // Looked up again at the touch, since the button also reacts while disabled and its state
        // can be some frames old.
        List<SelectItemInfo> items = Advisor.Instance.GetBetterGear(selectedHero!);
        if (items.Count > 0)
            MessageBoxManager.Instance.Show(this, Kind.AutoEquipItem, items);
        else
            Toast.Show("인벤토리에 더 좋은 장비가 없습니다.");
    }

    void OnClick_AllUnEquip()
    {
        SoundManager.PlayButtonClick();
        // OfType skips the nulls of empty slots, and ToList fixes the list before RemoveItem
        // changes what the hero wears.
        foreach (ItemInfo item in selectedHero!.GetCharacterItemList().OfType<ItemInfo>().ToList())
        {
            if (characterInfoItem.RemoveItem(item, updateInfo: false))
                continue;
            Toast.Show(eToastMessage.FullInventory);
            break;
        }
        UpdateInfo();
    }

    /// <summary>A hero leaves without its items: they have to come off first.</summary>
    void OnClick_Delete()
    {
        SoundManager.PlayButtonClick();
        if (player.userCharacterData.IsAllocatedHero(selectedHero!))
        {
            Toast.Show(selectedHero!.islandPosition == eUnitPosition.None ? "일반에 배치중입니다." : "자원섬에 배치중입니다.");
            return;
        }
        // Both gear sets count, not just the active one. With set 0 empty and an item in set 1,
        // worn is 1 and the message names slot 2. FindIndex gives -1 when nothing is worn, and
        // only then is the question asked.
        ItemInfoClass?[][] sets = [selectedHero!.characterItemList, selectedHero.characterItemList2];
        int worn = Array.FindIndex(sets, set => Array.Exists(set, item => item is not null));
        if (worn >= 0)
            Toast.Show("먼저 {0}번 장비 슬롯에 장착한 장비를 모두 장착 해제해주세요.", worn + 1);
        else
            MessageBoxManager.Instance.Show(this, Kind.SimpleConfirm,
                $"{Locale.Text("캐릭터를 삭제하면 다시 구입해야합니다.\r\n그래도 삭제하시겠습니까?")}\r\n\r\n{Phrase.NameAndValue(Locale.Text("가격"), PriceOf(selectedHero))}");
    }

    static string PriceOf(UserCharacterInfo hero) =>
        hero.GetAmountForPurchase() is > 0 and var jewels ? Phrase.Amount(eAssetType.Jewel, jewels) : Locale.Text("무료");

    void OnClick_Turn(int way)
    {
        SoundManager.PlayButtonClick();
        Turn(way);
    }

    /// <summary>
    /// Selecting the same hero again reloads its items, stats and buttons for the other gear set.
    /// </summary>
    void OnClick_Slot(int slot)
    {
        SoundManager.PlayButtonClick();
        selectedHero!.SetActiveSlotIndex(slot);
        SetHero(selectedHero);
    }

    void OnClick_CurrentReinforceLevel() => Explain(Phrase.NameAndValue(Locale.Text("S급 장비 강화 레벨"), player.GetReinforceLevel(selectedHero!).ToNumberFormat()));

    void OnClick_TotalReinforceLevel() => Explain(Phrase.NameAndValue(Locale.Text("총 S급 장비 강화 레벨"), player.GetTotalReinforceLevel().ToNumberFormat())
        + $"\r\n\r\n* {Locale.Text("스테이지 배치 중인 영웅들의 S급 장비 아이템 강화 레벨 합계만 적용됩니다.")}");

    /// <summary>
    /// OnResult has no branch for this kind of box, so the answer changes nothing.
    /// </summary>
    void Explain(string text)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, Kind.SimpleOK, text);
    }
}
