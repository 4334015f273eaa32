using static Vellicor.Game.Tests.TabMarks;

namespace Vellicor.Game.Tests;

/// <summary>Tests the red dots that lead the player, touch by touch, to something useful. They must lead there in whatever order he follows them.</summary>
public sealed class GuidingMarkTests
{
    /// <summary>The number of touches by which the dots must have led the player to their end.</summary>
    const int MaxTouches = 8;

    static UserData Player => DataManager.Instance.userData;

    static eGameType CurrentBattle => GameManager.Instance.GetCurrentGameType();

    static bool HasMapRedDot => WorldMap.Instance.HasMark();

    /// <summary>A player with all tickets that he can have gets no further ones, so he should use some.</summary>
    [Fact]
    public void Red_dots_lead_to_a_dungeon_while_the_player_has_all_tickets_for_dungeons()
    {
        using Headless play = StartVeteran();
        Own(eAssetType.PvPTicket, 0);    // All tickets for matches would have red dots, too.

        FollowRedDots(play, eMainMenu.PvP, until: () => CurrentBattle != eGameType.Stage);

        Assert.Equal(eGameType.Dungeon, CurrentBattle);
    }

    /// <summary>The infinite dungeon can be entered once a day.</summary>
    [Fact]
    public void Red_dots_lead_to_the_infinite_dungeon_if_the_player_hasnt_been_there_today()
    {
        using Headless play = StartVeteran();
        VisitDailyDungeons(except: eGameType.InfinityDungeon);

        FollowRedDots(play, eMainMenu.WorldMap, until: () => CurrentBattle != eGameType.Stage);

        Assert.Equal(eGameType.InfinityDungeon, CurrentBattle);
    }

    /// <summary>The material dungeon can be entered once a day, and only by members of a guild.</summary>
    [Fact]
    public void Red_dots_lead_a_member_of_a_guild_to_the_material_dungeon_if_he_hasnt_been_there_today()
    {
        using Headless play = OwnGuild.StartWithMembers();
        Player.SetHighestStageEver(eStageMode.Forest, CommonDefinition.CAN_ENTER_ICE_KINGDOM);
        VisitDailyDungeons(except: eGameType.MaterialDungeon);
        EmptyMinesAndStorage();
        Player.userGuildData.memberResearchList[0].AddPlayerToResearchers(Util.Now());    // Otherwise a dot would lead to a research.

        FollowRedDots(play, eMainMenu.WorldMap, until: () => CurrentBattle != eGameType.Stage);

        Assert.Equal(eGameType.MaterialDungeon, CurrentBattle);
    }

    /// <summary>The level below has been cleared before, so the game clears it without a battle.</summary>
    [Fact]
    public void If_the_party_would_lose_a_level_of_a_dungeon_the_red_dots_lead_to_the_one_below()
    {
        const int tooHardLevel = 300;
        using Headless play = StartVeteran();
        Own(eAssetType.PvPTicket, 0);
        Player.dungeonData.GetDungeonList().ForEach(dungeon => dungeon.maxClearLevel = tooHardLevel);

        FollowRedDots(play, eMainMenu.PvP, until: () => DungeonScenes.RewardMails > 0);

        Assert.Equal(tooHardLevel - 1, GameManager.Instance.GetDungeonLevel());
        Assert.Equal(eGameType.Stage, CurrentBattle);
    }

    /// <summary>One of the two packages costs 100 coins, the other 500.</summary>
    [Theory]
    //          coins  packages
    [InlineData(90,    0)]
    [InlineData(110,   1)]
    [InlineData(600,   2)]
    public void Red_dots_lead_to_the_packages_that_are_sold_only_once_as_soon_as_the_player_has_enough_coins(int coins, int packages)
    {
        using Headless play = StartVeteran();
        GiveCoins(play, coins);

        StoreUI.Open(eStoreType.FreeShop);
        Wait(seconds: 2f);
        bool hasTabRedDot = FindTabOfOffersForCoins().ShowsMark();
        StoreUI.Open(eStoreType.CashShop);
        FollowRedDotsToLast(play);

        Assert.Equal(packages > 0, hasTabRedDot);
        Assert.Equal(packages, Player.storeData.offers.Where(offer => offer.IsSoldOnce).Sum(offer => offer.purchaseCount));
    }

