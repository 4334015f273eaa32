using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The window of a temporary storage, which shows all of its boxes. The player opens a single box, or claims or discards the contents of all boxes.
/// </summary>
public sealed class TempStorage : Component, iShow, iWindowListener
{
    const int Columns = 6;
    const int FramesBetweenUpdates = 60;
    const float HeaderHeight = 72f, ExpandButtonWidth = 270f, Gap = 12f, ListHeight = 496f;

    // Build sets these fields.
    TempStorageKind kind = null!;
    ListPanel list = null!;
    Label boxCountLabel = null!;
    PriceButton expandButton = null!;
    KitButton discardAllButton = null!, claimAllButton = null!;

    /// <summary>The boxes in the storage, with the newest first.</summary>
    List<StoredBox> boxes = [];

    static UserData user => DataManager.Instance.userData;

    [Window(eWindowType.IslandTempStorage)]
    public static SceneObject BuildForIsland() => Build(TempStorageKind.Island);

    [Window(eWindowType.MaterialTempStorage)]
    public static SceneObject BuildForMaterials() => Build(TempStorageKind.Materials);

    static SceneObject Build(TempStorageKind kind) => Kit.Window<TempStorage>(kind.Title, (window, body) =>
    {
        window.kind = kind;
        Rect header = body.ReserveBox(HeaderHeight);
        Rect infoBox = header with { Width = header.Width - ExpandButtonWidth - Gap };
        window.boxCountLabel = Kit.Label(body.Object, infoBox, "", Theme.Value, fit: TextFit.Wrap);
        Rect expandBox = header with { X = header.Right - ExpandButtonWidth, Width = ExpandButtonWidth };
        window.expandButton = Kit.PriceButton(body.Object, expandBox, kind.ExpandTitle, eAssetType.Jewel, 0, window.OnClick_Expand);

        window.list = Kit.List(body.Object, body.ReserveBox(ListHeight), new Vector2(ItemGrid.Pitch), Columns);
        window.list.EmptyNote = GetEmptyNote(kind);

        window.discardAllButton = body.DangerButton("모두 버리기", window.OnClick_DiscardAll);
        window.claimAllButton = body.MainButton("모두 받기", window.OnClick_ClaimAll);
        window.claimAllButton.MarkWhile(() => kind.HasMark(user));
    }, WindowSize.Tall);

    static string GetEmptyNote(TempStorageKind kind)
    {
        string note = Locale.Text(kind.EmptyNote);
        if (kind.Sources.Length == 0)
            return note;
        string sources = Phrase.List(kind.Sources.Select(source => Locale.Text(source)));
        return $"{note}\r\n{ItemTooltips.GetSourceText(sources)}";
    }

    public void Show()
    {
        boxes = [.. kind.GetBoxes(user)];
        list.Clear();
        foreach (StoredBox box in boxes)
            AddBox(box);
        list.Reposition();
        discardAllButton.IsEnabled = boxes.Count > 0;
        claimAllButton.IsEnabled = boxes.Count > 0;
        UpdateCapacity();
    }

    /// <summary>Shows the boxes that the player's island yields while the window is open.</summary>
    protected override void OnFixedStep()
    {
        if (World.EveryFrames(FramesBetweenUpdates) && kind.GetBoxes(user).Count() != boxes.Count)
            Show();
    }

    /// <summary>Called when the window of a box has closed. Its contents may have changed.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => Show();

    /// <summary>Gives the player the contents of all boxes, beginning with the oldest. Whatever he has no room for stays in its box.</summary>
    public void OnClick_ClaimAll()
    {
        SoundManager.PlayButtonClick();
        List<AssetInfoClass> received = [];
        IEnumerable<StoredBox> boxesFromOldest = boxes.AsEnumerable().Reverse();
        foreach (StoredBox box in boxesFromOldest)
            received.AddRange(box.ClaimAssets());
        DataManager.Instance.SaveNow();
        iItemContainer.OfferToMakeRoomFor(boxes.SelectMany(box => box.Assets));
        Show();
        if (received.Count > 0)
            WindowManager.Instance.Show(null, eWindowType.GetTempBoxes, Reward.Sum(received));
    }

    public void OnClick_DiscardAll()
    {
        SoundManager.PlayButtonClick();
        List<StoredBox> seenBoxes = boxes;    // Another one may arrive before the player answers.
        Question.Ask(Locale.Text(kind.DiscardQuestion), () =>
        {
            seenBoxes.ForEach(box => box.Discard());
            DataManager.Instance.SaveNow();
            Show();
        });
    }

    /// <summary>Sells the player room for another row of boxes.</summary>
    public void OnClick_Expand()
    {
        SoundManager.PlayButtonClick();
        Payment.AskToBuy(caller: null, eAssetType.Jewel, kind.GetExpansionPrice(user),
            kind.ExpandTitle, "창고 슬롯을 {0}칸 확장할까요?", "창고 확장", ExpandStorage, valueInMessage: UserData.BoxesInRow);
    }

    void ExpandStorage()
    {
        kind.Expand(user);
        UpdateCapacity();
    }

    void UpdateCapacity()
    {
        int capacity = kind.GetCapacity(user);
        boxCountLabel.Text = Phrase.NameAndValue(Locale.Text("보유량@저장소"), $"{boxes.Count}/{capacity}");
        expandButton.Object.SetActive(capacity < TempStorageKind.MaxCapacity);
        expandButton.ShowPrice(eAssetType.Jewel, kind.GetExpansionPrice(user));
    }

    /// <summary>Adds a cell for a box, with the number of assets in it. A touch opens the box.</summary>
    void AddBox(StoredBox box)
    {
        ItemCell cell = Kit.Cell(list.Content, 0f, 0f, ItemGrid.CellSize, () =>
        {
            SoundManager.PlayButtonClick();
            WindowManager.Instance.Show(this, kind.BoxWindow, box);
        });
        cell.Show(new CellContent(Kit.Icons, "chest") { Count = box.Assets.Count.ToString() });
    }
}
