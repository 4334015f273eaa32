using System.Collections;

namespace Vellicor.Game;

/// <summary>The rules for reinforcing an item: what an attempt costs, how likely it succeeds, and what it changes.</summary>
static class Reinforcing
{
    /// <summary>A success is celebrated on the whole screen when the item's new level is a multiple of this number.</summary>
    const int CelebrationInterval = 5;

    /// <summary>If an item of quality S has a higher reinforce level than this, each attempt is saved on the server at once.</summary>
    const int MaxLevelWithoutImmediateSave = 3;

    /// <summary>The materials for one attempt: essence and a material that depends on the item's kind. High levels can need a third one, too.</summary>
    public static (ItemInfo Item, int Count)[] GetMaterials(ItemInfo item)
    {
        (ItemInfo, int) essence = GetEssence(item);
        (ItemInfo, int) materialForItsKind = (GetMaterial(item.GetMaterialForReinforce(), item.itemQuality), item.GetNeedMaterialCountForReinforce());

        if (!NeedsLateMaterial(item))
            return [essence, materialForItsKind];

        ItemInfo lateMaterial = ItemData.Instance.GetItem(item.GetLateMaterialForReinforce())!;
        return [essence, materialForItsKind, (lateMaterial, item.GetNeedLateMaterialCountForReinforce())];
    }

    /// <summary>Whether an attempt also takes a third material. This begins at a high level, and only for items that may reach the highest one.</summary>
    static bool NeedsLateMaterial(ItemInfo item)
    {
        bool isLevelHighEnough = item.reinforceLevel >= ItemInfo.MaxLevelWithoutLateMaterials;
        bool mayReachHighestLevel = GetMaxLevelWithinPlayersLimit(item) == ItemInfo.MaxLevelOfQualityS;
        return ItemInfo.HasLateMaterials && isLevelHighEnough && mayReachHighestLevel;
    }

    /// <summary>The essence that an attempt takes. It is the first of the materials.</summary>
    public static (ItemInfo Item, int Count) GetEssence(ItemInfo item) =>
        (GetMaterial(eItemID.Essence, item.itemQuality), item.GetNeedEssenceCountForReinforce());

    /// <summary>The highest reinforce level that the item's quality allows. The player's own limit may be lower.</summary>
    public static int GetMaxLevelOfQuality(ItemInfo item) => item.GetMaxReinforceLevel(applyLimitLevel: false);

    /// <summary>The highest reinforce level that both the item's quality and the player's own limit allow.</summary>
    public static int GetMaxLevelWithinPlayersLimit(ItemInfo item) => item.GetMaxReinforceLevel(applyLimitLevel: true);

    /// <summary>Whether the item's quality allows a higher level. The player's own limit may still forbid it.</summary>
    public static bool HasHigherLevelInQuality(ItemInfo item) => item.CanReinforce(applyLimitLevel: false);

    /// <summary>Whether the item can get a higher level. Its quality and the player's own limit set the highest one.</summary>
    public static bool CanBeReinforced(ItemInfo item) => item.CanReinforce(applyLimitLevel: true);

    /// <summary>Returns the Korean text that says why an item at the highest level of its quality can't be reinforced.</summary>
    public static string GetLimitReason(ItemInfo item) => item.CanBePromoted()
        ? "강화 레벨이 최대치입니다.\r\n승급 혹은 합성을 통해 다음 등급으로 업그레이드하세요."
        : "강화 레벨이 최대치입니다.";

    public static bool HasEnoughMaterials(ItemInfo item) => Payment.CanPay(GetMaterials(item));

    /// <summary>Whether the player has the materials for an attempt. If not, a toast tells him.</summary>
    public static bool RequireMaterials(ItemInfo item)
    {
        if (HasEnoughMaterials(item))
            return true;

        Toast.Show(eToastMessage.NotEnoughMaterial);
        return false;
    }

    public static bool CanReinforceNow(ItemInfo item) => CanBeReinforced(item) && HasEnoughMaterials(item);

