using static Vellicor.Game.eUnitLevelType;

namespace Vellicor.Game;

public abstract partial class Unit
{
    /// <summary>A unit that shoots arrows.</summary>
    public sealed class Range : Unit
    {
        /// <summary>The distance in field units at which a piercing arrow hits the enemies that it passes.</summary>
        const float PiercingRange = 0.5f;

        /// <summary>The description of the next arrow. It is filled anew for each one.</summary>
        readonly BulletInfo arrow = new() { velocity = 13f, ani = "ArrowN", showTrail = true, damageType = eDamageType.PhysicsDamage };

        protected override void ProcessAttack()
        {
            if (IsTargetIsNull(searchTargetIsNull: true))
                return;
            bool isBoss = unitLevelType is WorldMapDungeonBoss or DungeonBoss;
            bool isPiercing = isBoss || CanFirePiercing();
            arrow.initPos = GetFirePos();
            arrow.attacker = this;
            arrow.target = target;
            arrow.damage = GetAttack();
            arrow.bulletScale = scale;
            arrow.isPiercing = isPiercing;
            if (isPiercing)
            {
                arrow.bulletType = eBulletType.FlyToDirection;
                arrow.targetPos = target!.GetHitPos();
                arrow.affectRange = PiercingRange;
                arrow.affectRangeDamageFactor = isBoss ? 0.5f : 1f;
            }
            else
            {
                arrow.bulletType = eBulletType.FlyToGoal;
                arrow.targetPos = default;
                arrow.affectRange = 0f;
                arrow.affectRangeDamageFactor = 0f;
            }
            BulletManager.Instance.CreateBullet(arrow);
            SoundManager.Instance.PlayAttackSound(unitID, curPos);
        }
    }
}
