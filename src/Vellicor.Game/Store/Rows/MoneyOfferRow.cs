namespace Vellicor.Game;

/// <summary>
/// A row for an offer for money. Depending on the offer, it also shows the contents of a package, the time until a daily package pays again, or two circles
/// that tell whether the next purchase gives twice as many jewels.
/// </summary>
public sealed class MoneyOfferRow : Component
{
    public const float Pitch = 156f;
    const float Height = 148f, Padding = 12f, TextLeft = 112f, HelpButtonSize = 56f;
    const float IconSize = 88f, IconBottom = Padding + IconSize;
    const float ButtonWidth = 152f, ButtonHeight = 76f;
    const float RibbonWidth = 140f, RibbonHeight = 32f, RibbonTextPadding = 14f;
    const float CircleSize = 20f, CircleGap = 8f, DarkCircleOpacity = 0.25f;

    /// <summary>Seconds for which both of the <see cref="bonusCircles"/> shine after a purchase that has given twice as many jewels.</summary>
    const float BonusTime = 1f;

    // The method Build sets these fields when it creates the object.
    StoreUI store = null!;
    StoreInfo offer = null!;
    ItemCell offerCell = null!;
    Label titleLabel = null!, descriptionLabel = null!;
    Sprite ribbon = null!;
    Label ribbonLabel = null!;
    PriceButton buyButton = null!;

    /// <summary>
    /// The two circles below the icon. The first one shines when the next purchase gives twice as many jewels. Only packs of jewels have these circles. For all
    /// other offers, the array is empty.
    /// </summary>
    Sprite[] bonusCircles = [];

    /// <summary>How often the player had bought the offer when <see cref="bonusCircles"/> were last updated.</summary>
    int shownPurchaseCount;

    /// <summary>Whether both of the <see cref="bonusCircles"/> shine, because the last purchase has given twice as many jewels.</summary>
    bool areBothShining;

    /// <summary>The time until a running daily package pays again. Null for other offers.</summary>
    ProgressBar? nextPaymentBar;

    bool HasHelpButton => offer.CanShowContents() || offer.IsDailyPackage;

    internal static MoneyOfferRow Build(SceneObject list, float width, StoreUI store, StoreInfo offer)
    {
        var box = new Rect(0f, 0f, width, Height);
        Panel panel = Kit.Panel(list, "offer", box);
        panel.CanBeCulled = true;
        MoneyOfferRow row = panel.Object.AddComponent<MoneyOfferRow>();
        row.store = store;
        row.offer = offer;
        Kit.NineSlice(panel.Object, box, "row");

        float buttonLeft = width - ButtonWidth - Padding;
        row.BuildIcon();
        row.BuildTexts(buttonLeft);
        row.BuildRibbon(buttonLeft);
        row.BuildButton(buttonLeft);
        row.BuildExtras(buttonLeft);
        return row;
    }

    void BuildIcon()
    {
        offerCell = Kit.Cell(Object, Padding, Padding, IconSize, OnClick_Icon);
        offerCell.Show(new CellContent(offer.GetAtlas(), offer.GetSprite()));
    }

    void BuildTexts(float buttonLeft)
    {
        const float titleTop = 8f, descriptionTop = 38f, bottomMargin = 6f;
        const float descriptionHeight = Height - bottomMargin - descriptionTop;
        float titleWidth = buttonLeft - TextLeft - Padding;
        float descriptionWidth = HasHelpButton ? titleWidth - HelpButtonSize : titleWidth;

        var titleBox = new Rect(TextLeft, titleTop, titleWidth, descriptionTop - titleTop);
        titleLabel = Kit.Label(Object, titleBox, "", Theme.RowTitle);

        var descriptionBox = new Rect(TextLeft, descriptionTop, descriptionWidth, descriptionHeight);
        descriptionLabel = Kit.Label(Object, descriptionBox, "", Theme.Hint with { LineHeight = 1.15f }, fit: TextFit.Wrap);
        descriptionLabel.VerticalAlign = 0f;
    }

    /// <summary>Builds the ribbon above the button, for a sale or a limit of purchases.</summary>
    void BuildRibbon(float buttonLeft)
    {
        const float ribbonTop = 14f;
        const float ribbonEdge = 2f;
        float ribbonLeft = buttonLeft + (ButtonWidth - RibbonWidth) / 2f;
        ribbon = Kit.NineSlice(Object, new Rect(ribbonLeft, ribbonTop, RibbonWidth, RibbonHeight), "ribbon orange");

        var textBox = new Rect(RibbonTextPadding, 0f, RibbonWidth - 2f * RibbonTextPadding, RibbonHeight - ribbonEdge);
        TextStyle textStyle = Theme.Badge with { Size = 18f, Color = Theme.MainButton.Color };
        ribbonLabel = Kit.Label(ribbon.Object, textBox, "", textStyle, TextAlign.Centre);
    }

    void BuildButton(float left)
    {
        var buttonBox = new Rect(left, Height - ButtonHeight - Padding, ButtonWidth, ButtonHeight);
        buyButton = Kit.PriceButton(Object, buttonBox, "구매", eAssetType.Cash, 0, OnClick_Purchase);
        buyButton.KitButton.MarkWhile(() => StoreUI.ShouldMark(offer));
    }

