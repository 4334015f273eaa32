namespace Vellicor.Game;

/// <summary>The window that raises a fully reinforced item to the next quality. This costs promotion stones.</summary>
public sealed class ItemPromotion : Component, iShow<ItemInfo>, iWindowListener
{
    const float StonesWidth = 180f;

    /// <summary>Seconds for which a progress bar is shown before the promoted item appears.</summary>
    const float PromotionTime = 1f;

    ItemUpgradePreview preview = null!;    // assigned by Build
    MaterialCell stoneCell = null!;
    KitButton promoteButton = null!;
    ItemInfo item = null!;    // assigned by Show

    [Window(eWindowType.ItemPromotion, PausesBattle = true)]
    public static SceneObject Build() => Kit.Window<ItemPromotion>("아이템 승급", (window, body) => window.Build(body));

    void Build(Body body)
    {
        preview = ItemUpgradePreview.BuildWithStats(body);
        Rect box = body.ReserveBox(MaterialCell.Height);
        stoneCell = MaterialCell.Build(body.Object, box.Centre.X - StonesWidth / 2f, box.Y, this);
        body.TranslatedLabel("* 아이템 승급 후 강화 레벨은 초기화됩니다.");
        body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        promoteButton = body.MainButton("승급@아이템", OnClick_Promote);
        promoteButton.IsClickableWhenDisabled = true;
    }

    public void Show(ItemInfo item)
    {
        this.item = item;
        preview.Show(item, Upgrading.GetUpgradedItem(item)!);
        ShowNeededStones();
    }

    /// <summary>Called when the player comes back from the shop or from his mails.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => ShowNeededStones();

    /// <summary>Shows the needed promotion stones, and enables the button if the player has them.</summary>
    void ShowNeededStones()
    {
        stoneCell.Show(Upgrading.GetPromotionCost(item), () => UpgradePath.IsPromotionRecommended(item));
        promoteButton.IsEnabled = Payment.CanPay(Upgrading.GetPromotionCost(item));
    }

    void OnClick_Promote()
    {
        SoundManager.PlayButtonClick();
        if (!Payment.RequireAffordable(this, Upgrading.GetPromotionCost(item)))
            return;

        ItemInfo itemBefore = item.Copy();
        if (!Upgrading.TryPromote(item))
        {
            ShowNeededStones();
            return;
        }

        this.CloseContainingWindow(eWindowResult.Confirm);
        ShowUpgradedItem(itemBefore);
    }

    void ShowUpgradedItem(ItemInfo itemBefore)
    {
        var promotion = new ItemProduction("아이템 승급", FinishedItem: item, PromotionTime) { ItemBefore = itemBefore, IsCelebrated = true };
        WindowManager.Instance.Show(caller: null, eWindowType.ItemPromotionProgress, promotion);
    }
}
