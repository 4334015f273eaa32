using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the mailbox: collecting rewards, the mark for new mails, and items for which the bag has no room.</summary>
public sealed class MailBoxTests : IDisposable
{
    /// <summary>The time after a look into the mailbox in which small new rewards get no mark.</summary>
    const float SecondsWithoutMark = 1800f;

    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static UserData Player => DataManager.Instance.userData;

    static SceneObject Window => ShellPlay.Windows.GetTopWindow()!;

    /// <summary>The rewards in the open mailbox, each of which is a cell with a picture.</summary>
    static IEnumerable<RewardCell> VisibleRewards => Window.GetComponentsInChildren<RewardCell>().Where(reward => reward.Object.IsActive);

    [Fact]
    public void Claiming_all_leaves_only_rewards_without_room_in_their_mail()
    {
        long previousJewels = CountOwned(eAssetType.Jewel);
        FillBag();
        SendMail(Reward.Asset(eAssetType.Jewel, 5), Reward.Item(eItemID.Sword, eItemQuality.S));
        SendMail(Reward.Asset(eAssetType.Jewel, 7));
        OpenMailBox().OnClick_TakeAll();
        Assert.Equal(previousJewels + 12, CountOwned(eAssetType.Jewel));

        AssetInfoClass remainingReward = Assert.Single(Assert.Single(Player.GetMailList()).assetList);
        Assert.Equal(eAssetType.Item, remainingReward.assetType);
    }

    /// <summary>If the game were killed before the next regular save, the player would find the rewards in their mails again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_game_is_saved_when_rewards_were_taken(bool isTaken)
    {
        Player.loadingState = eLoadingDataResult.Done;
        Player.mailData.mailList.Clear();
        long jewelsBefore = CountOwned(eAssetType.Jewel);
        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        MailBox mailBox = OpenMailBox();
        if (isTaken)
            mailBox.OnClick_TakeAll();
        ShellPlay.Windows.CloseWindow();
        Assert.Equal(isTaken ? 1 : 0, play.Server.CountRequests(eServerAPIType.JustCheckConnect));

        // Whoever opens the mailbox a second time gets nothing twice.
        OpenMailBox().OnClick_TakeAll();
        Assert.Equal(jewelsBefore + 5, CountOwned(eAssetType.Jewel));
    }

