namespace Vellicor.Game;

/// <summary>The window in which the player chooses the language. It takes effect at the next start, so the game starts again after the change.</summary>
public sealed class SettingLanguage : OptionWindow, iWindowListener
{
    const int Columns = 3;

    static readonly Choice[] languages = ["자동", .. Language.All.Select(language => new Choice(language.Name) { IsName = true })];

    static readonly OptionDefinition option = new(eOptionType.GameLanguage, "언어", languages)
    {
        // The language can't change in the running game, because the existing windows would keep their old texts.
        TakesEffectAtNextStart = true,
    };

    [Window(eWindowType.SettingLanguage)]
    public static SceneObject Build() => Build<SettingLanguage>("언어 설정", (_, body) => [OptionRow.BuildGrid(body, option, Columns)]);

    public override void OnClick_Apply()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleConfirm,
            Locale.Text("선택한 언어를 적용하면 게임이 다시 시작됩니다.\r\n지금 적용할까요?"), Locale.Text("적용"));
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType != eWindowType.SimpleConfirm || result != eWindowResult.Confirm)
            return;
        Apply();
        Quitting.Instance.Start(startsAgain: true);
    }
}
