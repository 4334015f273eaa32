using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>A potion that raises two stats of the party in a dungeon. There are two items for it: a common one, and a rare one that is stronger.</summary>
/// <param name="Common">The common item, which has quality C.</param>
/// <param name="Rare">The rare item, which has quality B.</param>
/// <param name="FirstStat">The first of the two stats.</param>
/// <param name="SecondStat">The second of the two stats.</param>
/// <param name="CommonRate">The ratio by which the common item raises both stats: 0.7 is 70 %.</param>
/// <param name="RareRate">The ratio by which the rare item raises both stats.</param>
/// <param name="Effect">The text that describes the effect, with <c>{0}</c> for the percentage.</param>
sealed record Potion(eItemID Common, eItemID Rare, eStatType FirstStat, eStatType SecondStat, float CommonRate, float RareRate, string Effect)
{
    public static readonly Potion[] All =
    [
        // Common                       Rare                            FirstStat, SecondStat    CommonRate  RareRate  Effect
        new(PortionAttackStamina,       RarePortionAttackStamina,       Attack, Stamina,         0.7f, 1.5f, "팀원들의 공격력과 체력을 {0}% 증가시킵니다."),
        new(PortionDefence,             RarePortionDefence,             Defence, MagicDefence,   0.7f, 1.5f, "팀원들의 물리, 마법 방어력을 {0}% 증가시킵니다."),
        new(PortionCriticalTough,       RarePortionCriticalTough,       Critical, Tough,         0.2f, 0.5f, "팀원들의 크리티컬과 강인함을 {0}% 증가시킵니다."),
        new(PortionHasteCriticalDamage, RarePortionHasteCriticalDamage, Haste, CriticalDamage,   0.2f, 0.5f, "팀원들의 공속과 크리티컬 데미지를 {0}% 증가시킵니다."),
        new(PortionCooltimeHit,         RarePortionCooltimeHit,         Cooltime, Hit,           0.2f, 0.5f, "팀원들의 쿨타임과 적중률을 {0}% 증가시킵니다."),
    ];

    /// <summary>Finds the potion to which this item belongs; null when the item isn't such a potion.</summary>
    public static Potion? Find(eItemID item) => Array.Find(All, potion => potion.Common == item || potion.Rare == item);
}
