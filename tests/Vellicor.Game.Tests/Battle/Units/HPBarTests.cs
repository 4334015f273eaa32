/*
 * Checks when the bar over a unit appears, how long it stays, its colour and its drawn width. Each
 * test builds a Field with two stunned units, changes the target's health by a direct call, and
 * moves time by hand, so nothing depends on the real clock. Timing and colour are read from the
 * unit's hpBar, whereas width is measured from the quads that the World draws, which needs a field
 * from StartWithScreen.
 */
namespace Vellicor.Game.Tests.Battle;

/// <summary>The health bar over a unit that has been hit or healed.</summary>
public class HPBarTests
{
    [Fact]
    public void The_bar_disappears_two_seconds_after_the_last_hit()
    {
        using var field = new Field();
        var (attacker, target) = CreateStunnedUnits(field);
        bool isShownAtFirst = target.hpBar.IsShown();

        target.ReceiveHitOrHeal(attacker, eDamageType.PhysicsDamage, 100);

        Assert.False(isShownAtFirst);
        // Together the two steps enclose the limit: 1.9 s is just before two seconds, 1.9 + 0.2 =
        // 2.1 s just after.
        field.Play.Step(seconds: 1.9f);
        Assert.True(target.hpBar.IsShown());
        field.Play.Step(seconds: 0.2f);
        Assert.False(target.hpBar.IsShown());
    }

    [Fact]
    public void The_bar_of_a_unit_that_was_hit_stays_during_a_pause()
    {
        using var field = new Field();
        var (attacker, target) = CreateStunnedUnits(field);
        target.ReceiveHitOrHeal(attacker, eDamageType.PhysicsDamage, 100);

        field.Game.SetPause(ePauseReason.Player, pause: true);
        // Far longer than two seconds, so the bar would be gone if its time ran on during the
        // pause.
        field.Play.Step(seconds: 5f);
        bool isShownInPause = target.hpBar.IsShown();
        field.Game.SetPause(ePauseReason.Player, pause: false);
        field.Play.Step(seconds: 1.5f);

        Assert.True(isShownInPause);
        Assert.True(target.hpBar.IsShown());    // The two seconds have gone on after the pause.
    }

    /// <summary>
    /// The flash lasts 0.3 s without a booster, 0.3 / 1.5 = 0.2 s with the weaker one and 0.3 / 2 =
    /// 0.15 s with the stronger one.
    /// </summary>
    [Theory]
    //          speed booster  seconds
    [InlineData(0,             0.3f)]
    [InlineData(2,             0.2f)]
    [InlineData(3,             0.15f)]
    public void After_a_hit_the_bar_flashes_and_shorter_in_a_fast_game(int gameSpeed, float seconds)
    {
        using var field = new Field();
        BuffManager.Instance.Init();
        // 0 adds no buff at all; 2 and 3 add the same buff and differ only in is3xSpeed.
        if (gameSpeed > 0)
            BuffManager.Instance.AddBuff(eBuffMenuType.Speed, 3_600, is3xSpeed: gameSpeed == 3);
        var (attacker, target) = CreateStunnedUnits(field);
        Color usualColor = target.hpBar.GetColor();

        target.ReceiveHitOrHeal(attacker, eDamageType.PhysicsDamage, 5000);

        Assert.Equal(Color.White, target.hpBar.GetColor());
        // Looks 0.01 s before and 0.01 s after the expected end, for example at 0.19 s and 0.21 s
        // for 0.2 s.
        field.Play.World.Step(seconds - 0.01f);
        Assert.NotEqual(usualColor, target.hpBar.GetColor());
        field.Play.World.Step(0.02f);
        Assert.Equal(usualColor, target.hpBar.GetColor());
    }

