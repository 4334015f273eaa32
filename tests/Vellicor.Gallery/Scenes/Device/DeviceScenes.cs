namespace Vellicor.Gallery;

/// <summary>Windows and screens that cover the game because of the machine or the connection.</summary>
static class DeviceScenes
{
    [Scene("device power saving")]
    static void PowerSaving(SceneObject canvas)
    {
        GameOption.Init();
        PowerSavingManager.Instance.StartPowerSaving();
    }

    [Scene("device waiting for the server's time")]
    static void WaitingForServerTime(SceneObject canvas) => WindowManager.Instance.Show(null, eWindowType.SyncToServer);

    /// <summary>The pictures of the raid are being downloaded.</summary>
    [Scene("device download")]
    static void Download(SceneObject canvas)
    {
        ExampleGame.Start();
        WindowManager.Instance.Show(null, eWindowType.ResourceDownload);

        // There was nothing to download, so the choice of heroes has already opened above this window.
        WindowManager.Instance.CloseWindow();
        ResourceDownload.Instance.UpdateProgress(bundleNumber: 1, bundleCount: 2, totalProgress: 0.42f);
    }
}
