using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>
/// How a simulated player makes heroes stronger: stars first, because they multiply all other values, then everything that silver, rebirth points,
/// soul dust and a little gold can buy.
/// </summary>
static class TrainingStrategy
{
    /// <summary>The highest number of clicks on one button. Without a limit, a button that never gets too expensive would be clicked for ever.</summary>
    const int MaxClicks = 200;

    /// <summary>Each hero's skills get a thirtieth of the gold that is left.</summary>
    const int GoldDivisor = 30;

    /// <summary>Each hero gets a third of the rebirth points and of the soul dust that are left.</summary>
    const int DefaultDivisor = 3;

    /// <summary>The number of quest levels that one click buys.</summary>
    const int QuestLevelsPerClick = 100;

    /// <summary>The player saves jewels until each hero of the party has this many stars.</summary>
    const int WantedStars = 3;

    /// <summary>Seconds that quests work until the next visit. That is less than the hours between two visits, because quests are slower while nobody plays.</summary>
    const float QuestTimeUntilNextVisit = 28_000f;

    static DataManager Data => DataManager.Instance;
    static InventoryManager Bag => InventoryManager.Instance;
    static WindowManager Windows => WindowManager.Instance;

    static List<Hero> Party => Data.userData.heroData.GetAllocatedHeroList(Formation.InUse);

    /// <summary>Whether a hero of the party lacks stars. Nothing else that jewels can buy doubles a hero's power.</summary>
    public static bool IsSavingForStars => Party.Exists(hero => hero.GetGrade() < WantedStars);

    public static void Train(List<Hero> heroes)
    {
        List<Hero> heroesToPromote = IsSavingForStars ? Party : heroes;
        foreach (Hero hero in heroesToPromote.OrderBy(hero => hero.GetGrade()))
            Promote(hero);
        RaisePowerOfLevels();
        ImproveQuests();
        while (BuyHeroLevels())
        {
        }
        foreach (Hero hero in heroes.OrderBy(hero => hero.reinforceLevel))
            ImproveSkillsAndStats(hero);
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: true);
    }

    /// <summary>Gives a hero the next star, if the player can pay for it.</summary>
    static void Promote(Hero hero)
    {
        if (hero.IsHeroMaxGrade() || !Data.IsEnoughAsset(Gold, hero.GetPromotionPrice()))
            return;
        if (!ShoppingStrategy.BuyMaterial((hero.GetUpgradeMaterial(), hero.GetUpgradeMaterialCount()), isNeeded: IsSavingForStars))
            return;
        if (!ShoppingStrategy.BuyMaterial((hero.GetUpgradeEssence(), hero.GetUpgradeEssenceCount())))
            return;
        Open(Kind.HeroPromotion, hero).GetRequiredComponent<HeroPromotion>().OnClick_Promote();
        CloseWindows();
    }

    /// <summary>Raises the power that all heroes get from each level, as often as the player can pay for it.</summary>
    static void RaisePowerOfLevels()
    {
        while (HeroLevelPowerUp.GetCost(Data.userData.GetLevelUpPower()).All(ShoppingStrategy.BuyMaterial))
        {
            PriceButton button = Open(Kind.HeroLevelPowerUp).GetComponentsInChildren<PriceButton>().First();
            if (!TryPay(button))
                break;
        }
        CloseWindows();
    }

    /// <summary>Spends up to half of the silver on quests that earn their price until the next visit. The other half is left for the heroes.</summary>
    static void ImproveQuests()
    {
        MainMenu.Instance.ShowMenu(eMainMenu.Quest, reload: true);
        long budget = Data.GetAssetAmount(Silver) / 2;
        List<QuestRow> rows = [.. QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>()];
        foreach (QuestRow row in rows)
            OpenQuest(row, budget);

        foreach (QuestRow row in rows.OrderBy(row => GetSecondsToEarnPrice(row.GetQuest())))
        {
            QuestInfo quest = row.GetQuest();
            while (quest.isAuto && GetSecondsToEarnPrice(quest) < QuestTimeUntilNextVisit && quest.GetLevelPrice(QuestLevelsPerClick) <= budget)
            {
                budget -= quest.GetLevelPrice(QuestLevelsPerClick);
                row.TryLevelUp(QuestLevelsPerClick);
            }
        }
    }

    /// <summary>Opens a quest, and lets it repeat by itself.</summary>
    static void OpenQuest(QuestRow row, long budget)
    {
        QuestInfo quest = row.GetQuest();
        if (!quest.isOpen && quest.GetOpenPrice() <= budget)
            row.OpenQuest();
        if (!quest.isOpen || quest.isAuto)
            return;
        if (quest.GetAutomationPriceInSilver() <= budget)
            QuestUI.Instance.AutomateForSilver();
        else
            QuestUI.Instance.AutomateForJewels();
    }

    /// <summary>Seconds until the additional reward of a quest's next level has brought in the price of that level.</summary>
    static float GetSecondsToEarnPrice(QuestInfo quest) =>
        (float)quest.GetLevelPrice(1) / (quest.GetRewardWithoutBonuses(1) - quest.GetRewardWithoutBonuses(0)) * quest.GetQuestTime();

    /// <summary>Buys as many levels as one click allows, for the hero with the lowest level that can get any.</summary>
    /// <returns>Whether any level was bought.</returns>
    public static bool BuyHeroLevels()
    {
        if (!HeroUI.Instance.IsListShown())
            MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: true);
        IEnumerable<HeroRow> rows = HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().OrderBy(row => row.hero.level);
        // The last button of a row buys the most levels.
        return rows.Any(row => row.Object.GetComponentsInChildren<PriceButton>().Reverse().Any(TryPay));
    }

    /// <summary>Spends a part of the rebirth points and the gold on a hero's skills, and a part of the soul dust on the hero's stats.</summary>
    static void ImproveSkillsAndStats(Hero hero)
    {
        const int skillTab = 0;
        const int statTab = 1;
        ItemInfo soulDust = ItemData.Instance.GetItem(eItemID.DustOfSoul)!;
        HeroUI.Instance.ShowHeroInfo(hero);
        foreach (eAssetType asset in (ReadOnlySpan<eAssetType>)[RebirthPoint, Gold, Item])
        {
            bool isDust = asset == Item;
            HeroInfoUI.Instance.OnChangedTab(0, isDust ? statTab : skillTab);
            long availableAmount = isDust ? Bag.GetItemCount(soulDust) : Data.GetAssetAmount(asset);
            long budget = availableAmount / (asset == Gold ? GoldDivisor : DefaultDivisor);
            foreach (PriceButton button in HeroInfoUI.Instance.Object.GetComponentsInChildren<PriceButton>().Reverse().ToList())
                budget -= ClickWithinBudget(button, asset, budget);
        }
    }

    /// <summary>Clicks a button until its price is too high for the budget.</summary>
    /// <returns>The amount that was spent.</returns>
    static long ClickWithinBudget(PriceButton button, eAssetType asset, long budget)
    {
        long spentAmount = 0;
        for (int i = 0; i < MaxClicks && button.Asset == asset; i++)
        {
            long price = button.Price;
            if (price > budget - spentAmount || !TryPay(button))
                break;
            spentAmount += price;
        }
        return spentAmount;
    }
}
