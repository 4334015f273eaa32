namespace Vellicor.Game;

/// <summary>The window that shows the progress of downloading the raid's pictures.</summary>
public sealed class ResourceDownload : SingletonComponent<ResourceDownload>, iShow
{
    Label messageLabel = null!;    // assigned by Build
    ProgressBar progressBar = null!;

    [Window(eWindowType.ResourceDownload)]
    static SceneObject Build() => Kit.Window<ResourceDownload>("", (window, body) =>
    {
        window.messageLabel = body.TranslatedLabel("리소스를 내려받고 있습니다.");
        window.progressBar = Kit.ProgressBar(body.Object, body.ReserveBox(36f));
    }, hasClose: false);

    public void Show()
    {
        UpdateProgress(0, 0, 0f);
        BundleManager.Instance.StartDownload();
    }

    /// <param name="bundleNumber">The number of the bundle that is being downloaded, from 1 on.</param>
    /// <param name="bundleCount">The number of all bundles that must be downloaded.</param>
    /// <param name="totalProgress">The downloaded part of all bundles, from 0 to 1.</param>
    public void UpdateProgress(int bundleNumber, int bundleCount, float totalProgress)
    {
        string text = Locale.Text("리소스를 내려받고 있습니다.");
        messageLabel.Text = bundleCount > 1 ? Phrase.WithNote(text, $"{bundleNumber}/{bundleCount}") : text;
        progressBar.Value = totalProgress;
        progressBar.Text = Phrase.Percent((progressBar.Value * 100f).ToShortFormat(0));
    }

    public void Close() => this.CloseContainingWindow(eWindowResult.Confirm);
}
