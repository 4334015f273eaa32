namespace Vellicor.LocalServer;

/// <summary>A guild. Those of others are worked out when they are looked at; the player's own is stored.</summary>
sealed class Guild
{
    public const int MaxMembers = CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT;

    public int no, mark, master, experience, points;
    public string name = "", welcome = "", message = "";
    public bool needsApproval;
    public List<int> members = [], applicants = [];
    public int[] masterResearch = new int[9], userResearch = new int[8];
    public List<UserGuildResearchUserLogInfoClass> running = [];
    public List<GuildExperienceLogClass> log = [];
    /// <summary>Who stands where as it was saved, by user number; 0 is an empty slot.</summary>
    public int[] defence = new int[MaxMembers], attack = new int[MaxMembers], eliteSquad = [];
    public int eliteSeason, won, lost, attendance, attendanceDay;
    /// <summary>What members have spent on research.</summary>
    public List<MemberResearchHours> hours = [];
    /// <summary>Battles of the other members, and those of other guilds' members against this one; the newest first.</summary>
    public List<MemberBattle> battles = [], attacks = [];
    public List<GuildResult> results = [];
    public string founded = "", advanced = "";
    /// <summary>When another master has named the elite squad.</summary>
    public string squadAt = "";
    /// <summary>Who joined since a player is here. The others have a word of welcome.</summary>
    public List<Newcomer> newcomers = [];

    /// <summary>Whom the master has sent away or didn't let in.</summary>
    public List<BanishedUser> sentAway = [];

    /// <summary>Of whom the two formations know: all who had joined by then.</summary>
    public string defenceAt = "", attackAt = "";

    public bool IsFull => members.Count >= MaxMembers;

    /// <summary>All members, until the master decides.</summary>
    public int[] DefenceFormation => FillFormation(defence, defenceAt) ?? [.. members, .. new int[MaxMembers - members.Count]];

    public int[] AttackFormation => FillFormation(attack, attackAt) ?? DefenceFormation;

    /// <summary>Whoever has joined since takes a free slot. Null when nobody was lined up.</summary>
    int[]? FillFormation(int[] saved, string savedAt)
    {
        if (!saved.Any(members.Contains))
            return null;
        var late = new Queue<int>(newcomers.Where(newcomer => string.CompareOrdinal(newcomer.at, savedAt) > 0)
            .Select(newcomer => newcomer.userNo).Intersect(members).Except(saved));
        return [.. saved.Select(no => members.Contains(no) ? no : late.TryDequeue(out int next) ? next : 0)];
    }

    public void AddMember(int userNo, string time)
    {
        newcomers.RemoveAll(old => old.userNo == userNo || !members.Contains(old.userNo));
        members.Add(userNo);
        newcomers.Add(new() { userNo = userNo, at = time });
    }

    /// <summary>Not yet, for those who came later.</summary>
    public bool HadMemberAt(int userNo, DateTime time) =>
        members.Contains(userNo)
            && (newcomers.Find(newcomer => newcomer.userNo == userNo) is not { } known || string.CompareOrdinal(known.at, time.ToStringTime()) <= 0);

    public void Banish(int userNo, DateTime now)
    {
        const int days = 30;
        members.Remove(userNo);
        applicants.Remove(userNo);
        sentAway.RemoveAll(known => !known.IsBanishedAt(now));
        sentAway.Add(new() { userNo = userNo, until = now.AddDays(days).ToStringTime() });
    }

    public GuildResult GetOrAddResult(eGuildBattleType type, int season)
    {
        if (results.Find(result => result.type == type && result.season == season) is { } known)
            return known;
        var result = new GuildResult { type = type, season = season };
        // Those that nobody was here to be paid for stay.
        results.RemoveAll(old => old.type == type && old.isPaid && old.season < season - 5);
        results.Add(result);
        return result;
    }
}

sealed class Newcomer
{
    public int userNo;
    public string at = "";
}

sealed class BanishedUser
{
    public int userNo;
    public string until = "";

    public bool IsBanishedAt(DateTime time) => string.CompareOrdinal(until, time.ToStringTime()) > 0;
}

sealed class MemberResearchHours
{
    public int userNo, hours;
}

sealed class MemberBattle
{
    public int userNo, guildNo;
    public eGuildBattleType type = eGuildBattleType.RepresentativeHero;
    public eBattleResult result;
    public string date = "";
}

/// <summary>How a guild does in one season: a rating, or the experience that it earned.</summary>
sealed class GuildResult
{
    public eGuildBattleType type;
    public int season, rating;
    public bool isPaid;
}

/// <summary>The player's part in guild life.</summary>
sealed class GuildPart
{
    public int guildNo, askedGuild, ticketsUsed, ticketDay, attendedOn;
    public string askedAt = "", changedAt = "";
    /// <summary>The last gift of the player, and who thanks for it.</summary>
    public string gaveAt = "";
    public int[] glad = [];
    public eUnitID hero;
}
