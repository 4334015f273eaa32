using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>Takes back what was spent on one side of a hero, and returns most of it; with a ticket, all.</summary>
public sealed class HeroReset : Component, iShow<UserCharacterInfo>, iMessageBox, iTabControl
{
    const float UsualShare = 0.9f;

    /// <summary>What can be reset, in the order of the tabs. Without an asset, it returns dust.</summary>
    static readonly (string Returns, string Info, eAssetType? Asset, Func<UserCharacterInfo, long> Spent, Action<UserCharacterInfo> Reset)[] sides =
    [
        ("반환\r\n환생 포인트", "* 영웅의 강화 레벨을 초기화 하며\r\n투자된 환생 포인트의 {0}를 돌려 받습니다.", eAssetType.RebirthPoint,
            hero => hero.GetTotalAmountHonorForRefund(), hero => hero.ResetReinforceLevel()),
        ("반환 골드", "* 영웅의 모든 스킬 레벨을 초기화 하며\r\n투자된 골드의 {0}를 돌려 받습니다.", eAssetType.Gold,
            hero => hero.GetRefundAmountGoldForSkill(), hero => hero.ResetAllSkill()),
        ("반환 아이템", "* 영웅의 모든 스텟 레벨을 초기화 하며\r\n투자된 아이템의 {0}를 돌려 받습니다.", null,
            hero => hero.GetTotalDustAmountForStatLevelUp(), hero => hero.ResetAllStatLevel()),
    ];

    TabControl tabs = null!;    // bound by Build
    Label info = null!;
    AmountRow returned = null!, cost = null!;
    OptionSwitch ticketSwitch = null!;
    KitButton resetButton = null!;
    UserCharacterInfo hero = null!;    // bound by Show
    int currentTabIndex;

    static ItemInfo Bead => ItemData.Instance.GetItem(OblivionBead)!;
    static ItemInfo Ticket => ItemData.Instance.GetItem(ReturnTicket)!;
    static ItemInfo Dust => ItemData.Instance.GetItem(DustOfSoul)!;

    [Window(eMessageBoxType.HeroReset)]
    public static SceneObject Build() => Kit.Window<HeroReset>("영웅 초기화", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "강화 레벨", "스킬 레벨", "스텟 레벨");
        window.info = Kit.Label(body.Object, body.TakeHeight(112f), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        window.returned = AmountRow.Build(body, "", window.OnClick_Returned);
        window.cost = AmountRow.Build(body, "필요 아이템", row => Explain(row.IconObject, Bead));
        window.ticketSwitch = OptionSwitch.Build(body.Object, body.TakeHeight(OptionSwitch.Height), "옵션 아이템", window.OnClick_ResetItem);
        window.ticketSwitch.NameClicked = () => Explain(window.ticketSwitch.Object, Ticket);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.DangerButton("초기화", window.OnClick_Reset, button => window.resetButton = button);
        window.tabs.Init(window, 0);
    }, WindowSize.Medium);

    public void Show(UserCharacterInfo hero)
    {
        this.hero = hero;
        ticketSwitch.IsOn = false;
        ticketSwitch.Caption = Phrase.WithNote(Ticket.GetItemNameBBCode(needShort: false), InventoryManager.Instance.GetItemCount(Ticket).ToNumberFormat());
        tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        if (tabIndex < 0)
            return;
        currentTabIndex = tabIndex;
        UpdateInfoText();
    }

    /// <summary>Back from a shop.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateInfoText();

    /// <summary>What the current tab gives back.</summary>
    public long GetReturnAmount() => Util.ToLong(sides[currentTabIndex].Spent(hero) * (ticketSwitch.IsOn ? 1f : UsualShare));

    void UpdateInfoText()
    {
        var (returns, text, asset, _, _) = sides[currentTabIndex];
        info.Text = Locale.Text(text, ticketSwitch.IsOn ? $"[b]{Phrase.Percent(100)}[/b]" : Phrase.Percent((int)(UsualShare * 100f)));
        returned.Name = Locale.Text(returns);
        returned.Show(asset is { } paid ? Util.GetAssetAtlas(paid) : Dust.GetAtlas(),
            asset is { } sprite ? Util.GetAssetSprite(sprite) : Dust.GetTransparentSprite(), GetReturnAmount());
        bool hasBead = InventoryManager.Instance.IsEnoughItem(Bead, 1);
        cost.Show(Bead.GetAtlas(), Bead.GetTransparentSprite(), 1, isShort: !hasBead);
        resetButton.Button.IsClickableWhenDisabled = GetReturnAmount() > 0;
        resetButton.IsEnabled = GetReturnAmount() > 0 && hasBead;
    }

    /// <summary>The price, what comes back and the reset are one step.</summary>
    void OnClick_Reset()
    {
        SoundManager.PlayButtonClick();
        if (GetReturnAmount() <= 0 || !Payment.TryTakePrice(this, ticketSwitch.IsOn ? [(Bead, 1), (Ticket, 1)] : [(Bead, 1)]))
            return;
        var (_, _, asset, _, reset) = sides[currentTabIndex];
        long amount = GetReturnAmount();
        if (asset is { } paid)
            DataManager.Instance.UpdateAsset(paid, amount);
        else
            SendDust(amount);
        reset(hero);
        DataManager.Instance.SaveNow();
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
    }

    /// <summary>In mails of a stack each.</summary>
    static void SendDust(long amount)
    {
        for (ItemInfo dust = Dust; amount > 0; amount -= dust.count)
        {
            dust.SetItemCount((int)Math.Min(amount, dust.GetMaxStackCount()));
            Util.SendMail("반환 아이템", dust);
        }
        Toast.Show(eToastMessage.SentItemToMail);
    }

    void OnClick_ResetItem(bool isOn)
    {
        if (isOn && !InventoryManager.Instance.IsEnoughItem(Ticket, 1))
        {
            Toast.Show(eToastMessage.NoItemInInventory);
            ticketSwitch.IsOn = false;
        }
        UpdateInfoText();
    }

    void OnClick_Returned(AmountRow row)
    {
        if (sides[currentTabIndex].Asset is { } asset)
            NotEnoughAssetConfirm.ShowAssetTooltip(row, asset);
        else
            Explain(row.IconObject, Dust);
    }

    static void Explain(SceneObject beside, ItemInfo item)
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(item, beside, ePosDirection.Auto);
    }
}
