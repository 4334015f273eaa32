/*
 * Checks what the game finds out about the computer and its user: language and region, battery,
 * the ID of the installation, and the permissions of the player's files. The tests of language and
 * battery pass in functions that answer for the system, so the results don't depend on the
 * computer. The others work on real files in a temporary folder, which is new for each test case
 * and which Dispose deletes. Each call of ReadId creates a new Machine and so plays another start
 * of the game.
 */
namespace Vellicor.Desktop;

public sealed class MachineTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("machine").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The first variable that isn't empty decides, in the order LC_ALL, LC_MESSAGES, LANG, so
    /// de_AT wins over ko_KR in the second case. The part after the dot is dropped, Chinese gets
    /// its script from the region (TW gives Hant, CN gives Hans), and "C" means English without a
    /// region.
    /// </summary>
    [Theory]
    // LC_ALL                  LC_MESSAGES    LANG             language    region
    [InlineData("",            "",            "ko_KR.UTF-8",   "ko",       "KR")]
    [InlineData("",            "de_AT",       "ko_KR.UTF-8",   "de",       "AT")]
    [InlineData("zh_TW.UTF-8", "de_AT",       "ko_KR.UTF-8",   "zh-Hant",  "TW")]
    [InlineData("",            "",            "zh_CN",         "zh-Hans",  "CN")]
    [InlineData("C.UTF-8",     "",            "ko_KR.UTF-8",   "en",       "")]
    [InlineData("",            "",            "",              "fr",       "CA")]    // Only here does the system itself decide.
    public void Language_and_region_come_from_the_environment_or_else_from_the_system(
        string lcAll, string lcMessages, string lang, string expectedLanguage, string expectedRegion)
    {
        var (language, region) = Machine.ReadLocale(GetVariable, () => ("fr", "CA"));

        Assert.Equal(expectedLanguage, language);
        Assert.Equal(expectedRegion, region);

        string GetVariable(string name) => name switch
        {
            "LC_ALL" => lcAll,
            "LC_MESSAGES" => lcMessages,
            _ => lang,
        };
    }

    [Theory]
    // system   letters of the fonts, beside Latin    language of the game
    [InlineData("ko", "",                             "en")]
    [InlineData("ja", "日本語",                          "en")]    // Korean fonts have these three letters, but few other Japanese ones.
    [InlineData("ru", "БбОоЙй",                       "ru")]
    [InlineData("de", "",                             "de")]
    public void The_game_starts_in_English_if_no_font_has_the_letters_of_the_systems_language(
        string systemLanguage, string lettersOfFonts, string expectedLanguage)
    {
        Assert.Equal(expectedLanguage, Machine.ChooseLanguage(systemLanguage, CanDraw));

        // Code points below 0x100 include letters such as ä and ß, so German is kept without any
        // entry in lettersOfFonts, while Korean falls back to English.
        bool CanDraw(System.Text.Rune letter)
        {
            bool isLatin = letter.Value < 0x100;
            return isLatin || lettersOfFonts.Contains(letter.ToString(), StringComparison.Ordinal);
        }
    }

    /// <summary>The game asks in every frame whether the computer runs on battery, but the system has to read files for its answer.</summary>
    [Fact]
    public void The_system_is_asked_again_after_some_seconds_whether_it_runs_on_battery()
    {
        bool isOnBattery = false;
        int questionCount = 0;
        var answer = new CachedAnswer(() =>
        {
            questionCount++;
            return isOnBattery;
        }, seconds: 10);

        // The times are in milliseconds. The answer from 5000 is kept for 10 seconds, so 14,999
        // still gets the old one, and 15,000 asks again.
        Assert.False(answer.GetValue(now: 5000));
        isOnBattery = true;
        Assert.False(answer.GetValue(now: 14_999));
        Assert.True(answer.GetValue(now: 15_000));

        Assert.Equal(2, questionCount);
    }

    /// <summary>
    /// The two IDs come from separate Machine objects, so they only agree if the first has stored
    /// its ID in the folder.
    /// </summary>
    [Fact]
    public void The_id_of_the_installation_is_the_same_at_each_start() => Assert.Equal(ReadId(), ReadId());

    [Fact]
    public void While_the_file_with_the_installations_id_cant_be_read_the_game_uses_another_id_and_leaves_the_file_alone()
    {
        // This also creates the file, which LockFile needs because it opens only an existing one.
        string id = ReadId();

        Machine machine;
        // The lock lasts only while the constructor runs, so that ReadId can open the file again
        // below.
        using (LockFile(IdFile))
            machine = new Machine(Folders);

        Assert.Equal(IdFile, Assert.Single(machine.UnreadableFiles));
        Assert.Equal(id.Length, machine.Id.Length);
        // The old ID is still in the file, so the substitute was not written over it.
        Assert.Equal(id, ReadId());
    }

    [Theory]
    [InlineData("")]
    [InlineData("\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0")]    // after a power cut
    public void A_damaged_id_is_replaced_by_a_new_one_that_stays(string damagedText)
    {
        File.WriteAllText(IdFile, damagedText);

        string newId = ReadId();

        Assert.Matches("^[0-9a-f]{32}$", newId);
        // A second start finds the same ID, so the new one has replaced the damaged text in the
        // file.
        Assert.Equal(newId, ReadId());
    }

    [Fact]
    public void There_is_an_id_even_if_its_folder_cant_be_created()
    {
        File.WriteAllText(IdFile, "");
        // No folder can be created below a file, so a path that leads through IdFile makes the
        // creation fail.
        var foldersInFile = new UserFolders(Path.Combine(IdFile, "no folder"), folder);

        Assert.Matches("^[0-9a-f]{32}$", new Machine(foldersInFile).Id);
    }

    string IdFile => Path.Combine(folder, "machine-id");
    UserFolders Folders => new(folder, folder);
    string ReadId() => new Machine(Folders).Id;
    static FileStream LockFile(string file) => new(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);

    [Fact]
    public async Task Two_games_that_start_at_the_same_time_get_the_same_id()
    {
        // The folder "data" doesn't exist yet, so both constructors may try to create it and the
        // ID at once.
        var folders = new UserFolders(Path.Combine(folder, "data"), folder);

        Machine[] machines = await Task.WhenAll(Task.Run(() => new Machine(folders)), Task.Run(() => new Machine(folders)));

        string sharedId = Assert.Single(machines.Select(machine => machine.Id).Distinct());
        // A third start shows that the shared ID is also the stored one.
        Assert.Equal(sharedId, new Machine(folders).Id);
        Assert.All(machines, machine => Assert.Empty(machine.UnreadableFiles));
    }

    /// <summary>Files that were restored from a disc are read-only.</summary>
    [Fact]
    public void The_players_files_are_made_writable()
    {
        string[] files = CreateReadOnlyFilesOfPlayer();

        new UserFolders(HomeFolder, HomeFolder).FixPermissions();

        Assert.All(files, file => Assert.False(File.GetAttributes(file).HasFlag(FileAttributes.ReadOnly), file));
    }

    /// <summary>Older versions let other users of the computer read the files.</summary>
    [Fact]
    public void The_players_files_are_hidden_from_other_users()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has other permissions.");
        string[] files = CreateReadOnlyFilesOfPlayer();

        new UserFolders(HomeFolder, HomeFolder).FixPermissions();

        Assert.All(files, file => Assert.Equal(UnixFileMode.None, GetPermissionsOfOthers(file)));
    }

    static UnixFileMode GetPermissionsOfOthers(string file)
    {
        // The lowest six bits of a Unix mode are the rights of the group and of others. A file
        // with mode 644 leaves 044 here, and one with 600 leaves None.
        const UnixFileMode groupAndOthers = (UnixFileMode)0b111_111;
        // File.GetUnixFileMode throws on Windows, so it is not called there.
        return OperatingSystem.IsWindows() ? UnixFileMode.None : File.GetUnixFileMode(file) & groupAndOthers;
    }

    string HomeFolder => Path.Combine(folder, "home");

    /// <returns>The player's folder, a folder in it, and a file in that.</returns>
    string[] CreateReadOnlyFilesOfPlayer()
    {
        string worldFolder = Path.Combine(HomeFolder, "World");
        string file = Path.Combine(worldFolder, "world.db");
        new UserFolders(HomeFolder, HomeFolder).FixPermissions();    // The first start also creates the folder.
        Directory.CreateDirectory(worldFolder);
        File.WriteAllText(file, "");
        string[] entries = [file, worldFolder, HomeFolder];
        // This comes after all entries exist, because on Unix nothing can normally be created in a
        // read-only folder.
        foreach (string entry in entries)
            File.SetAttributes(entry, FileAttributes.ReadOnly);
        return entries;
    }
}
