namespace Vellicor.Game;

/// <summary>The automatic level-up, which is bought by the hour: heroes rise by one level each, in the order of their positions.</summary>
public sealed partial class HeroData
{
    /// <summary>Seconds between two automatic level-ups.</summary>
    const float SecondsBetweenLevels = 0.1f;

    /// <summary>
    /// The automatic level-up spends the player's silver on levels for heroes. It saves some silver to open the next quest, if the automatic quests can earn
    /// the missing silver within this number of seconds.
    /// </summary>
    const long SecondsToLookAhead = 900;

    float secondsSinceLastLevel;

    /// <summary>The silver that is saved for the next quest. Null while none is saved.</summary>
    long? silverSavedForQuest;

    const int BeforeFirstHero = int.MinValue;

    /// <summary>
    /// The automatic level-up raises one hero after another. This is the sort rank of the hero whose turn was last, or <see cref="BeforeFirstHero"/>.
    /// </summary>
    int rankOfPreviousHero = BeforeFirstHero;

    /// <summary>
    /// Whether all heroes in the party have the highest level. They can only rise again after a rebirth, or with an artifact that raises this limit.
    /// </summary>
    public bool HasWholePartyMaxLevel => heroList.TrueForAll(hero => !hero.IsInParty || hero.HasMaxLevel());

    static bool IsAutoLevelUpActive =>
        GameManager.Instance.GetCurrentGameType() != eGameType.Raid && BuffManager.Instance.GetBoosterIcon(eBuffMenuType.AutoLevelUp).IsEnabled();

    /// <summary>
    /// Whether the player is told when he can open a quest. During the beginner's missions no tab is marked, so only the missions about quests tell him.
    /// </summary>
    static bool IsPlayerToldAboutQuests =>
        MissionManager.Instance.AreAllMissionsDone() || MissionManager.Instance.GetCurrentMissionID() is eMissionID.QuestOpen or eMissionID.ReQuestOpen;

    /// <summary>
    /// Raises the next hero by a level if there is enough silver. Called in each step of a battle. Raids are excluded, because their screen doesn't show
    /// the player's silver.
    /// </summary>
    public void UpdateAutoLevelUp()
    {
        if (!IsAutoLevelUpActive)
        {
            StopSavingForQuest();
            return;
        }
        bool isWaiting = secondsSinceLastLevel < SecondsBetweenLevels;
        if (isWaiting)
        {
            secondsSinceLastLevel += World.Current.DeltaTime;
            return;
        }

        secondsSinceLastLevel = 0f;
        Hero? hero = FindNextHero(rankOfPreviousHero) ?? FindNextHero(BeforeFirstHero);
        if (hero is null)
            return;

        // It is the next hero's turn when this one has got a level, or has the highest one. Without enough silver, the same hero is tried again.
        bool isTurnOver = hero.HasMaxLevel() || TryBuyLevel(hero);
        if (isTurnOver)
            rankOfPreviousHero = hero.GetSortRank(Formation.InUse);
    }

    void StopSavingForQuest() => silverSavedForQuest = null;

    /// <summary>Lets the automatic level-up begin with the first hero again.</summary>
    public void ResetAutoLevelUp() => rankOfPreviousHero = BeforeFirstHero;

    /// <summary>
    /// Buys a level for the hero. If the next quest can be opened soon, and the player will be told so, some silver is saved for it, and only the other silver is
    /// spent.
    /// </summary>
    /// <returns>False when there isn't enough silver for the level.</returns>
    bool TryBuyLevel(Hero hero)
    {
        QuestData quests = DataManager.Instance.userData.questData;
        long silver = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        long questPrice = quests.questList.Find(quest => !quest.isOpen)?.GetOpenPrice() ?? 0;

        long silverFromAutomaticQuests = quests.GetTotalOfflineSilver(SecondsToLookAhead);
        bool isNextQuestFarAway = questPrice - silver > silverFromAutomaticQuests;
        if (!isNextQuestFarAway && IsPlayerToldAboutQuests)
            return TryBuyLevelAndSaveForQuest(hero, silver, questPrice);

        StopSavingForQuest();
        return hero.TryBuyLevels(1);
    }

    /// <summary>
    /// Buys a level for the hero, and saves as much silver for the next quest as the level costs. So half of the new silver is saved, and the other half is
    /// spent on levels. An open quest earns silver, which lets the heroes rise faster.
    /// </summary>
    /// <returns>False when there isn't enough silver for both.</returns>
    bool TryBuyLevelAndSaveForQuest(Hero hero, long silver, long questPrice)
    {
        long levelPrice = hero.GetLevelPrice(1);
        long savedSilver = GetSilverSavedSoFar(silver, questPrice);
        long missingSilver = questPrice - savedSilver;
        long silverToSaveNow = Math.Min(levelPrice, missingSilver);
        bool canPayBoth = silver - savedSilver - silverToSaveNow >= levelPrice;
        silverSavedForQuest = canPayBoth ? savedSilver + silverToSaveNow : savedSilver;
        return canPayBoth && hero.TryBuyLevels(1);
    }

    /// <summary>
    /// The silver that automatic level-ups must not spend, because it is saved to open the next quest. When the saving begins, all of the player's silver
    /// counts as saved, up to the quest's price.
    /// </summary>
    long GetSilverSavedSoFar(long silver, long questPrice)
    {
        if (silver >= questPrice)
            return questPrice;
        bool isSavingJustBeginning = silverSavedForQuest is null;
        return isSavingJustBeginning ? silver : Math.Min(silverSavedForQuest!.Value, silver);
    }

    /// <summary>The hero of the party whose sort rank follows the given one. Null after the last hero.</summary>
    Hero? FindNextHero(int previousRank)
    {
        Hero? nextHero = null;
        foreach (Hero hero in heroList)
        {
            if (!hero.IsInParty)
                continue;
            int rank = hero.GetSortRank(Formation.InUse);
            bool isCloser = nextHero is null || rank < nextHero.GetSortRank(Formation.InUse);
            if (rank > previousRank && isCloser)
                nextHero = hero;
        }
        return nextHero;
    }
}
