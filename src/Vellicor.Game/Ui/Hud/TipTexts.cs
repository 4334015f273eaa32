namespace Vellicor.Game;

/// <summary>The texts of all tips about the game, and those about the resource islands.</summary>
static class TipTexts
{
    /// <summary>The tips about the game. The bar below the battle only shows the first line of each tip, the window shows all lines.</summary>
    static readonly string[][] tips =
    [
        [Util.RebirthPointUse,
            "환생을 하면 영웅 레벨과 퀘스트, 그리고 보유 실버가 초기화됩니다.",
            "하지만 이외의 데이터는 그대로 유지되며, 특히 환생 후 얻는 환생 포인트로 영웅을 영구적으로 강화할 수 있습니다."],
        ["축약 단위로 표시되는 값들 중 a는 1,000 단위, b는 1,000,000 단위, c는 1,000,000,000 단위 등으로 축약되어 표시됩니다.",
            "예를 들어 10.2a는 10,200, 50.0b는 50,000,000을 축약해서 나타냅니다."],
        ["퀘스트를 통해 실버를 얻고 영웅 레벨업을 시켜 보세요."],
        ["환생은 {0} 스테이지 이상에서 무료로 할 수 있습니다."],
        ["스테이지에서 모든 영웅이 전멸하면 이전 스테이지로 돌아가고 모든 영웅이 부활합니다."],
        ["스테이지에서 죽은 영웅은 다음 스테이지에서 체력 {1}%를 회복한 상태로 부활합니다.",
            "부활 시 체력 회복량은 유물 아이템으로 증가시킬 수 있습니다."],
        ["환생 시 클리어한 스테이지 레벨에 따라 환생 포인트를 더 많이 얻을 수 있습니다."],
        ["아이템의 종류는 룬 아이템, 장비 아이템, 재료 아이템이 있습니다.",
            "룬 아이템은 룬 슬롯에 장착하면 모든 영웅에게 효과가 적용되며, 장비 아이템은 영웅별로 장착할 수 있습니다. 그리고 재료 아이템은 영웅 승급, 아이템 제작 및 업그레이드 등에 사용됩니다."],
        ["아이템의 등급 순서는 [FFFFFF]C등급[-] → [00FF00]B등급[-] → [FFDB00]A등급[-] → [D070FF]S등급[-]이 있습니다.",
            "아이템 등급 업그레이드는 합성 및 승급을 통해 가능합니다."],
        ["방어구의 종류는 천, 가죽, 사슬, 판금이 있고 머리, 가슴, 다리, 손, 발 부위별로 착용 가능합니다.",
            "- 마법사, 힐러: 천 계열 방어구 착용 가능",
            "- 사냥꾼, 버퍼: 천, 가죽 계열 착용 가능",
            "- 전사, 어쌔신: 천, 가죽, 사슬 계열 착용 가능",
            "- 탱커, 나이트: 모든 계열 착용 가능"],
        ["월드맵의 유저 목록은 {2}시간 이후 자동 변경되며, 최고 스테이지가 나와 비슷한 {3}명의 유저들 목록으로 갱신됩니다."],
        ["월드맵의 유저들은 스테이지를 클리어하면 골드 선물을 남깁니다. 선물을 받아야 다음 선물이 쌓이기 시작합니다."],
        ["월드맵의 던전에서는 월드맵의 유저들과 팀을 이루어 전투합니다."],
    ];

    /// <summary>A note below texts which say that island heroes can't fight elsewhere.</summary>
    internal const string RaidsAreOpenText = "레이드에는 출전할 수 있습니다.";

