namespace Vellicor.Game;

/// <summary>The enchantress of hellfire makes scrolls that give a weapon a power.</summary>
public sealed class Enchantress : Component, iShow
{
    const float ListHeight = 184f;
    const int MajorGrade = 2, Materials = 4;

    Workbench bench = null!;    // bound by Build
    PriceButton productButton = null!;

    [Window(eMessageBoxType.Enchantress)]
    public static SceneObject Build() => Kit.Window<Enchantress>("마법 부여사", (window, body) =>
    {
        window.bench = Workbench.Build(body.Object, body.TakeHeight(Workbench.GetHeight(ListHeight, Materials)), ListHeight, Materials, window.UpdateProductButton);
        Kit.Label(body.Object, body.TakeHeight(28f), GetRates(), Theme.Value, TextAlign.Centre);
        if (!DataManager.CanOpenNewContent())
            Kit.TranslatedLabel(body.Object, body.TakeHeight(52f), "이 서버에서는 아직 마법 양피지를 사용할 수 없습니다.", Theme.Hint with { Color = Theme.ShortageColor }, TextAlign.Centre, TextFit.Wrap);
        body.PriceButton("제작", eAssetType.Jewel, 0, window.OnClick_Product, button => window.productButton = button);
    }, WindowSize.Tall);

    public void Show()
    {
        productButton.Button.IsLocked = false;
        bench.Show([.. EnchantInfo.enchantList.Select(GetRecipe)]);
    }

    protected override void OnDeactivate() => GameManager.Instance.SetPause(ePauseReason.Enchanting, pause: false);

    /// <summary>"Enchantment · Splash", or with the kind of weapon in front: "Weapon (Sword) Enchantment · Splash".</summary>
    public static string GetTitle(eEnchantID enchantID, bool needShort)
    {
        string weapon = enchantID switch
        {
            eEnchantID.Splash => "검",
            eEnchantID.Frozen => "지팡이",
            eEnchantID.Piercing => "활",
            _ => "",
        };
        if (weapon.Length == 0)
            return "";
        string name = ItemInfo.GetEnchantName(enchantID);
        return needShort ? Phrase.KindAndPart(Locale.Text("마법 부여"), name) : Locale.Text("무기({0}) 마법 부여-{1}", Locale.Text(weapon), name);
    }

    /// <summary>What the weakest scroll of a kind gives a weapon; 0 for no kind.</summary>
    public static int GetMinAbilityPercentage(eEnchantID enchantID) => GetAbilityPercentage(enchantID, grade: 0);

    /// <summary>What the strongest gives.</summary>
    public static int GetMaxAbilityPercentage(eEnchantID enchantID) => GetAbilityPercentage(enchantID, MajorGrade);

    static int GetAbilityPercentage(eEnchantID enchantID, int grade)
    {
        var weapon = new ItemInfo();
        if (Array.Find(EnchantInfo.enchantList, enchant => enchant.enchantID == enchantID) is { } enchant)
            weapon.SetItemAbility(enchant.GetScroll(grade).itemID);
        return weapon.GetItemAbilityValuePercentage();
    }

    static string GetDesc(EnchantInfo enchant) => ItemTooltips.GetScrollTooltip(enchant.GetScroll(0).itemID,
        Phrase.Range(GetMinAbilityPercentage(enchant.enchantID), GetMaxAbilityPercentage(enchant.enchantID)));

    static string GetRates()
    {
        (string Grade, int Percentage)[] rates =
            [("상급", EnchantInfo.majorPercentage), ("중급", EnchantInfo.normalPercentage), ("하급", EnchantInfo.GetMinorPercentage())];
        return Phrase.NameAndValue(Locale.Text("재작 확률"), Phrase.List(rates.Select(rate => Phrase.WithNote(Locale.Text(rate.Grade), Phrase.Percent(rate.Percentage)))));
    }

    static StationRecipe GetRecipe(EnchantInfo enchant) => new(enchant.GetScroll(MajorGrade),
        GetTitle(enchant.enchantID, needShort: false), GetDesc(enchant), enchant.needAmount,
        [.. enchant.materialList.Select(need => (ItemData.Instance.GetItem(need.Item)!, need.Amount))])
    {
        OtherGrades = [enchant.GetScroll(0), enchant.GetScroll(1)],
    };

    void UpdateProductButton() => productButton.ShowPrice(eAssetType.Jewel, bench.ChosenRecipe.JewelPrice, isReady: () => HasMaterials);

    bool HasMaterials => bench.ChosenRecipe.GetCanProductCount() > 0;

    void OnClick_Product()
    {
        SoundManager.PlayButtonClick();
        int asked = bench.ChosenIndex;
        if (!CanMake())
            return;
        GameManager.Instance.SetPause(ePauseReason.Enchanting, pause: true);
        StartRoutine(ConnectionCheck.coRunWhenConnected(productButton.Button, () => Make(asked)));
    }

    bool CanMake()
    {
        if (HasMaterials)
            return Payment.CheckAffordable(null, eAssetType.Jewel, bench.ChosenRecipe.JewelPrice);
        Toast.Show(eToastMessage.NotEnoughMaterial);
        return false;
    }

    /// <summary>The price goes, the scroll is drawn and sent, and all of it is saved before anything is shown.</summary>
    /// <param name="asked">Whoever has chosen another scroll meanwhile has called it off.</param>
    void Make(int asked)
    {
        if (bench.ChosenIndex != asked || !CanMake())
            return;
        EnchantInfo enchant = EnchantInfo.enchantList[asked];
        bench.ChosenRecipe.PayCosts(1);
        int grade = enchant.DrawGrade();
        ItemInfo scroll = enchant.GetScroll(grade);
        Util.SendMail(scroll.GetItemName(needShort: false), scroll);
        DataManager.Instance.SaveNow();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowResultItem,
            new MadeItem("마법 부여사", scroll, Duration: 2f) { IsCelebrated = grade == MajorGrade, IsMailed = true });
    }
}
