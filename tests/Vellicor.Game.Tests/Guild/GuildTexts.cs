/*
 * Holds the Korean source texts by which tests find the buttons, tabs and messages of the guild's
 * windows. Helpers such as TouchTab pass a constant through Locale.Text and compare the result
 * with what a label shows, so a constant has to match the game's own source text in each letter,
 * space, full stop and line break. Where a text contains {0}, a number or name has to be filled in
 * before it can equal a label.
 */
namespace Vellicor.Game.Tests;

/// <summary>Captions and messages of the guild's windows. Like all of the game's texts, they are written in Korean and translated for the player.</summary>
static class GuildTexts
{
    // Captions of buttons and tabs
    public const string ApplicantsTab = "가입 관리";
    public const string AttendanceTab = "출석 정보";
    public const string BattlesTab = "전투 정보";
    public const string Deny = "거부";
    public const string ExperienceTab = "경험치 로그";
    /// <summary>
    /// OwnGuild touches this button after it has typed the name and picked an emblem.
    /// CreateOwnGuild means nearly the same in another Korean word, so the two can't be exchanged.
    /// </summary>
    public const string FoundGuild = "길드 생성";
    public const string CreateOwnGuild = "길드 창설";
    public const string HomeOfGuildTab = "길드 홈";
    public const string ListOfMembersTab = "길드원 목록";
    public const string MasterResearchTab = "길드 마스터 연구";
    public const string MemberResearchTab = "길드원 연구";
    /// <summary>
    /// TouchTab takes the single label that starts with the translated caption, so that a number
    /// may follow it. Two tabs of one window whose captions begin with this text would make it
    /// throw.
    /// </summary>
    public const string MembersTab = "길드원 관리";
    public const string SaveDefence = "기본 방어 진형 설정";
    public const string ResearchIsLocked = "연구 대기";
    public const string RewardsTab = "보상 정보";
    public const string SettingsTab = "길드 관리";
    public const string StartResearch = "연구 시작";
    public const string StopResearch = "연구 중단";

    // Names of guilds
    public const string GuildNameIsRefused = "사용할 수 없는 길드명입니다.";
    /// <summary>
    /// {0} is the beginning of the name, as far as it is accepted, and not a number of letters.
    /// </summary>
    public const string GuildNameIsTooLong = "길드명이 너무 깁니다. 여기까지만 입력할 수 있습니다: {0}";
    public const string GuildNameIsTooShort = "길드명이 너무 짧습니다.";
    public const string NoSpaces = "공백은 포함될 수 없습니다.";
    public const string NoSpecialLetters = "특수 문자는 입력할 수 없습니다.";

    // Founding, joining and leaving
    public const string ApplicationIsSent = "길드 가입 신청을 완료했습니다.";
    public const string ChooseEmblemFirst = "길드 마크를 선택해주세요.";
    public const string GuildIsFounded = "길드 생성을 완료했습니다.";
    /// <summary>
    /// {0} is the greatest number of members, not the present one.
    /// </summary>
    public const string GuildIsFull = "길드원 정원 초과.(최대 길드원 수: {0}명)";
    public const string GuildIsJoined = "길드 가입이 완료되었습니다.";
    public const string GuildIsLeft = "길드 탈퇴를 완료했습니다.";
    public const string GuildWouldDisappear = "마지막 길드원이 탈퇴하면 길드가 사라집니다.";
    public const string IsAlreadyInGuild = "이미 길드에 가입했습니다.";
    /// <summary>
    /// The line break is part of the text. {0} counts hours, as in WaitHoursBeforeJoining, but this
    /// is the question before leaving and that one the notice afterwards.
    /// </summary>
    public const string LeaverMustWaitHours = "길드를 탈퇴할까요?\r\n길드를 탈퇴하면 {0}시간 동안 길드 개설 및 가입이 불가능합니다.";
    public const string LeaverLosesBonuses = "길드 보너스와 진행 중인 시즌의 보상을 잃습니다.";
    public const string NewGuildCostsJewels = "새 길드를 창설하려면 보석 {0}개가 필요합니다.";
    public const string StrongestMemberWouldLead = "가장 강한 길드원이 새 길드 마스터가 됩니다.";
    public const string WaitHoursBeforeJoining = "{0}시간 이후에 길드 개설 및 가입이 가능합니다.";

