/*
 * Covers changes to a sword whose item, or whose jewel, is taken out of the bag between opening
 * the last window and pressing its button. xUnit creates a new instance for each test case, so the
 * constructor supplies fresh jewels and a sword every time. Two tests first establish what a
 * completed change does and costs. The theory then stops each change one touch before its end,
 * removes the sword and presses the button.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>An item may leave the bag while a window about it is open. Then the player must not pay for a change to the item.</summary>
public sealed class LeftMeanwhileTests : ItemWindowPlay
{
    readonly ItemInfo sword;

    public LeftMeanwhileTests()
    {
        // More than the 500 that a socket costs, so a wrongly charged socket would show up as 500
        // left instead of failing for lack of jewels.
        Own(eAssetType.Jewel, 1000);
        sword = Own(Sword, S);
    }

    [Fact]
    public void A_socket_costs_500_jewels()
    {
        AskForSocket(sword);

        Touch(Captions.CreateSocket);

        Assert.True(sword.HasSocket());
        Assert.Equal(500, Jewels);
    }

    [Fact]
    public void A_jewel_is_put_into_a_socket_for_nothing()
    {
        ItemInfo jewel = Own(LegendJewel0, S);
        ChooseJewelFor(sword);

        Touch(Captions.Choose);

        Assert.True(sword.HasSocketItem());
        Assert.DoesNotContain(jewel, Bag.GetItems());
        // The full amount remains because ChooseJewelFor makes the socket directly, without the
        // purchase.
        Assert.Equal(1000, Jewels);
    }

    /// <summary>Each opens the last window before a change to a sword, and returns the button that makes the change.</summary>
    static readonly Dictionary<string, Func<ItemInfo, string>> changes = new()
    {
        ["create a socket"] = sword =>
        {
            AskForSocket(sword);
            return Captions.CreateSocket;
        },
        ["insert a jewel"] = sword =>
        {
            // Must be owned before the list opens, so that there is a jewel to choose.
            Own(LegendJewel0, S);
            ChooseJewelFor(sword);
            return Captions.Choose;
        },
        ["enchant it"] = sword =>
        {
            Own(MagicScrollSplash, S);
            ItemDetails.Instance.Show(sword);
            ItemDetails.Instance.OnClick_Enchant();
            // Chooses the scroll, which leaves only the confirmation for the test to touch.
            Touch(Captions.Choose);
            return Captions.OK;
        },
        ["dismantle it"] = sword =>
        {
            // Shows the details as well, so that the test can check that they close along with the
            // window.
            ItemDetails.Instance.Show(sword);
            OpenWindow(eWindowType.SingleDismantling, sword);
            return Captions.DismantleItems;
        },
    };

    [Theory]
    [InlineData("create a socket")]
    [InlineData("insert a jewel")]
    [InlineData("enchant it")]
    [InlineData("dismantle it")]
    public void For_an_item_that_has_left_the_bag_nothing_is_used_up_and_its_windows_close(string change)
    {
        string button = changes[change](sword);
        Bag.RemoveItem(sword);
        // Taken after the removal, so it holds only what the opener added, such as the jewel, and
        // nothing in the socket case.
        ItemInfo[] otherItems = [.. Bag.GetItems()];

        Touch(button);
        Wait(seconds: 0.5f);

        Assert.Equal(1000, Jewels);
        Assert.Equal(otherItems, Bag.GetItems());
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.False(ItemDetails.Instance.IsShown());
    }

    [Fact]
    public void A_jewel_that_has_left_the_bag_disappears_from_the_choice()
    {
        ItemInfo jewel = Own(LegendJewel0, S);
        ChooseJewelFor(sword);

        Bag.RemoveItem(jewel);
        Touch(Captions.Choose);

        // The sword is still there, so the choice stays open, unlike in the theory above.
        Assert.Equal(eWindowType.SocketItemSelect, ShownWindow);
        // Looks at IsActive because a hidden row can still be among the window's components.
        Assert.DoesNotContain(Window.GetComponentsInChildren<ListRow>(), row => row.Object.IsActive);
        Assert.False(sword.HasSocketItem());
    }

    [Fact]
    public void A_proposal_to_wear_an_item_ends_when_the_item_has_left_the_bag()
    {
        // The sword from the constructor is the only item in the bag, so the proposal is about it.
        OpenGear();
        HeroEquipmentUI.Instance.Object.Touch(Captions.EquipAutomatically);

        Bag.RemoveItem(sword);
        Touch(Captions.Equip);

        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Null(HeroEquipmentUI.Instance.gearPanel.GetHero()!.GetItem(eEquipSlotType.Weapon));
    }

    static void AskForSocket(ItemInfo item)
    {
        ItemDetails.Instance.Show(item);
        ItemDetails.Instance.OnClick_CreateSocket();
    }

    /// <summary>Opens the list of jewels for the socket of an item.</summary>
    static void ChooseJewelFor(ItemInfo item)
    {
        // Gives the item a socket first, since the last call needs one to fill.
        item.MakeSocket();
        ItemDetails.Instance.Show(item);
        ItemDetails.Instance.InsertOrRemoveSocketJewel();
    }
}
