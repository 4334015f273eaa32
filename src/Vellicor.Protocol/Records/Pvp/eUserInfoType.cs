/*
 * Tells in RequestUserInfoClass whether the normal or the island information about a player is
 * wanted.
 */
namespace Vellicor.Protocol;

public enum eUserInfoType
{
    Normal = 0,
    Island = 1,
}
