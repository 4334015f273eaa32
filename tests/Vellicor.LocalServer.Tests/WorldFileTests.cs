namespace Vellicor.LocalServer.Tests;

/// <summary>
/// The world lies in a file on the player's disk, world.db, and its newest changes in a journal beside it. Each day, the server copies it. Whatever happens to
/// these files, the player should lose as little as possible.
/// </summary>
public sealed class WorldFileTests : IDisposable
{
    const string Journal = "world.db-wal", DamagedContent = "rubbish";

    readonly TemporaryFolder folder = new();

    string WorldFile => Path.Combine(folder.Path, "world.db");

    public void Dispose() => folder.Dispose();

    /// <summary>A failing disk can also leave empty files.</summary>
    [Theory]
    [InlineData(DamagedContent)]
    [InlineData("")]
    public async Task A_damaged_world_is_replaced_by_its_newest_copy_that_isnt_damaged_too(string damagedContent)
    {
        await PlayAndSaveStage(9);
        string newestCopy = Path.Combine(folder.Path, "copies", $"world-{new ManualClock().Now.AddDays(1):yyyy-MM-dd}.db");

        File.WriteAllText(WorldFile, damagedContent);
        File.WriteAllText(newestCopy, damagedContent);
        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path);

        Assert.True(nextGame.IsRestored);
        Assert.Equal(9, await nextGame.LoadStage());
    }

    [Fact]
    public async Task A_damaged_world_is_kept_beside_the_copy_that_has_replaced_it()
    {
        await PlayAndSaveStage(9);

        File.WriteAllText(WorldFile, DamagedContent);
        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path);

        Assert.Equal(DamagedContent, File.ReadAllText($"{WorldFile}.damaged1"));
    }

    /// <summary>After a clean end, the copy contains everything, so this is when the player stopped playing.</summary>
    [Fact]
    public async Task When_a_copy_has_replaced_the_world_the_player_is_told_how_far_his_game_has_gone_back()
    {
        string timeOfLastSave;
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
        {
            await game.Load();
            game.Clock.Now += TimeSpan.FromHours(1);
            await game.SaveStage(9);
            timeOfLastSave = game.Clock.Now.DateTime.ToStringTime();
        }

        File.WriteAllText(WorldFile, DamagedContent);
        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path);

        Assert.Equal(timeOfLastSave, nextGame.LastActivityBeforeStart);
    }

    [Fact]
    public void A_world_that_gets_damaged_during_play_doesnt_replace_its_copy()
    {
        DateTime today = new(2026, 3, 4);
        string copy = $"{folder.Path}/copies/world-2026-03-04.db";
        using var worldFolder = new WorldFolder(folder.Path);
        using Database world = worldFolder.OpenWorldOrCopy(beginAnew: false);
        Assert.True(worldFolder.TryCopyOpenDatabase(world, today));
        byte[] contentOfCopy = File.ReadAllBytes(copy);

        DamageTableOfSaves(world);
        bool isCopied = worldFolder.TryCopyOpenDatabase(world, today);

        Assert.False(isCopied);
        Assert.Equal(contentOfCopy, File.ReadAllBytes(copy));
    }

    [Fact]
    public void A_copy_that_was_broken_off_by_a_power_failure_doesnt_hinder_the_next_one()
    {
        using var worldFolder = new WorldFolder(folder.Path);
        using Database world = worldFolder.OpenWorldOrCopy(beginAnew: false);

        File.WriteAllText($"{folder.Path}/copies/world.unfinished", "half a copy");
        bool isCopied = worldFolder.TryCopyOpenDatabase(world, new DateTime(2026, 3, 4));

        Assert.True(isCopied);
    }

    [Fact]
    public async Task If_somebody_deletes_the_worlds_file_during_play_the_next_saves_are_kept()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows deletes no open file.");
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
        {
            await game.SaveStage(1);
            File.Delete(WorldFile);
            await game.SaveStage(2);
        }

        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path);

        Assert.Equal(2, await nextGame.LoadStage());
        Assert.False(nextGame.IsRestored);
    }

    [Fact]
    public async Task If_somebody_deletes_the_worlds_file_after_the_last_save_that_save_is_kept()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows deletes no open file.");
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
        {
            await game.SaveStage(1);
            await game.SaveStage(2);
            File.Delete(WorldFile);
        }

        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path);

        Assert.Equal(2, await nextGame.LoadStage());
        Assert.False(nextGame.IsRestored);
    }

    [Fact]
    public async Task If_somebody_deletes_the_worlds_whole_folder_during_play_the_next_saves_are_kept()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows deletes no open file.");
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
        {
            await game.SaveStage(1);
            Directory.Delete(folder.Path, recursive: true);
            await game.SaveStage(2);
        }

        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path);

        Assert.Equal(2, await nextGame.LoadStage());
        Assert.False(nextGame.IsRestored);
    }

    /// <summary>
    /// A deleted file still has its content for the server, which has opened it. Of an emptied one, only what the server holds in memory is left, so a large
    /// world must fit there.
    /// </summary>
    [Theory]
    [InlineData("world.db")]
    [InlineData(Journal)]
    public void If_somebody_empties_a_file_of_a_large_world_during_play_nothing_is_lost(string emptiedFile)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows protects open files.");
        string longText = new('x', 10_000_000);
        WriteInWorld("before this start", longText);

        using (var worldFolder = new WorldFolder(folder.Path))
        {
            Database world = worldFolder.OpenWorldOrCopy(beginAnew: false);
            Write(world, "since this start", longText);    // SQLite moves large changes to the world's file at once
            Write(world, "just now", "short text");        // only in the journal
            File.WriteAllText(Path.Combine(folder.Path, emptiedFile), "");
            worldFolder.ReopenIfFilesWereDeleted(world, new DateTime(2026, 3, 4)).Dispose();
        }

        using var restoredWorld = new Database(WorldFile);
        Assert.Equal(longText, Read(restoredWorld, "before this start"));
        Assert.Equal(longText, Read(restoredWorld, "since this start"));
        Assert.Equal("short text", Read(restoredWorld, "just now"));
    }

    /// <summary>The disk is full, or another program has locked the file. Here, a folder is in the way of the journal.</summary>
    [Fact]
    public async Task A_world_that_cant_be_opened_now_isnt_taken_for_a_damaged_one()
    {
        await PlayAndSaveStage(9);
        string journal = Path.Combine(folder.Path, Journal);

        Directory.CreateDirectory(journal);
        await Assert.ThrowsAsync<IOException>(() => LocalGameServer.StartAsync(folder.Path));
        Directory.Delete(journal);
        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path);

        Assert.Equal(9, await nextGame.LoadStage());
        Assert.False(nextGame.IsRestored);
    }

    /// <summary>The game was ended after it had put a damaged world aside, and before a copy had taken its place.</summary>
    [Fact]
    public async Task A_missing_world_is_replaced_by_its_copy()
    {
        await PlayAndSaveStage(9);

        File.Delete(WorldFile);
        File.WriteAllText(Path.Combine(folder.Path, Journal), "");
        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path);

        Assert.True(nextGame.IsRestored);
        Assert.Equal(9, await nextGame.LoadStage());
    }

    /// <summary>A player with a full disk must be told at once, and not only when the game can't be saved.</summary>
    [Fact]
    public async Task Each_start_writes_to_the_disk()
    {
        await PlayAndSaveStage(9);
        Assert.False(File.Exists(Path.Combine(folder.Path, Journal)));

        using var worldFolder = new WorldFolder(folder.Path);
        using Database world = worldFolder.OpenWorldOrCopy(beginAnew: false);

        Assert.NotEqual(0, new FileInfo(Path.Combine(folder.Path, Journal)).Length);
    }

    [Fact]
    public async Task A_player_can_go_on_with_the_same_world_on_two_machines_if_links_lead_to_its_file()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        var (laptop, desktop) = LinkTwoMachinesToSharedWorld();

        await using (GameWithServer game = await GameWithServer.StartAsync(laptop))
            await game.SaveStage(8);
        await using (GameWithServer game = await GameWithServer.StartAsync(desktop))
            await game.SaveStage(await game.LoadStage() + 1);
        await using GameWithServer nextGame = await GameWithServer.StartAsync(laptop);

        Assert.Equal(9, await nextGame.LoadStage());
        Assert.False(nextGame.IsRestored);
    }

    [Fact]
    public async Task A_world_that_two_machines_share_cant_be_played_on_both_at_once()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        var (laptop, desktop) = LinkTwoMachinesToSharedWorld();

        await using GameWithServer game = await GameWithServer.StartAsync(laptop);

        await Assert.ThrowsAsync<WorldInUseException>(() => LocalGameServer.StartAsync(desktop));
    }

    [Fact]
    public async Task If_a_world_that_two_machines_share_is_deleted_during_play_the_next_save_writes_it_anew_for_both()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        var (laptop, desktop) = LinkTwoMachinesToSharedWorld();

        await using (GameWithServer game = await GameWithServer.StartAsync(laptop))
        {
            File.Delete(SharedWorld);
            await game.SaveStage(9);
        }
        await using GameWithServer nextGame = await GameWithServer.StartAsync(desktop);

        Assert.Equal(9, await nextGame.LoadStage());
    }

    /// <summary>The disk with the shared file isn't connected, for example. In a new world, the player would miss the old one.</summary>
    [Fact]
    public async Task If_a_link_to_the_world_leads_nowhere_no_new_world_is_created()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        var (laptop, _) = LinkTwoMachinesToSharedWorld();

        File.Delete(SharedWorld);

        await Assert.ThrowsAsync<FileNotFoundException>(() => LocalGameServer.StartAsync(laptop));
        Assert.False(File.Exists(SharedWorld));
    }

    [Fact]
    public void The_game_shows_the_player_the_real_folder_of_a_world_to_which_a_link_leads()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        var (laptop, _) = LinkTwoMachinesToSharedWorld();

        string shownFolder = LocalGameServer.GetWorldFolder(laptop);

        Assert.EndsWith("/shared", shownFolder, StringComparison.Ordinal);
        Assert.DoesNotContain("..", shownFolder, StringComparison.Ordinal);
    }

    /// <summary>
    /// When a disk is removed, an empty folder stays in its place. What is written there would be hidden as soon as the disk is back. The server still has the
    /// files on the disk open.
    /// </summary>
    /// <param name="linkedPart">What a link on the player's machine leads to.</param>
    [Theory]
    [InlineData("the world's file")]
    [InlineData("the world's folder")]
    [InlineData("the game's folder")]
    public async Task When_the_disk_with_the_world_is_removed_during_play_the_player_finds_his_saves_on_it_later(string linkedPart)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        string worldFolder = LinkToOtherDisk(linkedPart);

        await using (GameWithServer game = await GameWithServer.StartAsync(worldFolder))
        {
            await game.Load();
            RemoveOtherDisk();
            await game.SaveStage(9);
            game.Clock.Now += TimeSpan.FromDays(1);    // The next daily copy is due.
            await game.SaveStage(10);
        }
        string[] filesInPlaceOfDisk = Directory.GetFileSystemEntries(OtherDisk);
        ConnectOtherDisk();
        await using GameWithServer nextGame = await GameWithServer.StartAsync(worldFolder);

        Assert.Empty(filesInPlaceOfDisk);
        Assert.Equal(10, await nextGame.LoadStage());
        Assert.False(nextGame.IsRestored);
    }

    /// <summary>Folders on a network offer no shared memory. SQLite would keep it in a file, whose place a folder takes here.</summary>
    [Fact]
    public async Task A_world_can_lie_in_a_folder_on_a_network()
    {
        Directory.CreateDirectory($"{WorldFile}-shm");

        await PlayAndSaveStage(9);
        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path);

        Assert.Equal(9, await nextGame.LoadStage());
    }

    /// <summary>A later version may write tables in a way that looks like damage to this one.</summary>
    [Fact]
    public async Task A_world_of_a_later_version_is_neither_opened_nor_changed()
    {
        await PlayAndSaveStage(9);
        ChangeLikeLaterVersion();
        byte[] content = File.ReadAllBytes(WorldFile);

        await Assert.ThrowsAsync<NewerWorldException>(() => LocalGameServer.StartAsync(folder.Path, beginAnew: true));

        Assert.Equal(content, File.ReadAllBytes(WorldFile));
    }

    [Fact]
    public async Task A_damaged_world_without_a_copy_isnt_replaced_as_long_as_the_player_hasnt_agreed()
    {
        File.WriteAllText(WorldFile, DamagedContent);

        await Assert.ThrowsAsync<DamagedWorldException>(() => LocalGameServer.StartAsync(folder.Path));
        await Assert.ThrowsAsync<DamagedWorldException>(() => LocalGameServer.StartAsync(folder.Path));

        Assert.Equal(DamagedContent, File.ReadAllText(WorldFile));
    }

    [Fact]
    public async Task If_the_player_agrees_a_new_world_replaces_a_damaged_one_which_is_kept()
    {
        File.WriteAllText(WorldFile, DamagedContent);

        await using (await LocalGameServer.StartAsync(folder.Path, beginAnew: true)) { }

        Assert.Equal(DamagedContent, File.ReadAllText($"{WorldFile}.damaged1"));
        Assert.NotEqual(DamagedContent, File.ReadAllText(WorldFile));
    }

    [Fact]
    public async Task Two_servers_cant_use_the_same_world_at_once()
    {
        await using GameWithServer game = await GameWithServer.StartAsync(folder.Path);

        await Assert.ThrowsAsync<WorldInUseException>(() => LocalGameServer.StartAsync(folder.Path));
    }

    /// <summary>Plays until the stage, saves and closes the game.</summary>
    async Task PlayAndSaveStage(int stage)
    {
        await using GameWithServer game = await GameWithServer.StartAsync(folder.Path);
        await game.SaveStage(stage);
    }

    /// <summary>Makes SQLite take the pages of purchases for those of saves. It could still copy the file, but all saves would be lost.</summary>
    static void DamageTableOfSaves(Database world) => world.Execute("""
        PRAGMA writable_schema = ON;
        UPDATE sqlite_schema SET rootpage = (SELECT rootpage FROM sqlite_schema WHERE name = 'purchase') WHERE name = 'save';
        PRAGMA writable_schema = RESET;
        """);

    void ChangeLikeLaterVersion()
    {
        using var world = new Database(WorldFile);
        world.Execute("PRAGMA user_version = 1000; PRAGMA writable_schema = ON; UPDATE sqlite_schema SET sql = 'CREATE NEW KIND OF TABLE' WHERE name = 'meta'");
    }

    /// <summary>Opens the world, writes a text under this name, and closes it.</summary>
    void WriteInWorld(string name, string text)
    {
        using var worldFolder = new WorldFolder(folder.Path);
        using Database world = worldFolder.OpenWorldOrCopy(beginAnew: false);
        Write(world, name, text);
    }

    static void Write(Database world, string name, string text) => world.Execute("INSERT INTO meta VALUES ($1, $2)", name, text);

    static string Read(Database world, string name) => world.Read("SELECT value FROM meta WHERE name = $1", row => row.GetString(0), name)[0];

    string SharedWorld => $"{folder.Path}/shared/ours.db";

    /// <summary>Creates an empty world that two machines share. On both, a link leads to its file.</summary>
    /// <returns>The folders in which the machines look for their world.</returns>
    (string Laptop, string Desktop) LinkTwoMachinesToSharedWorld()
    {
        var machines = (Laptop: $"{folder.Path}/laptop", Desktop: $"{folder.Path}/desktop");
        foreach (string machine in (string[])[machines.Laptop, machines.Desktop])
        {
            Directory.CreateDirectory(machine);
            File.CreateSymbolicLink($"{machine}/world.db", "../shared/ours.db");
        }
        Directory.CreateDirectory($"{folder.Path}/shared/copies");    // those of another world
        File.WriteAllText(SharedWorld, "");
        return machines;
    }

    string OtherDisk => $"{folder.Path}/disk";

    /// <summary>Lets a link lead from the player's machine to another disk.</summary>
    /// <returns>The folder in which the machine looks for its world.</returns>
    string LinkToOtherDisk(string linkedPart)
    {
        var (link, target) = linkedPart switch
        {
            "the world's file" => ("here/World/world.db", "../../disk/ours.db"),
            "the world's folder" => ("here/World", "../disk/World"),
            "the game's folder" => ("here", "disk/Vellicor"),
            _ => throw new ArgumentException(linkedPart),
        };
        string targetOnDisk = Path.Combine(OtherDisk, Path.GetFileName(target));
        Directory.CreateDirectory(OtherDisk);
        if (targetOnDisk.EndsWith(".db", StringComparison.Ordinal))
            File.WriteAllText(targetOnDisk, "");
        else
            Directory.CreateDirectory(targetOnDisk);
        string linkFile = Path.Combine(folder.Path, link);
        Directory.CreateDirectory(Path.GetDirectoryName(linkFile)!);
        File.CreateSymbolicLink(linkFile, target);
        return $"{folder.Path}/here/World";
    }

    void RemoveOtherDisk()
    {
        Directory.Move(OtherDisk, $"{folder.Path}/removed");
        Directory.CreateDirectory(OtherDisk);
    }

    void ConnectOtherDisk()
    {
        Directory.Delete(OtherDisk);
        Directory.Move($"{folder.Path}/removed", OtherDisk);
    }
}
