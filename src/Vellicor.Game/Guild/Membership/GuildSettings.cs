namespace Vellicor.Game;

/// <summary>What a master decides about the guild: how it presents itself, and who may join.</summary>
public sealed class GuildSettings
{
    const float CaptionHeight = 26f, JoinHeight = 60f;

    readonly InputField welcome;
    readonly IconPicker marks;
    readonly KitButton immediate, approval;

    /// <param name="afterWelcome">What stands between the introduction and the mark.</param>
    public GuildSettings(Body body, float marksHeight, Action? afterWelcome = null)
    {
        welcome = AddInput(body, "길드 소개");
        afterWelcome?.Invoke();
        Caption(body, "길드 마크");
        marks = IconPicker.Build(body, marksHeight, GuildMark.Atlas, GuildMark.Count, Util.GetGuildIcon);
        Caption(body, "가입 방식");
        const float gap = 8f;
        Rect row = body.TakeHeight(JoinHeight);
        Rect half = row with { Width = (row.Width - gap) / 2f };
        immediate = Kit.Button(body.Object, half, "즉시", () => OnClick_Join(manual: false));
        approval = Kit.Button(body.Object, half with { X = half.Right + gap }, "승인@가입 방식", () => OnClick_Join(manual: true));
    }

    public string Welcome => welcome.Text;
    public int Mark => marks.SelectedIndex;

    /// <summary>Whoever wants to join has to wait for the master.</summary>
    public bool RequiresApproval
    {
        get => approval.IsChosen;
        private set => (immediate.IsChosen, approval.IsChosen) = (!value, value);
    }

    /// <summary>Others than the master only read.</summary>
    public bool IsEnabled
    {
        set
        {
            welcome.IsTouchable = value;
            foreach (KitButton choice in marks.Object.GetComponentsInChildren<KitButton>().Append(immediate).Append(approval))
                choice.Button.IsTouchable = value;
        }
    }

    public void Show(string text, int mark, bool manualJoin)
    {
        (welcome.Text, marks.SelectedIndex, RequiresApproval) = (text, mark, manualJoin);
        marks.ShowSelected();
    }

    /// <summary>Says what is missing.</summary>
    public bool TryAccept()
    {
        if (!GuildTextRules.TryAcceptWelcome(welcome))
            return false;
        if (Mark == 0)
            Toast.Show("길드 마크를 선택해주세요.");
        return Mark > 0;
    }

    /// <summary>A field with its name above it.</summary>
    public static InputField AddInput(Body body, string caption)
    {
        Caption(body, caption);
        return body.Input("", GuildTextRules.MaxLetters);
    }

    static void Caption(Body body, string text) => Kit.TranslatedLabel(body.Object, body.TakeHeight(CaptionHeight), text, Theme.ValueName);

    void OnClick_Join(bool manual)
    {
        SoundManager.PlayButtonClick();
        RequiresApproval = manual;
    }
}
