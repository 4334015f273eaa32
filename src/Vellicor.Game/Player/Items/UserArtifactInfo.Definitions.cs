using static Vellicor.Game.eAtlasType;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>The table of all artifacts.</summary>
public sealed partial class UserArtifactInfo
{
    // Remarks below the descriptions of some artifacts. They say in which battles or stages the effect counts.
    const string InStages = "* 스테이지 전투에서 데미지 계산 시 적용", OnlyCleared = "* 이미 클리어한 스테이지에서만 적용";

    /// <summary>An artifact. Names, descriptions and remarks are in Korean, from which they are translated.</summary>
    /// <param name="Base">The effect at the first level.</param>
    /// <param name="Increase">The effect that each further level adds.</param>
    /// <param name="MaxLevel">The highest level, or 0 for no limit.</param>
    /// <param name="Materials">The materials of a level. Each level takes the same number of each.</param>
    /// <param name="CostFactor">Multiplies the number of materials.</param>
    /// <param name="Pieces">The price of the artifact in pieces of the first material, or 0.</param>
    /// <param name="Jewels">The price of the artifact in jewels, or 0.</param>
    /// <param name="Factor">Multiplies the effect.</param>
    readonly record struct Definition(
        string Name, eAtlasType Atlas, string Icon, float Base, float Increase, int MaxLevel, eItemID[] Materials,
        int CostFactor, int Pieces, int Jewels, string Description, string Remark = "", int Factor = 1);

    /// <summary>All artifacts in the order of <see cref="eArtifactType"/>.</summary>
    static readonly Definition[] definitions =
    [
        //  name                 picture                               base    per level  max   materials                               cost  price     description
        new("고대 문서",          SpellIcon2, "y_nn03",                0.03f,  0.005f,    190,  [StrangeEgg],                           10,   10, 0,    "스테이지 클리어 시 체력 {0}% 회복"),
        // Heroes who have died come back after a won stage. This artifact gives them more health.
        new("부활의 서",          ItemIcon,   "book_cl_b_01",          0.03f,  0.005f,    175,  [StrangeEgg],                           10,   10, 0,    "스테이지 클리어 후 사망 영웅 부활 시 체력 {0}% 회복"),
        new("마법의 시계",        ItemIcon,   "earring_b_01",          0.01f,  0.01f,     30,   [DragonTeeth],                          10,   20, 0,    "게임 속도 2, 3배속 아이템 게임 속도 {0}% 증가"),
        new("돼지 저금통",        ItemIcon,   "pig_b_01",              0.02f,  0.01f,     0,    [DragonTeeth],                          10,   10, 0,    "퀘스트로 얻는 실버 획득량 {0}% 증가"),
        new("룬이 새겨진 양피지",  ItemIcon,   "rc_b_02",               0.03f,  0.01f,     50,   [EvilEssence],                          10,   10, 0,    "퀘스트 오픈 비용 {0}% 감소"),
        new("거대 가방",          ItemIcon,   "0062_bag_64",           0.3f,   0.1f,      0,    [EvilEssence],                          10,   10, 0,    "몬스터 처치 시 획득 실버 {0}% 증가"),
        new("고대의 검",          ItemIcon,   "new_sword4",            0.03f,  0.002f,    0,    [DragonWing],                           10,   10, 0,    "전사, 탱커, 기사, 어쌔신 공격력 {0}% 증가", InStages),
        new("고대의 활",          ItemIcon,   "sample_bow4",           0.03f,  0.002f,    0,    [BlackBlood],                           10,   10, 0,    "궁수 공격력 {0}% 증가", InStages),
        new("고대의 지팡이",      ItemIcon,   "Wand2_2",               0.03f,  0.002f,    0,    [MagicFlower],                          10,   10, 0,    "마법사, 힐러, 버퍼, 흑마법사 공격력 {0}% 증가", InStages),
        new("쾌속의 장화",        SpellIcon1, "0053_dash_64",          0.01f,  0.01f,     0,    [AncientStone, DragonHeart, SpritDead],  20,   0, 2000,  "스테이지 클리어 시 {0} 스테이지 건너뛰기", OnlyCleared),
        new("월드맵 던전 타이머",  UIIcon,     "speed2x_icon",          0.05f,  0.05f,     288,  [MagicFlower, DragonWing, BlackBlood],  20,   0, 2000,  "월드맵 던전 리셋 시간 단축"),
        new("황금 낚시 바늘",     SpellIcon2, "golden_fishing_needle", 0.01f,  0.01f,     0,    [StrangeEgg, DragonTeeth, EvilEssence], 5,    0, 1000,  "환생 시 낚시 바늘 손질 퀘스트 {0} 레벨로 설정", Factor: 100),
        new("마법사의 손",        UIIcon,     "hand",                  0.05f,  0.01f,     55,   [MagicFish, DragonsEye, GhostBead],     20,   0, 2000,  "스테이지에서 보물 상자 출현 시 {0}% 확률로 자동 터치"),
        new("영웅의 서",          ItemIcon,   "book_b_03",             100f,   100f,      55,   [MagicFish, DragonsEye, GhostBead],     5,    0, 1000,  "영웅들의 실버 레벨업 최대치 {0} 레벨 증가(현재 레벨업 가능 최대 레벨: {1})"),
    ];

    /// <summary>The definition of an artifact, with the differences of the present main server.</summary>
    static Definition GetDefinition(eArtifactType type)
    {
        Definition definition = definitions[(int)type];
        bool isServer1To5 = DataManager.IsMainServer1To5;
        return type switch
        {
            eArtifactType.AncientScroll when !isServer1To5 => definition with { Increase = 0.001f, MaxLevel = 150 },
            eArtifactType.ReviveBook when !isServer1To5 => definition with { Increase = 0.0015f, MaxLevel = 150 },
            eArtifactType.StageJump when !isServer1To5 => definition with { CostFactor = 30 },
            eArtifactType.AncientSword or eArtifactType.AncientBow or eArtifactType.AncientStaff when DataManager.IsFirstMainServer =>
                definition with { Increase = 0.01f },
            _ => definition,
        };
    }
}
