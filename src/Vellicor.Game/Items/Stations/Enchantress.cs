namespace Vellicor.Game;

/// <summary>The enchantress's window. She makes scrolls that enchant a weapon, and sends them by mail.</summary>
public sealed class Enchantress : Component, iShow
{
    const float ListHeight = 184f;
    const int MaterialCount = 4;

    /// <summary>Seconds for which a progress bar is shown before the new scroll appears.</summary>
    const float CraftingTime = 2f;

    Workbench bench = null!;    // assigned by Build
    PriceButton craftButton = null!;

    bool HasMaterials => bench.ChosenRecipe.GetMakeableCount() > 0;

    [Window(eWindowType.Enchantress)]
    public static SceneObject Build() => Kit.Window<Enchantress>("마법 부여사", (window, body) => window.Build(body), WindowSize.Tall);

    void Build(Body body)
    {
        Rect benchBox = body.ReserveBox(Workbench.GetHeight(ListHeight, MaterialCount));
        bench = Workbench.Build(body.Object, benchBox, ListHeight, MaterialCount, UpdateCraftButton);
        Kit.Label(body.Object, body.ReserveBox(28f), GetChancesText(), Theme.Value, TextAlign.Centre);
        bool canScrollsBeUsed = DataManager.CanOpenNewContent();
        if (!canScrollsBeUsed)
        {
            TextStyle warningStyle = Theme.Hint with { Color = Theme.ShortageColor };
            Kit.TranslatedLabel(body.Object, body.ReserveBox(52f), "이 서버에서는 아직 마법 양피지를 사용할 수 없습니다.", warningStyle, TextAlign.Centre, TextFit.Wrap);
        }
        craftButton = body.PriceButton("제작", eAssetType.Jewel, price: 0, OnClick_Craft);
    }

    public void Show()
    {
        craftButton.KitButton.IsLocked = false;
        bench.Show([.. EnchantInfo.All.Select(GetRecipe)]);
    }

    protected override void OnDeactivate() => GameManager.Instance.SetPause(ePauseReason.Enchanting, pause: false);

    /// <summary>The name of an enchantment in the player's language. Empty if there are no scrolls for it.</summary>
    /// <param name="needShort">Whether to leave out for which kind of weapon the enchantment is.</param>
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

