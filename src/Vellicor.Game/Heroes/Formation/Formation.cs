using static Vellicor.Protocol.eUnitJob;

namespace Vellicor.Game;

/// <summary>
/// Who stands where. A formation is edited here and written into the heroes only when the player applies it.
/// </summary>
public sealed class Formation
{
    public const int PositionCount = 9;

    /// <summary>The indexes of the formations, as saves have them. The player uses one of the first three; the islands' team is apart.</summary>
    public const int AllBattles = 0, Stages = 1, PvP = 2, Island = 3;

    /// <summary>Stands for the index that a player's save names.</summary>
    public const int InUse = -1;

    /// <summary>The sturdy ones in front.</summary>
    internal static readonly eUnitJob[] JobOrder = [WarriorTanker, Knight, WarriorDelaer, Assassin, eUnitJob.Buffer, Healer, DarkMage, Mage, eUnitJob.Range];

    readonly UserCharacterInfo?[] heroes = new UserCharacterInfo?[PositionCount];

    static UserData player => DataManager.Instance.userData;

    public int Index { get; private set; }

    /// <summary>Place A is 0.</summary>
    public UserCharacterInfo? this[int place] => heroes[place];

    public bool CanApply() => Array.Exists(heroes, hero => hero is not null);

    /// <summary>The same heroes stand in the same places already, and nobody else fights.</summary>
    public bool IsApplied => (Index == Island || Index == player.userSaveData.teamFormatinoIndex)
        && player.userCharacterData.GetCharacterList().TrueForAll(hero => hero.GetUnitPosition(Index) == eUnitPosition.A + Array.IndexOf(heroes, hero));

    public bool IsHeroInPosition(UserCharacterInfo hero) => Array.IndexOf(heroes, hero) >= 0;
    public long GetBattlePower() => SaturatingMath.Sum(heroes.OfType<UserCharacterInfo>(), GetPower);

    /// <summary>Somebody owned stands beside a free place.</summary>
    public bool HasRoomForUnplacedHero => Array.Exists(heroes, hero => hero is null)
        && player.userCharacterData.GetPurchasedCharacterList(sort: false, Index).Exists(hero => !IsHeroInPosition(hero));

    /// <summary>Forgets what was not applied.</summary>
    public void Load(int index)
    {
        Index = index;
        Array.Clear(heroes);
        foreach (UserCharacterInfo hero in player.userCharacterData.GetAllocatedCharacterList(index))
            heroes[(int)hero.GetUnitPosition(index) - 1] ??= hero;
    }

    /// <summary>A hero stands in one place at most; null empties the place.</summary>
    public void SetHero(UserCharacterInfo? hero, int place)
    {
        if (hero is not null && Array.IndexOf(heroes, hero) is >= 0 and var before)
            heroes[before] = null;
        heroes[place] = hero;
    }

    /// <summary>The strongest heroes, in the order of their jobs.</summary>
    public void SetAutoPosition()
    {
        IEnumerable<UserCharacterInfo> strongest = player.userCharacterData.GetPurchasedCharacterList(sort: false, Index)
            .OrderByDescending(GetPower).Take(PositionCount);
        Array.Clear(heroes);
        int place = 0;
        foreach (UserCharacterInfo hero in strongest.OrderBy(hero => Array.IndexOf(JobOrder, hero.GetJob())))
            heroes[place++] = hero;
    }

    /// <summary>Heroes of the islands' team leave the other formations and start at level 1.</summary>
    public void Apply()
    {
        if (Index != Island)
            player.userSaveData.teamFormatinoIndex = Index;
        foreach (UserCharacterInfo hero in player.userCharacterData.GetAllocatedCharacterList(Index))
            SetPosition(hero, Index, eUnitPosition.None);
        for (int place = 0; place < PositionCount; place++)
        {
            if (heroes[place] is not { } hero)
                continue;
            if (Index == Island)
            {
                hero.ResetLevel();
                for (int other = 0; other < Island; other++)
                    if (other != player.userSaveData.teamFormatinoIndex)
                        SetPosition(hero, other, eUnitPosition.None);
            }
            SetPosition(hero, Index, eUnitPosition.A + place);
        }
        if (Index != Island)
            SetRepresentationHero();
    }

    /// <summary>Where this formation fights: runes don't count on the islands.</summary>
    long GetPower(UserCharacterInfo hero) => hero.GetTotalBattlePower(Index == Island ? eUserInfoType.Island : eUserInfoType.Normal);

    /// <summary>The hero that others see stays while it is placed; else the first one takes over.</summary>
    void SetRepresentationHero()
    {
        List<UserCharacterInfo> placed = player.userCharacterData.GetAllocatedCharacterList(Index);
        UserSaveData save = player.userSaveData;
        UserCharacterInfo shown = placed.Find(hero => (int)hero.unitID == save.representationHeroID) ?? placed[0];
        save.representationHeroID = (int)shown.unitID;
        save.representationHeroIndex = (int)shown.GetUnitPosition(Index);
    }

    static void SetPosition(UserCharacterInfo hero, int formation, eUnitPosition place)
    {
        switch (formation)
        {
            case AllBattles: hero.allPosition = place; break;
            case Stages: hero.stagePosition = place; break;
            case PvP: hero.pvpPosition = place; break;
            default: hero.islandPosition = place; break;
        }
    }
}
