namespace Vellicor.Game;

/// <summary>Turns through the tips, or through the help for the islands.</summary>
public sealed class TipDetailInfo : Component, iShow<int, eTipType>
{
    Label message = null!;    // bound by Build
    Pager pager = null!;
    int curIndex;
    eTipType tipType;

    [Window(eMessageBoxType.TipDetailInfo)]
    public static SceneObject Build() => Kit.Window<TipDetailInfo>("도움말", (window, body) =>
    {
        window.message = Kit.Label(body.Object, body.TakeHeight(360f), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        window.pager = Kit.Pager(body.Object, body.TakeHeight(Pager.Height), by => window.SetText(window.curIndex + by));
        body.MainButton("확인", MessageBoxManager.Instance.OnClick_Confirm);
    }, WindowSize.Medium);

    public void Show(int index, eTipType tipType)
    {
        this.tipType = tipType;
        SetText(index);
    }

    void SetText(int index)
    {
        curIndex = index;
        message.Text = TipTexts.Long(tipType, index);
        message.Align = MessageText.HasList(message.Text) ? TextAlign.Left : TextAlign.Centre;
        pager.Show(index + 1, TipTexts.Count(tipType));
    }
}
