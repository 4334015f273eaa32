/*
 * Tells helpful effects from harmful ones; an unset value means neither.
 */
namespace Vellicor.Game;

public enum eBuffType
{
    None = 0,
    Buff = 1,
    Debuff = 2,
}
