namespace Vellicor.Game;

/// <summary>What every button with a price does: the price goes and the goods come in one step, so that no save can part them.</summary>
public static class Payment
{
    /// <summary>Takes the price. When it is short, a window tells so and nothing is taken. The goods have to follow at once.</summary>
    /// <param name="showPlusIcon">That window has a way to where the asset comes from.</param>
    public static bool TryTakePrice(iMessageBox? caller, eAssetType asset, long price, bool showPlusIcon = true)
    {
        if (!CheckAffordable(caller, asset, price, showPlusIcon))
            return false;
        DataManager.Instance.UpdateAsset(asset, -price);
        return true;
    }

    /// <summary>Takes the price, gives what it is for, and saves both.</summary>
    public static bool TryBuy(iMessageBox? caller, eAssetType asset, long price, Action give, bool showPlusIcon = true)
    {
        if (!TryTakePrice(caller, asset, price, showPlusIcon))
            return false;
        give();
        DataManager.Instance.SaveNow();
        return true;
    }

    /// <summary>Asks before it buys. The texts are source texts.</summary>
    /// <param name="caller">Hears whether it was bought; by then the goods are there.</param>
    /// <param name="paysLater">The goods are still to come: whoever brings them takes the price.</param>
    /// <param name="value">Put into the message.</param>
    public static void AskToBuy(iMessageBox? caller, eAssetType asset, long price, string title, string message, string ok, Action give, bool paysLater = false, object? value = null) =>
        MessageBoxManager.Instance.Show(caller, eMessageBoxType.NeedAssetQuestion,
            new NeedAssetQuestionInfo(Locale.Text(title), asset, price, Locale.Text(message, value), Locale.Text("취소"), Locale.Text(ok), give, paysLater));

    public static bool CheckAffordable(iMessageBox? caller, eAssetType asset, long price, bool showPlusIcon = true)
    {
        if (DataManager.Instance.IsEnoughAsset(asset, price))
            return true;
        MessageBoxManager.Instance.Show(caller, eMessageBoxType.NotEnoughAssetConfirm, asset, price, showPlusIcon);
        return false;
    }

    /// <summary>All of a price in materials is there.</summary>
    public static bool CanPay(params (ItemInfo Item, int Count)[] price) =>
        Array.TrueForAll(price, need => iItemContainer.GetContainer(need.Item).IsEnoughItem(need.Item, need.Count));

    /// <summary>The same; a window tells what is short.</summary>
    public static bool CheckAffordable(iMessageBox? caller, params (ItemInfo Item, int Count)[] price)
    {
        foreach (var (item, count) in price)
            if (!CanPay((item, count)))
            {
                MessageBoxManager.Instance.Show(caller, eMessageBoxType.NotEnoughItemConfirm, item, count);
                return false;
            }
        return true;
    }

    /// <summary>Takes a price in materials: all of it, or nothing when something is short.</summary>
    public static bool TryTakePrice(iMessageBox? caller, params (ItemInfo Item, int Count)[] price)
    {
        if (!CheckAffordable(caller, price))
            return false;
        foreach (var (item, count) in price)
            iItemContainer.GetContainer(item).ConsumeItem(item, count);
        return true;
    }

    /// <summary>Shows a price. The button is green only while it can be paid; otherwise a touch still tells what is missing.</summary>
    /// <param name="isOffered">False when there is nothing to buy, whatever the player has.</param>
    /// <param name="isReady">Whether everything is there that the deed takes beside its price.</param>
    public static void ShowPrice(this PriceButton button, eAssetType asset, long price, bool isOffered = true, Func<bool>? isReady = null)
    {
        if (button.Price != price || button.Asset != asset)
            button.SetPrice(asset, price);
        ShowPrice(button, isOffered, isReady);
    }

    /// <summary>The same with a material as the price.</summary>
    public static void ShowPrice(this PriceButton button, ItemInfo material, long count, bool isOffered = true, Func<bool>? isReady = null)
    {
        button.SetPrice(material, count);
        ShowPrice(button, isOffered, isReady);
    }

    /// <summary>Call it once the next level is offered: where there is none, the button says so and names no price.</summary>
    /// <param name="caption">For the levels before, translated.</param>
    /// <param name="last">Source text.</param>
    public static void ShowLimitReached(this PriceButton button, bool isLast, string caption, string last = "최대")
    {
        button.Button.Caption!.Text = isLast ? Locale.Text(last) : caption;
        if (isLast)
            button.SetPrice("-");
    }

    static void ShowPrice(PriceButton button, bool isOffered, Func<bool>? isReady)
    {
        button.Button.Button.IsClickableWhenDisabled = isOffered;
        if (isOffered)
            button.EnableWhilePayable(isReady);
        else
            button.IsPayable = false;
    }

    /// <summary>Raises a skill for gold. False when it can't rise so far, or when the gold is short.</summary>
    public static bool TryBuyLevels(this SkillData skill, iMessageBox? caller, int levels)
    {
        if (!skill.CanLevelUp(levels) || !TryTakePrice(caller, eAssetType.Gold, skill.GetLevelUpCost(levels)))
            return false;
        skill.DoIncreaseLevel(levels);
        MissionManager.Instance.TryComplete(eMissionID.HeroSkillLevelUp);
        return true;
    }
}
