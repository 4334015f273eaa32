namespace Vellicor.Game;

/// <summary>The window that raises a fully reinforced item to the next quality. This uses up a similar item and some material.</summary>
public sealed class ItemSynthesis : Component, iShow<ItemInfo>, iWindowListener
{
    /// <summary>Seconds for which a progress bar is shown before the upgraded item appears.</summary>
    const float SynthesisTime = 1f;

    ItemUpgradePreview preview = null!;    // assigned by Build

    ItemSlot usedUpItemCell = null!;

    /// <summary>The label above <see cref="chooseButton"/>. It says which kind of item the synthesis uses up.</summary>
    Label usedUpItemLabel = null!;

    /// <summary>Warns the player before he uses up an item that is enchanted or has a socket.</summary>
    Label lossWarningLabel = null!;

    MaterialCell materialCell = null!;
    KitButton synthesisButton = null!, chooseButton = null!;
    ItemInfo item = null!;    // assigned by Show

    /// <summary>The reinforce level that the item and the one that is used up must have.</summary>
    int NeededLevel => Reinforcing.GetMaxLevelWithinPlayersLimit(item);

    [Window(eWindowType.ItemSynthesis, PausesBattle = true)]
    public static SceneObject Build() => Kit.Window<ItemSynthesis>("아이템 합성", (window, body) => window.Build(body));

    void Build(Body body)
    {
        preview = ItemUpgradePreview.BuildWithStats(body);
        BuildCosts(body);
        TextStyle warningStyle = Theme.Hint with { Color = Theme.ShortageColor };
        lossWarningLabel = Kit.Label(body.Object, body.ReserveBox(44f), "", warningStyle, TextAlign.Centre, TextFit.Wrap);
        body.TranslatedLabel("* 아이템 합성 후 강화 레벨은 초기화됩니다.");
        body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        synthesisButton = body.MainButton("합성", OnClick_Synthesize);
        synthesisButton.IsClickableWhenDisabled = true;
    }

    /// <summary>Builds a row with the item that is used up on the left, and the material on the right.</summary>
    void BuildCosts(Body body)
    {
        const float size = MaterialCell.Height, gap = 10f, chooseSize = 44f, materialWidth = 190f;
        Rect box = body.ReserveBox(size);
        float textX = box.X + size + gap;
        var textBox = new Rect(textX, box.Y, 180f, 30f);
        var chooseBox = new Rect(textX, box.Bottom - chooseSize, chooseSize, chooseSize);
        usedUpItemCell = Kit.ItemSlot(body.Object, box.X, box.Y, size, _ => OnClick_ChooseUsedUpItem(), hasQualityFrame: true);
        usedUpItemLabel = Kit.Label(body.Object, textBox, "", Theme.Value with { Size = 18f });
        chooseButton = Kit.SquareButton(body.Object, chooseBox, "plus", OnClick_ChooseUsedUpItem);
        chooseButton.MarkWhile(() => usedUpItemCell.IsEmpty() && UpgradePath.IsSynthesisRecommended(item));
        materialCell = MaterialCell.Build(body.Object, box.Right - materialWidth, box.Y, this);
    }

    public void Show(ItemInfo item)
    {
        this.item = item;
        preview.Show(item, Upgrading.GetUpgradedItem(item)!);
        usedUpItemLabel.Text = InQualityColor(Locale.Text("{0}(+{1}) 선택", item.GetBasicEquipmentTypeString(), NeededLevel));
        SetUsedUpItem(null);
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => UpdateMaterialAndButton();

    /// <summary>Sets the item that will be used up, and shows a warning if the player would lose something precious with it.</summary>
    void SetUsedUpItem(ItemInfo? usedUpItem)
    {
        usedUpItemCell.SetItem(usedUpItem);
        lossWarningLabel.Text = usedUpItem?.GetLossText() ?? "";
        UpdateMaterialAndButton();
    }

    /// <summary>Shows the needed material, and enables the button if nothing is missing.</summary>
    void UpdateMaterialAndButton()
    {
        materialCell.Show(Upgrading.GetSynthesisCost(item), () => UpgradePath.IsSynthesisRecommended(item));
        synthesisButton.IsEnabled = !usedUpItemCell.IsEmpty() && Payment.CanPay(Upgrading.GetSynthesisCost(item));
    }

    void OnClick_ChooseUsedUpItem()
    {
        SoundManager.PlayButtonClick();
        string neededItem = InQualityColor(Locale.Text("{0}(+{1})", item.GetBasicEquipmentTypeString(), NeededLevel));
        List<ItemInfo> fittingItems = InventoryManager.Instance.GetItemsForSynthesis(item);
        string emptyNote = Locale.Text("{0} 아이템이 인벤토리에 없습니다.", neededItem);
        var choice = new ItemChoice("합성 재료 아이템 선택", fittingItems, emptyNote, SetUsedUpItem) { IsMarked = IsRecommendedToUseUp };
        WindowManager.Instance.Show(this, eWindowType.SynthesisItemSelect, choice);
    }

    /// <summary>
    /// Whether the player should use up this item for the synthesis, so that a mark (a red dot) leads to it. It isn't recommended if a hero needs the item,
    /// or if a socket or an enchantment would be lost with it.
    /// </summary>
    bool IsRecommendedToUseUp(ItemInfo fittingItem) => UpgradePath.IsSynthesisRecommended(item) && UpgradePath.IsFreeForSynthesis(fittingItem);

    string InQualityColor(string text) => $"{Util.GetItemQualityColorCode(item.itemQuality)}{text}[-]";

    void OnClick_Synthesize()
    {
        ItemInfo? usedUpItem = usedUpItemCell.GetItem();
        if (usedUpItem is null)
        {
            OnClick_ChooseUsedUpItem();
            return;
        }

        SoundManager.PlayButtonClick();
        if (!Payment.RequireAffordable(this, Upgrading.GetSynthesisCost(item)))
            return;

        ItemInfo itemBefore = item.Copy();
        bool isItemUpgraded = Upgrading.TrySynthesize(item, usedUpItem);
        if (!isItemUpgraded)
        {
            SetUsedUpItem(null);
            return;
        }

        this.CloseContainingWindow(eWindowResult.Confirm);
        ShowUpgradedItem(itemBefore);
    }

    void ShowUpgradedItem(ItemInfo itemBefore)
    {
        var synthesis = new ItemProduction("아이템 합성", FinishedItem: item, SynthesisTime) { ItemBefore = itemBefore, IsCelebrated = true };
        WindowManager.Instance.Show(caller: null, eWindowType.ItemPromotionProgress, synthesis);
    }
}
