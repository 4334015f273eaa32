namespace Vellicor.Game;

/// <summary>The window that explains how the player can play an account of another device on this one.</summary>
public sealed class SettingDeviceChange : Component, iShow, iWindowListener
{
    KitButton changeButton = null!;    // Build sets it.

    [Window(eWindowType.SettingDeviceChange, HidesAssets = true)]
    static SceneObject Build() => Kit.Window<SettingDeviceChange>("디바이스 변경", (window, body) =>
    {
        body.TranslatedLabel("디바이스 변경은 구글 플레이에 로그인된 사용자만 가능하며, 변경하고자 하는 디바이스에서 동일한 구글 플레이 아이디로 접속 후 '디바이스 변경' 버튼을 터치하고, 변경할 아이디를 선택하시면 재시작 후 변경이 완료됩니다.\r\n\r\n* 현재 안드로이드와 iOS 간의 디바이스 변경은 지원하고 있지 않습니다.", TextAlign.Left);
        body.TranslatedLabel("* 동일한 버전의 계정만 목록에 표시됩니다.", TextAlign.Left);
        window.changeButton = body.MainButton("디바이스 변경", window.OnClick_Change);
    }, WindowSize.Medium);

    public void Show() => changeButton.IsEnabled = GameServiceManager.Instance.IsSignedIn();

    void OnClick_Change()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.AccountList);
    }
}
