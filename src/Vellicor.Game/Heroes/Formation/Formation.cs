using static Vellicor.Protocol.eUnitJob;

namespace Vellicor.Game;

/// <summary>
/// The positions of the heroes in a team, as the player edits them. The heroes only get their new positions when <see cref="Apply"/> is called.
/// </summary>
public sealed class Formation
{
    public const int PositionCount = 9;

    /// <summary>
    /// The indices of the player's formations in saves. The first three names mislead: the player chooses one of these formations, and it is used in all
    /// battles except those on islands.
    /// </summary>
    public const int AllBattles = 0, Stages = 1, PvP = 2, Island = 3;

    /// <summary>Most methods that expect the index of a formation also accept this value. It stands for the formation that the player uses now.</summary>
    public const int InUse = -1;

    /// <summary>
    /// The order in which automatic placement gives heroes their positions, by job. Sturdy heroes come first, because the first positions are in front.
    /// </summary>
    internal static readonly eUnitJob[] JobOrder = [WarriorTanker, Knight, WarriorDealer, Assassin, eUnitJob.Buffer, Healer, DarkMage, Mage, eUnitJob.Range];

    /// <summary>The heroes by position. An empty position has null.</summary>
    readonly Hero?[] heroes = new Hero?[PositionCount];

    static UserData Player => DataManager.Instance.userData;

    public int Index { get; private set; }

    /// <summary>The hero at a position, or null.</summary>
    /// <param name="position">0 to 8. In saves, these are <see cref="eUnitPosition.A"/> to I.</param>
    public Hero? this[int position] => heroes[position];

    public bool CanApply() => Array.Exists(heroes, hero => hero is not null);

    /// <summary>Whether the player already uses exactly this formation, so that applying it would change nothing.</summary>
    public bool IsApplied
    {
        get
        {
            bool isInUse = Index == Island || Index == Player.userSaveData.teamFormatinoIndex;
            if (!isInUse)
                return false;

            List<Hero> allHeroes = Player.heroData.GetHeroList();
            return allHeroes.TrueForAll(hero => hero.GetUnitPosition(Index) == FindPosition(hero));
        }
    }

    public bool HasHero(Hero hero) => Array.IndexOf(heroes, hero) >= 0;

    public long GetBattlePower() => SaturatingMath.Sum(heroes.OfType<Hero>(), GetPower);

    /// <summary>How many of the player's heroes could still fill an empty position.</summary>
    public int ForgottenHeroCount
    {
        get
        {
            int emptyPositions = heroes.Count(hero => hero is null);
            int unplacedHeroes = Player.heroData.GetPurchasedHeroList(sort: false, Index).Count(hero => !HasHero(hero));
            return Math.Min(emptyPositions, unplacedHeroes);
        }
    }

    /// <summary>Replaces the shown heroes by those of a saved formation, so that the player can edit it. Changes that haven't been applied are lost.</summary>
    public void Load(int index)
    {
        Index = index;
        Array.Clear(heroes);
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(index))
        {
            int position = ToPositionIndex(hero.GetUnitPosition(index));
            bool isPositionFree = heroes[position] is null;
            if (isPositionFree)
                heroes[position] = hero;
        }
    }

    /// <summary>Puts a hero at a position. A hero that had another position leaves it.</summary>
    /// <param name="hero">Null empties the position.</param>
    public void SetHero(Hero? hero, int position)
    {
        if (hero is not null)
        {
            int previousPosition = Array.IndexOf(heroes, hero);
            if (previousPosition >= 0)
                heroes[previousPosition] = null;
        }
        heroes[position] = hero;
    }

    /// <summary>Replaces all heroes by the strongest ones that the player owns.</summary>
    public void PlaceStrongestHeroes()
    {
        IEnumerable<Hero> strongestHeroes = Player.heroData.GetPurchasedHeroList(sort: false, Index)
            .OrderByDescending(GetPower)
            .Take(PositionCount);
        Array.Clear(heroes);
        int position = 0;
        foreach (Hero hero in strongestHeroes.OrderBy(hero => Array.IndexOf(JobOrder, hero.GetJob())))
        {
            heroes[position] = hero;
            position++;
        }
    }

    /// <summary>Saves the position of each hero, and makes this formation the one that the player uses.</summary>
    public void Apply()
    {
        bool isIslandTeam = Index == Island;
        if (!isIslandTeam)
            SaveAsFormationInUse();
        ClearSavedPositions();

        for (int position = 0; position < PositionCount; position++)
        {
            Hero? hero = heroes[position];
            if (hero is null)
                continue;
            if (isIslandTeam)
                ResetLevelAndLeaveOtherFormations(hero);
            SetPosition(hero, Index, ToSavedPosition(position));
        }

        if (!isIslandTeam)
            ChoosePortraitHero();
    }

    void SaveAsFormationInUse() => Player.userSaveData.teamFormatinoIndex = Index;

    void ClearSavedPositions()
    {
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(Index))
            SetPosition(hero, Index, eUnitPosition.None);
    }

    /// <summary>
    /// Prepares a hero for the islands' team: resets the hero to level 1, and removes the hero from all other formations. The one that the player uses now
    /// needn't be changed, because its heroes can't join the islands' team.
    /// </summary>
    static void ResetLevelAndLeaveOtherFormations(Hero hero)
    {
        hero.ResetLevel();
        for (int index = 0; index < Island; index++)
            if (index != Player.userSaveData.teamFormatinoIndex)
                SetPosition(hero, index, eUnitPosition.None);
    }

    /// <summary>The hero's position in this formation, or None if the hero isn't in it.</summary>
    eUnitPosition FindPosition(Hero hero)
    {
        int position = Array.IndexOf(heroes, hero);
        return position < 0 ? eUnitPosition.None : ToSavedPosition(position);
    }

    /// <summary>The value by which saves know a position.</summary>
    /// <param name="position">0 to 8.</param>
    static eUnitPosition ToSavedPosition(int position) => eUnitPosition.A + position;

    /// <summary>The index, 0 to 8, of a position from a save.</summary>
    static int ToPositionIndex(eUnitPosition savedPosition) => savedPosition - eUnitPosition.A;

    /// <summary>The hero's battle power where this formation fights. Runes don't count on the islands.</summary>
    long GetPower(Hero hero) => hero.GetTotalBattlePower(Index == Island ? eUserInfoType.Island : eUserInfoType.Normal);

    /// <summary>
    /// Chooses the hero who represents the player. This is the same hero as before if he is in the formation, and otherwise the formation's first
    /// hero.
    /// </summary>
    void ChoosePortraitHero()
    {
        List<Hero> placedHeroes = Player.heroData.GetAllocatedHeroList(Index);
        UserSaveData save = Player.userSaveData;
        Hero? previousPortraitHero = placedHeroes.Find(hero => (int)hero.unitID == save.representationHeroID);
        Hero portraitHero = previousPortraitHero ?? placedHeroes[0];
        save.representationHeroID = (int)portraitHero.unitID;
        eUnitPosition portraitPosition = portraitHero.GetUnitPosition(Index);
        save.representationHeroIndex = (int)portraitPosition;
    }

    public static void SetPosition(Hero hero, int formationIndex, eUnitPosition position)
    {
        switch (formationIndex)
        {
            case AllBattles: hero.allPosition = position; break;
            case Stages: hero.stagePosition = position; break;
            case PvP: hero.pvpPosition = position; break;
            default: hero.islandPosition = position; break;
        }
    }
}
