/*
 * Plays the parts of the world map that yield something by themselves, by calling the game's
 * managers and clicking buttons in their windows. LookAround opens the map, takes the gold and
 * then calls one helper after another; the mines wait until the cleared forest stage is high
 * enough. No state is kept here: amounts and prices are read from the running game each time.
 * Buttons are looked up in the current message box, so the right window must be open before a
 * helper searches it.
 */
using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>Looks after what works by itself: miners, the forest's people, islands and storehouses; and has potions brewed.</summary>
static class Landlord
{
    const int StageOfMine = 500, StageOfIce = 3000, StageOfHellfire = 7000, MinesOfRegion = 3;

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static int Stage => Player.GetClearedRealMaxStageLevel(eStageMode.Forest);

    public static void LookAround(Headless play)
    {
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Forest);
        WorldMap.Instance.GetAllGold();
        // Honour points are spent only if three times the price is there: a level for 100 needs
        // 300 and leaves 200. The var pattern matches anything and only names the person.
        foreach (eNPCID worker in (eNPCID[])[eNPCID.Gardener, eNPCID.Logger])
            if (Player.worldMapNPCData.GetNPC(worker)! is var person && !person.IsMaxLevel() && Data.GetAssetAmount(HonorPoint) >= 3 * person.GetAmountHonorForLevelUp())
            {
                Windows.Show(null, Kind.WorldMapNPCUpgrade, person);
                Pay();
            }
        if (Stage >= StageOfMine)
            Dig();
        if (Stage >= StageOfIce)
            DigInIce(play);
        FetchBoxes(Kind.IslandTempStorage, Player.islandStorageData.GetMyStorageList().Count);
        FetchBoxes(Kind.MaterialTempStorage, Player.materialStorageData.GetMyStorageList().Count);
        Brew();
    }

    /// <summary>Hires whom the jewels allow, and lets them learn for a small part of the gold.</summary>
    static void Dig()
    {
        WorldMap.Instance.OnClick_EnterMine1();
        if (Player.worldMapMinerData.CanGetOfflineAccureGold())
            Player.worldMapMinerData.GetOfflineAccureGold();
        // The list is a snapshot, because clicks may change the objects below the mine. Price and
        // amount are read again before each click, so buying stops once the reserve is too small:
        // a price of 100 needs 5000 in gold, but only 200 in any other asset.
        foreach (PriceButton button in WorldMapMine.Instance.Object.GetBelow<PriceButton>().ToList())
            while (button.IsPayable && button.Price * (button.Asset == Gold ? 50 : 2) <= Data.GetAssetAmount(button.Asset))
                button.Button.Button.Click();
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
            // Mines up to level 3 belong to the ice kingdom and higher ones to Hellfire. For level
            // 4 the comparison is true, which equals the right side only in Hellfire.
            foreach (IceKingdomMineInfo mine in Player.iceKingdomMineData.mines.Where(mine => mine.CanAddMiner() && mine.mineLevel > MinesOfRegion == (region == eWorldMapMode.Hellfire)))
                if (Data.GetAssetAmount(Jewel) >= 3 * mine.GetNeedForJewelAmountForAddMiner() && Data.IsEnoughAsset(HonorPoint, mine.GetNeedForHonorAmountForAddMiner()))
                {
                    Windows.Show(null, Kind.AddIceKingdomMiner, mine);
                    Windows.GetCurrentMessageBoxObject()!.GetBelow<KitButton>().First(button => button.Caption?.Text == Locale.Text("추가")).Button.Click();
                    Windows.CloseAll();
                }
        }
        WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Forest);
    }

    /// <summary>
    /// With no boxes waiting, the window isn't opened at all.
    /// </summary>
    static void FetchBoxes(Kind storehouse, int boxes)
    {
        if (boxes == 0)
            return;
        Windows.Show(null, storehouse);
        Windows.GetCurrentMessageBoxObject()!.Need<TempStorage>().OnClick_GetAll();
        Windows.CloseAll();
    }

    /// <summary>One of each kind is enough.</summary>
    static void Brew()
    {
        Windows.Show(null, Kind.AlchemistCamp);
        SceneObject camp = Windows.GetCurrentMessageBoxObject()!;
        foreach (KitButton recipe in camp.GetBelow<RecipeList>().First().Object.GetBelow<KitButton>().ToList())
        {
            recipe.Button.Click();
            // The bench is looked up after the click, because its recipe is the one just chosen.
            // Only the storage is checked for the product, and one piece is made at most.
            Workbench bench = camp.GetBelow<Workbench>().First();
            if (StorageManager.Instance.GetItemCount(bench.Recipe.Product) == 0 && bench.Recipe.CanMake(1))
                camp.GetBelow<KitButton>().First(button => button.Caption?.Text == Locale.Text("제작")).Button.Click();
        }
        Windows.CloseAll();
    }

    /// <summary>
    /// Expects the window with the price to be open already, and takes its first price button. If
    /// that can't be paid, the window is closed without a purchase.
    /// </summary>
    static void Pay()
    {
        PriceButton button = Windows.GetCurrentMessageBoxObject()!.GetBelow<PriceButton>().First();
        if (button.IsPayable)
            button.Button.Button.Click();
        Windows.CloseAll();
    }
}
