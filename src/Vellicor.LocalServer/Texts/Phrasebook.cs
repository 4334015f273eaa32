using System.Text.RegularExpressions;

namespace Vellicor.LocalServer;

/// <summary>
/// What simulated players can say in one language. Each language has a file in the folder Talk. Its first line lists the countries in which the language is
/// spoken. Then follow the occasions, such as a won battle, and what is said on each. A line that isn't indented starts a dialogue, and the indented lines
/// below answer it.
/// </summary>
sealed class Phrasebook
{
    const string ResourceFolder = "Vellicor.LocalServer.Texts.Talk.";

    const string OccasionMark = "# ";
    const string AnswerIndent = "  ";

    /// <summary>
    /// An occasion whose name begins with this word is a polite remark of the player, such as a greeting, which simulated players answer. The rest of the name
    /// is a regular expression that recognises the remark.
    /// </summary>
    const string PolitePrefix = "polite ";

    /// <summary>
    /// An occasion whose name begins with this word is a question of the player about one subject. The rest of the name is a regular expression that recognises
    /// the question.
    /// </summary>
    const string AboutPrefix = "about ";

    /// <summary>
    /// An occasion whose name begins with this word is a player's request for help. The rest of the name is a regular expression that recognises the request,
    /// which needs no question mark.
    /// </summary>
    const string PleaPrefix = "plea ";

    /// <summary>
    /// An occasion whose name begins with this word is any other question of the player about the game. The rest of the name is a regular expression that
    /// recognises the question.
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

    /// <summary>
    /// What simulated players say, by the name of the occasion. A language is only read when it is needed, because hardly any player sees more than two.
    /// </summary>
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

    /// <summary>The dialogues for an occasion, such as "guild won". Empty if the language has none for it.</summary>
    public IReadOnlyList<Dialogue> this[string occasion] => dialogues.Value.GetValueOrDefault(occasion) ?? [];

    /// <summary>The phrasebook for the language of a country. For unknown countries, the English one.</summary>
    public static Phrasebook GetForCountry(string country) => booksByCountry.GetValueOrDefault(country) ?? booksByCountry[DefaultCountry];

    /// <summary>
    /// The occasion whose dialogues answer a text of the player, or null if there is no answer. If the text contains a greeting and a question about the game,
    /// the question is answered. "Hi, how's everyone?" is only a greeting.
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

    /// <summary>The first occasion whose name begins with the prefix, and whose regular expression matches a part of the text.</summary>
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
