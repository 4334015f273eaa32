using System.Net;
using Microsoft.AspNetCore.Http;

namespace Vellicor.LocalServer.Tests;

/// <summary>A game and its local server, as on a player's machine. The game asks through its own request routine.</summary>
sealed class AtHome : iWWWResult, IAsyncDisposable
{
    /// <summary>Each world has other people. The tests' is always the same one.</summary>
    const long Seed = 1;

    readonly bool ownsFolder;
    LocalGameServer server = null!;
    World world = null!;
    (eServerResult, object)? told;

    AtHome(string? folder)
    {
        ownsFolder = folder is null;
        Folder = folder ?? Directory.CreateTempSubdirectory("vellicor").FullName;
    }

    public string Folder { get; }
    public Clock Time { get; } = new();
    /// <summary>For what the game's own routine can't be made to ask.</summary>
    public Forms Forms { get; private set; } = null!;
    public string Address => server.Address;
    public bool IsRestored => server.IsRestored;

    /// <summary>Starts the server and goes through the title screen.</summary>
    /// <param name="ahead">How much the machine's clock is wrong.</param>
    public static async Task<AtHome> StartAsync(string? folder = null,
        Func<HttpContext, Func<Task>, Task>? around = null, int main = 20, TimeSpan ahead = default)
    {
        var home = new AtHome(folder);
        home.Time.Now += ahead;
        home.server = await LocalGameServer.StartAsync(home.Folder, home.Time, "KR", beginAnew: false, around, Seed);
        home.world = new World(typeof(WWWManager).Assembly);
        home.world.SetService<IWeb>(new Web(home.world));
        home.world.SetService(new ServerAddress(home.server.Address));
        home.world.Settings.SetInt("MainServer", main);
        DataManager.SetMainServer();
        ItemData.Instance.Init();
        string address = (string)await home.Get(eServerAPIType.GetMainServerURL);
        home.world.MakeCurrent();    // under load another thread may go on here
        DataManager.SetServerURL(address, forceChange: false, changeByAuto: false);
        DataManager.Instance.userData = new UserData();
        home.Forms = new Forms(DataManager.URL);
        return home;
    }

    /// <summary>The same, with a player who has come this far.</summary>
    public static async Task<AtHome> StartWithPlayerAsync(int record, string? folder = null, TimeSpan ahead = default)
    {
        AtHome home = await StartAsync(folder, ahead: ahead);
        UserSaveDataOrgClass player = await home.Load();
        home.world.MakeCurrent();
        player.realMaxStageLevel = record;
        var heroes = new UserData().userCharacterData;
        foreach (UserCharacterInfo hero in heroes.GetAllocatedCharacterList(0))
            (hero.level, hero.reinforceLevel, hero.grade) = (Math.Min(record, 1000), record / 1000, Math.Min(5, 1 + (int)MathF.Log10(record)));
        await home.Forms.Save(player, heroes.ToJson());
        return home;
    }

    /// <summary>The player has come this far, and saves with a team of about this power.</summary>
    /// <param name="guards">So many others stand in the team for the islands. They don't grow with it.</param>
    public async Task<long> Grow(int record, long power, int guards = 0)
    {
        const int levelOfGuards = 78;
        UserSaveDataOrgClass player = await Load();
        player.realMaxStageLevel = Math.Max(player.realMaxStageLevel, record);
        world.MakeCurrent();    // another thread may go on here
        var team = new UserData();
        List<UserCharacterInfo> heroes = team.userCharacterData.GetAllocatedCharacterList(0);
        for (int level = 1; team.GetTotalBattlePower(eUserInfoType.Normal, 0) < power; level += 1 + level / 50)
            foreach (UserCharacterInfo hero in heroes)
                (hero.level, hero.reinforceLevel, hero.grade) = (Math.Min(level, 1000), Math.Max(0, level - 1000), Math.Min(5, 1 + (int)MathF.Log10(record)));
        foreach (var (place, guard) in team.userCharacterData.GetCharacterList().Except(heroes).Take(guards).Index())
            (guard.purchased, guard.islandPosition, guard.level) = (true, eUnitPosition.A + place, levelOfGuards);
        long grown = StrengthOf(team);
        Assert.Equal(HttpStatusCode.OK, (await Forms.Save(player, team.userCharacterData.ToJson())).Status);
        world.MakeCurrent();
        return grown;
    }

    /// <summary>Loads the account of this server, or begins it, and saves it under this name.</summary>
    /// <returns>The player's number.</returns>
    public async Task<int> PlayOn(int server, string name)
    {
        world.MakeCurrent();    // another thread may go on here
        DataManager.SetServer(server);
        DataManager.Instance.userData.userSaveData.no = 0;
        UserSaveDataOrgClass player = await Load();
        world.MakeCurrent();
        DataManager.Instance.userData.userSaveData.no = player.no;
        (player.nickName, player.realMaxStageLevel) = (name, 500);
        Assert.Equal("OK", (await Forms.Save(player, server: server)).Text);
        return player.no;
    }

    /// <summary>By what it deals and what it bears: in a battle both count alike.</summary>
    public static long StrengthOf(UserData player)
    {
        float power = player.GetTotalBattlePower(eUserInfoType.Normal, 0);
        float attack = player.userCharacterData.GetAllocatedCharacterList(0)
            .Sum(hero => (float)hero.GetTotalStatLongValue(eStatType.Attack, eUserInfoType.Normal));
        return (long)MathF.Sqrt(attack * (power - attack));
    }

    public async Task<(eServerResult Result, object Data)> Ask(eServerAPIType mode, string? data = null)
    {
        world.MakeCurrent();
        told = null;
        WWWManager.Instance.CallServerAPI(this, mode, data);
        // What the game doesn't send, it tells nobody.
        Assert.True(told is not null || world.GetService<IWeb>() is Web { OpenRequestCount: > 0 }, $"The game doesn't ask for {mode} {(data is null ? "without" : "with")} data.");
        while (told is null)
        {
            await Task.Delay(1);
            world.Step(1f / 1000f);
        }
        world.MakeCurrent();
        return told.Value;
    }

    /// <summary>The answer of a request that must succeed.</summary>
    public async Task<object> Get(eServerAPIType mode, string? data = null)
    {
        var (result, answer) = await Ask(mode, data);
        Assert.True(result == eServerResult.OK, $"{mode}: {answer}");
        return answer;
    }

    public async Task<SaveDataClass> LoadSave() => (SaveDataClass)await Get(eServerAPIType.LoadUserData, new RequestUserDataClass().ToJson());

    public async Task<UserSaveDataOrgClass> Load() => Json.Read<UserSaveDataOrgClass>((await LoadSave())._userSaveData!);

    public Task<(HttpStatusCode Status, string Text)> Save(UserSaveDataOrgClass player, Task? held = null) => Forms.Save(player, held: held);

    public Task<(HttpStatusCode Status, string Text)> Post(params (string Name, string Value)[] fields) => Forms.Post(fields);

    /// <summary>The mails that a heartbeat brings.</summary>
    public async Task<MailInfoClass[]> Mails()
    {
        var news = (CheckConnectClass)await Get(eServerAPIType.CheckConnect, new RequestCheckConnectClass { userNo = 1, requestMailList = true }.ToJson());
        return news.mailList!;
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data) => told = (result, data);

    public async ValueTask DisposeAsync()
    {
        Forms.Dispose();
        world.Dispose();
        await server.StopAsync();
        if (ownsFolder)
            Directory.Delete(Folder, recursive: true);
    }

    /// <summary>A clock that stands until a test moves it.</summary>
    public sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 3, 4, 12, 0, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    }
}
