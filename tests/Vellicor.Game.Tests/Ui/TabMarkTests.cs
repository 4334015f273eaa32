using static Vellicor.Game.Tests.TabMarks;

namespace Vellicor.Game.Tests;

/// <summary>When the tabs of the main screen call for the player with a red dot: seldom, so that he notices it.</summary>
public sealed class TabMarkTests
{
    static UserData Player => DataManager.Instance.userData;
    static Hero Knight => Player.heroData.GetHero(eUnitID.GrandKnight)!;

    /// <summary>During the missions, an arrow shows the way.</summary>
    [Fact]
    public void During_the_beginners_missions_no_tab_has_a_red_dot()
    {
        using Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        OpenTab(eMainMenu.Artifact);
        Wait(MarkDelay);
        eMainMenu[] tabsWithDotDuringMissions = FindTabsWithRedDot();

        MissionManager.Instance.SkipAllMissions();
        Wait(MarkDelay);

        Assert.Empty(tabsWithDotDuringMissions);
        Assert.Contains(eMainMenu.Hero, FindTabsWithRedDot());
    }

    /// <summary>The player has seen what the store has for free, and has decided to do something else.</summary>
    [Fact]
    public void A_tab_in_which_the_player_has_left_everything_as_it_was_has_no_red_dot_for_half_an_hour()
    {
        using Headless play = StartVeteran();
        OfferFreeBoxInStore();
        Wait(MarkDelay);
        bool hadRedDot = IsMarked(eMainMenu.Store);

        LookInto(eMainMenu.Store);
        Wait(MarkDelay);
        bool hasRedDotSoon = IsMarked(eMainMenu.Store);
        ComeBackAfterHalfAnHour(play);

        Assert.True(hadRedDot);
        Assert.False(hasRedDotSoon);
        Assert.True(IsMarked(eMainMenu.Store));
    }

    /// <summary>In a dungeon, the tab of the heroes is open, but it only shows the damage meter. So the player hasn't looked at his heroes.</summary>
    [Fact]
    public void The_tab_of_the_heroes_still_has_its_red_dot_after_a_battle_in_a_dungeon()
    {
        using Headless play = StartVeteran();
        Own(eAssetType.Gold, 1_000_000_000);            // enough to make the heroes much stronger
        Own(eAssetType.RebirthPoint, 1_000_000_000);
        OpenTab(eMainMenu.PvP);
        ComeBackAfterHalfAnHour(play);
        bool hadRedDot = IsMarked(eMainMenu.Hero);

        LeftInBattleTests.StartBattle(eGameType.Dungeon);
        WaitUntil(() => GameManager.Instance.IsBattleModeRunning, seconds: 5f);
        DungeonScenes.GiveUp();
        WaitUntil(() => GameManager.Instance.IsOnLadder, seconds: 20f);
        Wait(MarkDelay);

        Assert.True(hadRedDot);
        Assert.True(IsMarked(eMainMenu.Hero));
    }

    /// <summary>A gift can bring twenty tickets, while only two refill by themselves.</summary>
    [Fact]
    public void Tickets_that_the_player_has_left_unused_give_the_battle_tab_no_red_dot_until_he_gets_another_one()
    {
        using Headless play = StartVeteran();
        Own(eAssetType.PvPTicket, 20);
        Wait(MarkDelay);
        bool hadRedDot = IsMarked(eMainMenu.PvP);

        LookInto(eMainMenu.PvP);
        ComeBackAfterHalfAnHour(play);
        bool hasRedDotForOldTickets = IsMarked(eMainMenu.PvP);
        Own(eAssetType.PvPTicket, 21);
        Wait(MarkDelay);

        Assert.True(hadRedDot);
        Assert.False(hasRedDotForOldTickets);
        Assert.True(IsMarked(eMainMenu.PvP));
    }

    /// <summary>
    /// The battle tab opens with the dungeons, whose tickets the player has left unused. The red dot means the guild, whose master he is: he must choose who
    /// fights its elite battles.
    /// </summary>
    [Fact]
    public void In_the_battle_tab_the_red_dot_leads_on_to_the_guild_although_dungeon_tickets_are_left()
    {
        using Headless play = OwnGuild.StartWithMembers();
        Own(eAssetType.DungeonTicket, 20);
        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);
        LookInto(eMainMenu.PvP);
        ComeBackAfterHalfAnHour(play);
        bool hasBattleTabRedDot = IsMarked(eMainMenu.PvP);

        OpenTab(eMainMenu.PvP);
        Wait(MarkDelay);

