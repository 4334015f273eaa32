namespace Vellicor.Game;

/// <summary>What all rooms ask about the player's guild.</summary>
public sealed partial class UserGuildData
{
    /// <summary>Whoever has joined or made a guild must wait so long before the next one.</summary>
    public const int RejoinDelayHours = CommonDefinition.GUILD_REJOIN_DELAY_HOUR;

    public const int MaxMembers = CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT;

    /// <summary>The place of a player who isn't among the members.</summary>
    const int NoRanking = 20;

    public bool IsJoinedGuild() => guildInfo.guildNo != 0;
    public bool IsImMaster() => guildInfo.guildMasterNo == DataManager.GetUserNo();

    public GuildUserInfo[] GetGuildMemberList() => guildInfo.guildMemerList ?? [];
    public GuildUserInfo? GetGuildMember(int userNo) => guildInfo.GetMemberInfo(userNo);

    public bool CanJoinOrCreate() => GetRemainHour() <= 0;

    /// <summary>Hours until the player may join or make a guild; none for who has never been in one.</summary>
    public int GetRemainHour() =>
        string.IsNullOrEmpty(guildInfo.joinOrCreateTime) ? 0 : RejoinDelayHours - Util.GetDiffHour(Util.Now(), guildInfo.joinOrCreateTime);

    public bool IsEnoughGuildPoint(int amount) => guildInfo.guildPoint >= amount;
    public void ConsumeGuildPoint(int amount) => guildInfo.guildPoint -= amount;
    public void SetGuildPoint(int amount) => guildInfo.guildPoint = amount;

    /// <summary>The player could do a research, which costs only time.</summary>
    public bool CanStartResearch => IsJoinedGuild() && IsResearchLoaded && !userResearchList.Exists(entry => entry.IsResearchingNow() && !entry.IsFinished());

    public bool ResearchingNow() => userResearchList.Exists(entry => entry.IsResearchingNow());

    /// <summary>A share, or a number of tickets.</summary>
    public float GetMasterEffectValue(eMasterResearchType researchType) =>
        masterResearchList.ElementAtOrDefault((int)researchType)?.GetEffectValue() ?? 0f;

    /// <summary>In percent.</summary>
    public int GetUserResearchValue(eUserResearchType researchType) => userResearchList.ElementAtOrDefault((int)researchType)?.GetValue() ?? 0;

    public int GetGuildLevel() => Util.GetGuildLevel(guildInfo.guildExperience);
    public float GetGuildCurrentExp() => Util.GetGuildCurrentExp(guildInfo.guildExperience);
    public float GetNeedExpNextLevel() => Util.GetNeedExpNextLevel(guildInfo.guildExperience);
    public float GetGuildExpProgress() => Util.GetGuildExpProgress(guildInfo.guildExperience);

    /// <summary>The members by the time spent on research.</summary>
    public GuildUserInfo[] GetResearchRanking() =>
        [.. GetGuildMemberList().OrderByDescending(member => member.totalResearchTime).ThenBy(member => member.index)];

    /// <summary>The player's place among them.</summary>
    public int GetMyResarchRanking()
    {
        if (GetGuildMember(DataManager.GetUserNo()) is not { } self)
            return NoRanking;
        int place = 1;
        foreach (GuildUserInfo member in GetGuildMemberList())
            if (member.totalResearchTime > self.totalResearchTime || member.totalResearchTime == self.totalResearchTime && member.index < self.index)
                place++;
        return place;
    }

    /// <summary>What the allies' stats lose, in percent: the less research, the more.</summary>
    public int GetMyAllyPenalty()
    {
        int ranking = GetMyResarchRanking(), members = GetGuildMemberList().Length;
        return ranking < Part(0.2f) ? 0 : ranking < Part(0.4f) ? 10 : ranking < Part(0.6f) ? 20 : ranking < Part(0.8f) ? 30 : 40;

        float Part(float share) => MathF.Ceiling(members * share);
    }

    public float GetMyAllyPenaltyRate() => GetMyAllyPenalty() * 0.01f;

    public void ConsumeBattleTicket() =>
        guildInfo.battleTicketCount = Math.Clamp(guildInfo.battleTicketCount - 1, 0, CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY);

    public bool CanEliteBattle() => IsImMaster() || guildInfo.eliteSquad?.Contains(DataManager.GetUserNo()) == true;
}
