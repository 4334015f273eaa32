namespace Vellicor.Game;

/// <summary>Sells the artifacts that the player doesn't own yet.</summary>
public sealed class ArtifactShop : Component, iShow, iMessageBox
{
    ListPanel list = null!;    // bound by Build

    [Window(eMessageBoxType.ArtifactShop)]
    public static SceneObject Build() => Kit.Window<ArtifactShop>("유물 상점", (window, body) =>
    {
        window.list = Kit.List(body.Object, body.TakeHeight(760f), new(WindowSize.RowWidth, ArtifactRow.Pitch));
        window.list.EmptyNote = Locale.Text("현재 더 이상 구매 가능한 유물 아이템이 없습니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        list.Clear();
        List<UserArtifactInfo> offers = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList();
        PriceButton[] buttons = [.. offers.Select(AddRow)];
        list.Reposition();
        if (ArtifactUI.ArtifactToBuy is { } due)
            list.ScrollTo(buttons[offers.IndexOf(due)].Object.Parent!);
        if (buttons.Length > 0)
        {
            PriceButton firstPayable = Array.Find(buttons, button => button.IsPayable) ?? buttons[0];
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.ArtifactPurchase, firstPayable.Object);
        }
    }

    PriceButton AddRow(UserArtifactInfo artifact)
    {
        AssetInfoClass price = artifact.GetPurchaseAsset();
        ItemInfo? item = price.assetType == eAssetType.Item ? PriceItem(price) : null;
        ListRow row = ArtifactRow.Build(list.Content, artifact, artifact.GetName(), artifact.GetFullDescript(), item);
        PriceButton button = row.AddPriceButton("구매하기", price.assetType, price.amount, () => OnClick_Purchase(row, artifact), ArtifactRow.ButtonWidth);
        if (item is null)
            button.ShowPrice(price.assetType, price.amount);
        else
            button.ShowPrice(item, price.amount);
        button.Button.MarkWhile(() => artifact == ArtifactUI.ArtifactToBuy);
        return button;
    }

    void OnClick_Purchase(ListRow row, UserArtifactInfo artifact)
    {
        SoundManager.PlayButtonClick();
        if (artifact.purchased || !Pay(artifact.GetPurchaseAsset()))
            return;
        artifact.DoPurchase();
        DataManager.Instance.IncreaseArchivementCount(eArchivementID.ArtifactList, 1);
        DataManager.Instance.SaveNow();
        if (!MissionManager.Instance.CompleteIfCurrent(eMissionID.ArtifactPurchase))
            Toast.Show("유물 아이템을 구매했습니다.");
        row.Object.Destroy();
        list.Reposition();
    }

    bool Pay(AssetInfoClass price) => price.assetType == eAssetType.Item
        ? Payment.TryTakePrice(this, (PriceItem(price), (int)price.amount)) : Payment.TryTakePrice(this, price.assetType, price.amount);

    static ItemInfo PriceItem(AssetInfoClass price) => ItemData.Instance.GetItem(price.itemID, price.itemQuility)!;
}