        Assert.True(hasBattleTabRedDot);
        Assert.True(FindTabOfBattles(ePvPMenu.GuildBattle).ShowsMark());
    }

    /// <summary>These tickets don't call from the main screen any more. But who has come for the dungeons can as well use them.</summary>
    [Fact]
    public void In_the_battle_tab_a_red_dot_also_leads_to_tickets_for_matches_that_the_player_has_left_unused_before()
    {
        using Headless play = StartVeteran();
        Own(eAssetType.PvPTicket, 20);
        Own(eAssetType.DungeonTicket, 0);
        LookInto(eMainMenu.PvP);

        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);
        Wait(MarkDelay);

        Assert.True(FindTabOfBattles(ePvPMenu.PvP).ShowsMark());
    }

    /// <summary>Everybody who can wear a sword has one of quality A, which was enhanced three times.</summary>
    [Theory]
    //          new swords  quality         enhanced  red dot
    [InlineData(1,          eItemQuality.A, 5,        false)]    // The party gets 3 % stronger.
    [InlineData(3,          eItemQuality.A, 5,        true)]     // 7 %
    [InlineData(1,          eItemQuality.S, 2,        true)]     // 13 %
    public void Right_after_a_look_into_the_bag_it_has_a_red_dot_only_for_swords_that_make_the_party_much_stronger(
        int count, eItemQuality quality, int level, bool hasRedDot)
    {
        using Headless play = StartVeteran();
        EquipPartyWithSwords(eItemQuality.A, level: 3);
        LookInto(eMainMenu.Inventory);

        for (int i = 0; i < count; i++)
            Own(eItemID.Sword, quality, level: level);
        Wait(MarkDelay);

        Assert.True(InventoryUI.Instance.HasMark());    // There will be a dot later in any case.
        Assert.Equal(hasRedDot, IsMarked(eMainMenu.Inventory));
    }

    [Fact]
    public void Right_after_a_look_into_the_bag_it_has_no_red_dot_for_a_weak_sword_even_if_a_hero_has_no_weapon()
    {
        using Headless play = StartVeteran();
        EquipPartyWithSwords(eItemQuality.A, level: 3);
        Knight.UnequipItem(Knight.GetItem(eEquipSlotType.Weapon)!);
        LookInto(eMainMenu.Inventory);

        Own(eItemID.Sword, eItemQuality.C);
        Wait(MarkDelay);

        Assert.True(InventoryUI.Instance.HasMark());    // There will be a dot later in any case.
        Assert.False(IsMarked(eMainMenu.Inventory));
    }

    /// <summary>The mail can't be claimed before the player has made room. Everybody has a sword of quality A, so that only one of quality S is better.</summary>
    [Theory]
    //          sword in the mail  red dot
    [InlineData(eItemQuality.C,    false)]
    [InlineData(eItemQuality.S,    true)]
    public void Right_after_a_look_into_the_full_bag_it_has_a_red_dot_only_if_a_mail_contains_something_that_a_hero_needs(eItemQuality mailedSword, bool hasRedDot)
    {
        using Headless play = StartVeteran();
        EquipPartyWithSwords(eItemQuality.A, level: 3);
        FillBag(eItemID.Sword, eItemQuality.C);
        Player.mailData.mailList.Clear();
        LookInto(eMainMenu.Inventory);

        Util.SendMail("", Reward.Item(eItemID.Sword, mailedSword));
        Wait(MarkDelay);

        Assert.True(InventoryUI.Instance.HasMark());    // There will be a dot later in any case.
        Assert.Equal(hasRedDot, IsMarked(eMainMenu.Inventory));
    }

    static Headless StartVeteran() => Veteran.Start(stage: 1284, strength: 100);

    static eMainMenu[] FindTabsWithRedDot() => [.. Enum.GetValues<eMainMenu>()[..^1].Where(IsMarked)];    // without Max

    static void OfferFreeBoxInStore() => Player.storeData.FindOffer(eStoreItemID.RandomWeaponB)!.useTime = "";

    /// <summary>Lets the player leave the computer, and come back when a tab into which he has looked can have a red dot again.</summary>
    static void ComeBackAfterHalfAnHour(Headless play) => play.SleepUntilTabsCallAgain();

    /// <summary>Finds a tab inside the battle tab, such as the one with the dungeons.</summary>
    static SceneObject FindTabOfBattles(ePvPMenu battles) =>
        PvPUI.Instance.Object.GetComponentsInChildren<TabControl>().First().GetTabObject((int)battles);

    /// <summary>Gives a sword to everybody in the party who can wear one, empties the bag, and pauses the battle, which would fill it.</summary>
    static void EquipPartyWithSwords(eItemQuality quality, int level)
    {
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        InventoryManager.Instance.GetItems().Clear();
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(Formation.InUse))
            hero.EquipItem(ItemData.Instance.GetItem(eItemID.Sword, quality)!.CopyAtLevel(level), eEquipSlotType.Weapon);
    }
}
