using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>All that the magic cube does, in the order of its list.</summary>
public sealed class MagicCubeData
{
    public readonly List<MagicCubeInfo> productList =
    [
        Draw("A", A, count: 4, gold: 200_000, "A급 소켓 보석 아이템 {0}개로 S급 소켓 보석 1개를 랜덤하게 획득합니다."),
        Draw("B", S, count: 2, gold: 150_000, "S급 소켓 보석 {0}개로 S급 소켓 보석 1개를 랜덤하게 획득합니다."),
        new StoneConversion(Item(PromotionStone, A), Item(DustOfSoul, B), amountOfEach: 2)
        {
            Title = Locale.Text("영혼의 가루 변환"),
            Description = Locale.Text("A급 승급석 {0}개로 영혼의 가루 {1}개를 획득합니다.", 1, 2),
            SlotTitles = [Locale.Text("재료")],
            UnknownResultPicture = Item(DustOfSoul, B).ToCell() with { Count = "" },
            BasePrice = (Gold, 20_000),
        },
        Transfer(percent: 80, jewels: 1000),
        Transfer(percent: 100, jewels: 100, (Item(ReinforceTransferTicket, S), 1)),
        .. DataManager.CanOpenNewContent() ? Crafts() : [],
        Merge("같은 아이템", needsSameItem: true, jewels: 1000),
        Merge("같은 장비 종류", needsSameItem: false, jewels: 3000),
    ];

    static MagicCubeInfo[] Crafts() =>
    [
        Craft("S급 정화된 수정 변환", Item(PurifiedCrystal, S), "정화된 수정", (Jewel, 100), (Item(SmudgedCrystal, A), 10), (Item(MagicPowder, A), 20)),
        Craft("빛나는 흑요석", Item(BrilliantIceCrystal, S), "빛나는 흑요석", (Jewel, 20), (Item(IceCrystal, A), 4), (Item(MagicPowder, A), 10)),
        Craft("S급 강화된 축복의 보석", Item(ReinforcedBlessingJewel, S), "강화된 축복의 보석", (HonorPoint, 50), (Item(BlessingJewel, A), 2), (Item(MagicStone, A), 10)),
    ];

    static JewelDraw Draw(string mark, eItemQuality quality, int count, long gold, string description) => new(quality)
    {
        Title = $"{Locale.Text("S급 소켓 보석 뽑기")} {mark}",
        Description = Locale.Text(description, count),
        SlotTitles = [.. Enumerable.Repeat(Locale.Text("재료"), count)],
        UnknownResultPicture = new CellContent(Util.GetAtlas(eAtlasType.UIIcon), "cube_product_1", 'S'),
        BasePrice = (Gold, gold),
    };

    static LevelTransfer Transfer(int percent, long jewels, params (ItemInfo, int)[] ticket) => new(percent)
    {
        Title = Phrase.WithNote(Locale.Text("강화 레벨 이전"), Phrase.Percent(percent)),
        Description = Locale.Text("S급 장비 아이템({0} 강화 레벨 이상)의 강화도의 {1}%만큼 이전 합니다.(동일 아이템 부위만 가능)", LevelTransfer.MinLevel, percent),
        SlotTitles = [Locale.Text("이전할 아이템"), Locale.Text("대상 아이템")],
        Materials = ticket,
        BasePrice = (Jewel, jewels),
    };

    static CrystalCraft Craft(string title, ItemInfo product, string name, (eAssetType, long) price, params (ItemInfo, int)[] materials) => new(product)
    {
        Title = Locale.Text(title),
        Description = Locale.Text("변환을 통해 {0} 아이템을 1개 획득합니다.", Locale.Text(name)),
        Materials = materials,
        BasePrice = price,
    };

    static RaidItemMerge Merge(string fitting, bool needsSameItem, long jewels) => new(needsSameItem)
    {
        Title = Phrase.WithNote(Locale.Text("레이드 아이템 합성"), Locale.Text(fitting)),
        Description = Locale.Text("동일한 레이드 아이템 2개를 합성해 랜덤 능력치를 다시 부여하며 재료 아이템 B는 소멸됩니다."),
        SlotTitles = [Locale.Text("아이템 {0}", "A"), Locale.Text("아이템 {0}", "B")],
        BasePrice = (Jewel, jewels),
    };

    static ItemInfo Item(eItemID id, eItemQuality quality)
    {
        ItemInfo item = ItemData.Instance.GetItem(id)!;
        item.itemQuality = quality;
        return item;
    }
}
