namespace Vellicor.Game;

/// <summary>What is new in the game.</summary>
public sealed class NoticePage : Component, iShow<string>
{
    Label text = null!;    // bound by Build

    [Window(eMessageBoxType.Notice, HidesTicker = true, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<NoticePage>("공지 사항", (window, body) =>
    {
        Rect page = body.Take(560f);
        Kit.Plate(body.Object, page, "well");
        window.text = Kit.Raw(body.Object, page.Grow(-20f), "", Look.Body, fit: TextFit.Wrap);
        window.text.Upright = 0f;
        body.MainButton("확인", MessageBoxManager.Instance.OnClick_Confirm);
    }, WindowSize.Medium);

    /// <param name="url">The game shows its own page.</param>
    public void Show(string url) =>
        text.Text = $"[FFEBAB]Vellicor {Global.CLIENT_VERSION.GetVersion()}[-]\r\n\r\n{Locale.Text("새로운 소식이 있으면 이곳에서 알려 드립니다.")}";
}
