namespace Vellicor.Game;

/// <summary>The window that asks the player for a review of the game, and opens the web page for it.</summary>
public sealed class Review : Component
{
    static readonly string[] requestLines =
    [
        "방해해서 미안해요.",
        "혹시 조금만 시간 내셔서 평점 남겨주실 수 있을까요?",
        "많은 분들이 게임에 함께할 수 있도록 평점 남겨주시면 감사하겠습니다. ^^",
        "저희는 더욱 재밌는 게임으로 보답하겠습니다.",
    ];

    [Window(eWindowType.Review)]
    public static SceneObject Build() => Kit.Window<Review>("평점 남기기", (window, body) =>
    {
        foreach (string line in requestLines)
            body.TranslatedLabel(line);
        body.Button("다음에..", WindowManager.Instance.OnClick_Cancel);
        body.MainButton("평점 남기기", window.OnClick_Review);
    });

    public void OnClick_Review()
    {
        SoundManager.PlayButtonClick();
        WebPages.Open(eWebPage.Store);
        this.CloseContainingWindow(eWindowResult.Confirm);
    }
}
