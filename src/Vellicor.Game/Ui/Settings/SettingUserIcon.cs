/*
 * Build creates the portrait picker and keeps it in the component, Show prepares it through
 * NicknameAndPortrait, and OnClick_Ok stores the selected number before closing the window with
 * Confirm.
 */
namespace Vellicor.Game;

/// <summary>The window in which the player chooses a new portrait.</summary>
public sealed class SettingUserIcon : Component, iShow
{
    IconPicker portraitPicker = null!;    // Build sets it.

    [Window(eWindowType.SettingUserIcon, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<SettingUserIcon>("유저 아이콘 변경", (window, body) =>
    {
        body.TranslatedLabel("변경할 유저 아이콘을 선택해주세요.");
        window.portraitPicker = NicknameAndPortrait.AddPortraits(body, 560f);
        body.MainButton("유저 아이콘 설정", window.OnClick_Ok);
    }, WindowSize.Medium);

    public void Show() => NicknameAndPortrait.ShowPortrait(portraitPicker);

    public void OnClick_Ok()
    {
        SoundManager.PlayButtonClick();
        NicknameAndPortrait.SetPortrait(portraitPicker.SelectedNumber);
        // With hideAll false the news line stays, and so does a message shown for less than 1.2
        // seconds.
        Toast.Instance.Hide(hideAll: false);
        this.CloseContainingWindow(eWindowResult.Confirm);
    }
}
