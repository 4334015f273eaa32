/*
 * Builds and updates one shop row for an offer paid with real money, and opens the windows that
 * explain such offers. Build lays out the parts once and picks the optional ones by the kind of
 * offer. Texts stay empty and the price 0 until Refresh fills them, so Refresh has to follow
 * Build. Each Refresh of a visible row reads the offer again and hides the row once the offer
 * can't be purchased any more. Clicks on the price button go to the store, while the row itself
 * remembers just what its two circles have shown.
 */
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>An offer for money: with what it brings, how long a package runs on, and the event of the jewels.</summary>
public sealed class StoreCashItem : Component
{
    /// <summary>
    /// Height plus a gap of 8, for a list that places its rows at this distance.
    /// </summary>
    public const float Pitch = 156f;
    const float Height = 148f, IconSize = 88f, TextX = 112f, ButtonWidth = 152f, ButtonHeight = 76f, CircleSize = 20f, HelpSize = 56f;

    /// <summary>Seconds for which both circles shine after the purchase that counted twice.</summary>
    const float BonusTime = 1f;

    StoreUI store = null!;    // bound by Build
    StoreInfo offer = null!;
    ItemCell icon = null!;
    Label title = null!, desc = null!, ribonText = null!;
    Sprite ribon = null!;
    PriceButton button = null!;
    /// <summary>
    /// Stays empty unless the offer is a cash jewel, and ShowCircles then does nothing.
    /// </summary>
    Sprite[] circle = [];
    /// <summary>Purchases that the circles know of.</summary>
    int shownCount;
    /// <summary>
    /// True from the purchase that used the bonus until EndBonus runs. Meanwhile it overrides the
    /// normal state of both circles.
    /// </summary>
    bool showsBonus;
    /// <summary>Until a running package pays again.</summary>
    ProgressBar? remainProgress;

