/*
 * Hides a finished cube result behind a three-second progress bar and then reveals it. Show fills
 * the slot and the name at once, then starts coUpdateProgress, which moves the bar frame by frame.
 * SetRunning switches between the two states at both ends of that routine.
 */
using System.Collections;

namespace Vellicor.Game;

/// <summary>The cube spins, then shows what came out. It lies in the bag already.</summary>
public sealed class MagicCubeProgress : Component, iShow<ItemInfo>, iProgress
{
    const float Duration = 3f, CellSize = 120f;

    ProgressBar progress = null!;    // bound by Build
    ItemSlot itemContainer = null!;
    Label itemName = null!;
    KitButton button = null!;

    public bool IsRunning { get; private set; }

    [Window(eMessageBoxType.MagicCubeProgress, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<MagicCubeProgress>("매직 큐브", (window, body) =>
    {
        Rect box = body.Take(CellSize);
        window.itemContainer = Kit.ItemSlot(body.Object, box.Centre.X - CellSize / 2f, box.Y, CellSize, hasGradeFrame: true);
        // Bar and slot share one box, with the 36-high bar centred on it, so SetRunning shows only
        // one at a time.
        window.progress = Kit.Progress(body.Object, new Rect(box.X, box.Centre.Y - 18f, box.Width, 36f));
        window.itemName = Kit.Raw(body.Object, body.Take(40f), "", Look.RowTitle, TextAlign.Centre);
        body.MainButton("확인", MessageBoxManager.Instance.OnClick_Confirm, button => window.button = button);
    }, hasClose: false);

    public void Show(ItemInfo result)
    {
        GameManager.Instance.SetPause(ePauseReason.Window, pause: true);
        itemContainer.SetItem(result);
        itemName.Text = result.GetItemNameBBCode(needShort: false);
        // Ends a routine from an earlier call, which would otherwise move the same bar and reveal
        // the new result too early.
        StopRoutines();
        Run(coUpdateProgress());
    }

    IEnumerator coUpdateProgress()
    {
        SetRunning(true);
        // After 1.5 seconds the bar stands at 0.5; the loop ends before it would reach 1.
        for (float time = 0f; time < Duration; time += FrameTime)
        {
            progress.Value = time / Duration;
            yield return null;
        }
        SetRunning(false);
    }

    void SetRunning(bool isRunning)
    {
        IsRunning = isRunning;
        progress.Object.SetActive(isRunning);
        itemContainer.Object.SetActive(!isRunning);
        itemName.Object.SetActive(!isRunning);
        button.IsEnabled = !isRunning;
    }
}
