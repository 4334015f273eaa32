namespace Vellicor.Game.Tests.Battle;

static class UnitEffects
{
    /// <summary>Gives a unit the lasting effect of a skill, such as a curse or a shield, without the skill.</summary>
    public static void GiveEffect(this Unit unit, eSkillEffectType effect, float strength = 0f) =>
        unit.AddBullet(new BulletInfo { skillEffectType = effect, skillEffectValue = strength });
}
