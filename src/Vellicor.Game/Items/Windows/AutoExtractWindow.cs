namespace Vellicor.Game;

/// <summary>Buys hours in which unwanted items are dismantled by themselves.</summary>
public sealed class AutoExtractWindow : Component, iShow, iMessageBox
{
    const int SecondsOfHour = 3600;

    Label time = null!;    // bound by Build
    KitButton minus = null!;
    PriceButton button = null!;
    int hour;

    [Window(eMessageBoxType.AutoExtract)]
    public static SceneObject Build() => Kit.Window<AutoExtractWindow>("자동 아이템 분해 설정", (window, body) =>
    {
        body.Text("* 자동 아이템 분해는 스테이지 전투에서 아이템 획득 시 \r\n지정된 아이템 분해 필터에 해당하는 아이템을 자동 분해합니다.");
        Rect row = body.Take(72f);
        Kit.Plate(body.Object, row, "well");
        Kit.Text(body.Object, new Rect(row.X + 16f, row.Y, 200f, row.Height), "사용 시간 설정:", Look.ValueName);
        window.minus = Kit.SquareButton(body.Object, new Rect(row.Right - 264f, row.Y + 8f, 56f, 56f), "minus", () => window.Change(-1));
        window.time = Kit.Raw(body.Object, new Rect(row.Right - 204f, row.Y, 136f, row.Height), "", Look.Amount, TextAlign.Centre);
        Kit.SquareButton(body.Object, new Rect(row.Right - 64f, row.Y + 8f, 56f, 56f), "plus", () => window.Change(1));
        body.PriceButton("자동 아이템 분해 시작", eAssetType.Gold, 0, window.OnClick_Start, button => window.button = button);
    }, WindowSize.Small with { Width = 648f, FooterHeight = 112f, Footer = 84f });

    public void Show()
    {
        hour = 1;
        UpdateInfo();
    }

    /// <summary>A guild's research makes it cheaper.</summary>
    public long GetNeedGoldAmount()
    {
        UserData player = DataManager.Instance.userData;
        int gold = player.GetGoldAmountForAutoExtract(hour);
        return gold - (long)MathF.Floor(gold * player.userGuildData.GetMasterEffectValue(eMasterResearchType.AutoExtractNeedGoldDecrease));
    }

    public void OnClick_Start()
    {
        SoundManager.PlayButtonClick();
        if (!Payment.Take(this, eAssetType.Gold, GetNeedGoldAmount()))
            return;
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, hour * SecondsOfHour, is3xSpeed: false);
        DataManager.Instance.userData.IncreaseAutoExtractHour(hour);
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Confirm);
        Toast.Instance.Show(eToastType.NormalMessage, Locale.Text("자동 아이템 분해가 활성화 되었습니다."), userNo: 0, waitForHideTime: 2.3f);
    }

    void Change(int by)
    {
        SoundManager.PlayButtonClick();
        hour += by;
        UpdateInfo();
    }

    void UpdateInfo()
    {
        minus.IsEnabled = hour > 1;
        time.Text = $"{hour} {Locale.Text("시간")}";
        button.SetPrice(eAssetType.Gold, GetNeedGoldAmount());
    }
}
