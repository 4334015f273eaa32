namespace Vellicor.Game;

/// <summary>The automatic level-up, which is bought by the hour: heroes rise by one level each, in the order of their positions.</summary>
public sealed partial class HeroData
{
    /// <summary>Seconds between two levels.</summary>
    const float SecondsBetweenLevels = 0.1f;

    /// <summary>Silver is saved for the next quest if the open quests earn the rest of the price within this time, in seconds.</summary>
    const long SavingTime = 900;

    /// <summary>Seconds since the last level-up.</summary>
    float secondsSinceLastLevel;

    /// <summary>The silver that is saved for the next quest. Null while none is saved.</summary>
    long? silverForQuest;

    const int BeforeFirstHero = int.MinValue;

    /// <summary>The sorting number of the hero who rose last, or <see cref="BeforeFirstHero"/>.</summary>
    int positionOfLastRaisedHero = BeforeFirstHero;

    /// <summary>Whether no hero in the party can rise any more, unless after a rebirth or with an artifact.</summary>
    public bool HasWholePartyMaxLevel => heroList.TrueForAll(hero => !hero.IsInParty || hero.HasMaxLevel());

    /// <summary>
    /// Raises the next hero by a level if there is enough silver. Called in each step of a battle. Raids are excluded, because their screen doesn't show
    /// the player's silver.
    /// </summary>
    public void UpdateAutoLevelUp()
    {
        bool isActive = GameManager.Instance.GetCurrentGameType() != eGameType.Raid && BuffManager.Instance.GetBoosterIcon(eBuffMenuType.AutoLevelUp).IsEnabled();
        if (!isActive)
        {
            silverForQuest = null;
            return;
        }
        bool isWaiting = secondsSinceLastLevel < SecondsBetweenLevels;
        if (isWaiting)
        {
            secondsSinceLastLevel += World.Current.DeltaTime;
            return;
        }

        secondsSinceLastLevel = 0f;
        Hero? hero = FindNextHero(positionOfLastRaisedHero) ?? FindNextHero(BeforeFirstHero);
        if (hero is null)
            return;

        // The next hero follows when this one has a new level, or can't rise any more. Without enough silver, the same hero is tried again.
        bool isDone = hero.HasMaxLevel() || TryBuyLevel(hero);
        if (isDone)
            positionOfLastRaisedHero = hero.GetSortRank(Formation.InUse);
    }

    bool TryBuyLevel(Hero hero) => TryKeepSilverForQuest(hero.GetLevelPrice(1)) && hero.TryBuyLevels(1);

    /// <summary>Begins with the first hero again.</summary>
    public void ResetAutoLevelUp() => positionOfLastRaisedHero = BeforeFirstHero;

    /// <summary>
    /// Saves a part of the silver for the next quest, if the quest can be opened soon. Then half of the new silver is saved, and the other half is spent on
    /// levels. An open quest earns silver, which lets the heroes rise faster.
    /// </summary>
    /// <returns>Whether the silver that isn't saved pays for a level.</returns>
    bool TryKeepSilverForQuest(long levelPrice)
    {
        QuestData quests = DataManager.Instance.userData.questData;
        long silver = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        long questPrice = quests.questList.Find(quest => !quest.isOpen)?.GetOpenPrice() ?? 0;

        bool isQuestFarAway = questPrice - silver > quests.GetTotalOfflineSilver(SavingTime);
        if (isQuestFarAway)
        {
            silverForQuest = null;
            return true;
        }

        long savedSilver = GetSilverSavedSoFar(silver, questPrice);
        long missingSilver = questPrice - savedSilver;
        long silverToSaveWithLevel = Math.Min(levelPrice, missingSilver);
        bool canPayLevel = silver - savedSilver - silverToSaveWithLevel >= levelPrice;
        if (canPayLevel)
            savedSilver += silverToSaveWithLevel;
        silverForQuest = savedSilver;
        return canPayLevel;
    }

    /// <summary>
    /// The part of the player's silver that automatic level-ups must not spend, because it is being saved for the next quest. When the saving begins, that is
    /// all silver that the player has.
    /// </summary>
    long GetSilverSavedSoFar(long silver, long questPrice)
    {
        if (silver >= questPrice)
            return questPrice;
        bool isSavingJustBeginning = silverForQuest is null;
        return isSavingJustBeginning ? silver : Math.Min(silverForQuest!.Value, silver);
    }

    /// <summary>The hero of the party with the smallest sorting number above the given one.</summary>
    Hero? FindNextHero(int previousPosition)
    {
        Hero? nextHero = null;
        foreach (Hero hero in heroList)
        {
            if (!hero.IsInParty)
                continue;
            int position = hero.GetSortRank(Formation.InUse);
            bool isCloser = nextHero is null || position < nextHero.GetSortRank(Formation.InUse);
            if (position > previousPosition && isCloser)
                nextHero = hero;
        }
        return nextHero;
    }
}
