using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Players at different times of their life, for whoever goes on from there.</summary>
static class SavedPlayers
{
    /// <summary>Somebody who has never seen the game.</summary>
    public static SavedPlayer CreateNew()
    {
        Headless play = Headless.NewGame(seed: 5);
        play.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        return play.SavePlayer("None");
    }

    /// <summary>An hour in the game.</summary>
    public static SavedPlayer CreateAfterHour()
    {
        var player = new DailyPlayer(seed: 7);
        player.Play(minutes: 60f);
        return player.Save("Hour");
    }

    /// <summary>A month with a quarter of an hour a day in every room.</summary>
    public static SavedPlayer CreateAfterMonth()
    {
        const float visit = 15f;
        var player = new DailyPlayer(seed: 3) { UseFeatures = new SkilledPlayer().UseAllFeatures };
        for (int day = 0; day < 30; day++)
        {
            player.Play(visit);
            player.CloseAndReturn(hours: 24f - visit / 60f);
        }
        return player.Save("Month");
    }

    /// <summary>Everything is open, and there is enough of everything.</summary>
    public static SavedPlayer CreateAfterYear()
    {
        const int stage = 8000;
        Headless play = OwnGuild.StartWithMembers(strength: 3000);
        UserData player = DataManager.Instance.userData;
        player.SetClearedRealMaxStageLevel(eStageMode.Forest, stage);
        player.SetClearedCurrentStageLevel(eStageMode.Forest, stage);
        FormIslandTeam(player);
        GameFeature.RefillSupplies();
        foreach (eAssetType asset in (ReadOnlySpan<eAssetType>)[Gold, Silver, Jewel, RebirthPoint, HonorPoint, DungeonTicket, PvPTicket])
            DataManager.Instance.UpdateAsset(asset, 1_000_000L);
        FillBags(player);
        FillBoxes(player);
        NamePages(play.World.Settings);
        return play.SavePlayer("Year");
    }

    static void FormIslandTeam(UserData player)
    {
        const int strength = 3000;
        foreach (UserCharacterInfo hero in player.userCharacterData.GetCharacterList())
            (hero.purchased, hero.reinforceLevel) = (true, strength);
        var team = new Formation();
        team.Load(Formation.Island);
        team.SetAutoPosition();
        team.Apply();
    }

    /// <summary>Heaps of every material, and pairs of some pieces of every kind and quality.</summary>
    static void FillBags(UserData player)
    {
        const int rows = 60, heap = 1000, pieces = 5, levelForUpgrades = 5;
        for (int row = 0; row < rows; row++)
        {
            player.IncreaseInventoryRowCount();
            player.IncreaseStorageRowCount();
        }
        foreach (var kind in ItemData.Instance.itemList.GroupBy(item => (item.itemType, item.itemQuality, item.canStack)))
            foreach (ItemInfo item in kind.Key.canStack ? kind : kind.Take(pieces))
                Util.AddItem(new AssetInfoClass
                {
                    assetType = Item,
                    itemID = item.itemID,
                    itemQuility = item.itemQuality,
                    amount = item.canStack ? heap : 2,
                    reinforce = item.canStack || item.IsJewel() ? 0 : levelForUpgrades,
                });
    }

    /// <summary>
    /// Something from the player's island and the dungeons lies in the temporary storages, and what the map's dungeons gave can be converted.
    /// </summary>
    static void FillBoxes(UserData player)
    {
        const int boxes = 5, levelForConversions = 30;
        for (int level = 1; level <= boxes; level++)
            player.materialStorageData.AddNewitem(level, factor: 1);
        player.islandStorageData.SetData(Json.Write(Enumerable.Range(1, boxes).Select(level => new IslandStorageInfoClass
        {
            islandLevel = level,
            remainTime = Util.GetAddDayTime(boxes),
            assets = [new() { assetType = Jewel, amount = level }],
        }).ToArray()));
        List<WorldMapDungeonInfo> dungeons = player.worldMapDungeonData.dungeonList;
        foreach (WorldMapDungeonInfo dungeon in dungeons)
            dungeon.SetData(new() { clearedCount = 1, lastClearedTime = Util.GetAddDayTime(-boxes), canConvertTime = Util.Now() });
        foreach (AssetInfoClass piece in dungeons.SelectMany(dungeon => dungeon.worldMapDungeonConvertItemList)
            .Select(conversion => conversion.needItem).DistinctBy(piece => piece.itemID).Take(boxes))
            Util.AddItem(new AssetInfoClass { assetType = Item, itemID = piece.itemID, itemQuility = piece.itemQuility, amount = 1, reinforce = levelForConversions });
    }

    /// <summary>An edition that has pages outside the game.</summary>
    static void NamePages(Settings settings)
    {
        settings.SetText(SupportMail.Key, "help@example.org");
        foreach (eWebPage page in Enum.GetValues<eWebPage>())
            settings.SetText(WebPages.GetSettingKey(page), $"https://example.org/{page}");
    }
}
