using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>This part of the class estimates whether the party would win at the dungeon's highest level.</summary>
public sealed partial class DungeonInfo
{
    /// <summary>The boss's attack, stamina, defence and magic defence at <see cref="measuredLevel"/>.</summary>
    long[] bossStats = [];

    int measuredLevel;

    /// <summary>
    /// The level for which the player should use a ticket. It is the highest level if the party is likely to win there, and otherwise the level below,
    /// which can be swept without a battle. 0 if the party is too weak for the first level.
    /// </summary>
    public int BestLevelForTicket => IsLikelyToWin ? maxClearLevel : maxClearLevel - 1;

    bool IsLikelyToWin
    {
        get
        {
            if (PartyStrength < neededStrength)
                return false;
            UpdateBossStats();
            return GetAdvantage(Party, bossStats) >= row.SafeAdvantage;
        }
    }

    /// <summary>The heroes that the player has deployed.</summary>
    static List<Hero> Party => DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);

    static long PartyStrength => Strength.GetStrength(Party, eUserInfoType.Normal);

    /// <summary>Called after a defeat at the highest level. The party needs to become clearly stronger before the game recommends this level again.</summary>
    public void RaiseNeededStrengthAfterDefeat()
    {
        long strengthInDefeat = PartyStrength;
        long noticeableDifference = strengthInDefeat / Advisor.ClearGainDivisor;
        neededStrength = Math.Max(neededStrength, strengthInDefeat + noticeableDifference);
    }

    /// <summary>
    /// How many times a party could kill a boss before it falls, if both sides only exchanged ordinary hits and the boss hit one hero at a time. Skills change
    /// that, so a battle needs more than 1: <see cref="Row.SafeAdvantage"/> was measured in battles of many different parties.
    /// </summary>
    /// <param name="bossStats">The boss's attack, stamina, defence and magic defence.</param>
    internal static float GetAdvantage(List<Hero> party, long[] bossStats)
    {
        if (party.Count == 0)
            return 0f;

        float damage = party.Sum(hero => GetDamageToBoss(hero, bossStats));
        float[] hitsToFall = [.. party.Select(hero => CountHitsToFall(hero, bossStats)).Order()];
        // The hero in the middle stands for all. A single one with much more stamina can't save the others.
        float hitsToFallOfParty = hitsToFall[party.Count / 2] * party.Count;
        return damage * hitsToFallOfParty / bossStats[(int)Stamina];
    }

    /// <summary>Measures the boss's stats again if the highest level has changed.</summary>
    void UpdateBossStats()
    {
        if (measuredLevel == maxClearLevel)
            return;
        measuredLevel = maxClearLevel;
        bossStats = UnitManager.Instance.GetDungeonBossStats(this, maxClearLevel);
    }

    /// <summary>The damage of a hero's ordinary hit on the boss.</summary>
    static float GetDamageToBoss(Hero hero, long[] bossStats)
    {
        bool isMagic = Util.GetUnitClass(hero.unitID) == eUnitClass.Mage;
        long armor = bossStats[(int)(isMagic ? MagicDefence : Defence)];
        return SubtractArmor(GetStat(hero, Attack), armor);
    }

    /// <summary>The number of the boss's ordinary hits after which a hero falls.</summary>
    static float CountHitsToFall(Hero hero, long[] bossStats)
    {
        float averageArmor = (GetStat(hero, Defence) + GetStat(hero, MagicDefence)) / 2f;
        float damage = SubtractArmor(bossStats[(int)Attack], Unit.HeroArmorRatio * averageArmor);
        return GetStat(hero, Stamina) / damage;
    }

    static float SubtractArmor(float attack, float armor) => MathF.Max(attack - armor, attack * Unit.MinDamageRatio);

    static float GetStat(Hero hero, eStatType stat) => hero.GetTotalStatLongValue(stat, eUserInfoType.Normal);
}
