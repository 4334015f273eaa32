namespace Vellicor.Game;

/// <summary>The missions that lead a new player through the game, in their order.</summary>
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
    ReQuestOpen = 14,
    ReSetQuestAuto = 15,
    HeroAutoLevelUp = 16,
    DungeonClear = 17,
    ArtifactPurchase = 18,
    ArtifactAllocate = 19,
    FreeGameSpeedUse = 20,
    BeginnerPvP = 21,
    MissionAllClear = 22,
    Max = 23,
}
