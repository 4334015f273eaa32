using System.Collections;
using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Vellicor.Game;

/// <summary>Starts a raid: downloads its pictures, once in each run of the game, and then lets the player choose the heroes.</summary>
public sealed class LoadAssetBundleManager : SingletonComponent<LoadAssetBundleManager>, iWindowListener
{
    /// <summary>The name of the manifest in its zip file.</summary>
    const string ManifestName = "AssetBundleManifest";

    readonly List<BundleInfo> downloadList = [];
    readonly List<byte[]> loadedABList = [];
    BundleInfo[] manifest = [];
    Routine? loading;

    /// <summary>Whether all bundles are loaded, or there are none to load.</summary>
    public bool loaded { get; private set; }

    static BundleServer server => World.Current.GetSharedState<BundleServer>();

    /// <summary>Called when the player wants to start a raid.</summary>
    public void LoadPicturesAndChooseHeroes()
    {
        loading?.Stop();
        if (server.HasNoAddress)
            loaded = true;    // There is nothing to load.
        if (loaded)
        {
            ShowSelectRaidBattleHero();
            return;
        }

        bool isServerReachable = server.Address!.IsFile || World.GetService<IMachine>().IsOnline;
        if (isServerReachable)
            loading = StartRoutine(coOfferDownload());
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }

    /// <summary>Starts the download. Called by the window that shows its progress.</summary>
    public void LoadAB()
    {
        loading?.Stop();
        loading = StartRoutine(coLoadBundles());
    }

    /// <summary>A file of a loaded bundle, or null.</summary>
    public byte[]? LoadAsset(ABType abType, string name) =>
        (int)abType < loadedABList.Count ? Unpack(loadedABList[(int)abType], name) : null;

    /// <summary>A picture of a loaded bundle, or null.</summary>
    public Image? LoadSprite(ABType abType, string name)
    {
        byte[]? file = LoadAsset(abType, name);
        return file is null ? null : World.GetService<IImageSource>().Decode(file);
    }

    /// <summary>The names of all files of a loaded bundle.</summary>
    public string[] GetAllAssetName(ABType abType)
    {
        if ((int)abType >= loadedABList.Count)
            return [];
        using var archive = new ZipArchive(new MemoryStream(loadedABList[(int)abType]));
        return [.. archive.Entries.Select(entry => entry.FullName)];
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        bool isConfirmed = result == eWindowResult.Confirm;
        bool isDownloadComplete = loaded;
        switch (windowType)
        {
            case eWindowType.SimpleConfirm when isConfirmed:
                WindowManager.Instance.Show(this, eWindowType.ResourceDownload);
                break;
            case eWindowType.ResourceDownload when isDownloadComplete:
                ShowSelectRaidBattleHero();
                break;
            case eWindowType.ResourceDownload:
                loading?.Stop();
                break;
            case eWindowType.RaidBattleSelectHero when isConfirmed:
                PvPUI.Instance.selectDungeonLevel.StartRaid();
                break;
        }
    }

    void ShowSelectRaidBattleHero() => WindowManager.Instance.Show(this, eWindowType.RaidBattleSelectHero);

    /// <summary>Loads the manifest. If bundles are missing, asks the player whether to download them.</summary>
    IEnumerator coOfferDownload()
    {
        string folder = Util.GetOS().ToString();
        BundleCall download = server.Read($"{folder}/{folder}.zip");
        yield return Wait.Until(() => download.IsDone);
        BundleInfo[]? loadedManifest = download.Data is null ? null : ReadManifest(download.Data);
        if (loadedManifest is null)
        {
            Fail();
            yield break;
        }

        manifest = loadedManifest;
        downloadList.Clear();
        downloadList.AddRange(manifest.Where(bundle => !server.IsCached(bundle)));
        bool areAllCached = downloadList.Count == 0;
        if (areAllCached)
        {
            yield return coLoadBundles();
            yield break;
        }

        float megabytes = downloadList.Sum(bundle => bundle.fileSize) / 1_000_000f;
        WindowManager.Instance.Show(this, eWindowType.SimpleConfirm,
            Locale.Text("총 {0}Mb의 추가 리소스를 다운로드 받을까요?", megabytes.ToFormat(1)));
    }

    public void OnNoAnswer(eWindowType windowType)
    {
        if (windowType == eWindowType.ResourceDownload)
            loading?.Stop();
    }

    IEnumerator coLoadBundles()
    {
        loadedABList.Clear();
        long totalBytes = downloadList.Sum(bundle => bundle.fileSize);
        long receivedBytes = 0;
        int startedDownloads = 0;
        foreach (BundleInfo bundle in manifest)
        {
            bool isNew = downloadList.Contains(bundle);
            BundleCall call = server.Load(bundle);
            if (isNew)
                startedDownloads++;
            while (!call.IsDone)
            {
                if (isNew)
                {
                    float progress = totalBytes > 0 ? (float)(receivedBytes + call.Received) / totalBytes : 0f;
                    ResourceDownload.Instance.UpdateProgress(startedDownloads, downloadList.Count, progress);
                }
                yield return null;
            }
            if (call.Data is null)
            {
                Fail();
                yield break;
            }
            receivedBytes += call.Received;
            loadedABList.Add(call.Data);
        }

        loaded = true;
        if (downloadList.Count == 0)
            ShowSelectRaidBattleHero();
        else
            ResourceDownload.Instance.Close();
    }

    /// <summary>Tells the player that the download has failed. The next try begins with the manifest again.</summary>
    void Fail()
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
