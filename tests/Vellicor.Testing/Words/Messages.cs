namespace Vellicor.Testing;

/// <summary>Texts other than captions that many tests expect. Like all of the game's texts, they are written in Korean and translated for the player.</summary>
public static class Messages
{
    public const string CheckConnection = "인터넷 연결을 확인하세요.";
    public const string Defeat = "패배";
    public const string Error = "에러가 발생했습니다.";
    public const string NotEnough = "필요한 재화가 부족합니다.";
    public const string OnlyAfterBattle = "전투가 끝난 후 이용할 수 있습니다.";
    public const string SeasonIsOver = "시즌이 종료되었습니다.";
    public const string Victory = "승리";
}
