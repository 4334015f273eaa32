using static Vellicor.Game.eMissionID;

namespace Vellicor.Game;

/// <summary>
/// Where a mission is done: on a tab, some on a tab of the battle menu.
/// <see cref="eMainManu.Max"/> for the stage ladder itself.
/// </summary>
readonly record struct MissionPlace(eMainManu Menu, ePvPMenu? Battles = null)
{
    public static MissionPlace Get(eMissionID mission) => mission switch
    {
        QuestOpen or SetQuestAuto or ReQuestOpen or ReSetQuestAuto => new(eMainManu.Quest),
        HeroLevelUp or HeroReinforce or HeroSkillLevelUp or HeroFormation or Rebirth or HeroPromote or HeroPurchase or HeroAutoLevelUp => new(eMainManu.Hero),
        AutoEquipItem or RuneEquip or ItemExtract or ItemReinforce => new(eMainManu.Inventory),
        DungeonClear => new(eMainManu.PvP, ePvPMenu.Dungeon),
        BeginnerPvP => new(eMainManu.PvP, ePvPMenu.PvP),
        ArtifactPurchase or ArtifactAllocate => new(eMainManu.Artifact),
        FreeGameSpeedUse => new(eMainManu.Store),
        _ => new(eMainManu.Max),
    };
}
