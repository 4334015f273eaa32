namespace Vellicor.Game;

/// <summary>
/// The screen of a tab of the main menu. Its scene object is active between <see cref="Show"/> and <see cref="Hide"/>.
/// All other methods may be called at any time.
/// </summary>
public interface iMenu
{
    /// <summary>Called once, when the game starts.</summary>
    void Init() { }

    /// <param name="reload">Whether a screen with a list must build the list again.</param>
    void Show(bool reload);

    void Hide();

    /// <summary>
    /// Called when the tab is clicked while it is open. Returns false when the screen can't stay as it is, but must be hidden and shown again.
    /// </summary>
    bool TryStayOpen() => false;

    /// <summary>Called when the back key leads to this tab. Returns true when the screen had something open and has closed it.</summary>
    bool TryGoBack() => false;

    /// <summary>Closes everything that the screen has opened above other screens.</summary>
    void HideAll() { }

    /// <summary>Called in each step of a battle, and also while the player has paused the game, whether the tab is open or not.</summary>
    void BattleUpdate() { }

    /// <summary>Points the arrow at the control that the player needs for the current beginner's mission, if this screen has it.</summary>
    void ShowMissionArrow() { }

    /// <summary>Whether the screen has something useful to do, so that the tab gets a red dot. Called a few times a second while another tab is open.</summary>
    bool HasMark() => false;

    /// <summary>
    /// Whether the screen has something to do that can't wait, so that the tab gets its red dot even if the player has just left it. Never true while
    /// <see cref="HasMark"/> is false.
    /// </summary>
    bool HasUrgentMark() => false;

    /// <summary>
    /// Called after <see cref="Show"/> when the player has opened a tab that had a red dot. Scrolls the list to the first entry with a red dot.
    /// </summary>
    void ScrollToMark() { }
}

/// <summary>
/// Registers the method that builds the screen of a tab. The method must be static and without parameters,
/// and return a <see cref="SceneObject"/> with a component that implements <see cref="iMenu"/>.
/// </summary>
public sealed class MenuAttribute(eMainMenu menu) : RegisteredAttribute
{
    public eMainMenu Menu => menu;
}
