namespace Vellicor.LocalServer;

/// <summary>A place where people talk.</summary>
/// <param name="EveningPause">From one conversation to the next, in the evening.</param>
/// <param name="OpenSince">Before that nobody was there.</param>
/// <param name="Guild">Whose channel it is; null for the community.</param>
sealed record ChatChannel(string Name, Phrasebook Book, TimeSpan EveningPause, DateTime OpenSince, Lazy<Citizen[]> Speakers, Guild? Guild = null)
{
    /// <summary>So many of a language talk at all, the others read.</summary>
    const int Talkers = 80;

    /// <summary>Beginners and veterans are the weakest and the strongest third of all people.</summary>
    const float Beginners = 0.35f, Veterans = 0.65f, Outspoken = 0.4f, Shy = 0.6f;

    static readonly string[] voices = ["fan", "dry", "wit", "kind"];

    /// <summary>The runtime's own hash of a text differs from run to run.</summary>
    public long NameHash { get; } = Name.Aggregate(17L, (hash, letter) => (hash * 31 + letter) & 0xFFFFFF);

    /// <summary>Each language has one busy channel: the one that the game opens for it. Elsewhere somebody says a word now and then.</summary>
    public static ChatChannel ForCommunity(RequestContext context, string language)
    {
        Phrasebook book = Phrasebook.GetForCountry(language);
        return new(language, book, language == book.Countries[0] ? TimeSpan.FromMinutes(13) : TimeSpan.FromHours(6), OpenSince: default,
            new(() => [.. context.Citizens.All.Where(citizen => Phrasebook.GetForCountry(citizen.Region) == book).OrderBy(citizen => citizen.GetRandom(RandomSubject.Chat).Bits).Take(Talkers)]));
    }

    public static ChatChannel ForGuild(RequestContext context, Guild guild) =>
        new($"guild {guild.no}", Phrasebook.GetForCountry(context.Realm.Region), TimeSpan.FromMinutes(40), guild.founded.ToDateTime(),
            new(() => [.. guild.members.Select(context.Citizens.Find).OfType<Citizen>()]), guild);

    /// <summary>
    /// Of all who are here and have this character, who talks most; or else whoever is here. No guild leaves the player alone at night: whoever
    /// was here last is still awake. Null when nobody is left.
    /// </summary>
    public Citizen? FindSpeaker(string voice, DateTime time, IReadOnlyCollection<Citizen> others)
    {
        Citizen[] all = [.. PeopleAt(time).Except(others)], here = [.. all.Where(citizen => citizen.IsOnlineAt(time))];
        if (here.Length > 0)
            return here.MinBy(citizen => (VoiceOf(citizen) != voice, citizen.GetRandom(RandomSubject.Chat).Bits));
        return Guild is null || others.Count > 0 || all.Length == 0 ? null : all.MaxBy(citizen => citizen.GetLastSeenAt(time));
    }

    /// <summary>
    /// Tells whether there is somebody for each character of a scene. In many languages one reads whether a man or a woman speaks: so nobody takes
    /// another one's lines.
    /// </summary>
    public Func<IReadOnlyList<SceneLine>, bool> GetCastTest(DateTime time)
    {
        HashSet<string> here = ["who", .. PeopleAt(time).Where(citizen => citizen.IsOnlineAt(time)).Select(VoiceOf)];
        return scene => scene.All(cue => here.Contains(cue.Character));
    }

    IEnumerable<Citizen> PeopleAt(DateTime time) => Speakers.Value.Where(citizen => Guild?.HadMemberAt(citizen.UserNo, time) != false);

    /// <summary>People keep their character: whoever asks, asks tomorrow too. In a guild all have come about as far.</summary>
    string VoiceOf(Citizen citizen)
    {
        float rank = Guild is null ? (float)citizen.Index / Citizens.Count : citizen.GetRandom(RandomSubject.Chat, 3).Ratio, shyness = citizen.GetRandom(RandomSubject.Chat, 1).Ratio;
        return (rank, shyness) switch
        {
            ( < Beginners, < Outspoken) => "new",
            ( < Beginners, < Shy) => "guest",
            ( > Veterans, < Outspoken) => "old",
            _ => citizen.GetRandom(RandomSubject.Chat, 2).Pick(voices),
        };
    }
}
