namespace Vellicor.Game;

/// <summary>The market's offers of the day. At midnight new ones come, also while the window is open.</summary>
public sealed class SpecialMarket : Component, iShow, iMessageBox
{
    const float ListHeight = 432f;

    Label timeInfo = null!;    // bound by Build
    ListPanel list = null!;
    int shownDay;

    static SpecialMarketData Market => DataManager.Instance.userData.specialMarketData;

    [Window(eMessageBoxType.SpecialMarket)]
    public static SceneObject Build() => Kit.Window<SpecialMarket>("특가 세일 마켓", (window, body) =>
    {
        body.TranslatedLabel("* 매일 판매 물품이 변경됩니다.");
        window.timeInfo = Kit.Label(body.Object, body.TakeHeight(30f), "", Theme.Hint, TextAlign.Centre);
        window.list = body.List(ListHeight);
        window.list.EmptyNote = Locale.Text("구매할 아이템이 없습니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        Market.CheckReset();
        shownDay = Market.savedDay;
        IAPManager.Instance.Service.UpdateInfoText();
        list.Clear();
        foreach (SpecialMarketInfo offer in Market.GetMarketItemList())
            SpecialMarketItem.Build(list.Content, list.RowWidth, this, offer);
        list.Reposition();
        UpdateTimeInfo();
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.PurchaseConfirm)
            Show();
    }

    protected override void OnFixedStep()
    {
        if (!World.EveryFrames(60))
            return;
        UpdateTimeInfo();
        if (shownDay != SpecialMarketData.Today && MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SpecialMarket))
            Show();
    }

    void UpdateTimeInfo()
    {
        long left = Util.GetDiffSec(Util.NowOnTime(1), Util.Now());
        timeInfo.Text = Phrase.NameAndValue(Locale.Text("새로 고침 남은 시간"), Util.GetRemainTimeInfo(left) switch
        {
            { hour: > 0 } time => $"{Locale.Text("{0}시간", time.hour)} {Locale.Text("{0}분", time.min)}",
            { min: > 0 } time => Locale.Text("{0}분", time.min),
            var time => Locale.Text("{0}초", time.sec),
        });
    }
}
