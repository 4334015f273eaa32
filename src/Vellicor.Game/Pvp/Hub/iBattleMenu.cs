namespace Vellicor.Game;

/// <summary>The content of one tab of the battle menu. Its scene object is active before <see cref="Show"/> is called.</summary>
public interface iBattleMenu
{
    /// <summary>The ticket that a battle from this tab costs. Null when the tab itself shows the tickets, or when the player can't fight here yet.</summary>
    eAssetType? Ticket { get; }

    /// <summary>Whether the tab has its own line with tickets and buttons, which replaces the common one.</summary>
    bool HasOwnTools => false;

    /// <summary>Whether the player can open the tab. If not, it looks disabled.</summary>
    bool CanBeOpened => true;

    /// <summary>
    /// Whether the player should do something here, such as use a ticket. The tab then has a red dot, unless the player has already left the battle menu with as
    /// many tickets as now.
    /// </summary>
    bool HasMark => false;

    /// <summary>Updates the content, and adds the assets that are needed here to the asset bar.</summary>
    void Show();

    /// <summary>Called in each step of a battle while the tab is open.</summary>
    void BattleUpdate() { }

    /// <summary>Points the arrow at what the current beginner's mission needs.</summary>
    void ShowMissionArrow() { }
}

/// <summary>
/// Registers the method that builds the content of a tab of the battle menu. The method must be static and without parameters, and return a
/// <see cref="SceneObject"/> with a component that implements <see cref="iBattleMenu"/>. The content must fit into <see cref="PvPUI.TabArea"/>.
/// </summary>
public sealed class BattleMenuAttribute(ePvPMenu tab) : RegisteredAttribute
{
    public ePvPMenu Tab => tab;
}
