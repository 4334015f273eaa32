using System.Collections;

namespace Vellicor.Game;

/// <summary>One attempt to raise an item's reinforce level: what it takes and what comes of it.</summary>
static class Reinforcing
{
    /// <summary>Essence, the material of the item's kind, and for the highest levels a third one.</summary>
    public static (ItemInfo Item, int Count)[] GetMaterials(ItemInfo item)
    {
        bool needsThird = ItemInfo.HasLateMaterials && item.reinforceLevel >= ItemInfo.MaxLevelWithoutLateMaterials
            && item.GetReinforceMaxLevelForUpgrade(applyLimitLevel: true) == ItemInfo.GetItemLimitLevel();
        (ItemInfo, int)[] usual =
        [
            (OfGrade(eItemID.Essence, item.itemQuality), item.GetNeedEssenceCountForReinforce()),
            (OfGrade(item.GetMaterialForReinforce(), item.itemQuality), item.GetNeedMaterialCountForReinforce()),
        ];
        return needsThird
            ? [.. usual, (ItemData.Instance.GetItem(item.GetMaterialType2ForReinforce())!, item.GetNeedMaterialType2CountForReinforce())]
            : usual;
    }

    /// <summary>Neither its grade nor the player's own limit keeps the item from rising.</summary>
    public static bool CanBeReinforced(ItemInfo item) => item.CanReinforce(applyLimitLevel: true);

    /// <summary>A source text for an item that has reached the highest level of its grade.</summary>
    public static string GetLimitReason(ItemInfo item) => item.CanPromote()
        ? "강화 레벨이 최대치입니다.\r\n승급 혹은 합성을 통해 다음 등급으로 업그레이드하세요."
        : "강화 레벨이 최대치입니다.";

    public static bool IsEnoughMaterial(ItemInfo item) => Payment.CanPay(GetMaterials(item));

    /// <summary>Whether the item can be raised right now, without buying anything first.</summary>
    public static bool CanAttempt(ItemInfo item) => CanBeReinforced(item) && IsEnoughMaterial(item);

    /// <param name="jewels">Blessing jewels that are added.</param>
    public static int GetSuccessPercent(ItemInfo item, int jewels, bool withOutFailedPlus = false) =>
        Math.Clamp(item.GetSuccessPercentForReinforce(withOutFailedPlus) + CommonDefinition.BLESSING_JEWEL_SUCCESS_PERCENTAGE * jewels, 0, 100);

    /// <summary>Takes the materials, and in the same step raises the level or makes the next attempt likelier.</summary>
    /// <param name="host">Carries the item in its socket.</param>
    /// <returns>Null when something is missing or the level is at its end: then nothing has changed. What is missing has been told.</returns>
    public static bool? TryReinforce(ItemInfo item, int jewels, ItemInfo? host = null)
    {
        if (!Ownership.CheckStillOwned(host ?? item) || item.IsMaxReinforceLevel())
            return null;
        if (!IsEnoughMaterial(item))
        {
            Toast.Show(eToastMessage.NotEnoughMaterial);
            return null;
        }
        InventoryManager bag = InventoryManager.Instance;
        jewels = Math.Min(jewels, bag.GetItemCount(item.GetBlessingJewelItemID()));
        bool succeeds = World.Current.Random.Range(0, 100) < GetSuccessPercent(item, jewels);
        Payment.TryTakePrice(caller: null, GetMaterials(item));
        if (jewels > 0)
            bag.ConsumeItem(item.GetBlessingJewelItemID(), jewels);
        if (succeeds)
        {
            item.IncreaseReinforceLevel();
            item.SetData();
            item.ResetFailedCount();
            DataManager.Instance.IncreaseArchivementCount(eArchivementID.ReinforceCQuality + (int)item.itemQuality, 1);
        }
        else
            item.IncreaseFailedCount();
        InventoryUI.Instance.UpdateItemInfo();
        return succeeds;
    }

    /// <summary>Every fifth level is a great moment; the others only sound.</summary>
    public static void Celebrate(ItemInfo item, int before)
    {
        if (item.reinforceLevel % 5 == 0)
            CelebrationScreen.Show(new Celebration(Locale.Text("강화 성공")) { Item = item, From = before, To = item.reinforceLevel });
        else
            SoundManager.Instance.PlaySound("fanfare-short");
    }

    /// <summary>Such an item's attempts are saved on the server at once.</summary>
    public static bool NeedToCheckItem(ItemInfo item) => item is { itemQuality: eItemQuality.S, reinforceLevel: > 3 };

    /// <summary>Saves at once. When that fails, the player is told; the item keeps what it has become.</summary>
    public static IEnumerator coSave()
    {
        DataManager data = DataManager.Instance;
        data.SaveNow();
        yield return Wait.Until(() => data.savedDataResult != eServerResult.NONE);
        if (data.savedDataResult == eServerResult.ERROR)
            Toast.Show(eToastMessage.OccurError);
    }

    /// <summary>Seconds that an attempt is shown.</summary>
    public static float GetProgressTime(ItemInfo item) => item.itemQuality == eItemQuality.S ? 3f : 1f;

    static ItemInfo OfGrade(eItemID itemID, eItemQuality quality) => ItemData.Instance.GetItem(itemID, quality) ?? ItemData.Instance.GetItem(itemID)!;
}
