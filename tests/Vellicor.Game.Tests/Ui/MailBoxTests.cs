using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

public sealed class MailBoxTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static UserData Player => DataManager.Instance.userData;

    static void FillBag()
    {
        while (InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff, eItemQuality.S)!)) { }
    }

    static void Send(params AssetInfoClass[] assets) => Player.AddMail(new() { title = "", assetList = [.. assets] });

    [Fact]
    public void Collecting_all_takes_what_finds_room_and_leaves_the_rest_in_its_mail()
    {
        long jewels = DataManager.Instance.GetAssetAmount(eAssetType.Jewel);
        FillBag();
        Send(Reward.Asset(eAssetType.Jewel, 5), Reward.Item(eItemID.Sword, eItemQuality.S));
        Send(Reward.Asset(eAssetType.Jewel, 7));
        ShellPlay.Windows.Show(play, Kind.MailBox);
        play.Step(0.5f);
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<MailBox>().OnClick_GetAll();
        Assert.Equal(jewels + 12, DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        Assert.Equal(eAssetType.Item, Assert.Single(Assert.Single(Player.GetMailList()).assetList).assetType);
    }

    /// <summary>A full bag sends there what the heroes find meanwhile.</summary>
    [Fact]
    public void A_mail_that_comes_while_the_box_is_open_can_be_taken_at_once()
    {
        long jewels = DataManager.Instance.GetAssetAmount(eAssetType.Jewel);
        Send(Reward.Asset(eAssetType.Jewel, 5));
        ShellPlay.Windows.Show(play, Kind.MailBox);
        play.Step(0.5f);
        MailBox box = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<MailBox>();
        box.OnClick_GetAll();
        Send(Reward.Asset(eAssetType.Jewel, 7));
        play.Step(1.5f);
        Assert.Single(box.Object.GetComponentsInChildren<MailBoxItem>(), mail => mail.Object.IsActive);
        box.OnClick_GetAll();
        Assert.Equal(jewels + 12, DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
    }

    /// <summary>Ore lies in the storage. The mark goes when no more can be taken.</summary>
    [Theory]
    [InlineData(eItemID.Ore1, true, false, true)]
    [InlineData(eItemID.Ore1, false, true, false)]
    [InlineData(eItemID.Sword, true, false, false)]
    [InlineData(eItemID.Sword, false, true, true)]
    [InlineData(eItemID.None, true, true, true)]    // jewels
    public void A_mail_is_marked_while_something_in_it_finds_room(eItemID id, bool isBagFull, bool isStorageFull, bool isMarked)
    {
        Player.mailData.mailList.Clear();
        if (isBagFull)
            FillBag();
        while (isStorageFull && StorageManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Flower1)!)) { }
        Send(id == eItemID.None ? Reward.Asset(eAssetType.Jewel, 5) : Reward.Item(id, ItemData.Instance.GetItem(id)!.itemQuality));
        Send(Reward.Asset(eAssetType.PvPTicket, 1));
        DataManager.Instance.UpdateAsset(eAssetType.PvPTicket, Player.GetRoomForTickets(eAssetType.PvPTicket));
        Assert.Equal(isMarked, Player.mailData.HasMark());
        foreach (MailInfo mail in Player.GetMailList())
            Player.ClaimMail(mail);
        Assert.Equal((isMarked ? 1 : 2, false), (Player.GetMailList().Count, Player.mailData.HasMark()));
    }

    /// <summary>A booster waits there for a good moment, and each fight sends a mail.</summary>
    [Fact]
    public void What_was_left_in_the_box_calls_no_more_but_new_mails_do_now_and_then()
    {
        const float rest = 1800f;
        Player.mailData.mailList.Clear();
        FillBag();
        Send(Reward.Asset(eAssetType.Speed3X, 2));
        Send(Reward.Item(eItemID.Sword, eItemQuality.S));
        Assert.True(Player.mailData.HasMark());
        Look();
        play.World.Step(rest);
        Assert.False(Player.mailData.HasMark());
        InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItemDataList()[0]);    // now there is room for the sword
        Assert.True(Player.mailData.HasMark());
        Look();
        FillBag();
        Send(Reward.Asset(eAssetType.Jewel, 5));
        play.World.Step(rest / 2f);
        Assert.False(Player.mailData.HasMark());
        play.World.Step(rest / 2f);
        Assert.True(Player.mailData.HasMark());
        Look();
        Send(Reward.Asset(eAssetType.Jewel, 300));    // the day's reward
        Assert.True(Player.mailData.HasMark());

        void Look()
        {
            ShellPlay.Windows.Show(play, Kind.MailBox);
            play.Step(0.5f);
            ShellPlay.Windows.CloseMessageBox();
        }
    }

    [Theory]
    [InlineData(eAssetType.Speed)]
    [InlineData(eAssetType.Speed3X)]
    [InlineData(eAssetType.GoldBuff)]
    public void A_booster_in_a_mail_lasts_as_many_hours_as_it_says(eAssetType booster)
    {
        Send(Reward.Asset(booster, 72));
        ShellPlay.Windows.Show(play, Kind.MailBox);
        play.Step(0.5f);
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<MailBox>().OnClick_GetAll();
        UserSaveData save = Player.userSaveData;
        string end = booster switch { eAssetType.Speed => save.finishSpeedTime, eAssetType.Speed3X => save.finish3xSpeedTime, _ => save.finishGoldBuffTime };
        Assert.InRange(Util.GetDiffSec(end, Util.Now()), 72 * 3600 - 5, 72 * 3600);
    }

    [Fact]
    public void Hours_stand_on_a_cell_as_the_language_writes_them()
    {
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, known => known.ID == eSupportLanguage.French));
        Send(Reward.Asset(eAssetType.Speed, 72));
        ShellPlay.Windows.Show(play, Kind.MailBox);
        play.Step(0.5f);
        Assert.Contains("72\u00A0h", ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Label>().Select(label => label.Text));
    }

    [Fact]
    public void Tickets_that_cannot_be_held_wait_in_their_mail()
    {
        DataManager.Instance.UpdateAsset(eAssetType.PvPTicket, 48 - DataManager.Instance.GetAssetAmount(eAssetType.PvPTicket));
        Send(Reward.Asset(eAssetType.PvPTicket, 5));
        ShellPlay.Windows.Show(play, Kind.MailBox);
        play.Step(0.5f);
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<MailBox>().OnClick_GetAll();
        long left = Player.GetMailList().Sum(mail => mail.assetList.Sum(goods => goods.amount));
        Assert.Equal((50, 3), (DataManager.Instance.GetAssetAmount(eAssetType.PvPTicket), left));
    }

    [Fact]
    public void What_is_left_of_a_mail_moves_up_to_its_button()
    {
        FillBag();
        Send(Reward.Asset(eAssetType.Jewel, 5), Reward.Item(eItemID.Sword, eItemQuality.S));
        float[] Shown() => [.. ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<MailBoxAssetItem>()
            .Where(goods => goods.Object.IsActive).Select(goods => goods.Object.GetCanvasBounds().Centre.X)];
        ShellPlay.Windows.Show(play, Kind.MailBox);
        play.Step(0.5f);
        float last = Shown().Max();
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<MailBox>().OnClick_GetAll();
        play.Step(0.1f);
        Assert.Equal([last], Shown());
    }

    /// <summary>Its stats grow with each level.</summary>
    [Fact]
    public void A_mail_tells_of_a_reinforced_item_as_it_will_be_in_the_bag()
    {
        AssetInfoClass sword = Reward.Item(eItemID.Sword, eItemQuality.S);
        sword.reinforce = 40;
        Send(sword);
        ShellPlay.Windows.Show(play, Kind.MailBox);
        play.Step(0.5f);
        MailBox box = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<MailBox>();
        box.Object.GetComponentsInChildren<MailBoxAssetItem>().Single(goods => goods.Object.IsActive).OnClick_Info();
        string told = ToolTip.Instance.Object.GetComponentsInChildren<Label>().Last().Text;
        box.OnClick_GetAll();
        Assert.Equal(ItemTooltip.GetText(InventoryManager.Instance.GetItemDataList().Single(item => item.reinforceLevel == 40)), told);
    }

    [Fact]
    public void A_beginner_sees_that_a_mail_has_come()
    {
        Assert.DoesNotContain(UIManager.Instance.Object.GetComponentsInChildren<Badge>(), mark => mark.Object.IsActive);
        Send(Reward.Asset(eAssetType.Jewel, 5));
        play.Step(2.1f);
        Assert.Single(UIManager.Instance.Object.GetComponentsInChildren<Badge>(), mark => mark.Object.IsActive);
    }

    /// <summary>Whoever leaves the box open at night finds no more mails there than others do, and sees what is in them.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Goods_without_room_wait_in_few_mails(bool isBoxOpen)
    {
        InventoryManager bag = InventoryManager.Instance;
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword)!, metal = ItemData.Instance.GetItem(eItemID.Metal)!;
        FillBag();
        Player.mailData.mailList.Clear();
        if (isBoxOpen)
            ShellPlay.Windows.Show(play, Kind.MailBox);
        for (int i = 0; i < 5; i++)
        {
            bag.AddItem(sword, 1);
            bag.AddItem(metal, 3);
            play.Step(1.1f);
        }
        Assert.Equal(["1, 1, 1, 1", "15", "1"], Player.mailData.mailList.Select(mail => string.Join(", ", mail.assetList.Select(goods => goods.amount))));
        if (isBoxOpen)
            Assert.Equal(6, ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<MailBoxAssetItem>().Count(goods => goods.Object.IsActive));
    }

    [Fact]
    public void Mails_follow_the_player_into_another_language()
    {
        play.World.SetService<IMachine>(new HeadlessDesktop { Language = "en" });
        InventoryManager bag = InventoryManager.Instance;
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword)!;
        FillBag();
        bag.AddItem(sword, 1);
        play.World.SetService<IMachine>(new HeadlessDesktop { Language = "de" });
        ShellPlay.Windows.Show(play, Kind.MailBox);
        play.Step(0.5f);
        Assert.Contains(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Label>(), label => label.Text == "Belohnung");
    }
}
