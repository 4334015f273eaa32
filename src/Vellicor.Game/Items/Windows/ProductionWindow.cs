using System.Collections;

namespace Vellicor.Game;

/// <summary>The window that fills a progress bar while an item is being made, and then shows the item.</summary>
public sealed class ProductionWindow : Component, iShow<ItemProduction>, iProgress
{
    const float CellSize = 112f;

    /// <summary>The progress, from 0 to 1, up to which the player can cancel.</summary>
    const float MaxCancellableProgress = 0.6f;

    /// <summary>The progress, from 0 to 1, at which the item is made.</summary>
    const float ProgressWhenMade = 0.7f;

    ItemUpgradePreview preview = null!;    // assigned by Build
    ItemSlot resultCell = null!;
    ProgressBar progressBar = null!;
    Label itemNameLabel = null!;
    KitButton confirmButton = null!, cancelButton = null!;

    public bool IsBusy { get; private set; }

    [Window(eWindowType.ItemPromotionProgress, PausesBattle = true, HidesAssets = true)]
    [Window(eWindowType.WorldMapItemConvertProgress, PausesBattle = true, HidesAssets = true)]
    [Window(eWindowType.MagicCubeProgress, PausesBattle = true, HidesAssets = true)]
    [Window(eWindowType.ProductionWindow, PausesBattle = true, HidesAssets = true)]
    public static SceneObject Build()
    {
        SceneObject root = Kit.Window<ProductionWindow>("결과", (window, body) => window.Build(body), hasClose: false);
        root.GetRequiredComponent<ProductionWindow>().BuildCancelButton();
        return root;
    }

    void Build(Body body)
    {
        preview = ItemUpgradePreview.Build(body);
        BuildResultCellOver(preview, body);
        Rect progressOrNameBox = body.ReserveBox(40f);
        progressBar = Kit.ProgressBar(body.Object, progressOrNameBox with { Height = 36f });
        itemNameLabel = Kit.Label(body.Object, progressOrNameBox, "", Theme.RowTitle, TextAlign.Centre);
        confirmButton = body.MainButton("", WindowManager.Instance.OnClick_Confirm);
    }

    /// <summary>Puts the cell for a new item at the same position as the preview of an upgrade. Only one of them is visible at a time.</summary>
    void BuildResultCellOver(ItemUpgradePreview preview, Body body)
    {
        float centredX = preview.Object.X + (body.Width - CellSize) / 2f;
        resultCell = Kit.ItemSlot(body.Object, centredX, preview.Object.Y, CellSize, hasQualityFrame: true);
    }

    /// <summary>Puts the button for cancelling at the same position as the one for confirming. Only one of them is visible at a time.</summary>
    void BuildCancelButton()
    {
        var box = new Rect(confirmButton.Object.X, confirmButton.Object.Y, confirmButton.Size.X, confirmButton.Size.Y);
        cancelButton = Kit.Button(Object, box, "취소", WindowManager.Instance.OnClick_Cancel);
    }

    public void Show(ItemProduction production)
    {
        bool isUpgrade = production.ItemBefore is not null;
        Object.SetTitle(Locale.Text(production.Title));
        confirmButton.Caption!.Text = Locale.Text(production.IsMailed ? "메일로 받기" : "확인");
        preview.Object.SetActive(isUpgrade);
        resultCell.Object.SetActive(!isUpgrade);
        resultCell.SetEmpty();
        if (isUpgrade)
            preview.Show(production.ItemBefore!, production.FinishedItem);
        StopRoutines();
        StartRoutine(coMakeItem(production));
    }

    IEnumerator coMakeItem(ItemProduction production)
    {
        bool isAlreadyMade = production.FinishedItem is not null;
        SetRunning(isRunning: true, canCancel: !isAlreadyMade);
        yield return coFillProgressBar(production.Duration, from: 0f, to: ProgressWhenMade);

        ItemInfo? finishedItem = isAlreadyMade ? production.FinishedItem : production.Make?.Invoke();
        if (finishedItem is null)
        {
            this.CloseContainingWindow(eWindowResult.Cancel);
            yield break;
        }

        yield return coFillProgressBar(production.Duration, from: ProgressWhenMade, to: 1f);
        itemNameLabel.Text = finishedItem.GetItemNameBBCode(needShort: false);
        resultCell.SetItem(finishedItem);
        SetRunning(isRunning: false);
        if (!production.IsCelebrated)
            yield break;

        CelebrationScreen.Show(new Celebration(itemNameLabel.Text) { Item = finishedItem });
        bool isUpgrade = production.ItemBefore is not null;
        if (isUpgrade)
            this.CloseContainingWindow(eWindowResult.Confirm);    // the celebration and the item's details have already shown the result
    }

    /// <summary>Fills a part of the progress bar. Both ends of the part are numbers from 0 to 1.</summary>
    /// <param name="wholeBarDuration">Seconds in which the bar would be filled from 0 to 1.</param>
    IEnumerator coFillProgressBar(float wholeBarDuration, float from, float to)
    {
        for (float progress = from; progress < to; progress += FrameTime / wholeBarDuration)
        {
            progressBar.Value = progress;
            cancelButton.IsEnabled = progress < MaxCancellableProgress;
            yield return null;
        }
    }

    /// <summary>Shows the progress bar while the item is being made, and the item's name afterwards. Also decides which button the player can press.</summary>
    void SetRunning(bool isRunning, bool canCancel = false)
    {
        IsBusy = isRunning;
        progressBar.Object.SetActive(isRunning);
        itemNameLabel.Object.SetActive(!isRunning);
        confirmButton.IsEnabled = !isRunning;
        confirmButton.Object.SetActive(!canCancel);
        cancelButton.Object.SetActive(canCancel);
    }
}
