namespace Vellicor.Game;

[NotYet]
public sealed class UserGuildData
{
    public UserGuildInfo guildInfo = new();
}
