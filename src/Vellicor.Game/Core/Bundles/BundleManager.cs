using System.Collections;
using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Vellicor.Game;

/// <summary>
/// Downloads the pictures of raids, if there is a server for them. They come in bundles, which are zip files. When a player wants to start a raid, this class
/// first loads the pictures, and then opens the window in which the player chooses the heroes.
/// </summary>
public sealed class BundleManager : SingletonComponent<BundleManager>, iWindowListener
{
    /// <summary>The name of the manifest in its zip file.</summary>
    const string ManifestName = "AssetBundleManifest";

    /// <summary>The bundles that must be downloaded, because they aren't in the cache.</summary>
    readonly List<BundleInfo> missingBundles = [];

    /// <summary>The contents of the loaded zip files, in the order of <see cref="eBundle"/>.</summary>
    readonly List<byte[]> loadedBundles = [];
    BundleInfo[] manifest = [];

    /// <summary>The routine that loads the manifest or the bundles.</summary>
    Routine? currentStep;

    /// <summary>Whether all bundles are loaded, or there are none to load.</summary>
    public bool AreBundlesLoaded { get; private set; }

    static BundleServer server => World.Current.GetSharedState<BundleServer>();

    /// <summary>
    /// Opens the window in which the player chooses the heroes for a raid. If the raid's pictures aren't loaded yet, loads them first, and
    /// asks the player before downloading any.
    /// </summary>
    public void LoadPicturesAndChooseHeroes()
    {
        currentStep?.Stop();
        bool isNothingToLoad = server.HasNoAddress;
        if (isNothingToLoad)
            AreBundlesLoaded = true;
        if (AreBundlesLoaded)
        {
            LetPlayerChooseHeroes();
            return;
        }

        bool isServerReachable = server.Address!.IsFile || World.GetService<IMachine>().IsOnline;
        if (isServerReachable)
            currentStep = StartRoutine(coOfferDownload());
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }

    /// <summary>Starts the download. Called by the window that shows its progress.</summary>
    public void StartDownload()
    {
        currentStep?.Stop();
        currentStep = StartRoutine(coLoadBundles());
    }

    /// <summary>A file of a bundle. Null if the bundle isn't loaded or doesn't contain the file.</summary>
    public byte[]? FindFile(eBundle bundle, string name) =>
        (int)bundle < loadedBundles.Count ? Unpack(loadedBundles[(int)bundle], name) : null;

    /// <summary>A picture of a bundle. Null if the bundle isn't loaded or doesn't contain the picture.</summary>
    public Image? LoadPicture(eBundle bundle, string name)
    {
        byte[]? file = FindFile(bundle, name);
        return file is null ? null : World.GetService<IImageSource>().Decode(file);
    }

    /// <summary>The names of all files of a bundle. Empty if the bundle isn't loaded.</summary>
    public string[] GetFileNames(eBundle bundle)
    {
        if ((int)bundle >= loadedBundles.Count)
            return [];
        using var archive = new ZipArchive(new MemoryStream(loadedBundles[(int)bundle]));
        return [.. archive.Entries.Select(entry => entry.FullName)];
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        bool isConfirmed = result == eWindowResult.Confirm;
        bool isDownloadComplete = AreBundlesLoaded;
        switch (windowType)
        {
            case eWindowType.SimpleConfirm when isConfirmed:
                WindowManager.Instance.Show(this, eWindowType.ResourceDownload);
                break;
            case eWindowType.ResourceDownload when isDownloadComplete:
                LetPlayerChooseHeroes();
                break;
            case eWindowType.ResourceDownload:
                currentStep?.Stop();
                break;
            case eWindowType.RaidBattleSelectHero when isConfirmed:
                StartRaidWithChosenHeroes();
                break;
        }
    }

    void LetPlayerChooseHeroes() => WindowManager.Instance.Show(this, eWindowType.RaidBattleSelectHero);

    static void StartRaidWithChosenHeroes() => PvPUI.Instance.selectDungeonLevel.StartRaid();

