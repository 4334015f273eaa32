using static Vellicor.Game.eMissionID;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Where a mission or a day's quest is done: on a tab, some in a window of it or on a tab of the battle menu. <see cref="eMainManu.Max"/> for the stage ladder itself.</summary>
readonly record struct MissionPlace(eMainManu Menu, eMessageBoxType Window = Kind.None, ePvPMenu? Battles = null)
{
    /// <summary>False while the tab or the window doesn't exist yet.</summary>
    public bool IsBuilt => Menu == eMainManu.Max || HasScreen(Menu) && (Window == Kind.None || MessageBoxManager.IsBuilt(Window)) && (Battles is not { } tab || PvPUI.IsBuilt(tab));

    public static MissionPlace Of(eMissionID mission) => mission switch
    {
        QuestOpen or SetQuestAuto or ReQuestOpen or ReSetQuestAuto => new(eMainManu.Quest),
        HeroLevelUp or HeroReinforce or HeroSkillLevelUp or HeroFormation => new(eMainManu.Hero),
        Rebirth => new(eMainManu.Hero, Kind.RebirthConfirm),
        HeroPromote => new(eMainManu.Hero, Kind.HeroPromotion),
        HeroPurchase => new(eMainManu.Hero, Kind.AllHeroList),
        HeroAutoLevelUp => new(eMainManu.Hero, Kind.AutoLevelUp),
        AutoEquipItem => new(eMainManu.Inventory, Kind.AutoEquipItem),
        RuneEquip => new(eMainManu.Inventory),
        ItemExtract => new(eMainManu.Inventory, Kind.ItemSell),
        ItemReinforce => new(eMainManu.Inventory, Kind.ItemReinforce),
        DungeonClear => new(eMainManu.PvP, Battles: ePvPMenu.Dungeon),
        BeginnerPvP => new(eMainManu.PvP, Battles: ePvPMenu.PvP),
        ArtifactPurchase => new(eMainManu.Artifact, Kind.ArtifactShop),
        ArtifactAllocate => new(eMainManu.Artifact, Kind.MyArtifactList),
        FreeGameSpeedUse => new(eMainManu.Store),
        _ => new(eMainManu.Max),
    };

    public static MissionPlace Of(eDailyQuestID quest) => quest switch
    {
        eDailyQuestID.UpgradeArtifact => new(eMainManu.Artifact, Kind.MyArtifactList),
        eDailyQuestID.ClearDungeon => new(eMainManu.PvP, Battles: ePvPMenu.Dungeon),
        eDailyQuestID.WinPvPBattle => new(eMainManu.PvP, Battles: ePvPMenu.PvP),
        eDailyQuestID.CreatePotion => new(eMainManu.WorldMap, Kind.AlchemistCamp),
        _ => new(eMainManu.Max),
    };

    static bool HasScreen(eMainManu menu)
    {
        foreach (Marked<MenuAttribute> screen in World.Current.Rooms.All<MenuAttribute>())
            if (screen.Mark.Menu == menu)
                return true;
        return false;
    }
}
