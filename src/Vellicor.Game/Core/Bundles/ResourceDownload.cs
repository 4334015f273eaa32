namespace Vellicor.Game;

/// <summary>The window that shows the progress of downloading the raid's pictures.</summary>
public sealed class ResourceDownload : SingletonComponent<ResourceDownload>, iShow
{
    Label info = null!;    // assigned by Build
    ProgressBar progress = null!;

    [Window(eWindowType.ResourceDownload)]
    static SceneObject Build() => Kit.Window<ResourceDownload>("", (window, body) =>
    {
        window.info = body.TranslatedLabel("리소스를 내려받고 있습니다.");
        window.progress = Kit.ProgressBar(body.Object, body.ReserveBox(36f));
    }, hasClose: false);

    public void Show()
    {
        UpdateProgress(0, 0, 0f);
        LoadAssetBundleManager.Instance.LoadAB();
    }

    /// <param name="currentCount">The number of the bundle that is being downloaded, from 1 on.</param>
    /// <param name="totalProgress">The downloaded part of all bundles, from 0 to 1.</param>
    public void UpdateProgress(int currentCount, int totalCount, float totalProgress)
    {
        string text = Locale.Text("리소스를 내려받고 있습니다.");
        info.Text = totalCount > 1 ? Phrase.WithNote(text, $"{currentCount}/{totalCount}") : text;
        progress.Value = totalProgress;
        progress.Text = Phrase.Percent((progress.Value * 100f).ToFormat(0));
    }

    public void Close() => this.CloseContainingWindow(eWindowResult.Confirm);
}
