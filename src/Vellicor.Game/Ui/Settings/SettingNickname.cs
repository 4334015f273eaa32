/*
 * Takes a nickname from one input field and sets it free of charge. Submitting the field and
 * clicking the button both lead to OnClick_Ok, which closes the window only after the nickname has
 * been accepted.
 */
namespace Vellicor.Game;

/// <summary>The window in which the player can change the nickname without paying for it.</summary>
public sealed class SettingNickname : Component, iShow
{
    InputField nicknameInput = null!;    // Build sets it.

    [Window(eWindowType.SettingNickname, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<SettingNickname>("닉네임 설정", (window, body) =>
    {
        body.TranslatedLabel("변경할 닉네임을 입력하세요.");
        window.nicknameInput = body.Input("닉네임");
        window.nicknameInput.Submitted = window.OnClick_Ok;
        body.MainButton("닉네임 설정", window.OnClick_Ok);
    });

    public void Show()
    {
        nicknameInput.Text = "";
        nicknameInput.Focus();
    }

    public void OnClick_Ok()
    {
        SoundManager.PlayButtonClick();
        // A refused nickname ends the method here, so nothing is set and the window stays open for
        // another try.
        if (!NicknameAndPortrait.TryAccept(nicknameInput, out string nickname))
            return;
        NicknameAndPortrait.Set(nickname);
        this.CloseContainingWindow(eWindowResult.Confirm);
    }
}