    /// <summary>One storage collects the rewards of a conquered island, the other those of dungeons.</summary>
    [Theory]
    [InlineData("the island that the player has lost")]
    [InlineData("the dungeons in which he has been today")]
    public void Red_dots_lead_to_a_storage_when_no_more_rewards_will_come_from(string source)
    {
        using Headless play = StartVeteranInIceKingdom();
        VisitDailyDungeons();
        Wait(MarkDelay);
        bool hadMapRedDot = HasMapRedDot;

        StoreRewardOf(source);
        FollowRedDots(play, eMainMenu.WorldMap, until: AreStoragesEmpty);

        Assert.False(hadMapRedDot);
        Assert.False(HasMapRedDot);
    }

    /// <summary>The rewards of the dungeon would be lost.</summary>
    [Fact]
    public void No_red_dot_leads_to_a_dungeon_while_the_storage_for_its_rewards_is_full()
    {
        using Headless play = StartVeteranInIceKingdom();
        VisitDailyDungeons(except: eGameType.BasementDungeon);
        bool hadMapRedDot = HasMapRedDot;

        while (!Player.materialStorageData.IsFull)
            Player.materialStorageData.AddBoxIfRoom([]);

        Assert.True(hadMapRedDot);
        Assert.False(HasMapRedDot);
    }

    [Fact]
    public void Red_dots_lead_a_member_of_a_guild_to_its_research()
    {
        using Headless play = OwnGuild.StartWithMembers();
        VisitDailyDungeons();
        EmptyMinesAndStorage();

        FollowRedDots(play, eMainMenu.WorldMap, until: Player.userGuildData.IsPlayerResearching);
        Wait(MarkDelay);

        Assert.False(HasMapRedDot);
    }

    /// <summary>The tickets for guild battles expire at midnight. Other battles get a red dot only when the player has the maximum of tickets.</summary>
    [Fact]
    public void Red_dots_lead_a_member_of_a_guild_to_its_battle()
    {
        using Headless play = OwnGuild.StartWithMembers();
        Player.userGuildData.guildInfo.eliteSquad = [DataManager.GetUserNo()];    // Otherwise a dot would remind the master to choose it.
        Own(eAssetType.PvPTicket, 0);
        Own(eAssetType.DungeonTicket, 0);

        FollowRedDots(play, eMainMenu.PvP, until: () => CurrentBattle != eGameType.Stage);

        Assert.Equal(eGameType.GuildHeadHeroBattle, CurrentBattle);
        Assert.False(PvPUI.Instance.HasMark());
    }

    /// <summary>The boots are an artifact that skips stages, which is worth its price to every player.</summary>
    [Fact]
    public void Red_dots_lead_to_the_boots_as_soon_as_the_player_can_pay_for_them()
    {
        using Headless play = StartVeteran();

        Own(eAssetType.Jewel, Boots.GetAmountForPurchase());

        FollowRedDots(play, eMainMenu.Artifact, until: () => Boots.purchased);
    }

    /// <summary>Artifacts only work in a slot.</summary>
    [Fact]
    public void Red_dots_lead_to_an_empty_slot_for_the_boots_that_the_player_has_bought()
    {
        using Headless play = StartVeteran();

        Boots.purchased = true;

        FollowRedDots(play, eMainMenu.Artifact, until: () => Boots.allocated);
    }

    /// <summary>Other artifacts for gems aren't worth their price to every player.</summary>
    [Fact]
    public void The_boots_are_the_only_artifact_for_gems_that_a_red_dot_recommends()
    {
        using var play = new ShellPlay();
        Own(eAssetType.Jewel, 10_000);
        bool areBootsRecommended = ArtifactUI.Instance.HasMark();

        Boots.purchased = true;
        Boots.allocated = true;

        Assert.True(areBootsRecommended);
        Assert.False(ArtifactUI.Instance.HasMark());
    }

    /// <summary>An artifact only works in a slot.</summary>
    [Fact]
    public void No_red_dot_recommends_the_boots_while_all_slots_for_artifacts_are_taken()
    {
        using var play = new ShellPlay();
        Own(eAssetType.Jewel, 10_000);

        foreach (UserArtifactInfo artifact in Player.userArtifactData.GetUnPurchasedArtifactList().Except([Boots]).Take(Player.GetArtifactSlotCount()))
        {
            artifact.purchased = true;
            artifact.allocated = true;
        }

        Assert.False(ArtifactUI.Instance.HasMark());
    }

    /// <summary>Starts the game for a player whose party has come far in the forest.</summary>
    static Headless StartVeteran() => Veteran.Start(stage: 1284, strength: 100);

