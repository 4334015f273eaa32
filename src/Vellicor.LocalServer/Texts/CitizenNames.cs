namespace Vellicor.LocalServer;

/// <summary>The nicknames of simulated players. Sixty beginnings and sixty ends make 3600 names, which is enough for all of them on a main server.</summary>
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

    /// <summary>Names that are rude in some language, and what replaces them.</summary>
    static readonly Dictionary<string, string> replacements = new()
    {
        ["Moron"] = "Moren", ["Satan"] = "Saten", ["Falo"] = "Falen", ["Orina"] = "Orien", ["Urina"] = "Urien",
    };

    /// <summary>
    /// In the list of all names, the name of each simulated player stands this many places after that of the next weaker one. The number has no divisor in
    /// common with the number of names, so no name is used twice.
    /// </summary>
    const int Step = 1709;

    public static int Count => beginnings.Length * ends.Length;

    /// <param name="citizenIndex">From 0 for the weakest simulated player.</param>
    /// <param name="firstNameIndex">The index of the name that the weakest simulated player has.</param>
    public static string GetName(int citizenIndex, int firstNameIndex)
    {
        int nameIndex = (int)(((long)citizenIndex * Step + firstNameIndex) % Count);
        string name = beginnings[nameIndex / ends.Length] + ends[nameIndex % ends.Length];
        return replacements.GetValueOrDefault(name, name);
    }
}
