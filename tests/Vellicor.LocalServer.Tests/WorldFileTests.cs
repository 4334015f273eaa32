namespace Vellicor.LocalServer.Tests;

/// <summary>What happens when the file of a world is damaged, deleted, linked or locked.</summary>
public class WorldFileTests
{
    /// <summary>A failing disk can also leave empty files. The newest copy is damaged in the same way.</summary>
    [Theory]
    [InlineData("rubbish")]
    [InlineData("")]
    public async Task A_damaged_world_is_kept_and_replaced_by_its_copy(string damage)
    {
        using var folder = new TemporaryFolder();
        string timeOfLastSave;
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
        {
            UserSaveDataOrgClass player = await game.Load();
            game.Clock.Now += TimeSpan.FromHours(1);
            await SaveStage(game, player, 9);
            timeOfLastSave = game.Clock.Now.DateTime.ToStringTime();
        }
        File.WriteAllText($"{folder.Path}/world.db", damage);
        File.WriteAllText($"{folder.Path}/copies/world-2026-03-05.db", damage);

        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
        {
            Assert.Equal(9, (await game.Load()).maxStageLevel);
            // The player is told how far his game has gone back. After a clean end, this is the time at which he stopped playing.
            Assert.Equal((true, timeOfLastSave), (game.IsRestored, game.LastActivityBeforeStart));
        }
        Assert.Equal(damage, File.ReadAllText($"{folder.Path}/world.db.damaged1"));
    }

    [Fact]
    public void A_damaged_world_never_replaces_a_copy()
    {
        using var folder = new TemporaryFolder();
        DateTime day = new(2026, 3, 4);
        string copy = $"{folder.Path}/copies/world-2026-03-04.db";
        using var worldFolder = new WorldFolder(folder.Path);
        using Database database = worldFolder.OpenWorldOrCopy(beginAnew: false);
        File.WriteAllText($"{folder.Path}/copies/world.unfinished", "The power has failed during the last copy.");
        Assert.True(worldFolder.TryCopyOpenDatabase(database, day));
        byte[] copyBefore = File.ReadAllBytes(copy);

        // With this damage, SQLite takes the pages of purchases for those of saves. It could still copy the file, but all saves would be lost.
        database.Execute("""
            PRAGMA writable_schema = ON;
            UPDATE sqlite_schema SET rootpage = (SELECT rootpage FROM sqlite_schema WHERE name = 'purchase') WHERE name = 'save';
            PRAGMA writable_schema = RESET;
            """);
        Assert.False(worldFolder.TryCopyOpenDatabase(database, day));
        Assert.Equal(copyBefore, File.ReadAllBytes(copy));
    }

    /// <param name="deletedFile">The file that somebody deletes, or an empty text for the whole folder.</param>
    [Theory]
    [InlineData(false, "world.db")]
    [InlineData(true, "world.db")]
    [InlineData(false, "")]
    public async Task A_world_that_is_deleted_during_play_is_written_anew(bool afterLastSave, string deletedFile)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows deletes no open file.");
        using var folder = new TemporaryFolder();
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
        {
            UserSaveDataOrgClass player = await game.Load();
            await SaveStage(game, player, 1);
            if (!afterLastSave)
                Delete();
            await SaveStage(game, player, 2);
            await SaveStage(game, player, 3);
            if (afterLastSave)
                Delete();
        }
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
            Assert.Equal((3, false), ((await game.Load()).maxStageLevel, game.IsRestored));

