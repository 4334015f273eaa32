using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>Tests the mailbox: collecting rewards, the red dot for new mails, and items for which the bag has no room.</summary>
public sealed class MailBoxTests : IDisposable
{
    /// <summary>The qualities of items, which the player reads as S, A, B and C.</summary>
    const eItemQuality Best = eItemQuality.S, High = eItemQuality.A, Low = eItemQuality.B, Lowest = eItemQuality.C;

    readonly ShellPlay play = new();

    public MailBoxTests() => Player.mailData.mailList.Clear();

    public void Dispose() => play.Dispose();

    static UserData Player => DataManager.Instance.userData;

    static InventoryManager Bag => InventoryManager.Instance;

    /// <summary>Whether the button of the mailbox has a red dot, because a mail should be collected.</summary>
    static bool HasRedDot => Player.mailData.HasMark();

    /// <summary>The rewards that are still in their mails, such as "Sword" or "15 Metal".</summary>
    static string[] RemainingRewards => [.. Player.GetMailList().SelectMany(mail => mail.assetList).Select(GetName)];

    /// <summary>The rewards in the open mailbox, each of which is a cell with a picture.</summary>
    static IEnumerable<RewardCell> VisibleRewards =>
        World.Current.Root.GetComponentsInChildren<MailBox>().Single().Object.GetComponentsInChildren<RewardCell>().Where(reward => reward.Object.IsActive);

    [Fact]
    public void Claiming_all_collects_the_rewards_of_all_mails()
    {
        Own(eAssetType.Jewel, 0);
        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        SendMail(Reward.Asset(eAssetType.Jewel, 7), Reward.Item(Sword, Best));

        ClaimAllMails();

        Assert.Equal(5 + 7, CountOwned(eAssetType.Jewel));
        Assert.Equal(1, CountOwned(Sword));
        Assert.Empty(RemainingRewards);
    }

    [Fact]
    public void Emptied_mails_disappear_from_the_open_mailbox()
    {
        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        SendMail(Reward.Asset(eAssetType.Jewel, 7));

        ClaimAllMails();

        Assert.DoesNotContain(Window.GetComponentsInChildren<MailRow>(), mail => mail.Object.IsActive);
        Assert.False(Window.FindButton(Captions.ClaimAll).IsEnabled);
    }

    [Fact]
    public void When_the_bag_is_full_claiming_all_only_leaves_the_items_in_their_mails()
    {
        Own(eAssetType.Jewel, 0);
        FillBagWithStaffs();
        SendMail(Reward.Asset(eAssetType.Jewel, 5), Reward.Item(Sword, Best));

        ClaimAllMails();

        Assert.Equal(5, CountOwned(eAssetType.Jewel));
        Assert.Equal(["Sword"], RemainingRewards);
    }

    /// <summary>If the game were killed before the next regular save, the player would find the rewards in their mails again.</summary>
    [Fact]
    public void The_game_is_saved_when_the_player_leaves_the_mailbox_with_a_reward()
    {
        Player.loadingState = eLoadingDataResult.Done;
        SendMail(Reward.Asset(eAssetType.Jewel, 5));

        ClaimAllMails();
        int savesBefore = CountSaves();
        WindowManager.Instance.CloseWindow();

        Assert.Equal(savesBefore + 1, CountSaves());
    }

    /// <summary>The bag is full, and a hero could wear a sword from it.</summary>
    [Fact]
    public void The_game_is_saved_when_the_equipment_of_the_heroes_opens_in_place_of_the_mailbox()
    {
        Player.loadingState = eLoadingDataResult.Done;
        Own(Sword, Lowest);
        FillBag(Powder, Best);
        SendMail(Reward.Asset(eAssetType.Jewel, 5), Reward.Item(Bow, Best));

        ClaimAllMails();

        Assert.True(HeroEquipmentUI.Instance.IsShown());
        Assert.Equal(1, CountSaves());
    }

    [Fact]
    public void The_game_isnt_saved_when_the_player_leaves_the_mailbox_without_a_reward()
    {
        Player.loadingState = eLoadingDataResult.Done;
        SendMail(Reward.Asset(eAssetType.Jewel, 5));

        LookIntoMailBox();

        Assert.Equal(0, CountSaves());
    }

    /// <summary>An emptied mail is kept until the game has been saved.</summary>
    [Fact]
    public void A_mail_gives_its_reward_only_once_although_the_player_opens_the_mailbox_again()
    {
        Own(eAssetType.Jewel, 0);
        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        ClaimAllMails();
        WindowManager.Instance.CloseWindow();

        OpenMailBox();

        Assert.Empty(VisibleRewards);
        Assert.Equal(5, CountOwned(eAssetType.Jewel));
    }

