/*
 * Checks that showing a battle neither changes it nor costs memory in quiet frames, and that the
 * background slides correctly. Fight plays the same battle with or without the screen and sums up
 * the result as text, so that two runs can be compared. The screen exists only after
 * UIManager.Init and InitBG, which come before StartStage.
 */
using Vellicor.Testing;

namespace Vellicor.Game.Tests.Battle;

/// <summary>A battle that is seen.</summary>
public class WatchedBattleTests
{
    [Fact]
    public void It_goes_as_it_would_unseen() => Assert.Equal(Fight(isSeen: false), Fight(isSeen: true));

    /// <summary>Labels and pictures are there already. Blows, new numbers and rewards take some memory, but there are frames without them.</summary>
    [Fact]
    public void To_live_and_draw_a_frame_takes_no_memory()
    {
        using var field = new Field(stage: 260);
        Field.Party(level: 900);
        UIManager.Instance.Init();
        field.Game.InitBG();
        field.Game.StartStage(createAllUnit: true);
        // Waits until several combat texts are on the screen, so that the measured drawing
        // includes them.
        field.Play.StepUntil(() => CombatTextManager.Instance.list.Count > 5, seconds: 10f);
        var list = new DrawList();
        Assert.Equal(0, Memory.TakenBy(() => field.Play.World.Draw(list)));
        // The condition itself plays a step, so each check moves the battle on until one step
        // takes no memory.
        field.Play.StepUntil(() => Memory.TakenBy(() => field.Play.Step(field.Play.World.FixedStepTime)) == 0, seconds: 30f);
    }

    /// <summary>All that the next steps depend on, after several stages.</summary>
    static string Fight(bool isSeen)
    {
        using var field = new Field(stage: 260);
        Field.Party(level: 900);
        World world = field.Play.World;
        if (isSeen)
        {
            UIManager.Instance.Init();
            field.Game.InitBG();
        }
        field.Game.StartStage(createAllUnit: true);
        var list = new DrawList();
        for (int i = 0; i < 1800; i++)
        {
            world.Step(world.FixedStepTime);
            if (isSeen)
                world.Draw(list);
        }
        // A battle that never left its first stage would compare too little.
        Assert.NotEqual(260, field.Game.GetCurrentStage());
        // The state of the random numbers reveals even one extra draw that has not yet changed any
        // health.
        return $"stage {field.Game.GetCurrentStage()}, chance {world.Random.State}, gold {DataManager.Instance.GetAssetAmount(eAssetType.Gold)}, "
            + string.Join(" ", field.Units.GetUnitList().Select(unit => $"{unit.unitID} {unit.GetCurHP()}"));
    }

    /// <summary>The pictures follow the ladder, and after the last one comes the first.</summary>
    [Theory]
    [InlineData(eStageMode.Forest, 6, "bg6", "bg7", "bg1")]
    [InlineData(eStageMode.Forest, 7, "bg7", "bg1", "bg2")]
    [InlineData(eStageMode.Hellfire, -1, "hellfire4", "hellfire5", "hellfire1")]
    public void Pictures_slide_past_and_are_named_anew(eStageMode mode, int index, string left, string current, string right)
    {
        using var field = new Field();
        field.Game.SetCurrentStageMode(mode, needToChangeBG: false);
        field.Game.ChangeBG(index, next: true);
        field.Play.Step(0.4f);
        // Halfway the shift must lie strictly between two pictures.
        Assert.InRange(field.Game.bgShift, -0.99f, -0.01f);
        field.Play.Step(0.4f);
        // The index counts from 0 and wraps both ways: with seven forest pictures 7 becomes bg1,
        // with five of Hellfire -1 becomes hellfire5. The shift is back at 0 because the names
        // have moved on instead.
        Assert.Equal((0f, left, current, right), (field.Game.bgShift, field.Game.bgLeft, field.Game.bgCurrent, field.Game.bgRight));
    }
}
