namespace Vellicor.Game;

/// <summary>A member of the guild with the hero that fights for this member in guild battles.</summary>
public sealed record GuildBattleMember(int userNo, string nickname, Hero hero);
