using Vellicor.Testing;
using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>Looks after what works by itself: miners, the forest's people, islands and storehouses; and has potions brewed.</summary>
static class WorldMapStrategy
{
    const int StageOfMine = 500, StageOfIce = 3000, StageOfHellfire = 7000, MinesOfRegion = 3;

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static int Stage => Player.GetClearedRealMaxStageLevel(eStageMode.Forest);

    public static void CollectYield(Headless play)
    {
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Forest);
        WorldMap.Instance.GetAllGold();
        foreach (eNPCID worker in (eNPCID[])[eNPCID.Gardener, eNPCID.Logger])
            if (Player.worldMapNPCData.GetNPC(worker)! is var person && !person.IsMaxLevel()
                && Data.GetAssetAmount(HonorPoint) >= 3 * person.GetAmountHonorForLevelUp())
                TryPay(Open(Kind.WorldMapNPCUpgrade, person).GetComponentsInChildren<PriceButton>().First());
        Windows.CloseAll();
        if (Stage >= StageOfMine)
            Dig();
        if (Stage >= StageOfIce)
            DigInIce(play);
        FetchBoxes(Kind.IslandTempStorage, Player.islandStorageData.GetMyStorageList().Count);
        FetchBoxes(Kind.MaterialTempStorage, Player.materialStorageData.GetMyStorageList().Count);
        BrewPotion();
    }

    /// <summary>Hires whom the jewels allow, and lets them learn for a small part of the gold.</summary>
    static void Dig()
    {
        WorldMap.Instance.OnClick_EnterMine1();
        if (Player.worldMapMinerData.CanGetOfflineAccureGold())
            Player.worldMapMinerData.GetOfflineAccureGold();
        foreach (PriceButton button in WorldMapMine.Instance.Object.GetComponentsInChildren<PriceButton>().ToList())
            while ((button.Asset == Gold ? 50 * button.Price <= Data.GetAssetAmount(Gold) : ShoppingStrategy.CanAfford(button.Asset, button.Price)) && TryPay(button))
            {
            }
        WorldMapMine.Instance.Hide();
    }

    static void DigInIce(Headless play)
    {
        foreach (eWorldMapMode region in (eWorldMapMode[])[eWorldMapMode.IceKingdom, eWorldMapMode.Hellfire])
        {
            if (region == eWorldMapMode.Hellfire && Stage < StageOfHellfire)
                return;
            WorldMap.Instance.SetWorldMapMode(region);
            WorldMapIceKingdom.Instance.OnClick_GetMines();
            play.Step(1f);
            Windows.CloseAll();
            IEnumerable<IceKingdomMineInfo> mines =
                Player.iceKingdomMineData.mines.Where(mine => mine.mineLevel > MinesOfRegion == (region == eWorldMapMode.Hellfire));
            foreach (IceKingdomMineInfo mine in mines.Where(mine => mine.CanAddMiner()))
                if (Data.GetAssetAmount(Jewel) >= 3 * mine.GetNeedForJewelAmountForAddMiner()
                    && Data.IsEnoughAsset(HonorPoint, mine.GetNeedForHonorAmountForAddMiner()))
                {
                    Open(Kind.AddIceKingdomMiner, mine);
                    ClickButton("추가");
                    Windows.CloseAll();
                }
        }
        WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Forest);
    }

    static void FetchBoxes(Kind storehouse, int boxes)
    {
        if (boxes == 0)
            return;
        Open<TempStorage>(storehouse).OnClick_GetAll();
        Windows.CloseAll();
    }

    /// <summary>A potion of the kind that is short.</summary>
    public static bool BrewPotion()
    {
        SceneObject camp = Open(Kind.AlchemistCamp);
        Workbench bench = camp.GetComponentsInChildren<Workbench>().First();
        KitButton[] recipes = [.. camp.GetComponentsInChildren<RecipeList>().First().Object.GetComponentsInChildren<KitButton>()];
        KitButton? next = recipes.OrderBy(recipe => Stock(recipe)).FirstOrDefault(recipe => Choose(recipe).CanMake(1));
        next?.Button.Click();
        if (next is not null)
            ClickButton("제작");
        Windows.CloseAll();
        return next is not null;

        StationRecipe Choose(KitButton recipe)
        {
            recipe.Button.Click();
            return bench.ChosenRecipe;
        }

        int Stock(KitButton recipe) => StorageManager.Instance.GetItemCount(Choose(recipe).Product);
    }
}
