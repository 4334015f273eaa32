namespace Vellicor.Game;

/// <summary>Moves a share of one item's reinforce level to another of its kind. The first one stays, without a level.</summary>
public sealed class LevelTransfer(int percent) : MagicCubeInfo
{
    public const int MinLevel = 10;

    const int Source = 0, Target = 1;

    public override string FirstSlotHint => "이전할 아이템을 선택해 주세요.";

    /// <summary>Only the smaller share has a price that grows with the level; the whole one is paid with a ticket.</summary>
    public override long GetPrice(ItemInfo?[] placed) =>
        percent == 100 ? BasePrice.Amount : Math.Max(BasePrice.Amount, 100 * Util.ToLong(MathF.Pow(GetLevel(placed[Source]) * 0.15f, 2.6f)));

    /// <summary>A target has to gain by it.</summary>
    public override List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placed) => slot == Source
        ? Bag.GetConvertItemList([placed[Target]], sourceItem: null, MinLevel)
        : Bag.GetConvertItemList([placed[Source]], placed[Source], reinforceLevel: 0).FindAll(item => item.reinforceLevel < GetLevel(placed[Source]));

    public override ItemInfo? GetResult(ItemInfo?[] placed)
    {
        if (placed[Target] is not { } target)
            return null;
        ItemInfo raised = target.ShallowCopy(needToReset: false);
        raised.reinforceLevel = GetLevel(placed[Source]);
        return raised;
    }

    public override string GetLossWarning(ItemInfo[] placed) =>
        placed[Source].GetLossText().Length > 0 ? Locale.Text("{0}의 강화 레벨이 사라집니다.", placed[Source].GetItemNameBBCode(needShort: false)) : "";

    public override ItemInfo MakeResult(ItemInfo[] placed)
    {
        placed[Target].reinforceLevel = GetLevel(placed[Source]);
        placed[Source].reinforceLevel = 0;
        foreach (ItemInfo item in placed)
            item.SetData();
        return placed[Target];
    }

    /// <summary>What the target gets; rounded up.</summary>
    int GetLevel(ItemInfo? source) => source is null ? 0 : (source.reinforceLevel * percent + 99) / 100;
}
