namespace Vellicor.Game.Tests;

public class ListingTests
{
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
            Assert.True(item.GetSprite().Length > 0 || item.itemID is eItemID.AngleWing or eItemID.NicknameChangeScroll, name);
            Assert.True(item.GetPriceForPurchase() >= 0 && item.GetPriceForReinforce() > 0 && item.GetGoldOrEssenceForSale() > 0, name);
            Assert.All(item.statAddList,
                line => Assert.NotEqual("", StatData.Instance.GetStatString(line.statType, item, line.statValueCalcType, applyColor: true)));
            Assert.Equal(item.IsEquipmentItem(), item.GetItemBattlePower() > 0);
        }
        foreach (eSkillID id in Enum.GetValues<eSkillID>())
        {
            var skill = new SkillData(new UserCharacterInfo { unitID = eUnitID.Greatmagef }, id, skillIndex: 0);
            Assert.True(skill.GetCost(1) > 0 && skill.GetIcon().Length > 0 && skill.GetSkillDescription().Length > 0, id.ToString());
            Assert.Equal(id is eSkillID.MindControl or eSkillID.HellGate or eSkillID.BloodArea, skill.GetSkillName().Length == 0);
        }
    }

    /// <summary>A new one stands in several tables, and would be half there.</summary>
    [Fact]
    public void What_has_a_price_is_sold_and_potions_are_made_and_raw_materials_go_to_the_storage()
    {
        using World world = OnServer.Start(mainServer: 1);
        foreach (ItemInfo item in ItemData.Instance.itemList.Where(item => item.IsMaterialOrConsumable()))
        {
            Assert.True(item.IsForSale() == (item.IsPotion() || ItemShop.Sells(item)), $"{item.itemID} {item.itemQuality}");    // potions by the alchemist
            Assert.True(!item.IsPotion() || item.GetAlchemyNeedJewelAmount() > 0, item.itemID.ToString());
            Assert.True(!item.IsMaterial() || item.IsStorageItem() == item.GetMaxStackCount() < 9999, item.itemID.ToString());
        }
    }
}
