namespace Vellicor.Game;

/// <summary>
/// The part of a window in which a master sets the guild's introduction and emblem, and whether new members must be accepted. The windows for founding and for
/// managing a guild contain it.
/// </summary>
public sealed class GuildSettings
{
    const float CaptionHeight = 26f, JoinHeight = 60f;

    readonly InputField welcomeInput;
    readonly IconPicker emblemPicker;

    /// <summary>The button that lets everybody join the guild at once.</summary>
    readonly KitButton immediateButton;

    /// <summary>The button that lets the master decide who joins the guild.</summary>
    readonly KitButton approvalButton;

    /// <param name="emblemsHeight">Height of the list of emblems.</param>
    /// <param name="hasMessage">Whether the window also has a field for the guild's message to its members.</param>
    public GuildSettings(Body body, float emblemsHeight, bool hasMessage = false)
    {
        // When a Korean text has several meanings, the part after the @ tells them apart for the translations. The player doesn't see it.
        const string approvalWithTranslatorNote = "승인@가입 방식";
        const float gap = 8f;

        welcomeInput = AddInput(body, "길드 소개", GuildTextRules.DescribeWelcomeRules());
        if (hasMessage)
            MessageInput = AddInput(body, "길드 메시지");
        AddCaption(body, "길드 마크");
        emblemPicker = IconPicker.Build(body, emblemsHeight, GuildEmblem.Atlas, GuildEmblem.Count, Util.GetGuildIcon);

        AddCaption(body, "가입 방식");
        Rect row = body.ReserveBox(JoinHeight);
        Rect leftHalf = row with { Width = (row.Width - gap) / 2f };
        Rect rightHalf = leftHalf with { X = leftHalf.Right + gap };
        immediateButton = Kit.Button(body.Object, leftHalf, "즉시", () => OnClick_Join(requiresApproval: false));
        approvalButton = Kit.Button(body.Object, rightHalf, approvalWithTranslatorNote, () => OnClick_Join(requiresApproval: true));
    }

    /// <summary>The field for the guild's message to its members, or null in a window without this field.</summary>
    public InputField? MessageInput { get; }

    public string Welcome => welcomeInput.Text;

    /// <summary>The number of the chosen emblem, from 1. It is 0 while none is chosen.</summary>
    public int Emblem => emblemPicker.SelectedNumber;

    /// <summary>Whether the master must accept new members.</summary>
    public bool RequiresApproval
    {
        get => approvalButton.IsChosen;
        private set
        {
            immediateButton.IsChosen = !value;
            approvalButton.IsChosen = value;
        }
    }

    /// <summary>Whether the settings can be changed. Members who aren't the master can only read them.</summary>
    public bool IsEnabled
    {
        set
        {
            welcomeInput.IsTouchable = value;
            immediateButton.Button.IsTouchable = value;
            approvalButton.Button.IsTouchable = value;
            foreach (KitButton emblem in emblemPicker.Object.GetComponentsInChildren<KitButton>())
                emblem.Button.IsTouchable = value;
        }
    }

    public void Show(string welcomeText, int emblem, bool requiresApproval)
    {
        welcomeInput.Text = welcomeText;
        emblemPicker.SelectedNumber = emblem;
        RequiresApproval = requiresApproval;
        emblemPicker.ShowSelected();
    }

    /// <summary>Whether the introduction is valid and an emblem is chosen. If not, a toast says what is wrong.</summary>
    public bool RequireValidInput()
    {
        if (!GuildTextRules.RequireValidWelcome(welcomeInput))
            return false;
        if (Emblem == 0)
            Toast.Show("길드 마크를 선택해주세요.");
        return Emblem > 0;
    }

    /// <summary>Adds a text field with its name above.</summary>
    /// <param name="rules">Says which texts the field accepts, in the player's language. Empty if it accepts all.</param>
    public static InputField AddInput(Body body, string caption, string rules = "")
    {
        const float gap = 16f;
        Label captionLabel = AddCaption(body, caption);
        float rulesX = captionLabel.TextSize.X + gap;
        var rulesBox = new Rect(captionLabel.Object.X + rulesX, captionLabel.Object.Y, body.Width - rulesX, CaptionHeight);
        Kit.Label(body.Object, rulesBox, rules, Theme.Hint, TextAlign.Right);
        return body.Input("", GuildTextRules.MaxLetters);
    }

    static Label AddCaption(Body body, string text) => Kit.TranslatedLabel(body.Object, body.ReserveBox(CaptionHeight), text, Theme.ValueName);

    void OnClick_Join(bool requiresApproval)
    {
        SoundManager.PlayButtonClick();
        RequiresApproval = requiresApproval;
    }
}
