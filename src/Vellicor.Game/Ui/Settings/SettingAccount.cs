namespace Vellicor.Game;

/// <summary>
/// The window with the number of the account, in which the player can also delete the account. On devices with a game service,
/// the player can sign in there and move the account to another device.
/// </summary>
public sealed class SettingAccount : Component, iShow, iWindowListener
{
    const float RowHeight = 72f;
    const float ButtonWidth = 300f;
    const float DeleteButtonWidth = 230f;

    Label userNoLabel = null!;    // Build sets it.

    /// <summary>The button that signs the player in or out; null on devices without a game service.</summary>
    KitButton? loginButton;

    static GameServiceManager GameService => GameServiceManager.Instance;

    [Window(eWindowType.SettingAccount)]
    static SceneObject Build() => Kit.Window<SettingAccount>("계정 설정", (window, body) =>
    {
        ListRow numberRow = AddRow(body, "계정 아이디");
        window.userNoLabel = numberRow.AddValue();
        numberRow.AddToolButton("copy", window.OnClick_CopyUserID);
        bool hasGameService = GameService.Service.Exists;
        if (hasGameService)
        {
            AddRow(body, "디바이스").AddButton("디바이스 변경", window.OnClick_DeviceChange, ButtonWidth);
            window.loginButton = AddRow(body, "구글 플레이").AddButton("", window.LogInOrOut, ButtonWidth);
        }

        // A click on the delete button opens a question, whose "no" then lies at the same position. So a double click doesn't delete the account.
        Rect deleteButtonBox = body.ReserveBox(RowHeight) with { Width = DeleteButtonWidth };
        Kit.DangerButton(body.Object, deleteButtonBox, "계정 삭제", window.OnClick_DeleteAccount);
    }, WindowSize.Medium);

    public void Show()
    {
        userNoLabel.Text = DataManager.GetUserNo().ToString();
        UpdateLoginCaption();
    }

    /// <summary>Updates the caption, because the player may be signed in or out while the window is open.</summary>
    protected override void OnFrame() => UpdateLoginCaption();

    /// <param name="title">The Korean text of the title.</param>
    static ListRow AddRow(Body body, string title)
    {
        ListRow row = Kit.Row(body.Object, body.ReserveBox(RowHeight));
        row.AddTitle(Locale.Text(title)).Style = Theme.ValueName;
        return row;
    }

    void UpdateLoginCaption()
    {
        if (loginButton is not null)
            loginButton.Caption!.Text = Locale.Text(GameService.IsSignedIn() ? "구글 플레이 로그아웃" : "구글 플레이 로그인");
    }

    void OnClick_CopyUserID()
    {
        SoundManager.PlayButtonClick();
        Util.CopyToClipboard(userNoLabel.Text);
        Toast.Show("텍스트가 복사되었습니다.");
    }

    void OnClick_DeviceChange()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SettingDeviceChange);
    }

    void LogInOrOut()
    {
        UIManager.Instance.CountPlayerAsActive(Setting.MaxSecondsOutsideGame);
        SoundManager.PlayButtonClick();
        if (GameService.IsSignedIn())
            GameService.SignOut();
        else
            GameService.SignIn();
    }

    void OnClick_DeleteAccount()
    {
        SoundManager.PlayButtonClick();
        Question.Ask(Locale.Text("계정을 삭제하면 현재 계정은 더 이상 복구할 수 없습니다.\r\n\r\n정말 삭제할까요?"),
            onConfirmed: () => AccountEnding.Request(eServerAPIType.DeleteAccount, data: null, finishAndGetNotice: OnAccountDeleted));
    }

    static SystemNotice OnAccountDeleted()
    {
        Util.SaveAccountNickname("");
        string title = Locale.Text("계정 삭제 완료");
        string content = Locale.Text("계정이 삭제되었습니다.\r\n\r\n종료 후 다시 접속하면 새 계정으로 시작할 수 있습니다.");
        return new SystemNotice(eSystemPopupType.Lock, title, content);
    }
}