    /// <summary>Heroes leave ordinary finds behind while too many mails wait for room in the bag. Ore lies in the storage of the map.</summary>
    [Fact]
    public void Only_mails_with_an_item_for_the_bag_count_as_waiting_for_room_in_it()
    {
        FillBagWithStaffs();
        FillStorage();

        Bag.AddItem(ItemData.Instance.GetItem(Sword)!, 1);
        StorageManager.Instance.AddItem(ItemData.Instance.GetItem(Ore1)!, 1);
        SendMail(Reward.Asset(eAssetType.Jewel, 5));

        Assert.Equal(3, Player.GetMailList().Count);    // one for each
        Assert.Equal(1, Player.mailData.CountMailsForBag());
    }

    /// <summary>A row of the mailbox has only room for four rewards.</summary>
    [Fact]
    public void Nine_rewards_that_are_sent_together_are_all_shown_in_the_mailbox()
    {
        AssetInfoClass[] nineRewards = CreateRewards(9);

        Util.SendMail("", [.. nineRewards]);
        OpenMailBox();

        Assert.Equal(9, VisibleRewards.Count());
    }

    /// <summary>Older versions of the game have saved such mails.</summary>
    [Fact]
    public void The_nine_rewards_of_a_single_saved_mail_are_all_shown_in_the_mailbox()
    {
        string save = Json.Write<MailInfoClass[]>([new() { assetList = [.. CreateRewards(9)] }]);

        Player.mailData.LoadSave(save);
        OpenMailBox();

        Assert.Equal(9, VisibleRewards.Count());
    }

    /// <summary>In the order of the mails, the sword would take the last slot of the bag, and the player would have to come again.</summary>
    [Fact]
    public void A_player_who_opens_the_mailbox_for_a_material_gets_it_before_everything_else()
    {
        SendMail(Reward.Item(Sword, Best));
        SendMail(Reward.Item(Essence, Lowest));
        FillBagWithStaffs(freeSlots: 1);

        MaterialSource.Open(caller: null, ItemData.Instance.GetItem(Essence)!, count: 1);
        Wait(seconds: 1f);
        Touch(Captions.ClaimAll);

        Assert.Equal(1, CountOwned(Essence));
    }

    /// <summary>The bag is full of staffs, so no hero needs another one.</summary>
    [Theory]
    [InlineData(Sword, Staff)]
    [InlineData(Staff, Sword)]
    public void The_last_free_slot_of_the_bag_goes_to_the_sword_that_a_hero_needs_in_whatever_order_the_mails_came(eItemID firstMail, eItemID secondMail)
    {
        FillBagWithStaffs(freeSlots: 1);
        SendMail(Reward.Item(firstMail, Best));
        SendMail(Reward.Item(secondMail, Best));

        ClaimAllMails();

        Assert.Equal(1, CountOwned(Sword));
    }

    /// <summary>Nobody in the party wears gloves. They are a great help for a beginner, and next to nothing for heroes who have come far.</summary>
    [Theory]
    //          level of the heroes  gets the last free slot
    [InlineData(1,                   PlateGlove)]
    [InlineData(3000,                BlessingJewel)]
    public void Gear_that_hardly_helps_has_to_wait_for_a_rare_material(int levelOfHeroes, eItemID firstItem)
    {
        Player.heroData.GetHeroList().ForEach(hero => hero.reinforceLevel = levelOfHeroes);
        FillBagWithStaffs(freeSlots: 1);
        SendMail(Reward.Item(PlateGlove, Lowest));
        SendMail(Reward.Item(BlessingJewel, High));

        ClaimAllMails();

        Assert.Equal(1, CountOwned(firstItem));
    }

    /// <summary>The bag is full of better staffs, so no hero needs these.</summary>
    [Fact]
    public void When_the_bag_has_only_two_free_slots_claiming_all_leaves_the_least_valuable_items()
    {
        AssetInfoClass worstStaff = Reward.Item(Staff, Lowest);
        FillBagWithStaffs(freeSlots: 2);
        SendMail(worstStaff, Reward.Item(BlessingJewel, High), worstStaff);
        SendMail(worstStaff, Reward.Item(Staff, Low));

        ClaimAllMails();

        Assert.Contains(Bag.GetItems(), item => item.itemID == BlessingJewel);
        Assert.Contains(Bag.GetItems(), item => item is { itemID: Staff, itemQuality: Low });
        Assert.DoesNotContain(Bag.GetItems(), item => item is { itemID: Staff, itemQuality: Lowest });
    }