    // Managing a guild
    public const string EliteWouldFightWith = "추방하면 이번 시즌 길드 정예전에는 {0}명만 출전할 수 있습니다.";
    public const string GuildMaster = "길드 마스터";
    public const string LastSeen = "최근 접속";
    public const string MemberIsExpelled = "길드원을 추방했습니다.";
    public const string MasterHasChanged = "길드 마스터가 변경되었습니다.";
    public const string SettingsAreChanged = "길드 설정을 변경했습니다.";

    // Guild battles
    public const string ArrangeForBattle = "길드전 진형 설정";
    public const string ArrangeForDungeon = "진형 설정";
    public const string ChooseEliteMembers = "길드 정예전 멤버 {0}명을 선택해주세요.";
    /// <summary>
    /// {0} is a lower limit here, while ChooseEliteMembers names the number to choose.
    /// </summary>
    public const string FormationNeedsMembers = "{0}명 이상을 배치해야 합니다.";
    public const string IsSearchingOpponent = "대전할 길드를 검색 중입니다.";
    public const string NoOpponentIsStrongOrWeakEnough = "점수가 너무 높거나 낮아 상대 길드를 찾을 수 없습니다.";
    public const string NoTicketIsLeft = "길드 배틀 티켓이 없습니다.";
    /// <summary>
    /// Says that the guild has not taken part, where a rank would otherwise stand.
    /// </summary>
    public const string NotRankedYet = "미참여";
    public const string RemainingTime = "남은 시간";

    // Gifts
    public const string CantBuyOnThisMachine = "이 기기에서는 구매할 수 없습니다.";
    public const string Gift = "선물";
    public const string SelectAll = "모두 선택";

    // News of the guild
    public const string ClearedStage = "스테이지 클리어";
    public const string CurrentRank = "현재 길드 순위";
    public const string CurrentSeason = "현재 시즌";
    public const string GiftIsSentAgain = "선물을 보내지 못했습니다. 곧 다시 보냅니다.";
    public const string GuildHasNoExperienceYet = "길드 경험치 로그가 없습니다.";
    public const string GuildInfo = "길드 정보";
    public const string Season = "시즌";

    // Research
    public const string HasFinished = "연구 완료(접속 필요)";
    public const string IsAlreadyResearching = "이미 연구 중입니다.\r\n연구를 완료하거나 연구 중단 후 다시 시도해주세요.";
    public const string OnlyForMaster = "길드 마스터만 적용이 가능합니다.";

    // The guild's home
    public const string EachMemberGetsTickets = "티켓은 매일 모든 길드원들에게 {0}장씩 생성됩니다.";
    public const string HeroIsSentWithNextSave = "다음 저장 때 서버에 전송됩니다.";
    public const string Level = "레벨";
    public const string MessageIsNotSent = "메시지를 보내지 못했습니다.";
    public const string MoreMembersAreNeeded = "길드원 {0}명 이상이 필요합니다.";
    public const string NoMessagesYet = "아직 메시지가 없습니다.";
    /// <summary>
    /// Worded differently from NoTicketIsLeft, so a check for one doesn't find the other.
    /// </summary>
    public const string NoTicketForBattle = "길드 전투 참여 티켓이 없습니다.";
    /// <summary>
    /// The Korean stops at a connective ending, in the middle of a sentence, so this is a piece of
    /// an explanation and not the whole of it.
    /// </summary>
    public const string RepresentativesFight = "길드 대표 영웅전은 각 길드원이 설정한 대표 캐릭터들로 전투가 진행되며";
    public const string SquadFights = "길드 마스터가 길드 마스터 포함 길드 정예전을 함께할 길드 정예 멤버";
}
