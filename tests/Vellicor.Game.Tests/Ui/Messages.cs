namespace Vellicor.Game.Tests;

/// <summary>Messages that many tests expect. Like all of the game's texts, they are written in Korean and translated for the player.</summary>
static class Messages
{
    public const string CheckConnection = "인터넷 연결을 확인하세요.";
    public const string Error = "에러가 발생했습니다.";
}
