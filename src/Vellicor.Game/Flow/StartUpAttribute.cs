namespace Vellicor.Game;

public enum StartStep
{
    /// <summary>Before the title screen is shown.</summary>
    Scene,
    /// <summary>The player's record is loaded. The grid on which workers walk on the world map is built now.</summary>
    World,
    /// <summary>The grid of the world map is complete. The main screen with its boosters and gifts is created now.</summary>
    Managers,
    /// <summary>The loading bar is full. The first battle follows.</summary>
    Game,
    /// <summary>The first battle has been started.</summary>
    Battle,
}

/// <summary>The order in which the methods of a step are called. Each line lists the values for one <see cref="StartStep"/>.</summary>
public enum StartOrder
{
    Options, Texts, Sounds, Title,
    Account, Map,
    Boosters, MainScreen, Purchases, EventGifts,
    Storage, Workers, FrameRate, PowerSaving, Chat, News, ServerTransfer, HourlyGift, LostGoods, Battlefield, EndOfTitle,
    Machine, Watchdog, Forest,
}

/// <summary>Marks a static method without parameters that is called when the game starts.</summary>
public sealed class StartUpAttribute(StartStep step, StartOrder order) : RegisteredAttribute
{
    public StartStep Step => step;
    public StartOrder Order => order;
}
