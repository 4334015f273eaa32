/*
 * The verdict on a receipt, returned in purchasedResult of RequestBillingClass.
 */
namespace Vellicor.Protocol;

public enum ePurchaseResult
{
    Purchased = 0,
    Cancelled = 1,
}
