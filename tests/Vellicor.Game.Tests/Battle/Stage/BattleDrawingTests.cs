namespace Vellicor.Game.Tests.Battle;

/// <summary>Battles that are drawn.</summary>
public class BattleDrawingTests
{
    [Fact]
    public void Drawing_does_not_change_a_battle() => Assert.Equal(Fight(isDrawn: false), Fight(isDrawn: true));

    [Fact]
    public void Drawing_a_battle_allocates_no_memory()
    {
        using Field field = StartFightWithScreen();
        var drawList = new DrawList();

        long allocatedBytes = AllocationMeter.MeasureAllocation(() => field.Play.World.Draw(drawList));

        Assert.Equal(0, allocatedBytes);
    }

    /// <summary>Hits, new numbers and rewards need some memory, but there are steps without them.</summary>
    [Fact]
    public void A_step_in_which_nothing_special_happens_allocates_no_memory()
    {
        using Field field = StartFightWithScreen();

        field.Play.StepUntil(AllocatesNextStepNothing, seconds: 30f);

        bool AllocatesNextStepNothing() => AllocationMeter.MeasureAllocation(() => field.Play.Step(field.Play.World.FixedStepTime)) == 0;
    }

    /// <summary>Starts a battle, and waits until both sides fight and the numbers of their hits are shown.</summary>
    static Field StartFightWithScreen()
    {
        var field = new Field(stage: 260);
        Field.SetParty(level: 900);
        UIManager.Instance.Init();
        field.Game.InitBG();
        field.Game.StartStage(createAllUnit: true);
        field.Play.StepUntil(() => CombatTextManager.Instance.texts.Count > 5, seconds: 10f);
        return field;
    }

    /// <summary>Plays several stages, and describes everything on which the next steps depend.</summary>
    static string Fight(bool isDrawn)
    {
        const int firstStage = 260;
        const int stepCount = 1800;

        using var field = new Field(stage: firstStage);
        Field.SetParty(level: 900);
        World world = field.Play.World;
        if (isDrawn)
        {
            UIManager.Instance.Init();
            field.Game.InitBG();
        }
        field.Game.StartStage(createAllUnit: true);
        var drawList = new DrawList();
        for (int i = 0; i < stepCount; i++)
        {
            world.Step(world.FixedStepTime);
            if (isDrawn)
                world.Draw(drawList);
        }
        Assert.NotEqual(firstStage, field.Game.GetCurrentStage());
        string units = string.Join(" ", field.Units.GetUnitList().Select(unit => $"{unit.unitID} {unit.GetCurHP()}"));
        return $"stage {field.Game.GetCurrentStage()}, random {world.Random.State}, gold {CountOwned(eAssetType.Gold)}, {units}";
    }

    [Theory]
    //          region                index  left         shown        right
    [InlineData(eStageMode.Forest,    6,     "bg6",       "bg7",       "bg1")]          // the last one
    [InlineData(eStageMode.Forest,    7,     "bg7",       "bg1",       "bg2")]          // after it comes the first
    [InlineData(eStageMode.Hellfire,  -1,    "hellfire4", "hellfire5", "hellfire1")]    // and before that the last
    public void The_backgrounds_of_a_region_follow_one_another_in_a_circle(eStageMode region, int index, string left, string shown, string right)
    {
        using var field = new Field();
        field.Game.ChangeLadder(region, slidesToNewBackground: false);

        field.Game.SlideToBackground(index, toRight: true);
        field.Play.Step(seconds: 0.8f);

        Assert.Equal(left, field.Game.bgLeft);
        Assert.Equal(shown, field.Game.bgCurrent);
        Assert.Equal(right, field.Game.bgRight);
    }

    [Fact]
    public void A_new_background_slides_in()
    {
        using var field = new Field();

        field.Game.SlideToBackground(index: 1, toRight: true);

        field.Play.Step(seconds: 0.4f);
        Assert.InRange(field.Game.bgShift, -0.99f, -0.01f);    // a part of its width is still missing
        field.Play.Step(seconds: 0.4f);
        Assert.Equal(0f, field.Game.bgShift);
    }
}
