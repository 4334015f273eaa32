/*
 * Fills the shop window with a row for each artifact not yet bought, and handles the purchase.
 * Build sets up the window, and Show rebuilds the list from the player's data, scrolls to the
 * recommended artifact and points the mission arrow at a button. A purchase takes the price, marks
 * the artifact as purchased, saves, and removes just its row without another Show. Prices come in
 * two forms, items or another asset, and each step that shows or takes one branches on that.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>The artifact shop. It lists all artifacts that the player doesn't own yet, and sells them for jewels or materials.</summary>
public sealed class ArtifactShop : Component, iShow, iWindowListener
{
    Label slotsLabel = null!;    // assigned by Build
    ListPanel list = null!;

    [Window(eWindowType.ArtifactShop)]
    public static SceneObject Build() => Kit.Window<ArtifactShop>("유물 상점", (window, body) =>
    {
        window.slotsLabel = Kit.Label(body.Object, body.ReserveBox(32f), "", Theme.Hint, TextAlign.Centre);
        window.list = Kit.List(body.Object, body.ReserveBox(720f), new Vector2(WindowSize.RowWidth, ArtifactRow.Pitch));
        window.list.EmptyNote = Locale.Text("현재 더 이상 구매 가능한 유물 아이템이 없습니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        UserData player = DataManager.Instance.userData;
        // Counts only artifacts in slots as taking room; owned ones outside a slot leave the
        // number unchanged.
        int freeSlots = player.GetArtifactSlotCount() - player.userArtifactData.GetAllocatedArtifactList().Count;
        slotsLabel.Text = Locale.Text("유물은 슬롯에 배치해야 효과가 있습니다. 빈 슬롯: {0}", freeSlots);

        list.Clear();
        List<UserArtifactInfo> artifacts = player.userArtifactData.GetUnPurchasedArtifactList();
        // Adds the rows as a side effect, in list order, so buttons[i] belongs to artifacts[i].
        // The index lookup below relies on that.
        PriceButton[] buttons = [.. artifacts.Select(AddRowAndGetButton)];
        list.Reposition();

        UserArtifactInfo? recommendedArtifact = ArtifactUI.ArtifactToBuy;
        // Gives -1 when nothing is recommended or the recommended artifact isn't listed.
        // ElementAtOrDefault turns -1 into null, so there is no scrolling then.
        int recommendedIndex = artifacts.FindIndex(artifact => artifact == recommendedArtifact);
        PriceButton? recommendedButton = buttons.ElementAtOrDefault(recommendedIndex);
        if (recommendedButton is not null)
            list.ScrollTo(GetRow(recommendedButton));
        if (buttons.Length > 0)
        {
            // The arrow prefers the recommended artifact, then the first one the player can pay,
            // then simply the first row. The length check above keeps buttons[0] valid.
            PriceButton buttonForMission = recommendedButton ?? Array.Find(buttons, button => button.IsPayable) ?? buttons[0];
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.ArtifactPurchase, buttonForMission.Object);
        }
    }

    /// <summary>
    /// Works only while the button's object is a direct child of the row.
    /// </summary>
    static SceneObject GetRow(PriceButton button) => button.Object.Parent!;

    PriceButton AddRowAndGetButton(UserArtifactInfo artifact)
    {
        AssetInfoClass price = artifact.GetPurchasePrice();
        ItemInfo? priceItem = price.assetType == eAssetType.Item ? GetPriceItem(price) : null;
        ListRow row = ArtifactRow.Build(list.Content, artifact, artifact.GetName(), artifact.GetFullDescription(), priceItem);
        PriceButton button = row.AddPriceButton("구매하기", price.assetType, price.amount, () => OnClick_Purchase(row, artifact), ArtifactRow.ButtonWidth);
        EnableWhilePayable(button, price);
        // The condition is passed as a lambda, so it can be evaluated again later, when the
        // recommendation has moved to another artifact.
        button.KitButton.MarkWhile(() => artifact == ArtifactUI.ArtifactToBuy);
        return button;
    }

    /// <summary>From now on the button is green while the player can pay. For a price in materials, it also shows which material the player needs.</summary>
    static void EnableWhilePayable(PriceButton button, AssetInfoClass price)
    {
        if (price.assetType == eAssetType.Item)
            button.ShowPrice(GetPriceItem(price), price.amount);
        else
            button.ShowPrice(price.assetType, price.amount);
    }

    /// <summary>Buys an artifact, and removes its row from the list.</summary>
    void OnClick_Purchase(ListRow row, UserArtifactInfo artifact)
    {
        SoundManager.PlayButtonClick();
        // The purchased check comes first, so a second click on a row can't take the price again.
        if (artifact.purchased || !TryPay(artifact.GetPurchasePrice()))
            return;
        artifact.MarkAsPurchased();
        DataManager.Instance.IncreaseAchievementCount(eAchievementID.ArtifactList, 1);
        DataManager.Instance.SaveNow();
        bool hasCompletedMission = MissionManager.Instance.CompleteIfCurrent(eMissionID.ArtifactPurchase);
        if (!hasCompletedMission)
            Toast.Show("유물 아이템을 구매했습니다.");
        // The other rows keep their buttons and handlers; Reposition closes the gap.
        row.Object.Destroy();
        list.Reposition();
    }

    /// <summary>Subtracts a price. If the player can't pay, a window says so, and nothing is subtracted.</summary>
    bool TryPay(AssetInfoClass price)
    {
        if (price.assetType == eAssetType.Item)
            return Payment.TryPay(this, (GetPriceItem(price), (int)price.amount));
        return Payment.TryPay(this, price.assetType, price.amount);
    }

    /// <summary>
    /// Only for prices of type Item, whose ID and quality must name an existing item, because the
    /// result is used without a null check.
    /// </summary>
    static ItemInfo GetPriceItem(AssetInfoClass price) => ItemData.Instance.GetItem(price.itemID, price.itemQuility)!;
}
