using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>A game with its local server, as on a player's machine. The game sends its requests with its own routine.</summary>
sealed partial class GameWithServer : iWWWResult, IAsyncDisposable
{
    /// <summary>The worlds of all tests have the same citizens.</summary>
    const long Seed = 1;

    const int MaxHeroLevel = 1000;
    const int MaxStars = 5;

    /// <summary>The level of the heroes who only defend an island.</summary>
    const int GuardLevel = 78;

    /// <summary>The folder in which the world lies.</summary>
    readonly string folder;

    readonly TemporaryFolder? ownFolder;
    LocalGameServer server = null!;
    World world = null!;
    LocalWeb web = null!;

    /// <summary>The answer to the latest request. Null until it has arrived.</summary>
    (eServerResult Result, object Data)? answer;

    GameWithServer(string? folder)
    {
        ownFolder = folder is null ? new TemporaryFolder() : null;
        this.folder = folder ?? ownFolder!.Path;
    }

    public ManualClock Clock { get; } = new();

    /// <summary>Sends forms that the game itself would never send.</summary>
    public FormClient Forms { get; private set; } = null!;

    /// <summary>The connection of the game to its server. It can be made to fail.</summary>
    public UnreliableServer Connection { get; private set; } = null!;

    /// <summary>The citizens of the main server on which players begin.</summary>
    public Citizens Citizens => CreateContext().Citizens;

    /// <summary>What the server knows while it answers a request. No player has sent this one.</summary>
    public RequestContext CreateContext() =>
        new(server.Realm, MainServers.Recommended, new ServerRequest(new Uri(LocalGameServer.Address), Form: [], IdempotencyKey: null));

    public bool IsRestored => server.IsRestored;

    /// <summary>When something was last done in the world before this start.</summary>
    public string LastActivityBeforeStart => server.LastActivityBeforeStart;

    /// <summary>Starts the server, and the game up to its title screen.</summary>
    /// <param name="folder">Where the world lies. By default, in a new folder that is deleted with the game.</param>
    /// <param name="clockError">How far the machine's clock is ahead.</param>
    /// <param name="language">The chat channel of the language that the player has chosen. By default, that of his region, which is Korea.</param>
    public static async Task<GameWithServer> StartAsync(string? folder = null, int mainServer = 20, TimeSpan clockError = default, string? language = null)
    {
        var game = new GameWithServer(folder);
        game.Clock.Now += clockError;
        game.server = await LocalGameServer.StartAsync(game.folder, game.Clock, "KR", beginAnew: false, Seed, language);
        game.world = new World(typeof(WWWManager).Assembly);
        game.web = new LocalWeb(game.world, game.server);
        game.Connection = new UnreliableServer(game.world, game.web);
        game.world.SetService<IWeb>(game.Connection);
        game.world.SetService(new ServerAddress(LocalGameServer.Address));
        game.world.Settings.SetInt("MainServer", mainServer);
        DataManager.SetMainServer();
        ItemData.Instance.Init();
        string mainServerAddress = await game.Get<string>(Api.GetMainServerURL);
        DataManager.SwitchServer(mainServerAddress, replacesEarlierAddress: false, hasServerFailed: false);
        DataManager.Instance.userData = new UserData();
        game.Forms = new FormClient(game.AskServer, DataManager.URL);
        return game;
    }

    /// <summary>Starts a game in which the player has cleared this stage and has a team that fits it.</summary>
    public static async Task<GameWithServer> StartWithPlayerAsync(
        int highestStage, string? folder = null, TimeSpan clockError = default, string? language = null)
    {
        GameWithServer game = await StartAsync(folder, clockError: clockError, language: language);
        UserSaveDataOrgClass player = await game.Load();
        game.world.MakeCurrent();
        player.realMaxStageLevel = highestStage;
        HeroData heroes = new UserData().heroData;
        foreach (Hero hero in heroes.GetAllocatedHeroList(Formation.AllBattles))
        {
            hero.level = Math.Min(highestStage, MaxHeroLevel);
            hero.reinforceLevel = highestStage / MaxHeroLevel;
            hero.grade = GetUsualStars(highestStage);
        }
        await game.Forms.Save(player, heroes.ToJson());
        return game;
    }