    /// <summary>Builds the parts that only some offers have.</summary>
    void BuildExtras(float buttonLeft)
    {
        const float gapBelowIcon = 6f;
        const float progressBarHeight = 30f;
        if (offer.IsDailyPackage)
            nextPaymentBar = Kit.ProgressBar(Object, new Rect(Padding, IconBottom + gapBelowIcon, IconSize, progressBarHeight));
        if (HasHelpButton)
        {
            var helpBox = new Rect(buttonLeft - HelpButtonSize - Padding, Height - HelpButtonSize - Padding, HelpButtonSize, HelpButtonSize);
            Kit.SquareButton(Object, helpBox, "question", OnClick_Help);
        }
        if (offer.IsCashJewel)
            BuildBonusCircles();
        if (offer.GetStoreItemID() == eStoreItemID.MonthlyPackage)
            BuildPackageContents();
    }

    /// <summary>Builds the two circles below the icon that tell whether the next purchase gives twice as many jewels.</summary>
    void BuildBonusCircles()
    {
        float iconCentre = Padding + IconSize / 2f;
        float firstX = iconCentre - CircleGap / 2f - CircleSize;
        float secondX = iconCentre + CircleGap / 2f;
        bonusCircles = [BuildCircle(firstX), BuildCircle(secondX)];
        shownPurchaseCount = offer.totalPurchaseCount;
    }

    Sprite BuildCircle(float x)
    {
        const float gapBelowIcon = 8f;
        return Kit.NineSlice(Object, new Rect(x, IconBottom + gapBelowIcon, CircleSize, CircleSize), "badge");
    }

    void BuildPackageContents()
    {
        const float cellSize = 54f, pitch = 76f, top = 62f;
        float x = TextLeft;
        foreach (AssetInfoClass asset in offer.GetPackageContents())
        {
            RewardCell cell = RewardCell.Build(Object, x, top, cellSize);
            cell.Object.GetRequiredComponent<ItemCell>().PutCountBelow();
            cell.Init(asset);
            x += pitch;
        }
    }

    /// <summary>Updates the row. Hides it if the player has reached the offer's limit of purchases.</summary>
    internal void RefreshOrHide()
    {
        if (!Object.ActiveSelf)
            return;
        if (!offer.IsBelowPurchaseLimit())
        {
            Object.SetActive(false);
            return;
        }
        titleLabel.Text = offer.GetTitle();
        descriptionLabel.Text = GetDescription();
        ribbonLabel.Text = GetRibbonText();
        ribbon.Object.SetActive(ribbonLabel.Text.Length > 0);
        UpdateButton();
        UpdateNextPaymentBar();
        UpdateBonusCircles();
    }

    void UpdateButton()
    {
        bool isBuyable = offer.IsBuyableNow();
        bool canPay = offer.IsFreeOnce() || IAPManager.Instance.CanPay(offer.GetProduct());
        buyButton.SetPrice(GetPriceText());
        buyButton.IsPayable = isBuyable && canPay;
        buyButton.KitButton.IsClickableWhenDisabled = isBuyable;
    }

    /// <summary>
    /// Updates the two circles below the icon. The first one shines if the next purchase gives twice as many jewels. After such a purchase, both shine for a
    /// moment.
    /// </summary>
    void UpdateBonusCircles()
    {
        if (bonusCircles is not [Sprite firstCircle, Sprite secondCircle])
            return;
        bool wasJustBought = offer.totalPurchaseCount > shownPurchaseCount;
        shownPurchaseCount = offer.totalPurchaseCount;
        bool isNextPurchaseDoubled = offer.IsNextPurchaseDoubled;
        // Every second purchase gives twice as many jewels. So if the next one doesn't, the last one did.
        bool wasJustDoubled = wasJustBought && !isNextPurchaseDoubled;
        if (wasJustDoubled)
            LetBothShineForAMoment();

        firstCircle.Color = GetCircleColor(isShining: areBothShining || isNextPurchaseDoubled);
        secondCircle.Color = GetCircleColor(isShining: areBothShining);
    }

    void LetBothShineForAMoment()
    {
        areBothShining = true;
        CallAfter(BonusTime, StopShining);
    }

    static Color GetCircleColor(bool isShining) => isShining ? Color.White : Color.White.WithOpacity(DarkCircleOpacity);

    void StopShining()
    {
        areBothShining = false;
        UpdateBonusCircles();
    }

