using System.Collections;

namespace Vellicor.Game;

/// <summary>The rules for reinforcing an item: what an attempt costs, how likely it succeeds, and what it changes.</summary>
static class Reinforcing
{
    /// <summary>Each time an item reaches a multiple of this level, the success is celebrated on the whole screen.</summary>
    const int CelebratedLevels = 5;

    /// <summary>If an item of grade S has a higher reinforce level than this, each attempt is saved on the server at once.</summary>
    const int MaxUncheckedLevel = 3;

    /// <summary>The materials for one attempt: essence, the material for the item's kind, and from a high level on a third one.</summary>
    public static (ItemInfo Item, int Count)[] GetMaterials(ItemInfo item)
    {
        (ItemInfo, int) essence = GetEssence(item);
        (ItemInfo, int) kindMaterial = (GetMaterial(item.GetMaterialForReinforce(), item.itemQuality), item.GetNeedMaterialCountForReinforce());

        bool isLateLevel = ItemInfo.HasLateMaterials && item.reinforceLevel >= ItemInfo.MaxLevelWithoutLateMaterials;
        int highestLevelInGame = ItemInfo.MaxLevelOfQualityS;
        bool needsLateMaterial = isLateLevel && GetMaxLevelWithinPlayersLimit(item) == highestLevelInGame;
        if (!needsLateMaterial)
            return [essence, kindMaterial];

        ItemInfo lateMaterial = ItemData.Instance.GetItem(item.GetLateMaterialForReinforce())!;
        return [essence, kindMaterial, (lateMaterial, item.GetNeedLateMaterialCountForReinforce())];
    }

    /// <summary>The essence that an attempt takes. It is the first of the materials.</summary>
    public static (ItemInfo Item, int Count) GetEssence(ItemInfo item) =>
        (GetMaterial(eItemID.Essence, item.itemQuality), item.GetNeedEssenceCountForReinforce());

    /// <summary>The highest reinforce level that the item's grade allows. The player's own limit may be lower.</summary>
    public static int GetMaxLevelOfGrade(ItemInfo item) => item.GetMaxReinforceLevel(applyLimitLevel: false);

    /// <summary>The highest reinforce level that both the item's grade and the player's own limit allow.</summary>
    public static int GetMaxLevelWithinPlayersLimit(ItemInfo item) => item.GetMaxReinforceLevel(applyLimitLevel: true);

    /// <summary>Whether the item's grade allows a higher level. The player's own limit may still forbid it.</summary>
    public static bool HasHigherLevelInGrade(ItemInfo item) => item.CanReinforce(applyLimitLevel: false);

    /// <summary>Whether the item can get a higher level. Its grade and the player's own limit set the highest one.</summary>
    public static bool CanBeReinforced(ItemInfo item) => item.CanReinforce(applyLimitLevel: true);

    /// <summary>Returns the source text that says why an item at the highest level of its grade can't be reinforced.</summary>
    public static string GetLimitReason(ItemInfo item) => item.CanBePromoted()
        ? "강화 레벨이 최대치입니다.\r\n승급 혹은 합성을 통해 다음 등급으로 업그레이드하세요."
        : "강화 레벨이 최대치입니다.";

    public static bool IsEnoughMaterial(ItemInfo item) => Payment.CanPay(GetMaterials(item));

    /// <summary>Whether the item can be reinforced right now, without buying anything first.</summary>
    public static bool CanReinforceNow(ItemInfo item) => CanBeReinforced(item) && IsEnoughMaterial(item);

    /// <summary>The chance in percent that an attempt succeeds.</summary>
    /// <param name="jewels">The number of blessing jewels that the attempt uses up. Each of them raises the chance.</param>
    /// <param name="withoutFailureBonus">Whether to leave out what earlier failures add to the chance.</param>
    public static int GetSuccessPercent(ItemInfo item, int jewels, bool withoutFailureBonus = false)
    {
        int percentFromJewels = CommonDefinition.BLESSING_JEWEL_SUCCESS_PERCENTAGE * jewels;
        return Math.Clamp(item.GetSuccessPercentForReinforce(withoutFailureBonus: withoutFailureBonus) + percentFromJewels, 0, 100);
    }