    /// <summary>Starts a game in which the player has founded a guild an hour ago. By then it has enough members for a battle.</summary>
    /// <param name="needsApproval">Whether the player decides who may join. Then they have only applied.</param>
    public static async Task<GameWithServer> StartWithGuildAsync(int highestStage = 500, bool needsApproval = false)
    {
        GameWithServer game = await StartWithPlayerAsync(highestStage);
        await game.CreateGuild(needsApproval: needsApproval);
        game.Clock.Now += TimeSpan.FromHours(1);
        return game;
    }

    /// <summary>Saves a player who has cleared this stage, with a team of at least this battle power.</summary>
    /// <param name="guardCount">How many further heroes defend an island.</param>
    /// <returns>The strength of the team.</returns>
    public async Task<long> SaveWithTeam(int highestStage, long battlePower, int guardCount = 0)
    {
        UserSaveDataOrgClass player = await Load();
        player.realMaxStageLevel = Math.Max(player.realMaxStageLevel, highestStage);
        world.MakeCurrent();
        var userData = new UserData();
        List<Hero> team = userData.heroData.GetAllocatedHeroList(Formation.AllBattles);
        for (int level = 1; userData.GetTotalBattlePower(eUserInfoType.Normal, Formation.AllBattles) < battlePower; level += 1 + level / 50)
            foreach (Hero hero in team)
            {
                hero.level = Math.Min(level, MaxHeroLevel);
                hero.reinforceLevel = Math.Max(0, level - MaxHeroLevel);
                hero.grade = GetUsualStars(highestStage);
            }

        Hero[] guards = [.. userData.heroData.GetHeroList().Except(team).Take(guardCount)];
        for (int i = 0; i < guards.Length; i++)
        {
            guards[i].purchased = true;
            guards[i].islandPosition = eUnitPosition.A + i;
            guards[i].level = GuardLevel;
        }
        long strength = GetStrength(userData);
        var (status, _) = await Forms.Save(player, userData.heroData.ToJson());
        Assert.Equal(HttpStatusCode.OK, status);
        world.MakeCurrent();
        return strength;
    }

    /// <summary>Goes on with another account of this machine, or creates it. Saves it with this name and a record of 500.</summary>
    /// <param name="serverNumber">The server of the account within the main server.</param>
    /// <returns>The user number.</returns>
    public async Task<int> SwitchToAccount(int serverNumber, string nickname)
    {
        const int highestStage = 500;
        world.MakeCurrent();
        DataManager.SetServer(serverNumber);
        DataManager.Instance.userData.userSaveData.no = 0;
        UserSaveDataOrgClass player = await Load();
        world.MakeCurrent();
        DataManager.Instance.userData.userSaveData.no = player.no;
        player.nickName = nickname;
        player.realMaxStageLevel = highestStage;
        var (_, text) = await Forms.Save(player, server: serverNumber);
        Assert.Equal("OK", text);
        return player.no;
    }

    /// <summary>The strength of a player's team. What it deals and what it bears count alike, as in a battle.</summary>
    public static long GetStrength(UserData player)
    {
        float power = player.GetTotalBattlePower(eUserInfoType.Normal, Formation.AllBattles);
        float attack = player.heroData.GetAllocatedHeroList(Formation.AllBattles)
            .Sum(hero => (float)hero.GetTotalStatLongValue(eStatType.Attack, eUserInfoType.Normal));
        return (long)MathF.Sqrt(attack * (power - attack));
    }

    public static long GetStrength(SaveDataClass save) => GetStrength(new UserData(save));

    /// <summary>Lets the world's file grow to this many pages at most, as if the disk were full then.</summary>
    public void LimitWorldSize(int pages) => server.Realm.Database.Execute($"PRAGMA max_page_count = {pages}");

    public async ValueTask DisposeAsync()
    {
        world.Dispose();
        await server.StopAsync();
        ownFolder?.Dispose();
    }

    static int GetUsualStars(int highestStage) => Math.Min(MaxStars, 1 + (int)MathF.Log10(highestStage));
}
