namespace Vellicor.Game;

/// <summary>The sign by which a guild is known.</summary>
public static class GuildMark
{
    /// <summary>They count from 1.</summary>
    public const int Count = 49;

    public static readonly Atlas Atlas = new("GuildMarkIcon");
}
