namespace Vellicor.LocalServer;

/// <summary>60 beginnings and 60 ends make more names than a main server has citizens, and each name once.</summary>
static class CitizenNames
{
    static readonly string[] beginnings =
    [
        "Al", "Ar", "Bel", "Bor", "Bri", "Cal", "Cor", "Dan", "Dor", "El", "Em", "Fal", "Fen", "Gal", "Gor", "Hal", "Hel", "Il", "Is", "Jar",
        "Jo", "Kal", "Kor", "La", "Lor", "Lu", "Mar", "Mel", "Mor", "Nal", "Ner", "No", "Ol", "Or", "Pel", "Per", "Qua", "Ra", "Rin", "Ro",
        "Sa", "Sel", "Sor", "Ta", "Tel", "Tor", "Ul", "Ur", "Va", "Vel", "Vor", "Wal", "Wen", "Wil", "Xan", "Ya", "Yor", "Za", "Zel", "Zor",
    ];

    static readonly string[] ends =
    [
        "adan", "aki", "amir", "anna", "aric", "as", "ben", "bert", "bo", "cas", "dar", "dera", "din", "do", "dric", "eda", "eli", "emi", "eon", "eska",
        "fin", "ford", "gan", "gard", "gus", "ika", "ilo", "ina", "ion", "iro", "ka", "ken", "kir", "la", "lan", "lis", "lo", "mar", "min", "mund",
        "na", "nek", "nor", "o", "olf", "on", "ora", "pa", "ran", "rik", "ros", "sen", "sha", "ta", "tan", "tho", "ula", "van", "wen", "zo",
    ];

    /// <summary>What would be an insult or something rude in a player's language, and the name in its place.</summary>
    static readonly Dictionary<string, string> kinder = new()
    {
        ["Moron"] = "Moren", ["Satan"] = "Saten", ["Falo"] = "Falen", ["Orina"] = "Orien", ["Urina"] = "Urien",
    };

    /// <summary>Has no divisor in common with the number of names, so that its steps meet every name.</summary>
    const int Step = 1709;

    public static string GetName(int index, int first)
    {
        int name = (int)(((long)index * Step + first) % (beginnings.Length * ends.Length));
        string made = beginnings[name / ends.Length] + ends[name % ends.Length];
        return kinder.GetValueOrDefault(made, made);
    }

    public static int Count => beginnings.Length * ends.Length;
}
