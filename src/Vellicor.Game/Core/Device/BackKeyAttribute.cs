namespace Vellicor.Game;

/// <summary>
/// Marks a method that the back key asks when no window is open: static, without parameters, gives true when the room had
/// something to close, and has closed it. The first true ends the search; after the last false the game asks whether to end.
/// </summary>
/// <param name="order">
/// What lies in front comes first: power saving 10, guide 20, result 25, raid 27, item details 30, equipment 40, chat 45, team 50, storage 60, mine 70,
/// guild area 80, a battle away from the ladder 85, the tab from which a screen was opened 90, title 200.
/// </param>
public sealed class BackKeyAttribute(int order) : RoomAttribute
{
    public int Order => order;

    /// <summary>Closes what is open, and tells whether it was.</summary>
    public static bool Close(bool isOpen, Action close)
    {
        if (isOpen)
            close();
        return isOpen;
    }
}
