namespace Vellicor.Game;

/// <summary>Turns through the tips, or through the help for the islands.</summary>
public sealed class TipDetailInfo : Component, iShow<int, eTipType>
{
    Label message = null!, page = null!;    // bound by Build
    KitButton prev = null!, next = null!;
    int curIndex;
    eTipType tipType;

    [Window(eMessageBoxType.TipDetailInfo)]
    public static SceneObject Build() => Kit.Window<TipDetailInfo>("", (window, body) =>
    {
        const float height = 430f;
        Rect box = body.Take(height);
        window.message = Kit.Raw(body.Object, box, "", Look.Body, TextAlign.Centre, TextFit.Wrap);
        window.page = Kit.Raw(body.Object, body.Take(24f), "", Look.Hint, TextAlign.Centre);
        body.Button("이전", window.OnClick_Prev, button => window.prev = button);
        body.MainButton("확인", MessageBoxManager.Instance.OnClick_Confirm);
        body.Button("다음", window.OnClick_Next, button => window.next = button);
    }, WindowSize.Medium);

    public void Show(int index, eTipType tipType)
    {
        this.tipType = tipType;
        SetText(index);
    }

    public void OnClick_Prev() => Turn(-1);
    public void OnClick_Next() => Turn(1);

    void Turn(int by)
    {
        SoundManager.PlayButtonClick();
        SetText(curIndex + by);
    }

    void SetText(int index)
    {
        curIndex = index;
        int count = TipTexts.Count(tipType);
        prev.IsEnabled = index > 0;
        next.IsEnabled = index < count - 1;
        message.Text = TipTexts.Long(tipType, index);
        page.Text = $"{index + 1} / {count}";
    }
}
