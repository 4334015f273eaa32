/*
 * Shows a skill's title, coloured description and upgrade prices. Build lays the window out once,
 * then Show stores the skill and fills it in. Everything that can change goes through
 * UpdateTextsAndPrices, which runs after Show, after each attempt to buy levels, and when another
 * window reports a result.
 */
namespace Vellicor.Game;

/// <summary>The window that describes a skill. The player's own skills can be raised here for gold.</summary>
public sealed class SkillInfo : Component, iShow<SkillData, bool>, iWindowListener
{
    const float IconSize = 96f;

    /// <summary>How many levels the two buttons buy.</summary>
    static readonly int[] levelSteps = [1, 10];

    /// <summary>
    /// Runs parallel to levelSteps: the button at index i buys levelSteps[i] levels.
    /// </summary>
    readonly PriceButton[] levelUpButtons = new PriceButton[levelSteps.Length];
    Sprite icon = null!;    // assigned by Build
    KitButton radiusButton = null!;
    MessageText description = null!;

    SkillData skill = null!;    // assigned by Show
    bool isOwnSkill;

    [Window(eWindowType.SkillInfo)]
    public static SceneObject Build() => Kit.Window<SkillInfo>("스킬", (window, body) =>
    {
        Rect header = body.ReserveBox(IconSize);
        var iconBox = new Rect(header.X, header.Y, IconSize, IconSize);
        Kit.NineSlice(body.Object, iconBox, "skill");
        window.icon = Kit.Icon(body.Object, iconBox.Expand(-10f), atlas: null, "");
        var radiusButtonBox = new Rect(header.Right - 240f, header.Y + 20f, 240f, 56f);
        window.radiusButton = Kit.Button(body.Object, radiusButtonBox, "데미지 반경", window.OnClick_ExplainDamageRadius);

        window.description = body.Message(380f);
        window.description.Align = TextAlign.Left;
        for (int i = 0; i < levelSteps.Length; i++)
        {
            // The lambda needs its own copy. It would otherwise share i, which is 2 after the
            // loop, and a click would read past the end of levelSteps.
            int index = i;
            window.levelUpButtons[i] = body.PriceButton("레벨업", eAssetType.Gold, price: 0, () => window.OnClick_LevelUp(levelSteps[index]));
        }
    }, WindowSize.Medium);

    public void Show(SkillData skill, bool isOwnSkill)
    {
        this.skill = skill;
        this.isOwnSkill = isOwnSkill;
        icon.SetPicture(skill.atlas, skill.icon);
        radiusButton.Object.SetActive(skill.HasDamageRadius);
        UpdateTextsAndPrices();
    }

    public void UpdateTextsAndPrices()
    {
        Object.SetTitle(skill.GetTitleWithLevel());
        // Unifies line endings first, so that no carriage return stays at a line's end, inside the
        // colour tags.
        string[] lines = skill.GetSkillDescription().ReplaceLineEndings("\n").Split('\n');
        description.Text = string.Join('\n', lines.Select(ColorLine));
        // Tested with a single level for both buttons: if one level can still be bought but ten
        // can't, the second button isn't offered, yet the limit isn't reported.
        bool hasMaxLevel = !skill.CanLevelUp(1);
        for (int i = 0; i < levelSteps.Length; i++)
        {
            levelUpButtons[i].Object.SetActive(isOwnSkill);
            levelUpButtons[i].ShowPrice(eAssetType.Gold, skill.GetLevelUpCost(levelSteps[i]), isOffered: skill.CanLevelUp(levelSteps[i]));
            levelUpButtons[i].ShowCaptionOrLimit(hasMaxLevel, Locale.Text("+{0} 레벨업", levelSteps[i]));
        }
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => UpdateTextsAndPrices();

    /// <summary>
    /// Adds colours to a line of the description: names of values become darker, headings lighter. Entries of lists, which begin with a dash or a space, stay
    /// as they are.
    /// </summary>
    static string ColorLine(string line)
    {
        const string lightColor = "[FFEBAB]", darkColor = "[B5AC98]";

        bool isListEntry = line.StartsWith('-') || line.StartsWith(' ');
        if (isListEntry)
            return line;

        // IndexOf gives -1 for a missing colon, so Max picks the one that exists, or the later of
        // two. A plain colon only counts before a space, so "1:30" isn't split. "Damage: 50%"
        // gives 6, hence the name "Damage:" and the value " 50%". Without a colon, or with one at
        // the very start, the line is a heading.
        int colon = Math.Max(line.IndexOf(": ", StringComparison.Ordinal), line.IndexOf('：'));    // Chinese has a colon of its own
        if (colon <= 0)
            return $"{lightColor}{line}[-]";
        string name = line[..(colon + 1)];
        string value = line[(colon + 1)..];
        return $"{darkColor}{name}[-]{value}";
    }

    void OnClick_LevelUp(int levels)
    {
        SoundManager.PlayButtonClick();
        if (skill.TryBuyLevels(this, levels))
            UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, icon);
        // Also runs when nothing was bought; only the effect depends on success.
        UpdateTextsAndPrices();
    }

    void OnClick_ExplainDamageRadius()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.DamageRadius);
    }
}
