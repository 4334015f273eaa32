namespace Vellicor.Game;

/// <summary>The things that the back key closes when no window is open, from front to back: the key closes the first one that is open.</summary>
public enum eBackKeyOrder
{
    PowerSaving,
    Guide,
    Result,
    Raid,
    ItemDetails,
    Equipment,
    Chat,
    Team,
    Storage,
    Mine,
    GuildArea,
    /// <summary>A battle away from the stage ladder, such as a dungeon.</summary>
    Battle,
    /// <summary>A screen that was opened from a tab. The back key returns to that tab.</summary>
    ScreenOfTab,
    Title,
}
