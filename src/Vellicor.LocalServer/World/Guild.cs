namespace Vellicor.LocalServer;

/// <summary>
/// A guild. Most guilds are calculated whenever somebody looks at them. A guild that a player has founded or joined is stored from then on: the database
/// knows its fields by their names.
/// </summary>
sealed class Guild
{
    public const int MaxMembers = CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT;

    /// <summary>Stands for the missing member in an empty slot of a formation.</summary>
    const int EmptySlot = 0;

    /// <summary>How many past seasons the guild keeps in <see cref="results"/>. Older ones are removed once their rewards were paid.</summary>
    const int MaxPastSeasons = 5;

    /// <summary>The number by which the game knows the guild.</summary>
    public int no;

    /// <summary>The number of the guild's emblem.</summary>
    public int mark;

    /// <summary>The user number of the master.</summary>
    public int master;

    public int experience;

    /// <summary>Points that the master can spend on research.</summary>
    public int points;

    public string name = "";

    /// <summary>How the guild introduces itself in the list of guilds.</summary>
    public string welcome = "";

    /// <summary>The notice that members read in the guild.</summary>
    public string message = "";

    /// <summary>Whether the master decides who may join.</summary>
    public bool needsApproval;

    /// <summary>The user numbers of all members.</summary>
    public List<int> members = [];

    /// <summary>The user numbers of people who wait for the master's approval.</summary>
    public List<int> applicants = [];

    /// <summary>The level of each research for which the master pays.</summary>
    public int[] masterResearch = new int[9];

    /// <summary>The experience of each research that members do.</summary>
    public int[] userResearch = new int[8];

    /// <summary>The research that real players are doing. That of simulated players is calculated.</summary>
    public List<UserGuildResearchUserLogInfoClass> running = [];

    /// <summary>What members have done to earn experience for the guild, the newest first.</summary>
    public List<GuildExperienceLogClass> log = [];

    /// <summary>The defence formation as it was saved: a user number for each slot, or 0 for an empty one.</summary>
    public int[] defence = new int[MaxMembers];

    /// <summary>The attack formation as it was saved: a user number for each slot, or 0 for an empty one.</summary>
    public int[] attack = new int[MaxMembers];

    /// <summary>The user numbers of the elite squad.</summary>
    public int[] eliteSquad = [];

    /// <summary>The number of the season for which the elite squad was chosen.</summary>
    public int eliteSeason;

    /// <summary>How many battles the members have won for the guild.</summary>
    public int won;

    /// <summary>How many battles the members have lost for the guild.</summary>
    public int lost;

    /// <summary>How many members were online on <see cref="attendanceDay"/>.</summary>
    public int attendance;

    /// <summary>The number of the day on which a member was last online.</summary>
    public int attendanceDay;

    /// <summary>The time that each member has spent on research for the guild.</summary>
    public List<MemberResearchHours> hours = [];

    /// <summary>The battles of the guild's simulated players against other guilds, the newest first.</summary>
    public List<MemberBattle> battles = [];

    /// <summary>The attacks of other guilds on this one, the newest first.</summary>
    public List<MemberBattle> attacks = [];

    public List<GuildResult> results = [];
    public string founded = "";

    /// <summary>The time up to which the server has calculated what the guild's simulated members do.</summary>
    public string advanced = "";

    /// <summary>The time at which the guild's simulated master chose an elite squad that he praises in the chat. Empty if there is no such squad.</summary>
    public string squadAt = "";

    /// <summary>The members who have joined since the guild was first stored.</summary>
    public List<Newcomer> newcomers = [];

    /// <summary>People whom the master has expelled or rejected.</summary>
    public List<KeptOutUser> sentAway = [];

    /// <summary>
    /// A few minutes before the player saved the defence formation. The server puts members who joined after this time into the formation's empty slots,
    /// because the player may not have seen them yet.
    /// </summary>
    public string defenceAt = "";

    /// <summary>
    /// A few minutes before the player saved the attack formation. The server puts members who joined after this time into the formation's empty slots, because
    /// the player may not have seen them yet.
    /// </summary>
    public string attackAt = "";

    /// <summary>The time up to which the server has calculated what the guild's simulated members do.</summary>
    public DateTime SimulatedUntil => advanced.ToDateTime();

    public void MarkSimulatedUntil(DateTime time) => advanced = time.ToStringTime();

    /// <summary>Lets the master praise the new elite squad in the chat.</summary>
    public void AddSquadToChatTopics(DateTime time) => squadAt = time.ToStringTime();

    public void RemoveSquadFromChatTopics() => squadAt = "";

    public bool IsFull => members.Count >= MaxMembers;

    /// <summary>The members who defend the guild, by slot. As long as no formation was saved, all members do.</summary>
    public int[] DefenceFormation => CreatePresentFormation(defence, defenceAt) ?? [.. members, .. new int[MaxMembers - members.Count]];

    /// <summary>The members who attack other guilds, by slot. As long as no attack formation was saved, these are the members who defend the guild.</summary>
    public int[] AttackFormation => CreatePresentFormation(attack, attackAt) ?? DefenceFormation;

