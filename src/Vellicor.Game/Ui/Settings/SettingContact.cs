namespace Vellicor.Game;

/// <summary>Writes to the makers of the game: through its server, or with the player's own mail program.</summary>
public sealed class SettingContact : Component, iShow, iTabControl, iWWWResult
{
    const string EMailKey = "EMail";
    const float MessageHeight = 260f, ButtonHeight = 84f;

    readonly SceneObject[] tabContent = new SceneObject[2];
    TabControl tabs = null!;    // bound by Build
    InputField inputEmail = null!, inputContent = null!;
    KitButton sendButton = null!;
    Label sendEmailContent = null!;
    Sprite envelope = null!;
    string sent = "";

    /// <summary>The server inside the game has nobody who reads.</summary>
    static bool HasForm => ServerAddress.IsSetByPlayer;

    public static bool CanWrite => HasForm || SupportMail.Exists;

    [Window(eMessageBoxType.SettingContact, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<SettingContact>("문의하기", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "문의 작성", "이메일 발송");
        window.tabs.Init(window, tabControlIndex: 0);
        Rect all = body.TakeHeight(56f + 8f + MessageHeight + 8f + ButtonHeight);
        Rect bottom = all with { Y = all.Bottom - ButtonHeight, Height = ButtonHeight };

        SceneObject form = window.tabContent[0] = new SceneObject("form", body.Object);
        window.inputEmail = Kit.Input(form, all with { Height = 56f }, "이메일 주소");
        window.inputContent = Kit.Input(form, all with { Y = all.Y + 64f, Height = MessageHeight }, "내용", maxLetters: 2000, isMultiline: true);
        window.sendButton = Kit.MainButton(form, bottom, "문의 전송하기", window.OnClick_Send);

        SceneObject mail = window.tabContent[1] = new SceneObject("mail", body.Object);
        window.sendEmailContent = Kit.Label(mail, all with { Height = all.Height - ButtonHeight - 8f }, "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        const float envelopeSize = 96f;
        window.envelope = Kit.Icon(mail, new Rect(all.Centre.X - envelopeSize / 2f, all.Y + 24f, envelopeSize, envelopeSize), "mail");
        Kit.MainButton(mail, bottom, "이메일 작성", window.OnClick_SendEmail);
    }, WindowSize.Medium);

    public void Show()
    {
        sendEmailContent.Text = HasForm
            ? $"{Locale.Text("이메일 전송은 모바일 환경에서 문의 작성이 어려우실 경우 이용하시길 바라며, 아래의 메일 주소로 보내주시거나, 이메일 작성 버튼을 클릭하셔서 문의 내용을 작성해주시기 바랍니다.")}\r\n\r\n{Locale.Text("메일 주소: ")}{SupportMail.Address}"
            : Locale.Text("문의는 {0}(으)로 메일을 보내주세요.", SupportMail.Address);
        envelope.Object.SetActive(!HasForm);    // above the long text there is no room for it
        (inputEmail.Text, inputContent.Text) = (World.Settings.GetText(EMailKey), "");
        tabs.Object.SetActive(HasForm);
        tabs.SetEnabled(1, SupportMail.Exists);
        tabs.SetActiveTab(HasForm ? 0 : 1, setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < tabContent.Length; i++)
            tabContent[i].SetActive(i == tabIndex);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        sendButton.IsLocked = false;
        if (result != eServerResult.OK)
        {
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        Toast.Show("문의가 발송되었습니다.");
        if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SettingContact) && inputContent.Text == sent)    // not the next one
            this.CloseContainingWindow(eMessageBoxResult.Confirm);
    }

    void OnClick_Send()
    {
        SoundManager.PlayButtonClick();
        string email = inputEmail.Text, contact = inputContent.Text;
        if (!TextInputRules.Check(inputEmail, email.Contains('@'), "이메일 주소를 입력해주세요.") || !TextInputRules.Check(inputContent, contact.Length > 0, "문의 내용을 작성해주세요."))
            return;
        (sent, sendButton.IsLocked) = (contact, true);
        World.Settings.SetText(EMailKey, email);
        var request = new RequestContactClass { userID = DataManager.GetUserID(), email = email, contact = contact };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendContact, request.ToJson());
    }

    void OnClick_SendEmail()
    {
        SoundManager.PlayButtonClick();
        SupportMail.Write($"Vellicor {Locale.Text("문의")}");
    }
}
