namespace Vellicor.Game;

/// <summary>What other parts of the game ask about the player's guild: membership, experience, points, research and tickets.</summary>
public sealed partial class UserGuildData
{
    /// <summary>Hours after joining, founding or leaving a guild during which the player can't join or found another one.</summary>
    public const int RejoinDelayHours = CommonDefinition.GUILD_REJOIN_DELAY_HOUR;

    public const int MaxMembers = CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT;

    /// <summary>The research rank of a player who isn't in the list of members: the last one of a full guild.</summary>
    const int LastRank = 20;

    /// <summary>The penalty of <see cref="GetAllyStatPenalty"/> for the members who have done the least research for the guild.</summary>
    const int MaxAllyPenaltyPercent = 40;

    /// <summary>
    /// The penalties of <see cref="GetAllyStatPenalty"/> by the player's research rank in the guild, where 1 is the best rank. The first row counts whose
    /// EndRankRatio, multiplied by the number of members, is above the rank. If there is no such row, the penalty is <see cref="MaxAllyPenaltyPercent"/>.
    /// </summary>
    static readonly (float EndRankRatio, int PenaltyPercent)[] allyPenalties = [(0.2f, 0), (0.4f, 10), (0.6f, 20), (0.8f, 30)];

    public bool IsJoinedGuild() => guildInfo.guildNo != 0;
    public bool IsPlayerMaster() => guildInfo.guildMasterNo == DataManager.GetUserNo();

    public GuildUserInfo[] GetGuildMemberList() => guildInfo.guildMemerList ?? [];
    public GuildUserInfo? GetGuildMember(int userNo) => guildInfo.GetMemberInfo(userNo);

    public bool CanJoinOrCreate() => GetHoursUntilCanJoin() <= 0;

    /// <summary>Hours until the player may join or found a guild. At 0 or below there is nothing to wait for.</summary>
    public int GetHoursUntilCanJoin()
    {
        if (string.IsNullOrEmpty(guildInfo.joinOrCreateTime))
            return 0;
        return RejoinDelayHours - Util.GetDiffHour(Util.Now(), guildInfo.joinOrCreateTime);
    }

    public bool HasEnoughGuildPoints(int amount) => guildInfo.guildPoint >= amount;
    public void ConsumeGuildPoint(int amount) => guildInfo.guildPoint -= amount;
    public void SetGuildPoint(int amount) => guildInfo.guildPoint = amount;

    /// <summary>Whether the player is in a guild and doesn't research anything for it at the moment.</summary>
    public bool CanStartResearch
    {
        get
        {
            if (!IsJoinedGuild() || !IsResearchLoaded)
                return false;
            return !memberResearchList.Exists(research => research.IsPlayerResearching() && !research.IsFinished());
        }
    }

    /// <summary>The cheapest research of the guild's master, if the player is the master and the guild has enough points for its next level; otherwise null.</summary>
    public MasterResearchInfo? ResearchToRaise
    {
        get
        {
            if (!IsJoinedGuild() || !IsPlayerMaster() || !IsResearchLoaded)
                return null;
            MasterResearchInfo? cheapest = masterResearchList.Where(research => research.IsNextLevelUnlocked()).MinBy(research => research.GetLevelUpPrice());
            return cheapest is not null && HasEnoughGuildPoints(cheapest.GetLevelUpPrice()) ? cheapest : null;
        }
    }

    /// <summary>Whether the player is the guild's master and can let somebody in who waits for it.</summary>
    public bool HasApplicants => IsJoinedGuild() && IsPlayerMaster() && guildInfo.applicantCount > 0 && GetGuildMemberList().Length < MaxMembers;

    /// <summary>Whether the button that leads to the guild's home has a red dot, because the player can start a research there or let somebody in.</summary>
    public bool HasMark => CanStartResearch || HasApplicants;

    public bool IsPlayerResearching() => memberResearchList.Exists(research => research.IsPlayerResearching());

    /// <summary>
    /// The bonus of a research of the guild's master: a ratio, or a number of tickets if the research raises how many tickets a player can own.
    /// </summary>
    public float GetMasterResearchBonus(eMasterResearchType researchType) =>
        masterResearchList.ElementAtOrDefault((int)researchType)?.GetBonus() ?? 0f;

    public int GetMemberResearchPercent(eMemberResearchType researchType) => memberResearchList.ElementAtOrDefault((int)researchType)?.GetBonusPercent() ?? 0;

    public int GetGuildLevel() => Util.GetGuildLevel(guildInfo.guildExperience);
    public float GetGuildCurrentExp() => Util.GetGuildCurrentExp(guildInfo.guildExperience);
    public float GetNeedExpNextLevel() => Util.GetNeedExpNextLevel(guildInfo.guildExperience);
    public float GetGuildExpProgress() => Util.GetGuildExpProgress(guildInfo.guildExperience);

    /// <summary>The members in the order of the time that they have spent on research, the longest time first.</summary>
    public GuildUserInfo[] GetResearchRanking() =>
        [.. GetGuildMemberList().OrderByDescending(member => member.totalResearchTime).ThenBy(member => member.index)];

    /// <summary>The player's rank in <see cref="GetResearchRanking"/>, from 1.</summary>
    public int GetOwnResearchRank()
    {
        GuildUserInfo? self = GetGuildMember(DataManager.GetUserNo());
        if (self is null)
            return LastRank;

        int rank = 1;
        foreach (GuildUserInfo member in GetGuildMemberList())
        {
            bool hasMoreTime = member.totalResearchTime > self.totalResearchTime;
            bool hasSameTimeAndLowerIndex = member.totalResearchTime == self.totalResearchTime && member.index < self.index;
            if (hasMoreTime || hasSameTimeAndLowerIndex)
                rank++;
        }
        return rank;
    }

    /// <summary>
    /// Gets the percentage by which the other members' heroes are weakened when they help the player in the material dungeon. The less the player has
    /// researched for the guild, the weaker they are.
    /// </summary>
    public int GetAllyStatPenalty()
    {
        int researchRank = GetOwnResearchRank();
        int memberCount = GetGuildMemberList().Length;
        foreach (var (endRankRatio, penaltyPercent) in allyPenalties)
        {
            float firstRankOfNextTier = MathF.Ceiling(memberCount * endRankRatio);
            if (researchRank < firstRankOfNextTier)
                return penaltyPercent;
        }
        return MaxAllyPenaltyPercent;
    }

    public float GetAllyStatPenaltyRatio() => GetAllyStatPenalty() * 0.01f;

    public void ConsumeBattleTicket() =>
        guildInfo.battleTicketCount = Math.Clamp(guildInfo.battleTicketCount - 1, 0, CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY);

    /// <summary>Whether somebody has chosen who fights this season's elite battles.</summary>
    public bool HasEliteSquad => guildInfo.eliteSquad?.Length > 0;

    /// <summary>Whether the player may fight the elite battles of this season.</summary>
    public bool CanFightEliteBattles() => IsPlayerMaster() || guildInfo.eliteSquad?.Contains(DataManager.GetUserNo()) == true;
}
