namespace Vellicor.Game;

/// <summary>The research of one guild. Each kind must wait for the one before it.</summary>
sealed class GuildResearch
{
    public GuildResearch(int guildNo)
    {
        GuildNo = guildNo;
        for (eMasterResearchType type = 0; type < eMasterResearchType.Max; type++)
            Masters.Add(new(Masters.LastOrDefault(), type));
        for (eUserResearchType type = 0; type < eUserResearchType.Max; type++)
            Users.Add(new(Users.LastOrDefault(), type));
    }

    public int GuildNo { get; }

    /// <summary>The server has told how far it has come.</summary>
    public bool IsKnown { get; set; }

    public List<UserGuildMasterResearchInfo> Masters { get; } = [];
    public List<UserGuildUserResearchInfo> Users { get; } = [];
}
