namespace Vellicor.Game;

/// <summary>The screen of a tab. Its object is switched on before `Show` and off after `Hide`; the other calls come at any time.</summary>
public interface iMenu
{
    /// <summary>Once, when the game starts.</summary>
    void Init() { }

    /// <param name="reload">A screen that keeps a list builds it anew.</param>
    void Show(bool reload);

    void Hide();

    /// <summary>The tab is touched while it is current. True: the screen did what is needed, and isn't hidden and shown again.</summary>
    bool OnTouchedAgain() => false;

    /// <summary>The back key leads to this tab. True: the screen had something to close, and that was all.</summary>
    bool TryGoBack() => false;

    /// <summary>Closes what the screen has opened over the others.</summary>
    void HideAll() { }

    /// <summary>On each step of a battle, and of the player's pause, whether the screen is shown or not.</summary>
    void BattleUpdate() { }

    /// <summary>Points at what the beginner's mission asks for, if that is on the screen.</summary>
    void ShowQuestArrow() { }

    /// <summary>Asked a few times a second while another tab is shown: whether something waits here for the player. The tab is marked as long as it does.</summary>
    bool HasMark() => false;

    /// <summary>Some of it is worth a call also when the player has just been here.</summary>
    bool HasUrgentMark() => false;

    /// <summary>After `Show`: the tab's mark has led here. A list opens where the next one stands.</summary>
    void ScrollToMark() { }
}

/// <summary>
/// Marks the method that builds the screen of a tab: static, without parameters, gives a <see cref="SceneObject"/> that
/// carries an <see cref="iMenu"/>. It stands on the content frame, in units of the canvas.
/// </summary>
public sealed class MenuAttribute(eMainManu menu) : RegisteredAttribute
{
    public eMainManu Menu => menu;
}
