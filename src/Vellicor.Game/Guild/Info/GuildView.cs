namespace Vellicor.Game;

/// <summary>
/// What a player can see of any guild. It is created from one of two records, because the server describes the player's own guild in another way than other
/// guilds.
/// </summary>
sealed record GuildView
{
    public required int Emblem { get; init; }
    public required string Name { get; init; }
    public required long Experience { get; init; }
    public required int MasterNo { get; init; }
    public required GuildUserInfo[] Members { get; init; }
    public required int[]? EliteSquad { get; init; }
    public required IReadOnlyList<MasterResearchInfo> MasterResearch { get; init; }
    public required IReadOnlyList<MemberResearchInfo> MemberResearch { get; init; }

    /// <summary>Guild data that contain only the guild's level. The list of level rewards needs no more.</summary>
    public UserGuildInfo LevelInfo => new() { guildLevel = Util.GetGuildLevel(Experience) };

    public static GuildView FromOwnGuild(UserGuildData guild) => new()
    {
        Emblem = guild.guildInfo.guildMark,
        Name = guild.guildInfo.guildName,
        Experience = guild.guildInfo.guildExperience,
        MasterNo = guild.guildInfo.guildMasterNo,
        Members = guild.GetGuildMemberList(),
        EliteSquad = guild.guildInfo.eliteSquad,
        MasterResearch = guild.masterResearchList,
        MemberResearch = guild.memberResearchList,
    };

    public static GuildView FromOtherGuild(GuildDetailInfoClass guild) => new()
    {
        Emblem = guild.guildMark,
        Name = guild.guildName ?? "",
        Experience = guild.guildExp,
        MasterNo = guild.guildMasterNo,
        Members = guild.memberList ?? [],
        EliteSquad = guild.eliteSquad,
        MasterResearch = CreateMasterResearch(guild.masterResearchList ?? []),
        MemberResearch = CreateMemberResearch(guild.userResearchList ?? []),
    };

    /// <summary>
    /// Creates the list of what the master of another guild has researched. The server's entries are in the order of <see cref="eMasterResearchType"/>.
    /// </summary>
    /// <remarks>
    /// The parameter requiredResearch is null, so that each description shows the bonus. Otherwise, a description could show which level another research must
    /// reach first.
    /// </remarks>
    static List<MasterResearchInfo> CreateMasterResearch(UserGuildResearchMasterInfoClass[] entries)
    {
        List<MasterResearchInfo> researches = [];
        for (int i = 0; i < Math.Min(entries.Length, (int)eMasterResearchType.Max); i++)
            researches.Add(new MasterResearchInfo(requiredResearch: null, (eMasterResearchType)i) { index = i, level = entries[i].level });
        return researches;
    }

    /// <summary>Creates the members' research of another guild, in the same way as <see cref="CreateMasterResearch"/>.</summary>
    static List<MemberResearchInfo> CreateMemberResearch(UserGuildResearchUserInfoClass[] entries)
    {
        List<MemberResearchInfo> researches = [];
        for (int i = 0; i < Math.Min(entries.Length, (int)eMemberResearchType.Max); i++)
            researches.Add(new MemberResearchInfo(requiredResearch: null, (eMemberResearchType)i) { index = i, exp = entries[i].exp });
        return researches;
    }
}
