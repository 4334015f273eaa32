namespace Vellicor.Game;

/// <summary>The research of one guild. Each kind must wait for the one before it.</summary>
sealed class GuildResearch
{
    public GuildResearch(int guildNo)
    {
        GuildNo = guildNo;
        for (eMasterResearchType type = 0; type < eMasterResearchType.Max; type++)
            MasterResearch.Add(new(MasterResearch.LastOrDefault(), type));
        for (eUserResearchType type = 0; type < eUserResearchType.Max; type++)
            MemberResearch.Add(new(MemberResearch.LastOrDefault(), type));
    }

    public int GuildNo { get; }

    /// <summary>The server has told how far it has come.</summary>
    public bool IsLoaded { get; set; }

    public List<UserGuildMasterResearchInfo> MasterResearch { get; } = [];
    public List<UserGuildUserResearchInfo> MemberResearch { get; } = [];
}
