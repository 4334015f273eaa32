/*
 * Sells hours of automatic dismantling for gold. Show sets one hour and the matching price, the
 * stepper calls UpdateInfo for a new price, and OnClick_Start hands the price and Begin to
 * Payment, closing the window only after a successful purchase.
 */
namespace Vellicor.Game;

/// <summary>Buys hours in which unwanted items are dismantled by themselves.</summary>
public sealed class AutoExtractWindow : Component, iShow, iMessageBox
{
    Stepper hours = null!;    // bound by Build
    PriceButton button = null!;

    [Window(eMessageBoxType.AutoExtract)]
    public static SceneObject Build() => Kit.Window<AutoExtractWindow>("자동 아이템 분해 설정", (window, body) =>
    {
        body.TranslatedLabel("* 자동 아이템 분해는 스테이지 전투에서 아이템 획득 시 \r\n지정된 아이템 분해 필터에 해당하는 아이템을 자동 분해합니다.");
        body.TranslatedLabel("* 영웅에게 필요한 장비는 분해하지 않습니다.");
        body.Label($"* {Locale.Text(StoreInfo.RunsWithoutGameText)}");
        window.hours = Kit.Stepper(body.Object, body.TakeHeight(Stepper.Height), "사용 시간 설정:", hours => Locale.Text("{0}시간", hours), window.UpdateInfo);
        // The callback stores the button for UpdateInfo and raises its abbreviation threshold to
        // the largest long, so that prices are written out in full.
        body.PriceButton("자동 아이템 분해 시작", eAssetType.Gold, 0, window.OnClick_Start, button => (window.button, button.AbbreviateFrom) = (button, long.MaxValue));
    }, WindowSize.Small with { Width = 648f, FooterHeight = 112f, ButtonHeight = 84f });

    public void Show()
    {
        // The stepper doesn't report this change, so UpdateInfo has to be called afterwards. The
        // upper limit keeps the seconds computed in Begin within an int.
        hours.SetWithoutNotifying(1, min: 1, max: int.MaxValue / Util.HourSeconds);
        UpdateInfo();
    }

    /// <summary>A guild's research makes it cheaper.</summary>
    public long GetNeedGoldAmount()
    {
        UserData player = DataManager.Instance.userData;
        long gold = player.GetGoldAmountForAutoExtract(hours.Value);
        // Only whole coins are taken off: 1250 gold with a value of 0.05 gives 62.5, thus 62 off
        // and 1188 to pay.
        return gold - (long)MathF.Floor(gold * player.userGuildData.GetMasterEffectValue(eMasterResearchType.AutoExtractNeedGoldDecrease));
    }

    public void OnClick_Start()
    {
        SoundManager.PlayButtonClick();
        if (!Payment.TryBuy(this, eAssetType.Gold, GetNeedGoldAmount(), Begin))
            return;
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
        Toast.Show("자동 아이템 분해가 활성화 되었습니다.");
    }

    void Begin()
    {
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, hours.Value * Util.HourSeconds, is3xSpeed: false);
        DataManager.Instance.userData.IncreaseAutoExtractHour(hours.Value);
    }

    void UpdateInfo() => button.ShowPrice(eAssetType.Gold, GetNeedGoldAmount());
}