    [Fact]
    public void A_material_that_joins_a_stack_in_the_bag_can_be_claimed_although_the_bag_is_full()
    {
        Own(Essence, Lowest);
        FillBagWithStaffs();
        SendMail(Reward.Item(Essence, Lowest));

        ClaimAllMails();

        Assert.Equal(2, CountOwned(Essence));
    }

    /// <summary>Mails arrive at any time, because the heroes' finds go there while the bag is full.</summary>
    [Fact]
    public void A_mail_that_arrives_while_the_mailbox_is_open_can_be_collected_at_once()
    {
        Own(eAssetType.Jewel, 0);
        OpenMailBox();

        SendMail(Reward.Asset(eAssetType.Jewel, 7));
        Wait(seconds: 1.5f);
        Touch(Captions.ClaimAll);

        Assert.Equal(7, CountOwned(eAssetType.Jewel));
    }

    /// <summary>Ore lies in the storage of the map, a sword in the bag, and gems need no room.</summary>
    [Theory]
    //          reward   what is full      red dot
    [InlineData("ore",   "bag",            true)]
    [InlineData("ore",   "storage",        false)]
    [InlineData("sword", "bag",            false)]
    [InlineData("sword", "storage",        true)]
    [InlineData("gems",  "bag, storage",   true)]
    public void The_mailbox_has_a_red_dot_while_there_is_room_for_a_reward(string reward, string whatIsFull, bool hasRedDot)
    {
        if (whatIsFull.Contains("bag"))
            FillBagWithStaffs();
        if (whatIsFull.Contains("storage"))
            FillStorage();

        SendMail(reward switch
        {
            "ore" => Reward.Item(Ore1, ItemData.Instance.GetItem(Ore1)!.itemQuality),
            "sword" => Reward.Item(Sword, Best),
            _ => Reward.Asset(eAssetType.Jewel, 5),
        });

        Assert.Equal(hasRedDot, HasRedDot);
    }

    [Fact]
    public void A_ticket_gives_the_mailbox_no_red_dot_while_the_player_has_as_many_as_he_can_have()
    {
        OwnTickets(missing: 0);

        SendMail(Reward.Asset(eAssetType.PvPTicket, 1));

        Assert.False(HasRedDot);
    }

    [Fact]
    public void The_red_dot_of_the_mailbox_disappears_with_the_last_reward()
    {
        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        bool hadRedDot = HasRedDot;

        ClaimAllMails();

        Assert.True(hadRedDot);
        Assert.False(HasRedDot);
    }

    /// <summary>The player may keep boosters in the mailbox for a good moment.</summary>
    [Fact]
    public void A_mail_that_the_player_has_left_in_the_mailbox_gives_it_no_red_dot_any_more()
    {
        SendMail(Reward.Asset(eAssetType.Speed3X, 2));
        bool hadRedDot = HasRedDot;

        LookIntoMailBox();
        WaitHalfAnHour();

        Assert.True(hadRedDot);
        Assert.False(HasRedDot);
    }

    /// <summary>Because many battles send a mail, the mailbox would nearly always have a red dot.</summary>
    [Fact]
    public void A_small_new_reward_gives_the_mailbox_a_red_dot_only_half_an_hour_after_the_last_look()
    {
        LookIntoMailBox();

        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        bool hasRedDotAtOnce = HasRedDot;
        WaitHalfAnHour();

        Assert.False(hasRedDotAtOnce);
        Assert.True(HasRedDot);
    }

    /// <summary>The reward for the day's first start is as large.</summary>
    [Fact]
    public void Three_hundred_new_gems_give_the_mailbox_a_red_dot_right_after_the_last_look()
    {
        LookIntoMailBox();

        SendMail(Reward.Asset(eAssetType.Jewel, 300));

        Assert.True(HasRedDot);
    }

    /// <summary>The player hasn't left such an item in its mail on purpose. A hero needs the sword, and nobody needs the egg.</summary>
    [Theory]
    [InlineData(Sword,      Best)]
    [InlineData(StrangeEgg, Low)]
    public void An_item_for_which_there_was_no_room_gives_the_mailbox_a_red_dot_as_soon_as_the_bag_has_room(eItemID item, eItemQuality quality)
    {
        FillBagWithStaffs();
        SendMail(Reward.Item(item, quality));
        LookIntoMailBox();
        WaitHalfAnHour();
        bool hasRedDotWhileBagIsFull = HasRedDot;

        Bag.RemoveItem(Bag.GetItems()[0]);

        Assert.False(hasRedDotWhileBagIsFull);
        Assert.True(HasRedDot);
    }

