using Vellicor.Testing;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

public class BetteringTests
{
    /// <summary>Five levels of the highest grade take 200,000 gold, the stones for it 500 jewels.</summary>
    [Theory]
    [InlineData(C, 0,  10_000,   0, false,    0, true)]
    [InlineData(C, 0,       0,   0, false,    0, false)]
    [InlineData(C, 0,  10_000,   0, false, 3000, false)]    // next to nothing for a hero who has come far
    [InlineData(A, 5, 400_000, 500, false,    0, true)]
    [InlineData(A, 5, 400_000,   0, false,    0, false)]
    [InlineData(A, 5, 420_000,   0, true,     0, true)]
    [InlineData(A, 5, 100_000, 500, false,    0, false)]    // without levels of its own, the new grade is weaker
    [InlineData(S, 5, 400_000, 500, false,    0, false)]    // the player's own limit
    public void A_worn_piece_is_marked_when_its_hero_can_become_clearly_stronger(
        eItemQuality quality, int level, long gold, long jewels, bool hasEqual, int strength, bool isDue)
    {
        using var play = Headless.NewPlayer(seed: 5);
        UserCharacterInfo hero = DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.GrandKnight)!;
        (hero.allPosition, hero.reinforceLevel) = (eUnitPosition.B, strength);
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold - DataManager.Instance.GetAssetAmount(eAssetType.Gold));
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, jewels - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        ItemInfo worn = Add();
        hero.PutOn(worn, eEquipSlotType.Armor);
        if (hasEqual)
            Add();
        Assert.Equal(isDue, Bettering.IsDue(worn));

        ItemInfo Add()
        {
            ItemInfo item = ItemData.Instance.GetItem(eItemID.PlateArmor, quality)!;
            item.reinforceLevel = level;
            Assert.True(InventoryManager.Instance.AddNewItem(item));
            return item;
        }
    }
}
