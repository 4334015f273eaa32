/*
 * Holds the Korean texts that tests use to name buttons, and looks for a button below a given part
 * of the screen. A constant is not compared as it stands: HasCaption first sends it through
 * Locale.Text, then compares the result with the button's whole caption, so the same constant
 * works in whichever language is set. The finders differ only in the condition they pass to
 * FindFirst, which returns the first match or throws. PlayersWords builds on HasCaption for its
 * own stricter search, and supplies the exception for a missing button here.
 */
namespace Vellicor.Testing;

/// <summary>
/// The captions by which tests find buttons. The game's texts are written in Korean, and <see cref="Locale.Text(string)"/> translates them for the player.
/// </summary>
public static class Captions
{
    /// <summary>
    /// These are compile-time constants, so attributes and default arguments can use them. The
    /// compiler copies their values into the calling assembly, which therefore has to be rebuilt
    /// after a text changes.
    /// </summary>
    public const string Achievements = "업적";
    public const string Activate = "활성화";
    public const string Add = "추가";
    public const string AddSlots = "슬롯 확장";
    public const string Alchemy = "연금술";
    public const string All = "모두";
    public const string Apply = "적용";
    public const string Approve = "승인";
    public const string ArtifactShop = "유물 상점";
    public const string AtOnce = "즉시";
    public const string AutomateQuest = "자동 퀘스트";
    public const string Battle = "전투";
    public const string Block = "차단하기";
    public const string Buy = "구입";
    public const string Cancel = "취소";
    public const string CancelIslandBattles = "자원섬 점령전 참여 취소";
    /// <summary>
    /// The Korean word also occurs inside ChangeDevice, ChangeOtherPlayers and ChangeSettings.
    /// Whole texts are compared, so a search for this one doesn't stop at those longer captions.
    /// </summary>
    public const string Change = "변경";
    public const string ChangeDevice = "디바이스 변경";
    public const string ChangeOtherPlayers = "유저 변경";
    public const string ChangeSettings = "변경하기";
    public const string CheckCoupon = "쿠폰 확인";
    public const string Choose = "선택";
    /// <summary>
    /// If three visible rows each have this caption, part.FindButton throws and reports 3 buttons,
    /// so pick the row with Find first. FindVisibleButton would return the first of the three.
    /// </summary>
    public const string Claim = "받기";
    public const string ClaimAll = "모두 받기";
    public const string ClaimByMail = "메일로 받기";
    public const string ClaimDouble = "2배 받기";
    public const string ClearAll = "모두 비우기";
    public const string Collect = "수거";
    public const string ConfirmHeroesOfSeason = "이번 시즌 참가 영웅 결정";
    public const string Convert = "변환";
    public const string ConvertAll = "모두 변환";
    public const string CreateSocket = "소켓 생성";
    public const string DamageRadius = "데미지 반경";
    public const string Credits = "크레딧";
    public const string Deactivate = "비활성화";
    public const string DefenceLog = "방어 로그";
    public const string DeleteAccount = "계정 삭제";
    public const string Discard = "버리기";
    public const string Dismantle = "분해";
    public const string DismantleItems = "아이템 분해";
    public const string Done = "완료";
    public const string Download = "다운로드";
    public const string EnterDungeon = "던전 입장";
    public const string Equip = "장착";
    public const string EquipAutomatically = "자동 장착";
    public const string ExcludeItems = "분해 제외 아이템 설정";
    public const string Expand = "확장";
    public const string ExpandStorage = "창고 확장";
    public const string Expel = "추방";
    public const string Free = "무료";
    /// <summary>
    /// The line break belongs to the text that goes to Locale.Text, and nothing here evens out line
    /// endings, so "\r\n" must stay. Error messages show a space in its place, so don't copy a
    /// caption from them.
    /// </summary>
    public const string HandOverMastership = "길드 마스터\r\n위임";
    public const string HeroCatalogue = "영웅 도감";
    public const string HeroEquipment = "영웅 장비";
    public const string Hire = "고용";
    public const string Info = "정보";
    public const string InsertJewel = "보석 장착";
    public const string JoinAtOnce = "즉시 가입";
    public const string JoinIslandBattles = "점령전 참가";
    public const string LeaveGuild = "탈퇴";
    public const string LevelUp = "레벨업";
    public const string Make = "제작";
    public const string MasterResearch = "길드 마스터 연구";
    public const string Max = "최대";
    public const string MaximizeBaseStats = "기본 스텟\r\n최대화";
    public const string MaximizeStats = "스텟 최대화";
    public const string MaxLevel = "최대 레벨";
    public const string MemberResearch = "길드원 연구";
    public const string NewAccount = "새 계정 생성";
    public const string NextPage = "다음";
    public const string OK = "확인";
    public const string Open = "오픈";
    public const string OpenNewsPage = "새 소식 페이지 열기";
    public const string OpenQuest = "퀘스트 오픈";
    /// <summary>
    /// Differs from ReinforceRepeatedly only by the last word there. With the two mixed up, the
    /// search misses the button, because part of a caption is no match.
    /// </summary>
    public const string OpenRepeatedReinforcing = "연속 강화";
    public const string PayAndSendGifts = "결제 및 선물하기";
    public const string PlaceAutomatically = "자동 배치";
    public const string PreviousPage = "이전";
    public const string Promote = "승급";
    /// <summary>
    /// The whole string, including "@" and what follows it, is handed to Locale.Text, so it is a
    /// different key from Promote. Without that ending, the search would be the one for Promote.
    /// </summary>
    public const string PromoteItem = "승급@아이템";
    public const string Purchase = "구매하기";
    public const string RaiseReinforceLimit = "최대 아이템 강화 한계 레벨 업그레이드";
    public const string Ranking = "랭킹";
    public const string Rebirth = "환생";
    public const string Reinforce = "강화";
    public const string ReinforceAtOnce = "즉시 강화";
    public const string ReinforceRepeatedly = "연속 강화 시작";
    public const string Remove = "삭제";
    public const string RemoveJewel = "보석 장착 해제";
    public const string Reset = "초기화";
    public const string Retry = "다시 시도";
    public const string Save = "저장";
    public const string Search = "검색";
    public const string SearchGuild = "길드 검색";
    public const string SearchPvP = "PvP 검색";
    public const string SelectAutomatically = "자동 선택";
    public const string SelectMaterialsAutomatically = "재료\r\n자동 선택";
    public const string SendMessage = "문의 전송하기";
    public const string SetEliteMembers = "정예 멤버 설정";
    public const string SetFilter = "필터 설정";
    public const string SetFormationAutomatically = "진형 자동 설정";
    public const string SetNickname = "닉네임 설정";
    public const string SetUserInfo = "유저 정보 설정";
    public const string ShowRespect = "경외심 표현하기";
    public const string SignOutOfGameService = "구글 플레이 로그아웃";
    public const string SkipMissions = "미션 패스";
    public const string Smithy = "대장간";
    public const string Spin = "돌리기";
    public const string StartAutomaticLevelUp = "자동 레벨업 시작";
    public const string StartBattle = "전투 시작";
    public const string StartDismantling = "자동 아이템 분해 시작";
    public const string StartTestMatch = "연습 대전";
    public const string StartTraining = "훈련 시작";
    public const string Storage = "창고";
    public const string Synthesize = "합성";
    public const string TestChance = "현재 강화 확률 테스트";
    public const string Unblock = "차단 해제";
    public const string Unequip = "장착 해제";
    public const string Upgrade = "업그레이드";
    public const string WatchVideos = "안내 영상 보기";