    [Theory]
    [InlineData(eAssetType.Speed)]
    [InlineData(eAssetType.Speed3X)]
    [InlineData(eAssetType.GoldBuff)]
    public void A_booster_in_a_mail_lasts_as_many_hours_as_it_says(eAssetType booster)
    {
        SendMail(Reward.Asset(booster, amount: 72));

        ClaimAllMails();

        Assert.Equal(72.0, GetRemainingHours(booster), tolerance: 0.01);
    }

    /// <summary>In French, a space stands before the letter.</summary>
    [Fact]
    public void The_hours_of_a_booster_are_written_as_the_players_language_writes_them()
    {
        Speak("fr");
        SendMail(Reward.Asset(eAssetType.Speed, amount: 72));

        OpenMailBox();

        Assert.Contains("72\u00A0h", Window.GetVisibleTexts());
    }

    [Fact]
    public void Tickets_stay_in_their_mail_when_the_player_has_as_many_as_he_can_have()
    {
        OwnTickets(missing: 2);
        SendMail(Reward.Asset(eAssetType.PvPTicket, 5));

        ClaimAllMails();

        Assert.Equal(0, Player.GetRoomForTickets(eAssetType.PvPTicket));
        Assert.Equal(["3 PvPTicket"], RemainingRewards);
    }

    [Fact]
    public void The_reward_that_is_left_in_a_mail_moves_to_the_right_beside_the_button()
    {
        OwnTickets(missing: 0);
        SendMail(Reward.Asset(eAssetType.Jewel, 5), Reward.Asset(eAssetType.PvPTicket, 1));
        OpenMailBox();
        float rightmostPosition = GetRewardPositions().Max();

        Touch(Captions.ClaimAll);
        Wait(seconds: 0.1f);

        Assert.Equal([rightmostPosition], GetRewardPositions());

        static IEnumerable<float> GetRewardPositions() => VisibleRewards.Select(reward => reward.Object.GetCanvasBounds().Centre.X);
    }

    /// <summary>The stats of an item grow with its level, and the mail only contains the item's kind and level.</summary>
    [Fact]
    public void The_mailbox_shows_the_same_stats_of_an_enhanced_sword_as_the_bag()
    {
        AssetInfoClass sword = Reward.Item(Sword, Best);
        sword.reinforce = 40;
        SendMail(sword);
        OpenMailBox();

        Touch(VisibleRewards.Single());
        string shownInMailBox = ToolTip.Instance.Read();
        Touch(Captions.ClaimAll);
        ItemInfo swordInBag = Bag.GetItems().Single(item => item.itemID == Sword);

        Assert.Equal(40, swordInBag.reinforceLevel);
        Assert.Contains(ItemTooltip.GetText(swordInBag), shownInMailBox);
    }

    [Fact]
    public void The_main_screen_of_a_new_player_has_no_red_dot_until_a_mail_comes()
    {
        bool hasRedDotAtFirst = UIManager.Instance.Object.ShowsMark();

        SendMail(Reward.Asset(eAssetType.Jewel, 5));
        Wait(seconds: 2f);

        Assert.False(hasRedDotAtFirst);
        Assert.True(UIManager.Instance.MarkedButtons[eMarkedButton.Mail].Object.ShowsMark());
    }

    /// <summary>A mail has room for four pieces of gear, or for a stack of a material.</summary>
    [Fact]
    public void Items_that_heroes_find_while_the_bag_is_full_come_in_as_few_mails_as_possible()
    {
        FillBagWithStaffs();

        for (int i = 0; i < 5; i++)
            FindSwordAnd(metal: 3);

        IEnumerable<string> mails = Player.GetMailList().Select(mail => string.Join(", ", mail.assetList.Select(GetName)));
        Assert.Equal(["15 Metal", "Sword", "Sword, Sword, Sword, Sword"], mails.Order(StringComparer.Ordinal));
    }

    [Fact]
    public void The_open_mailbox_shows_the_items_that_heroes_find_while_the_bag_is_full()
    {
        FillBagWithStaffs();
        OpenMailBox();

        for (int i = 0; i < 5; i++)
            FindSwordAnd(metal: 3);

        Assert.Equal(5, VisibleRewards.Count(reward => GetName(reward.GetAsset()) == "Sword"));
        Assert.Equal(1, VisibleRewards.Count(reward => GetName(reward.GetAsset()) == "15 Metal"));
    }

