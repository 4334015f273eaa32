using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>Ways to a higher grade: promotion, synthesis, combination and conversion.</summary>
public sealed partial class ItemInfo
{
    public bool CanPromote() => (IsRune() || IsHeroEquipmentItem()) && !IsMaxItemQuality();
    public bool CanItemPromotion() => IsMaxReinforceLevel();
    public bool IsMaxItemQuality() => itemQuality == S;

    public void IncreaseQuality()
    {
        if (itemQuality < S)
            itemQuality++;
    }

    public int GetNeedMaterialCountForPromotion() => (int)itemQuality * 4 + 4;
    public long GetPriceForPromotion() => PriceByQuality(3000, 36_000, 90_000, 3000);

    public int GetNeedMaterialCountForSynthesis() => (int)itemQuality + 1;
    public long GetPriceForSynthesis() => PriceByQuality(3000, 36_000, 90_000, 90_000);

    public bool CanCombination() => canCombination;
    public int GetCombinationPrice() => PriceByQuality(30_000, 60_000, 150_000, 360_000);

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

    int PriceByQuality(int c, int b, int a, int s) => itemQuality switch
    {
        B => b,
        A => a,
        S => s,
        _ => c,
    };
}
