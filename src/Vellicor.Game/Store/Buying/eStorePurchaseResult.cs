/*
 * Tells the window that started a payment how it ended.
 */
namespace Vellicor.Game;

public enum eStorePurchaseResult
{
    Purchased = 0,
    Failed = 1,
    Cancelled = 2,
}
