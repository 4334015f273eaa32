using System.Numerics;

namespace Vellicor.Game;

/// <summary>All boxes of a temporary storage. They are opened one by one, fetched or thrown away together.</summary>
public sealed class TempStorage : Component, iShow, iMessageBox
{
    const int Columns = 6;

    TempStorageKind kind = null!;    // bound by Build
    ListPanel panel = null!;
    Label info = null!;
    PriceButton expandStorageButton = null!;
    KitButton dumpAllButton = null!, getAllButton = null!;
    List<StoredBox> boxes = [];

    static UserData user => DataManager.Instance.userData;

    [Window(eMessageBoxType.IslandTempStorage)]
    public static SceneObject BuildForIsland() => Build(TempStorageKind.Island);

    [Window(eMessageBoxType.MaterialTempStorage)]
    public static SceneObject BuildForMaterials() => Build(TempStorageKind.Materials);

    static SceneObject Build(TempStorageKind kind) => Kit.Window<TempStorage>(kind.Title, (window, body) =>
    {
        const float priceWidth = 270f;
        window.kind = kind;
        Rect head = body.TakeHeight(72f);
        window.info = Kit.Label(body.Object, head with { Width = head.Width - priceWidth - 12f }, "", Theme.Value, fit: TextFit.Wrap);
        window.expandStorageButton = Kit.PriceButton(body.Object,
            head with { X = head.Right - priceWidth, Width = priceWidth }, kind.ExpandTitle, eAssetType.Jewel, 0, window.OnClick_Expand);
        window.panel = Kit.List(body.Object, body.TakeHeight(496f), new Vector2(ItemGrid.Pitch), Columns);
        window.panel.EmptyNote = Locale.Text(kind.EmptyNote);
        body.DangerButton("모두 버리기", window.OnClick_DumpAll, button => window.dumpAllButton = button);
        body.MainButton("모두 받기", window.OnClick_GetAll, button => (window.getAllButton = button).MarkWhile(() => kind.HasMark(user)));
    }, WindowSize.Tall);

    public void Show()
    {
        boxes = [.. kind.Boxes(user)];
        panel.Clear();
        foreach (StoredBox box in boxes)
            AddBox(box);
        panel.Reposition();
        dumpAllButton.IsEnabled = getAllButton.IsEnabled = boxes.Count > 0;
        UpdateInfo();
    }

    /// <summary>A box has been looked into.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => Show();

    /// <summary>The oldest first. What finds no room stays in its box.</summary>
    public void OnClick_GetAll()
    {
        SoundManager.PlayButtonClick();
        List<AssetInfoClass> gained = [];
        for (int i = boxes.Count - 1; i >= 0; i--)
            gained.AddRange(boxes[i].ClaimAssets());
        DataManager.Instance.SaveNow();
        Show();
        if (gained.Count > 0)
            MessageBoxManager.Instance.Show(null, eMessageBoxType.GetTempBoxes, Reward.Sum(gained));
    }

    public void OnClick_DumpAll()
    {
        SoundManager.PlayButtonClick();
        Question.Ask(Locale.Text(kind.DumpQuestion), () =>
        {
            boxes.ForEach(box => box.Discard());
            DataManager.Instance.SaveNow();
            Show();
        });
    }

    public void OnClick_Expand()
    {
        SoundManager.PlayButtonClick();
        Payment.AskToBuy(caller: null, eAssetType.Jewel, kind.Price(user), kind.ExpandTitle, "창고 슬롯을 {0}칸 확장할까요?", "창고 확장", () =>
        {
            kind.Expand(user);
            UpdateInfo();
        }, value: UserData.BoxesInRow);
    }

    void UpdateInfo()
    {
        int capacity = kind.Capacity(user);
        info.Text = Phrase.NameAndValue(Locale.Text("보유량"), $"{boxes.Count}/{capacity}");
        expandStorageButton.Object.SetActive(capacity < TempStorageKind.MAX_STORAGE_COUNT);
        expandStorageButton.ShowPrice(eAssetType.Jewel, kind.Price(user));
    }

    void AddBox(StoredBox box)
    {
        ItemCell cell = Kit.Cell(panel.Content, 0f, 0f, ItemGrid.CellSize, () =>
        {
            SoundManager.PlayButtonClick();
            MessageBoxManager.Instance.Show(this, kind.BoxWindow, box);
        });
        cell.Show(new CellContent(Kit.Icons, "chest") { Count = box.Assets.Count.ToString() });
    }
}