    /// <summary>Makes an attempt: takes the materials, and raises either the item's level or the chance of its next attempt.</summary>
    /// <param name="jewels">The number of blessing jewels that the attempt uses up.</param>
    /// <param name="host">The item in whose socket the reinforced jewel is. Null if the item itself is reinforced.</param>
    /// <returns>
    /// Whether the attempt succeeded. Null if the item is gone, has its highest level or lacks materials: then nothing has changed. If materials are missing, a
    /// toast has told the player.
    /// </returns>
    public static bool? TryReinforce(ItemInfo item, int jewels, ItemInfo? host = null)
    {
        ItemInfo ownedItem = host ?? item;
        if (!Ownership.RequireStillOwned(ownedItem) || item.IsMaxReinforceLevel())
            return null;

        if (!IsEnoughMaterial(item))
        {
            Toast.Show(eToastMessage.NotEnoughMaterial);
            return null;
        }

        InventoryManager bag = InventoryManager.Instance;
        eItemID blessingJewel = item.GetBlessingJewelItemID();
        int usedJewels = Math.Min(jewels, bag.GetItemCount(blessingJewel));
        bool succeeds = World.Current.Random.Range(0, 100) < GetSuccessPercent(item, usedJewels);

        Payment.TryPay(caller: null, GetMaterials(item));
        if (usedJewels > 0)
            bag.ConsumeItem(blessingJewel, usedJewels);

        if (succeeds)
        {
            item.IncreaseReinforceLevel();
            item.ComputeStatLines();
            item.ResetFailedCount();
            eAchievementID achievementOfGrade = eAchievementID.ReinforceCQuality + (int)item.itemQuality;
            DataManager.Instance.IncreaseAchievementCount(achievementOfGrade, 1);
        }
        else
        {
            item.IncreaseFailedCount();
        }
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
        return succeeds;
    }

    /// <summary>Celebrates a success on the whole screen at every fifth level, and with a short sound at all others.</summary>
    /// <param name="levelBefore">The item's level before the attempt.</param>
    public static void CelebrateSuccess(ItemInfo item, int levelBefore)
    {
        if (item.reinforceLevel % CelebratedLevels == 0)
            CelebrationScreen.Show(new Celebration(Locale.Text("강화 성공")) { Item = item, OldValue = levelBefore, NewValue = item.reinforceLevel });
        else
            SoundManager.Instance.PlaySound("fanfare-short");
    }

    /// <summary>Whether the item is so precious that the outcome of an attempt must be saved on the server at once.</summary>
    public static bool NeedToCheckItem(ItemInfo item) => item.itemQuality == eItemQuality.S && item.reinforceLevel > MaxUncheckedLevel;

    /// <summary>Saves the game on the server and waits for the answer. If saving fails, the player is told, but the item keeps its new level.</summary>
    public static IEnumerator coSave()
    {
        DataManager data = DataManager.Instance;
        data.SaveNow();
        yield return Wait.Until(() => data.savedDataResult != eServerResult.NONE);
        if (data.savedDataResult == eServerResult.ERROR)
            Toast.Show(eToastMessage.OccurError);
    }

    /// <summary>Seconds that an attempt takes.</summary>
    public static float GetProgressTime(ItemInfo item) => item.itemQuality == eItemQuality.S ? 3f : 1f;

    /// <summary>Returns a material in the given grade. Materials with only one grade are returned in that grade.</summary>
    static ItemInfo GetMaterial(eItemID itemID, eItemQuality quality) => ItemData.Instance.GetItem(itemID, quality) ?? ItemData.Instance.GetItem(itemID)!;
}
