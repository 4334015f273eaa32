using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>Ways to a higher grade: promotion, synthesis, combination and conversion.</summary>
public sealed partial class ItemInfo
{
    public bool CanPromote() => (IsRune() || IsHeroEquipmentItem()) && itemQuality != S;
    public bool CanItemPromotion() => IsMaxReinforceLevel();
    public bool IsMaxItemQuality() => itemQuality == S;

    public void IncreaseQuality()
    {
        if (itemQuality < S)
            itemQuality++;
    }

    public int GetNeedMaterialCountForPromotion() => (int)itemQuality * 4 + 4;

    public int GetNeedMaterialCountForSynthesis() => (int)itemQuality + 1;

    public bool CanConvert() => canConvert && itemQuality != S;
    public int GetMaterialAmountForConvert() => GetMaterialAmountForConvert(itemQuality);
    public int GetMaterialAmountForConvert(eItemQuality quality) => quality is C or B or A ? 10 : 0;

    public int GetGoldAmountForConvert() => itemQuality switch
    {
        C => 5,
        B => 50,
        A => 500,
        _ => 0,
    };
}
