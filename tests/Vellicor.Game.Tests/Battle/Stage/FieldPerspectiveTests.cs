using System.Numerics;

namespace Vellicor.Game.Tests.Battle;

/// <summary>The positions at which units are drawn.</summary>
public class FieldPerspectiveTests
{
    /// <summary>The edges between the buttons at both sides of the battlefield, in canvas units.</summary>
    const float Left = 100f, Right = 640f;

    [Fact]
    public void No_unit_stands_behind_a_button()
    {
        using Field field = PlaceTwoFullTeams();

        Assert.All(field.Units.GetUnitList(), unit => Assert.InRange(GetDrawnX(unit), Left, Right));
    }

    /// <summary>A team stands in three columns of three. Otherwise, the units of a column would hide one another.</summary>
    [Fact]
    public void In_each_column_of_a_team_a_lower_unit_stands_nearer_to_the_enemy()
    {
        using Field field = PlaceTwoFullTeams();

        foreach (List<Unit> team in (List<Unit>[])[field.Units.GetAllyList(), field.Units.GetEnemyList()])
            foreach (Unit[] column in team.OrderBy(unit => unit.unitPosition).Chunk(3))
            {
                float[] distances = [.. column.Select(GetDistanceFromMiddle)];
                Assert.True(distances[1] < distances[0] - 20f, $"{column[1].unitPosition} hides the unit above it.");
                Assert.True(distances[2] < distances[1] - 20f, $"{column[2].unitPosition} hides the unit above it.");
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
        Vector2 touchedPosition = FieldPerspective.Unproject(drawnPosition);

        Assert.NotEqual(position, drawnPosition);
        Assert.Equal(0f, Vector2.Distance(position, touchedPosition), tolerance: 0.02f);
    }

    static Field PlaceTwoFullTeams()
    {
        var field = new Field(stage: 260);
        Field.SetParty(level: 10);
        UIManager.Instance.Init();
        field.Game.InitBG();
        field.Units.CreateAllUnits();
        Assert.Equal(9 + 9, field.Units.GetUnitList().Count);
        return field;
    }

    static float GetDistanceFromMiddle(Unit unit) => MathF.Abs(Canvas.Width / 2f - GetDrawnX(unit));

    static float GetDrawnX(Unit unit) => UIManager.Instance.GetMainCamera().ToCanvas(FieldPerspective.Project(unit.homePos)).X;
}
