using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>All recipes of the magic cube, in the order in which the player sees them.</summary>
public sealed class MagicCubeData
{
    /// <summary>How much dust of souls the cube makes out of a promotion stone.</summary>
    const int DustPerStone = 2;

    public readonly List<CubeRecipe> recipes =
    [
        CreateJewelExchange("A", A, count: 4, gold: 200_000, "A급 소켓 보석 아이템 {0}개로 S급 소켓 보석 1개를 랜덤하게 획득합니다."),
        CreateJewelExchange("B", S, count: 2, gold: 150_000, "S급 소켓 보석 {0}개로 S급 소켓 보석 1개를 랜덤하게 획득합니다."),
        new StoneConversion(CreateItem(PromotionStone, A), CreateItem(DustOfSoul, B), DustPerStone)
        {
            Title = Locale.Text("영혼의 가루 변환"),
            Description = Locale.Text("A급 승급석 묶음 전체를 변환합니다. 1개당 영혼의 가루 {0}개를 획득합니다.", DustPerStone),
            SlotTitles = [Locale.Text("재료")],
            UnknownResultPicture = CreateItem(DustOfSoul, B).GetCellContent() with { Count = "" },
            BasePrice = (Gold, 20_000),
        },
        CreateLevelTransfer(percent: 80, jewels: 1000),
        CreateLevelTransfer(percent: 100, jewels: 100, (CreateItem(ReinforceTransferTicket, S), 1)),
        .. DataManager.CanOpenNewContent() ? CreateCrystalCrafts() : [],
        CreateRaidItemMerge("같은 아이템", needsSameItem: true, jewels: 1000),
        CreateRaidItemMerge("같은 장비 종류", needsSameItem: false, jewels: 3000),
    ];

    /// <summary>The recipes that only exist on servers with the newer content.</summary>
    static CubeRecipe[] CreateCrystalCrafts() =>
    [
        CreateCrystalCraft("S급 정화된 수정 변환", CreateItem(PurifiedCrystal, S), "정화된 수정", price: (Jewel, 100),
            (CreateItem(SmudgedCrystal, A), 10), (CreateItem(MagicPowder, A), 20)),
        CreateCrystalCraft("빛나는 흑요석", CreateItem(BrilliantIceCrystal, S), "빛나는 흑요석", price: (Jewel, 20),
            (CreateItem(IceCrystal, A), 4), (CreateItem(MagicPowder, A), 10)),
        CreateCrystalCraft("S급 강화된 축복의 보석", CreateItem(ReinforcedBlessingJewel, S), "강화된 축복의 보석", price: (HonorPoint, 50),
            (CreateItem(BlessingJewel, A), 2), (CreateItem(MagicStone, A), 10)),
    ];

    /// <param name="letter">The letter that distinguishes the recipes for random jewels.</param>
    /// <param name="quality">The quality of the jewels that are used up.</param>
    /// <param name="count">How many jewels are used up.</param>
    static JewelExchange CreateJewelExchange(string letter, eItemQuality quality, int count, long gold, string description) => new(quality)
    {
        Title = Locale.Text("S급 소켓 보석 뽑기 {0}", letter),
        Description = Locale.Text(description, count),
        SlotTitles = [.. Enumerable.Repeat(Locale.Text("재료"), count)],
        UnknownResultPicture = new CellContent(Util.GetAtlas(eAtlasType.UIIcon), "cube_product_1", 'S'),
        BasePrice = (Gold, gold),
    };

    /// <param name="percent">How much of the reinforce level is transferred, in percent.</param>
    static LevelTransfer CreateLevelTransfer(int percent, long jewels, params (ItemInfo, int)[] materials) => new(percent)
    {
        Title = Phrase.WithNote(Locale.Text("강화 레벨 이전"), Phrase.Percent(percent)),
        Description = DescribeLevelTransfer(percent),
        SlotTitles = [Locale.Text("이전할 아이템"), Locale.Text("대상 아이템")],
        Materials = materials,
        BasePrice = (Jewel, jewels),
    };

    static string DescribeLevelTransfer(int percent)
    {
        string gain = Locale.Text("S급 장비 아이템({0} 강화 레벨 이상)의 강화도의 {1}%만큼 이전합니다.(동일 아이템 부위만 가능)", LevelTransfer.MinLevel, percent);
        string loss = Locale.Text("이전한 아이템의 강화 레벨은 0이 됩니다.");
        return $"{gain}\r\n{loss}";
    }

    static CrystalCraft CreateCrystalCraft(string title, ItemInfo product, string productName, (eAssetType, long) price, params (ItemInfo, int)[] materials) => new(product)
    {
        Title = Locale.Text(title),
        Description = Locale.Text("변환을 통해 {0} 아이템을 1개 획득합니다.", Locale.Text(productName)),
        Materials = materials,
        BasePrice = price,
    };

    /// <param name="condition">The Korean text that says which items can be merged.</param>
    static RaidItemMerge CreateRaidItemMerge(string condition, bool needsSameItem, long jewels) => new(needsSameItem)
    {
        Title = Phrase.WithNote(Locale.Text("레이드 아이템 합성"), Locale.Text(condition)),
        Description = Locale.Text("동일한 레이드 아이템 2개를 합성해 랜덤 능력치를 다시 부여하며 재료 아이템 B는 소멸됩니다."),
        SlotTitles = [Locale.Text("아이템 {0}", "A"), Locale.Text("아이템 {0}", "B")],
        BasePrice = (Jewel, jewels),
    };

    static ItemInfo CreateItem(eItemID id, eItemQuality quality)
    {
        ItemInfo item = ItemData.Instance.GetItem(id)!;
        item.itemQuality = quality;
        return item;
    }
}
