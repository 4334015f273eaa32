namespace Vellicor.Game;

/// <summary>The language holds from the next start on, so the game ends after the change.</summary>
public sealed class SettingLanguage : OptionPage, iMessageBox
{
    const int Columns = 3;

    static readonly OptionRow row = new(eOptionType.GameLanguage, "언어",
    [
        "자동", "한국어", "영어", "일본어", "중국어(간체)", "독일어", "러시아어", "포르투갈어", "폴란드어", "스페인어",
        "프랑스어", "이탈리아어", "인도네시아어", "태국어", "덴마크어", "스웨덴어", "노르웨이어", "네덜란드어", "베트남어", "터키어",
    ]);

    [Window(eMessageBoxType.SettingLanguage)]
    public static SceneObject Build() => Build<SettingLanguage>("언어 설정", (_, body) => [OptionItem.BuildGrid(body, row, Columns)]);

    public override void OnClick_Apply()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleConfirm,
            Locale.Text("선택한 언어를 적용하기 위해 게임을 다시 실행해야합니다.\r\n적용 후 게임을 종료할까요?"));
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType != eMessageBoxType.SimpleConfirm || result != eMessageBoxResult.Confirm)
            return;
        Apply();
        GameManager.Instance.Quit();
    }
}
