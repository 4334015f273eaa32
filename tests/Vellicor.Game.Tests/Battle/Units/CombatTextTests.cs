using static Vellicor.Game.eCombatTextType;

namespace Vellicor.Game.Tests.Battle;

/// <summary>The numbers over units that have been hit or healed.</summary>
public class CombatTextTests
{
    static CombatTextManager Texts => CombatTextManager.Instance;

    [Fact]
    public void New_texts_push_older_ones_up_and_a_critical_one_replaces_the_last_critical_one()
    {
        using var field = new Field();
        Unit unit = field.CreateMonster(eUnitTeam.Enemy);
        Unit otherUnit = field.CreateMonster(eUnitTeam.Enemy);
        Texts.Show(NormalDamage, eDamageType.PhysicsDamage, otherUnit, 1);
        for (int i = 0; i < 12; i++)
            Texts.Show(NormalDamage, eDamageType.PhysicsDamage, unit, 1500);
        // The first text belongs to the other unit. Texts aren't pushed up by more than nine lines.
        Assert.Equal([0f, 126.225f, 126.225f, 126.225f, 112.2f], Texts.texts.Take(5).Select(text => text.offsetY), (a, b) => MathF.Abs(a - b) < 0.01f);
        Assert.Equal(0f, Texts.texts[^1].offsetY);
        Assert.Equal("1.5a", Texts.texts[^1].GetText());

        Texts.Show(CriticalDamage, eDamageType.PhysicsDamage, unit, 7);
        Texts.Show(CriticalDamage, eDamageType.PhysicsDamage, unit, 8);
        Assert.Equal([8], Texts.texts.Where(text => text.combatTextType == CriticalDamage).Select(text => text.amount));

        // The texts stay for 0.8 seconds, also when the unit is gone: 0.9 battle seconds, which take 0.6, and 0.2 of rest.
        unit.DieAtOnce();
        field.Play.Step(0.7f);
        Assert.Equal(13, Texts.texts.Count);
        field.Play.Step(0.2f);
        Assert.Empty(Texts.texts);
    }

    [Theory]
    //          option  whether the texts for a hit on an enemy, a hit on an ally, a heal of an enemy and a heal of an ally are shown
    [InlineData(0,      "1111")]
    [InlineData(1,      "1001")]
    [InlineData(2,      "0110")]
    public void The_player_chooses_whether_texts_show_what_allies_or_enemies_do(int option, string expectedCounts)
    {
        using var field = new Field();
        GameOption.SetOptionValue(eOptionType.CombatShowText, option);
        Unit[] targets = [field.CreateMonster(eUnitTeam.Enemy), field.CreateMonster(eUnitTeam.Ally)];
        string counts = "";
        foreach (eDamageType type in new[] { eDamageType.MagicDamage, eDamageType.Heal })
            foreach (Unit target in targets)
            {
                Texts.DestroyAll();
                Texts.Show(NormalDamage, type, target, 5);
                counts += Texts.texts.Count;
            }
        Assert.Equal(expectedCounts, counts);
    }
}
