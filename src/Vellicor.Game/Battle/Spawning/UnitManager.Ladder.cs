using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>The enemies of the stage ladder: nine at the most, no two alike, and a dragon alone on every 500th stage.</summary>
public sealed partial class UnitManager
{
    public const int StagesPerBoss = 500;
    const int StagesPerElite = 50;

    static readonly eUnitPosition[] allSlots = [A, B, C, D, E, F, G, H, I];

    /// <summary>In the forest, teams grow with the stages.</summary>
    static readonly (int BelowStage, eUnitPosition[] Places)[] waves =
    [
        (10,           [B, D, F]),
        (20,           [B, D, E, F]),
        (40,           [B, D, E, F, H]),
        (70,           [A, B, C, D, E, F]),
        (150,          [A, B, C, D, E, F, H]),
        (200,          [A, B, C, D, E, F, H, I]),
        (int.MaxValue, allSlots),
    ];

    /// <summary>The boss of a stage; 0 stands for the current one.</summary>
    public eUnitID GetStageBoss(int stage) =>
        (stage == 0 ? game.GetCurrentStage() : stage) / StagesPerBoss % 2 == 1 ? eUnitID.Ancientdragon : eUnitID.Golddragon;

    void CreateWave()
    {
        int stage = game.GetCurrentStage();
        if (stage >= StagesPerBoss && stage % StagesPerBoss == 0)
        {
            CreateUnit(eUnitTeam.Enemy, GetStageBoss(stage), E, null, eUnitLevelType.StageBoss, NoGroup).SetEffectScale(2f);
            return;
        }
        eUnitLevelType level = stage % StagesPerElite == 0 ? eUnitLevelType.Elite : eUnitLevelType.Normal;
        foreach (eUnitPosition place in GetWavePlaces(stage))
            CreateUnit(eUnitTeam.Enemy, DrawNewMonster(drawLadderMonster), place, null, level, NoGroup);
    }

    eUnitPosition[] GetWavePlaces(int stage) =>
        game.GetCurrentStageMode() == eStageMode.Forest ? Array.Find(waves, wave => stage < wave.BelowStage).Places : allSlots;

    /// <summary>Draws until nobody like it stands among the enemies.</summary>
    eUnitID DrawNewMonster(Func<RandomSource, eUnitID> draw)
    {
        while (true)
        {
            eUnitID drawn = draw(World.Random);
            if (!enemyList.Exists(enemy => enemy.unitID == drawn))
                return drawn;
        }
    }

    static readonly Func<RandomSource, eUnitID> drawLadderMonster = chance =>
    {
        while (true)
        {
            int tenth = chance.Range(0, 10), kind = 0;
            while (tenth >= Monsters.LadderKinds[kind].Tenths)
                tenth -= Monsters.LadderKinds[kind++].Tenths;
            eUnitID unit = DrawElement(chance, DrawElement(chance, Monsters.LadderKinds[kind].Groups));
            if (!Monsters.IsSpecial(unit))
                return unit;
        }
    };

    static T DrawElement<T>(RandomSource chance, IReadOnlyList<T> list) => list[chance.Range(0, list.Count)];
}