    /// <summary>Loads the manifest. If bundles are missing, asks the player whether to download them.</summary>
    IEnumerator coOfferDownload()
    {
        string folder = Util.GetOS().ToString();
        BundleCall download = server.Download($"{folder}/{folder}.zip");
        yield return Wait.Until(() => download.IsDone);
        BundleInfo[]? loadedManifest = download.Data is null ? null : ReadManifest(download.Data);
        if (loadedManifest is null)
        {
            ReportFailure();
            yield break;
        }

        manifest = loadedManifest;
        missingBundles.Clear();
        missingBundles.AddRange(manifest.Where(bundle => !server.IsCached(bundle)));
        bool areAllCached = missingBundles.Count == 0;
        if (areAllCached)
        {
            yield return coLoadBundles();
            yield break;
        }

        float megabytes = missingBundles.Sum(bundle => bundle.fileSize) / 1_000_000f;
        WindowManager.Instance.Show(this, eWindowType.SimpleConfirm,
            Locale.Text("총 {0}MB의 추가 리소스를 다운로드할까요?", megabytes.ToShortFormat(1)));
    }

    public void OnNoAnswer(eWindowType windowType)
    {
        if (windowType == eWindowType.ResourceDownload)
            currentStep?.Stop();
    }

    /// <summary>Loads all bundles from the cache or the server, and then lets the player choose the heroes for the raid.</summary>
    IEnumerator coLoadBundles()
    {
        loadedBundles.Clear();
        long totalBytes = missingBundles.Sum(bundle => bundle.fileSize);
        long receivedBytes = 0;
        int startedDownloads = 0;
        foreach (BundleInfo bundle in manifest)
        {
            bool isNew = missingBundles.Contains(bundle);
            BundleCall call = server.Load(bundle);
            if (isNew)
                startedDownloads++;
            while (!call.IsDone)
            {
                if (isNew)
                {
                    float progress = totalBytes > 0 ? (float)(receivedBytes + call.ReceivedBytes) / totalBytes : 0f;
                    ResourceDownload.Instance.UpdateProgress(startedDownloads, missingBundles.Count, progress);
                }
                yield return null;
            }
            if (call.Data is null)
            {
                ReportFailure();
                yield break;
            }
            receivedBytes += call.ReceivedBytes;
            loadedBundles.Add(call.Data);
        }

        AreBundlesLoaded = true;
        if (missingBundles.Count == 0)
            LetPlayerChooseHeroes();
        else
            ResourceDownload.Instance.Close();
    }

    /// <summary>Tells the player that the download has failed. The next try begins with the manifest again.</summary>
    void ReportFailure()
    {
        if (WindowManager.Instance.IsTopWindow(eWindowType.ResourceDownload))
            ResourceDownload.Instance.Close();
        Toast.Show(eToastMessage.OccurError);
    }

    /// <summary>The list of bundles, or null when the manifest can't be read.</summary>
    static BundleInfo[]? ReadManifest(byte[] zipFile)
    {
        try
        {
            byte[]? text = Unpack(zipFile, ManifestName);
            return text is null ? null : Json.Read<BundleInfo[]>(Encoding.UTF8.GetString(text));
        }
        catch (Exception damaged) when (damaged is JsonException or InvalidDataException or EndOfStreamException)
        {
            Log.Warning($"The manifest of the bundles can't be read: {damaged.Message}");
            return null;
        }
    }

    /// <summary>A file of a zip file, or null when the file is missing or too large.</summary>
    static byte[]? Unpack(byte[] zipFile, string name)
    {
        using var archive = new ZipArchive(new MemoryStream(zipFile));
        ZipArchiveEntry? entry = archive.GetEntry(name);
        if (entry is null || entry.Length > BundleServer.MaxFileSize)
            return null;
        using Stream source = entry.Open();
        byte[] data = new byte[entry.Length];
        source.ReadExactly(data);
        return data;
    }
}
