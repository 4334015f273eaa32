using System.Text.RegularExpressions;

namespace Vellicor.LocalServer.Tests;

/// <summary>What citizens can say in each language, and which texts of the player they answer.</summary>
public partial class PhrasebookTests
{
    /// <summary>Occasions that needn't exist in every language: holidays, and patterns that answer the player.</summary>
    static readonly Regex optionalOccasion = new(@"^\d\d-\d\d$|^(polite|about|plea|question) ");

    static readonly string[] roles = ["new", "old", "fan", "dry", "wit", "kind", "guest", "who"];

    [Fact]
    public void There_is_a_phrasebook_for_each_language_of_the_game()
    {
        int languageCount = (int)eSupportLanguage.Max;

        Assert.Equal(languageCount, Phrasebook.All.Count);
    }

    [Fact]
    public void In_every_language_simulated_players_have_something_to_say_on_each_occasion()
    {
        string[] occasions = [.. Phrasebook.All.SelectMany(book => book.Occasions).Distinct().Where(occasion => !optionalOccasion.IsMatch(occasion))];

        IEnumerable<string> missingOccasions =
            from book in Phrasebook.All
            from occasion in occasions
            where book[occasion].Count == 0
            select $"{book.Countries[0]}: {occasion}";

        Assert.NotEmpty(occasions);
        Assert.Empty(missingOccasions);
    }

    [Fact]
    public void In_no_language_the_same_line_stands_twice()
    {
        foreach (Phrasebook book in Phrasebook.All)
            Assert.Distinct(GetLines(book).Select(line => line.Text));
    }

    /// <summary>The role decides who says a line: an experienced player, for example, or somebody who makes jokes.</summary>
    [Fact]
    public void Each_line_has_a_role_that_some_simulated_players_play()
    {
        IEnumerable<string> usedRoles = Phrasebook.All.SelectMany(GetLines).Select(line => line.Role).Distinct();

        Assert.Empty(usedRoles.Except(roles));
    }

    /// <summary>A name in braces stands for something that the server knows, such as {stage}. Others would appear in the chat as they are.</summary>
    [Fact]
    public void Lines_contain_no_placeholder_for_which_the_server_has_no_value()
    {
        IEnumerable<string> unknownPlaceholders =
            from book in Phrasebook.All
            from occasion in book.Occasions
            from placeholder in FindPlaceholders(book[occasion]).Except(GetKnownPlaceholders(occasion))
            select $"{book.Countries[0]}: {placeholder}";

        Assert.Empty(unknownPlaceholders);
    }

    static IEnumerable<string> FindPlaceholders(IEnumerable<IEnumerable<DialogueLine>> dialogues) =>
        dialogues.SelectMany(dialogue => dialogue).SelectMany(line => Regex.Matches(line.Text, @"\{\w*\}")).Select(match => match.Value);

    /// <summary>The numbers of the game's rules, and what the server only knows on this occasion.</summary>
    static IEnumerable<string> GetKnownPlaceholders(string occasion) =>
        RuleNumbers.All.Keys.Select(rule => $"{{{rule}}}").Concat(GetPlaceholders(occasion));

    static IEnumerable<DialogueLine> GetLines(Phrasebook book) => book.Occasions.SelectMany(occasion => book[occasion]).SelectMany(dialogue => dialogue);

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