    /// <summary>Starts the game for a player who can enter all regions and dungeons of the map.</summary>
    static Headless StartVeteranInIceKingdom() => Veteran.Start(stage: 3100, strength: 100);

    static UserArtifactInfo Boots => Player.userArtifactData.GetArtifact(eArtifactType.StageJump);

    /// <summary>Opens a tab that must have a red dot, and touches one dot after the other. Fails if that takes too many touches.</summary>
    static void FollowRedDots(Headless play, eMainMenu tab, Func<bool> until)
    {
        WaitUntil(() => IsMarked(tab), seconds: MarkDelay);
        var player = new Newcomer(play);
        player.Touch(tab);

        List<Panel> touchedPanels = [];
        while (!until())
        {
            Assert.True(touchedPanels.Count < MaxTouches, $"The red dots lead in a circle: {string.Join(", ", touchedPanels.Select(panel => panel.Object.Name))}");
            Wait(seconds: 2f);
            WaitUntil(() => until() || FindPanelsWithRedDot().Any(), seconds: 10f);
            if (!until())
                TouchNextRedDot(player, touchedPanels);
        }
    }

    /// <summary>Touches red dots until none is left.</summary>
    static void FollowRedDotsToLast(Headless play)
    {
        var player = new Newcomer(play);
        List<Panel> touchedPanels = [];
        Wait(seconds: 2f);
        while (FindPanelsWithRedDot().Any())
        {
            Assert.True(touchedPanels.Count < MaxTouches);
            TouchNextRedDot(player, touchedPanels);
            Wait(seconds: 2f);
        }
    }

    /// <summary>Touches a red dot to which the player hasn't been yet. If there is none, touches one again.</summary>
    static void TouchNextRedDot(Newcomer player, List<Panel> touchedPanels)
    {
        Panel nextPanel = FindPanelsWithRedDot().Except(touchedPanels).FirstOrDefault() ?? FindPanelsWithRedDot().First();
        touchedPanels.Add(nextPanel);
        player.Touch(nextPanel);
    }

    /// <summary>Finds the buttons and other panels with a red dot: in the window over all others, or in the open tab while there is no window.</summary>
    static IEnumerable<Panel> FindPanelsWithRedDot()
    {
        SceneObject screen = WindowManager.Instance.GetTopWindow() ?? MainMenu.Instance.Object.FindChild("screens")!;
        return screen.GetComponentsInChildren<Badge>().Where(dot => dot.Object.IsActive).Select(dot => dot.Object.Parent!.GetComponentInParents<Panel>()!);
    }

    /// <summary>Makes the player have been in the dungeons of the map today.</summary>
    static void VisitDailyDungeons(eGameType except = eGameType.Stage)
    {
        string today = Util.GetAddDayTime(1), yesterday = Util.GetAddDayTime(-1);    // from when on the next visit is possible
        Player.userSaveData.dailyInfinityDungeonDate = except == eGameType.InfinityDungeon ? yesterday : today;
        Player.userSaveData.dailyMaterialDungeonDate = except == eGameType.MaterialDungeon ? yesterday : today;
        Player.userSaveData.dailyBasementDungeonDate = except == eGameType.BasementDungeon ? yesterday : today;
    }

    /// <summary>Full ones would have red dots, too.</summary>
    static void EmptyMinesAndStorage()
    {
        Player.userStorageData.GetItemList().Clear();
        foreach (var mine in Player.iceKingdomMineData.mines)
            mine.lastGetDate = Util.Now();
    }

    static void StoreRewardOf(string source)
    {
        if (source == "the island that the player has lost")
            Player.islandStorageData.LoadSave("""[{"season":6,"islandLevel":1,"assets":[{"assetType":"Gold","amount":50000}]}]""");
        else
            Player.materialStorageData.TryAddRewardForFloor(floor: 1, amountFactor: 1);
    }

    static bool AreStoragesEmpty() => Player.islandStorageData.GetBoxesFromNewest().Count + Player.materialStorageData.GetBoxesFromNewest().Count == 0;

    static void GiveCoins(Headless play, int coins)
    {
        play.World.SetService<IWeb>(new FullPurse(play.World.GetService<IWeb>(), $"{coins}"));
        IAPManager.Instance.Service.UpdateBalance();
    }

    static SceneObject FindTabOfOffersForCoins() => StoreUI.Instance.Object.GetComponentsInChildren<TabControl>().First().GetTabObject((int)eStoreType.CashShop);
}
