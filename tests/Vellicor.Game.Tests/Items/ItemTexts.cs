namespace Vellicor.Game.Tests;

/// <summary>Messages about items. Like all of the game's texts, they are written in Korean and translated for the player.</summary>
static class ItemTexts
{
    public const string ItemIsBought = "아이템을 구매했습니다.";
    public const string ItemIsLocked = "잠금이 설정된 아이템입니다.";
    public const string MaterialIsMissing = "재료가 부족합니다.";
}
