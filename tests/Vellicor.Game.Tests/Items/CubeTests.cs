using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The magic cube, by its window.</summary>
public sealed class CubeTests : IDisposable
{
    readonly ShellPlay play = new();

    static InventoryManager bag => InventoryManager.Instance;
    static SceneObject Window => ShellPlay.Windows.GetCurrentMessageBoxObject()!;

    public void Dispose() => play.Dispose();

    static ItemInfo Add(eItemID id, eItemQuality quality, int reinforceLevel = 0, int count = 1)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        (item.reinforceLevel, item.count) = (reinforceLevel, count);
        Assert.True(bag.AddNewItem(item));
        return item;
    }

    static void AddJewel(int reinforceLevel)
    {
        ItemInfo jewel = ItemData.Instance.GetRandomJewel(A)!;
        jewel.reinforceLevel = reinforceLevel;
        Assert.True(bag.AddNewItem(jewel));
    }

    void Open(int recipe)
    {
        play.Give(eAssetType.Gold, 300_000 - DataManager.Instance.GetAssetAmount(eAssetType.Gold));
        play.Give(eAssetType.Jewel, 10_000 - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        ShellPlay.Windows.Show(play, eMessageBoxType.MagicCube);
        Window.GetComponentsInChildren<RecipeList>().First().Choose(recipe);
    }

    void Press(string caption)
    {
        play.Touch(Window.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text(caption)).Object);
        play.Step(0.1f);
    }

    void Put(int slot, ItemInfo item)
    {
        play.Touch(Window.GetComponentsInChildren<CubeSlot>().ElementAt(slot).Object);
        Window.GetComponentsInChildren<ListRow>().First(row => row.Title.Text == item.GetItemNameBBCode(needShort: false)).Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
    }

    /// <summary>The four weakest go, and a third of their levels stays.</summary>
    [Theory]
    [InlineData("OK", 1, 12, 100_000)]
    [InlineData("no", 5, 0, 300_000)]
    [InlineData(null, 5, 0, 300_000)]    // no answer at all
    public void Jewels_are_drawn_only_when_the_server_answers(string? answer, int left, int level, long gold)
    {
        foreach (int reinforced in (int[])[30, 9, 10, 9, 9])
            AddJewel(reinforced);
        while (!bag.IsFullInventory())    // the four make room
            Add(RingMage, B);
        Open(0);
        Press("재료\r\n자동 선택");
        Assert.Contains(Window.GetComponentsInChildren<CubeSlot>().Last().Object.GetComponentsInChildren<Label>(), label => label.Text == "+12");
        Press("돌리기");
        if (answer is not null)
            play.Server.Answer(answer);
        play.Step(6f);
        Assert.Equal((left, gold), (bag.GetItemDataList().Count(item => item.itemQuality == A), DataManager.Instance.GetAssetAmount(eAssetType.Gold)));
        Assert.Equal(level, bag.GetItemDataList().Find(item => item.itemQuality == S)?.reinforceLevel ?? 0);
    }

    /// <summary>It keeps its lock, and loses its level: only then the player is asked.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_transfer_offers_only_what_gains_by_it_and_asks_for_a_locked_item(bool isLocked)
    {
        ItemInfo source = Add(Sword, S, 21), weak = Add(Bow, S, 3);
        source.itemLock = isLocked;
        Add(Staff, S, 17);
        Open(3);
        Put(0, source);
        play.Touch(Window.GetComponentsInChildren<CubeSlot>().ElementAt(1).Object);
        Assert.Equal([weak.GetItemNameBBCode(needShort: false)], Window.GetComponentsInChildren<ListRow>().Select(row => row.Title.Text));
        Window.GetComponentsInChildren<ListRow>().First().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        Press("돌리기");
        Assert.Equal(isLocked, ShellPlay.Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm));
        if (isLocked)
            ShellPlay.Windows.OnClick_Confirm();
        play.Step(0.1f);
        play.Server.Answer("OK");
        play.Step(3f);
        Assert.Equal((17, 0, 8900), (weak.reinforceLevel, source.reinforceLevel, DataManager.Instance.GetAssetAmount(eAssetType.Jewel)));
    }

    /// <summary>In a full bag, the powder has only the place that the stones leave.</summary>
    [Theory]
    [InlineData(150, false, 300)]
    [InlineData(4999, true, 9998)]
    [InlineData(5000, true, 0)]
    public void A_stack_is_converted_as_a_whole(int count, bool isFull, int powder)
    {
        ItemInfo stones = Add(PromotionStone, A, count: count);
        while (isFull && !bag.IsFullInventory())
            Add(RingMage, S);
        Open(2);
        Press("재료\r\n자동 선택");
        Press("돌리기");
        Assert.Equal(powder > 0 ? 1 : 0, play.Server.Asked(eServerAPIType.JustCheckConnect));
        if (powder > 0)
            play.Server.Answer("OK");
        play.Step(3f);
        Assert.Equal((powder, powder > 0 ? 0 : count), (bag.GetItemCount(DustOfSoul), stones.count));
    }

    [Fact]
    public void No_other_recipe_can_be_chosen_while_the_server_is_asked()
    {
        Add(PromotionStone, A);
        Open(2);
        RecipeList recipes = Window.GetComponentsInChildren<RecipeList>().First();
        Press("재료\r\n자동 선택");
        Press("돌리기");
        play.Touch(recipes.Object.GetComponentsInChildren<KitButton>().First().Object);
        play.Server.Answer("OK");
        play.Step(4f);
        Assert.Equal((2, 2), (recipes.ChosenIndex, bag.GetItemCount(DustOfSoul)));
        ShellPlay.Windows.OnClick_Confirm();
        play.Step(0.5f);
        play.Touch(recipes.Object.GetComponentsInChildren<KitButton>().First().Object);
        Assert.Equal(0, recipes.ChosenIndex);
    }

    /// <summary>The answer comes while the window is still closing.</summary>
    [Fact]
    public void Whoever_leaves_the_cube_has_called_it_off()
    {
        Add(PromotionStone, A);
        Open(2);
        Press("재료\r\n자동 선택");
        Press("돌리기");
        ShellPlay.Windows.CloseMessageBox();
        play.Server.Answer("OK");
        play.Step(3f);
        Assert.Equal((false, 1), (ShellPlay.Windows.IsActiveMessageBox(), bag.GetItemCount(PromotionStone)));
    }

    /// <summary>Three seconds long. At seven tenths of them all changes in one step, and shortly before nobody can call it off any more.</summary>
    [Theory]
    [InlineData(1.7f, true, "", false)]
    [InlineData(1.9f, true, "", true)]
    [InlineData(1.9f, false, "stones", false)]
    [InlineData(1.9f, false, "gold", false)]
    [InlineData(1.9f, false, "room", false)]
    public void Nothing_is_paid_before_the_cube_makes_something(float seconds, bool isCalledOff, string missing, bool isMade)
    {
        ItemInfo stones = Add(PromotionStone, A, count: 5000);    // more powder than one place holds
        Open(2);
        Press("재료\r\n자동 선택");
        Press("돌리기");
        play.Server.Answer("OK");
        play.Step(seconds);
        ShellPlay.Windows.CloseMessageBox();    // the back key waits
        Assert.Equal((300_000, 5000), (DataManager.Instance.GetAssetAmount(eAssetType.Gold), bag.GetItemCount(PromotionStone)));
        if (isCalledOff)
            Press("취소");
        Lose();
        long gold = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
        play.Step(1.5f);
        Assert.Equal((isMade ? 10_000 : 0, isMade ? 20_000 : 0), (bag.GetItemCount(DustOfSoul), gold - DataManager.Instance.GetAssetAmount(eAssetType.Gold)));
        Assert.Equal(isMade ? eMessageBoxType.MagicCubeProgress : eMessageBoxType.MagicCube, ShellPlay.Windows.GetCurrentMessageBoxType());
        Assert.Equal(missing.Length > 0, Toast.Instance.Object.GetComponentsInChildren<Label>().First().Object.IsActive);

        void Lose()
        {
            if (missing == "stones")
                bag.RemoveItem(stones);
            if (missing == "gold")
                play.Give(eAssetType.Gold, -290_000);
            while (missing == "room" && !bag.IsFullInventory())
                Add(RingMage, S);
        }
    }

    /// <summary>Whoever isn't content with its new values goes on with the next piece.</summary>
    [Theory]
    [InlineData(true, false, 0, "잠금이 설정된 아이템입니다.")]
    [InlineData(false, true, 0, "잠금이 설정된 아이템입니다.")]
    [InlineData(false, false, 80, "+80")]
    public void A_merged_item_stays_in_the_cube_and_what_goes_is_asked_for(bool isLocked, bool isOtherLocked, int levelOfOther, string asked)
    {
        ItemInfo renewed = Add(RaidClothHat, S), used = Add(RaidClothHat, S, levelOfOther);
        (renewed.itemLock, used.itemLock) = (isLocked, isOtherLocked);
        Open(new MagicCubeData().productList.FindIndex(recipe => recipe is RaidItemMerge));
        CubeSlot[] slots = [.. Window.GetComponentsInChildren<CubeSlot>().Take(2)];
        Put(0, renewed);
        Put(1, used);
        Press("돌리기");
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text.Contains(Locale.Text(asked), StringComparison.Ordinal));
        ShellPlay.Windows.OnClick_Confirm();
        play.Step(0.1f);
        play.Server.Answer("OK");
        play.Step(3f);
        Assert.Equal((renewed, null, false), (slots[0].Item, slots[1].Item, bag.GetItemDataList().Contains(used)));
    }

    [Fact]
    public void What_lies_in_the_cube_explains_itself_and_can_be_taken_out()
    {
        ItemInfo source = Add(Sword, S, 21), target = Add(Bow, S, 3);
        Open(3);
        CubeSlot[] slots = [.. Window.GetComponentsInChildren<CubeSlot>().Take(2)];
        Put(0, source);
        Put(1, target);
        play.Touch(slots[1].Object.GetCanvasBounds().Centre);
        Assert.Equal((eMessageBoxType.MagicCube, target), (ShellPlay.Windows.GetCurrentMessageBoxType(), slots[1].Item));
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(),
            label => label.Text.Contains(target.GetItemName(needShort: false), StringComparison.Ordinal));
        Remove(1);
        Assert.Equal((source, null), (slots[0].Item, slots[1].Item));
        Put(1, target);
        Remove(0);    // nothing can be raised without it
        Assert.Equal((null, null), (slots[0].Item, slots[1].Item));

        void Remove(int slot)
        {
            play.Step(0.4f);
            play.Touch(slots[slot].Object.GetComponentsInChildren<KitButton>().Single().Object);
        }
    }
}
