namespace Vellicor.Game;

/// <summary>The state of all research of one guild. Most research can only start when the one before it has reached a certain level.</summary>
sealed class GuildResearch
{
    public GuildResearch(int guildNo)
    {
        GuildNo = guildNo;
        for (eMasterResearchType type = 0; type < eMasterResearchType.Max; type++)
            MasterResearch.Add(new MasterResearchInfo(requiredResearch: MasterResearch.LastOrDefault(), type) { index = (int)type });
        for (eMemberResearchType type = 0; type < eMemberResearchType.Max; type++)
            MemberResearch.Add(new MemberResearchInfo(requiredResearch: MemberResearch.LastOrDefault(), type) { index = (int)type });
    }

    public int GuildNo { get; }

    /// <summary>Whether the server has sent the state of the research. Until then, all levels are the lowest ones.</summary>
    public bool IsLoaded { get; set; }

    /// <summary>The research that the guild's master pays with guild points, in the order of eMasterResearchType.</summary>
    public List<MasterResearchInfo> MasterResearch { get; } = [];

    /// <summary>The research on which the members spend their time, in the order of eMemberResearchType.</summary>
    public List<MemberResearchInfo> MemberResearch { get; } = [];
}
