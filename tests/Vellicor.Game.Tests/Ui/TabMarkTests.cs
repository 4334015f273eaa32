using static Vellicor.Game.Tests.Gifts;
using static Vellicor.Game.Tests.TabMarks;

namespace Vellicor.Game.Tests;

/// <summary>When the tabs of the main screen call for the player: seldom, so that he notices it.</summary>
public sealed class TabMarkTests
{
    /// <summary>Seconds of play after which all marks are up to date.</summary>
    const float MarkDelay = 10f;

    static UserData Player => DataManager.Instance.userData;
    static Hero Knight => Player.heroData.GetHero(eUnitID.GrandKnight)!;

    [Fact]
    public void During_the_beginners_missions_no_tab_has_a_mark()
    {
        using Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        OpenTab(eMainMenu.Artifact);
        Assert.True(HeroUI.Instance.HasMark());

        play.Step(MarkDelay);
        Assert.DoesNotContain(Enum.GetValues<eMainMenu>()[..^1], IsMarked);

        MissionManager.Instance.SkipAllMissions();
        play.Step(MarkDelay);
        Assert.True(IsMarked(eMainMenu.Hero));
    }

    /// <summary>The player has seen what the store has for free, and has decided to do something else.</summary>
    [Fact]
    public void A_tab_that_the_player_has_left_as_it_was_has_no_mark_for_half_an_hour()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        Player.storeData.FindOffer(eStoreItemID.RandomWeaponB)!.useTime = "";
        play.Step(MarkDelay);
        Assert.True(IsMarked(eMainMenu.Store));

        LookInto(eMainMenu.Store);
        play.Step(MarkDelay);
        Assert.False(IsMarked(eMainMenu.Store));

        play.SleepUntilTabsCallAgain();
        Assert.True(IsMarked(eMainMenu.Store));
    }

    /// <summary>During such a battle, the tab of the heroes is open, but it only shows the damage meter.</summary>
    [Fact]
    public void A_battle_in_a_dungeon_takes_no_mark_from_the_heroes_tab()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        GiveAsset(eAssetType.Gold, 1_000_000_000);
        GiveAsset(eAssetType.RebirthPoint, 1_000_000_000);
        OpenTab(eMainMenu.PvP);
        play.SleepUntilTabsCallAgain();
        Assert.True(IsMarked(eMainMenu.Hero));

        LeftInBattleTests.StartBattle(eGameType.Dungeon);
        play.StepUntil(() => GameManager.Instance.IsBattleModeRunning, seconds: 5f);
        GameManager.Instance.GiveUp();
        play.StepUntil(() => GameManager.Instance.IsOnLadder, seconds: 20f);
        play.Step(MarkDelay);

        Assert.True(IsMarked(eMainMenu.Hero));
    }

    /// <summary>A gift can bring twenty tickets, while only two refill by themselves.</summary>
    [Fact]
    public void Tickets_that_the_player_has_left_unused_dont_give_the_tab_a_mark_again_until_more_come()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        GiveAsset(eAssetType.PvPTicket, 20);
        play.Step(MarkDelay);
        Assert.True(IsMarked(eMainMenu.PvP));

        LookInto(eMainMenu.PvP);
        play.SleepUntilTabsCallAgain();
        Assert.False(IsMarked(eMainMenu.PvP));

        GiveAsset(eAssetType.PvPTicket, 1);
        play.Step(MarkDelay);
        Assert.True(IsMarked(eMainMenu.PvP));
    }

    /// <summary>
    /// The battle tab calls the guild's master, who hasn't chosen yet who fights the elite battles. The dungeons open first, for which he has left all tickets.
    /// </summary>
    [Fact]
    public void Tickets_that_the_player_has_left_dont_hide_the_mark_that_leads_on_to_the_guild()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 100);
        GiveAsset(eAssetType.DungeonTicket, 20);
        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);
        LookInto(eMainMenu.PvP);
        play.SleepUntilTabsCallAgain();
        Assert.True(IsMarked(eMainMenu.PvP));

        OpenTab(eMainMenu.PvP);
        play.Step(MarkDelay);

        SceneObject guildTab = PvPUI.Instance.Object.GetComponentsInChildren<TabControl>().First().GetTabObject((int)ePvPMenu.GuildBattle);
        Assert.True(guildTab.ShowsMark());
    }

    /// <summary>Everybody who can wear a sword has one of quality A with three levels. Two more levels are worth a sixth, quality S more than a half.</summary>
    [Theory]
    [InlineData(eItemQuality.A, 5, false)]
    [InlineData(eItemQuality.S, 2, true)]
    public void A_new_sword_gives_the_bag_a_mark_right_after_a_visit_only_if_it_makes_somebody_much_stronger(eItemQuality quality, int level, bool isMarked)
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        EquipPartyWith(CreateSword(eItemQuality.A, level: 3));
        LookInto(eMainMenu.Inventory);

        InventoryManager.Instance.AddItem(CreateSword(quality, level), 1);
        play.Step(MarkDelay);

        Assert.True(InventoryUI.Instance.HasMark());
        Assert.Equal(isMarked, IsMarked(eMainMenu.Inventory));
    }

    [Fact]
    public void Any_weapon_for_a_hero_without_one_gives_the_bag_a_mark_right_after_a_visit()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        EquipPartyWith(CreateSword(eItemQuality.A, level: 3));
        Knight.UnequipItem(Knight.GetItem(eEquipSlotType.Weapon)!);
        LookInto(eMainMenu.Inventory);

        AddToBag(eItemID.Sword, eItemQuality.C);
        play.Step(MarkDelay);

        Assert.True(IsMarked(eMainMenu.Inventory));
    }

    /// <summary>The mail can't be claimed before the player has made room in the bag, which is full of useless swords.</summary>
    [Theory]
    [InlineData(eItemQuality.C, false)]
    [InlineData(eItemQuality.S, true)]
    public void A_full_bag_has_a_mark_right_after_a_visit_only_if_somebody_waits_for_the_gear_in_a_mail(eItemQuality mailedSword, bool isMarked)
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 100);
        EquipPartyWith(CreateSword(eItemQuality.A, level: 3));
        FillBag(CreateSword(eItemQuality.C, level: 0));
        Player.mailData.mailList.Clear();
        LookInto(eMainMenu.Inventory);

        Util.SendMail("", CreateSword(mailedSword, level: 0));
        play.Step(MarkDelay);

        Assert.True(InventoryUI.Instance.HasMark());
        Assert.Equal(isMarked, IsMarked(eMainMenu.Inventory));
    }

    static ItemInfo CreateSword(eItemQuality quality, int level) => ItemData.Instance.GetItem(eItemID.Sword, quality)!.CopyAtLevel(level);

    /// <summary>Gives a copy of the weapon to everybody in the party who can wear it, empties the bag, and pauses the battle, which would fill it.</summary>
    static void EquipPartyWith(ItemInfo weapon)
    {
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        InventoryManager.Instance.GetItems().Clear();
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(Formation.InUse))
            hero.EquipItem(weapon.Copy(), eEquipSlotType.Weapon);
    }
}
