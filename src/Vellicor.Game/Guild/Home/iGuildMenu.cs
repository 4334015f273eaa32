namespace Vellicor.Game;

/// <summary>The content of a tab of the guild's home.</summary>
public interface iGuildMenu
{
    /// <summary>Updates the content. Called each time the tab is opened, after its object was activated. The player is in a guild then.</summary>
    void Show();
}

/// <summary>
/// Marks the method that builds a tab of the guild's home. The method is static and has no parameters. It returns an object that carries an
/// <see cref="iGuildMenu"/>, and fills the area <see cref="WorldMapGuild.TabArea"/>. It is called when the player enters the home for the first time.
/// </summary>
public sealed class GuildMenuAttribute(eGuildMenu tab) : RegisteredAttribute
{
    public eGuildMenu Tab => tab;
}
