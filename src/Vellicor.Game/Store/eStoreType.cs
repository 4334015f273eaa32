namespace Vellicor.Game;

/// <summary>The tabs of the store.</summary>
public enum eStoreType
{
    FreeShop = 0,
    GoldShop = 1,
    HonorShop = 2,
    JewelShop = 3,
    CashShop = 4,
}
