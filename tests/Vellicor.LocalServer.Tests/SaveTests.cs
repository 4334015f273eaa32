using System.Net;
using Microsoft.Data.Sqlite;

namespace Vellicor.LocalServer.Tests;

public class SaveTests
{
    [Fact]
    public async Task A_new_player_signs_in_saves_and_comes_back()
    {
        await using AtHome home = await AtHome.StartAsync();
        Assert.Equal("20,1,1,0", await home.Get(eServerAPIType.GetServerList));
        Assert.Equal("2026-03-04 12:00:00", await home.Get(eServerAPIType.GetInitServerTime));
        Assert.Equal("2026-03-04 12:00:00", await home.Get(eServerAPIType.GetServerTime));
        UserSaveDataOrgClass player = await home.Load();
        Assert.Equal((1, 20, "Hero1", "kr"), (player.no, player.server, player.nickName, player.location));

        player.nickName = "길동";
        home.Time.Now += TimeSpan.FromHours(2);
        Assert.Equal((HttpStatusCode.OK, "OK"), await home.Save(player));
        player = await home.Load();
        Assert.Equal(("길동", "2026-03-04 14:00:00"), (player.nickName, player.lastSaveTime));
        var accounts = (ServerAccountListClass)await home.Get(eServerAPIType.GetServerAccountList);
        Assert.Equal("길동", Assert.Single(accounts.list!).nickname);
        Assert.Equal("20,1,1,1", await home.Get(eServerAPIType.GetServerList));
    }

    [Fact]
    public async Task The_games_own_save_goes_there_and_back()
    {
        await using AtHome home = await AtHome.StartAsync();
        var player = new UserData();
        Assert.True(SaveData.TryRead(player, await home.LoadSave()));
        DataManager.Instance.userData = player;
        player.userSaveData.nickName = "길동";
        player.userCharacterData.GetCharacterList()[0].level = 33;
        await home.Get(eServerAPIType.SaveUserData);

        var again = new UserData();
        Assert.True(SaveData.TryRead(again, await home.LoadSave()));
        Assert.Equal(("길동", 33), (again.userSaveData.nickName, again.userCharacterData.GetCharacterList()[0].level));
    }

    [Fact]
    public async Task An_account_that_still_saves_has_not_been_deleted()
    {
        await using AtHome home = await AtHome.StartAsync();
        UserSaveDataOrgClass player = await home.Load();
        await home.Get(eServerAPIType.DeleteAccount);
        Assert.Empty(((ServerAccountListClass)await home.Get(eServerAPIType.GetServerAccountList)).list!);
        player.maxStageLevel = 40;
        Assert.Equal(HttpStatusCode.OK, (await home.Save(player)).Status);
        Assert.Equal(40, (await home.Load()).maxStageLevel);
    }

    [Fact]
    public async Task Nothing_bad_replaces_a_save()
    {
        await using AtHome home = await AtHome.StartAsync();
        UserSaveDataOrgClass player = await home.Load();
        player.maxStageLevel = 40;
        await home.Save(player);

        player.no = 2;
        Assert.Equal(HttpStatusCode.Conflict, (await home.Save(player)).Status);
        (string, string)[] form = [("Mode", "6"), ("Server", "0"), ("Slot", "0"), ("UserNo", "1")];
        foreach (string data in new[] { "", "hello", "{}", """{"_userSaveData":"{}"}""" })
            Assert.Equal(HttpStatusCode.BadRequest, (await home.Post([.. form, ("Data", data)])).Status);
        Assert.Equal(40, (await home.Load()).maxStageLevel);
    }

