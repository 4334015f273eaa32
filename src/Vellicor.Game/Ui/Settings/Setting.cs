using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The menu of all settings.</summary>
public sealed class Setting : Component, iShow, iMessageBox
{
    const int Columns = 3;
    const float Pitch = 112f, Gap = 8f;

    /// <summary>The game may be left for so long without being paused.</summary>
    const float TimeOutside = 320f;

    /// <summary>The entries, with what must be there for each.</summary>
    readonly List<(KitButton Button, Func<bool> CanOpen)> entries = [];

    [Window(Kind.Setting, IsUndisturbed = true)]
    public static SceneObject Build() => Kit.Window<Setting>("설정", (window, body) =>
    {
        window.AddEntries(body);
        window.AddCredit(body);
    }, WindowSize.Medium);

    /// <summary>Entries that lead nowhere yet say so.</summary>
    public void Show()
    {
        foreach (var (button, canOpen) in entries)
            button.IsEnabled = canOpen();
    }

    public void OnClick_Notice() => MessageBoxManager.Instance.Show(this, Kind.Notice, "");
    public void OnClick_Review() => WebPages.Open(eWebPage.Store);
    public void OnClick_Archivement() => ShowOutside(GameServiceManager.Instance.ShowArchivement);
    public void OnClick_Ranking() => ShowOutside(GameServiceManager.Instance.ShowLeaderBoard);

    void AddEntries(Body body)
    {
        Func<bool> hasService = () => GameServiceManager.Instance.Service.Exists, always = () => true, never = () => false;
        (string Icon, string Caption, Action Clicked, Func<bool> CanOpen)[] rows =
        [
            ("notice",   "공지 사항", OnClick_Notice,                always),
            ("meter",    "성능",     Opens(Kind.SettingPerformance), always),
            ("game pad", "게임 설정", Opens(Kind.SettingGame),        always),
            ("sound",    "사운드",    Opens(Kind.SettingSound),       always),
            ("bell",     "푸시 알림", Toast.Instance.ShowNotYet,      never),
            ("mail",     "문의",     Opens(Kind.SettingContact),     () => SettingContact.CanWrite),
            ("star",     "리뷰",     OnClick_Review,                 () => WebPages.Has(eWebPage.Store)),
            ("key",      "계정 설정", Opens(Kind.SettingAccount),     always),
            ("globe",    "언어 설정", Opens(Kind.SettingLanguage),    always),
            ("trophy",   "업적",     OnClick_Archivement,            hasService),
            ("ranking",  "랭킹",     OnClick_Ranking,                hasService),
            ("gift",     "쿠폰 입력", Opens(Kind.SettingCoupon),      always),
        ];
        float width = (body.Width - (Columns - 1) * Gap) / Columns;
        Rect grid = body.Take(rows.Length / Columns * Pitch - Gap);
        for (int i = 0; i < rows.Length; i++)
        {
            var (icon, caption, clicked, canOpen) = rows[i];
            var box = new Rect(grid.X + i % Columns * (width + Gap), grid.Y + i / Columns * Pitch, width, Pitch - Gap);
            AddEntry(Kit.IconButton(body.Object, box, icon, caption, clicked: null), clicked, canOpen);
        }
    }

    /// <summary>In Korea the terms of use, in Japan and China nothing, elsewhere who made the game.</summary>
    void AddCredit(Body body)
    {
        bool isKorean = Locale.Instance.GetCurrentSupportLanguage() == eSupportLanguage.Korean;
        if (!isKorean && DataManager.IsMultibyteLanguage())
            return;
        Rect box = body.Take(56f);
        if (isKorean)
            AddEntry(Kit.Button(body.Object, box, "이용 약관", clicked: null), () => WebPages.Open(eWebPage.Terms), () => WebPages.Has(eWebPage.Terms));
        else
            AddEntry(Kit.Button(body.Object, box, "크레딧", clicked: null), Opens(Kind.Credit), () => true);
    }

    void AddEntry(KitButton button, Action clicked, Func<bool> canOpen)
    {
        button.Button.ExplainsItself = true;
        button.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            if (canOpen())
                clicked();
            else
                Toast.Instance.ShowNotYet();
        };
        entries.Add((button, canOpen));
    }

    Action Opens(eMessageBoxType window) => () => MessageBoxManager.Instance.Show(this, window);

    static void ShowOutside(Action show)
    {
        UIManager.Instance.SetDontPause(TimeOutside);
        show();
    }
}
