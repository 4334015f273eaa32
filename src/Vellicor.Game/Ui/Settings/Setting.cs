using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game;

/// <summary>The window with a button for each group of settings.</summary>
public sealed class Setting : Component, iWindowListener
{
    const int Columns = 3;
    const float LineHeight = 112f;
    const float Gap = 8f;

    /// <summary>Seconds for which the player still counts as active after he has opened a page of the game service, which lies outside of the game.</summary>
    internal const float MaxSecondsOutsideGame = 320f;

    [Window(Kind.Setting, IsUndisturbed = true)]
    public static SceneObject Build() => Kit.Window<Setting>("설정", (window, body) =>
    {
        window.AddButtons(body);
        window.AddTermsOrCredits(body);
    }, WindowSize.Medium);

    public void OnClick_Notice() => WindowManager.Instance.Show(this, Kind.Notice, WebPages.FindAddress(eWebPage.Patches)?.AbsoluteUri ?? "");
    public void OnClick_Review() => WebPages.Open(eWebPage.Store);
    public void OnClick_Achievement() => ShowServicePageOrWindow(GameServiceManager.Instance.ShowAchievement, Kind.Achievement);
    public void OnClick_Ranking() => ShowServicePageOrWindow(GameServiceManager.Instance.ShowLeaderBoard, Kind.Ranking);

    /// <summary>
    /// Adds the buttons in a grid. Buttons that would have no effect are left out, such as the one for reviews when there is no web page for them.
    /// </summary>
    void AddButtons(Body body)
    {
        (string Icon, string Caption, Action Clicked, bool Exists)[] allButtons =
        [
            ("notice",   "공지사항@소식", OnClick_Notice,                            true),
            ("meter",    "성능",          CreateOpenAction(Kind.SettingPerformance), true),
            ("game pad", "게임 설정",     CreateOpenAction(Kind.SettingGame),        true),
            ("sound",    "사운드",        CreateOpenAction(Kind.SettingSound),       true),
            ("mail",     "문의",          CreateOpenAction(Kind.SettingContact),     SettingContact.CanWrite),
            ("star",     "리뷰",          OnClick_Review,                            WebPages.Has(eWebPage.Store)),
            ("key",      "계정 설정",     CreateOpenAction(Kind.SettingAccount),     true),
            ("globe",    "언어 설정",     CreateOpenAction(Kind.SettingLanguage),    true),
            ("trophy",   "업적",          OnClick_Achievement,                       true),
            ("ranking",  "랭킹",          OnClick_Ranking,                           true),
            ("gift",     "쿠폰 입력",     CreateOpenAction(Kind.SettingCoupon),      true),
        ];
        var buttons = Array.FindAll(allButtons, button => button.Exists);
        int lineCount = Util.DivideRoundingUp(buttons.Length, Columns);
        float buttonWidth = (body.Width - (Columns - 1) * Gap) / Columns;
        Rect grid = body.ReserveBox(lineCount * LineHeight - Gap);
        for (int i = 0; i < buttons.Length; i++)
        {
            int column = i % Columns;
            int line = i / Columns;
            var box = new Rect(grid.X + column * (buttonWidth + Gap), grid.Y + line * LineHeight, buttonWidth, LineHeight - Gap);
            Kit.IconButton(body.Object, box, buttons[i].Icon, buttons[i].Caption, WithClickSound(buttons[i].Clicked));
        }
    }

    /// <summary>
    /// Adds the last button of the window, which depends on the language. It opens the terms of use in Korean, and the credits in most other
    /// languages. In Japanese and Chinese there is no such button.
    /// </summary>
    void AddTermsOrCredits(Body body)
    {
        const float buttonHeight = 56f;
        bool isKorean = Language.Current.ID == eSupportLanguage.Korean;
        bool isEastAsianLanguage = DataManager.IsMultibyteLanguage();
        if (isKorean && WebPages.Has(eWebPage.Terms))
            Kit.Button(body.Object, body.ReserveBox(buttonHeight), "이용 약관", WithClickSound(() => WebPages.Open(eWebPage.Terms)));
        else if (!isEastAsianLanguage)
            Kit.Button(body.Object, body.ReserveBox(buttonHeight), "크레딧", WithClickSound(CreateOpenAction(Kind.Credit)));
    }

    static Action WithClickSound(Action onClicked) => () =>
    {
        SoundManager.PlayButtonClick();
        onClicked();
    };

    Action CreateOpenAction(eWindowType window) => () => WindowManager.Instance.Show(this, window);

    /// <summary>Opens a page of the game service. On devices without one, the game's own window opens instead.</summary>
    void ShowServicePageOrWindow(Action showServicePage, eWindowType gameWindow)
    {
        bool hasGameService = GameServiceManager.Instance.Service.Exists;
        if (!hasGameService)
        {
            WindowManager.Instance.Show(this, gameWindow);
            return;
        }
        UIManager.Instance.CountPlayerAsActive(MaxSecondsOutsideGame);
        showServicePage();
    }
}
