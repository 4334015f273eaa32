/*
 * Plays a progress bar and then reveals an item that either exists already or is made while the
 * bar runs. Show picks the before-and-after preview or a single slot, then starts coProgress,
 * which fills the bar up to Decision, obtains the item, fills the rest and shows the name.
 * SetRunning switches between the two states, in which bar and name share one box, and the confirm
 * and cancel buttons share one place.
 */
using System.Collections;

namespace Vellicor.Game;

/// <summary>Shows how an item is made, and then what it has become.</summary>
public sealed class ShowResultItem : Component, iShow<MadeItem>, iProgress
{
    const float CellSize = 112f;

    /// <summary>Shares of the bar: up to the first the player can call it off, at the second it is done.</summary>
    const float LastChance = 0.6f, Decision = 0.7f;

    ItemUpgradePreview step = null!;    // bound by Build
    ItemSlot item = null!;
    ProgressBar progressBar = null!;
    Label itemName = null!;
    KitButton button = null!, buttonCancel = null!;

    public bool IsBusy { get; private set; }

    [Window(eMessageBoxType.ItemPromotionProgress, Pauses = true, HidesAssets = true)]
    [Window(eMessageBoxType.WorldMapItemConvertProgress, Pauses = true, HidesAssets = true)]
    [Window(eMessageBoxType.MagicCubeProgress, Pauses = true, HidesAssets = true)]
    [Window(eMessageBoxType.ShowResultItem, Pauses = true, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<ShowResultItem>("결과", (window, body) =>
    {
        float top = body.NextY;
        window.step = ItemUpgradePreview.Build(body);
        // The slot is centred at the same top as the preview, because Show activates just one of
        // them.
        window.item = Kit.ItemSlot(body.Object, window.step.Object.X + (body.Width - CellSize) / 2f, top, CellSize, hasGradeFrame: true);
        Rect box = body.TakeHeight(40f);
        window.progressBar = Kit.ProgressBar(body.Object, box with { Height = 36f });
        window.itemName = Kit.Label(body.Object, box, "", Theme.RowTitle, TextAlign.Centre);
        body.MainButton("", MessageBoxManager.Instance.OnClick_Confirm, button =>
        {
            var place = new Rect(button.Object.X, button.Object.Y, button.Size.X, button.Size.Y);
            (window.button, window.buttonCancel) = (button, Kit.Button(button.Object.Parent!, place, "취소", MessageBoxManager.Instance.OnClick_Cancel));
        });
    }, hasClose: false);

    public void Show(MadeItem made)
    {
        Object.SetTitle(Locale.Text(made.Title));
        button.Caption!.Text = Locale.Text(made.IsMailed ? "메일로 받기" : "확인");
        step.Object.SetActive(made.ItemBefore is not null);
        item.Object.SetActive(made.ItemBefore is null);
        item.SetEmpty();
        if (made.ItemBefore is not null)
            step.Show(made.ItemBefore, made.Item);
        // A routine left from an earlier Show would move the same bar and could call its own Make
        // as well.
        StopRoutines();
        StartRoutine(coProgress(made));
    }

    IEnumerator coProgress(MadeItem made)
    {
        // An item that exists already can't be called off, so the confirm button stands there
        // disabled instead.
        SetRunning(true, canCallOff: made.Item is null);
        yield return coFill(made.Duration, from: 0f, to: Decision);
        // Make runs only if no item was handed over, and only once the bar has reached Decision.
        // If there is still no item, the window closes as cancelled.
        if ((made.Item ?? made.Make?.Invoke()) is not { } result)
        {
            this.CloseContainingWindow(eMessageBoxResult.Cancel);
            yield break;
        }
        yield return coFill(made.Duration, from: Decision, to: 1f);
        itemName.Text = result.GetItemNameBBCode(needShort: false);
        item.SetItem(result);
        SetRunning(false);
        if (made.IsCelebrated)
            CelebrationScreen.Show(new Celebration(itemName.Text) { Item = result });
        if (made is { IsCelebrated: true, ItemBefore: not null })
            this.CloseContainingWindow(eMessageBoxResult.Confirm);    // what an item has become is celebrated, and seen behind this window
    }

    /// <summary>
    /// The step is a share of the whole duration, so with 2 seconds the part up to 0.7 takes about
    /// 1.4 seconds and the rest 0.6. With 0 seconds each part lasts one frame.
    /// </summary>
    IEnumerator coFill(float seconds, float from, float to)
    {
        for (float share = from; share < to; share += FrameTime / seconds)
        {
            progressBar.Value = share;
            // Cancelling ends at 0.6, ahead of Decision at 0.7, so the button is already disabled
            // when Make is called.
            buttonCancel.IsEnabled = share < LastChance;
            yield return null;
        }
    }

    void SetRunning(bool isRunning, bool canCallOff = false)
    {
        IsBusy = isRunning;
        progressBar.Object.SetActive(isRunning);
        itemName.Object.SetActive(!isRunning);
        button.IsEnabled = !isRunning;
        button.Object.SetActive(!canCallOff);
        buttonCancel.Object.SetActive(canCallOff);
    }
}
