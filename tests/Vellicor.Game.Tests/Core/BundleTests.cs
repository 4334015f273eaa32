using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Vellicor.Game.Tests;

public sealed class BundleTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("bundles").FullName;
    readonly Headless game = Headless.NewPlayer(seed: 1);

    string ServerFolder => Path.Combine(folder, "server");

    public BundleTests()
    {
        SetServer(game);
    }

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Bundles_are_asked_for_loaded_and_kept()
    {
        Serve(Zip("r1", "a picture"));
        BundleManager manager = BundleManager.Instance;
        manager.LoadPicturesAndChooseHeroes();
        Live();
        Assert.False(manager.AreBundlesLoaded);    // the player is asked first
        WindowManager.Instance.OnClick_Confirm();
        Live();
        CheckThatHeroesAreChosen();
        Assert.Equal("a picture", Encoding.UTF8.GetString(manager.FindFile(eBundle.RaidBG, "r1")!));
        Assert.Equal((true, false), (manager.LoadPicture(eBundle.RaidBG, "r1") is not null, manager.LoadPicture(eBundle.RaidBG, "r2") is not null));
        Assert.Equal("r1", Assert.Single(manager.GetFileNames(eBundle.RaidBG)));

        File.Delete(GetServerFile(1));
        using Headless nextRun = Headless.NewPlayer(seed: 1);
        SetServer(nextRun);
        BundleManager.Instance.LoadPicturesAndChooseHeroes();
        Live();
        CheckThatHeroesAreChosen();

        static void CheckThatHeroesAreChosen()
        {
            Assert.True(BundleManager.Instance.AreBundlesLoaded);
            Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.RaidBattleSelectHero));
        }
    }

    /// <summary>The player is asked twice, because he hasn't answered the first question.</summary>
    [Fact]
    public void The_player_sees_how_large_the_download_is_and_how_far_it_has_come()
    {
        string[] bundles = ["first", "second", "third"];
        Serve([.. bundles.Select(bundle => Zip(bundle, new string('a', 400_000)))]);
        for (int attempt = 0; attempt < 2; attempt++)
        {
            BundleManager.Instance.LoadPicturesAndChooseHeroes();
            Live();
            Assert.Contains(ReadWindow(), text => text.Contains("1.20MB", StringComparison.Ordinal));
        }

        WindowManager.Instance.OnClick_Confirm();
        var shownBundles = new HashSet<int>();
        Live(() =>
        {
            if (!WindowManager.Instance.IsTopWindow(eWindowType.ResourceDownload))
                return;
            int number = Enumerable.Range(1, 3).Single(number => ReadWindow().Any(text => text.Contains($"{number}/3", StringComparison.Ordinal)));
            shownBundles.Add(number);
            int percent = int.Parse(ReadWindow().Single(text => text.EndsWith('%')).TrimEnd('%'));
            Assert.InRange(percent, (number - 1) * 33, number * 34);
        });
        Assert.Equal(3, shownBundles.Count);

        static IEnumerable<string> ReadWindow() => Window.GetComponentsInChildren<Label>().Select(label => label.Text);
    }

    [Fact]
    public void A_bundle_with_another_hash_is_refused()
    {
        Serve(Zip("r1", "a picture"));
        File.WriteAllBytes(GetServerFile(1), Zip("r1", "another picture"));
        BundleManager.Instance.LoadPicturesAndChooseHeroes();
        Live();
        WindowManager.Instance.OnClick_Confirm();
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.ResourceDownload));
        CheckThatFailureIsShown();
        Assert.False(WindowManager.Instance.IsAnyWindowOpen());
        Assert.False(BundleManager.Instance.AreBundlesLoaded);
        Assert.False(Directory.Exists(Path.Combine(folder, "cache")));
    }

    [Fact]
    public void The_player_is_told_when_the_server_has_no_list_of_bundles()
    {
        BundleManager.Instance.LoadPicturesAndChooseHeroes();
        CheckThatFailureIsShown();
    }

    /// <summary>Only a server with a secure connection is used, and only the network leads there.</summary>
    [Theory]
    [InlineData(null, true)]
    [InlineData("http://bundles.test/", true)]
    [InlineData("https://bundles.test/", false)]
    public void Without_a_server_the_raid_has_all_it_needs(string? address, bool hasAll)
    {
        game.World.SetService(new BundleServer { Address = address is null ? null : new Uri(address) });
        game.World.SetService<IMachine>(new HeadlessDesktop { IsOnline = false });
        BundleManager.Instance.LoadPicturesAndChooseHeroes();
        Assert.Equal(hasAll, BundleManager.Instance.AreBundlesLoaded);
        Assert.Equal(hasAll, ShownMessage != Toast.GetMessage(eToastMessage.NeedToConnect));
    }

    void SetServer(Headless run) =>
        run.World.SetService(new BundleServer { Address = new Uri(ServerFolder + "/"), CacheFolder = Path.Combine(folder, "cache") });

    string GetServerFile(int number) => Path.Combine(ServerFolder, $"raid{number}");

    void Serve(params byte[][] bundles)
    {
        string system = Util.GetOS().ToString();
        Directory.CreateDirectory(Path.Combine(ServerFolder, system));
        var manifest = new List<BundleInfo>();
        foreach (byte[] bundle in bundles)
        {
            string file = GetServerFile(manifest.Count + 1);
            File.WriteAllBytes(file, bundle);
            manifest.Add(new() { name = Path.GetFileName(file), fileSize = bundle.Length, hash = Convert.ToHexString(SHA256.HashData(bundle)) });
        }
        File.WriteAllBytes(Path.Combine(ServerFolder, system, system + ".zip"), Zip("AssetBundleManifest", Json.Write(manifest.ToArray())));
    }

    static byte[] Zip(string name, string content)
    {
        var data = new MemoryStream();
        using (var archive = new ZipArchive(data, ZipArchiveMode.Create))
        using (Stream entry = archive.CreateEntry(name, CompressionLevel.NoCompression).Open())
            entry.Write(Encoding.UTF8.GetBytes(content));
        return data.ToArray();
    }

    /// <summary>Lets frames go by until a download has failed, and checks that a toast says so. On a slow disk, it may disappear again before the last frame.</summary>
    static void CheckThatFailureIsShown()
    {
        var toasts = new HashSet<string>();
        Live(() => toasts.Add(ShownMessage));
        Assert.Contains(Toast.GetMessage(eToastMessage.OccurError), toasts);
    }

    /// <summary>Frames go by until no file is on its way any more.</summary>
    /// <param name="afterFrame">Called after each frame.</param>
    static void Live(Action? afterFrame = null)
    {
        BundleServer server = World.Current.GetService<BundleServer>();
        for (int quiet = 0; quiet < 3; quiet = server.RunningCalls > 0 ? 0 : quiet + 1)
        {
            World.Current.Step(0.05f);
            afterFrame?.Invoke();
        }
    }
}
