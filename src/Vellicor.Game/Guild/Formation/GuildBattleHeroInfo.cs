namespace Vellicor.Game;

/// <summary>A member of the guild and the hero that stands for him.</summary>
public sealed record GuildBattleHeroInfo(int userNo, string nickname, UserCharacterInfo hero);
