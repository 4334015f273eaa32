namespace Vellicor.Game;

/// <summary>A member of the guild, and the hero that fights for this member.</summary>
public sealed record GuildBattleHeroInfo(int userNo, string nickname, UserCharacterInfo hero);
