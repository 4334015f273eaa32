using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>An item may leave while a window about it is open.</summary>
public sealed class LeftMeanwhileTests : IDisposable
{
    readonly ShellPlay play = new();
    readonly ItemInfo sword;

    public LeftMeanwhileTests()
    {
        play.Give(eAssetType.Jewel, 1000 - Jewels);
        sword = Add(Sword, S);
    }

    static InventoryManager bag => InventoryManager.Instance;
    static long Jewels => DataManager.Instance.GetAssetAmount(eAssetType.Jewel);
    static SceneObject Window => ShellPlay.Windows.GetCurrentMessageBoxObject()!;

    public void Dispose() => play.Dispose();

    static ItemInfo Add(eItemID id, eItemQuality quality)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        Assert.True(bag.AddNewItem(item));
        return item;
    }

    void Press(string caption)
    {
        play.Step(0.4f);
        Window.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text(caption)).Button.Click();
    }

    void PutJewelIn()
    {
        sword.DoMakeSocket();
        Add(LegendJewel0, S);
        DetailItemInfo.Instance.OnClick_EquipSocket();
    }

    void Enchant()
    {
        Add(MagicScrollSplash, S);
        DetailItemInfo.Instance.OnClick_Enchant();
        Press("선택");
    }

    /// <summary>Each with the button that ends it.</summary>
    (Action Ask, string Yes) Deed(string name) => name switch
    {
        "socket" => (DetailItemInfo.Instance.OnClick_CreateSocket, "소켓 생성"),
        "jewel" => (PutJewelIn, "선택"),
        _ => (Enchant, "확인"),
    };

    [Theory]
    [InlineData("socket", 500)]
    [InlineData("jewel", 1000)]
    [InlineData("scroll", 1000)]
    public void An_item_gets_what_is_paid_for_it(string deed, long jewels)
    {
        InventoryUI.Instance.ShowItemInfo(sword);
        var (ask, yes) = Deed(deed);
        ask();
        Press(yes);
        Assert.Equal((true, jewels), (sword.HasSocket() || sword.HasAbilityItem(), Jewels));
        Assert.Equal(deed == "jewel", sword.HasSocketItem());
    }

    /// <summary>Whatever has taken the sword away: nothing is paid or used up for it.</summary>
    [Theory]
    [InlineData("socket", 0)]
    [InlineData("jewel", 1)]
    [InlineData("scroll", 1)]
    public void Nothing_is_taken_for_an_item_that_has_left(string deed, int pieces)
    {
        InventoryUI.Instance.ShowItemInfo(sword);
        var (ask, yes) = Deed(deed);
        ask();
        bag.RemoveItem(sword);
        Press(yes);
        Assert.Equal((1000, pieces), (Jewels, bag.GetItemCount()));
    }
}
