using System.Text.RegularExpressions;

namespace Vellicor.LocalServer.Tests;

/// <summary>What citizens can say in each language, and which texts of the player they answer.</summary>
public partial class PhrasebookTests
{
    /// <summary>Occasions that needn't exist in every language: holidays, and patterns that answer the player.</summary>
    static readonly Regex optionalOccasion = new(@"^\d\d-\d\d$|^(polite|about|plea|question) ");

    static readonly string[] roles = ["new", "old", "fan", "dry", "wit", "kind", "guest", "who"];

    [Fact]
    public void Every_language_has_dialogues_for_every_occasion()
    {
        int languageCount = Enum.GetNames<eSupportLanguage>().Length - 1;    // without Max
        string[] neededOccasions = [.. Phrasebook.All.SelectMany(book => book.Occasions).Distinct().Where(occasion => !optionalOccasion.IsMatch(occasion))];
        Assert.Equal(languageCount, Phrasebook.All.Count);
        foreach (Phrasebook book in Phrasebook.All)
        {
            Assert.All(neededOccasions, occasion => Assert.NotEmpty(book[occasion]));
            string[] texts = [.. book.Occasions.SelectMany(occasion => book[occasion]).SelectMany(dialogue => dialogue).Select(line => line.Text)];
            Assert.Equal(texts, texts.Distinct());
        }
    }

    [Fact]
    public void Every_line_has_a_known_role_and_known_placeholders()
    {
        string[] rules = [.. RuleNumbers.All.Keys.Select(rule => $"{{{rule}}}")];
        foreach (Phrasebook book in Phrasebook.All)
            foreach (string occasion in book.Occasions)
                foreach (DialogueLine line in book[occasion].SelectMany(dialogue => dialogue))
                {
                    Assert.Contains(line.Role, roles);
                    IEnumerable<string> placeholders = Regex.Matches(line.Text, @"\{\w*\}").Select(match => match.Value);
                    Assert.Empty(placeholders.Except(rules).Except(GetPlaceholders(occasion)));
                }
    }

    /// <summary>The placeholders for which the server has a value only at an occasion.</summary>
    static string[] GetPlaceholders(string occasion) => occasion switch
    {
        "any" or "strangers" or "Sunday" => ["{stage}", "{first}"],
        "guild" => ["{stage}"],
        _ when Regex.IsMatch(occasion, "^(polite|about|plea|question) ") => ["{name}"],
        _ when Regex.IsMatch(occasion, "stage|item|luck|boss") => ["{name}", "{number}"],
        _ when Regex.IsMatch(occasion, "^(your|rebirth|guild (won|lost|gift|squad))") => ["{name}"],
        _ => [],
    };

    /// <summary>A question is answered even if a greeting stands before it. A greeting that asks how people are is only answered by a greeting.</summary>
    [Theory]
    [InlineData("CN", "你好！", "公会在哪？", "大家好，最近怎么样？")]
    [InlineData("DE", "Hallo zusammen,", "wie komme ich in eine Gilde?", "Hallo, alles gut bei euch?")]
    [InlineData("DK", "Hej!", "Hvor er mit laug?", "Hej allesammen, hvordan går det?")]
    [InlineData("EN", "Hi,", "how do I join a guild?", "Hi, how's everyone?")]
    [InlineData("ES", "¡Hola!", "¿Dónde está el gremio?", "Hola, ¿qué tal?")]
    [InlineData("FR", "Bonjour,", "où est la guilde ?", "Salut, tout va bien ?")]
    [InlineData("ID", "Halo,", "guild di mana?", "Selamat malam, apa kabar?")]
    [InlineData("IT", "Ciao,", "dov'è la gilda?", "Ciao a tutti, come va?")]
    [InlineData("JP", "こんばんは、", "ギルドはどこですか？", "みなさん、こんにちは。元気ですか？")]
    [InlineData("KR", "안녕하세요,", "길드는 어디 있나요?", "안녕하세요?")]
    [InlineData("NL", "Hoi,", "waar is het gilde?", "Hallo allemaal, hoe gaat het?")]
    [InlineData("NO", "Hei,", "hvor er lauget?", "Hei alle sammen, hvordan går det?")]
    [InlineData("PL", "Cześć,", "gdzie jest gildia?", "Hej, co słychać?")]
    [InlineData("BR", "Oi,", "onde fica a guilda?", "E aí, tudo bem?")]
    [InlineData("RU", "Привет,", "где гильдия?", "Всем привет, как дела?")]
    [InlineData("SE", "Hej,", "var är gillet?", "Tjena, läget?")]
    [InlineData("TH", "สวัสดีครับ", "กิลด์อยู่ที่ไหน?", "สวัสดีค่ะ สบายดีไหม?")]
    [InlineData("TR", "Selam,", "lonca nerede?", "Merhaba, naber?")]
    [InlineData("VN", "Chào mọi người,", "bang hội ở đâu?", "Chào cả nhà, khỏe không?")]
    public void A_question_after_a_greeting_is_answered(string country, string greeting, string question, string friendlyGreeting)
    {
        Phrasebook book = Phrasebook.GetForCountry(country);
        string answerToGreeting = book.FindOccasion(greeting)!;
        string answerToQuestion = book.FindOccasion(question)!;
        Assert.StartsWith("polite ", answerToGreeting, StringComparison.Ordinal);
        Assert.StartsWith("about ", answerToQuestion, StringComparison.Ordinal);
        Assert.Equal(answerToQuestion, book.FindOccasion($"{greeting} {question}"));
        Assert.Equal(answerToGreeting, book.FindOccasion(friendlyGreeting));
    }

    /// <summary>In these languages, the same words can greet in the evening and say good night. They count as a greeting.</summary>
    [Theory]
    [InlineData("BR", "Boa noite!", "Tchau!")]
    [InlineData("ES", "¡Buenas noches!", "¡Adiós!")]
    public void An_evening_greeting_is_no_farewell(string country, string greeting, string farewell)
    {
        Phrasebook book = Phrasebook.GetForCountry(country);
        Assert.NotEqual(book.FindOccasion(farewell), book.FindOccasion(greeting));
    }

    /// <summary>Only what was asked is answered: "I'm stuck in traffic" needs no advice for a stage, and "Our guild is the best" no explanation of guilds.</summary>
    [Fact]
    public void Each_text_gets_the_expected_answer()
    {
        List<string> faults = [];
        Phrasebook book = null!;
        foreach (string line in ExpectedAnswers.ReplaceLineEndings("\n").Split('\n'))
        {
            if (line.Split(": ", 2) is not [var expectedAnswer, var texts])
            {
                book = Phrasebook.GetForCountry(line);
                continue;
            }
            foreach (string text in texts.Split(" / "))
            {
                string answer = GetAnswer(book, text);
                if (answer != expectedAnswer)
                    faults.Add($"{book.Countries[0]}: {text} ({answer}, not {expectedAnswer})");
            }
        }
        Assert.Empty(faults);
    }

    /// <summary>A short name for the occasion that answers a text.</summary>
    static string GetAnswer(Phrasebook book, string text)
    {
        string? occasion = book.FindOccasion(text);
        if (occasion is null)
            return "nothing";
        if (occasion.StartsWith("polite", StringComparison.Ordinal))
            return "polite";

        // Each language has the same advice in the same order, but its own patterns.
        string[] advice = ["rebirth", "reinforcing", "guild", "stuck", "question"];
        List<string> adviceOccasions = [.. book.Occasions.Where(other => Regex.IsMatch(other, "^(about|plea|question) "))];
        return advice[adviceOccasions.IndexOf(occasion)];
    }
}