        string name = ItemInfo.GetAbilityKindName(enchantID);
        return needShort ? Phrase.KindAndPart(Locale.Text("마법 부여"), name) : Locale.Text("무기({0}) 마법 부여-{1}", Locale.Text(weapon), name);
    }

    /// <summary>The strength in percent that the weakest scroll of an enchantment gives a weapon. 0 if there are no scrolls for it.</summary>
    public static int GetMinAbilityPercentage(eEnchantID enchantID) => GetAbilityPercentage(enchantID, EnchantInfo.Weak);

    /// <summary>The strength in percent that the strongest scroll of an enchantment gives a weapon. 0 if there are no scrolls for it.</summary>
    public static int GetMaxAbilityPercentage(eEnchantID enchantID) => GetAbilityPercentage(enchantID, EnchantInfo.Strong);

    static int GetAbilityPercentage(eEnchantID enchantID, int strength)
    {
        var weapon = new ItemInfo();
        EnchantInfo? enchantment = Array.Find(EnchantInfo.All, info => info.enchantID == enchantID);
        if (enchantment is not null)
            weapon.SetItemAbility(enchantment.GetScroll(strength).itemID);
        return weapon.GetItemAbilityPercentage();
    }

    /// <summary>Describes what the scrolls of an enchantment do, and how strong the weakest and the strongest scroll are.</summary>
    static string GetDescription(EnchantInfo enchantment)
    {
        int minPercentage = GetMinAbilityPercentage(enchantment.enchantID);
        int maxPercentage = GetMaxAbilityPercentage(enchantment.enchantID);
        eItemID scroll = enchantment.GetScroll(EnchantInfo.Weak).itemID;
        return ItemTooltips.GetScrollTooltip(scroll, Phrase.Range(minPercentage, maxPercentage));
    }

    /// <summary>A line with the chance of each strength that a scroll can have, from the strongest to the weakest.</summary>
    static string GetChancesText()
    {
        (string Strength, int Percentage)[] chances =
        [
            ("상급", EnchantInfo.StrongPercentage),
            ("중급", EnchantInfo.NormalPercentage),
            ("하급", EnchantInfo.GetWeakPercentage()),
        ];
        IEnumerable<string> strengths = chances.Select(chance => Phrase.WithNote(Locale.Text(chance.Strength), Phrase.Percent(chance.Percentage)));
        return Phrase.NameAndValue(Locale.Text("제작 확률"), Phrase.List(strengths));
    }

    static StationRecipe GetRecipe(EnchantInfo enchantment)
    {
        (ItemInfo, int)[] materials = [.. enchantment.Materials.Select(material => (ItemData.Instance.GetItem(material.Item)!, material.Amount))];
        string title = GetTitle(enchantment.enchantID, needShort: false);
        ItemInfo bestPossibleScroll = enchantment.GetScroll(EnchantInfo.Strong);
        ItemInfo[] likelierScrolls = [enchantment.GetScroll(EnchantInfo.Weak), enchantment.GetScroll(EnchantInfo.Normal)];
        long jewelPrice = enchantment.JewelPrice;
        return new StationRecipe(bestPossibleScroll, title, GetDescription(enchantment), jewelPrice, materials) { AlternativeProducts = likelierScrolls };
    }

    void UpdateCraftButton() => craftButton.ShowPrice(eAssetType.Jewel, bench.ChosenRecipe.JewelPrice, isReady: () => HasMaterials);

    /// <summary>Checks the connection to the server, and then makes a scroll.</summary>
    void OnClick_Craft()
    {
        SoundManager.PlayButtonClick();
        int recipeIndex = bench.ChosenIndex;
        if (!RequireCanMake())
            return;

        PauseBattleUntilWindowCloses();
        StartRoutine(ConnectionCheck.coRunWhenConnected(craftButton.KitButton, () => MakeScroll(recipeIndex)));
    }

    /// <summary>Pauses the battle. <see cref="OnDeactivate"/> ends the pause.</summary>
    static void PauseBattleUntilWindowCloses() => GameManager.Instance.SetPause(ePauseReason.Enchanting, pause: true);

    /// <summary>Whether the player has the materials and the jewels for a scroll. If not, he is told what is missing.</summary>
    bool RequireCanMake()
    {
        if (HasMaterials)
            return Payment.RequireAffordable(caller: null, eAssetType.Jewel, bench.ChosenRecipe.JewelPrice);

        Toast.Show(eToastMessage.NotEnoughMaterial);
        return false;
    }

    /// <summary>Takes the price, makes a scroll of random strength and sends it by mail. All of this is saved before the player sees the scroll.</summary>
    /// <param name="recipeIndex">The recipe for which the button was touched. Nothing is made if the player has chosen another one since then.</param>
    void MakeScroll(int recipeIndex)
    {
        bool hasChosenOtherRecipe = bench.ChosenIndex != recipeIndex;
        if (hasChosenOtherRecipe || !RequireCanMake())
            return;

        EnchantInfo enchantment = EnchantInfo.All[recipeIndex];
        bench.ChosenRecipe.PayCosts(1);
        int strength = enchantment.ChooseRandomStrength();
        ItemInfo scroll = enchantment.GetScroll(strength);
        Util.SendMail(MailInfo.NamedAfterReward, scroll);
        DataManager.Instance.SaveNow();

        var madeItem = new ItemProduction("마법 부여사", scroll, CraftingTime) { IsCelebrated = strength == EnchantInfo.Strong, IsMailed = true };
        WindowManager.Instance.Show(caller: null, eWindowType.ProductionWindow, madeItem);
    }
}
