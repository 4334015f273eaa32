namespace Vellicor.Game;

/// <summary>The steps of the start, in their order.</summary>
public enum StartStep
{
    /// <summary>The program runs, nothing is shown yet.</summary>
    Scene,
    /// <summary>The player's record is there; the map's walk grid is begun.</summary>
    World,
    /// <summary>The walk grid is finished.</summary>
    Managers,
    /// <summary>The loading bar is full; the first battle follows.</summary>
    Game,
    /// <summary>The first battle has been called for.</summary>
    Battle,
}

/// <summary>Who comes first within a step. A line for each of them.</summary>
public enum StartOrder
{
    Options, Texts, Sounds, Title,
    Account, Map,
    Boosters, MainScreen, Purchases, EventGifts,
    Storage, Workers, FrameRate, PowerSaving, Chat, News, ServerTransfer, Videos, LostGoods, Battlefield, EndOfTitle,
    Machine, Watchdog, Forest,
}

/// <summary>Marks a static method without parameters that runs in a step of the start, in its turn.</summary>
public sealed class StartUpAttribute(StartStep step, StartOrder turn) : RegisteredAttribute
{
    public StartStep Step => step;
    public StartOrder Order => turn;
}
