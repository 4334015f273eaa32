using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>An item may leave the bag while a window about it is open. Then the player must not pay for a change to the item.</summary>
public sealed class LeftMeanwhileTests : ItemWindowPlay
{
    const long StartJewels = 1000;

    readonly ItemInfo sword;

    public LeftMeanwhileTests()
    {
        SetJewels(StartJewels);
        sword = Add(Sword, S);
    }

    void Press(string caption)
    {
        play.Step(0.4f);
        Captions.FindButton(Window, caption).Button.Click();
    }

    /// <summary>Opens the last window before a change to the sword.</summary>
    /// <returns>The caption of the button that makes the change.</returns>
    string PrepareChange(string change)
    {
        ItemDetails.Instance.Show(sword);
        switch (change)
        {
            case "socket":
                ItemDetails.Instance.OnClick_CreateSocket();
                return Captions.CreateSocket;

            case "jewel":
                sword.MakeSocket();
                Add(LegendJewel0, S);
                ItemDetails.Instance.InsertOrRemoveSocketJewel();
                return Captions.Choose;

            case "dismantling":
                ShellPlay.Windows.Show(play, eWindowType.SingleDismantling, sword);
                return Captions.DismantleItems;

            default:
                Add(MagicScrollSplash, S);
                ItemDetails.Instance.OnClick_Enchant();
                Press(Captions.Choose);
                return Captions.OK;
        }
    }

    [Theory]
    [InlineData("socket", 500)]
    [InlineData("jewel", StartJewels)]
    [InlineData("scroll", StartJewels)]
    public void An_item_in_the_bag_is_changed(string change, long expectedJewels)
    {
        string caption = PrepareChange(change);
        Press(caption);
        Assert.True(sword.HasSocket() || sword.HasAbility());
        Assert.Equal(change == "jewel", sword.HasSocketItem());
        Assert.Equal(expectedJewels, Jewels);
    }

    [Theory]
    [InlineData("socket", 0)]
    [InlineData("jewel", 1)]
    [InlineData("scroll", 1)]
    [InlineData("dismantling", 0)]
    public void Nothing_is_used_up_for_an_item_that_has_left_the_bag(string change, int expectedItemsInBag)
    {
        string caption = PrepareChange(change);
        Bag.RemoveItem(sword);
        Press(caption);
        Assert.Equal(StartJewels, Jewels);
        Assert.Equal(expectedItemsInBag, Bag.GetItemCount());
        play.Step(0.5f);
        Assert.Equal((false, false), (ShellPlay.Windows.IsAnyWindowOpen(), ItemDetails.Instance.IsShown()));
    }

    [Fact]
    public void An_item_that_has_left_the_bag_disappears_from_the_choice()
    {
        string caption = PrepareChange("jewel");
        Bag.RemoveItem(Bag.GetItems().Single(item => item.IsJewel()));
        Press(caption);
        Assert.Equal(eWindowType.SocketItemSelect, WindowType);
        Assert.DoesNotContain(Window.GetComponentsInChildren<ListRow>(), row => row.Object.IsActive);
    }

    [Fact]
    public void A_proposal_to_wear_an_item_ends_when_the_item_has_left_the_bag()
    {
        OpenTab(eMainMenu.Inventory);
        HeroEquipmentUI.Instance.ShowOrHide();
        play.Step(0.5f);
        Captions.FindButton(HeroEquipmentUI.Instance.Object, Captions.EquipAutomatically).Button.Click();
        Bag.RemoveItem(sword);
        Press(Captions.Equip);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Null(HeroEquipmentUI.Instance.gearPanel.GetHero()!.GetItem(eEquipSlotType.Weapon));
    }
}
