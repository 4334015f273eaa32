using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>
/// The game is killed while a workshop is working, for example by a power failure. After the next start, either nothing has happened, or the price is paid and
/// the product is there.
/// </summary>
public class KilledWorkshopTests
{
    /// <param name="Start">Gives the player what the work costs, saves the game and starts the work.</param>
    /// <param name="DescribePossessions">Describes what the player has.</param>
    /// <param name="Before">What he has before the work. Afterwards, he may have either this or <paramref name="After"/>, but nothing between.</param>
    sealed record Work(Action Start, Func<string> DescribePossessions, string Before, string After);

    static readonly Dictionary<string, Work> works = new()
    {
        ["promotion"] = new(Promote, () => $"{DescribeStaff()}, {Count(PromotionStone)} stones", "C +5, 4 stones", "B +0, 0 stones"),
        ["synthesis"] = new(Synthesize, () => $"{DescribeStaff()}, {Count(Bow)} bow, {Count(SynthesisMaterial)} material",
            "C +5, 1 bow, 1 material", "B +0, 0 bow, 0 material"),
        ["cube"] = new(TransferLevels, () => $"+{Find(Sword).reinforceLevel} +{Find(Bow).reinforceLevel}, {Jewels} jewels",
            "+21 +3, 5000 jewels", "+0 +17, 3900 jewels"),
        ["smithy"] = new(Forge, () => $"{Count(ReinforcedMetal)} made, {Count(Metal)} metal, {StorageManager.Instance.GetItemCount(Ore1)} ore, {Jewels} jewels",
            "0 made, 10 metal, 40 ore, 100 jewels", "1 made, 0 metal, 0 ore, 85 jewels"),
        ["enchantress"] = new(Enchant, () => $"{Mails.Count(mail => mail.assetList[0].itemID >= MagicScrollSplash)} scrolls, {Count(DarkStone)} stones, {Jewels} jewels",
            "0 scrolls, 40 stones, 6000 jewels", "1 scrolls, 0 stones, 1000 jewels"),
        ["mine"] = new(EmptyMine, () => $"{IceMine.GetCollectableItemCount()} in the mine, {Mails.Count(mail => mail.title == Locale.Text("채광 아이템"))} mails, {IceMine.exp} experience",
            "10 in the mine, 0 mails, 0 experience", "0 in the mine, 1 mails, 10 experience"),
    };

    [Theory]
    [InlineData("promotion")]
    [InlineData("synthesis")]
    [InlineData("cube")]
    [InlineData("smithy")]
    [InlineData("enchantress")]
    [InlineData("mine")]
    public void After_a_crash_the_work_is_either_done_completely_or_not_at_all(string name)
    {
        Work work = works[name];
        int[] framesUntilCrash = [0, 1, 3, 8, 120];

        string[] possessionsAfterCrashes = Array.ConvertAll(framesUntilCrash, frames => CrashDuring(work, frames));

        Assert.All(possessionsAfterCrashes, possessions => Assert.Contains(possessions, (string[])[work.Before, work.After]));
        Assert.Equal(work.After, possessionsAfterCrashes[^1]);
    }

    /// <summary>Starts a new game and a work, kills the game after some frames, and starts it again.</summary>
    /// <returns>What the player has then.</returns>
    static string CrashDuring(Work work, int framesUntilCrash)
    {
        Headless killedGame = Headless.NewGame(seed: 5);
        killedGame.TouchToStart();
        work.Start();
        for (int i = 0; i < framesUntilCrash; i++)
            killedGame.World.Step(killedGame.World.FixedStepTime);

        using Headless nextGame = killedGame.StartAgain(hoursLater: 0f);
        nextGame.TouchToStart();
        return work.DescribePossessions();
    }

    static InventoryManager Bag => InventoryManager.Instance;
    static IceKingdomMineInfo IceMine => DataManager.Instance.userData.iceKingdomMineData.GetMine(1);
    static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;
    static long Jewels => CountOwned(eAssetType.Jewel);

    static int Count(eItemID id) => Bag.GetItemCount(id);
    static ItemInfo Find(eItemID id) => Bag.GetItems().Find(item => item.itemID == id)!;
    static string DescribeStaff() => $"{Find(Staff).itemQuality} +{Find(Staff).reinforceLevel}";

    static void ChooseFirstRow() => Window.GetComponentsInChildren<ListRow>().First().FindButton(Captions.Choose).Button.Click();

    /// <summary>Saves the game, and then presses the button that starts the work.</summary>
    static void SaveAndPress(string caption)
    {
        DataManager.Instance.SaveNow();
        World.Current.Step(World.Current.FixedStepTime);
        Window.FindButton(caption).Button.Click();
    }

    static void Promote()
    {
        Own(PromotionStone, C, count: 4);
        OpenWindow(eWindowType.ItemPromotion, Own(Staff, C, level: 5));
        SaveAndPress(Captions.Promote);
    }

    static void Synthesize()
    {
        Own(SynthesisMaterial, C);
        Own(Bow, C, level: 5);
        OpenWindow(eWindowType.ItemSynthesis, Own(Staff, C, level: 5));
        Window.FindButton("plus").Button.Click();
        ChooseFirstRow();
        SaveAndPress(Captions.Synthesize);
    }

    /// <summary>Transfers the sword's levels to the bow in the magic cube, and waits until the cube is about to do it.</summary>
    static void TransferLevels()
    {
        Own(eAssetType.Jewel, 5000);
        Own(Sword, S, level: 21);
        Own(Bow, S, level: 3);
        OpenWindow(eWindowType.MagicCube);
        Window.Find<KitButton>(ItemTexts.TransferLevels).Button.Click();
        for (int slot = 0; slot < 2; slot++)
        {
            Window.GetComponentsInChildren<CubeSlot>().ElementAt(slot).Object.GetComponentsInChildren<Button>().First().Click();
            ChooseFirstRow();
        }
        SaveAndPress(Captions.Spin);
        while (Window.GetComponentsInChildren<ProgressBar>().FirstOrDefault() is not { Value: > 0.68f })
            World.Current.Step(World.Current.FixedStepTime);
    }

    static void Forge()
    {
        Own(eAssetType.Jewel, 100);
        Own(Metal, S, count: 10);
        StorageManager.Instance.AddItem(ItemData.Instance.GetItem(Ore1), 40);
        OpenWindow(eWindowType.Smithy);
        SaveAndPress(Captions.Make);
    }

    static void Enchant()
    {
        Own(eAssetType.Jewel, 6000);
        foreach (var (id, count) in EnchantInfo.All[0].Materials)
            Own(id, S, count: count);
        OpenWindow(eWindowType.Enchantress);
        SaveAndPress(Captions.Make);
    }

    /// <summary>Collects what the ice kingdom's first mine has produced in ten hours.</summary>
    static void EmptyMine()
    {
        const int tenHours = 10 * 3600, margin = 60;
        IceMine.OpenWithFirstMiner();
        IceMine.lastGetDate = Util.GetAddTime(-tenHours - margin);
        OpenWindow(eWindowType.IceKingdomMineWindow, IceMine);
        SaveAndPress(Captions.Collect);
    }
}
