namespace Vellicor.Game.Tests;

public class ListingTests
{
    /// <summary>Items that players can't get.</summary>
    static readonly eItemID[] unusedItems = [eItemID.AngleWing, eItemID.NicknameChangeScroll];

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(12)]
    [InlineData(20)]
    [InlineData(30)]
    [InlineData(99)]
    public void Every_item_and_skill_can_be_shown(int mainServer)
    {
        using World world = OnServer.Start(mainServer);
        DataManager.Instance.userData = new UserData();
        foreach (ItemInfo item in ItemData.Instance.itemList)
        {
            string name = $"{item.itemID} {item.itemQuality}";
            Assert.True(item.GetItemNameBBCode(needShort: true).Length > "[FFFFFF][-]".Length, name);
            Assert.True(item.GetSprite().Length > 0 || unusedItems.Contains(item.itemID), name);
            Assert.True(item.GetPriceForPurchase() >= 0 && item.GetPriceForReinforce() > 0 && item.GetAmountFromDismantling() > 0, name);
            Assert.All(item.statLines,
                line => Assert.NotEqual("", StatData.Instance.GetStatString(line.statType, item, line.statValueCalcType, applyColor: true)));
            Assert.Equal(item.HasStatLines(), item.GetItemBattlePower() > 0);
        }
        foreach (eSkillID id in Enum.GetValues<eSkillID>())
        {
            var skill = new SkillData(new Hero { unitID = eUnitID.Greatmagef }, id, skillIndex: 0);
            Assert.True(skill.GetCost(1) > 0 && skill.icon.Length > 0 && skill.GetSkillDescription().Length > 0, id.ToString());
            Assert.Equal(id is eSkillID.MindControl or eSkillID.HellGate or eSkillID.BloodArea, skill.GetSkillName().Length == 0);
        }
    }

    /// <summary>A new material or potion must be added to several tables. This names the table that was forgotten.</summary>
    [Fact]
    public void No_table_lacks_a_material_or_a_potion()
    {
        using World world = OnServer.Start(mainServer: 1);
        foreach (ItemInfo item in ItemData.Instance.itemList.Where(item => item.IsMaterialOrConsumable()))
        {
            string name = $"{item.itemID} {item.itemQuality}";
            bool isInShop = item.IsPotion() || ItemShop.Sells(item);    // the alchemist sells all potions
            Assert.True(item.IsForSale() || !isInShop, $"{name} is in the shop, but has no price.");
            Assert.True(isInShop || !item.IsForSale(), $"{name} has a price, but isn't in the shop.");
            Assert.True(item.tooltip.Length > 0 || unusedItems.Contains(item.itemID), $"{name} has no text that explains its use.");
            Assert.True(!item.IsPotion() || item.GetAlchemyNeedJewelAmount() > 0, $"{name} can't be made by the alchemist.");

            bool hasStackSizeOfStorage = item.GetMaxStackCount() < 9999;
            Assert.True(!item.IsMaterial() || item.IsStorageItem() == hasStackSizeOfStorage, $"{name} lies in the wrong place: bag or storage.");
        }
    }
}
