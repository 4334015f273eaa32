namespace Vellicor.Desktop;

public sealed class MachineTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("machine").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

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
        Assert.Equal((expectedLanguage, expectedRegion), Machine.ReadLocale(GetVariable, () => ("fr", "CA")));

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

        bool CanDraw(System.Text.Rune letter)
        {
            bool isLatin = letter.Value < 0x100;
            return isLatin || lettersOfFonts.Contains(letter.ToString(), StringComparison.Ordinal);
        }
    }

    /// <summary>The game asks in every frame, but the system needs to read files for its answer.</summary>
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
        Assert.False(answer.GetValue(now: 5000));
        isOnBattery = true;
        Assert.False(answer.GetValue(now: 14_999));
        Assert.True(answer.GetValue(now: 15_000));
        Assert.Equal(2, questionCount);
    }

    [Fact]
    public void The_id_is_kept_and_only_replaced_if_it_is_damaged()
    {
        var folders = new UserFolders(folder, folder);
        string file = Path.Combine(folder, "machine-id");
        string id = new Machine(folders).Id;
        Assert.Equal(id, new Machine(folders).Id);

        // While the file can't be read, the game uses another id, but it doesn't write it.
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            var machine = new Machine(folders);
            Assert.Equal(file, Assert.Single(machine.UnreadableFiles));
            Assert.Equal(id.Length, machine.Id.Length);
        }
        Assert.Equal(id, new Machine(folders).Id);

        string zerosAfterPowerCut = new('\0', id.Length);
        foreach (string damagedText in (string[])["", zerosAfterPowerCut])
        {
            File.WriteAllText(file, damagedText);
            string newId = new Machine(folders).Id;
            Assert.Matches("^[0-9a-f]{32}$", newId);
            Assert.Equal(newId, new Machine(folders).Id);
        }

        // A folder that can't be created, because it would lie in a file.
        var impossibleFolders = new UserFolders(Path.Combine(file, "no folder"), folder);
        Assert.Equal(id.Length, new Machine(impossibleFolders).Id.Length);
    }

    [Fact]
    public async Task Two_games_that_start_at_the_same_time_get_the_same_id()
    {
        var folders = new UserFolders(Path.Combine(folder, "data"), folder);
        Machine[] machines = await Task.WhenAll(Task.Run(() => new Machine(folders)), Task.Run(() => new Machine(folders)));
        string sharedId = Assert.Single(machines.Select(machine => machine.Id).Distinct());
        Assert.Equal(sharedId, new Machine(folders).Id);
        Assert.All(machines, machine => Assert.Empty(machine.UnreadableFiles));
    }

    /// <summary>Older versions let other users read the files, and files that were restored from a disc are read-only.</summary>
    [Fact]
    public void The_players_files_are_made_writable_and_private()
    {
        string home = Path.Combine(folder, "home");
        string worldFolder = Path.Combine(home, "World");
        string file = Path.Combine(worldFolder, "world.db");
        var folders = new UserFolders(home, home);
        folders.FixPermissions();    // The first start also creates the folder.
        Directory.CreateDirectory(worldFolder);
        File.WriteAllText(file, "");
        string[] entries = [file, worldFolder, home];
        foreach (string entry in entries)
            File.SetAttributes(entry, FileAttributes.ReadOnly);

        folders.FixPermissions();
        Assert.DoesNotContain(entries, entry => File.GetAttributes(entry).HasFlag(FileAttributes.ReadOnly));

        const UnixFileMode permissionsOfOthers = (UnixFileMode)0b111_111;
        if (OperatingSystem.IsWindows())
            return;
        foreach (string entry in entries)
            Assert.Equal(UnixFileMode.None, File.GetUnixFileMode(entry) & permissionsOfOthers);
    }
}
