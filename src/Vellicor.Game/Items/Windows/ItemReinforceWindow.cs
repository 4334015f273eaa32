using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Raises an item's level by one, or that of the jewel in its socket. Blessing jewels make it likelier.</summary>
public sealed class ItemReinforceWindow : Component, iShow<ItemInfo, bool>, iMessageBox
{
    const int MaxJewels = 9999;

    ItemUpgradePreview step = null!;    // bound by Build
    MaterialCell[] materials = null!;
    MaterialCell jewel = null!;
    Label successRate = null!;
    KitButton successRateMaxButton = null!, successRatePlusButton = null!,
        successRateMinusButton = null!, continuityReinforceButton = null!, reinforceButton = null!;
    LimitNote limit = null!;
    SceneObject normalContent = null!;

    ItemInfo item = null!;    // bound by Show
    bool reinforceSocket;
    int jewelCount;

    [Window(Kind.ItemReinforce, Pauses = true)]
    public static SceneObject Build() => Kit.Window<ItemReinforceWindow>("아이템 강화", (window, body) =>
    {
        window.step = ItemUpgradePreview.Build(body);
        Rect box = body.TakeHeight(336f);
        window.limit = LimitNote.Build(body.Object, box, window);
        SceneObject content = window.normalContent = Kit.Container(body.Object, "normal", box);
        window.materials = [.. Enumerable.Range(0, 3).Select(i => MaterialCell.Build(content, i * 200f, 0f, window))];
        Kit.NineSlice(content, new Rect(0f, 100f, box.Width, 60f), "well");
        window.successRate = Kit.Label(content, new Rect(20f, 100f, box.Width - 40f, 58f), "", Theme.Body, TextAlign.Centre);
        Kit.Button(content, new Rect(0f, 172f, box.Width, 60f), "현재 강화 확률 테스트", window.OnClick_ReinforceTest);
        window.BuildJewels(content, 256f);
        body.Button("연속 강화", window.OnClick_ContinuityReinforce, button =>
            (window.continuityReinforceButton = button).MarkWhile(() => UpgradePath.HasMaterialsToStart(window.GetReinforceItem())));
        body.MainButton("강화", window.OnClick_Reinforce, button => window.reinforceButton = button);
    }, WindowSize.Medium);

    public void Show(ItemInfo item, bool reinforceSocket)
    {
        (this.item, this.reinforceSocket, jewelCount) = (item, reinforceSocket, 0);
        UpdateCount();
        CallAfter(0.5f, ShowItemReinforceQuestArrow);
    }

    /// <summary>The item, or the jewel in its socket.</summary>
    public ItemInfo GetReinforceItem() => reinforceSocket ? item.GetSocketItem()! : item;

