using System.Text;

namespace Vellicor.Engine;

public sealed class SettingsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("settings").FullName;
    string File => Path.Combine(folder, "settings.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Values_outlive_the_program_and_a_damaged_file()
    {
        var first = new Settings(File);
        first.SetText("name", "키프트");
        first.SetInt("level", 7);
        first.SetFloat("volume", 0.05f);
        first.Save();
        first.SetInt("level", 8);
        first.Save();
        Assert.Equal(("키프트", 8, 0.05f), Read());

        SpinWait.SpinUntil(() => !first.IsWriting);    // Windows lets nobody else write until then
        System.IO.File.WriteAllText(File, "{\"level\": 9, \"na");
        Assert.Equal(("키프트", 7, 0.05f), Read());

        (string, int, float) Read()
        {
            var again = new Settings(File);
            return (again.GetText("name"), again.GetInt("level"), again.GetFloat("volume"));
        }
    }

    [Theory]
    [InlineData("{\"level\": 7, \"name\": \"Ärger\",}", 65001, true)]
    [InlineData("{ // my own server\r\n\"level\": 7, /* or 8 */ \"name\": \"Ärger\" }", 65001, true)]
    [InlineData("{\"level\": 7, \"name\": \"Ärger\"}", 1200, true)]    // Windows' editor calls it Unicode
    [InlineData("{\"level\": 7 \"name\": \"Ärger\"}", 65001, false)]
    public void What_a_player_writes_by_hand_is_read_or_kept(string text, int encoding, bool isRead)
    {
        var settings = new Settings(File);
        SaveSome();
        SpinWait.SpinUntil(() => !settings.IsWriting);
        System.IO.File.WriteAllText(File, text, Encoding.GetEncoding(encoding));    // with a byte order mark
        settings = new Settings(File);
        Assert.Equal(isRead ? (7, "Ärger") : (0, ""), (settings.GetInt("level"), settings.GetText("name")));
        Assert.NotEqual(isRead, settings.HasKey("volume"));    // of the copy
        SaveSome();
        Assert.Equal(isRead ? [] : [text], Directory.GetFiles(folder, "*.damaged").Select(System.IO.File.ReadAllText));

        void SaveSome()
        {
            for (int volume = 1; volume <= 3; volume++)
            {
                settings.SetInt("volume", volume);
                settings.Save();
            }
        }
    }

    /// <summary>Also where the game has no more use for the key behind a comment.</summary>
    [Theory]
    [InlineData("{'level': 7, 'name': 'Ärger', 'speed': 2}", "{'level': 8, 'speed': 2, 'volume':1}")]
    [InlineData("{\n  'name': 'Ärger',\n  'level': 7, // or 8, if it gets dull\n}", "{\n  'level': 8, // or 8, if it gets dull\n\n  'volume':1}")]
    [InlineData("// Anna's\n{ /* not 6, */ 'level': // but\n7, // 'level': 5\n'name': [1, { 'level': 2 }] }\n// the end",
        "// Anna's\n{ /* not 6, */ 'level': // but\n8,  // 'level': 5\n'volume':1}\n// the end")]
    public void What_a_player_writes_between_the_values_stays(string text, string saved)
    {
        System.IO.File.WriteAllText(File, text.Replace('\'', '"'));
        foreach (int level in (int[])[9, 8])
        {
            var settings = new Settings(File);
            settings.SetInt("level", level);
            settings.SetInt("volume", 1);
            settings.Delete("name");
            settings.Save();
            SpinWait.SpinUntil(() => !settings.IsWriting);
        }
        Assert.Equal(saved, System.IO.File.ReadAllText(File).Replace('"', '\''));
    }

    [Fact]
    public void A_text_with_half_a_character_costs_only_itself()
    {
        const string written = "{\"name\": \"\\ud800\", \"level\": 7}";
        System.IO.File.WriteAllText(File, written);
        var settings = new Settings(File);
        Assert.Equal(("nobody", 7), (settings.GetText("name", "nobody"), settings.GetInt("level")));
        settings.SetText("name", "Ärger");
        settings.Save();
        Assert.Equal(written, System.IO.File.ReadAllText(File + ".damaged"));
    }

    /// <summary>In some keys stands the id of an account.</summary>
    [Fact]
    public void Nobody_else_reads_them()
    {
        var settings = new Settings(File);
        for (int level = 7; level <= 8; level++)
        {
            settings.SetInt("level", level);
            settings.Save();
        }
        foreach (string file in (string[])[File, File + ".before"])
            if (!OperatingSystem.IsWindows())    // where the folder is closed
                Assert.Equal(PrivateFile.OwnerOnly, System.IO.File.GetUnixFileMode(file));
    }

    [Fact]
    public void A_link_to_the_file_outlasts_a_save()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        string kept = Path.Combine(folder, "kept.json");
        System.IO.File.CreateSymbolicLink(File, "kept.json");
        for (int level = 7; level <= 8; level++)    // the first save makes the file, the second replaces it
        {
            var settings = new Settings(File);
            settings.SetInt("level", level);
            settings.Save();
            Assert.Equal(level, new Settings(kept).GetInt("level"));
        }
    }

    /// <summary>There, the next start would begin a new world.</summary>
    [Fact]
    public void Where_the_disk_behind_a_link_is_missing_nothing_is_made_in_its_place()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        string data = Path.Combine(folder, "data"), disk = Path.Combine(folder, "disk", "game");
        Directory.CreateSymbolicLink(data, disk);
        var settings = new Settings(Path.Combine(data, "settings.json"));
        settings.SetInt("level", 7);
        settings.Save();
        Assert.False(Directory.Exists(disk));
        Directory.CreateDirectory(disk);
        settings.Save();
        Assert.Equal(7, new Settings(Path.Combine(disk, "settings.json")).GetInt("level"));
    }

    /// <summary>A second start reads them before it learns that the game runs already.</summary>
    [Fact]
    public void What_another_program_wrote_until_the_file_is_owned_counts()
    {
        var running = new Settings(File);
        running.SetInt("level", 7);
        running.Save();
        var second = new Settings(File, isOwned: false);
        second.SetInt("level", 1);
        second.Save();
        running.SetInt("level", 8);
        running.Save();
        second.TakeOwnership();
        Assert.Equal(8, second.GetInt("level"));
        second.SetInt("level", 9);
        second.Save();
        Assert.Equal(9, new Settings(File).GetInt("level"));
    }

    /// <summary>Another user of the system owns it: here a program that shares it with nobody.</summary>
    [Fact]
    public void A_file_that_can_not_be_read_is_left_alone()
    {
        System.IO.File.WriteAllText(File, "{\"level\": 7}");
        Settings settings;
        using (new FileStream(File, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            settings = new Settings(File);
        settings.SetInt("level", 1);
        settings.Save();
        Assert.Equal(7, new Settings(File).GetInt("level"));
    }

    /// <summary>A full disk or a scanner that holds the file: here a folder stands in the way.</summary>
    [Fact]
    public void A_write_that_fails_is_made_up_for()
    {
        var settings = new Settings(File);
        Directory.CreateDirectory(File + ".new");
        settings.SetInt("level", 7);
        settings.Save();
        Directory.Delete(File + ".new");
        settings.Save();
        Assert.Equal(7, new Settings(File).GetInt("level"));
    }
}
