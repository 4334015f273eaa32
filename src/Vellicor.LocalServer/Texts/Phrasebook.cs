using System.Text.RegularExpressions;

namespace Vellicor.LocalServer;

/// <summary>
/// What citizens can say in one language. Each language has a file in the folder Talk. Its first line lists the countries in which the language is spoken.
/// Then follow the occasions with their dialogues: a line that isn't indented starts a dialogue, and the indented lines below answer it.
/// </summary>
sealed class Phrasebook
{
    const string ResourceFolder = "Vellicor.LocalServer.Texts.Talk.";

    const string OccasionMark = "# ";
    const string AnswerIndent = "  ";

    /// <summary>
    /// An occasion is a situation in which citizens say something. Some occasions answer a text of the player: their names consist of a prefix and a regular
    /// expression that the text has to match. With this prefix, they answer a greeting or thanks.
    /// </summary>
    const string PolitePrefix = "polite ";

    /// <summary>
    /// The prefix in the names of occasions (situations in which citizens say something) that answer a question of the player about one subject.
    /// </summary>
    const string AboutPrefix = "about ";

    /// <summary>
    /// The prefix in the names of occasions (situations in which citizens say something) that answer the player's request for help, with or without a question
    /// mark.
    /// </summary>
    const string PleaPrefix = "plea ";

    /// <summary>
    /// The prefix in the names of occasions (situations in which citizens say something) that answer any other question of the player about the game.
    /// </summary>
    const string QuestionPrefix = "question ";

    const string DefaultCountry = "EN";

    public static readonly IReadOnlyList<Phrasebook> All =
    [
        .. typeof(Phrasebook).Assembly.GetManifestResourceNames()
            .Where(name => name.StartsWith(ResourceFolder, StringComparison.Ordinal)).Select(name => new Phrasebook(name)),
    ];

    static readonly Dictionary<string, Phrasebook> booksByCountry = All
        .SelectMany(book => book.Countries, (book, country) => (country, book)).ToDictionary(StringComparer.OrdinalIgnoreCase);

    /// <summary>The dialogues of each occasion. They are only read when needed, because hardly any player sees more than two languages.</summary>
    readonly Lazy<Dictionary<string, List<Dialogue>>> dialogues;

    Phrasebook(string resourceName)
    {
        using StreamReader reader = OpenResource(resourceName);
        Countries = reader.ReadLine()!.Split(' ');
        dialogues = new(() => ReadDialogues(resourceName));
    }

    /// <summary>The countries in which the language is spoken. The first one names the chat channel that the game opens for it.</summary>
    public string[] Countries { get; }

    public IEnumerable<string> Occasions => dialogues.Value.Keys;

    /// <summary>The dialogues of an occasion. Empty if the language has nothing to say about it.</summary>
    public IReadOnlyList<Dialogue> this[string occasion] => dialogues.Value.GetValueOrDefault(occasion) ?? [];

    /// <summary>The phrasebook for the language of a country. For unknown countries, the English one.</summary>
    public static Phrasebook GetForCountry(string country) => booksByCountry.GetValueOrDefault(country) ?? booksByCountry[DefaultCountry];

    /// <summary>
    /// The occasion that answers a text of the player, or null if there is no answer. A question about the game is more important than the greeting before it.
    /// "Hi, how's everyone?" is only a greeting.
    /// </summary>
    public string? FindOccasion(string text)
    {
        string? greetingOccasion = FindMatchingOccasion(PolitePrefix, text);
        if (greetingOccasion is null)
            return FindAnswerToQuestion(text);
        return FindAnswerToQuestion(RemoveGreeting(text, greetingOccasion)) ?? greetingOccasion;
    }

    /// <summary>Cuts a greeting out of a text together with its question mark: "How are you?" asks nothing about the game.</summary>
    static string RemoveGreeting(string text, string greetingOccasion)
    {
        string greetingPattern = GetPattern(greetingOccasion, PolitePrefix);
        return Regex.Replace(text, $@"(?:{greetingPattern})\s*[?？]?", ".", RegexOptions.IgnoreCase);
    }

    /// <summary>The regular expression that follows the prefix in an occasion's name.</summary>
    static string GetPattern(string occasion, string prefix) => occasion[prefix.Length..];

    /// <summary>
    /// The occasion that answers a question about the game, or a plea for help. "Our guild is the best" is no question, so nobody explains where to find a
    /// guild.
    /// </summary>
    string? FindAnswerToQuestion(string text)
    {
        string? generalQuestion = FindMatchingOccasion(QuestionPrefix, text);
        bool isQuestion = generalQuestion is not null || text.AsSpan().ContainsAny('?', '？');
        string? specialQuestion = isQuestion ? FindMatchingOccasion(AboutPrefix, text) : null;
        return specialQuestion ?? FindMatchingOccasion(PleaPrefix, text) ?? generalQuestion;
    }

    /// <summary>The first occasion with a prefix whose regular expression occurs in a text.</summary>
    string? FindMatchingOccasion(string prefix, string text)
    {
        IEnumerable<string> possibleOccasions = Occasions.Where(occasion => occasion.StartsWith(prefix, StringComparison.Ordinal));
        return possibleOccasions.FirstOrDefault(occasion => Regex.IsMatch(text, GetPattern(occasion, prefix), RegexOptions.IgnoreCase));
    }

    static StreamReader OpenResource(string name) => new(typeof(Phrasebook).Assembly.GetManifestResourceStream(name)!);

    static Dictionary<string, List<Dialogue>> ReadDialogues(string resourceName)
    {
        var dialoguesByOccasion = new Dictionary<string, List<Dialogue>>();
        List<Dialogue> dialoguesOfCurrentOccasion = [];
        List<DialogueLine> linesOfCurrentDialogue = [];
        using StreamReader reader = OpenResource(resourceName);
        while (reader.ReadLine() is { } line)
        {
            if (line.StartsWith(OccasionMark, StringComparison.Ordinal))
            {
                dialoguesOfCurrentOccasion = [];
                dialoguesByOccasion.Add(line[OccasionMark.Length..], dialoguesOfCurrentOccasion);
            }
            else if (line.Split(": ", 2) is [var role, var text])
            {
                bool startsNewDialogue = !line.StartsWith(AnswerIndent, StringComparison.Ordinal);
                if (startsNewDialogue)
                {
                    linesOfCurrentDialogue = [];
                    dialoguesOfCurrentOccasion.Add(linesOfCurrentDialogue);
                }
                linesOfCurrentDialogue.Add(new DialogueLine(role.Trim(), text));
            }
        }
        return dialoguesByOccasion;
    }
}
