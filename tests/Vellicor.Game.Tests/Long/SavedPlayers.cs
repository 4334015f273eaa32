using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Creates players who have played for different lengths of time. Other tests continue their games.</summary>
static class SavedPlayers
{
    /// <summary>A player who is at the title screen for the first time.</summary>
    public static SavedPlayer CreateNew()
    {
        Headless game = Headless.NewGame(seed: 5);
        game.StepUntil(StartManager.Instance.CanGoBackToMainServers, seconds: 20f);
        return game.SavePlayer("None");
    }

    public static SavedPlayer CreateAfterHour()
    {
        var player = new DailyPlayer(seed: 7);
        player.Play(minutes: 60f);
        return player.Save("Hour");
    }

    /// <summary>A player who has used all features for a quarter of an hour each day.</summary>
    public static SavedPlayer CreateAfterMonth()
    {
        const int days = 30;
        const float minutesPerDay = 15f;
        var player = new DailyPlayer(seed: 3) { UseFeatures = new SkilledPlayer().UseAllFeatures };
        for (int day = 0; day < days; day++)
        {
            player.Play(minutesPerDay);
            player.CloseAndReturn(hours: 24f - minutesPerDay / 60f);
        }
        return player.Save("Month");
    }

    /// <summary>A player for whom all features are open, and who has plenty of everything. The game isn't played: the values are set.</summary>
    public static SavedPlayer CreateAfterYear()
    {
        const int stage = 8000;
        Headless game = OwnGuild.StartWithMembers(strength: 3000, days: 10);
        UserData player = DataManager.Instance.userData;
        player.SetHighestStageEver(eStageMode.Forest, stage);
        player.SetCurrentStageLevel(eStageMode.Forest, stage);
        FormIslandTeam(player);
        GameFeature.RefillSupplies();
        foreach (eAssetType asset in (ReadOnlySpan<eAssetType>)[Gold, Silver, Jewel, RebirthPoint, HonorPoint, DungeonTicket, PvPTicket])
            DataManager.Instance.UpdateAsset(asset, 1_000_000L);
        FillBagAndStorage(player);
        FillTemporaryStorages(player);
        PrepareItemConversions(player.worldMapDungeonData.dungeonList);
        SetWebPages(game.World.Settings);
        return game.SavePlayer("Year");
    }

    static void FormIslandTeam(UserData player)
    {
        const int reinforceLevel = 3000;
        foreach (Hero hero in player.heroData.GetHeroList())
        {
            hero.purchased = true;
            hero.reinforceLevel = reinforceLevel;
        }
        var team = new Formation();
        team.Load(Formation.Island);
        team.PlaceStrongestHeroes();
        team.Apply();
    }

    /// <summary>
    /// Adds a thousand of each stackable item. Of the other items, two equal ones of up to five items of each type and quality are added, so that they can
    /// be fused.
    /// </summary>
    static void FillBagAndStorage(UserData player)
    {
        const int additionalRows = 60;
        const int stackSize = 1000;
        const int maxItemsPerKind = 5;
        const int reinforceLevel = 5;
        for (int row = 0; row < additionalRows; row++)
        {
            player.IncreaseInventoryRowCount();
            player.IncreaseStorageRowCount();
        }
        foreach (var kind in ItemData.Instance.itemList.GroupBy(item => (item.itemType, item.itemQuality, item.canStack)))
        {
            bool canStack = kind.Key.canStack;
            IEnumerable<ItemInfo> addedItems = canStack ? kind : kind.Take(maxItemsPerKind);
            foreach (ItemInfo item in addedItems)
            {
                bool canBeReinforced = !canStack && !item.IsJewel();
                Util.TryGiveReward(new AssetInfoClass
                {
                    assetType = Item,
                    itemID = item.itemID,
                    itemQuility = item.itemQuality,
                    amount = canStack ? stackSize : 2,
                    reinforce = canBeReinforced ? reinforceLevel : 0,
                });
            }
        }
    }

    /// <summary>Adds boxes from the player's islands and from the material dungeon.</summary>
    static void FillTemporaryStorages(UserData player)
    {
        const int boxCount = 5;
        const int daysUntilExpiry = 5;
        for (int level = 1; level <= boxCount; level++)
            player.materialStorageData.TryAddRewardForFloor(level, amountFactor: 1);
        IEnumerable<IslandStorageInfoClass> islandBoxes = Enumerable.Range(1, boxCount).Select(level => new IslandStorageInfoClass
        {
            islandLevel = level,
            remainTime = Util.GetAddDayTime(daysUntilExpiry),
            assets = [new() { assetType = Jewel, amount = level }],
        });
        player.islandStorageData.LoadSave(Json.Write(islandBoxes.ToArray()));
    }

    /// <summary>Lets the player have cleared all dungeons of the world map, and adds some of the items that can be converted there.</summary>
    static void PrepareItemConversions(List<WorldMapDungeonInfo> dungeons)
    {
        const int itemCount = 5;
        const int reinforceLevel = 30;
        const int daysSinceCleared = 5;
        foreach (WorldMapDungeonInfo dungeon in dungeons)
            dungeon.LoadSave(new() { clearedCount = 1, lastClearedTime = Util.GetAddDayTime(-daysSinceCleared), canConvertTime = Util.Now() });
        IEnumerable<AssetInfoClass> neededItems = dungeons.SelectMany(dungeon => dungeon.conversionList)
            .Select(conversion => conversion.basicItem).DistinctBy(item => item.itemID);
        foreach (AssetInfoClass item in neededItems.Take(itemCount))
        {
            Util.TryGiveReward(new AssetInfoClass
            {
                assetType = Item,
                itemID = item.itemID,
                itemQuility = item.itemQuility,
                amount = 1,
                reinforce = reinforceLevel,
            });
        }
    }

    /// <summary>Sets the addresses of the support and of the web pages. Buttons that open them are only shown when there is an address.</summary>
    static void SetWebPages(Settings settings)
    {
        settings.SetText(SupportMail.Key, "help@example.org");
        foreach (eWebPage page in Enum.GetValues<eWebPage>())
            settings.SetText(WebPages.GetSettingKey(page), $"https://example.org/{page}");
    }
}
