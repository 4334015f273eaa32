using System.Numerics;

namespace Vellicor.Game;

/// <summary>The raid that was chosen, its heroes, and the arena in which the player leads them against one great boss.</summary>
public sealed partial class Raid : SingletonMono<Raid>
{
    /// <summary>Nobody leaves this part of the arena, and the view doesn't go farther than the other one. Both lie round the middle.</summary>
    static readonly Vector2 movingHalf = new(11f, 6f), cameraHalf = new(7f, 4f);

    public DungeonInfo? dungeon;
    public int level;

    List<UserCharacterInfo> heroList = [];
    eRaidControlType currentRaidControlType = eRaidControlType.All;

    public DungeonInfo GetDungeon() => dungeon ?? throw new InvalidOperationException("No raid has been chosen.");
    public int GetRaidLevel() => level;

    public eRaidControlType GetCurrentRaidControlType() => currentRaidControlType;

    /// <summary>Lets the player choose the heroes.</summary>
    public void StartRaid() => LoadAssetBundleManager.Instance.Init();

    public void SetHeroList(List<UserCharacterInfo> heroes) => heroList = heroes;

    /// <param name="sort">In the order in which they enter; the first one leads.</param>
    public List<UserCharacterInfo> GetHeroList(bool sort) => sort ? [.. InOrder(heroList)] : heroList;

    /// <summary>Who is tough first, then those of the formation, then the strongest.</summary>
    public static IEnumerable<UserCharacterInfo> InOrder(IEnumerable<UserCharacterInfo> heroes) => heroes
        .OrderBy(hero => hero.GetJob())
        .ThenBy(hero => hero.GetPositionValue(Formation.InUse))
        .ThenByDescending(hero => hero.GetTotalBattlePower(eUserInfoType.Normal))
        .ThenByDescending(hero => hero.grade)
        .ThenByDescending(hero => hero.reinforceLevel)
        .ThenByDescending(hero => hero.level);

    /// <summary>They have been chosen, and the tickets are paid.</summary>
    public void DoStartRaid() => GameManager.Instance.StartRaid();

    public void IncreaseClearLevel() => GetDungeon().IncreaseClearLevel(level, sendEvent: false);

    public Vector2 GetLimitPos(Vector2 pos) => Vector2.Clamp(pos, -movingHalf, movingHalf);
}