    /// <summary>The tips about the resource islands. If a tip has a second text, it is shown in parentheses after the first.</summary>
    static readonly string[][] islandTips =
    [
        ["참여하기 위해 최소 1명, 최대 {0}명의 영웅을 선택해야 하며, 한 번 선택한 영웅들은 시즌이 끝날 동안 스테이지 및 PvP, 던전 등에서 중복으로 선택해 사용할 수 없습니다.", RaidsAreOpenText],
        ["자원섬 점령전 시즌에 참여하기 위해 기존의 팀 편성 UI의 자원섬 탭에서 배치한 최대 {0}명의 영웅들로 자원섬을 점령하기 위한 공격 및 점령한 섬을 다른 유저의 공격으로부터 방어할 수 있습니다.(방어 시 시즌 참여 시 선택된 영웅들로 자동 방어)"],
        ["시즌 참여 시 선택한 영웅들은 시즌 중 장비 교체 혹은 팀 편성, 영웅의 승급, 강화 레벨 등을 변경할 수 없습니다."],
        ["시즌 참여 중인 자원섬 영웅들의 팀 편성을 변경하기 위해서는 자원섬 시즌 참여 취소를 해야 하며, 취소 시 이미 점령 중인 자원섬의 점령권은 해제됩니다. 그리고 자원섬으로 팀 편성된 영웅들의 실버 레벨은 초기화됩니다."],
        ["시즌 참여 취소 티켓은 시즌별로 {1}회가 기본 제공되며 추가 티켓은 상점 등에서 구매할 수 있습니다."],
        ["자원섬 점령전에 배치된 영웅들은 룬 효과를 받지 못합니다."],
        ["자원섬 내 메뉴에서 다른 유저 정보 보기 시 자원섬에 배치된 영웅이 유저 정보에 표시됩니다."],
        ["섬마다 지정된 최대 인원수까지 점령 가능하며, 하나의 자원섬이 최대 인원수에 도달하기 전까지는 유저는 몬스터 혹은 점령한 다른 유저와 전투를 선택해 점령 가능하며, 최대 인원수에 도달하면 다른 유저와의 전투만을 통해 점령 가능합니다."],
        ["자원섬을 점령한 경우 공격자는 기본적으로 최대 {2}시간 다른 유저의 공격으로부터 보호됩니다.(다른 유저가 공격 불가)", "시즌마다 첫 점령 성공 시에만 쉴드 무료 제공"],
        ["추가 쉴드 아이템은 상점 등에서 구매할 수 있습니다."],
        ["자원섬 점령은 유저당 한 섬만 점령 가능하며 자원섬 티켓을 통해 자유롭게 다른 자원섬 점령전을 시도할 수 있습니다."],
        ["자원섬 점령전이 가능한 자원섬 티켓은 매일 {3}개가 충전됩니다.", "남은 티켓은 다음 날 사라집니다."],
        ["추가 자원섬 티켓은 상점 등에서 구매할 수 있습니다."],
        ["내가 점령한 자원섬을 다른 유저의 공격으로 인해 뺏길 경우 퀘스트 알림 메시지처럼 자원섬 전투 알림 메시지로 유저에게 표시됩니다."],
        ["자원섬의 몬스터 밸런싱 및 보상, 자원섬마다 최대 수용 인원은 시즌마다 추가 밸런싱을 통해 수정될 수 있습니다."],
        ["자원섬을 점령하면 1시간마다 골드, 광석 등의 자원이 자동으로 채취되어 자원섬 임시 창고에 보관되며, 자원섬의 레벨이 높을수록 더 많은 양의 자원을 채취할 수 있습니다."],
        ["오프라인 시에도 자원섬을 점령 중이라면 자원을 채취할 수 있습니다.", "자원섬 임시 창고가 가득 찰 때까지이며, 처음에는 {4}시간입니다."],
        ["자원섬 임시 창고의 최대 보관량은 보석을 통해 확장 가능합니다."],
    ];

    /// <summary>The numbers for the placeholders <c>{0}</c>, <c>{1}</c> and so on in <see cref="tips"/>.</summary>
    static readonly object[] tipNumbers =
    [
        UserData.CAN_REBIRTH_STAGE,
        (int)MathF.Round(100f * UnitManager.RevivalRatio),
        CommonDefinition.STAGE_OTHER_USER_HOUR,
        CommonDefinition.STAGE_OTHER_USER_COUNT,
    ];

    /// <summary>The numbers for the placeholders in <see cref="islandTips"/>.</summary>
    static readonly object[] islandNumbers =
    [
        Formation.PositionCount,
        CommonDefinition.ISLAND_CANCEL_TICKET_COUNT_PER_SEASON,
        CommonDefinition.ISLAND_FREE_SHIELD_HOUR,
        CommonDefinition.ISLAND_TICKET_COUNT_PER_DAY,
        UserData.FirstBoxes,
    ];

    public static int TipCount => tips.Length;

    /// <summary>Returns the first line of a tip about the game.</summary>
    public static string GetShortTip(int index) => Translate(tips[index][0]);

    public static int GetCount(eTipType type) => type == eTipType.IslandHelp ? islandTips.Length : tips.Length;

    public static string GetText(eTipType type, int index)
    {
        if (type == eTipType.IslandHelp)
            return GetIslandTip(index);
        return string.Join("\r\n", tips[index].Select(Translate));
    }

    static string GetIslandTip(int index)
    {
        string[] texts = islandTips[index];
        string text = Locale.Text(texts[0], islandNumbers);
        return texts.Length == 1 ? text : Phrase.WithNote(text, Locale.Text(texts[1], islandNumbers));
    }

    static string Translate(string koreanText)
    {
        string text = Locale.Text(koreanText, tipNumbers);
        bool isTooltipOfRebirthPoints = koreanText == Util.RebirthPointUse;    // A tooltip doesn't contain the name of what it explains.
        if (!isTooltipOfRebirthPoints)
            return text;
        string name = Util.GetAssetName(eAssetType.RebirthPoint);
        return Phrase.NameAndValue(name, text);
    }
}
