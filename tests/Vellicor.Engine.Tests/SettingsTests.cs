using System.Text;

namespace Vellicor.Engine;

public sealed class SettingsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("settings").FullName;

    string SettingsFile => Path.Combine(folder, "settings.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Windows lets nobody else write the file until it has reached the disk.</summary>
    static void WaitUntilWritten(Settings settings) => SpinWait.SpinUntil(() => !settings.IsWriting);

    [Fact]
    public void Values_survive_a_restart_and_a_damaged_file()
    {
        var settings = new Settings(SettingsFile);
        settings.SetText("name", "키프트");
        settings.SetInt("level", 7);
        settings.SetFloat("volume", 0.05f);
        settings.Save();
        settings.SetInt("level", 8);
        settings.Save();
        Assert.Equal(("키프트", 8, 0.05f), ReadValues());

        // The previous version of the file is read instead.
        WaitUntilWritten(settings);
        File.WriteAllText(SettingsFile, "{\"level\": 9, \"na");
        Assert.Equal(("키프트", 7, 0.05f), ReadValues());

        (string, int, float) ReadValues()
        {
            var restarted = new Settings(SettingsFile);
            return (restarted.GetText("name"), restarted.GetInt("level"), restarted.GetFloat("volume"));
        }
    }

    [Theory]
    [InlineData("{\"level\": 7, \"name\": \"Ärger\",}", 65001, true)]
    [InlineData("{ // my own server\r\n\"level\": 7, /* or 8 */ \"name\": \"Ärger\" }", 65001, true)]
    [InlineData("{\"level\": 7, \"name\": \"Ärger\"}", 1200, true)]    // UTF-16, which the editor of Windows offers, too
    [InlineData("{\"level\": 7 \"name\": \"Ärger\"}", 65001, false)]
    public void A_file_that_a_player_has_edited_is_read_or_else_kept(string editedText, int codePage, bool isReadable)
    {
        var settings = new Settings(SettingsFile);
        SaveThreeTimes();
        WaitUntilWritten(settings);
        File.WriteAllText(SettingsFile, editedText, Encoding.GetEncoding(codePage));

        settings = new Settings(SettingsFile);
        Assert.Equal(isReadable ? (7, "Ärger") : (0, ""), (settings.GetInt("level"), settings.GetText("name")));
        bool isPreviousVersion = settings.HasKey("volume");
        Assert.NotEqual(isReadable, isPreviousVersion);

        SaveThreeTimes();
        IEnumerable<string> keptTexts = Directory.GetFiles(folder, "*.damaged").Select(File.ReadAllText);
        Assert.Equal(isReadable ? [] : [editedText], keptTexts);

        void SaveThreeTimes()
        {
            for (int volume = 1; volume <= 3; volume++)
            {
                settings.SetInt("volume", volume);
                settings.Save();
            }
        }
    }

    /// <summary>The texts have apostrophes in place of quotation marks. The game changes the level, adds the volume and deletes the name.</summary>
    [Theory]
    [InlineData("{'level': 7, 'name': 'Ärger', 'speed': 2}", "{'level': 8, 'speed': 2, 'volume':1}")]
    [InlineData(
        "{\n  'name': 'Ärger',\n  'level': 7, // or 8, if it gets dull\n}",
        "{\n  'level': 8, // or 8, if it gets dull\n\n  'volume':1}")]
    [InlineData(
        "// Anna's\n{ /* not 6, */ 'level': // but\n7, // 'level': 5\n'name': [1, { 'level': 2 }] }\n// the end",
        "// Anna's\n{ /* not 6, */ 'level': // but\n8,  // 'level': 5\n'volume':1}\n// the end")]
    public void Comments_and_line_breaks_of_a_player_stay(string editedText, string expectedText)
    {
        File.WriteAllText(SettingsFile, editedText.Replace('\'', '"'));
        foreach (int level in (int[])[9, 8])
        {
            var settings = new Settings(SettingsFile);
            settings.SetInt("level", level);
            settings.SetInt("volume", 1);
            settings.Delete("name");
            settings.Save();
            WaitUntilWritten(settings);
        }
        Assert.Equal(expectedText, File.ReadAllText(SettingsFile).Replace('"', '\''));
    }

    [Fact]
    public void A_text_with_half_a_character_does_not_affect_other_values()
    {
        const string fileText = "{\"name\": \"\\ud800\", \"level\": 7}";
        File.WriteAllText(SettingsFile, fileText);
        var settings = new Settings(SettingsFile);
        Assert.Equal(("nobody", 7), (settings.GetText("name", "nobody"), settings.GetInt("level")));

        settings.SetText("name", "Ärger");
        settings.Save();
        Assert.Equal(fileText, File.ReadAllText(SettingsFile + ".damaged"));
    }

    /// <summary>Some keys contain the id of an account, with which anybody could use it.</summary>
    [Fact]
    public void Other_users_of_the_system_can_not_read_the_files()
    {
        var settings = new Settings(SettingsFile);
        for (int level = 7; level <= 8; level++)
        {
            settings.SetInt("level", level);
            settings.Save();
        }

        // On Windows other users can't open the folder.
        if (OperatingSystem.IsWindows())
            return;
        foreach (string file in (string[])[SettingsFile, SettingsFile + ".before"])
            Assert.Equal(PrivateFile.OwnerOnly, File.GetUnixFileMode(file));
    }

    [Fact]
    public void A_symbolic_link_to_the_file_survives_a_save()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few users create links.");
        string linkedFile = Path.Combine(folder, "linked.json");
        File.CreateSymbolicLink(SettingsFile, "linked.json");

        // The first save creates the file, the second one replaces it.
        for (int level = 7; level <= 8; level++)
        {
            var settings = new Settings(SettingsFile);
            settings.SetInt("level", level);
            settings.Save();
            Assert.Equal(level, new Settings(linkedFile).GetInt("level"));
        }
    }

    /// <summary>If the game created the missing folder, its next start would find an empty one and begin anew.</summary>
    [Fact]
    public void Nothing_is_created_while_the_disk_behind_a_link_is_missing()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few users create links.");
        string link = Path.Combine(folder, "data");
        string folderOnDisk = Path.Combine(folder, "disk", "game");
        Directory.CreateSymbolicLink(link, folderOnDisk);
        var settings = new Settings(Path.Combine(link, "settings.json"));
        settings.SetInt("level", 7);
        settings.Save();
        Assert.False(Directory.Exists(folderOnDisk));

        Directory.CreateDirectory(folderOnDisk);
        settings.Save();
        Assert.Equal(7, new Settings(Path.Combine(folderOnDisk, "settings.json")).GetInt("level"));
    }

    /// <summary>A second start of the game reads the settings before it learns that the game is already running.</summary>
    [Fact]
    public void Whoever_takes_over_the_file_gets_what_was_written_before()
    {
        var firstStart = new Settings(SettingsFile);
        firstStart.SetInt("level", 7);
        firstStart.Save();
        var secondStart = new Settings(SettingsFile, mayWriteFile: false);
        secondStart.SetInt("level", 1);
        secondStart.SetInt("volume", 1);
        secondStart.Save();
        firstStart.SetInt("level", 8);
        firstStart.Save();
        secondStart.AllowWriting();
        Assert.Equal((8, false), (secondStart.GetInt("level"), secondStart.HasKey("volume")));

        secondStart.SetInt("level", 9);
        secondStart.Save();
        Assert.Equal(9, new Settings(SettingsFile).GetInt("level"));
        secondStart.Delete("level");
        secondStart.Save();
        Assert.False(new Settings(SettingsFile).HasKey("level"));
    }

    /// <summary>A game that is killed then loses nothing of what the player has chosen.</summary>
    [Fact]
    public void A_running_world_writes_changed_values_again_and_again()
    {
        using var world = new World { Settings = new Settings(SettingsFile) };
        for (int level = 1; level <= 2; level++)
        {
            world.Settings.SetInt("level", level);
            for (int frame = 0; frame < 60; frame++)
                world.Step(1f / 60f);
            Assert.Equal(level, new Settings(SettingsFile).GetInt("level"));
            WaitUntilWritten(world.Settings);
        }
    }

    [Fact]
    public void Links_that_lead_to_each_other_do_not_keep_the_game_from_starting()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few users create links.");
        File.CreateSymbolicLink(SettingsFile, "other.json");
        File.CreateSymbolicLink(Path.Combine(folder, "other.json"), "settings.json");
        Assert.Equal(0, new Settings(SettingsFile).GetInt("level"));
    }

    /// <summary>The file may belong to another user of the system. Here another program keeps it open.</summary>
    [Fact]
    public void A_file_that_can_not_be_read_is_not_overwritten()
    {
        File.WriteAllText(SettingsFile, "{\"level\": 7}");
        Settings settings;
        using (new FileStream(SettingsFile, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            settings = new Settings(SettingsFile);
        settings.SetInt("level", 1);
        settings.Save();
        Assert.Equal(7, new Settings(SettingsFile).GetInt("level"));
    }

    /// <summary>The disk may be full for some time. Here a folder has the name of the file that is to be written.</summary>
    [Fact]
    public void A_save_that_has_failed_is_made_up_for()
    {
        var settings = new Settings(SettingsFile);
        Directory.CreateDirectory(SettingsFile + ".new");
        settings.SetInt("level", 7);
        settings.Save();
        Directory.Delete(SettingsFile + ".new");
        settings.Save();
        Assert.Equal(7, new Settings(SettingsFile).GetInt("level"));
    }
}
