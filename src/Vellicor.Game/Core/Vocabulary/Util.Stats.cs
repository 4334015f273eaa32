using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>Names and descriptions of stats.</summary>
public static partial class Util
{
    /// <summary>The texts of a stat.</summary>
    /// <param name="Numbers">The numbers that are put into the description. They come from the rules that the description explains.</param>
    /// <param name="HasMinDamage">Whether the description ends with the minimum damage that each hit does.</param>
    readonly record struct StatWords(eStatType Stat, string Name, string Description, string Example, object[]? Numbers = null, bool HasMinDamage = false);

    const string AttackName = "공격력", SpellName = "주문력", AttackAndSpellName = "공격력(주문력)", MinDamage = "최소 데미지: 공격력의 {0}%";

    /// <summary>The texts of all stats by their number. The last row describes battle power, which is the sum of the first four stats.</summary>
    static readonly StatWords[] statWords =
    [
        new(Attack, AttackName,
            "공격력은 공격 시 상대의 방어력만큼 차감되어 데미지로 적용됩니다.",
            "예) 내 공격력 100, 몬스터 방어력 50일 경우 몬스터에게 50의 데미지가 적용됩니다.", HasMinDamage: true),
        new(Stamina, "체력",
            "체력은 데미지를 받은 만큼 차감되며 영웅의 현재 체력량이 0이 되면 영웅은 사망 처리됩니다.",
            "예) 데미지 100, 내 현재 체력 200일 경우 내 체력이 100이 남습니다."),
        new(Defence, "물리 방어력",
            "물리 방어력은 물리 공격 데미지를 물리 방어력의 {0}%만큼 차감시킵니다.",
            "예) 내 물리 방어력 100, 상대 물리 공격 데미지 150일 경우 내가 받는 데미지는 130입니다.", [ToLong(Unit.HeroArmorRatio * 100f)], HasMinDamage: true),
        new(MagicDefence, "마법 방어력",
            "마법 방어력은 마법 공격 데미지를 마법 방어력의 {0}%만큼 차감시킵니다.",
            "예) 내 마법 방어력 100, 상대 마법 공격 데미지 150일 경우 내가 받는 데미지는 130입니다.", [ToLong(Unit.HeroArmorRatio * 100f)], HasMinDamage: true),
        new(Resist, "상태 이상 저항력",
            "상태 이상 저항력은 스턴 등 제어 불능 상태의 지속 시간을 저항력만큼 감소시킵니다.",
            "예) 내 상태 이상 저항력 50%, 상대 스턴 스킬 지속 시간 1초일 경우 내 스턴 시간이 0.5초 감소합니다."),
        new(Evade, "회피율",
            "회피율은 적의 공격을 회피할 확률이며, 상대의 적중률에 따라 회피 판정이 결정됩니다.",
            "예) 내 회피율 50%, 상대 적중률 10%일 경우 40%의 확률로 공격을 회피합니다. "),
        new(Critical, "크리티컬 확률",
            "크리티컬 확률은 적에게 크리티컬 데미지를 입힐 확률이며, 상대의 강인함에 따라 크리티컬 판정이 결정됩니다.",
            "예) 내 크리티컬 확률 50%, 상대 강인함 10%일 경우 40% 확률로 크리티컬 데미지가 적용됩니다."),
        new(Haste, "공격 속도",
            "공격 속도는 공격 후 다음 공격까지의 대기 시간을 줄이며, {0}초까지 감소시킬 수 있습니다. 공격 동작 시간은 별도입니다.",
            "예) 내 공격 속도가 50%일 경우 기본 대기 시간인 3초에서 50%가 적용되어 1.5초로 줄어듭니다.", [DataManager.GetMinTime(Haste)]),
        new(Cooltime, "쿨타임@능력치",
            "쿨타임은 스킬의 재사용 대기 시간을 줄이는 비율입니다. 항상 최소 {0}초가 줄어들며, {1}초까지 감소시킬 수 있습니다.",
            "예) 내 쿨타임이 50%일 경우 20초의 쿨타임을 지닌 스킬은 10초의 쿨타임으로 줄어듭니다.", [SkillData.MinReduction, DataManager.GetMinTime(Cooltime)]),
        new(CriticalDamage, "크리티컬 데미지",
            "크리티컬 데미지는 크리티컬 발동 시 데미지에 추가되는 % 수치입니다.",
            "예) 내 크리티컬 데미지가 200%이고, 내가 상대에게 주는 데미지가 100일 경우 크리티컬 데미지가 적용되면 300의 데미지를 입힙니다."),
        new(Hit, "적중률",
            "적중률은 내 공격이 적중할 확률로서 적의 회피율에서 차감되어 적용됩니다.",
            "예) 내 적중률이 50%, 상대의 회피율이 80%라면 내 공격은 70%의 확률로 적중됩니다."),
        new(Tough, "강인함",
            "강인함은 내가 크리티컬 데미지를 입지 않을 확률로서 상대의 크리티컬 확률에서 차감되어 적용됩니다.",
            "예) 내 강인함이 50%, 상대의 크리티컬 확률이 80%라면 상대의 공격은 30%의 확률로 크리티컬이 적용됩니다."),
        new(DamageReduce, "물리 데미지 감소",
            "물리 데미지 감소는 내가 받을 물리 데미지류의 데미지 감소 % 수치입니다.",
            "예) 물리 데미지 감소율이 50%, 내가 받을 계산된 최종 물리 데미지가 100이라면 데미지를 50만 입습니다."),
        new(MagicDamageReduce, "마법 데미지 감소",
            "마법 데미지 감소는 내가 받을 마법 데미지류의 데미지 감소 % 수치입니다.",
            "예) 마법 데미지 감소율이 50%, 내가 받을 계산된 최종 마법 데미지가 100이라면 데미지를 50만 입습니다."),
        new(Max, "",
            "전투력은 공격력(주문력), 체력, 물리 방어력, 마법 방어력의 총합을 나타냅니다.",
            "* 이외의 스텟은 전투력에 포함되어 계산되고 있지 않습니다."),
    ];

    /// <summary>Whether a stat is a whole amount, such as attack, and not a percentage.</summary>
    public static bool IsWholeAmount(eStatType statType) => statType < Resist;

    /// <param name="combineAttack">Whether attack gets a name that also fits mages: "attack (spell power)".</param>
    public static string GetStatName(eStatType statType, bool combineAttack)
    {
        if (statType == Attack && combineAttack)
            return Locale.Text(AttackAndSpellName);

        bool isKnown = statType is >= 0 and <= Max;
        return isKnown ? Locale.Text(statWords[(int)statType].Name) : "";
    }

    /// <summary>The name of a stat for heroes of a job. The attack of mages is called spell power.</summary>
    public static string GetStatName(eStatType statType, eUnitJob job)
    {
        if (statType != Attack)
            return GetStatName(statType, combineAttack: true);

        return Locale.Text(GetUnitClass(job) == eUnitClass.Mage ? SpellName : AttackName);
    }

    public static string GetStatDescription(eStatType stat)
    {
        bool isKnown = stat >= 0 && (int)stat < statWords.Length;
        if (!isKnown)
            return "";

        StatWords words = statWords[(int)stat];
        string description = Locale.Text(words.Description, words.Numbers);
        string example = Locale.Text(words.Example);
        string text = $"{description}\r\n\r\n{example}";
        if (!words.HasMinDamage)
            return text;

        float minDamagePercent = Unit.MinDamageRatio * 100f;
        return $"{text}\r\n\r\n* {Locale.Text(MinDamage, minDamagePercent)}";
    }
}
