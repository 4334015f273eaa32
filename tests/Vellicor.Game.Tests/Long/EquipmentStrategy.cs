using static Vellicor.Game.Tests.WindowActions;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>
/// How a simulated player improves equipment: always the poorest item first. An item reaches the next grade by being fused with an equal one,
/// or by a promotion, which costs expensive stones.
/// </summary>
static class EquipmentStrategy
{
    /// <summary>Seconds after which the player stops improving items. A visit takes a quarter of an hour.</summary>
    const double MaxImprovingTime = 100.0;

    /// <summary>From this reinforcement on, an item of the best grade is reinforced with as many jewels as possible, which raise the chance.</summary>
    const int MinLevelForJewels = 10;

    /// <summary>Materials are bought for this many attempts before an item is reinforced up to its maximum.</summary>
    const int AttemptsToMaxLevel = 10;

    static InventoryManager Bag => InventoryManager.Instance;
    static WindowManager Windows => WindowManager.Instance;
    static RuneInventoryManager Runes => RuneInventoryManager.Instance;

    static IEnumerable<ItemInfo> GetEquippedItems(List<Hero> heroes) =>
        heroes.SelectMany(hero => hero.GetWornItems().OfType<ItemInfo>());

    public static void EquipBestItems(IEnumerable<Hero> heroes)
    {
        foreach (Hero hero in heroes)
        {
            foreach (var (item, slot) in Advisor.Instance.GetBetterGear(hero))
                hero.EquipFromBag(item, slot);
        }
    }

