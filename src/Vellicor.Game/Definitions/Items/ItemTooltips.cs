using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>The texts that say what an item is good for and where it is found.</summary>
static class ItemTooltips
{
    // Texts that several items share.
    const string
        ForArtifacts = "유물 구입 및 강화 재료입니다.\r\n* 던전에서 획득 가능",
        ForHeroes = "영웅 승급 재료입니다.\r\n* 던전에서 획득 가능",
        ForAlchemy = "연금술 등의 재료로 사용됩니다.",
        ForBuilding = "건축, 연금술 등의 재료로 사용됩니다.",
        ForSmithy = "대장간에서 {0}{1}[-]을 강화하는 데 사용됩니다.",
        ForReinforceChance = "{1}강~{2}강 장비 강화 시 강화 성공 확률을 {0}% 증가시킬 수 있습니다.",
        ForMaterials = "고급 재료 아이템의 제작 재료입니다.",
        ForCrystals = "{0}({1})을 제작하는 재료입니다.",
        ForLateWeapons = "{0}강~{1}강 무기 강화 재료",
        ForLateArmor = "{0}강~{1}강 방어구 강화 재료",
        ForScrolls = "마법 부여 양피지 제작 재료입니다.",
        Splash = "단일 타겟 공격 시 {0}% 확률로 대상의 {1} 반경 스플래쉬 데미지(데미지의 {0}%), 데미지 증가 {0}%",
        Frozen = "단일 타겟 공격 시 {0}% 확률로 대상의 {1} 반경 공격 속도 {0}% 감소({2}초 동안), 데미지 증가 {0}%",
        Piercing = "공격 시 {0}% 확률로 대상 관통, 데미지 증가 {0}%";

    /// <summary>The first reinforce level that takes additional materials.</summary>
    const int FirstLateLevel = ItemInfo.MaxLevelWithoutLateMaterials + 1;

    /// <summary>
    /// Returns the tooltip in the player's language. The tooltip of a scroll contains the placeholders <c>{0}</c> to <c>{2}</c>, which
    /// <see cref="GetScrollTooltip"/> fills.
    /// </summary>
    public static string GetTooltip(eItemID item) => item switch
    {
        OblivionBead => Locale.Text("영웅의 강화 레벨, 스킬 레벨, 스텟 레벨 중 하나를 초기화합니다."),
        ReinforceTransferTicket => FoundIn(Locale.Text("상점"), Locale.Text("강화 이전율 100% 티켓입니다.")),
        ReturnTicket => Locale.Text("영웅 초기화 시 100% 반환 티켓입니다."),

        Essence => Locale.Text("영웅 승급 및 장비 강화 재료입니다."),
        Metal => Locale.Text("무기 강화 재료입니다."),
        Fabric => Locale.Text("천, 가죽 방어구 강화 재료입니다."),
        eItemID.Panel => Locale.Text("사슬, 판금 방어구 강화 재료입니다."),
        Powder => Locale.Text("목걸이, 반지, 장신구 강화 재료입니다."),
        JewelPiece => Locale.Text("소켓 장착용 보석의 강화 재료입니다."),
        SynthesisMaterial => Locale.Text("장비 합성 재료입니다."),
        PromotionStone => Locale.Text("장비 승급 재료입니다."),
        DustOfSoul => Locale.Text("영웅의 스텟 레벨업 재료입니다.\r\n* 월드맵 던전 등에서 획득 가능"),

        ReinforcedMetal => Locale.Text("무기의 고급 강화 재료입니다."),
        ReinforcedFabric => Locale.Text("천, 가죽 방어구의 고급 강화 재료입니다."),
        ReinforcedPanel => Locale.Text("사슬, 판금 방어구의 고급 강화 재료입니다."),
        ReinforcedPowder => Locale.Text("목걸이, 반지, 장신구의 고급 강화 재료입니다."),
        ReinforcedJewelPiece => Locale.Text("소켓 장착용 보석의 고급 강화 재료입니다."),
        BlessingJewel => RaisesChance(1, ItemInfo.HasLateMaterials ? ItemInfo.MaxLevelWithoutLateMaterials : ItemInfo.MaxLevelOfQualityS),
        ReinforcedBlessingJewel when DataManager.CanOpenNewContent() => FoundIn(Locale.Text("매직 큐브"), RaisesChance(FirstLateLevel, ItemInfo.MaxLevelOfQualityS)),
        ReinforcedBlessingJewel => RaisesChance(FirstLateLevel, ItemInfo.MaxLevelOfQualityS),

        AncientStone or DragonHeart or SpritDead => Locale.Text(ForHeroes),
        StrangeEgg or MagicFlower or MagicFish or DragonTeeth or DragonWing or DragonsEye or EvilEssence or BlackBlood or GhostBead =>
            Locale.Text(ForArtifacts),

        >= Flower1 and <= Flower5 => Locale.Text(ForAlchemy),
        >= Lumber1 and <= Lumber3 => Locale.Text(ForBuilding),
        Ore1 => MadeInto("티타늄 주괴"),
        Ore2 => MadeInto("천사의 옷감"),
        Ore3 => MadeInto("티타늄판"),
        Ore4 => MadeInto("마법 가루"),
        Ore5 => MadeInto("다이아몬드 조각"),

        MagicStone or MagicPowder => FoundOnLateLadder(Locale.Text(ForMaterials)),
        SmudgedCrystal => FoundOnLateLadder(Locale.Text(ForCrystals, Locale.Text("정화된 수정"), ForLateLevels(ForLateWeapons))),
        PurifiedCrystal => ForLateLevels("{0}강~{1}강 무기 강화 재료입니다."),
        IceCrystal => FoundOnLateLadder(Locale.Text(ForCrystals, Locale.Text("빛나는 흑요석"), ForLateLevels(ForLateArmor))),
        BrilliantIceCrystal => ForLateLevels("{0}강~{1}강 방어구 강화 재료입니다."),
        LivingFire or AncientIce or FruitOfLife => AddSmallLine(Locale.Text(ForScrolls), Locale.Text("던전에서 획득 가능")),
        DemonCrystal or DarkStone or AncientParchment => FoundInStages(item, Locale.Text(ForScrolls)),

        MagicScrollSplash or MagicScrollSplash2 or MagicScrollSplash3 => Locale.Text(Splash),
        MagicScrollFrozen or MagicScrollFrozen2 or MagicScrollFrozen3 => Locale.Text(Frozen),
        MagicScrollPiercing or MagicScrollPiercing2 or MagicScrollPiercing3 => Locale.Text(Piercing),
        _ => "",
    };

