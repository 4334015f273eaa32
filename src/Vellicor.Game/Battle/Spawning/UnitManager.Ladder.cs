using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>Creates the enemies of the stage ladder: up to nine different monsters, or a dragon alone on every 500th stage.</summary>
public sealed partial class UnitManager
{
    /// <summary>Every stage whose number is a multiple of this has a boss.</summary>
    public const int StagesPerBoss = 500;

    /// <summary>Every stage whose number is a multiple of this has elite monsters.</summary>
    const int StagesPerElite = 50;

    static readonly eUnitPosition[] allPositions = [A, B, C, D, E, F, G, H, I];

    /// <summary>The positions of the formation that monsters have in the forest. Each row holds for the stages below its number.</summary>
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
        if (stage >= StagesPerBoss && stage % StagesPerBoss == 0)
        {
            CreateUnit(eUnitTeam.Enemy, GetStageBoss(stage), E, null, eUnitLevelType.StageBoss, NoGroup).SetEffectScale(2f);
            return;
        }
        eUnitLevelType rank = stage % StagesPerElite == 0 ? eUnitLevelType.Elite : eUnitLevelType.Normal;
        foreach (eUnitPosition position in GetWavePositions(stage))
            CreateMonster(DrawNewMonster(DrawLadderMonster), position, rank);
    }

    eUnitPosition[] GetWavePositions(int stage) =>
        game.GetCurrentStageMode() == eStageMode.Forest ? Array.Find(forestWaves, wave => stage < wave.BelowStage).Positions : allPositions;

    /// <summary>Draws monsters until one of them isn't among the enemies yet.</summary>
    eUnitID DrawNewMonster(Func<RandomSource, eUnitID> drawMonster)
    {
        eUnitID monster;
        do
            monster = drawMonster(World.Random);
        while (enemyList.Exists(enemy => enemy.unitID == monster));
        return monster;
    }

    /// <summary>Draws a monster for an ordinary stage: first its kind, then one of the kind's groups, then a monster of the group.</summary>
    static eUnitID DrawLadderMonster(RandomSource random)
    {
        eUnitID monster;
        do
        {
            eUnitID[] group = DrawElement(random, DrawLadderKind(random));
            monster = DrawElement(random, group);
        }
        while (Monsters.IsSpecial(monster));
        return monster;
    }

    /// <summary>Draws a kind of monsters with the probability that the table gives, and returns the kind's groups.</summary>
    static eUnitID[][] DrawLadderKind(RandomSource random)
    {
        int tenth = random.Range(0, 10);
        int kind = 0;
        while (tenth >= Monsters.LadderKinds[kind].Tenths)
        {
            tenth -= Monsters.LadderKinds[kind].Tenths;
            kind++;
        }
        return Monsters.LadderKinds[kind].Groups;
    }

    static T DrawElement<T>(RandomSource random, IReadOnlyList<T> list) => list[random.Range(0, list.Count)];
}
