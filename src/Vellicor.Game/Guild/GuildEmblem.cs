namespace Vellicor.Game;

/// <summary>The emblems among which a guild's master chooses.</summary>
public static class GuildEmblem
{
    /// <summary>Number of emblems. They are numbered from 1 to this value, and 0 stands for none.</summary>
    public const int Count = 49;

    public static readonly Atlas Atlas = new("GuildMarkIcon");
}
