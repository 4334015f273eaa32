namespace Vellicor.Desktop;

public sealed class MachineTests
{
    [Theory]
    // LC_ALL       LC_MESSAGES    LANG             language    region
    [InlineData("",            "",            "ko_KR.UTF-8",   "ko",       "KR")]
    [InlineData("",            "de_AT",       "ko_KR.UTF-8",   "de",       "AT")]
    [InlineData("zh_TW.UTF-8", "de_AT",       "ko_KR.UTF-8",   "zh-Hant",  "TW")]
    [InlineData("",            "",            "zh_CN",         "zh-Hans",  "CN")]
    [InlineData("C.UTF-8",     "",            "ko_KR.UTF-8",   "en",       "")]
    [InlineData("",            "",            "",              "fr",       "CA")]
    public void Language_and_region_come_from_the_environment_then_from_the_system(string all, string messages, string lang, string language, string region) =>
        Assert.Equal((language, region), Machine.ReadLocale(name => name switch { "LC_ALL" => all, "LC_MESSAGES" => messages, _ => lang }, () => ("fr", "CA")));

    [Theory]
    // own      letters of the fonts beside Latin    spoken
    [InlineData("ko", "",                            "en")]
    [InlineData("ja", "日本語",                         "en")]    // as Korean fonts have them
    [InlineData("ru", "БбОоЙй",                      "ru")]
    [InlineData("de", "",                            "de")]
    public void The_first_start_speaks_a_language_that_can_be_written(string own, string letters, string spoken) =>
        Assert.Equal(spoken, Machine.ChooseLanguage(own, letter => letter.Value < 0x100 || letters.Contains(letter.ToString(), StringComparison.Ordinal)));

    [Fact]
    public void The_id_stays_if_it_can_and_a_damaged_one_is_made_anew()
    {
        string folder = Directory.CreateTempSubdirectory("machine").FullName;
        var folders = new UserFolders(folder, folder);
        string id = new Machine(folders).Id;
        Assert.Equal(id, new Machine(folders).Id);
        string file = Path.Combine(folder, "machine-id");
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            var machine = new Machine(folders);
            Assert.Equal((file, id.Length), (Assert.Single(machine.UnreadableFiles), machine.Id.Length));
        }
        Assert.Equal(id, new Machine(folders).Id);
        foreach (string damaged in (string[])["", new string('\0', id.Length)])    // as a power cut leaves it
        {
            File.WriteAllText(file, damaged);
            string next = new Machine(folders).Id;
            Assert.Matches("^[0-9a-f]{32}$", next);
            Assert.Equal(next, new Machine(folders).Id);
        }
        var full = new UserFolders(Path.Combine(folder, "machine-id", "no folder"), folder);
        Assert.Equal(id.Length, new Machine(full).Id.Length);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task Two_first_starts_at_once_know_the_same_id()
    {
        string folder = Directory.CreateTempSubdirectory("machine").FullName;
        var folders = new UserFolders(Path.Combine(folder, "data"), folder);
        Machine[] both = await Task.WhenAll(Task.Run(() => new Machine(folders)), Task.Run(() => new Machine(folders)));
        Assert.Equal(new Machine(folders).Id, Assert.Single(both.Select(machine => machine.Id).Distinct()));
        Assert.All(both, machine => Assert.Empty(machine.UnreadableFiles));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>As an older version, or a disc from which they were copied back, has left them.</summary>
    [Fact]
    public void What_is_kept_can_be_written_and_is_closed_to_others()
    {
        string home = Directory.CreateTempSubdirectory("machine").FullName, folder = Path.Combine(home, "World"), file = Path.Combine(folder, "world.db");
        var folders = new UserFolders(home, home);
        Directory.Delete(home);
        folders.FixPermissions();    // the first start
        Directory.CreateDirectory(folder);
        File.WriteAllText(file, "");
        string[] all = [file, folder, home];
        foreach (string entry in all)
            File.SetAttributes(entry, FileAttributes.ReadOnly);
        folders.FixPermissions();
        Assert.DoesNotContain(all, entry => File.GetAttributes(entry).HasFlag(FileAttributes.ReadOnly));
        const UnixFileMode others = (UnixFileMode)0b111_111;
        foreach (string entry in all)
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.None, File.GetUnixFileMode(entry) & others);
        Directory.Delete(home, recursive: true);
    }
}
