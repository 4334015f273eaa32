using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>
/// The window that resets a hero's reinforce level, skill levels or stat levels, and gives back 90 % of what the player has spent on them. With a return
/// ticket, the player gets everything back.
/// </summary>
public sealed class HeroReset : Component, iShow<Hero>, iWindowListener, iTabControl
{
    /// <summary>Without a return ticket, the player gets back this part of what he has spent.</summary>
    const float RefundRatioWithoutTicket = 0.9f;

    /// <summary>One of the things that can be reset: a hero's reinforce level, skill levels or stat levels. All texts are in Korean.</summary>
    /// <param name="RefundCaption">The name of the row that shows what is given back.</param>
    /// <param name="Explanation">{0} stands for the refunded percentage.</param>
    /// <param name="Asset">The asset that is given back. Null for dust of souls, which is an item.</param>
    /// <param name="GetSpentAmount">Returns how much of the asset or the dust the player has spent on the hero.</param>
    readonly record struct ResetKind(
        string RefundCaption, string Explanation, eAssetType? Asset, Func<Hero, long> GetSpentAmount, Action<Hero> Reset);

    /// <summary>What can be reset, in the order of the tabs.</summary>
    static readonly ResetKind[] resetKinds =
    [
        new("반환\r\n환생 포인트", "* 영웅의 강화 레벨을 초기화하며\r\n투자된 환생 포인트의 {0}를 돌려받습니다.", eAssetType.RebirthPoint,
            hero => hero.GetReinforceRefund(), hero => hero.ResetReinforceLevel()),
        new("반환 골드", "* 영웅의 모든 스킬 레벨을 초기화하며\r\n투자된 골드의 {0}를 돌려받습니다.", eAssetType.Gold,
            hero => hero.GetGoldSpentOnSkills(), hero => hero.ResetAllSkill()),
        new("반환 아이템", "* 영웅의 모든 스텟 레벨을 초기화하며\r\n투자된 아이템의 {0}를 돌려받습니다.", Asset: null,
            hero => hero.GetDustSpentOnStats(), hero => hero.ResetAllStatLevel()),
    ];

    TabControl tabs = null!;    // assigned by Build
    Label explanationLabel = null!;
    AmountRow refundRow = null!, costRow = null!;
    OptionSwitch ticketSwitch = null!;
    KitButton resetButton = null!;

    Hero hero = null!;    // assigned by Show
    int currentTabIndex;

    /// <summary>The item that every reset costs.</summary>
    static ItemInfo RequiredBead => ItemData.Instance.GetItem(OblivionBead)!;

    /// <summary>
    /// The item with which the player gets back everything that he has spent on the levels that are reset. Without it, he only gets back a part.
    /// </summary>
    static ItemInfo FullRefundTicket => ItemData.Instance.GetItem(ReturnTicket)!;

    /// <summary>Whether the player uses a return ticket for this reset. With such a ticket, he gets back everything that he has spent.</summary>
    bool IsRefundFull => ticketSwitch.IsOn;

    static ItemInfo CreateDust() => ItemData.Instance.GetItem(DustOfSoul)!;

    ResetKind KindToReset => resetKinds[currentTabIndex];

