namespace Vellicor.Game;

/// <summary>Levelling that was bought by the hour: one level at a time, hero after hero in the order of their places.</summary>
public sealed partial class UserCharacterData
{
    const float AUTO_LEVEL_UP_DELAY = 0.1f;
    const int Ladder = -1;

    /// <summary>Seconds away, in which quests bring as much as in five minutes of play.</summary>
    const long Soon = 900;

    float sumTime;

    /// <summary>Silver for the next quest: at first all that lies there.</summary>
    long saved = long.MaxValue;

    /// <summary>The place of the hero that rose last.</summary>
    int lastPlace = int.MinValue;

    /// <summary>Nobody who fights can rise any more, unless by a rebirth or an artifact.</summary>
    public bool IsAtLimitLevel => characterList.TrueForAll(hero => !hero.IsInParty || hero.IsOverLimitLevel());

    /// <summary>On each step of a battle. It waits at the hero for whom the silver doesn't suffice yet, and rests in raids: nobody sees there what it spends.</summary>
    public void UpdateAutoLevelUp()
    {
        if (GameManager.Instance.GetCurrentGameType() == eGameType.Raid || !BuffManager.Instance.GetBuffItem(eBuffMenuType.AutoLevelUp).IsEnable())
        {
            saved = long.MaxValue;
            return;
        }
        if (sumTime < AUTO_LEVEL_UP_DELAY)
        {
            sumTime += World.Current.DeltaTime;
            return;
        }
        sumTime = 0f;
        // A hero at its limit is passed over.
        if ((FindNext(lastPlace) ?? FindNext(int.MinValue)) is { } hero && (hero.IsOverLimitLevel() || CanSpare(hero.GetAmountForLevelUp(1)) && hero.BuyLevels(1)))
            lastPlace = hero.GetPositionValue(Ladder);
    }

    /// <summary>The first hero is next.</summary>
    public void ResetAutoLevelUp() => lastPlace = int.MinValue;

    /// <summary>
    /// The next quest's price stays where it lies: heroes rise faster with it. While the other quests bring the rest of it soon, as much stays
    /// as goes into levels: the heroes get their half even if the player spends the other one on something else.
    /// </summary>
    bool CanSpare(long price)
    {
        QuestData quests = DataManager.Instance.userData.questData;
        long silver = DataManager.Instance.GetAssetAmount(eAssetType.Silver), next = quests.questList.Find(quest => !quest.isOpen)?.GetQuestOpenAmount() ?? 0;
        if (next - silver > quests.GetTotalOfflineSilver(Soon))
        {
            saved = long.MaxValue;
            return true;
        }
        saved = silver >= next ? next : Math.Min(saved, silver);
        long share = Math.Min(price, next - saved);
        if (silver - saved - share < price)
            return false;
        saved += share;
        return true;
    }

    UserCharacterInfo? FindNext(int after)
    {
        UserCharacterInfo? next = null;
        foreach (UserCharacterInfo hero in characterList)
            if (hero.GetUnitPosition(Ladder) != eUnitPosition.None && hero.GetPositionValue(Ladder) > after
                && (next is null || hero.GetPositionValue(Ladder) < next.GetPositionValue(Ladder)))
                next = hero;
        return next;
    }
}
