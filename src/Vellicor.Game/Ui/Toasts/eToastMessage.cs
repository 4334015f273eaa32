/*
 * Tells nine causes for a message apart, with fixed values from 0 to 8.
 */
namespace Vellicor.Game;

public enum eToastMessage
{
    FullInventory = 0,
    FullStorage = 1,
    NotEnoughAsset = 2,
    NotEnoughMaterial = 3,
    OccurError = 4,
    NeedToConnect = 5,
    ComingSoon = 6,
    NoItemInInventory = 7,
    SentItemToMail = 8,
}
