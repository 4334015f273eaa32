namespace Vellicor.Game.Tests.Battle;

/// <summary>The bar over a unit that was hit or healed.</summary>
public class HPBarTests
{
    /// <summary>Whoever pauses the battle can look at it.</summary>
    [Fact]
    public void It_hides_two_seconds_after_the_last_hit_but_not_in_a_pause()
    {
        using var field = new Field();
        (Unit attacker, Unit target) = Begin(field);
        Assert.False(target.hpBar.IsShow());
        target.SetDamage(attacker, eDamageType.PhysicsDamage, 100);
        field.Play.Step(1f);
        field.Game.SetPause(ePauseReason.Player, pause: true);
        field.Play.Step(5f);
        Assert.True(target.hpBar.IsShow());
        field.Game.SetPause(ePauseReason.Player, pause: false);
        field.Play.Step(0.9f);
        Assert.True(target.hpBar.IsShow());
        field.Play.Step(0.2f);
        Assert.False(target.hpBar.IsShow());
    }

    [Theory]
    [InlineData(0, 0.3f)]
    [InlineData(2, 0.2f)]
    [InlineData(3, 0.15f)]
    public void It_flashes_at_a_hit_and_not_at_a_heal(int speed, float seconds)
    {
        using var field = new Field();
        BuffManager.Instance.Init();
        if (speed > 0)
            BuffManager.Instance.AddBuff(eBuffMenuType.Speed, 3_600, is3xSpeed: speed == 3);
        (Unit attacker, Unit target) = Begin(field);
        Color usual = target.hpBar.GetColor();
        target.SetDamage(attacker, eDamageType.PhysicsDamage, 5000);
        Assert.Equal(Color.White, target.hpBar.GetColor());
        field.Play.World.Step(seconds - 0.01f);
        Assert.NotEqual(usual, target.hpBar.GetColor());
        field.Play.World.Step(0.02f);
        Assert.Equal(usual, target.hpBar.GetColor());
        target.SetDamage(target, eDamageType.Heal, 1000);
        Assert.Equal(usual, target.hpBar.GetColor());
    }

    /// <summary>Where many teams fight, the view is twice as wide, and everything in it half as large.</summary>
    [Fact]
    public void It_is_as_wide_as_its_figure()
    {
        const uint green = 3 | 206 << 8 | 21 << 16, all = 0xFFFFFF;
        using var field = new Field();
        UIManager.Instance.Init();
        field.Game.InitBG();
        (Unit attacker, Unit target) = Begin(field);
        target.SetDamage(attacker, eDamageType.PhysicsDamage, 100);
        field.Play.Step(1f);
        float usual = Width();
        UIManager.Instance.GetMainCamera().OrthographicSize *= 2f;
        Assert.InRange(Width() / usual, 0.4f, 0.5f);    // its edge stays as it is

        float Width()
        {
            var list = new DrawList();
            field.Play.World.Draw(list);
            return list.Quads.ToArray().Where(quad => (quad.TopTint & all) == green).Max(quad => quad.TopRight.X - quad.TopLeft.X);
        }
    }

    /// <summary>Nobody acts by himself.</summary>
    static (Unit Attacker, Unit Target) Begin(Field field)
    {
        Unit attacker = field.Monster(eUnitTeam.Enemy), target = field.Monster(eUnitTeam.Ally);
        field.Play.StepUntil(field.Units.IsAllReadyToBattle, seconds: 2f);
        foreach (Unit unit in field.Units.GetUnitList())
            unit.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });
        return (attacker, target);
    }
}
