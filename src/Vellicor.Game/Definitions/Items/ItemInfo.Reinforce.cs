using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>Raising the reinforce level: how far, with what and how likely.</summary>
public sealed partial class ItemInfo
{
    internal const int ItemLimitLevel = 80;

    /// <summary>The highest reinforce level of items with grade C, B or A.</summary>
    public const int MaxLevelBelowGradeS = 5;

    /// <summary>Up to this level, items are reinforced with ordinary materials.</summary>
    internal const int MaxLevelOfOrdinaryMaterials = 30;

    /// <summary>Up to this level, items need neither a third material nor reinforced blessing jewels.</summary>
    internal const int MaxLevelWithoutLateMaterials = 60;

    /// <summary>The materials for equipment of a kind: ordinary ones up to level 29, reinforced ones from there on.</summary>
    readonly record struct ReinforceMaterials(eItemID Ordinary, eItemID Reinforced);

    static readonly ReinforceMaterials
        forWeapons = new(Metal, ReinforcedMetal),
        forLightArmor = new(Fabric, ReinforcedFabric),
        forHeavyArmor = new(eItemID.Panel, ReinforcedPanel),
        forJewels = new(JewelPiece, ReinforcedJewelPiece),
        forOthers = new(Powder, ReinforcedPowder);

    public static int GetItemLimitLevel() => ItemLimitLevel;
    public int GetReinforceMaxLevelForUpgradeForItemBook() => ItemLimitLevel;

    /// <param name="applyLimitLevel">Whether the player's own limit counts, which rises with play.</param>
    public int GetReinforceMaxLevelForUpgrade(bool applyLimitLevel)
    {
        if (itemQuality != S)
            return MaxLevelBelowGradeS;
        if (DataManager.GetMainServer() == 1)
            return IsWeapon() || IsArmor() ? ItemLimitLevel : 60;
        return applyLimitLevel && DataManager.GetServerGroup() < 5 ? DataManager.Instance.userData.GetReinforceLimitLevel() : ItemLimitLevel;
    }

    public bool CanReinforce(bool applyLimitLevel) => IsEquipmentItem() && reinforceLevel < GetReinforceMaxLevelForUpgrade(applyLimitLevel);

    public bool IsMaxReinforceLevel() => reinforceLevel >= GetReinforceMaxLevelForUpgrade(applyLimitLevel: true);

    public eItemID GetMaterialForReinforce()
    {
        ReinforceMaterials materials =
            IsWeapon() ? forWeapons :
            IsArmor() ? armorType is eArmorType.Fabric or eArmorType.Leather ? forLightArmor : forHeavyArmor :
            IsJewel() ? forJewels : forOthers;
        return reinforceLevel < MaxLevelOfOrdinaryMaterials ? materials.Ordinary : materials.Reinforced;
    }

    public eItemID GetMaterialType2ForReinforce() => IsWeapon() ? PurifiedCrystal : BrilliantIceCrystal;

    /// <summary>Only there the cube or the special market has what the highest levels take besides.</summary>
    internal static bool HasLateMaterials => DataManager.GetServerGroup() <= 2 || DataManager.CanOpenNewContent();

    public eItemID GetBlessingJewelItemID() =>
        HasLateMaterials && reinforceLevel >= MaxLevelWithoutLateMaterials ? ReinforcedBlessingJewel : BlessingJewel;

    public int GetNeedMaterialCountForReinforce()
    {
        int count = (int)MathF.Floor(MaterialFactorForReinforce(others: 2f) * (reinforceLevel + 1) + 1f);
        return DataManager.GetServerGroup() < 5 ? count : (int)MathF.Floor(count * (IsLateServer ? 2f : 1.5f));
    }

    public int GetNeedMaterialType2CountForReinforce()
    {
        float need = (MaterialFactorForReinforce(others: 1f) * (reinforceLevel + 1) + 1f) * 0.5f;
        int count = Math.Max(1, (int)MathF.Floor(IsWeapon() ? need : need * 0.5f));
        return DataManager.GetServerGroup() < 5 ? count : (int)MathF.Floor(count * 1.5f);
    }

    public int GetNeedEssenceCountForReinforce()
    {
        float factor = IsRune() || IsWeapon() ? 1.5f : 1f;
        int count = (int)MathF.Ceiling(factor * ((reinforceLevel + 1) * Math.Clamp((int)itemQuality, 1, 2)) + 2f);
        return !IsLateServer ? count : count * (IsRune() ? 5 : IsWeapon() ? 4 : 3);
    }

    /// <summary>From its least value to 1.</summary>
    public float GetSuccessRateForReinforce()
    {
        float harder = IsWeapon() ? 0.01f * (int)itemQuality + 0.02f : 0f;
        int next = reinforceLevel + 1;
        var (rate, least) = itemQuality switch
        {
            // The first attempt always succeeds.
            C => (1f - (harder + 0.03f) * reinforceLevel, 0.05f),
            B => (1f - (harder + 0.05f) * next, 0.05f),
            A => (1f - (harder + 0.1f) * next, 0.05f),
            S when DataManager.GetMainServer() == 1 => (1f - 0.05f * next, 0.05f),
            S when DataManager.GetServerGroup() <= 4 => (1f - 0.02f * next, 0.01f),
            S when IsArmor() => (1f - 0.03f * next, 0.03f),
            S => (1f - 0.08f * next, 0.01f),
            _ => (1f, 1f),
        };
        return Math.Clamp(rate, least, 1f);
    }

    /// <summary>Each failed attempt makes the next one likelier, by this many percent in all.</summary>
    public int GetFailedPlusPercentForReinforce() => itemQuality switch
    {
        B => failedCount * 4,
        A => failedCount * 3,
        S => Math.Clamp(failedCount * 2, 0, (DataManager.GetServerGroup(), reinforceLevel) switch
        {
            ( <= 4, _) => 10,
            (_, < 30) => 30,
            (_, < 40) => 20,
            (_, < 50) => 15,
            _ => 10,
        }),
        _ => failedCount * 5,
    };

    public int GetSuccessPercentForReinforce(bool withOutFailedPlus) =>
        (int)MathF.Floor(GetSuccessRateForReinforce() * 100f) + (withOutFailedPlus ? 0 : GetFailedPlusPercentForReinforce());

    /// <summary>Gold for one attempt, in whole thousands.</summary>
    public long GetPriceForReinforce()
    {
        long price = Util.ToLong(MathF.Pow(reinforceLevel, 2.2f) * 5000f + 10_000f);
        return price - price % 1000;
    }

    /// <param name="others">What counts for neither runes nor weapons on the servers of other editions.</param>
    float MaterialFactorForReinforce(float others)
    {
        int server = DataManager.GetMainServer();
        if (server == 1)
            return IsRune() || IsWeapon() ? 1.5f : 1f;
        if (!DataManager.IsOriginalVersion())
            return IsRune() ? 1.5f : IsWeapon() ? 2f : others;
        return IsRune() ? server switch { <= 20 => 1.5f, <= 25 => 3f, _ => 5f }
            : IsWeapon() ? server <= 25 ? 2f : 4f
            : 1f;
    }

    /// <summary>Where materials are found and needed in larger numbers.</summary>
    static bool IsLateServer => DataManager.IsOriginalVersion() && DataManager.GetMainServer() > 25;
}
