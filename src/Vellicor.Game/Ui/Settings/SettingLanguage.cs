namespace Vellicor.Game;

/// <summary>The language holds from the next start on, so the game ends after the change.</summary>
public sealed class SettingLanguage : OptionPage, iMessageBox
{
    const int Columns = 3;

    static readonly OptionRow row = new(eOptionType.GameLanguage, "언어", ["자동", .. Language.All.Select(language => new Choice(language.Name) { IsName = true })])
    {
        HoldsFromNextStart = true,    // what is built already keeps its words, and the player may stay when the game can't be saved
    };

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
