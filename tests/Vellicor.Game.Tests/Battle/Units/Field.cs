namespace Vellicor.Game.Tests.Battle;

/// <summary>A battlefield on which a test places the units one by one.</summary>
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

    /// <summary>The source of all random numbers that the rules use. Tests can determine the next ones.</summary>
    public RandomSource Random => Play.World.Random;

    public void Dispose() => Play.Dispose();

    /// <summary>Creates a monster with an attack of 100 and the given stats. All its rates are 0, so nothing is left to chance.</summary>
    public Unit CreateMonster(eUnitTeam team, eUnitID unitID = eUnitID.Fighter, long health = 10_000, long defence = 0, eUnitPosition position = eUnitPosition.B,
        eUnitRank rank = eUnitRank.Normal)
    {
        const int noGroup = -1;
        Unit unit = Units.CreateUnit(team, unitID, position, null, rank, noGroup);
        for (eStatType stat = eStatType.Resist; stat < eStatType.Max; stat++)
            unit.SetStatFloatValue(stat, 0f);
        unit.SetStatLongValue(eStatType.Attack, 100);
        unit.SetStatLongValue(eStatType.Stamina, health);
        unit.SetStatLongValue(eStatType.Defence, defence);
        unit.SetStatLongValue(eStatType.MagicDefence, defence);
        unit.SetHP(health);
        return unit;
    }

    /// <summary>Creates one of the player's heroes, without the others of the formation.</summary>
    public Unit CreateHero(eUnitID unitID, int level = 1)
    {
        Hero hero = DataManager.Instance.userData.heroData.GetHero(unitID)!;
        hero.level = level;
        return ShellPlay.PlaceHero(hero);
    }

    /// <summary>Puts heroes with different jobs into the player's formation, one at each position from A on. All others leave it.</summary>
    /// <param name="count">The number of heroes, up to nine.</param>
    public static void SetParty(int level, int count = 9)
    {
        const int grade = 5;
        eUnitID[] party =
        [
            eUnitID.Lord, eUnitID.Horseman, eUnitID.Champion, eUnitID.Marksman, eUnitID.Archmagef,
            eUnitID.Whitecleric, eUnitID.Druid, eUnitID.Necromancer, eUnitID.Ranger,
        ];
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetHeroList())
        {
            // A hero that isn't in the party gets the position 0, which is none.
            int position = Array.IndexOf(party, hero.unitID, 0, count) + 1;
            hero.allPosition = (eUnitPosition)position;
            hero.purchased = position > 0;
            hero.grade = grade;
            hero.level = level;
        }
    }

    /// <summary>Lets battle time pass while nobody fights.</summary>
    public void WaitWithoutFighting(float battleSeconds)
    {
        Play.StepUntil(Units.HaveAllUnitsAppeared, seconds: 2f);
        // Nobody acts until all units are ready.
        Unit unreadyUnit = Units.GetUnitList()[0];
        unreadyUnit.hasAppeared = false;
        Play.StepUntil(() => Game.GetBattleTime() >= battleSeconds, seconds: battleSeconds);
        unreadyUnit.hasAppeared = true;
    }
}
