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
    /// <summary>Any battle except those on the stage ladder, the endless row of stages on which the party fights by itself.</summary>
    Battle,
    /// <summary>A screen that was opened from another tab. The key returns to that tab.</summary>
    ScreenOfTab,
    Title,
}
