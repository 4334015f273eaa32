namespace Vellicor.Game;

/// <summary>The window in which the player can write to the makers of the game: with a form, or with the player's own mail program.</summary>
public sealed class SettingContact : Component, iShow, iTabControl, iWWWResult
{
    /// <summary>The key of the setting that contains the mail address which the player has entered last.</summary>
    const string EMailKey = "EMail";

    const float AddressHeight = 56f;
    const float MessageHeight = 260f;
    const float ButtonHeight = 84f;
    const float Gap = 8f;

    const int FormTab = 0;
    const int MailTab = 1;

    /// <summary>The contents of the two tabs: the form, and a button that opens the player's mail program.</summary>
    readonly SceneObject[] tabContents = new SceneObject[2];

    // Build assigns this field and those below it, down to the empty line. Afterwards, none of them is null.
    TabControl tabs = null!;
    InputField addressInput = null!;
    InputField messageInput = null!;
    KitButton sendButton = null!;
    Label explanationLabel = null!;
    Sprite envelope = null!;

    string sentMessage = "";

    /// <summary>
    /// Whether the window has the form in which the player writes a message. The form sends it to the game server. The built-in server has no form, because
    /// nobody would read the message.
    /// </summary>
    static bool HasForm => ServerAddress.IsSetByPlayer;

    /// <summary>Whether the player can write to the makers of the game, by the form or by mail.</summary>
    public static bool CanWrite => HasForm || SupportMail.Exists;

    [Window(eWindowType.SettingContact, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<SettingContact>("문의하기", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "문의 작성", "이메일 발송");
        window.tabs.Init(window, tabControlIndex: 0);
        Rect tabBox = body.ReserveBox(AddressHeight + Gap + MessageHeight + Gap + ButtonHeight);
        window.BuildForm(body.Object, tabBox);
        window.BuildMailTab(body.Object, tabBox);
    }, WindowSize.Medium);

    void BuildForm(SceneObject parent, Rect box)
    {
        var form = new SceneObject("form", parent);
        tabContents[FormTab] = form;
        addressInput = Kit.Input(form, box with { Height = AddressHeight }, "이메일 주소");
        Rect messageBox = box with { Y = box.Y + AddressHeight + Gap, Height = MessageHeight };
        messageInput = Kit.Input(form, messageBox, "내용", maxLetters: 2000, isMultiline: true);
        sendButton = Kit.MainButton(form, GetButtonBox(box), "문의 전송하기", OnClick_Send);
    }

    void BuildMailTab(SceneObject parent, Rect box)
    {
        const float envelopeSize = 96f, envelopeTop = 24f;
        var tab = new SceneObject("mail", parent);
        tabContents[MailTab] = tab;
        Rect textBox = box with { Height = box.Height - ButtonHeight - Gap };
        explanationLabel = Kit.Label(tab, textBox, "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        var envelopeBox = new Rect(box.Centre.X - envelopeSize / 2f, box.Y + envelopeTop, envelopeSize, envelopeSize);
        envelope = Kit.Icon(tab, envelopeBox, "mail");
        Kit.MainButton(tab, GetButtonBox(box), "이메일 작성", OnClick_SendEmail);
    }

    /// <summary>The area of the button at the lower edge of a tab.</summary>
    static Rect GetButtonBox(Rect tabBox) => tabBox with { Y = tabBox.Bottom - ButtonHeight, Height = ButtonHeight };

    public void Show()
    {
        explanationLabel.Text = GetMailExplanation();
        envelope.Object.SetActive(!HasForm);    // With the form, the explanation is longer and leaves no room for the envelope.
        addressInput.Text = World.Settings.GetText(EMailKey);
        messageInput.Text = "";
        tabs.Object.SetActive(HasForm);
        tabs.SetEnabled(MailTab, SupportMail.Exists);
        tabs.OpenTab(HasForm ? FormTab : MailTab);
    }

    static string GetMailExplanation()
    {
        if (!HasForm)
            return Locale.Text("문의는 {0}(으)로 메일을 보내주세요.", SupportMail.Address);
        string explanation = Locale.Text("이메일 전송은 모바일 환경에서 문의 작성이 어려우실 경우 이용하시길 바라며, 아래의 메일 주소로 보내주시거나, 이메일 작성 버튼을 클릭하셔서 문의 내용을 작성해주시기 바랍니다.");
        return $"{explanation}\r\n\r\n{Locale.Text("메일 주소: ")}{SupportMail.Address}";
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < tabContents.Length; i++)
            tabContents[i].SetActive(i == tabIndex);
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

        // The window stays open if the player is already writing the next message.
        bool isWritingNextMessage = messageInput.Text != sentMessage;
        bool isWindowStillOnTop = WindowManager.Instance.IsTopWindow(eWindowType.SettingContact);
        if (isWindowStillOnTop && !isWritingNextMessage)
            this.CloseContainingWindow(eWindowResult.Confirm);
    }

    void OnClick_Send()
    {
        SoundManager.PlayButtonClick();
        string email = addressInput.Text;
        string message = messageInput.Text;
        if (!TextInputRules.Require(addressInput, email.Contains('@'), "이메일 주소를 입력해주세요."))
            return;
        if (!TextInputRules.Require(messageInput, message.Length > 0, "문의 내용을 작성해주세요."))
            return;

        sentMessage = message;
        sendButton.IsLocked = true;
        World.Settings.SetText(EMailKey, email);
        var request = new RequestContactClass { userID = DataManager.GetUserID(), email = email, contact = message };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendContact, request.ToJson());
    }

    void OnClick_SendEmail()
    {
        SoundManager.PlayButtonClick();
        SupportMail.Write($"Vellicor {Locale.Text("문의")}");
    }
}
