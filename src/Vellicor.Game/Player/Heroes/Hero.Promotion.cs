/*
 * Works out what a hero's next grade costs and whether the player can pay it, without charging
 * anything or raising the grade. CanBePromoted joins the grade limit, the gold price and the
 * material list. Prices and counts grow with the present grade, on a curve that depends on the
 * server.
 */
namespace Vellicor.Game;

/// <summary>
/// The price of a hero's promotion: gold, essences and a material that depends on the job. The first promotion, which a mission asks for, is cheap.
/// </summary>
public sealed partial class Hero
{
    ItemInfo? essenceItem, upgradeMaterialItem;

    /// <summary>
    /// Depends on the player's current mission, not on the hero, so the low price applies to every
    /// hero while that mission is current.
    /// </summary>
    static bool IsFirstPromotion => MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroPromote;

    public bool CanBePromoted => !IsHeroMaxGrade() && DataManager.Instance.IsEnoughAsset(eAssetType.Gold, GetPromotionPrice())
        && Payment.CanPay(GetPromotionMaterials());

    public (ItemInfo Item, int Count)[] GetPromotionMaterials() =>
        [(GetUpgradeEssence(), GetUpgradeEssenceCount()), (GetUpgradeMaterial(), GetUpgradeMaterialCount())];

    /// <summary>The price of the next grade in gold.</summary>
    public long GetPromotionPrice()
    {
        const int priceOfFirstPromotion = 100;

        if (IsFirstPromotion)
            return priceOfFirstPromotion;

        float presentGrade = GetGrade();
        // At grade 3 this gives 9 × 15,000 = 135,000 gold on the first main server and 27 × 20,000
        // = 540,000 elsewhere.
        return DataManager.IsFirstMainServer
            ? Util.ToLong(presentGrade * presentGrade * 15_000f)
            : Util.ToLong(presentGrade * presentGrade * presentGrade * 20_000f);
    }

    public ItemInfo GetUpgradeEssence()
    {
        if (essenceItem is null)
        {
            ItemInfo copyFromCatalogue = ItemData.Instance.GetItem(eItemID.Essence)!;
            copyFromCatalogue.itemQuality = eItemQuality.S;
            essenceItem = copyFromCatalogue;
        }
        return essenceItem;
    }

    public int GetUpgradeEssenceCount() => GetMaterialCount(factor: 5);

    /// <summary>
    /// Kept after the first call, so it relies on the hero's job staying the same.
    /// </summary>
    public ItemInfo GetUpgradeMaterial() => upgradeMaterialItem ??= ItemData.Instance.GetItem(GetUpgradeMaterialItemID())!;

    public eItemID GetUpgradeMaterialItemID() => GetJob() switch
    {
        eUnitJob.Assassin or eUnitJob.Range => eItemID.AncientStone,
        eUnitJob.Buffer or eUnitJob.Mage or eUnitJob.Healer or eUnitJob.DarkMage => eItemID.SpritDead,
        _ => eItemID.DragonHeart,
    };

    public int GetUpgradeMaterialCount() => GetMaterialCount(factor: 2);

    int GetMaterialCount(int factor)
    {
        if (IsFirstPromotion)
            return 1;

        // Rounding up comes before multiplying: at grade 3, 3^1.5 ≈ 5.2 becomes 6, so factor 5
        // gives 30, against 15 on the first main server.
        return factor * (DataManager.IsFirstMainServer ? grade : (int)MathF.Ceiling(MathF.Pow(grade, 1.5f)));
    }
}
