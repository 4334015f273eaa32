namespace Vellicor.Game;

/// <summary>
/// The steps of the start, and who takes part in each with which order number. A room marks a static method of its own
/// manager with its row; what doesn't exist yet is simply absent.
/// </summary>
public enum StartStep
{
    /// <summary>
    /// The program runs, nothing is shown yet:
    /// LoadingManager 10, GameOption 20, Locale 30, SoundManager 40, StartManager 50.
    /// </summary>
    Scene,

    /// <summary>
    /// The player's record is there; the map's walk grid is begun:
    /// WorldMapTool 10, WorldMap 20.
    /// </summary>
    World,

    /// <summary>
    /// The walk grid is finished:
    /// UnitManager 10, BulletManager 20, BuffManager 30, UIManager 40, IAPManager 50, MissionManager 60, Notice 70,
    /// SyncToServer 80, EventGift 90.
    /// </summary>
    Managers,

    /// <summary>
    /// The loading bar is full; the first battle follows:
    /// WorldMap's army 10, StorageUI 20, WorldMapObjectManaer 30, GuildChatManager 40, DeviceManager 50, SystemUtil 60,
    /// ChatManager 100, EventManager 105, ServerTransferManager 110, RandomADManager 120, WWWManager 125, Standstill 127,
    /// backgrounds 130, StartManager leaves 140.
    /// </summary>
    Game,

    /// <summary>
    /// The first battle has been called for:
    /// DeviceManager's options 10, DataManager 20, WebServerManager 30, AllHeroList 40.
    /// </summary>
    Battle,
}

/// <summary>Marks a static method without parameters that runs in a step of the start.</summary>
/// <param name="order">The room's number in the table of <see cref="StartStep"/>.</param>
public sealed class StartUpAttribute(StartStep step, int order) : RoomAttribute
{
    public StartStep Step => step;
    public int Order => order;
}
