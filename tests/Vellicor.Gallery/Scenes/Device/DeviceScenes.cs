namespace Vellicor.Gallery;

/// <summary>What the machine puts over the game.</summary>
static class DeviceScenes
{
    [Scene("device power saving")]
    static void PowerSaving(SceneObject canvas)
    {
        GameOption.Init();
        SystemUtil.Instance.ActivePowerSavingMode();
    }

    [Scene("device waiting for the server's time")]
    static void SyncBox(SceneObject canvas) => MessageBoxManager.Instance.Show(null, eMessageBoxType.SyncToServer);

    [Scene("device download")]
    static void Download(SceneObject canvas)
    {
        Play.Start();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ResourceDownload);
        MessageBoxManager.Instance.CloseMessageBox();    // nothing was missing, so the choice of heroes has opened already
        ResourceDownload.Instance.UpdateProgress(1, 2, 0.42f);
    }
}
