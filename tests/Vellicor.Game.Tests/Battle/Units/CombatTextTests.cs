using static Vellicor.Game.eCombatTextType;

namespace Vellicor.Game.Tests.Battle;

public class CombatTextTests
{
    [Fact]
    public void Newer_texts_push_older_ones_up_and_a_critical_one_replaces_the_last()
    {
        using var field = new Field();
        Unit unit = field.Monster(eUnitTeam.Enemy), other = field.Monster(eUnitTeam.Enemy);
        CombatTextManager texts = CombatTextManager.Instance;
        texts.Show(NormalDamage, eDamageType.PhysicsDamage, other, 1);
        for (int i = 0; i < 12; i++)
            texts.Show(NormalDamage, eDamageType.PhysicsDamage, unit, 1500);
        Assert.Equal([0f, 126.225f, 126.225f, 126.225f, 112.2f], texts.list.Take(5).Select(text => text.offsetY), (a, b) => MathF.Abs(a - b) < 0.01f);
        Assert.Equal(0f, texts.list[^1].offsetY);
        Assert.Equal("1.5a", texts.list[^1].GetText());

        texts.Show(CriticalDamage, eDamageType.PhysicsDamage, unit, 7);
        texts.Show(CriticalDamage, eDamageType.PhysicsDamage, unit, 8);
        Assert.Equal([8], texts.list.Where(text => text.combatTextType == CriticalDamage).Select(text => text.amount));

        unit.ProcessDieImmediately();
        field.Play.Step(0.7f);    // 0.9 battle seconds and 0.2 of rest take 0.8
        Assert.Equal(13, texts.list.Count);
        field.Play.Step(0.2f);
        Assert.Empty(texts.list);
    }

    [Theory]
    //          choice: hit on enemy, on ally, heal of enemy, of ally
    [InlineData(0, "1111")]
    [InlineData(1, "1001")]
    [InlineData(2, "0110")]
    public void The_player_chooses_whose_deeds_are_shown(int choice, string shown)
    {
        using var field = new Field();
        GameOption.SetOptionValue(eOptionType.CombatShowText, choice);
        Unit[] units = [field.Monster(eUnitTeam.Enemy), field.Monster(eUnitTeam.Ally)];
        CombatTextManager texts = CombatTextManager.Instance;
        string seen = "";
        foreach (eDamageType type in new[] { eDamageType.MagicDamage, eDamageType.Heal })
            foreach (Unit unit in units)
            {
                texts.DestroyAll();
                texts.Show(NormalDamage, type, unit, 5);
                seen += texts.list.Count;
            }
        Assert.Equal(shown, seen);
    }
}
