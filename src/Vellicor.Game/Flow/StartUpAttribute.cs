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

/// <summary>Marks a static method without parameters that runs in a step of the start.</summary>
/// <param name="order">Lower numbers run first. To see them all, search for "StartUp(StartStep".</param>
public sealed class StartUpAttribute(StartStep step, int order) : RoomAttribute
{
    public StartStep Step => step;
    public int Order => order;
}
