using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>The icons, prices and descriptions of an offer.</summary>
public sealed partial class StoreInfo
{
    /// <summary>The Korean text which says that a buff's time also runs while the game is closed.</summary>
    const string RunsWithoutGameText = "게임을 실행하지 않아도 시간이 소모됩니다.";

    /// <summary>
    /// The Korean text about boosters that do nothing while the game is closed, though their time runs on. Speed and gold also count for the time away.
    /// </summary>
    internal const string HasNoEffectWithoutGameText = "게임을 종료하면 효과 없이 시간만 소모됩니다.";

    /// <summary>Shown in place of the price when a product can't be bought on this machine.</summary>
    public const string NoPrice = "-";

    public Atlas? GetAtlas() => definition.Sprite.Length > 0 ? Util.GetAtlas(definition.Atlas) : Util.GetAssetAtlas(definition.SoldAsset);
    public string GetSprite() => definition.Sprite.Length > 0 ? definition.Sprite : Util.GetAssetSprite(definition.SoldAsset);
    public Atlas GetPriceAtlas() => Util.GetAssetAtlas(definition.PriceAsset);
    public string GetPriceSprite() => Util.GetAssetSprite(definition.PriceAsset);

    /// <summary>The price of a real-money offer as the player reads it, or <see cref="NoPrice"/>.</summary>
    public string GetPriceText()
    {
        string price = IAPManager.Instance.GetPriceString(definition.Product);
        return price.Length > 0 ? price : NoPrice;
    }

    /// <summary>The price of a real-money offer without the sale.</summary>
    public string GetPriceWithoutSale() => Util.RoundToNumberFormat(IAPManager.Instance.GetPriceWithoutSale(definition.Product));

    /// <summary>The description of a real-money offer below its title. Can be empty.</summary>
    public string GetDescription() => storeItemID switch
    {
        LiteDailyJewelPackage or DailyJewelPackage => GetDailyRewardText(),
        StarterPackage1 => GetStarterText("A급 무기 {0}종"),
        StarterPackage2 => GetStarterText("S급 무기 {0}종"),
        BlessingJewelPackage or ReinforcedBlessingJewelPackage => ItemData.Instance.GetItem(definition.Item.ID, definition.Item.Quality)!.tooltip,
        _ when IsCashJewel => Phrase.NameAndValue(Locale.Text("구매 시 지급"), Phrase.Amount(AssetName, soldAmount, definition.SoldAsset)),
        Speed3x2 or CashGoldBuff => $"* {Locale.Text(RunsWithoutGameText)}",
        RandomBoxSWeapon30 => GetBoxText("S급 +{0}강화 레벨 랜덤 무기"),
        RandomBoxSArmor30 => GetBoxText("S급 +{0}강화 레벨 랜덤 방어구"),
        RandomBoxSAccessory30 => GetBoxText("S급 +{0}강화 레벨 랜덤 장신구"),
        ReinforceTicket => Locale.Text("매직 큐브에서 강화 이전 시 사용하는 100% 강화 이전 티켓입니다."),
        eStoreItemID.IslandShield or IslandShieldJewel =>
            $"{Locale.Text("자원섬에서 쉴드 효과가 {0}시간 증가됩니다.", soldAmount)}\r\n* {Locale.Text("게임을 실행하지 않거나 점령한 섬이 없어도 시간이 소모됩니다.")}",
        eStoreItemID.IslandTicket => Locale.Text("자원섬에서 전투 시 사용됩니다."),
        eStoreItemID.IslandParticipantCancelTicket => Locale.Text("자원섬 점령전 참여 취소 시 사용됩니다."),
        ReturnTicket or ReturnTicketJewel => Locale.Text("영웅 초기화 시 100% 반환 티켓입니다."),
        RandomMaterialBoxA => Locale.Text("{0}강 이하 강화 재료를 랜덤으로 획득할 수 있습니다.", ItemInfo.MaxLevelOfOrdinaryMaterials),
        RandomMaterialBoxB => GetMaterialBoxText(ItemInfo.MaxLevelOfOrdinaryMaterials + 1, ItemInfo.MaxLevelWithoutLateMaterials),
        RandomMaterialBoxC => GetMaterialBoxText(ItemInfo.MaxLevelWithoutLateMaterials + 1, ItemInfo.MaxLevelOfQualityS),
        RandomScrollBox => Locale.Text("마법 부여 양피지를 랜덤으로 획득할 수 있습니다."),
        _ => "",
    };

    /// <summary>The second part of the description, below the first one. Can be empty.</summary>
    public string GetAdditionalDescription() => storeItemID switch
    {
        LiteDailyJewelPackage or DailyJewelPackage => $"* {Locale.Text("중복 구매 시 기간 연장")}",
        StarterPackage1 or StarterPackage2 =>
            Phrase.List(StarterPackage.Find(storeItemID).Weapons.Select(weapon => weapon.ToItem().GetItemNameBBCode(needShort: false))),
        _ => "",
    };

