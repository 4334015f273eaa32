/*
 * Tells four operating systems apart by number, with Android as the default value.
 */
namespace Vellicor.Protocol;

public enum eSystemOS
{
    Android = 0,
    iOS = 1,
    Window = 2,
    Mac = 3,
}
