namespace Vellicor.Game;

/// <summary>
/// The window that raises a hero's base stats to those of the most expensive heroes. It shows the present stats, and below them the new ones.
/// </summary>
public sealed class HeroMaxStat : Component, iShow<Hero>
{
    StatGraph currentStatsGraph = null!, bestStatsGraph = null!;    // assigned by Build
    Label gainLabel = null!;
    PriceButton maximizeButton = null!;

    Hero hero = null!;    // assigned by Show

    /// <summary>The price in jewels of the heroes that have the best base stats from the start.</summary>
    static string PriceOfBestHeroes => Hero.PriceOfBestStats.ToNumberFormat();

    [Window(eWindowType.HeroMaxStat)]
    public static SceneObject Build() => Kit.Window<HeroMaxStat>("영웅 기본 스텟 최대화", (window, body) =>
    {
        body.Label(Locale.Text("* 영웅 기본 스텟 최대화는 {0} 보석 영웅과 같이\r\n기본 스텟을 최대화합니다.", PriceOfBestHeroes));
        window.currentStatsGraph = BuildGraph(body, "현재 스텟");
        window.bestStatsGraph = BuildGraph(body, "최대 스텟");
        window.gainLabel = Kit.Label(body.Object, body.ReserveBox(28f), "", Theme.Value with { Size = 20f, Color = Theme.Bonus }, TextAlign.Right);
        body.TitleButton("question", OnClick_Help);
        body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        window.maximizeButton = body.PriceButton("스텟 최대화", eAssetType.Jewel, price: 0, window.OnClick_MaximizeStats);
        window.maximizeButton.KitButton.MarkWhile(() => window.hero.IsMaxStatDue);
    }, WindowSize.Tall);

    static StatGraph BuildGraph(Body body, string title)
    {
        Kit.TranslatedLabel(body.Object, body.ReserveBox(30f), title, Theme.RowTitle);
        return StatGraph.Build(body.Object, body.ReserveBox(StatGraph.Height));
    }

    public void Show(Hero hero)
    {
        this.hero = hero;
        currentStatsGraph.Show(hero);
        Hero improvedCopy = CopyWithBestStats(hero);
        bestStatsGraph.Show(improvedCopy);
        ShowGain(hero.GetStrengthGain(improvedCopy));
        maximizeButton.ShowPrice(eAssetType.Jewel, hero.GetMaxStatPrice());
    }

    /// <summary>
    /// Shows above the price by how much the hero gets stronger. This is less than the base stats rise, because gear and reinforce levels stay as they are.
    /// </summary>
    void ShowGain(float strengthGain) => gainLabel.Text = Phrase.NameAndValue(hero.GetHeroName(), Phrase.Gain(strengthGain));

    /// <summary>Copies a hero and gives the copy the best base stats. The copy is only for display: it is in no formation, and isn't saved.</summary>
    static Hero CopyWithBestStats(Hero hero)
    {
        var copy = new Hero(DataManager.Instance.userData)
        {
            unitID = hero.unitID,
            purchased = hero.purchased,
            grade = hero.grade,
            reinforceLevel = hero.reinforceLevel,
            levelPower = hero.levelPower,
            level = hero.level,
            statLevel = hero.statLevel,
        };
        copy.SetMaxStat();
        return copy;
    }

    void OnClick_MaximizeStats()
    {
        SoundManager.PlayButtonClick();
        long price = hero.GetMaxStatPrice();
        bool canPay = DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, price);
        bool isBought = canPay && Payment.TryBuy(caller: null, eAssetType.Jewel, price, giveGoods: hero.SetMaxStat);
        if (!isBought)
        {
            Toast.Show(eToastMessage.NotEnoughAsset);
            return;
        }
        HeroUI.Instance.UpdateRows();
        this.CloseContainingWindow(eWindowResult.Confirm);
    }

    static void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        string title = Locale.Text("영웅 기본 스텟 최대화");
        string explanation = Locale.Text("영웅 기본 스텟 최대화를 하면 {0} 보석 영웅과 똑같은 기본 능력치를 갖게 되며, 기본 능력치가 높을수록 영웅의 총 능력치가 크게 향상됩니다.", PriceOfBestHeroes);
        WindowManager.Instance.Show(caller: null, eWindowType.SimpleOK, $"[b]{title}[/b]\r\n{explanation}");
    }
}
