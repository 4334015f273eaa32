namespace Vellicor.LocalServer;

/// <summary>A place where people talk.</summary>
/// <param name="Pause">From one conversation to the next, in the evening.</param>
/// <param name="Since">Before that nobody was there.</param>
/// <param name="Guild">Whose channel it is; null for the community.</param>
sealed record Channel(string Name, Phrasebook Book, TimeSpan Pause, DateTime Since, Lazy<Citizen[]> People, Guild? Guild = null)
{
    /// <summary>Of each character, those who talk most have nearly all the lines.</summary>
    const int Regulars = 4;

    /// <summary>Beginners and veterans are the weakest and the strongest third of all people.</summary>
    const float Beginners = 0.35f, Veterans = 0.65f, Outspoken = 0.4f, Shy = 0.6f;

    static readonly string[] voices = ["fan", "dry", "wit", "kind"];

    /// <summary>The runtime's own hash of a text differs from run to run.</summary>
    public long Key { get; } = Name.Aggregate(17L, (hash, letter) => (hash * 31 + letter) & 0xFFFFFF);

    /// <summary>Each language has one busy channel: the one that the game opens for it. Elsewhere somebody says a word now and then.</summary>
    public static Channel OfCommunity(Call call, string language)
    {
        Phrasebook book = Phrasebook.Of(language);
        return new(language, book, language == book.Countries[0] ? TimeSpan.FromMinutes(12) : TimeSpan.FromHours(6), Since: default,
            new(() => [.. call.People.All.Where(citizen => Phrasebook.Of(citizen.Region) == book)]));
    }

    public static Channel OfGuild(Call call, Guild guild) =>
        new($"guild {guild.no}", Phrasebook.Of(call.Realm.Region), TimeSpan.FromMinutes(40), guild.founded.ToDateTime(),
            new(() => [.. guild.members.Select(call.People.Find).OfType<Citizen>()]), guild);

    /// <summary>Somebody of this character who is awake, or else whoever is there; null when nobody is left.</summary>
    public Citizen? Speaker(string voice, DateTime time, IEnumerable<Citizen> others)
    {
        Citizen[] free = [.. People.Value.Except(others)];
        Citizen[] fitting = [.. free.Where(citizen => VoiceOf(citizen) == voice).OrderBy(citizen => citizen.Draw(Subject.Chat).Bits).Take(Regulars).Where(citizen => citizen.IsAwakeAt(time))];
        return free.Length == 0 ? null : (fitting.Length > 0 ? fitting : free).MaxBy(citizen => (citizen.IsAwakeAt(time), citizen.Draw(Subject.Chat, time.Ticks).Bits));
    }

    /// <summary>People keep their character: who asks, asks tomorrow too.</summary>
    static string VoiceOf(Citizen citizen)
    {
        float rank = (float)citizen.Index / Citizens.Count, shyness = citizen.Draw(Subject.Chat, 1).Share;
        return (rank, shyness) switch
        {
            ( < Beginners, < Outspoken) => "new",
            ( < Beginners, < Shy) => "guest",
            ( > Veterans, < Outspoken) => "old",
            _ => citizen.Draw(Subject.Chat, 2).Of(voices),
        };
    }
}
