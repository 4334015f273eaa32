/*
 * Checks when the meter forgets what it has counted. On the stage ladder, the total may not fall
 * while the game is paused, dark or the meter is off, and has to fall once that has ended. In
 * guild battles, the meter has to list exactly the allies of the present battle.
 */
namespace Vellicor.Game.Tests.Battle;

/// <summary>The damage meter beside a battle.</summary>
public class MeterTests
{
    static DPSManager Meter => DPSManager.Instance;
    static long Total => Meter.GetTotal(eMeter.Stage).totalDamage;

    /// <summary>Every five minutes the ladder is counted anew, if somebody can have seen it meanwhile.</summary>
    [Theory]
    [InlineData("paused")]
    [InlineData("off")]
    [InlineData("dark")]
    public void Its_clock_stands_still_while_nobody_reads_it(string reason)
    {
        using var field = new Field(stage: 100);
        Field.Party(level: 900);
        UIManager.Instance.Init();
        field.Game.InitBG();
        field.Game.StartStage(createAllUnit: true);
        field.Play.StepUntil(() => Total > 0, seconds: 10f);
        Set(stands: true);
        // The lower bound for the whole wait: the total may still grow, but a restart would bring
        // it below this value.
        long before = Total;
        // Longer than the five minutes of one count, so a clock that still ran would be noticed.
        for (int second = 0; second < 400; second++)
        {
            field.Play.Step(1f);
            Assert.InRange(Total, before, long.MaxValue);
        }
        Set(stands: false);
        field.Play.StepUntil(() => Total < before, seconds: 600f);    // nor does it run on the way from stage to stage

        // True stops the clock for the given reason, and false lets it run again.
        void Set(bool stands)
        {
            if (reason == "paused")
                UIManager.Instance.SetPause(stands);
            else if (reason == "off")
                Meter.IsOn = !stands;
            else if (stands)
                SystemUtil.Instance.ActivePowerSavingMode();
            else
                SystemUtil.Instance.DeactivePowerSavingMode();
        }
    }

    [Fact]
    public void Each_battle_of_guilds_has_its_own_heroes()
    {
        using var field = new Field(eGameType.GuildHeadHeroBattle);
        UIManager.Instance.Init();
        field.Game.InitBG();
        // The second round is the real test, as heroes left over from the first would make the
        // lists differ.
        for (int member = 2; member <= 3; member++)
        {
            field.Units.DestroyAll();
            field.Game.SetModeScene("", "guild_pvp01", eBGTheme.None);
            field.Units.CreateGuildBattleRepHero([DataManager.Instance.userData, new UserData { userSaveData = { no = member } }], eUnitTeam.Ally);
            DPSUI.Instance.UpdateGuildAllyList();
            Assert.Equal(field.Units.GetAllyList().Select(unit => unit.characterInfo), Meter.SetUpdate(eMeter.Guild).Select(row => row.Key));
        }
    }
}
