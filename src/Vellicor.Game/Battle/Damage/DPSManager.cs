/*
 * Takes the hits that Unit.CountInDamageMeter reports for heroes, without storing them.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class DPSManager : SingletonMono_Destroyable<DPSManager>
{
    public void AddDamage(eGameType gameType, UserCharacterInfo hero, eDamageType damageType, long amount) { }
}
