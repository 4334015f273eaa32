/*
 * Stores that a purchase record can name; GooglePlay is 0, hence the default.
 */
namespace Vellicor.Protocol;

public enum eMarketType
{
    GooglePlay = 0,
    AppStore = 1,
    OneStore = 2,
}
