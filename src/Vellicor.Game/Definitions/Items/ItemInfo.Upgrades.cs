/*
 * Answers whether the item can reach a higher quality and what each way costs, always from its
 * present quality. The methods only report costs and charge nothing. IncreaseQuality changes the
 * quality alone, so ComputeStatLines must run afterwards to bring the stat lines in step.
 */
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>
/// This part of the class contains the rules and prices for getting an item of a higher quality: by promotion, synthesis, combination or conversion.
/// </summary>
public sealed partial class ItemInfo
{
    public bool CanBePromoted() => (IsRune() || IsHeroEquipmentItem()) && !IsMaxItemQuality();
    public bool IsMaxItemQuality() => itemQuality == S;

    public void IncreaseQuality()
    {
        if (itemQuality < S)
            itemQuality++;
    }

    /// <summary>
    /// Grows by four with each quality: 4 pieces at C, 8 at B and 12 at A.
    /// </summary>
    public int GetNeedMaterialCountForPromotion() => (int)itemQuality * 4 + 4;
    public long GetPriceForPromotion() => GetPriceForQuality(c: 3000, b: 36_000, a: 90_000, s: 3000);

    public int GetNeedMaterialCountForSynthesis() => (int)itemQuality + 1;
    public long GetPriceForSynthesis() => GetPriceForQuality(c: 3000, b: 36_000, a: 90_000, s: 90_000);

    public int GetCombinationPrice() => GetPriceForQuality(c: 30_000, b: 60_000, a: 150_000, s: 360_000);

    public bool CanBeConverted() => canBeConverted && itemQuality != S;
    public int GetMaterialCountForConversion() => GetMaterialCountForConversion(itemQuality);
    public int GetMaterialCountForConversion(eItemQuality quality) => quality is C or B or A ? 10 : 0;

    public int GetGoldForConversion() => itemQuality switch
    {
        C => 5,
        B => 50,
        A => 500,
        _ => 0,
    };

    /// <summary>
    /// Any quality other than B, A or S gets the price for C.
    /// </summary>
    int GetPriceForQuality(int c, int b, int a, int s) => itemQuality switch
    {
        B => b,
        A => a,
        S => s,
        _ => c,
    };
}
