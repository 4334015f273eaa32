using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>How a simulated player uses what works by itself on the world map: miners, workers and storehouses. It also brews potions.</summary>
static class WorldMapStrategy
{
    /// <summary>The stages of the forest that open the gold mine, the ice kingdom and hellfire.</summary>
    const int StageOfMine = 500, StageOfIce = 3000, StageOfHellfire = 7000;

    /// <summary>The number of mines in the ice kingdom. The mines of hellfire have higher levels.</summary>
    const int IceKingdomMineCount = 3;

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static WindowManager Windows => WindowManager.Instance;
    static int ClearedStage => Player.GetHighestStageEver(eStageMode.Forest);

    /// <summary>Collects what was earned on the map since the last visit, and pays for more workers and miners.</summary>
    public static void CollectYield(Headless game)
    {
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.ShowRegion(eMapRegion.Forest);
        WorldMap.Instance.CollectAllGifts();
        RaiseWorkerLevel(eNPCID.Gardener);
        RaiseWorkerLevel(eNPCID.Logger);
        CloseWindows();
        if (ClearedStage >= StageOfMine)
            VisitGoldMine();
        if (ClearedStage >= StageOfIce)
            VisitMinesOfOtherRegions(game);
        EmptyStorage(Kind.IslandTempStorage, Player.islandStorageData.GetBoxesFromNewest().Count);
        EmptyStorage(Kind.MaterialTempStorage, Player.materialStorageData.GetBoxesFromNewest().Count);
        BrewPotion();
    }

    /// <summary>Raises the level of a worker, if that costs at most a third of the honour points.</summary>
    static void RaiseWorkerLevel(eNPCID workerId)
    {
        var worker = Player.worldMapNPCData.GetNPC(workerId)!;
        if (!worker.IsMaxLevel() && Data.GetAssetAmount(HonorPoint) >= 3 * worker.GetLevelUpPrice())
            TryPay(Open(Kind.WorldMapNPCUpgrade, worker).GetComponentsInChildren<PriceButton>().First());
    }

    /// <summary>Collects the gold of the mine, hires miners for jewels, and raises the miners' levels for gold.</summary>
    static void VisitGoldMine()
    {
        WorldMap.Instance.OnClick_ForestMine();
        if (Player.worldMapMinerData.HasGoldInBasket())
            Player.worldMapMinerData.CollectBasket();
        foreach (PriceButton button in WorldMapMine.Instance.Object.GetComponentsInChildren<PriceButton>().ToList())
        {
            while (IsWorthItsPrice(button) && TryPay(button))
            {
            }
        }
        WorldMapMine.Instance.Hide();
    }

    /// <summary>Whether a purchase in the mine is cheap enough: it may cost a fiftieth of the gold, or the jewels that aren't saved.</summary>
    static bool IsWorthItsPrice(PriceButton button)
    {
        const int goldDivisor = 50;
        if (button.Asset == Gold)
            return goldDivisor * button.Price <= Data.GetAssetAmount(Gold);
        return ShoppingStrategy.CanAfford(button.Asset, button.Price);
    }

    /// <summary>Collects what the mines of the ice kingdom and of hellfire contain, and hires miners.</summary>
    static void VisitMinesOfOtherRegions(Headless game)
    {
        foreach (eMapRegion region in (eMapRegion[])[eMapRegion.IceKingdom, eMapRegion.Hellfire])
        {
            bool isHellfire = region == eMapRegion.Hellfire;
            if (isHellfire && ClearedStage < StageOfHellfire)
                return;
            WorldMap.Instance.ShowRegion(region);
            WorldMapIceKingdom.Instance.OnClick_CollectAll();
            game.Step(1f);
            CloseWindows();
            foreach (IceKingdomMineInfo mine in Player.iceKingdomMineData.mines)
            {
                bool isInHellfire = mine.mineLevel > IceKingdomMineCount;
                if (isInHellfire == isHellfire && mine.CanAddMiner())
                    HireMiner(mine);
            }
        }
        WorldMap.Instance.ShowRegion(eMapRegion.Forest);
    }

    /// <summary>Hires a miner, if that costs at most a third of the jewels and the player has the honour points.</summary>
    static void HireMiner(IceKingdomMineInfo mine)
    {
        bool hasJewels = Data.GetAssetAmount(Jewel) >= 3 * mine.GetMinerPriceInJewels();
        if (!hasJewels || !Data.IsEnoughAsset(HonorPoint, mine.GetMinerPriceInHonor()))
            return;
        Open(Kind.AddIceKingdomMiner, mine);
        ClickButton(Captions.Add);
        CloseWindows();
    }

    static void EmptyStorage(Kind storageWindow, int boxCount)
    {
        if (boxCount == 0)
            return;
        Open<TempStorage>(storageWindow).OnClick_ClaimAll();
        CloseWindows();
    }

    /// <summary>Brews a potion. Of the recipes for which the player has all ingredients, the one whose potion is rarest in the storage is chosen.</summary>
    /// <returns>Whether a potion was brewed.</returns>
    public static bool BrewPotion()
    {
        SceneObject window = Open(Kind.AlchemistCamp);
        Workbench workbench = window.GetComponentsInChildren<Workbench>().First();
        KitButton[] recipeButtons = [.. window.GetComponentsInChildren<RecipeList>().First().Object.GetComponentsInChildren<KitButton>()];
        KitButton? rarest = recipeButtons.OrderBy(button => CountStoredPotions(button)).FirstOrDefault(button => ChooseRecipe(button).CanMake(1));
        if (rarest is not null)
        {
            rarest.Button.Click();
            ClickButton(Captions.Make);
        }
        CloseWindows();
        return rarest is not null;

        StationRecipe ChooseRecipe(KitButton button)
        {
            button.Button.Click();
            return workbench.ChosenRecipe;
        }

        int CountStoredPotions(KitButton button) => StorageManager.Instance.GetItemCount(ChooseRecipe(button).Product);
    }
}
