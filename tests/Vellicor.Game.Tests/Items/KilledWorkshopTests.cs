using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>
/// The game is killed while a workshop is working, for example by a power failure. After the next start, either nothing has happened, or the price is paid and
/// the product is there.
/// </summary>
public class KilledWorkshopTests
{
    const float FrameTime = 1f / 60f;

    static InventoryManager Bag => InventoryManager.Instance;
    static IceKingdomMineInfo IceMine => DataManager.Instance.userData.iceKingdomMineData.GetMine(1);
    static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;
    static long Jewels => CountOwned(eAssetType.Jewel);

    /// <summary>Starts each workshop, and describes what the player has. The descriptions before and after the work are the only ones allowed.</summary>
    static readonly Dictionary<string, (Action Start, Func<string> Describe, string Before, string After)> workshops = new()
    {
        ["promotion"] = (Promote, () => $"{DescribeStaff()}, {Count(PromotionStone)} stones", "C +5, 4 stones", "B +0, 0 stones"),
        ["synthesis"] = (Synthesize, () => $"{DescribeStaff()}, {Count(Bow)} bow, {Count(SynthesisMaterial)} material",
            "C +5, 1 bow, 1 material", "B +0, 0 bow, 0 material"),
        ["cube"] = (TransferLevels, () => $"+{Find(Sword).reinforceLevel} +{Find(Bow).reinforceLevel}, {Jewels} jewels",
            "+21 +3, 5000 jewels", "+0 +17, 3900 jewels"),
        ["smithy"] = (Forge, () => $"{Count(ReinforcedMetal)} made, {Count(Metal)} metal, {StorageManager.Instance.GetItemCount(Ore1)} ore, {Jewels} jewels",
            "0 made, 10 metal, 40 ore, 100 jewels", "1 made, 0 metal, 0 ore, 85 jewels"),
        ["enchantress"] = (Enchant, () => $"{Mails.Count(mail => mail.assetList[0].itemID >= MagicScrollSplash)} scrolls, {Count(DarkStone)} stones, {Jewels} jewels",
            "0 scrolls, 40 stones, 6000 jewels", "1 scrolls, 0 stones, 1000 jewels"),
        ["mine"] = (EmptyMine, () => $"{IceMine.GetCollectableItemCount()} in the mine, {Mails.Count(mail => mail.title == Locale.Text("채광 아이템"))} mails, {IceMine.exp} experience",
            "10 in the mine, 0 mails, 0 experience", "0 in the mine, 1 mails, 10 experience"),
    };

    static int Count(eItemID id) => Bag.GetItemCount(id);
    static ItemInfo Find(eItemID id) => Bag.GetItems().Find(item => item.itemID == id)!;
    static string DescribeStaff() => $"{Find(Staff).itemQuality} +{Find(Staff).reinforceLevel}";

    static ItemInfo Add(eItemID id, eItemQuality quality, int level = 0, int count = 1)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.reinforceLevel = level;
        item.count = count;
        Assert.True(Bag.AddNewItem(item));
        return item;
    }

    static void SetJewels(long amount) => DataManager.Instance.UpdateAsset(eAssetType.Jewel, amount - Jewels);

    static void ChooseFirstRow() => Window.GetComponentsInChildren<ListRow>().First().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();

    /// <summary>Saves the game, and then presses the button that starts the work.</summary>
    static void SaveAndPress(string caption)
    {
        DataManager.Instance.SaveNow();
        World.Current.Step(FrameTime);
        Captions.FindButton(Window, caption).Button.Click();
    }

    static void Promote()
    {
        Add(PromotionStone, C, count: 4);
        WindowManager.Instance.Show(null, eWindowType.ItemPromotion, Add(Staff, C, level: 5));
        SaveAndPress(Captions.Promote);
    }

    static void Synthesize()
    {
        Add(SynthesisMaterial, C);
        ItemInfo staff = Add(Staff, C, level: 5);
        Add(Bow, C, level: 5);
        WindowManager.Instance.Show(null, eWindowType.ItemSynthesis, staff);
        Captions.FindIconButton(Window, "plus").Button.Click();
        ChooseFirstRow();
        SaveAndPress(Captions.Synthesize);
    }

    /// <summary>Transfers the sword's levels to the bow in the magic cube, and waits until the cube is about to do it.</summary>
    static void TransferLevels()
    {
        const int levelTransfer = 3;
        SetJewels(5000);
        Add(Sword, S, level: 21);
        Add(Bow, S, level: 3);
        OpenWindow(eWindowType.MagicCube);
        Window.GetComponentsInChildren<RecipeList>().First().ChooseRow(levelTransfer);
        for (int slot = 0; slot < 2; slot++)
        {
            Window.GetComponentsInChildren<CubeSlot>().ElementAt(slot).Object.GetComponentsInChildren<Button>().First().Click();
            ChooseFirstRow();
        }
        SaveAndPress(Captions.Spin);
        while (Window.GetComponentsInChildren<ProgressBar>().FirstOrDefault() is not { Value: > 0.68f })
            World.Current.Step(FrameTime);
    }

    static void Forge()
    {
        SetJewels(100);
        Add(Metal, S, count: 10);
        StorageManager.Instance.AddItem(ItemData.Instance.GetItem(Ore1), 40);
        OpenWindow(eWindowType.Smithy);
        SaveAndPress(Captions.Make);
    }

    static void Enchant()
    {
        SetJewels(6000);
        foreach (var (id, count) in EnchantInfo.All[0].Materials)
            Add(id, S, count: count);
        OpenWindow(eWindowType.Enchantress);
        SaveAndPress(Captions.Make);
    }

    /// <summary>Collects what the ice kingdom's first mine has produced in ten hours.</summary>
    static void EmptyMine()
    {
        const int tenHours = 10 * 3600, margin = 60;
        IceMine.OpenWithFirstMiner();
        IceMine.lastGetDate = Util.GetAddTime(-tenHours - margin);
        WindowManager.Instance.Show(null, eWindowType.IceKingdomMineWindow, IceMine);
        SaveAndPress(Captions.Collect);
    }

    [Theory]
    [InlineData("promotion")]
    [InlineData("synthesis")]
    [InlineData("cube")]
    [InlineData("smithy")]
    [InlineData("enchantress")]
    [InlineData("mine")]
    public void After_a_crash_the_work_is_either_done_completely_or_not_at_all(string workshop)
    {
        var (start, describe, before, after) = workshops[workshop];
        List<string> descriptions = [];
        foreach (int framesUntilCrash in (int[])[0, 1, 3, 8, 120])
        {
            Headless killedGame = Headless.NewGame(seed: 5);
            killedGame.TouchToStart();
            start();
            for (int i = 0; i < framesUntilCrash; i++)
                killedGame.World.Step(killedGame.World.FixedStepTime);

            using Headless nextGame = killedGame.StartAgain(hoursLater: 0f);
            nextGame.TouchToStart();
            descriptions.Add(describe());
        }
        Assert.All(descriptions, description => Assert.Contains(description, (string[])[before, after]));
        Assert.Equal(after, descriptions[^1]);
    }
}
