namespace Vellicor.Game;

public sealed partial class SkillData
{
    /// <summary>Casts the skill. Without anybody to fight, the caster keeps it for later.</summary>
    public void SetAndUseSkill(Unit caster)
    {
        if (caster.IsTargetIsNull(searchTargetIsNull: true))
        {
            caster.SetCurState(eUnitState.IDLE);
            return;
        }
        Define();
        SetUseSkill();
        caster.SetUseSkill();
    }
}
