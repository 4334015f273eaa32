namespace Vellicor.Game;

/// <summary>The window in which a new player chooses a nickname and a portrait. It opens before the first match against another player.</summary>
public sealed class SettingUserInfo : Component, iShow
{
    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    InputField nicknameInput = null!;
    IconPicker portraitPicker = null!;

    [Window(eWindowType.SettingUserInfo, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<SettingUserInfo>("유저 정보 설정", (window, body) =>
    {
        body.TranslatedLabel("먼저 닉네임과 대표 아이콘을 설정해주세요.");
        window.nicknameInput = body.Input("닉네임");
        window.nicknameInput.Submitted = window.OnClick_Ok;
        window.portraitPicker = NicknameAndPortrait.AddPortraits(body, 480f);
        body.MainButton("유저 정보 설정", window.OnClick_Ok);
    }, WindowSize.Medium);

    public void Show()
    {
        nicknameInput.Text = "";
        nicknameInput.Focus();
        NicknameAndPortrait.ShowPortrait(portraitPicker);
    }

    public void OnClick_Ok()
    {
        SoundManager.PlayButtonClick();
        if (!NicknameAndPortrait.TryAccept(nicknameInput, out string nickname))
            return;
        RememberThatNicknameIsChosen();
        NicknameAndPortrait.SetPortrait(portraitPicker.SelectedNumber);
        NicknameAndPortrait.Set(nickname);
        Toast.Instance.Hide(hideAll: false);
        this.CloseContainingWindow(eWindowResult.Confirm);
    }

    static void RememberThatNicknameIsChosen() => DataManager.Instance.userData.userSaveData.settingNickname = true;
}
