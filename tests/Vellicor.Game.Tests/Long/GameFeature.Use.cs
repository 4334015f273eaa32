using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>What a player does to use the features.</summary>
sealed partial record GameFeature
{
    /// <summary>Opens the world map. All windows are closed first, because the map can't be clicked below a window.</summary>
    static void OpenMap()
    {
        CloseWindows();
        OpenTab(eMainMenu.WorldMap);
    }

    static void SearchMatch(Headless game)
    {
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        game.Step(0.5f);
        PvPRow row = PvPUI.Instance.Object.GetComponentsInChildren<PvPRow>().First(pvpRow => pvpRow.PvPType == ePvPType.Normal);
        row.SearchButton.GetRequiredComponent<Button>().Click();
    }

    static void SearchGuildBattle(Headless game) =>
        Windows.Show(null, Kind.SearchGuildBattleProgress, eGuildBattleType.RepresentativeHero, eGuildBattleScreen.BattleMenu);

    /// <summary>Attacks an island that the player doesn't own. If necessary, the player joins the season first.</summary>
    static void FightForIsland(Headless game)
    {
        OpenMap();
        if (!Data.userData.IsParticipantIslandNow())
        {
            WorldMapIsland.Instance.OnClick_JoinOrLeave();
            TopWindow.GetRequiredComponent<IslandBattleFormation>().OnClick_Apply();
            game.Step(1f);
            CloseWindows();
        }
        int ownLevel = Data.userData.islandData.GetMyIslandInfo().islandLevel;
        WorldMapIsland.Instance.OnClick_Island(ownLevel == 2 ? 3 : 2);
        game.Step(0.5f);
        TopWindow.GetRequiredComponent<WorldMapIslandInformation>().OnClick_FightWithMonster();
        // The game asks whether to give up a better island.
        if (Windows.IsTopWindow(Kind.SimpleConfirm))
            Windows.OnClick_Confirm();
    }

    /// <summary>Clicks a level of a dungeon. The first row starts a battle, the others bring the rewards of a cleared level without a battle.</summary>
    static void ChooseLevel(DungeonInfo dungeon, int row)
    {
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowSelectDungeonLevel(dungeon);
        TryPay(PvPUI.Instance.Object.GetComponentsInChildren<DungeonLevelRow>().ElementAt(row).EnterButton);
    }

    static void EnterMapDungeon(Headless game)
    {
        OpenMap();
        game.StepUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
        WorldMapDungeonInfo firstDungeon = Data.userData.worldMapDungeonData.dungeonList[0];
        DungeonOnMap unit = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>().First(unit => unit.Dungeon == firstDungeon);
        Windows.Show(unit, Kind.WorldMapDungeon, unit);
        TopWindow.GetRequiredComponent<WorldMapDungeon>().OnClick_BattleStart();
    }

    static void EnterMaterialDungeon(Headless game)
    {
        Open<WorldMapMaterialDungeon>(Kind.WorldMapMaterialDungeon).OnClick_BattleStart();
        game.Step(1f);
        Windows.GetTopWindow()?.GetComponent<GuildBattleSearch>()?.OnClick_Save();
    }

    static void EmptyMine()
    {
        Windows.Show(null, Kind.IceKingdomMineWindow, Mine);
        ClickButton(Captions.Collect);
    }

    static void ReinforceMetal()
    {
        Open<Smithy>(Kind.Smithy);
        ClickButton(Captions.Make);
    }

    /// <summary>Claims the gift that the player can get once an hour. A player who has never had one must wait for a minute.</summary>
    public static void ClaimHourlyGift(Headless game)
    {
        const int maxSeconds = 61;
        for (int second = 0; second < maxSeconds && !HourlyGift.Instance.IsGiftReady(); second++)
            game.Step(1f);
        HourlyGift.Instance.OnClick_Gift();
    }

    static void Buy(eStoreItemID offer)
    {
        Windows.Show(null, Kind.PurchaseConfirm, GetOffer(offer));
        TopWindow.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
    }

    static void BuyForCoins(Headless game)
    {
        FullPurse.Give(game);
        Buy(eStoreItemID.CashToJewel1);
    }

    /// <summary>Buys the first offer of the special market that the player can use. He gets enough of whatever it costs.</summary>
    static void BuyAtMarket(Headless game)
    {
        FullPurse.Give(game);
        List<SpecialMarketInfo> offers = Data.userData.specialMarketData.GetTodaysOffers();
        SpecialMarketInfo offer = offers.First(offer => offer.GetRequirement() is null);
        bool costsAsset = offer.GetPriceAsset() < Max;
        if (costsAsset)
            Data.UpdateAsset(offer.GetPriceAsset(), (long)offer.GetPriceAmount());
        Open<SpecialMarket>(Kind.SpecialMarket).Object.GetComponentsInChildren<SpecialMarketRow>().ElementAt(offers.IndexOf(offer)).OnClick_Purchase();
        TopWindow.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
    }

    static void StartResearch()
    {
        OpenMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        WorldMapGuild.Instance.Object.GetComponentsInChildren<MemberResearchRow>().First().StartOrStopResearch();
    }

    static void SendChatMessage()
    {
        ChatManager.Instance.ShowOrHide(show: true, -1);
        InputField field = MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<InputField>().First();
        field.Text = "안녕하세요";
        field.Press(EditKey.Enter);
    }
}