    string GetDescription()
    {
        string? requirement = offer.GetRequirement();
        if (requirement is not null)
            return requirement;
        if (offer.GetStoreItemID() == eStoreItemID.MonthlyPackage)
            return offer.IsBuyableNow() ? "" : Phrase.NameAndValue(Locale.Text("재구매 남은 시간"), offer.GetTimeToRepurchase());

        string text = offer.GetDescription();
        if (offer.IsCashJewel)
        {
            bool givesFreePackNow = offer.IsNextPurchaseDoubled;
            string bonusText = givesFreePackNow ? "이번 구매 시 2+1 혜택이 적용됩니다." : "2번 구매 시 2+1 혜택이 적용됩니다.";
            string bonus = Locale.Text(bonusText);
            if (!offer.IsNextBonusFromEventGift)
                bonus = Phrase.WithNote(bonus, Locale.Text("매월 1일과 {0}일에 초기화", StoreData.SecondHalfDay));
            text += $"\r\n* {bonus}";
        }
        string secondText = offer.GetAdditionalDescription();
        if (secondText.Length > 0)
            text += $"\r\n{secondText}";
        string packageTime = offer.GetDailyPackageRemainTime();
        if (packageTime.Length > 0)
            text += $"\r\n{packageTime}";
        return text;
    }

    /// <summary>The text on the ribbon: the sale, the bonus for every second purchase, or the limit of purchases. Empty for no ribbon.</summary>
    string GetRibbonText()
    {
        int salePercentage = IAPManager.Instance.GetSalePercentage(offer.GetProduct());
        if (salePercentage > 0)
            return $"{Phrase.Percent(salePercentage)} {Locale.Text("SALE")}";
        if (offer.IsCashJewel)
            return Locale.Text("2+1 이벤트");
        return offer.HasPurchaseLimit() ? Locale.Text("{0}회 한정", offer.GetRemainingPurchases()) : "";
    }

    string GetPriceText()
    {
        if (offer.IsFreeOnce())
            return Locale.Text("{0}회 한정 무료", 1);
        bool isInSale = IAPManager.Instance.IsReduced(offer.GetProduct());
        return isInSale ? $"[s]{offer.GetPriceWithoutSale()}[/s] {offer.GetPriceText()}" : offer.GetPriceText();
    }

    /// <summary>Shows the time until the daily package pays again, if the player has it.</summary>
    void UpdateNextPaymentBar()
    {
        if (nextPaymentBar is null)
            return;
        bool paysAgain = offer.PaysAgainAtMidnight;
        nextPaymentBar.Object.SetActive(paysAgain);
        if (!paysAgain)
            return;
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        nextPaymentBar.Value = save.GetRemainProgressForGetDailyJewel();
        nextPaymentBar.Text = save.GetRemainTimeForGetDailyJewel();
    }

    void OnClick_Purchase() => store.BuyOrUse(offer);

    void OnClick_Icon()
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(offerCell.Object, offer.GetToolTip());
    }

    void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        if (offer.IsDailyPackage)
            WindowManager.Instance.Show(caller: null, eWindowType.SimpleOK, Locale.Text("해당 아이템은 매일 메일로 지급되며, 첫 지급은 구매 후 바로 이루어집니다."));
        else
            ShowPossibleContents(offer);
    }

    /// <summary>Opens the window with all items that a random box can contain.</summary>
    public static void ShowPossibleContents(StoreInfo box)
    {
        ItemData items = ItemData.Instance;
        WindowManager windows = WindowManager.Instance;
        switch (box.GetStoreItemID())
        {
            case eStoreItemID.RandomBoxSWeapon30:
                List<ItemInfo> raidWeapons = items.GetWeaponsOfMoneyBoxes(eItemQuality.S, fromWorldMap: false);
                List<ItemInfo> dungeonWeapons = items.GetWeaponsOfMoneyBoxes(eItemQuality.S, fromWorldMap: true);
                windows.Show(caller: null, eWindowType.RandomItemInfoTwoLists, ReinforceAsInBox(raidWeapons, box), ReinforceAsInBox(dungeonWeapons, box));
                break;
            case eStoreItemID.RandomBoxSArmor30:
                List<ItemInfo> raidArmor = items.GetArmorOfMoneyBoxes(eItemQuality.S, fromWorldMap: false);
                List<ItemInfo> dungeonArmor = items.GetArmorOfMoneyBoxes(eItemQuality.S, fromWorldMap: true);
                windows.Show(caller: null, eWindowType.RandomItemInfoTwoLists, ReinforceAsInBox(raidArmor, box), ReinforceAsInBox(dungeonArmor, box));
                break;
            case eStoreItemID.RandomBoxSAccessory30:
                windows.Show(caller: null, eWindowType.RandomItemInfoOneList, ReinforceAsInBox(items.GetAllAccessories(eItemQuality.S), box));
                break;
            case eStoreItemID.RandomScrollBox:
                List<ItemInfo> lowScrolls = RandomBoxes.GetScrolls(grade: 0);
                List<ItemInfo> middleScrolls = RandomBoxes.GetScrolls(grade: 1);
                List<ItemInfo> highScrolls = RandomBoxes.GetScrolls(grade: 2);
                windows.Show(caller: null, eWindowType.RandomItemInfoThreeLists, lowScrolls, middleScrolls, highScrolls);
                break;
        }
    }

    /// <summary>Gives the items the reinforce level that items from this box have, and returns them.</summary>
    static List<ItemInfo> ReinforceAsInBox(List<ItemInfo> items, StoreInfo box)
    {
        foreach (ItemInfo item in items)
            RandomBoxes.ReinforceAsInBox(item, box.GetStoreItemID());
        return items;
    }
}