    public void OnClick_Reinforce()
    {
        SoundManager.PlayButtonClick();
        if (!CheckMaterials())
            return;
        SelectArrow.Instance.DoHide();
        ItemInfo reinforced = GetReinforceItem();
        if (SuccessPercentage < 100)
        {
            MessageBoxManager.Instance.Show(this, Kind.ReinforceProgress, new ReinforceAttempt(item, reinforced, jewelCount) { OutcomeShown = UpdateCount });
            return;
        }
        int level = reinforced.reinforceLevel;
        if (Reinforcing.TryReinforce(reinforced, jewelCount, item) is null)
        {
            UpdateCount();
            return;
        }
        Reinforcing.Celebrate(reinforced, level);
        Toast.Show("아이템 강화가 성공했습니다.");
        MissionManager.Instance.CompleteIfCurrent(eMissionID.ItemReinforce);
        if (CloseAtEnd(applyLimitLevel: true))
            return;
        jewelCount = 0;
        if (reinforced.itemQuality > eItemQuality.C)
            SetMaxJewel();
        UpdateCount();
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == Kind.ReinforceProgress)
        {
            jewelCount = 0;
            if (CloseAtEnd(applyLimitLevel: false))
                return;
        }
        UpdateCount();
    }

    bool CheckMaterials()
    {
        if (Reinforcing.IsEnoughMaterial(GetReinforceItem()))
            return true;
        Toast.Show(eToastMessage.NotEnoughMaterial);
        return false;
    }

    int SuccessPercentage => Reinforcing.GetSuccessPercent(GetReinforceItem(), jewelCount);
    int JewelsHeld => InventoryManager.Instance.GetItemCount(GetReinforceItem().GetBlessingJewelItemID());

    /// <summary>There is nothing more to do here once the item has reached its highest level.</summary>
    bool CloseAtEnd(bool applyLimitLevel)
    {
        ItemInfo reinforced = GetReinforceItem();
        bool isAtEnd = reinforced.reinforceLevel >= reinforced.GetReinforceMaxLevelForUpgrade(applyLimitLevel);
        if (isAtEnd)
            this.CloseContainingWindow(eMessageBoxResult.Confirm);
        return isAtEnd;
    }

    void UpdateCount()
    {
        ItemInfo reinforced = GetReinforceItem();
        bool canReinforce = Reinforcing.CanBeReinforced(reinforced);
        step.Show(reinforced);
        limit.Show(canReinforce ? null : reinforced);
        normalContent.SetActive(canReinforce);
        MaterialCell.Show(materials, reinforced);
        jewel.Show((ItemData.Instance.GetItem(reinforced.GetBlessingJewelItemID())!, jewelCount));
        successRate.Text = ChanceText(reinforced);

        bool isSure = SuccessPercentage == 100, needsNone = Reinforcing.GetSuccessPercent(reinforced, jewels: 0) == 100;
        successRatePlusButton.IsEnabled = successRateMaxButton.IsEnabled = !isSure && jewelCount < JewelsHeld;
        successRateMinusButton.IsEnabled = !needsNone && jewelCount > 0;
        foreach (KitButton button in (ReadOnlySpan<KitButton>)[reinforceButton, continuityReinforceButton])
            (button.IsEnabled, button.Button.IsClickableWhenDisabled) = (canReinforce && Reinforcing.IsEnoughMaterial(reinforced), canReinforce);
        reinforceButton.Caption!.Text = Locale.Text(isSure && reinforceButton.IsEnabled ? "즉시 강화" : "강화");
    }

    string ChanceText(ItemInfo reinforced)
    {
        string name = Locale.Text("강화 성공 확률");
        int plain = Reinforcing.GetSuccessPercent(reinforced, jewelCount, withOutFailedPlus: true);
        return reinforced.failedCount == 0 || plain > 99
            ? Phrase.NameAndValue(name, Phrase.Percent(plain))
            : Phrase.NameAndValue(name, $"{Phrase.Percent(SuccessPercentage)} ([FFC200]+{Phrase.Percent(reinforced.GetFailedPlusPercentForReinforce())}[-])");
    }

    void SetMaxJewel()
    {
        while (jewelCount < JewelsHeld && SuccessPercentage < 100)
            jewelCount++;
    }

    void ChangeJewels(int by)
    {
        SoundManager.PlayButtonClick();
        jewelCount = Math.Clamp(jewelCount + by, 0, MaxJewels);
        UpdateCount();
    }

    void OnClick_MaxSuccessRate()
    {
        SoundManager.PlayButtonClick();
        SetMaxJewel();
        UpdateCount();
    }

    void OnClick_ReinforceTest()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, Kind.ItemReinforceTest, SuccessPercentage);
    }

    void OnClick_ContinuityReinforce()
    {
        SoundManager.PlayButtonClick();
        if (!CheckMaterials())
            return;
        this.CloseContainingWindow(eMessageBoxResult.Cancel);
        MessageBoxManager.Instance.Show(InventoryUI.Instance, Kind.ContinuityReinforce, item, reinforceSocket);
    }

    void ShowItemReinforceQuestArrow()
    {
        if (Object.IsActive && MissionManager.Instance.GetCurrentMissionID() == eMissionID.ItemReinforce)
            SelectArrow.Instance.DoShow(reinforceButton.Object);
    }

    void BuildJewels(SceneObject content, float y)
    {
        jewel = MaterialCell.Build(content, 0f, y, this);
        successRateMinusButton = Kit.SquareButton(content, new Rect(200f, y + 8f, 64f, 64f), "minus", () => ChangeJewels(-1), "button secondary");
        successRatePlusButton = Kit.SquareButton(content, new Rect(276f, y + 8f, 64f, 64f), "plus", () => ChangeJewels(1), "button secondary");
        successRateMinusButton.AllowsRapidTouches = successRatePlusButton.AllowsRapidTouches = true;
        successRateMaxButton = Kit.Button(content, new Rect(352f, y + 8f, 248f, 64f), "최대", OnClick_MaxSuccessRate);
    }
}
