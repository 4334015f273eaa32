namespace Vellicor.Game;

/// <summary>The tabs of the guild's home.</summary>
public enum eGuildMenu
{
    Main = 0,
    Info = 1,
    Research = 2,
    Battle = 3,
}

/// <summary>The content of a tab of the guild's home. Its object is switched on before `Show`, and only while the player is in a guild.</summary>
public interface iGuildMenu
{
    /// <summary>Renews what it shows.</summary>
    void Show();
}

/// <summary>
/// Marks the method that builds a tab of the guild's home: static, without parameters, gives a <see cref="SceneObject"/> that carries an
/// <see cref="iGuildMenu"/>. It stands on the content frame, in units of the canvas, in <see cref="WorldMapGuild.Page"/>. It runs when
/// the home is first entered.
/// </summary>
public sealed class GuildMenuAttribute(eGuildMenu tab) : RegisteredAttribute
{
    public eGuildMenu Tab => tab;
}
