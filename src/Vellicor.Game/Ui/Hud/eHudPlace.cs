namespace Vellicor.Game;

/// <summary>Where rooms put their own pieces on the main screen.</summary>
public enum eHudPlace
{
    /// <summary>Pause first, then the boosters: 56 wide, 64 apart.</summary>
    Boosters,
    /// <summary>The beginner's mission.</summary>
    Mission,
    /// <summary>Cards that take turns: daily quest, attendance, research, islands, review.</summary>
    Notices,
    /// <summary>The gift that comes every three hours.</summary>
    EventGift,
    /// <summary>The gift that comes every hour.</summary>
    HourlyGift,
    /// <summary>Skills that wait for their turn.</summary>
    QueuedSkills,
    /// <summary>Skills of the chosen hero, from the right.</summary>
    Skills,
}

/// <summary>
/// Marks the method that builds a piece of the main screen: static, without parameters, gives a <see cref="SceneObject"/>
/// whose origin is the top left of its place.
/// </summary>
public sealed class HudAttribute(eHudPlace place) : RegisteredAttribute
{
    public eHudPlace Place => place;
}
