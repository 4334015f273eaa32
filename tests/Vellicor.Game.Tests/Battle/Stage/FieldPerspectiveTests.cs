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

    /// <summary>A team stands in columns of three. Otherwise, the units of a column would hide one another.</summary>
    [Fact]
    public void In_each_column_of_a_team_a_lower_unit_stands_nearer_to_the_enemy()
    {
        const float visibleWidth = 20f;
        using Field field = PlaceTwoFullTeams();

        foreach (var (upper, middle, lower) in GetColumns(field))
        {
            Assert.True(GetDistanceFromEnemies(middle) < GetDistanceFromEnemies(upper) - visibleWidth, $"{middle.unitPosition} hides the unit above it.");
            Assert.True(GetDistanceFromEnemies(lower) < GetDistanceFromEnemies(middle) - visibleWidth, $"{lower.unitPosition} hides the unit above it.");
        }
    }

    /// <summary>Units farther back are drawn smaller and nearer to one another. A touch has to find them there.</summary>
    [Theory]
    //          x      y
    [InlineData(-2.87f, 4.33f)]
    [InlineData(-0.3f,  2.71f)]
    [InlineData(1.07f,  3.52f)]
    public void The_position_that_is_drawn_under_a_touch_is_found_on_the_field(float x, float y)
    {
        using Field field = StartWithScreen();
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

    static Field StartWithScreen()
    {
        var field = new Field();
        UIManager.Instance.Init();
        field.Game.InitBG();
        return field;
    }

    /// <summary>The three columns of each team.</summary>
    static IEnumerable<(Unit Upper, Unit Middle, Unit Lower)> GetColumns(Field field) =>
        from team in (List<Unit>[])[field.Units.GetAllyList(), field.Units.GetEnemyList()]
        from column in team.OrderBy(unit => unit.unitPosition).Chunk(3)
        select (column[0], column[1], column[2]);

    /// <summary>The distance from the middle of the screen, where the teams meet.</summary>
    static float GetDistanceFromEnemies(Unit unit) => MathF.Abs(Canvas.Width / 2f - GetDrawnX(unit));

    static float GetDrawnX(Unit unit) => UIManager.Instance.GetMainCamera().ToCanvas(FieldPerspective.Project(unit.homePos)).X;
}
