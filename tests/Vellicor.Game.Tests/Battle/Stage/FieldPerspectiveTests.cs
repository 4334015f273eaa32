using System.Numerics;

namespace Vellicor.Game.Tests.Battle;

/// <summary>The positions at which units are drawn.</summary>
public class FieldPerspectiveTests
{
    /// <summary>The edges between the buttons at both sides of the battlefield, in canvas units.</summary>
    const float Left = 100f, Right = 640f;

    [Fact]
    public void No_unit_stands_behind_a_button_and_each_lower_row_is_nearer_to_the_enemy()
    {
        const float minStep = 20f;

        using var field = new Field(stage: 260);
        Field.SetParty(level: 10);
        UIManager.Instance.Init();
        field.Game.InitBG();
        field.Units.CreateAllUnits();
        Assert.Equal(18, field.Units.GetUnitList().Count);
        foreach (List<Unit> team in (List<Unit>[])[field.Units.GetAllyList(), field.Units.GetEnemyList()])
        {
            Assert.All(team, unit => Assert.InRange(GetDrawnX(unit), Left, Right));
            float[] distancesFromMiddle = [.. team.OrderBy(unit => unit.unitPosition).Select(unit => MathF.Abs(Canvas.Width / 2f - GetDrawnX(unit)))];
            for (int i = 1; i < distancesFromMiddle.Length; i++)
            {
                bool isUpperRow = i % 3 == 0;
                bool isNearer = distancesFromMiddle[i] < distancesFromMiddle[i - 1] - minStep;
                Assert.True(isUpperRow || isNearer, $"{(eUnitPosition)(i + 1)} hides the unit above it");
            }
        }
    }

    [Theory]
    [InlineData(-2.87f, 4.33f)]
    [InlineData(-0.3f, 2.71f)]
    [InlineData(1.07f, 3.52f)]
    public void A_touch_selects_the_unit_that_is_drawn_there(float x, float y)
    {
        using var field = new Field();
        UIManager.Instance.Init();
        field.Game.InitBG();
        var position = new Vector2(x, y);
        Vector2 drawnPosition = FieldPerspective.Project(position);
        Assert.NotEqual(position, drawnPosition);
        Assert.InRange(Vector2.Distance(position, FieldPerspective.Unproject(drawnPosition)), 0f, 0.02f);
    }

    static float GetDrawnX(Unit unit) => UIManager.Instance.GetMainCamera().ToCanvas(FieldPerspective.Project(unit.homePos)).X;
}
