namespace Vellicor.Game;

/// <summary>The beginner's missions, in the order in which the player does them.</summary>
public enum eMissionID
{
    QuestOpen = 0,
    SetQuestAuto = 1,
    HeroLevelUp = 2,
    AutoEquipItem = 3,
    RuneEquip = 4,
    ItemExtract = 5,
    ItemReinforce = 6,
    StageClear = 7,
    Rebirth = 8,
    HeroReinforce = 9,
    HeroSkillLevelUp = 10,
    HeroPromote = 11,
    HeroPurchase = 12,
    HeroFormation = 13,
    /// <summary>To open a quest again, after a rebirth has closed all quests.</summary>
    ReQuestOpen = 14,
    /// <summary>To automate a quest again, after a rebirth.</summary>
    ReSetQuestAuto = 15,
    HeroAutoLevelUp = 16,
    DungeonClear = 17,
    ArtifactPurchase = 18,
    ArtifactAllocate = 19,
    FreeGameSpeedUse = 20,
    BeginnerPvP = 21,
    /// <summary>Marks the end of the list. It has no task: it is finished together with the last mission.</summary>
    MissionAllClear = 22,
    /// <summary>Stands for "no mission".</summary>
    Max = 23,
}