    [Theory]
    [InlineData("CN", "你好！", "公会在哪？")]
    [InlineData("DE", "Hallo zusammen,", "wie komme ich in eine Gilde?")]
    [InlineData("DK", "Hej!", "Hvor er mit laug?")]
    [InlineData("EN", "Hi,", "how do I join a guild?")]
    [InlineData("ES", "¡Hola!", "¿Dónde está el gremio?")]
    [InlineData("FR", "Bonjour,", "où est la guilde ?")]
    [InlineData("ID", "Halo,", "guild di mana?")]
    [InlineData("IT", "Ciao,", "dov'è la gilda?")]
    [InlineData("JP", "こんばんは、", "ギルドはどこですか？")]
    [InlineData("KR", "안녕하세요,", "길드는 어디 있나요?")]
    [InlineData("NL", "Hoi,", "waar is het gilde?")]
    [InlineData("NO", "Hei,", "hvor er lauget?")]
    [InlineData("PL", "Cześć,", "gdzie jest gildia?")]
    [InlineData("BR", "Oi,", "onde fica a guilda?")]
    [InlineData("RU", "Привет,", "где гильдия?")]
    [InlineData("SE", "Hej,", "var är gillet?")]
    [InlineData("TH", "สวัสดีครับ", "กิลด์อยู่ที่ไหน?")]
    [InlineData("TR", "Selam,", "lonca nerede?")]
    [InlineData("VN", "Chào mọi người,", "bang hội ở đâu?")]
    public void If_the_player_greets_and_asks_something_the_question_is_answered(string country, string greeting, string question)
    {
        Phrasebook book = Phrasebook.GetForCountry(country);

        string? answerToBoth = book.FindOccasion($"{greeting} {question}");

        Assert.Equal(book.FindOccasion(question), answerToBoth);
        Assert.NotEqual(book.FindOccasion(greeting), answerToBoth);
    }

    [Theory]
    [InlineData("CN", "大家好，最近怎么样？")]
    [InlineData("DE", "Hallo, alles gut bei euch?")]
    [InlineData("DK", "Hej allesammen, hvordan går det?")]
    [InlineData("EN", "Hi, how's everyone?")]
    [InlineData("ES", "Hola, ¿qué tal?")]
    [InlineData("FR", "Salut, tout va bien ?")]
    [InlineData("ID", "Selamat malam, apa kabar?")]
    [InlineData("IT", "Ciao a tutti, come va?")]
    [InlineData("JP", "みなさん、こんにちは。元気ですか？")]
    [InlineData("KR", "안녕하세요?")]
    [InlineData("NL", "Hallo allemaal, hoe gaat het?")]
    [InlineData("NO", "Hei alle sammen, hvordan går det?")]
    [InlineData("PL", "Hej, co słychać?")]
    [InlineData("BR", "E aí, tudo bem?")]
    [InlineData("RU", "Всем привет, как дела?")]
    [InlineData("SE", "Tjena, läget?")]
    [InlineData("TH", "สวัสดีค่ะ สบายดีไหม?")]
    [InlineData("TR", "Merhaba, naber?")]
    [InlineData("VN", "Chào cả nhà, khỏe không?")]
    public void If_the_player_greets_and_asks_how_everybody_is_he_is_greeted(string country, string friendlyGreeting)
    {
        string answer = GetAnswer(Phrasebook.GetForCountry(country), friendlyGreeting);

        Assert.Equal("polite", answer);
    }

    /// <summary>In these languages, the same words can greet in the evening and say good night. They count as a greeting.</summary>
    [Theory]
    [InlineData("BR", "Boa noite!", "Tchau!")]
    [InlineData("ES", "¡Buenas noches!", "¡Adiós!")]
    public void A_greeting_in_the_evening_isnt_answered_like_a_farewell(string country, string greeting, string farewell)
    {
        Phrasebook book = Phrasebook.GetForCountry(country);

        Assert.NotEqual(book.FindOccasion(farewell), book.FindOccasion(greeting));
    }

    /// <summary>"I'm stuck in traffic" needs no advice for a stage, and "Our guild is the best" no explanation of guilds.</summary>
    [Fact]
    public void In_every_language_simulated_players_give_advice_only_to_those_who_ask_for_it()
    {
        List<string> wrongAnswers = [];

        foreach (var (language, text, expectedAnswer) in ReadExpectedAnswers())
        {
            string answer = GetAnswer(language, text);
            if (answer != expectedAnswer)
                wrongAnswers.Add($"{language.Countries[0]}: {text} ({answer}, not {expectedAnswer})");
        }

        Assert.Empty(wrongAnswers);
    }

    static IEnumerable<(Phrasebook Language, string Text, string Answer)> ReadExpectedAnswers()
    {
        Phrasebook language = null!;
        foreach (string line in ExpectedAnswers.ReplaceLineEndings("\n").Split('\n'))
        {
            if (line.Split(": ", 2) is not [var answer, var texts])
            {
                language = Phrasebook.GetForCountry(line);
                continue;
            }
            foreach (string text in texts.Split(" / "))
                yield return (language, text, answer);
        }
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