    /// <summary>Returns the complete tooltip of a scroll.</summary>
    /// <param name="percentage">The strength of the scroll's ability: a number, or a range such as "10~30" for the scroll in all its tiers.</param>
    public static string GetScrollTooltip(eItemID scroll, object percentage)
    {
        string splashRange = Unit.SplashRange.ToShortestFormat();
        return string.Format(GetTooltip(scroll), percentage, splashRange, Unit.ChillSeconds);
    }

    /// <summary>Says that the item raises the chance to reinforce equipment between the two levels.</summary>
    static string RaisesChance(int minLevel, int maxLevel) => Locale.Text(ForReinforceChance, CommonDefinition.BLESSING_JEWEL_SUCCESS_PERCENTAGE, minLevel, maxLevel);

    /// <summary>Fills the first and the last reinforce level that take additional materials into a text.</summary>
    static string ForLateLevels(string text) => Locale.Text(text, FirstLateLevel, ItemInfo.MaxLevelOfQualityS);

    /// <summary>Says that the smithy makes this reinforced material from the item.</summary>
    static string MadeInto(string material) =>
        Locale.Text(ForSmithy, Util.GetItemQualityColorCode(eItemQuality.S), Locale.Text(material));

    /// <summary>Adds a line that says on which ladder monsters drop the item: in the ice kingdom on main server 1, in hellfire on all other servers.</summary>
    static string FoundOnLateLadder(string use)
    {
        eStageMode ladder = DataManager.IsFirstMainServer ? eStageMode.IceKingdom : eStageMode.Hellfire;
        return FoundIn(Util.GetLadderTitle(ladder), use);
    }

    /// <summary>Adds a smaller line to the text about the item's use, which says where the item is found.</summary>
    static string FoundIn(string source, string use) => AddSmallLine(use, GetSourceText(source));

    /// <summary>Says that an item is found in this place, whose name is in the player's language.</summary>
    internal static string GetSourceText(string place) => Locale.Text("{0}에서 획득 가능", place);

    /// <summary>The name of a place, with a note on the stage of the Forest that the player must have cleared before.</summary>
    internal static string GetPlaceAfterStage(string place, int forestStage) =>
        Phrase.WithNote(place, Locale.Text("{0} {1} 스테이지 클리어 후", Util.GetLadderTitle(eStageMode.Forest), forestStage.ToNumberFormat()));

    /// <summary>
    /// Adds a line that says on which ladders the player finds the material, and which stage he must have cleared before. On some main servers, it isn't found
    /// on any ladder.
    /// </summary>
    static string FoundInStages(eItemID material, string use)
    {
        eStageMode[] ladders = GameManager.GetLaddersWithMaterial(material);
        if (ladders.Length == 0)
            return use;
        return FoundIn(GetPlaceAfterStage(Phrase.List(ladders.Select(Util.GetLadderTitle)), GameManager.FirstStageWithMaterials), use);
    }

    /// <param name="line">Says where the item is found.</param>
    static string AddSmallLine(string text, string line) => $"{text}\r\n[sub]* {line}[/sub]";
}