    [Fact]
    public async Task A_save_that_a_later_one_overtook_is_dropped()
    {
        var arrived = new TaskCompletionSource();
        await using AtHome home = await AtHome.StartAsync(around: (context, next) =>
        {
            Task answer = next();    // comes back when the server waits for the rest of the form
            if (context.Request.Headers.TransferEncoding == "chunked")
                arrived.SetResult();
            return answer;
        });
        UserSaveDataOrgClass player = await home.Load();
        var held = new TaskCompletionSource();
        player.maxStageLevel = 5;
        Task<(HttpStatusCode Status, string)> overtaken = home.Save(player, held.Task);
        await arrived.Task;
        player.maxStageLevel = 6;
        await home.Save(player);
        held.SetResult();
        Assert.Equal(HttpStatusCode.Conflict, (await overtaken).Status);
        Assert.Equal(6, (await home.Load()).maxStageLevel);
    }

    [Fact]
    public async Task A_save_whose_answer_is_lost_is_kept()
    {
        bool isCut = false;
        await using AtHome home = await AtHome.StartAsync(around: async (context, next) =>
        {
            Stream answer = context.Response.Body;
            if (isCut)
                context.Response.Body = Stream.Null;
            await next();
            if (isCut)
                context.Abort();
            context.Response.Body = answer;
        });
        UserSaveDataOrgClass player = await home.Load();
        player.maxStageLevel = 7;
        isCut = true;
        await Assert.ThrowsAnyAsync<HttpRequestException>(() => home.Save(player));
        isCut = false;
        Assert.Equal(7, (await home.Load()).maxStageLevel);
    }

