namespace Vellicor.Game;

/// <summary>The window that shows the tips page by page: those about the game, or those about the resource islands.</summary>
public sealed class TipDetailInfo : Component, iShow<int, eTipType>
{
    // Build sets these fields.
    Label message = null!;
    Pager pager = null!;
    int curIndex;
    eTipType tipType;

    [Window(eWindowType.TipDetailInfo)]
    public static SceneObject Build() => Kit.Window<TipDetailInfo>("도움말", (window, body) =>
    {
        window.message = Kit.Label(body.Object, body.ReserveBox(360f), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        window.pager = Kit.Pager(body.Object, body.ReserveBox(Pager.Height), pageCount => window.SetText(window.curIndex + pageCount));
        body.MainButton("확인", WindowManager.Instance.OnClick_Confirm);
    }, WindowSize.Medium);

    public void Show(int index, eTipType tipType)
    {
        this.tipType = tipType;
        SetText(index);
    }

    void SetText(int index)
    {
        curIndex = index;
        message.Text = TipTexts.GetText(tipType, index);
        message.Align = MessageText.HasList(message.Text) ? TextAlign.Left : TextAlign.Centre;
        pager.Show(index + 1, TipTexts.GetCount(tipType));
    }
}
