using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>This part of the class creates the offer's titles for the store and the guild.</summary>
public sealed partial class StoreInfo
{
    /// <summary>
    /// The titles of packages and boxes. {0} stands for the days of a daily package. The title of any other offer is composed of the goods that it gives.
    /// </summary>
    static readonly Dictionary<eStoreItemID, string> names = new()
    {
        [StarterPackage1]      = "초보자 패키지 A",
        [StarterPackage2]      = "초보자 패키지 B",
        [LiteDailyJewelPackage] = "{0}일간 매일 보석 패키지 A",
        [DailyJewelPackage]    = "{0}일간 매일 보석 패키지 B",
        [MonthlyPackage]       = "월간 패키지",
        [RandomMaterialBoxA]   = "일반 랜덤 재료 박스",
        [RandomMaterialBoxB]   = "고급 랜덤 재료 박스",
        [RandomMaterialBoxC]   = "전설 랜덤 재료 박스",
        [RandomScrollBox]      = "전설 랜덤 마법 부여 양피지 박스",
    };

    /// <summary>The contents of random boxes, which are a part of their titles.</summary>
    static readonly Dictionary<eStoreItemID, string> contents = new()
    {
        [RandomRuneB]          = "룬 B 등급",
        [RandomWeaponB]        = "무기 B 등급",
        [RandomArmorB]         = "방어구 B 등급",
        [RandomAccessoryB]     = "장신구 B 등급",
        [RandomRuneAS1]        = "룬 A~S 등급",
        [RandomRuneAS2]        = "룬 A~S 등급",
        [RandomWeaponAS1]      = "무기 A~S 등급",
        [RandomWeaponAS2]      = "무기 A~S 등급",
        [RandomArmorAS1]       = "방어구 A~S 등급",
        [RandomArmorAS2]       = "방어구 A~S 등급",
        [RandomAccessoryAS1]   = "장신구 A~S 등급",
        [RandomAccessoryAS2]   = "장신구 A~S 등급",
        [RandomJewel1]         = "보석 A 등급",
        [RandomJewel2]         = "보석 A~S 등급",
        [RandomJewel3]         = "보석 A~S 등급",
        [RandomBoxSWeapon30]   = "무기 S 등급",
        [RandomBoxSArmor30]    = "방어구 S 등급",
        [RandomBoxSAccessory30] = "장신구 S 등급",
    };

    string AssetName => Util.GetAssetName(definition.SoldAsset);

    /// <summary>The title of mails with the contents of a package. It isn't translated, because the mailbox does that.</summary>
    internal string MailTitle => names[storeItemID];

    /// <param name="justTitle">Has no effect.</param>
    public string GetTitle(bool justTitle) => GetTitle();

    /// <summary>The title of the offer in the store. It can have a second line.</summary>
    public string GetTitle()
    {
        // Main servers from 21 on don't sell daily package A, so package B has no letter there.
        if (storeItemID == DailyJewelPackage && DataManager.IsMainServerFrom21)
            return Locale.Text("{0}일간 매일 보석 패키지", CommonDefinition.DAILY_PACKAGE_DAY);
        return names.TryGetValue(storeItemID, out string? name) ? Locale.Text(name, CommonDefinition.DAILY_PACKAGE_DAY) : ComposeTitle();
    }

    /// <summary>Composes a title of the goods that the offer gives and their amount.</summary>
    string ComposeTitle() => definition.SoldAsset switch
    {
        eAssetType.Speed or eAssetType.Speed3X or eAssetType.GoldBuff => Phrase.TemporaryBonus(AssetName, GetDuration()),
        eAssetType.DungeonTicket or eAssetType.PvPTicket => GetMaxTicketsTitle(user.userSaveData.GetMaxTicketCount(definition.SoldAsset)),
        eAssetType.Item =>
            Phrase.Amount(ItemData.Instance.GetItem(definition.Item.ID, definition.Item.Quality)!.GetItemName(needShort: false), soldAmount, eAssetType.Item),
        eAssetType.RandomBox => GetRandomBoxTitle(),
        eAssetType.StageJump => Locale.Text("+{0} 스테이지 점프", soldAmount),
        _ when IsCashJewel => GetJewelPackTitle(),
        _ => Phrase.Amount(AssetName, soldAmount, definition.SoldAsset),
    };

    /// <summary>The title of a pack of jewels that is sold for real money. The packs are called A to F, as in "Jewel A". Empty for other offers.</summary>
    public string GetJewelPackTitle()
    {
        if (!IsCashJewel)
            return "";
        char letter = (char)('A' + (storeItemID - CashToJewel1));
        return $"{AssetName} {letter}";
    }

    public string GetGuildGiftDesc() => Phrase.NameAndValue(Locale.Text("구매량"), Phrase.Amount(AssetName, soldAmount, definition.SoldAsset));

    string GetRandomBoxTitle() => contents.TryGetValue(storeItemID, out string? content)
        ? Phrase.NameAndValue(Locale.Text("랜덤 상자"), Locale.Text(content))
        : "";

    string GetDuration() => soldAmount switch
    {
        >= Util.DaySeconds => Locale.Text("{0}일", soldAmount / Util.DaySeconds),
        >= Util.HourSeconds when soldAmount % Util.HourSeconds == 0 => Locale.Text("{0}시간", soldAmount / Util.HourSeconds),
        _ => Locale.Text("{0}분", soldAmount / Util.MinuteSeconds),
    };

    string GetMaxTicketsTitle(int maxTickets) => $"{AssetName}\r\n{Locale.Text("최대 보유량 증가")} {maxTickets} → {maxTickets + 1}";
}
