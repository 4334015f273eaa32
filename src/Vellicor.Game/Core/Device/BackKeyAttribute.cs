namespace Vellicor.Game;

/// <summary>What the back key closes when no window is open. What lies in front comes first.</summary>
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
    /// <summary>Any battle away from the ladder.</summary>
    Battle,
    /// <summary>What was opened from another tab: the key leads back there.</summary>
    ScreenOfTab,
    Title,
}

/// <summary>
/// Marks a method that the back key asks in its turn: static, without parameters, gives true when the room had something to close, and has
/// closed it. The first true ends the search; after the last false the game asks whether to end.
/// </summary>
public sealed class BackKeyAttribute(eBackKeyOrder turn) : RegisteredAttribute
{
    public eBackKeyOrder Order => turn;

    /// <summary>Closes what is open, and tells whether it was.</summary>
    public static bool Close(bool isOpen, Action close)
    {
        if (isOpen)
            close();
        return isOpen;
    }
}
