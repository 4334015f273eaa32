using System.Runtime.Versioning;
using System.Text;

namespace Vellicor.Engine;

public sealed class SettingsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("settings").FullName;

    string SettingsFile => Path.Combine(folder, "settings.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Windows lets nobody else write the file until it has reached the disk.</summary>
    static void WaitUntilWritten(Settings settings) => SpinWait.SpinUntil(() => !settings.IsWriting);

    static void SaveLevel(Settings settings, int level)
    {
        settings.SetInt("level", level);
        settings.Save();
    }

    /// <summary>The level that the next start of the game will read.</summary>
    int ReadLevel() => new Settings(SettingsFile).GetInt("level");

    [Fact]
    public void Values_survive_a_restart()
    {
        var settings = new Settings(SettingsFile);
        settings.SetText("name", "키프트");
        settings.SetInt("level", 7);
        settings.SetFloat("volume", 0.05f);

        settings.Save();
        var restarted = new Settings(SettingsFile);

        Assert.Equal("키프트", restarted.GetText("name"));
        Assert.Equal(7, restarted.GetInt("level"));
        Assert.Equal(0.05f, restarted.GetFloat("volume"));
    }

    [Fact]
    public void When_the_file_is_damaged_its_previous_version_is_read()
    {
        var settings = new Settings(SettingsFile);
        SaveLevel(settings, 7);
        SaveLevel(settings, 8);
        WaitUntilWritten(settings);

        File.WriteAllText(SettingsFile, "{\"level\": 9, \"na");

        Assert.Equal(7, ReadLevel());
    }

    [Theory]
    [InlineData("{\"level\": 7, \"name\": \"Ärger\",}", "utf-8")]
    [InlineData("{ // my own server\r\n\"level\": 7, /* or 8 */ \"name\": \"Ärger\" }", "utf-8")]
    [InlineData("{\"level\": 7, \"name\": \"Ärger\"}", "utf-16")]    // The editor of Windows offers that, too.
    public void A_file_that_a_player_has_edited_is_read(string editedText, string encoding)
    {
        File.WriteAllText(SettingsFile, editedText, Encoding.GetEncoding(encoding));

        var settings = new Settings(SettingsFile);

        Assert.Equal(7, settings.GetInt("level"));
        Assert.Equal("Ärger", settings.GetText("name"));
    }

    [Fact]
    public void An_edited_file_that_cant_be_read_is_kept_for_the_player()
    {
        const string textWithoutComma = "{\"level\": 7 \"name\": \"Ärger\"}";
        File.WriteAllText(SettingsFile, textWithoutComma);

        var settings = new Settings(SettingsFile);
        for (int level = 1; level <= 3; level++)
            SaveLevel(settings, level);

        string keptFile = Assert.Single(Directory.GetFiles(folder, "*.damaged"));
        Assert.Equal(textWithoutComma, File.ReadAllText(keptFile));
    }

    /// <summary>The game changes the level to 8, adds the volume and deletes the name.</summary>
    [Fact]
    public void A_setting_that_the_game_changes_stays_where_the_player_has_written_it()
    {
        string text = LetGameChangeSettings("""{"level": 7, "name": "Ärger", "speed": 2}""");

        Assert.Equal("""{"level": 8, "speed": 2, "volume":1}""", text);
    }

    /// <summary>The game changes the level to 8, adds the volume and deletes the name.</summary>
    [Fact]
    public void The_players_comments_and_line_breaks_stay()
    {
        string text = LetGameChangeSettings("""
            {
              "name": "Ärger",
              "level": 7, // if it gets dull: 9
            }
            """);

        Assert.Equal("""
            {
              "level": 8, // if it gets dull: 9

              "volume":1}
            """, text);
    }

    /// <summary>The game changes the level to 8, adds the volume and deletes the name.</summary>
    [Fact]
    public void Comments_stay_even_around_the_changed_value()
    {
        string text = LetGameChangeSettings("""
            // Anna's
            { /* not 6, */ "level": // but
            7, // "level": 5
            "name": [1, { "level": 2 }] }
            // the end
            """);

        Assert.Equal("""
            // Anna's
            { /* not 6, */ "level": // but
            8,  // "level": 5
            "volume":1}
            // the end
            """, text);
    }

    /// <summary>Lets the game change a file in two runs, and returns its text.</summary>
    string LetGameChangeSettings(string textOfPlayer)
    {
        File.WriteAllText(SettingsFile, textOfPlayer);
        foreach (int level in (int[])[9, 8])
        {
            var settings = new Settings(SettingsFile);
            settings.SetInt("level", level);
            settings.SetInt("volume", 1);
            settings.Delete("name");
            settings.Save();
            WaitUntilWritten(settings);
        }
        return File.ReadAllText(SettingsFile);
    }

    [Fact]
    public void A_text_with_half_a_character_does_not_affect_other_values()
    {
        File.WriteAllText(SettingsFile, "{\"name\": \"\\ud800\", \"level\": 7}");

        var settings = new Settings(SettingsFile);

        Assert.Equal("nobody", settings.GetText("name", "nobody"));
        Assert.Equal(7, settings.GetInt("level"));
    }

    [Fact]
    public void The_file_with_an_unreadable_value_is_kept_when_the_game_writes_another()
    {
        const string textWithHalfCharacter = "{\"name\": \"\\ud800\", \"level\": 7}";
        File.WriteAllText(SettingsFile, textWithHalfCharacter);

        var settings = new Settings(SettingsFile);
        settings.SetText("name", "Ärger");
        settings.Save();

        Assert.Equal(textWithHalfCharacter, File.ReadAllText(SettingsFile + ".damaged"));
    }

    /// <summary>Some keys contain the id of an account, with which anybody could use it.</summary>
    [Fact]
    [UnsupportedOSPlatform("windows")]
    public void Other_users_of_the_system_can_not_read_the_files()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There, other users can't open the folder.");
        var settings = new Settings(SettingsFile);

        SaveLevel(settings, 7);
        SaveLevel(settings, 8);

        Assert.Equal(PrivateFile.OwnerOnly, File.GetUnixFileMode(SettingsFile));
        Assert.Equal(PrivateFile.OwnerOnly, File.GetUnixFileMode(SettingsFile + ".before"));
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
            SaveLevel(new Settings(SettingsFile), level);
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

        SaveLevel(settings, 7);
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
        var secondStart = new Settings(SettingsFile, mayWriteFile: false);
        secondStart.SetInt("volume", 1);
        SaveLevel(secondStart, 1);
        SaveLevel(firstStart, 8);

        secondStart.AllowWriting();

        Assert.Equal(8, secondStart.GetInt("level"));
        Assert.False(secondStart.HasKey("volume"));
        Assert.Equal(8, ReadLevel());
    }

    [Fact]
    public void Whoever_has_taken_over_the_file_can_change_and_delete_values()
    {
        SaveLevel(new Settings(SettingsFile), 7);
        var secondStart = new Settings(SettingsFile, mayWriteFile: false);
        secondStart.AllowWriting();

        SaveLevel(secondStart, 9);
        Assert.Equal(9, ReadLevel());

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
            Assert.Equal(level, ReadLevel());
            WaitUntilWritten(world.Settings);
        }
    }

    [Fact]
    public void Links_that_lead_to_each_other_do_not_keep_the_game_from_starting()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few users create links.");
        File.CreateSymbolicLink(SettingsFile, "other.json");
        File.CreateSymbolicLink(Path.Combine(folder, "other.json"), "settings.json");

        Assert.Equal(0, ReadLevel());
    }

    /// <summary>The file may belong to another user of the system. Here another program keeps it open.</summary>
    [Fact]
    public void A_file_that_can_not_be_read_is_not_overwritten()
    {
        File.WriteAllText(SettingsFile, "{\"level\": 7}");
        Settings settings;
        using (new FileStream(SettingsFile, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            settings = new Settings(SettingsFile);

        SaveLevel(settings, 1);

        Assert.Equal(7, ReadLevel());
    }

    /// <summary>The disk may be full for some time. Here a folder has the name of the file that is to be written.</summary>
    [Fact]
    public void A_save_that_has_failed_is_made_up_for()
    {
        var settings = new Settings(SettingsFile);
        Directory.CreateDirectory(SettingsFile + ".new");
        SaveLevel(settings, 7);

        Directory.Delete(SettingsFile + ".new");
        settings.Save();

        Assert.Equal(7, ReadLevel());
    }
}