    /// <summary>Puts the runes with the highest battle power into the rune slots. A rune helps all heroes at once.</summary>
    public static void EquipBestRunes()
    {
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: true);
        ShoppingStrategy.BuyRuneSlot();
        while (FindBestRuneInBag() is { } bestRune)
        {
            if (!Runes.IsFull())
            {
                ClickRuneButton(bestRune, Captions.Equip);
                continue;
            }

            ItemInfo worstEquippedRune = Runes.GetItems().MinBy(rune => rune.GetItemBattlePower())!;
            if (Bag.IsFull() || worstEquippedRune.GetItemBattlePower() >= bestRune.GetItemBattlePower())
                return;
            ClickRuneButton(worstEquippedRune, Captions.Unequip);
        }
    }

    static ItemInfo? FindBestRuneInBag() => Bag.GetItems().Where(item => item.IsRune()).MaxBy(rune => rune.GetItemBattlePower());

    static void ClickRuneButton(ItemInfo rune, string caption)
    {
        ItemDetails.Instance.Show(rune);
        ClickButton(ItemDetails.Instance.Object, caption);
    }

    /// <summary>Improves the heroes' items and the equipped runes until nothing more can be paid or the time is over.</summary>
    public static void ImproveItems(Headless game, List<Hero> heroes)
    {
        double endTime = game.World.ElapsedTime.TotalSeconds + MaxImprovingTime;
        bool hasImprovedAny = true;
        while (hasImprovedAny)
        {
            hasImprovedAny = false;
            List<ItemInfo> equippedItems = [.. GetEquippedItems(heroes), .. Runes.GetItems()];
            foreach (ItemInfo item in equippedItems.OrderBy(item => (item.itemQuality, !item.IsRune(), item.reinforceLevel)))
            {
                if (game.World.ElapsedTime.TotalSeconds < endTime)
                    hasImprovedAny |= ImproveItem(game, item);
            }
        }

        // This window is only opened to check that it can be shown.
        Open(Kind.ReinforceLimit);
        CloseWindows();
    }

    /// <returns>Whether the item, or another one that it can be fused with, was improved.</returns>
    static bool ImproveItem(Headless game, ItemInfo item)
    {
        bool canReachNextGrade = item.IsMaxReinforceLevel() && !item.IsMaxItemQuality();
        return canReachNextGrade ? RaiseGrade(game, item) : Reinforce(game, item);
    }

    /// <summary>Reinforces an item of the best grade once, and every other item up to the maximum of its grade.</summary>
    static bool Reinforce(Headless game, ItemInfo item)
    {
        if (!Reinforcing.CanBeReinforced(item) || !Reinforcing.GetMaterials(item).All(ShoppingStrategy.BuyMaterial))
            return false;
        if (item.IsMaxItemQuality())
            ReinforceOnce(game, item);
        else
            ReinforceToMaxLevel(game, item);
        CloseWindows();
        return true;
    }

    static void ReinforceOnce(Headless game, ItemInfo item)
    {
        Windows.Show(null, Kind.ItemReinforce, item, false);
        if (item.reinforceLevel >= MinLevelForJewels)
            ClickButton(Captions.Max);
        TopWindow.GetRequiredComponent<ItemReinforceWindow>().OnClick_Reinforce();
        while (Windows.IsTopWindow(Kind.ReinforceProgress))
            game.Step(0.5f);
    }

    static void ReinforceToMaxLevel(Headless game, ItemInfo item)
    {
        foreach (var (material, count) in Reinforcing.GetMaterials(item))
            ShoppingStrategy.BuyMaterial((material, AttemptsToMaxLevel * count));
        Windows.Show(null, Kind.RepeatedReinforcing, item, false);
        RepeatedReinforcing window = TopWindow.GetRequiredComponent<RepeatedReinforcing>();
        window.StartOrStopAttempts();
        while (window.IsRunning)
            game.Step(0.5f);
    }

    /// <summary>
    /// Raises an item to the next grade. The stones for the promotion to the best grade are expensive, so another item is first made equal to this one
    /// and then fused with it, if the bag contains a suitable item.
    /// </summary>
    static bool RaiseGrade(Headless game, ItemInfo item)
    {
        bool canFuse = Bag.GetItemsForSynthesis(item).Count > 0 && ShoppingStrategy.BuyMaterial(Upgrading.GetSynthesisCost(item));
        if (canFuse)
        {
            SceneObject window = Open(Kind.ItemSynthesis, item);
            Captions.FindIconButton(window, "plus").Button.Click();
            ClickButton(Captions.Choose);
            ClickButton(Captions.Synthesize);
        }
        else
        {
            ItemInfo? itemToFuse = item.itemQuality == eItemQuality.A ? FindItemToFuse(item) : null;
            if (itemToFuse is not null)
                return ImproveItem(game, itemToFuse);
            if (!ShoppingStrategy.BuyMaterial(Upgrading.GetPromotionCost(item)))
                return false;
            Open(Kind.ItemPromotion, item);
            ClickButton(Captions.PromoteItem);
        }
        game.Step(2f);
        CloseWindows();
        return true;
    }

    /// <summary>Finds the best item of the bag that can be made equal to the given item, and isn't equal yet.</summary>
    static ItemInfo? FindItemToFuse(ItemInfo item)
    {
        return Bag.GetItems().FindAll(candidate => !candidate.itemLock && IsOfSameKind(candidate) && CanBecomeEqual(candidate))
            .MaxBy(candidate => (int)candidate.itemQuality * 10 + candidate.reinforceLevel);

        bool IsOfSameKind(ItemInfo candidate) => GetKind(candidate) == GetKind(item);

        bool CanBecomeEqual(ItemInfo candidate)
        {
            bool isOfLowerGrade = candidate.itemQuality < item.itemQuality;
            return isOfLowerGrade || candidate.itemQuality == item.itemQuality && !candidate.IsMaxReinforceLevel();
        }
    }

    static (bool, bool, bool, bool) GetKind(ItemInfo item) => (item.IsRune(), item.IsWeapon(), item.IsArmor(), item.IsAccessory());

    /// <summary>
    /// Dismantles items of the bag that no hero wears. Those of the best grade bring valuable essence. Those that are at least two grades poorer than
    /// everything that the heroes wear are useless. The rest is kept, because better items can be made of it.
    /// </summary>
    public static void DismantlePoorItems(List<Hero> heroes)
    {
        eItemQuality poorestQuality = GetEquippedItems(heroes).Min(item => item.itemQuality);
        ChooseKindsToDismantle(FilterKinds.Runes, FilterKinds.Weapons, FilterKinds.Armour, FilterKinds.Accessories);
        ChooseGradesToDismantle([.. Enum.GetValues<eItemQuality>().Where(quality => quality == eItemQuality.S || quality < poorestQuality - 1)]);
        Open<BagDismantling>(Kind.BagDismantling).OnClick_Dismantle();
        if (Windows.IsTopWindow(Kind.SimpleConfirm))
            Windows.OnClick_Confirm();
        CloseWindows();
    }

    /// <summary>Converts the essence of grades that no equipped item has any more, as long as a conversion costs at most a quarter of the gold.</summary>
    public static void ConvertMaterials(List<Hero> heroes)
    {
        eItemQuality poorestQuality = GetEquippedItems(heroes).Min(item => item.itemQuality);
        for (eItemQuality quality = eItemQuality.C; quality < poorestQuality; quality++)
        {
            SceneObject window = Open(Kind.ItemConvert, ItemData.Instance.GetItem(eItemID.Essence, quality));
            foreach (ConversionRow row in window.GetComponentsInChildren<ConversionRow>().ToList())
            {
                PriceButton convertAllButton = row.Object.GetComponentsInChildren<PriceButton>().Last();
                if (convertAllButton.Price <= CountOwned(eAssetType.Gold) / 4)
                    TryPay(convertAllButton);
            }
            CloseWindows();
        }
    }
}
