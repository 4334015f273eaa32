/*
 * Checks the projection from the battle field to the screen in both directions. One test builds
 * two full teams and measures where the starting place of each unit lands on the canvas, through
 * the same helper for both teams. The other projects a place and back again. Both call
 * UIManager.Init and then InitBG before they project anything.
 */
using System.Numerics;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Where the units of two full teams are seen.</summary>
public class StagingTests
{
    /// <summary>The buttons of the main screen stand left of the first and right of the second.</summary>
    const float Left = 100f, Right = 640f;

    [Fact]
    public void Nobody_stands_behind_a_button_and_each_lower_row_is_a_step_ahead()
    {
        using var field = new Field(stage: 260);
        Field.Party(level: 10);
        UIManager.Instance.Init();
        field.Game.InitBG();
        field.Units.CreateAllUnit();
        Assert.Equal(18, field.Units.GetUnitList().Count);
        foreach (List<Unit> team in (List<Unit>[])[field.Units.GetAllyList(), field.Units.GetEnemyList()])
        {
            // The distance to the middle of the canvas has no sign, so one check serves both
            // teams.
            float[] toMiddle = [.. team.OrderBy(unit => unit.unitPosition).Select(unit => Seen(unit).X).Select(x => MathF.Abs(Canvas.Width / 2f - x))];
            Assert.All(team, unit => Assert.InRange(Seen(unit).X, Left, Right));
            // Places come in threes, and the first of each three has nothing to be compared with:
            // 1 and 2 are checked, 3 is skipped.
            for (int i = 1; i < toMiddle.Length; i++)
                Assert.True(i % 3 == 0 || toMiddle[i] < toMiddle[i - 1] - 20f, $"{(eUnitPosition)(i + 1)} hides the unit above it");
        }
    }

    /// <summary>A touch means the unit that is seen there.</summary>
    [Theory]
    [InlineData(-2.87f, 4.33f)]
    [InlineData(-0.3f, 2.71f)]
    [InlineData(1.07f, 3.52f)]
    public void A_touch_finds_the_place_that_is_seen(float x, float y)
    {
        using var field = new Field();
        UIManager.Instance.Init();
        field.Game.InitBG();
        Vector2 place = new(x, y);
        // If the projection changed nothing, the way back would prove nothing.
        Assert.NotEqual(place, FieldPerspective.Project(place));
        Assert.InRange(Vector2.Distance(place, FieldPerspective.Unproject(FieldPerspective.Project(place))), 0f, 0.02f);
    }

    static Vector2 Seen(Unit unit) => UIManager.Instance.GetMainCamera().ToCanvas(FieldPerspective.Project(unit.initPos));
}
