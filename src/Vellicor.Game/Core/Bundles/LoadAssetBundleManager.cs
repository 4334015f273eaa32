using System.Collections;
using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Vellicor.Game;

/// <summary>The bundles, by their place in the manifest.</summary>
public enum ABType
{
    RaidBG = 0,
}

/// <summary>Fetches the pictures of the raid before the first one of a run, then lets the player choose the heroes.</summary>
public sealed class LoadAssetBundleManager : SingletonMono<LoadAssetBundleManager>, iMessageBox
{
    const string ManifestName = "AssetBundleManifest";
    readonly List<BundleInfo> downloadList = [];
    readonly List<byte[]> loadedABList = [];
    BundleInfo[] manifest = [];
    Routine? loading;

    /// <summary>All bundles are there; they are fetched once a run.</summary>
    public bool loaded { get; private set; }

    static BundleServer server => World.Current.GetSharedState<BundleServer>();

    /// <summary>The player wants to start a raid.</summary>
    public void Init()
    {
        loading?.Stop();
        loaded |= server.IsNone;
        if (loaded)
            ShowSelectRaidBattleHero();
        else if (server.Address!.IsFile || World.GetService<IMachine>().IsOnline)
            loading = StartRoutine(coInit());
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }

    /// <summary>Called by the progress window.</summary>
    public void LoadAB()
    {
        loading?.Stop();
        loading = StartRoutine(coLoadAB());
    }

    /// <summary>A file of a loaded bundle, or null.</summary>
    public byte[]? LoadAsset(ABType abType, string name) =>
        (int)abType < loadedABList.Count ? Unpack(loadedABList[(int)abType], name) : null;

    /// <summary>A picture of a loaded bundle, or null.</summary>
    public Image? LoadSprite(ABType abType, string name) => LoadAsset(abType, name) is { } file ? World.GetService<IImageSource>().Decode(file) : null;

    /// <summary>The names of all files of a loaded bundle.</summary>
    public string[] GetAllAssetName(ABType abType)
    {
        if ((int)abType >= loadedABList.Count)
            return [];
        using var archive = new ZipArchive(new MemoryStream(loadedABList[(int)abType]));
        return [.. archive.Entries.Select(entry => entry.FullName)];
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        switch (messageBoxType)
        {
            case eMessageBoxType.SimpleConfirm when result == eMessageBoxResult.Confirm:
                MessageBoxManager.Instance.Show(this, eMessageBoxType.ResourceDownload);
                break;
            case eMessageBoxType.ResourceDownload when loaded:
                ShowSelectRaidBattleHero();
                break;
            case eMessageBoxType.ResourceDownload:
                loading?.Stop();
                break;
            case eMessageBoxType.RaidBattleSelectHero when result == eMessageBoxResult.Confirm:
                PvPUI.Instance.selectDungeonLevel.StartRaid();
                break;
        }
    }

    void ShowSelectRaidBattleHero() => MessageBoxManager.Instance.Show(this, eMessageBoxType.RaidBattleSelectHero);

    IEnumerator coInit()
    {
        string folder = Util.GetOS().ToString();
        BundleCall call = server.Read($"{folder}/{folder}.zip");
        yield return Wait.Until(() => call.IsDone);
        if (call.Data is null || ReadManifest(call.Data) is not { } listed)
        {
            Fail();
            yield break;
        }
        manifest = listed;
        downloadList.Clear();
        downloadList.AddRange(manifest.Where(bundle => !server.IsCached(bundle)));
        if (downloadList.Count == 0)
        {
            yield return coLoadAB();
            yield break;
        }
        string size = (downloadList.Sum(bundle => bundle.fileSize) / 1_000_000f).ToFormat(1);
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleConfirm, Locale.Text("총 {0}Mb의 추가 리소스를 다운로드 받을까요?", size));
    }

    public void OnNoAnswer(eMessageBoxType messageBoxType)
    {
        if (messageBoxType == eMessageBoxType.ResourceDownload)
            loading?.Stop();
    }

    IEnumerator coLoadAB()
    {
        loadedABList.Clear();
        long total = downloadList.Sum(bundle => bundle.fileSize), received = 0;
        int count = 0;
        foreach (BundleInfo bundle in manifest)
        {
            bool isNew = downloadList.Contains(bundle);
            BundleCall call = server.Load(bundle);
            if (isNew)
                count++;
            while (!call.IsDone)
            {
                if (isNew)
                    ResourceDownload.Instance.UpdateProgress(count, downloadList.Count, total > 0 ? (float)(received + call.Received) / total : 0f);
                yield return null;
            }
            if (call.Data is null)
            {
                Fail();
                yield break;
            }
            received += call.Received;
            loadedABList.Add(call.Data);
        }
        loaded = true;
        if (downloadList.Count == 0)
            ShowSelectRaidBattleHero();
        else
            ResourceDownload.Instance.Close();
    }

    /// <summary>The player can try again; the next try begins with the manifest.</summary>
    void Fail()
    {
        if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.ResourceDownload))
            ResourceDownload.Instance.Close();
        Toast.Show(eToastMessage.OccurError);
    }

    static BundleInfo[]? ReadManifest(byte[] bundle)
    {
        try
        {
            return Unpack(bundle, ManifestName) is { } text ? Json.Read<BundleInfo[]>(Encoding.UTF8.GetString(text)) : null;
        }
        catch (Exception damaged) when (damaged is JsonException or InvalidDataException or EndOfStreamException)
        {
            Log.Warning($"The manifest of the bundles can't be read: {damaged.Message}");
            return null;
        }
    }

    static byte[]? Unpack(byte[] bundle, string name)
    {
        using var archive = new ZipArchive(new MemoryStream(bundle));
        if (archive.GetEntry(name) is not { Length: <= BundleServer.LongestFile } entry)
            return null;
        using Stream source = entry.Open();
        byte[] data = new byte[entry.Length];
        source.ReadExactly(data);
        return data;
    }
}
