/*
 * Checks which numbers CombatTextManager keeps over units, for how long and in what form. A Field
 * supplies the running game and one enemy monster, which the tests share as their target. They
 * call Show directly instead of letting units fight, so amount and type are known, and then look
 * at the manager's list of texts.
 */
using static Vellicor.Game.eCombatTextType;

namespace Vellicor.Game.Tests.Battle;

/// <summary>The numbers over units that have been hit or healed.</summary>
public sealed class CombatTextTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, which already needs the field to create
    /// the monster.
    /// </summary>
    readonly Field field = new();
    readonly Unit unit;

    public CombatTextTests() => unit = field.CreateMonster(eUnitTeam.Enemy);

    public void Dispose() => field.Dispose();

    /// <summary>The texts from the oldest to the newest.</summary>
    static List<CombatText> Texts => CombatTextManager.Instance.texts;

    [Fact]
    public void Thousands_are_abbreviated_with_an_a()
    {
        CombatTextManager.Instance.Show(NormalDamage, eDamageType.PhysicsDamage, unit, 1500);

        Assert.Equal("1.5a", Assert.Single(Texts).GetText());
    }

    [Fact]
    public void Only_the_last_critical_hit_on_a_unit_is_shown()
    {
        // With an ordinary hit on the same unit, two texts have to remain of three: this one and
        // the second critical hit.
        ShowHits(unit, count: 1);

        CombatTextManager.Instance.Show(CriticalDamage, eDamageType.PhysicsDamage, unit, 7);
        CombatTextManager.Instance.Show(CriticalDamage, eDamageType.PhysicsDamage, unit, 8);

        Assert.Equal(2, Texts.Count);    // It replaces no ordinary hit.
        Assert.Equal(8, Texts[^1].amount);
    }

    [Fact]
    public void A_number_stays_for_0_8_seconds_also_when_the_unit_dies()
    {
        ShowHits(unit, count: 1);

        unit.DieAtOnce();

        // The two checks enclose the limit: at 0.7 seconds the text is still there, and at 0.7 +
        // 0.2 = 0.9 seconds it is gone.
        field.Play.Step(seconds: 0.7f);
        Assert.Single(Texts);
        field.Play.Step(seconds: 0.2f);
        Assert.Empty(Texts);
    }

    /// <summary>A side hurts its enemies and heals its own units.</summary>
    [Theory]
    //          option  hits and heals by the player's side  by the enemies
    [InlineData(0,      true,                                true)]     // "All"
    [InlineData(1,      true,                                false)]    // "Own attacks only"
    [InlineData(2,      false,                               true)]     // "Enemy attacks only"
    public void An_option_hides_the_hits_and_heals_of_one_side(int option, bool showsOwnSide, bool showsEnemies)
    {
        Unit enemy = unit;
        Unit ally = field.CreateMonster(eUnitTeam.Ally);

        GameOption.SetOptionValue(eOptionType.CombatShowText, option);

        // The side that acts follows from type and target: damage comes from the target's enemies,
        // a heal from its own side. So damage to the enemy and a heal of the ally both belong to
        // the player's side.
        Assert.Equal(showsOwnSide, IsShown(eDamageType.MagicDamage, target: enemy));
        Assert.Equal(showsOwnSide, IsShown(eDamageType.Heal, target: ally));
        Assert.Equal(showsEnemies, IsShown(eDamageType.MagicDamage, target: ally));
        Assert.Equal(showsEnemies, IsShown(eDamageType.Heal, target: enemy));
    }

    /// <summary>
    /// Shows ordinary hits of 100 without taking any health from the unit.
    /// </summary>
    static void ShowHits(Unit target, int count)
    {
        for (int i = 0; i < count; i++)
            CombatTextManager.Instance.Show(NormalDamage, eDamageType.PhysicsDamage, target, 100);
    }

    /// <summary>
    /// Empties the list first, so that the count tells about this one text and not about those of
    /// earlier calls.
    /// </summary>
    static bool IsShown(eDamageType type, Unit target)
    {
        CombatTextManager.Instance.DestroyAll();
        CombatTextManager.Instance.Show(NormalDamage, type, target, 5);
        return Texts.Count == 1;
    }
}
