using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>This part of the class creates the enemies of the stage ladder: up to nine different monsters, or a dragon alone on every 500th stage.</summary>
public sealed partial class UnitManager
{
    /// <summary>Every stage whose number is a multiple of this has a boss.</summary>
    public const int StagesPerBoss = 500;

    /// <summary>Every stage whose number is a multiple of this has elite monsters.</summary>
    const int StagesPerElite = 50;

    static readonly eUnitPosition[] allPositions = [A, B, C, D, E, F, G, H, I];

    /// <summary>On stages of the forest below <c>BelowStage</c>, monsters only stand at these positions.</summary>
    static readonly (int BelowStage, eUnitPosition[] Positions)[] forestWaves =
    [
        (10,           [B, D, F]),
        (20,           [B, D, E, F]),
        (40,           [B, D, E, F, H]),
        (70,           [A, B, C, D, E, F]),
        (150,          [A, B, C, D, E, F, H]),
        (200,          [A, B, C, D, E, F, H, I]),
        (int.MaxValue, allPositions),
    ];

    /// <param name="stage">The number of a stage, or 0 for the current one.</param>
    public eUnitID GetStageBoss(int stage)
    {
        if (stage == 0)
            stage = game.GetCurrentStage();
        return stage / StagesPerBoss % 2 == 1 ? eUnitID.Ancientdragon : eUnitID.Golddragon;
    }

    void CreateWave()
    {
        int stage = game.GetCurrentStage();
        bool isBossStage = stage >= StagesPerBoss && stage % StagesPerBoss == 0;
        if (isBossStage)
        {
            CreateMonster(GetStageBoss(stage), MiddlePosition, eUnitRank.StageBoss).SetEffectScale(2f);
            return;
        }
        bool isEliteStage = stage % StagesPerElite == 0;
        eUnitRank rank = isEliteStage ? eUnitRank.Elite : eUnitRank.Normal;
        foreach (eUnitPosition position in GetWavePositions(stage))
            CreateMonster(GetMonsterNotOnField(GetRandomLadderMonster), position, rank);
    }

    eUnitPosition[] GetWavePositions(int stage) =>
        game.GetCurrentLadder() == eStageMode.Forest ? Array.Find(forestWaves, wave => stage < wave.BelowStage).Positions : allPositions;

    /// <summary>Returns a random monster of a kind that isn't among the enemies yet.</summary>
    /// <param name="getRandomMonster">Returns a random monster. It is called again until the enemies don't contain such a monster.</param>
    eUnitID GetMonsterNotOnField(Func<RandomSource, eUnitID> getRandomMonster)
    {
        eUnitID monster;
        do
            monster = getRandomMonster(World.Random);
        while (enemyList.Exists(enemy => enemy.unitID == monster));
        return monster;
    }

    /// <summary>
    /// Returns a random monster for an ordinary stage: first the kind is chosen, then a group of this kind, and then a monster of this group.
    /// </summary>
    static eUnitID GetRandomLadderMonster(RandomSource random)
    {
        eUnitID monster;
        do
        {
            eUnitID[][] groupsOfKind = GetGroupsOfRandomKind(random);
            eUnitID[] group = GetRandomElement(random, groupsOfKind);
            monster = GetRandomElement(random, group);
        }
        while (Monsters.IsSpecial(monster));
        return monster;
    }

    /// <summary>Chooses a random kind of monsters with the probabilities of <see cref="Monsters.LadderKinds"/>, and returns its groups.</summary>
    static eUnitID[][] GetGroupsOfRandomKind(RandomSource random)
    {
        int randomTenth = random.Range(0, 10);
        int firstTenthOfNextKind = 0;
        foreach (var (tenths, groups) in Monsters.LadderKinds)
        {
            firstTenthOfNextKind += tenths;
            if (randomTenth < firstTenthOfNextKind)
                return groups;
        }
        throw new InvalidOperationException("The probabilities of all kinds of monsters must add up to ten tenths.");
    }

    static T GetRandomElement<T>(RandomSource random, IReadOnlyList<T> list) => list[random.Range(0, list.Count)];
}
