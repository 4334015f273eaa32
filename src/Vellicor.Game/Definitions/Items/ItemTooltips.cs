using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>What an item is good for.</summary>
static class ItemTooltips
{
    const string
        ForArtifacts = "유물 구입 및 강화 재료입니다.\r\n* 던전에서 획득 가능",
        ForHeroes = "영웅 승급 재료입니다.\r\n* 던전에서 획득 가능",
        ForAlchemy = "연금술등의 재료로 사용됩니다.",
        ForBuilding = "건축, 연금술등의 재료로 사용됩니다.",
        ForSmithy = "대장간에서 {0}{1}[-]을 강화하는데 사용됩니다.",
        ForLuck = "{1}강~{2}강 장비 강화 시 강화 성공 확률을 {0}% 증가 시킬 수 있습니다.",
        ForMaterials = "고급 재료 아이템의 제작 재료입니다.",
        ForCrystals = "{0}({1})을 제작하는 재료입니다.",
        ForLateWeapons = "{0}강~{1}강 무기 강화 재료",
        ForLateArmor = "{0}강~{1}강 방어구 강화 재료",
        ForScrolls = "마법 부여 양피지 제작 재료입니다.",
        FromDungeons = "던전에서 획득 가능",
        FromStages = "스테이지에서 획득 가능",
        Splash = "단일 타겟 공격 시 {0}% 확률로 대상의 {1} 반경 스플래쉬 데미지(데미지의 {0}%), 데미지 증가 {0}%",
        Frozen = "단일 타겟 공격 시 {0}% 확률로 대상의 {1} 반경 공격 속도 {0}% 감소({2}초 동안), 데미지 증가 {0}%",
        Piercing = "공격 시 {0}% 확률로 대상 관통, 데미지 증가 {0}%";

    const int FirstLateLevel = ItemInfo.MaxLevelWithoutLateMaterials + 1;

    /// <summary>In the player's language. Those of scrolls have a place for their value.</summary>
    public static string GetTooltip(eItemID item) => item switch
    {
        OblivionBead => Locale.Text("영웅의 강화 레벨과 스킬 레벨을 초기화합니다."),
        ReinforceTransferTicket => FoundIn(Locale.Text("상점"), Locale.Text("강화 이전율 100% 티켓입니다.")),
        ReturnTicket => Locale.Text("영웅 초기화 시 100% 반환 티켓입니다."),

        Essence => Locale.Text("영웅 승급 및 장비 강화 재료 입니다."),
        Metal => Locale.Text("무기 강화 재료 입니다."),
        Fabric => Locale.Text("천, 가죽 방어구 강화 재료 입니다."),
        eItemID.Panel => Locale.Text("사슬, 판금 방어구 강화 재료 입니다."),
        Powder => Locale.Text("목걸이, 반지, 장신구 강화 재료입니다."),
        JewelPiece => Locale.Text("소켓 장착용 보석의 강화 재료입니다."),
        SynthesisMaterial => Locale.Text("장비 합성 재료입니다."),
        PromotionStone => Locale.Text("장비 승급 재료입니다."),
        DustOfSoul => Locale.Text("영웅의 스텟 레벨업 재료입니다.\r\n* 월드맵 던전등에서 획득 가능"),

        ReinforcedMetal => Locale.Text("무기의 고급 강화 재료 입니다."),
        ReinforcedFabric => Locale.Text("천, 가죽 방어구의 고급 강화 재료 입니다."),
        ReinforcedPanel => Locale.Text("사슬, 판금 방어구의 고급 강화 재료 입니다."),
        ReinforcedPowder => Locale.Text("목걸이, 반지, 장신구의 고급 강화 재료입니다."),
        ReinforcedJewelPiece => Locale.Text("소켓 장착용 보석의 고급 강화 재료입니다."),
        BlessingJewel => Luck(1, ItemInfo.HasLateMaterials ? ItemInfo.MaxLevelWithoutLateMaterials : ItemInfo.ItemLimitLevel),
        ReinforcedBlessingJewel when DataManager.CanOpenNewContent() => FoundIn(Locale.Text("매직 큐브"), Luck(FirstLateLevel, ItemInfo.ItemLimitLevel)),
        ReinforcedBlessingJewel => Luck(FirstLateLevel, ItemInfo.ItemLimitLevel),

        AncientStone or DragonHeart or SpritDead => Locale.Text(ForHeroes),
        StrangeEgg or MagicFlower or MagicFish or DragonTeeth or DragonWing or DragonsEye or EvilEssence or BlackBlood or GhostBead =>
            Locale.Text(ForArtifacts),

        >= Flower1 and <= Flower5 => Locale.Text(ForAlchemy),
        >= Lumber1 and <= Lumber3 => Locale.Text(ForBuilding),
        Ore1 => Refines("티타늄 주괴"),
        Ore2 => Refines("천사의 옷감"),
        Ore3 => Refines("티타늄판"),
        Ore4 => Refines("마법 가루"),
        Ore5 => Refines("다이아몬드 조각"),

        MagicStone or MagicPowder => FromFarStages(Locale.Text(ForMaterials)),
        SmudgedCrystal => FromFarStages(Locale.Text(ForCrystals, Locale.Text("정화된 수정"), ForLateLevels(ForLateWeapons))),
        PurifiedCrystal => ForLateLevels("{0}강~{1}강 무기 강화 재료입니다."),
        IceCrystal => FromFarStages(Locale.Text(ForCrystals, Locale.Text("빛나는 흑요석"), ForLateLevels(ForLateArmor))),
        BrilliantIceCrystal => ForLateLevels("{0}강~{1}강 방어구 강화 재료입니다."),
        LivingFire or AncientIce or FruitOfLife => ForEnchantress(FromDungeons),
        DemonCrystal or DarkStone or AncientParchment => ForEnchantress(FromStages),

        MagicScrollSplash or MagicScrollSplash2 or MagicScrollSplash3 => Locale.Text(Splash),
        MagicScrollFrozen or MagicScrollFrozen2 or MagicScrollFrozen3 => Locale.Text(Frozen),
        MagicScrollPiercing or MagicScrollPiercing2 or MagicScrollPiercing3 => Locale.Text(Piercing),
        _ => "",
    };

    /// <summary>What a scroll does, with how much of it: "10", or "10~30".</summary>
    public static string OfScroll(eItemID scroll, object percentage) => string.Format(GetTooltip(scroll), percentage,
        Unit.SplashRange.ToDecimalPointFormat(1), Unit.FreezeSeconds);

    static string Luck(int from, int to) => Locale.Text(ForLuck, CommonDefinition.BLESSING_JEWEL_SUCCESS_PERCENTAGE, from, to);

    /// <summary>Puts the levels for which late materials are needed into a text.</summary>
    static string ForLateLevels(string text) => Locale.Text(text, FirstLateLevel, ItemInfo.ItemLimitLevel);

    static string Refines(string material) =>
        Locale.Text(ForSmithy, Util.GetItemQualityColorCode(eItemQuality.S), Locale.Text(material));

    /// <summary>A rebirth leads to these ladders on every main server.</summary>
    static string FromFarStages(string use) =>
        FoundIn(Util.GetStageModeTitle(DataManager.GetMainServer() == 1 ? eStageMode.IceKingdom : eStageMode.Hellfire), use);

    static string FoundIn(string place, string use) => $"{use}\r\n[sub]* {Locale.Text("{0}에서 획득 가능", place)}[/sub]";

    static string ForEnchantress(string whereFrom) => $"{Locale.Text(ForScrolls)}\r\n[sub]* {Locale.Text(whereFrom)}[/sub]";
}