    [Theory]
    //          reason for the mail            title in German
    [InlineData("no room in the bag",          "Belohnung")]
    [InlineData("a skipped mission",           "Stage 20 abschließen")]
    [InlineData("three days in a row",         "Login-Bonus: 3 Tage in Folge")]
    [InlineData("12th place of the champions", "Duell der Champions: Platz 12")]
    public void The_title_of_an_old_mail_changes_with_the_players_language(string reason, string germanTitle)
    {
        Speak("en");
        ReceiveMailFor(reason);

        Speak("de");
        OpenMailBox();

        Assert.Contains(germanTitle, Window.GetVisibleTexts());
    }

    /// <summary>An older version wrote a space into the last word.</summary>
    [Fact]
    public void A_mail_whose_Korean_title_has_been_corrected_since_is_still_translated()
    {
        const string titleWithOldSpelling = "영웅 레벨업 자동화하기";
        Speak("en");
        Player.AddMail(new() { title = titleWithOldSpelling, assetList = [Reward.Asset(eAssetType.Jewel, 5)] });

        OpenMailBox();

        Assert.Contains("Use Auto Level Up", Window.GetVisibleTexts());
    }

    /// <summary>Each save begins with a look whether the server can be reached.</summary>
    int CountSaves() => play.Server.CountRequests(eServerAPIType.JustCheckConnect);

    /// <summary>Sets the language of the computer, in which the game appears.</summary>
    void Speak(string language) => play.World.SetService<IMachine>(new HeadlessDesktop { Language = language });

    void WaitHalfAnHour() => play.World.Step(1800f);

    static void OpenMailBox()
    {
        OpenWindow(eWindowType.MailBox);
        Wait(seconds: 0.5f);
    }

    static void LookIntoMailBox()
    {
        OpenMailBox();
        WindowManager.Instance.CloseWindow();
    }

    static void ClaimAllMails()
    {
        OpenMailBox();
        Touch(Captions.ClaimAll);
    }

    static void FillBagWithStaffs(int freeSlots = 0)
    {
        FillBag(Staff, Best);
        for (int i = 0; i < freeSlots; i++)
            Bag.RemoveItem(Bag.GetItems()[^1]);
    }

    static void FillStorage()
    {
        while (StorageManager.Instance.AddNewItem(ItemData.Instance.GetItem(Flower1)!)) { }
    }

    /// <summary>Gives the player nearly as many tickets for matches as he can have.</summary>
    static void OwnTickets(int missing) =>
        DataManager.Instance.UpdateAsset(eAssetType.PvPTicket, Player.GetRoomForTickets(eAssetType.PvPTicket) - missing);

    static void SendMail(params AssetInfoClass[] rewards) => Player.AddMail(new() { title = "", assetList = [.. rewards] });

    static AssetInfoClass[] CreateRewards(int count) => [.. Enumerable.Range(1, count).Select(amount => Reward.Asset(eAssetType.Gold, amount))];

    /// <summary>The name of a reward, with its amount if there are several, such as "15 Metal".</summary>
    static string GetName(AssetInfoClass reward)
    {
        string name = reward.assetType == eAssetType.Item ? $"{reward.itemID}" : $"{reward.assetType}";
        return reward.amount == 1 ? name : $"{reward.amount} {name}";
    }

    static void FindSwordAnd(int metal)
    {
        Bag.AddItem(ItemData.Instance.GetItem(Sword)!, 1);
        Bag.AddItem(ItemData.Instance.GetItem(Metal)!, metal);
        Wait(seconds: 1.1f);
    }

    static double GetRemainingHours(eAssetType booster)
    {
        UserSaveData save = Player.userSaveData;
        string endTime = booster switch
        {
            eAssetType.Speed => save.finishSpeedTime,
            eAssetType.Speed3X => save.finish3xSpeedTime,
            _ => save.finishGoldBuffTime,
        };
        return Util.GetDiffSec(endTime, Util.Now()) / 3600.0;
    }

    static void ReceiveMailFor(string reason)
    {
        switch (reason)
        {
            case "no room in the bag":
                FillBagWithStaffs();
                Bag.AddItem(ItemData.Instance.GetItem(Sword)!, 1);
                break;
            case "a skipped mission":
                Player.missionData = new MissionData();
                Player.missionData.SkipAllMissions();
                break;
            case "three days in a row":
                AttendanceReward.SendClaimedReward(Json.Write(new CheckAttendanceResult { attendanceCount = 3 }), new object());
                break;
            default:
                SendMail(Reward.Asset(eAssetType.Jewel, 5));
                Player.GetMailList()[^1].title = Util.GetRewardMailTitle(eGuildBattleType.RepresentativeHero, rank: 12);
                break;
        }
    }
}
