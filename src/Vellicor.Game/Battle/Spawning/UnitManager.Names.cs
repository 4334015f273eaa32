using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

/// <summary>This part of the class contains the names of the monsters in the dungeons of the world map.</summary>
public sealed partial class UnitManager
{
    static readonly Dictionary<eUnitID, string> monsterNames = new()
    {
        [Efraim] = "다크 어쌔신",           [Xxcrab] = "거대 게",
        [Slitherblade] = "슬리셔",          [Heavyprotector] = "중갑병",
        [Armouredtroll] = "트롤킹",         [Warriortt] = "거북 전사",
        [Bloodwarrior] = "광전사",          [Major] = "나가 족장",
        [Brazierimp] = "임프",              [Boneshooter] = "본 슈터",
        [Decimator] = "중갑 학살자",        [Forestwardenbow] = "이교도 궁수",
        [Eldercactosewose] = "선인장",      [Horsearcher] = "기마 궁수",
        [Emperor] = "엠페러",               [Hummingbird] = "석궁병",
        [Forager] = "킹크랩",               [Hunternewx] = "나가 헌터",
        [Gargantuanclam] = "거대 조개",     [Marksmanewx] = "나가 궁수",
        [Goblinking] = "고블린 킹",         [Soulshooter] = "소울 슈터",
        [Golem] = "스톤 골렘",              [Xoverlordbow] = "오크 정예 궁수",
        [Greateogre] = "오거",              [Maiden] = "나가 마법사",
        [Prowler] = "여도적",               [Sorceressmn] = "나가 마술사",
        [Siegeyeti] = "공성 설인",          [Elderlichlord] = "엘더 리치",
        [Sylphxx] = "실프",                 [Warlockx] = "워락",
        [Tyrserker] = "버서커",             [White] = "나가 제사장",
        [Unicorn] = "유니콘",               [Cleric] = "이교도 사제",
        [Prophetoflight] = "이교도 대사제", [Eldershaman] = "샤먼",
    };

    /// <summary>The name of a monster in the player's language. Monsters that aren't in the table are called by the name of their id.</summary>
    public static string GetUnitName(eUnitID unitID) => monsterNames.TryGetValue(unitID, out string? name) ? Locale.Text(name) : unitID.ToString();
}
