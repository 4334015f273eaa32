namespace Vellicor.Game;

/// <summary>The language holds from the next start on, so the game ends after the change.</summary>
public sealed class SettingLanguage : OptionPage, iMessageBox
{
    const int Columns = 3;

    /// <summary>In the order of the option's values, each in itself: whoever got lost finds the way back.</summary>
    static readonly string[] names =
    [
        "한국어", "English", "日本語", "中文(简体)", "Deutsch", "Русский", "Português", "Polski", "Español", "Français",
        "Italiano", "Bahasa Indonesia", "ไทย", "Dansk", "Svenska", "Norsk", "Nederlands", "Tiếng Việt", "Türkçe",
    ];

    static readonly OptionRow row = new(eOptionType.GameLanguage, "언어", ["자동", .. names.Select(name => new Choice(name) { IsName = true })]);

    [Window(eMessageBoxType.SettingLanguage)]
    public static SceneObject Build() => Build<SettingLanguage>("언어 설정", (_, body) => [OptionItem.BuildGrid(body, row, Columns)]);

    public override void OnClick_Apply()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleConfirm,
            Locale.Text("선택한 언어를 적용하기 위해 게임을 다시 실행해야합니다.\r\n적용 후 게임을 종료할까요?"), Locale.Text("종료"));
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType != eMessageBoxType.SimpleConfirm || result != eMessageBoxResult.Confirm)
            return;
        Apply();
        GameManager.Instance.Quit();
    }
}