    [Fact]
    public async Task A_damaged_save_gives_way_to_the_one_before()
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        await using (AtHome home = await AtHome.StartAsync(folder))
        {
            UserSaveDataOrgClass player = await home.Load();
            for (player.maxStageLevel = 1; player.maxStageLevel <= 3; player.maxStageLevel++)
                await home.Save(player);
        }
        using (var file = new SqliteConnection($"Data Source={folder}/world.db;Pooling=False"))
        {
            file.Open();
            using SqliteCommand damage = file.CreateCommand();
            damage.CommandText = "UPDATE save SET body = substr(body, 1, 100) WHERE id = (SELECT max(id) FROM save)";
            Assert.Equal(1, damage.ExecuteNonQuery());
        }
        await using (AtHome home = await AtHome.StartAsync(folder))
            Assert.Equal(2, (await home.Load()).maxStageLevel);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>A failing disk also leaves files without anything in them, newer copies among them.</summary>
    [Theory]
    [InlineData("rubbish")]
    [InlineData("")]
    public async Task A_damaged_world_is_taken_from_its_copy_and_kept_aside(string damage)
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        await using (AtHome home = await AtHome.StartAsync(folder))
        {
            UserSaveDataOrgClass player = await home.Load();
            player.maxStageLevel = 9;
            await home.Save(player);
        }
        File.WriteAllText($"{folder}/world.db", damage);
        File.WriteAllText($"{folder}/copies/world-2026-03-05.db", damage);
        await using (AtHome home = await AtHome.StartAsync(folder))
        {
            Assert.Equal(9, (await home.Load()).maxStageLevel);
            Assert.True(home.IsRestored);
        }
        Assert.Equal(damage, File.ReadAllText($"{folder}/world.db.damaged1"));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_damaged_world_never_replaces_a_copy()
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        DateTime day = new(2026, 3, 4);
        using (var place = new WorldFolder(folder))
        using (Database world = place.OpenDatabase(beginAnew: false))
        {
            Assert.True(place.TryRenewCopy(world, day));
            byte[] before = File.ReadAllBytes($"{folder}/copies/world-2026-03-04.db");
            // The saves seem to lie where the purchases are: they can be copied, and would all be lost.
            world.Execute("""
                PRAGMA writable_schema = ON;
                UPDATE sqlite_schema SET rootpage = (SELECT rootpage FROM sqlite_schema WHERE name = 'purchase') WHERE name = 'save';
                PRAGMA writable_schema = RESET;
                """);
            Assert.False(place.TryRenewCopy(world, day));
            Assert.Equal(before, File.ReadAllBytes($"{folder}/copies/world-2026-03-04.db"));
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Somebody tidies up while the game runs.</summary>
    [Theory]
    [InlineData(false, "world.db")]
    [InlineData(true, "world.db")]
    [InlineData(false, "")]
    public async Task A_world_that_was_deleted_during_play_is_written_anew(bool afterLastSave, string what)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows deletes no open file.");
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        await using (AtHome home = await AtHome.StartAsync(folder))
        {
            UserSaveDataOrgClass player = await home.Load();
            for (player.maxStageLevel = 1; player.maxStageLevel <= 3; player.maxStageLevel++)
            {
                if (player.maxStageLevel == 2 && !afterLastSave)
                    Delete();
                await home.Save(player);
            }
            if (afterLastSave)
                Delete();
        }
        await using (AtHome home = await AtHome.StartAsync(folder))
            Assert.Equal((3, false), ((await home.Load()).maxStageLevel, home.IsRestored));
        Directory.Delete(folder, recursive: true);

        void Delete()
        {
            if (what.Length > 0)
                File.Delete(Path.Combine(folder, what));
            else
                Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>The disk is full, or another program holds the file. Older copies don't take its place.</summary>
    [Fact]
    public async Task A_world_that_can_not_be_had_now_is_there_later()
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        await using (AtHome home = await AtHome.StartAsync(folder))
        {
            UserSaveDataOrgClass player = await home.Load();    // with the day's first copy
            player.maxStageLevel = 9;
            await home.Save(player);
        }
        Directory.CreateDirectory($"{folder}/world.db-wal");
        await Assert.ThrowsAsync<IOException>(() => LocalGameServer.StartAsync(folder));
        Directory.Delete($"{folder}/world.db-wal");
        await using (AtHome home = await AtHome.StartAsync(folder))
            Assert.Equal(9, (await home.Load()).maxStageLevel);
        for (int i = 0; i < 2; i++)
        {
            // As when the end came before a copy took its place.
            File.Delete($"{folder}/world.db");
            File.WriteAllText($"{folder}/world.db-wal", "");
            await using AtHome home = await AtHome.StartAsync(folder);
            Assert.True(home.IsRestored);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>On a full disk the player is told so, and not later that his game can't be loaded.</summary>
    [Fact]
    public void No_world_is_opened_where_it_can_not_be_written()
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        for (int run = 0; run < 2; run++)
        {
            using var place = new WorldFolder(folder);
            using Database world = place.OpenDatabase(beginAnew: false);
            Assert.NotEqual(0, new FileInfo($"{folder}/world.db-wal").Length);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>One plays here and there, but not at once.</summary>
    [Fact]
    public async Task A_link_leads_two_machines_to_the_same_world()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName, shared = $"{folder}/shared/ours.db";
        string[] machines = [$"{folder}/here", $"{folder}/there"];
        foreach (string place in (string[])[$"{folder}/shared", .. machines])
            Directory.CreateDirectory(place);
        foreach (string machine in machines)
            File.CreateSymbolicLink($"{machine}/world.db", "../shared/ours.db");
        Directory.CreateDirectory($"{folder}/shared/copies");    // another world's
        await Assert.ThrowsAsync<FileNotFoundException>(() => LocalGameServer.StartAsync(machines[0]));    // that disk isn't there yet
        Assert.DoesNotContain("..", LocalGameServer.GetWorldFolder(machines[0]), StringComparison.Ordinal);    // the player reads it
        File.WriteAllText(shared, "");
        for (int stage = 1; stage <= 4; stage++)
        {
            await using AtHome home = await AtHome.StartAsync(machines[stage % 2]);
            UserSaveDataOrgClass player = await home.Load();
            Assert.Equal((stage, false), (player.maxStageLevel, home.IsRestored));
            await Assert.ThrowsAsync<WorldInUseException>(() => LocalGameServer.StartAsync(machines[1 - stage % 2]));
            if (stage == 3)
                File.Delete(shared);    // while it is played
            player.maxStageLevel++;
            await home.Save(player);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>An empty folder is left where the disk was, and what is written there is lost. The game still holds the disk's files.</summary>
    [Theory]
    [InlineData("here/World/world.db", "../../disk/ours.db")]
    [InlineData("here/World", "../disk/World")]
    [InlineData("here", "disk/Vellicor")]
    public async Task A_linked_world_whose_disk_goes_during_play_is_there_with_the_disk(string link, string target)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows lets few make links.");
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName, disk = $"{folder}/disk", file = Path.Combine(folder, link);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Directory.CreateDirectory(disk);
        if (link.EndsWith(".db", StringComparison.Ordinal))
            File.WriteAllText($"{disk}/ours.db", "");
        else
            Directory.CreateDirectory(Path.Combine(disk, Path.GetFileName(target)));
        File.CreateSymbolicLink(file, target);
        await using (AtHome home = await AtHome.StartAsync($"{folder}/here/World"))
        {
            UserSaveDataOrgClass player = await home.Load();
            Directory.Move(disk, $"{folder}/away");
            Directory.CreateDirectory(disk);
            player.maxStageLevel = 9;
            await home.Save(player);
            home.Time.Now += TimeSpan.FromDays(1);    // the next copy is due
            await home.Save(player);
        }
        Assert.Empty(Directory.GetFileSystemEntries(disk));
        Directory.Delete(disk);
        Directory.Move($"{folder}/away", disk);
        await using (AtHome home = await AtHome.StartAsync($"{folder}/here/World"))
            Assert.Equal((9, false), ((await home.Load()).maxStageLevel, home.IsRestored));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>A home folder may lie on a network that lends none.</summary>
    [Fact]
    public async Task A_world_takes_no_memory_that_programs_share()
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        Directory.CreateDirectory($"{folder}/world.db-shm");    // in the way of it
        for (int run = 0; run < 2; run++)
            await using (AtHome home = await AtHome.StartAsync(folder))
                await home.Save(await home.Load());
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Its tables may be written in a way that this version can't read: they aren't damaged for that.</summary>
    [Fact]
    public async Task A_world_of_a_later_version_is_left_alone()
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName, file = $"{folder}/world.db";
        await using (AtHome home = await AtHome.StartAsync(folder))
            await home.Save(await home.Load());
        using (var world = new Database(file))
            world.Execute("PRAGMA user_version = 1000; PRAGMA writable_schema = ON; UPDATE sqlite_schema SET sql = 'CREATE NEW KIND OF TABLE' WHERE name = 'meta'");
        byte[] before = File.ReadAllBytes(file);
        await Assert.ThrowsAsync<NewerWorldException>(() => LocalGameServer.StartAsync(folder, beginAnew: true));
        Assert.Equal(before, File.ReadAllBytes(file));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task Without_a_copy_a_damaged_world_is_only_left_when_the_player_agrees()
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        File.WriteAllText($"{folder}/world.db", "rubbish");
        for (int i = 0; i < 2; i++)
            await Assert.ThrowsAsync<DamagedWorldException>(() => LocalGameServer.StartAsync(folder));
        await using (await LocalGameServer.StartAsync(folder, beginAnew: true))
            Assert.Equal("rubbish", File.ReadAllText($"{folder}/world.db.damaged1"));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task One_folder_has_one_server_and_no_browser_gets_in()
    {
        await using AtHome home = await AtHome.StartAsync();
        await Assert.ThrowsAsync<WorldInUseException>(() => LocalGameServer.StartAsync(home.Folder));
        using var browser = new HttpClient();
        browser.DefaultRequestHeaders.Add("Origin", "http://page.test");
        Assert.Equal(HttpStatusCode.Forbidden, (await browser.GetAsync(new Uri($"{home.Address}/20/Ping.htm"), TestContext.Current.CancellationToken)).StatusCode);
    }
}