    /// <summary>Heroes leave ordinary finds behind while too many mails wait for room in the bag. Flowers lie in the storage, and jewels need no room.</summary>
    [Fact]
    public void Only_mails_with_items_for_the_bag_count_as_waiting_for_it()
    {
        FillBag();
        FillStorage();
        Player.mailData.mailList.Clear();
        InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Sword)!, 1);
        StorageManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Ore1)!, 1);
        StorageManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Ore2)!, 1);
        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        SendMail(Reward.Asset(eAssetType.Jewel, 7));
        Assert.Equal((5, 1), (Player.GetMailList().Count, Player.mailData.CountMailsForBag()));
    }

    /// <summary>A row has room for four rewards.</summary>
    [Fact]
    public void All_rewards_are_shown_however_many_are_sent_or_loaded_together()
    {
        List<AssetInfoClass> rewards = [.. Enumerable.Range(1, 9).Select(amount => Reward.Asset(eAssetType.Gold, amount))];
        Util.SendMail("", [.. rewards]);
        Player.mailData.LoadSave(Json.Write<MailInfoClass[]>([new() { assetList = rewards }]));
        OpenMailBox();
        Assert.Equal(2 * rewards.Count, VisibleRewards.Count());
    }

    /// <summary>Otherwise a hero's new gear would fill the bag, and the player would have to come again.</summary>
    [Fact]
    public void Whoever_comes_for_a_material_gets_it_first()
    {
        ItemInfo essence = ItemData.Instance.GetItem(eItemID.Essence)!;
        SendMail(Reward.Item(eItemID.Sword, eItemQuality.S));
        SendMail(Reward.Item(essence.itemID, essence.itemQuality));
        FillBag();
        InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItems()[0]);

        MaterialSource.Open(caller: null, essence, count: 1);
        play.Step(1f);
        Window.GetRequiredComponent<MailBox>().OnClick_TakeAll();
        Assert.Equal(1, InventoryManager.Instance.GetItemCount(essence));
    }

    /// <summary>The bag is full of staffs, and no hero needs another one.</summary>
    [Theory]
    [InlineData(eItemID.Sword, eItemID.Staff)]
    [InlineData(eItemID.Staff, eItemID.Sword)]
    public void What_a_hero_can_wear_gets_the_last_room(params eItemID[] rewards)
    {
        FillBag();
        InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItems()[0]);
        Player.mailData.mailList.Clear();
        foreach (eItemID reward in rewards)
            SendMail(Reward.Item(reward, eItemQuality.S));
        OpenMailBox().OnClick_TakeAll();
        Assert.Contains(InventoryManager.Instance.GetItems(), item => item.itemID == eItemID.Sword);
    }

    /// <summary>Nobody in the party wears gloves. They are a great help for a beginner, and next to nothing for heroes who have come far.</summary>
    [Theory]
    [InlineData(1,    eItemID.PlateGlove)]
    [InlineData(3000, eItemID.BlessingJewel)]
    public void What_is_rare_comes_before_gear_that_hardly_helps(int reinforceLevelOfHeroes, eItemID firstItem)
    {
        Player.heroData.GetHeroList().ForEach(hero => hero.reinforceLevel = reinforceLevelOfHeroes);
        FillBag();
        InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItems()[0]);
        SendMail(Reward.Item(eItemID.PlateGlove, eItemQuality.C));
        SendMail(Reward.Item(eItemID.BlessingJewel, eItemQuality.A));

        OpenMailBox().OnClick_TakeAll();

        Assert.Equal(1, InventoryManager.Instance.GetItemCount(firstItem));
    }

    /// <summary>
    /// The bag has two free slots and a stack of essence, and is full of better staffs. The newest mail contains only equipment of the lowest quality.
    /// </summary>
    [Fact]
    public void Claiming_all_leaves_the_least_valuable_rewards_when_there_is_not_enough_room()
    {
        SendMail(Reward.Item(eItemID.Staff, eItemQuality.C), Reward.Item(eItemID.BlessingJewel, eItemQuality.A), Reward.Item(eItemID.Essence, eItemQuality.C));
        SendMail(Reward.Item(eItemID.Staff, eItemQuality.C), Reward.Item(eItemID.Staff, eItemQuality.B), Reward.Item(eItemID.Staff, eItemQuality.C));
        SendMail(Reward.Item(eItemID.Staff, eItemQuality.C), Reward.Item(eItemID.Staff, eItemQuality.C));
        InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Essence, eItemQuality.C), 1);
        FillBag();
        foreach (ItemInfo staff in InventoryManager.Instance.GetItems().TakeLast(2).ToList())
            InventoryManager.Instance.RemoveItem(staff);

        OpenMailBox().OnClick_TakeAll();
        IEnumerable<AssetInfoClass> remainingRewards = Player.GetMailList().SelectMany(mail => mail.assetList);
        Assert.Equal(Enumerable.Repeat((eItemID.Staff, eItemQuality.C), 5), remainingRewards.Select(reward => (reward.itemID, reward.itemQuility)));
    }

    /// <summary>Mails arrive at any time, because the heroes' finds go there while the bag is full.</summary>
    [Fact]
    public void A_mail_that_arrives_while_the_mailbox_is_open_can_be_collected_at_once()
    {
        long previousJewels = CountOwned(eAssetType.Jewel);
        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        MailBox mailBox = OpenMailBox();
        mailBox.OnClick_TakeAll();

        SendMail(Reward.Asset(eAssetType.Jewel, 7));
        play.Step(1.5f);
        Assert.Single(mailBox.Object.GetComponentsInChildren<MailRow>(), mail => mail.Object.IsActive);
        mailBox.OnClick_TakeAll();
        Assert.Equal(previousJewels + 12, CountOwned(eAssetType.Jewel));
    }

    /// <summary>Ore needs room in the storage, a sword in the bag, and jewels need none. A second mail contains a ticket, and the player has the maximum of tickets.</summary>
    /// <param name="item">The item of the first mail, or None for jewels.</param>
    [Theory]
    [InlineData(eItemID.Ore1, true, false, true)]
    [InlineData(eItemID.Ore1, false, true, false)]
    [InlineData(eItemID.Sword, true, false, false)]
    [InlineData(eItemID.Sword, false, true, true)]
    [InlineData(eItemID.None, true, true, true)]
    public void The_mailbox_has_a_mark_while_there_is_room_for_a_reward(eItemID item, bool isBagFull, bool isStorageFull, bool hasRoom)
    {
        Player.mailData.mailList.Clear();
        if (isBagFull)
            FillBag();
        if (isStorageFull)
            FillStorage();
        SendMail(item == eItemID.None ? Reward.Asset(eAssetType.Jewel, 5) : Reward.Item(item, ItemData.Instance.GetItem(item)!.itemQuality));
        SendMail(Reward.Asset(eAssetType.PvPTicket, 1));
        DataManager.Instance.UpdateAsset(eAssetType.PvPTicket, Player.GetRoomForTickets(eAssetType.PvPTicket));
        Assert.Equal(hasRoom, Player.mailData.HasMark());

        Player.ClaimMails(Player.GetMailList());
        int expectedMails = hasRoom ? 1 : 2;
        Assert.Equal((expectedMails, false), (Player.GetMailList().Count, Player.mailData.HasMark()));
    }

    /// <summary>The player may keep boosters there for a good moment. There is no room for the sword.</summary>
    [Fact]
    public void A_mail_that_was_left_in_the_mailbox_gets_no_mark_any_more()
    {
        Player.mailData.mailList.Clear();
        FillBag();
        SendMail(Reward.Asset(eAssetType.Speed3X, 2));
        SendMail(Reward.Item(eItemID.Sword, eItemQuality.S));
        bool isMarkedAtFirst = Player.mailData.HasMark();

        LookIntoMailBox();
        play.World.Step(SecondsWithoutMark);

        Assert.True(isMarkedAtFirst);
        Assert.False(Player.mailData.HasMark());
    }

    /// <summary>Because many battles send a mail, the mailbox would nearly always have a mark.</summary>
    [Fact]
    public void A_small_new_reward_is_marked_half_an_hour_after_the_last_look()
    {
        Player.mailData.mailList.Clear();
        LookIntoMailBox();

        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        play.World.Step(SecondsWithoutMark / 2f);
        bool isMarkedAfterHalfTheTime = Player.mailData.HasMark();
        play.World.Step(SecondsWithoutMark / 2f);

        Assert.False(isMarkedAfterHalfTheTime);
        Assert.True(Player.mailData.HasMark());
    }

    /// <summary>The reward for the day's first start is as large.</summary>
    [Fact]
    public void Many_gems_are_marked_right_after_a_look()
    {
        Player.mailData.mailList.Clear();
        LookIntoMailBox();

        SendMail(Reward.Asset(eAssetType.Jewel, 300));

        Assert.True(Player.mailData.HasMark());
    }

    /// <summary>Before that, there was no room for it.</summary>
    [Fact]
    public void An_item_that_was_left_in_the_mailbox_is_marked_as_soon_as_the_bag_has_room()
    {
        Player.mailData.mailList.Clear();
        FillBag();
        SendMail(Reward.Item(eItemID.Sword, eItemQuality.S));
        LookIntoMailBox();
        play.World.Step(SecondsWithoutMark);
        bool isMarkedWhileBagIsFull = Player.mailData.HasMark();

        InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItems()[0]);

        Assert.False(isMarkedWhileBagIsFull);
        Assert.True(Player.mailData.HasMark());
    }

    /// <summary>Only rewards that the player could have taken count as left in the mailbox on purpose.</summary>
    [Fact]
    public void A_mail_that_had_to_wait_for_room_gets_its_mark_when_there_is_room()
    {
        Player.mailData.mailList.Clear();
        FillBag();
        SendMail(Reward.Item(eItemID.StrangeEgg, eItemQuality.B));
        OpenMailBox();
        ShellPlay.Windows.CloseWindow();
        play.World.Step(1801f);
        Assert.False(Player.mailData.HasMark());
        InventoryManager.Instance.RemoveItem(InventoryManager.Instance.GetItems()[0]);
        Assert.True(Player.mailData.HasMark());
    }

    [Theory]
    [InlineData(eAssetType.Speed)]
    [InlineData(eAssetType.Speed3X)]
    [InlineData(eAssetType.GoldBuff)]
    public void A_booster_in_a_mail_lasts_as_many_hours_as_it_says(eAssetType booster)
    {
        const int hours = 72;
        const int maxDelay = 5;    // seconds

        SendMail(Reward.Asset(booster, hours));
        OpenMailBox().OnClick_TakeAll();
        UserSaveData save = Player.userSaveData;
        string endTime = booster switch
        {
            eAssetType.Speed => save.finishSpeedTime,
            eAssetType.Speed3X => save.finish3xSpeedTime,
            _ => save.finishGoldBuffTime,
        };
        Assert.InRange(Util.GetDiffSec(endTime, Util.Now()), hours * 3600 - maxDelay, hours * 3600);
    }

    [Fact]
    public void The_hours_of_a_booster_are_written_as_the_players_language_writes_them()
    {
        int frenchIndex = Array.FindIndex(Language.All, language => language.ID == eSupportLanguage.French);
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + frenchIndex);
        SendMail(Reward.Asset(eAssetType.Speed, 72));
        OpenMailBox();
        Assert.Contains("72\u00A0h", Window.GetComponentsInChildren<Label>().Select(label => label.Text));
    }

    [Fact]
    public void Tickets_above_the_maximum_stay_in_their_mail()
    {
        const int maxTickets = 50;

        DataManager.Instance.UpdateAsset(eAssetType.PvPTicket, maxTickets - 2 - CountOwned(eAssetType.PvPTicket));
        SendMail(Reward.Asset(eAssetType.PvPTicket, 5));
        OpenMailBox().OnClick_TakeAll();
        long remainingTickets = Player.GetMailList().Sum(mail => mail.assetList.Sum(reward => reward.amount));
        Assert.Equal((maxTickets, 3), (CountOwned(eAssetType.PvPTicket), remainingTickets));
    }

    [Fact]
    public void The_remaining_rewards_of_a_mail_move_to_the_right_beside_its_button()
    {
        FillBag();
        SendMail(Reward.Asset(eAssetType.Jewel, 5), Reward.Item(eItemID.Sword, eItemQuality.S));
        MailBox mailBox = OpenMailBox();
        float rightmostPosition = GetRewardPositions().Max();
        mailBox.OnClick_TakeAll();
        play.Step(0.1f);
        Assert.Equal([rightmostPosition], GetRewardPositions());

        static IEnumerable<float> GetRewardPositions() => VisibleRewards.Select(reward => reward.Object.GetCanvasBounds().Centre.X);
    }

    /// <summary>The stats of an item grow with its level, and the mail only contains the item's kind and level.</summary>
    [Fact]
    public void The_tooltip_of_a_reinforced_item_shows_the_same_stats_in_the_mailbox_as_in_the_bag()
    {
        const int reinforceLevel = 40;

        AssetInfoClass sword = Reward.Item(eItemID.Sword, eItemQuality.S);
        sword.reinforce = reinforceLevel;
        SendMail(sword);
        MailBox mailBox = OpenMailBox();
        VisibleRewards.Single().OnClick_Cell();
        string tooltip = ToolTip.Instance.Object.GetComponentsInChildren<Label>().Last().Text;

        mailBox.OnClick_TakeAll();
        ItemInfo swordInBag = InventoryManager.Instance.GetItems().Single(item => item.reinforceLevel == reinforceLevel);
        Assert.Equal(ItemTooltip.GetText(swordInBag), tooltip);
    }

    [Fact]
    public void The_main_screen_of_a_new_player_has_its_only_mark_on_the_mailbox()
    {
        Assert.DoesNotContain(UIManager.Instance.Object.GetComponentsInChildren<Badge>(), mark => mark.Object.IsActive);
        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        play.Step(2.1f);
        Assert.Single(UIManager.Instance.Object.GetComponentsInChildren<Badge>(), mark => mark.Object.IsActive);
    }

    /// <summary>
    /// Items that the heroes find while the bag is full go into one mail, until that mail is full. An open mailbox changes nothing about that,
    /// and shows the items that arrive.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Items_without_room_in_the_bag_are_collected_in_few_mails(bool isMailBoxOpen)
    {
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword)!;
        ItemInfo metal = ItemData.Instance.GetItem(eItemID.Metal)!;
        FillBag();
        Player.mailData.mailList.Clear();
        if (isMailBoxOpen)
            ShellPlay.Windows.Show(play, Kind.MailBox);

        for (int i = 0; i < 5; i++)
        {
            InventoryManager.Instance.AddItem(sword, 1);
            InventoryManager.Instance.AddItem(metal, 3);
            play.Step(1.1f);
        }

        IEnumerable<string> amountsByMail = Player.mailData.mailList.Select(mail => string.Join(", ", mail.assetList.Select(reward => reward.amount)));
        Assert.Equal(["1, 1, 1, 1", "15", "1"], amountsByMail);
        if (isMailBoxOpen)
            Assert.Equal(6, VisibleRewards.Count());
    }

    /// <summary>The mails contain an item without room, the rewards of skipped missions, and the reward for three days in a row.</summary>
    [Fact]
    public void The_titles_of_old_mails_change_with_the_players_language()
    {
        play.World.SetService<IMachine>(new HeadlessDesktop { Language = "en" });
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword)!;
        FillBag();
        InventoryManager.Instance.AddItem(sword, 1);
        Player.missionData = new MissionData();
        Player.missionData.SkipAllMissions();
        AttendanceReward.SendClaimedReward(Json.Write(new CheckAttendanceResult { attendanceCount = 3 }), new object());

        Player.AddMail(new() { title = Util.GetRewardMailTitle(eGuildBattleType.RepresentativeHero, rank: 12), assetList = [Reward.Asset(eAssetType.Jewel, 5)] });

        play.World.SetService<IMachine>(new HeadlessDesktop { Language = "de" });
        OpenMailBox();
        string[] texts = [.. Window.GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Contains("Belohnung", texts);
        Assert.Contains("Stage 20 abschließen", texts);
        Assert.Contains("Login-Bonus: 3 Tage in Folge", texts);
        Assert.Contains("Duell der Champions: 12.", texts);
    }

    /// <summary>An older version wrote a space into the last word.</summary>
    [Fact]
    public void A_mail_whose_Korean_title_has_been_corrected_since_is_still_translated()
    {
        play.World.SetService<IMachine>(new HeadlessDesktop { Language = "en" });
        Player.AddMail(new() { title = "영웅 레벨업 자동화하기", assetList = [Reward.Asset(eAssetType.Jewel, 5)] });

        OpenMailBox();

        Assert.Contains("Use Auto Level Up", Window.GetComponentsInChildren<Label>().Select(label => label.Text));
    }

    void LookIntoMailBox()
    {
        OpenMailBox();
        ShellPlay.Windows.CloseWindow();
    }

    MailBox OpenMailBox()
    {
        ShellPlay.Windows.Show(play, Kind.MailBox);
        play.Step(0.5f);
        return Window.GetRequiredComponent<MailBox>();
    }

    static void FillBag()
    {
        while (InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Staff, eItemQuality.S)!)) { }
    }

    static void FillStorage()
    {
        while (StorageManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Flower1)!)) { }
    }

    static void SendMail(params AssetInfoClass[] rewards) => Player.AddMail(new() { title = "", assetList = [.. rewards] });
}
