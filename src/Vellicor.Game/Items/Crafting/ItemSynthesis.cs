namespace Vellicor.Game;

/// <summary>Raises a fully reinforced item by a grade, for another piece like it and some material.</summary>
public sealed class ItemSynthesis : Component, iShow<ItemInfo>, iMessageBox
{
    ItemUpgradePreview step = null!;    // bound by Build
    ItemSlot piece = null!;
    Label pieceName = null!, loss = null!;
    MaterialCell material = null!;
    KitButton synthesisButton = null!, choose = null!;
    ItemInfo item = null!;    // bound by Show

    [Window(eMessageBoxType.ItemSynthesis, Pauses = true)]
    public static SceneObject Build() => Kit.Window<ItemSynthesis>("아이템 합성", (window, body) =>
    {
        const float size = MaterialCell.Height;
        window.step = ItemUpgradePreview.Build(body);
        Rect box = body.TakeHeight(size);
        window.piece = Kit.ItemSlot(body.Object, box.X, box.Y, size, _ => window.OnClick_SelectMaterialItem(), hasGradeFrame: true);
        window.pieceName = Kit.Label(body.Object, new Rect(box.X + size + 10f, box.Y, 180f, 30f), "", Theme.Value with { Size = 18f });
        window.choose = Kit.SquareButton(body.Object, new Rect(box.X + size + 10f, box.Bottom - 44f, 44f, 44f), "plus", window.OnClick_SelectMaterialItem);
        window.choose.MarkWhile(() => window.piece.IsEmpty() && UpgradePath.IsSynthesisNext(window.item));
        window.material = MaterialCell.Build(body.Object, box.Right - 190f, box.Y, window);
        window.loss = Kit.Label(body.Object, body.TakeHeight(44f), "", Theme.Hint with { Color = Theme.ShortageColor }, TextAlign.Centre, TextFit.Wrap);
        body.TranslatedLabel("* 아이템 합성 후 강화 레벨은 초기화됩니다.");
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.MainButton("합성", window.OnClick_Process, button => (window.synthesisButton = button).Button.IsClickableWhenDisabled = true);
    });

    public void Show(ItemInfo item)
    {
        this.item = item;
        step.Show(item, Upgrading.GetUpgradedItem(item)!);
        pieceName.Text = $"{Util.GetItemQualityColorCode(item.itemQuality)}{Locale.Text("{0}(+{1}) 선택", item.GetBasicEquipmentTypeString(), Level)}[-]";
        SetMaterialItem(null);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateCount();

    int Level => item.GetReinforceMaxLevelForUpgrade(applyLimitLevel: true);

    void SetMaterialItem(ItemInfo? chosen)
    {
        piece.SetItem(chosen);
        loss.Text = chosen?.GetLossText() ?? "";
        UpdateCount();
    }

    void UpdateCount()
    {
        material.Show(Upgrading.GetSynthesisCost(item), () => UpgradePath.IsSynthesisNext(item));
        synthesisButton.IsEnabled = !piece.IsEmpty() && Payment.CanPay(Upgrading.GetSynthesisCost(item));
    }

    void OnClick_SelectMaterialItem()
    {
        SoundManager.PlayButtonClick();
        string wanted = $"{Util.GetItemQualityColorCode(item.itemQuality)}{Locale.Text("{0}(+{1})", item.GetBasicEquipmentTypeString(), Level)}[-]";
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SynthesisItemSelect, new ItemChoice("합성 재료 아이템 선택",
            InventoryManager.Instance.GetSynthesisItemList(item), Locale.Text("{0} 아이템이 인벤토리에 없습니다.", wanted), SetMaterialItem)
            { IsMarked = piece => UpgradePath.IsSynthesisNext(item) && UpgradePath.IsFreeForSynthesis(piece) });
    }

    void OnClick_Process()
    {
        if (piece.GetItem() is not { } used)
        {
            OnClick_SelectMaterialItem();
            return;
        }
        SoundManager.PlayButtonClick();
        if (!Payment.CheckAffordable(this, Upgrading.GetSynthesisCost(item)))
            return;
        ItemInfo before = item.ShallowCopy(needToReset: false);
        if (!Upgrading.TrySynthesize(item, used))
        {
            SetMaterialItem(null);
            return;
        }
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ItemPromotionProgress, new MadeItem("아이템 합성", item, Duration: 1f) { ItemBefore = before, IsCelebrated = true });
    }
}
