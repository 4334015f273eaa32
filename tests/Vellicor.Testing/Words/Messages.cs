namespace Vellicor.Testing;

/// <summary>Texts other than captions that many tests expect. Like all of the game's texts, they are written in Korean and translated for the player.</summary>
public static class Messages
{
    public const string CheckConnection = "인터넷 연결을 확인하세요.";
    public const string Defeat = "패배";
    public const string Error = "에러가 발생했습니다.";
    public const string FinishMissionsFirst = "초보자 미션을 모두 완료해야 합니다.";
    public const string JoinGuildFirst = "길드에 먼저 가입하세요.";
    public const string NoHeroesOnIslands = "자원섬 점령전에 배치된 영웅이 없습니다.";
    public const string NotEnough = "필요한 재화가 부족합니다.";
    public const string NothingToClaim = "지금은 받을 것이 없습니다.";
    public const string OnlyAfterBattle = "전투가 끝난 후 이용할 수 있습니다.";
    public const string SeasonIsOver = "시즌이 종료되었습니다.";
    public const string Victory = "승리";
}
