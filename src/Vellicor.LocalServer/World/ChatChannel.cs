namespace Vellicor.LocalServer;

/// <summary>A chat channel: one of the community, or that of a guild.</summary>
/// <param name="Name">The name under which the lines are stored.</param>
/// <param name="Book">What simulated players can say in the channel's language.</param>
/// <param name="EveningPause">The usual time between two conversations in the evening.</param>
/// <param name="OpenSince">When the channel was opened. Nothing was said in it before.</param>
/// <param name="Speakers">The simulated players who write in the channel.</param>
/// <param name="Guild">Null for a channel of the community.</param>
sealed record ChatChannel(string Name, Phrasebook Book, TimeSpan EveningPause, DateTime OpenSince, Lazy<Citizen[]> Speakers, Guild? Guild = null)
{
    /// <summary>How many simulated players write in a channel of the community.</summary>
    const int SpeakersPerLanguage = 80;

    /// <summary>Simulated players whose experience, from 0 to 1, is lower than this value count as beginners.</summary>
    const float BeginnerLimit = 0.35f;

    /// <summary>Simulated players whose experience, from 0 to 1, is higher than this value count as veterans.</summary>
    const float VeteranLimit = 0.65f;

    /// <summary>
    /// Simulated players whose shyness, from 0 to 1, is lower than this value are outspoken. In the chat, outspoken beginners ask questions, and outspoken
    /// veterans know the answers.
    /// </summary>
    const float OutspokenLimit = 0.4f;

    /// <summary>
    /// Beginners whose shyness, from 0 to 1, lies between <see cref="OutspokenLimit"/> and this value have the role "guest" in the chat: they speak the lines
    /// of somebody who seldom writes.
    /// </summary>
    const float VeryShyLimit = 0.6f;

    static readonly TimeSpan pauseInMainChannel = TimeSpan.FromMinutes(13);
    static readonly TimeSpan pauseInQuietChannel = TimeSpan.FromHours(6);
    static readonly TimeSpan pauseInGuild = TimeSpan.FromMinutes(40);

    /// <summary>The roles of most simulated players in the chat. Some beginners and veterans have roles of their own.</summary>
    static readonly string[] usualRoles = ["fan", "dry", "wit", "kind"];

    /// <summary>A hash code of the name that always stays the same. The runtime's own hash codes differ each time the server is started.</summary>
    public long NameHash { get; } = Name.Aggregate(17L, (hash, letter) => (hash * 31 + letter) & 0xFFFFFF);

    /// <summary>
    /// The community's channel for a country. The game opens one channel for each language by itself, where simulated players talk a lot. In the others,
    /// there is hardly one conversation a day.
    /// </summary>
    public static ChatChannel ForCommunity(RequestContext context, string country)
    {
        Phrasebook book = Phrasebook.GetForCountry(country);
        bool isMainChannel = country == book.Countries[0];
        TimeSpan eveningPause = isMainChannel ? pauseInMainChannel : pauseInQuietChannel;
        return new ChatChannel(country, book, eveningPause, OpenSince: default, Speakers: new Lazy<Citizen[]>(FindSpeakers));

        Citizen[] FindSpeakers() =>
        [
            .. context.Citizens.All.Where(citizen => Phrasebook.GetForCountry(citizen.Region) == book)
                .OrderBy(GetReluctanceToSpeak).Take(SpeakersPerLanguage),
        ];
    }

    public static ChatChannel ForGuild(RequestContext context, Guild guild)
    {
        return new ChatChannel(
            $"guild {guild.no}", context.Realm.Talk, pauseInGuild, OpenSince: guild.founded.ToDateTime(), Speakers: new Lazy<Citizen[]>(FindSpeakers), guild);

        Citizen[] FindSpeakers() => [.. guild.members.Select(context.Citizens.Find).OfType<Citizen>()];
    }

    /// <summary>
    /// Finds a simulated player who is online and fits a role, or else any other who is online. If nobody is online, a conversation in a guild is started by
    /// the member who was online last.
    /// </summary>
    /// <param name="participants">Those who take part in the conversation already. They aren't chosen again.</param>
    public Citizen? FindSpeaker(string role, DateTime time, IReadOnlyCollection<Citizen> participants)
    {
        Citizen[] candidates = [.. GetSpeakersAt(time).Except(participants)];
        Citizen[] onlineCandidates = [.. candidates.Where(citizen => citizen.IsOnlineAt(time))];
        if (onlineCandidates.Length > 0)
        {
            Citizen[] fittingCandidates = [.. onlineCandidates.Where(citizen => GetRole(citizen) == role)];
            Citizen[] choices = fittingCandidates.Length > 0 ? fittingCandidates : onlineCandidates;
            return choices.MinBy(GetReluctanceToSpeak);
        }

        bool isFirstLine = participants.Count == 0;
        bool wouldGuildStaySilent = Guild is not null && isFirstLine;
        if (!wouldGuildStaySilent || candidates.Length == 0)
            return null;
        return candidates.MaxBy(citizen => citizen.GetLastSeenAt(time));
    }

    /// <summary>
    /// A function that tells whether somebody is online for each role of a dialogue. In many languages, a line shows whether a man or a woman says it, so
    /// simulated players shouldn't speak the lines of other roles.
    /// </summary>
    public Func<Dialogue, bool> GetSpeakerTest(DateTime time)
    {
        HashSet<string> availableRoles =
        [
            DialogueLine.SubjectRole, .. GetSpeakersAt(time).Where(citizen => citizen.IsOnlineAt(time)).Select(GetRole),
        ];
        return dialogue => dialogue.All(line => availableRoles.Contains(line.Role));
    }

    /// <summary>The speakers of the channel, without those who joined the guild later.</summary>
    IEnumerable<Citizen> GetSpeakersAt(DateTime time) => Speakers.Value.Where(citizen => Guild is null || Guild.HadMemberAt(citizen.UserNo, time));

    /// <summary>How rarely a simulated player speaks: a random value that always stays the same. Those with low values are preferred.</summary>
    static ulong GetReluctanceToSpeak(Citizen citizen) => citizen.GetRandom(RandomSubject.Chat).Bits;

    /// <summary>The role whose lines a simulated player speaks in this channel, if possible. It always stays the same.</summary>
    string GetRole(Citizen citizen)
    {
        const int shynessSalt = 1, roleSalt = 2;
        float experience = GetExperience(citizen);
        bool isBeginner = experience < BeginnerLimit;
        bool isVeteran = experience > VeteranLimit;

        float shyness = citizen.GetRandom(RandomSubject.Chat, shynessSalt).GetFloat();
        bool isOutspoken = shyness < OutspokenLimit;
        bool isVeryShy = shyness >= VeryShyLimit;
        if (isBeginner && isOutspoken)
            return "new";
        if (isBeginner && !isVeryShy)
            return "guest";
        if (isVeteran && isOutspoken)
            return "old";
        return citizen.GetRandom(RandomSubject.Chat, roleSalt).Pick(usualRoles);
    }

    /// <summary>
    /// How experienced a simulated player seems in this channel, from 0 to 1. In the community, strong players seem experienced. Guild members are about
    /// equally strong, so chance decides there.
    /// </summary>
    float GetExperience(Citizen citizen)
    {
        if (Guild is null)
            return (float)citizen.Index / Citizens.Count;
        const int experienceSalt = 3;
        return citizen.GetRandom(RandomSubject.Chat, experienceSalt).GetFloat();
    }
}
