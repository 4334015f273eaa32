namespace Vellicor.Game;

/// <summary>The window that announces the server's sale. It appears once in a run of the game, unless the player has turned it off for today.</summary>
public sealed class Banner : Component, iShow
{
    const float PictureWidth = 560f, PictureHeight = 220f, TimeHeight = 32f;

    sealed class Shared
    {
        public bool wasShown;
    }

    // The method Build sets these fields when it creates the object.
    Sprite picture = null!;
    Label timeLabel = null!;

    /// <summary>The setting that is 1 if the player doesn't want to see the window again today. Each day has a key of its own.</summary>
    static string HiddenTodayKey => $"Banner{Util.GetStartOfDay(0)}";

    [Window(eWindowType.Banner)]
    public static SceneObject Build() => Kit.Window<Banner>("SALE", (window, body) =>
    {
        Rect pictureBox = body.ReserveBox(PictureHeight).GetCentred(PictureWidth, PictureHeight);
        window.picture = Kit.Picture(body.Object, pictureBox, Util.GetAtlas(eAtlasType.UIIcon), "");
        window.timeLabel = Kit.Label(body.Object, body.ReserveBox(TimeHeight), "", Theme.Hint, TextAlign.Centre);
        body.Button("오늘 그만 보기", window.OnClick_HideToday);
        body.MainButton("상점", window.OnClick_GoToStore);
    }, WindowSize.Medium);

    /// <summary>Called each time the server says that there is a sale. Opens the window if it hasn't been shown yet.</summary>
    public static void ShowOncePerRun()
    {
        Shared shared = World.Current.GetSharedState<Shared>();
        if (shared.wasShown || World.Current.Settings.GetInt(HiddenTodayKey) == 1)
            return;
        shared.wasShown = true;
        NoticeQueue.Instance.OpenWhenNothingIsOpen(() => WindowManager.Instance.Show(caller: null, eWindowType.Banner));
    }

    public void Show()
    {
        picture.SpriteName = Language.Current.ID switch
        {
            eSupportLanguage.Korean => "bannerkr",
            eSupportLanguage.Japanese => "bannerjp",
            eSupportLanguage.German => "bannerde",
            eSupportLanguage.Portuguese => "bannerbr",
            _ => "banneren",
        };
        string saleTime = SystemPopupManager.Instance.GetRemainingSaleTime();
        bool showsTime = saleTime.Length > 0 && !SystemPopupManager.Instance.IsSaleLong();
        timeLabel.Text = showsTime ? Phrase.NameAndValue(Locale.Text("남은 시간"), saleTime) : "";
    }

    public void OnClick_HideToday()
    {
        SoundManager.PlayButtonClick();
        World.Settings.SetInt(HiddenTodayKey, 1);
        this.CloseContainingWindow(eWindowResult.Close);
    }

    public void OnClick_GoToStore()
    {
        SoundManager.PlayButtonClick();
        this.CloseContainingWindow(eWindowResult.Close);
        StoreUI.Open(eStoreType.CashShop);
    }
}
