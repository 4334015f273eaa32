namespace Vellicor.Game;

/// <summary>All about a skill. The player's own can be raised here for gold.</summary>
public sealed class SkillInfo : Component, iShow<SkillData, bool>, iMessageBox
{
    const float IconSize = 96f, EffectTime = 0.5f;

    static readonly int[] steps = [1, 10];

    readonly PriceButton[] buttonLevelUp = new PriceButton[steps.Length];
    Sprite icon = null!;    // bound by Build
    MessageText desc = null!;
    SkillData skill = null!;    // bound by Show
    bool isMine;

    [Window(eMessageBoxType.SkillInfo)]
    public static SceneObject Build() => Kit.Window<SkillInfo>("스킬", (window, body) =>
    {
        Rect top = body.TakeHeight(IconSize);
        Kit.NineSlice(body.Object, new Rect(top.X, top.Y, IconSize, IconSize), "skill");
        window.icon = Kit.Icon(body.Object, new Rect(top.X, top.Y, IconSize, IconSize).Expand(-10f), atlas: null, "");
        Kit.Button(body.Object, new Rect(top.Right - 240f, top.Y + 20f, 240f, 56f), "데미지 반경", window.OnClick_LevelUpInfo);
        window.desc = body.Message(380f);
        window.desc.Align = TextAlign.Left;
        for (int i = 0; i < steps.Length; i++)
        {
            int index = i;
            body.PriceButton("레벨업", eAssetType.Gold, 0, () => window.OnClick_LevelUp(steps[index]), button => window.buttonLevelUp[index] = button);
        }
    }, WindowSize.Medium);

    public void Show(SkillData skill, bool isMine)
    {
        (this.skill, this.isMine) = (skill, isMine);
        icon.SetPicture(skill.GetAtlas(), skill.GetIcon());
        UpdateInfo();
    }

    public void UpdateInfo()
    {
        Object.SetTitle(skill.GetTitleWithLevel());
        desc.Text = string.Join('\n', skill.GetSkillDescription().ReplaceLineEndings("\n").Split('\n').Select(ToLine));
        for (int i = 0; i < steps.Length; i++)
        {
            buttonLevelUp[i].Object.SetActive(isMine);
            buttonLevelUp[i].ShowPrice(eAssetType.Gold, skill.GetLevelUpCost(steps[i]), skill.CanLevelUp(steps[i]));
            buttonLevelUp[i].ShowLimitReached(!skill.CanLevelUp(1), Locale.Text("+{0} 레벨업", steps[i]));
        }
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateInfo();

    /// <summary>The names of values are dim, the headings of lists light. What a list says begins with a dash, and is indented where it goes on.</summary>
    static string ToLine(string line) => line.StartsWith('-') || line.StartsWith(' ') ? line
        : line.IndexOf(": ", StringComparison.Ordinal) is > 0 and var end ? $"[B5AC98]{line[..(end + 1)]}[-]{line[(end + 1)..]}"
        : $"[FFEBAB]{line}[-]";

    void OnClick_LevelUp(int levels)
    {
        SoundManager.PlayButtonClick();
        if (skill.TryBuyLevels(this, levels))
            UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, icon, EffectTime);
        UpdateInfo();
    }

    void OnClick_LevelUpInfo()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.DamageRadius);
    }
}