    /// <summary>
    /// Sets store and offer before the Add methods run, because AddContents reads the offer from
    /// the row.
    /// </summary>
    internal static StoreCashItem Build(SceneObject list, float width, StoreUI store, StoreInfo offer)
    {
        const float ribonWidth = 140f, ribonHeight = 32f;
        // With a width of 700, the button starts at 700 - 152 - 12 = 536 and the title is 536 -
        // 112 - 12 = 412 wide.
        float right = width - ButtonWidth - 12f, textWidth = right - TextX - 12f;
        bool hasHelp = offer.GetNeedHelp() || offer.IsDailyPackage;
        Panel panel = Kit.Panel(list, "offer", new Rect(0f, 0f, width, Height));
        panel.CanBeCulled = true;
        StoreCashItem row = panel.Object.AddComponent<StoreCashItem>();
        (row.store, row.offer) = (store, offer);
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), "row");
        row.icon = Kit.Cell(panel.Object, 12f, 12f, IconSize, row.OnClick_Item);
        row.icon.Show(new CellContent(offer.GetAtlasForReturn(), offer.GetSpriteForReturn()));
        row.title = Kit.Label(panel.Object, new Rect(TextX, 8f, textWidth, 30f), "", Theme.RowTitle);
        // With a help button the text gives up 56 units and ends at right - 68, exactly where that
        // button begins. If one of the two moves, the other has to follow.
        row.desc = Kit.Label(panel.Object, new Rect(TextX, 38f, textWidth - (hasHelp ? HelpSize : 0f), Height - 44f),
            "", Theme.Hint with { LineHeight = 1.15f }, fit: TextFit.Wrap);
        row.desc.VerticalAlign = 0f;
        row.ribon = Kit.NineSlice(panel.Object, new Rect(right + (ButtonWidth - ribonWidth) / 2f, 14f, ribonWidth, ribonHeight), "ribbon orange");
        row.ribonText = Kit.Label(row.ribon.Object, new Rect(14f, 0f, ribonWidth - 28f, ribonHeight - 2f),
            "", Theme.Badge with { Size = 18f, Color = Theme.MainButton.Color }, TextAlign.Centre);
        row.button = Kit.PriceButton(panel.Object, new Rect(right, Height - ButtonHeight - 12f, ButtonWidth, ButtonHeight),
            "구매", eAssetType.Cash, 0, row.OnClick_Purchase);
        // Passed as a function, so that the condition can be evaluated again after the row is
        // built.
        row.button.Button.MarkWhile(() => StoreUI.ShouldMark(offer));
        if (offer.IsDailyPackage)
            row.AddCountdown();
        if (hasHelp)
            Kit.SquareButton(panel.Object, new Rect(right - HelpSize - 12f, Height - HelpSize - 12f, HelpSize, HelpSize), "question", row.OnClick_Help2);
        // Starting from the current count keeps purchases made before the row existed from setting
        // off the shine.
        if (offer.IsCashJewel)
            (row.circle, row.shownCount) = ([row.AddCircle(0), row.AddCircle(1)], offer.totalPurchaseCount);
        if (offer.GetStoreItemID() == eStoreItemID.MonthlyPackage)
            row.AddContents();
        return row;
    }

    /// <returns>True: it has just been bought for the last time, and is hidden.</returns>
    internal bool Refresh()
    {
        // A hidden row reports false, so true comes just once, from the call that hides it.
        // Nothing in this class shows the row again.
        if (!Object.ActiveSelf)
            return false;
        // This check removes the row, whereas IsBuyableNow below merely disables the button of a
        // row that stays visible.
        if (!offer.CanPurchase())
        {
            Object.SetActive(false);
            return true;
        }
        title.Text = offer.GetItemTitle();
        desc.Text = GetDescription();
        ribonText.Text = GetRibon();
        ribon.Object.SetActive(ribonText.Text.Length > 0);
        button.SetPrice(GetPrice());
        // Depends on the offer alone, not on payment: a buyable offer that fails CanPay keeps its
        // click, and one that isn't buyable now loses it.
        button.Button.Button.IsClickableWhenDisabled = offer.IsBuyableNow();
        // A free first purchase skips CanPay, since nothing has to be paid.
        button.IsPayable = offer.IsBuyableNow() && (offer.IsFreeOnce() || IAPManager.Instance.CanPay(offer.GetRealStoreItemID()));
        ShowCountdown();
        ShowCircles();
        return false;
    }

    /// <summary>The first one shines when the next purchase counts twice; after that one, both do for a moment.</summary>
    void ShowCircles()
    {
        if (circle.Length == 0)
            return;
        // A higher count without a bonus for the next purchase means that the bonus has just been
        // used. For example, if the count goes from 1 to 2 and HasBonusNow from true to false,
        // both circles shine for one second.
        if (offer.totalPurchaseCount > shownCount && !offer.HasBonusNow)
        {
            showsBonus = true;
            CallAfter(BonusTime, EndBonus);
        }
        // Has to come after the comparison above, but before EndBonus calls this method again.
        // Otherwise the same purchase would count as new and start the shine over.
        shownCount = offer.totalPurchaseCount;
        // && binds tighter than ||, so HasBonusNow lights the first circle alone, while showsBonus
        // lights both.
        for (int i = 0; i < circle.Length; i++)
            circle[i].Color = showsBonus || i == 0 && offer.HasBonusNow ? Color.White : Color.White.WithOpacity(0.25f);
    }

    void EndBonus()
    {
        showsBonus = false;
        ShowCircles();
    }

    /// <summary>
    /// The monthly package returns early with at most a waiting time, because its content cells
    /// start at 62, just 24 units below the top of this text.
    /// </summary>
    string GetDescription()
    {
        eStoreItemID id = offer.GetStoreItemID();
        if (id == eStoreItemID.MonthlyPackage)
            return offer.IsBuyableNow() ? "" : Phrase.NameAndValue(Locale.Text("재구매 남은 시간"), offer.GetTimeToRepurchase());
        string text = offer.GetDesc1();
        if (offer.IsCashJewel)
            text += $"\r\n* {Locale.Text(offer.HasBonusNow ? "이번 구매 시 2+1 혜택이 적용 됩니다." : "2번 구매 시 2+1 혜택이 적용 됩니다.")}";
        // Empty lines are skipped so that they leave no gaps. Both methods must return a string,
        // not null, as its length is read.
        foreach (string line in (ReadOnlySpan<string>)[offer.GetDesc2(), offer.GetDailyPackageRemainTime()])
            if (line.Length > 0)
                text += $"\r\n{line}";
        return text;
    }

    /// <summary>
    /// The first match wins: a sale of 20 percent on a jewel pack hides the 2+1 text, and that in
    /// turn hides a purchase limit. An empty result makes Refresh hide the ribbon.
    /// </summary>
    string GetRibon() =>
        IAPManager.Instance.GetSalePercentage(offer.GetRealStoreItemID()) is > 0 and var sale ? $"{Phrase.Percent(sale)} {Locale.Text("SALE")}"
        : offer.IsCashJewel ? Locale.Text("2+1 이벤트")
        : offer.IsLimitPurchaseCount() ? Locale.Text("{0}회 한정", offer.GetRemainCanPurchaseCount())
        : "";

    /// <summary>
    /// Being free goes before a sale. In a sale, the old price stands in [s] tags before the
    /// current one.
    /// </summary>
    string GetPrice() => offer.IsFreeOnce() ? Locale.Text("{0}회 한정 무료", 1)
        : IAPManager.Instance.IsSale(offer.GetRealStoreItemID()) ? $"[s]{offer.GetOrgPrice()}[/s] {offer.GetPrice()}"
        : offer.GetPrice();

    /// <summary>
    /// The icon's centre is at 12 + 44 = 56, so the circles start at 32 and 60, with 8 units
    /// between them.
    /// </summary>
    Sprite AddCircle(int index)
    {
        const float gap = 8f;
        return Kit.NineSlice(Object,
            new Rect(12f + IconSize / 2f + (index == 0 ? -CircleSize - gap / 2f : gap / 2f), 12f + IconSize + 8f, CircleSize, CircleSize), "badge");
    }

    void AddCountdown() => remainProgress = Kit.ProgressBar(Object, new Rect(12f, 12f + IconSize + 6f, IconSize, 30f));

    void ShowCountdown()
    {
        // Just daily packages have the bar, as Build creates it for no other offer.
        if (remainProgress is null)
            return;
        bool isRunning = offer.PaysAgainAtMidnight;
        remainProgress.Object.SetActive(isRunning);
        if (!isRunning)
            return;
        remainProgress.Value = DataManager.Instance.userData.userSaveData.GetRemainProgressForGetDailyJewel();
        remainProgress.Text = DataManager.Instance.userData.userSaveData.GetRemainTimeForGetDailyJewel();
    }

    /// <summary>
    /// Places the cells in a single line, at x = 112, 188, 264 and so on, which leaves 22 units
    /// between them.
    /// </summary>
    void AddContents()
    {
        const float size = 54f, pitch = 76f, top = 62f;
        float x = TextX;
        foreach (AssetInfoClass asset in offer.GetPackageItemList())
        {
            MailBoxAssetItem cell = MailBoxAssetItem.Build(Object, x, top, size);
            cell.Object.GetRequiredComponent<ItemCell>().PutCountBelow();
            cell.Init(asset);
            x += pitch;
        }
    }

    void OnClick_Purchase() => store.BuyOrUse(offer);

    void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(icon.Object, offer.GetToolTip());
    }

    void OnClick_Help2()
    {
        SoundManager.PlayButtonClick();
        if (offer.IsDailyPackage)
            MessageBoxManager.Instance.Show(null, Kind.SimpleOK, Locale.Text("해당 아이템은 매일 메일로 지급되며, 첫 지급은 구매 후 바로 이루어집니다."));
        else
            ShowOdds(offer);
    }

    /// <summary>What a box can hold, as it comes.</summary>
    public static void ShowOdds(StoreInfo box)
    {
        // An offer with an id not listed here opens no window. Scrolls are shown without a
        // reinforce level being set, unlike the other items.
        ItemData items = ItemData.Instance;
        MessageBoxManager windows = MessageBoxManager.Instance;
        switch (box.GetStoreItemID())
        {
            case eStoreItemID.RandomBoxSWeapon30:
                windows.Show(null, Kind.RandomItemInfo, AsTheyCome(items.GetRandomWeaponListForCash(eItemQuality.S, worldMapItem: false)),
                    AsTheyCome(items.GetRandomWeaponListForCash(eItemQuality.S, worldMapItem: true)));
                break;
            case eStoreItemID.RandomBoxSArmor30:
                windows.Show(null, Kind.RandomItemInfo, AsTheyCome(items.GetRandomArmorListForChash(eItemQuality.S, worldMapItem: false)),
                    AsTheyCome(items.GetRandomArmorListForChash(eItemQuality.S, worldMapItem: true)));
                break;
            case eStoreItemID.RandomBoxSAccessory30:
                windows.Show(null, Kind.RandomItemInfo2, AsTheyCome(items.GetRandomAccessoryList(eItemQuality.S)));
                break;
            case eStoreItemID.RandomScrollBox:
                windows.Show(null, Kind.RandomItemInfo3, RandomBoxes.GetScrolls(0), RandomBoxes.GetScrolls(1), RandomBoxes.GetScrolls(2));
                break;
        }

        // Changes the items in the given list and returns that same list, so that the call can
        // stand directly in the arguments of Show.
        List<ItemInfo> AsTheyCome(List<ItemInfo> list)
        {
            foreach (ItemInfo item in list)
            {
                item.SetReinforceLevel(RandomBoxes.GetReinforceLevel(box.GetStoreItemID()));
                item.SetData();
            }
            return list;
        }
    }
}
