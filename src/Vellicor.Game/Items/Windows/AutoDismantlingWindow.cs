/*
 * Lets the player choose a number of hours, shows what they cost in gold and starts the
 * dismantling once they are paid. Show resets the stepper to one hour and then refreshes the price
 * and the filter's description. Later the stepper refreshes the price, and closing a window opened
 * from here refreshes the description. The price on the button and the price that is charged both
 * come from GetPrice, so they follow the same rule.
 */
namespace Vellicor.Game;

/// <summary>
/// The window that sells hours of automatic dismantling. During these hours, items that the player's filter chooses are dismantled as soon as he finds them.
/// </summary>
public sealed class AutoDismantlingWindow : Component, iShow, iWindowListener
{
    const float FilterRowHeight = 72f;

    Label filterLabel = null!;    // assigned by Build
    Stepper hoursStepper = null!;
    PriceButton startButton = null!;

    [Window(eWindowType.AutoDismantling)]
    public static SceneObject Build()
    {
        WindowSize size = WindowSize.Small with { Width = 648f, FooterHeight = 112f, ButtonHeight = 84f };
        return Kit.Window<AutoDismantlingWindow>("자동 아이템 분해 설정", (window, body) => window.Build(body), size);
    }

    void Build(Body body)
    {
        body.TranslatedLabel("* 자동 아이템 분해는 스테이지 전투에서 아이템 획득 시 \r\n지정된 아이템 분해 필터에 해당하는 아이템을 자동 분해합니다.");
        body.TranslatedLabel("* 영웅에게 필요한 장비는 분해하지 않습니다.");
        body.Label($"* {Locale.Text(StoreInfo.HasNoEffectWithoutGameText)}");
        AddFilterRow(body);
        // UpdatePrice needs both the stepper and startButton, which is assigned further down, so
        // it must not run before Build is through.
        hoursStepper = Kit.Stepper(body.Object, body.ReserveBox(Stepper.Height), "사용 시간 설정:", count => Locale.Text("{0}시간", count), UpdatePrice);
        const long never = long.MaxValue;
        startButton = body.PriceButton("자동 아이템 분해 시작", eAssetType.Gold, price: 0, OnClick_Start);
        startButton.AbbreviateFrom = never;
    }

    /// <summary>Adds a row that shows what the player's filter chooses. A click on the row opens the filter.</summary>
    void AddFilterRow(Body body)
    {
        ListRow row = Kit.ClickableRow(body.Object, body.ReserveBox(FilterRowHeight), OnClick_Filter);
        row.AddTitle(Locale.Text("아이템 분해 필터 설정"));
        filterLabel = row.AddLine();
        row.AddArrow();
    }

    public void Show()
    {
        // Keeps the product with HourSeconds in StartAutoDismantling within an int. With 3600
        // seconds the limit is 596523 hours, which makes 2147482800 seconds; one hour more would
        // overflow.
        const int maxHours = int.MaxValue / Util.HourSeconds;
        hoursStepper.SetValueAndLimits(1, min: 1, maxHours);
        UpdatePrice();
        ShowFilter();
    }

    /// <summary>Called when the player has closed his filter.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => ShowFilter();

    void ShowFilter()
    {
        string chosenItems = DismantlingFilter.Describe();
        bool isNothingChosen = chosenItems.Length == 0;
        filterLabel.Text = isNothingChosen ? Locale.Text("분해할 아이템이 없습니다.") : chosenItems;
        // Set in both cases, so that the shortage colour disappears again when the player comes
        // back with a filter that chooses something.
        filterLabel.Style = Theme.Hint with { Color = isNothingChosen ? Theme.ShortageColor : Theme.Hint.Color };
    }

    void OnClick_Filter()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.DismantlingFilter);
    }

    /// <summary>The price for the chosen hours, after the reduction by the guild's research.</summary>
    public long GetPrice()
    {
        UserData player = DataManager.Instance.userData;
        long fullPrice = player.GetGoldAmountForAutoExtract(hoursStepper.Value);
        float reduction = player.userGuildData.GetMasterResearchBonus(eMasterResearchType.AutoExtractNeedGoldDecrease);
        // The reduction is rounded down, so a fraction of a coin counts against the player: 999
        // gold with a bonus of 0.1 gives 99.9, thus 99 off and a price of 900.
        return fullPrice - (long)MathF.Floor(fullPrice * reduction);
    }

    public void OnClick_Start()
    {
        SoundManager.PlayButtonClick();
        bool hasPaidAndStarted = Payment.TryBuy(this, eAssetType.Gold, GetPrice(), giveGoods: StartAutoDismantling);
        // Without a completed purchase the window stays open with the chosen hours, so the player
        // can choose fewer.
        if (!hasPaidAndStarted)
            return;

        this.CloseContainingWindow(eWindowResult.Confirm);
        Toast.Show("자동 아이템 분해가 활성화되었습니다.");
    }

    void StartAutoDismantling()
    {
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, hoursStepper.Value * Util.HourSeconds, is3xSpeed: false);
        DataManager.Instance.userData.IncreaseAutoExtractHour(hoursStepper.Value);
    }

    void UpdatePrice() => startButton.ShowPrice(eAssetType.Gold, GetPrice());
}
