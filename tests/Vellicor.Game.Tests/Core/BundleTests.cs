using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Vellicor.Game.Tests;

public sealed class BundleTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("bundles").FullName;
    readonly World world = new(typeof(Locale).Assembly);

    string ServerFolder => Path.Combine(folder, "server");

    public BundleTests()
    {
        world.SetService(new BundleServer { Address = new Uri(ServerFolder + "/"), CacheFolder = Path.Combine(folder, "cache") });
        DataManager.Instance.userData = new UserData();
    }

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Bundles_are_asked_for_loaded_and_kept()
    {
        Serve(Zip("r1", "a picture"), hash: null);
        BundleManager manager = BundleManager.Instance;
        manager.LoadPicturesAndChooseHeroes();
        Live();
        Assert.False(manager.AreBundlesLoaded);    // the player is asked first
        manager.StartDownload();
        Live();
        Assert.True(manager.AreBundlesLoaded);
        Assert.Equal("a picture", Encoding.UTF8.GetString(manager.FindFile(eBundle.RaidBG, "r1")!));
        Assert.Null(manager.FindFile(eBundle.RaidBG, "r2"));
        Assert.Equal("r1", Assert.Single(manager.GetFileNames(eBundle.RaidBG)));

        File.Delete(Path.Combine(ServerFolder, "raid"));
        using var nextRun = new World(typeof(Locale).Assembly);
        nextRun.SetService(new BundleServer { Address = new Uri(ServerFolder + "/"), CacheFolder = Path.Combine(folder, "cache") });
        DataManager.Instance.userData = new UserData();
        BundleManager.Instance.LoadPicturesAndChooseHeroes();
        Live();
        Assert.True(BundleManager.Instance.AreBundlesLoaded);
    }

    [Fact]
    public void A_bundle_with_another_hash_is_refused()
    {
        Serve(Zip("r1", "another picture"), hash: new string('0', 64));
        BundleManager.Instance.LoadPicturesAndChooseHeroes();
        Live();
        WindowManager.Instance.OnClick_Confirm();
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.ResourceDownload));
        Live();
        Assert.False(WindowManager.Instance.IsAnyWindowOpen());
        Assert.False(BundleManager.Instance.AreBundlesLoaded);
        Assert.False(Directory.Exists(Path.Combine(folder, "cache")));
    }

    [Fact]
    public void Without_a_server_the_raid_has_all_it_needs()
    {
        world.SetService(new BundleServer());
        BundleManager.Instance.LoadPicturesAndChooseHeroes();
        Assert.True(BundleManager.Instance.AreBundlesLoaded);
    }

    void Serve(byte[] bundle, string? hash)
    {
        string system = Util.GetOS().ToString();
        Directory.CreateDirectory(Path.Combine(ServerFolder, system));
        File.WriteAllBytes(Path.Combine(ServerFolder, "raid"), bundle);
        BundleInfo[] manifest = [new() { name = "raid", fileSize = bundle.Length, hash = hash ?? Convert.ToHexString(SHA256.HashData(bundle)) }];
        File.WriteAllBytes(Path.Combine(ServerFolder, system, system + ".zip"), Zip("AssetBundleManifest", Json.Write(manifest)));
    }

    static byte[] Zip(string name, string content)
    {
        var data = new MemoryStream();
        using (var archive = new ZipArchive(data, ZipArchiveMode.Create))
        using (Stream entry = archive.CreateEntry(name).Open())
            entry.Write(Encoding.UTF8.GetBytes(content));
        return data.ToArray();
    }

    /// <summary>Frames go by until no file is on its way any more.</summary>
    static void Live()
    {
        BundleServer server = World.Current.GetService<BundleServer>();
        for (int quiet = 0; quiet < 3; quiet = server.RunningCalls > 0 ? 0 : quiet + 1)
            World.Current.Step(0.05f);
    }
}
