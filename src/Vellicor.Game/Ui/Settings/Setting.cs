using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The menu of all settings.</summary>
public sealed class Setting : Component, iMessageBox
{
    const int Columns = 3;
    const float Pitch = 112f, Gap = 8f;

    /// <summary>The game may be left for so long without being paused.</summary>
    internal const float TimeOutside = 320f;

    [Window(Kind.Setting, IsUndisturbed = true)]
    public static SceneObject Build() => Kit.Window<Setting>("설정", (window, body) =>
    {
        window.AddEntries(body);
        window.AddCredit(body);
    }, WindowSize.Medium);

    public void OnClick_Notice() => MessageBoxManager.Instance.Show(this, Kind.Notice, WebPages.AddressOf(eWebPage.Patches)?.AbsoluteUri ?? "");
    public void OnClick_Review() => WebPages.Open(eWebPage.Store);
    public void OnClick_Archivement() => ShowOutside(GameServiceManager.Instance.ShowArchivement, Kind.Archivement);
    public void OnClick_Ranking() => ShowOutside(GameServiceManager.Instance.ShowLeaderBoard, Kind.Ranking);

    /// <summary>What this edition or machine doesn't have isn't offered.</summary>
    void AddEntries(Body body)
    {
        (string Icon, string Caption, Action Clicked, bool Exists)[] all =
        [
            ("notice",   "공지 사항", OnClick_Notice,                true),
            ("meter",    "성능",     Opens(Kind.SettingPerformance), true),
            ("game pad", "게임 설정", Opens(Kind.SettingGame),        true),
            ("sound",    "사운드",    Opens(Kind.SettingSound),       true),
            ("mail",     "문의",     Opens(Kind.SettingContact),     SettingContact.CanWrite),
            ("star",     "리뷰",     OnClick_Review,                 WebPages.Has(eWebPage.Store)),
            ("key",      "계정 설정", Opens(Kind.SettingAccount),     true),
            ("globe",    "언어 설정", Opens(Kind.SettingLanguage),    true),
            ("trophy",   "업적",     OnClick_Archivement,            true),
            ("ranking",  "랭킹",     OnClick_Ranking,                true),
            ("gift",     "쿠폰 입력", Opens(Kind.SettingCoupon),      true),
        ];
        var entries = Array.FindAll(all, entry => entry.Exists);
        float width = (body.Width - (Columns - 1) * Gap) / Columns;
        Rect grid = body.TakeHeight((entries.Length + Columns - 1) / Columns * Pitch - Gap);
        for (int i = 0; i < entries.Length; i++)
        {
            var box = new Rect(grid.X + i % Columns * (width + Gap), grid.Y + i / Columns * Pitch, width, Pitch - Gap);
            Kit.IconButton(body.Object, box, entries[i].Icon, entries[i].Caption, Clicks(entries[i].Clicked));
        }
    }

    /// <summary>In Korea the terms of use, in Japan and China nothing, elsewhere who made the game.</summary>
    void AddCredit(Body body)
    {
        bool isKorean = Locale.Instance.GetCurrentSupportLanguage() == eSupportLanguage.Korean;
        if (isKorean && WebPages.Has(eWebPage.Terms))
            Kit.Button(body.Object, body.TakeHeight(56f), "이용 약관", Clicks(() => WebPages.Open(eWebPage.Terms)));
        else if (!DataManager.IsMultibyteLanguage())
            Kit.Button(body.Object, body.TakeHeight(56f), "크레딧", Clicks(Opens(Kind.Credit)));
    }

    static Action Clicks(Action clicked) => () =>
    {
        SoundManager.PlayButtonClick();
        clicked();
    };

    Action Opens(eMessageBoxType window) => () => MessageBoxManager.Instance.Show(this, window);

    /// <summary>A machine without a game service has the game's own pages.</summary>
    void ShowOutside(Action show, eMessageBoxType own)
    {
        if (!GameServiceManager.Instance.Service.Exists)
        {
            MessageBoxManager.Instance.Show(this, own);
            return;
        }
        UIManager.Instance.SetDontPause(TimeOutside);
        show();
    }
}