    [Fact]
    public void The_bar_doesnt_flash_after_a_heal()
    {
        using var field = new Field();
        var (healer, target) = CreateStunnedUnits(field);
        // Leaves room for the heal, which stops at the full health.
        target.SetHP(5000);
        Color usualColor = target.hpBar.GetColor();

        target.ReceiveHitOrHeal(healer, eDamageType.Heal, 1000);

        // Proves that the heal has arrived; otherwise an unchanged colour would mean nothing.
        Assert.Equal(6000, target.GetCurHP());
        Assert.Equal(usualColor, target.hpBar.GetColor());
    }

    /// <summary>In battles of many teams, the camera shows an area twice as wide, so everything is half as large.</summary>
    [Fact]
    public void The_bar_gets_smaller_with_the_figures()
    {
        using Field field = StartWithScreen();
        var (attacker, target) = CreateStunnedUnits(field);
        target.ReceiveHitOrHeal(attacker, eDamageType.PhysicsDamage, 100);
        // Long enough for the bar to settle, but short of the two seconds after which it
        // disappears.
        field.Play.Step(seconds: 1f);
        float usualWidth = GetDrawnWidth(field);

        UIManager.Instance.GetMainCamera().OrthographicSize *= 2f;

        Assert.InRange(GetDrawnWidth(field), 0.4f * usualWidth, 0.5f * usualWidth);    // a little less than half, because the edge keeps its width
    }

    [Fact]
    public void The_bar_appears_with_the_present_health_after_a_hit_a_heal_and_poison()
    {
        using Field field = StartWithScreen();
        var (attacker, target) = CreateStunnedUnits(field);

        // The three changes add up, so their order matters: of 10,000 health, 5000, then 7500,
        // then 2500 are left. The widths are compared as ratios: 7500 / 5000 = 1.5 and 2500 / 5000
        // = 0.5.
        float widthAtHalf = GetWidthAfter(field, target, () => target.ReceiveHitOrHeal(attacker, eDamageType.PhysicsDamage, 5000));
        float widthAtThreeQuarters = GetWidthAfter(field, target, () => target.HealSelf(2500));
        float widthAtQuarter = GetWidthAfter(field, target, () => target.TakeDamageIgnoringArmor(attacker, eDamageType.MagicDamage, 5000));

        Assert.Equal(1.5f * widthAtHalf, widthAtThreeQuarters, tolerance: 0.1f);
        Assert.Equal(0.5f * widthAtHalf, widthAtQuarter, tolerance: 0.1f);
    }

    /// <summary>Waits until the bar has disappeared, changes the unit's health, and returns the width of the bar that appears.</summary>
    static float GetWidthAfter(Field field, Unit unit, Action changeHealth)
    {
        // Outlasts a bar left by an earlier change, so the one measured below was brought up by
        // changeHealth.
        field.Play.Step(2.1f);
        Assert.False(unit.hpBar.IsShown());
        changeHealth();
        field.Play.Step(1f);    // until the paler bar has slid to the present health
        return GetDrawnWidth(field);
    }

    /// <summary>
    /// The caller owns the field and has to dispose of it.
    /// </summary>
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
        // Shifts bind tighter than |, so this is 0x15CE03. The mask drops the highest byte of the
        // tint before comparing.
        const uint allyColor = 3 | 206 << 8 | 21 << 16;

        var list = new DrawList();
        field.Play.World.Draw(list);
        // Takes the widest matching quad. Max throws if there is none, so a missing bar fails the
        // test instead of counting as width 0.
        return list.Quads.ToArray().Where(quad => (quad.TopTint & colorMask) == allyColor).Max(quad => quad.TopRight.X - quad.TopLeft.X);
    }

    /// <summary>Creates two units that don't fight by themselves.</summary>
    static (Unit Attacker, Unit Target) CreateStunnedUnits(Field field)
    {
        Unit attacker = field.CreateMonster(eUnitTeam.Enemy);
        // Has to be the ally, because GetDrawnWidth only finds bars in the allies' colour.
        Unit target = field.CreateMonster(eUnitTeam.Ally);
        // The stun comes only after both units have appeared.
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        foreach (Unit unit in field.Units.GetUnitList())
            unit.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });
        return (attacker, target);
    }
}
