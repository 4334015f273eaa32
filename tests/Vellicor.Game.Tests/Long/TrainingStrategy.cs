using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>Makes heroes stronger: stars first, which multiply all the rest, then whatever silver, points, dust and a little gold can buy.</summary>
static class TrainingStrategy
{
    const int MostTouches = 200, PartOfGoldForSkills = 30, Step = 100, StarsToSaveFor = 3;

    /// <summary>Seconds of work until the next visit; nobody watches, so it is slow.</summary>
    const float Night = 28_000f;

    static DataManager Data => DataManager.Instance;
    static InventoryManager Bag => InventoryManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    static List<UserCharacterInfo> Party => Data.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse);

    /// <summary>Nothing else that jewels buy doubles a hero.</summary>
    public static bool IsSavingForStars => Party.Exists(hero => hero.GetGrade() < StarsToSaveFor);

    public static void Train(List<UserCharacterInfo> heroes)
    {
        foreach (UserCharacterInfo hero in (IsSavingForStars ? Party : heroes).OrderBy(hero => hero.GetGrade()))
            Promote(hero);
        RaisePower();
        TendQuests();
        SpendSilver();
        foreach (UserCharacterInfo hero in heroes.OrderBy(hero => hero.reinforceLevel))
            SpendRest(hero);
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: true);
    }

    static void Promote(UserCharacterInfo hero)
    {
        if (hero.IsHeroMaxGrade() || !Data.IsEnoughAsset(Gold, hero.GetPromotionAmount())
            || !ShoppingStrategy.Buy((hero.GetUpgradeMaterial(), hero.GetUpgradeMaterialCount()), isNeeded: IsSavingForStars)
            || !ShoppingStrategy.Buy((hero.GetUpgradeEssence(), hero.GetUpgradeEssenceCount())))
            return;
        Open(Kind.HeroPromotion, hero).GetRequiredComponent<HeroPromotion>().OnClick_Process();
        Windows.CloseAll();
    }

    static void RaisePower()
    {
        while (HeroLevelPowerUp.GetCost(Data.userData.GetLevelUpPower()).All(ShoppingStrategy.Buy) && TryPay(Open(Kind.HeroLevelPowerUp).GetComponentsInChildren<PriceButton>().First()))
        {
        }
        Windows.CloseAll();
    }

    /// <summary>Work that has paid for itself by tomorrow gets up to half of the silver; the rest is for the heroes.</summary>
    static void TendQuests()
    {
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: true);
        long budget = Data.GetAssetAmount(Silver) / 2;
        List<QuestItem> rows = [.. QuestUI.Instance.Object.GetComponentsInChildren<QuestItem>()];
        foreach (QuestItem row in rows)
            Begin(row, budget);
        foreach (QuestItem row in rows.OrderBy(row => SecondsToPay(row.GetQuestInfo())))
            for (QuestInfo quest = row.GetQuestInfo(); quest.isAuto && SecondsToPay(quest) < Night && quest.GetLevlUpNeedAmount(Step) <= budget;)
            {
                budget -= quest.GetLevlUpNeedAmount(Step);
                row.DoLevelUp(Step);
            }
    }

    static void Begin(QuestItem row, long budget)
    {
        QuestInfo quest = row.GetQuestInfo();
        if (!quest.isOpen && quest.GetQuestOpenAmount() <= budget)
            row.DoOpen();
        if (!quest.isOpen || quest.isAuto)
            return;
        if (quest.GetAutoQuestSilverAmount() <= budget)
            QuestUI.Instance.OnClick_AutoQuestGold();
        else
            QuestUI.Instance.OnClick_AutoQuestJewel();
    }

    /// <summary>Until the next level has brought its price.</summary>
    static float SecondsToPay(QuestInfo quest) =>
        (float)quest.GetLevlUpNeedAmount(1) / (quest.GetRewardAmount(1) - quest.GetRewardAmount(0)) * quest.GetQuestTime();

    /// <summary>Until no level can be paid any more, or until all are at their end.</summary>
    static void SpendSilver()
    {
        while (BuyHeroLevels())
        {
        }
    }

    /// <summary>The most that can be paid with one touch, for the hero who is behind.</summary>
    public static bool BuyHeroLevels()
    {
        if (!HeroUI.Instance.IsShow())
            MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: true);
        return HeroUI.Instance.Object.GetComponentsInChildren<HeroItem>().OrderBy(row => row.hero.level).Any(row => row.Object.GetComponentsInChildren<PriceButton>().Reverse().Any(TryPay));
    }

    /// <summary>Points, skills and dust are shared out evenly.</summary>
    static void SpendRest(UserCharacterInfo hero)
    {
        const int skills = 0, stats = 1;
        ItemInfo dust = ItemData.Instance.GetItem(eItemID.DustOfSoul)!;
        HeroUI.Instance.ShowHeroInfo(hero);
        foreach (eAssetType asset in (ReadOnlySpan<eAssetType>)[RebirthPoint, Gold, Item])
        {
            HeroInfoUI.Instance.OnChangedTab(0, asset == Item ? stats : skills);
            long budget = (asset == Item ? Bag.GetItemCount(dust) : Data.GetAssetAmount(asset)) / (asset == Gold ? PartOfGoldForSkills : 3);
            foreach (PriceButton button in HeroInfoUI.Instance.Object.GetComponentsInChildren<PriceButton>().Reverse().ToList())
                for (int i = 0; i < MostTouches && button.Asset == asset && button.Price is var price && price <= budget && TryPay(button); i++)
                    budget -= price;
        }
    }
}