    [Window(eWindowType.HeroReset)]
    public static SceneObject Build() => Kit.Window<HeroReset>("영웅 초기화", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "강화 레벨", "스킬 레벨", "스텟 레벨");
        window.explanationLabel = Kit.Label(body.Object, body.ReserveBox(112f), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        window.refundRow = AmountRow.Build(body, "", window.OnClick_Refund);
        window.costRow = AmountRow.Build(body, "필요 아이템", row => ShowItemTooltip(row.IconObject, RequiredBead));
        window.ticketSwitch = OptionSwitch.Build(body.Object, body.ReserveBox(OptionSwitch.Height), "옵션 아이템", window.OnTicketSwitched);
        window.ticketSwitch.NameClicked = () => ShowItemTooltip(window.ticketSwitch.Object, FullRefundTicket);
        body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        window.resetButton = body.DangerButton("초기화", window.OnClick_Reset);
        window.tabs.Init(window, tabControlIndex: 0);
    }, WindowSize.Medium);

    public void Show(Hero hero)
    {
        this.hero = hero;
        ticketSwitch.IsOn = false;
        string ownedTickets = InventoryManager.Instance.GetItemCount(FullRefundTicket).ToNumberFormat();
        ticketSwitch.Caption = Phrase.WithNote(FullRefundTicket.GetItemNameBBCode(needShort: false), ownedTickets);
        tabs.OpenTab(tabIndex: 0);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        if (tabIndex < 0)
            return;
        currentTabIndex = tabIndex;
        ShowRefundAndCost();
    }

    /// <summary>Called when the player returns from a shop, perhaps with the needed item.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => ShowRefundAndCost();

    /// <summary>How much of the asset or item the player gets back for the reset on the current tab.</summary>
    public long GetRefundAmount() => Util.ToLong(KindToReset.GetSpentAmount(hero) * (IsRefundFull ? 1f : RefundRatioWithoutTicket));

    void ShowRefundAndCost()
    {
        long refundAmount = GetRefundAmount();
        ShowExplanation();
        ShowRefund(refundAmount);
        ShowCost(isThereSomethingToRefund: refundAmount > 0);
    }

    void ShowExplanation()
    {
        const int percentWithoutTicket = (int)(RefundRatioWithoutTicket * 100f);
        string refundedPercentage = IsRefundFull ? $"[b]{Phrase.Percent(100)}[/b]" : Phrase.Percent(percentWithoutTicket);
        explanationLabel.Text = Locale.Text(KindToReset.Explanation, refundedPercentage);
    }

    void ShowRefund(long refundAmount)
    {
        refundRow.Caption = Locale.Text(KindToReset.RefundCaption);
        if (KindToReset.Asset is eAssetType asset)
            refundRow.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), refundAmount);
        else
            ShowRefundedDust(refundAmount);
    }

    void ShowRefundedDust(long amount)
    {
        ItemInfo dust = CreateDust();
        refundRow.Show(dust.GetAtlas(), dust.GetTransparentSprite(), amount);
    }

    /// <summary>Shows the bead that a reset costs. Without a bead, the button is disabled, but a click still says that the bead is missing.</summary>
    void ShowCost(bool isThereSomethingToRefund)
    {
        bool hasBead = InventoryManager.Instance.IsEnoughItem(RequiredBead, 1);
        costRow.Show(RequiredBead.GetAtlas(), RequiredBead.GetTransparentSprite(), 1, isShort: !hasBead);
        bool isOnlyBeadMissing = isThereSomethingToRefund && !hasBead;
        resetButton.IsClickableWhenDisabled = isOnlyBeadMissing;
        resetButton.IsEnabled = isThereSomethingToRefund && hasBead;
    }

    /// <summary>Takes the price, gives back what was spent, and resets the hero, all before the next save.</summary>
    void OnClick_Reset()
    {
        SoundManager.PlayButtonClick();
        long refundAmount = GetRefundAmount();
        if (refundAmount <= 0)
            return;
        (ItemInfo, int)[] price = IsRefundFull ? [(RequiredBead, 1), (FullRefundTicket, 1)] : [(RequiredBead, 1)];
        if (!Payment.TryPay(this, price))
            return;

        PayRefund(refundAmount);
        KindToReset.Reset(hero);
        DataManager.Instance.SaveNow();
        this.CloseContainingWindow(eWindowResult.Confirm);
    }

    /// <summary>Gives back what was spent. Stats are trained with dust of souls, which is an item and comes by mail. Everything else is an asset.</summary>
    void PayRefund(long amount)
    {
        bool isDustReturned = KindToReset.Asset is null;
        if (isDustReturned)
            SendDustByMail(amount);
        else
            DataManager.Instance.UpdateAsset(KindToReset.Asset!.Value, amount);
    }

    /// <summary>Sends dust of souls by mail. Each mail contains at most one stack.</summary>
    static void SendDustByMail(long amount)
    {
        long remainingAmount = amount;
        while (remainingAmount > 0)
        {
            ItemInfo newStack = CreateDust();
            int stackCount = (int)Math.Min(remainingAmount, newStack.GetMaxStackCount());
            newStack.SetItemCount(stackCount);
            Util.SendMail("반환 아이템", newStack);
            remainingAmount -= stackCount;
        }
        Toast.Show(eToastMessage.SentItemToMail);
    }

    /// <summary>Called when the player has switched the use of a return ticket on or off. Without a ticket, the switch goes off again.</summary>
    void OnTicketSwitched(bool wantsFullRefund)
    {
        bool isTicketMissing = wantsFullRefund && !InventoryManager.Instance.IsEnoughItem(FullRefundTicket, 1);
        if (isTicketMissing)
        {
            Toast.Show(eToastMessage.NoItemInInventory);
            ticketSwitch.IsOn = false;
        }
        ShowRefundAndCost();
    }

    /// <summary>Explains the asset or item that is given back.</summary>
    void OnClick_Refund(AmountRow row)
    {
        if (KindToReset.Asset is eAssetType asset)
            NotEnoughAssetConfirm.ShowAssetTooltip(row, asset);
        else
            ShowItemTooltip(row.IconObject, CreateDust());
    }

    static void ShowItemTooltip(SceneObject pivot, ItemInfo item)
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(item, pivot, ePosDirection.Auto);
    }
}