    /// <summary>Whether a button bears a caption in the player's language.</summary>
    public static bool HasCaption(this KitButton button, string caption) => button.Caption?.Text == Locale.Text(caption);

    // The methods below find the first button, whatever follows. The player's words take their place: part.Touch(…) and part.FindButton(…).

    /// <summary>Finds the first button with a caption, visible or not.</summary>
    public static KitButton FindButton(SceneObject parent, string caption) => FindFirst(parent, caption, button => button.HasCaption(caption));

    /// <summary>Finds the first visible button with a picture instead of a caption.</summary>
    public static KitButton FindIconButton(SceneObject parent, string icon) =>
        FindFirst(parent, icon, button => button.Object.IsActive && button.Icon?.SpriteName == icon);

    /// <summary>
    /// Skips buttons that are switched off, which FindButton above may return. Unlike
    /// part.FindButton, it doesn't object to several matches, so a test that relies on it can get a
    /// button from another row without notice.
    /// </summary>
    public static KitButton FindVisibleButton(SceneObject parent, string caption) =>
        FindFirst(parent, caption, button => button.Object.IsActive && button.HasCaption(caption));

    /// <summary>
    /// The condition alone decides what is found; the name only goes into the error message.
    /// "First" means the order in which GetComponentsInChildren yields the buttons. The search runs
    /// once and lets no frame pass, whereas part.Touch waits up to a second for a button to appear.
    /// Callers never get null: without a match it throws, and the message lists the visible buttons
    /// only.
    /// </summary>
    static KitButton FindFirst(SceneObject parent, string name, Func<KitButton, bool> isWanted) =>
        parent.GetComponentsInChildren<KitButton>().FirstOrDefault(isWanted) ?? throw PlayersWords.CreateMissingButtonException(parent, name);
}
