/*
 * Runs the definitions of items and skills through the getters that the game uses, so that a
 * forgotten table entry shows up as an empty text, a missing picture or a price of zero. Each test
 * first calls OnServer.Start, which stores the main server and then initialises ItemData, so
 * itemList may only be read after it. The tests with several servers repeat their checks for each
 * one. Assert.All gathers the failures of all elements, while the loop over materials and potions
 * ends at the first.
 */
namespace Vellicor.Game.Tests;

/// <summary>Looks through all items and skills. Whoever adds a new one learns here which table he has forgotten.</summary>
public sealed class ListingTests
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
    public void Every_item_has_a_name_a_picture_a_worth_and_texts_for_its_stats(int mainServer)
    {
        using World world = OnServer.Start(mainServer);

        Assert.All(ItemData.Instance.itemList, item =>
        {
            Assert.NotEqual("", item.GetItemName(needShort: true));
            Assert.True(item.GetSprite().Length > 0 || unusedItems.Contains(item.itemID), "It has no picture.");
            Assert.True(item.GetAmountFromDismantling() > 0, "It brings nothing when it is sold.");
            // Zero is allowed here, unlike for the two amounts around it.
            Assert.True(item.GetPriceForPurchase() >= 0, "Its price is negative.");
            Assert.True(item.GetPriceForReinforce() > 0, "Its enhancements cost nothing.");
            Assert.All(item.statLines,
                line => Assert.NotEqual("", StatData.Instance.GetStatString(line.statType, item, line.statValueCalcType, applyColor: true)));
            // Holds in both directions: stat lines without battle power fail, and so does battle
            // power without stat lines.
            Assert.Equal(item.HasStatLines(), item.GetItemBattlePower() > 0);
        });
    }

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(30)]
    public void Every_skill_has_a_picture_a_price_and_a_description_and_every_skill_of_a_hero_a_name(int mainServer)
    {
        eSkillID[] skillsOfBossesWithoutName = [eSkillID.MindControl, eSkillID.HellGate, eSkillID.BloodArea];
        using World world = OnServer.Start(mainServer);
        DataManager.Instance.userData = new UserData();

        Assert.All(Enum.GetValues<eSkillID>(), id =>
        {
            var skill = new SkillData(new Hero { unitID = eUnitID.Greatmagef }, id, skillIndex: 0);
            Assert.NotEqual("", skill.icon);
            Assert.True(skill.GetCost(1) > 0, "Its levels cost nothing.");
            Assert.NotEqual("", skill.GetSkillDescription());
            // A listed skill must have no name, so giving it one fails here until it is taken off
            // the list.
            Assert.Equal(!skillsOfBossesWithoutName.Contains(id), skill.GetSkillName().Length > 0);
        });
    }

    [Fact]
    public void Every_material_and_potion_is_in_all_tables_that_it_needs()
    {
        using World world = OnServer.Start(mainServer: 1);

        foreach (ItemInfo item in ItemData.Instance.itemList.Where(item => item.IsMaterialOrConsumable()))
        {
            // Assert.True reports just its message, so this name tells which item failed.
            string name = $"{item.itemID} {item.itemQuality}";
            bool isInShop = item.IsPotion() || ItemShop.Sells(item);    // the alchemist sells all potions
            Assert.True(item.IsForSale() || !isInShop, $"{name} is in the shop, but has no price.");
            Assert.True(isInShop || !item.IsForSale(), $"{name} has a price, but isn't in the shop.");
            Assert.True(item.tooltip.Length > 0 || unusedItems.Contains(item.itemID), $"{name} has no text that explains its use.");
            Assert.True(!item.IsPotion() || item.GetAlchemyNeedJewelAmount() > 0, $"{name} can't be made by the alchemist.");

            // For materials, a limit of 9998 demands a storage item and 9999 one that isn't;
            // potions and other consumables that aren't materials pass unchecked.
            bool hasStackSizeOfStorage = item.GetMaxStackCount() < 9999;
            Assert.True(!item.IsMaterial() || item.IsStorageItem() == hasStackSizeOfStorage, $"{name} lies in the wrong place: bag or storage.");
        }
    }
}
