using System.Collections;

namespace Vellicor.Game;

/// <summary>Shows how an item is made, and then what it has become.</summary>
public sealed class ShowResultItem : Component, iShow<MadeItem>, iProgress
{
    const float CellSize = 112f;

    ItemStep step = null!;    // bound by Build
    ItemSlot item = null!;
    ProgressBar progressBar = null!;
    Label itemName = null!;
    KitButton button = null!;

    public bool IsRunning { get; private set; }

    [Window(eMessageBoxType.ItemPromotionProgress, Pauses = true, HidesAssets = true)]
    [Window(eMessageBoxType.WorldMapItemConvertProgress, Pauses = true, HidesAssets = true)]
    [Window(eMessageBoxType.MagicCubeProgress, Pauses = true, HidesAssets = true)]
    [Window(eMessageBoxType.ShowResultItem, Pauses = true, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<ShowResultItem>("결과", (window, body) =>
    {
        float top = body.Next;
        window.step = ItemStep.Build(body);
        window.item = Kit.ItemSlot(body.Object, window.step.Object.X + (body.Width - CellSize) / 2f, top, CellSize, hasGradeFrame: true);
        Rect box = body.Take(40f);
        window.progressBar = Kit.Progress(body.Object, box with { Height = 36f });
        window.itemName = Kit.Raw(body.Object, box, "", Look.RowTitle, TextAlign.Centre);
        body.MainButton("", MessageBoxManager.Instance.OnClick_Confirm, button => window.button = button);
    }, hasClose: false);

    public void Show(MadeItem made)
    {
        Object.SetTitle(Locale.Text(made.Title));
        button.Caption!.Text = Locale.Text(made.IsMailed ? "메일로 받기" : "확인");
        itemName.Text = made.Item.GetItemNameBBCode(needShort: false);
        step.Object.SetActive(made.Before is not null);
        item.Object.SetActive(made.Before is null);
        item.SetEmpty();
        if (made.Before is not null)
            step.Show(made.Before, made.Item);
        StopRoutines();
        Run(coProgress(made));
    }

    IEnumerator coProgress(MadeItem made)
    {
        SetRunning(true);
        for (float time = 0f; time < made.Seconds; time += FrameTime)
        {
            progressBar.Value = time / made.Seconds;
            yield return null;
        }
        item.SetItem(made.Item);
        SetRunning(false);
        if (made.IsGreat)
            GreatMoment.Show(new GreatNews(itemName.Text) { Item = made.Item }, after: made.Before is null ? null : Close);
    }

    /// <summary>What an item has become was celebrated, and is seen behind this window.</summary>
    void Close() => this.CloseWindow(eMessageBoxResult.Confirm);

    void SetRunning(bool isRunning)
    {
        IsRunning = isRunning;
        progressBar.Object.SetActive(isRunning);
        itemName.Object.SetActive(!isRunning);
        button.IsEnabled = !isRunning;
    }
}
