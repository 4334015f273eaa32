using Vellicor.Testing;
using static Vellicor.Game.Tests.WindowActions;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Keeps the heroes in the best gear: the poorest piece is always the next one. Of two equal pieces comes a better one, or of one and dear
/// stones.
/// </summary>
static class EquipmentStrategy
{
    /// <summary>Seconds that somebody stands at the anvil who has a quarter of an hour.</summary>
    const double Patience = 100.0;

    const int LevelForJewels = 10, PiecesToTheEnd = 10;

    static InventoryManager Bag => InventoryManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    static RuneInventoryManager Runes => RuneInventoryManager.Instance;

    static IEnumerable<ItemInfo> WornBy(List<UserCharacterInfo> heroes) => heroes.SelectMany(hero => hero.GetCharacterItemList().OfType<ItemInfo>());

    public static void EquipBestItems(IEnumerable<UserCharacterInfo> heroes)
    {
        foreach (UserCharacterInfo hero in heroes)
            foreach (var (item, slot) in Advisor.Instance.GetBetterGear(hero))
                hero.EquipFromBag(item, slot);
    }

    /// <summary>A rune helps all heroes at once. The best ones get the places.</summary>
    public static void EquipBestRunes()
    {
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: true);
        ShoppingStrategy.BuyRuneSlot();
        while (Bag.GetItemDataList().Where(item => item.IsRune()).MaxBy(rune => rune.GetItemBattlePower()) is { } best)
        {
            if (!Runes.IsFullInventory())
            {
                Move(best, "장착");
                continue;
            }
            ItemInfo worst = Runes.GetItemDataList().MinBy(rune => rune.GetItemBattlePower())!;
            if (Bag.IsFullInventory() || worst.GetItemBattlePower() >= best.GetItemBattlePower())
                return;
            Move(worst, "장착 해제");
        }

        static void Move(ItemInfo rune, string button)
        {
            InventoryUI.Instance.ShowItemInfo(rune);
            ClickButton(DetailItemInfo.Instance.Object, button);
        }
    }

    public static void ImproveItems(Headless play, List<UserCharacterInfo> heroes)
    {
        double end = play.World.ElapsedTime.TotalSeconds + Patience;
        bool isBusy = true;
        while (isBusy)
        {
            isBusy = false;
            List<ItemInfo> worn = [.. WornBy(heroes), .. Runes.GetItemDataList()];
            foreach (ItemInfo item in worn.OrderBy(item => (item.itemQuality, !item.IsRune(), item.reinforceLevel)))
                if (play.World.ElapsedTime.TotalSeconds < end)
                    isBusy |= ImproveItems(play, item);
        }
        Open(Kind.UpgradeLimitReinforceLevel);
        Windows.CloseAll();
    }

    static bool ImproveItems(Headless play, ItemInfo item) => item.CanItemPromotion() && !item.IsMaxItemQuality() ? Upgrade(play, item) : Reinforce(play, item);

    /// <summary>One attempt at a piece of the best grade; all others are raised to their end at once.</summary>
    static bool Reinforce(Headless play, ItemInfo item)
    {
        if (!Reinforcing.CanBeReinforced(item) || !Reinforcing.GetMaterials(item).All(ShoppingStrategy.Buy))
            return false;
        if (!item.IsMaxItemQuality())
        {
            foreach (var (material, count) in Reinforcing.GetMaterials(item))
                ShoppingStrategy.Buy((material, PiecesToTheEnd * count));
            Windows.Show(null, Kind.ContinuityReinforce, item, false);
            ContinuityReinforce run = TopWindow.GetRequiredComponent<ContinuityReinforce>();
            run.OnClick_Button();
            while (run.IsRunning)
                play.Step(0.5f);
            Windows.CloseAll();
            return true;
        }
        Windows.Show(null, Kind.ItemReinforce, item, false);
        if (item.IsMaxItemQuality() && item.reinforceLevel >= LevelForJewels)
            ClickButton("최대");
        TopWindow.GetRequiredComponent<ItemReinforceWindow>().OnClick_Reinforce();
        while (Windows.IsShowMessageBox(Kind.ReinforceProgress))
            play.Step(0.5f);
        Windows.CloseAll();
        return true;
    }

    /// <summary>Stones for the highest grade are dear: as long as there is another piece, that one is made equal instead.</summary>
    static bool Upgrade(Headless play, ItemInfo item)
    {
        if (Bag.GetSynthesisItemList(item) is [_, ..] && ShoppingStrategy.Buy(Upgrading.GetSynthesisCost(item)))
        {
            Open(Kind.ItemSynthesis, item).GetComponentsInChildren<KitButton>().First(button => button.Icon?.SpriteName == "plus").Button.Click();
            ClickButton("선택");
            ClickButton("합성");
        }
        else if (item.itemQuality == eItemQuality.A && SpareFor(item) is { } spare)
            return ImproveItems(play, spare);
        else if (ShoppingStrategy.Buy(Upgrading.GetPromotionCost(item)))
        {
            Open(Kind.ItemPromotion, item);
            ClickButton("승급");
        }
        else
            return false;
        play.Step(2f);
        Windows.CloseAll();
        return true;
    }

    /// <summary>A piece of the bag that can be made as good as this one, and isn't yet.</summary>
    static ItemInfo? SpareFor(ItemInfo item)
    {
        return Bag.GetItemDataList().FindAll(other => !other.itemLock && IsOfKind(other) && CanReach(other))
            .MaxBy(other => (int)other.itemQuality * 10 + other.reinforceLevel);

        bool IsOfKind(ItemInfo other) => (item.IsRune(), item.IsWeapon(), item.IsArmor(), item.IsAccessory())
            == (other.IsRune(), other.IsWeapon(), other.IsArmor(), other.IsAccessory());

        bool CanReach(ItemInfo other) => other.itemQuality < item.itemQuality || other.itemQuality == item.itemQuality && !other.CanItemPromotion();
    }

    /// <summary>
    /// Takes apart what nobody wears: the best, whose essence is dear, and what is much poorer than all that is worn. Of the rest, better pieces
    /// can be made.
    /// </summary>
    public static void DismantlePoorItems(List<UserCharacterInfo> heroes)
    {
        eItemQuality poorest = WornBy(heroes).Min(item => item.itemQuality);
        DataManager.SaveItemSellOption([true, false, true, true, true, false]);
        DataManager.SaveItemSellSimpleQualityOption([.. Enum.GetValues<eItemQuality>().Take(4).Select(quality => quality == eItemQuality.S || quality < poorest - 1)]);
        Open<ItemSell>(Kind.ItemSell).OnClick_Sell();
        if (Windows.IsShowMessageBox(Kind.SimpleConfirm))
            Windows.OnClick_Confirm();
        Windows.CloseAll();
    }

    /// <summary>Of what only gear takes that nobody wears any more, something better is made.</summary>
    public static void ConvertMaterials(List<UserCharacterInfo> heroes)
    {
        eItemQuality poorest = WornBy(heroes).Min(item => item.itemQuality);
        for (eItemQuality quality = eItemQuality.C; quality < poorest; quality++)
        {
            foreach (ConvertItem row in Open(Kind.ItemConvert, ItemData.Instance.GetItem(eItemID.Essence, quality)).GetComponentsInChildren<ConvertItem>().ToList())
                if (row.Object.GetComponentsInChildren<PriceButton>().Last() is var all && all.Price <= DataManager.Instance.GetAssetAmount(eAssetType.Gold) / 4)
                    TryPay(all);
            Windows.CloseAll();
        }
    }
}
