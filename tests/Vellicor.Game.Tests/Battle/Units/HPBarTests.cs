namespace Vellicor.Game.Tests.Battle;

/// <summary>The health bar over a unit that has been hit or healed.</summary>
public class HPBarTests
{
    [Fact]
    public void The_bar_disappears_two_seconds_after_the_last_hit_but_not_in_a_pause()
    {
        using var field = new Field();
        (Unit attacker, Unit target) = CreateStunnedUnits(field);
        Assert.False(target.hpBar.IsShown());
        target.ReceiveHitOrHeal(attacker, eDamageType.PhysicsDamage, 100);
        field.Play.Step(1f);

        field.Game.SetPause(ePauseReason.Player, pause: true);
        field.Play.Step(5f);
        Assert.True(target.hpBar.IsShown());

        field.Game.SetPause(ePauseReason.Player, pause: false);
        field.Play.Step(0.9f);
        Assert.True(target.hpBar.IsShown());
        field.Play.Step(0.2f);
        Assert.False(target.hpBar.IsShown());
    }

    [Theory]
    //          speed booster  seconds
    [InlineData(0,             0.3f)]
    [InlineData(2,             0.2f)]
    [InlineData(3,             0.15f)]
    public void The_bar_flashes_after_a_hit_but_not_after_a_heal(int gameSpeed, float flashSeconds)
    {
        using var field = new Field();
        BuffManager.Instance.Init();
        if (gameSpeed > 0)
            BuffManager.Instance.AddBuff(eBuffMenuType.Speed, 3_600, is3xSpeed: gameSpeed == 3);
        (Unit attacker, Unit target) = CreateStunnedUnits(field);
        Color usualColor = target.hpBar.GetColor();

        target.ReceiveHitOrHeal(attacker, eDamageType.PhysicsDamage, 5000);
        Assert.Equal(Color.White, target.hpBar.GetColor());
        field.Play.World.Step(flashSeconds - 0.01f);
        Assert.NotEqual(usualColor, target.hpBar.GetColor());
        field.Play.World.Step(0.02f);
        Assert.Equal(usualColor, target.hpBar.GetColor());

        target.ReceiveHitOrHeal(target, eDamageType.Heal, 1000);
        Assert.Equal(usualColor, target.hpBar.GetColor());
    }

    /// <summary>In battles of many teams, the camera shows an area twice as wide, so everything is half as large.</summary>
    [Fact]
    public void The_bar_gets_smaller_with_the_figures()
    {
        using Field field = StartWithScreen();
        (Unit attacker, Unit target) = CreateStunnedUnits(field);
        target.ReceiveHitOrHeal(attacker, eDamageType.PhysicsDamage, 100);
        field.Play.Step(1f);
        float usualWidth = GetDrawnWidth(field);
        UIManager.Instance.GetMainCamera().OrthographicSize *= 2f;
        Assert.InRange(GetDrawnWidth(field) / usualWidth, 0.4f, 0.5f);    // a little less than half, because the edge keeps its width
    }

    [Fact]
    public void The_bar_appears_with_the_present_health_after_hits_heals_and_poison()
    {
        using Field field = StartWithScreen();
        (Unit attacker, Unit target) = CreateStunnedUnits(field);
        float widthOfHalf = GetWidthAfter(() => target.ReceiveHitOrHeal(attacker, eDamageType.PhysicsDamage, 5000));
        AssertShowsHealthAfter(() => target.HealSelf(2500));
        AssertShowsHealthAfter(() => target.TakeDamageIgnoringArmor(attacker, eDamageType.MagicDamage, 5000));

        void AssertShowsHealthAfter(Action change)
        {
            float width = GetWidthAfter(change);
            Assert.Equal(2f * widthOfHalf * target.GetHPRatio(), width, 0.1f);
        }

        float GetWidthAfter(Action change)
        {
            field.Play.Step(2.1f);
            Assert.False(target.hpBar.IsShown());
            change();
            field.Play.Step(1f);    // until the paler bar has slid to the present health
            return GetDrawnWidth(field);
        }
    }

    static Field StartWithScreen()
    {
        var field = new Field();
        UIManager.Instance.Init();
        field.Game.InitBG();
        return field;
    }

    /// <summary>The width of the coloured part of an ally's bar.</summary>
    static float GetDrawnWidth(Field field)
    {
        const uint colorMask = 0xFFFFFF;
        const uint allyColor = 3 | 206 << 8 | 21 << 16;

        var list = new DrawList();
        field.Play.World.Draw(list);
        return list.Quads.ToArray().Where(quad => (quad.TopTint & colorMask) == allyColor).Max(quad => quad.TopRight.X - quad.TopLeft.X);
    }

    /// <summary>Creates two units that don't fight by themselves.</summary>
    static (Unit Attacker, Unit Target) CreateStunnedUnits(Field field)
    {
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy);
        Unit target = field.CreateMonster(eUnitTeam.Ally);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        foreach (Unit unit in field.Units.GetUnitList())
            unit.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });
        return (attacker, target);
    }
}