        void Delete()
        {
            if (deletedFile.Length > 0)
                File.Delete(Path.Combine(folder.Path, deletedFile));
            else
                Directory.Delete(folder.Path, recursive: true);
        }
    }

    /// <summary>A deleted file still has its content for whoever has opened it. Of an emptied one, only what the server holds in memory is left.</summary>
    [Theory]
    [InlineData("world.db")]
    [InlineData("world.db-wal")]
    public void A_large_world_that_is_emptied_during_play_is_written_anew(string emptiedFile)
    {
        const int textLength = 10_000_000;

        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows protects open files.");
        using var folder = new TemporaryFolder();
        using (var worldFolder = new WorldFolder(folder.Path))
        using (Database database = worldFolder.OpenWorldOrCopy(beginAnew: false))
            database.Execute("INSERT INTO meta VALUES ('before', $1)", new string('x', textLength));

        using (var worldFolder = new WorldFolder(folder.Path))
        {
            Database database = worldFolder.OpenWorldOrCopy(beginAnew: false);
            database.Execute("INSERT INTO meta VALUES ('now', $1)", new string('x', textLength));
            database.Execute("INSERT INTO meta VALUES ('then', 'x')");    // only in the journal: SQLite moves large changes to the world's file at once
            File.WriteAllText(Path.Combine(folder.Path, emptiedFile), "");
            worldFolder.ReopenIfFilesWereDeleted(database, new DateTime(2026, 3, 4)).Dispose();
            Assert.ThrowsAny<Exception>(() => database.Execute("PRAGMA user_version"));    // closed: Windows moves no open files
        }

        using var restoredWorld = new Database($"{folder.Path}/world.db");
        Assert.Equal([textLength, textLength, 1], restoredWorld.Read("SELECT length(value) FROM meta ORDER BY name", row => row.GetInt32(0)));
    }

    /// <summary>The disk is full, or another program has locked the file. Here, a folder is in the way of the journal.</summary>
    [Fact]
    public async Task A_world_that_can_not_be_opened_now_is_not_replaced()
    {
        using var folder = new TemporaryFolder();
        string journal = $"{folder.Path}/world.db-wal";
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
            await SaveStage(game, await game.Load(), 9);
        Directory.CreateDirectory(journal);
        await Assert.ThrowsAsync<IOException>(() => LocalGameServer.StartAsync(folder.Path));

        Directory.Delete(journal);
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
            Assert.Equal(9, (await game.Load()).maxStageLevel);
    }

    /// <summary>The game was ended after it had put a damaged world aside, and before a copy had taken its place.</summary>
    [Fact]
    public async Task A_missing_world_is_replaced_by_its_copy()
    {
        using var folder = new TemporaryFolder();
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
            await SaveStage(game, await game.Load(), 9);
        for (int run = 0; run < 2; run++)
        {
            File.Delete($"{folder.Path}/world.db");
            File.WriteAllText($"{folder.Path}/world.db-wal", "");
            await using GameWithServer game = await GameWithServer.StartAsync(folder.Path);
            Assert.True(game.IsRestored);
        }
    }

    /// <summary>Opening the world writes to the disk. So a player with a full disk is told at once, and not only when the game can't be saved.</summary>
    [Fact]
    public void Opening_a_world_writes_to_its_journal()
    {
        using var folder = new TemporaryFolder();
        for (int run = 0; run < 2; run++)
        {
            using var worldFolder = new WorldFolder(folder.Path);
            using Database database = worldFolder.OpenWorldOrCopy(beginAnew: false);
            Assert.NotEqual(0, new FileInfo($"{folder.Path}/world.db-wal").Length);
        }
    }

    /// <summary>On both machines, a link leads to the same file. The player plays on one after the other, and can't play on both at once.</summary>
    [Fact]
    public async Task Two_machines_can_share_a_world_by_a_link()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        using var folder = new TemporaryFolder();
        string sharedWorld = $"{folder.Path}/shared/ours.db";
        string[] machines = [$"{folder.Path}/here", $"{folder.Path}/there"];
        foreach (string machine in machines)
        {
            Directory.CreateDirectory(machine);
            File.CreateSymbolicLink($"{machine}/world.db", "../shared/ours.db");
        }
        Directory.CreateDirectory($"{folder.Path}/shared/copies");    // those of another world

        // As long as the shared file isn't there, no new world is created.
        await Assert.ThrowsAsync<FileNotFoundException>(() => LocalGameServer.StartAsync(machines[0]));
        // The game shows this path to the player.
        Assert.DoesNotContain("..", LocalGameServer.GetWorldFolder(machines[0]), StringComparison.Ordinal);

        File.WriteAllText(sharedWorld, "");
        for (int stage = 1; stage <= 4; stage++)
        {
            string machine = machines[stage % 2], otherMachine = machines[1 - stage % 2];
            await using GameWithServer game = await GameWithServer.StartAsync(machine);
            UserSaveDataOrgClass player = await game.Load();
            Assert.Equal((stage, false), (player.maxStageLevel, game.IsRestored));
            await Assert.ThrowsAsync<WorldInUseException>(() => LocalGameServer.StartAsync(otherMachine));
            bool deletesWorld = stage == 3;
            if (deletesWorld)
                File.Delete(sharedWorld);
            await SaveStage(game, player, stage + 1);
        }
    }

    /// <summary>
    /// When a disk is removed, an empty folder stays in its place. What is written there would be hidden as soon as the disk is back. The game still has the
    /// disk's files open.
    /// </summary>
    [Theory]
    [InlineData("here/World/world.db", "../../disk/ours.db")]
    [InlineData("here/World", "../disk/World")]
    [InlineData("here", "disk/Vellicor")]
    public async Task Nothing_is_written_in_place_of_a_removed_disk(string link, string target)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        using var folder = new TemporaryFolder();
        string disk = $"{folder.Path}/disk", removedDisk = $"{folder.Path}/away", gameFolder = $"{folder.Path}/here/World";
        Directory.CreateDirectory(disk);
        if (target.EndsWith(".db", StringComparison.Ordinal))
            File.WriteAllText($"{disk}/ours.db", "");
        else
            Directory.CreateDirectory(Path.Combine(disk, Path.GetFileName(target)));
        string linkFile = Path.Combine(folder.Path, link);
        Directory.CreateDirectory(Path.GetDirectoryName(linkFile)!);
        File.CreateSymbolicLink(linkFile, target);

        await using (GameWithServer game = await GameWithServer.StartAsync(gameFolder))
        {
            UserSaveDataOrgClass player = await game.Load();
            Directory.Move(disk, removedDisk);
            Directory.CreateDirectory(disk);
            player.maxStageLevel = 9;
            await game.Save(player);
            game.Clock.Now += TimeSpan.FromDays(1);    // the next daily copy is due
            await game.Save(player);
        }
        Assert.Empty(Directory.GetFileSystemEntries(disk));

        Directory.Delete(disk);
        Directory.Move(removedDisk, disk);
        await using (GameWithServer game = await GameWithServer.StartAsync(gameFolder))
            Assert.Equal((9, false), ((await game.Load()).maxStageLevel, game.IsRestored));
    }

    /// <summary>Folders on a network offer no shared memory. SQLite would keep it in a file, whose place a folder takes here.</summary>
    [Fact]
    public async Task A_world_needs_no_shared_memory()
    {
        using var folder = new TemporaryFolder();
        Directory.CreateDirectory($"{folder.Path}/world.db-shm");
        for (int run = 0; run < 2; run++)
            await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
                await game.Save(await game.Load());
    }

    /// <summary>A later version may write tables in a way that looks like damage to this one.</summary>
    [Fact]
    public async Task A_world_of_a_later_version_is_not_changed()
    {
        using var folder = new TemporaryFolder();
        string file = $"{folder.Path}/world.db";
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
            await game.Save(await game.Load());
        using (var database = new Database(file))
            database.Execute("PRAGMA user_version = 1000; PRAGMA writable_schema = ON; UPDATE sqlite_schema SET sql = 'CREATE NEW KIND OF TABLE' WHERE name = 'meta'");
        byte[] contentBefore = File.ReadAllBytes(file);

        await Assert.ThrowsAsync<NewerWorldException>(() => LocalGameServer.StartAsync(folder.Path, beginAnew: true));
        Assert.Equal(contentBefore, File.ReadAllBytes(file));
    }

    [Fact]
    public async Task A_damaged_world_without_a_copy_is_only_replaced_if_the_player_agrees()
    {
        using var folder = new TemporaryFolder();
        File.WriteAllText($"{folder.Path}/world.db", "rubbish");
        for (int run = 0; run < 2; run++)
            await Assert.ThrowsAsync<DamagedWorldException>(() => LocalGameServer.StartAsync(folder.Path));
        await using (await LocalGameServer.StartAsync(folder.Path, beginAnew: true))
            Assert.Equal("rubbish", File.ReadAllText($"{folder.Path}/world.db.damaged1"));
    }

    [Fact]
    public async Task Only_one_server_can_use_a_folder()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await Assert.ThrowsAsync<WorldInUseException>(() => LocalGameServer.StartAsync(game.Folder));
    }

    static Task SaveStage(GameWithServer game, UserSaveDataOrgClass player, int stage)
    {
        player.maxStageLevel = stage;
        return game.Save(player);
    }
}
