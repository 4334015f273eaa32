using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Vellicor.Game.Tests;

/// <summary>Tests the pictures for raids that the game can download from a server. They come in bundles, each of which is a zip file.</summary>
public sealed class BundleTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("bundles").FullName;
    readonly Headless game = Headless.NewPlayer(seed: 1);

    public BundleTests() => UseServer(game);

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    static BundleManager Bundles => BundleManager.Instance;

    static string FailureMessage => Toast.GetMessage(eToastMessage.OccurError);

    string ServerFolder => Path.Combine(folder, "server");

    string CacheFolder => Path.Combine(folder, "cache");

    [Fact]
    public void The_player_is_asked_before_the_pictures_for_raids_are_downloaded()
    {
        PutOnServer(Zip("dragon", "a picture"));

        EnterRaid();
        bool hasAskedFirst = ShownWindow == eWindowType.SimpleConfirm && !Bundles.AreBundlesLoaded;
        ConfirmDownload();

        Assert.True(hasAskedFirst);
        Assert.True(Bundles.AreBundlesLoaded);
        Assert.Equal(eWindowType.RaidBattleSelectHero, ShownWindow);    // The raid begins with the choice of heroes.
    }

    [Fact]
    public void A_downloaded_picture_can_be_found_by_its_name()
    {
        PutOnServer(Zip("dragon", "a picture"));

        EnterRaid();
        ConfirmDownload();

        Assert.Equal(["dragon"], Bundles.GetFileNames(eBundle.RaidBG));
        Assert.Equal("a picture", Encoding.UTF8.GetString(Bundles.FindFile(eBundle.RaidBG, "dragon")!));
        Assert.NotNull(Bundles.LoadPicture(eBundle.RaidBG, "dragon"));
        Assert.Null(Bundles.LoadPicture(eBundle.RaidBG, "unknown"));
    }

    [Fact]
    public void Downloaded_pictures_are_still_there_when_the_game_is_started_again()
    {
        PutOnServer(Zip("dragon", "a picture"));
        EnterRaid();
        ConfirmDownload();

        File.Delete(GetServerFile(1));
        using Headless nextGame = Headless.NewPlayer(seed: 1);
        UseServer(nextGame);
        EnterRaid();

        Assert.True(Bundles.AreBundlesLoaded);
        Assert.Equal(eWindowType.RaidBattleSelectHero, ShownWindow);
    }

    [Fact]
    public void The_question_says_how_large_the_download_is_also_if_the_player_comes_back_without_an_answer()
    {
        string content = new('a', 400_000);
        PutOnServer(Zip("first", content), Zip("second", content), Zip("third", content));

        EnterRaid();
        string firstQuestion = WindowText;
        EnterRaid();

        Assert.Contains("1.20MB", firstQuestion);    // 3 * 0.4
        Assert.Contains("1.20MB", WindowText);
    }

    [Fact]
    public void The_player_sees_how_many_bundles_have_come_and_how_many_percent()
    {
        string content = new('a', 400_000);
        PutOnServer(Zip("first", content), Zip("second", content), Zip("third", content));
        EnterRaid();

        List<(string Bundle, int Percent)> shownProgress = [];
        ConfirmDownload(afterFrame: () => shownProgress.AddRange(ReadProgress()));

        Assert.Equal(["1/3", "2/3", "3/3"], shownProgress.Select(progress => progress.Bundle).Distinct());
        Assert.All(shownProgress.Where(progress => progress.Bundle == "1/3"), progress => Assert.InRange(progress.Percent, 0, 34));
        Assert.All(shownProgress.Where(progress => progress.Bundle == "2/3"), progress => Assert.InRange(progress.Percent, 33, 67));
        Assert.All(shownProgress.Where(progress => progress.Bundle == "3/3"), progress => Assert.InRange(progress.Percent, 66, 100));
    }

    /// <summary>The list of bundles contains a hash of each, so that a damaged or forged file is noticed.</summary>
    [Fact]
    public void A_bundle_that_isnt_the_one_from_the_list_is_refused_and_not_kept()
    {
        PutOnServer(Zip("dragon", "a picture"));
        File.WriteAllBytes(GetServerFile(1), Zip("dragon", "another picture"));
        EnterRaid();

        HashSet<string> messages = [];
        ConfirmDownload(afterFrame: () => messages.Add(ShownMessage));

        Assert.Contains(FailureMessage, messages);
        Assert.False(Bundles.AreBundlesLoaded);
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.False(Directory.Exists(CacheFolder));
    }

    [Fact]
    public void The_player_reads_that_something_is_wrong_if_the_server_has_no_list_of_bundles()
    {
        HashSet<string> messages = [];

        EnterRaid(afterFrame: () => messages.Add(ShownMessage));

        Assert.Contains(FailureMessage, messages);
    }

    /// <summary>The game has pictures of its own.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("http://bundles.test/")]    // isn't used, because it isn't encrypted
    public void Without_a_server_for_pictures_the_raid_can_begin_at_once(string address)
    {
        game.World.SetService(new BundleServer { Address = address.Length == 0 ? null : new Uri(address) });

        Bundles.LoadPicturesAndChooseHeroes();

        Assert.Equal(eWindowType.RaidBattleSelectHero, ShownWindow);
    }

    [Fact]
    public void A_player_without_a_network_reads_that_he_needs_one_for_the_pictures()
    {
        game.World.SetService(new BundleServer { Address = new Uri("https://bundles.test/") });
        game.World.SetService<IMachine>(new HeadlessDesktop { IsOnline = false });

        Bundles.LoadPicturesAndChooseHeroes();

        Assert.Equal(Toast.GetMessage(eToastMessage.NeedToConnect), ShownMessage);
        Assert.False(Bundles.AreBundlesLoaded);
    }

    /// <summary>Lets a game download its bundles from a folder.</summary>
    void UseServer(Headless game) =>
        game.World.SetService(new BundleServer { Address = new Uri(ServerFolder + "/"), CacheFolder = CacheFolder });

    string GetServerFile(int number) => Path.Combine(ServerFolder, $"raid{number}");

    /// <summary>Puts bundles on the server, and a list with their sizes and hashes.</summary>
    void PutOnServer(params byte[][] bundles)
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

    /// <summary>Lets the player begin a raid, and waits until the game knows which pictures are missing.</summary>
    static void EnterRaid(Action? afterFrame = null)
    {
        Bundles.LoadPicturesAndChooseHeroes();
        WaitForDownloads(afterFrame);
    }

    /// <summary>Answers the question whether to download the pictures, and waits until they have come.</summary>
    static void ConfirmDownload(Action? afterFrame = null)
    {
        WindowManager.Instance.OnClick_Confirm();
        afterFrame?.Invoke();    // The first download may be over before the next frame.
        WaitForDownloads(afterFrame);
    }

    /// <summary>
    /// Runs frames until no download has been running for a moment. A download takes real time, in which hardly any time passes in the game. Otherwise the game
    /// would report on a slow computer that it can't be saved, in place of what the test waits for.
    /// </summary>
    static void WaitForDownloads(Action? afterFrame)
    {
        BundleServer server = World.Current.GetService<BundleServer>();
        int quietFrames = 0;
        while (quietFrames < 3)
        {
            bool isDownloading = server.RunningCalls > 0;
            quietFrames = isDownloading ? 0 : quietFrames + 1;
            if (isDownloading)
                Task.Delay(1).GetAwaiter().GetResult();
            World.Current.Step(isDownloading ? 0.001f : 0.05f);
            afterFrame?.Invoke();
        }
    }

    /// <summary>What the window of the download shows, such as "2/3" and 50. Empty while it isn't open.</summary>
    static IEnumerable<(string Bundle, int Percent)> ReadProgress()
    {
        if (ShownWindow != eWindowType.ResourceDownload)
            yield break;
        string bundle = new[] { "1/3", "2/3", "3/3" }.Single(WindowText.Contains);
        string percent = Window.GetVisibleTexts().Single(text => text.EndsWith('%'));
        yield return (bundle, int.Parse(percent.TrimEnd('%')));
    }
}