    /// <summary>The chance in percent that an attempt succeeds.</summary>
    /// <param name="blessingJewelCount">The number of blessing jewels that the attempt uses up. Each of them raises the chance.</param>
    /// <param name="withoutFailureBonus">Whether to leave out what earlier failures add to the chance.</param>
    public static int GetSuccessPercent(ItemInfo item, int blessingJewelCount, bool withoutFailureBonus = false)
    {
        int percentFromJewels = CommonDefinition.BLESSING_JEWEL_SUCCESS_PERCENTAGE * blessingJewelCount;
        return Math.Clamp(item.GetSuccessPercentForReinforce(withoutFailureBonus: withoutFailureBonus) + percentFromJewels, 0, 100);
    }

    /// <summary>
    /// Makes an attempt at reinforcing. It takes the materials. A success raises the item's level, and a failure raises the chance of the next attempt.
    /// </summary>
    /// <param name="blessingJewelCount">The number of blessing jewels that the attempt uses up.</param>
    /// <param name="itemOrSocketOwner">If <paramref name="item"/> is a jewel in a socket, the item that has this socket. Otherwise null or the same
    /// item.</param>
    public static eReinforceOutcome TryReinforce(ItemInfo item, int blessingJewelCount, ItemInfo? itemOrSocketOwner = null)
    {
        ItemInfo ownedItem = itemOrSocketOwner ?? item;
        if (!Ownership.RequireStillOwned(ownedItem) || item.IsMaxReinforceLevel() || !RequireMaterials(item))
            return eReinforceOutcome.NotAttempted;

        InventoryManager bag = InventoryManager.Instance;
        eItemID blessingJewel = item.GetBlessingJewelItemID();
        int usedJewelCount = Math.Min(blessingJewelCount, bag.GetItemCount(blessingJewel));
        bool succeeds = World.Current.Random.Range(0, 100) < GetSuccessPercent(item, usedJewelCount);

        Payment.TryPay(caller: null, GetMaterials(item));
        if (usedJewelCount > 0)
            bag.ConsumeItem(blessingJewel, usedJewelCount);

        if (succeeds)
        {
            item.IncreaseReinforceLevel();
            item.ComputeStatLines();
            item.ResetFailedCount();
            eAchievementID achievementForQuality = eAchievementID.ReinforceCQuality + (int)item.itemQuality;
            DataManager.Instance.IncreaseAchievementCount(achievementForQuality, 1);
        }
        else
        {
            item.IncreaseFailedCount();
        }
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
        return succeeds ? eReinforceOutcome.Succeeded : eReinforceOutcome.Failed;
    }

    /// <summary>Celebrates a success on the whole screen at every fifth level, and with a short sound at all others.</summary>
    /// <param name="levelBefore">The item's level before the attempt.</param>
    public static void CelebrateSuccess(ItemInfo item, int levelBefore)
    {
        if (item.reinforceLevel % CelebrationInterval == 0)
            CelebrationScreen.Show(new Celebration(Locale.Text("강화 성공")) { Item = item, OldValue = levelBefore, NewValue = item.reinforceLevel });
        else
            SoundManager.Instance.PlaySound("fanfare-short");
    }

    /// <summary>Whether the item is so precious that the outcome of each attempt must be saved on the server at once.</summary>
    public static bool MustSaveAttemptAtOnce(ItemInfo item) => item.itemQuality == eItemQuality.S && item.reinforceLevel > MaxLevelWithoutImmediateSave;

    /// <summary>Saves the game on the server and waits for the answer. If saving fails, the player is told, but the item keeps its new level.</summary>
    public static IEnumerator coSave()
    {
        DataManager data = DataManager.Instance;
        data.SaveNow();
        yield return Wait.Until(() => data.lastSaveResult != eServerResult.NONE);
        if (data.lastSaveResult == eServerResult.ERROR)
            Toast.Show(eToastMessage.OccurError);
    }

    /// <summary>How many seconds an attempt at reinforcing this item takes.</summary>
    public static float GetAttemptDuration(ItemInfo item) => item.itemQuality == eItemQuality.S ? 3f : 1f;

    /// <summary>Returns a material in the given quality. Materials with only one quality are returned in that quality.</summary>
    static ItemInfo GetMaterial(eItemID itemID, eItemQuality quality) => ItemData.Instance.GetItem(itemID, quality) ?? ItemData.Instance.GetItem(itemID)!;
}
