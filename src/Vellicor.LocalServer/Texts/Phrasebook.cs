using System.Text.RegularExpressions;

namespace Vellicor.LocalServer;

/// <summary>A line for somebody of this character.</summary>
readonly record struct SceneLine(string Character, string Text);

/// <summary>
/// What people say in one language: a file in the folder Talk. It begins with the countries where the language is spoken; the first names
/// the channel that the game opens for it. Below each occasion stand its scenes, and set in below a line what others answer to it.
/// </summary>
sealed class Phrasebook
{
    const string Folder = "Vellicor.LocalServer.Texts.Talk.", Polite = "polite ", Topic = "about ", Plea = "plea ", Question = "question ", Answer = "  ";
    const RegexOptions Matching = RegexOptions.IgnoreCase;

    static readonly Phrasebook[] all =
    [
        .. typeof(Phrasebook).Assembly.GetManifestResourceNames()
            .Where(name => name.StartsWith(Folder, StringComparison.Ordinal)).Select(name => new Phrasebook(name)),
    ];

    static readonly Dictionary<string, Phrasebook> byCountry = all
        .SelectMany(book => book.Countries, (book, country) => (country, book)).ToDictionary(StringComparer.OrdinalIgnoreCase);

    /// <summary>Hardly anybody hears more than two languages: the others stay unread.</summary>
    readonly Lazy<Dictionary<string, List<List<SceneLine>>>> scenes;

    Phrasebook(string file)
    {
        using StreamReader reader = Open(file);
        Countries = reader.ReadLine()!.Split(' ');
        scenes = new(() => Read(file));
    }

    public static IReadOnlyList<Phrasebook> All => all;

    public string[] Countries { get; }

    public IEnumerable<string> Occasions => scenes.Value.Keys;

    /// <summary>None for an occasion about which this language has nothing to say.</summary>
    public IReadOnlyList<IReadOnlyList<SceneLine>> this[string occasion] => scenes.Value.GetValueOrDefault(occasion) ?? [];

    /// <summary>The language of a country, else English.</summary>
    public static Phrasebook GetForCountry(string country) => byCountry.GetValueOrDefault(country) ?? byCountry["EN"];

    /// <summary>
    /// The occasion whose words are in somebody's text; null when nobody has an answer. Whoever asks says hello first, or thanks already: then the
    /// question counts, if it is about the game. "Hi, how's everyone?" is a greeting, too.
    /// </summary>
    public string? FindOccasion(string text)
    {
        if (Find(Polite, text) is not { } polite)
            return Advice(text);
        // Its own question mark goes with it.
        return Advice(Regex.Replace(text, $@"(?:{polite[Polite.Length..]})\s*[?？]?", ".", Matching)) ?? polite;
    }

    /// <summary>"Our guild is the best" asks nobody where to find one: what people know about is only told to a question.</summary>
    string? Advice(string text)
    {
        string? question = Find(Question, text);
        bool asks = question is not null || text.AsSpan().ContainsAny('?', '？');
        return (asks ? Find(Topic, text) : null) ?? Find(Plea, text) ?? question;
    }

    string? Find(string kind, string text) => Occasions.FirstOrDefault(occasion =>
        occasion.StartsWith(kind, StringComparison.Ordinal) && Regex.IsMatch(text, occasion[kind.Length..], Matching));

    static StreamReader Open(string file) => new(typeof(Phrasebook).Assembly.GetManifestResourceStream(file)!);

    static Dictionary<string, List<List<SceneLine>>> Read(string file)
    {
        var read = new Dictionary<string, List<List<SceneLine>>>();
        List<List<SceneLine>> occasion = [];
        using StreamReader reader = Open(file);
        while (reader.ReadLine() is { } line)
        {
            if (line.StartsWith("# ", StringComparison.Ordinal))
                read.Add(line[2..], occasion = []);
            else if (line.Split(": ", 2) is [var voice, var text])
            {
                if (!line.StartsWith(Answer, StringComparison.Ordinal))
                    occasion.Add([]);
                occasion[^1].Add(new(voice.Trim(), text));
            }
        }
        return read;
    }
}
