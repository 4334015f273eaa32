using static Vellicor.Game.eUnitLevelType;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

public abstract partial class Unit
{
    /// <summary>Shoots arrows.</summary>
    public sealed class Range : Unit
    {
        readonly BulletInfo arrow = new() { velocity = 13f, ani = "ArrowN", showTrail = true, damageType = eDamageType.PhysicsDamage };

        protected override void ProcessAttack()
        {
            if (IsTargetIsNull(searchTargetIsNull: true))
                return;
            bool isBoss = unitLevelType is WorldMapDungeonBoss or DungeonBoss;
            bool pierces = isBoss || CanFirePiercing();
            arrow.initPos = GetFirePos();
            arrow.attacker = this;
            arrow.target = target;
            arrow.damage = GetAttack();
            arrow.bulletScale = scale;
            arrow.bulletType = pierces ? eBulletType.FlyToDirection : eBulletType.FlyToGoal;
            arrow.targetPos = pierces ? target!.GetHitPos() : default;
            arrow.isPiercing = pierces;
            arrow.affectRange = pierces ? 0.5f : 0f;
            arrow.affectRangeDamageFactor = isBoss ? 0.5f : pierces ? 1f : 0f;
            BulletManager.Instance.CreateBullet(arrow);
            SoundManager.Instance.PlayAttackSound(unitID, curPos);
        }
    }
}
