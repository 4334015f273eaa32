using Vellicor.Testing;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>The power fails while the workshop is at work: then either nothing has happened or all of it.</summary>
public class KilledWorkshopTests
{
    static InventoryManager Bag => InventoryManager.Instance;
    static SceneObject Window => MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;

    static ItemInfo Add(eItemID id, eItemQuality quality, int level = 0, int count = 1)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        (item.reinforceLevel, item.count) = (level, count);
        Assert.True(Bag.AddNewItem(item));
        return item;
    }

    static void Click(string caption) => Window.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text(caption)).Button.Click();

    static void Choose(int row = 0) => Window.GetComponentsInChildren<ListRow>().ElementAt(row).Object.GetComponentsInChildren<KitButton>().Last().Button.Click();

    static void Promote()
    {
        Add(PromotionStone, C, count: 4);
        MessageBoxManager.Instance.Show(null, Kind.ItemPromotion, Add(Staff, C, level: 5));
        SaveThen("승급");
    }

    static void Synthesize()
    {
        Add(SynthesisMaterial, C);
        ItemInfo staff = Add(Staff, C, level: 5);
        Add(Bow, C, level: 5);
        MessageBoxManager.Instance.Show(null, Kind.ItemSynthesis, staff);
        Window.GetComponentsInChildren<KitButton>().First(button => button.Icon?.SpriteName == "plus").Button.Click();
        Choose();
        SaveThen("합성");
    }

    /// <summary>Twenty-one levels of a sword become seventeen of a bow, once the bar has got so far.</summary>
    static void Transfer()
    {
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 5000 - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        Add(Sword, S, level: 21);
        Add(Bow, S, level: 3);
        MessageBoxManager.Instance.Show(null, Kind.MagicCube);
        Window.GetComponentsInChildren<RecipeList>().First().Choose(3);
        for (int slot = 0; slot < 2; slot++)
        {
            Window.GetComponentsInChildren<CubeSlot>().ElementAt(slot).Object.GetComponentsInChildren<Button>().First().Click();
            Choose();
        }
        SaveThen("돌리기");
        while (Window.GetComponentsInChildren<ProgressBar>().FirstOrDefault() is not { Value: > 0.68f })
            World.Current.Step(1f / 60f);
    }

    static void Forge()
    {
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 100 - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        Add(Metal, S, count: 10);
        StorageManager.Instance.AddItem(ItemData.Instance.GetItem(Ore1), 40);
        MessageBoxManager.Instance.Show(null, Kind.Smithy);
        SaveThen("제작");
    }

    static void Enchant()
    {
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 6000 - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        foreach (var (id, count) in EnchantInfo.enchantList[0].materialList)
            Add(id, S, count: count);
        MessageBoxManager.Instance.Show(null, Kind.Enchantress);
        SaveThen("제작");
    }

    /// <summary>Ten hours of one miner.</summary>
    static void EmptyMine()
    {
        IceMine.SetOpenMine();
        IceMine.lastGetDate = Util.GetAddTime(-10 * 3600 - 60);
        MessageBoxManager.Instance.Show(null, Kind.IceKingdomMineWindow, IceMine);
        SaveThen("수거");
    }

    static void SaveThen(string caption)
    {
        DataManager.Instance.SaveNow();
        World.Current.Step(1f / 60f);
        Click(caption);
    }

    static IceKingdomMineInfo IceMine => DataManager.Instance.userData.iceKingdomMineData.GetMine(1);
    static long Jewels => DataManager.Instance.GetAssetAmount(eAssetType.Jewel);
    static int Count(eItemID id) => Bag.GetItemCount(id);
    static ItemInfo Find(eItemID id) => Bag.GetItemDataList().Find(item => item.itemID == id)!;

    /// <summary>Each with what is there before and after it.</summary>
    static readonly Dictionary<string, (Action Begin, Func<string> State, string Before, string After)> runs = new()
    {
        ["promotion"] = (Promote, () => $"{Find(Staff).itemQuality} +{Find(Staff).reinforceLevel}, {Count(PromotionStone)} stones", "C +5, 4 stones", "B +0, 0 stones"),
        ["synthesis"] = (Synthesize, () => $"{Find(Staff).itemQuality} +{Find(Staff).reinforceLevel}, {Count(Bow)} bow, {Count(SynthesisMaterial)} material",
            "C +5, 1 bow, 1 material", "B +0, 0 bow, 0 material"),
        ["cube"] = (Transfer, () => $"+{Find(Sword).reinforceLevel} +{Find(Bow).reinforceLevel}, {Jewels} jewels",
            "+21 +3, 5000 jewels", "+0 +17, 3900 jewels"),
        ["smithy"] = (Forge, () => $"{Count(ReinforcedMetal)} made, {Count(Metal)} metal, {StorageManager.Instance.GetItemCount(Ore1)} ore, {Jewels} jewels",
            "0 made, 10 metal, 40 ore, 100 jewels", "1 made, 0 metal, 0 ore, 85 jewels"),
        ["enchantress"] = (Enchant, () => $"{DataManager.Instance.userData.mailData.mailList.Count(mail => mail.assetList[0].itemID >= MagicScrollSplash)} scrolls, {Count(DarkStone)} stones, {Jewels} jewels",
            "0 scrolls, 40 stones, 6000 jewels", "1 scrolls, 0 stones, 1000 jewels"),
        ["mine"] = (EmptyMine, () => $"{IceMine.CanGetMiningItemCount()} in the mine, {DataManager.Instance.userData.mailData.mailList.Count(mail => mail.title == Locale.Text("채광 아이템"))} mails, {IceMine.exp} learnt",
            "10 in the mine, 0 mails, 0 learnt", "0 in the mine, 1 mails, 10 learnt"),
    };

    [Theory]
    [InlineData("promotion")]
    [InlineData("synthesis")]
    [InlineData("cube")]
    [InlineData("smithy")]
    [InlineData("enchantress")]
    [InlineData("mine")]
    public void A_killed_run_leaves_the_old_or_the_new(string run)
    {
        var (begin, state, before, after) = runs[run];
        List<string> left = [];
        foreach (int frames in (int[])[0, 1, 3, 8, 120])
        {
            Headless play = Headless.NewGame(seed: 5);
            play.TouchToStart();
            begin();
            for (int i = 0; i < frames; i++)
                play.World.Step(play.World.FixedStepTime);
            using Headless again = play.StartAgain(hoursLater: 0f);
            again.TouchToStart();
            left.Add(state());
        }
        Assert.All(left, found => Assert.Contains(found, (string[])[before, after]));
        Assert.Equal(after, left[^1]);
    }
}
