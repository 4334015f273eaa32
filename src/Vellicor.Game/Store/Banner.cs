namespace Vellicor.Game;

/// <summary>Tells of the server's sale, once a run and not on a day on which the player has seen enough of it.</summary>
public sealed class Banner : Component, iShow
{
    const float PictureWidth = 560f, PictureHeight = 220f;

    sealed class Shared
    {
        public bool wasOffered;
    }

    Sprite title = null!;    // bound by Build
    Label remainTime = null!;

    static string Key => $"Banner{Util.NowOnTime(0)}";

    [Window(eMessageBoxType.Banner)]
    public static SceneObject Build() => Kit.Window<Banner>("SALE", (window, body) =>
    {
        Rect box = body.TakeHeight(PictureHeight);
        window.title = Kit.Picture(body.Object, new Rect(box.X + (box.Width - PictureWidth) / 2f, box.Y, PictureWidth, PictureHeight),
            Util.GetAtlas(eAtlasType.UIIcon), "");
        window.remainTime = Kit.Label(body.Object, body.TakeHeight(32f), "", Theme.Hint, TextAlign.Centre);
        body.Button("오늘 그만 보기", window.OnClick_CheckShow);
        body.MainButton("상점", window.OnClick_GoToStore);
    }, WindowSize.Medium);

    /// <summary>The server has a sale.</summary>
    public static void ShowOncePerRun()
    {
        Shared shared = World.Current.GetSharedState<Shared>();
        if (shared.wasOffered || World.Current.Settings.GetInt(Key) == 1)
            return;
        shared.wasOffered = true;
        NoticeQueue.Instance.OpenWhenNothingIsOpen(() => MessageBoxManager.Instance.Show(null, eMessageBoxType.Banner));
    }

    public void Show()
    {
        title.SpriteName = Locale.Instance.GetCurrentSupportLanguage() switch
        {
            eSupportLanguage.Korean => "bannerkr",
            eSupportLanguage.Japanese => "bannerjp",
            eSupportLanguage.German => "bannerde",
            eSupportLanguage.Portuguese => "bannerbr",
            _ => "banneren",
        };
        string left = SystemPopupManager.Instance.GetFinishSaleRemainTime();
        remainTime.Text = left.Length == 0 || SystemPopupManager.Instance.IsSaleRemainOverOneMonth() ? "" : Phrase.NameAndValue(Locale.Text("남은 시간"), left);
    }

    public void OnClick_CheckShow()
    {
        SoundManager.PlayButtonClick();
        World.Settings.SetInt(Key, 1);
        this.CloseContainingWindow(eMessageBoxResult.Close);
    }

    public void OnClick_GoToStore()
    {
        SoundManager.PlayButtonClick();
        this.CloseContainingWindow(eMessageBoxResult.Close);
        StoreUI.Open(eStoreType.CashShop);
    }
}
