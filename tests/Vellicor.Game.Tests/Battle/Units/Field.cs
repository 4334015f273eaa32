using Vellicor.Testing;

namespace Vellicor.Game.Tests.Battle;

/// <summary>A battlefield whose units are put there one by one.</summary>
sealed class Field : IDisposable
{
    public readonly Headless Play;
    public readonly GameManager Game;
    public readonly UnitManager Units;

    public Field(eGameType type = eGameType.Stage, int stage = 1, ulong seed = 7, int mainServer = 20)
    {
        Play = Headless.NewPlayer(seed, mainServer);
        Game = GameManager.Instance;
        Units = UnitManager.Instance;
        Game.SetCurrentGameType(type);
        Game.SetCurrentStage(stage);
    }

    public RandomSource Chance => Play.World.Random;

    public void Dispose() => Play.Dispose();

    /// <summary>A monster without any stats but those given: it is hit as it comes.</summary>
    public Unit Monster(eUnitTeam team, eUnitID unitID = eUnitID.Fighter, long health = 10_000, long defence = 0, eUnitPosition place = eUnitPosition.B)
    {
        Unit unit = Units.CreateUnit(team, unitID, place, null, eUnitLevelType.Normal, -1);
        for (eStatType stat = eStatType.Resist; stat < eStatType.Max; stat++)
            unit.SetStatFloatValue(stat, 0f);
        unit.SetStatLongValue(eStatType.Attack, 100);
        unit.SetStatLongValue(eStatType.Stamina, health);
        unit.SetStatLongValue(eStatType.Defence, defence);
        unit.SetStatLongValue(eStatType.MagicDefence, defence);
        unit.SetHP(health);
        return unit;
    }

    /// <summary>The player's hero, standing alone in the formation.</summary>
    public Unit Hero(eUnitID unitID, int level = 1)
    {
        UserCharacterInfo hero = DataManager.Instance.userData.userCharacterData.GetHero(unitID)!;
        hero.level = level;
        return Units.CreateUnit(eUnitTeam.Ally, unitID, eUnitPosition.B, hero, eUnitLevelType.Hero, -1);
    }

    /// <summary>Nine heroes of all kinds, or the first ones of them, in the order of the places.</summary>
    public static void Party(int level, int count = 9)
    {
        eUnitID[] heroes =
        [
            eUnitID.Lord, eUnitID.Horseman, eUnitID.Champion, eUnitID.Marksman, eUnitID.Archmagef,
            eUnitID.Whitecleric, eUnitID.Druid, eUnitID.Necromancer, eUnitID.Ranger,
        ];
        foreach (UserCharacterInfo hero in DataManager.Instance.userData.userCharacterData.GetCharacterList())
        {
            int place = Array.IndexOf(heroes, hero.unitID, 0, count) + 1;
            hero.allPosition = (eUnitPosition)place;
            (hero.purchased, hero.grade, hero.level) = (place > 0, 5, level);
        }
    }

    /// <summary>Lets battle time pass while nobody fights.</summary>
    public void Wait(float battleSeconds)
    {
        Play.StepUntil(Units.IsAllReadyToBattle, seconds: 2f);
        Unit held = Units.GetUnitList()[0];
        held.readyToBattle = false;
        Play.StepUntil(() => Game.GameSumTimeForBattle() >= battleSeconds, seconds: battleSeconds);
        held.readyToBattle = true;
    }
}