    /// <summary>
    /// A saved formation without those who have left. Members who have joined since take the free slots. Null if the formation names no member.
    /// </summary>
    int[]? CreatePresentFormation(int[] savedFormation, string savedAt)
    {
        bool containsMembers = savedFormation.Any(members.Contains);
        if (!containsMembers)
            return null;

        Queue<int> membersWithoutSlot = FindMembersWhoJoinedAfter(savedAt, savedFormation);
        int[] formation = [.. savedFormation];
        for (int slot = 0; slot < formation.Length; slot++)
        {
            bool isSlotFree = !members.Contains(formation[slot]);
            if (isSlotFree)
                formation[slot] = membersWithoutSlot.TryDequeue(out int newMember) ? newMember : EmptySlot;
        }
        return formation;
    }

    /// <summary>The members who joined after a formation was saved and don't stand in it, in the order in which they joined.</summary>
    Queue<int> FindMembersWhoJoinedAfter(string savedAt, int[] savedFormation)
    {
        IEnumerable<int> joinedLater = newcomers.Where(newcomer => string.CompareOrdinal(newcomer.at, savedAt) > 0).Select(newcomer => newcomer.userNo);
        IEnumerable<int> stillMembers = joinedLater.Intersect(members);
        return new Queue<int>(stillMembers.Except(savedFormation));
    }

    public void AddMember(int userNo, string time)
    {
        newcomers.RemoveAll(newcomer => newcomer.userNo == userNo || !members.Contains(newcomer.userNo));
        members.Add(userNo);
        newcomers.Add(new Newcomer { userNo = userNo, at = time });
    }

    /// <summary>Whether somebody is a member of the guild, and was one at the given time already.</summary>
    public bool HadMemberAt(int userNo, DateTime time)
    {
        if (!members.Contains(userNo))
            return false;
        Newcomer? newcomer = newcomers.Find(newcomer => newcomer.userNo == userNo);
        return newcomer is null || string.CompareOrdinal(newcomer.at, time.ToStringTime()) <= 0;
    }

    /// <summary>Removes a member or an applicant, who can't come back for 30 days.</summary>
    public void RemoveAndKeepOut(int userNo, DateTime now)
    {
        const int daysKeptOut = 30;
        members.Remove(userNo);
        applicants.Remove(userNo);
        sentAway.RemoveAll(user => !user.IsKeptOutAt(now));
        sentAway.Add(new KeptOutUser { userNo = userNo, until = now.AddDays(daysKeptOut).ToStringTime() });
    }

    /// <summary>The result of a season. A new season gets an empty one, and old results are removed unless they still have to be paid.</summary>
    public GuildResult GetOrAddResult(eGuildBattleType type, int seasonNumber)
    {
        GuildResult? existing = results.Find(result => result.type == type && result.season == seasonNumber);
        if (existing is not null)
            return existing;

        var added = new GuildResult { type = type, season = seasonNumber };
        results.RemoveAll(result => result.type == type && result.isPaid && result.season < seasonNumber - MaxPastSeasons);
        results.Add(added);
        return added;
    }
}

/// <summary>A member who has joined the guild after it was first stored, and the time of joining.</summary>
sealed class Newcomer
{
    public int userNo;
    public string at = "";
}

/// <summary>Somebody whom the master has expelled or rejected, and the time until which this person can't join the guild.</summary>
sealed class KeptOutUser
{
    public int userNo;
    public string until = "";

    public bool IsKeptOutAt(DateTime time) => string.CompareOrdinal(until, time.ToStringTime()) > 0;
}

sealed class MemberResearchHours
{
    public int userNo;
    public int hours;
}

/// <summary>A battle of one member against another guild, or of another guild's member against this one.</summary>
sealed class MemberBattle
{
    /// <summary>The user number of the attacker.</summary>
    public int userNo;

    /// <summary>The number of the guild on the other side.</summary>
    public int guildNo;

    public eGuildBattleType type = eGuildBattleType.RepresentativeHero;

    /// <summary>The result for the guild that has this entry in its log.</summary>
    public eBattleResult result;
    public string date = "";
}

/// <summary>A guild's result in one season: a rating, or the experience that it has earned.</summary>
sealed class GuildResult
{
    public eGuildBattleType type;
    public int season;
    public int rating;

    /// <summary>Whether the guild has got the season's points.</summary>
    public bool isPaid;
}

/// <summary>What the server remembers about a player as a member of a guild. The database knows the class and its fields by their names.</summary>
sealed class GuildPart
{
    /// <summary>The number of the player's guild, or 0 without one.</summary>
    public int guildNo;

    /// <summary>The number of the guild that has to approve the player, or 0 if there is none.</summary>
    public int askedGuild;

    /// <summary>How many battle tickets the player has used on <see cref="ticketDay"/>.</summary>
    public int ticketsUsed;

    /// <summary>The number of the day on which the player last used a battle ticket.</summary>
    public int ticketDay;

    /// <summary>The number of the day on which the player was last counted as present in the guild.</summary>
    public int attendedOn;

    /// <summary>When the player last applied to a guild.</summary>
    public string askedAt = "";

    /// <summary>When the player last joined or left a guild.</summary>
    public string changedAt = "";

    /// <summary>When the player last sent gifts to members.</summary>
    public string gaveAt = "";

    /// <summary>The user numbers of the members who thank for the last gifts.</summary>
    public int[] glad = [];

    /// <summary>The hero whom the player has chosen as representative in the guild since the last save. 0 if that save contains the choice.</summary>
    public eUnitID hero;

    public string LastGiftTime => gaveAt;
    public int[] ThankingMembers => glad;

    /// <summary>Notes that the player has sent gifts to members, and who of them will thank for it.</summary>
    public void NoteGifts(string time, int[] thankingMembers)
    {
        gaveAt = time;
        glad = thankingMembers;
    }
}
