namespace Vellicor.Game;

/// <summary>The daily quests. Their numbers are those of the weekdays, from Sunday on.</summary>
public enum eDailyQuestID
{
    UpgradeArtifact = 0,
    UpgradeHeroLevel = 1,
    Reborn = 2,
    ClearDungeon = 3,
    CreatePotion = 4,
    UnlockQuests = 5,
    WinPvPBattle = 6,
    Max = 7,
}
