using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>A potion for the dungeons, which comes in two grades and raises two stats.</summary>
/// <param name="Effect">With a place for the share.</param>
sealed record Potion(eItemID Common, eItemID Rare, eStatType First, eStatType Second, float CommonRate, float RareRate, string Effect)
{
    public static readonly Potion[] All =
    [
        // grade C                      grade B                         raises                   by    by    so it says
        new(PortionAttackStamina,       RarePortionAttackStamina,       Attack, Stamina,         0.7f, 1.5f, "팀원들의 공격력과 체력을 {0}% 증가시킵니다."),
        new(PortionDefence,             RarePortionDefence,             Defence, MagicDefence,   0.7f, 1.5f, "팀원들의 물리, 마법 방어력을 {0}% 증가시킵니다."),
        new(PortionCriticalTough,       RarePortionCriticalTough,       Critical, Tough,         0.2f, 0.5f, "팀원들의 크리티컬과 강인함을 {0}% 증가시킵니다."),
        new(PortionHasteCriticalDamage, RarePortionHasteCriticalDamage, Haste, CriticalDamage,   0.2f, 0.5f, "팀원들의 공속과 크리티컬 데미지를 {0}% 증가시킵니다."),
        new(PortionCooltimeHit,         RarePortionCooltimeHit,         Cooltime, Hit,           0.2f, 0.5f, "팀원들의 쿨타임과 적중율을 {0}% 증가시킵니다."),
    ];

    /// <summary>Null for all that is no such potion.</summary>
    public static Potion? Find(eItemID item) => Array.Find(All, potion => potion.Common == item || potion.Rare == item);
}
