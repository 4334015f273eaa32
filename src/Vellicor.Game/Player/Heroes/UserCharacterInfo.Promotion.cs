/*
 * Works out what a hero's next grade costs and whether the player can pay it. CanBePromoted joins
 * the gold from GetPromotionAmount with the pairs of item and count from GetPromotionMaterials.
 * Prices follow the grade and the main server, but nothing here takes payment or raises the grade.
 */
namespace Vellicor.Game;

/// <summary>The next grade costs gold, essences and a material of the hero's job. The first one, a mission, is cheap.</summary>
public sealed partial class UserCharacterInfo
{
    ItemInfo? essenceItem, upgradeMaterialItem;

    /// <summary>
    /// Goes by the current mission, not by the hero's grade: while it lasts, every hero has the
    /// cheap price.
    /// </summary>
    static bool IsFirstPromotion => MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroPromote;
    static bool IsFirstServer => DataManager.GetMainServer() == 1;

    /// <summary>Another grade is left, and all is there that it costs.</summary>
    public bool CanBePromoted => !IsHeroMaxGrade() && DataManager.Instance.IsEnoughAsset(eAssetType.Gold, GetPromotionAmount())
        && Payment.CanPay(GetPromotionMaterials());

    public (ItemInfo Item, int Count)[] GetPromotionMaterials() =>
        [(GetUpgradeEssence(), GetUpgradeEssenceCount()), (GetUpgradeMaterial(), GetUpgradeMaterialCount())];

    public long GetPromotionAmount()
    {
        // At 3 this gives 9 * 15,000 = 135,000 gold on the first server and 27 * 20,000 = 540,000
        // on others.
        float promoted = GetGrade();
        return IsFirstPromotion ? 100 : Util.ToLong(IsFirstServer ? promoted * promoted * 15_000f : promoted * promoted * promoted * 20_000f);
    }

    public ItemInfo GetUpgradeEssence()
    {
        if (essenceItem is null)
        {
            essenceItem = ItemData.Instance.GetItem(eItemID.Essence)!;
            essenceItem.itemQuality = eItemQuality.S;
        }
        return essenceItem;
    }

    public int GetUpgradeEssenceCount() => CountForPromotion(5);

    public ItemInfo GetUpgradeMaterial() => upgradeMaterialItem ??= ItemData.Instance.GetItem(GetUpgradeMaterialItemID())!;

    public eItemID GetUpgradeMaterialItemID() => GetJob() switch
    {
        eUnitJob.Assassin or eUnitJob.Range => eItemID.AncientStone,
        eUnitJob.Buffer or eUnitJob.Mage or eUnitJob.Healer or eUnitJob.DarkMage => eItemID.SpritDead,
        _ => eItemID.DragonHeart,
    };

    public int GetUpgradeMaterialCount() => CountForPromotion(2);

    /// <summary>
    /// Rounds up before multiplying: grade 3 gives 5.196, so 6, and with factor 5 that makes 30
    /// essences, against 15 on the first server.
    /// </summary>
    int CountForPromotion(int factor) =>
        IsFirstPromotion ? 1 : factor * (IsFirstServer ? grade : (int)MathF.Ceiling(MathF.Pow(grade, 1.5f)));
}
