/*
 * Plays a one-second progress bar, then reveals the name of an item that has already been promoted
 * and announces it. Show fills the window and starts the coroutine, which switches between the two
 * states through SetRunning.
 */
using System.Collections;

namespace Vellicor.Game;

/// <summary>Shows how an item rises by a grade. It has risen already.</summary>
public sealed class ItemPromotionProgress : Component, iShow<ItemInfo, ItemInfo>, iProgress
{
    const float Duration = 1f;

    ItemStep step = null!;    // bound by Build
    ProgressBar progress = null!;
    Label result = null!;
    KitButton button = null!;

    public bool IsRunning { get; private set; }

    [Window(eMessageBoxType.ItemPromotionProgress, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<ItemPromotionProgress>("아이템 승급", (window, body) =>
    {
        window.step = ItemStep.Build(body);
        Rect box = body.Take(36f);
        window.progress = Kit.Progress(body.Object, box);
        // Shares its box with the progress bar, so only one of them may be visible at a time.
        window.result = Kit.Raw(body.Object, box, "", Look.RowTitle, TextAlign.Centre);
        body.MainButton("확인", MessageBoxManager.Instance.OnClick_Confirm, button => window.button = button);
    }, hasClose: false);

    public void Show(ItemInfo before, ItemInfo item)
    {
        GameManager.Instance.SetPause(ePauseReason.Window, pause: true);
        step.Show(before, item);
        result.Text = item.GetItemNameBBCode(needShort: false);
        // Ends a run left from an earlier Show, which would otherwise move the same bar and
        // announce its item too.
        StopRoutines();
        Run(coUpdateProgress(item));
    }

    IEnumerator coUpdateProgress(ItemInfo item)
    {
        SetRunning(true);
        // The bar gets the elapsed share, 0.25 after a quarter of a second, and is hidden once the
        // time is up.
        for (float time = 0f; time < Duration; time += FrameTime)
        {
            progress.Value = time / Duration;
            yield return null;
        }
        SetRunning(false);
        // Takes the name from the label, which Show must have set before starting the coroutine.
        GreatMoment.Show(new GreatNews(result.Text) { Item = item });
    }

    void SetRunning(bool isRunning)
    {
        IsRunning = isRunning;
        progress.Object.SetActive(isRunning);
        result.Object.SetActive(!isRunning);
        button.IsEnabled = !isRunning;
    }
}
