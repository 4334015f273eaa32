namespace Vellicor.Game;

/// <summary>
/// Purchases in the game. The price is subtracted and the goods are added in the same step, so that no save can contain only one of both changes.
/// </summary>
public static class Payment
{
    /// <summary>Subtracts a price. The caller must hand out the goods at once. If the player can't pay, a window says so, and nothing is subtracted.</summary>
    /// <param name="offersShop">Whether this window has a button that opens the place where the player can get more of the asset.</param>
    public static bool TryPay(iWindowListener? caller, eAssetType asset, long price, bool offersShop = true)
    {
        if (!RequireAffordable(caller, asset, price, offersShop))
            return false;
        DataManager.Instance.UpdateAsset(asset, -price);
        return true;
    }

    /// <summary>Subtracts a price, hands out the goods and saves. If the player can't pay, a window says so, and nothing happens.</summary>
    /// <param name="giveGoods">Hands out the goods.</param>
    public static bool TryBuy(iWindowListener? caller, eAssetType asset, long price, Action giveGoods, bool offersShop = true)
    {
        if (!TryPay(caller, asset, price, offersShop))
            return false;
        giveGoods();
        DataManager.Instance.SaveNow();
        return true;
    }

    /// <summary>Asks the player whether to buy something, and then buys it. All texts are in Korean, from which they are translated.</summary>
    /// <param name="caller">The window that is told the answer, after the player has got the goods.</param>
    /// <param name="isPaidOnDelivery">Whether the goods come later. Then the price is subtracted together with them.</param>
    /// <param name="valueInMessage">The value for {0} in the message.</param>
    public static void AskToBuy(iWindowListener? caller, eAssetType asset, long price, string title, string message, string ok, Action giveGoods, bool isPaidOnDelivery = false, object? valueInMessage = null) =>
        WindowManager.Instance.Show(caller, eWindowType.NeedAssetQuestion,
            new NeedAssetQuestionInfo(Locale.Text(title), asset, price, Locale.Text(message, valueInMessage), Locale.Text("취소"), Locale.Text(ok), giveGoods, isPaidOnDelivery));

    /// <summary>Whether the player can pay a price. If not, a window says so.</summary>
    public static bool RequireAffordable(iWindowListener? caller, eAssetType asset, long price, bool offersShop = true)
    {
        if (DataManager.Instance.IsEnoughAsset(asset, price))
            return true;
        WindowManager.Instance.Show(caller, eWindowType.NotEnoughAssetConfirm, asset, price, offersShop);
        return false;
    }

    public static bool CanPay(params (ItemInfo Item, int Count)[] price) =>
        Array.TrueForAll(price, need => iItemContainer.GetContainer(need.Item).IsEnoughItem(need.Item, need.Count));

    /// <summary>Whether the player has all materials of a price. If not, a window names the first one that is short.</summary>
    public static bool RequireAffordable(iWindowListener? caller, params (ItemInfo Item, int Count)[] price)
    {
        foreach (var (item, count) in price)
            if (!CanPay((item, count)))
            {
                WindowManager.Instance.Show(caller, eWindowType.NotEnoughItemConfirm, item, count);
                return false;
            }
        return true;
    }

    /// <summary>Removes the materials of a price. If one is short, a window says so, and nothing is removed.</summary>
    public static bool TryPay(iWindowListener? caller, params (ItemInfo Item, int Count)[] price)
    {
        if (!RequireAffordable(caller, price))
            return false;
        foreach (var (item, count) in price)
            iItemContainer.GetContainer(item).ConsumeItem(item, count);
        return true;
    }

    /// <summary>Shows a price on a button. The button is green while the player can pay; otherwise a touch says what is missing.</summary>
    /// <param name="isOffered">Whether there is something to buy at all. Otherwise the button takes no touch.</param>
    /// <param name="isReady">Whether all other conditions of the purchase are met.</param>
    public static void ShowPrice(this PriceButton button, eAssetType asset, long price, bool isOffered = true, Func<bool>? isReady = null)
    {
        if (button.Price != price || button.Asset != asset)
            button.SetPrice(asset, price);
        ShowPrice(button, isOffered, isReady);
    }

    public static void ShowPrice(this PriceButton button, ItemInfo material, long count, bool isOffered = true, Func<bool>? isReady = null)
    {
        button.SetPrice(material, count);
        ShowPrice(button, isOffered, isReady);
    }

    /// <summary>
    /// Shows a caption on a button. At the highest level, says "Max" in place of the caption and the price. Call it after ShowPrice.
    /// </summary>
    /// <param name="caption">The caption below the highest level, already translated.</param>
    /// <param name="koreanLimitCaption">The Korean caption at the highest level.</param>
    public static void ShowCaptionOrLimit(this PriceButton button, bool hasMaxLevel, string caption, string koreanLimitCaption = "최대")
    {
        button.KitButton.Caption!.Text = hasMaxLevel ? Locale.Text(koreanLimitCaption) : caption;
        if (hasMaxLevel)
            button.SetPrice("-");
    }

    /// <summary>
    /// Shows in place of a price that the player must clear a stage first. The button is disabled, but a touch still counts, so that its handler can explain
    /// this.
    /// </summary>
    public static void ShowRequiredStage(this PriceButton button, int stage)
    {
        button.SetPrice(Locale.Text("{0} 스테이지", stage.ToNumberFormat()));
        button.IsPayable = false;
        button.KitButton.IsClickableWhenDisabled = true;
    }

    static void ShowPrice(PriceButton button, bool isOffered, Func<bool>? isReady)
    {
        button.KitButton.IsClickableWhenDisabled = isOffered;
        if (isOffered)
            button.EnableWhilePayable(isReady);
        else
            button.IsPayable = false;
    }

    /// <summary>Raises a skill for gold. Returns false when the skill can't rise by this number of levels or the player can't pay.</summary>
    public static bool TryBuyLevels(this SkillData skill, iWindowListener? caller, int levels)
    {
        if (!skill.CanLevelUp(levels))
            return false;
        if (!TryPay(caller, eAssetType.Gold, skill.GetLevelUpCost(levels)))
            return false;

        skill.IncreaseLevel(levels);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroSkillLevelUp);
        return true;
    }
}
