using System.Text.RegularExpressions;

namespace Vellicor.LocalServer;

/// <summary>A line for somebody of this character.</summary>
readonly record struct Cue(string Voice, string Text);

/// <summary>
/// What people say in one language: a file in the folder Talk. It begins with the countries where the language is spoken; the first names
/// the channel that the game opens for it. Below each occasion stand its scenes, and set in below a line what others answer to it.
/// </summary>
sealed class Phrasebook
{
    const string Folder = "Vellicor.LocalServer.Texts.Talk.", Question = "to ", Answer = "  ";

    static readonly Phrasebook[] all =
    [
        .. typeof(Phrasebook).Assembly.GetManifestResourceNames().Where(name => name.StartsWith(Folder, StringComparison.Ordinal)).Select(name => new Phrasebook(name)),
    ];

    static readonly Dictionary<string, Phrasebook> byCountry = all
        .SelectMany(book => book.Countries, (book, country) => (country, book)).ToDictionary(StringComparer.OrdinalIgnoreCase);

    readonly Dictionary<string, List<List<Cue>>> scenes = [];

    Phrasebook(string file)
    {
        using var reader = new StreamReader(typeof(Phrasebook).Assembly.GetManifestResourceStream(file)!);
        Countries = reader.ReadLine()!.Split(' ');
        List<List<Cue>> occasion = [];
        while (reader.ReadLine() is { } line)
        {
            if (line.StartsWith("# ", StringComparison.Ordinal))
                scenes.Add(line[2..], occasion = []);
            else if (line.Split(": ", 2) is [var voice, var text])
            {
                if (!line.StartsWith(Answer, StringComparison.Ordinal))
                    occasion.Add([]);
                occasion[^1].Add(new(voice.Trim(), text));
            }
        }
    }

    public static IReadOnlyList<Phrasebook> All => all;

    public string[] Countries { get; }

    public IEnumerable<string> Occasions => scenes.Keys;

    /// <summary>None for an occasion about which this language has nothing to say.</summary>
    public IReadOnlyList<IReadOnlyList<Cue>> this[string occasion] => scenes.GetValueOrDefault(occasion) ?? [];

    /// <summary>The language of a country, else English.</summary>
    public static Phrasebook Of(string country) => byCountry.GetValueOrDefault(country) ?? byCountry["EN"];

    /// <summary>The occasion "to …" whose words are in somebody's text; null when nobody has an answer.</summary>
    public string? AnswerTo(string text) => scenes.Keys.FirstOrDefault(occasion =>
        occasion.StartsWith(Question, StringComparison.Ordinal) && Regex.IsMatch(text, occasion[Question.Length..], RegexOptions.IgnoreCase));
}
