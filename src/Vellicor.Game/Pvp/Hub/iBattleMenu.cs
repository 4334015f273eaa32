namespace Vellicor.Game;

/// <summary>The content of a tab of the battle menu. Its object is switched on before `Show`.</summary>
public interface iBattleMenu
{
    /// <summary>The ticket that a battle from here costs; null when the tab shows its own.</summary>
    eAssetType? Ticket { get; }

    /// <summary>The tab has a line of tickets and buttons of its own, which stands where those of the others do.</summary>
    bool HasTools => false;

    /// <summary>False while the player can't enter: the tab looks disabled.</summary>
    bool IsOpen => true;

    /// <summary>A ticket should be used: the tab is marked, and in it the way to the battle.</summary>
    bool HasMark => false;

    /// <summary>Renews what it shows, and adds its counters to the asset bar.</summary>
    void Show();

    /// <summary>On each step of a battle while the tab is shown.</summary>
    void BattleUpdate() { }

    /// <summary>Points at what the beginner's mission asks for.</summary>
    void ShowQuestArrow() { }
}

/// <summary>
/// Marks the method that builds a tab of the battle menu: static, without parameters, gives a <see cref="SceneObject"/> that carries an
/// <see cref="iBattleMenu"/>. It stands on the content frame, in units of the canvas, in <see cref="PvPUI.Page"/>.
/// </summary>
public sealed class BattleMenuAttribute(ePvPMenu tab) : RegisteredAttribute
{
    public ePvPMenu Tab => tab;
}
