namespace Vellicor.Game;

/// <summary>The areas of the main screen in which other parts of the game can put controls.</summary>
public enum eHudPlace
{
    /// <summary>The button that pauses the game, and below it the buttons of the boosters.</summary>
    Boosters,

    /// <summary>The card with the current beginner's mission.</summary>
    Mission,

    /// <summary>The cards with news for the player. Only one is visible at a time, see <see cref="NoticeQueue"/>.</summary>
    Notices,

    /// <summary>The gift that comes every three hours.</summary>
    EventGift,

    HourlyGift,

    QueuedSkills,

    /// <summary>The skills of the selected hero, from right to left.</summary>
    Skills,
}

/// <summary>
/// Registers the method that builds a control of the main screen. The method must be static and without parameters,
/// and return a <see cref="SceneObject"/>, which is moved to the upper left corner of its area.
/// </summary>
public sealed class HudAttribute(eHudPlace place) : RegisteredAttribute
{
    public eHudPlace Place => place;
}
