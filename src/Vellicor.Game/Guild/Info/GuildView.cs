namespace Vellicor.Game;

/// <summary>What can be seen of a guild: of the player's own, or of another as the server tells it.</summary>
sealed record GuildView(int Mark, string Name, long Experience, int MasterNo, GuildUserInfo[] Members, int[]? EliteSquad,
    IReadOnlyList<UserGuildMasterResearchInfo> MasterResearch, IReadOnlyList<UserGuildUserResearchInfo> UserResearch)
{
    public static GuildView FromOwnGuild(UserGuildData guild) => new(guild.guildInfo.guildMark,
        guild.guildInfo.guildName, guild.guildInfo.guildExperience, guild.guildInfo.guildMasterNo,
        guild.GetGuildMemberList(), guild.guildInfo.eliteSquad, guild.masterResearchList, guild.userResearchList);

    /// <summary>The kind of a research follows from its place. None waits for another one: what counts here is how far each has come.</summary>
    public static GuildView FromGuild(GuildDetailInfoClass guild) => new(guild.guildMark, guild.guildName ?? "", guild.guildExp, guild.guildMasterNo,
        guild.memberList ?? [], guild.eliteSquad,
        [.. (guild.masterResearchList ?? []).Take((int)eMasterResearchType.Max)
            .Select((told, type) => new UserGuildMasterResearchInfo(parent: null, (eMasterResearchType)type) { index = type, level = told.level })],
        [.. (guild.userResearchList ?? []).Take((int)eUserResearchType.Max)
            .Select((told, type) => new UserGuildUserResearchInfo(parent: null, (eUserResearchType)type) { index = type, exp = told.exp })]);

    /// <summary>For the rewards of its level.</summary>
    public UserGuildInfo LevelInfo => new() { guildLevel = Util.GetGuildLevel(Experience) };
}
