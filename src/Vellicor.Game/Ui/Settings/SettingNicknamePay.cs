/*
 * Sells a change of nickname: OnClick_Ok checks the input, takes the price if the name differs
 * from the stored one, then sets the name and closes the window.
 */
namespace Vellicor.Game;

/// <summary>The window in which the player can change the nickname for jewels.</summary>
public sealed class SettingNicknamePay : Component, iShow, iWindowListener
{
    /// <summary>The price in jewels.</summary>
    const long Price = CommonDefinition.CHANGE_NICKNAME_FEE;

    InputField nicknameInput = null!;    // Build sets it.

    [Window(eWindowType.SettingNicknamePay, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<SettingNicknamePay>("닉네임 설정", (window, body) =>
    {
        body.TranslatedLabel("변경할 닉네임을 입력하세요.");
        window.nicknameInput = body.Input("닉네임");
        PriceButton confirmButton = body.PriceButton("닉네임 설정", eAssetType.Jewel, Price, window.OnClick_Ok);
        confirmButton.ShowPrice(eAssetType.Jewel, Price);
    });

    public void Show()
    {
        nicknameInput.Text = "";
        nicknameInput.Focus();
    }

    public void OnClick_Ok()
    {
        SoundManager.PlayButtonClick();
        if (!NicknameAndPortrait.TryAccept(nicknameInput, out string nickname))
            return;
        bool isNew = nickname != DataManager.Instance.userData.userSaveData.nickName;
        // The order matters: TryPay only runs for a different nickname, so confirming the current
        // one costs nothing and still closes the window. If the payment fails, the method returns
        // before Set, and the old nickname remains.
        if (isNew && !Payment.TryPay(this, eAssetType.Jewel, Price))
            return;
        NicknameAndPortrait.Set(nickname);
        this.CloseContainingWindow(eWindowResult.Confirm);
    }
}
