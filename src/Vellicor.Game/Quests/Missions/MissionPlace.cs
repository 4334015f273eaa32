using static Vellicor.Game.eMissionID;

namespace Vellicor.Game;

/// <summary>The part of the game in which a mission is done.</summary>
/// <param name="Menu">The tab of the main menu; <see cref="eMainMenu.Max"/> when the mission needs no menu, only the battles of the stage ladder.</param>
/// <param name="PvPMenu">The tab inside the battle menu; null for missions that belong to another menu.</param>
readonly record struct MissionPlace(eMainMenu Menu, ePvPMenu? PvPMenu = null)
{
    public bool HasMenu => Menu != eMainMenu.Max;

    public static MissionPlace Get(eMissionID mission) => mission switch
    {
        QuestOpen or SetQuestAuto or ReQuestOpen or ReSetQuestAuto => new(eMainMenu.Quest),
        HeroLevelUp or HeroReinforce or HeroSkillLevelUp or HeroFormation or Rebirth or HeroPromote or HeroPurchase or HeroAutoLevelUp => new(eMainMenu.Hero),
        AutoEquipItem or RuneEquip or ItemExtract or ItemReinforce => new(eMainMenu.Inventory),
        DungeonClear => new(eMainMenu.PvP, ePvPMenu.Dungeon),
        BeginnerPvP => new(eMainMenu.PvP, ePvPMenu.PvP),
        ArtifactPurchase or ArtifactAllocate => new(eMainMenu.Artifact),
        FreeGameSpeedUse => new(eMainMenu.Store),
        _ => new(eMainMenu.Max),
    };
}
