namespace Vellicor.LocalServer;

/// <summary>Decides which simulated players join a guild that a real player has founded or joined.</summary>
static partial class GuildLife
{
    /// <summary>
    /// The hour of the day at which a simulated player may join a guild that a real player has joined. Guilds that a real player has founded grow at any time.
    /// </summary>
    const int JoiningHour = 18;

    /// <summary>The probability that on a day, a simulated player joins a guild that a real player has joined, but not founded.</summary>
    const float JoiningProbability = 0.4f;

    /// <summary>
    /// Simulated players in the player's guild keep up with the player: their highest stage is raised to the player's own, multiplied by a random number
    /// between this value and <see cref="MaxStageRatio"/>.
    /// </summary>
    const float MinStageRatio = 0.6f;
    const float MaxStageRatio = 1.05f;

    /// <summary>How many simulated players have joined a guild after a number of hours since a player founded it.</summary>
    static readonly (double Hours, int Citizens)[] growthOfFoundedGuilds =
        [(0.02, 1), (0.25, 2), (0.5, 3), (0.8, 4), (4, 6), (8, 8), (14, 10), (24, 12), (48, 14), (96, 16), (168, 19)];

    /// <summary>
    /// Lets as many simulated players join as the guild should have by now. Those are preferred who are about as strong as the player, speak the guild's
    /// language and are online. If the player decides who may join, they become applicants instead.
    /// </summary>
    /// <param name="isStartOfHour">Whether the given time is the beginning of an hour. Guilds that no player has founded only grow at such times.</param>
    static void LetCitizensJoin(RequestContext context, Guild guild, DateTime time, bool isStartOfHour)
    {
        int wantedMembers = Math.Min(GetWantedMembers(context, guild, time, isStartOfHour), GetMaxMembers(context, guild));
        int missingMembers = wantedMembers - guild.members.Count - guild.applicants.Count;
        if (missingMembers <= 0)
            return;

        // The next calculation of battles and research starts at this time, so that new members do nothing for the guild before they have joined.
        guild.MarkSimulatedUntil(time);
        HashSet<int> unavailable = GetUnavailableCitizens(context, guild, time);
        float playerPower = context.PlayerStrength.BestPower;
        int[] newMembers =
        [
            .. context.Citizens.All.Where(citizen => !unavailable.Contains(citizen.UserNo))
                .OrderBy(GetMismatch).Select(citizen => citizen.UserNo).Take(missingMembers),
        ];
        if (IsPlayerDeciding(context, guild))
            guild.applicants.AddRange(newMembers);
        else
            foreach (int userNo in newMembers)
                guild.AddMember(userNo, time.ToStringTime());

        // How badly a simulated player fits into the guild: the lower, the better. The difference in power counts as a logarithm.
        float GetMismatch(Citizen citizen)
        {
            const float foreignLanguagePenalty = 0.7f;
            const float offlinePenalty = 0.5f;
            bool speaksLanguage = Phrasebook.GetForCountry(citizen.Region) == context.Realm.Talk;
            bool isOnline = citizen.IsOnlineAt(time);
            float powerMismatch = MathF.Abs(MathF.Log(new CitizenProfile(context, citizen).UsualPower / playerPower));
            return powerMismatch + (speaksLanguage ? 0f : foreignLanguagePenalty) + (isOnline ? 0f : offlinePenalty);
        }
    }

    /// <summary>
    /// How many members the guild should have at the given time. A guild that a real player has founded grows quickly. Any other guild gets one new member on
    /// some days.
    /// </summary>
    static int GetWantedMembers(RequestContext context, Guild guild, DateTime time, bool isStartOfHour)
    {
        if (Guilds.IsFoundedByPlayer(guild))
        {
            const int founder = 1;
            double hoursSinceFounding = (time - guild.founded.ToDateTime()).TotalHours;
            return founder + growthOfFoundedGuilds.LastOrDefault(entry => entry.Hours <= hoursSinceFounding).Citizens;
        }

        bool isJoiningTime = isStartOfHour && time.Hour == JoiningHour;
        float randomOfDay = new StableRandom(context.Seed, RandomSubject.GuildWork, guild.no, time.ToDayNumber()).GetFloat();
        bool doesSomebodyJoin = isJoiningTime && randomOfDay < JoiningProbability;
        return doesSomebodyJoin ? guild.members.Count + 1 : guild.members.Count;
    }

    /// <summary>
    /// The simulated players who can't join this guild: members and applicants of any guild, and those whom this guild's master has recently expelled or
    /// rejected.
    /// </summary>
    static HashSet<int> GetUnavailableCitizens(RequestContext context, Guild guild, DateTime time) =>
    [
        .. context.Guilds.SelectMany(otherGuild => otherGuild.members.Concat(otherGuild.applicants)), .. guild.members, .. guild.applicants,
        .. guild.sentAway.Where(user => user.IsKeptOutAt(time)).Select(user => user.userNo),
    ];

    /// <summary>Accepts all applicants of a guild in which nobody has to decide about them any more.</summary>
    static void AcceptWaitingApplicants(RequestContext context, Guild guild, DateTime now)
    {
        if (guild.applicants.Count == 0 || IsPlayerDeciding(context, guild))
            return;
        int freePlaces = GetMaxMembers(context, guild) - guild.members.Count;
        int[] acceptedApplicants = [.. guild.applicants.Take(freePlaces)];
        foreach (int userNo in acceptedApplicants)
            guild.AddMember(userNo, now.ToStringTime());
        RemoveAcceptedAndRejectOthers();
        // The next calculation of battles and research starts at this time, so that new members do nothing for the guild before they have joined.
        guild.MarkSimulatedUntil(now);

        void RemoveAcceptedAndRejectOthers() => guild.applicants.Clear();
    }

    /// <summary>Whether a real player is the master and wants to decide who may join. Simulated masters accept everybody.</summary>
    static bool IsPlayerDeciding(RequestContext context, Guild guild) => guild.needsApproval && !context.Citizens.Contains(guild.master);

    /// <summary>While no real player is in the guild, one place stays free, so that a player who has left can come back.</summary>
    static int GetMaxMembers(RequestContext context, Guild guild)
    {
        bool hasRealPlayer = guild.members.Exists(userNo => !context.Citizens.Contains(userNo));
        return hasRealPlayer ? Guild.MaxMembers : Guild.MaxMembers - 1;
    }

    /// <summary>
    /// Raises the highest stages of members and applicants, so that they keep up with the player and fulfil the condition for joining a guild.
    /// </summary>
    static void LetCitizensKeepUpWithPlayer(RequestContext context, Guild guild)
    {
        bool isPlayersGuild = guild.members.Contains(context.Account.UserNo);
        if (!isPlayersGuild)
            return;
        int playerHighestStage = context.Player.realMaxStageLevel;
        foreach (int userNo in guild.members.Concat(guild.applicants))
            if (context.Citizens.Find(userNo) is { } citizen)
            {
                float stageRatio = citizen.GetRandom(RandomSubject.Growth, salt: 1).GetFloat(MinStageRatio, MaxStageRatio);
                int wantedStage = (int)(stageRatio * playerHighestStage);
                citizen.RaiseHighestStageTo(Math.Max(CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE, wantedStage));
            }
    }
}