    /// <summary>The text that a touch on the offer's icon shows.</summary>
    public string GetToolTip() => definition.SoldAsset switch
    {
        eAssetType.Item => ItemData.Instance.GetItem(definition.Item.ID, definition.Item.Quality)!.tooltip,
        eAssetType.Package when storeItemID is StarterPackage1 or StarterPackage2 or LiteDailyJewelPackage or DailyJewelPackage =>
            $"{GetTitle()}\r\n{GetDescription()}\r\n{GetAdditionalDescription()}",
        _ => storeItemID == IslandShieldJewel ? GetDescription() : GetTitle(),
    };

    /// <summary>The odds of a random box, which the question before the purchase contains. Empty for other offers.</summary>
    public string GetOddsText()
    {
        bool isBox = definition.SoldAsset == eAssetType.RandomBox;
        bool isShopWithOdds = definition.Tab is eStoreType.HonorShop or eStoreType.JewelShop;
        if (!isBox || !isShopWithOdds)
            return "";
        string chanceText = Locale.Text("{0} 등급 획득 확률");
        string chanceOfA = Phrase.NameAndValue(string.Format(chanceText, "A"), Phrase.Percent(100 - RandomBoxes.PercentOfQualityS));
        string chanceOfS = Phrase.NameAndValue(string.Format(chanceText, "S"), Phrase.Percent(RandomBoxes.PercentOfQualityS));
        return $"{chanceOfA}\r\n{chanceOfS}\r\n\r\n";
    }

    /// <summary>The word "free" if the offer can be used now, or the time until it can be used again.</summary>
    public string GetWaitText()
    {
        string freeText = Locale.Text("무료");
        bool wasNeverUsed = useTime.Length == 0;
        if (wasNeverUsed)
            return freeText;
        long secondsSinceLastUse = Util.GetDiffSec(Util.Now(), useTime);
        long remainingSeconds = definition.Wait - secondsSinceLastUse;
        if (remainingSeconds < 0)
            return freeText;
        bool isLastSecondOfWait = remainingSeconds == 0;
        return isLastSecondOfWait ? Locale.Text("{0}초", 0) : Util.GetDurationWithoutTrailingSeconds(remainingSeconds);
    }

    /// <summary>Starts the wait for a free box that the player has never opened, so that new players don't get all boxes at once.</summary>
    public void StartFirstWait()
    {
        if (useTime.Length == 0 && IsFree() && definition.SoldAsset is eAssetType.RandomBox or eAssetType.Package)
            useTime = Util.Now();
    }

    /// <summary>The time for which the player's daily package still pays. Empty if he has none.</summary>
    public string GetDailyPackageRemainTime() => storeItemID switch
    {
        LiteDailyJewelPackage when user.userSaveData.IsSubscriptionLiteDailyJewel() =>
            Phrase.NameAndValue(Locale.Text("남은 시간"), user.userSaveData.GetRemainTimeForLiteDailyJewel()),
        DailyJewelPackage when user.userSaveData.IsSubscriptionDailyJewel() => Phrase.NameAndValue(Locale.Text("남은 시간"), user.userSaveData.GetRemainTimeForDailyJewel()),
        _ => "",
    };

    string GetDailyRewardText()
    {
        return Locale.Text("{2}일간 매일 보석 {0}개 + 명예 점수 {1}점", DailyReward.Jewels, DailyReward.Honor, CommonDefinition.DAILY_PACKAGE_DAY);
    }

    /// <param name="koreanWeaponsText">The Korean text that names the weapons. {0} stands for their number.</param>
    string GetStarterText(string koreanWeaponsText)
    {
        StarterPackage package = StarterPackage.Find(storeItemID);
        string jewels = Phrase.Amount(eAssetType.Jewel, package.Jewels);
        string weapons = Phrase.WithNote(Locale.Text(koreanWeaponsText, package.Weapons.Count), Locale.Text("+{0} 강화 레벨", package.Reinforce));
        return Phrase.NameAndValue(Locale.Text("구매 시 지급"), $"{jewels} + {weapons}");
    }

    static string GetMaterialBoxText(int minLevel, int maxLevel) => Locale.Text("{0}강~{1}강 강화 재료를 랜덤으로 획득할 수 있습니다.", minLevel, maxLevel);

    /// <param name="koreanContentsText">The Korean text that names the contents. {0} stands for their reinforce level.</param>
    string GetBoxText(string koreanContentsText) =>
        Phrase.NameAndValue(Locale.Text("구매 시 랜덤 지급"), Locale.Text(koreanContentsText, RandomBoxes.GetReinforceLevel(storeItemID)));
}
