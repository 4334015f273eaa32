namespace Vellicor.Game;

/// <summary>The pages of the guide, in the order in which they follow each other.</summary>
public enum eGuideStep
{
    Welcome1 = 0,
    Welcome2 = 1,
    Welcome3 = 2,
    Welcome4 = 3,
    Welcome5 = 4,
    Welcome6 = 5,
    QuestOpen1 = 6,
    QuestOpen2 = 7,
    QuestOpenComplete1 = 8,
    QuestOpenComplete2 = 9,
    QuestOpenComplete3 = 10,
    AutoQuest1 = 11,
    AutoQuest2 = 12,
    AutoQuestComplete1 = 13,
    HeroLevelUp1 = 14,
    HeroLevelUp2 = 15,
    HeroLevelUp3 = 16,
    HeroLevelUpComplete1 = 17,
    HeroLevelUpComplete2 = 18,
    HeroLevelUpComplete3 = 19,
    StageClear1 = 20,
    StageClear2 = 21,
    /// <summary>No page: the guide doesn't appear.</summary>
    Max = 22,
}
